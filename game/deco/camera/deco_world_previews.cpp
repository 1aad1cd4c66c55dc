// Showing the player what he doesn't have yet. Nothing of it is saved.
#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/decoration_sub_system.h"
#include "game/deco/figures/people/deco_npc.h"

namespace deco {

// Null when the list is empty or its first id is unknown. The other ids aren't looked at, so a
// list is taken to lie in the world of its first item.
static Ref<DecoWorld> WorldOfFirstItem(const List<int>& itemList) {
    Ref<DecoItem> item = itemList.empty() ? nullptr : DecoWorld::ItemLib().Get(itemList.front());
    return item ? &item->Node->World() : nullptr;
}

// Answers their nodes, one for each item.
static List<Ref<DecoNode>> PreviewItems(const List<int>& itemList) {
    List<Ref<DecoNode>> nodes;
    for (int itemId : itemList) {
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
        // An unknown id is skipped, so the answer can be shorter than the list; two items on one
        // node put that node in twice.
        if (!item) continue;
        item->Node->PreviewItem(item, false);
        nodes.push_back(item->Node);
    }
    return nodes;
}

void DecoWorld::showMoveblesOnMap(bool show) {
    for (Ref<DecoNpc> npc : NpcLib())
        if (npc) Guarded("showing a town's person", [&] { npc->Graphic.ShowGraphic(show); });
    for (IDecrationable* system : DecorationSubSystem::Instance().DecoSystemList())
        Guarded("showing the town's traffic", [&] { system->ShowGraphic(show); });
}

void DecoWorld::BeginPreview() {
    worldViewMode = WorldViewMode::Preview;
    // Drops a touch that began before the preview.
    touchStatus = TouchStatus::None;
    showMoveblesOnMap(false);
}

void DecoWorld::PreviewAreaStage(int themeId, int stageId) {
    const TableActivityAreaStage* row =
        DecorationConfigManager::Instance().GetActivityAreaStageConfig(themeId, stageId);
    Ref<DecoArea> area = row ? AreaLib().Get(row->areaId) : nullptr;
    if (!area) return;
    // The lambda holds copies of the ids and of the area's reference, so it doesn't depend on this
    // call's arguments when it runs.
    DecoManager::Current()->OnceIn(area->World, [=](DecoWorld& world) {
        world.BeginPreview();
        area->PreviewStage(themeId, stageId);
        world.FocusOnFestivalView(area->Id);
    });
}

void DecoWorld::EndPreviewAreaStage(int /*themeId*/, int /*stageId*/, int areaId) {
    worldViewMode = WorldViewMode::Normal;
    Ref<DecoArea> area = AreaLib().Get(areaId);
    if (!area) return;
    area->EndPreviewTheme();
    showMoveblesOnMap(true);
}

void DecoWorld::PreviewFestivalArea(int areaId, const List<int>& itemList, Ref<Node> focustTransform) {
    Ref<DecoArea> area = AreaLib().Get(areaId);
    if (!area) return;
    DecoManager::Current()->OnceIn(area->World, [=](DecoWorld& world) {
        // For an empty list the view mode, the people and the traffic stay as they are.
        // ExistFestivalViewMode skips an empty list too, so start and end match.
        if (itemList.empty()) return;
        world.BeginPreview();
        PreviewItems(itemList);
        world.FocusOnFestivalView(areaId, focustTransform);
    });
}

void DecoWorld::PreviewItemList(const List<int>& itemList, float cameraScale) {
    DecoManager::Current()->OnceIn(WorldOfFirstItem(itemList), [=](DecoWorld& world) {
        world.BeginPreview();
        // PreviewItems answers the nodes to aim at, so the looks change before the camera is sent
        // there.
        world.focusNodeList(PreviewItems(itemList), cameraScale);
    });
}

// Unlike PreviewItemList this skips BeginPreview: the view mode stays as it was, and people and
// traffic aren't hidden.
void DecoWorld::FocusOnModelRewardItems(const List<int>& itemList, float cameraScale) {
    DecoManager::Current()->OnceIn(WorldOfFirstItem(itemList),
                                   [=](DecoWorld& world) { world.focusNodeList(PreviewItems(itemList), cameraScale); });
}

// Wants the list that was previewed, since a node whose item is left out isn't told to end its
// preview.
void DecoWorld::ExistFestivalViewMode(const List<int>& itemList) {
    if (itemList.empty()) return;
    worldViewMode = WorldViewMode::Normal;
    for (int itemId : itemList)
        if (Ref<DecoItem> item = ItemLib().Get(itemId)) item->Node->EndPreview();
    showMoveblesOnMap(true);
}

}  // namespace deco
