/*
 * Drives cooking stations through a small kitchen: tests tap areas or call the desk, let time
 * pass, and then read what the guide was told, which nodes are shown and which sounds play. The
 * rows given to MachineKitchen decide what each station is, and several rows for one area make one
 * station with several foods. The groups go from the kinds of station to turning and burning,
 * links, boosts and pauses, and the display. Most waits rest on two numbers: an egg cooks for two
 * seconds a side and, where it can burn, burns four seconds later.
 */
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/ui/shapes.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_item_pool.h"
#include "tests/cooking/machine_kitchen.h"

namespace cooking::breakfast {
namespace {

using Heard = GameGuideEventTypeEnum;

// A row without a MachineType leaves the kind to be worked out from the recipe.
constexpr TextView FillsPlates = R"("MachineType": 1)";
constexpr TextView ServesItself = R"("MachineType": 6)";
// An oven for two foods, which it makes toast with jam and with ham of.
constexpr TextView BakesEggs =
    R"("SupplyMaterial": 7, "AutoStart": 1, "PhaseFormulaId1": 4, "IsDirectServeToCustomer": true)";
constexpr TextView BakesEggToast = R"("SupplyMaterial": 9, "PhaseFormulaId1": 5)";

// What the pot shows: "Work CookProgress".
Text PotState(const MachineKitchen& game, TextView look = "Normal") {
    Ref<Node> level = game.At(Format("Pot/{0}/Level0", look));
    // Both nodes are no part of the state, so they are switched off in the scene itself before the
    // names are listed.
    for (TextView point : {"AnimNode", "AnchorNode"}) level->Find(point)->SetActive(false);
    return ShownChildren(level);
}

Text PotBars(const MachineKitchen& game) { return ShownChildren(game.At("Pot/Normal/Level0/CookProgress")); }

// No time passes between the taps, so the second can count as a double tap, the gesture that
// throws food away.
void TapTwice(MachineKitchen& game, Area area) {
    game.TapArea(area);
    game.TapArea(area);
}

// The flag has to be set before the switch, which is called with nothing that tells it of the
// purchase.
void BuySuperCook(MachineKitchen& game) {
    game.level->LevelResult.SetUseSupperCookBoost(true);
    game.desk->SwitchToSuperCookHalfway();
}

// --- the eight kinds -------------------------------------------------------------------------------------------------

TEST(CookingStation, ItsKindFollowsFromItsRecipeAndWhoTakesTheProduct) {
    auto kindOf = [](CookComponent& cook) { return static_cast<int>(cook.CookType); };
    {
        // The same egg row gives kind 1 when it stands alone and kind 2 when a second row gives
        // the station another food.
        MachineKitchen game({Machine(Pot, BakesEggs), Machine(Iron, BakesEggs), Machine(Iron, BakesEggToast),
                             Machine(Kettle, BoilsEggs)});
        EXPECT_EQ(kindOf(game.Cook(Pot)), 1);
        EXPECT_EQ(kindOf(game.Cook(Iron)), 2);
        EXPECT_EQ(kindOf(game.Cook(Kettle)), 3);
    }
    MachineKitchen game({Machine(Pot, MakesTea), Machine(Iron, BakesWaffles),
                         Machine(Kettle, R"("SupplyMaterial": 12, "PhaseFormulaId1": 12)")});
    EXPECT_EQ(kindOf(game.Cook(Pot)), 4);
    EXPECT_EQ(kindOf(game.Cook(Iron)), 5);
    EXPECT_EQ(kindOf(game.Cook(Kettle)), 6);
}

TEST(CookingStation, AGrillKeepsItsFoodUntilItIsDoneAndAPlateTakesIt) {
    MachineKitchen game({Machine(Pot, BoilsEggs, FillsPlates, Burns)});
    game.TapArea(EggTub);
    // The pot already holds an egg, so another is refused.
    EXPECT_FALSE(game.Cook(Pot).StartProcessRawFoodWork(RawEgg, true));
    game.Wait(2.1f);
    EXPECT_EQ(game.Told(Heard::AreaWorkStart), List<int>{Pot});
    EXPECT_EQ(game.Told(Heard::AreaWorkFinished), List<int>{Pot});
    EXPECT_EQ(game.Told(Heard::FoodDone), List<int>{RawEgg});

    TapTwice(game, Pot);
    EXPECT_FALSE(game.Cook(Pot).IsIdle()) << "no plate has toast, and good food is not thrown away";
    game.TapArea(ToastTub);
    game.TapArea(Pot);
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, EggToast);

