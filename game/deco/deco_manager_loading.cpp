// Bringing a world into the scene: its map and areas at once, then its items and scenery from the back to the front,
// a share in every frame.
#include "engine/assets/template.h"
#include "engine/base/numbers.h"
#include "game/assets/resources_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/deco/scene/deco_streaming_system.h"
#include "game/deco/scene_root.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/runtime_atlas/runtime_atlas_manager.h"

namespace deco {

// The frames over which a world's rows are spread. LoadOneWorld derives its step from them, so a
// larger number means smaller shares and a longer load.
constexpr int LoadingFrames = 20, LoadingFramesOnWeakDevice = 50;
constexpr int SceneryRow = 0, ItemRow = 1;  // a position row's decoType
// Takes the place of a world id when the shared atlas is built, because that atlas belongs to no
// single world.
constexpr int SharedAtlasWorld = -1;

// The first world has an atlas of its own; all others share one.
static bool UsesOneAtlas(int worldId) { return worldId != TownIds::FirstWorld; }

// For batch loading only: objects are gathered here and BuildAtlas runs once they are all in. An
// object that arrives later goes through Append instead.
static void CollectForAtlas(const DecoWorld& world, Ref<Node> obj, bool needPhysicsShape) {
    RuntimeAtlasManager::Instance().Collect(UsesOneAtlas(world.Id), world.Id, obj, needPhysicsShape);
}

static void BuildAtlas(bool useOneAtlas, int worldId) {
    RuntimeAtlasManager::Instance().Build(useOneAtlas, worldId);
    RuntimeAtlasManager::Instance().ClearTemp(useOneAtlas, worldId);
}

// Loads the world's map and areas. Answers the items that stand in it, by id.
static Map<int, Ref<DecoItem>> LoadMapAndAreas(DecoWorld& world) {
    // The map has to come first, because the anchors of the areas are looked up in it by name.
    world.LoadGraphic(SceneRoot::Instance().mRoot);
    CollectForAtlas(world, world.SceneObject(), false);

    Map<int, Ref<DecoItem>> standing;
    for (const auto& [areaId, area] : world.AreaDict()) {
        Ref<Node> anchor = world.Graphic.FindInMap(Format("Areas/{0}", areaId));
        // An area without an anchor is left out together with its items. They never enter the
        // answer, so LoadOneWorld passes over their position rows.
        if (!anchor) {
            DebugUtil::LogError("The map of world {0} has no area {1}", world.Id, areaId);
            continue;
        }
        area->LoadGraphic(anchor);
        CollectForAtlas(world, anchor, false);

        const TableActivityAreaStage* theme = area->ShownThemeStage();
        // In a theme area the items in the shown stage's group count, and none do if no stage is
        // shown. Elsewhere it is just the node's current item.
        for (Ref<DecoNode> node : area->Nodes())
            for (const auto& [itemId, item] : node->ItemDic())
                if (area->IsThemeArea() ? theme && theme->item_group.Contains(itemId) : item == node->CurrentItem())
                    standing[itemId] = item;
    }
    return standing;
}

// The rows are pointed at, not copied, so the tables' lists must stay in place for the whole load,
// which lasts many frames.
static List<const DecoItemPosConfig*> PositionsFromTheBack(int worldId) {
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    List<const DecoItemPosConfig*> rows;
    for (const DecoItemPosConfig& row : tables.GetWorldItemConfigList(worldId)) rows.push_back(&row);
    for (const DecoItemPosConfig& row : tables.GetItemPosConfigList(worldId)) rows.push_back(&row);
    // The largest z is farthest back. Being stable, the sort keeps scenery ahead of items at equal
    // z: scenery at 5 and 9 with an item at 5 gives scenery 9, scenery 5, item 5.
    std::ranges::stable_sort(rows, std::greater(), &DecoItemPosConfig::z);
    return rows;
}

// Also decides the pace: such a device gets the longer frame count in LoadOneWorld.
bool DecoManager::LoadSinleWorld() { return QualityMgr::Instance().Level < QualityMgr::QualityLevel::Medium; }

Ref<Camera> DecoManager::GetCamera() const { return SceneRoot::Instance().mSceneCamera; }

Task<> DecoManager::LoadWorldGraphic(int worldId, LoadProgressUpdateCallback onProgressUpdate) {
    DebugUtil::Log("start init load task list");
    // While this is set, AppendItemToAtlas does nothing, since PlaceItem collects the items
    // itself.
    batchLoadingGraphic = true;
    streaming->SetCamera(GetCamera());
    try {
        co_await loadWorldGraphicInternal(worldId, onProgressUpdate);
    } catch (...) {
        // The flag must fall on failure too, or AppendItemToAtlas would ignore every later item.
        batchLoadingGraphic = false;
        throw;
    }
    batchLoadingGraphic = false;
}

// Who is beyond the first world may go back and forth, so a device that can holds them all.
Task<> DecoManager::loadWorldGraphicInternal(int worldId, LoadProgressUpdateCallback onProgressUpdate) {
    bool loadsAll = worldId != TownIds::FirstWorld && !LoadSinleWorld();
    bool needsSharedAtlas = false;
    for (int id : DecoWorld::WorldLib().Keys()) {
        // Looked up afresh on each pass, because the registry may have changed during the wait for
        // the world before.
        Ref<DecoWorld> world = DecoWorld::WorldLib().Get(id);
        // A world that already has its scene object is not loaded twice.
        if (!world || world->SceneObject() || (id != worldId && !loadsAll)) continue;
        co_await LoadOneWorld(world, id == worldId, onProgressUpdate);
        // The first world's atlas is complete as soon as that world is loaded. The shared one must
        // wait until the loop ends, because further worlds may still add to it.
        if (UsesOneAtlas(id))
            needsSharedAtlas = true;
        else
            BuildAtlas(false, id);
    }
    if (needsSharedAtlas) BuildAtlas(true, SharedAtlasWorld);
    // Reported separately because the last share may end short of the total.
    onProgressUpdate(1);
}

Task<> DecoManager::LoadOneWorld(Ref<DecoWorld> world, bool isWanted, LoadProgressUpdateCallback onProgressUpdate) {
    Map<int, Ref<DecoItem>> standing = LoadMapAndAreas(*world);
    // An estimate for the progress: standing items plus scenery rows. A standing item that has no
    // position row is counted here but never placed.
    int total = standing.size() + DecorationConfigManager::Instance().GetWorldItemConfigList(world->Id).size();
    int frames = LoadSinleWorld() ? LoadingFramesOnWeakDevice : LoadingFrames;
    // With 130 rows and 20 frames the step is 6, which makes 21 pauses; with 15 rows it is 15,
    // which makes one. The lower bound of 1 keeps the modulo below from dividing by zero in an
    // empty world.
    int step = std::max(total > frames ? total / frames : total, 1);
    std::optional<CameraFocus> view = isWanted ? world->TryGetInitialCameraFocus() : std::nullopt;

    int finished = 0;
    for (const DecoItemPosConfig* row : PositionsFromTheBack(world->Id)) {
        Vec2 position{row->x, row->y};
        // Without a view everything counts as near. That holds for each world that isn't the
        // wanted one, and for a wanted one that gives no initial focus.
        bool isNear = !view || streaming->IsInLoadRange(position, view->center, view->orthoSize);
        // An item that doesn't stand in the world gives null here. Its row is then skipped and
        // counts towards neither the progress nor the pauses.
        Ref<DecoItem> item = row->decoType == ItemRow ? standing.Get(ParseInt(row->itemId).value_or(0)) : nullptr;
        if (item)
            PlaceItem(*item, position, isNear);
        else if (row->decoType == SceneryRow)
            PlaceWorldItem(*world, *row, isNear);
        else
            continue;
        if (++finished % step != 0) continue;
        onProgressUpdate(float(finished) / float(total));
        co_await NextFrame();
        if (!world) co_return;  // another player has logged in
    }
    world->Graphic.UpdateWanderPoint();
    // It was loaded only in reserve, so it must not show beside the wanted world.
    if (!isWanted) world->Hide();
}

void DecoManager::PlaceWorldItem(DecoWorld& world, const DecoItemPosConfig& row, bool isNear) {
    // Scenery out of range, or without a prefab, is still registered, with a null object, so the
    // streaming system knows its row either way.
    Ref<Node> obj = isNear ? loadWorldItem(world, row) : nullptr;
    if (obj) CollectForAtlas(world, obj, false);
    streaming->RegisterWorldItem(row, obj, world);
}

void DecoManager::PlaceItem(DecoItem& item, Vec2 position, bool isNear) {
    DecoNode& node = *item.Node;
    if (isNear) item.LoadGraphic(node.SceneObject());
    // Done near or far: it records the item, makes it the node's current one and notifies the
    // streaming system. Only the graphic and the atlas depend on the range.
    node.ChangeItemSilence(item.Id);
    if (isNear) CollectForAtlas(node.World(), item.SceneObject(), true);
    streaming->RegisterNode(node, &item, position, node.World());
}

// --- single objects --------------------------------------------------------------------------------------------------

Ref<Node> DecoManager::loadWorldItem(DecoWorld& world, const DecoItemPosConfig& config) {
    Text path = Format("Prefabs/Decoration/WorldItem{0}/{1}", world.Id, config.itemId);
    // For world 2 and item 7 the path is Prefabs/Decoration/WorldItem2/7. A missing prefab is
    // logged and gives null, which both callers check.
    if (Ref<Template> original = ResourcesManager::Instance().LoadResource<Template>(path, false, false))
        return original->Create(world.Graphic.FindInMap("Surface/WorldItem"));
    DebugUtil::LogError("not found prefab: [Assets/Export/{0}.prefab]", path);
    return nullptr;
}

// The counterpart of PlaceWorldItem for a single object: it is appended to the atlas at once
// instead of being collected for a build.
Ref<Node> DecoManager::SpawnWorldItem(DecoWorld& world, const DecoItemPosConfig& config) {
    Ref<Node> obj = loadWorldItem(world, config);
    if (obj) RuntimeAtlasManager::Instance().Append(UsesOneAtlas(world.Id), world.Id, obj, false);
    return obj;
}

void DecoManager::DespawnWorldItem(DecoWorld& world, Ref<Node> obj) {
    if (!obj) return;
    // Must come before the object is destroyed, because the atlas is told which object to release.
    RuntimeAtlasManager::Instance().Release(UsesOneAtlas(world.Id), world.Id, obj);
    obj->DestroyNow();
}

void DecoManager::AppendItemToAtlas(DecoItem& item) {
    if (batchLoadingGraphic || !item.SceneObject()) return;
    int worldId = item.Node->World().Id;
    RuntimeAtlasManager::Instance().Append(UsesOneAtlas(worldId), worldId, item.SceneObject(), true);
}

void DecoManager::ReleaseItemFromAtlas(DecoItem& item) {
    // Call this while the graphic is still loaded. Once the scene object is gone, nothing is
    // released.
    if (!item.SceneObject()) return;
    int worldId = item.Node->World().Id;
    RuntimeAtlasManager::Instance().Release(UsesOneAtlas(worldId), worldId, item.SceneObject());
}

}  // namespace deco
