// Lays the texts of the remote settings over those that were shipped, and knows the player's test group. Holders of
// tables don't call it themselves: see ReadConfig.
#pragma once

#include "game/core/singletons.h"

namespace config {

// The sums of a day's ad revenue at which analytics report it.
struct TaichiAC25Config {
    Text app_name, platform, country;
    List<float> thresholds;
};

class ChangeableConfig : public Singleton<ChangeableConfig> {
public:
    static constexpr const char* KEY_GROUP = "group";
    static constexpr const char* KEY_GROUPAll = "groupAll";
    static constexpr const char* DEFAULT_GROUP = "";
    static constexpr const char* REMOTE_CONFIG_PREDICT_KEY = "purchase_probability_most_likely";
    static constexpr const char* REMOTE_CONFIG_PREDICT_KEY_FOR_MARKETING = "marketing_purchase_probability_most_likely";
    static constexpr const char* REMOTE_CONFIG_TAICHI_CONFIGS = "taichi_configs";

    // Keeps the shipped text under its key and answers the text to use; none if key or text is empty.
    Text AddChangeableConfig(TextView key, const Text& value);
    // The remote text of a key, else the shipped one, else none.
    Text GetRemoteStringValue(TextView key) const;
    bool EnableDefaultConfig() const { return true; }

    // Ends when the new values count, or have failed to come; at once while the service has not started.
    Task<> FetchDataAsync(bool fetchImmediately = false);
    bool HasNewRemoteData = false;

    // The group that the server has assigned in this run, else the one that the remote settings name, else "".
    Text GetGroups() const;
    const Text& GetServerAdjustedGroup() const { return groupId; }
    // The server has assigned a group, in this run or an earlier one.
    bool IsTargetPlayer() const;
    // An empty one takes the player out of all tests.
    void SetGroupId(const Text& groupId);
    // Every group that the player has been in, with commas.
    Text GetGroupsAll() const;

    // For the player's country.
    TaichiAC25Config GetTaichiAC25Config() const;

    // For analytics.
    Callbacks<const Text& /*group*/> groupAssigned;
    Callbacks<> payerPredicted;

private:
    void OnFetchSuccess();
    void AskForTestGroup();
    void MergeTaichiConfigs();
    void AddToGroupsAll();

    Text groupId = DEFAULT_GROUP;
    bool isTarget = false;
    Map<Text, Text> defaults;
    Map<Text, Map<Text, TaichiAC25Config>> taichiAC25Configs;  // by country, then by platform
};

}  // namespace config
