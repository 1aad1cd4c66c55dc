// The state of a live event's own screens.
#pragma once

#include "game/framework/fsm_state.h"
#include "game/live/activity_type.h"

namespace live {

struct FsmParamEnterActivity : FsmParam {
    EActivityType ActivityType{};
    bool RecommendLevel = false;
};

// Leaving it clears away all that moves, shows or downloads.
class StateActivity : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Activity; }
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void Exit() override;
};

}  // namespace live
