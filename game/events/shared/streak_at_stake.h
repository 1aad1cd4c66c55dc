// A count of levels won in a row. While a level is played it is here and not in the save, so that a level that is never
// finished loses it too. `stored` is the count in the event's record.
#pragma once

#include "game/save/storage_manager.h"

namespace events {

struct StreakAtStake {
    uint32_t CurrentWinCount = 0;

    template <class Stored>
    uint32_t Count(const Stored& stored) const {
        return CurrentWinCount ? CurrentWinCount : uint32_t(*stored);
    }
    template <class Stored>
    void PutAtStake(Stored& stored) {
        CurrentWinCount = Count(stored);
        stored = 0;
        if (CurrentWinCount) save::StorageManager::Instance().SaveToLocal();
    }
    template <class Stored>
    void Win(Stored& stored) {
        stored = Count(stored) + 1;
        Forget();
    }
    void Forget() { CurrentWinCount = 0; }
};

}  // namespace events
