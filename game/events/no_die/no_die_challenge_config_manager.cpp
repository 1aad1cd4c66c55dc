/*
 * Reads the challenge's tables from one JSON document and answers lookups in them. All tables are
 * read into temporaries and then replace the old ones together, so a failed read leaves no mixture
 * of two configs. The lookups hand out pointers into these lists, which must not be kept across
 * another InitConfigs.
 */
#include "game/events/no_die/no_die_challenge_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"

namespace events::no_die {

RECORD(NoDieChallengeConfig)
RECORD(NoDieChallengeLevelConfig)
RECORD(NoDieChallengeMilestoneConfig)

CopyConfig NoDieChallengeLevelConfig::LaidOver(CopyConfig row) const {
    // The row came by value, so the restaurant's own table stays untouched. What is not set here,
    // such as LevelId, remains the restaurant's.
    row.OverlappedDefaultPatience = OverlappedDefaultPatience;
    row.LevelFailType = {LevelFailType};
    row.LevelPassType = LevelPassType;
    row.LevelPassValue = LevelPassValue;
    row.TimeOut = Timeout;
    return row;
}

static List<NoDieChallengeConfig> ReadChallengeSettings(const ConfigDocument& event) {
    auto rows = event.Rows<NoDieChallengeConfig>(ConfigConst::C_ActivityTableName);
    // Both numbers are divisors, the first for blocks and eggs, the second for the refill of
    // lives, so zero must not get through. Only the first row is checked, as it is the only one
    // GetActivityConfig returns. An empty table passes here, and the activity model refuses it.
    if (!rows.empty() && (rows.front().CheckPointStep < 1 || rows.front().EnergyRefillTime < 1))
        throw Error("CheckPointStep and EnergyRefillTime must be at least 1");
    return rows;
}

bool NoDieChallengeConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        // The whole right side is built before the first list is assigned; an Error from any table
        // therefore leaves every list as it was.
        std::tie(ChallengeActivityConfigs, ChallengeLevelConfigs, TimelineConfigs, ActivityUpgradeConfigs,
                 NoDieChallengeMilestones) =
            std::tuple(ReadChallengeSettings(event),
                       event.Rows<NoDieChallengeLevelConfig>(ConfigConst::C_NoDieChallengeLevelTableName),
                       event.Rows<TimelineConfig>(ConfigConst::C_NoDieChallengeTimeLineTableName),
                       event.Rows<Map<Text, int>>(ConfigConst::C_NoDieChallengeUpgradeTableName),
                       event.Rows<NoDieChallengeMilestoneConfig>(ConfigConst::C_NoDieChallengeMilestoneTableName));
        AddEventTexts(event);
    });
}

const NoDieChallengeConfig* NoDieChallengeConfigManager::GetActivityConfig() const {
    return FirstRowOf(ChallengeActivityConfigs);
}

const NoDieChallengeLevelConfig* NoDieChallengeConfigManager::GetLevelConfig(int activityLevelId) const {
    return FirstRowOf(ChallengeLevelConfigs, &NoDieChallengeLevelConfig::ActivityLevelId, activityLevelId);
}

const TimelineConfig* NoDieChallengeConfigManager::GetTimeLineConfigByActivityLevelId(int activityLevelId) const {
    return FirstRowOf(TimelineConfigs, &TimelineConfig::LevelId, activityLevelId);
}

const Map<Text, int>* NoDieChallengeConfigManager::GetUpgradeConfigByActivityLevelId(int activityLevelId) const {
    // Each map is one row: its level number stands under "activityLevelId", beside the upgrades.
    for (const Map<Text, int>& upgrades : ActivityUpgradeConfigs)
        if (upgrades.Get("activityLevelId") == activityLevelId) return &upgrades;
    return nullptr;
}

const NoDieChallengeMilestoneConfig* NoDieChallengeConfigManager::GetMilestoneConfigByMilestoneId(
    int milestoneId) const {
    const auto* row = FirstRowOf(NoDieChallengeMilestones, &NoDieChallengeMilestoneConfig::Id, milestoneId);
    // Callers still get null and must handle it; the log only makes the gap in the table known.
    if (!row) DebugUtil::LogError("活动---### NoDieChallengeMilestoneConfig Error ###{0}", milestoneId);
    return row;
}

const NoDieChallengeMilestoneConfig* NoDieChallengeConfigManager::GetMilestoneConfigByLevelId(int levelId) const {
    const NoDieChallengeConfig* settings = GetActivityConfig();
    // With blocks of 5, levels 1 to 5 give 1 and level 6 gives (6 - 1) / 5 + 1 = 2. Without
    // settings there is no step to divide by, hence null.
    return settings ? GetMilestoneConfigByMilestoneId((levelId - 1) / settings->CheckPointStep + 1) : nullptr;
}

}  // namespace events::no_die
