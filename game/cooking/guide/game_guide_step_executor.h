// One step of a tutorial within a level: it points, speaks and acts on the level when it begins, and then waits for
// what ends it. What it has paused stays so until a later step resumes it.
#pragma once

#include "game/cooking/game_guide_manager.h"
#include "game/cooking/guide/game_guide_config_manager.h"

namespace cooking {

// What a step points at, by the numbers of its table.
enum class GameGuideHole {
    Area = 1,
    DropArea,
    BurnArea,
    LeavingCustomer,
    FirstCustomer,
    SmallFoodButton,
    BigFoodButton,
    FirstOrder,
    Target,
    Time,
    ComboCount,
    Clock,
    CustomerCount,
};

// What it does to the level, with its parameter.
enum class GameGuideAction {
    PauseLevel = 8,
    ResumeLevel,
    PauseArea,  // its id
    ResumeArea,
    PauseCookers,
    ResumeCookers,
    PauseArrivals = 20,
    ResumeArrivals,
    PauseCustomers,
    ResumeCustomers,
    SetPatience,  // a PatienceStageEnum
    ShowSmallFood,
    ShowBigFood,
    SetMaxCustomers,
    RecoverDropFood,
    FixSeat = 30,  // from 1; 0 frees all seats
    CreateCustomers = 33,
    FillPlate,   // foods, "101,103"
    FinishWork,  // of that area
    PauseCombo,
    ResumeCombo,
    AutomaticSmallFoodOffInItsLevels,
    AutomaticSmallFoodOn,
};

class GameGuideStepExecutor {
public:
    GameGuideStepExecutor(const GameGuideStep& step, LevelCollection& level, GuideGameEvent trigger)
        : stepInfo(step), level(level), trigger(std::move(trigger)) {}

    void OnStepBegan(const GuideWidgets& widgets);
    void OnGameEvent(GameGuideEventTypeEnum eType, int paramId);
    void OnTouchMaskEvent(GameGuideTouchMaskEnum result);
    bool IsFinished() const;
    void OnStepEnded() const;

private:
    GameGuideEventTypeEnum Finish() const { return GameGuideEventTypeEnum(stepInfo.FinishType); }
    bool IfPassDuration() const;
    std::optional<Vec3> HoleTarget() const;
    void PointAtTarget(const GuideWidgets& widgets) const;
    void ActOnKitchen() const;
    void ActOnCustomers() const;
    void ActOnScreen() const;
    void LendAskedBoost() const;

    const GameGuideStep& stepInfo;
    LevelCollection& level;
    GuideGameEvent trigger;
    double startTimestamp = 0;
    bool isStepFinished = false;
};

}  // namespace cooking
