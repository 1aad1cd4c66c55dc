// What is seen of a figure that moves through the town: a pooled template with an IsometricMoving on its root and a
// Figure. It is drawn only while it is near the screen.
#pragma once

#include "game/deco/scene/deco_graphic.h"

namespace deco {

class IsometricMoving;

class DecoMovableGraphic : public DecoGraphic {
public:
    static constexpr TextView FigureFolder = "Prefabs/Decoration/Figures/";

    static constexpr float VisibleCheckSeconds = 0.1f;  // between two looks whether it is visible

    // (0, 0) while it is not loaded.
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    bool Visible() const;
    // As of the last look.
    bool CountsAsVisible() const { return isVisible; }
    void update(float deltaTime);
    // Gives its nodes back to their pool.
    void leave();

    // The directions on the map that count as rightwards, and as towards the viewer.
    virtual Vec2 Front() const { return {1, 0}; }
    virtual Vec2 Up() const { return {0, -1}; }
    // True when it has turned from its front to its back or the other way, which takes another animation.
    bool SetDirection(bool isLeft, bool isFront);
    virtual void PlayMoving() = 0;

protected:
    // So many pixels beside and above or below the screen it still counts as visible.
    DecoMovableGraphic(float graphicWidth, float graphicHeight);

    void OnLoad() override;
    void OnUnload() override;
    virtual void OnShowGraphic(bool /*show*/) {}
    // Most are drawn going left from the front, and going right from behind.
    virtual bool IsMirrored(bool isLeft, bool isFront) const { return isLeft != isFront; }

    // Its first one; none while it is not loaded.
    Ref<Figure> MainFigure() const;
    // One that its skeleton lacks is logged.
    void Play(TextView animation, bool loop = true) const;
    void PlayFacing(TextView fromFront, TextView fromBehind) const;
    // A slot that it lacks is logged; a text that is no colour changes nothing.
    void Paint(TextView slot, TextView colour) const;

private:
    Text TemplateName() const;

    Ref<IsometricMoving> isometricMoving;
    const float graphicWidth, graphicHeight;
    float visibleCheckTick = 0;
    bool isVisible = true;
};

}  // namespace deco
