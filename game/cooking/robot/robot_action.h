// What the robot does in one turn: tap a station, throw its food away, or nothing. Nobody asks what came of it.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class BaseComponent;
class DeskController;

class RobotAction {
public:
    explicit RobotAction(Ref<BaseComponent> component) : component(component) {}
    virtual ~RobotAction() = default;

    Ref<BaseComponent> component;

    // 0 for what is neither machine, plate nor food area.
    int GetAreaId() const;
    bool Equals(const RobotAction& other) const { return GetAreaId() == other.GetAreaId(); }
    virtual Text ToString() const;
    // Calls the station's own handlers.
    virtual void Run();
    // Touches the screen where the station is, which the desk hears of in the next frame.
    virtual void Touch(const DeskController& desk);
};

class RobotThrowAction : public RobotAction {
public:
    using RobotAction::RobotAction;
    Text ToString() const override;
    void Run() override;
    void Touch(const DeskController& desk) override;
};

class RobotWaitAction : public RobotAction {
public:
    RobotWaitAction() : RobotAction(nullptr) {}
    void Run() override {}
    void Touch(const DeskController&) override {}
};

}  // namespace cooking
