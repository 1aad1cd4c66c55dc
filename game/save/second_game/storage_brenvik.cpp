/*
 * Changes the second game's save where a plain assignment would not do: counting purchases, noting
 * ids and names without duplicates, and tracking which avatars are unlocked and looked over. The
 * Mark methods for lists share NoteOnce, and the Clear methods undo them for guidances and sign-in
 * days.
 */
#include "game/save/second_game/storage_brenvik.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageBrenvikSetting)
RECORD(StorageBrenvik)

template <class T>
static void NoteOnce(SavedList<T>& list, const T& value) {
    // A repeated mark does not touch the list at all.
    if (!list.Contains(value)) list.Add(value);
}

void StorageBrenvik::CountShopBought(int shopId) { ShopBoughtMap.Set(shopId, ShopBoughtMap.Get(shopId) + 1); }

void StorageBrenvik::MarkPropUnlocked(int propId) { NoteOnce(UnlockedProps, propId); }
void StorageBrenvik::MarkChestClaimed(int themeId) { NoteOnce(ClaimedChestThemeIds, themeId); }
void StorageBrenvik::MarkUnlockShown(int themeId) { NoteOnce(ShownUnlockThemeIds, themeId); }
void StorageBrenvik::MarkSevenSignClaimed(int dayIndex) { NoteOnce(SevenSignClaimedDays, dayIndex); }

void StorageBrenvik::MarkGuidanceCompleted(const Text& handlerName) {
    if (!handlerName.IsEmpty()) NoteOnce(CompletedGuidances, handlerName);
}

bool StorageBrenvik::UnlockAvatar(int id, bool lookedOver) {
    if (UnlockedAvatars.contains(id)) return false;
    // An avatar stored with 0 stays new until MarkAvatarLookedOver turns it into 1.
    UnlockedAvatars.Add(id, lookedOver ? 1 : 0);
    return true;
}

void StorageBrenvik::MarkAvatarLookedOver(int id) {
    // Without this check, Set would add an entry and so unlock the avatar.
    if (UnlockedAvatars.contains(id)) UnlockedAvatars.Set(id, 1);
}

void StorageBrenvik::ClearGuidanceRecord(const Text& handlerName) { CompletedGuidances.Remove(handlerName); }

void StorageBrenvik::ClearGuidanceRecords() {
    if (!CompletedGuidances.empty()) CompletedGuidances.Clear();
}

void StorageBrenvik::ClearSevenSignClaimedDays() {
    if (!SevenSignClaimedDays.empty()) SevenSignClaimedDays.Clear();
}

}  // namespace save
