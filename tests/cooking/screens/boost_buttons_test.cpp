/*
 * Drives the two food boost buttons and the row of boost icons through a real level held by
 * ScreenGame, which is built anew for each case or test. The button tests set a stock, seat a
 * customer whose patience is nearly gone, tap, and compare the stock and the windows that open.
 * Stock is spent at the tap while the effect on patience comes later, so time has to run between
 * the two checks. The icon tests fill in the result and the fake events by hand, then call
 * RefreshBoostIconVisible before reading which icons show.
 */
#include <gtest/gtest.h>

#include "engine/ui/pointer.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/core/settings/small_food_helper.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/store/store_ui_model.h"
#include "game/ui/common_text_ui_controller.h"
#include "game/ui/notice_controller.h"
#include "tests/cooking/screens/screen_game.h"

namespace cooking {

// Level 1012 shows neither button and 1041 only CakeButton, so the tests that tap need this one.
constexpr int LevelWithBothFoodBoosts = 1061;

// Switches the automatic sweets off first, so that the stock moves only by the test's taps. The
// customer just produced is taken from the back of CustomerBornList, and a patience of 2 puts the
// ratio below one half, which leaves room to see it rise.
static Ref<Customer> SeatImpatientCustomer(ScreenGame& game) {
    SmallFoodHelper::Instance().AutomaticGetSmallFoodSwitch = false;
    game.Level().CustomerMgr->ForceProduceCustomer(1);
    Ref<Customer> customer = game.Level().CustomerMgr->CustomerBornList.back();
    customer->SetCustomerPatience(2);
    return customer;
}

TEST(FoodBoostButtons, ComeWithTheirLevels) {
    for (auto [levelId, shown] : {std::pair{1012, ""}, {1041, "CakeButton"}, {1061, "CakeButton CakeButton2"}})
        EXPECT_EQ(ScreenGame({.levelId = levelId}).ShownOf("", {"CakeButton", "CakeButton2"}), shown);
}

TEST(FoodBoostButtons, ATapSpendsOneAndItTakesEffectWhenItHasLanded) {
    for (auto [boost, button] :
         {std::pair{BoostTypeEnum::SmallFood, "CakeButton"}, {BoostTypeEnum::BigFood, "CakeButton2"}}) {
        SCOPED_TRACE(button);
        ScreenGame game({.levelId = LevelWithBothFoodBoosts});
        // The level may already hold some of the boost, so the expected figure is read before the
        // two are added: a stock of 1 makes the button read 3, then 2 after the tap.
        int stock = GameHelper::GetBoostCount(boost) + 2;
        store::StoreUIModel::Instance().AddBoost(int(boost), 2, {}, /*disEvent=*/true);
        game.Tick();
        EXPECT_EQ(game.Reads(Text(button) + "/Text"), ToText(stock));

        Ref<Customer> customer = SeatImpatientCustomer(game);
        game.TapPart(button);
        EXPECT_EQ(game.Reads(Text(button) + "/Text"), ToText(stock - 1));
        EXPECT_LT(customer->GetCurrentPatienceRatio(), 0.5f);
        // Small steps let the boost travel and land; the ratio, still below 0.5 right after the
        // tap, must then be above 0.9.
        game.Run(2.5f, 0.05f);
        EXPECT_GT(customer->GetCurrentPatienceRatio(), 0.9f);
    }
}

TEST(FoodBoostButtons, TakeNoTapWhileTheLevelIsHeld) {
    ScreenGame game({.levelId = LevelWithBothFoodBoosts});
    store::StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::BigFood), 1, {}, true);
    SeatImpatientCustomer(game);
    // Read after the boost was added, so the tap would have something to spend if the pause didn't
    // stop it.
    int stock = GameHelper::GetBoostCount(BoostTypeEnum::BigFood);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    game.TapPart("CakeButton2");
    EXPECT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::BigFood), stock);
}

TEST(FoodBoostButtons, SayWhenThereIsNoneLeft) {
    for (auto [boost, button] :
         {std::pair{BoostTypeEnum::SmallFood, "CakeButton"}, {BoostTypeEnum::BigFood, "CakeButton2"}}) {
        ScreenGame game({.levelId = LevelWithBothFoodBoosts});
        // Uses up whatever the level holds, so the tap meets an empty stock.
        store::StoreUIModel::Instance().UseBoost(int(boost), GameHelper::GetBoostCount(boost), {}, true);
        game.TapPart(button);
        // Only the big food is offered for sale, and that offer pauses the level. For the small
        // one a text appears and the level runs on.
        bool isOffered = boost == BoostTypeEnum::BigFood;
        EXPECT_EQ(bool(UIManager::GetOpenedWindow<CommonTextUIController>()), !isOffered) << button;
        EXPECT_EQ(bool(UIManager::GetOpenedWindow<BuyPropNoticeController>()), isOffered) << button;
        EXPECT_EQ(game.Play().IsPause, isOffered);
    }
}

TEST(FoodBoostButtons, SellNoCakeToADoubleTapThatSpendsTheLastOne) {
    ScreenGame game({.levelId = LevelWithBothFoodBoosts});
    SeatImpatientCustomer(game);
    // The rest depends on exactly one cake: the first tap spends it and the second finds none.
    ASSERT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::BigFood), 1);
    for (int tap = 0; tap < 2; ++tap) game.TapPart("CakeButton2");
    EXPECT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::BigFood), 0);
    EXPECT_FALSE(UIManager::GetOpenedWindow<BuyPropNoticeController>());
    EXPECT_FALSE(TouchLock::IsHeld()) << "the kitchen takes taps meanwhile";
    // The refusal of the second tap is short. Half a second later a tap on the empty button does
    // open the offer.
    game.Run(0.5f);
    game.TapPart("CakeButton2");
    EXPECT_TRUE(UIManager::GetOpenedWindow<BuyPropNoticeController>());
}

