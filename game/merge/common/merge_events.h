// What the parts of the merge game tell each other over the event bus. The tasks' names are in EventEnum.
#pragma once

#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"

namespace merge {

// Why a cell has changed.
// clang-format off
enum class RefreshItemSource {
    remove, product, timeProduct, unlock, rewards, bag, deathAdd, merge, notDeal, mergeOk, mergeOk_omnipoten,
    mergeBubble, exp, webUnlock, newGuide
};
// clang-format on

struct SelectedGrid {
    int index = 0, id = 0;
};

namespace MergeEvent {

// With the drop area under the finger, a Ref<Node>.
inline constexpr EventName MERGE_BOARD_DRAGIN = "MERGE_BOARD_DRAGIN";
inline constexpr EventName MERGE_BOARD_POINTERUP = "MERGE_BOARD_POINTERUP";
// The cell, the one that its item comes from or -1, a RefreshItemSource. Without data: something off the board changed.
inline constexpr EventName MERGE_BOARD_REFRESH = "MERGE_BOARD_REFRESH";
inline constexpr EventName MERGE_BAG_REFRESH = "MERGE_BAG_REFRESH";
inline constexpr EventName MERGE_REWARD_REFRESH = "MERGE_REWARD_REFRESH";
// A SelectedGrid.
inline constexpr EventName MERGE_BORAD_SELECTED_GRID = "MERGE_BORAD_SELECTED_GRID";
inline constexpr EventName MERGE_BORAD_REFRESH_ALL_CD = "MERGE_BORAD_REFRESH_ALL_CD";
// The cell.
inline constexpr EventName MERGE_BORAD_SELL_ITEM = "MERGE_BORAD_SELL_ITEM";
inline constexpr EventName DO_REFRESH_EXPERENCE = "DO_REFRESH_EXPERENCE";
// The item's id.
inline constexpr EventName MERGE_INFO_PRODUCT_EXPLAIN = "MERGE_INFO_PRODUCT_EXPLAIN";

}  // namespace MergeEvent

inline EventDispatcher& Bus() { return EventDispatcher::Instance(); }

}  // namespace merge
