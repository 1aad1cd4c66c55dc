/*
 * Opens the common message boxes and the social prompts, and sends analytics events for rating and
 * login. Both message boxes go through PopUpInNextFrame, and the box about missing coins is built
 * on the one with a picture. The level, rating and login windows are reached through Doors, while
 * the phone's rating dialog and the Facebook app are reached through the native bridge.
 */
#include "game/ui/ui_interface.h"

#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_util.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/routine_manager.h"
#include "game/framework/systems/game_pause_manager.h"
#include "game/ui/doors.h"

namespace ui {

static void ReportRatingOffered() {
    BiUtil::SendGameEvent(GameEventType::GameEventRateUsPop, {}, {}, {}, {}, {}, 0, /*isAuto=*/true);
}
static void ReportBindingChosen(TextView position) {
    BiUtil::SendGameEvent(GameEventType::GameEventBindFacebookBind, position);
}
static void ReportBindingOffered() { BiUtil::SendGameEvent(GameEventType::GameEventBindFacebookPop); }

// The info is taken by value because the routine goes on after ShowMsgBox has returned, when the
// caller's object may be gone. The copy lives in the routine until popup returns, so popup can
// take it by reference.
static Routine PopUpInNextFrame(void (*popup)(const UIInterface::PopupInfo&), UIInterface::PopupInfo info) {
    co_await NextFrame();
    popup(info);
}

void UIInterface::ShowMsgBox(const PopupInfo& popupInfo) {
    // Runs on the RoutineManager and not on a window, so the box that asks for the next one may
    // close meanwhile.
    RoutineManager::Instance().StartRoutine(PopUpInNextFrame(UIMsgBoxController::Popup, popupInfo));
}

void UIInterface::ShowMsgBoxWithTexture(const PopupInfo& popupInfo) {
    RoutineManager::Instance().StartRoutine(PopUpInNextFrame(UIMsgBoxWithTextureController::Popup, popupInfo));
}

void UIInterface::ShowLackResMsgBox(ResourceId) {
    LocalizationManager& texts = LocalizationManager::Instance();
    // The texts are looked up now, though the box opens a frame later. The lambda captures
    // nothing, so it can be called at any time after this function has returned.
    ShowMsgBoxWithTexture({.title = texts.GetLocalizedString("&key.UI_HOME_LACKCOINS_Title"),
                           .content = texts.GetLocalizedString("&key.UI_HOME_LACKCOINS_Content"),
                           .txtOk = texts.GetLocalizedString("&key.UI_HOME_LACKCOINS_BUTTON_StartColoring"),
                           .onButtonOk = [] { Doors::LevelWindow(-1); },
                           .atlasName = "NormalAtlas/NormalAtlas",
                           .imgName = "ui_home_icon_coingroup"});
}

void UIInterface::ShowRateUsUI(bool) {
    ReportRatingOffered();
    Doors::Rating();
}

void UIInterface::RateUsIOS() {
    LocalizationManager& texts = LocalizationManager::Instance();
    // The dialog belongs to the phone, so it gets finished texts in the game's language rather
    // than keys to look up.
    VelmoraNativeBridge::ShowRateUsViewController(
        GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::appstore_url),
        texts.GetLocalizedString("&key.UI_POPUP_RATEUS_Title"),
        texts.GetLocalizedString("&key.UI_POPUP_RATEUS_Content"),
        texts.GetLocalizedString("&key.UI_POPUP_RATEUS_BUTTON_Rating"),
        texts.GetLocalizedString("&key.UI_POPUP_RATEUS_BUTTON_Later"),
        texts.GetLocalizedString("&key.UI_POPUP_RATEUS_BUTTON_NoRating"), "GameRoot");
}

// Sends two events around the login: the choice, with its position, before the login is called,
// and the offer, without one, after that call returns.
void UIInterface::ShowBindFaceBook(TextView position) {
    ReportBindingChosen(position);
    Doors::SocialLogin(position);
    ReportBindingOffered();
}

void UIInterface::_OpenFacebookFanpage() {
    Text url = GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::facebook_url);
    Text pageId = GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::facebook_page_id);
    if (url.IsEmpty() || pageId.IsEmpty()) DebugUtil::LogError("facebookURL or facebookPageId is null");

    // Without the app the address alone is enough for the browser. The page's id is used only on
    // the way through the app below.
    if (!VelmoraNativeBridge::IsFacebookInstalled()) {
        DebugUtil::Log("facebook is not installed");
        Outside<HostDevice>().OpenAddress(url);
        return;
    }
    DebugUtil::Log("facebook is installed");
    // Registered before the app opens, since the game may lose the screen as soon as that happens.
    // The way through the browser returns above and registers no reason.
    GamePauseManager::Instance().RegisterPauseReason(PauseReasonMask::LikeUs);
    VelmoraNativeBridge::OpenFacebookAndroid(url, pageId);
}

}  // namespace ui
