// The root of the save for the town that the player rebuilds. It mirrors the decoration tables by id: worlds hold
// areas, areas stages, stages nodes (the places where a decoration stands), and nodes the items that they can show.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageItem {
    SavedNow<int> Status;  // 0 locked, 1 unlocked, 2 bought
};

struct StorageNode {
    SavedNow<int> Id;
    SavedNow<int> Status;                  // 0 locked, 1 unlocked, 2 owned, 3 finished
    SavedNow<int> CurrentSelectItemId;     // chosen last, of whatever kind
    SavedNow<int> CurrentItemId;           // chosen last, but for free trials
    SavedNow<int> CurrentFreeTrialItemId;  // shown instead while its trial lasts, or 0
    SavedMap<int, StorageItem> ItemsData{{.writeNow = true}};
};

struct StorageStage {
    SavedMap<int, StorageNode> NodesData;
    SavedNow<int> State;  // 0 locked, 1 unlocked, 2 finished
};

struct StorageArea {
    SavedList<int> AdvanceUnlockItems;  // granted ahead of their stage
    SavedMap<int, StorageStage> StagesData;
    SavedNow<int> State;  // 0 locked, 1 unlocked under its mask, 2 being decorated, 3 finished
    Saved<int> ThemeId;   // or 0
    SavedMap<int, int> ThemeInfoDic{{.writeNow = true}};  // by theme: the highest stage at which it was granted
};

struct StorageWorld {
    SavedNow<int> State;  // 0 locked, 1 unlocked
    SavedMap<int, StorageArea> AreasData;
    SavedMap<Text, Text> WorldNpcStoryDict;  // stays empty
    SavedList<Text> WorldNpcStoryList;       // stays empty
};

struct StorageDecoration {
    SavedMap<int, StorageWorld> WorldMap;
    SavedNow<int> CurrentWorldId;  // 0 until one is chosen
};

}  // namespace save
