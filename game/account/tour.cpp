/*
 * Sets up the stops of a tour through the account windows, each with made-up data that gives its
 * window something to show. The two stops about diverging saves share MeetOtherSave, which changes
 * the current storages themselves, and the loading screen is given a source with a fixed value.
 */
#include "game/ui/tour.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/account/windows/log_message_window_controller.h"
#include "game/account/windows/privacy_policy_controller.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/account/windows/ui_network_error_controller.h"
#include "game/account/windows/ui_save_your_progress_controller.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace account {

static void ShowLoadingAt(float progress) {
    // The number is captured by value because the screen goes on asking the source after this
    // function has returned.
    UILoadingController::Show([progress] { return UILoadingController::LoadingData{progress}; });
}

// The server has the same save, but further on.
static void MeetOtherSave(Tour& tour) {
    tour.Home({.pastLevel = 1023});
    // The time has to be set before the copy, because the server's panel shows the one in the
    // copied document.
    GetStorage<StorageCommon>().UpdatedAt = Engine::Current().wallClock.UtcMs();
    GetStorage<StorageCook>().MaxLevel = 3013;
    Profile other;
    // The order makes the difference: the copy is taken while the level is 3013, then the level
    // here goes back to 1023. The puzzle level 29 is set after the copy and so counts for the
    // local side only.
    other.json = StorageManager::Instance().ToJson();
    GetStorage<StorageCook>().MaxLevel = 1023;
    GetStorage<StorageBrenvik>().MainLevelId = 29;
    ChooseProgressController::Open(other);
}

TOUR_STOP(ChooseProgress, ChooseProgressController) {
    MeetOtherSave(tour);
    tour.stays = true;
}

TOUR_STOP(ChooseProgressConfirm, UIChooseTipController) {
    MeetOtherSave(tour);
    // Progress1 is the server's panel. Its green button is showing because 3013 is beyond 1023,
    // whatever the puzzle levels are.
    tour.Tap("Progress1/ButtonGreen");
}

TOUR_STOP(Loading, UILoadingController) {
    ShowLoadingAt(0.72f);
    tour.stays = true;
}

TOUR_STOP(LogMessage, LogMessageWindowController) {
    Text lines = "The kitchen has opened.";
    for (int guest = 1; guest <= 20; ++guest) lines = lines + Format("\nGuest {0} has been served.", guest);
    LogMessageWindowController::Open()->SetMessage(lines);
}

TOUR_STOP(NetworkError, UINetworkErrorController) { UINetworkErrorController::Open(); }

TOUR_STOP(PrivacyPolicy, PrivacyPolicyController) {
    ShowLoadingAt(0);
    PrivacyPolicyController::Open();
    tour.leftBy = {"AgreeButton"};
}

TOUR_STOP(SaveYourProgress, UISaveYourProgressController) {
    tour.Home();
    UISaveYourProgressController::Open()->InitInGame();
    tour.leftBy = {"TitleGroup/close"};
}

}  // namespace account
