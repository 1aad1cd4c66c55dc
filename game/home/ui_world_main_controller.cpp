/*
 * Runs the home screen that lies over the town. Opening it fills the buttons and sets the normal
 * mode, and FixedFrame then keeps buttons, lives and the camera button up to date. Every change of
 * mode, whether from events, other windows or a cached window's return, goes through SwitchMode,
 * which plays the fitting animation and tells the town what to select and whether to show bubbles.
 * A flight of rewards changes status alone, so shownStatus holds the mode that the screen really
 * displays. Taps and the back key are turned away while something flies or holds the player.
 */
#include "game/home/ui_world_main_controller.h"

#include "engine/base/clock.h"
#include "engine/ui/group.h"
#include "engine/ui/pointer.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/lack_notices.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/picker/deco_picker.h"
#include "game/home/screen/entry_buttons.h"
#include "game/home/screen/event_buttons.h"
#include "game/home/screen/home_stages.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/home/screen/video_button.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/bars/life_number.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/popup_manager.h"

namespace home {

namespace {

constexpr float ButtonRefreshSeconds = 1, NodeVisibleCheckSeconds = 0.3f;

// One change of mode and the animator state that plays it.
struct ModeAnimation {
    DecoUIStatus from, to;
    const char* state;
};

// The two flight modes stand only on the left side, as the screen has no animation into them. A
// pair that is absent has no animation, and SwitchMode relies on that to choose its starting
// point.
constexpr ModeAnimation ModeAnimations[] = {
    {DecoUIStatus::Hide, DecoUIStatus::Normal, WorldMainUIAnimationDefine::APPEAR},
    {DecoUIStatus::Hide, DecoUIStatus::Decoration, WorldMainUIAnimationDefine::RESTORE_BUILD_MODE},
    {DecoUIStatus::Snap, DecoUIStatus::Decoration, WorldMainUIAnimationDefine::RESTORE_BUILD_MODE},
    {DecoUIStatus::Decoration, DecoUIStatus::Snap, WorldMainUIAnimationDefine::EXIT_BUILD},
    {DecoUIStatus::Normal, DecoUIStatus::Hide, WorldMainUIAnimationDefine::DISAPPEAR},
    {DecoUIStatus::Normal, DecoUIStatus::Decoration, WorldMainUIAnimationDefine::ENTER_BUILD},
    {DecoUIStatus::CurrencyFlyTo, DecoUIStatus::Decoration, WorldMainUIAnimationDefine::ENTER_BUILD},
    {DecoUIStatus::CurrencyFlyFrom, DecoUIStatus::Decoration, WorldMainUIAnimationDefine::ENTER_BUILD},
    {DecoUIStatus::Decoration, DecoUIStatus::Normal, WorldMainUIAnimationDefine::APPEAR},
    {DecoUIStatus::CurrencyFlyTo, DecoUIStatus::Normal, WorldMainUIAnimationDefine::EXIT_BUILD},
    {DecoUIStatus::CurrencyFlyFrom, DecoUIStatus::Normal, WorldMainUIAnimationDefine::APPEAR},
    {DecoUIStatus::Decoration, DecoUIStatus::Hide, WorldMainUIAnimationDefine::EXIT_BUILD},
};

const char* AnimationBetween(DecoUIStatus from, DecoUIStatus to) {
    for (const ModeAnimation& animation : ModeAnimations)
        if (animation.from == from && animation.to == to) return animation.state;
    return nullptr;
}

}  // namespace

Ref<UIWorldMainController> UIWorldMainController::Open(const Data& data) {
    return UIManager::OpenWindow<UIWorldMainController>("UIWorld/UIWorldMain", data);
}

// A window that the manager still knows but that isn't open counts as none.
Ref<UIWorldMainController> UIWorldMainController::Opened() {
    Ref home = UIManager::GetOpenedWindow<UIWorldMainController>();
    return home && home->IsWindowOpened() ? home : nullptr;
}

// --- coming and going ------------------------------------------------------------------------------------------------

void UIWorldMainController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    // Everything below reaches its nodes through the view, so this has to come before it.
    view.Bind(node);
    FlyItemPosition = view.flyItemPosition;
    AddBars();
    Buttons = node->Add<EntryButtons>();
    videoButton = view.videoButton->Add<VideoButton>();
    ActivityButtonListController = view.eventColumn->Add<home::ActivityButtonListController>();
    view.buildGroup->Add<DecoPicker>()->Init(this);
    BindEvent(view.play, &UIWorldMainController::OnBtnNextLevel, false);
    BindEvent(view.cameraButton, &UIWorldMainController::onBackToCurrentArea);
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::MainPlay, view.play.node);
}

