// What the second game asks of the game that plays its levels, and what it hands that one's state.
#pragma once

#include "game/core/hook.h"
#include "game/framework/fsm_state.h"

namespace second_game {

struct TessartFsmParam : FsmParam {
    explicit TessartFsmParam(int levelId = 1) : LevelId(levelId) {}
    int LevelId;
};

namespace PuzzleHooks {

// "D", "H" for a hard level, "S" for a super hard one.
inline Hook<Text(int level)> Theme;
inline Hook<int(int level)> DifficultyMark;
// What analytics call a booster; of any other item, its id.
inline Hook<Text(int itemId)> ItemName;
// None for an item that is no booster.
inline Hook<Ref<Sprite>(int itemId)> BoosterIcon;
// Reports a level that an earlier run has left while it was played, and takes a life for it.
inline Hook<void()> ChargeAbandonedLevelOnce;

}  // namespace PuzzleHooks

}  // namespace second_game
