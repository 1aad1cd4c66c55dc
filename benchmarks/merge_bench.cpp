// A frame of the merge game with every cell taken, while a finger drags an item about.
#include <chrono>

#include "benchmarks/figures.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/live/event_tour.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/ui/camera_manager.h"
#include "game/ui/popup_manager.h"
#include "game/ui/ui_manager.h"

FIGURES(Merge) {
    using namespace merge;
    constexpr float Frame = 1.0f / 60;
    constexpr int Frames = 60, Candy = 10201;

    ManualClock clock;
    clock.utcMs = 20'000 * DayMs;  // an event can't have begun before 1970
    Engine engine({.clock = &clock, .content = &BuiltInContent()});
    LogTarget console = SetLogTarget({});
    auto run = [&](float seconds) {
        for (; seconds > 0; seconds -= Frame) {
            clock.Advance(Frame);
            engine.Tick(Frame);
        }
    };
    launch::LaunchPlan::Instance().Hurry();
    launch::LaunchPlan::Instance().WhenLoggedIn = [] { launch::BookWinsBefore(2041); };
    MyMain::Launch();
    run(10);
    PopupManager::Instance().BreakPopupChecking();
    for (int popups = 0; popups < 10 && HomeScreen::Opened()->Pausing; ++popups) {
        UIManager::Instance().Back();
        run(2);
    }
    ListEvent(EActivityType::OPS_EVENT_TYPE_MERGE);
    run(1);
    for (int cell = 0; cell < BoardModel().GetBoardCount(); ++cell)
        if (!MergeManager::IsMachineIndex(cell))
            BoardModel().SetNewBoardItem(cell, Candy + cell % 6, MergeItemStatus::open, RefreshItemSource::notDeal);
    merge::Activity().GetStorageActivityData().IsFirstOpenHelp = true;
    MergeMainController::Open();
    run(3);

    Ref<MergeBoard> board = MergeBoard::Instance();
    auto pixelOf = [&](int cell) { return WorldToScreen(board->IndexToPosition(cell), CameraManager::UICamera()); };
    const Vec2 from = pixelOf(0), to = pixelOf(BoardModel().GetBoardCount() - 1);
    Input::Current().ReportTouch(0, TouchPhase::Began, from);
    run(Frame);
    double best = INFINITY;
    for (int second = 0; second < 40; ++second) {
        auto start = std::chrono::steady_clock::now();
        for (int frame = 0; frame < Frames; ++frame) {
            Input::Current().ReportTouch(0, TouchPhase::Moved, Lerp(from, to, float(frame) / Frames));
            engine.Tick(Frame);
        }
        best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    SetLogTarget(console);
    bench::Report("a frame with a full board and a drag, against 0.3 ms", 1.0, best / Frames, 0.3e-3);
    bench::ReportCount("drags that didn't hold their item", board->ActiveIndex() != 0, 0);
}
