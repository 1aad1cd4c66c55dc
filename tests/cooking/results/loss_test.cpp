/*
 * Plays levels to a loss and checks what the windows after it offer, charge and report. A loss
 * leads first to the offer to continue, if that can still win the level, and after a refusal to
 * the window of the failed level, from which the player retries or goes home. The tests set gems,
 * stock, lives and event state directly, then tap through the windows. What they compare is mostly
 * the shared state behind these: resources, boosts, and the endings and parameters that the game
 * reports.
 */
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/results/loss/level_retry_controller.h"
#include "game/cooking/stations/cook_component.h"
#include "game/progress/energy_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/store/store_ui_model.h"
#include "tests/cooking/results/result_game.h"
#include "tests/support/leave_shop.h"

namespace cooking::loss_test {

using enum ResourceId;
using testing::ElementsAre;
using testing::IsEmpty;
using Failed = LevelFailedUIController;

// Each row is a level with its own way to lose, and the offer must name the matching remedy: more
// guests, more time, or a plain continue after something burnt.
TEST(TheContinueOffer, SellsWhatUndoesTheLoss) {
    struct Case {
        int levelId;
        FailedType failure;
        const char* gain;
        const char* shown;
    };
    for (auto [levelId, failure, gain, shown] : {Case{1021, FailedType::Non, "+3 guests", "Target1/Dish"},
                                                 Case{1012, FailedType::Non, "+30 seconds", "Target1/Dish"},
                                                 Case{1033, FailedType::Scorch, "Continue", "Target2/Scorch"}}) {
        SCOPED_TRACE(levelId);
        constexpr const char* Buy = "Moreguest/MiddleGroup/ButtonGroup/ContinueByDiamondButton";
        WindowGame game({.levelId = levelId});
        game.End(game.Result().NeedScore - 3, failure);
        // For the two ordinary losses the offer is open at once. After a scorch it comes later,
        // which is why the wait follows.
        EXPECT_EQ(bool(game.Opened<MoreguestController>()), failure == FailedType::Non) << "no window over what burnt";
        game.RunUntil([&] { return bool(game.Opened<MoreguestController>()); });
        EXPECT_THAT(game.Says<MoreguestController>(Text(Buy) + "/BtnImage/ButtonText").ToString(),
                    testing::StartsWith(gain));
        EXPECT_TRUE(game.Shows<MoreguestController>(Text("Moreguest/MiddleGroup/__Targets/") + shown));

        // The price is six gems. With five the tap leads to the shop and the level stays paused;
        // with six it is paid, none are left, and the level goes on.
        UserDataMoudule::SetRes(Gem, 5);
        game.TapIn<MoreguestController>(Buy);
        EXPECT_TRUE(game.Play().IsPause);
        LeaveShop(game);
        UserDataMoudule::SetRes(Gem, 6);
        game.TapIn<MoreguestController>(Buy);
        EXPECT_FALSE(game.Play().IsPause || game.Opened<MoreguestController>());
        EXPECT_EQ(UserDataMoudule::GetRes(Gem), 0);
        // What was bought is used on the spot, so nothing of it may turn up in the stock.
        EXPECT_EQ(GameHelper::GetBoostCount({AddCustomer, AddTime, Resurgence}), 0);
        // A continued level hasn't ended, so no ending may have been reported.
        EXPECT_THAT(game.endings.heard, IsEmpty());
    }
}

TEST(TheContinueOffer, IsMadeOnlyWhereItCanStillWinTheLevel) {
    constexpr const char* Watch = "Moreguest/MiddleGroup/ButtonGroup/ADContinueButton";
    // Each call measures these in its own game, and the later calls take their arguments from
    // them, so the first call, with 1 missing, has to come first.
    int fromOne = 0, fromThree = 0;
    // Gems bring three guests and a video brings one, so the two offers have different limits. If
    // one guest could add 4 points and three could add 12, a lack of 4 would allow both, 5 to 12
    // only the gems, and 13 no offer at all.
    auto lackDishes = [&](int missing, bool isOffered, bool hasVideo) {
        SCOPED_TRACE(missing);
        WindowGame game({.levelId = 1021});
        OfferVideos(game);
        fromOne = game.Level().CustomerMgr->MostFromMoreCustomers(1);
        fromThree = game.Level().CustomerMgr->MostFromMoreCustomers(3);
        game.End(game.Result().NeedScore - missing);
        // Waiting for either window lets a missing offer show up as a failed comparison and not as
        // a wait in vain.
        game.RunUntil([&] { return game.Opened<MoreguestController>() || game.Opened<Failed>(); });
        EXPECT_EQ(bool(game.Opened<MoreguestController>()), isOffered);
        if (isOffered) EXPECT_EQ(game.Shows<MoreguestController>(Watch), hasVideo);
    };
    lackDishes(1, true, true);
    lackDishes(fromOne, true, true);
    lackDishes(fromOne + 1, true, false);
    lackDishes(fromThree, true, false);
    lackDishes(fromThree + 1, false, false);
}

TEST(TheContinueOffer, IsNotTakenByATapThatWasMeantForTheKitchen) {
    WindowGame game({.levelId = 1012});
    // There are plenty of gems, so an accepted tap would show as a lower number.
    UserDataMoudule::SetRes(Gem, 50);
    game.End(3);
    game.RunUntil([&] { return bool(game.Opened<MoreguestController>()); });
    // The tap falls on the right button, but just 0.15 seconds after the window was found open,
    // while the player may still be tapping stations.
    game.Run(0.15f);
    game.Tap(game.Child<MoreguestController>("Moreguest/MiddleGroup/ButtonGroup/ContinueByDiamondButton")->Path());
    EXPECT_TRUE(game.Opened<MoreguestController>());
    EXPECT_EQ(UserDataMoudule::GetRes(Gem), 50);
}

TEST(TheContinueOffer, ThrowsAwayWhatIsBurnt) {
    WindowGame game({.levelId = 1033});
    UserDataMoudule::SetRes(Gem, 6);
    // One patty is put on and left alone until it burns, which ends this level without End being
    // called.
    game.TapStation("PattyTub");
    game.RunUntil([&] { return bool(game.Opened<MoreguestController>()); }, 60);
    game.TapIn<MoreguestController>("Moreguest/MiddleGroup/ButtonGroup/ContinueByDiamondButton");
    game.Run(0.2f);
    // If the burnt food stayed on its station, the player would have paid for a level that is
    // already lost again.
    for (Ref<CookComponent> station : game.Level().DeskCtr->CookComponents) EXPECT_FALSE(station->IsOverCooked());
}

TEST(TheContinueOffer, TakesFromTheStockBeforeItAsksForGems) {
    WindowGame game({.levelId = 1012});
    // With stock at hand the window has another button, ContinueButton. It takes one of the two
    // and leaves the gems alone.
    SetStock(AddTime, 2);
    int gems = UserDataMoudule::GetRes(Gem);
    game.End(3);
    game.TapIn<MoreguestController>("Moreguest/MiddleGroup/ButtonGroup/ContinueButton");
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_EQ(GameHelper::GetBoostCount(AddTime), 1);
    EXPECT_EQ(UserDataMoudule::GetRes(Gem), gems);
}

TEST(ALoss, IsRetriedInPlaceAndReportedOnceAnAttemptHoweverOftenLivesLack) {
    constexpr const char* Retry = "LevelFailedUI/Button/RetryButton";
    WindowGame game({.levelId = 1021});
    // Exactly one life is left, so the first retry still works and the later ones don't.
    EnergyUtils::CostEnergy(EnergyUtils::EnergyNumber() - 1, {});
    int needed = game.Result().NeedScore;
    game.End(needed - 1);
    game.TapIn<MoreguestController>("Moreguest/Title/close");
    EXPECT_EQ(game.Says<LevelFailedUIController>("LevelFailedUI/ui/Loss/Target1/Text"),
              Format("{0} / {1}", needed - 1, needed));
    game.TapIn<LevelFailedUIController>(Retry);
    game.RunUntilPlaying();
    EXPECT_EQ(game.Result().CurrentScore, 0);
    EXPECT_EQ(EnergyUtils::EnergyNumber(), 0);
    // The retry starts a new attempt in the same level: the score is back at 0, the last life is
    // spent, and the attempt is marked as a retry.
    EXPECT_EQ(GameBIManager::Instance().LevelInfo.enterMode, "retry");
    EXPECT_EQ(GameStaticMemberManager::Instance().SecondChanceBoostTime, 0);

    game.End(needed - 1);
    game.PressBack();
    // Without lives, each tap on retry opens the offer of lives, and going back returns to the
    // same window of the loss. Doing it twice shows that this round can be repeated.
    for (int attempt = 0; attempt < 2; ++attempt) {
        game.TapIn<LevelFailedUIController>(Retry);
        EXPECT_TRUE(GameStaticMemberManager::Instance().IsRetryUINow) << "a life for a video leads back here";
        game.PressBack();  // to the offer of lives
    }
    game.TapIn<LevelFailedUIController>("LevelFailedUI/UI_PopBoard_bg/close");
    game.RunHome();
    // Retry was tapped three times, but there were two attempts and so two lost endings. The taps
    // that failed for lack of lives must not report the loss again.
    EXPECT_THAT(game.endings.heard, ElementsAre(false, false));
    EXPECT_EQ(progress::ClientMgr::Instance().GetLevelFaliedCount(), 2);
    EXPECT_THAT(game.errors, IsEmpty());
}

// The video gives a third of what gems buy: 10 seconds for 30, one guest for three. A scorch has
// nothing to divide, so its text stays the same. Each kind of level has its own placement, which
// the test compares by name.
TEST(TheContinueOffer, GivesAThirdForAVideoThatIsWatchedToItsEnd) {
    constexpr const char* Video = "Moreguest/MiddleGroup/ButtonGroup/ADContinueButton";
    struct Case {
        int levelId;
        FailedType failure;
        VideoPosition placement;
        const char* gain;
    };
    for (Case c :
         {Case{1012, FailedType::Non, VideoPosition::LevelFailItem, "+10 seconds"},
          Case{1033, FailedType::Scorch, VideoPosition::SecondChance, "Continue"},
          Case{ResultGame::ChallengeId, FailedType::Non, VideoPosition::ExtralModeLevelFailItem, "+1 guest"}}) {
        SCOPED_TRACE(c.levelId);
        ResultGame game({.levelId = c.levelId});
        OfferVideos(game);
        SetStock(AddTime, 1);
        game.RunUntil([&] { return game.Play().SceneTotalElapseTime > 1; }, 20);
        // The time is set to a known value, so the gain can be read off later: the timed level
        // goes back from 50 to 40, and the others stay at 50. The tolerance covers the frames that
        // run meanwhile.
        game.Play().SceneTotalElapseTime = 50;
        game.End(3, c.failure);
        game.RunUntil([&] { return bool(game.Opened<MoreguestController>()); });
        EXPECT_THAT(game.Says<MoreguestController>(Text(Video) + "/BtnImage/ButtonText").ToString(),
                    testing::StartsWith(c.gain));
        // The second tap comes while the video is already on, and it must not start another one:
        // one placement is listed.
        for (int tap = 0; tap < 2; ++tap) game.TapIn<MoreguestController>(Video);
        EXPECT_EQ(game.ads.shownPlacements, List{NameOf(c.placement)});
        EXPECT_TRUE(game.Play().IsPause);
        EndVideo(game);
        EXPECT_FALSE(game.Play().IsPause || game.Opened<MoreguestController>());
        EXPECT_NEAR(game.Play().SceneTotalElapseTime, c.levelId == 1012 ? 40 : 50, 0.1f);
        // The seconds come from the video, so the boost in stock is still there.
        EXPECT_EQ(GameHelper::GetBoostCount(AddTime), 1);
    }
}

TEST(ALoss, EndsTheStreaksAndIsRetriedWithTheChosenBoostsBeforeThoseOfEvents) {
    ResultGame game({.levelId = 1052});
    // Both event counters are above zero before the loss, so the zeros afterwards are the work of
    // the loss.
    game.events.box.wins = 3;
    game.events.adventure.coins = 2;
    game.LoseForGood();
    EXPECT_EQ(std::pair(game.events.box.wins, game.events.adventure.coins), std::pair(0, 0));
    EXPECT_EQ(game.events.diary.shown, "hat left");

    game.events.streak.isOpen = true;
    // The event's buff is set after the loss and before the retry, which is when it is added.
    game.events.streak.buffs = {SmallFood};
    int stock = GameHelper::GetBoostCount(InstantCook);
    // A second tap on a prop takes it back. Of 3, 1, 2, 1 there remain 3 and 2, in the order they
    // were chosen, and the event's buff is put after them.
    for (int prop : {3, 1, 2, 1}) game.TapIn<Failed>(Format("LevelFailedUI/ui/UsePropsGroup/PropsGroup/Prop{0}", prop));
    game.TapIn<Failed>(game.Retry);
    game.RunUntil([&] { return !game.Level().BoostIds.empty(); });
    EXPECT_EQ(game.Level().BoostIds, List({InstantCook, DoubleProfit, SmallFood}));
    // A chosen boost is paid from the stock once, when the level is retried.
    EXPECT_EQ(GameHelper::GetBoostCount(InstantCook), stock - 1);
}

// The first loss shows no video button, and the second in a row does. So the retry in between must
// be lost as well for the offer to appear.
TEST(ALoss, OffersAVideoBuffAfterSoManyInARowAndAgainWhenTheVideoBreaksOff) {
    constexpr const char* Video = "LevelFailedUI/Button/RVButton";
    ResultGame game({.levelId = 1012});
    OfferVideos(game);
    game.LoseForGood();
    EXPECT_FALSE(game.Shows<Failed>(Video));
    game.TapIn<Failed>(game.Retry);
    game.RunUntilPlaying();
    EXPECT_FALSE(game.events.buff.isVideo);

    game.LoseForGood();
    game.TapIn<Failed>(Video);
    // The video is broken off here, which gives no buff and must leave the window and its button
    // usable. The second video, watched to its end, gives the buff and closes the window.
    EndVideo(game, false);
    game.Run(1, 0.1f);
    game.TapIn<Failed>(Video);
    ASSERT_EQ(game.ads.shownPlacements.size(), 2);
    EndVideo(game);
    EXPECT_TRUE(game.events.buff.isVideo && !game.Opened<Failed>());
}

TEST(ALoss, LeadsHomeToTheUpgrades) {
    ResultGame game({.levelId = 1012});
    game.LoseForGood();
    EXPECT_TRUE(game.Shows<Failed>("LevelFailedUI/Button/UpgradeButton/TipBox"));
    EXPECT_FALSE(game.Shows<Failed>("LevelFailedUI/InfiniteGroup"));
    game.TapIn<Failed>("LevelFailedUI/Button/UpgradeButton");
    EXPECT_TRUE(ClientMgr::Instance().IsFinishLevelJustNow.Peek());
    // The way home carries the wish for upgrades, the failure and the level along, so that the
    // home scene can act on them.
    FsmParamDecoration told = game.RunHomeAndHear();
    EXPECT_TRUE(told.ClickUpgradeWhenCookingFailed && !told.Success && told.FromCookingLevel == 1012);
}

TEST(ALoss, OfTheFirstLevelOffersNoUpgradesAndCountsToTheNextLife) {
    ResultGame game({.levelId = 1011});
    // One life is spent, because the countdown needs a life that is missing.
    EnergyUtils::CostEnergy(1, {});
    game.LoseForGood();
    EXPECT_FALSE(game.Shows<Failed>("LevelFailedUI/Button/UpgradeButton")) << "all of them are locked";
    Text left = game.Says<Failed>("LifeNum/BgImage/__TimerText");
    // Two seconds are enough for the text to change, even if it shows whole seconds.
    game.Run(2);
    EXPECT_NE(game.Says<Failed>("LifeNum/BgImage/__TimerText"), left);
}

TEST(ALostChallenge, IsRetriedForAPlayOfTodayAndNotForALife) {
    ResultGame game({.levelId = ResultGame::ChallengeId});
    // With no lives at all, a retry that asked for one would be refused, so the first pass shows
    // that none is needed.
    EnergyUtils::CostEnergy(EnergyUtils::EnergyNumber(), {});
    ExtraModeManager& challenge = ExtraModeManager::Instance();
    // The second argument is the difference to 1, so the count of today's plays ends at 1 whatever
    // it was. The first retry raises it to 2, which is the most for a day, and the second is
    // refused and leaves it at 2.
    challenge.SetCurrentUsedTime(1, 1 - challenge.GetCurrentUsedTime(1));
    for (bool isRetried : {true, false}) {
        game.End(3);
        // The offer is closed and the window of the loss opened by hand, so each pass starts from
        // the same window.
        UIManager::CloseWindow<MoreguestController>();
        Failed::Open(&game.Level());
        EXPECT_EQ(game.Says<Failed>("LevelFailedUI/UI_PopBoard_bg_Challenge/LevelText"), "Challenge");
        game.TapIn<Failed>(game.Retry);
        EXPECT_EQ(!game.Opened<Failed>(), isRetried);
        if (isRetried) game.RunUntilPlaying();
        EXPECT_EQ(challenge.GetCurrentUsedTime(1), 2);
    }
    game.TapIn<Failed>("LevelFailedUI/UI_PopBoard_bg_Challenge/close");
    EXPECT_FALSE(game.Opened<Failed>());
}

TEST(ALoss, HasItsBundleBesideItUntilThatIsBought) {
    ResultGame game({.levelId = 2011});
    game.LoseForGood();
    EXPECT_EQ(game.Says<Failed>("LevelFailedUI/InfiniteGroup/BuyButton/Label"), "$0.99");  // the store's own
    EXPECT_EQ(game.Child<Failed>("LevelFailedUI/InfiniteGroup/MiddleGroup")->ChildCount(), 4);
    // The purchase is granted directly, without a tap on the button or a store. The window is open
    // all the while and must drop the bundle by itself.
    EXPECT_TRUE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2201), "paid"));
    EXPECT_FALSE(game.Shows<Failed>("LevelFailedUI/InfiniteGroup"));
}

