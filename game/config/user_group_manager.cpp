/*
 * Fetches the tables of the player's groups, keeps them and serves them to features. RequestConfig
 * asks UserGroupConfigManager; on success Keep puts the group ids into memory and the texts into
 * the save, and then the callback runs, which tells the listeners unless the caller gave its own.
 * Reading starts from the saved text, and ShippedTable stands in when there is none or it can't be
 * read. The ids last for this run, the texts beyond it.
 */
#include "game/config/user_group_manager.h"

#include "engine/base/numbers.h"
#include "game/config/config_document.h"
#include "game/config/user_group_config_manager.h"
#include "game/core/debug_util.h"
#include "game/net/messages/remote_config.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace config {

void IUserGroup::RegisterUserGroup() { UserGroupManager::Instance().Register(this); }

void IUserGroup::UnRegisterUserGroup() {
    // A listener may end after the manager; then there is no list left to leave.
    if (UserGroupManager* manager = UserGroupManager::Existing()) manager->Unregister(this);
}

// While a base is destroyed the derived part is already gone, so an override of
// UnRegisterUserGroup isn't run from here. The manager holds bare pointers, and this call keeps it
// from holding a dead one.
IUserGroup::~IUserGroup() { IUserGroup::UnRegisterUserGroup(); }

// Null until the save is loaded.
static SavedMap<Text, Text>* StoredGroupTexts() {
    StorageManager* storage = StorageManager::Existing();
    if (!storage || !storage->Inited()) return nullptr;
    return &storage->GetStorage<StorageGlobal>().UserGroupConfig.UserGroupConfig;
}

void UserGroupManager::RequestAllDataFromServer() {
    using namespace UserGroupKey;
    RequestConfig({InterstitialAd, RewardAd, MysteriousGift, LuckyBundle});
}

void UserGroupManager::RequestConfig(const List<Text>& keys) {
    RequestConfig(keys, [this](const Answer& answer) { TellListeners(answer); }, [](const Text& error) { Log(error); });
}

void UserGroupManager::RequestConfig(const List<Text>& keys, Function<void(const Answer&)> callback,
                                     Function<void(const Text&)> errorCallback) {
    Log("分层配置数据请求 开始");
    config::UserGroupConfigManager::Instance().Request(keys, [=, this](bool success, const Answer* answer) {
        // The answer is null here, so this has to return before anything reads it.
        if (!success) {
            Log("分层配置数据请求 失败！！ success =False");
            return errorCallback("分层配置数据请求 失败");
        }
        Keep(*answer);
        callback(*answer);
    });
}

void UserGroupManager::Keep(const Answer& answer) {
    // Keys that this answer doesn't name keep the group from an earlier one. The map is filled
    // before GroupsKept hands it out.
    for (const auto& [key, id] : answer.groupIdData) groupIds[key] = ToText(id);
    UserGroupNews::GroupsKept(groupIds);
    SetStorageData(answer);
}

void UserGroupManager::SetStorageData(const Answer& answer) {
    SavedMap<Text, Text>* stored = StoredGroupTexts();
    // Before the save is loaded the texts aren't stored, while the ids are already in groupIds.
    if (!stored) return;
    for (const auto& [key, text] : answer.configData) {
        if (text.IsEmpty()) {
            Log(key + " 的配置数据为空,不存储");
            continue;
        }
        Log("将后端数据设置到 " + key + " 的本地存储");
        stored->Set(key, text);
    }
}

// Listeners may come and go while they are told, and an error in one leaves the others their turn.
void UserGroupManager::TellListeners(const Answer& answer) {
    Log("准备初始化分层数据");
    // Each key goes to all listeners, with its text even if that is empty and was not stored, so a
    // listener has to check both. The list is copied anew for each key: one that registers during
    // the first key hears from the second on, and Contains passes over one that has left
    // meanwhile.
    for (const auto& [key, text] : answer.configData)
        for (IUserGroup* listener : List<IUserGroup*>(listeners))
            if (listeners.Contains(listener))
                Guarded(key, [&] { listener->OnUserGroupConfigUpdateSuccess(key, text); });
}

void UserGroupManager::Register(IUserGroup* listener) {
    // A second entry would have the listener told twice, and one Unregister might not be enough.
    if (listeners.Contains(listener)) return Log("重复注册");
    listeners.push_back(listener);
}

// Group 0 and a key without a group look the same to the caller.
int UserGroupManager::GetUserGroupId(TextView key) const { return ParseInt(groupIds.Get(key)).value_or(0); }

Text UserGroupManager::GetStorage(TextView key) {
    SavedMap<Text, Text>* stored = StoredGroupTexts();
    // An unloaded save and an unknown key both give an empty text, which sends GetConfig to the
    // shipped table.
    if (!stored || !stored->contains(key)) return "";
    Log(Format("使用 {0} 本地存储配置", key));
    return stored->Get(key);
}

bool UserGroupManager::DeserializeObject(TextView configJson, TextView table, AnyValue rows) {
    if (configJson.empty()) {
        Log(Format("{0}'s configJson 为空，请检查!", table));
        return false;
    }
    // One text can hold several tables as members, and the table's name picks one, in upper or
    // lower case. True means that the text was read, even if it gave no rows; then the shipped
    // table isn't used.
    if (!ReadJson(configJson, rows, {.anyCase = true, .member = table})) {
        Log(Format("解析数据出错！！！ {0}'s JsonString：{1}", table, configJson));
        return false;
    }
    Log(Format("{0}'s JsonString：{1}", table, WriteJson(rows)));
    return true;
}

Text UserGroupManager::ShippedTable(TextView path) {
    Text text = LoadConfigText(path);
    // An empty list in JSON, so that a table that isn't there is read as one without rows.
    return text.IsEmpty() ? "[]" : text;
}

void UserGroupManager::LogFallback(bool hadText, TextView key, AnyValue rows) {
    // The rows are logged as the feature ends up with them; they may be those it had before, since
    // the shipped table fills only an empty list.
    Log(Format("{0}{1}保底数据 {2}", hadText ? "序列化失败！！使用包内" : "使用包内", key, WriteJson(rows)));
}

// The message goes in as an argument: it may contain JSON, whose braces would be taken for places
// if it were the format itself.
void UserGroupManager::Log(TextView message) { DebugUtil::Log("分层配置 ： {0}", message); }

}  // namespace config
