// The way into the home town. It builds the worlds from the tables and the save, loads and shows one of them, and
// changes what stands in it:
//
//     Ref<DecoManager> town = DecoManager::Current();
//     if (town->IsItemLock(itemId)) town->GetItem(itemId)->Buy();
//     town->CurrentWorld->FocusNode(nodeId);
//
// After a login all worlds are there as models; their nodes in the scene come when the home state is entered.
#pragma once

#include "game/deco/deco_world.h"

// clang-format off
namespace engine { class Camera; }
namespace core   { struct SelectItemEvent; struct ShowBubbleEvent; }
// clang-format on

namespace deco {

class DecoStreamingSystem;

class DecoManager : public Object {
public:
    using LoadProgressUpdateCallback = Function<void(float progress)>;

    DecoManager();
    ~DecoManager() override;
    // The application's DecorationMgr; none where no application runs.
    static Ref<DecoManager> Current();

    // --- Worlds (deco_manager.cpp) ---

    Ref<DecoWorld> CurrentWorld;  // none before one is entered, and after it is cleaned
    bool EnableUpdate = false;    // while it is shown

    // Forgets all worlds, and builds them anew.
    void LoadWorlds();
    void CleanAll();
    // Takes it out of the scene; its model stays.
    void CleanCurrentWorld();
    // The saved one; at first the last world that is open.
    int GetCurrentWorldId() const;
    // Shows a world that is loaded.
    void EnterWorld(int worldId, bool fromLogin, bool focusToSuggestNode);
    // Unlocks, loads and enters it behind the curtain, and calls back before that lifts.
    void SwitchWorld(int worldId, bool focusToSuggestNode, Function<void()> onSwtichFinish = {});
    // At once if that world is shown, else behind the curtain that leads there; never without a world.
    void OnceIn(Ref<DecoWorld> world, Function<void(DecoWorld&)> action);
    static void PlayBgMusic();

    void Update(float deltaTime);
    // While it is paused the town takes no touches.
    void PauseAll() { isPauseMove = true; }
    void ResumeAll() { isPauseMove = false; }
    bool IsPauseMove() const { return isPauseMove; }

    // --- Look-ups in all worlds; none for an unknown id ---

    Ref<DecoArea> FindArea(int id) const { return DecoWorld::AreaLib().Get(id); }
    Ref<DecoNode> FindNode(int id) const { return DecoWorld::NodeLib().Get(id); }
    Ref<DecoItem> GetItem(int itemId) const { return DecoWorld::ItemLib().Get(itemId); }
    // Not owned, or unknown.
    bool IsItemLock(int itemId) const;
    // The first area of that restaurant, or -1.
    int GetAreaIdForCookingMapId(int mapId) const;

    // --- Choosing and building (deco_manager_items.cpp) ---

    // Opens the choice on that item's node, with the item chosen.
    void SelectNodeWithItemId(int itemId);
    void EnterPreviewSingleBuilding(int nodeId, int itemId);
    void ExitPreviewSingleBuilding() { EndPreviewNode(); }
    void EndPreviewNode();
    // Without an item the node is left empty. Only a first building takes its time and calls back.
    Task<> ChangeItemAsync(Ref<DecoNode> node, Ref<DecoItem> item, bool firstUnlock, Function<void()> onFinished = {},
                           bool recycleBubble = true);
    // Puts up looks that the player owns. Each first building on a place has its time and its story, so these come
    // last, one after the other; without any the task is done at once.
    Task<> PlaceItems(List<Ref<DecoItem>> items);
    void GuideTapBuildingPoint(int buildingPointId);
    void BuildingPlayAnimation(int buildingPointId, int buildingId, TextView animationName);

    // Celebrates the area whose last story this was, and leads to the next one. False when it is no area's.
    bool TriggerAreaUnlock(int storyId);
    void CelebrateArea(const DecoArea& area);
    void PlayUnlockNewRestaurantEffect(float duration);
    // Grants a stage of a theme and shows it, unless the player has it already.
    void RewardAreaTheme(int themeId, int stageId);

    // --- Loading (deco_manager_loading.cpp) ---

    // A weak device has only one world in the scene at a time.
    static bool LoadSinleWorld();
    // Over some frames. What lies far from the first view is left to the streaming.
    Task<> LoadWorldGraphic(int worldId, LoadProgressUpdateCallback onProgressUpdate = {});
    DecoStreamingSystem& Streaming() const { return *streaming; }
    Ref<Camera> GetCamera() const;

    // For the streaming and the items.
    Ref<Node> SpawnWorldItem(DecoWorld& world, const DecoItemPosConfig& config);
    void DespawnWorldItem(DecoWorld& world, Ref<Node> obj);
    void AppendItemToAtlas(DecoItem& item);
    void ReleaseItemFromAtlas(DecoItem& item);

private:
    void OnShowBubble(const ShowBubbleEvent& event);
    void OnUnSelectNode();
    void OnPreviewItem(const SelectItemEvent& event);
    void Preview(Ref<DecoNode> node, int itemId);
    Task<> SwitchBehindCurtain(int worldId, bool focusToSuggestNode, Function<void()> onSwtichFinish);

    Task<> loadWorldGraphicInternal(int worldId, LoadProgressUpdateCallback onProgressUpdate);
    Task<> LoadOneWorld(Ref<DecoWorld> world, bool isWanted, LoadProgressUpdateCallback onProgressUpdate);
    void PlaceWorldItem(DecoWorld& world, const DecoItemPosConfig& row, bool isNear);
    void PlaceItem(DecoItem& item, Vec2 position, bool isNear);
    Ref<Node> loadWorldItem(DecoWorld& world, const DecoItemPosConfig& config);

    std::vector<std::unique_ptr<DecoWorld>> worlds;
    std::unique_ptr<DecoStreamingSystem> streaming;
    Ref<DecoNode> previewNode;
    bool isPauseMove = false, batchLoadingGraphic = false;
};

}  // namespace deco
