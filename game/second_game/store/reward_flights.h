// Shows what has been granted already, and lets its counters catch up.
#pragma once

#include "game/second_game/config/game_rows.h"
#include "game/second_game/framework/ui_element.h"

namespace second_game {

struct RewardFlyHelper {
    static constexpr int LiveUnit = int(ItemDefine::LiveUnit);

    struct Flight {
        Vec3 from;  // in the world
        int itemId, count;
    };

    // `onAllDone` runs once, when the last has landed; at once if nothing can fly.
    static void FlyAll(Ref<UIElement> host, const List<Flight>& flights, Function<void()> onAllDone);
    static int FlyCount(int itemId, int count) { return itemId == LiveUnit ? 1 : count; }
    static bool IsAvatarItem(int itemId);
    // In place of their flights.
    static void Announce(const List<int>& itemIds);
};

// The host's reward window, with this game's items.
struct BrenvikRewardPopup {
    // With nothing to show, `onClosed` runs at once.
    static void Show(const List<ItemAmount>& items, Function<void()> onClosed = {});
    static void Fly(int itemId, int count, Ref<Node> cell);
};

}  // namespace second_game
