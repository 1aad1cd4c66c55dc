// The commands of the developer menu in a running level.
#pragma once

#include "game/core/singletons.h"
#include "game/debug/debug_cfg.h"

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
    // With so many stars above the first, where a level has several.
    void Win(int variant);
    void SetSpeed(float ratio);
    float Speed() const;
    void OpenBigFoodOffer();
    void OpenCookerLevelUp();
    void OpenLevelCompleted();
    void OpenLevelRetry();

    Ref<cooking::LevelCollection> level;
};

}  // namespace debug
