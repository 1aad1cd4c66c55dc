// What a challenge asks, with the numbers that were drawn for it, on a node made of challenge.targets.
#pragma once

#include "game/cooking/start/level_targets.h"

namespace home {

class ExtraModeLevelTarget {
public:
    explicit ExtraModeLevelTarget(Ref<Node> root) : root(root), targets(root) {}

    // Answers the level as its boosts need it, which holds until the next call; none, and nothing changes, for a level
    // that the restaurant doesn't have.
    std::shared_ptr<LevelStartModel> Update(int levelId, int mapId);

private:
    Ref<Node> root;
    LevelTargets targets;
    CopyConfig row;
};

// Costs no life: the level counts one of the day's plays.
void StartChallenge(int levelId, List<BoostTypeEnum> boosts);

}  // namespace home
