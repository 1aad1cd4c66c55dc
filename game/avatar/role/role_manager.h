// Makes and keeps all roles, each under a key: the caller's, or the digest of its record as it was then. So one look is
// one role. The main role is the player's; there is none before his first visit to the wardrobe.
//
//     if (Ref<Role> me = RoleManager::Instance().GetMainRole()) me->SetParent(stage, false);
//     ...
//     RoleManager::Instance().ResetMainRoleToSceneRoot();       before the stage goes
#pragma once

#include "game/avatar/role/role.h"
#include "game/avatar/role/role_icon.h"

namespace avatar {

class RoleManager : public Singleton<RoleManager> {
public:
    enum class RoleGender { male = 1, femal = 2 };
    using RoleCallback = Function<void(Ref<Role>)>;
    using IconCallback = Function<void(Ref<Sprite>)>;

    // --- Roles (role_manager.cpp). One of JSON and record is enough. The saved record stays the role's own; any other
    // is copied. None for a record without a gender, and when the dressing fails. ---

    Ref<Role> CreateRole(Text json, const StorageRole* record = nullptr, Text key = {});
    // Calls back at once if it exists or is refused, else in a later frame.
    void CreateRoleAsync(Text json, RoleCallback callback, const StorageRole* record = nullptr, Text key = {});
    // A node that shows that look: a new role's own, or a copy. Destroying it gives it back.
    Ref<Node> CreateTempRole(const Text& json);
    void CreateTempRoleAsync(const Text& json, Function<void(Ref<Node>)> callback);

    Ref<Role> GetRole(TextView key) const;
    Ref<Role> FindRoleByJson(const Text& json) const { return GetRole(GetMd5Hash(json)); }
    // Gives back one reference.
    void DestroyRole(TextView key);
    void Clear();
    // For a role that has ended.
    void Forget(const Role& role);

    static Text ConvertDataToJson(const StorageRole& record);
    static Text GetMd5Hash(const Text& text);
    // -1, -2 …: player ids that tell equal previews apart.
    int64_t GetId() { return --tmpId; }

    // --- The main role ---

    void SetMainRole(Ref<Role> role);
    Ref<Role> GetMainRole() const { return mainRole; }
    Text MainRoleId() const { return mainRole ? mainRole->roleId : Text(); }
    // Takes it off the screen, at rest and untinted.
    void ResetMainRoleToSceneRoot();
    // The main role for an empty key.
    void SetMount(Ref<Node> parent, TextView key, bool keepWorldPosition);
    // Where roles wait, unseen and still, while no screen shows them.
    Ref<Node> Backstage();

    // --- Heads (role_manager_icons.cpp). One is kept for each key, until a forced one or its role's end. ---

    Ref<Sprite> CreateIcon(const Text& key) { return GetIconById(key, true); }
    Ref<Sprite> GetIconById(const Text& key, bool force);
    Ref<Sprite> GetMainRoleIcon() { return GetIconById(MainRoleId(), false); }
    Ref<Sprite> FindIconByJson(const Text& json) const { return iconManager.AcquireSprite(GetMd5Hash(json)); }
    // A role that doesn't exist is made for the picture, and destroyed again.
    void GetIconAsync(const Text& json, IconCallback callback, bool force, Text key = {});
    void GetMainRoleIconAsync(IconCallback callback) { GetIconAsync({}, std::move(callback), false, MainRoleId()); }

private:
    struct Request {
        Text json, key;
        bool isOfSave = false;
        int gender = 0;
    };
    static std::optional<Request> ReadRequest(Text json, const StorageRole* record, Text key);
    Ref<Role> CreateRoleImpl(const Request& request);
    static Ref<Skeleton> GetSkeletonAssets(int gender);
    void InvokeIconCallback(const Text& key, Ref<Sprite> sprite);

    Map<Text, std::shared_ptr<Role>> rolesDic;
    Map<Text, List<RoleCallback>> asyncCreateRoleCallbackDic;
    Map<Text, List<IconCallback>> iconAsyncCallbackDic;
    RoleIconManager iconManager;
    Ref<Role> mainRole;
    Ref<Node> backstage;
    int64_t tmpId = 0;
};

}  // namespace avatar
