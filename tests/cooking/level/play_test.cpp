/*
 * Runs whole levels without a player and checks the state they end in: score, lives, stock, open
 * windows and logged errors. A test builds a LevelGame, which enters a level, then steers it by
 * taps, by writing straight into its result and clock, or by events sent over the level's bus, and
 * lets time pass in frames of a chosen length. Lives and boosts are read from shared managers, not
 * from the level. Entering takes one of five lives and winning gives it back, which is why the
 * expected numbers are 5, 4 and 3.
 */
#include <gmock/gmock.h>

#include "engine/base/random.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/level_target_controller.h"
#include "game/cooking/stations/base_component.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_utils.h"
#include "game/store/store_ui_model.h"
#include "game/ui/notice_controller.h"
#include "tests/cooking/level_game.h"
#include "tests/support/play_from_home.h"

namespace cooking {

using testing::IsEmpty;

namespace {

constexpr int TimedLevel = 1012;

GameEventDispatcher& LevelBus() { return GameEventDispatcher::Instance(); }
int LivesLeft() { return progress::EnergyUtils::EnergyNumber(); }
void StockOne(BoostTypeEnum boost) { store::StoreUIModel::Instance().AddBoost(int(boost), 1, {}, false); }

// Tests that measure time or combos wait for this flag first, so that the arrival of the first
// guest stays out of their sums.
void RunUntilAnOrder(LevelGame& game) {
    game.RunUntil([&] { return game.Level().StartTimeoutAfterFirstCustomerShowOrder; });
}

// Leaves the level by a change of state, with no end event, so a level in progress counts as
// neither won nor lost. Then enters 1011 anew.
void EnterAgain(LevelGame& game) {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
    TinyGameFsmParam again;
    again.LevelID = 1011;
    progress::CookingDataUtils::SwitchToCooking(again);
    game.Tick();
    game.RunUntilPlaying();
}

// A win streak reduced to two numbers. Entering a level moves saved to atStake, and a win brings
// it back with one more: 2 and 0 become 0 and 2, then 3 and 0. A level left unfinished never gets
// its stake back.
struct CountedStreak : MysteryBoxInLevel {
    bool IsActivityOpened() const override { return true; }
    List<BoostTypeEnum> GetActivedBuffs() const override {
        // The buff hangs on the streak, so a play entered with nothing saved has none to report.
        return saved > 0 ? List<BoostTypeEnum>{BoostTypeEnum::InstantCook} : List<BoostTypeEnum>{};
    }
    int GetWinLevelContinuousAmount() const override { return saved; }
    void CreateTargetPanel(Ref<Node>, LevelCollection&) override {}
    Text ActivityId() const override { return "box"; }
    void OpenWarning(const FailWarning&) override {}
    Ref<Node> CreateSmallFoodWidget(Ref<Node>) override { return nullptr; }
    // Overwrites the old stake. Called twice with no win in between, it leaves both numbers at 0.
    void SaveCurrentWinCount() override { atStake = std::exchange(saved, 0); }
    void RecoveryWinCount() override { saved = std::exchange(atStake, 0) + 1; }
    void Reset() override {}
    void ResetSaveWinCount() override { atStake = 0; }
    int saved = 2, atStake = 0;
};

}  // namespace

TEST(ALevel, BeginsWithItsFirstGuestAtTheCounterAndAgainAfterARetry) {
    LevelGame game({.skipsTarget = false});
    // Stops as soon as the level is built, with its goal still to be shown: the guest must be in
    // place by then, not walk in later.
    game.RunUntil([] { return MyMain::myGame().GetTinyGame()->IsBuilt(); });
    for (bool isRetry : {false, true}) {
        if (isRetry) LevelBus().Dispatch(GameEventConst::C_GameReset, List<BoostTypeEnum>());
        // Fetched anew in each round, and after the reset without a tick in between, so the retry
        // too must have its guest at once.
        Ref<Customer> first = game.Level().CustomerMgr->CustomerBornList.front();
        ASSERT_TRUE(first->Avatar);
        EXPECT_EQ(first->GetPosition().x, first->SeatNode->Position().x);
        game.RunUntilPlaying();
        game.RunUntil([&] { return first->OrderController->IsShow(); }, 4);
        EXPECT_EQ(first->State, CustomerStateEnum::E_WaitFinishing);
    }
}

TEST(ALevel, IsWonByTapsAndThenHasCostNoLife) {
    LevelGame game;
    EXPECT_EQ(LivesLeft(), 4);
    // Set in both places, the level's row and the running result, so that they agree on the goal.
    game.Result().NeedScore = game.Level().CopyConfig.LevelPassValue = 60;  // enough for a blind cook
    game.CookFor(120);
    ASSERT_TRUE(game.Opened<LevelWinUIController>());
    EXPECT_GE(game.Result().CurrentScore, game.Result().NeedScore);
    EXPECT_GT(game.Level().ComboMgr->MaxComboRecord, 1);

    // A second end and a late resume must change nothing: the life is not given back twice, and
    // the level stays paused under its win window.
    LevelBus().Dispatch(GameEventConst::C_GameEnd);
    LevelBus().Dispatch(GameEventConst::C_GameResume);
    EXPECT_EQ(LivesLeft(), 5);
    EXPECT_TRUE(game.Play().IsPause);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ALevel, ShowsItsFirstFewStationsLargerAndTheyTakeTaps) {
    for (int levelId : {1011, 1021}) {
        LevelGame game({.levelId = levelId});
        // One line checks both cases: the scale must be above 1 in 1011 and must not be in 1021.
        EXPECT_EQ(game.Level().DeskCtr->node->Find("Grill")->LocalScale().x > 1, levelId == 1011);
        for (Ref<BaseComponent> station : game.OpenStations()) {
            Vec2 touched = *game.Level().DeskCtr->ScreenPointOf(station);
            // The desk's own idea of where a station is must agree, within 60 pixels, with where
            // its node is drawn, or taps would miss what the player sees.
            EXPECT_LT((touched - game.PixelOf(station->node->Path())).Length(), 60) << station->node->Name().View();
        }
        game.TapStation("BunTub");
    }
}

TEST(ALevel, GivesTheSameScoreForTheSameSeedAndTaps) {
    auto play = [] {
        LevelGame game({.levelId = 1022, .seed = 5});
        game.CookFor(30);
        // The last value is one more draw from the shared random numbers. It matches only if both
        // plays have used them alike, which an equal score alone would not show.
        return std::tuple(game.Result().CurrentScore, game.Result().TotalPatience, SharedRandom().IntBelow(0, 1 << 30));
    };
    auto first = play();
    // Two plays that did nothing would also be equal.
    EXPECT_GT(std::get<0>(first), 0);
    EXPECT_EQ(play(), first);
}

TEST(ALevel, RunsAtItsSpeedRatioAndOneResumeEndsAnyNumberOfPauses) {
    LevelGame game({.levelId = TimedLevel});
    RunUntilAnOrder(game);
    game.Play().ResetSceneTotalElapseTime();
    // The ratios 0 and -1 must be refused, so 2 stays in force. The clock then gets 1 s at double
    // speed, nothing for the 5 s of pause and 1 s at double speed again: 2 + 0 + 2 = 4. If pauses
    // were counted, the single resume would leave it at 2.
    for (float ratio : {2.0f, 0.0f, -1.0f}) game.Play().SetSpeedRatio(ratio);
    game.Run(1, 0.1f);
    LevelBus().Dispatch(GameEventConst::C_GamePause);
    LevelBus().Dispatch(GameEventConst::C_GamePause);
    game.Run(5, 0.1f);
    LevelBus().Dispatch(GameEventConst::C_GameResume);
    game.Run(1, 0.1f);
    EXPECT_NEAR(game.Play().SceneTotalElapseTime, 4, 0.001);
}

TEST(ALevel, IsRetriedInPlaceForAnotherLife) {
    LevelGame game;
    game.CookFor(15);
    ASSERT_GT(game.Result().CurrentScore, 0);
    Ref<CustomerManager> customers = game.Level().CustomerMgr;
    // This speed and the count below are set so that the retry has something to clear.
    game.Play().SetSpeedRatio(3);
    // With this many second chances behind it, the level goes straight to the failed window
    // instead of offering another.
    GameStaticMemberManager::Instance().SecondChanceBoostTime = 99;
    LevelBus().Dispatch(GameEventConst::C_GameEnd);
    ASSERT_TRUE(game.Opened<LevelFailedUIController>());

    LevelBus().Dispatch(GameEventConst::C_GameReset, {BoostTypeEnum::DoubleProfit});
    game.Tick();
    game.RunUntilPlaying();
    EXPECT_FALSE(game.Opened<LevelFailedUIController>());
    // The same manager as before: the level is started over, not built again.
    EXPECT_EQ(game.Level().CustomerMgr, customers);
    EXPECT_EQ(game.Result().CurrentScore, 0);
    EXPECT_EQ(game.Level().ComboMgr->MaxComboRecord, 0);
    EXPECT_EQ(game.Play().GetSpeedRatio(), 1);
    EXPECT_TRUE(game.Result().UseDoubleCoinBoost());
    // Read before cooking on, since the win at the end gives a life back. It was 4 in the first
    // try, and the retry took one more.
    EXPECT_EQ(LivesLeft(), 3);
    game.CookFor(120);
    EXPECT_TRUE(game.Opened<LevelWinUIController>());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ALevel, ThatCannotBeBuiltSendsThePlayerHomeWithAllThatHeHad) {
    struct Case {
        int levelId;
        const char* lostFile;
    };
    for (Case c :
         {Case{1991, ""}, Case{1011, "Prefabs/UI/Cooking/Map1/map1.xml"},
          Case{1011, "Prefabs/UI/Cooking/GameUI/GameUI.xml"}, Case{1011, "Prefabs/UI/Cooking/Effect/Pay.xml"}}) {
        SCOPED_TRACE(c.lostFile);
        // The file is lost in the before hook, so it is already gone when the level is entered.
        LevelGame game({.levelId = c.levelId,
                        .boosts = {BoostTypeEnum::SupperCook},
                        .before = [&](TestGame& around) { around.assets.Lose(c.lostFile); },
                        .skipsTarget = false});
        // Errors logged on the way in are allowed. What must not happen is that more follow once
        // the player is home.
        size_t errors = game.errors.size();
        game.Run(1, 0.1f);
        EXPECT_TRUE(MyMain::myGame().IsInDecoration());
        EXPECT_TRUE(game.Opened<NoticeController>());
        // Nothing of the half-built level may stay in the tree.
        EXPECT_EQ(game.Tree("Main/UI/Canvas/Root").View().find("DeskController"), TextView::npos);
        EXPECT_EQ(LivesLeft(), 5);
        EXPECT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::SupperCook), 2);
        EXPECT_EQ(game.errors.size(), errors);
    }
}

