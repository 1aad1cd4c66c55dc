/*
 * Works out which decoration bundles are needed, and for whom. GetResRequired builds the paths for
 * an area and its world, and GetActivityResRequired those for live events. OwnedActivities and
 * VisibleAreas read the decoration libraries and the save to tell which events and areas matter to
 * this player; their results have the types that the other two take.
 */
#include "game/deco/asset_check_decoration.h"

#include "engine/base/strings.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/activity_deco_download_manager.h"
#include "game/deco/deco_world.h"
#include "game/live/activity_type.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_manager.h"

namespace deco {

using deco::ActivityDecoDownloadManager, config::DecorationConfigManager, deco::DecoWorld, live::EActivityType;

// The two lists differ by 109, which has a default building but no icon. So a usual area needs six
// bundles, 109 five, and 100, 110 or 120 four.
constexpr int AreasWithoutIcon[] = {100, 109, 110, 120};
constexpr int AreasWithoutDefaultBuilding[] = {100, 110, 120};

List<AssetGroup> AssetCheckDecoration::GetResRequired(int areaId) {
    const List<TableWorlds>& worlds = DecorationConfigManager::Instance().WorldConfigs;
    // The first world that lists the area gives the id for the three world bundles below.
    auto world = std::ranges::find_if(worlds, [&](const TableWorlds& row) { return row.areaIds.Contains(areaId); });
    if (world == worlds.end()) return {};

    List<AssetGroup> groups;
    // Paths are lowered after the id is filled in: area 109 gives
    // "prefabs/decoration/building/109.ab".
    auto add = [&](TextView path, int id) { groups.push_back({"Decoration", ToLower(Format(path, id))}); };
    if (!std::ranges::count(AreasWithoutIcon, areaId)) add("Textures/UI/BuildingIcons/{0}.ab", areaId);
    add("Prefabs/Decoration/Building/{0}.ab", areaId);
    if (!std::ranges::count(AreasWithoutDefaultBuilding, areaId))
        add("Prefabs/Decoration/Building/{0}_Default.ab", areaId);
    add("Prefabs/Decoration/World{0}.ab", world->id);
    add("Prefabs/Decoration/Area/World{0}.ab", world->id);
    add("Prefabs/Decoration/WorldItem{0}.ab", world->id);
    return groups;
}

// An empty path also empties the group's name, so the result cannot pass for a real bundle.
AssetGroup AssetCheckDecoration::GetActivityResRequired(EActivityType activityType) {
    Text path = ActivityDecoDownloadManager::GetActivityDecoResPath(activityType);
    return {path.IsEmpty() ? "" : "ActivityDecoRes", ToLower(path)};
}

List<AssetGroup> AssetCheckDecoration::GetActivityResRequired(const List<EActivityType>& activityTypes) {
    List<AssetGroup> groups;
    for (EActivityType type : activityTypes)
        if (AssetGroup group = GetActivityResRequired(type); !group.resPath.IsEmpty()) groups.push_back(group);
    return groups;
}

// Takes a null item as not owned, so ids unknown to the library can be passed straight in.
static bool IsDecoItemOwned(Ref<deco::DecoItem> item) { return item && item->IsOwned(); }

// A stage counts as owned if its area says so, or else if a single item of its group is owned. An
// area that is not in the library leaves the decision to the items.
static bool IsActivityStageOwned(const TableActivityAreaStage& stage) {
    Ref<deco::DecoArea> area = DecoWorld::AreaLib().Get(stage.areaId);
    if (area && area->ThemeStageOwned(stage.themeid, stage.stageid)) return true;
    return std::ranges::any_of(stage.item_group, [](int id) { return IsDecoItemOwned(DecoWorld::ItemLib().Get(id)); });
}

List<EActivityType> AssetCheckDecoration::OwnedActivities() {
    List<EActivityType> owned;
    // With an empty library of activity items the answer is none, even for events that have
    // stages.
    if (DecoWorld::ActivityItemLib().empty()) return owned;
    for (EActivityType type : ActivityDecoDownloadManager::NeedCheckActivityDecoResList()) {
        // Stages are looked up by the event's name. If there are some, they alone decide; the
        // event's own items are asked only when there are none.
        auto stages = DecorationConfigManager::Instance().ActivityAreaStagesOf(NameOf(type));
        if (stages.empty() ? std::ranges::any_of(DecoWorld::ActivityItemLib().Get(type), IsDecoItemOwned)
                           : std::ranges::any_of(stages, [](auto* stage) { return IsActivityStageOwned(*stage); }))
            owned.push_back(type);
    }
    return owned;
}

// A world counts when its State is 1. If worlds 1 and 2 both do, and each has one area with State
// 0 and one with State 1, the result has one area of world 1 and both of world 2.
List<int> AssetCheckDecoration::VisibleAreas() {
    List<int> areaIds;
    for (const auto& [worldId, world] : GetStorage<StorageDecoration>().WorldMap) {
        if (world.State != 1) continue;
        for (const auto& [areaId, area] : world.AreasData)
            if (worldId > 1 || area.State != 0) areaIds.push_back(areaId);
    }
    return areaIds;
}

}  // namespace deco
