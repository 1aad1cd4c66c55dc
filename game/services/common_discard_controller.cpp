/*
 * Shows the choice between two and three taps and keeps it in SetModel. The window holds no copy
 * of the choice: a tap writes to the model, and the marks are then drawn from what the model says.
 */
#include "game/services/common_discard_controller.h"

#include "game/core/events/event_dispatcher.h"
#include "game/services/set_model.h"
#include "game/ui/ui_manager.h"

namespace services {

void CommonDiscardController::Open() { UIManager::OpenWindow<CommonDiscardController>("UICommon/CommonDiscard"); }

void CommonDiscardController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &CommonDiscardController::Disappear);
    BindEvent(view.ok, &CommonDiscardController::Disappear);
    BindEvent(view.twoTaps->button, [this] { Choose(false); });
    BindEvent(view.threeTaps->button, [this] { Choose(true); });
    CheckClickStep();
}

void CommonDiscardController::Choose(bool takesThree) {
    // A tap on the present choice stops here, so RefreshUI is raised only for a real change.
    if (takesThree == SetModel::Instance().TripleClick()) return;
    // Stored first, because CheckClickStep and whoever hears RefreshUI read the choice back from
    // the model.
    SetModel::Instance().SetTripleClick(takesThree);
    CheckClickStep();
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
}

void CommonDiscardController::CheckClickStep() {
    bool takesThree = SetModel::Instance().TripleClick();
    view.twoTaps->selected->SetActive(!takesThree);
    view.twoTaps->unselected->SetActive(takesThree);
    view.threeTaps->selected->SetActive(takesThree);
    view.threeTaps->unselected->SetActive(!takesThree);
}

}  // namespace services
