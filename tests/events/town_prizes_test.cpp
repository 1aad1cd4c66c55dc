/*
 * Checks that focusing on a prize building puts it up in its place, opens the new area window and
 * leaves no preview mode behind.
 */
#include "game/events/shared/town_prizes.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "tests/deco/last_place.h"
#include "tests/home/at_home.h"

namespace events {
namespace {

TEST(APrizeForTheTown, IsTheFirstBuildingOfAPlaceThatIsOnlyBought) {
    constexpr int SpringPicnic = 1010045;
    home::AtHome game;
    deco::OwnLookForLastPlace(SpringPicnic);
    TownPrizes::FocusToBuildingItemAsync({SpringPicnic}, true);
    game.Run(6);
    // Node 101004 is the place where building 1010045 must stand.
    EXPECT_EQ(deco::DecoWorld::NodeLib().at(101004)->CurrentItem()->Id, SpringPicnic);
    EXPECT_TRUE(home::IsUp<deco::UIWorldNewAreaUnlockController>());
    EXPECT_FALSE(deco::DecoManager::Current()->CurrentWorld->IsPreviewMode());
}

}  // namespace
}  // namespace events
