/*
 * Keeps upgrade levels and timers in the player's save and completes the timers that have run out.
 * A level is written both to the shop's record and to the kitchen's, and read back here from the
 * shop's. Frame's regular check and a call of GetUpgradeState both complete timers through
 * CompleteIfDue, but only the former raises FCUpgradeEvent. For the popups, one method lists what
 * is finished and unseen, and another marks it as seen.
 */
#include "game/progress/upgrades/fc_upgrade_manager.h"

#include "engine/scene/engine.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/core/events/progress_events.h"
#include "game/net/api_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr float UpgradeCheckSeconds = 1;

// Null when the restaurant or the item has no record yet. Code that only reads uses this, as
// UpgradeRecord would add one.
static StorageCookUpgradeShopItem* FindUpgradeRecord(int mapId, int itemId) {
    StorageCookUpgradeShop* shop = GetStorage<StorageCook>().UpgradeShop.Find(mapId);
    return shop ? shop->Items.Find(itemId) : nullptr;
}

static StorageCookUpgradeShopItem& UpgradeRecord(int mapId, int itemId) {
    StorageCookUpgradeShopItem& item = GetStorage<StorageCook>().UpgradeShop.GetOrAdd(mapId).Items.GetOrAdd(itemId);
    item.MapId = mapId;
    item.UpgradeId = itemId;
    return item;
}

// --- levels ----------------------------------------------------------------------------------------------------------

int FCUpgradeManager::GetUpgradeItemLevel(int mapId, int itemId) const {
    const StorageCookUpgradeShopItem* item = FindUpgradeRecord(mapId, itemId);
    return item ? int{item->Level} : 0;
}

void FCUpgradeManager::SetUpgradeItemLevel(int mapId, int itemId, int level) {
    UpgradeRecord(mapId, itemId).Level = level;
    StorageCookUpgradeData& kitchen = GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd(ToText(mapId));
    kitchen.UpgradeLevels.Set(ToText(itemId), level);
}

const UpgradeConfig* FCUpgradeManager::GetUpgradeConfig(int mapId, int itemId) const {
    return GetUpgradeConfig(mapId, itemId, GetUpgradeItemLevel(mapId, itemId));
}

const UpgradeConfig* FCUpgradeManager::GetUpgradeConfig(int mapId, int itemId, int level) const {
    List<const UpgradeConfig*> rows = MapConfigManager::Instance().GetUpgradeConfigs(mapId, itemId);
    // The level is the index: with three rows, levels 0 to 2 find one and level 3 gives null.
    return level >= 0 && level < rows.size() ? rows[level] : nullptr;
}

void FCUpgradeManager::ResetFCUpgradeData() {
    StorageCook& cook = GetStorage<StorageCook>();
    // This drops timers, popup flags and unlock animations along with the levels. In the kitchens
    // only the levels go, so saved experience stays.
    cook.UpgradeShop.Clear();
    for (auto&& [mapId, kitchen] : cook.UpgradeData.MapUpgradeData) kitchen.UpgradeLevels.Clear();
}

// --- timers ----------------------------------------------------------------------------------------------------------

uint64_t FCUpgradeManager::GetStartUpgradeTime(int mapId, int itemId) const {
    const StorageCookUpgradeShopItem* item = FindUpgradeRecord(mapId, itemId);
    return item ? uint64_t{item->StartUpgradeTime} : 0;
}

void FCUpgradeManager::SetStartUpgradeTime(int mapId, int itemId, uint64_t time) {
    StorageCookUpgradeShopItem& item = UpgradeRecord(mapId, itemId);
    // Only the step from no timer to a running one counts as a beginning. A timer that is merely
    // shortened keeps its place in begun, while an item upgraded once more moves to the end.
    if (time != 0 && item.StartUpgradeTime == 0) {
        begun.Remove({mapId, itemId});
        begun.emplace_back(mapId, itemId);
    }
    item.StartUpgradeTime = time;
}

int64_t FCUpgradeManager::LeftAutoUpgradeTime(int mapId, int itemId) const {
    const UpgradeConfig* row = FindUpgradeRecord(mapId, itemId) ? GetUpgradeConfig(mapId, itemId) : nullptr;
    if (!row) return 0;
    // Gradetime is in seconds. A start at 1,000,000 with a Gradetime of 60 ends at 1,060,000, so
    // at a server time of 1,045,000 there are 15,000 left. The sum is signed, so that a late look
    // gives a negative number and not a huge one.
    int64_t end = int64_t(GetStartUpgradeTime(mapId, itemId)) + row->Gradetime * int64_t(1000);
    return end - int64_t(APIManager::Instance().GetServerTime());
}

bool FCUpgradeManager::IsTimeToAutoUpgrade(int mapId, int itemId) const {
    // Without the first test an item with no timer would seem long overdue, since its start of 0
    // puts the end far in the past.
    return GetStartUpgradeTime(mapId, itemId) != 0 && LeftAutoUpgradeTime(mapId, itemId) <= 0;
}

