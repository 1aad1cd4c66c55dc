/*
 * Leads to the settings windows, one stop for each. The stops behind the menu button share
 * OpenSettings for the way in, tap on from there, and set leftBy to the path of a button.
 */
#include "game/ui/tour.h"

#include "game/services/settings/choose_head_icon_controller.h"
#include "game/services/settings/choose_language_controller.h"
#include "game/services/settings/common_set_controller.h"

namespace services {

static void OpenSettings(Tour& tour) {
    tour.Home();
    tour.Tap("MenuButton/ButtonBg");
}

TOUR_STOP(Settings, CommonSetController) {
    OpenSettings(tour);
    tour.leftBy = {"bt/CloseButton"};
}

TOUR_STOP(SettingsLanguage, ChooseLanguageController) {
    OpenSettings(tour);
    tour.Tap("ButtonMultilingual");
    tour.leftBy = {"OKtButton"};
}

TOUR_STOP(SettingsProfile, ChooseHeadIconController) {
    OpenSettings(tour);
    PlayerManager::Instance().SetPlayerName("Mara");
    tour.Tap("CommonSet/HeadBG");
    tour.leftBy = {"CommonProfileSet(Clone)/CommonSet/bt/CloseButton"};
}

// Opened by its own call, so this stop crosses no menu.
TOUR_STOP(SettingsRename, UIRenameController) {
    tour.Home();
    UIRenameController::Open();
}

}  // namespace services
