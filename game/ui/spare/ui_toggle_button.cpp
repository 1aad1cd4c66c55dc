/*
 * Keeps one state and makes the knob and the two looks follow it. The constructor sets them at
 * once, without a slide or a callback, while Toggle does both.
 */
#include "game/ui/spare/ui_toggle_button.h"

namespace ui {

UIToggleButton::UIToggleButton(Ref<Node> node, const InitInfo& initInfo)
    : UISceneObjectWrapper(node),
      onLook(FindLook(initInfo.goStateOnName)),
      offLook(FindLook(initInfo.goStateOffName)),
      knob(GetItem(initInfo.goAnimName)),
      onToggle(initInfo.onToggle),
      onPlace(GetItem(initInfo.goPosOn)->LocalPosition()),
      offPlace(GetItem(initInfo.goPosOff)->LocalPosition()),
      slideSeconds(initInfo.animDuration),
      on(initInfo.isOn) {
    BindButton(initInfo.btnName, [self = Ref<UIToggleButton>(this)] {
        if (self) self->Toggle(!self->on);
    });
    knob->SetLocalPosition(KnobPlace());
    ShowLook();
}

void UIToggleButton::Toggle(bool isOn) {
    // The state changes before onToggle runs, so the callback already sees the new value in On().
    if (std::exchange(on, isOn) == isOn) return;
    onToggle(isOn);
    // A slide still under way is stopped, or two would move the knob at once.
    slide.Kill();
    slide = MoveLocalTo(knob, KnobPlace(), slideSeconds);
    ShowLook();
}

void UIToggleButton::ShowLook() {
    if (onLook) onLook->SetActive(on);
    if (offLook) offLook->SetActive(!on);
}

}  // namespace ui
