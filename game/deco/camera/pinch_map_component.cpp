/*
 * Turns fingers, mouse and wheel, or a move asked for by code, into the position and half height
 * of the town's camera. A pending move takes the whole frame, so gestures wait until it ends. A
 * gesture fixes a point of the town and shifts the camera to keep it under the fingers; the speed
 * measured on the way feeds the glide after release. The room the camera has depends on its zoom,
 * so the size is set before the position is clamped.
 */
#include "game/deco/camera/pinch_map_component.h"

#include "engine/scene/engine.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "game/core/look_constants.h"
#include "game/deco/deco_hooks.h"
#include "game/deco/deco_manager.h"
#include "game/deco/scene_root.h"
#include "game/guide/guide_sub_system.h"
#include "game/ui/home_screen.h"
#include "game/ui/layout_utils.h"

namespace deco {

// Seconds in which the measured speed follows the finger, and in which a glide loses all but 1/e of its speed.
constexpr float VELOCITY_SMOOTH_TIME = 0.05f, INERTIA_DECAY_TIME = 0.13f;
constexpr float INERTIA_MIN_SPEED = 0.05f;  // units a second
constexpr float ZoomPerWheelStep = 1.1f;
// A tablet comes less near, and goes less far.
constexpr float PadNearFactor = 0.8f, PadFarFactor = 0.91f;

static Camera& TownCamera() { return *SceneRoot::Instance().mSceneCamera; }

static Vec2 CameraCentre() { return TownCamera().node->Position().XY(); }

static void MoveCameraTo(Vec2 centre) { TownCamera().node->SetPosition({centre, TownCamera().node->Position().z}); }

// At size 5 and an aspect of 0.5 this is 2.5 by 5.
static Vec2 halfViewSize(float size) { return {size * TownCamera().Aspect(), size}; }

// From the middle of the view, in units of the town.
static Vec2 screenToCameraOffset(Vec2 screenPos) { return TownCamera().ToWorld({screenPos, 0}).XY() - CameraCentre(); }

static float CameraFrameTime() { return Engine::Current().clock.frameTime; }

void PinchMapComponent::Fields(FieldList& f) {
    f("minCameraScale", minCameraScale);
    f("maxCameraScale", maxCameraScale);
    f("extraMinCameraScale", extraMinCameraScale);
    f("extraMaxCameraScale", extraMaxCameraScale);
}

void PinchMapComponent::Created() {
    minCameraPosition = node->Find("MinPosition")->Position().XY();
    maxCameraPosition = node->Find("MaxPosition")->Position().XY();
    if (!CommonUtils::IsWideScreenDevice()) return;
    // A larger scale shows more of the town, so dividing the lower limit keeps the camera farther
    // off: 0.6 becomes 0.75, while the upper 1.6 becomes 1.456. The fields are changed in place,
    // so a second run would apply the factors twice.
    minCameraScale /= PadNearFactor;
    extraMinCameraScale /= PadNearFactor;
    maxCameraScale *= PadFarFactor;
    extraMaxCameraScale *= PadFarFactor;
}

void PinchMapComponent::Enabled() { TownCamera().SetEnabled(true); }

// A move can't end while the map is hidden, and may be holding the touches.
void PinchMapComponent::Disabled() {
    cancelGesture();
    move.reset();
    // TownCamera() needs the root and its camera; here either may be gone already.
    if (SceneRoot* root = SceneRoot::Existing(); root && root->mSceneCamera) root->mSceneCamera->SetEnabled(false);
}

void PinchMapComponent::Frame() {
    if (move) return updateFocus();
    Pointers pointers = samplePointers();
    // A rejected touch doesn't count as still, because beginGesture must run once more after the
    // fingers lift to clear the flag.
    bool isStill = gesture == Gesture::None && !pointerRejected && velocity == Vec2();
    if (isStill && pointers.Count == 0 && Input::Current().Wheel() == 0) return;
    // Losing control also ends a glide, so the map doesn't drift on when control comes back.
    if (!canControl()) return cancelGesture();
    updateGesture(pointers);
    updateWheelZoom();
    // Comes after the wheel, which sets the speed to zero and so stops a glide.
    if (pointers.Count == 0) updateInertia();
}

// Asked for gestures, wheel and glide, but not for moves, which Frame() handles before it gets
// here.
bool PinchMapComponent::canControl() const {
    Ref<DecoManager> town = DecoManager::Current();
    if (!town || town->IsPauseMove() || TouchLock::IsHeld() || DecoHooks::IsWorldGuideRunning()) return false;
    if (GuideSubSystem* guides = GuideSubSystem::Existing(); guides && guides->IsShowingGuide()) return false;
    Ref<HomeScreen> home = HomeScreen::Opened();
    return home && !home->Pausing && home->Status() != DecoUIStatus::Decoration && World && !World->IsPreviewMode();
}

// --- gestures --------------------------------------------------------------------------------------------------------

PinchMapComponent::Pointers PinchMapComponent::samplePointers() {
    const Input& input = Input::Current();
    // The mouse counts only when the touch list is empty. It keeps the default id -1, so a held
    // button goes on matching its own pan.
    if (input.Touches().empty()) return input.Mouse().isDown ? Pointers{1, input.Mouse().position, {}} : Pointers();
    Pointers pointers;
    for (const Touch& touch : input.Touches()) {
        // Further fingers are ignored while two are down. When one of those lifts, the next moves
        // up, and its new id starts a new gesture.
        if (touch.IsOver() || pointers.Count == 2) continue;
        (pointers.Count == 0 ? pointers.P0 : pointers.P1) = touch.position;
        (pointers.Count == 0 ? pointers.Id0 : pointers.Id1) = touch.finger;
        ++pointers.Count;
    }
    return pointers;
}

bool PinchMapComponent::gestureMatches(const Pointers& pointers) const {
    if (gesture == Gesture::Pan) return pointers.Count == 1 && pointers.Id0 == fingerId0;
    // The order of the two fingers doesn't matter: 3 and 7 match 7 and 3, but not 3 and 8. Middle
    // and distance are the same either way.
    return gesture == Gesture::Pinch && pointers.Count == 2 &&
           std::minmax(pointers.Id0, pointers.Id1) == std::minmax(fingerId0, fingerId1);
}

void PinchMapComponent::updateGesture(const Pointers& pointers) {
    // A changed set of fingers takes a new anchor, so lifting one finger of a pinch goes over into
    // a pan without a jump.
    if (!gestureMatches(pointers)) return beginGesture(pointers);
    // Reckoned from the start of the pinch, so rounding doesn't add up. Fingers going from 200 to
    // 400 apart halve a size of 5 to 2.5, which the default limit holds at 2.75. The offset in the
    // next line depends on this size, so the order matters.
    if (gesture == Gesture::Pinch) SetGestureSize(pinchStartSize * pinchStartDist / pointers.Distance());
    applyCameraPosition(anchorWorld - screenToCameraOffset(pointers.Mid()));
}

void PinchMapComponent::beginGesture(const Pointers& pointers) {
    if (pointers.Count == 0) {  // the speed stays, so the map glides on
        pointerRejected = false;
        gesture = Gesture::None;
        return;
    }
    // Stays rejected until no finger is down, even if the touch slides off the window.
    if (pointerRejected) return;
    velocity = {};
    // Tested only when no gesture is running, so a second finger that lands on a window doesn't
    // break off a pan.
    pointerRejected = gesture == Gesture::None && CommonUtils::IsTouchUi();
    if (pointerRejected) return;

    gesture = pointers.Count == 1 ? Gesture::Pan : Gesture::Pinch;
    fingerId0 = pointers.Id0;
    fingerId1 = pointers.Id1;
    pinchStartDist = pointers.Distance();
    pinchStartSize = TownCamera().halfHeight;
    anchorWorld = CameraCentre() + screenToCameraOffset(pointers.Mid());
}

void PinchMapComponent::cancelGesture() {
    pointerRejected = false;
    gesture = Gesture::None;
    velocity = {};
}

void PinchMapComponent::updateWheelZoom() {
    const Input& input = Input::Current();
    if (gesture != Gesture::None || input.Wheel() == 0 || CommonUtils::IsTouchUi()) return;
    Vec2 mouse = input.Mouse().position;
    // Must be read before the zoom. At size 5 a mouse 2 units from the middle is about 1.82 away
    // after one step in, so the centre moves 0.18 towards it, and the same point stays under the
    // mouse.
    Vec2 pointedAt = CameraCentre() + screenToCameraOffset(mouse);
    SetGestureSize(TownCamera().halfHeight / std::pow(ZoomPerWheelStep, input.Wheel()));
    MoveCameraTo(clampToBounds(pointedAt - screenToCameraOffset(mouse)));
    velocity = {};
}

void PinchMapComponent::SetGestureSize(float size) {
    TownCamera().halfHeight =
        Clamp(size, DEFAULT_CAMERA_SIZE * extraMinCameraScale, DEFAULT_CAMERA_SIZE * extraMaxCameraScale);
}

void PinchMapComponent::applyCameraPosition(Vec2 target) {
    Vec2 before = CameraCentre();
    MoveCameraTo(clampToBounds(target));
    float seconds = CameraFrameTime();
    if (seconds <= 0) return;
    // Measured after clamping, so dragging against an edge builds up no speed.
    Vec2 measured = (CameraCentre() - before) / seconds;
    // The share depends on the frame's length, so smoothing acts alike at different frame rates:
    // 0.05 seconds take in about 63% of the difference. A finger held still brings the speed down,
    // so a late release hardly glides.
    velocity += (measured - velocity) * Clamp01(1 - std::exp(-seconds / VELOCITY_SMOOTH_TIME));
}

void PinchMapComponent::updateInertia() {
    float seconds = CameraFrameTime();
    if (velocity == Vec2() || seconds <= 0) return;
    Vec2 wanted = CameraCentre() + velocity * seconds;
    Vec2 reached = clampToBounds(wanted);
    MoveCameraTo(reached);
    velocity *= std::exp(-seconds / INERTIA_DECAY_TIME);
    // An axis stopped by an edge loses its speed alone, so the map can slide on along that edge.
    if (!NearlyEqual(reached.x, wanted.x)) velocity.x = 0;
    if (!NearlyEqual(reached.y, wanted.y)) velocity.y = 0;
    // The decay by itself would approach zero without soon reaching it; the cut lets Frame()
    // return early again.
    if (velocity.SquaredLength() < INERTIA_MIN_SPEED * INERTIA_MIN_SPEED) velocity = {};
}

// --- the town's edges ------------------------------------------------------------------------------------------------

// A view that is larger than the town lies over its middle.
Vec2 PinchMapComponent::clampToBounds(Vec2 position) const {
    Vec2 half = halfViewSize(TownCamera().halfHeight);
    // In a town from -10 to 10, a half width of 4 leaves the centre -6 to 6. With 12 the limits
    // cross at 2 and -2, and the centre becomes 0.
    Vec2 low = minCameraPosition + half, high = maxCameraPosition - half;
    auto within = [](float value, float low, float high) {
        return low > high ? (low + high) / 2 : Clamp(value, low, high);
    };
    return {within(position.x, low.x, high.x), within(position.y, low.y, high.y)};
}

// Takes the scale as an argument because a move needs the edges as they will be at its end, not at
// the camera's present zoom.
Vec2 PinchMapComponent::BoundaryPosition(Vec2 position, float scale) const {
    Vec2 half = halfViewSize(DEFAULT_CAMERA_SIZE * scale);
    Vec2 low = minCameraPosition + half, high = maxCameraPosition - half;
    return {Clamp(position.x, low.x, high.x), Clamp(position.y, low.y, high.y)};
}

// --- moves -----------------------------------------------------------------------------------------------------------

float PinchMapComponent::CurrentCameraScale() const { return TownCamera().halfHeight / DEFAULT_CAMERA_SIZE; }

float PinchMapComponent::ClampFocusScale(float scale) const { return Clamp(scale, minCameraScale, maxCameraScale); }

void PinchMapComponent::FocusPosition(Vec2 position, float scale, float focusTime, Function<void()> onFinish) {
    scale = ClampFocusScale(scale);
    // Starts from where the camera is now, so a move that replaces another goes on without a jump.
    move = {CameraCentre(),     BoundaryPosition(position, scale), CurrentCameraScale(), scale, focusTime, 0,
            std::move(onFinish)};
    cancelGesture();
}

void PinchMapComponent::FocusBeside(float coveredShare, Vec2 position, float scale, float focusTime) {
    FocusPosition(position, scale, focusTime, {});
    // With a quarter covered, scale 1 becomes 1.33, and the free three quarters show the width
    // that scale 1 shows on a whole screen. The share must stay below 1. This comes after the
    // clamp, so the result may exceed maxCameraScale.
    move->targetScale /= 1 - coveredShare;
    move->targetPosition = BoundaryPosition(position, move->targetScale);
    float halfWidth = halfViewSize(DEFAULT_CAMERA_SIZE * move->targetScale).x, covered = 2 * halfWidth * coveredShare;
    // The panel hides the left, so the centre goes left by half its width: with a half width of 4
    // and 2 units covered, it lies 1 left of the position, which is then in the middle of the free
    // part. The lower limit gives way by the covered width.
    move->targetPosition.x =
        Clamp(position.x - covered / 2, minCameraPosition.x + halfWidth - covered, maxCameraPosition.x - halfWidth);
}

void PinchMapComponent::ReturnIntoBounds(float focusTime) {
    // A pending move is judged by its target, since the camera is still on its way.
    Vec2 centre = move ? move->targetPosition : CameraCentre();
    float scale = move ? move->targetScale : CurrentCameraScale();
    // Too large a scale and a centre too far left are what FocusBeside can leave behind. If
    // neither holds, a pending move runs on untouched.
    if (scale > maxCameraScale || BoundaryPosition(centre, scale).x > centre.x)
        FocusPosition(centre, scale, focusTime, {});
}

void PinchMapComponent::updateFocus() {
    move->elapsed += CameraFrameTime();
    bool isThere = move->elapsed >= move->seconds;
    // The last step takes exactly 1, so the camera ends on its target whatever the curve gives,
    // and a move of 0 seconds isn't divided by.
    float share = isThere ? 1 : AnimationConfig::curve.At(move->elapsed / move->seconds);
    TownCamera().halfHeight = DEFAULT_CAMERA_SIZE * Lerp(move->originScale, move->targetScale, share);
    MoveCameraTo(Lerp(move->originPosition, move->targetPosition, share));
    // The move is emptied before its callback runs, so the callback can start another one that
    // stays.
    if (isThere) std::exchange(move, std::nullopt)->onFinish();
}

void PinchMapComponent::FocusTargetPosition(Vec2 position, float scale, bool check_boundary) {
    // Set first, because clampToBounds reads the camera's size.
    TownCamera().halfHeight = DEFAULT_CAMERA_SIZE * ClampFocusScale(scale);
    MoveCameraTo(check_boundary ? clampToBounds(position) : position);
    cancelGesture();
}

void PinchMapComponent::Reset() {
    cancelGesture();
    move.reset();
    TownCamera().node->SetPosition({});
    TownCamera().halfHeight = DEFAULT_CAMERA_SIZE;
}

}  // namespace deco
