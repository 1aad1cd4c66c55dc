// The home screen: the bars and buttons over the town, and the way into the levels. It shows the buttons, or the picker
// of a building's looks, or nothing while a popup covers it; those are its modes.
//
//     UIWorldMainController::Open({.FromLogin = true});
//     PopupManager::Instance().StartPopupChecking(playedStory, playedAd, true);
//
// Its parts lie in screen/ and picker/. The rooms below know it as ui::HomeScreen.
#pragma once

#include "engine/motion/animator.h"
#include "game/core/events/resource_events.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/home_screen.h"

namespace ui {
class ResBar;
}

namespace home {

class ActivityButtonListController;
class EntryButtons;
class VideoButton;

namespace WorldMainUIAnimationDefine {
constexpr const char* APPEAR = "UIWorldMain_appear";
constexpr const char* DISAPPEAR = "UIWorldMain_disappear";
constexpr const char* EXIT_BUILD = "UIWorldMain_ HouseEnd";
constexpr const char* ENTER_BUILD = "UIWorldMain_HouseStart";
constexpr const char* RESTORE_BUILD_MODE = "UIWorldMain_DecoSingle";
}  // namespace WorldMainUIAnimationDefine

struct WorldMainView : View {
    VIEW(WorldMainView, "Prefabs/UI/UIWorld/UIWorldMain")
    Bound<Animator> animator{this, ""};
    Bound<Node> top{this, "UIWorldMainTopGroupStateMain"};
    Bound<Node> lives{top, "LifeNum"};
    Bound<Node> keys{top, "KeyNum"};
    Bound<Node> coins{top, "HomeCoinNum"};
    Bound<Node> gems{top, "DiamondNum"};
    Bound<Node> redGems{top, "DiamondRedNum"};
    Bound<Node> summerCoins{top, "SummerDayCurrencyNum"};
    Bound<Node> halloweenCoins{top, "HalloweenCurrencyNum"};
    Bound<Node> newKeys{top, "KeyWorld2Num"};
    Bound<Node> flyItemPosition{this, "FlyItemPosition"};
    Bound<Node> eventColumn{this, "LeftGroup/ActivityGroup"};
    Bound<Button> cameraButton{this, "LeftGroup/CameraButtonLayout/CameraButton"};
    Bound<Button> play{this, "MainGroup/NextLevelButton/NextLevelButton"};
    Bound<Node> gachaButton{this, "MainGroup/GachaButton/ButtonBg"};
    Bound<Node> videoButton{this, "RightGroup/FunctionGroup/VideoButton"};
    Bound<Node> buildGroup{this, "WorldBuildGroup"};
};

class UIWorldMainController : public HomeScreen, public IResBarHost {
    COMPONENT(UIWorldMainController)
public:
    static Ref<UIWorldMainController> Open(const Data& data);
    static Ref<UIWorldMainController> Opened();

    Ref<Node> FlyItemPosition;  // where its own flights begin
    Ref<home::ActivityButtonListController> ActivityButtonListController;
    Ref<EntryButtons> Buttons;

    bool IsCanClicked() override;
    void HideVideoTip() override;
    void EnableTouch(bool enable) override;
    void OnBtnNextLevel() override;
    void onBackToCurrentArea();

    // Modes

    void OnUIStatusChanged(const DecoUIEvent& e) override;
    void OnPause(Ref<UIWindow> fromWindow) override;
    void OnResume() override;
    void OnSnap(Ref<UIWindow> fromWindow) override;
    void OnRestoreSnap() override;

    // The window that has stepped aside for the picker

    void PushCacheUI(Ref<Component> window) override;
    bool HasTempCachedUI() const { return bool(tempCachedUI); }
    // Back to the mode in which it stepped aside, and to that window.
    void popTempCahcedUI();
    // Closes it for good.
    void clearTempCachedUI();

    // Bars and flights (screen/world_main_flights.cpp)

    Ref<Button> PlayButton() const override { return view.play; }
    Ref<Image> CoinIcon() const override;
    Ref<Image> GemIcon() const override;
    void ShowRedGemGuide() override;
    // Of the coins of live events, only these have their bars shown.
    void ShowEventCoinBars(const List<ResourceId>& coins);
    void FlyPendingItemListToResBar(const Map<ResourceId, int>& pendingRewardDic) override;

    ResHostUI HostKind() const override { return ResHostUI::MainUI; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }
    void FlyFromBegin() override;
    void FlyToBegin() override { FlyFromBegin(); }
    void FlyEnd() override;
    void OnNumberAnimationEnd() override;

    void Enabled() override;
    void Disabled() override;
    void FixedFrame() override;
    void AppPaused(bool paused) override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    Ref<Animator> AttentionAnimator(MainUIAnimationType animationType) const override;

    void SwitchMode(DecoUIStatus to);
    void playSwithAnimation(DecoUIStatus from, DecoUIStatus to);
    void RefreshButtons();
    void RefreshEverySecond();
    void OnLanguageChanged();
    void PressPlayIfAsked();
    void BackButtonCallback();
    void updateNodeVisibleCheck();
    void onFocusOnSuggestNode();

    void AddBars();
    void OnFlyRewardsEvent(const FlyRewardsEvent& e);
    void StopWaitingUnlessABarCounts();
    void GuardNumberAnimation(float seconds);

    WorldMainView view;
    Ref<VideoButton> videoButton;
    Map<ResourceId, Ref<ResBar>> bars;

    DecoUIStatus shownStatus = DecoUIStatus::Hide;  // what was last animated to; flights change `status` alone
    const ComponentType* pushSource = nullptr;      // the window that has put it into Snap
    Ref<Component> tempCachedUI;
    DecoUIStatus tempCachedStatus = DecoUIStatus::Hide;

    bool isAnimatingEnd = true;
    int flightsInTheAir = 0;
    float tick = 0, nodeVisibleCheckTick = 0, animatingEndTick = 0;
};

}  // namespace home