    game.TapArea(ToastTub);
    game.TapArea(EggTub);
    // This tap comes before the egg is done, so it must leave the second toast as it is.
    game.TapArea(Pot);
    EXPECT_EQ(game.Plate(RightPlate).CurrentFoodId, Toast) << "the egg is still raw";
}

TEST(CookingStation, AnOvenServesWhatItsRawFoodBecomesAndThrowsAwayWhatNobodyWants) {
    // One station gets two rows: a raw egg becomes toast with jam, and egg toast becomes toast
    // with ham. The only order is for ham, so the first product is unwanted and the second is
    // served.
    MachineKitchen game({Machine(Pot, BakesEggs), Machine(Pot, BakesEggToast)}, {.orders = {{HamToast}}});
    EXPECT_FALSE(game.desk->AddAndShowRawFood(Jam));
    game.desk->AddAndShowRawFood(RawEgg);
    // Two quick taps during the work must neither stop it nor throw the egg away.
    TapTwice(game, Pot);
    EXPECT_TRUE(game.Cook(Pot).IsWork());
    game.Wait(2.1f);
    TapTwice(game, Pot);
    // The event names the raw food that went in, not the product that was thrown away.
    EXPECT_EQ(game.Told(Heard::DropFood), List<int>{RawEgg});

    game.desk->AddAndShowRawFood(EggToast);
    game.Wait(2.1f);
    game.TapArea(Pot);
    EXPECT_EQ(game.Told(Heard::ProvideFood), List<int>{HamToast});
    EXPECT_TRUE(game.Cook(Pot).IsIdle());
}

TEST(CookingStation, APotEmptiesIntoASpotOnlyWhileThatIsFree) {
    MachineKitchen game({Machine(Pot, BoilsEggs)});
    // The first egg fills the only spot, so the second has to stay in the pot.
    for (bool isSpotFree : {true, false}) {
        game.TapArea(EggTub);
        game.Wait(2.1f);
        EXPECT_EQ(game.Cook(Pot).Precheck_OnBtnClick(), isSpotFree);
        // A tap returns false even when it empties the pot, so the result doesn't tell whether the
        // egg moved; IsIdle does.
        EXPECT_FALSE(game.Cook(Pot).OnBtnClick(false));
        EXPECT_EQ(game.Cook(Pot).IsIdle(), isSpotFree);
        EXPECT_FALSE(game.desk->IsLackLimitFood(Egg));
    }
}

TEST(CookingStation, MachinesThatStartAndDeliverByThemselvesRestWhileThereIsNoRoom) {
    MachineKitchen game({Machine(Iron, BakesWaffles, StartsByItself), Machine(Kettle, MakesTea, StartsByItself)},
                        {.orders = {{Waffle, Tea}}});
    // Six seconds are enough for several rounds, but each machine makes one product and then
    // rests, because the tray and the cup are full.
    game.Wait(6);
    EXPECT_EQ(game.Plate(Tray).CurrentFoodId, Waffle);
    EXPECT_FALSE(game.desk->IsLackLimitFood(Tea));
    for (Area machine : {Iron, Kettle}) {
        EXPECT_TRUE(game.Cook(machine).IsIdle());
        EXPECT_FALSE(game.Cook(machine).OnBtnClick(false));
    }

    // Serving both makes room, and the machines start again at once, with no time passing in
    // between.
    game.TapArea(Tray);
    game.TapArea(Cup);
    EXPECT_TRUE(game.Cook(Iron).IsWork());
    EXPECT_TRUE(game.Cook(Kettle).IsWork());
}

TEST(CookingStation, ADrinkWaitsInItsMachineForATapOrTheServingBoost) {
    MachineKitchen game({Machine(Pot, MakesTea, ServesItself, StartsByItself, Burns)}, {.orders = {{Tea, Tea}}});
    // The drink is not ready yet, so this tap must not serve anything.
    game.TapArea(Pot);
    game.Wait(7);
    EXPECT_TRUE(game.Told(Heard::ProvideFood).empty());
    EXPECT_FALSE(game.Cook(Pot).IsOverCooked()) << "only raw food burns";

    game.TapArea(Pot);
    EXPECT_EQ(game.Told(Heard::ProvideFood), List<int>{Tea});
    // With the boost the second tea is served with no tap: it brews for two seconds, which leaves
    // 0.7 s for serving.
    game.level->LevelResult.SetUseAutoServeBoost(true);
    game.Wait(2.7f);
    EXPECT_EQ(game.Told(Heard::ProvideFood), (List<int>{Tea, Tea}));
}

TEST(CookingStation, OrderedInputsComeInTurnAndTheProductDeliversItself) {
    MachineKitchen game(
        {Machine(Pot, R"("MachineType": 7, "SupplyMaterial": 11, "PhaseFormulaId1": 21, "AutoGatherCount": 1)"),
         Machine(Iron, R"("MachineType": 8, "SupplyMaterial": 10, "PhaseFormulaId1": 20, "AutoGatherCount": 1)")});
    // The desk offers each food to the stations. In the second round Pot is at work and refuses
    // it, so the same calls fill Iron.
    for (Area area : {Pot, Iron}) {
        CookComponent& cook = game.Cook(area);
        Ref<Node> slots = cook.node->Find("Normal/Level0/Idle/Pre");
        EXPECT_FALSE(cook.AddKeepInputOrderFood(Ham, false));
        EXPECT_FALSE(cook.AddKeepInputOrderFood(Toast, false));
        // With true the call only asks: jam would be taken, but no slot shows it afterwards. Ham
        // is refused because jam has to come first, and toast is no input at all.
        EXPECT_TRUE(cook.AddKeepInputOrderFood(Jam, true));
        EXPECT_EQ(ShownChildren(slots), "");

        EXPECT_TRUE(game.desk->AddKeepInputOrderFood(Jam));
        EXPECT_FALSE(cook.AddKeepInputOrderFood(Jam, false));
        EXPECT_EQ(ShownChildren(slots), "Pre1");
        // The last input starts the work, with no tap.
        EXPECT_TRUE(game.desk->AddKeepInputOrderFood(Ham));
        EXPECT_TRUE(cook.IsWork());
    }
    game.Wait(2.6f);
    EXPECT_FALSE(game.desk->IsLackLimitFood(Tea));
    EXPECT_EQ(game.Plate(Tray).CurrentFoodId, Waffle);
    EXPECT_TRUE(game.Cook(Pot).AddKeepInputOrderFood(Jam, true)) << "it is free for the next round";
}

// --- turning over and burning ----------------------------------------------------------------------------------------

TEST(CookingStation, ATapTurnsOverWhatIsDoneOnOneSide) {
    MachineKitchen game({Machine(Pot, BoilsEggs, HasTwoSides)});
    game.TapArea(ToastTub);
    game.TapArea(EggTub);
    game.TapArea(Pot);
    game.Wait(2.1f);
    EXPECT_EQ(PotState(game), "Work TurnOver CookProgress");
    EXPECT_EQ(game.Told(Heard::AreaBeginTurnOver), List<int>{Pot});
    // The precheck tells whether a tap would take the food out. Here a tap would only turn it, so
    // the answer is false.
    EXPECT_FALSE(game.Cook(Pot).Precheck_OnBtnClick());

    // The first tap turns the egg and the second must do nothing, least of all throw the egg away.
    // The ring then starts over in green for the second side.
    TapTwice(game, Pot);
    EXPECT_EQ(PotState(game), "Work CookProgress");
    EXPECT_EQ(PotBars(game), "GreenBar");
    game.Wait(2.1f);
    EXPECT_EQ(ShownChildren(game.At("Pot/Normal/Level0/Work")), "Phase2");
    game.TapArea(Pot);
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, EggToast);
}