TEST(ALevel, ThatCannotBeBuiltBehindTheCurtainLeavesTheHomeScreenReadyForTaps) {
    // Starts from login and goes through the home screen, so that the level fails while the
    // curtain is closed, a path LevelGame doesn't take here.
    RunningGame game;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
    game.assets.Lose("Prefabs/UI/Cooking/Map1/map1.xml");
    game.Run(2, 0.04f);
    PlayFromHome(game);
    game.Run(3, 0.1f);
    // A real tap: it closes the notice only if neither the curtain nor a lock still holds touches
    // back.
    game.Tap("Main/UI/Canvas/Root/Notice(Clone)/notice/ButtonObject/RetryButton");
    game.Run(1, 0.1f);
    EXPECT_FALSE(UIManager::GetOpenedWindow<NoticeController>());
    EXPECT_TRUE(game.Find("Main/UI/Canvas/Root/UIWorldMain(Clone)"));
    EXPECT_EQ(LivesLeft(), 5);
}

TEST(ALevel, ThatWasLeftUnpausedIsNotTickedAnyMore) {
    LevelGame game;
    game.CookFor(3);
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
    game.Tick();
    // Called by hand on the play that was left without a pause. It must cope with its level being
    // gone.
    EXPECT_NO_THROW(game.Play().Update(0.1f));
    EXPECT_FALSE(Input::Current().multiTouch);
}

