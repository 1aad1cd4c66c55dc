// The commands of the developer menu in a running level. None ends a level or sets its speed yet.
#pragma once

#include "game/debug/debug_model.h"

namespace cooking {
class LevelCollection;
}

namespace debug {

class GameDebugModel : public Singleton<GameDebugModel> {
public:
    void Init(Ref<cooking::LevelCollection> lvCollection) { level = lvCollection; }
    // In the order of the menu. They act on the level of the last Init.
    List<DebugCfg> GetCfg();

private:
    void SwitchRobot();
    void OpenBigFoodOffer();
    void OpenCookerLevelUp();
    void OpenLevelCompleted();
    void OpenLevelRetry();

    Ref<cooking::LevelCollection> level;
};

}  // namespace debug
