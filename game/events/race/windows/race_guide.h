// Explains the track in the four steps of the race's config. Each tap leads on, and the step is saved.
#pragma once

#include "game/core/singletons.h"
#include "game/guide/guide_widgets.h"

namespace events::race {

class ExpressCompeteGuideController : public Singleton<ExpressCompeteGuideController> {
public:
    // Shows the step at which the player has stopped, on the nodes below this one. The scale is that of their window.
    void Init(Ref<Node> guideGroup, float maskScale);
    // Keeps the step for the next time.
    void Hide() { widgets.Hide(); }
    // To a window that has come over the track. To be called in every frame.
    void GiveWay();

private:
    void ToNextStep();
    void UpdateStepState(int step);

    GuideWidgets widgets;
    Ref<Node> guideTransform;
    float m_MaskScale = 1;
};

}  // namespace events::race