TEST(FoodBoostButtons, SellNothingInALevelThatIsWon) {
    ScreenGame game({.levelId = LevelWithBothFoodBoosts});
    // Takes away the one cake the level starts with; a tap would otherwise spend it and the offer
    // would stay shut for the wrong reason.
    store::StoreUIModel::Instance().UseBoost(int(BoostTypeEnum::BigFood), 1, {}, true);
    game.Result().CurrentScore = game.Result().NeedScore;
    game.TapPart("CakeButton2");
    EXPECT_FALSE(UIManager::GetOpenedWindow<BuyPropNoticeController>());
}

TEST(FoodBoostButtons, TakeATutorialsTapUpToTheirEdgeButNoneAfterTheEnd) {
    ScreenGame game({.levelId = LevelWithBothFoodBoosts});
    store::StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::SmallFood), 2, {}, true);
    SeatImpatientCustomer(game);
    Ref<Node> button = game.Screen().SmallFoodTS();
    // The position is the button's centre, so half the size less gives its lowest corner. At (300,
    // 50) with a size of 100 by 80 the corner is (250, 10), and x = 249 is just outside.
    Vec2 corner = button->LocalPosition().XY() - button->Size() / 2;
    int stock = GameHelper::GetBoostCount(BoostTypeEnum::SmallFood);

    game.Screen().CheckClickEvent(corner - Vec2{1, 0});
    game.Screen().IsGameEnd = true;
    // The corner itself counts as a hit, as the last click shows, so here only IsGameEnd can be
    // what refuses it. The one check below covers this click and the one outside the edge.
    game.Screen().CheckClickEvent(corner);
    EXPECT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::SmallFood), stock);

    game.Screen().IsGameEnd = false;
    game.Screen().CheckClickEvent(corner);
    EXPECT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::SmallFood), stock - 1);
}

TEST(FoodBoostButtons, WhileAStreakGivesSweetsTheButtonOnlySaysSoAndHoldsTheLevelUntilOK) {
    ScreenGame game({.levelId = LevelWithBothFoodBoosts});
    store::StoreUIModel::Instance().AddBoost(int(BoostTypeEnum::SmallFood), 1, {}, true);
    game.events.streak.isOpen = true;
    game.events.streak.buffs = {BoostTypeEnum::SmallFood};
    SeatImpatientCustomer(game);
    int stock = GameHelper::GetBoostCount(BoostTypeEnum::SmallFood);

    game.TapPart("CakeButton");
    // The back key must not dismiss the notice: half a second later the level is still paused, and
    // only the OK button lets it go on.
    game.PressBack();
    game.Run(0.5f);
    EXPECT_TRUE(game.Play().IsPause);
    game.Opened<NoticeController>()->OnClickOKButton();
    game.RunUntilPlaying();
    EXPECT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::SmallFood), stock);
}

TEST(BoostIcons, ShowWhatWasTakenAndIsNotCoveredByABuff) {
    ScreenGame game({.levelId = 1012});
    game.Result().SetUseSupperCookBoost(true);
    game.Result().SetUseDoubleCoinBoost(true);
    game.Result().SetUseAutoServeBoost(true);
    // The three boosts set above show as Buff1, Buff2 and Buff4, and an event's buff as Buff5. A
    // hat that grants AutoServe hides Buff4; one that grants SupperCook hides both Buff1 and
    // Buff2. The summer buff hides the three without naming a granted boost.
    const std::tuple<EventBuffKind, BoostTypeEnum, const char*> cases[] = {
        {EventBuffKind::None, BoostTypeEnum::None, "Buff1 Buff2 Buff4"},
        {EventBuffKind::MagicHat, BoostTypeEnum::AutoServe, "Buff1 Buff2 Buff5"},
        {EventBuffKind::MagicHat, BoostTypeEnum::SupperCook, "Buff4 Buff5"},
        {EventBuffKind::SpringSummerDay, BoostTypeEnum::None, "Buff5"}};
    for (auto [kind, granted, shown] : cases) {
        game.events.buff.kind = kind;
        game.events.buff.granted = granted;
        game.Screen().RefreshBoostIconVisible();
        EXPECT_EQ(game.ShownOf("Buff", {"Buff1", "Buff2", "Buff3", "Buff4", "Buff5"}), shown);
    }
}

TEST(BoostIcons, TheBuffsTipStaysTwoSecondsHoweverOftenItIsTapped) {
    ScreenGame game({.levelId = 1012});
    game.events.buff.isVideo = true;
    game.Screen().RefreshBoostIconVisible();
    game.Tick();
    game.TapPart("Buff/Buff5");
    // The second tap comes at 2 s and the box must be gone at 2.6 s. If that tap started the two
    // seconds again, the box would stay until about 4 s.
    game.Run(2);
    game.TapPart("Buff/Buff5");
    EXPECT_TRUE(game.Shows("Buff/Buff5/TipBox"));
    game.Run(0.6f);
    EXPECT_FALSE(game.Shows("Buff/Buff5/TipBox"));
}

}  // namespace cooking
