// A player at home who has had today's presents, and the few things that tests of the home screen do all the time.
#pragma once

#include <gmock/gmock.h>

#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "game/home/daily/local_day.h"
#include "game/home/ui_world_main_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "tests/support/home_game.h"
#include "tests/support/seen_offers.h"

namespace home {

inline const Text Windows = "Main/UI/Canvas/Root/";
inline const Text HomePath = Windows + "UIWorldMain(Clone)/";
inline const Text BarsPath = HomePath + "UIWorldMainTopGroupStateMain/";
inline const Text YesPath = Windows + "Notice(Clone)/notice/ButtonObject/RetryButton";  // to a question
inline const Text PlayPath = HomePath + "MainGroup/NextLevelButton/NextLevelButton";

inline void HaveNoWelcomeWeek() {
    HaveSeenOffers();
    GetStorage<StorageGlobal>().BeginnerSignIn.IsOpened = false;
}

inline void HaveNoPresentsDue() {
    HaveNoWelcomeWeek();
    GetStorage<StorageGlobal>().DailyBonus.LastClaimDailyBonusDay = LocalDay();
}

template <class Window>
bool IsUp() {
    Ref<Window> window = UIManager::GetOpenedWindow<Window>();
    return window && window->IsWindowOpened();
}

inline Ref<UIWorldMainController> Home() { return UIWorldMainController::Opened(); }
inline bool IsShownAtHome(TextView path) { return Home()->node->Find(path)->IsActiveInHierarchy(); }

struct AtHome : HomeGame {
    explicit AtHome(HomePlan plan = {}) : HomeGame(Quiet(plan)) { Run(1); }

    void Restart() override {
        HomeGame::Restart();
        Run(1);
    }
    // A tap, and the time for a window to come or go.
    void Press(TextView path) {
        Tap(path);
        Run(0.5f);
    }
    void Back() {
        PressBack();
        Run(0.5f);
    }
    // The game is closed, and opened so many hours later.
    void ComeBackAfter(double hours) {
        clock.utcMs += int64_t(hours * 3'600'000);
        Restart();
    }
    Text BarText(TextView bar) { return TextOf(BarsPath + bar + "/BgImage/__NumberText"); }
    // The buttons are there, and a finger reaches them.
    bool TakesTaps() {
        Scratch<Ref<Node>> hits = HitsAt(PixelOf(PlayPath));
        return Home()->Status() == DecoUIStatus::Normal && Home()->IsCanClicked() && !hits.empty() &&
               hits[0]->IsBelow(Home()->PlayButton()->node) && IsTouchOn(*hits[0]);
    }

private:
    static HomePlan Quiet(HomePlan plan) {
        if (!plan.before) plan.before = HaveNoPresentsDue;
        return plan;
    }
};

}  // namespace home
