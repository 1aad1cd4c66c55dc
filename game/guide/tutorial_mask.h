// Dims the screen but for a hole over what the player is to tap, and lets only touches on that through. A guide window
// adds one of the two to its copy of content/tips/tutorial_mask.xml. The hole lies over the first target.
#pragma once

#include "engine/base/list.h"
#include "engine/draw/material.h"
#include "engine/motion/tween.h"
#include "engine/ui/pointer.h"
#include "game/rooms.h"

namespace config {
struct TableGuide;
}

namespace guide {

// On the screen's canvas, not in the town.
bool IsPartOfInterface(const Node& target);

class TutorialMaskBase : public Component, public HitFilter {
public:
    // The height of the first target, in spite of the name: how far a text must keep clear of the hole.
    float GetRadius() const { return halfSize.y * 2; }
    // Whether the mask takes a touch at this point of the screen.
    virtual bool IsRaycastLocationValid(Vec2 sp) const;

    bool TakesHit(Vec2 screenPoint) override { return IsRaycastLocationValid(screenPoint); }
    void Created() override;
    void FixedFrame() override { updateMaterialSettings(); }

protected:
    // The hole follows the first target for so long, and then stays.
    Tween Follow(float seconds);
    // A clear mask is unseen, and takes touches all the same.
    void SetClear(bool isClear);
    void updateMaterialSettings();

    List<Ref<Node>> targets;  // none: there is no hole
    bool rectShape = false;   // as high as wide
    Ref<Node> circleImage;

private:
    void updateTargetSizeAndPos();

    Ref<Material> material;
    Tween following;
    Vec2 halfSize, center, centerScreenPos;
    float current = 0;  // how much larger the hole is than its target
};

class TutorialMask : public TutorialMaskBase {
    COMPONENT(TutorialMask)
public:
    void SetConfig(const TableGuide* config);
    bool IsRaycastLocationValid(Vec2 sp) const override;

private:
    bool takesEveryTouch = true;
};

class TutorialMaskCustom : public TutorialMaskBase {
    COMPONENT(TutorialMaskCustom)
public:
    bool clickAnyWhereToFinish = false;  // for its window: touches on the targets pass either way

    void SetConfig(const List<Ref<Node>>& targetList, bool clickAnyWhereToClose, bool rectShape, bool clearMask);
};

}  // namespace guide
