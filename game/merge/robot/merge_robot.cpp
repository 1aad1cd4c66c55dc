/*
 * Plays the merge game by sending touches through the input system, as a finger would. Play starts
 * one routine that loops: it pauses, looks at which window is up, makes one move or leaves a
 * window, and then updates the report. Moves are built from Tap and Drag, which spread a gesture
 * over several frames. What to do is decided afresh in each round from the board, the guides and
 * the current order, so a move that came to nothing is simply followed by another look.
 */
#include "game/merge/robot/merge_robot.h"

#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/guide/guide_sub_system.h"
#include "game/merge/event/entry_windows.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_portrait_controller.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/ui/camera_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace merge {

RECORD(MergeRobotReport)

constexpr int MergeRobotFinger = 0, DragSteps = 6;
constexpr float RobotPauseSeconds = 0.35f;  // an item that has just moved takes no touch
constexpr double RobotPatienceSeconds = 120;

// Nodes and cells give world points, while touches are reported in screen points, so the UI camera
// converts between them.
static void TouchAt(Vec3 point, TouchPhase phase) {
    Input::Current().ReportTouch(MergeRobotFinger, phase, WorldToScreen(point, CameraManager::UICamera()));
}

Text MergeRobot::ReportAsJson() const { return ToJson(Report); }

// The report and the flags are reset before the routine starts, so nothing of an earlier run can
// end the new one.
void MergeRobot::Play(bool withCredit) {
    Report = {};
    isCredited = withCredit;
    isOutOfTickets = false;
    playing = Start(PlayToTheEnd());
}

// The point is read once, before the press. The release then lands on the same spot even if the
// press moves or removes the node.
Routine MergeRobot::Tap(Ref<Node> target) {
    Vec3 point = target->WorldCentre();
    TouchAt(point, TouchPhase::Began);
    co_await NextFrame();
    TouchAt(point, TouchPhase::Ended);
}

// Press, six moves and release each fall in a frame of their own. Step 3 is halfway, and step 6 is
// already at the goal, so the release adds no further movement.
Routine MergeRobot::Drag(Vec3 from, Vec3 to) {
    TouchAt(from, TouchPhase::Began);
    for (int step = 1; step <= DragSteps; ++step) {
        co_await NextFrame();
        TouchAt(from + (to - from) * (float(step) / DragSteps), TouchPhase::Moved);
    }
    co_await NextFrame();
    TouchAt(to, TouchPhase::Ended);
}

// --- the game --------------------------------------------------------------------------------------------------------

Routine MergeRobot::PlayToTheEnd() {
    // A reference, so each read gives the current game time; began and lastMerge are copies.
    const double& now = Engine::Current().clock.gameTime;
    const double began = now;
    double lastMerge = now;
    while (Activity().IsActivityOpened() && !isOutOfTickets && now - lastMerge < RobotPatienceSeconds) {
        co_await Seconds(RobotPauseSeconds);
        Ref<MergeBoard> board = MergeBoard::Instance();
        // With the board closed and the tasks done there is nothing to go back for.
        if (!board && TaskModule().IsCompleteAllTask()) break;
        // While touches are locked a gesture would be lost, so the round is skipped.
        if (TouchLock::IsHeld()) continue;
        // Items in flight also lead to LeaveWindow, which then deals with a help or reward window
        // above the board and otherwise does nothing.
        co_await (board && !board->IsFlying() ? Move(board) : LeaveWindow());
        if (std::exchange(Report.merges, BoardModel().GetMergeCount()) != Report.merges) lastMerge = now;
        Report.fewestEmptyCells = std::min(Report.fewestEmptyCells, BoardModel().GetEmptyGridNum());
        Report.orders = TaskModule().CompleteTaskNum();
        Report.gameSeconds = std::round(now - began);
    }
    // Read after the loop, because the loop can also end by a closed activity, missing tickets or
    // lost patience.
    Report.completed = TaskModule().IsCompleteAllTask();
}

