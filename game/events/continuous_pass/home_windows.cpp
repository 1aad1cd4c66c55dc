/*
 * Runs the pass outside the kitchen: the home button, the daily notice, the rules and the mountain
 * of five stages. The button, the notice and the return from a stage all go through
 * ContinuousPassMainController::Open, which puts the rules first once and then the mountain. The
 * mountain reads its place from the save through GetCurIndex(false) and makes one dot playable. On
 * opening it also claims a reward that is due, and holds touches until the box has opened.
 */
#include "game/events/continuous_pass/home_windows.h"

#include "engine/motion/clip_events.h"
#include "game/events/continuous_pass/level_windows.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/bars/life_number.h"
#include "game/progress/client_mgr.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace events::continuous_pass {

// Both numbers count from 0, the dots from 1. With 2 and 2, Dot1 and Dot2 are ticked, Dot3 is open
// and marked, Dot4 and Dot5 stay locked. With 5 and 5 all are ticked and none is marked.
void ShowDots(Ref<Node> dots, int openUpTo, int marked) {
    for (int index = 0; index < PassLevels; ++index) {
        Ref<Node> dot = dots->Find(Format("Dot{0}", index + 1));
        dot->Find("LockState")->SetActive(index > openUpTo);
        dot->Find("UnlockState")->SetActive(index <= openUpTo);
        dot->Find("UnlockState/Tick")->SetActive(index < openUpTo);
        dot->Find("UnlockState/Current")->SetActive(index == marked);
    }
}

void TellWhatIsInTheBox(Ref<Node> box) {
    UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)
        ->ShowTipMsg(Climb().Rewards(), box->Find("__TipBoxPosition"));
}

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> ContinuousPassButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Climb().IsActivityOpened()) return nullptr;
    Climb().SendShowEntryBI();
    return CreateFrom<ContinuousPassButtonController>(Climb().GetResFolder() + "/UIContinuousEmigratedButton", parent)
        ->node;
}

void ContinuousPassButtonController::OnTap() { ContinuousPassMainController::Open(); }

// --- the mountain ----------------------------------------------------------------------------------------------------

void ContinuousPassMainController::Open() {
    // The day's notice may have led here first, on the way home from a stage.
    ClientMgr::Instance().AutoOpenContinuousPassMainUI = false;
    // Despite its name, IsFirstOpen is true once the rules have been shown. It must be set before
    // they open, because closing them calls Open again, and a false here would bring the rules
    // back instead of the mountain.
    StorageCookContinuousPassActivity& record = Climb().GetStorageActivityData();
    if (record.IsFirstOpen) return void(OpenOfClimb<ContinuousPassMainController>("UIContinuousEmigratedMain"));
    record.IsFirstOpen = true;
    ContinuousPassHelpController::Open();
}

void ContinuousPassMainController::PrivateAwake() {
    view.Bind(node);
    view.lives->Add<LifeNumber>()->UpdateEnergyTime();
    view.gems->Add<DiamondNum>();
    BindEvent(view.close, &ContinuousPassMainController::Close);
    BindEvent(view.box, [](Ref<Node> box) { TellWhatIsInTheBox(box); });
    BindEvent(view.help, [this] {
        Close();
        ContinuousPassHelpController::Open();
    });
    // The save's index is used, not the level in play. At 5 the climb is finished, there is no
    // Dot6, and so no dot is made playable.
    int next = Climb().GetCurIndex(false);
    ShowDots(view.dots, next, next);
    if (next < PassLevels) {
        Ref play = view.dots->Find(Format("Dot{0}", next + 1))->Get<Button>();
        play->interactable = true;
        BindEvent(play, [] { ContinuousPassStartController::Open(); });
    }
    CountDown(Climb(), view.timer);
}

// The reward is granted before anything is shown, so the animation only presents what the player
// already owns. TryClaimReward answers false when nothing is due, and the window then opens
// without the box.
void ContinuousPassMainController::OnOpenWindow(const UIWindowData&) {
    if (!Climb().TryClaimReward()) return;
    // The lock must be taken and the listener set before the clip starts. The clip's event ends
    // the lock and shows the rewards; while it is held, OnBack refuses to leave.
    boxOpens = TouchLock(this);
    HearClipEvent(view.prize.Get(), "AnimationEvent", [this] {
        boxOpens.Release();
        CommonGetRewardController::Open(Climb().Rewards(), RewardSource::ContinuousPassMainController);
    });
    AudioLogicManager::Instance().PlaySound("sfx_endless_box_open");
    view.prize->Play("Open");
}

void ContinuousPassMainController::EverySecond() { view.lives->Get<LifeNumber>()->UpdateEnergyTime(); }

// Announces a change of each reward resource to the home screen's bars, as the claim may have
// altered them while this window was in front.
void ContinuousPassMainController::OnCloseWindow(bool) {
    PopupManager::Instance().BreakPopupChecking();
    for (ResourceId id : Climb().Rewards().Keys())
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::MainUI));
}

// Where a resource flies to: gems to their icon, both kinds of energy to the life icon, anything
// else to the close button, so there is a target for every id.
Ref<Node> ContinuousPassMainController::GetResTransform(ResourceId resourceId) {
    if (resourceId == ResourceId::Gem) return view.gems->Get<DiamondNum>()->Icon()->node;
    bool isLife = resourceId == ResourceId::Energy || resourceId == ResourceId::Energy_Infinity;
    return isLife ? view.lives->Get<LifeNumber>()->Icon()->node : view.close.node;
}

// The guide is triggered before its target, the first dot, is registered. The caller makes sure
// that the player still stands at index 0.
void ContinuousPassMainController::TryShowGuide() {
    GuideSubSystem::Instance().Trigger(GuideTrigger::FirstOpenUI, "ContinuousPassMainController");
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::ContinuousPassButton, view.dots->Find("Dot1"));
}

// --- the notice and the rules ----------------------------------------------------------------------------------------

void ContinuousPassDailyNoticeController::Open() {
    OpenOfClimb<ContinuousPassDailyNoticeController>("UIContinuousEmigrateAdNotice");
}

void ContinuousPassHelpController::Open() { OpenOfClimb<ContinuousPassHelpController>("UIContinuousEmigratedHelp"); }

// The main window has to be opened before it can be looked up for the guide. Returning true tells
// the caller that going back has been dealt with here.
bool ContinuousPassHelpController::OnBack() {
    Close();
    ContinuousPassMainController::Open();
    // A guide to the first stage would hold a player for good who is past it.
    if (Ref main = OpenedWindow<ContinuousPassMainController>(); main && Climb().GetCurIndex(false) == 0)
        main->TryShowGuide();
    return true;
}

}  // namespace events::continuous_pass
