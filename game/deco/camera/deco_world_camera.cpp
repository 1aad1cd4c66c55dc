// Where a world's camera goes, how near, and how fast.
#include "engine/ui/pointer.h"
#include "game/config/global_config_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"
#include "game/deco/deco_world.h"
#include "game/framework/audio_logic_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/layout_utils.h"
#include "game/ui/story_door.h"

namespace deco {

// Seconds for a usual move, for a preview, and for the slow approach that introduces the town.
constexpr float CameraMoveSeconds = 1, PreviewMoveSeconds = 0.5f, IntroductionSeconds = 2.5f;

// The callback of a move, which holds all touches off. It lets them go also when the move is dropped.
static Function<void()> UntouchedUntil(Ref<Object> owner, Function<void()> then) {
    // Touches are let go before the callback runs, so what it starts, such as a story, does not
    // find them still held by this move.
    return [lock = TouchLock(owner), then]() mutable {
        lock.Release();
        then();
    };
}

// A 0 in the node's config stands for no value of its own. A wide screen reads cameraFocusPad and
// then the default for pads; it does not fall back on the node's cameraFocus.
static float CameraScaleFor(const DecoNode& node) {
    bool isPad = CommonUtils::IsWideScreenDevice();
    if (float own = isPad ? node.Config.cameraFocusPad : node.Config.cameraFocus; own != 0) return own;
    return GlobalConfigManager::Instance().GetGlobalFloatConfig(
        isPad ? GlobalNumberConfigKey::deco_camera_focus_default_pad
              : GlobalNumberConfigKey::deco_camera_focus_default);
}

// Without a point the camera stays where it is, but the callback still runs, at once. Callers rely
// on this: it releases the touch lock and carries on the story or the window that waits for the
// move.
void DecoWorld::focus(Ref<Node> point, float scale, bool animate, float focusTime, Function<void()> onFinished) {
    if (!point) return onFinished();
    Graphic.focus(point->Position().XY(), scale, animate, focusTime, std::move(onFinished));
}

// --- nodes -----------------------------------------------------------------------------------------------------------

void DecoWorld::LookAtSuggestNode(bool animate) {
    // With no node to suggest, the camera jumps to "FinishPosition" whatever animate says.
    if (Ref<DecoNode> node = findSuggestNode())
        focus(node->IconTipTransform(), CAMERA_SCALE_AREA_NEAR, animate, CameraMoveSeconds, {});
    else
        focus(Graphic.FindInMap("FinishPosition"), CAMERA_ACTIVITY_PREVIEW, false, 0, {});
}

// Makes the same choice as LookAtSuggestNode but only returns it, without moving the camera; a
// change to one belongs in both. The size is the default camera size times the scale, so a scale
// of 0.5 would give half of it. Without a point there is no focus to return.
std::optional<CameraFocus> DecoWorld::TryGetInitialCameraFocus() const {
    Ref<DecoNode> node = findSuggestNode();
    Ref<Node> point = node ? node->IconTipTransform() : Graphic.FindInMap("FinishPosition");
    if (!point) return std::nullopt;
    float scale = node ? CAMERA_SCALE_AREA_NEAR : CAMERA_ACTIVITY_PREVIEW;
    return CameraFocus{point->Position().XY(), PinchMapComponent::DEFAULT_CAMERA_SIZE * scale};
}

// An unknown id is logged and the callback is called all the same, so nobody waits for a move that
// never starts.
void DecoWorld::FocusNode(int nodeId, Function<void()> onFinished) {
    if (Ref<DecoNode> node = NodeLib().Get(nodeId))
        return focus(node->CameraTipTransform(), CameraScaleFor(*node), true, CameraMoveSeconds, std::move(onFinished));
    DebugUtil::LogError("Focus[{0}] error, not found nodeId", nodeId);
    onFinished();
}

void DecoWorld::FocusNodeUntouched(int nodeId, Function<void()> onFinished) {
    FocusNode(nodeId, UntouchedUntil(this, onFinished));
}

// Aims at the middle of the nodes' points. Nodes without a point are not counted: points at (0, 0)
// and (4, 2) with a third missing give (2, 1). If none has a point the camera stays, which also
// avoids dividing by 0.
void DecoWorld::focusNodeList(const List<Ref<DecoNode>>& nodes, float cameraScale) {
    Vec2 sum;
    int count = 0;
    for (Ref<DecoNode> node : nodes) {
        Ref<Node> point = node->CameraTipTransform();
        if (!point) continue;
        sum += point->Position().XY();
        ++count;
    }
    if (count > 0) Graphic.focus(sum / float(count), cameraScale, true, CameraMoveSeconds, {});
}

// --- areas -----------------------------------------------------------------------------------------------------------

// It counts once its story has been told: who leaves the game before that is greeted the next time.
bool DecoWorld::TryWorldIntroduceCameraAnimation(Function<void()> onIntroduced) {
    // False means that nothing was started and onIntroduced will not be called, so the caller has
    // to go on by itself.
    if (Id != TownIds::FirstWorld || GetStorage<StorageGlobal>().Guide.WorldIntroFinished.Get(Id)) return false;

    Ref<DecoArea> area = AreaLib().Get(TownIds::FirstArea);
    Ref<Node> point = area ? area->Graphic.CameraOut() : nullptr;
    // The finished mark is set before the caller is told, so a check made in onIntroduced already
    // finds it. The world's id is copied, which lets this run without touching the world.
    auto finish = [worldId = Id, onIntroduced](bool) {
        GetStorage<StorageGlobal>().Guide.WorldIntroFinished.Set(worldId, true);
        onIntroduced();
    };
    auto tellStory = [worldId = Id, finish] {
        Doors::Story(StoryTrigger::AfterWorldIntro, ToText(worldId), finish, {});
    };
    // The jump to the far view must come first, as it is where the slow approach begins. The story
    // waits for the end of the approach, and the true below is returned as soon as both moves are
    // ordered.
    focus(point, CAMERA_SCALE_AREA_FAR, false, 0, {});
    focus(point, CAMERA_SCALE_AREA_NEAR, true, IntroductionSeconds, UntouchedUntil(this, tellStory));
    return true;
}

// An area that is not found gives no point, so focus runs the callback straight away.
void DecoWorld::PlayAreaFinishCameraAnimation(int areaId, Function<void()> onFinish) {
    Ref<DecoArea> area = AreaLib().Get(areaId);
    focus(area ? area->Graphic.CameraOut() : nullptr, CAMERA_SCALE_AREA_FAR, true, CameraMoveSeconds,
          UntouchedUntil(this, onFinish));
}

void DecoWorld::PlayAreaUnlockCameraAnimation(int areaId, Function<void()> onFinished) {
    Ref<DecoArea> area = AreaLib().Get(areaId);
    // The area is unveiled when the camera has arrived, and before onFinished, so the caller finds
    // the mask already removed.
    auto arrive = [world = Ref<DecoWorld>(this), areaId, onFinished] {
        world->Unveil(areaId);
        onFinished();
    };
    // Aims at the area's CameraIn, where the finish animation uses CameraOut and the far scale.
    focus(area ? area->Graphic.CameraIn() : nullptr, CAMERA_SCALE_AREA_NEAR, true, CameraMoveSeconds,
          UntouchedUntil(this, arrive));
}

// The data loses its mask before RefreshMask, which would otherwise work from the old state. For
// an unknown area neither story nor sound is started.
void DecoWorld::Unveil(int areaId) {
    Ref<DecoArea> area = areaDict.Get(areaId);
    if (!area) return;
    area->Data.RemoveMask();
    area->RefreshMask();
    Doors::Story(StoryTrigger::UnlockNewArea, ToText(areaId), {}, {});
    AudioLogicManager::Instance().PlaySound("sfx_ui_area_unlock");
}

// The point is placed with regard to the share of the screen that the directory notice covers, so
// the preview is not hidden behind it. Without a point or a PinchMap nothing moves.
static void LookAtPreview(const DecoWorld& world, const DecoArea& area, Ref<Node> point, float seconds) {
    if (!point || !world.PinchMap()) return;
    world.PinchMap()->FocusBeside(UIDecorationDirectoryNoticeController::CoveredShare(), point->Position().XY(),
                                  area.Config.previewScale, seconds);
}

// Without animate the time is 0 seconds instead of 0.5.
void DecoWorld::PreviewModeArea(int areaId, bool animate) {
    if (Ref<DecoArea> area = AreaLib().Get(areaId))
        LookAtPreview(*this, *area, area->Graphic.CameraPreview(), animate ? PreviewMoveSeconds : 0);
}

// The given node takes the place of the area's own preview point, which serves when it is null;
// the scale is the area's previewScale in both cases.
void DecoWorld::FocusOnFestivalView(int areaId, Ref<Node> focustTransform) {
    if (Ref<DecoArea> area = AreaLib().Get(areaId))
        LookAtPreview(*this, *area, focustTransform ? focustTransform : area->Graphic.CameraPreview(),
                      PreviewMoveSeconds);
}

}  // namespace deco
