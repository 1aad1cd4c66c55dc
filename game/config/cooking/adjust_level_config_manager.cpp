/*
 * Picks the table rows by which a level is adjusted. The player's revenue and campaign choose a
 * user group, whose id then selects the standard row; the difficulty row follows from the level
 * itself and the shuffle row from the number of customers. Lookups answer with pointers into the
 * lists that InitConfigs fills, so don't keep them across another call of it, and expect null
 * where nothing matches.
 */
#include "game/config/cooking/adjust_level_config_manager.h"

#include "game/config/config_const.h"
#include "game/config/config_document.h"
#include "game/config/spending_groups.h"
#include "game/core/debug_util.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

// The group id that standard rows are matched against when the user group table is empty.
constexpr int GroupWithoutTable = 100;

void AdjustLevelConfigManager::InitConfigs() {
    using namespace ConfigConst;
    // No remote key is given, so the shipped document alone counts.
    ConfigReading reading =
        ReadConfig("Configs/Cooking/CommonConfig/adjustlevel", [this](const ConfigDocument& document) {
            DifficultyConfigs = document.Rows<DifficultyConfig>(C_DifficultyTableName);
            StandardConfigs = document.Rows<StandardConfig>(C_StandardTableName);
            ShuffleConfigs = document.Rows<ShuffleConfig>(C_ShuffleTableName);
            UserGroupConfigs = document.Rows<AdjustLevelUserGroupConfig>(C_UserGroupTableName);
        });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load adjustlevel config error!");
}

static const AdjustLevelUserGroupConfig& ChooseAdjustGroup(const List<AdjustLevelUserGroupConfig>& groups) {
    const StorageCommon& player = GetStorage<StorageCommon>();
    double cents = static_cast<double>(uint64_t{player.RevenueUSDCents});
    Text campaign = ToText(int{player.CampaignTypeCode});

    const AdjustLevelUserGroupConfig* bySpendingAlone = nullptr;
    for (const AdjustLevelUserGroupConfig& group : groups) {
        if (!IsWithinSpendingBounds(cents, group.RevenueUSDCentsMin(), group.RevenueUSDCentsMax())) continue;
        // With 300 cents and campaign 1, a group for 0 to 500 and campaign "2" is only remembered,
        // and a later one for 0 to 500 and "1" is returned. If no campaign matches, the first
        // group that fits the spending wins.
        if (group.SourceCampaign == campaign) return group;
        if (!bySpendingAlone) bySpendingAlone = &group;
    }
    // front() needs a list with rows; GetUserConfig turns away an empty one beforehand.
    return bySpendingAlone ? *bySpendingAlone : groups.front();
}

const AdjustLevelUserGroupConfig* AdjustLevelConfigManager::GetUserConfig() const {
    if (UserGroupConfigs.empty()) return nullptr;
    const AdjustLevelUserGroupConfig& group = ChooseAdjustGroup(UserGroupConfigs);
    DebugUtil::Log("动态调整，userGoupId = {0}", group.GroupId);
    return &group;
}

const StandardConfig* AdjustLevelConfigManager::GetStandardConfig(AdjustLevelMode mode, int mapId) const {
    const AdjustLevelUserGroupConfig* group = GetUserConfig();
    int groupId = group ? group->GroupId : GroupWithoutTable;
    for (const StandardConfig& row : StandardConfigs)
        if (row.AdjustLevelMode() == mode && row.MapIds().Contains(mapId) && row.DifficultyId == groupId) return &row;
    return nullptr;
}

const DifficultyConfig* AdjustLevelConfigManager::GetDifficultyConfig(const CopyConfig& level,
                                                                      AdjustLevelMode mode) const {
    // A TimeOut of 0 means untimed, and 1 or more matches the rows with a time limit.
    bool isTimed = level.TimeOut >= 1;
    for (const DifficultyConfig& row : DifficultyConfigs)
        if (row.AdjustLevelMode() == mode && row.LevelPassType == level.LevelPassType && row.HasTimelimit == isTimed)
            return &row;
    return nullptr;
}

const ShuffleConfig* AdjustLevelConfigManager::GetShuffleConfig(int customers) const {
    for (const ShuffleConfig& row : ShuffleConfigs)
        if (NumberRange::Parse(row.CustomerRange).Contains(customers)) return &row;
    return nullptr;
}

}  // namespace config
