/*
 * Keeps two outfits apart: cacheParts, which is what the figure shows, and the role's own record.
 * A change of parts goes to cacheParts first, and to the record only with sync or once the item is
 * owned. Writing worn parts or colours to the record raises opVersion, by which the model sees
 * that there is something to save.
 */
#include "game/avatar/dress/dress_ui_doll.h"

#include <algorithm>

#include "game/avatar/dress/dress_reports.h"
#include "game/core/debug_util.h"

namespace avatar {

// Keeps the entries whose type held another part before, or none: {1:10, 2:20} against {1:10,
// 2:21, 3:30} leaves {2:20}. The missing type 3 goes unnoticed, so SetUsePart asks in both
// directions.
static PartsMap PartsThatAreNew(PartsMap now, const PartsMap& before) {
    now.RemoveIf([&](const auto& part) { return before.Get(part.key, -1) == part.value; });
    return now;
}

// cacheParts must stay declared before baseParts, which is copied from it.
DressUIDoll::DressUIDoll(Ref<Role> role)
    : role(role), cacheParts(role->GetPartsData()), baseParts(cacheParts), cacheUsedSuit(role->GetUsedSuit()) {}

bool DressUIDoll::OwnedParts(const List<int>& partIds) const {
    return std::ranges::all_of(partIds, [&](int partId) {
        return std::ranges::any_of(role->GetOwnedAllParts(),
                                   [&](const auto& owned) { return owned.value.Parts.Contains(partId); });
    });
}

static bool Wears(const PartsMap& worn, int partId) {
    return std::ranges::any_of(worn, [&](const auto& part) { return part.value == partId; });
}

bool DressUIDoll::IsUsePart(int partId) const { return Wears(cacheParts, partId); }

bool DressUIDoll::IsKeptSuit(int suitId) const {
    return suitId == role->GetUsedSuit() && CheckSuiteIntegrity(suitId, role->GetPartsData());
}

bool DressUIDoll::CheckSuiteIntegrity(int suitId, const PartsMap& worn) const {
    const TableSetConfig* suit = DollConfigManager::Instance().GetSuitConfig(role->gender(), suitId);
    // Further parts may be worn besides; only a missing one breaks the suit.
    return suit && std::ranges::all_of(suit->element, [&](int partId) { return Wears(worn, partId); });
}

// --- putting on ------------------------------------------------------------------------------------------------------

SlotList DressUIDoll::SetUsePart(int type, int partId, bool sync) {
    PartsMap before = std::exchange(cacheParts, role->WithPartPutOn(cacheParts, type, partId));
    if (sync) SaveUsePart(type, partId);
    SlotList slots;
    for (const auto& [newType, newId] : PartsThatAreNew(cacheParts, before))
        Role::GenPartEliminateInfo(newId, slots, false);
    for (const auto& [oldType, oldId] : PartsThatAreNew(before, cacheParts))
        Role::GenPartEliminateInfo(oldId, slots, true);
    return slots;
}

// The record obeys the rules by what it has on itself, which is not what is being tried on.
void DressUIDoll::SaveUsePart(int type, int partId) {
    ++opVersion;
    // Both are copies, so demounting from the role doesn't disturb the loop over the old types.
    PartsMap before = role->GetPartsData(), now = role->WithPartPutOn(before, type, partId);
    for (int wornType : before.Keys())
        if (!now.contains(wornType)) role->DemountPart(wornType);
    role->SetPartsData(now);
}

void DressUIDoll::SetUseSuit(int suitId, const PartsMap& parts, bool sync) {
    if (parts.empty() || suitId <= 0) return DebugUtil::LogError("SetUseSuit, suit id:{0}, sub parts null", suitId);
    cacheUsedSuit = suitId;
    cacheParts = parts;
    if (!sync) return;
    ++opVersion;
    role->SetUsedSuit(suitId);
    // Cleared first, so nothing of the former outfit can remain beside the suit.
    role->ClearPartsData();
    role->SetPartsData(parts);
}

void DressUIDoll::UpdateColor(int type, int colourId) {
    // Colours have no trial: the role gets them at once, along with the parts it is showing.
    ++opVersion;
    role->SetColor(type, colourId, &cacheParts);
}

// --- owning ----------------------------------------------------------------------------------------------------------

void DressUIDoll::SetOwnedPart(int type, int partId) {
    role->SetOwnedPart(type, partId);
    // Owning something that isn't on the figure leaves the worn record alone.
    if (cacheParts.Get(type) == partId) SaveUsePart(type, partId);
}

void DressUIDoll::SetOwnedSuit(int suitId, const PartsMap& parts) {
    for (const auto& [type, partId] : parts) SetOwnedPart(type, partId);
    role->SetOwnedSuit(suitId);
    if (suitId == cacheUsedSuit) role->SetUsedSuit(suitId);
}

void DressUIDoll::ResetDoll() {
    role->UpdateDoll(role->GetPartsData());
    // Compares with the opening outfit, so trying a part on and going back reports nothing.
    if (PartsMap changes = PartsThatAreNew(cacheParts, baseParts); !changes.empty()) ReportDressChanged(changes);
}

}  // namespace avatar
