// The state in which a cooking level is played. It is entered with a TinyGameFsmParam, loads what the level needs, and
// drives the play object. A retry stays within it.
#pragma once

#include "game/framework/fsm_state.h"

namespace cooking {

class StateTinyGame : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Cooking; }
    // A level that can't be built is logged, and the player is sent home with a notice.
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void EnterFinish() override;
    void Update(float deltaTime) override;
    void Exit() override;

    // The music of the restaurant whose level is being played. Without a level, an error in the log.
    void PlayBgMusic() override;
};

}  // namespace cooking
