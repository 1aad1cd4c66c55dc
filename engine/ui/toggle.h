// Something that is on or off, and changes with a tap: a switch, a box to tick, a tab.
#pragma once

#include "engine/ui/control.h"

namespace engine {

class Toggle;

// At most one of its toggles is on. They are the children of its node, and those that name it as their group.
class ToggleGroup : public Component {
    COMPONENT(ToggleGroup)
public:
    bool allowsNone = false;  // whether a tap on the chosen one switches it off; code always may

    Ref<Toggle> Chosen() const { return chosen; }
    void Fields(FieldList& f) override { f("allowsNone", allowsNone); }

private:
    friend class Toggle;
    Ref<Toggle> chosen;
};

class Toggle : public Control, public ClickHandler {
    COMPONENT(Toggle)
public:
    // Only when the value changes. In a group the one that goes off reports before the one that goes on.
    Callbacks<bool> changed;

    Ref<ToggleGroup> group;     // none: that of its parent, if there is one
    Ref<Node> whenOn, whenOff;  // shown in that state only
    Ref<Node> knob;             // slides to `travel` right of its anchor when on, as far left when off
    float travel = 22;

    bool IsOn() const { return on; }
    void SetOn(bool value);
    // Without an event, neither its own nor that of the one that goes off in its group.
    void SetOnQuietly(bool value);

    void Fields(FieldList& f) override;
    void Created() override;
    void Enabled() override;
    void OnClick(const PointerEvent&) override;

private:
    Ref<ToggleGroup> FindGroup() const;
    Ref<Toggle> Switch(bool value);
    void Report();
    void ShowState();
    float KnobGoal() const { return on ? travel : -travel; }

    bool on = false;
    bool owesReport = false;  // its listeners know another value than the present one
    Tween sliding;
};

}  // namespace engine
