// What other features add to a win and to its window. This room keeps the order, and knows none of them:
//
//     WinEntries::Instance().Credits[WinCredit::LevelRush] = [](const LevelCollection&) { Model().AddProgress(); };
//
// Each entry is asked at every win, and sees for itself whether its event is open. Events with result windows, start
// panels or streaks of their own are asked through game/cooking/level/in_level_events.h.
#pragma once

#include "engine/base/map.h"
#include "game/ads/ad_logic_manager.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace engine {
class Sprite;
}

namespace cooking {

class LevelCollection;

// In the order in which they are credited, before the level is booked.
ENUM(WinCredit, ExpressCompete, Merge, PiggyBank, PiggyBank2, BattlePass, FoodAdventure, EasterDay, LevelRush,
     RouletteDraw, RouletteDrawNew, Halloween, UpgradeBundle)

// In the order in which they stand behind coins and keys, and named as their nodes. Both piggy banks share the first.
ENUM(WinRow, Diamonds, BattlePassCoin, TurntablesCoin, HalloweenCoin, FoodAdventureCoin, FoodDeliveryCoin,
     ExpressCompeteCoin)

// The same for the bars below those of coins and keys.
ENUM(WinBar, TurntableNum, BattlePassNode, HalloweenCurrencyNum)

// What a win is about to add: rows are asked before anything is credited.
struct WinReward {
    Ref<Sprite> icon;
    int64_t amount = 0;
    // At Continue; may be empty. The window is the host ResHostUI::LevelWinUI.
    Function<void(Ref<Node> from)> fly{};
};

// A bar or a pendant that has been made.
struct WinWidget {
    ResourceId receives = ResourceId::None;  // what flies to its target
    Ref<Node> target{};
    Function<bool()> isAnimating{};  // meanwhile the window's buttons do nothing
};

// A video that raises an event's row. It is offered before that for coins.
struct WinVideoExtra {
    VideoPosition placement;
    WinRow row;
    ResourceId resource;
    int amount;
};

struct WinEntries : Singleton<WinEntries> {
    Map<WinCredit, Function<void(const LevelCollection&)>> Credits;

    // These answer none when they have nothing to show. Widgets are made below `parent`.
    Map<WinRow, Function<std::optional<WinReward>(const LevelCollection&)>> Rows;
    Map<WinBar, Function<std::optional<WinWidget>(Ref<Node> parent)>> Bars;
    Map<EActivityType, Function<std::optional<WinWidget>(Ref<Node> parent, LevelCollection&)>> Pendants;
};

// The events that may have a pendant on the win window, in the order of their buttons at home.
inline Hook<List<EActivityType>()> InGameActivityButtonList;
inline Hook<std::optional<WinVideoExtra>()> EventVideoAfterWin;

// After each win of a level that is neither a challenge nor offered again.
inline Hook<void(int mapId)> AddCookingFundBaseScore;
// What such a win adds to the fund, on the level completed window; nothing where it adds none.
inline Hook<void(Ref<Node> parent, int mapId)> CreateCookingFundExp;
// The same for the candy that the level has brought.
inline Hook<void(Ref<Node> parent, const LevelCollection&)> CreateCandyQuantity;

}  // namespace cooking
