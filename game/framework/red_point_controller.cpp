/*
 * Looks its point up once, at the first frame, and from then on follows the events that carry the
 * point's index. A key set after that frame has no effect.
 */
#include "game/framework/red_point_controller.h"

#include "engine/ui/label.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/red_point_center.h"

namespace framework {

void RedPointController::SetData(const Text& redPointKey, Ref<Label> numText) {
    RedPointKey = redPointKey;
    NumText = numText;
}

void RedPointController::Fields(FieldList& f) {
    f("key", RedPointKey);
    f("numText", NumText);
}

void RedPointController::FirstFrame() {
    point = RedPointCenter::Instance().FindKey(RedPointKey);
    if (!point) return;
    EventDispatcher::Instance().AddEventListener(this, &RedPointController::OnValueChange);
    // Shows the value set before this listener was added, for which no further event need come.
    node->SetActive(point->Value > 0);
}

void RedPointController::OnValueChange(const RedPointEvent& event) {
    // Events of all points arrive here.
    if (event.Index != point->Index) return;
    node->SetActive(point->Value > 0);
    if (point->Value > 0 && NumText) NumText->text = ToText(point->Value);
}

}  // namespace framework