TEST(ALevel, PutsStreaksAtStakeAndReportsOnlyTheBoostsOfItsOwnPlay) {
    // Declared before the game because its address is handed over: it has to outlive the level
    // that uses it.
    CountedStreak box;
    LevelGame game({.before = [&](TestGame&) { InLevelEvents::Instance().MysteryBox.Enter(&box); }});
    // The streak of 2 is put at stake on entering, before anything is played.
    EXPECT_EQ(box.saved, 0);
    game.Result().CurrentScore = game.Result().NeedScore;
    LevelBus().Dispatch(GameEventConst::C_GameEnd);
    EXPECT_EQ(box.saved, 3);
    EXPECT_EQ(GameBIManager::Instance().LevelInfo.winStreakBoost, uint32_t(BoostTypeEnum::InstantCook));

    // The first entry stakes the 3 that were won and reports their buff. The second finds 0 saved,
    // which wipes the stake, and must report no buff instead of keeping the one from before.
    EnterAgain(game);  // and left unfinished
    EnterAgain(game);
    LevelBus().Dispatch(GameEventConst::C_GamePause);
    EXPECT_EQ(box.saved + box.atStake, 0);
    EXPECT_EQ(GameBIManager::Instance().LevelInfo.winStreakBoost, 0u);
}

TEST(ASecondChance, GivesTimeOrCustomersAndAVideoAThirdOfThat) {
    struct Case {
        BoostTypeEnum boost;
        bool isVideo;
        float clockBefore, clockAfter;
        int moreCustomers;
    };
    using enum BoostTypeEnum;
    // Time is taken off the clock: 30 s for the boost, so 80 becomes 50, and 10 s for the video.
    // From 5 it stops at 0 and doesn't go below. Customers come as 3 or 1 and leave the clock at
    // 9.
    for (Case c : {Case{AddTime, false, 80, 50, 0}, Case{AddTime, false, 5, 0, 0}, Case{AddTime, true, 80, 70, 0},
                   Case{AddCustomer, false, 9, 9, 3}, Case{AddCustomer, true, 9, 9, 1}}) {
        LevelGame game({.levelId = c.boost == AddTime ? TimedLevel : 1011});
        game.Play().SceneTotalElapseTime = c.clockBefore;
        int customers = game.Level().CustomerMgr->GetLeftCustomerCount();
        // One point short, so that the end of the level is a near loss and offers the second
        // chance.
        game.Result().CurrentScore = game.Result().NeedScore - 1;
        LevelBus().Dispatch(GameEventConst::C_GameEnd);
        EXPECT_TRUE(game.Opened<MoreguestController>());
        // Tried first with nothing in stock, which must leave the level paused and the offer
        // unused.
        LevelBus().Dispatch(GameEventConst::C_UseBoost, c.boost);
        EXPECT_TRUE(game.Play().IsPause) << "none is in stock";

        StockOne(c.boost);
        LevelBus().Dispatch(c.isVideo ? GameEventConst::C_UseVideoBoost : GameEventConst::C_UseBoost, c.boost);
        EXPECT_FALSE(game.Play().IsPause);
        EXPECT_EQ(game.Play().SceneTotalElapseTime, c.clockAfter);
        EXPECT_EQ(game.Level().CustomerMgr->GetLeftCustomerCount(), customers + c.moreCustomers);
        // The video is the price in its case, so the boost put in stock stays there.
        EXPECT_EQ(GameHelper::GetBoostCount(c.boost), c.isVideo ? 1 : 0);
    }
}

