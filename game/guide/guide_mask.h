// Dims the screen but for a hole, takes every press, and tells whether it was in the hole: the tutorial that owns it
// does what the player meant. Points are those of the mask's own rectangle.
#pragma once

#include "engine/base/function.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"
#include "game/rooms.h"

namespace guide {

enum class GameGuideTouchMaskEnum { Within, Outside };
using GuidePress = Function<void(GameGuideTouchMaskEnum result, Vec2 point)>;

class GuideMask : public Component, public PressHandler {
    COMPONENT(GuideMask)
public:
    GuidePress OnTouchMaskEvent;

    void Show() { node->SetActive(true); }
    void Hide() { node->SetActive(false); }
    bool IsShow() const { return node->IsActive(); }
    void SetCircleVisible(bool visible) { circle->SetActive(visible); }
    // Unseen, it takes presses all the same.
    void SetTransparent(bool isTransparent);

    // Each shows the mask. But for the first, the hole opens half as large again and eases to its size.
    void ChangeTarget(const Node& image);
    void ChangeTarget(const Node& target, float radiusOffset, float radiusScale, bool isTransparent);
    void ChangeTarget(Vec2 uiPoint, float radius, float gradient, bool isTransparent);
    void ChangeTarget(const Node& maskRT, bool isRect, Vec2 rectSize);
    // The hole that was just opened becomes a band of this height.
    void FlattenHole(float height);
    // Keeps all else as it is.
    void MoveHole(Vec2 point);

    Vec2 Center() const { return center; }
    float Radius() const { return targetRadius; }
    Vec2 PointOf(const Node& target) const;
    bool IsTouchMask(Vec2 screenPoint, Vec2& localpos) const;

    void Created() override;
    void Frame() override;
    void OnDown(const PointerEvent& press) override;

private:
    void OpenHole(float radius, float gradient);

    Ref<Graphic> image;
    Ref<Node> circle, hole;
    Ref<Material> material;
    Colour originColor;
    Vec2 center;
    float targetRadius = 0, currentRadius = 0, velocity = 0;
};

}  // namespace guide
