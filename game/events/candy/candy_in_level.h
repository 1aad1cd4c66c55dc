// The candy in a level: its counter, its line on the level completed window, and its warning.
#pragma once

#include "engine/ui/label.h"
#include "game/cooking/level/in_level_events.h"
#include "game/events/shared/leave_warning.h"

namespace events::candy {

class HalloweenCandyGameUIController : public Component {
    COMPONENT(HalloweenCandyGameUIController)
public:
    // Candies fly from there, and the first to land brings the new count.
    void SetData(int candyNum, Ref<Node> source);

private:
    int shown = 0;
};

class HalloweenCandyDiscontinueWarningController : public LeaveWarningWindow {
    COMPONENT(HalloweenCandyDiscontinueWarningController)
    void ShowStake() override;
};

class CandyInLevel : public HalloweenCandyInLevel {
public:
    // While the event is open, also for no candy.
    static void CreateCompletedLine(Ref<Node> parent, const LevelCollection& level);

    bool IsActivityOpened() const override;
    Text ActivityId() const override;
    const ActivityConfigInterface& Config() const override;
    void AddScoreCount(int score, const ItemChangeReasonArgs&) override;
    void OpenWarning(const FailWarning& warning) override;
    Ref<Node> CreateCounter(LevelCollection& level, Ref<Node> parent) override;
    void FlyCandy(LevelCollection& level, const Customer& customer) override;

private:
    Ref<HalloweenCandyGameUIController> counter;
};

}  // namespace events::candy
