// A track of levels, each with a free and a golden reward, as its window (track_window.h) asks its model about it.
#pragma once

#include "game/rooms.h"

namespace events {

// Only ever forwards. A level that was reached waits in WillUnlock until the window has shown that. These are saved.
enum class TrackState { Locked, WillUnlock, Unlocked, Claimed };

enum class TrackAnimation { None, TicketUnlock, LevelUnlock };

// These levels have a star in place of a disc.
constexpr bool IsMultiply5(int level) { return level % 5 == 0; }

class RewardTrack {
public:
    // What the window has yet to show, and its word that it has.
    virtual TrackAnimation GetLevelAnimationType() = 0;
    virtual void OnLevelUnlockAnimationEnd() = 0;
    virtual void OnActivedTicketAnimationEnd() = 0;
    virtual bool IsPlayActivedTicketAnimation() = 0;

    // The line along the rows, counted in rows: as it was last shown, and as it is.
    virtual float GetLevelProgressFromVaule() = 0;
    virtual float GetLevelProgressToValue() = 0;
    virtual void SaveLastLevelProgress(float progress) = 0;

    // The row that is about to be unlocked, or else one to claim.
    virtual int GetAutoScrollCellIndex(bool scroll2AnimationCell) = 0;

protected:
    ~RewardTrack() = default;
};

}  // namespace events
