// The state of the second game's lobby, and the set-up that it shares with the levels' state. Both begin with
//
//     BrenvikHostCanvas::Show();
//     BrenvikHostRuntime::EnsureInit();
//     BrenvikBridgeInstaller::Install();
//     HomeKindMemory::SetCurrent(HomeKind::Brenvik);
#pragma once

#include "game/core/singletons.h"
#include "game/framework/fsm_state.h"

namespace second_game {

class HomePanel;

class BrenvikHostRuntime : public Singleton<BrenvikHostRuntime> {
public:
    // Once in a run: the views get their canvas and their steps, and the settings their first values.
    static void EnsureInit();
    // Asks the server for the ads' and offers' rules of the player's groups, if he is logged in.
    static void RefreshUserGroups();

private:
    void StepViews();
    void OnLanguageChanged();

    bool inited = false;
};

class StateBrenvikHome : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::BrenvikHome; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override;
    void Update(float) override;
    void Exit() override;
    void PlayBgMusic() override { EnsureBackgroundMusic(); }

    static void PlayBackgroundMusic();
    // Leaves it alone if it plays already.
    static void EnsureBackgroundMusic();

private:
    void OpenLobby();
    void OnBackKey();

    Ref<HomePanel> panel;
};

}  // namespace second_game
