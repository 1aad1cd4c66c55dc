// The two tip boxes in the level pass's own look.
#pragma once

#include "game/ui/tips/tip_box_controller.h"

namespace events {

class ContentNoticeTipBoxController : public SentenceTipBox {
    COMPONENT(ContentNoticeTipBoxController)
public:
    static void Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY);
};

// With a button that leads to the building of that stage.
class BuildingRewardPreviewTipBoxController : public SentenceTipBox {
    COMPONENT(BuildingRewardPreviewTipBoxController)
public:
    static void Open(int stageId, const Text& msg, Ref<Node> target, int offsetX, int offsetY);
    void Init(int stage) { stageId = stage; }

private:
    void PrivateAwake() override;
    void OnPreview();

    int stageId = 0;
};

}  // namespace events
