// The restaurants, played by touch.
#include <gtest/gtest.h>

#include "engine/draw/display.h"
#include "engine/motion/particles.h"
#include "engine/ui/label.h"
#include "engine/ui/screen_points.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/stations/discard_sign.h"
#include "game/services/set_model.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/kitchen_game.h"

namespace cooking {
namespace {

// A tap on an area, and then so many seconds.
struct KitchenMove {
    int areaId;
    // With 0, no time is asked for before the next tap.
    float wait = 0;
};

// Plays one guest's order on a screen of the given size. The foods must be told in exactly the
// order's sequence, so the moves have to serve them in that sequence too.
void ExpectServed(int levelId, List<int> order, List<KitchenMove> moves, Vec2 screen) {
    KitchenGame game({.levelId = levelId, .orders = {order}, .screen = screen});
    for (KitchenMove move : moves) {
        game.TapArea(move.areaId);
        game.Run(move.wait, 0.05f);
    }
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::ProvideFood), order);
    // The lists below end with a wait of 0.4 seconds, which gives the last food time to land
    // before this check.
    EXPECT_FALSE(game.desk->IfHasFoodFlying());

    float left = WorldToScreen(game.desk->Entrances[0]->Position(), UIRoot::Instance().mUICamera).x;
    EXPECT_LT(left, 0) << "customers come from outside the screen";
}

TEST(ShippedKitchens, TheBurgerPlaceServesABurgerASodaAndAnEggOnEveryScreen) {
    // Patty and egg go on first with 52 and 57, then the bun with 51, and 5.2 seconds cook both.
    // Then 21 takes the patty from the grill, 55 and 53 add cheese and lettuce, and 41, 11 and 31
    // serve burger, soda and egg in the order's sequence.
    constexpr int CheeseBurgerWithLettuce = 126, Soda = 110, FriedEgg = 112;
    for (Vec2 screen : {Vec2{1334, 750}, {1024, 768}, {2400, 1080}})
        ExpectServed(1151, {CheeseBurgerWithLettuce, Soda, FriedEgg},
                     {{52}, {57}, {51, 5.2f}, {21}, {55}, {53}, {41}, {11}, {31, 0.4f}}, screen);
}

TEST(ShippedKitchens, ThePancakeHouseServesPancakesCoffeeAndCookiesFromItsBowl) {
    constexpr int PancakesWithButterAndHoney = 222, Coffee = 210, Cookies = 215;
    constexpr int HoneyTub = 54, ButterTub = 52;  // honey is refused until there is butter
    // The honey tub is tapped on both sides of the butter tub: the first tap must be refused
    // without harm, and the second one counts.
    ExpectServed(2151, {PancakesWithButterAndHoney, Coffee, Cookies},
                 {{55},
                  {57},
                  {45},
                  {51, 4.3f},
                  {21, 4.5f},
                  {21},
                  {HoneyTub},
                  {ButterTub},
                  {HoneyTub},
                  {41, 1.5f},
                  {12},
                  {31, 0.4f}},
                 {1334, 750});
}

TEST(ShippedKitchens, ThePizzeriaCutsOnePizzaForSeveralPlatesAndItsPotFillsTheOthersByItself) {
    constexpr int PlainSlice = 320, SliceWithSalamiAndOlives = 325, SpaghettiWithPesto = 331;
    ExpectServed(3151, {SliceWithSalamiAndOlives, PlainSlice, SpaghettiWithPesto},
                 {{51, 12.6f}, {21}, {22}, {25}, {54}, {52}, {41}, {42}, {56}, {45, 0.4f}}, {1334, 750});
}

TEST(ShippedKitchens, TheCantinaTakesWhatGoesIntoTacosAndSmoothiesOnlyInItsOrder) {
    constexpr int TacoWithSalsa = 420, Smoothie = 413, Corn = 415;
    constexpr int Tortillas = 51, Beans = 52, Beef = 53, Mango = 57, Ice = 58;
    // Beef before beans and ice before mango are refused, so each is tapped again once its turn
    // has come.
    ExpectServed(
        4151, {TacoWithSalsa, Smoothie, Corn},
        {{Tortillas}, {Beef}, {Beans}, {Beef}, {Ice}, {Mango}, {Ice}, {59, 8.4f}, {54}, {41}, {32}, {35, 0.4f}},
        {1334, 750});

    // Here the beef is not offered again after the beans, so the taco must stop at that stage, and
    // area 21 must still be idle.
    KitchenGame game({.levelId = 4151});
    for (int tub : {Tortillas, Beef, Beans}) game.TapArea(tub);
    EXPECT_TRUE(game.Shows("Comal/Normal/Level0/Idle/Pre/Pre2"));
    EXPECT_TRUE(game.Cook(21).IsIdle());
}

