#include "engine/ui/toggle.h"

namespace engine {

constexpr float KnobSlideSeconds = 0.12f;

void Toggle::Fields(FieldList& f) {
    Control::Fields(f);
    f("on", on);
    f("group", group);
    f("whenOn", whenOn);
    f("whenOff", whenOff);
    f("knob", knob);
    f("travel", travel);
}

// One that comes into a group switched on gives way to the one that was chosen before.
void Toggle::Created() {
    Ref<ToggleGroup> among = FindGroup();
    if (!on || !among) return;
    if (!among->chosen) among->chosen = this;
    on = among->chosen.Get() == this;
}

void Toggle::Enabled() {
    if (knob) knob->SetAnchoredPosition({KnobGoal(), knob->AnchoredPosition().y});
    ShowState();
}

void Toggle::OnClick(const PointerEvent&) {
    if (!IsUsable()) return;
    Ref<ToggleGroup> among = FindGroup();
    if (on && among && !among->allowsNone) return;
    SetOn(!on);
}

void Toggle::SetOn(bool value) {
    if (value == on) return;
    owesReport = !owesReport;
    if (Ref<Toggle> replaced = Switch(value)) replaced->SetOn(false);
    Report();
}

void Toggle::SetOnQuietly(bool value) {
    if (value == on) return;
    if (Ref<Toggle> replaced = Switch(value)) replaced->SetOnQuietly(false);
}

Ref<ToggleGroup> Toggle::FindGroup() const {
    if (group || !node->Parent()) return group;
    return node->Parent()->Get<ToggleGroup>();
}

// Answers the one whose place it takes in its group.
Ref<Toggle> Toggle::Switch(bool value) {
    on = value;
    ShowState();
    Ref<ToggleGroup> among = FindGroup();
    if (!among) return nullptr;
    if (among->chosen.Get() == this) among->chosen = nullptr;
    return on ? std::exchange(among->chosen, this) : nullptr;
}

// A listener of another toggle may have switched this one back meanwhile: then there is nothing to tell.
void Toggle::Report() {
    if (std::exchange(owesReport, false)) changed(on);
}

void Toggle::ShowState() {
    if (whenOn) whenOn->SetActive(on);
    if (whenOff) whenOff->SetActive(!on);
    sliding.Kill();
    if (!knob || !IsLive() || knob->AnchoredPosition().x == KnobGoal()) return;
    sliding = MoveAnchoredXTo(knob, KnobGoal(), KnobSlideSeconds).Unscaled();
}

}  // namespace engine
