// Who gets a role's head, and when.
#include "game/avatar/role/async_role.h"
#include "game/avatar/role/role_manager.h"

namespace avatar {

Ref<Sprite> RoleManager::GetIconById(const Text& key, bool force) {
    Ref<Sprite> sprite = iconManager.AcquireSprite(key);
    if (sprite && !force) return sprite;
    // Without a role for the key, even a forced call answers with the sprite that is kept, if
    // there is one.
    if (Ref<Role> role = GetRole(key)) sprite = iconManager.CreateIcon(key, *role->GetGraphic());
    InvokeIconCallback(key, sprite);
    return sprite;
}

void RoleManager::InvokeIconCallback(const Text& key, Ref<Sprite> sprite) {
    List<IconCallback> waiting = iconAsyncCallbackDic.Get(key);
    // Removed before the calls, so that a callback asking for the same key again gets a new list.
    iconAsyncCallbackDic.erase(key);
    for (const IconCallback& callback : waiting) callback(sprite);
}

void RoleManager::GetIconAsync(const Text& json, IconCallback callback, bool force, Text key) {
    if (!callback) return DebugUtil::LogError("GetIconAsync callback null");
    if (key.IsEmpty()) key = GetMd5Hash(json);
    if (key.IsEmpty()) {
        DebugUtil::LogError("GetIconAsync json and role id null");
        return callback(nullptr);
    }
    if (Ref<Sprite> kept = iconManager.AcquireSprite(key); kept && !force) return callback(kept);
    List<IconCallback>& waiting = iconAsyncCallbackDic[key];
    waiting.push_back(std::move(callback));
    if (waiting.size() > 1) return;

    AsyncRole::Instance().AddTask([this, json, key] {
        // GetIconById may have answered the list since the task was queued.
        if (!iconAsyncCallbackDic.contains(key)) return;
        Ref<Role> madeForIt = GetRole(key) ? nullptr : CreateRole(json, nullptr, key);
        // Runs even if no role could be made, because it is what answers those who wait.
        GetIconById(key, true);
        // Comes after the picture, and touches only a role made for it; one that existed before
        // keeps its references.
        if (madeForIt) madeForIt->Destroy(false);
    });
}

}  // namespace avatar
