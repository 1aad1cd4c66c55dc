// A level at its end, with live events that are closed until a test opens them.
#pragma once

#include <gmock/gmock.h>

#include "game/ads/ad_logic_manager.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"
#include "tests/cooking/screens/screen_game.h"
#include "tests/cooking/screens/window_game.h"
#include "tests/support/videos.h"

namespace cooking {

class ResultGame : public WindowGame {
public:
    static constexpr int ChallengeId = 1901;
    static constexpr const char* Next = "LevelWinUI/Button/UpgradeButton";
    static constexpr const char* WinVideo = "LevelWinUI/Button/RetryButton";
    static constexpr const char* Refuse = "Moreguest/Title/close";
    static constexpr const char* Retry = "LevelFailedUI/Button/RetryButton";

    // For ChallengeId it is a challenge of restaurant 1: two plays a day, 7 gacha coins and 30 of 50 and 100
    // experience.
    explicit ResultGame(const LevelPlan& plan);

    FakeLevelEvents events;

    void Win() { End(Result().NeedScore); }
    void LoseForGood();
    // What the home was told. It is taken on the way there.
    FsmParamDecoration RunHomeAndHear();
};

}  // namespace cooking
