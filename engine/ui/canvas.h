// A surface that graphics lie on. The outermost canvas of a tree fills the screen, or stands in the world; any node
// below may carry a canvas of its own, to be drawn in another order.
#pragma once

#include "engine/draw/camera.h"
#include "engine/ui/canvas_part.h"

namespace engine {

// What of the reference size stays when the screen has another shape.
enum class CanvasFit {
    Match,   // its width, its height, or something between
    Expand,  // all of it: one side grows
};

class Canvas : public CanvasPart {
    COMPONENT(Canvas)
public:
    Canvas() : CanvasPart(Role::Canvas) {}

    // The camera in front of which the outermost canvas hangs. Without one it lies above everything, a world unit to a
    // pixel.
    Ref<Camera> camera;
    Shown<float> distance{100.0f};
    // Stands where its node is instead, seen by every camera that draws its layer. Touches come through `camera`, or
    // the main one.
    Shown<bool> inWorld{false};

    Shown<Vec2> reference{{1334, 750}};
    Shown<CanvasFit> fit{CanvasFit::Match};
    Shown<float> match{1.0f};  // 0 keeps the reference's width, 1 its height

    // Drawn by sorting layer, then order, then place in the tree. A canvas below another one is part of it unless it
    // has an order of its own.
    Shown<bool> ownOrder{false};
    Shown<Text> sortingLayer{"Default"};
    Shown<int> order{0};

    Shown<bool> takesTouches{false};  // what lies on this very canvas; each one needs it for itself

    void Fields(FieldList& f) override;
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    bool IsOutermost() const;
    Ref<Camera> ShownBy() const;
    // Gives the outermost canvas its size and place. The frame does this; call it to have them at once.
    void FitToScreen();

private:
    struct Place {
        Vec2 size;
        Vec3 position;
        Quat rotation;
        float scale = 0;
        friend bool operator==(const Place&, const Place&) = default;
    };
    Place WorkOutPlace() const;
    Place placed;
    Ref<Camera> knownCamera;
};

// The canvas that a node lies on, the outermost one around it, and the camera that shows it: none for an overlay.
Ref<Canvas> CanvasOf(const Node& node);
Ref<Canvas> OutermostCanvasOf(const Node& node);
Ref<Camera> CameraOf(const Node& node);

// Keeps its node within the safe area of the screen. The parent must fill the screen.
class SafeArea : public Component {
    COMPONENT(SafeArea)
public:
    void Created() override { FitToScreen(); }
    void LateFrame() override { FitToScreen(); }

private:
    void FitToScreen();
    Vec2 low, high;  // fractions of the screen
};

}  // namespace engine
