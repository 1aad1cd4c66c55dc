// The merge game as a state of its own, without the home screen below it. The event doesn't go this way: it opens the
// main window at home.
#pragma once

#include "game/core/singletons.h"
#include "game/framework/fsm_state.h"

namespace merge {

class StateMergeGame : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Merge; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override;
    void Exit() override;
};

enum class AnimKey { Main_Bottom, Main_Group, Main_ResBar, Der_Select, Der_Top };

// The parts of a screen that make way for that state: they slide out, or play "disappear" and "appear".
class AnimControlManager : public Singleton<AnimControlManager> {
public:
    // As it stands, it is shown. A key that is taken keeps its part.
    void InitAnimControl(AnimKey key, Ref<Node> part, bool isAnimator, float moveTime = 0.3f);
    // `ended` runs at once where there is nothing to do.
    void AnimShow(AnimKey key, bool show, bool immediately = false, Function<void()> ended = {});
    bool IsShow(AnimKey key) const { return animControlDatas.contains(key) && animControlDatas.at(key).isShow; }
    void RemoveAnim(AnimKey key) { animControlDatas.erase(key); }

private:
    struct AnimStruct {
        Ref<Node> part;
        bool isAnimator = false;
        float moveTime = 0;
        Vec2 initPositon, endPosition;
        bool isShow = true;
    };

    Map<AnimKey, AnimStruct> animControlDatas;
};

}  // namespace merge