TEST(CookingStation, BurntFoodLiesStillUntilItIsThrownAway) {
    // The egg with two sides is never turned here, so it burns after its first side.
    for (TextView sides : {Burns, HasTwoSides}) {
        MachineKitchen game({Machine(Pot, BoilsEggs, sides, Sizzles)});
        game.TapArea(ToastTub);
        game.TapArea(EggTub);
        // Two seconds of cooking and four until it burns make six, so 6.2 s is just past the
        // point.
        game.Wait(6.2f);
        EXPECT_TRUE(game.IsSounding("sfx_cook_burnt"));
        // The count is kept so that the long waits below can show that burnt food doesn't finish
        // again.
        int finished = game.Told(Heard::FoodDone).size();

        game.Wait(1);
        EXPECT_FALSE(game.IsSounding("sfx_cook_start"));
        // A single tap leaves burnt food where it is; only the double tap further down clears it.
        EXPECT_FALSE(game.Cook(Pot).OnBtnClick(false));
        game.Wait(9);
        EXPECT_EQ(PotState(game), "Overcooked");
        EXPECT_EQ(game.Told(Heard::FoodDone).size(), finished);
        EXPECT_EQ(game.Told(Heard::FoodBurn), List<int>{RawEgg});
        EXPECT_EQ(GameBIManager::Instance().LevelInfo.foodBurn, 1u);

        TapTwice(game, Pot);
        EXPECT_EQ(PotState(game), "Idle");
        // This level forbids neither burning nor throwing, so no failure is recorded.
        EXPECT_EQ(game.level->LevelResult.TriggeredFailedType, FailedType::Non);
    }
}

