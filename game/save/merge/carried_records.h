// Records of the merge game's home that no feature sets. Every save has their keys, and keeps what it finds under them.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageRateUsData {
    Saved<int64_t> LastPopiOSTime;
    Saved<int> PopTimesiOS;
    Saved<int64_t> LastPopUpTime;
};

struct StorageKD4Node {
    Saved<int64_t> Id;
    SavedNow<int> Status;
    SavedNow<Text> SelectId{""};
    SavedNow<bool> OneTimeChoice;
};

struct StorageKD4Room {
    Saved<int> Id;
    SavedMap<int64_t, StorageKD4Node> RoomNodes{{.writeNow = true}};
    SavedNow<bool> IsFinish;
    SavedNow<bool> IsClean;
    SavedNow<bool> IsPlayAnim;
    SavedNow<bool> IsGetBox;
};

struct StorageGameTask {
    SavedMap<int, int> TaskIds{{.writeNow = true}};
    SavedNow<bool> IsGetBox;
};

struct StorageCard {
    SavedMap<Text, bool> CardData;
};

struct StorageTheme {
    Saved<int> CurGameBgId;
    SavedMap<int, int> GameBgData;
    SavedMap<int, int> CurPathAnim;
    SavedMap<int, int> PathAnimData;
    Saved<int> CurCardBgId;
    SavedMap<int, int> CardBgData;
    SavedMap<int, int> CurCardFrontId;
    SavedMap<int, StorageCard> CardFrontData;
};

struct StorageRedPoint {
    SavedMap<int, bool> RedPointData;
    SavedMap<Text, bool> RedPointChildData;
};

}  // namespace save
