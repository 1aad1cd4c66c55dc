// What the tips share: a balloon (content/tips/) that points at something, and goes at a touch beside its paper.
#pragma once

#include "engine/ui/pointer.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace ui {

class TipWindow : public UIWindowController {
protected:
    // The offset counts in the target's own units.
    void PointAt(Ref<Node> target, Vec2 offset = {});
    bool IsOnPaper(Vec2 screenPoint) const;
    // For the templates that are made of tips.sentence.
    void BindSentence();

    Ref<Node> Back;      // the balloon
    Ref<Node> TextBack;  // its paper
    Ref<LocalizeTextMeshUi> MsgText;
};

// The touch that closes it goes no further.
class TipBoxWindow : public TipWindow, public PressHandler {
public:
    void OnDown(const PointerEvent& event) override;
};

// The touch that closes it reaches what lies below.
class TipBubbleWindow : public TipWindow, public HitFilter {
public:
    bool TakesHit(Vec2 screenPoint) override;

protected:
    explicit TipBubbleWindow(bool isDestroyedOnClose) : isDestroyedOnClose(isDestroyedOnClose) {}
    bool StartRemove = false;

private:
    Routine CloseAtEndOfFrame();
    const bool isDestroyedOnClose;
};

// Sits on a balloon. Near the screen's side it moves the paper inwards; near the top it hangs it below its point.
class StayOnScreen : public Component {
    COMPONENT(StayOnScreen)
public:
    Ref<Node> paper, tail;

    void Fields(FieldList& f) override;
    void LateFrame() override;
};

}  // namespace ui
