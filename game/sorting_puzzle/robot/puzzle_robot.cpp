/*
 * Plays by feeding touches to the input, at most one step a frame. Frame lifts a finger still
 * down, closes an obstacle intro, or, once the board is at rest, notes the state, chooses a bay
 * and touches it. The controller reports the end through OnOutcome, and both paths share the
 * report and the flag that stops further play.
 */
#include "game/sorting_puzzle/robot/puzzle_robot.h"

#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/sorting_puzzle/view/game_clock.h"
#include "game/sorting_puzzle/windows/obstacle_intro.h"

namespace sorting_puzzle {

bool IsAtRest(const GameController& ctrl) {
    const BoardRuntime& board = *ctrl.Runtime();
    const BoardView& view = *ctrl.Board;
    return !ctrl.IsBusy() && !board.HasWantedPlate() && std::ranges::none_of(board.Bays, [&](const BayRuntime& bay) {
        auto lands = [&](const BlockRuntime& block) { return board.CanAccept(bay, block.Color); };
        // Blocks that merely ride the belt do not disturb the rest; one that some bay would accept
        // does, as long as the level is being played.
        return view.IsCoverHeld(bay.Id) || view.IsTapeHeld(bay.Id) || view.IsTunnelRefilling(bay.Id) ||
               view.IsShuffleMoving(bay.Id) ||
               (board.Status == PlayStatus::Playing && std::ranges::any_of(board.Belt, lands));
    });
}

Ref<PuzzleRobot> PuzzleRobot::StandIn(Ref<GameController> controller) {
    Ref<PuzzleRobot> robot = controller->node->Add<PuzzleRobot>();
    robot->ctrl = controller;
    controller->Outcome.Add(robot.Get(), &PuzzleRobot::OnOutcome);
    return robot;
}

void PuzzleRobot::Frame() {
    // Lifting comes before every other check, so a touch begun in one frame is ended in the next
    // even if the level ended in between.
    if (finger) return Input::Current().ReportTouch(0, TouchPhase::Ended, *std::exchange(finger, std::nullopt));
    if (hasEnded || !ctrl->Runtime() || ctrl->Switching()) return;
    report.secondsPlayed += FrameTime();
    if (Ref<TessartObstacleIntro> intro = BrenvikUI::FindView<TessartObstacleIntro>()) {
        Ref<Node> ok = intro->node->FindDescendant("CenterBtn");
        if (intro->IsDisplaying()) Touch(WorldToScreen(ok->WorldCentre(), CameraOf(*ok)));
        return;
    }
    if (!ctrl->IsPlaying() || !IsAtRest(*ctrl)) return;
    TakeNote();
    Text bay = ChooseBay();
    // When no winning tap is found, the result stays "unfinished", and OnOutcome ignores an
    // outcome that is told later.
    hasEnded = bay.IsNone();
    if (!hasEnded) Touch(ctrl->BayScreenPos(bay).XY());
}

// The guide has the first word.
Text PuzzleRobot::ChooseBay() {
    for (const BayRuntime& bay : ctrl->Runtime()->Bays)
        if (ctrl->TapFilter(bay.Id)) return bay.Id;
    return search.NextTap(*ctrl->Runtime());
}

void PuzzleRobot::Touch(Vec2 pixel) {
    finger = pixel;
    Input::Current().ReportTouch(0, TouchPhase::Began, pixel);
}

void PuzzleRobot::OnOutcome(PlayStatus status) {
    if (std::exchange(hasEnded, true)) return;
    TakeNote();
    report.result = status == PlayStatus::Won ? "won" : "lost";
}

void PuzzleRobot::TakeNote() {
    const BoardRuntime& board = *ctrl->Runtime();
    int blocks = board.Belt.size();
    for (const BayRuntime& bay : board.Bays) blocks += bay.Cells.size();
    report.level = ctrl->LevelId;
    report.score = report.customersServed = board.TrucksDelivered;
    // With a BayCapacity of 4, 3 trucks completed and 8 blocks left give a target of 5.
    report.target = board.TrucksCompleted + blocks / BoardRuntime::BayCapacity;
}

LevelReport PuzzleRobot::Report(double realSeconds) const {
    LevelReport whole = report;
    whole.realSeconds = static_cast<float>(realSeconds);
    return whole;
}

}  // namespace sorting_puzzle