void UIWorldMainController::Enabled() {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, &UIWorldMainController::OnUIStatusChanged);
    bus.AddEventListener(this, &UIWorldMainController::OnFlyRewardsEvent);
    bus.AddEventListener(EventEnum::FocusOnSuggestNode, this, &UIWorldMainController::onFocusOnSuggestNode);
    bus.AddEventListener(EventEnum::REFRESH_UPDATE_APP_ICON, this,
                         [] { PopupManager::Instance().Run(PopupStage::CheckNewEvent); });
    bus.AddEventListener(EventEnum::LANGUAGE_CHNAGE, this, &UIWorldMainController::OnLanguageChanged);
    Device::Instance().AddBackButtonCallback(this, &UIWorldMainController::BackButtonCallback);
    // Off until updateNodeVisibleCheck has looked at the building sites, which happens within
    // about a third of a second.
    view.cameraButton.node->SetActive(false);
    HomeHooks::Instance().Shown();
}

void UIWorldMainController::Disabled() {
    // Either service may no longer exist at this point, and then there is nothing to sign off
    // from. What is added in Enabled is taken back here, or it would be added twice on the next
    // showing.
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListeners(this);
    if (Device* device = Device::Existing())
        device->RemoveBackButtonCallback(this, &UIWorldMainController::BackButtonCallback);
}

void UIWorldMainController::OnOpenWindow(const UIWindowData& data) {
    windowData = data.Get<Data>();
    // Hidden first, so that only what is announced now appears. After a login nothing is announced
    // here.
    Buttons->HideAnnounced();
    if (!windowData.FromLogin) HomeStages::AnnounceWhatWaits();
    // Done at once, or the buttons and lives would show old values for up to a second.
    RefreshEverySecond();
    SwitchMode(DecoUIStatus::Normal);
    HomeHooks::Instance().Opened();
    // Comes last, because the press may open another window over this one, which must be complete
    // by then.
    PressPlayIfAsked();
}

// A new day may have begun meanwhile.
void UIWorldMainController::AppPaused(bool paused) {
    if (!paused && IsWindowOpened()) HomeStages::AnnounceWhatWaits();
}

void UIWorldMainController::OnCloseWindow(bool) { HomeHooks::Instance().Closed(); }

void UIWorldMainController::FixedFrame() {
    float seconds = FixedStep;
    // The counter starts again from 0 and drops what was over. With steps of 0.125 seconds, the
    // third makes 0.375, the check runs, and the extra 0.075 is lost.
    if ((nodeVisibleCheckTick += seconds) >= NodeVisibleCheckSeconds) {
        nodeVisibleCheckTick = 0;
        updateNodeVisibleCheck();
    }
    if ((tick += seconds) >= ButtonRefreshSeconds) {
        tick = 0;
        RefreshEverySecond();
    }
    GuardNumberAnimation(seconds);
}

void UIWorldMainController::RefreshEverySecond() {
    RefreshButtons();
    videoButton->RefreshVideoButtonState();
    view.lives->Get<LifeNumber>()->UpdateEnergyTime();
}

void UIWorldMainController::RefreshButtons() {
    Buttons->Refresh();
    view.newKeys->SetActive(HomeButtons::CanOpen(HomeButton::Map));
}

// It stays shown beneath the windows in which the language is chosen.
void UIWorldMainController::OnLanguageChanged() {
    for (Ref<LocalizeTextMeshUi> label : node->AllBelow<LocalizeTextMeshUi>()) label->Localize();
    for (Ref<ResBar> bar : node->AllBelow<ResBar>()) bar->UpdateTopResource();  // each language groups digits its way
}

