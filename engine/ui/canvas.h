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

    // The camera that sees the outermost canvas; the main one if none is given.
    Ref<Camera> camera;
    // Whether it covers the whole screen, this far in front of its camera. Without a camera it then lies above
    // everything, a world unit to a pixel. Otherwise it stands in the world, where its node is.
    Shown<bool> fillsScreen{false};
    Shown<float> distance{100};

    // How much of it there is on the screen that it fills.
    Shown<Vec2> reference{{1334, 750}};
    Shown<CanvasFit> fit{CanvasFit::Match};
    Shown<float> match{1.0f};  // 0 keeps the reference's width, 1 its height

    // Drawn by sorting layer, then order, then from far to near, then place in the tree. A canvas below another one is
    // part of it unless it has an order of its own.
    Shown<bool> ownOrder{false};
    Shown<Text> sortingLayer{"Default"};
    Shown<int> order{0};

    Shown<bool> takesTouches{false};  // what lies on this very canvas; each one needs it for itself

    bool isWhole = false;  // since it was enabled, all that it shows has been ready to be drawn

    void Fields(FieldList& f) override;
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    bool IsOutermost() const;
    bool IsOverlay() const { return fillsScreen && !camera; }
    Ref<Camera> ShownBy() const;  // none for an overlay
    // Size and place of one that fills the screen. The frame sees to them; call this to have them at once.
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