TEST(ShippedKitchens, TheNoodleBarJoinsBrothAndNoodlesInABowlAndRollsSushi) {
    constexpr int RamenWithEggAndChilli = 527, Tea = 510, Sushi = 514;
    constexpr int EggTub = 52;  // the egg is refused until there are noodles
    ExpectServed(5151, {RamenWithEggAndChilli, Tea, Sushi},
                 {{51}, {56}, {57}, {58, 9.4f}, {EggTub}, {23}, {55}, {EggTub}, {41}, {11}, {34, 0.4f}}, {1334, 750});
}

TEST(ShippedKitchens, PropsGoToWorkAndBackAndAreSeenOnlyWithTheirMachines) {
    struct Case {
        int levelId;
        const char* prop;
        // Empty for props that move without a tap; the brush needs one on 59.
        List<int> taps;
    };
    for (const Case& c :
         {Case{3151, "Jug"}, {3151, "Spoon"}, {4151, "Brush", {59}}, {5151, "Teapot"}, {5151, "Ladle"}}) {
        SCOPED_TRACE(c.prop);
        KitchenGame game({.levelId = c.levelId});
        Ref<Node> prop = game.desk->node->Find(c.prop);
        game.desk->ResetByGame();
        // Read after the reset, so that home is the place of rest and not one in mid-movement.
        Vec3 home = prop->Position();
        for (int areaId : c.taps) game.TapArea(areaId);
        // After 3 seconds the prop must be away, and after 17 in all it must be back exactly where
        // it was.
        game.Run(3, 0.05f);
        EXPECT_NE(prop->Position(), home);
        game.Run(14, 0.05f);
        EXPECT_EQ(prop->Position(), home);
        // The message is built only when the check fails, so front() is not called on an empty
        // list.
        EXPECT_TRUE(game.errors.empty()) << game.errors.front().Chars();
    }
    EXPECT_FALSE(KitchenGame({.levelId = 3021}).Shows("Spoon"));
    EXPECT_FALSE(KitchenGame({.levelId = 4031}).Shows("Brush"));
}

TEST(ShippedKitchens, AnUpgradeAndTheBoostAgainstBurningChangeAMachinesLook) {
    constexpr int Oven = 21;
    KitchenGame game({.levelId = 3011, .change = [&](LevelCollection& level) { level.AreaLevels[Oven] = 1; }});
    EXPECT_EQ(ShownChildren(game.desk->node->Find("Dome")), "Level1");
    game.TapArea(51);
    game.Run(8.2f, 0.05f);
    // The boost comes 8.2 seconds after the tap, and its flag is set before the desk is told to
    // switch. After 20 more seconds the oven must still show its first work phase, now in the
    // Ultra look.
    game.level->LevelResult.SetUseSupperCookBoost(true);
    game.desk->SwitchToSuperCookHalfway();
    game.Run(20, 0.1f);
    EXPECT_TRUE(game.Shows("Oven/Ultra/Level0/Work/Phase1"));
    EXPECT_FALSE(game.Shows("Oven/Normal"));
}

TEST(ShippedKitchens, GoingOnAfterAFailureClearsTheGrillOfWhatIsBurntOnly) {
    constexpr int PattyTub = 52, FirstGrill = 21, SecondGrill = 22;
    KitchenGame game;
    // The first patty gets 16 seconds and the second 8, so only the first is burnt when the game
    // goes on.
    for (int patty = 0; patty < 2; ++patty) {
        game.TapArea(PattyTub);
        game.Run(8, 0.1f);
    }
    ASSERT_TRUE(game.Cook(FirstGrill).IsOverCooked());

    EventDispatcher::Instance().DispatchEvent(EventEnum::CONTINUE_TO_COOK);
    game.Tick();
    EXPECT_TRUE(game.Cook(FirstGrill).IsIdle());
    EXPECT_FALSE(game.Cook(SecondGrill).IsIdle());
}

TEST(ShippedKitchens, APlateLooksReadyOnlyWhileAGuestWaitsForJustItsDish) {
    constexpr int CheeseBurgerWithLettuce = 126;
    constexpr int PattyTub = 52, BunTub = 51, Grill = 21, CheeseTub = 55, LettuceTub = 53, TomatoTub = 54;
    KitchenGame game({.levelId = 1151, .orders = {{CheeseBurgerWithLettuce}}});
    game.TapArea(PattyTub);
    game.Run(5.2f, 0.05f);
    // Bun, patty and cheese are not yet the dish, lettuce completes it, and tomato makes it
    // something else, so the Ready look must come and go within these taps.
    for (int areaId : {BunTub, Grill, CheeseTub, LettuceTub, TomatoTub}) {
        game.TapArea(areaId);
        game.Run(0.5f, 0.05f);
        EXPECT_EQ(game.Shows("Plate1/Level0/Ready"), areaId == LettuceTub) << areaId;
    }
}