// --- modes -----------------------------------------------------------------------------------------------------------

void UIWorldMainController::OnUIStatusChanged(const DecoUIEvent& e) {
    // Beneath another window the mode stays as it is, unless a window has stepped aside. In that
    // case the change is wanted although this one is paused.
    if (tempCachedUI || !Pausing) SwitchMode(e.status);
}

void UIWorldMainController::SwitchMode(DecoUIStatus to) {
    // Both must match. After a flight status differs from shownStatus, and the call has to go on
    // even if the screen already looks right.
    if (to == status && to == shownStatus) return;
    // A flight changes the mode without a word to the screen, which may so still owe the way from the one before.
    DecoUIStatus from = AnimationBetween(status, to) ? status : shownStatus;
    bool isShownAlready = to == shownStatus;
    // Set before the events go out, so a listener that asks for this same mode again is turned
    // back at the top.
    status = shownStatus = to;
    // When a flight ends in the mode it started from, no animation is played, but the events and
    // buttons below are still brought up to date.
    if (!isShownAlready) playSwithAnimation(from, to);

    EventDispatcher& bus = EventDispatcher::Instance();
    if (to == DecoUIStatus::Hide || to == DecoUIStatus::Normal) {
        // Coming from a snap, the node stays selected.
        if (from != DecoUIStatus::Snap) bus.DispatchEvent(EventEnum::UNSELECT_NODE);
        ShowEventCoinBars({});
    } else if (to == DecoUIStatus::Decoration) {
        bus.DispatchEvent(EventEnum::REMOVE_BUILDING_INFO);
    }
    bus.DispatchEvent(ShowBubbleEvent(to == DecoUIStatus::Normal));
    view.keys->Get<KeyNum>()->CanShow();
    RefreshButtons();
}

void UIWorldMainController::playSwithAnimation(DecoUIStatus from, DecoUIStatus to) {
    // By now the mode has changed already, so a missing animation is logged but doesn't hold up
    // the switch.
    if (const char* state = AnimationBetween(from, to)) return view.animator->Play(state);
    if (from == DecoUIStatus::Snap && to == DecoUIStatus::Hide) return;  // both look alike
    DebugUtil::LogError("SwitchMode failed not animation from[{0} to [{1}]]", NameOf(from), NameOf(to));
}

void UIWorldMainController::OnPause(Ref<UIWindow> fromWindow) {
    DebugUtil::Log("UIWorldMain OnPause from:{0}", fromWindow->Type().name);
    SwitchMode(DecoUIStatus::Hide);
}

void UIWorldMainController::OnResume() {
    DebugUtil::Log("UIWorldMain OnResume");
    SwitchMode(DecoUIStatus::Normal);
    // SwitchMode returns early when the mode is Normal already, so the buttons are refreshed here
    // in any case.
    RefreshButtons();
    PopupManager::Instance().FinishCurrentStage(false);
}

void UIWorldMainController::OnSnap(Ref<UIWindow> fromWindow) {
    // Keeps the kind of window and not the window itself, which may be gone when the snap ends.
    pushSource = &fromWindow->Type();
    SwitchMode(DecoUIStatus::Snap);
}

void UIWorldMainController::OnRestoreSnap() {
    // Only the notice about lacking crystals leads back to decorating. After other windows the
    // mode stays at Snap. The exchange forgets the source, so one snap is restored once.
    if (std::exchange(pushSource, nullptr) == &NoticeLackOfCrystalController::componentType)
        SwitchMode(DecoUIStatus::Decoration);
}

// --- the window that has stepped aside -------------------------------------------------------------------------------

void UIWorldMainController::PushCacheUI(Ref<Component> window) {
    tempCachedUI = window;
    if (window) As<ITempCacheUI>(window.Get())->HideTemp();
    // During a flight status names the flight, which is no mode to return to, so the one on the
    // screen is kept.
    tempCachedStatus = IsFlying() ? shownStatus : status;
}

