// A world is one town: areas, which have stages, which have nodes, which show items. It takes the player's touches,
// knows what to build next, and moves the camera. The shown one is DecoManager's CurrentWorld.
#pragma once

#include <optional>

#include "game/deco/deco_area.h"
#include "game/deco/scene/deco_world_graphic.h"

namespace save {
struct StorageWorld;
}

namespace deco {

class PathPoint;

enum class WorldViewMode { Normal, Preview };

// A world's row and its saved record. Only this changes the record.
class DecoWorldData {
public:
    explicit DecoWorldData(const TableWorlds& config);

    const TableWorlds Config;
    StorageWorld& Storage() const;
    void Unlock();
};

// Where the camera looks, and half the height that it sees.
struct CameraFocus {
    Vec2 center;
    float orthoSize = 0;
};

class DecoWorld : public DecoGraphicHost<DecoWorldGraphic> {
public:
    enum class Status { Lock, Unlock };

    explicit DecoWorld(const TableWorlds& config);

    // --- All worlds together, by id, in the order in which they were built (deco_registries.cpp) ---

    static Map<int, Ref<DecoWorld>>& WorldLib();
    static Map<int, Ref<DecoArea>>& AreaLib();
    static Map<int, Ref<DecoStage>>& StageLib();
    static Map<int, Ref<DecoNode>>& NodeLib();
    static Map<int, Ref<DecoItem>>& ItemLib();
    static Map<live::EActivityType, List<Ref<DecoItem>>>& ActivityItemLib();
    // The nodes whose bubbles were last shown or hidden.
    static List<Ref<DecoNode>>& SuggestNode();
    static List<Ref<DecoNpc>>& NpcLib();
    static Map<int, Ref<PathPoint>>& PathPointLib();

    // --- Its areas and how far they are (deco_world.cpp) ---

    const int Id;
    DecoWorldData Data;
    // In the order of its row.
    const Map<int, Ref<DecoArea>>& AreaDict() const { return areaDict; }

    bool IsLocked() const;
    // Opens it and its first area. Whoever enters a later world has left through the harbour, so that counts as built.
    void TryUnlock();
    bool IsFinish() const;
    // The same, and then it shows its sign.
    bool TryWorldFinish();
    // Starts the harbour's story if that is due; true when it is.
    bool CheckUnlock109AreaStory() const;

    // These three tell of the current world, whichever is asked. The stage is the last one once all are finished.
    int GetCurrentStageId() const;
    List<int> GetCurrentAreaQvMapIds() const;  // none without an area that is being built
    int GetCurrentAreaUnlockedKeyCount() const;

    // Of all nodes that the player can work on.
    void ShowBubble(bool isShow);
    // The bubble of the one to begin with, or none.
    Ref<Node> GetSuggestNodeBubble() const;

    // --- In the scene (deco_world.cpp) ---

    void UnloadGraphic() override;
    void Show(bool fromLogin, bool focusToSuggestNode);
    void Hide();
    void Update(float deltaTime);
    // The areas' darkness and download markers.
    void RefreshAreaStatus();
    Ref<PinchMapComponent> PinchMap() const { return Graphic.PinchMap; }
    Ref<deco::PathMap> PathMap() const { return Graphic.PathMap; }
    Vec3 FindAreaBaseAnchor(int areaId) const { return Graphic.FindAreaBaseAnchor(areaId); }

    // --- Touches (deco_world_touches.cpp) ---

    static constexpr float DefaultZ = DecoItemTouchResult().z;
    static bool FrontTest(float a, float b) { return a < b; }
    static float ConvertZFromSoringLayerAndOrder(int layerIndex, int sortingOrder);

    Ref<DecoNode> SelectedNode;
    Ref<DecoArea> SelectedArea() const { return selectedArea; }
    // Opens the choice of the node's items with this one chosen (or 0), or tells the player why there is none.
    void Select(Ref<DecoNode> node, int itemId, bool fromFirstBuy);

    // --- The camera (camera/deco_world_camera.cpp). A move to what doesn't exist calls back at once. ---

    static constexpr float CAMERA_SCALE_AREA_FAR = 1.6f, CAMERA_SCALE_AREA_NEAR = 1, CAMERA_ACTIVITY_PREVIEW = 1.432f;

    void LookAtSuggestNode(bool animate);
    // Where that will be, before the world is shown.
    std::optional<CameraFocus> TryGetInitialCameraFocus() const;
    void FocusNode(int nodeId, Function<void()> onFinished = {});
    // The same, and nothing takes touches until the move has ended or is cut off.
    void FocusNodeUntouched(int nodeId, Function<void()> onFinished = {});
    // Once for a save, in the first world; false at all other times. Calls back when its story is over.
    bool TryWorldIntroduceCameraAnimation(Function<void()> onIntroduced = {});
    void PlayAreaFinishCameraAnimation(int areaId, Function<void()> onFinish);
    // Unveils the area when the camera is there.
    void PlayAreaUnlockCameraAnimation(int areaId, Function<void()> onFinished);
    void PreviewModeArea(int areaId, bool animate);
    void FocusOnFestivalView(int areaId, Ref<Node> focustTransform = nullptr);

    // --- Previews (camera/deco_world_previews.cpp). Each goes to the world that it shows, which then stands still and
    // takes no touch until the caller ends the preview. ---

    bool IsPreviewMode() const { return worldViewMode == WorldViewMode::Preview; }
    void PreviewAreaStage(int themeId, int stageId);
    void EndPreviewAreaStage(int themeId, int stageId, int areaId);
    void PreviewFestivalArea(int areaId, const List<int>& itemList, Ref<Node> focustTransform = nullptr);
    void PreviewItemList(const List<int>& itemList, float cameraScale);
    // Ends those two. Nothing happens with an empty list.
    void ExistFestivalViewMode(const List<int>& itemList);
    // Shows the items and looks at them, but life goes on.
    void FocusOnModelRewardItems(const List<int>& itemList, float cameraScale);

private:
    enum class TouchStatus { None, Begin, ArrowTip, LongPress };

    void initAreas();
    void RepairMissedBuildings();
    void RepairMissedUnlock();
    static void FixBug_AutoFinish109();
    Ref<DecoNode> findSuggestNode() const;
    void updateSuggestNode();

    void updateTouch();
    void BeginTouch(Vec2 position);
    void EndTouchAsTap();
    Ref<DecoNode> OwnedNodeAt(Vec2 screenPos);

    void focus(Ref<Node> point, float scale, bool animate, float focusTime, Function<void()> onFinished);
    void focusNodeList(const List<Ref<DecoNode>>& nodes, float cameraScale);
    void Unveil(int areaId);
    void BeginPreview();
    static void showMoveblesOnMap(bool show);

    std::vector<std::unique_ptr<DecoArea>> areas;
    Map<int, Ref<DecoArea>> areaDict;
    WorldViewMode worldViewMode = WorldViewMode::Normal;

    TouchStatus touchStatus = TouchStatus::None;
    Vec2 touchStartPosition;
    double touchStartTime = 0;
    Ref<DecoArea> selectedArea;
};

}  // namespace deco
