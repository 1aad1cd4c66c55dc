// Buildings as the prizes of events: granting them, previewing a stage of a theme, showing them off. A window for a
// preview is an <events.preview>.
#pragma once

#include "engine/base/list.h"
#include "engine/draw/atlas.h"
#include "engine/scene/task.h"
#include "game/rooms.h"

namespace events::TownPrizes {

// For an item that the town doesn't have: false, none, none.
bool OwnsBuilding(int buildingId);
Ref<Sprite> BuildingIcon(int buildingId);
Text BuildingName(int buildingId);  // a text's key

// Nothing happens for an item that the town doesn't have.
void UnlockDecoBuilding(int buildingId);
// Empty for a stage that the table doesn't have.
List<int> GetStageBuidingList(int themeId, int stageId);
int GetAreaId(int themeId, int stageId);

// The town stands still from the one to the other. An area that has buildings of its own is looked at from its preview
// point, or `atMarker`.
void OnEnterPreview(int themeId, int stageId, bool atMarker = false);
void OnExitPreview(int themeId, int stageId);

// The camera goes to them, and one after the other takes its place, where the player owns that. Until he has seen it,
// nothing takes touches, and no other popup comes.
Task<> FocusToBuildingItemAsync(List<int> itemList, bool withFlourish = false);
// For those that have just been granted: their pictures in a window, and then that. Nothing happens without any.
void Present(const List<int>& buildingIds);

}  // namespace events::TownPrizes
