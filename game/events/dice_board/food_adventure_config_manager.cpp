/*
 * Reads the board's four tables, checks them and puts them in place together, and works out what a
 * cell pays in a given lap. The check runs on local lists, so an error thrown by it leaves the
 * members as they were. Code that uses the tables can then count on the order of cells and laps.
 */
#include "game/events/dice_board/food_adventure_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"

namespace events::dice_board {

RECORD(FoodAdventureAcitivityConfig)
RECORD(FoodAdventureLapRewardConfig)
RECORD(FoodAdventureBundleConfig)
RECORD(FoodAdventurePositionRewardConfig)

Text FoodAdventurePositionRewardConfig::CurrentRewardStr(int lap) const {
    // Range k belongs to reward k. With Laps "0,0;1,99" and Reward "101,5;102,1", lap 0 gives
    // "101,5" and lap 100 gives nothing.
    List<Text> ranges = StringUtils::TryParse(Laps, ';'), rewards = StringUtils::TryParse(Reward, ';');
    // If one list is longer, its surplus entries are ignored.
    for (int k = 0; k < ranges.size() && k < rewards.size(); ++k) {
        List<int> ends = StringUtils::ParseToIntList(ranges[k]);
        // Both ends belong to the range, and the first range that fits wins. One that hasn't
        // exactly two numbers is passed over.
        if (ends.size() == 2 && ends[0] <= lap && lap <= ends[1]) return rewards[k];
    }
    return "";
}

std::optional<UIItemData> FoodAdventurePositionRewardConfig::CurrentReward(int lap) const {
    Text reward = CurrentRewardStr(lap);
    // An empty text means no reward, so it isn't given to Parse.
    return reward.IsEmpty() ? std::nullopt : std::optional(UIItemData::Parse(reward));
}

static void CheckBoard(const List<FoodAdventurePositionRewardConfig>& cells,
                       const List<FoodAdventureLapRewardConfig>& laps) {
    if (cells.size() != TotalPoints || laps.empty()) throw Error("the board needs 24 cells and a box");
    // A cell's index must be its position, from 0 to 23, so that the list can be indexed by
    // position.
    for (int i = 0; i < cells.size(); ++i)
        if (cells[i].Position != i) throw Error("the board's cells are out of order");
    // The first lap is compared with 0 and so must be at least 1. Laps 1, 3, 5 pass; 1, 3, 3
    // throw, as 3 isn't above 3.
    for (int i = 0; i < laps.size(); ++i)
        if (laps[i].Lap <= (i > 0 ? laps[i - 1].Lap : 0)) throw Error("the board's laps don't rise");
}

bool FoodAdventureConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& board) {
        auto rows = board.Rows<FoodAdventureAcitivityConfig>(ConfigConst::C_ActivityTableName);
        auto laps = board.Rows<FoodAdventureLapRewardConfig>(ConfigConst::C_FoodAdventureLapRewardTableName);
        auto bundles = board.Rows<FoodAdventureBundleConfig>(ConfigConst::C_FoodAdventureBundleTableName);
        auto cells = board.Rows<FoodAdventurePositionRewardConfig>(ConfigConst::C_FoodAdventurePositionRewardTableName);
        // Must stay ahead of the assignment, which replaces all four lists.
        CheckBoard(cells, laps);
        std::tie(activityConfigs, LapRewardConfigs, BundleConfigs, PositionRewardConfigs) =
            std::tie(rows, laps, bundles, cells);
    });
}

const FoodAdventureAcitivityConfig* FoodAdventureConfigManager::GetActivityConfig() const {
    return FirstRowOf(activityConfigs);
}

}  // namespace events::dice_board
