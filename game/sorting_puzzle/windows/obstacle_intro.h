// Introduces each kind of obstacle once to a player, when a level first holds it. Several follow one another, in the
// order of the database's features.
#pragma once

#include "game/second_game/views/brenvik_view.h"
#include "game/sorting_puzzle/control/game_controller.h"

namespace sorting_puzzle {

class TessartObstacleIntro : public BrenvikPopupView {
    COMPONENT(TessartObstacleIntro)
public:
    static constexpr TextView TemplatePath = "Brenvik/UI/Notice/UINotify";
    struct Data {
        Text Id;
    };

    // For the level that has just been loaded, in place of those that still wait.
    static void TryShow(const GameController& ctrl);
    static void Dismiss();  // the one that is open, and those that wait
    static List<Text> Present(const BoardRuntime& board);

private:
    struct Queue : Singleton<Queue> {
        List<Text> pending;
    };
    static void ShowNext();

    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnRemove() override;
    bool AllowClickEmptySpaceToClose() const override { return false; }
};

}  // namespace sorting_puzzle
