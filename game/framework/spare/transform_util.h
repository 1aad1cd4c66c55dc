// Rotations from directions, and back. "H" is horizontal: about the world's up axis.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace framework {

struct Constants {
    static constexpr float DOUBLE_EPSILON = std::numeric_limits<float>::denorm_min();
};

class TransformUtil {
public:
    // Looks along the direction; none when that is too short to tell.
    static std::optional<Quat> ToRotation(Vec3 dir, Vec3 up);
    static std::optional<Quat> ToRotationH(Vec3 dir) { return ToRotation({dir.x, 0, dir.z}, {0, 1, 0}); }
    // The signed yaw, in degrees.
    static float GetAngleH(const Quat& rotation);
    // Beside the source, and placed like it.
    static void CopyTransform(Ref<Node> src, Ref<Node> dst);
};

}  // namespace framework
