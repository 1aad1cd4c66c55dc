/*
 * Runs the window itself: it puts a component on each tab's node, switches between them and passes
 * each refresh on to all three. Refreshes come from an event, while a timer renews the time left
 * every second and closes the window at zero. Hidden tabs are refreshed too, so switching tabs
 * needs no redraw.
 */
#include "game/events/back_reward/return_ui_controller.h"

#include "game/core/events/event_dispatcher.h"
#include "game/ui/popup_manager.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace events::back_reward {

using enum BackRewardType;

void ReturnUIController::Open(BackRewardType type) {
    Ref window = UIManager::OpenWindow<ReturnUIController>(BackRewardModel::GetUIPath() + "ReturnUI");
    // Set quietly because the toggle's handler would play the click sound; so Show has to be
    // called by hand.
    window->TabOf(type).toggle->SetOnQuietly(true);
    window->Show(type);
}

void ReturnUIController::PrivateAwake() {
    view.Bind(node);
    signIn = view.signIn->Add<BackRewardSiginInView>();
    help = view.help->Add<BackRewardHelpView>();
    bundle = view.bundle->Add<BackRewardBundleView>();
    BindEvent(view.close, [this] { OnBack(); });
    for (BackRewardType type : {SiginIn, Help, Bundle})
        TabOf(type).toggle->changed.Add(this, [this, type](bool isOn) {
            // The toggle that is switched off reports a change as well, and only the one switched
            // on may choose the tab.
            if (!isOn) return;
            PlayClickSound();
            Show(type);
        });
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshBackRewardUI, this, &ReturnUIController::Refresh);
    CallEvery(this, 1, 1, &ReturnUIController::CountDown, "countdown");
    // Comes last, as it needs the three tabs created above.
    Refresh();
}

const ReturnUIController::TabView& ReturnUIController::TabOf(BackRewardType type) const {
    // Any type other than Help and Bundle falls to the sign-in tab.
    return type == Help ? *view.helpTab : type == Bundle ? *view.bundleTab : *view.signInTab;
}

void ReturnUIController::Show(BackRewardType type) {
    view.signIn->SetActive(type == SiginIn);
    view.help->SetActive(type == Help);
    view.bundle->SetActive(type == Bundle);
    // Done once the tab is active, so that each visit to the goals starts at one that can be
    // claimed.
    if (type == Help) help->ScrollToWhatIsDue();
}

void ReturnUIController::Refresh() {
    signIn->Refresh();
    help->Refresh();
    bundle->Refresh();
    for (BackRewardType type : {SiginIn, Help, Bundle}) TabOf(type).news->SetActive(Welcome().CanShowRedPoint(type));
    // With no goals the tab's toggle disappears, as its page would be empty.
    view.helpTab->toggle->node->SetActive(!Welcome().HelpUIModels().empty());
    view.time->text = Welcome().GetActivityLeftTimeString();
}

void ReturnUIController::CountDown() {
    view.time->text = Welcome().GetActivityLeftTimeString();
    if (IsWindowOpened() && Welcome().GetActivityLeftTime() == 0) OnBack();
}

bool ReturnUIController::OnBack() {
    // Lets the queue of popups move on from this window's stage.
    PopupManager::Instance().FinishCurrentStage(false);
    Disappear();
    return true;
}

// A tip opened from one of the tabs is a window of its own and would otherwise stay behind.
void ReturnUIController::OnCloseWindow(bool) { UIManager::CloseWindow<TipRewardController>(); }

}  // namespace events::back_reward
