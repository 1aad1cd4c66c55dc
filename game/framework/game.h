// The application object: it owns the subsystems, the state machine and the level that is played, and drives them.
#pragma once

#include "game/core/singletons.h"
#include "game/framework/fsm.h"
#include "game/framework/sub_system_manager.h"

namespace cooking {
class MyTinyGame;
}

namespace framework {

class Game : public Object {
public:
    explicit Game(std::unique_ptr<FsmCurtain> curtain) : Fsm(std::move(curtain)) {}

    void Init();
    void Start() { subSystemManager.Start(); }
    // The subsystems, the current state, then OnUpdate. An error ends this frame's update there.
    void Update();
    void OnPauseChanged(bool pauseStatus) { subSystemManager.OnPauseChanged(pauseStatus); }
    // The current state is not exited.
    void Release() { subSystemManager.Release(); }

    Ref<cooking::MyTinyGame> GetTinyGame() const { return tinyGame; }
    bool IsInTinyGame() const { return Fsm.CurrentType() == FsmStateType::Cooking; }
    bool IsInDecoration() const { return Fsm.CurrentType() == FsmStateType::Decoration; }
    bool IsInChapterMap() const { return Fsm.CurrentType() == FsmStateType::ChapterMap; }

protected:
    virtual Ref<cooking::MyTinyGame> MakeTinyGame() = 0;
    virtual void OnInit() = 0;
    virtual void OnUpdate(float deltaTime) = 0;

    // Makes something that lasts for the run.
    template <class T>
    static Ref<T> Make() {
        T* made = new T;
        KeepForTheRun(made);
        return made;
    }

    SubSystemManager subSystemManager;  // before the states, which may need subsystems as they end

public:
    framework::Fsm Fsm;

private:
    Ref<cooking::MyTinyGame> tinyGame;
};

}  // namespace framework
