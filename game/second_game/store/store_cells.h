// The second game's rows, on the cells of the host's shop.
#pragma once

#include "engine/scene/node.h"
#include "game/second_game/config/game_rows.h"

namespace second_game {

struct BrenvikStoreCells {
    // For a bundle without a picture of its own.
    static Ref<Sprite> CoinPileIcon();

    // Either may be called when the cell, or its window, is gone.
    struct Context {
        Function<void()> Refresh;  // when the rewards have landed
        Function<void(const Brenvik::Shop&)> OnPaid;
    };

    // None for a row that isn't to be shown.
    static Ref<Node> Create(const Context& ctx, const Brenvik::Shop& shop, Ref<Node> bundleParent,
                            Ref<Node> itemParent);
    // Into a row whose first child is the pattern. Answers its icon.
    static Ref<Node> AddSmallReward(Ref<Node> row, ItemAmount reward);
    // "x3", or "2h"
    static Text RewardText(int itemId, int count);
    // Broken at the space nearest to its middle, or in the middle of a script that has no spaces.
    static Text TwoLines(TextView s);
    static bool IsCjk(char32_t c);
};

}  // namespace second_game
