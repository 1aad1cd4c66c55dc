#include "game/cooking/robot/robot_action.h"

#include "engine/base/format.h"
#include "engine/ui/input.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/stations/base_component.h"

namespace cooking {

constexpr int RobotFinger = 9;  // not one that whoever watches is likely to use

static void TouchStation(const DeskController& desk, Ref<BaseComponent> station) {
    std::optional<Vec2> pixel = desk.ScreenPointOf(station);
    if (!pixel) return;
    Input::Current().ReportTouch(RobotFinger, TouchPhase::Began, *pixel);
    Input::Current().ReportTouch(RobotFinger, TouchPhase::Ended, *pixel);
}

int RobotAction::GetAreaId() const { return component ? component->BaseAreaId : 0; }

Text RobotAction::ToString() const {
    return Format("ClickAction {0} {1}", component ? component->Type().name : "", GetAreaId());
}

void RobotAction::Run() { component->OnBtnClick(false); }

// The desk takes two touches that do nothing for a double tap, which would throw a good dish away.
void RobotAction::Touch(const DeskController& desk) {
    if (component->Precheck_OnBtnClick() || !component->Precheck_OnDoubleClick()) TouchStation(desk, component);
}

Text RobotThrowAction::ToString() const { return Format("ThrowAction {0}", component->Type().name); }

void RobotThrowAction::Run() {
    if (!component->OnBtnClick(false)) component->OnDoubleClick(false);
}

void RobotThrowAction::Touch(const DeskController& desk) {
    TouchStation(desk, component);
    TouchStation(desk, component);
}

}  // namespace cooking
