// The state of the chapter map. It shows nothing yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace deco {

class StateChapterMap : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::ChapterMap; }
};

}  // namespace deco
