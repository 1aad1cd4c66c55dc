/*
 * Turns a request for a look into a role and keeps that role under its key until it ends.
 * ReadRequest settles JSON, key and gender; a role already kept under the key is handed out again,
 * otherwise CreateRoleImpl makes, dresses and enters one. Asynchronous requests gather in a
 * waiting list for their key, with one queued task for the whole list, and whichever creation
 * comes first answers them all. An ended role leaves the map through Forget. The main role also
 * has a reference of its own here.
 */
#include "game/avatar/role/role_manager.h"

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/motion/figure_drawing.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/role/async_role.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace avatar {

Text RoleManager::ConvertDataToJson(const StorageRole& record) { return ToJson(record); }

// Empty text gives an empty key instead of a digest of nothing, so that callers can still tell
// that there was no record.
Text RoleManager::GetMd5Hash(const Text& text) { return text.IsEmpty() ? Text() : Hex(Md5(text.View())); }

Ref<Role> RoleManager::GetRole(TextView key) const { return rolesDic.Get(key).get(); }

// --- making ----------------------------------------------------------------------------------------------------------

std::optional<RoleManager::Request> RoleManager::ReadRequest(Text json, const StorageRole* record, Text key) {
    if (json.IsEmpty() && !record) {
        DebugUtil::LogError("create role  json  and role data null=>");
        return std::nullopt;
    }
    if (json.IsEmpty()) json = ConvertDataToJson(*record);
    StorageRole read;
    // A given record decides the gender even if there is JSON as well. JSON that can't be read
    // counts as gender 0 and is refused below.
    int gender = record ? *record->Gender : ReadJson(json, read) ? *read.Gender : 0;
    if (gender <= 0) {
        DebugUtil::LogError("init role gender mission==>");
        return std::nullopt;
    }
    // The saved record is known by its address, not its contents: an equal copy makes a role with
    // a record of its own.
    return Request{json, key.IsEmpty() ? GetMd5Hash(json) : key, record == &GetStorage<StorageGlobal>().Role, gender};
}

Ref<Skeleton> RoleManager::GetSkeletonAssets(int gender) {
    const TableSkeletonConfig* row = DollConfigManager::Instance().GetSkeletonCfg(gender);
    Ref<Skeleton> skeleton = row ? ResourcesManager::Instance().LoadResource<Skeleton>(row->skeletonData) : nullptr;
    if (!row)
        DebugUtil::LogError("get skeleton data acquire skeleton cfg null:{0}", gender);
    else if (!skeleton)
        DebugUtil::LogError("get skeleton data null");
    return skeleton;
}

// Also answers all who wait for that key.
Ref<Role> RoleManager::CreateRoleImpl(const Request& request) {
    auto record = request.isOfSave ? nullptr : std::make_unique<StorageRole>();
    auto role = std::make_shared<Role>(request.key, request.json, std::move(record));
    List<RoleCallback> waiting = asyncCreateRoleCallbackDic.Get(request.key);
    // The list goes before anything is called. A callback that asks for this key again then starts
    // a new list, and a task still queued for the key finds nothing left to do.
    asyncCreateRoleCallbackDic.erase(request.key);

    // The saved role has no record to read into. If reading fails, Init is skipped, the role has
    // no graphic, and the check below treats it as failed.
    if (request.isOfSave || ReadJson(request.json, role->data())) role->Init(GetSkeletonAssets(request.gender));
    if (role->GetGraphic() && role->error.IsEmpty()) {
        rolesDic[request.key] = role;
    } else {
        DebugUtil::LogError("create role fail=>{0}", request.key);
        role->Destroy(true);
    }
    // The role is looked up anew for each callback, since an earlier one may have ended it. After
    // a failed creation they get null.
    for (const RoleCallback& callback : waiting) callback(GetRole(request.key));
    return GetRole(request.key);
}

Ref<Role> RoleManager::CreateRole(Text json, const StorageRole* record, Text key) {
    std::optional<Request> request = ReadRequest(json, record, key);
    if (!request) return nullptr;
    Ref<Role> found = GetRole(request->key);
    if (found) DebugUtil::Log("found role:{0}", request->key);
    return found ? found : CreateRoleImpl(*request);
}

void RoleManager::CreateRoleAsync(Text json, RoleCallback callback, const StorageRole* record, Text key) {
    std::optional<Request> request = ReadRequest(json, record, key);
    if (!request) return callback(nullptr);
    if (Ref<Role> found = GetRole(request->key)) return callback(found);
    List<RoleCallback>& waiting = asyncCreateRoleCallbackDic[request->key];
    waiting.push_back(std::move(callback));
    // The first request queues the task; later ones for the same key just join its list.
    if (waiting.size() > 1) return;
    AsyncRole::Instance().Disable = false;
    AsyncRole::Instance().AddTask([this, request = *request] {
        // CreateRole may have made this role while the task was waiting, and has then answered the
        // list and removed it.
        if (asyncCreateRoleCallbackDic.contains(request.key)) CreateRoleImpl(request);
    });
}

Ref<Node> RoleManager::CreateTempRole(const Text& json) {
    if (Ref<Role> found = FindRoleByJson(json)) return found->Clone(true);
    Ref<Role> role = CreateRole(json);
    return role ? role->gameObject() : nullptr;
}

void RoleManager::CreateTempRoleAsync(const Text& json, Function<void(Ref<Node>)> callback) {
    if (!callback) return DebugUtil::LogError("async role callback null");
    // Only the first who asks gets the role's own node.
    bool isFirst = !FindRoleByJson(json) && !asyncCreateRoleCallbackDic.contains(GetMd5Hash(json));
    // `isFirst` has to be settled before this call, which itself enters the key. If three ask for
    // one new look before it is made, the first gets the role's own node and the other two get
    // clones.
    CreateRoleAsync(json, [=](Ref<Role> role) {
        callback(!role ? nullptr : isFirst ? role->gameObject() : role->Clone(true));
    });
}

// --- ending ----------------------------------------------------------------------------------------------------------

void RoleManager::DestroyRole(TextView key) {
    if (key.empty()) return DebugUtil::LogError("destroy role , role id null");
    if (Ref<Role> role = GetRole(key)) role->Destroy(false);
}

void RoleManager::Forget(const Role& role) {
    // A copy, because erasing the entry may free the role and its roleId with it.
    Text key = role.roleId;
    // A role that was never entered, or whose key now belongs to another, must not remove that
    // other's entry or picture.
    if (GetRole(key).Get() != &role) return;
    if (role.isMain) iconManager.Forget(key);
    rolesDic.erase(key);
}

void RoleManager::Clear() {
    for (const Text& key : rolesDic.Keys()) GetRole(key)->Destroy(true);
}

// --- the main role ---------------------------------------------------------------------------------------------------

void RoleManager::SetMainRole(Ref<Role> role) {
    // Null is stored as well, so GetMainRole answers none afterwards.
    mainRole = role;
    if (!role) return DebugUtil::LogError("set main role fail=>");
    role->isMain = true;
}

void RoleManager::ResetMainRoleToSceneRoot() {
    if (!mainRole) return;
    mainRole->SetParent(Backstage(), false);
    mainRole->gameObject()->Get<FigureGraphic>()->colour = Colour();
    mainRole->SetFreeze(false);
    mainRole->SetAnimation(0, "idle", true);
}

void RoleManager::SetMount(Ref<Node> parent, TextView key, bool keepWorldPosition) {
    if (Ref<Role> role = key.empty() ? mainRole : GetRole(key)) role->SetParent(parent, keepWorldPosition);
}

Ref<Node> RoleManager::Backstage() {
    if (!backstage) {
        backstage = Node::Create("Roles");
        backstage->SetActive(false);
    }
    return backstage;
}

}  // namespace avatar
