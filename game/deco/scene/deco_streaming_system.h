// Keeps only that part of the town in the scene which lies around the camera.
//
// Every item that stands on a node, and every piece of scenery, is a unit, filed in a grid by its position. Around the
// view lie three ranges: units that touch the innermost are shown; those whose position is within the middle one are
// loaded; those that no longer touch the outermost are unloaded. Loads are found through the grid, all else goes over
// the loaded units, so nothing here grows with the town. A frame loads and unloads only a few.
#pragma once

#include <deque>
#include <memory>

#include "game/deco/deco_node.h"

namespace engine {
class Camera;
}

namespace deco {

class DecoManager;

class DecoStreamingSystem {
public:
    explicit DecoStreamingSystem(DecoManager& town) : town(town) {}

    void SetCamera(Ref<Camera> sceneCamera);
    // Off: all is loaded and shown.
    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);
    // Of a view that is yet to come.
    bool IsInLoadRange(Vec2 position, Vec2 center, float orthoSize) const;

    // Again for the same node or row, they only bring its unit up to date. The row is known by its address.
    void RegisterNode(DecoNode& node, Ref<DecoItem> current, Vec2 position, DecoWorld& world);
    void RegisterWorldItem(const DecoItemPosConfig& config, Ref<Node> obj, DecoWorld& world);
    void NotifyItemChanged(const DecoNode& node, Ref<DecoItem> newItem);
    // A locked node is loaded and shown at once, and stays loaded.
    void Lock(const DecoNode& node);
    void Unlock(const DecoNode& node);
    // Forgets the units, and unloads nothing: all of them, or those of one world.
    void Clear();
    void Forget(const DecoWorld& world);
    // Another world is shown.
    void MarkDirty() { dirty = true; }

    void Update();

    int UnitCount() const { return int(allUnits.size()); }
    Text DumpStats() const;

private:
    enum class UnitKind { DecoItem, WorldItem };
    struct Unit {
        UnitKind Kind{};
        Vec2 Position;
        Ref<DecoWorld> World;
        Ref<DecoNode> Node{};  // of an item
        Ref<DecoItem> Current{};
        const DecoItemPosConfig* Row = nullptr;  // of scenery, only as its key
        DecoItemPosConfig Config{};
        Ref<engine::Node> WorldItemObject{};
        std::vector<Ref<Renderer>> CachedRenderers{};

        bool Visible = true, LoadFailed = false;
        int LockCount = 0;
        int LoadedIndex = -1;
        std::optional<Rect> WorldRect{};

        bool Loaded() const { return LoadedIndex >= 0; }
        bool Intersects(const Rect& range) const;
    };

    Unit& addUnit(Unit unit);
    void File(Unit& unit);
    void markLoaded(Unit& unit, bool loaded);
    void TakeItem(Unit& unit, Ref<DecoItem> item);
    void TakeObject(Unit& unit, Ref<Node> obj);
    static void updateWorldRect(Unit& unit);

    void loadUnit(Unit& unit);
    void unloadUnit(Unit& unit);
    static void setUnitVisible(Unit& unit, bool visible);
    static void applyVisible(const Unit& unit);

    Rect RangeAround(Vec2 center, float orthoSize, float scale) const;
    bool NeedsRefresh(Vec2 center, float orthoSize) const;
    void refresh(Vec2 center, float orthoSize);
    void QueueLoads(const Rect& loadRange);
    void processQueues();
    void updateDeferredGC(Vec2 center, float orthoSize);

    DecoManager& town;
    Ref<Camera> camera;
    bool enabled = true, dirty = true;

    std::vector<std::unique_ptr<Unit>> allUnits;
    Map<int64_t, List<Unit*>> cells;
    Map<const DecoNode*, Unit*> unitByNode;
    Map<const DecoItemPosConfig*, Unit*> unitByWorldItem;
    List<Unit*> loadedUnits;
    std::deque<Unit*> loadQueue, unloadQueue;

    // Of the last refresh.
    Vec2 lastCenter;
    float lastOrthoSize = -1;
    Rect visibleRect;

    // Assets that nothing uses any more are freed when the camera rests.
    int unloadedSinceGC = 0, gcDeferFrames = 0;
    float gcIdleTime = 0, gcLastOrthoSize = 0;
    Vec2 gcLastCenter;
};

}  // namespace deco
