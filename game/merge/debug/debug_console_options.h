// What a developer can read and set of the groups by which the merge game tunes its tasks and ads. The player's own
// group, sub group and highest payment are plain fields of MergeHome().
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace merge::KD4 {

class DebugConsoleOptions {
public:
    static constexpr const char* Dynamic = "关卡动态控制";

    static int PlatformGroup();
    // Whether he is in the US.
    static bool Country();
    static void SetCountry(bool isUs);
    static bool IsIos();
    static void SetIsIos(bool isIos);

    static Text DifficultyInfo();
    static Text ProductInfo();

    // Cards tell more. Never in a release.
    static bool DebugModule();
    static void SetDebugModule(bool on);
};

}  // namespace merge::KD4
