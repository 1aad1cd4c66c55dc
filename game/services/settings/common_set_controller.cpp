/*
 * Binds the settings window once in PrivateAwake and fills in what may have changed at each
 * OnOpenWindow. A switch writes its model first and then redraws from it, so the icons show the
 * stored value. Events keep the name, the head and the tap icons current while the window is open.
 * Language and support close this window before opening their own; the profile, the rename and the
 * choice of taps open over it.
 */
#include "game/services/settings/common_set_controller.h"

#include "engine/outside/device.h"
#include "game/account/account_manager.h"
#include "game/account/windows/ui_save_your_progress_controller.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/player_manager.h"
#include "game/framework/red_point_center.h"
#include "game/framework/red_point_controller.h"
#include "game/save/storage_common.h"
#include "game/services/common_discard_controller.h"
#include "game/services/services_reports.h"
#include "game/services/set_model.h"
#include "game/services/settings/choose_head_icon_controller.h"
#include "game/services/settings/choose_language_controller.h"
#include "game/services/support/contact_us_controller.h"
#include "game/ui/doors.h"
#include "game/ui/ui_manager.h"

namespace services {

void CommonSetController::Open() { UIManager::OpenWindow<CommonSetController>("UICommon/CommonSet"); }

void CommonSetController::PrivateAwake() {
    view.Bind(node);
    // The close handler below plays a sound of its own, so the default one is turned off.
    isPlayDefaultCloseAudio = false;
    auto close = [this] {
        AudioLogicManager::Instance().PlaySound("sxf_ui_common_close");
        Disappear();
    };
    BindEvent(view.close, close, false);
    BindEvent(view.mail, &UIWindow::Disappear);
    BindEvent(view.contact, &CommonSetController::OnContactUsClicked);
    view.replyWaits->Add<RedPointController>()->SetData(RedPointCenter::ContactUsRedPointKey);
    // The address is read at the tap, not at binding, so a configuration that changes in between
    // still counts. The terms below do the same.
    BindEvent(view.privacy,
              [] { Outside<HostDevice>().OpenAddress(ConfigurationController::Instance().PrivacyPolicyURL); });
    BindEvent(view.terms,
              [] { Outside<HostDevice>().OpenAddress(ConfigurationController::Instance().TermsOfServiceURL); });
    BindSwitches();
    BindAccountButtons();
    InitHead();
}

void CommonSetController::BindSwitches() {
    BindEvent(view.music, [this] {
        // The model stores "closed", so true means silence, and each tap writes the opposite of
        // what is stored. The sound switch works alike.
        CommonSetModel::Instance().SetMusicClose(!CommonSetModel::Instance().MusicClose());
        RefreshMusicStatus();
    });
    BindEvent(view.sound, [this] {
        CommonSetModel::Instance().SetSoundClose(!CommonSetModel::Instance().SoundClose());
        RefreshSoundStatus();
    });
    BindEvent(view.language, &CommonSetController::OnLanguageClicked);
    BindEvent(view.discard, [] { CommonDiscardController::Open(); });
    // This event redraws only the tap icons; music and sound are redrawn by their own buttons.
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshUI, this, &CommonSetController::Refresh);
    // The handlers run only on later changes, so the first state has to be drawn here.
    Refresh();
    RefreshMusicStatus();
    RefreshSoundStatus();
}

// This window hides all three; a derived one may show them.
void CommonSetController::BindAccountButtons() {
    BindEvent(view.facebook, [this] {
        // A second guard beside `interactable`, which is set only on opening; the account may have
        // been bound since.
        if (AccountManager::Instance().HasBindFacebook()) return;
        Disappear();
        Doors::SocialLoginFirst("settings");
    });
    BindEvent(view.saveProgress, [] { UISaveYourProgressController::Open()->InitInGame(); });
    BindEvent(view.rename, [] { UIRenameController::Open(); });
    // Hidden once, here, while the other two are hidden again at each opening.
    view.rename.node->SetActive(false);
}

void CommonSetController::InitHead() {
    BindEvent(view.profile, &CommonSetController::OnHeadClicked);
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::Role_Name_Update, this, &CommonSetController::RefreshUserName);
    // The cells of the profile send the head's id along; an event without data changes nothing
    // here.
    bus.AddEventListener(EventEnum::Role_Head_Icon_Update, this, [this](const BaseEvent& event) {
        if (!event.datas.empty()) RefreshHeadIcon();
    });
}

void CommonSetController::OnOpenWindow(const UIWindowData&) {
    view.userId->text = LocalizationManager::Instance().GetLocalizedString("UI_setting_user_id") + " " +
                        Utils::PlayerIdToString(GetStorage<StorageCommon>().PlayerId);
    view.version->text = VersionManager::Instance().GetResDesplayVersion();

    // Read at each opening, so a login made meanwhile shows the next time.
    bool isBound = AccountManager::Instance().HasBindFacebook();
    view.facebookChecked->SetActive(isBound);
    view.facebook->interactable = !isBound;
    // A derived window that wants these two buttons must show them after calling this method, or
    // they are hidden again.
    view.facebook.node->SetActive(false);
    view.saveProgress.node->SetActive(false);

    SendOpenBi();
    RefreshUserName();
    RefreshHeadIcon();
}

void CommonSetController::SendOpenBi() { ReportSettingsOpened(); }

void CommonSetController::OnHeadClicked() {
    // Hidden at once for the tap. RefreshHeadIcon asks PlayerManager again, so the point can
    // return if a head still counts as new.
    view.newHead->SetActive(false);
    ChooseHeadIconController::Open();
}

void CommonSetController::OnLanguageClicked() {
    // Closed first because a confirmed language rebuilds the home, and these settings would still
    // show the old texts.
    Disappear();
    ChooseLanguageController::Open();
}

void CommonSetController::OnContactUsClicked() {
    Disappear();
    ReportSupportOpened();
    ContactUsController::Open();
}

// Runs on opening and after each change of head, and so brings picture and red point up to date
// together.
void CommonSetController::RefreshHeadIcon() {
    ShowHeadIcon(view.head, PlayerManager::Instance().CurrentHeadConfig());
    view.newHead->SetActive(PlayerManager::Instance().IsHeadRedPontExist());
}

// Exactly one of the two icons shows: two taps while TripleClick is off, three while it is on.
void CommonSetController::Refresh() {
    view.twoTaps->SetActive(!SetModel::Instance().TripleClick());
    view.threeTaps->SetActive(SetModel::Instance().TripleClick());
}

// The icon marks silence: it shows while the music is closed and hides while it plays.
void CommonSetController::RefreshMusicStatus() { view.musicOff->SetActive(CommonSetModel::Instance().MusicClose()); }

void CommonSetController::RefreshSoundStatus() { view.soundOff->SetActive(CommonSetModel::Instance().SoundClose()); }

}  // namespace services
