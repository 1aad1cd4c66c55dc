/*
 * Creates nodes from templates found by path and destroys them again; a template that can't be
 * loaded gives a null node.
 */
#include "game/second_game/services/brenvik_res.h"

#include "engine/assets/template.h"
#include "game/core/debug_util.h"

namespace second_game {

void BrenvikRes::LogMissing(TextView path, TextView type) {
    DebugUtil::LogError("[BrenvikRes] 加载失败: {0} (类型 {1})", path, type);
}

Ref<Node> BrenvikRes::Instantiate(TextView path, Ref<Node> parent) {
    Ref<Template> found = Load<Template>(path);
    return found ? found->Create(parent) : nullptr;
}

Ref<Node> BrenvikRes::Instantiate(TextView path, Vec3 position, const Quat& rotation, Ref<Node> parent) {
    Ref<Node> instance = Instantiate(path, parent);
    // The setters below need a node, so a failed load ends here.
    if (!instance) return nullptr;
    instance->SetPosition(position);
    instance->SetRotation(rotation);
    return instance;
}

void BrenvikRes::Release(Ref<Node> instance) {
    // Null is accepted, so the result of a failed Instantiate can be released unchecked.
    if (instance) instance->Destroy();
}

}  // namespace second_game
