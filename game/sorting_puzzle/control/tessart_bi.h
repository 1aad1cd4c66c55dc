// What the puzzle reports to analytics.
#pragma once

#include "engine/base/function.h"
#include "game/sorting_puzzle/control/tessart_boosters.h"
#include "game/sorting_puzzle/rules/board_pieces.h"

namespace sorting_puzzle {

struct TessartBi {
    // The numbers themselves are reported, from Win as 1 to Abandoned as 4, so inserting a kind in
    // the middle would change the meaning of those after it.
    enum class EndKind { Win = 1, Fail, Quit, Abandoned };

    static TextView BoosterName(BoosterKind kind);
    static Text ItemName(int itemId);  // a booster's name, or else the id
    static TextView FailName(FailReason fail);
    static Text BoosterList(const Function<int(BoosterKind)>& count);  // "2,0,1,3"

    static void LevelStart(int level, int attempt);
    // The texts for revives and used boosters are passed on as they are; BoosterList can make such
    // a list.
    static void LevelEnd(int level, EndKind kind, FailReason fail, TextView revives, TextView used, uint64_t seconds);
    // Whether it is the first time is for the caller to know; nothing here remembers earlier
    // passes.
    static void PassLevelFirstTime(int level);
    static void BoosterUse(int level, BoosterKind kind, bool onRevive);
    static void BoosterBuy(int level, BoosterKind kind, bool byAd, int price);
    static void OrderSlotUnlock(int level, int slotIndex, bool byAd, int price);
    static void RelivePop(int level, int price, int nth, bool orderSlot, FailReason fail);
    static void ReliveSuccess(int level, bool byAd, int price, int nth, bool orderSlot);
    static void Guide(bool start, TextView name, int step);
};

}  // namespace sorting_puzzle
