/*
 * Converts directions to rotations and back, and copies a node's placement.
 */
#include "game/framework/spare/transform_util.h"

namespace framework {

std::optional<Quat> TransformUtil::ToRotation(Vec3 dir, Vec3 up) {
    // Compares squared lengths, so no root is needed; either vector being zero gives none.
    if (std::min(dir.SquaredLength(), up.SquaredLength()) <= Constants::DOUBLE_EPSILON) return std::nullopt;
    return Quat::Look(dir, up);
}

float TransformUtil::GetAngleH(const Quat& rotation) {
    float degrees;
    Vec3 axis;
    rotation.ToAngleAxis(degrees, axis);
    // The axis carries the sign: 90 degrees about {0, -1, 0} gives -90.
    return degrees * axis.y;
}

void TransformUtil::CopyTransform(Ref<Node> src, Ref<Node> dst) {
    // Parent first: the local values below are relative to it.
    dst->SetParent(src->Parent());
    dst->SetLocalPosition(src->LocalPosition());
    dst->SetLocalRotation(src->LocalRotation());
    dst->SetLocalScale(src->LocalScale());
}

}  // namespace framework
