/*
 * Runs the lobby's main page: the Play button with its level number and theme colour, the two
 * columns of side buttons, the sign-in entry, the offers, and the hand that points at Play when
 * the player idles. MainTab creates and binds these when it is created, and most entries are shown
 * or hidden by what their models say at that moment. Opening refreshes the level and listens for
 * the removal of ads. Tick then drives the columns in each frame, and the hand only while the page
 * is on.
 */
#include "game/second_game/lobby/main_tab.h"

#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/core/debug_util.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/framework/launch_profiler.h"
#include "game/second_game/guidance/brenvik_guide.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/offers/remove_ad_model.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/second_game/services/brenvik_bi.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/brenvik_view.h"
#include "game/second_game/windows/remove_ad_window.h"
#include "game/second_game/windows/sign_in.h"

namespace second_game {

// --- Play ------------------------------------------------------------------------------------------------------------

void LobbyLandscapeLayout::RefreshPlayButton(Ref<Node> play, int level) {
    // Without a LevelNum child, or without the button itself, nothing is changed, not even the
    // colour.
    Ref<Node> number = play ? play->Find("LevelNum") : nullptr;
    if (!number) return;
    Text theme = PuzzleHooks::Theme(level);
    // Theme H gives tomato and S gives grape; whatever else the hook returns gives leaf.
    Tone tone = theme == "H" ? tones::Tomato : theme == "S" ? tones::Grape : tones::Leaf;
    if (Ref<Node> face = play->Find("BG")) face->Get<Surface>()->tone = tone;
    // Only labels that already have an "on" tone get the new one, so that they match the button's
    // face. The others stay without.
    for (Ref<Label> label : play->AllBelow<Label>(true))
        if (*label->on) label->on = std::optional(tone);
    number->Get<Label>()->text = ToText(level);
}

void MainGameBtnView::OnCreate() {
    UIElement::OnCreate();
    if (Ref<Button> button = node->Get<Button>()) button->clicked.Add(this, &MainGameBtnView::OnClick);
}

void MainGameBtnView::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    RefreshBtn();
}

void MainGameBtnView::RefreshBtn() { LobbyLandscapeLayout::RefreshPlayButton(node, BrenvikEnv::GetCurrentMainLevel()); }

void MainGameBtnView::OnClick() {
    BrenvikView::PlayCommonButtonSound();
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    // The hook is looked up at each click, so it may be injected after the button was created.
    if (!bridge.EnterLevel) return DebugUtil::LogError("[Brenvik] 进关卡的出口没注入，主界面点不动");
    bridge.EnterLevel();
    RefreshBtn();
}

// --- the sign-in -----------------------------------------------------------------------------------------------------

void SignInEntryView::OnCreate() {
    UIElement::OnCreate();
    BindButtonEvent("", [] { BrenvikSignInController::Open(); });
    // Exactly one of the two icons shows. The choice is made at creation and isn't repeated by the
    // timer.
    BindItem("DealsIcon")->SetActive(SevenSignModel::IsFirstWeek());
    BindItem("Icon")->SetActive(!SevenSignModel::IsFirstWeek());
    Brenvik::EventDispatcher<GameEvent::SignRewardEvent>::AddListener({this, &SignInEntryView::OnSignRewardBack});
    RefreshTimeShow();
}

void SignInEntryView::OnClose() {
    Brenvik::EventDispatcher<GameEvent::SignRewardEvent>::RemoveListener({this, &SignInEntryView::OnSignRewardBack});
    signTimer.Kill();
    UIElement::OnClose();
}

// Shows either the claim button or the countdown. While today's reward is claimed it calls itself
// again every second through signTimer; once IsTodayClaimed turns false, the next run brings the
// claim button back and the chain ends.
void SignInEntryView::RefreshTimeShow() {
    bool isClaimed = SevenSignModel::IsTodayClaimed();
    BindItem("ClaimButton")->SetActive(!isClaimed);
    BindItem("TipsBG")->SetActive(isClaimed);
    // Any waiting run is cancelled first. Otherwise a call from outside the timer would start a
    // second chain beside the first.
    signTimer.Kill();
    if (!isClaimed) return;
    // The time left until the day start the server clock gives: a start at 1000 with the clock at
    // 940 leaves 60.
    int64_t remaining = BrenvikTime::GetServerDayStartTimestamp(false) - BrenvikEnv::GetCurrentTimestamp();
    BindItem<LocalizeTextMeshUi>("TipsBG/TimeText")->SetText(Brenvik::Utils::FormatTimeStampToStr(remaining));
    signTimer = CallAfter(this, 1, &SignInEntryView::RefreshTimeShow).Unscaled();
}

// --- the page --------------------------------------------------------------------------------------------------------