// Edits the level's row so that one angry customer loses it. The patience is cut to 30, so with
// nobody cooking the loss comes within the limit of 60 that the tests wait.
static void LetNobodyLeave(CopyConfig& row) {
    row.LevelFailType = {FailedType::Angry};
    row.OverlappedDefaultPatience = 30;
}

TEST(ASecondChance, ForgivesACustomerWhoLeftAndTheLevelCanEndAgain) {
    LevelGame game({.row = LetNobodyLeave});
    auto isOffered = [&] { return bool(game.Opened<MoreguestController>()); };
    game.RunUntil(isOffered, 60, 0.2f);
    EXPECT_EQ(game.Result().TriggeredFailedType, FailedType::Angry);
    StockOne(BoostTypeEnum::Resurgence);
    // A copy, so trimming it leaves the level's own list alone. Only those already waiting for
    // their order are kept, as theirs is the patience that must be refilled.
    List<Ref<Customer>> waiting = game.Level().CustomerMgr->CustomerBornList;
    waiting.RemoveIf([](Ref<Customer> one) { return one->State != CustomerStateEnum::E_WaitFinishing; });
    EXPECT_FALSE(waiting.empty());
    game.Opened<MoreguestController>()->OnClickContinueButton();
    game.Run(2, 0.2f);
    // They had waited long enough for another guest to leave, so a ratio this high after 2 s more
    // shows that their patience was filled up again.
    for (Ref<Customer> customer : waiting) EXPECT_GT(customer->GetCurrentPatienceRatio(), 0.8f);
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_EQ(game.Result().TriggeredFailedType, FailedType::Non);
    // The forgiven failure must not block the next one: the level goes on, loses another guest and
    // offers again.
    game.RunUntil(isOffered, 60, 0.2f);
    // Only one chance was taken, yet the count is 2 as soon as the second is offered.
    EXPECT_EQ(GameStaticMemberManager::Instance().SecondChanceBoostTime, 2);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ASecondChance, BringsGuestsWhenTheLastOneHasLeft) {
    LevelGame game({.row = LetNobodyLeave});
    auto isOffered = [&] { return bool(game.Opened<MoreguestController>()); };
    game.RunUntil([&] { return game.Level().CustomerMgr->GetCustomerCountOnScreen() == 1; });
    // With one guest on screen and the queue emptied, nobody is left to come once he goes. A
    // chance that merely forgave him would leave an empty level, so it has to bring 3 new ones.
    game.Level().CustomerMgr->CustomerWaitQueue.clear();
    game.RunUntil(isOffered, 60, 0.2f);
    StockOne(BoostTypeEnum::Resurgence);
    game.Opened<MoreguestController>()->OnClickContinueButton();
    game.Run(5, 0.2f);
    EXPECT_FALSE(isOffered());
    EXPECT_EQ(game.Level().CustomerMgr->GetLeftCustomerCount(), 3);
}

