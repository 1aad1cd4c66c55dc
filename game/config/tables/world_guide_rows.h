// The steps of the guide through the town.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// What a step points at or waits for.
namespace WorldGuideStartActionType {
constexpr int NONE = 0;
constexpr int SCREEN_UI = 1;
constexpr int WORLD_UI = 2;
constexpr int BUILDING_POINT = 3;
constexpr int SPIN_ITEM_GUIDE = 4;
constexpr int SPIN_BET = 5;
constexpr int UPGRADE_COOKER_ITEM = 6;
constexpr int OPEN_TARGET_UI = 7;
}  // namespace WorldGuideStartActionType

struct WorldGuideStep {
    int Id{};
    int NextId{};  // below 1 the guide ends here
    float DelayStartTime{};
    int ActionType{};  // a WorldGuideStartActionType
    Text ActionParm1;  // by the action: a window, a node or a place to build on
    Text ActionParm2;
    Text ActionParm3;  // what is called on the window when the step ends
    int ActionParm4{};
    bool HasArrow{};
    bool HasMask{};
    float HoleRadius{};
    float HoleGradient{};
    int OffsetX{};  // of the arrow, as is the rotation
    int OffsetY{};
    int Rotation{};
    Text DialogKey;
    List<int> DialogPos;
    int NpcType{};  // 0: the chef speaks
    float NpcDelayTimeSay{};
    Text ConflictUI;  // windows that hold the step back, separated by ","
    int CanResume{};
};

}  // namespace config
