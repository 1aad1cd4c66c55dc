/*
 * Taps, serves and throws on a desk built from a small test kitchen, and checks what the stations,
 * the customers' bubbles and the flying food do. Taps go through the input at the pixel of a
 * station, so hit areas and tap timing are covered too. What a tap starts continues in later
 * ticks, so the tests look once right after it, while food is in the air, and again when the
 * flight is over. The last tests interrupt or tear down a desk that is still busy.
 */
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "game/config/config_const.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "tests/cooking/kitchen_game.h"
#include "tests/cooking/small_kitchen.h"

namespace cooking::breakfast {
namespace {

// The toast has to come first, as the jam goes onto a toast already lying on a plate. A second
// call fills the other plate.
void MakeJamToast(KitchenGame& game) {
    game.TapArea(ToastTub);
    game.TapArea(JamTub);
}

TEST(DeskTaps, OfOverlappingAreasTheNearestThatCanActGetsTheTap) {
    KitchenGame game({.orders = {{JamToast}}, .assets = PutKitchen});
    // 30 pixels left of the right plate's centre, where the left plate's area reaches as well.
    Vec2 nearerToTheRight = game.PixelOfArea(RightPlate) - Vec2{30, 0};
    game.Tap(nearerToTheRight);
    // Neither plate holds anything yet, so the nearer one gets the tap.
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::TouchArea), List<int>{RightPlate});

    MakeJamToast(game);
    game.Tap(nearerToTheRight);
    // The same pixel now reaches the left plate: it is farther away, but it is the one with a dish
    // to serve.
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, 0);
    EXPECT_TRUE(game.desk->IfHasFoodFlying());
}

TEST(DeskTaps, ThrowingTakesTwoTapsOrThreeWithinTheFirstOnesTime) {
    struct Case {
        const char* name;
        List<int> framesBetween;
        bool triple, allowed, thrown;
    };
    // At 60 frames a second the limit of 0.4 seconds is 24 frames. In the fourth row 30 is too
    // long, so that tap counts as a new first one and the next, 20 later, throws. In the last row
    // both gaps are short, but 18 + 12 = 30 frames after the first tap is too late.
    const Case cases[] = {
        {"one tap", {}, false, true, false},
        {"two, 0.4 s apart", {24}, false, true, true},
        {"two, a frame later", {25}, false, true, false},
        {"a late one begins anew", {30, 20}, false, true, true},
        {"two where they are not allowed", {10}, false, false, false},
        {"two of three", {10}, true, true, false},
        {"three", {10, 10}, true, true, true},
        {"the second doesn't give the third more time", {18, 12}, true, true, false},
    };
    KitchenGame game({.assets = PutKitchen});
    for (const Case& c : cases) {
        game.desk->ResetByGame();
        GetStorage<StorageCook>().TripleClick = c.triple;
        game.desk->SetAllowDoubleClickDesk(c.allowed);
        game.TapArea(ToastTub);
        game.TapArea(LeftPlate);
        for (int frames : c.framesBetween) {
            // The gap is measured from tap to tap. For 24 frames the loop idles 22, and the tap
            // itself brings the other two.
            for (int i = 2; i < frames; ++i) game.Tick();  // a tap takes two
            game.TapArea(LeftPlate);
        }
        EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId == 0, c.thrown) << c.name;
    }
}

TEST(DeskTaps, EveryFingerAndTheMouseTapAndHoldingDoesNot) {
    KitchenGame game({.assets = PutKitchen});
    Input& input = Input::Current();
    input.ReportTouch(0, TouchPhase::Began, game.PixelOfArea(ToastTub));
    input.ReportTouch(1, TouchPhase::Began, game.PixelOfArea(HamTub));
    game.Run(0.5f);
    game.Release({}, 0);
    game.Release({}, 1);
    // Mouse and fingers are held for half a second each, yet every one of them is reported just
    // once.
    input.ReportMouse(game.PixelOfArea(JamTub), true);
    game.Run(0.5f);
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::TouchArea), (List<int>{ToastTub, HamTub, JamTub}));
}

