// One level of the level list: its sub-levels, one star each, and what the save makes of them. It is refreshed only by
// its world, and is replaced whenever the home is entered: keep it as a Ref.
#pragma once

#include "engine/scene/object.h"
#include "game/config/cooking/level_rows.h"

namespace progress {

ENUM(RoundState, Locked, NextUnlock, Unlock)
// KeyBox is the first level of the round that keys open next. Reunlock is a finished one that is offered again.
ENUM(LevelState, Hide, Locked, KeyBox, Normal, Star1, Star2, Star3, Reunlock)
// Normal: its key is still to be won.
ENUM(KeyState, Hide, Normal, Get)

class LevelModel : public Object {
public:
    LevelModel(List<const CopyConfig*> subLevels, int idx, int startId, RoundState roundState);
    // The entry without rows that leads to the next world, at the end of the list.
    explicit LevelModel(int nextWorldId) : NextWorldId(nextWorldId) {}

    const CopyConfig* StaticData = nullptr;  // what it presents: the sub-level to play next, or the last
    List<const CopyConfig*> SubLevels;       // three; one in event restaurants and challenges
    progress::LevelState LevelState = progress::LevelState::Hide;
    progress::KeyState KeyState = progress::KeyState::Hide;
    int FirstLevelIdInThisRound = 0;
    int FirstLevelId = 0;
    int Idx = 0;         // its place in the world, from 1
    int KeyLevelId = 0;  // the first sub-level that gives keys, or 0
    int NextWorldId = -1;
    bool IsKeyLevel = false;

    // Of what it presents.
    int LevelId() const { return StaticData->LevelId; }
    int MapId() const { return FirstLevelId / 1000; }
    // The first one, where it has no such.
    const CopyConfig& GetSublevelConfig(int idx) const { return *SubLevels[idx < SubLevels.size() ? idx : 0]; }
    // Whether that is one of its sub-levels.
    bool IsTargetLevelModel(int targetLevelId) const;
    bool HasStarsLeft() const {
        return LevelState >= progress::LevelState::Normal && LevelState < progress::LevelState::Star3;
    }
    // Those without a result, up to the one with the key; none once the key is won.
    List<const CopyConfig*> SubLevelsLeftToKey() const;

    // Those of its round in the current world.
    int KeysCost() const;
    int AllKeysRecord() const;

    void UpdateFromStorage(RoundState roundState);

private:
    void Present(int subLevel, progress::LevelState state, progress::KeyState key);
    void UpdateInOpenRound();
};

}  // namespace progress