TEST(CookingStation, BurningAndThrowingLoseTheLevelsThatForbidThem) {
    using enum FailedType;
    struct Case {
        FailedType forbidden, afterBurning, afterThrowing;
    };
    MachineKitchen game({Machine(Pot, BoilsEggs, Burns)});
    // Each case gives the forbidden act, then the failure after burning and after throwing. Where
    // all is forbidden, burning sets Scorch and the throw then replaces it with Throw. Angry
    // concerns neither act, so the failure stays Non.
    for (Case c : {Case{Scorch, Scorch, Scorch}, {Throw, Non, Throw}, {All, Scorch, Throw}, {Angry, Non, Non}}) {
        // The reference is bound to the level's own field, which is set back to Non for each case,
        // so the later checks read its current value.
        FailedType& failure = game.level->LevelResult.TriggeredFailedType = Non;
        game.level->CopyConfig.LevelFailType = {c.forbidden};
        game.TapArea(EggTub);
        game.Wait(6.2f);
        EXPECT_EQ(failure, c.afterBurning);
        EXPECT_TRUE(game.Cook(Pot).OnDoubleClick(false));
        EXPECT_EQ(failure, c.afterThrowing);
    }
}

TEST(CookingStation, ASecondChanceClearsWhatIsBurntAndGivesWhatIsDoneItsTimeAgain) {
    MachineKitchen game(
        {Machine(Pot, BoilsEggs, Burns), Machine(Iron, BoilsEggs, Burns), Machine(Kettle, BoilsEggs, Burns)});
    game.level->CopyConfig.LevelFailType = {FailedType::Scorch};
    // The eggs go into Pot, Iron and Kettle in turn. At the end they are 6.2, 5.2 and 1.0 s old:
    // burnt, done but waiting, and half cooked.
    for (float seconds : {1.0f, 4.2f, 1.0f}) {
        game.desk->AddAndShowRawFood(RawEgg);
        game.Wait(seconds);
    }
    game.desk->ResetBurntCookComponentByBoost();
    game.desk->ThrowOverCookedFood();
    EXPECT_TRUE(game.Cook(Pot).IsIdle());
    // Iron had waited 3.2 of its four seconds. The boost puts its timer back almost to the start,
    // while Kettle keeps its half-done work.
    EXPECT_FLOAT_EQ(game.Cook(Iron).Phases().timeTick, 0.05f);
    EXPECT_NEAR(game.Cook(Kettle).GetWorkProgress(), 0.5f, 0.01f);
}

