/*
 * Looks up, unlocks and shows off buildings that are won as prizes. Lookups go through the item
 * library or the table of stages and have an answer for unknown ids. Entering and leaving a
 * preview take the same theme and stage, so that what was begun is what is ended. For a won
 * building the reward window comes first, then the town moves to it, swaps it in and returns to
 * its normal view.
 */
#include "game/events/shared/town_prizes.h"

#include "engine/ui/pointer.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_stage.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/picture_utils.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::TownPrizes {

constexpr int AreaOfUnknownStage = 102;
constexpr float ShowingOffScale = 0.7f, SecondsBeforeBuilding = 1, SecondsToSeeIt = 0.8f;

// Null when there is no town or it has no world. The routines below ask again after each wait
// instead of keeping the answer, since the town can change meanwhile.
static Ref<DecoWorld> ShownWorld() {
    Ref<DecoManager> town = DecoManager::Current();
    return town ? town->CurrentWorld : nullptr;
}

static const TableActivityAreaStage* StageRow(int themeId, int stageId) {
    return DecorationConfigManager::Instance().GetActivityAreaStageConfig(themeId, stageId);
}

bool OwnsBuilding(int buildingId) {
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(buildingId);
    // A building that the library does not know counts as not owned.
    return item && item->IsOwned();
}

Ref<Sprite> BuildingIcon(int buildingId) {
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(buildingId);
    // The icon is looked up by area, which is reached from the item through its node and stage.
    return item ? CommonUtils::LoadDecoItemIconSprite(item->Node->Stage->Area->Id, item->Config.buildingIcon) : nullptr;
}

Text BuildingName(int buildingId) {
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(buildingId);
    return item ? item->Config.name : Text();
}

void UnlockDecoBuilding(int buildingId) {
    if (Ref<DecoItem> item = DecoWorld::ItemLib().Get(buildingId)) item->Buy();
}

List<int> GetStageBuidingList(int themeId, int stageId) {
    const TableActivityAreaStage* row = StageRow(themeId, stageId);
    return row ? row->item_group : List<int>();
}

int GetAreaId(int themeId, int stageId) {
    const TableActivityAreaStage* row = StageRow(themeId, stageId);
    // A stage without a row falls back to area 102, while its list of buildings is empty.
    return row ? row->areaId : AreaOfUnknownStage;
}

void OnEnterPreview(int themeId, int stageId, bool atMarker) {
    Ref<DecoArea> area = DecoWorld::AreaLib().Get(GetAreaId(themeId, stageId));
    if (!area) return;
    // A theme area is previewed by its stage; other areas are given the list of buildings, and the
    // loading tip if it is asked for.
    if (area->IsThemeArea()) return ShownWorld()->PreviewAreaStage(themeId, stageId);
    ShownWorld()->PreviewFestivalArea(area->Id, GetStageBuidingList(themeId, stageId),
                                      atMarker ? area->Graphic.LoadingTip() : nullptr);
}

void OnExitPreview(int themeId, int stageId) {
    int areaId = GetAreaId(themeId, stageId);
    // Must split the areas as OnEnterPreview does, since each kind of preview has its own way to
    // end. It goes by the id alone, so the area need not be found in the library.
    if (TownIds::IsThemeArea(areaId)) return ShownWorld()->EndPreviewAreaStage(themeId, stageId, areaId);
    ShownWorld()->ExistFestivalViewMode(GetStageBuidingList(themeId, stageId));
}

// The list is taken by value, so the task has its own copy while it waits, whatever becomes of the
// caller's list.
static Task<> ChangeBuilding(List<int> itemList, bool withFlourish) {
    for (int itemId : itemList) {
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
        // Unknown items and those whose place is not owned are passed over; the rest of the list
        // still goes on.
        if (!item || !item->Node->IsOwned()) continue;
        // Read before ChangeItem, because afterwards the node may no longer tell whether it was
        // empty.
        bool isFirstBuilding = !item->Node->IsFinish();
        item->Node->ChangeItem(itemId);
        // Awaited inside the loop, so the buildings change one after another.
        co_await DecoManager::Current()->ChangeItemAsync(item->Node, item, isFirstBuilding);
        // Without the flourish the building is still changed, only with no sound or animation.
        if (!withFlourish) continue;
        AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
        item->PlayConfirmAnimation();
    }
    // Ends the preview that FocusToBuildingItemAsync began with the same list, even if every item
    // was passed over.
    if (Ref<DecoWorld> world = ShownWorld()) world->ExistFestivalViewMode(itemList);
}

Task<> FocusToBuildingItemAsync(List<int> itemList, bool withFlourish) {
    // With no town or no buildings the task ends before it locks touches.
    if (!ShownWorld() || itemList.empty()) co_return;
    TouchLock lock(DecoManager::Current());  // also keeps the next popup from hiding the town
    ShownWorld()->PreviewItemList(itemList, ShowingOffScale);
    // In another town the preview begins behind the curtain, and must not be ended before that.
    while (LoadingTransitionController::IsOpen()) co_await NextFrame();
    co_await Seconds(SecondsBeforeBuilding);
    co_await ChangeBuilding(itemList, withFlourish);
    if (Ref<DecoWorld> world = ShownWorld()) world->ShowBubble(true);
    // The lock is still held during this pause, so the player sees the result before touches work
    // again.
    co_await Seconds(SecondsToSeeIt);
}

void Present(const List<int>& buildingIds) {
    List<Ref<Sprite>> pictures;
    // Buildings without an icon get no picture, but the full list still goes to the town
    // afterwards. Of three ids with one unknown, two pictures are shown and three ids passed on.
    for (int buildingId : buildingIds)
        if (Ref<Sprite> icon = BuildingIcon(buildingId)) pictures.push_back(icon);
    // If no building has an icon, neither the window nor the visit to the town takes place.
    if (!pictures.empty())
        CommonGetSpecialRewardController::Open(pictures, RewardSource::Other, true,
                                               [buildingIds] { FocusToBuildingItemAsync(buildingIds, true); });
}

}  // namespace events::TownPrizes
