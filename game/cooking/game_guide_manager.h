// The tutorial within a level. It never begins yet.
#pragma once

#include "engine/scene/object.h"
#include "game/core/events/cooking_events.h"

namespace cooking {

class LevelCollection;

// What begins a tutorial or ends one of its steps, by the numbers of its tables.
enum class GameGuideEventTypeEnum {
    None = 0,
    LevelStart = 1,
    LevelFailed = 2,  // with the number of the FailedType
    LevelSuccess = 3,
    CustomerShowOrder = 11,
    CustomerProduced = 12,
    AreaWorkFinished = 21,
    AreaWorkStart = 22,
    FoodDone = 31,
    FoodBurn = 32,
    DropFood = 33,
    GuideFinished = 34,
    Immediately = 41,
    TouchAny = 42,
    TouchSmallFoodButton = 43,
    TouchBigFoodButton = 44,
    TouchArea = 45,
    TouchHole = 47,
    PopLevelFailedUI = 48,
    ProvideFood = 49,
    AreaBeginTurnOver = 50,
    NoTime = 51,
    NoCustomer = 52,
};

enum class GameGuideActionType { Normal, Ignore };

class GameGuideManager : public Object {
public:
    bool IsRunning = false;

    void InitGameGuideManager(Ref<LevelCollection>) {}
    void ResetSpecialGuide(int /*levelId*/) {}
    void SetGameGuideActionType(GameGuideActionType) {}
    bool HasMask() const { return false; }

    void Update() {}
    void OnGuideEnded() { IsRunning = false; }
    // Where no tutorial answers it, the event's end action runs, and a failure ends the level unless that is paused.
    void OnGameEvent(const GuideGameEvent& event);

    // When the level is left.
    void Reset() { IsRunning = false; }

    // What a running tutorial lets the player do.
    bool IsAreaIdInBlackList(int /*areaId*/) const { return false; }
    bool CheckIfCanProvideFood(int /*areaId*/, int /*foodId*/) const { return true; }
    bool CheckIfCanAddChildFood(int /*areaId*/, int /*childFoodId*/) const { return true; }
};

}  // namespace cooking
