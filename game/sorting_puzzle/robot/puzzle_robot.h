// Plays a level by real touches on the board, without boosters. It waits until all has come to rest, and then asks the
// search for its next tap.
//
//     Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(StateTessart::Controller());
#pragma once

#include "game/cooking/robot/level_report.h"
#include "game/sorting_puzzle/control/game_controller.h"
#include "game/sorting_puzzle/robot/level_search.h"

namespace sorting_puzzle {

// Whether nothing more will happen on the board, or is still being shown, until the next tap.
bool IsAtRest(const GameController& ctrl);

class PuzzleRobot : public Component {
    COMPONENT(PuzzleRobot)
public:
    // For the level that stands, or is about to be loaded.
    static Ref<PuzzleRobot> StandIn(Ref<GameController> controller);

    // The level's outcome was told, or it knows no way to a win.
    bool HasEnded() const { return hasEnded; }
    // Its score is the plates that were delivered.
    LevelReport Report(double realSeconds = 0) const;

    void Frame() override;

private:
    Text ChooseBay();
    void Touch(Vec2 pixel);
    void OnOutcome(PlayStatus status);
    void TakeNote();

    Ref<GameController> ctrl;
    LevelSearch search{20000};
    std::optional<Vec2> finger;
    LevelReport report{.result = "unfinished"};
    bool hasEnded = false;
};

}  // namespace sorting_puzzle
