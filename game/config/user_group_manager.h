// Tables that the server chooses for the player's group: ads, the mysterious gift, the lucky bundle. What it has sent
// is kept in the save; until then, and where that is of no use, the shipped tables hold.
//
//     UserGroupManager::Instance().GetConfig(UserGroupKey::RewardAd, UserGroupTables, "bonus", bonuses);
#pragma once

#include "game/config/table_manager.h"
#include "game/core/singletons.h"

namespace net {
struct SGetSegmentationConfig;
}

namespace config {

namespace UserGroupKey {
constexpr const char* InterstitialAd = "config_interstitial_ad";
constexpr const char* RewardAd = "config_reward_ad";
constexpr const char* MysteriousGift = "config_mysterious_gift";
constexpr const char* LuckyBundle = "config_lucky_bundle";
}  // namespace UserGroupKey

// Where the shipped tables lie.
constexpr const char* UserGroupTables = "Configs/GlobalAndDecoration/";

// A feature that wants to hear of new tables. One that ends is unregistered by itself.
class IUserGroup {
public:
    virtual void RegisterUserGroup();
    virtual void UnRegisterUserGroup();
    // For every key of an answer, after all its texts are in the save.
    virtual void OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text& config) = 0;

protected:
    ~IUserGroup();
};

class UserGroupManager : public Singleton<UserGroupManager> {
public:
    using Answer = net::SGetSegmentationConfig;

    // Ask the server, keep what it sends and tell the listeners.
    void RequestAllDataFromServer();
    void RequestConfig(const List<Text>& keys);
    // The same, but only the caller is told.
    void RequestConfig(const List<Text>& keys, Function<void(const Answer&)> callback,
                       Function<void(const Text&)> errorCallback);

    // What follows an answer: its groups and texts are kept, where an empty text erases nothing; then listeners hear.
    void Keep(const Answer& answer);
    void TellListeners(const Answer& answer);

    void Register(IUserGroup* listener);
    void Unregister(IUserGroup* listener) { listeners.Remove(listener); }

    // The group that the server has named in this run, else 0.
    int GetUserGroupId(TextView key) const;
    // All of them by key, in decimal, as analytics events carry them.
    const Map<Text, Text>& UserGroupIds() const { return groupIds; }
    bool IsUserGroupConfigNullOrEmpty(TextView key) const { return GetStorage(key).IsEmpty(); }

    // Fills a feature's rows from the stored text of a key; a text without that table gives no rows. Where there is no
    // text or it can't be read, rows that the feature has stay, and else it gets the shipped table.
    template <class Row>
    void GetConfig(TextView key, TextView folder, TextView table, List<Row>& rows) const {
        DeserializeConfig(GetStorage(key), key, folder, table, rows);
    }
    template <class Row>
    static void DeserializeConfig(TextView configJson, TextView key, TextView folder, TextView table, List<Row>& rows) {
        if (!configJson.empty() && DeserializeObject(configJson, table, rows)) return;
        UsePackageUserGroupConfig(Text(folder) + table, rows);
        LogFallback(!configJson.empty(), key, rows);
    }
    // One table of a text. False if it can't be read: then the rows are as they were.
    static bool DeserializeObject(TextView configJson, TextView table, AnyValue rows);
    template <class Row>
    static void UsePackageUserGroupConfig(TextView path, List<Row>& rows) {
        if (rows.empty()) rows = TableManager::DeSerialize<Row>(ShippedTable(path));
    }

    static void Log(TextView message);

private:
    static void SetStorageData(const Answer& answer);
    static Text GetStorage(TextView key);
    static Text ShippedTable(TextView path);
    static void LogFallback(bool hadText, TextView key, AnyValue rows);

    List<IUserGroup*> listeners;
    Map<Text, Text> groupIds;
};

}  // namespace config