TEST(DeskTaps, APausedOrClosedDeskTakesOnlyTheTutorialsTaps) {
    KitchenGame game({.assets = PutKitchen});
    game.desk->Pause();
    game.TapArea(ToastTub);
    game.desk->Resume();
    game.desk->SetAllowClickDesk(false);
    game.TapArea(ToastTub);
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, 0);

    // The true lets this tap through although clicks are still disallowed; the same toast tub
    // ignored the tap before.
    game.desk->CheckClickEvent({-300, -300}, true);
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, Toast);
}

TEST(DeskTaps, AnUpgradedStationHasItsOwnAreaAndALockedOneNone) {
    // Builds the ordinary kitchen first and then puts the unlock table on top of it.
    auto lockRightPlate = [](TestGame& around) {
        PutKitchen(around);
        PutTable(around, ConfigConst::C_UnlockRegionTableName, R"([{"Id": 42, "Level": 1}])");
    };
    KitchenGame game({.assets = lockRightPlate, .change = [](LevelCollection& level) { level.AreaLevels[Tray] = 1; }});
    // The upgraded tray is tapped 100 pixels above the height of the left plate, where its own
    // area lies.
    EXPECT_NEAR(game.PixelOfArea(Tray).y, game.PixelOfArea(LeftPlate).y + 100, 0.1f);
    // A locked station has no point on the screen to tap, and its node is hidden as well.
    EXPECT_FALSE(game.desk->ScreenPointOf(&game.Plate(RightPlate)));
    EXPECT_FALSE(game.Shows("RightPlate"));
}

TEST(DeskServing, ASlotIsReservedAtOnceAndTickedOffAtTheLanding) {
    KitchenGame game({.orders = {{JamToast, Tea, JamToast}}, .assets = PutKitchen});
    OrderFrameController& bubble = *game.level->CustomerMgr->CustomerBornList[0]->OrderController;
    MakeJamToast(game);
    MakeJamToast(game);
    game.TapArea(LeftPlate);
    game.TapArea(RightPlate);
    MakeJamToast(game);
    game.TapArea(LeftPlate);
    // The tea's slot in between is passed over. The reservation at the tap keeps the second toast
    // from going to the slot that the first is flying to.
    EXPECT_EQ(bubble.FreezedOrderFoodIndexList, (List<int>{0, 2}));
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, JamToast) << "nobody waits for a third";
    // Serving is announced at the tap, while both dishes are still in the air.
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::ProvideFood), (List<int>{JamToast, JamToast}));
    EXPECT_TRUE(game.desk->IfHasFoodFlying());
    // The bubble learns of a dish only when it lands, so there is no last one yet.
    EXPECT_FALSE(bubble.LastPrivideFoodTs);

    game.Run(0.25f);
    EXPECT_FALSE(game.desk->IfHasFoodFlying());
    EXPECT_EQ(bubble.LastPrivideFoodTs, bubble.GetFoodNodeByIndex(2));
    EXPECT_EQ(ShownChildren(game.desk->FlyFoodRoot), "");
}

TEST(DeskServing, TheBoostServesFromPlatesAndSpotsByItself) {
    KitchenGame game({.orders = {{JamToast, Tea}}, .assets = PutKitchen});
    MakeJamToast(game);
    game.TapArea(Kettle);
    game.Run(1.5f);
    // The dish on the plate and the finished tea stay where they are until the boost is switched
    // on.
    EXPECT_TRUE(game.Told(GameGuideEventTypeEnum::ProvideFood).empty());

    game.level->LevelResult.SetUseAutoServeBoost(true);
    game.Run(0.2f);
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::ProvideFood), (List<int>{Tea, JamToast}));
}