UpgradeState FCUpgradeManager::GetUpgradeState(int mapId, int itemId) {
    StorageCookUpgradeShopItem* item = FindUpgradeRecord(mapId, itemId);
    if (!item) return UpgradeState::Ready;
    // A due timer is settled first, so that it is not reported as still Upgrading.
    CompleteIfDue(mapId, itemId, *item);
    // At the top level CompleteIfDue has just written Finished, which must not be overwritten
    // here.
    if (item->Level < UpgradeConfig::MaxLevel)
        item->UpgradeState = int(item->StartUpgradeTime != 0 ? UpgradeState::Upgrading : UpgradeState::Ready);
    return UpgradeState(int{item->UpgradeState});
}

// The item has to be the saved record of these two ids, because the methods called here look it up
// again by them.
bool FCUpgradeManager::CompleteIfDue(int mapId, int itemId, StorageCookUpgradeShopItem& item) {
    // The clock was set back since: from now on it takes no longer than it was to take.
    int64_t now = int64_t(APIManager::Instance().GetServerTime()), start = int64_t(uint64_t{item.StartUpgradeTime});
    if (start != 0 && start > now) item.StartUpgradeTime = now;
    bool isDue = item.Level < UpgradeConfig::MaxLevel && IsTimeToAutoUpgrade(mapId, itemId);
    if (isDue) {
        // The start is cleared along with the rise, or the next check would find the timer due
        // again and add another level.
        item.StartUpgradeTime = 0;
        item.UpgradeState = int(UpgradeState::Ready);
        SetUpgradeItemLevel(mapId, itemId, item.Level + 1);
    }
    // SetUpgradeItemLevel wrote to this same record, so a rise to the top is already visible here.
    if (item.Level >= UpgradeConfig::MaxLevel) item.UpgradeState = int(UpgradeState::Finished);
    return isDue;
}

void FCUpgradeManager::Frame() {
    if (!isReady) return;
    // The frame that fills the second still returns, and the check comes on the one after it.
    if (autoUpgradeCheckDelta < UpgradeCheckSeconds) {
        autoUpgradeCheckDelta += Engine::Current().clock.frameTime;
        return;
    }
    autoUpgradeCheckDelta = 0;
    TryAutoUpgrade();
}

void FCUpgradeManager::TryAutoUpgrade() {
    // CompleteIfDue writes to the save during this walk. The shop records it touches exist
    // already, so it adds none to the collections being walked; a kitchen it may add belongs to
    // MapUpgradeData.
    for (auto&& [mapId, shop] : GetStorage<StorageCook>().UpgradeShop)
        for (auto&& [itemId, item] : shop.Items)
            if (CompleteIfDue(mapId, itemId, item))
                EventDispatcher::Instance().DispatchEvent(FCUpgradeEvent(mapId, itemId, item.Level));
}

// --- what the player has been shown ----------------------------------------------------------------------------------

static bool IsAtTop(const StorageCookUpgradeShopItem& item) {
    return item.Level >= UpgradeConfig::MaxLevel || item.UpgradeState == int(UpgradeState::Finished);
}

List<FinishedUpgrade> FCUpgradeManager::CheckShowUpgradeFinishedPopupData() const {
    List<FinishedUpgrade> owed;
    for (const auto& [mapId, shop] : GetStorage<StorageCook>().UpgradeShop)
        for (const auto& [itemId, item] : shop.Items) {
            // Level 1 and the top have a flag each, so an item can be listed once for either. A
            // level 1 that was passed before it was shown is no longer listed.
            if (IsAtTop(item) && !item.ShowUpgrade2Level2FinishedPopup) owed.push_back({mapId, itemId, item.Level});
            if (item.Level == 1 && !item.ShowUpgrade2Level1FinishedPopup) owed.push_back({mapId, itemId, item.Level});
        }
    // What took no time has no place in the list: it was bought just now.
    std::ranges::stable_sort(owed, {}, [this](const FinishedUpgrade& upgrade) {
        // As unsigned, a -1 for "not found" becomes the largest number and sorts last. The stable
        // sort keeps such items in the order of the walk.
        return unsigned(begun.IndexOf({upgrade.MapId, upgrade.UpgradeId}));
    });
    return owed;
}

void FCUpgradeManager::UpdateShowUpgradeFinishedPopupData() {
    for (const auto& [mapId, shop] : GetStorage<StorageCook>().UpgradeShop) UpdateShowUpgradeFinishedPopupData(mapId);
}

// The conditions match those of CheckShowUpgradeFinishedPopupData. Change both together, or popups
// will repeat or be marked without having been listed.
void FCUpgradeManager::UpdateShowUpgradeFinishedPopupData(int mapId) {
    StorageCookUpgradeShop* shop = GetStorage<StorageCook>().UpgradeShop.Find(mapId);
    if (!shop) return;
    for (auto&& [itemId, item] : shop->Items) {
        if (IsAtTop(item)) item.ShowUpgrade2Level2FinishedPopup = true;
        if (item.Level == 1) item.ShowUpgrade2Level1FinishedPopup = true;
    }
}

bool FCUpgradeManager::IsUpgradeItemPlayedUnlockAnimation(int mapId, int itemId) const {
    const StorageCookUpgradeShopItem* item = FindUpgradeRecord(mapId, itemId);
    return item && item->PlayedAnimationOfUnlock;
}

void FCUpgradeManager::SetUpgradeItemPlayedUnlockAnimation(int mapId, int itemId, bool played) {
    if (StorageCookUpgradeShopItem* item = FindUpgradeRecord(mapId, itemId)) item->PlayedAnimationOfUnlock = played;
}

}  // namespace progress
