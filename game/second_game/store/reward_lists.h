// From the reward columns of a table to what is shown.
#pragma once

#include "game/second_game/config/game_rows.h"

namespace second_game {

struct ModelUtility {
    // Pairs them by their places; lists of two lengths are an error in the log.
    static List<ItemAmount> ParseRwd(const List<int>& id, const List<int>& num);
    // Without what the item table lacks. A card bag is left out with `isBox`, and else opened.
    static List<ItemAmount> FilterRewards(const List<ItemAmount>& items, bool isBox);
    // What an offer shows of its row.
    static List<ItemAmount> ShownRewards(const Brenvik::Shop& row) {
        return FilterRewards(PairUp(row.ItemId, row.ItemCnt), true);
    }
    // Each item once. Unlimited times come first, as seconds of their kind's unit item.
    static List<ItemAmount> MergeGenericItem(const List<ItemAmount>& itemList);
    // Throws for a piece that is no integer.
    static List<int> ParseItemKindParam(TextView param);
    // `useTs`, in seconds, is more than so many days after the installation.
    static bool IsRegLongerThanDay(int day, int64_t useTs);
};

// "2h" for unlimited lives, else the count behind `prefix`.
Text RewardCountText(const Brenvik::Item* item, int count, TextView prefix = "");

}  // namespace second_game
