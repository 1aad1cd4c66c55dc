// What is bought in the middle of a level, through the second game's notice.
#include <gtest/gtest.h>

#include "game/second_game/services/brenvik_item.h"
#include "tests/sorting_puzzle/puzzle_game.h"

namespace sorting_puzzle {
namespace {

TEST(PuzzleBuying, AMissingBoosterIsBoughtAndUsedAndALockedOrderOpened) {
    PuzzleGame game({.level = 9, .bays = "rrrg gggb bbbr +"});
    // The 0.6 seconds before the tap let the notice come in, and those after it let the purchase
    // reach the board.
    auto pay = [&game] {
        game.Run(0.6f);
        game.Tap(game.Window("BrenvikBuyPropNotice(Clone)/notice/MiddleGroup/ButtonObject/Button"));
        game.Run(0.6f);
    };
    game.TapBooster(BoosterKind::BeltCapacity);
    pay();
    // A pack of three costs 240 of the 1000 coins. One goes onto the belt at once, so two stay in
    // store and 760 coins are left.
    EXPECT_EQ(game.Board().BeltCapacity, 5);
    EXPECT_EQ(BrenvikItem::GetCount(BrenvikItem::Magnet), 2);
    EXPECT_EQ(game.Coins(), 760);

    game.Tap(game.Hud("Safe/Orders/Order2/Bubble"));
    pay();
    EXPECT_FALSE(game.Board().Orders->HasLockedSlot());
    // The order takes another 150 from the 760.
    EXPECT_EQ(game.TextOf(game.Hud("Safe/Coin/Num")), "610");
    EXPECT_EQ(game.errors, std::vector<Text>());
}

}  // namespace
}  // namespace sorting_puzzle
