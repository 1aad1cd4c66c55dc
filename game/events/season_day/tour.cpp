/*
 * Brings the game to each window of the two season events, one tour stop per case. The helpers
 * build on one another: MeetDay sets up the home screen with the event, OpenSpring and OpenSummer
 * add progress and open the map, and OpenStart, EnterLevel and Cook go on into a running level,
 * which Win, Lose and Pause then finish or halt. Each step needs the screen that the one before it
 * left, so the waits between them matter. Buttons are found by node path, so renaming a node in a
 * layout breaks the stops that tap it.
 */
#include "game/ui/tour.h"

#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/events/season_day/level/result_windows.h"
#include "game/events/season_day/spring/spring_day_main_controller.h"
#include "game/events/season_day/spring/spring_day_notices.h"
#include "game/events/season_day/summer/summer_day_coins.h"
#include "game/events/season_day/summer/summer_day_main_controller.h"
#include "game/events/season_day/summer/summer_day_notices.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/my_main.h"
#include "game/live/event_tour.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/loading_transition_controller.h"

namespace events::season_day {

// Only the two notice stops pass true for meetsIt. The names are captured by reference, so pass
// one of the shared objects, not a temporary.
static void MeetDay(Tour& tour, const SeasonNames& names, bool meetsIt = false) {
    tour.Home({.pastLevel = PastAllEventConditions,
               .has = "101,120#4003,7",
               .before = [&names] { ListEvent(names.kind); },
               .meetsIt = meetsIt});
}

// With four levels won, and the first building taken.
static void OpenSpring(Tour& tour) {
    MeetDay(tour, OfSpring);
    for (int level = 0; level < 4; ++level)
        CommonUtils::LevelPassed(CookingDataUtils::FindActivityLevel(eRestaurantType::SpringDay)->FirstLevelId);
    SpringDay().ReceiveRewardItem(SpringDayConfigManager::Instance().SpringDayRewardConfigs[0].rewardItemId);
    // The map is opened only once the home screen takes clicks.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    SpringDayMainController::Show(false);
}

static void OpenSummer(Tour& tour, int levelsWon = 3) {
    MeetDay(tour, OfSummer);
    // Debug_FinishLevels wins one level more than it is told, so 3 becomes 2 here and three levels
    // end up won.
    SummerDay().Debug_FinishLevels(levelsWon - 1);
    int grade = 0;
    // Grades run 2, 1, 0 and then 2 again, so three won levels show three, two and one star. Only
    // levels already in the results are rewritten, and none is added.
    for (int levelId : SummerDay().GetStorageActivityData().LevelResults.Keys())
        SummerDay().GetStorageActivityData().LevelResults.Set(levelId, 2 - grade++ % 3);
    // The list starts with the shop's own buildings, so this one gives the shop a card that is
    // already owned.
    TownPrizes::UnlockDecoBuilding(SummerDayActivityModel::BuildingList().front());
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("SummerDayButton(Clone)");
}

static void OpenStart(Tour& tour, const SeasonNames& names) {
    &names == &OfSpring ? OpenSpring(tour) : OpenSummer(tour);
    // Summer has three levels won by default, which makes the fourth the next to play.
    tour.Tap(&names == &OfSpring ? "BottomGroup/PlayButton" : "Map/Level4");
    tour.Wait(0.5f);  // its own button rests at first
}

static void EnterLevel(Tour& tour, const SeasonNames& names) {
    OpenStart(tour, names);
    // The window is named after the event, as in "SummerDayStartUI(Clone)".
    tour.Tap(Text(names.name) + "StartUI(Clone)/Root/PlayButton");
    tour.WaitUntil([] { return MyMain::myGame().IsInTinyGame(); });
}

static LevelCollection& Cook(Tour& tour, const SeasonNames& names) {
    EnterLevel(tour, names);
    // A level begins paused behind the notice of its random buff, and this tap sends it away. The
    // buff stops use EnterLevel alone, so that they end on that notice.
    tour.Tap("Root/BottomBtn");
    tour.WaitUntil([] { return !MyMain::myGame().GetTinyGame()->IsPause; });
    // The level belongs to the running game, so the reference is good only as long as that game
    // is.
    return *MyMain::myGame().GetTinyGame()->Level();
}

static void Win(Tour& tour, const SeasonNames& names) {
    LevelCollection& level = Cook(tour, names);
    // A level has two pass values, and the larger meets both: with 300 and 500 the score becomes
    // at least 500. It must be set before the end of the game is dispatched, as the result is
    // judged from it.
    level.LevelResult.CurrentScore = std::max(level.CopyConfig.LevelPassValue, level.CopyConfig.LevelPassValue2);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    tour.settleSeconds = 4;
}

// The score is left as it is, too low to pass. With the second chances marked as used up the loss
// window comes at once; without that, the offer of another chance comes first, which is what
// SummerSecondChance wants.
static void Lose(Tour& tour, const SeasonNames& names, bool hasHadAllChances = true) {
    Cook(tour, names);
    if (hasHadAllChances)
        GameStaticMemberManager::Instance().SecondChanceBoostTime = GameCommonConst::C_MaxSecondChanceBoostTime;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

static void Pause(Tour& tour, const SeasonNames& names) { LevelPauseBaseController::Open(&Cook(tour, names)); }

TOUR_STOP(SpringNotice, SpringDayNoticeController) { MeetDay(tour, OfSpring, true); }
TOUR_STOP(SpringStart, SpringDayStartUIController) { OpenStart(tour, OfSpring); }
TOUR_STOP(SpringBuff, SpringDayRandomBuffNoticeController) { EnterLevel(tour, OfSpring); }
TOUR_STOP(SpringPause, SpringDayPauseController) { Pause(tour, OfSpring); }
TOUR_STOP(SpringWin, SpringDayLevelWinUIController) { Win(tour, OfSpring); }
TOUR_STOP(SpringLoss, SpringDayLevelFailedUIController) { Lose(tour, OfSpring); }

TOUR_STOP(Spring, SpringDayMainController) {
    OpenSpring(tour);
    tour.Tap("Cell3/SelectedButton");
    tour.leftBy = {"RightGroup/CloseButton"};
}

TOUR_STOP(SpringCurtain, SpringDayLoadingController) {
    MeetDay(tour, OfSpring);
    // True brings the curtain up before the map, where OpenSpring passes false to go without it.
    SpringDayMainController::Show(true);
    tour.stays = true;
}

TOUR_STOP(SpringHelp, SpringDayHelpController) {
    OpenSpring(tour);
    tour.Tap("LeftGroup/HelpButton");
}

TOUR_STOP(SpringDressUp, SpringDayDressUpConfirmController) {
    OpenSpring(tour);
    tour.Tap("ChangeBuildingsButton");
}

TOUR_STOP(SpringTickets, SpringDayShopController) {
    OpenSpring(tour);
    // Taps the ticket bar itself, so the stop also goes through the bar's own way into the shop.
    tour.Tap("ActivityCurrencyNum");
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(SummerNotice, SummerDayNoticeController) { MeetDay(tour, OfSummer, true); }
TOUR_STOP(SummerStart, SummerDayStartUIController) { OpenStart(tour, OfSummer); }
TOUR_STOP(SummerBuff, SummerDayRandomBuffNoticeController) { EnterLevel(tour, OfSummer); }
TOUR_STOP(SummerPause, SummerDayPauseController) { Pause(tour, OfSummer); }
TOUR_STOP(SummerWin, SummerDayLevelWinUIController) { Win(tour, OfSummer); }
TOUR_STOP(SummerSecondChance, SummerDayMoreguestController) { Lose(tour, OfSummer, false); }
TOUR_STOP(SummerLoss, SummerDayLevelFailedUIController) { Lose(tour, OfSummer); }

TOUR_STOP(Summer, SummerDayMainController) {
    OpenSummer(tour);
    tour.leftBy = {"Root/CloseButton"};
}

// The same window as in the stop before, with its building tab chosen.
TOUR_STOP(SummerShop, SummerDayMainController) {
    OpenSummer(tour);
    tour.Tap("ToggleGroup/BuildingGroup");
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(SummerCurtain, LoadingTransitionController) {
    OpenStart(tour, OfSummer);
    // EnterLevel would not do here: it waits until the game runs, and by then the curtain is past.
    tour.Tap("SummerDayStartUI(Clone)/Root/PlayButton");
    tour.WaitUntil(LoadingTransitionController::IsOpen);
    tour.settleSeconds = 0.5f;
    tour.stays = true;
}

TOUR_STOP(SummerHelp, SummerDayHelpController) {
    OpenSummer(tour);
    tour.Tap("ExplainButton");
}

TOUR_STOP(SummerPreview, SummerDayPreviewController) {
    OpenSummer(tour);
    tour.Tap("ToggleGroup/BuildingGroup");
    tour.Tap("BuildingGroup/PreviewButton");
}

TOUR_STOP(SummerTickets, SummerDayShopController) {
    OpenSummer(tour);
    tour.Tap("SummerDayCoconutNum");
    // The map below has a "Root/CloseButton" too, so the path names the shop's window.
    tour.leftBy = {"SummerDayShop(Clone)/Root/CloseButton"};
}

TOUR_STOP(SummerCoins, SummerDayBuyPropNoticeController) {
    // Coins are offered only when every level is won, hence 12 in place of the usual 3. The offer
    // then opens by itself on the building tab.
    OpenSummer(tour, 12);
    tour.Tap("ToggleGroup/BuildingGroup");
}

}  // namespace events::season_day