void UIWorldMainController::popTempCahcedUI() {
    // Must come before tempCachedUI is emptied: while this window is paused, OnUIStatusChanged
    // lets the change through only because a cached window is there.
    OnUIStatusChanged(DecoUIEvent(tempCachedStatus));
    if (Ref<Component> window = std::exchange(tempCachedUI, nullptr)) As<ITempCacheUI>(window.Get())->ReShow();
}

void UIWorldMainController::clearTempCachedUI() {
    // Closes the window for good and leaves the mode alone. The member is emptied first, so a call
    // that comes back during Close finds nothing to close again.
    if (Ref<Component> window = std::exchange(tempCachedUI, nullptr)) As<ITempCacheUI>(window.Get())->Close();
}

// --- taps and the back key -------------------------------------------------------------------------------------------

bool UIWorldMainController::IsCanClicked() {
    if (IsFlying() || !isAnimatingEnd) return false;
    HideVideoTip();
    return true;
}

void UIWorldMainController::HideVideoTip() { videoButton->HideVideoTip(); }

void UIWorldMainController::EnableTouch(bool enable) { node->GetOrAdd<Group>()->blocksHits = enable; }

Ref<Animator> UIWorldMainController::AttentionAnimator(MainUIAnimationType animationType) const {
    if (animationType == MainUIAnimationType::BeginnerBundle) return Buttons->AnimatorOf(HomeButton::StarterPack);
    if (animationType == MainUIAnimationType::BeginnerHelp) return Buttons->AnimatorOf(HomeButton::BeginnerHelp);
    // The two beginner animations belong to fixed buttons. Whatever else is asked for is looked up
    // among the event buttons.
    return ActivityButtonListController->AnimatorThatWavesFor(animationType);
}

void UIWorldMainController::OnBtnNextLevel() {
    // A refused tap must not finish the guide's step, so this stands before it.
    if (!IsCanClicked()) return;
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::MainPlay);
    auto openLevels = [] { CookingDataUtils::OpenCookingStart(-1); };
    // With all keys of the area collected, the rebuild window comes first and gets the opening of
    // the levels as a callback.
    if (ClientMgr::Instance().IsCollectedCurrentAreaKeys()) return RebuildController::Open(openLevels, {});
    openLevels();
}

void UIWorldMainController::PressPlayIfAsked() {
    ClientMgr& client = ClientMgr::Instance();
    // Both wishes are used up by reading them, so the next opening doesn't repeat them. StartMapId
    // 0 presses play, while 3 is cleared without a press. If AutoOpenCookingStart was false,
    // StartMapId isn't touched.
    if (std::exchange(client.AutoOpenCookingStart, false) && std::exchange(client.StartMapId, 0) < 1) OnBtnNextLevel();
}

void UIWorldMainController::BackButtonCallback() {
    // The order counts, since Back already acts: the progress choice and the tutorial swallow the
    // key before it can close a window.
    if (ChooseProgressController::IsOpenWindow() || DoesTutorialHoldPlayer() || UIManager::Instance().Back()) return;
    // While touch is off, a reward flies or a window is on its way back.
    if (!TouchLock::IsHeld() && !view.buildGroup->Get<DecoPicker>()->Back()) CookingDataUtils::OpenQuitGame({});
}

// --- the way back to the next building site --------------------------------------------------------------------------

void UIWorldMainController::onBackToCurrentArea() {
    if (Ref world = DecoManager::Current()->CurrentWorld) world->LookAtSuggestNode(true);
}

void UIWorldMainController::updateNodeVisibleCheck() {
    const auto& suggested = DecoWorld::SuggestNode();
    bool isInSight = std::ranges::any_of(suggested, [](const auto& site) { return site->BubbleVisible(); });
    // With no suggested site there is nowhere to go, so the empty list needs its own check, as
    // nothing is in sight then either. With two sites, one in view is enough to hide the button.
    view.cameraButton.node->SetActive(!suggested.empty() && !isInSight);
}

void UIWorldMainController::onFocusOnSuggestNode() {
    // The camera is left alone while the window for a new area is open.
    if (!UIManager::GetOpenedWindow<UIWorldNewAreaUnlockController>()) onBackToCurrentArea();
}

}  // namespace home