TEST(CookingStation, TheTutorialFinishesWorkAndPutsBurntFoodBack) {
    MachineKitchen game({Machine(Pot, BoilsEggs, HasTwoSides), Machine(Kettle, MakesTea)});
    // The tea is finished and put in its place in one call, without time or a tap.
    game.Cook(Kettle).InstantWorkForGameGuide();
    EXPECT_FALSE(game.desk->IsLackLimitFood(Tea));

    // The food comes back as burnt, so it takes a double tap to clear it, as after real burning.
    game.Cook(Pot).RecoverDropFood(RawEgg);
    EXPECT_EQ(PotState(game), "Overcooked");
    EXPECT_FALSE(game.Cook(Pot).OnBtnClick(false));
    EXPECT_TRUE(game.Cook(Pot).OnDoubleClick(false));
}

// --- linked stations -------------------------------------------------------------------------------------------------

TEST(CookingStation, ATapReachesEachLinkedStationOnceAlsoInARing) {
    MachineKitchen game({Machine(Pot, MakesTea, R"("TriggerCooker": 12)"),
                         Machine(Iron, BakesWaffles, R"("TriggerCooker": 11)"),
                         Machine(Kettle, MakesTea, R"("TriggerCooker": 13)")});
    // Pot and Iron name each other, so a tap passed on without a check would go round forever.
    // Iron is told of first, which shows that the linked station starts before the tapped one.
    game.TapArea(Pot);
    game.TapArea(Kettle);
    EXPECT_EQ(game.Told(Heard::AreaWorkStart), (List<int>{Iron, Pot, Kettle}));
}

TEST(CookingStation, ADoubleTapClearsLinkedStationsAndSwellsWhatBelongsToTheTappedOne) {
    MachineKitchen game({Machine(Pot, BoilsEggs, R"("TriggerCooker": 12, "BindScaleNode": "Vase")"),
                         Machine(Iron, BoilsEggs, R"("TriggerCooker": 11)")});
    for (Area area : {Pot, Iron}) game.Cook(area).RecoverDropFood(RawEgg);
    game.Cook(Pot).OnDoubleClick(true);
    // The swelling is brief, so it is looked at shortly after the tap, while the nodes are still
    // larger than their normal size.
    game.Run(0.05f);
    // Two drops for two linked stations: neither is cleared twice, though each names the other.
    EXPECT_EQ(game.Told(Heard::DropFood).size(), 2);
    for (TextView name : {"Pot", "PotMask", "Vase"}) EXPECT_GT(game.At(name)->LocalScale().x, 1) << name;
}

// --- boosts and pauses -----------------------------------------------------------------------------------------------

TEST(CookingStation, SuperCookBoughtHalfwayChangesTheLookAndLosesNothing) {
    // By the time of the purchase each station holds something that could get lost: Pot an egg one
    // second into its second side, Iron burnt food, and Kettle the first of its two inputs.
    MachineKitchen game({Machine(Pot, BoilsEggs, HasTwoSides), Machine(Iron, BoilsEggs, Burns),
                         Machine(Kettle, R"("MachineType": 7, "SupplyMaterial": 11, "PhaseFormulaId1": 21)")});
    game.TapArea(ToastTub);
    game.TapArea(EggTub);
    game.Wait(2.1f);
    game.TapArea(Pot);
    game.Wait(1);
    game.Cook(Iron).RecoverDropFood(RawEgg);
    game.desk->AddKeepInputOrderFood(Jam);

    BuySuperCook(game);
    EXPECT_EQ(ShownChildren(game.At("Pot")), "Ultra");
    EXPECT_NEAR(game.Cook(Pot).GetWorkProgress(), 0.5f, 0.02f);
    EXPECT_FALSE(game.Cook(Pot).Precheck_OnBtnClick()) << "the second side is half raw";
    EXPECT_TRUE(game.Shows("Iron/Normal/Level0/Overcooked"));
    EXPECT_TRUE(game.Shows("Kettle/Normal/Level0/Idle/Pre/Pre1"));
    // Ham is accepted only after jam, so this also proves that Kettle still has its first input.
    EXPECT_TRUE(game.desk->AddKeepInputOrderFood(Ham));

    // Eight seconds would cook the rest of the egg and burn it. With the boost it only gets done,
    // and the ring goes away.
    game.Wait(8);
    EXPECT_EQ(PotState(game, "Ultra"), "Work");
    EXPECT_TRUE(game.Told(Heard::FoodBurn).empty());
}

