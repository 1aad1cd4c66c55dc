// The numbers and names that the parts of a level share.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace cooking {

struct GameCommonConst {
    static constexpr int C_SeatCount = 4;
    static constexpr int C_EntranceCount = 2;
    static constexpr int C_MaxCustomerCount = 4;  // in the restaurant at once
    static constexpr int C_MaxUpgradeLevel = 2;
    static constexpr int C_MaxPhase = 3;
    static constexpr int C_MaxComboUICount = 5;
    static constexpr int C_GameWinParticalSystemCount = 4;

    static constexpr float C_TipRatio = 0.2f;  // of the order's price, at full patience
    static constexpr int C_AddCustomerCountOnce = 3;
    static constexpr int VideoBoostsToOne = 3;             // a video gives a third of the customers or seconds
    static constexpr int C_MaxSecondChanceBoostTime = 99;  // continue offers in one play
    static constexpr int C_UseSecondChanceVideoLimit = 2;
    static constexpr int C_ShowCloseCustomerCount = 1;

    // Seconds.
    static constexpr float C_ClickDeltaTimeDuration = 0.4f;  // between the taps of a double tap
    static constexpr float C_CustomerHappyDuration = 2;
    static constexpr int C_ShowCloseTime = 3;

    static constexpr TextView C_DoScaleTag = "DoScale";  // nodes that bounce when their station is tapped
    static constexpr TextView C_ResetAnimTag = "ResetAnim";
};

struct EmotionConst {
    static constexpr TextView C_Angry = "angry";
    static constexpr TextView C_Upset = "upset";
    static constexpr TextView C_Normal = "normal";
    static constexpr TextView C_Happy = "happy";
};

// The clips of a customer's figure.
struct AvatarActionConst {
    static constexpr TextView C_Stand = "stand";
    static constexpr TextView C_Angry = "angry";
    static constexpr TextView C_Upset = "upset";
    static constexpr TextView C_Happy = "happy";
    static constexpr TextView C_Walk = "walk";
    static constexpr TextView C_HappyWalk = "walk_happy";
    static constexpr TextView C_AngryWalk = "walk_angry";
    static constexpr TextView C_Appear = "appear";
    static constexpr TextView C_HappyDisappear = "happy_disappear";
    static constexpr TextView C_AngryDisppear = "angry_disappear";
};

// Milliseconds.
struct TimeoutConst {
    static constexpr int C_GiveFoodTime = 200;
    static constexpr int C_GatherTime = 200;
    static constexpr int C_FoodFlyTime = 500;
};

}  // namespace cooking