TEST(ShippedKitchens, AServedDishLeavesATickInItsBubbleButNotForTheNextGuest) {
    constexpr int Soda = 110, FriedEgg = 112, DrinksTap = 11;
    KitchenGame game({.levelId = 1151, .orders = {{FriedEgg, Soda}}});
    Ref<OrderFrameController> bubble = game.level->CustomerMgr->CustomerBornList[0]->OrderController;
    Ref<Node> ticks = bubble->node->Find("Ticks");
    game.Run(5, 0.05f);
    game.TapArea(DrinksTap);
    game.Run(2, 0.05f);
    ASSERT_EQ(ticks->ChildCount(), 1);
    EXPECT_NEAR(ticks->Child(0)->Position().y, bubble->FoodsMap[1].icon->Position().y, 0.001f);

    // The same bubble gets a new order, as for a next guest, and the old tick must not stay.
    bubble->Init({.Foods = {Soda}}, *game.level, bubble->Customer);
    EXPECT_EQ(ticks->ChildCount(), 0);
}

TEST(ShippedKitchens, ATapOnFoodThatIsNotDoneBeginsNoDoubleTap) {
    constexpr int EggTub = 57, Pan = 31;
    KitchenGame game({.levelId = 1151});
    game.TapArea(EggTub);
    while (game.Cook(Pan).GetLeftWorkTime() > 0.1f) game.Tick();
    // At most 0.1 seconds of work are left, so this tap falls on unfinished food, and 0.2 seconds
    // later the egg is done. The second tap must then count as a first one, which leaves the egg
    // in the pan, and the third, right after it, throws it away.
    game.TapArea(Pan);
    game.Run(0.2f);
    game.TapArea(Pan);
    EXPECT_FALSE(game.Cook(Pan).IsIdle() || game.Cook(Pan).IsWork());
    game.TapArea(Pan);
    EXPECT_TRUE(game.Cook(Pan).IsIdle());
}

TEST(ShippedKitchens, BurntFoodTellsHowManyTapsThrowItAwayAlsoWhenThatChangesInAPause) {
    constexpr int PattyTub = 52, Grill = 21;
    KitchenGame game;
    game.TapArea(PattyTub);
    while (!game.Cook(Grill).IsOverCooked()) game.Run(1, 0.1f);
    for (bool takesThree : {false, true}) {
        services::SetModel::Instance().SetTripleClick(takesThree);
        // The food was burnt before the setting changed, so the sign is brought up to date through
        // this event.
        EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
        game.Run(0.5f);
        EXPECT_EQ(*game.Cook(Grill).node->GetBelow<DiscardSign>()->node->Get<Label>()->text, takesThree ? "×3" : "×2");
    }
}

TEST(ShippedKitchens, SteamStandsStillInAPause) {
    constexpr int PattyTub = 52, Grill = 21;
    KitchenGame game;
    game.TapArea(PattyTub);
    Ref<Particles> steam = game.Cook(Grill).node->GetBelow<Particles>();
    game.desk->Pause();
    int puffs = steam->Count();
    game.Run(1, 0.05f);
    EXPECT_EQ(steam->Count(), puffs);
    game.desk->Resume();
    game.Run(1, 0.05f);
    EXPECT_GT(steam->Count(), puffs);
}

TEST(ShippedKitchens, TheEntrancesStayOutsideAWindowThatIsMadeWider) {
    KitchenGame game;
    // The width changes while the kitchen is open, and one tick must be enough to move the
    // entrances: the left one below 0, the right one beyond 2400.
    Display::Current().Report({2400, 750});
    game.Tick();
    auto pixelOf = [](Ref<Node> node) { return WorldToScreen(node->Position(), UIRoot::Instance().mUICamera).x; };
    EXPECT_LT(pixelOf(game.desk->Entrances[0]), 0);
    EXPECT_GT(pixelOf(game.desk->Entrances[1]), 2400);
}

TEST(ShippedKitchens, EveryStationAnswersATapAtOnceWithAPicture) {
    for (int levelId : {1151, 2151, 3151, 4151, 5151}) {
        KitchenGame game({.levelId = levelId});
        for (Ref<BaseComponent> station : game.desk->node->AllBelow<BaseComponent>()) {
            if (station->BaseAreaId == 0) continue;
            game.TapArea(station->BaseAreaId);
            EXPECT_EQ(game.Told(GameGuideEventTypeEnum::TouchArea).back(), station->BaseAreaId);
            // No Run stands between the tap and this check, so the larger scale must be there at
            // once and not after an animation.
            EXPECT_GT(station->node->LocalScale().x, 1) << station->node->Name().Chars();
            game.desk->ResetByGame();
        }
    }
}

}  // namespace
}  // namespace cooking
