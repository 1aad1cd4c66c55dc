// Moves the town's camera: one finger drags, and lets it glide on; two fingers or the wheel zoom; code sends it to a
// place. The view stays between the children MinPosition and MaxPosition. The camera is on while this map is shown.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace engine {
class Camera;
}

namespace deco {

class DecoWorld;

class PinchMapComponent : public Component {
    COMPONENT(PinchMapComponent)
public:
    static constexpr float DEFAULT_CAMERA_SIZE = 5;  // half the height of the view at scale 1

    Ref<DecoWorld> World;

    float CurrentCameraScale() const;
    // Glides there; meanwhile it takes no gesture. The callback of a move that is cut off is dropped.
    void FocusPosition(Vec2 position, float scale, float focusTime, Function<void()> onFinish);
    // The same beside a panel over that share of the screen, on its left: what is left shows as much of the town's
    // width, and beneath the panel the view may pass the town's edge.
    void FocusBeside(float coveredShare, Vec2 position, float scale, float focusTime);
    // When that panel goes.
    void ReturnIntoBounds(float focusTime);
    // Jumps there.
    void FocusTargetPosition(Vec2 position, float scale, bool check_boundary);
    // Ends gesture and move, and goes to the origin at scale 1.
    void Reset();

    void Fields(FieldList& f) override;
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    // Ahead of the late step, in which the bubbles follow.
    void Frame() override;

private:
    enum class Gesture { None, Pan, Pinch };
    // The first two fingers that are down, or the mouse.
    struct Pointers {
        int Count = 0;
        Vec2 P0, P1;
        int Id0 = -1, Id1 = -1;
        Vec2 Mid() const { return Count < 2 ? P0 : (P0 + P1) / 2; }
        float Distance() const { return std::max(1.0f, (P1 - P0).Length()); }
    };
    struct FocusMove {
        Vec2 originPosition, targetPosition;
        float originScale, targetScale;
        float seconds, elapsed;
        Function<void()> onFinish;
    };

    bool canControl() const;
    static Pointers samplePointers();
    bool gestureMatches(const Pointers& pointers) const;
    void updateGesture(const Pointers& pointers);
    void beginGesture(const Pointers& pointers);
    void cancelGesture();
    void updateWheelZoom();
    void updateInertia();
    void updateFocus();

    void applyCameraPosition(Vec2 target);
    void SetGestureSize(float size);
    float ClampFocusScale(float scale) const;
    Vec2 clampToBounds(Vec2 position) const;
    Vec2 BoundaryPosition(Vec2 position, float scale) const;

    float minCameraScale = 0.6f, maxCameraScale = 1.6f;               // of moves
    float extraMinCameraScale = 0.55f, extraMaxCameraScale = 1.432f;  // of gestures
    Vec2 minCameraPosition, maxCameraPosition;

    Gesture gesture = Gesture::None;
    Vec2 anchorWorld;  // the point of the town that stays under the fingers
    int fingerId0 = -1, fingerId1 = -1;
    float pinchStartDist = 0, pinchStartSize = 0;
    bool pointerRejected = false;  // the touch began on a window
    Vec2 velocity;
    std::optional<FocusMove> move;
};

}  // namespace deco
