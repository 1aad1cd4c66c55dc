// The combo master, whose chests open for long combos. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class ComboMasterActivityModel : public Singleton<ComboMasterActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
    // The level has a combo to reach.
    bool IsActivityLevel(int /*levelId*/) const { return false; }
    bool DoesAllChestOpened() const { return false; }
    // The chest that the player works toward, or 0.
    int GetStage4BI(int /*levelId*/) const { return 0; }
    void OnLevelStart() {}
    void SaveSpoonCount(int /*levelId*/, int /*maxCombo*/) {}
};

}  // namespace events