TEST(CookingStation, InstantCookShowsAFlashInPlaceOfRingAndSizzle) {
    MachineKitchen game({Machine(Pot, BoilsEggs, Sizzles, R"("ActionInstantCook": 1)")});
    game.level->LevelResult.SetUseInstantBoost(true);
    // The clone is taken from the pool before the tap, so the test holds the same node that the
    // tap then shows.
    Ref<Node> flash = GameItemPool::Instance().GetClone(GameTemplateEnum::InstantCook);
    game.TapArea(EggTub);
    EXPECT_EQ(PotState(game), "Work");
    EXPECT_FALSE(game.IsSounding("sfx_cook_start"));
    EXPECT_TRUE(flash->IsActive());
    EXPECT_NEAR(flash->Position().x, game.At("Pot")->Position().x, 0.01f);

    // The egg is done within 0.15 s, but the flash stays a little longer and is gone by 0.55 s.
    game.Run(0.15f);
    EXPECT_EQ(game.Told(Heard::FoodDone), List<int>{RawEgg});
    game.Run(0.4f);
    EXPECT_FALSE(flash->IsActive());
}

TEST(CookingStation, APauseStopsItsTimeMotionAndSoundAndARetryEndsThem) {
    MachineKitchen game({Machine(Pot, BoilsEggs, Sizzles, R"("AnimSpeedRatio": [1.5, 2, 3])")});
    Ref<Animator> motion = game.At("Pot/Normal/Level0/Work/Phase0")->Get<Animator>();
    // The station is at level 0 and takes the first of the three ratios.
    EXPECT_EQ(motion->speed, 1.5f);
    game.desk->AddAndShowRawFood(RawEgg);
    game.Wait(1);

    game.desk->Pause();
    // A direct tick must be ignored as well: after one second of work and the five given here, one
    // second is still left.
    game.Cook(Pot).Tick(5);
    game.Wait(0.2f);
    EXPECT_FALSE(game.IsSounding("sfx_cook_start"));
    EXPECT_EQ(motion->speed, 0);
    EXPECT_NEAR(game.Cook(Pot).GetLeftWorkTime(), 1, 0.01f);

    game.desk->Resume();
    // A second Resume must change nothing.
    game.desk->Resume();
    EXPECT_TRUE(game.IsSounding("sfx_cook_start"));
    EXPECT_GT(motion->speed, 0);

    game.desk->ResetByGame();
    game.Wait(0.2f);
    EXPECT_FALSE(game.IsSounding("sfx_cook_start"));
    EXPECT_EQ(PotState(game), "Idle");
}

// --- the display -----------------------------------------------------------------------------------------------------

TEST(CookDisplay, TheRingIsGreenWhileItCooksThenYellowAndRedFromThreeQuarters) {
    MachineKitchen game({Machine(Pot, BoilsEggs, Burns)});
    auto expectAfter = [&](float seconds, TextView bar, float share) {
        // The ticks reach 0.5, 2.5, 5.0 and 5.5 s. Half a second of two gives 0.25. The tick that
        // ends the cooking drops what is left of it, so yellow starts at 0. Then 2.5 of four
        // seconds give 0.625, and 3.0 give 0.75, where red begins.
        game.Cook(Pot).Tick(seconds);
        EXPECT_EQ(PotBars(game), bar);
        EXPECT_EQ(*game.At(Format("Pot/Normal/Level0/CookProgress/{0}/bar", bar))->Get<Ring>()->part, share);
    };
    game.desk->AddAndShowRawFood(RawEgg);
    expectAfter(0.5f, "GreenBar", 0.25f);
    expectAfter(2, "YellowBar", 0);
    expectAfter(2.5f, "YellowBar", 0.625f);
    expectAfter(0.5f, "RedBar", 0.75f);
}