TEST(TheRetryDialog, ShowsTheStarsAndStartsTheLevelInPlace) {
    using Dialog = LevelRetryController;
    ResultGame game({.levelId = 1052});
    int lives = EnergyUtils::EnergyNumber();
    // This score is enough for the first star and not for the second. It also makes the 0 after
    // the retry tell something.
    game.Result().CurrentScore = 5;
    GameStaticMemberManager::Instance().IsRetryUINow = true;
    UIManager::OpenWindow<Dialog>(Dialog::Path)->Init(&game.Level());
    List<Text> shown;
    // All six possible parts are asked, so the comparison also proves that the others are hidden:
    // the second star promises a key, and the third a gem and no key.
    for (auto part : {"Cell1/Done", "Cell1/ToDo", "Cell2/Done", "Cell2/ToDo/Key", "Cell3/ToDo/Key", "Cell3/ToDo/Gem"})
        if (game.Shows<Dialog>(Text("ROOT/LevelStarStates/") + part)) shown.push_back(part);
    EXPECT_EQ(shown, List<Text>({"Cell1/Done", "Cell2/ToDo/Key", "Cell3/ToDo/Gem"}));

    // All lives are spent, so the first tap on play leads to the offer of lives, and going back
    // must find the dialog still open. Once the lives are back, the same button starts the level
    // and takes one.
    EnergyUtils::CostEnergy(lives, {});
    game.TapIn<Dialog>("ROOT/BottomGroup/PlayButton");
    game.PressBack();  // to the offer of lives
    EXPECT_TRUE(game.Opened<Dialog>());
    EnergyUtils::AddEnergy(lives, {});
    game.TapIn<Dialog>("ROOT/UsePropsGroup/PropsGroup/Prop2");
    game.TapIn<Dialog>("ROOT/BottomGroup/PlayButton");
    game.RunUntilPlaying();
    EXPECT_EQ(std::pair(game.Result().CurrentScore, EnergyUtils::EnergyNumber()), std::pair(0, lives - 1));
    // The boost chosen in the dialog is the only one in the new attempt, so the tap on play
    // without lives left nothing behind.
    EXPECT_EQ(game.Level().BoostIds, List{DoubleProfit});
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheRetryDialog, LeadsHomeByItsOtherButtons) {
    using Dialog = LevelRetryController;
    // Both buttons end the level, so each gets a game of its own. The one at the bottom asks for
    // the upgrades on the way home, and the close button doesn't.
    for (auto [button, toUpgrades] : {std::pair{"ROOT/CloseButton", false}, {"ROOT/BottomGroup/RetryButton", true}}) {
        ResultGame game({.levelId = 1052});
        UIManager::OpenWindow<Dialog>(Dialog::Path)->Init(&game.Level());
        game.TapIn<Dialog>(button);
        FsmParamDecoration told = game.RunHomeAndHear();
        EXPECT_EQ(told.ClickUpgradeWhenCookingFailed, toUpgrades);
        EXPECT_EQ(told.FromCookingLevel, 1052);
    }
}

}  // namespace cooking::loss_test
