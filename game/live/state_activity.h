// The state of a live event's own screens.
#pragma once

#include "game/core/hook.h"
#include "game/framework/fsm_state.h"

namespace live {
enum class EActivityType;

struct FsmParamEnterActivity : FsmParam {
    EActivityType ActivityType{};
    bool RecommendLevel = false;
};

// The event that has such screens opens them, while the curtain is still down.
inline Hook<void(const FsmParamEnterActivity&)> OpenActivityScreens;

// Leaving it clears away all that moves, shows or downloads.
class StateActivity : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Activity; }
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void Exit() override;
};

}  // namespace live
