// One restaurant of a world: its rounds, whether it is open, and whether its files are on the device.
#pragma once

#include "engine/scene/routine.h"
#include "game/config/cooking/world_rows.h"
#include "game/progress/models/round_model.h"

namespace progress {

// The last two are open as well: with upgrades that the player has not seen, and with all upgrades bought.
ENUM(RestaurantState, Locked, Unlocked, HasNewUnlockItem, All3Star)
ENUM(DownloadContentState, None = -1, NeedDownload, Downloading, Downloaded)

// A download ends with exactly one of the three middle calls.
class RestaurantDownloadingListener {
public:
    virtual ~RestaurantDownloadingListener() = default;
    virtual void Prepare2Download(bool isDownloadingStarter) = 0;
    virtual void OnDownloadVersionFileFailed() = 0;
    virtual void OnDownloadResFailed() = 0;
    virtual void OnDownloadFinished() = 0;
    virtual void OnDownloading(float rate) = 0;
};

class RestaurantModel : public Object {
public:
    // Picks its own from the world's rounds. `others` are the restaurants before it.
    RestaurantModel(const WorldMapConfig& config, const List<RoundModel*>& rounds, const List<RestaurantModel*>& others,
                    int worldId);

    const int WorldId;
    const WorldMapConfig* const StaticData;
    List<RoundModel*> Rounds;
    RestaurantState RestauState = RestaurantState::Locked;
    DownloadContentState RestauResState = DownloadContentState::None;
    int KeysProduced = 0;
    int AllKeysRecord = 0;  // the keys of all restaurants before it in its world
    RestaurantModel* PreRestaurant = nullptr;
    RestaurantModel* NextRestaurant = nullptr;

    int MapId() const { return StaticData->MapId; }
    int KeysCost() const { return PreRestaurant ? PreRestaurant->KeysProduced : 0; }
    eRestaurantType ERestaurantType() const { return StaticData->ERestaurantType(); }
    bool IsActivityRestaurant() const { return ERestaurantType() != eRestaurantType::Normal; }
    bool IsLocked() const { return RestauState == RestaurantState::Locked; }
    bool IsAvailable() const { return RestauResState == DownloadContentState::Downloaded && !IsLocked(); }
    // Whether to tell the player here that keys open more.
    bool GetShowKeyMessageState() const;

    int AnimationStorageKey() const { return MapId() + WorldId * 10000; }
    bool IsOpenAnimationPlayed() const;
    void SaveOpenAnimationPlayed(bool hasPlayed);

    void Link(RestaurantModel* preModel, RestaurantModel* nextModel);
    // Its world doesn't do this: it follows an unlock or a download.
    void Refresh();

    // Its files (restaurant_downloads.cpp)

    static List<Text> AllRes(int mapId);
    static List<Text> AllResInGameScene(int mapId);
    static bool IsResDownloaded(int mapId);
    // Both add what must be fetched, by name its digest or tag.
    static void MergeRes(TextView key, Map<Text, Text>& needDownloadFiles);
    static void MergeNeedDownloadFiles(int mapId, Map<Text, Text>& needDownloadFiles);
    // Start it on the listener's component, so that it ends with that. The restaurant is refreshed before the report.
    Routine DownloadRes(RestaurantDownloadingListener& listener);
    // The same for any restaurant, also one that the current world has no model of.
    static Routine DownloadRes(int mapId, RestaurantDownloadingListener& listener);
};

}  // namespace progress
