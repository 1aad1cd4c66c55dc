/*
 * Describes how the tour reaches the pass's windows, its tips, and the shop and the energy notice
 * while a pass runs. Most stops first go home with a prepared pass, then either tap their way as a
 * player would or open the window directly. GoHomeInPass prepares the record, OpenPass goes on to
 * the main window, and PlaceForTip finds a spot there for a tip. The stops use different kinds of
 * pass, so that their various looks are met along the way.
 */
#include "game/ui/tour.h"

#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/pass/windows/battle_pass_upgrade_controller.h"
#include "game/events/pass/windows/pass_notices.h"
#include "game/events/pass/windows/pass_offers.h"
#include "game/events/pass/windows/pass_tips.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/progress/energy_notice_controller.h"
#include "game/store/store_ui_controller.h"

namespace events::pass {

using enum EActivityType;

// At level 5, whose free reward is still to be claimed; announcement, help and bundles are behind him.
static void GoHomeInPass(Tour& tour, EActivityType kind, int64_t beganMsAgo = HourMs) {
    // The lambda copies kind and beganMsAgo, so it holds its own values whenever the tour runs it.
    tour.Home({.pastLevel = PastAllEventConditions, .before = [=] {
                   // Listed before Pass() is first used, since the coins and the record below
                   // belong to this pass.
                   ListEvent(kind, beganMsAgo, 6 * DayMs);
                   // What level 5 needs and 10 coins more, so that the next level has begun to
                   // fill.
                   Pass().EventCoinPurchasedSuccessfully(Pass().GetUpgradeNeedEventCoin(5) + 10);
                   Pass().Refresh();
                   StorageCookBattlePassActivity& record = Pass().GetStorageActivityData();
                   record.IsFirstOpenHelp = true;
                   record.AutoOpenAnnouncementDay = record.AutoOpenBundleDay = ActivityEntity::Today();
                   // Free rewards of the levels below 5 are marked as claimed; level 5 keeps its
                   // state.
                   for (auto& [level, free] : record.NormalRewards)
                       if (level < 5) free.State = int(TrackState::Claimed);
               }});
}

static void OpenPass(Tour& tour, EActivityType kind, int64_t beganMsAgo = HourMs) {
    GoHomeInPass(tour, kind, beganMsAgo);
    // A tap before the home screen accepts clicks would be lost.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("BattlePassButton(Clone)");
}

// Leaves the main window open, as the returned node is a part of it.
static Ref<Node> PlaceForTip(Tour& tour) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS);
    tour.Wait(1);
    return tour.Find("RewardProgressGroup/StageGroup");
}

TOUR_STOP(Pass, BattlePassMainController) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_3);
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(PassWithLastReward, BattlePassMainController) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_11);
    // Taps the last reward's icon, so that the stop shows the main window after that tap.
    tour.Tap("Root/RightGroup/Icon");
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(PassNotice, BattlePassNoticeController) {
    // Does not use GoHomeInPass, which marks today's announcement as already opened. Here the home
    // screen is to meet it by itself.
    tour.Home({.pastLevel = PastAllEventConditions,
               .before = [] { ListEvent(OPS_EVENT_TYPE_BATTLE_PASS_2, MinuteMs, 6 * DayMs); },
               .meetsIt = true});
}

TOUR_STOP(PassHelp, BattlePassHelpController) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_4);
    tour.Tap("HelpButton");
}

TOUR_STOP(PassTicket, BattlePassBuyController) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_8);
    tour.Tap("GoActivateButton");
}

TOUR_STOP(PassBundles, BattlePassGiftBagController) {
    // The pass began five days and an hour ago instead of the usual hour. The same tap leads to
    // the shop in PassInShop, where the pass is young.
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_12, 5 * DayMs + HourMs);
    tour.Tap("RewardProgressGroup");
}

TOUR_STOP(PassGoldenRewards, BattlePassRewardShowController) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_5);
    // Closing the main window is the way to this offer.
    tour.Tap("TopGroup/CloseButton");
}

TOUR_STOP(PassAllLevelsGiven, BattlePassDescriptionController) {
    GoHomeInPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_6);
    // Opened directly, as the prepared player stands at level 5.
    BattlePassDescriptionController::Open();
}

TOUR_STOP(PassPreview, BattlePassPreviewBuildingController) {
    GoHomeInPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_9);
    BattlePassPreviewBuildingController::Open(3);
}

TOUR_STOP(PassLives, EnergyNoticeController) {
    GoHomeInPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_7);
    // Opened directly too; the pass is there so that the notice is seen while one runs.
    EnergyNoticeController::Open();
}

TOUR_STOP(PassInShop, StoreUIController) {
    OpenPass(tour, OPS_EVENT_TYPE_BATTLE_PASS_10);
    tour.Tap("RewardProgressGroup");
    tour.leftBy = {"StoreUI(Clone)/CloseButton"};
}

TOUR_STOP(PassTicketInShop, StoreUIController) {
    GoHomeInPass(tour, OPS_EVENT_TYPE_BATTLE_PASS);
    // Goes to the shop straight from home, without the pass's main window in between.
    StoreUIController::Open({});
    tour.leftBy = {"StoreUI(Clone)/CloseButton"};
}

TOUR_STOP(PassLevelsForGems, BattlePassUpgradeController) {
    GoHomeInPass(tour, OPS_EVENT_TYPE_BATTLE_PASS);
    // Must be set before the window opens: it prices its first choice as it wakes.
    Pass().GemsForACoin = 1;
    BattlePassUpgradeController::Open();
}

TOUR_STOP(TipOfPass, ContentNoticeTipBoxController) {
    // Arguments are evaluated before the call, so the main window is open by the time the tip is.
    ContentNoticeTipBoxController::Open("Win levels to earn this!", PlaceForTip(tour), 0, 0);
}

TOUR_STOP(TipOfPassBox, BattlePassTipBoxController) {
    // Fetched in a line of its own: the order of arguments is not fixed, and the reward below must
    // be read from the pass that PlaceForTip lists.
    Ref<Node> place = PlaceForTip(tour);
    BattlePassTipBoxController::Open("Win levels to earn this!",
                                     Pass().RewardOf(BattlePassActivityModel::Levels().back(), false).RewardList(),
                                     place, 0, 0);
}

TOUR_STOP(TipOfPassBuilding, BuildingRewardPreviewTipBoxController) {
    BuildingRewardPreviewTipBoxController::Open(0, "Win levels to earn this!", PlaceForTip(tour), 0, 0);
}

}  // namespace events::pass
