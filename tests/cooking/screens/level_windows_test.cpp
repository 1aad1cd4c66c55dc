// The windows that open over a level, by touch and in the real level.
#include <gmock/gmock.h>

#include "engine/ui/group.h"
#include "engine/ui/label.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/screens/accomplish_hint_controller.h"
#include "game/cooking/screens/big_magic_pudding_store_controller.h"
#include "game/cooking/screens/cooker_level_up_ui_controller.h"
#include "game/cooking/screens/exit_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/level_target_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/core/events/cooking_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_utils.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/save/storage_global.h"
#include "game/services/common_discard_controller.h"
#include "game/services/set_model.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/ui/tips/tip_box_controller.h"
#include "tests/cooking/screens/window_game.h"
#include "tests/support/leave_shop.h"

namespace cooking::level_windows_test {

using enum ResourceId;
using progress::EnergyUtils;
using testing::ElementsAre;
using testing::IsEmpty;

// --- target ----------------------------------------------------------------------------------------------------------

TEST(TheTargetPopup, ShowsTheGoalTheRulesAndTheClockOfItsLevel) {
    using enum LevelPassType;
    // The vector lists the icons in the order in which the test looks them up, since the
    // comparison depends on order.
    struct Case {
        LevelPassType target;
        FailedType rule;
        int seconds;
        std::vector<std::string_view> shown;
    };
    // A limit of 0 seconds shows no clock. The rule All stands for three icons, Throw, Scorch and
    // Angry, while Non shows none.
    const Case cases[] = {{Coin, FailedType::Non, 0, {"Target1/Coin"}},
                          {Combocoins, FailedType::Non, 0, {"Target1/ComboCoins"}},
                          {Dish, FailedType::Scorch, 90, {"Target1/Dish", "Target2/Scorch", "Target3/Time"}},
                          {Coin,
                           FailedType::All,
                           90,
                           {"Target1/Coin", "Target2/Throw", "Target2/Scorch", "Target2/Angry", "Target3/Time"}}};
    WindowGame game({});
    for (const Case& level : cases) {
        LevelCollection rows(1011);
        rows.CopyConfig.LevelPassType = level.target;
        rows.CopyConfig.LevelFailType = {level.rule};
        rows.CopyConfig.TimeOut = level.seconds;
        LevelTargetController::Open(&rows, {});
        std::vector<std::string_view> shown;
        // Icons that should stay hidden are asked for as well, so one too many fails just like one
        // missing. Target1/Like is here for that reason only.
        for (auto icon : {"Target1/Coin", "Target1/Dish", "Target1/Like", "Target1/ComboCoins", "Target2/Throw",
                          "Target2/Scorch", "Target2/Angry", "Target3/Time"})
            if (game.Shows<LevelTargetController>(Text("Root/TargetGroup/") + icon)) shown.push_back(icon);
        EXPECT_EQ(shown, level.shown) << NameOf(level.target).Chars();
        EXPECT_EQ(game.Says<LevelTargetController>("Root/TargetGroup/Target1/Text"),
                  ToText(rows.CopyConfig.LevelPassValue));
        // The positions are compared only after the popup has had some time to place its cards.
        game.Run(0.1f);
        Ref<Node> root = UIManager::GetOpenedWindow<LevelTargetController>()->node->Find("Root");
        Ref<Node> cards = root->Find("TargetGroup"), goal = cards->Find("Target1");
        // The left edge of the first card, measured in Root: with the group at 0, the card at -200
        // and a width of 160 it is -280, and the cook has to stand to the left of that.
        float firstCard = cards->LocalPosition().x + goal->LocalPosition().x - goal->Width() / 2;
        EXPECT_LT(root->Find("Cook")->LocalPosition().x, firstCard)
            << "she stands behind the cards of " << NameOf(level.target).Chars();
        // Closed so that the next case opens a window of its own and the lookups can't find this
        // one.
        UIManager::CloseWindow<LevelTargetController>();
    }
}

TEST(TheTargetPopup, OfAChallengeHasItsClockBesideTheRules) {
    WindowGame game({});
    // The last argument makes it a challenge, which uses a target group of its own while the usual
    // one stays hidden.
    LevelCollection challenge(1012, {}, true);
    challenge.CopyConfig.TimeOut = 60;
    LevelTargetController::Open(&challenge, {});
    EXPECT_TRUE(game.Shows<LevelTargetController>("Root/ChallengeTargetGroup/Target2/Time"));
    EXPECT_FALSE(game.Shows<LevelTargetController>("Root/TargetGroup"));
}

TEST(ABriefPopup, CallsBackOnceSomeTimeAfterItsLastInitWhateverTheBackKeySays) {
    WindowGame game({});
    int calls = 0;
    // Adds 100 if the popup is still open when it calls back. A final 1 therefore means one call,
    // made after the window had closed.
    auto count = [&] { calls += game.Opened<AccomplishHintController>() ? 100 : 1; };
    AccomplishHintController::Open(&game.Level(), count);
    game.Run(0.9f, 0.1f);
    // The second Init starts the wait again. At 1.7 s after opening, only 0.8 s after this line,
    // nothing may have been called; 0.4 s later the call has come. The back key in between neither
    // closes the popup nor hurries it.
    game.Opened<AccomplishHintController>()->Init(&game.Level(), count);
    game.PressBack();
    game.Run(0.8f, 0.1f);
    EXPECT_EQ(calls, 0);
    game.Run(0.4f, 0.1f);
    EXPECT_EQ(calls, 1);
}

TEST(ABriefPopup, EndsAtATapThatWasMeantForIt) {
    WindowGame game({});
    int calls = 0;
    AccomplishHintController::Open(&game.Level(), [&] { ++calls; });
    game.Run(0.2f);
    // A tap 0.2 s after opening is too early and is ignored. At 0.5 s the same tap ends the popup,
    // and 0.05 s is enough for the callback.
    game.Tap(Vec2{600, 300});
    game.Run(0.3f);
    EXPECT_EQ(calls, 0) << "it was meant for the kitchen";
    game.Tap(Vec2{600, 300});
    game.Run(0.05f);
    EXPECT_EQ(calls, 1);
}

TEST(ABriefPopup, OfAWinLeavesTheKitchenDarkUntilTheWinWindowIsThere) {
    WindowGame game({});
    AccomplishHintController::Open(&game.Level(), [&] { game.End(game.Result().NeedScore); });
    // Fetched while the cheer is open. The reference keeps the node, so its alpha can still be
    // read after the window has begun to close.
    Ref<Node> cheer = game.Opened<AccomplishHintController>()->node->Find("Cover");
    game.RunUntil([&] { return bool(game.Opened<LevelWinUIController>()); }, 3, 0.02f);
    Ref<Node> win = game.Opened<LevelWinUIController>()->node->Find("Cover");
    // While the new cover fades in, the old one has to stay fully dark. If it faded at the same
    // time, the lit kitchen would shine through between the two windows.
    while (GroupAlpha(*win) < 1) {
        EXPECT_GT(GroupAlpha(*cheer), 0.99f) << "with the new cover at " << GroupAlpha(*win);
        game.Run(0.02f);
    }
}

// --- pause -----------------------------------------------------------------------------------------------------------

TEST(ThePauseWindow, TakesOnlyTheBoostsThatAreStillChosenWhenTheLevelGoesOn) {
    // AutoServe is already in use when the level starts, so the pause window has to show it as
    // finished and must not take another.
    WindowGame game({.levelId = 2011, .boosts = {AutoServe}});
    for (BoostTypeEnum boost : {SupperCook, DoubleProfit, InstantCook, AutoServe}) SetStock(boost, 2);
    game.Pause();
    // Prop1 is tapped twice, which chooses SupperCook and drops it again. Prop4 is AutoServe,
    // already in use, so its tap has no effect.
    for (auto boost : {"Prop1", "Prop2", "Prop3", "Prop4", "Prop1"})
        game.TapIn<PauseController>(Text("Pause/PropsGroup/") + boost);
    EXPECT_TRUE(game.Play().IsPause);
    // Choosing takes nothing from the stock yet; that happens on Continue, so a change of mind
    // costs nothing.
    EXPECT_EQ(GameHelper::GetBoostCount(DoubleProfit), 2);
    EXPECT_TRUE(game.Shows<PauseController>("Pause/PropsGroup/Prop4/BtnImage/checked/FinishedImage"));
    EXPECT_FALSE(game.Shows<PauseController>("Pause/PropsGroup/Prop1/BtnImage/checked"));

    game.TapIn<PauseController>("Pause/Button/ContinueButton");
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_FALSE(game.Opened<PauseController>());
    // The counts of a list are added up: SupperCook and AutoServe keep 2 each, which makes 4, and
    // the other two have paid one each, which leaves 2.
    EXPECT_EQ(GameHelper::GetBoostCount({SupperCook, AutoServe}), 4);
    EXPECT_EQ(GameHelper::GetBoostCount({DoubleProfit, InstantCook}), 2);
    EXPECT_TRUE(game.Result().UseDoubleCoinBoost() && game.Result().UseInstantBoost());
    EXPECT_FALSE(game.Result().UseSupperCookBoost());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ThePauseWindow, LetsNoBoostBeChosenThatIsLockedOrLacking) {
    WindowGame game({.levelId = 1033});
    SetStock(SupperCook, 0);
    // AutoServe is in stock, so the tip that its button brings is due to the lock in this level
    // and not to a lack.
    SetStock(AutoServe, 2);
    game.Pause();
    game.TapIn<PauseController>("Pause/PropsGroup/Prop1");
    // A boost that is lacking shows the plus sign and opens the purchase notice, and its tap
    // doesn't choose it.
    EXPECT_TRUE(game.Shows<PauseController>("Pause/PropsGroup/Prop1/BtnImage/checked/AddImage"));
    EXPECT_TRUE(game.Shows<PauseController>("Pause/PropsGroup/Prop1/BtnImage/Recommend"));
    EXPECT_FALSE(game.Shows<PauseController>("Pause/PropsGroup/Prop2/BtnImage/Recommend"));
    ASSERT_TRUE(game.Opened<BuyPropNoticeController>());
    game.PressBack();
    // Gives the notice time to go away before the next button under it is tapped.
    game.Run(0.5f);
    game.TapIn<PauseController>("Pause/PropsGroup/Prop4");
    EXPECT_TRUE(game.Opened<TipBoxController>());

    // Leaving by the back key resumes the level like Continue, and no boost may have slipped in.
    game.Opened<PauseController>()->OnBack();
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_FALSE(game.Result().UsedAnyBuff());
}

TEST(ThePauseWindow, CountsAnUnlimitedBoostDown) {
    WindowGame game({.levelId = 1033});
    // The time is in milliseconds, so these 3 seconds run out within the 5 that follow, while the
    // window stays open. The clock on the button has to go without reopening it.
    progress::UnlimitBuffModel::Instance().SetUnlimitedBuffTime(SupperCook_Unlimite, 3'000, {});
    game.Pause();
    EXPECT_TRUE(game.Shows<PauseController>("Pause/PropsGroup/Prop1/BtnImage/TimeBG"));
    game.Run(5, 0.25f);
    EXPECT_FALSE(game.Shows<PauseController>("Pause/PropsGroup/Prop1/BtnImage/TimeBG"));
}

TEST(ThePauseWindow, TakesNoneOfTheStockForABoostThatIsUnlimited) {
    // With 0 in stock the unlimited boost must be usable without buying one, and with 2 in stock
    // none of them may be taken.
    for (int stock : {0, 2}) {
        WindowGame game({.levelId = 1033});
        SetStock(SupperCook, stock);
        progress::UnlimitBuffModel::Instance().SetUnlimitedBuffTime(SupperCook_Unlimite, 600'000, {});
        game.Pause();
        game.TapIn<PauseController>("Pause/PropsGroup/Prop1");
        game.TapIn<PauseController>("Pause/Button/ContinueButton");
        EXPECT_TRUE(game.Result().UseSupperCookBoost());
        EXPECT_EQ(GameHelper::GetBoostCount(SupperCook), stock);
    }
}

TEST(ThePauseWindow, ChangesThePlayersSettings) {
    WindowGame game({});
    game.Pause();
    game.TapIn<PauseController>("Pause/MidUI/ButtonMusic");
    // The switch has to reach both the saved setting and the running audio; either one alone would
    // be lost or come too late.
    EXPECT_TRUE(GetStorage<StorageGlobal>().MusicClose && AudioLogicManager::Instance().MusicClose());
    EXPECT_TRUE(game.Shows<PauseController>("Pause/MidUI/ButtonMusic/sp2"));
    // Music and sound are separate settings, so the other button must not follow.
    EXPECT_FALSE(game.Shows<PauseController>("Pause/MidUI/ButtonSound/sp2"));

    game.TapIn<PauseController>("Pause/MidUI/DiscardButton");
    game.TapIn<services::CommonDiscardController>("Root/MainGroup/Discard2");
    // One frame for the pause window, which lies below, to change its icon to the new choice.
    game.Tick();
    EXPECT_TRUE(services::SetModel::Instance().TripleClick());
    EXPECT_TRUE(game.Shows<PauseController>("Pause/MidUI/DiscardButton/Icon3"));
}

TEST(ThePauseWindow, OfATournamentHasNoWayOut) {
    WindowGame game({});
    game.Level().ActivityType = live::EActivityType::OPS_EVENT_TYPE_ENDLESS;
    LevelPauseBaseController::Open(&game.Level());
    // The tap must lead nowhere: the question that would end the level doesn't open for this kind
    // of event.
    game.TapIn<PauseController>("Pause/Button/ExitButton");
    EXPECT_EQ(game.Says<PauseController>("Pause/Title/Title"), "Tournament");
    EXPECT_FALSE(game.Opened<ExitController>());
}

TEST(Quitting, IsAskedForAndThenIsALossThatGivesNothingBack) {
    WindowGame game({.levelId = 1021});
    // Read after the level has started. An equal number at the end means that quitting neither
    // gives a life back nor takes another.
    int lives = EnergyUtils::EnergyNumber();
    game.Pause();
    game.TapIn<PauseController>("Pause/Button/ExitButton");
    EXPECT_EQ(game.Says<ExitController>("Exit/TitleText"), "Level 2-1");
    // The back key answers the question with no and returns to the pause window, with the level
    // still held.
    game.PressBack();
    EXPECT_TRUE(game.Opened<PauseController>() && game.Play().IsPause);

    game.TapIn<PauseController>("Pause/Button/ExitButton");
    game.TapIn<ExitController>("Exit/Button");
    // Once quitting is confirmed the back key can't undo it, and the level stays paused on the way
    // home.
    game.PressBack();
    EXPECT_TRUE(game.Play().IsPause);
    game.RunHome();
    EXPECT_EQ(EnergyUtils::EnergyNumber(), lives);
    EXPECT_EQ(progress::ClientMgr::Instance().GetLevelFaliedCount(), 1);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(Quitting, ThreatensNoLifeWhileTheyAreUnlimited) {
    constexpr const char* Heart = "Exit/Speaker/Life";
    WindowGame game({.levelId = 1021});
    game.Pause();
    game.TapIn<PauseController>("Pause/Button/ExitButton");
    EXPECT_EQ(game.Says<ExitController>("Exit/Warning"), "Your life and your boosts will be lost.");
    EXPECT_TRUE(game.Shows<ExitController>(Heart));
    // The question is closed and opened again after the change, so the second warning is made with
    // the lives already unlimited.
    game.PressBack();
    // One minute, given in milliseconds.
    EnergyUtils::SetEnergyUnlimitedTimeDirectly(60'000);
    game.TapIn<PauseController>("Pause/Button/ExitButton");
    EXPECT_EQ(game.Says<ExitController>("Exit/Warning"), "Your boosts will be lost.");
    EXPECT_FALSE(game.Shows<ExitController>(Heart));
}

TEST(Quitting, IsALossAlsoWithTheTargetReached) {
    WindowGame game({.levelId = 1012});
    // The score is a winning one, and a frame passes so that the level can notice it before the
    // player quits.
    game.Result().CurrentScore = game.Result().NeedScore;
    game.Tick();
    game.Pause();
    game.TapIn<PauseController>("Pause/Button/ExitButton");
    game.TapIn<ExitController>("Exit/Button");
    game.RunHome();
    // Exactly one ending is heard and it is a loss, whatever the score was.
    EXPECT_THAT(game.endings.heard, ElementsAre(false));
}

// --- offers ----------------------------------------------------------------------------------------------------------

TEST(TheBigFoodOffer, HoldsTheLevelUntilItIsBoughtOrClosed) {
    using Offer = BigMagicPuddingStoreController;
    WindowGame game({.levelId = 1061});
    SetStock(BigFood, 0);
    // One gem short of the price, which is 9 as the second purchase shows by leaving 0. The tap
    // then leads to the shop, and the level stays held.
    UserDataMoudule::SetRes(Gem, 8);
    UIManager::OpenWindow<Offer>(Offer::Path)->Init(&game.Level());
    game.TapIn<Offer>("BigMagicPuddingStore/Button");
    EXPECT_TRUE(game.Play().IsPause);
    // Back from the shop the offer is still open, so the same button can be tapped again with
    // enough gems.
    LeaveShop(game);
    UserDataMoudule::SetRes(Gem, 9);
    game.TapIn<Offer>("BigMagicPuddingStore/Button");
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_EQ(UserDataMoudule::GetRes(Gem), 0);
    EXPECT_EQ(GameHelper::GetBoostCount(BigFood), 1);

    // Opened a second time to see that closing without buying releases the level too.
    UIManager::OpenWindow<Offer>(Offer::Path)->Init(&game.Level());
    game.PressBack();
    EXPECT_FALSE(game.Play().IsPause || game.Opened<Offer>());
}

TEST(TheCookerLevelUp, IsPaidWithExperienceOrChangesNothing) {
    using LevelUp = CookerLevelUpUIController;
    constexpr int Grill = 102;
    WindowGame game({.levelId = 1021});
    SavedMap<Text, int>& experience = GetStorage<StorageCook>().FindMap(1)->CookerExps;
    // Enough for one level but not for two: the first attempt takes 30 of the 40.
    experience.Set(ToText(Grill), 40);
    // The second attempt finds only 10 left. The window closes as before, but the level stays at 1
    // and the experience at 10, so the same checks hold for both rounds.
    for (int attempt = 0; attempt < 2; ++attempt) {
        // Built anew for each attempt, so it starts from the state the previous one left.
        auto grill = std::make_shared<progress::UpgradeShopItemModel>(1, Grill);
        UIManager::OpenWindow<LevelUp>(LevelUp::Path, LevelUp::Data{grill});
        EXPECT_TRUE(*game.Child<LevelUp>("CookerLevelUpUI/UILayout/LevelUpGroup/LevelUpImage")->Get<Image>()->sprite);
        game.TapIn<LevelUp>("CookerLevelUpUI/Button/ContinueButton");
        EXPECT_FALSE(game.Opened<LevelUp>());
        EXPECT_EQ(progress::FCUpgradeManager::Instance().GetUpgradeItemLevel(1, Grill), 1);
        EXPECT_EQ(experience.Get(ToText(Grill)), 10);
    }
}

}  // namespace cooking::level_windows_test
