/*
 * Reads and writes the player's name and heads straight in the global save and keeps no copy, so a
 * replaced profile counts at once. Each head has one status by its id: Lock when nothing is saved,
 * Unlock, or Current for the one in use. The free heads are unlocked on construction and again
 * after each ProfileReplacedEvent, because the new save may lack them.
 */
#include "game/framework/player_manager.h"

#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "game/config/global_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/sdk_events.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace framework {

constexpr int HeadIsFree = 1;  // in the table's column "status"

static auto& SavedHeadStatuses() { return GetStorage<StorageGlobal>().HeadIconStatusDic; }
static auto& SavedHeadRedPoints() { return GetStorage<StorageGlobal>().HeadIconRedPointDic; }

PlayerManager::PlayerManager() {
    UnlockFreeHeads();
    EventManager::Instance().Subscribe<ProfileReplacedEvent>(this, &PlayerManager::UnlockFreeHeads);
}

// Can run again and again: only ids without an entry get one, so a status or red point saved
// earlier stays as it is.
void PlayerManager::UnlockFreeHeads() {
    for (const TablePlayerHead& head : PlayerHeadConfigList()) {
        if (GetHeadStatus(head.id) == HeadStatus::Current) continue;
        if (!SavedHeadRedPoints().contains(head.id)) UpdateHeadRedPoint(head.id, false);
        if (head.status == HeadIsFree && !SavedHeadStatuses().contains(head.id))
            SetHeadStatus(head.id, HeadStatus::Unlock);
    }
}

Text PlayerManager::PlayerName() const { return GetStorage<StorageGlobal>().Role.RoleName; }

void PlayerManager::SetPlayerName(const Text& name) {
    // Saved before the event, so that a listener who asks for PlayerName gets the new one.
    GetStorage<StorageGlobal>().Role.RoleName = name;
    EventDispatcher::Instance().DispatchEvent(EventEnum::Role_Name_Update);
}

const List<TablePlayerHead>& PlayerManager::PlayerHeadConfigList() const {
    return GlobalConfigManager::Instance().GetPlayerHeadConfigs();
}

// Always from the save, which a server profile may have replaced.
TablePlayerHead PlayerManager::CurrentHeadConfig() const {
    const List<TablePlayerHead>& heads = PlayerHeadConfigList();
    // Goes through the table and not the save, so a saved choice whose row is gone from the table
    // is passed over, and the first row stands in.
    for (const TablePlayerHead& head : heads)
        if (GetHeadStatus(head.id) == HeadStatus::Current) return head;
    return heads.empty() ? TablePlayerHead() : heads.front();
}

void PlayerManager::SetCurrentHeadConfig(const TablePlayerHead& head) {
    // While nothing is chosen this is the table's first row, so choosing that row returns below
    // and saves nothing.
    int formerId = CurrentHeadConfig().id;
    if (head.id == formerId) return;
    // The former head gives up Current before the new one takes it, which keeps two heads from
    // being Current at once.
    SetHeadStatus(formerId, HeadStatus::Unlock);
    SetHeadStatus(head.id, HeadStatus::Current);
    StorageManager::Instance().SyncForce = true;
}

HeadStatus PlayerManager::GetHeadStatus(int configId) const {
    return SavedHeadStatuses().Get(configId, HeadStatus::Lock);
}

void PlayerManager::SetHeadStatus(int configId, HeadStatus headStatus) {
    SavedHeadStatuses().Set(configId, headStatus);
}

bool PlayerManager::IsHeadUnlock(int configId) const { return GetHeadStatus(configId) != HeadStatus::Lock; }

Ref<Sprite> PlayerManager::LoadHeadIcon(TextView name) const {
    if (name.empty()) return {};
    return ResourcesManager::Instance().GetSpriteVariant("HeadIconAtlas", name);
}

Ref<Sprite> PlayerManager::GetHeadIcon(int headId) const {
    for (const TablePlayerHead& head : PlayerHeadConfigList())
        if (head.id == headId) return LoadHeadIcon(head.Icon);
    return {};
}

void PlayerManager::UpdateHeadRedPoint(int configId, bool isShowRedpoint) {
    SavedHeadRedPoints().Set(configId, isShowRedpoint);
    // Clearing a single point raises no event.
    if (isShowRedpoint) EventDispatcher::Instance().DispatchEvent(EventEnum::Role_Head_Icon_Redpoint, {true});
}

void PlayerManager::UpdateAllUnlockedRedpoint(bool isShowRedpoint) {
    // With true and three saved heads, listeners get three events with true and then one with
    // false; with false they get just the last one.
    for (const auto& [id, status] : SavedHeadStatuses()) UpdateHeadRedPoint(id, isShowRedpoint);
    EventDispatcher::Instance().DispatchEvent(EventEnum::Role_Head_Icon_Redpoint, {false});
}

bool PlayerManager::IsHeadRedPointExist(int configId) const { return SavedHeadRedPoints().Get(configId); }

bool PlayerManager::IsHeadRedPontExist() const {
    for (const auto& [id, isShown] : SavedHeadRedPoints())
        if (isShown) return true;
    return false;
}

void PlayerManager::Log(TextView message) const { DebugUtil::Log("PlayerManager : {0}", message); }

}  // namespace framework
