// The merge player's level, and what it and his tasks unlock. Experience is a total that a new level doesn't spend.
// Without a table of levels he is at the top.
#pragma once

#include "game/merge/tables/merge_rows.h"

namespace merge {

class ExperenceModel {
public:
    static int GetLevel();
    static void SetLevel(int level);
    static int GetExp();
    // No level follows by itself.
    static void AddExp(int exp);

    static bool IsMaxLevel();
    static const MergeLevel* GetCurrentLevelConfig();
    // What completes this level; -1 at the top.
    static int GetCurrentLevelTotalExp();
    static float GetPercentExp() { return float(GetExp()) / float(GetCurrentLevelTotalExp()); }
    static bool IsCanLevelUp();
    // One level, and as many as he has earned.
    static void LevelUp();
    static void AutoLevelUp();
};

class UnlockManager {
public:
    // clang-format off
    enum class MergeUnlockType {
        GameStore, BubbleOpen, Bag, CustomerGift, Balloon, ItemSell, DailyTask, TaskList, LikeUs, RateUs, OrderTask,
        GiftBagLink
    };
    // clang-format on

    // Store and bag wait for the task of that id, daily tasks and orders for so many tasks, all else for that level.
    static int GetUnlockParam(MergeUnlockType type);
    static bool IsOpen(MergeUnlockType type);
};

}  // namespace merge
