// What the save tells those who report on it, and asks of them.
#pragma once

#include "engine/base/list.h"
#include "game/core/hook.h"

namespace save {

struct StorageCommon;

// With the numbers that analytics know them by.
enum class SaveStep {
    NativeVersionChanged = 22,
    ProfileConflict,
    ProfileConflictResolved,
    ProfileCreateStart,
    ProfileCreateSuccess,
    ProfileCreateFailure,
    ProfileGetStart,
    ProfileGetSucess,
    ProfileGetFailure,
    ProfileReplaced,
};

namespace SaveNews {

inline Hook<void(SaveStep, const List<Text>& details)> StepTaken;
// The server has no profile of this player yet.
inline Hook<void()> SignedUp;
// Fills in what has become known of where the player came from.
inline Hook<void(StorageCommon&)> RefreshAttribution;

}  // namespace SaveNews

}  // namespace save