TEST(DeskServing, WhatIsThrownAwayShrinksInTheDustbinAndLeavesNoNode) {
    KitchenGame game({.assets = PutKitchen});
    int partsOfTheBin = game.desk->DustbinTS->ChildCount();
    int ended = 0;
    // The first call throws a given node without a food; the second names only a food and the
    // plate it comes from.
    game.desk->ThrowFood(game.desk->node->Find("Vase"), 0, [&] { ++ended; });
    game.desk->ThrowFood(nullptr, JamToast, [&] { ++ended; }, &game.Plate(LeftPlate));
    // Only one of the two things thrown hangs below the bin while it shrinks.
    EXPECT_EQ(game.desk->DustbinTS->ChildCount(), partsOfTheBin + 1);
    EXPECT_NE(ShownChildren(game.desk->FlyFoodRoot), "");
    EXPECT_TRUE(game.IsSounding("sfx_trash"));

    game.Run(0.5f);
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(GameBIManager::Instance().LevelInfo.foodThrow, 2u);
    EXPECT_EQ(game.desk->DustbinTS->ChildCount(), partsOfTheBin);
    for (Ref<Node> pooled : game.desk->FlyFoodRoot->Children()) {
        EXPECT_FALSE(pooled->IsActive());
        // Nodes are kept for the next flight. Shrinking changed their scale, so it has to be put
        // back, or the next food would fly tiny.
        EXPECT_EQ(pooled->LocalScale(), Vec3(1, 1, 1));
    }
}

TEST(DeskSeats, EachIsGivenOnceAndAFixedOneOnlyAtAnEmptyCounter) {
    KitchenGame game({.assets = PutKitchen});
    DeskController& desk = *game.desk;
    for (int free = 4; free > 0; --free) {
        EXPECT_EQ(desk.GetEmptySeatCount(), free);
        // Asking for a seat also takes it, so the count falls without any customer being there.
        desk.GetEmptySeat();
    }
    EXPECT_FALSE(desk.GetEmptySeat());
    desk.ResetSeatByName("Seat3");
    EXPECT_EQ(desk.GetEmptySeat()->Name(), "Seat3");

    desk.ResetByGame();
    desk.SetFixedCustomerPositionIndex(2);
    EXPECT_EQ(desk.GetEmptySeatCount(), 4);
    EXPECT_EQ(desk.GetEmptySeat()->Name(), "Seat2");
    // The count drops to 0 although three seats are unused: with a fixed seat nobody else is let
    // in beside its guest.
    EXPECT_EQ(desk.GetEmptySeatCount(), 0);
    EXPECT_FALSE(desk.GetEmptySeat());
}

TEST(Desk, DecorationsFollowProgressUnlocksBoostsAndUpgrades) {
    auto putDecorations = [](TestGame& around) {
        PutKitchen(around);
        // The first row names a node that the map lacks, and the desk must still be built. The
        // second binds two nodes to the level of station 41.
        PutTable(around, ConfigConst::C_DecorationTableName, R"([
            {"HungNode": "Missing", "UpgradeBindType": 1, "UpgradeBindValue": 1},
            {"HungNode": "Vase,Bell", "UpgradeBindType": 2, "UpgradeBindValue": 41}])");
    };
    KitchenGame game({.assets = putDecorations, .change = [](LevelCollection& level) { level.AreaLevels[41] = 2; }});
    EXPECT_EQ(ShownChildren(game.desk->node->Find("Vase")), "Level2");

    // Must stay an id that no food of this kitchen has.
    constexpr int UnknownFood = 99;
    const std::pair<DecorationConfig, bool> cases[] = {
        {{.OpenType = 1, .OpenValue = 1012}, false},
        {{.OpenType = 2, .OpenValue = 1011}, true},
        {{.OpenType = 3, .OpenValue = 1011}, false},
        {{.OpenType = 3, .OpenValue = 1012}, true},
        {{.OpenType = 4}, false},
        {{.UnlockBindType1 = 1, .UnlockBindValue1 = UnknownFood}, false},
        {{.UnlockBindType1 = 2, .UnlockBindValue1 = UnknownFood, .UnlockBindType2 = 3, .UnlockBindValue2 = Pot}, true},
        {{.UnlockBindType1 = 1, .UnlockBindValue1 = Jam, .UnlockBindType2 = 4, .UnlockBindValue2 = Pot}, false},
        {{.UltraBindType = 1}, true},
        {{.UltraBindType = 2}, false},
    };
    // The test writes into the loaded row itself, since the desk reads its decorations from there.
    auto& row = const_cast<DecorationConfig&>(game.level->MapConfigSet->DecorationConfigs()[1]);
    game.level->LevelResult.SetUseSupperCookBoost(true);
    for (const auto& c : cases) {
        row = c.first;
        // The assignment above has emptied the node's name, so it is set again for each case.
        row.HungNode = "Vase";
        // Makes the running desk look at its decorations again without being rebuilt.
        game.desk->SwitchToSuperCookHalfway();
        EXPECT_EQ(game.Shows("Vase"), c.second) << "case " << &c - cases;
    }
}

