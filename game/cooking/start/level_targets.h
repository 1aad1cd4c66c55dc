// What a level asks, on a node made of level_start.targets: its target, its rule, its clock. A tap on one explains it.
#pragma once

#include "engine/scene/node.h"
#include "game/progress/start/level_start_model.h"

namespace cooking {

class LevelTargets : public Object {
public:
    explicit LevelTargets(Ref<Node> node);
    void Refresh(const LevelStartModel& model);

private:
    void ShowPass();
    void ShowRule();
    void ShowLimit();
    void OnClickPass();
    void OnClickRule();
    void OnClickLimit();

    Ref<Node> pass, rule, limit;
    const CopyConfig* level = nullptr;
};

}  // namespace cooking
