/*
 * Reads the race's tables from JSON and finds rows in them. InitConfigs builds all five tables
 * before it stores any, and the getters scan the stored lists. Getters of a single row point into
 * those lists, so their answers must not be kept across another InitConfigs, while ScoreRewards
 * hands out copies.
 */
#include "game/events/race/race_config.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace events::race {

RECORD(ExpressCompete2021ActivityConfig)
RECORD(ExpressCompete2021RewardConfig)
RECORD(ExpressCompete2021NPCConfig)
RECORD(ExpressCompete2021RandomNPCConfig)
RECORD(ExpressCompete2021GuideConfig)

List<UIItemData> ExpressCompete2021RewardConfig::Items() const {
    List<UIItemData> items;
    // Ids and counts pair by position, up to the shorter list: ids 5, 6, 7 with counts 1, 2 give
    // two items, and 7 is dropped.
    for (int i = 0; i < std::min(RewardIdList.size(), RewardCountList.size()); ++i)
        items.push_back({ResourceId(RewardIdList[i]), RewardCountList[i]});
    return items;
}

static List<ExpressCompete2021NPCConfig> ReadRobots(const ConfigDocument& race) {
    auto robots = race.Rows<ExpressCompete2021NPCConfig>("npcconfig");
    // The robots later read elements 0 and 1 of both ranges without checking, so a shorter one is
    // refused here.
    for (const ExpressCompete2021NPCConfig& robot : robots)
        if (robot.Independent_variable.size() < 2 || robot.Default_point.size() < 2)
            throw Error(Format("Robot {0} lacks a range", robot.Npc_id));
    return robots;
}

bool ExpressCompete2021ActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& race) {
        // The right side is complete before the first assignment, so a throw while reading leaves
        // the old lists untouched. Both sides pair by position and must keep the same order.
        std::tie(AcitivityConfigs, RewardListConfigs, ExpressComplete2021NPCConfigs, GuideConfigs,
                 ExpressComplete2021RandomNPCConfigs) =
            std::tuple(race.Rows<ExpressCompete2021ActivityConfig>(ConfigConst::C_ActivityTableName),
                       race.Rows<ExpressCompete2021RewardConfig>("rewardconfig"), ReadRobots(race),
                       race.Rows<ExpressCompete2021GuideConfig>("guide"),
                       race.Rows<ExpressCompete2021RandomNPCConfig>("npcid"));
    });
}

const ExpressCompete2021ActivityConfig* ExpressCompete2021ActivityConfigManager::GetActivityConfig() const {
    return FirstRowOf(AcitivityConfigs);
}

const ExpressCompete2021NPCConfig* ExpressCompete2021ActivityConfigManager::GetNPCConfigByNPCID(int npcID) const {
    return FirstRowOf(ExpressComplete2021NPCConfigs, &ExpressCompete2021NPCConfig::Npc_id, npcID);
}

const ExpressCompete2021RewardConfig* ExpressCompete2021ActivityConfigManager::RewardOfRank(int rank) const {
    // RewardLevel is a rank only in rows of this type; without the check a box for 3 points would
    // pass for rank 3.
    for (const ExpressCompete2021RewardConfig& row : RewardListConfigs)
        if (row.RewardType == row.ForRank && row.RewardLevel == rank) return &row;
    return nullptr;
}

List<ExpressCompete2021RewardConfig> ExpressCompete2021ActivityConfigManager::ScoreRewards() const {
    // Keeps the order of the table, on which TryGetScoreRewardID depends.
    List<ExpressCompete2021RewardConfig> rows;
    for (const ExpressCompete2021RewardConfig& row : RewardListConfigs)
        if (row.RewardType == row.ForScore) rows.push_back(row);
    return rows;
}

}  // namespace events::race
