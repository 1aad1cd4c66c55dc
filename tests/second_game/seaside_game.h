// The whole game, with a player who can change sides:
//
//     SeasideGame game;
//     game.GoToLobby();
//     game.Tap(SeasideGame::Lobby("TopMain/Root/ShopBtn"));
#pragma once

#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/second_game/views/brenvik_transition.h"
#include "tests/support/home_game.h"

namespace second_game {

// Whatever game stands at home.
template <class Base>
class OnBothSides : public Base {
public:
    using Base::Base;

    static Text Lobby(TextView path) { return Text("CanvasBrenvik/Root/UILobby(Clone)/") + path; }
    static Text Page(TextView path) { return Lobby("ScrollView/Viewport/Root/Main/") + path; }
    static FsmStateType State() { return MyMain::myGame().Fsm.CurrentType(); }

    // By the badge, as a player of that level. Today's popups are over, unless he is to meet them.
    void GoToLobby(int level = 0, bool meetsPopups = false) {
        if (level > 0) BrenvikEnv::SetCurrentMainLevel(level);
        if (!meetsPopups && SevenSignModel::IsUnlocked()) SevenSignModel::NotePopup();
        if (!meetsPopups) BrenvikEnv::Save().IceBreakTodayPopTimes = 99;
        this->Tap(this->Find("Main/UI/Canvas/Root")->FindDescendant("BrenvikEntryButton")->Path());
        FinishSwitch();
    }
    void GoToRestaurants() {
        this->Tap(Page("MainGroup/WdBtn"));
        FinishSwitch();
    }
    void FinishSwitch() {
        for (int frame = 0; frame < 300 && BrenvikTransition::IsShowing(); ++frame) this->Tick();
        this->Run(0.1f);
    }
    // A new start, which goes wherever the launch leads.
    void StartAgain() {
        bool asksServer = launch::LaunchPlan::Instance().AsksServer;
        RunningGame::Restart();
        launch::LaunchPlan::Instance().AsksServer = asksServer;
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
        this->Run(1);
    }
};

using SeasideGame = OnBothSides<HomeGame>;

}  // namespace second_game