void MainTab::OnCreate() {
    UIElement::OnCreate();
    leftButtons = BindElement<SideButtonsScrollView>("SideBtnGroup/LBtns");
    rightButtons = BindElement<SideButtonsScrollView>("SideBtnGroup/RBtns");
    // Both columns must be bound before this, since each is given the other's content along with
    // its own side.
    leftButtons->BindSideOrderContext(MainButtonSorter::PlaceLeft, rightButtons->Content());
    rightButtons->BindSideOrderContext(MainButtonSorter::PlaceRight, leftButtons->Content());
    LaunchProfiler::Mark("MainTab 两侧按钮栏");
    MainGameBtn = BindElement<MainGameBtnView>("MainGroup/PlayBtn");
    levelFinger = BindItem("MainGroup/PlayBtn/Finger");
    LaunchProfiler::Mark("MainTab 开始按钮（含关卡表）");
    // The member has the same name as its type and hides it here, so the type is written with its
    // namespace.
    NewIceBreakEntryBtn =
        AddElement<second_game::NewIceBreakEntryBtn>(BrenvikResPath::ButtonMovieGiftPack, rightButtons->Content());
    if (NewIceBreakEntryBtn) NewIceBreakEntryBtn->node->SetName("ButtonMovieGiftPack");
    LaunchProfiler::Mark("MainTab 破冰入口");
    SevenSignOnInitialize();
    LaunchProfiler::Mark("MainTab 七日签到");
    AdsOnInitialize();
    LaunchProfiler::Mark("MainTab 餐厅 + 去广告");
}

void MainTab::SevenSignOnInitialize() {
    Ref<Node> entry = BindItem("SideBtnGroup/SignSlot/ButtonSignIn");
    if (!entry) return DebugUtil::LogWarning("[七日签到] 大厅里找不到 ButtonSignIn 节点，入口不显示");
    entry->SetActive(SevenSignModel::IsUnlocked());
    // A locked sign-in entry is hidden and gets no view, so no listener or timer runs for it.
    if (entry->IsActive()) BindElement<SignInEntryView>(entry);
}

void MainTab::AdsOnInitialize() {
    using Offer = Brenvik::RemoveAdModel;
    adsBtn = BindButtonEvent("SideBtnGroup/RBtns/Scroll View/Viewport/Mask/Content/ButtonADS", [] {
        // The row is looked up again at the click, because the offer that was there when the
        // button was shown may be gone by then.
        const Brenvik::Shop* row = Offer::GetShopConfig(true);
        if (!row) return;
        BrenvikRemoveAdController::Open(*row);
        BrenvikBi::SendGameEvent(BrenvikEvent::GameEventNoadPage, "home_click");
    });
    if (!adsBtn) return DebugUtil::LogWarning("[Brenvik去广告] 大厅里找不到 ButtonADS 节点，入口不显示");
    // Needs both the unlock and a row to sell, as a click without a row would open nothing.
    adsBtn->node->SetActive(Offer::IsRemoveAdPopupUnlock() && Offer::GetShopConfig(true));
}

// The button goes as soon as the event arrives, without asking the model again. It may be null
// when the lobby has no such node.
void MainTab::OnRemoveAdsSuccessEvent(const GameEvent::RemoveAdsSuccessEvent&) {
    if (adsBtn) adsBtn->node->SetActive(false);
}

void MainTab::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    RefreshLevelDisplay();
    Brenvik::EventDispatcher<GameEvent::RemoveAdsSuccessEvent>::AddListener({this, &MainTab::OnRemoveAdsSuccessEvent});
}

void MainTab::OnClose() {
    Brenvik::EventDispatcher<GameEvent::RemoveAdsSuccessEvent>::RemoveListener(
        {this, &MainTab::OnRemoveAdsSuccessEvent});
    UIElement::OnClose();
}

void MainTab::RefreshLevelDisplay() {
    // Kept for TickFinger, which compares it in each frame. The button reads the level for itself,
    // so both are brought up to date here together.
    coreGameLevel = BrenvikEnv::GetCurrentMainLevel();
    MainGameBtn->RefreshBtn();
}

void MainTab::Tick() {
    leftButtons->Tick();
    rightButtons->Tick();
    if (IsOn) TickFinger();
}

// On the early levels a hand points at Play when the player has been idle.
void MainTab::TickFinger() {
    constexpr int FirstLevelWithHand = 2;
    // During guidance the hand gives way. ChangeFinger is called only while the hand still shows,
    // so the idle clock restarts once and not in every frame.
    if (BrenvikGuide::Instance().IsGuiding()) {
        if (levelFinger->IsActive()) ChangeFinger(false);
        return;
    }
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    // Both ends count: with a MatchGuideMaxLevel of 5, the hand works on levels 2 to 5.
    if (!global || coreGameLevel < FirstLevelWithHand || coreGameLevel > global->MatchGuideMaxLevel) return;
    // A press anywhere hides the hand and restarts the wait. With a span of 5, a press at 100
    // brings the hand back at 105 if no other press comes between.
    if (Input::Current().Pointer().wentDown) ChangeFinger(false);
    if (BrenvikEnv::GetCurrentTimestamp() - lastClickTs >= global->MatchGuideTimeSpan) ChangeFinger(true);
}

// The clock restarts on showing too, so a hand that is already up is set again once per span
// instead of in every frame.
void MainTab::ChangeFinger(bool show) {
    levelFinger->SetActive(show);
    lastClickTs = BrenvikEnv::GetCurrentTimestamp();
}

}  // namespace second_game
