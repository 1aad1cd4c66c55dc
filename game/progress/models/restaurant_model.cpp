/*
 * Builds a restaurant from the rounds of its world and derives its state from the save and from
 * the files on the device. The constructor gathers rounds and key counts and ends with a refresh,
 * while the neighbours are added later by Link. Refresh reads everything anew, so it can be called
 * after each unlock or download.
 */
#include "game/progress/models/restaurant_model.h"

#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr int FirstMapId = 1;  // always open, and part of the application

RestaurantModel::RestaurantModel(const WorldMapConfig& config, const List<RoundModel*>& rounds,
                                 const List<RestaurantModel*>& others, int worldId)
    : WorldId(worldId), StaticData(&config) {
    for (RoundModel* round : rounds) {
        if (round->StaticData->MapId != MapId()) continue;
        Rounds.push_back(round);
        KeysProduced += round->KeysProduced();
    }
    // A running sum that needs the restaurants built in order: if the first two produce 10 and 12
    // keys, the third gets 22.
    if (!others.empty()) AllKeysRecord = others.back()->AllKeysRecord + others.back()->KeysProduced;
    // Written before Refresh, which goes by this mark for the other maps.
    if (MapId() == FirstMapId) ClientMgr::RecordMapAsOpened(FirstMapId);
    Refresh();
}

void RestaurantModel::Link(RestaurantModel* preModel, RestaurantModel* nextModel) {
    // Until this is called both neighbours are null and KeysCost answers 0.
    PreRestaurant = preModel;
    NextRestaurant = nextModel;
}

static RestaurantState StateOfOpenRestaurant(int mapId) {
    // Asked first, so new upgrades show even where the three-star check would hold as well.
    if (UpgradeShopModel::HasNewItem(mapId)) return RestaurantState::HasNewUnlockItem;
    return UpgradeShopModel::IsAll3Star(mapId) ? RestaurantState::All3Star : RestaurantState::Unlocked;
}

void RestaurantModel::Refresh() {
    bool isFirst = MapId() == FirstMapId;
    RestauResState =
        isFirst || IsResDownloaded(MapId()) ? DownloadContentState::Downloaded : DownloadContentState::NeedDownload;
    RestauState = isFirst || ClientMgr::IsMapOpened(MapId()) ? StateOfOpenRestaurant(MapId()) : RestaurantState::Locked;
    // Uses the state set just above. A locked restaurant is reset to not played, so that its
    // animation can run once it opens; the first one counts as played. Other open restaurants keep
    // what was saved.
    if (isFirst || IsLocked()) SaveOpenAnimationPlayed(isFirst);
}

bool RestaurantModel::GetShowKeyMessageState() const {
    // The last restaurant has no next one and leaves the answer to the client.
    if (NextRestaurant && !NextRestaurant->IsLocked()) return false;
    return ClientMgr::Instance().HasUnlockRestaurantOrRound(StaticData->ToggleType);
}

bool RestaurantModel::IsOpenAnimationPlayed() const {
    // The key joins world and map, as 2 and 24 give 20024, and stays unique while map ids are
    // below 10000. GetOrAdd creates a missing entry even on reading.
    return GetStorage<StorageCook>().RestaurantData.GetOrAdd(AnimationStorageKey()).IsOpenAnimationPlayed;
}

void RestaurantModel::SaveOpenAnimationPlayed(bool hasPlayed) {
    GetStorage<StorageCook>().RestaurantData.GetOrAdd(AnimationStorageKey()).IsOpenAnimationPlayed = hasPlayed;
}

}  // namespace progress
