// The table of the tutorials within a level: a group is one tutorial, and its steps run in the order of their ids.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/core/singletons.h"

namespace cooking {

struct GameGuideGroup {
    int Id{};
    Text Desc;                        // for authors only
    int TriggerType{};                // a GameGuideEventTypeEnum
    Text TriggerValue1;               // the event's value; empty: any
    Text TriggerValue2;               // for a level's start: 0 that level, 1 any later one, below 0 any earlier one
    int StoryId{}, MapID{}, Level{};  // no rule reads these
    int FailedType{};                 // above 0: only in levels that forbid this
    int PassType{};                   // above 0: only in levels with this kind of target
    List<int> AreaList, FoodList;     // the one dish that each of these areas may make and serve
    bool IsNeedResetTime{};           // the level's clock begins anew at its end
    List<int> BlackAreaList;          // these take no taps
};

struct GameGuideStep {
    int StepId{};
    int GroupId{};
    Text Desc;         // for authors only
    int ActionType{};  // a GameGuideAction
    Text ActionParm1, ActionParm2;
    int FinishType{};      // a GameGuideEventTypeEnum
    Text FinishParm1;      // the event's values that count, "3,5"; empty: any
    float DelayEndTime{};  // above 0: it ends after so many seconds at the latest
    bool FreeClick{}, AllowDoubleClick{};
    bool HasMask{}, IsTransparentMask{};
    int HoleBindType{};  // a GameGuideHole
    int HoleBindValue{};
    float HoleRadius{}, HoleGradient{};
    bool HasArrow{};
    Text DialogKey;
    List<int> DialogPos;
    float FixedDuration{};    // so long no tap ends it
    List<int> HoleMarginPos;  // from the hole's target; without one, from the middle of the screen
};

class GameGuideConfigManager : public Singleton<GameGuideConfigManager> {
public:
    List<GameGuideGroup> GuideGroups;
    List<GameGuideStep> GuideSteps;

    void InitConfigs();
};

}  // namespace cooking
