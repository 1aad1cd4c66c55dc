// A frame of the merge game with every cell taken, while a finger drags an item about.

#include "benchmarks/figures.h"
#include "benchmarks/game_at_home.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/ui/camera_manager.h"

FIGURES(Merge) {
    using namespace merge;
    constexpr float Frame = live::GameAtHome::Frame;
    constexpr int Frames = 60, Candy = 10201;

    // Outlives the game, which keeps a pointer to it and advances it with each frame.
    live::ClockOfEvents clock;
    live::GameAtHome game(2041, &clock);
    game.ClosePopups();
    ListEvent(EActivityType::OPS_EVENT_TYPE_MERGE);
    game.Run(1);
    // Machine cells keep what they have. The others get ids from 10201 to 10206 in turn, so cell 7
    // holds 10202, and two cells in a row never get the same item.
    for (int cell = 0; cell < BoardModel().GetBoardCount(); ++cell)
        if (!MergeManager::IsMachineIndex(cell))
            BoardModel().SetNewBoardItem(cell, Candy + cell % 6, MergeItemStatus::open, RefreshItemSource::notDeal);
    merge::Activity().GetStorageActivityData().IsFirstOpenHelp = true;
    MergeMainController::Open();
    game.Run(3);

    Ref<MergeBoard> board = MergeBoard::Instance();
    // Touches are reported in screen points, while the board gives world positions.
    auto pixelOf = [&](int cell) { return WorldToScreen(board->IndexToPosition(cell), CameraManager::UICamera()); };
    const Vec2 from = pixelOf(0), to = pixelOf(BoardModel().GetBoardCount() - 1);
    Input::Current().ReportTouch(0, TouchPhase::Began, from);
    // One frame with the finger down on cell 0, so that the touch has begun before it moves.
    game.Run(Frame);
    double best = INFINITY;
    for (int second = 0; second < 40; ++second) {
        double start = bench::Seconds();
        for (int frame = 0; frame < Frames; ++frame) {
            // Goes from the first cell to 59/60 of the way to the last, then jumps back for the
            // next second. The finger is never lifted, so a single drag lasts through all 40
            // seconds.
            Input::Current().ReportTouch(0, TouchPhase::Moved, Lerp(from, to, float(frame) / Frames));
            game.engine.Tick(Frame);
        }
        best = std::min(best, bench::Seconds() - start);
    }
    bench::Report("a frame with a full board and a drag, against 0.3 ms", 1.0, best / Frames, 0.3e-3);
    // The item picked up at cell 0 must still be the active one, or the figure above would be that
    // of a board without a drag.
    bench::ReportCount("drags that didn't hold their item", board->ActiveIndex() != 0, 0);
}
