// The lobby's one page: Play, and the buttons at its sides. Which of them there are is decided when it is made.
#pragma once

#include "engine/motion/tween.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/lobby/side_buttons.h"

namespace second_game {

class NewIceBreakEntryBtn;

struct LobbyLandscapeLayout {
    // Its number, and the colour of its theme.
    static void RefreshPlayButton(Ref<Node> play, int level);
};

class MainGameBtnView : public UIElement {
    COMPONENT(MainGameBtnView)
public:
    void RefreshBtn();

private:
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClick();
};

// It calls for today's present, or counts down to tomorrow's.
class SignInEntryView : public UIElement {
    COMPONENT(SignInEntryView)
    void OnCreate() override;
    void OnClose() override;
    void OnSignRewardBack(const GameEvent::SignRewardEvent&) { RefreshTimeShow(); }
    void RefreshTimeShow();

    Tween signTimer;
};

class MainTab : public UIElement {
    COMPONENT(MainTab)
public:
    bool IsOn = false;
    Ref<MainGameBtnView> MainGameBtn;
    Ref<second_game::NewIceBreakEntryBtn> NewIceBreakEntryBtn;

    void OnSwitchOn() { ChangeFinger(false); }
    // Every frame.
    void Tick();
    void RefreshLevelDisplay();

private:
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClose() override;

    void SevenSignOnInitialize();
    void AdsOnInitialize();
    void OnRemoveAdsSuccessEvent(const GameEvent::RemoveAdsSuccessEvent&);
    void TickFinger();
    void ChangeFinger(bool show);

    Ref<SideButtonsScrollView> leftButtons, rightButtons;
    Ref<Button> adsBtn;
    Ref<Node> levelFinger;
    int coreGameLevel = 0;
    int64_t lastClickTs = 0;
};

}  // namespace second_game