TEST(CookDisplay, StationAndFoodsFollowTheirUpgrades) {
    // Each level set here differs from the default, and a station's level need not match that of
    // its food, so a look that follows the wrong one shows up.
    auto upgrade = [](LevelCollection& level) {
        level.AreaLevels[Pot] = 2;
        level.AreaLevels[Iron] = 1;
        level.FoodLevels[RawEgg] = 1;
        level.FoodLevels[Toast] = 2;
    };
    MachineKitchen game({Machine(Pot, BoilsEggs, R"("FoodUnlock": [1])"), Machine(Iron, BakesEggs, Sizzles),
                         Machine(Iron, BakesEggToast)},
                        {.change = upgrade});
    EXPECT_EQ(ShownChildren(game.At("Pot/Normal")), "Level1") << "the last that it has";
    EXPECT_EQ(ShownChildren(game.At("Pot/Normal/Level1/Work/Phase0/food")), "Level1");
    // The second food node follows the toast's level, not the egg's.
    EXPECT_EQ(ShownChildren(game.At("Pot/Normal/Level1/Work/Phase0/food1")), "Level2");
    // The mask has a look of its own: it stays at Level0 while the food in it shows the egg's
    // level.
    EXPECT_TRUE(game.Shows("PotMask/Normal/Level0/foodmask/Level1"));

    game.desk->AddAndShowRawFood(EggToast);
    game.Tick();
    // Egg toast is the station's second food, so it is drawn under Phase1. Its toast shows the
    // upgrade, and its jam has no level to show.
    Ref<Node> ingredients = game.At("Iron/Normal/Level1/Work/Phase1/food");
    EXPECT_EQ(ShownChildren(ingredients), "Toast Jam");
    EXPECT_EQ(ShownChildren(ingredients->Find("Toast")), "Level2");
    EXPECT_EQ(ShownChildren(ingredients->Find("Jam")), "");
    EXPECT_TRUE(game.IsSounding("sfx_trash")) << "the work sound of its level";
}

TEST(CookDisplay, FiguresInTheFoodStandStillInAPauseAndBeginAnewForTheNextFood) {
    MachineKitchen game({Machine(Pot, BoilsEggs, HasTwoSides)});
    Ref<Node> food = game.At("Pot/Normal/Level0/Work/Phase2/food/Level0");
    // The path is looked up from the food's node, so the empty one means the food itself.
    auto timeOf = [&](TextView path) { return food->Find(path)->Get<Figure>()->Current()->time; };
    game.TapArea(EggTub);
    game.Wait(2.1f);
    // The egg is turned and cooks to the end, so that Phase2 is shown and its figures have run for
    // a while before the pause.
    game.TapArea(Pot);
    game.Wait(2.4f);

    game.desk->Pause();
    float paused = timeOf("");
    game.Wait(0.2f);
    EXPECT_GT(paused, 0);
    EXPECT_EQ(timeOf(""), paused);

    game.Cook(Pot).Reset();
    EXPECT_EQ(timeOf(""), 0);
    // Steam goes back to 0.5, the time it starts from, and not to 0.
    EXPECT_EQ(timeOf("Steam"), 0.5f);
}

TEST(CookingStation, ALockedOneIsHiddenAndDoesNothing) {
    MachineKitchen game({Machine(Pot, R"("SupplyMaterial": 99, "AutoStart": 1, "MachineType": 6)")});
    CookComponent& cook = game.Cook(Pot);
    cook.StartWork();
    cook.InstantWorkForGameGuide();
    cook.RecoverDropFood(RawEgg);
    BuySuperCook(game);
    game.Tick();
    // Every call must be refused, as a single true makes the whole condition true.
    EXPECT_FALSE(cook.OnBtnClick(true) || cook.OnDoubleClick(true) || cook.StartProcessRawFoodWork(99, false));
    EXPECT_TRUE(cook.IsIdle());
    EXPECT_FALSE(game.Shows("Pot") || game.Shows("PotMask"));
}

TEST(CookingStation, ARowOrATemplateThatLacksWhatItNeedsIsRefused) {
    MachineKitchen game({Machine(Pot, BoilsEggs)});
    // The row is a copy, so changing it below leaves the pot's own row alone.
    CookRegionConfig row = *game.Cook(Pot).CookRegionConfig;
    // The row is good here, but the vase lacks the nodes of a station. Below it is the other way
    // round: the node is a station's, but jam doesn't fit the row's recipe.
    EXPECT_THROW(game.At("Vase")->Add<CookComponent>()->Init(row, game.level, false), Error);
    row.SupplyMaterial = Jam;
    EXPECT_THROW(game.At("Iron")->Add<CookComponent>()->Init(row, game.level, false), Error);
}

}  // namespace
}  // namespace cooking::breakfast
