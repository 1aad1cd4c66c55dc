/*
 * Describes stops of a tour, each of which brings the game to one window. A stop goes to the
 * lobby, where needed prepares the save so that the window has something to show, and then taps
 * its way there or opens the window directly. Shared ways serve the stops that differ only in
 * their last steps.
 */
#include "game/ui/tour.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/tour_ways.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/second_game/windows/delete_account.h"
#include "game/second_game/windows/energy_notice.h"
#include "game/second_game/windows/profile.h"
#include "game/second_game/windows/remove_ad_window.h"
#include "game/second_game/windows/settings.h"
#include "game/second_game/windows/sign_in.h"

namespace second_game {

TOUR_STOP(SeasideBuyProp, BrenvikBuyPropNoticeController) {
    TourToLobby(tour, 29);
    GamePlayBridge::Instance().PopupBuyItem(BrenvikConfig::GameConfig().FindItem(BrenvikItem::Wind), {}, true,
                                            eAdvertiseRe::PlayOneBuyProp);
}

TOUR_STOP(SeasideLivesOut, BrenvikEnergyNoticeController) {
    TourToLobby(tour, 29);
    // All the lives he has are spent, so that the tap on play runs into the notice instead of a
    // level.
    BrenvikItem::Cost(BrenvikItem::Life, BrenvikItem::GetCurrentLive(), "PlayLevel");
    tour.Tap("MainGroup/PlayBtn");
}

// It is the fourth day, and he has missed the second.
static void TourToSignIn(Tour& tour, bool hasClaimed) {
    TourToLobby(tour, 29, [hasClaimed] {
        // The start is moved three days back, which makes today index 3. The storage is refreshed
        // before days 0 and 2 are marked, so the marks are made on the state that belongs to the
        // new start. Day 1 is left as the missed one.
        BrenvikEnv::Save().SevenSignUnlockPop = SevenSignModel::UnlockPop() - 3 * BrenvikTime::DaySeconds;
        SevenSignModel::TryRefreshStorages();
        for (int day : {0, 2}) BrenvikEnv::Save().MarkSevenSignClaimed(day);
        // Marks today as the window's own claim does, but without granting any items.
        if (hasClaimed) SevenSignModel::SignSuccess();
    });
    tour.Tap("ButtonSignIn");
}

TOUR_STOP(SeasideSignIn, BrenvikSignInController) { TourToSignIn(tour, false); }

TOUR_STOP(SeasideSignInClaimed, BrenvikSignInController) { TourToSignIn(tour, true); }

TOUR_STOP(SeasideNoAds, BrenvikRemoveAdController) {
    TourToLobby(tour, 29, [] { BrenvikEnv::Save().RemoveAdPlayedTimes = 9; });
    tour.Tap("ButtonADS");
}

TOUR_STOP(SeasideProfile, BrenvikChooseHeadIconController) {
    TourToLobby(tour, 14);
    tour.Tap("TopMain/HeadItem");
}

TOUR_STOP(SeasideProfileFrames, BrenvikChooseHeadIconController) {
    TourToLobby(tour, 14);
    tour.Tap("TopMain/HeadItem");
    // The tab belongs to the window that the tap before has just opened, so that window is given
    // time to appear.
    tour.Wait(0.5f);
    tour.Tap("FrameTab");
}

TOUR_STOP(SeasideRename, BrenvikRenameController) {
    TourToLobby(tour, 14);
    PlayerManager::Instance().SetPlayerName("Marina");
    // Opened directly, without passing through the profile.
    BrenvikRenameController::Open();
}

static void TourToSeasideSettings(Tour& tour) {
    TourToLobby(tour, 14);
    tour.Tap("TopMain/Root/SetBtn");
    // The wait is part of the shared way, so a stop can tap a button of the settings straight
    // after it.
    tour.Wait(0.5f);
}

TOUR_STOP(SeasideSettings, BrenvikSetController) { TourToSeasideSettings(tour); }

TOUR_STOP(SeasideLanguage, BrenvikChooseLanguageController) {
    TourToSeasideSettings(tour);
    tour.Tap("ButtonMultilingual");
}

TOUR_STOP(SeasideDeleteAccount, UIBrenvikDeleteAccount) {
    TourToSeasideSettings(tour);
    tour.Tap("DeleteAccountButton");
}

TOUR_STOP(SeasideDeleteConfirm, UIBrenvikDeleteConfirm) {
    TourToSeasideSettings(tour);
    tour.Tap("DeleteAccountButton");
    // Two windows follow each other here: the button tapped next is in the first, and leads to the
    // confirmation.
    tour.Wait(0.6f);
    tour.Tap("BtnGroup/LaterBtn");
}

}  // namespace second_game