TEST(AFoodBoost, CostsNothingWhileItHelpsNobody) {
    for (BoostTypeEnum boost : {BoostTypeEnum::SmallFood, BoostTypeEnum::BigFood}) {
        LevelGame game({.levelId = 1911, .isChallenge = true});  // where nobody stands at the counter yet
        StockOne(boost);
        int stock = GameHelper::GetBoostCount(boost);
        LevelBus().Dispatch(GameEventConst::C_UseBoost, boost);
        // Nobody could be given the food, so the boost must stay in stock. After 15 s there are
        // guests, and the same event costs one.
        EXPECT_EQ(GameHelper::GetBoostCount(boost), stock);
        game.Run(15, 0.2f);
        LevelBus().Dispatch(GameEventConst::C_UseBoost, boost);
        EXPECT_EQ(GameHelper::GetBoostCount(boost), stock - 1);
    }
}

TEST(TheCombo, LastsForTheWindowOfItsNextCountAndBreaksAlsoExactlyAtItsEnd) {
    LevelGame game;
    RunUntilAnOrder(game);
    ComboManager& combo = *game.Level().ComboMgr;
    Ref<Customer> customer = game.Level().CustomerMgr->CustomerBornList[0];
    // Each row's time is set to its id, so the length of a window tells which row was used. A
    // count of 1 lasts for row 2 and 4 for row 5, and 7 also gets row 5. The counts rise from
    // round to round, so each is also the new record.
    for (ComboConfig& row : game.Level().ComboConfigs) row.Time = float(row.Id);
    for (auto [count, window] : {std::pair{1, 2.0f}, {4, 5.0f}, {7, 5.0f}}) {
        for (int i = 0; i < count; ++i) combo.AddCombo(customer);
        // Stops half a second short. The 100 s under pause must not count, and the last 0.5 s then
        // lands exactly on the end, where the combo has to break.
        combo.Tick(window - 0.5f);
        combo.Pause();
        combo.Tick(100);
        combo.Resume();
        EXPECT_EQ(combo.CurrentComboCount(), count);
        combo.Tick(0.5f);
        EXPECT_EQ(combo.CurrentComboCount(), 0);
        EXPECT_EQ(combo.MaxComboRecord, count);
    }
    // With no combo running, time must not add a fourth break to the three of the rounds.
    combo.Tick(1);
    EXPECT_EQ(game.Level().ComboBreakTimes, 3u);
    // Each of the three rounds passed through a count of 1 once.
    EXPECT_EQ(game.Result().ComboCountMap.Get(1), 3);
}

// Its parts stay in their places while it fades.
TEST(TheLevelsGoal, LooksTheSameWhileItCloses) {
    LevelGame game({.skipsTarget = false});
    Ref<LevelTargetController> window = game.Opened<LevelTargetController>();
    Ref<Node> unit = window->node->Find("Root/TargetGroup/Target1/Unit");
    // Taken while the window is fully open, to compare with after it has closed.
    const Vec2 place = unit->AnchoredPosition(), size = unit->Size();
    game.RunUntil([&] { return !game.Opened<LevelTargetController>(); });
    // The window no longer counts as opened here, but it is still fading and its nodes must exist,
    // or there would be nothing to compare.
    ASSERT_TRUE(unit);
    EXPECT_EQ(unit->AnchoredPosition(), place);
    EXPECT_EQ(unit->Size(), size);
}

}  // namespace cooking
