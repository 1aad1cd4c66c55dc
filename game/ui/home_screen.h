// The home screen as the rooms below it know it. The window itself is home::UIWorldMainController.
//
//     if (!HomeScreen::IsCanCliciked()) return;
//     if (Ref home = HomeScreen::Opened()) home->PushCacheUI(this);
//     HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_collect_tip_notOpen");
//
// A feature gets its button there by home_buttons.h, and its turn among the popups by popup_manager.h.
#pragma once

#include "engine/ui/image.h"
#include "game/core/events/home_events.h"
#include "game/core/resource_id.h"
#include "game/ui/ui_window_controller.h"

namespace ui {

// A window that steps aside while the player previews or buys a building, and comes back afterwards.
class ITempCacheUI {
public:
    virtual void HideTemp() = 0;
    virtual void ReShow() = 0;
    virtual void Close() = 0;

protected:
    ~ITempCacheUI() = default;
};

class HomeScreen : public UIWindowController {
public:
    // How the player has come home.
    struct Data {
        bool ClickUpgradeWhenCookingFailed = false;
        int FromCookingLevel = -1;
        bool Success = false, FromLogin = false;

        bool IsLost() const { return !Success && !FromLogin; }
    };
    enum class MainUIAnimationType { BeginnerBundle, BeginnerHelp, SpecialBundle };

    // None unless it is open, also beneath a popup.
    static Ref<HomeScreen> Opened();
    // For buttons outside the window: IsCanClicked, or true while it isn't open.
    static bool IsCanCliciked();
    // That button waves, a moment later.
    static void PlayAnimation(MainUIAnimationType animationType);

    // A line, or its key, that rises and fades. Nothing shows unless the home screen is open, which is also the parent
    // where none is given.
    static void ShowFloatingNoticeAtScreenCenter(const Text& notice, Ref<Node> parent = nullptr);
    static void ShowFloatingNoticeAtTouchPos(const Text& notice, Ref<Node> parent = nullptr);
    static void ShowFloatingNoticeAtPos(const Text& notice, Vec3 worldPos, Ref<Node> parent = nullptr);

    UIWindowType WindowType() const override { return UIWindowType::FullScreen; }
    DecoUIStatus Status() const { return status; }
    // Rewards are on their way to or from its bars.
    bool IsFlying() const { return status == DecoUIStatus::CurrencyFlyTo || status == DecoUIStatus::CurrencyFlyFrom; }
    const Data& WindowData() const { return windowData; }

    // False while rewards fly or a bar counts. Otherwise the tip of the video button goes.
    virtual bool IsCanClicked() = 0;
    virtual void HideVideoTip() = 0;
    virtual void EnableTouch(bool enable) = 0;
    // Changes the mode within the call; raising the event does so a frame later.
    virtual void OnUIStatusChanged(const DecoUIEvent& e) = 0;
    // As if Play were tapped.
    virtual void OnBtnNextLevel() = 0;

    // Hides that component's window, which must be an ITempCacheUI, until the player leaves the picker. Meanwhile the
    // mode may change beneath a popup.
    virtual void PushCacheUI(Ref<Component> tempCachedUI) = 0;

    // Shows what has been granted already.
    virtual void FlyPendingItemListToResBar(const Map<ResourceId, int>& pendingRewardDic) = 0;
    virtual Ref<Button> PlayButton() const = 0;
    virtual Ref<Image> CoinIcon() const = 0;
    virtual Ref<Image> GemIcon() const = 0;
    // Points the player to the red gems, if their guide is running.
    virtual void ShowRedGemGuide() = 0;

protected:
    virtual Ref<Animator> AttentionAnimator(MainUIAnimationType animationType) const = 0;

    DecoUIStatus status = DecoUIStatus::Hide;
    Data windowData;
};

// The moments of the home screen, for features that only listen.
class HomeHooks : public Singleton<HomeHooks> {
public:
    Callbacks<> Shown;        // before it opens: time to ask the server for sales
    Callbacks<> Opened;       // support replies are fetched, atlases warmed; sales and a side game add their buttons
    Callbacks<> Closed;       // those atlases go
    Callbacks<> FlightEnded;  // an event whose claim has flown here opens its window again
    Callbacks<> CountEnded;   // the same once a bar has counted; piggy banks tell of a new level
};

}  // namespace ui
