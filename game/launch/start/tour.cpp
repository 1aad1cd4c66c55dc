/*
 * Puts the login window and the save notices on the tour, so that they can be looked at without a
 * damaged save or a failed write.
 */
#include "game/ui/tour.h"

#include "game/launch/start/login_controller.h"
#include "game/launch/start/save_notices.h"
#include "game/ui/notice_controller.h"

namespace launch {

TOUR_STOP(Login, LoginController) {
    LoginController::Open();
    tour.stays = true;
}

// The answer is dropped, so neither button changes the save here.
TOUR_STOP(NoticeOfLostSave, NoticeController) { AskAboutLostSave(); }

TOUR_STOP(NoticeOfOlderSave, NoticeController) {
    tour.Home();
    TellOfSave("&key.UI_save_older_text");
}

TOUR_STOP(NoticeOfFailedSave, NoticeController) {
    tour.Home();
    TellOfSave("&key.UI_save_failed_text");
}

}  // namespace launch
