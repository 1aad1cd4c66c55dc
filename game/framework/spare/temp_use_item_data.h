// Counts items that are set aside for a while. Nothing of it is saved.
#pragma once

#include <algorithm>

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace framework {

class TempUseItemData : public Singleton<TempUseItemData> {
public:
    int GetCount(int itemId) const { return counts.Get(itemId); }
    // Both answer the new count, which removing never takes below 0.
    int AddCount(int itemId, int useCount) { return counts[itemId] += useCount; }
    int RemoveCount(int itemId, int useCount) {
        int* count = counts.Find(itemId);
        return count ? *count = std::max(*count - useCount, 0) : 0;
    }
    void ClearCount(int itemId) { counts.erase(itemId); }
    void Reset() { counts.clear(); }

private:
    Map<int, int> counts;
};

}  // namespace framework
