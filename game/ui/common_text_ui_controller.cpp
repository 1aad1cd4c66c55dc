/*
 * Floats short tips and warnings upwards and fades them out. Each kind has a hidden pattern node
 * and a list of idle copies; a finished tip returns to the list, so a new copy is made only while
 * all the others are still in the air.
 */
#include "game/ui/common_text_ui_controller.h"

#include "engine/ui/canvas.h"
#include "engine/ui/group.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace ui {

constexpr int FloatingTipOrder = 9999;
constexpr float FloatingTipRise = 214;
constexpr float FloatingTipSeconds = 1.5f, FloatingTipFadeSeconds = 1;

void CommonTextUIController::PrivateAwake() {
    tips.pattern = GetItem("TipText");
    warnings.pattern = GetItem("WarningText");
    for (Ref<Node> pattern : {tips.pattern, warnings.pattern})
        if (pattern) pattern->SetActive(false);
}

void CommonTextUIController::Float(Kind& kind, TextView key) {
    if (!kind.pattern) return;
    // Every opening of a window renumbers this one, which would leave its tips hidden behind the newcomer.
    WindowCanvas->order = FloatingTipOrder;
    if (kind.idle.empty()) kind.idle.push_back(kind.pattern->Copy());
    Ref<Node> tip = kind.idle[0];
    kind.idle.erase(kind.idle.begin());

    tip->SetActive(true);
    tip->SetAsLastSibling();
    tip->SetLocalPosition({});
    // A reused tip comes back faded out and risen, so place and alpha are reset first.
    tip->GetOrAdd<Group>()->alpha = 1;
    tip->GetBelow<LocalizeTextMeshUi>()->SetTerm(key);
    // The fade waits 1.5 - 1 = 0.5 seconds and so ends together with the rise.
    FadeTo(tip, 0, FloatingTipFadeSeconds).Delay(FloatingTipSeconds - FloatingTipFadeSeconds);
    MoveLocalYTo(tip, FloatingTipRise, FloatingTipSeconds).OnComplete(this, [tip, &kind] {
        tip->SetActive(false);
        kind.idle.push_back(tip);
    });
}

}  // namespace ui
