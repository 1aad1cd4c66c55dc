// The tutorials within a level. The level tells what happens in GuideGameEvents; the first group of the table that an
// event triggers runs step by step (guide/game_guide_step_executor.h), and limits what the player may tap meanwhile.
#pragma once

#include <memory>
#include <optional>

#include "engine/scene/object.h"
#include "game/core/events/cooking_events.h"

namespace guide {
enum class GameGuideTouchMaskEnum;
struct GuideWidgets;
}  // namespace guide

namespace cooking {

class GameGuideStepExecutor;
class LevelCollection;
struct GameGuideGroup;
struct GameGuideStep;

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

enum class GameGuideActionType {
    Normal,
    Unlimit,  // finished tutorials run again
    Ignore,   // only a failure starts one
};

class GameGuideManager : public Object {
public:
    static constexpr int ComboGuideGroupId = 7;

    bool IsRunning = false;
    int CurrentGuideId = 0;

    GameGuideManager();
    ~GameGuideManager() override;

    void InitGameGuideManager(Ref<LevelCollection> levelCollection) { level = levelCollection; }
    // The combo's tutorial runs at every first-round play of its level.
    void ResetSpecialGuide(int currentLevelId);
    void SetGameGuideActionType(GameGuideActionType actionType) { mode = actionType; }
    bool HasMask() const;
    // It steps aside for a window that comes over the level.
    bool HoldsPlayer() const;

    // Where no tutorial answers it, the event's end action runs, and a failure ends the level unless that is paused.
    // Otherwise both wait for the tutorial's end.
    void OnGameEvent(const GuideGameEvent& event);
    void Update();
    // It counts as finished, unless a failure has started it.
    void OnGuideEnded();
    // When the level is left: nothing is saved, nothing follows.
    void Reset();

    // What a running tutorial lets the player do.
    bool IsAreaIdInBlackList(int areaId) const;
    bool CheckIfCanProvideFood(int areaId, int foodId) const;
    bool CheckIfCanAddChildFood(int areaId, int childFoodId) const;

private:
    bool MayStart(const GameGuideGroup& group, const GuideGameEvent& event) const;
    bool FitsLevel(const GameGuideGroup& group, const GuideGameEvent& event) const;
    void InitNewGuide(const GameGuideGroup& group, const GuideGameEvent& event);
    void RunStep();
    void OnTouchMaskEvent(GameGuideTouchMaskEnum result, Vec2 pos);
    void EndLevelAfter(const GuideGameEvent& event) const;
    std::optional<int> OnlyFoodOf(int areaId) const;

    GameGuideActionType mode = GameGuideActionType::Normal;
    Ref<LevelCollection> level;
    std::unique_ptr<GuideWidgets> widgets;

    const GameGuideGroup* currentGuideGroup = nullptr;
    List<const GameGuideStep*> currentGuideSteps;
    int currentStepId = 0;  // an index into these
    std::shared_ptr<GameGuideStepExecutor> guideStepExecutor;
    std::optional<GuideGameEvent> triggerEventData;
    List<GuideGameEvent> heldFailures;  // that came while it ran
};

// This one, or one of home or of the level window: none lets the back key through.
bool DoesTutorialHoldPlayer();

}  // namespace cooking
