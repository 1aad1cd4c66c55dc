// Small components for templates that move or turn their own node.
#pragma once

#include "engine/base/curve.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

// Once isPlay is set, it goes from where it first stood to the target, as far as the curve says at each second. It ends
// when it is there. The curve is written as times and values: TimeAnimationCurve="0 0  0.5 1".
class AnimCurvePlayer : public Component {
    COMPONENT(AnimCurvePlayer)
public:
    Curve TimeAnimationCurve;
    Ref<Node> targetTransform;
    bool isPlay = false, isPlaying = false;

    void pathCurveAinmationPlay();

    void Fields(FieldList& f) override;
    void FirstFrame() override;
    void Frame() override;

private:
    void Rest();

    Vec3 initiallyPosition;
    float playTimer = 0;
};

// Holds its node at these angles, in degrees, so that a clip can turn it further than half round.
class QuaternionExt : public Component {
    COMPONENT(QuaternionExt)
public:
    Vec3 UIRotation;

    void Fields(FieldList& f) override { f("UIRotation", UIRotation); }
    void Frame() override { node->SetLocalEuler(UIRotation); }
};

}  // namespace ui