TEST(Desk, ARetryInTheMiddleOfEveryFlightLeavesNothingOfThem) {
    KitchenGame game({.orders = {{JamToast}}, .assets = PutKitchen});
    int nodesOnTheDesk = game.desk->node->ChildCount();
    game.TapArea(Iron);
    MakeJamToast(game);
    game.TapArea(ToastTub);
    game.Run(0.9f);
    game.TapArea(LeftPlate);
    game.Plate(RightPlate).OnDoubleClick(false);
    // The waffle, the served toast and the thrown one must be in the air together here. If cooking
    // or flight times change, this fails instead of letting the test pass without proving
    // anything.
    ASSERT_TRUE(game.Plate(Tray).IsFlying() && game.desk->IfHasFoodFlying());

    game.desk->ResetByGame();
    EXPECT_FALSE(game.desk->IfHasFoodFlying());
    EXPECT_EQ(ShownChildren(game.desk->FlyFoodRoot), "");
    // Long enough for the interrupted flights to have ended, so a landing that wasn't cancelled
    // would show up below.
    game.Run(0.5f);
    EXPECT_EQ(game.Plate(Tray).CurrentFoodId, 0);
    EXPECT_TRUE(game.Shows("Tray/Level0"));
    EXPECT_FALSE(game.Shows("Tray/Level0/Scale/Waffle"));
    // No node that was made for a flight may stay behind, or each retry would add more.
    EXPECT_EQ(game.desk->node->ChildCount(), nodesOnTheDesk);
}

TEST(Desk, AMapThatLacksASeatIsRefusedByThatName) {
    auto putMapWithoutSeat = [](TestGame& around) {
        // Changes only one node of the map: the template is kept, and the third seat is dropped
        // from it.
        around.assets.Put("Prefabs/UI/Cooking/Map1/map1.xml",
                          R"(<template><kitchen.restaurant><drop path="NPC/Seat3"/></kitchen.restaurant></template>)");
    };
    try {
        KitchenGame game({.assets = putMapWithoutSeat});
        // Reached only if the constructor didn't throw, in which case the test must fail.
        ADD_FAILURE() << "the desk was built";
    } catch (const Error& error) {
        EXPECT_TRUE(EndsWith(error.Message(), "lacks the node NPC/Seat3")) << error.Message().Chars();
    }
}

TEST(Desk, TearingDownSilencesTheKitchenAndRemovesIt) {
    KitchenGame game({.assets = PutKitchen});
    Ref<Node> map = game.desk->node;
    game.TapArea(ToastTub);
    ASSERT_TRUE(game.IsSounding("sfx_tap_food"));
    // The level lets go of the desk first, because one more tick follows after the teardown.
    game.level->DeskCtr = nullptr;
    game.desk->TearDown();
    // The second call has to do nothing, as the desk is already gone.
    game.desk->TearDown();
    game.Tick();
    // The reference turns false once the node is destroyed, which shows that the map was removed
    // and not just hidden.
    EXPECT_FALSE(map);
    EXPECT_FALSE(game.IsSounding("sfx_tap_food"));
    // False means that nobody listened, so the desk has taken its listeners off the bus.
    EXPECT_FALSE(EventDispatcher::Instance().DispatchEvent(EventEnum::CONTINUE_TO_COOK));
}

}  // namespace
}  // namespace cooking::breakfast
