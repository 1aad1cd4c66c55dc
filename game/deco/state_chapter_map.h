// The state of a map of chapters. It shows nothing, and only notes where the player has come from.
#pragma once

#include "game/framework/fsm_state.h"

namespace deco {

struct FsmParamChapterMap : FsmParam {
    explicit FsmParamChapterMap(int from) : from(from) {}
    int from;
};

class StateChapterMap : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::ChapterMap; }
    Task<bool> PreEnterAsync(AnyFsmParam param) override {
        from = param.Expect<FsmParamChapterMap>().from;
        co_return true;
    }
    int From() const { return from; }

private:
    int from = -1;
};

}  // namespace deco
