// What the role wears while a shop is open. That may run ahead of its record: with `sync` a change is written down,
// without it the part is only tried on.
#pragma once

#include "game/avatar/role/role.h"

namespace avatar {

class DressUIDoll {
public:
    explicit DressUIDoll(Ref<Role> role);

    const PartsMap& Worn() const { return cacheParts; }
    int GetCacheSuit() const { return cacheUsedSuit; }
    bool OwnedParts(const List<int>& partIds) const;
    bool IsUsePart(int partId) const;
    // It counts as worn while none of its parts is missing.
    bool IsUseSuit(int suitId) const { return suitId == cacheUsedSuit && CheckSuiteIntegrity(suitId, cacheParts); }
    // The same for what is written down.
    bool IsKeptSuit(int suitId) const;
    // Rises with every change that is written down.
    uint64_t opVersion = 1;

    // Also takes off what doesn't go with it, and puts on what is missing then. Answers the cells to redraw.
    SlotList SetUsePart(int type, int partId, bool sync);
    void SetUseSuit(int suitId, const PartsMap& parts, bool sync);
    // What is being tried on is then worn for good.
    void SetOwnedPart(int type, int partId);
    void SetOwnedSuit(int suitId, const PartsMap& parts);

    void UpdateDoll() { role->UpdateDoll(cacheParts); }
    void UpdatePart(const SlotList& slots) { role->UpdatePart(slots, cacheParts); }
    void UpdateColor(int type, int colourId);
    // At the end: the role looks as its record says, and analytics hear what it wore last.
    void ResetDoll();

private:
    bool CheckSuiteIntegrity(int suitId, const PartsMap& worn) const;
    void SaveUsePart(int type, int partId);

    Ref<Role> role;
    PartsMap cacheParts, baseParts;  // now, and when the shop opened
    int cacheUsedSuit;
};

}  // namespace avatar
