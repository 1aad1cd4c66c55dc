// The root component, with which everything starts, and the way to the application object:
//
//     MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
#pragma once

#include "engine/scene/node.h"
#include "game/framework/my_game.h"

namespace framework {

// Passes the engine's life on to an application object.
class Main : public Component {
public:
    // An error where no application runs.
    static framework::Game& Game() { return *application; }
    static bool HasGame() { return bool(application); }

    void Created() override;
    void FirstFrame() override;
    void Frame() override;
    void AppPaused(bool pauseStatus) override;
    void Destroyed() override;

protected:
    virtual std::unique_ptr<framework::Game> createGame() = 0;

private:
    inline static Ref<framework::Game> application;
};

// It knows all features, so its source is game/launch/root.cpp.
class MyMain : public Main {
    COMPONENT(MyMain)
public:
    // Starts the application: when this returns, the launch state has begun.
    static void Launch();
    static MyGame& myGame() { return static_cast<MyGame&>(Game()); }

private:
    std::unique_ptr<framework::Game> createGame() override;
};

}  // namespace framework
