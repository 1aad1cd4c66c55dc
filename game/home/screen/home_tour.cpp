/*
 * Prepares the save and the screen for a tour of the home screen and the windows reached from it.
 * Each stop calls tour.Home, usually with the state the player should be in, and then gets to its
 * window in one of three ways: by taps on the screen, by a direct call, or by waiting for a window
 * that comes by itself. The helpers at the top write the sign-in and bonus state into the global
 * storage; most stops pass them as .before, so that the state is there before the home screen
 * decides what to show.
 */
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/lack_notices.h"
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/deco/town_ids.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/ui_guide_portrait_controller.h"
#include "game/home/daily/local_day.h"
#include "game/home/daily/ui_beginner_sign_in_controller.h"
#include "game/home/daily/ui_daily_bouns_controller.h"
#include "game/home/daily/ui_welfare_controller.h"
#include "game/home/hourly/hourly_bonus_controller.h"
#include "game/home/lives/buy_energy_controller.h"
#include "game/home/screen/entry_buttons.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/home/ui_world_main_controller.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/hourly_bonus_model.h"
#include "game/ui/tour.h"

namespace home {

// WelcomeWeek leaves this flag alone, since it needs the sign-in that is switched off here.
static void BeAnOldPlayer() { GetStorage<StorageGlobal>().BeginnerSignIn.IsOpened = false; }

static void BeOnDayThreeOfTheWelcomeWeek() {
    StorageBeginnerSignIn& week = GetStorage<StorageGlobal>().BeginnerSignIn;
    // Two days are counted and rewards 1 and 2 are claimed, so the third day's reward is the next
    // one left to take.
    week.TotalLoginDays = 2;
    for (int day : {1, 2}) week.ClaimedSiginInRewardStages.Add(day);
    // Today's daily bonus counts as claimed, so it does not compete with the sign-in window.
    GetStorage<StorageGlobal>().DailyBonus.LastClaimDailyBonusDay = LocalDay();
}

// With neither the sign-in nor the daily bonus due, stops that tap or open something themselves
// are not met by either.
static void BeAnOldPlayerWithNoBonusDue() {
    BeAnOldPlayer();
    GetStorage<StorageGlobal>().DailyBonus.LastClaimDailyBonusDay = LocalDay();
}

// The site is bought as its bubble would, and the choice opens.
static void OpenPickerOnTour(int itemId) {
    Ref<DecoNode> site = DecoWorld::ItemLib().at(itemId)->Node;
    // Buying comes before selecting, because the choice is for a site that is already bought.
    site->Buy();
    site->World().Select(site, itemId, false);
}

TOUR_STOP(Home, UIWorldMainController) {
    tour.Home({.pastLevel = 1043, .has = "201,12280#101,310#501,4"});
    tour.Wait(3);
    // The stops that show the home screen itself set this; those that name another window do not.
    tour.stays = true;
}

TOUR_STOP(HomeBuiltUp, UIWorldMainController) {
    tour.Home({.pastLevel = 1153, .has = "201,12280#101,310#501,15"});
    DecoManager& town = *DecoManager::Current();
    // The area is built at once in the running town, so the home screen must be up before this
    // line.
    DebugBuildArea(*town.FindArea(TownIds::FirstArea));
    tour.Wait(6);
    tour.stays = true;
}

TOUR_STOP(HomeWithAllButtons, UIWorldMainController) {
    // Walks the enum by value from 0 up to and including LikeUs; a button declared after LikeUs
    // would be left out. The entries go in before tour.Home, so the screen finds them when it
    // comes up. Gachapon alone answers that it cannot open, which puts that state beside the
    // others.
    for (int button = 0; button <= int(HomeButton::LikeUs); ++button)
        HomeButtons::Enter(HomeButton(button), {.open = [] {},
                                                .canOpen = [=] { return HomeButton(button) != HomeButton::Gachapon; },
                                                .count = [] { return 2; },
                                                .timeLeft = [] { return Text("2d 4h"); },
                                                .unlockLevel = [] { return 2031; }});
    tour.Home({.pastLevel = 1043, .has = "201,12280#101,310#501,4"});
    tour.Wait(3);
    // Opened() is dereferenced, so this has to follow tour.Home.
    UIWorldMainController::Opened()->Buttons->Announce(HomeButton::DailyBonus, true);
    tour.stays = true;
}

TOUR_STOP(Picker, UIWorldMainController) {
    tour.Home();
    OpenPickerOnTour(1010023);
    tour.stays = true;
}

TOUR_STOP(PickerThatScrolls, UIWorldMainController) {
    tour.Home({.pastLevel = 2011, .before = BeAnOldPlayerWithNoBonusDue});
    OpenPickerOnTour(1020027);
    tour.stays = true;
}

TOUR_STOP(GuideToChoose, UIGuidePortraitController) {
    tour.Home();
    OpenPickerOnTour(1010021);
    constexpr int ToChoose = 8;
    // The picker is opened first, so that the guide has it to point into.
    GuideSubSystem::Instance().DebugTrigger(ToChoose);
}

TOUR_STOP(LackOfRubies, NoticeLackOfCrystalController) {
    tour.Home();
    OpenPickerOnTour(1010023);
    // Gives the picker half a second before the notice comes over it.
    tour.Wait(0.5f);
    NoticeLackOfCrystalController::Open();
}

TOUR_STOP(LackOfKeys, NoticeLackOfKeyController) {
    tour.Home();
    NoticeLackOfKeyController::Open();
}

TOUR_STOP(TownComingSoon, UIWorldComingSoonNoticeController) {
    tour.Home();
    UIWorldComingSoonNoticeController::Open();
}

TOUR_STOP(Rebuild, RebuildController) {
    tour.Home({.pastLevel = 1153, .has = "501,15"});
    tour.Wait(3);
    // Goes through the button because RebuildController::Open would need both of its actions
    // supplied here.
    tour.Tap("NextLevelButton/NextLevelButton");
}

TOUR_STOP(Lives, EnergyNoticeController) {
    tour.Home();
    // Two lives are spent before the tap; LivesOut spends five on the same path, and
    // LivesUnlimited spends none.
    EnergyModel::Instance().CostEnergy(2, {});
    tour.Tap("LifeNum");
}

TOUR_STOP(LivesOut, EnergyNoticeController) {
    tour.Home();
    EnergyModel::Instance().CostEnergy(5, {});
    tour.Tap("LifeNum");
}

TOUR_STOP(LivesUnlimited, EnergyNoticeController) {
    tour.Home({.has = "302,1800"});
    tour.Tap("LifeNum");
}

TOUR_STOP(BuyEnergy, BuyEnergyController) {
    tour.Home();
    EnergyModel::Instance().CostEnergy(5, {});
    UIManager::OPEN_WINDOW_WITH_PATH("UICommon/BuyEnergy");
}

TOUR_STOP(DailyBonus, UIDailyBounsController) {
    // Two days in a row lie behind the player, so today makes the third. LastClaimDailyBonusDay is
    // not touched, unlike in BeAnOldPlayerWithNoBonusDue, because here the bonus must still be
    // due.
    auto onDayThree = [] {
        BeAnOldPlayer();
        GetStorage<StorageGlobal>().DailyBonus.ConsecutiveLoginDays = 2;
    };
    // Nothing is tapped or opened here: the window has to come by itself.
    tour.Home({.pastLevel = 1041, .before = onDayThree, .meetsIt = true});
}

TOUR_STOP(WelcomeWeek, UIBeginnerSignInController) {
    tour.Home({.pastLevel = 1043, .before = BeOnDayThreeOfTheWelcomeWeek, .meetsIt = true});
}

TOUR_STOP(Welfare, UIWelfareController) {
    tour.Home({.pastLevel = 2011, .before = BeAnOldPlayerWithNoBonusDue});
    tour.Tap("UIWelfareButton");
}

TOUR_STOP(WelfarePreview, UIWelfarePreviewBuildingController) {
    tour.Home({.pastLevel = 2011, .before = BeAnOldPlayerWithNoBonusDue});
    tour.Tap("UIWelfareButton");
    // This button belongs to what the first tap opens, so the two taps cannot change places.
    tour.Tap("SearchButton");
}

TOUR_STOP(CandyJar, HourlyBonusController) {
    tour.Home({.pastLevel = 1043, .has = "101,100", .before = BeAnOldPlayerWithNoBonusDue});
    HourlyBonusModel& jar = HourlyBonusModel::Instance();
    // One reward is taken and the level raised before the tap, so the window opens on a jar
    // already in use.
    jar.GetReward(false);
    jar.UpLevel();
    tour.Wait(1.1f);
    tour.Tap("CakeBg");
}

}  // namespace home
