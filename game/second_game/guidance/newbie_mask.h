// What a guidance shows for a step: the lobby dimmed but for a hole over the target, a hand, and a tip. It takes every
// touch, hands on those that count, and after such a tap asks the guidance to go on.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "engine/ui/surface.h"
#include "game/second_game/guidance/newbie_step.h"

namespace second_game {

struct NewbieMaskArg {
    Ref<Node> Target, AttachHollow;
    bool BlockClick = true;  // off: nothing is dimmed, and touches go through
    Text TipText;
    NewbieStep Step;
};

struct NewbieMaskView : View {
    VIEW(NewbieMaskView, "Brenvik/Guide/NewbieMask")
    Bound<HitArea> self{this, ""};
    Bound<Node> focus{this, "Focus"};
    Bound<Surface> dark{focus, "Dark"};
    Bound<Surface> frame{focus, "Frame"};
    Bound<Node> finger{focus, "Finger"};
    Bound<Node> extraFingers{focus, "Fingers"};
    Bound<Node> attach{this, "AttachFrame"};
    Bound<Node> tip{this, "Tip"};
    Bound<Label> tipText{tip, "Text"};
    Bound<Node> arrow{tip, "Arrow"};
};

class NewbieMask : public Component, public PressHandler, public ClickHandler, public DragHandler {
    COMPONENT(NewbieMask)
public:
    void Show(const NewbieMaskArg& arg);
    void Hide();
    // None while it is hidden.
    Ref<Node> Target() const { return shown.Target; }

    void Created() override { view.Bind(node); }
    void LateFrame() override { Follow(); }
    void OnDown(const PointerEvent& event) override { HandOn(PointerKind::Down, event); }
    void OnUp(const PointerEvent& event) override { HandOn(PointerKind::Up, event); }
    void OnBeginDrag(const PointerEvent& event) override { HandOn(PointerKind::BeginDrag, event); }
    void OnDrag(const PointerEvent& event) override { HandOn(PointerKind::Drag, event); }
    void OnEndDrag(const PointerEvent& event) override { HandOn(PointerKind::EndDrag, event); }
    void OnClick(const PointerEvent& event) override;

private:
    void CutHole();
    void PlaceFingers();
    void Follow();
    void FollowAttached();
    void Cover(Ref<Node> frame, const Node& element) const;
    void PlaceTip();
    bool HandOn(PointerKind kind, const PointerEvent& event);

    NewbieMaskView view;
    NewbieMaskArg shown;
};

}  // namespace second_game
