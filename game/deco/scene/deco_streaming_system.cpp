/*
 * Keeps only what lies near the camera loaded, and only what is near the view drawn. Each node or
 * world item is a unit, filed in a grid by its position and found again by its node or config row.
 * When the camera has moved or zoomed enough, refresh sets the visibility of loaded units and
 * rebuilds both queues, which processQueues works off a few at a time in each frame. Unused assets
 * are released later, when the camera rests or too much has piled up. LoadedIndex ties a unit to
 * its place in loadedUnits, so loading and unloading must go through markLoaded.
 */
#include "game/deco/scene/deco_streaming_system.h"

#include "engine/assets/assets.h"
#include "engine/draw/camera.h"
#include "engine/scene/engine.h"
#include "engine/world/renderer.h"
#include "game/deco/deco_manager.h"

namespace deco {

constexpr float CELL_SIZE = 5;
// The three ranges, as multiples of the view.
constexpr float VISIBLE_SCALE = 1.15f, LOAD_SCALE = 1.8f, UNLOAD_SCALE = 2.5f;
// From nearer by, the outer two stay as they are at this size: things reach as far from their positions as ever.
constexpr float LeastSizeOfLoading = 5;
// They are worked out anew when the camera has come so far or zoomed so much, or when so many views no longer fit the
// visible range: its margin is less than that distance.
constexpr float REFRESH_DISTANCE = 2.5f, ZOOM_REFRESH_RATIO = 0.05f, GuardedViewScale = 1.05f;
// Limits for one frame, so that a jump of the camera spreads its work over several frames.
constexpr int MAX_LOAD_PER_FRAME = 2, MAX_UNLOAD_PER_FRAME = 4;

constexpr int UNLOAD_GC_THRESHOLD = 24, UNLOAD_GC_FORCE_THRESHOLD = 512, GC_MAX_DEFER_FRAMES = 600;
constexpr float GC_IDLE_TIME = 0.2f, GC_STILL_SPEED = 0.1f;

// Rounded down and not towards zero: -0.1 falls in cell -1. Otherwise cell 0 would reach from -5
// to 5 and be twice as wide as the others.
static int toCell(float coordinate) { return int(std::floor(coordinate / CELL_SIZE)); }

// Column and row share one number without overlap, also when they are negative: (0, -1) gives -1
// and (1, -1) gives 4294967295.
static int64_t CellKey(int column, int row) { return int64_t(column) * (int64_t(1) << 32) + row; }

// The size is half the view's height. At size 10 and aspect 2, the visible range reaches 11.5 up
// and 23 sideways, loading 18 and 36, unloading 25 and 50. The gap between the last two keeps a
// unit at the edge from being loaded and unloaded in turn.
Rect DecoStreamingSystem::RangeAround(Vec2 center, float orthoSize, float scale) const {
    Vec2 half = Vec2{camera ? camera->Aspect() : 1, 1} * (orthoSize * scale);
    return {center.x - half.x, center.y - half.y, 2 * half.x, 2 * half.y};
}

bool DecoStreamingSystem::IsInLoadRange(Vec2 position, Vec2 center, float orthoSize) const {
    // Without a size there is no view to measure by, and everything counts as near.
    return orthoSize <= 0 || RangeAround(center, orthoSize, LOAD_SCALE).Contains(position);
}

bool DecoStreamingSystem::Unit::Intersects(const Rect& range) const {
    // Until something drawn has been measured, the position stands for the whole unit. Afterwards
    // its rectangle counts, so a wide building stays while one corner is still in range; edges
    // that merely touch do not count.
    if (!WorldRect) return range.Contains(Position);
    return range.Right() > WorldRect->x && WorldRect->Right() > range.x && range.Top() > WorldRect->y &&
           WorldRect->Top() > range.y;
}

void DecoStreamingSystem::SetCamera(Ref<Camera> sceneCamera) {
    camera = sceneCamera;
    dirty = true;
}

void DecoStreamingSystem::SetEnabled(bool on) {
    if (std::exchange(enabled, on) == on) return;
    dirty = true;
    // Switched off, the system leaves everything loaded and visible. It is done here at once and
    // without the limits for a frame, as Update no longer does anything.
    if (on) return;
    loadQueue.clear();
    unloadQueue.clear();
    for (const auto& unit : allUnits) {
        if (!unit->Loaded()) loadUnit(*unit);
        setUnitVisible(*unit, true);
    }
}

// --- units -----------------------------------------------------------------------------------------------------------

DecoStreamingSystem::Unit& DecoStreamingSystem::addUnit(Unit unit) {
    // Each unit has its own allocation, so the pointers in the cells, maps and queues stay valid
    // when the list grows.
    File(*allUnits.emplace_back(std::make_unique<Unit>(std::move(unit))));
    return *allUnits.back();
}

void DecoStreamingSystem::File(Unit& unit) {
    cells[CellKey(toCell(unit.Position.x), toCell(unit.Position.y))].push_back(&unit);
    (unit.Kind == UnitKind::DecoItem ? unitByNode[unit.Node.Get()] : unitByWorldItem[unit.Row]) = &unit;
    dirty = true;
}

void DecoStreamingSystem::RegisterNode(DecoNode& node, Ref<DecoItem> current, Vec2 position, DecoWorld& world) {
    // A node that registers again keeps its unit, with the position and locks it had; only the
    // item is taken anew.
    Unit* unit = unitByNode.Get(&node);
    if (!unit) unit = &addUnit({.Kind = UnitKind::DecoItem, .Position = position, .World = &world, .Node = &node});
    TakeItem(*unit, current);
}

void DecoStreamingSystem::RegisterWorldItem(const DecoItemPosConfig& config, Ref<Node> obj, DecoWorld& world) {
    // The address of the config row is the key, so the same row must be passed each time.
    Unit* unit = unitByWorldItem.Get(&config);
    if (!unit)
        unit = &addUnit({.Kind = UnitKind::WorldItem,
                         .Position = {config.x, config.y},
                         .World = &world,
                         .Row = &config,
                         .Config = config});
    if (obj) TakeObject(*unit, obj);
}

void DecoStreamingSystem::NotifyItemChanged(const DecoNode& node, Ref<DecoItem> newItem) {
    if (Unit* unit = unitByNode.Get(&node)) TakeItem(*unit, newItem);
}

// An item that has just been loaded is shown, until a refresh says otherwise.
void DecoStreamingSystem::TakeItem(Unit& unit, Ref<DecoItem> item) {
    unit.Current = item;
    // Another item deserves another try, even if the last one could not be loaded.
    unit.LoadFailed = false;
    markLoaded(unit, item && item->SceneObject());
    // The unit's flag must agree with the graphic's, or setUnitVisible would see no change and
    // skip a switch that is needed.
    if (unit.Loaded()) unit.Visible = item->Graphic.SpatialVisible();
    updateWorldRect(unit);
}

void DecoStreamingSystem::TakeObject(Unit& unit, Ref<Node> obj) {
    unit.WorldItemObject = obj;
    unit.CachedRenderers = obj ? obj->AllBelow<Renderer>(true) : std::vector<Ref<Renderer>>();
    markLoaded(unit, bool(obj));
    updateWorldRect(unit);
}

void DecoStreamingSystem::markLoaded(Unit& unit, bool loaded) {
    if (unit.Loaded() == loaded) return;
    if (loaded) {
        unit.LoadedIndex = loadedUnits.size();
        return loadedUnits.push_back(&unit);
    }
    // The last unit fills the gap, so removal costs the same however long the list is. With A, B,
    // C loaded, removing A leaves C, B, and C's index becomes 0. The unit's own index is cleared
    // last, because the unit may itself be the last one. As this reorders the list, nothing may be
    // unloaded while it is being walked.
    Unit* last = loadedUnits.back();
    loadedUnits[unit.LoadedIndex] = last;
    last->LoadedIndex = unit.LoadedIndex;
    loadedUnits.pop_back();
    unit.LoadedIndex = -1;
}

// Measured when the item or object is taken, and not followed if it moves afterwards. With nothing
// drawn it stays empty, and Intersects goes by the position.
void DecoStreamingSystem::updateWorldRect(Unit& unit) {
    std::optional<Box> box;
    for (Ref<Renderer> renderer : unit.Current ? unit.Current->Graphic.Renders() : unit.CachedRenderers)
        if (renderer) box = box ? box->Merged(renderer->Bounds()) : renderer->Bounds();
    unit.WorldRect = box ? std::optional(Rect{box->low.x, box->low.y, box->Size().x, box->Size().y}) : std::nullopt;
}

void DecoStreamingSystem::Lock(const DecoNode& node) {
    Unit* unit = unitByNode.Get(&node);
    if (!unit) return;
    // Locks are counted, so each needs its own Unlock. The item is loaded right here, past the
    // queue, so the caller finds it in place if loading succeeds.
    ++unit->LockCount;
    if (!unit->Loaded()) loadUnit(*unit);
    setUnitVisible(*unit, true);
}

void DecoStreamingSystem::Unlock(const DecoNode& node) {
    Unit* unit = unitByNode.Get(&node);
    if (!unit) return;
    // A surplus Unlock stops at 0 and cannot eat up a later Lock. Nothing is unloaded yet; the
    // next refresh decides.
    unit->LockCount = std::max(unit->LockCount - 1, 0);
    dirty = true;
}

void DecoStreamingSystem::Clear() {
    // The other containers hold plain pointers to these units, so they have to be emptied together
    // with them.
    allUnits.clear();
    cells.clear();
    unitByNode.clear();
    unitByWorldItem.clear();
    loadedUnits.clear();
    loadQueue.clear();
    unloadQueue.clear();
    visibleRect = {};
    unloadedSinceGC = gcDeferFrames = 0;
    gcIdleTime = 0;
    dirty = true;
}

void DecoStreamingSystem::Forget(const DecoWorld& world) {
    // The units are taken out first, as Clear would destroy them all; those of other worlds are
    // then filed again.
    std::vector<std::unique_ptr<Unit>> units = std::move(allUnits);
    Clear();
    for (auto& unit : units) {
        if (unit->World.Get() == &world) continue;
        // The old index points into a list that is now empty. It is set to -1 before markLoaded
        // runs, which would otherwise take the unit as loaded already and not add it.
        markLoaded(*unit, std::exchange(unit->LoadedIndex, -1) >= 0);
        File(*allUnits.emplace_back(std::move(unit)));
    }
}

// --- loading and showing one -----------------------------------------------------------------------------------------

void DecoStreamingSystem::loadUnit(Unit& unit) {
    if (unit.Kind == UnitKind::WorldItem) {
        TakeObject(unit, town.SpawnWorldItem(*unit.World, unit.Config));
    } else if (unit.Current) {
        unit.Current->LoadGraphic(unit.Node->SceneObject());
        TakeItem(unit, unit.Current);
    }
    // Remembered so that a missing template is not tried again at each refresh. A unit without an
    // item ends here too, until it is given one.
    unit.LoadFailed = !unit.Loaded();
    if (unit.LoadFailed) return;
    // Set and applied without asking whether it changed, because the new renderers do not know the
    // unit's old state.
    unit.Visible = unit.Intersects(visibleRect);
    applyVisible(unit);
    if (unit.Node && unit.World->SelectedNode == unit.Node) unit.Current->RefreshSelectEffect(true);
}

// Also the items that were only looked at.
void DecoStreamingSystem::unloadUnit(Unit& unit) {
    if (unit.Kind == UnitKind::WorldItem) {
        town.DespawnWorldItem(*unit.World, unit.WorldItemObject);
        return TakeObject(unit, nullptr);
    }
    for (const auto& [itemId, item] : unit.Node->ItemDic())
        if (item->SceneObject()) item->UnloadGraphic();
    // The unit keeps its item and its rectangle, so it can be loaded again when its position comes
    // near.
    markLoaded(unit, false);
}

void DecoStreamingSystem::setUnitVisible(Unit& unit, bool visible) {
    if (std::exchange(unit.Visible, visible) != visible) applyVisible(unit);
}

void DecoStreamingSystem::applyVisible(const Unit& unit) {
    if (!unit.Loaded()) return;
    for (Ref<Renderer> renderer : unit.CachedRenderers)
        if (renderer) renderer->SetEnabled(unit.Visible);
    if (unit.Current) unit.Current->Graphic.SetSpatialVisible(unit.Visible);
    if (unit.Node) unit.Node->Graphic.SetSpatialVisible(unit.Visible);
}

// --- a frame ---------------------------------------------------------------------------------------------------------

void DecoStreamingSystem::Update() {
    if (!enabled || !camera) return;
    Vec2 center = camera->node->Position().XY();
    float size = camera->halfHeight;
    // In this order, units queued now can be handled in the same frame, and the clean-up sees what
    // is left in the queues.
    if (NeedsRefresh(center, size)) refresh(center, size);
    processQueues();
    updateDeferredGC(center, size);
}

bool DecoStreamingSystem::NeedsRefresh(Vec2 center, float orthoSize) const {
    if (dirty || (center - lastCenter).SquaredLength() >= REFRESH_DISTANCE * REFRESH_DISTANCE) return true;
    if (std::abs(orthoSize - lastOrthoSize) > lastOrthoSize * ZOOM_REFRESH_RATIO) return true;
    Rect view = RangeAround(center, orthoSize, GuardedViewScale);
    // Two opposite corners are enough for a rectangle. At size 10 the visible range has a half
    // height of 11.5 and the guarded view 10.5, so moving more than 1 upwards already asks for a
    // refresh, well before the distance of 2.5.
    return !visibleRect.Contains({view.x, view.y}) || !visibleRect.Contains({view.Right(), view.Top()});
}

// Worlds lie over each other, so the units of the hidden ones are left as they are.
void DecoStreamingSystem::refresh(Vec2 center, float orthoSize) {
    dirty = false;
    lastCenter = center;
    lastOrthoSize = orthoSize;
    visibleRect = RangeAround(center, orthoSize, VISIBLE_SCALE);
    // Both queues are built anew, so what was waiting but is no longer wanted drops out.
    loadQueue.clear();
    unloadQueue.clear();

    // At size 2 the loading range still reaches 9 up and down, instead of 3.6.
    float loadingSize = std::max(orthoSize, LeastSizeOfLoading);
    Rect unloadRange = RangeAround(center, loadingSize, UNLOAD_SCALE);
    for (Unit* unit : loadedUnits) {
        if (unit->World != town.CurrentWorld) continue;
        setUnitVisible(*unit, unit->Intersects(visibleRect));
        // A lock only prevents unloading; a locked unit out of view is still hidden by the line
        // above. Units are queued and not unloaded here, since that would reorder the list in this
        // loop.
        if (unit->LockCount == 0 && !unit->Intersects(unloadRange)) unloadQueue.push_back(unit);
    }
    QueueLoads(RangeAround(center, loadingSize, LOAD_SCALE));
}

// The nearest first: after a jump of the camera, what is seen comes before what might be.
void DecoStreamingSystem::QueueLoads(const Rect& loadRange) {
    // Only the cells that the range touches are visited: from x = -7 to 12 these are columns -2 to
    // 2. Cells at the rim reach beyond the range, so each position is still tested.
    for (int column = toCell(loadRange.x); column <= toCell(loadRange.Right()); ++column) {
        for (int row = toCell(loadRange.y); row <= toCell(loadRange.Top()); ++row) {
            const List<Unit*>* cell = cells.Find(CellKey(column, row));
            if (!cell) continue;
            for (Unit* unit : *cell)
                if (!unit->Loaded() && !unit->LoadFailed && unit->World == town.CurrentWorld &&
                    loadRange.Contains(unit->Position))
                    loadQueue.push_back(unit);
        }
    }
    std::ranges::stable_sort(loadQueue, {},
                             [&](const Unit* unit) { return (unit->Position - lastCenter).SquaredLength(); });
}

void DecoStreamingSystem::processQueues() {
    for (int loads = 0; loads < MAX_LOAD_PER_FRAME && !loadQueue.empty();) {
        Unit& unit = *loadQueue.front();
        loadQueue.pop_front();
        // A Lock may have loaded it since it was queued. Such entries do not use up the limit, but
        // a load that fails does.
        if (unit.Loaded()) continue;
        loadUnit(unit);
        ++loads;
    }
    for (int unloads = 0; unloads < MAX_UNLOAD_PER_FRAME && !unloadQueue.empty();) {
        Unit& unit = *unloadQueue.front();
        unloadQueue.pop_front();
        // It may have been locked after the refresh that queued it.
        if (!unit.Loaded() || unit.LockCount > 0) continue;
        unloadUnit(unit);
        ++unloads;
        ++unloadedSinceGC;
    }
}

void DecoStreamingSystem::updateDeferredGC(Vec2 center, float orthoSize) {
    float seconds = Engine::Current().clock.frameTime;
    // The camera is followed in each frame, even below the threshold, so the time it has rested is
    // already known when a release is due.
    float moved = (center - std::exchange(gcLastCenter, center)).Length();
    float zoomed = std::abs(orthoSize - std::exchange(gcLastOrthoSize, orthoSize));
    // The limit is a speed: in a frame of 0.02 seconds the camera counts as still if it moved and
    // zoomed by less than 0.002. A frame without duration does not break the rest.
    bool isStill = seconds <= 0 || std::max(moved, zoomed) < GC_STILL_SPEED * seconds;
    gcIdleTime = isStill ? gcIdleTime + seconds : 0;
    if (unloadedSinceGC < UNLOAD_GC_THRESHOLD) return;

    bool isQuiet = gcIdleTime >= GC_IDLE_TIME && loadQueue.empty() && unloadQueue.empty();
    // Once 24 units have gone, any of three things ends the wait: a rest of 0.2 seconds with both
    // queues empty, 600 frames of waiting, or 512 units unloaded. The frames are counted only from
    // the threshold on.
    if (++gcDeferFrames < GC_MAX_DEFER_FRAMES && !isQuiet && unloadedSinceGC < UNLOAD_GC_FORCE_THRESHOLD) return;
    gcDeferFrames = unloadedSinceGC = 0;
    Assets::Current().UnloadUnused();
}

Text DecoStreamingSystem::DumpStats() const {
    // Walks all units at each call, while the other figures are just sizes that are read.
    auto count = [this](auto holds) { return int(std::ranges::count_if(allUnits, holds)); };
    int visible = count([](const auto& unit) { return unit->Visible; });
    int locked = count([](const auto& unit) { return unit->LockCount > 0; });
    return Format("流式装修: 单元{0} 已加载{1} 可见{2} 锁定{3} ", UnitCount(), loadedUnits.size(), visible, locked) +
           Format("已加载表{0} 待加载{1} 待卸载{2}", loadedUnits.size(), int(loadQueue.size()),
                  int(unloadQueue.size()));
}

}  // namespace deco
