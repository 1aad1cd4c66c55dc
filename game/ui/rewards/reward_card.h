// The kit's `reward`, which looks the same in every feature: `view.day->Show(RewardState::Due);`
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

enum class RewardState { Plain, Locked, Due, Claimed };

class RewardCard : public Component {
    COMPONENT(RewardCard)
public:
    void Show(RewardState newState);
    RewardState State() const { return state; }

    void Fields(FieldList& f) override;
    void Created() override { Show(state); }

private:
    RewardState state = RewardState::Plain;
    Ref<Node> paper, due, tick, lock;
};

}  // namespace ui
