// The state in which levels of the sorting puzzle are played; a TessartFsmParam says which comes first.
//
//     rules/     a board and its orders, without a scene      view/ belt/   the board in space, and its motion
//     control/   the controller, and the level's host         display/ windows/   what lies over the board
//     robot/     the search for a win, and who plays it
#pragma once

#include <memory>

#include "game/framework/fsm_state.h"

namespace engine {
class Node;
}

namespace sorting_puzzle {

class GameController;
class TessartHud;
class TessartPlayOneHost;

class StateTessart : public IFsmState {
public:
    static constexpr TextView RootTemplatePath = "Tessart/Prefabs/TessartRoot";

    StateTessart();
    ~StateTessart() override;

    FsmStateType Type() const override { return FsmStateType::Tessart; }
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void Exit() override;
    void PlayBgMusic() override;

    // None outside of this state.
    static Ref<GameController> Controller();

private:
    bool PreEnter(int levelId);
    bool Refuse(TextView why);
    void OnBackKey();

    Ref<Node> root;
    Ref<GameController> ctrl;
    Ref<TessartHud> hud;
    std::unique_ptr<TessartPlayOneHost> host;
};

}  // namespace sorting_puzzle