Routine MergeRobot::LeaveWindow() {
    if (Ref help = events::OpenedWindow<MergeHelpController>()) {
        co_await Tap(help->node->Find("Root/BottomBtn"));
    } else if (Ref reward = events::OpenedWindow<CommonGetRewardController>()) {
        Ref<Button> claim = reward->node->GetBelow<Button>();
        // A reward window without a button is tapped in its middle.
        co_await Tap(claim ? claim->node : reward->node);
    } else if (!MergeBoard::Instance()) {
        MergeButtonController::Enter();
    }
}

// --- one move --------------------------------------------------------------------------------------------------------

// The highest level that the order still wants of this item's line; 0 for none.
static int LevelWantedOf(const MergeItem& item) {
    int highest = 0;
    for (auto [id, count] : TaskModuleManager::GetTaskDemands(TaskModule().GetCurTaskStorage()))
        if (const MergeItem* wanted = ItemRow(id); wanted && wanted->in_line == item.in_line)
            highest = std::max(highest, wanted->level);
    return highest;
}

// The least valuable item that can be sold, if possible of a line that isn't wanted; -1 for none.
static int CellToClear() {
    int best = -1;
    auto worthOf = [](int cell) {
        const MergeItem& item = *BoardModel().RowAt(cell);
        // Pairs compare by their first part, and false comes before true, so unwanted items go
        // first and then low levels. If the order wants level 4 of a line, its level 5 gives
        // (false, 5) and is sold before its level 1, which gives (true, 1) and can still be merged
        // upwards.
        return std::pair(item.level <= LevelWantedOf(item), item.level);
    };
    // RowAt has to be checked before worthOf, which dereferences the row. On equal worth the
    // earlier cell stays.
    for (int cell = 0; cell < BoardModel().GetBoardCount(); ++cell)
        if (BoardModel().RowAt(cell) && BoardModel().IsOpen(cell) && BoardModel().IsCanSold(BoardModel().IdAt(cell)) &&
            (best < 0 || worthOf(cell) < worthOf(best)))
            best = cell;
    return best;
}

// The choices are ordered: follow a merge guide, merge a pair, tap the machine, sell something. If
// none applies, the round passes without a touch.
Routine MergeRobot::Move(Ref<MergeBoard> board) {
    if (MergeGuides().IsShowingGuide() && !board->MergeTipList().empty()) {
        // The guide is active but its portrait isn't up yet, so the robot waits for a later round.
        if (!MergeGuidePortraitController::IsShowingGuide()) co_return;
        Ref<Node> from = MergeGuides().GetTarget(MergeGuideTargetType::MergeItem);
        List<Ref<Node>> to = MergeGuides().GetMoveTarget(MergeGuideTargetType::MergeItem);
        if (from && !to.empty()) co_await Drag(from->WorldCentre(), to[0]->WorldCentre());
        co_return;
    }
    Ref<MergeMainController> window = MergeMainController::Instance();
    // While a guide points at the machine a possible merge is passed over, as the guide waits for
    // that tap.
    bool isLedToMachine = GuideSubSystem::Instance().PointsAt(GuideTargetType::MergeButton);
    if (MergeBoard::Cells pair = board->MergeTipList(); !pair.empty() && !isLedToMachine) {
        co_await Drag(board->IndexToPosition(pair[1]), board->IndexToPosition(pair[0]));
    } else if (BoardModel().IsGridEnough()) {
        // Tickets matter only once there is room for what the machine gives. After the credit the
        // tap follows in the same round.
        if (!Activity().CanPlayMerge()) {
            if (!isCredited) co_return void(isOutOfTickets = true);
            ++Report.wins;
            Activity().AddEventCoin();
        }
        ++Report.taps;
        co_await Tap(board->ViewAt(MergeManager::MachineDefaultIndex)->node);
    } else if (int cell = CellToClear(); cell >= 0) {
        ++Report.clears;
        // The first tap selects the item and the pause lets the window react before SellBtn is
        // pressed.
        co_await Tap(board->ViewAt(cell)->node);
        co_await Seconds(RobotPauseSeconds);
        co_await Tap(window->node->FindDescendant("SellBtn"));
        co_await Seconds(RobotPauseSeconds);
    }
}

}  // namespace merge
