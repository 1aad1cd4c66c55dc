/*
 * Brings the game to each window of the merge event in turn, so that the tour can stop there. A
 * stop names the controller it should arrive at, and its body sets up the saved data and taps its
 * way from the home screen, or opens the window directly. ComeHome and OpenBoard do the shared
 * part of the way. What they are given as `before` changes the data ahead of the tap on the
 * event's button, while lines after OpenBoard act on a board that is already there.
 */
#include "game/ui/tour.h"

#include "engine/ui/screen_points.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/teaching.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/merge/debug/debug_console_options.h"
#include "game/merge/debug/debug_panels.h"
#include "game/merge/event/entry_windows.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/event/ticket_windows.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_portrait_controller.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/screens/merge_package_controller.h"
#include "game/merge/screens/small_windows.h"
#include "game/merge/tables/table_loaders.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/ui/camera_manager.h"

namespace merge {

namespace {

// Ids of rows in the item table, for the items that the stops refer to by name.
constexpr int Wheat = 10101, Croissant = 10103, Bread = 10104, Precious = 10205, Hen = 10703, Machine = 10901;

void ComeHome(Tour& tour, EActivityType kind = EActivityType::OPS_EVENT_TYPE_MERGE, Function<void()> before = {}) {
    // The event is listed first, so that the set-up in `before` finds it there when it reaches for
    // the activity's data.
    auto list = [=] {
        ListEvent(kind);
        before();
    };
    tour.Home({.pastLevel = PastAllEventConditions, .before = list});
}

void OpenBoard(Tour& tour, Function<void()> before = {}, EActivityType kind = EActivityType::OPS_EVENT_TYPE_MERGE) {
    ComeHome(tour, kind, [=] {
        // With this flag the button leads to the board. The MergeHelp stop taps the same button
        // without setting it, and arrives at the help window.
        Activity().GetStorageActivityData().IsFirstOpenHelp = true;
        before();
    });
    tour.Tap("FoodDeliveryButton(Clone)");
    // The tap only sets the opening going. TapCell uses the board's instance without a test, so
    // the stops must not go on before it exists.
    tour.WaitUntil([] { return bool(MergeBoard::Instance()); });
    tour.Wait(0.5f);
}

// Only the books are kept: no items are needed or taken. CompleteTask makes the next task, which
// the next round picks up, so `count` must not be more than the tasks that are left.
void CompleteTasks(int count) {
    while (count-- > 0) TaskModule().CompleteTask(*TaskModule().GetCurTaskStorage());
}

// The third order, with the middle of the board cleared and filled again.
void PlayAWhile() {
    CompleteTasks(2);
    Activity().GetStorageActivityData().IsFree = true;
    UserDataMoudule::SetRes(ResourceId::MergeEventCoin, 140);
    // Cell on the left, item on the right. Stops tap cells 13, 17 and 27 by number, so these must
    // keep an item that suits them.
    for (auto [cell, id] : Map<int, int>{{0, 10803},
                                         {1, 10201},
                                         {3, 10402},
                                         {5, 10301},
                                         {8, 10104},
                                         {11, 10503},
                                         {13, Hen},
                                         {17, 10204},
                                         {18, 10503},
                                         {20, 10602},
                                         {21, 10302},
                                         {27, 10405}})
        BoardModel().SetNewBoardItem(cell, id, MergeItemStatus::open, RefreshItemSource::notDeal);
}

// What the shipped event doesn't use: a bag, levels, and the list of cards.
void AddOtherTables() {
    JT5CfgKD4GameConfigManager& game = JT5CfgKD4GameConfigManager::Instance();
    game.BagList = {{1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}, {6, 50}, {7, 100}};
    game.LevelList = {{1, 1, 10, {Croissant, Hen}, {1, 1}}, {2, 2, 40}, {3, 3, 90}};
    JT5CfgKD4GlobalConfigManager::Instance().GlobalConfigNumberList = {{1, "package_unlock", "1"},
                                                                       {2, "task_list_unlock", "1"}};
    // Comes after the edits above, so that the managers which the game asks take in the changed
    // tables.
    GameConfigManager::Instance().InitConfigs();
    GlobalConfigManager::Instance().InitConfigs();
    PlayAWhile();
    BoardModel().storageBoard().BagCapacity = MergeManager::BAG_CAPACITY;
    // The items go in after the bag has been given its capacity.
    for (int id : {Bread, Precious, Wheat}) BoardModel().AddBagItem(MergeManager::GetEmptyItem(id));
    BoardModel().AddRewardItem(MergeManager::GetEmptyItem(Croissant), 2);
}

void TapCell(Tour& tour, int cell) {
    // A cell has a position in the world, but a tap needs a point on the screen, as seen by the UI
    // camera.
    tour.TapAt(WorldToScreen(MergeBoard::Instance()->IndexToPosition(cell), CameraManager::UICamera()));
}

// Sets the same flag as PlayAWhile, but hands out no coins to go on with.
void RunOutOfTickets() { Activity().GetStorageActivityData().IsFree = true; }

}  // namespace

TOUR_STOP(MergeMain, MergeMainController) {
    OpenBoard(tour, PlayAWhile);
    // PlayAWhile has put item 10204 here, so the board is shown with a filled cell tapped.
    TapCell(tour, 17);
    tour.settleSeconds = 2;
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(MergeMainSecondKind, MergeMainController) {
    OpenBoard(tour, {}, EActivityType::OPS_EVENT_TYPE_MERGE_2);
    tour.settleSeconds = 2;
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(MergeMainCards, MergeMainController) {
    OpenBoard(tour, AddOtherTables);
    // Cell 4 is one that PlayAWhile leaves alone, so the bubble takes no other item's place.
    BoardModel().SetNewBoardItem(4, Bread, MergeItemStatus::bubble, RefreshItemSource::mergeBubble, 3);
    // The first order of the day can be handed in.
    int cell = 9;
    // One cell for each wanted item, from 9 on. A third item lands on cell 11 and takes the place
    // of what PlayAWhile put there. At least one order must be open, as the first is read without
    // a test.
    for (int wanted : TaskModule().CurOrderTaskList()[0].ItemIds)
        BoardModel().SetNewBoardItem(cell++, wanted, MergeItemStatus::open, RefreshItemSource::notDeal);
    TapCell(tour, 4);
    tour.Tap("Buttons/TaskButton");
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(MergeHelp, MergeHelpController) {
    ComeHome(tour);
    tour.Tap("FoodDeliveryButton(Clone)");
}

TOUR_STOP(MergeHelpChains, MergeHelpController) {
    ComeHome(tour);
    tour.Tap("FoodDeliveryButton(Clone)");
    // The way is that of MergeHelp, and this tap turns to what lies to the right.
    tour.Tap("RightArrow");
    tour.settleSeconds = 3;
}

TOUR_STOP(MergeGuide, MergeGuidePortraitController) {
    OpenBoard(tour);
    // Done only now that the board is open, just before the guide is asked to start.
    Teaching::Instance().IsOff = false;
    MergeGuideLogic::Instance().CheckMergeGuide();
    tour.stays = true;
}

TOUR_STOP(MergeAllDone, MergeCompleteTaskController) {
    // Completing the tenth task starts a new group unless all tasks are done, so this stop relies
    // on the table holding no more than these ten.
    ComeHome(tour, EActivityType::OPS_EVENT_TYPE_MERGE, [] { CompleteTasks(TaskModuleManager::TaskGroupMaxCount); });
    tour.Tap("FoodDeliveryButton(Clone)");
}

TOUR_STOP(MergeBundle, MergeBundleController) {
    OpenBoard(tour, RunOutOfTickets);
    // The tap on the machine, with the tickets used up, is what brings the offer.
    TapCell(tour, MergeManager::MachineDefaultIndex);
}

TOUR_STOP(MergeNoTickets, MergeLackEventCoinController) {
    OpenBoard(tour, RunOutOfTickets);
    TapCell(tour, MergeManager::MachineDefaultIndex);
    // The way is the same as for MergeBundle: closing the offer leads on to the window about the
    // lack of coins.
    tour.Tap("BGGroup/CloseButton");
}

TOUR_STOP(MergeBoxTip, MergeTipBoxController) {
    OpenBoard(tour);
    tour.Tap("BoxGroup/Box5");
}

TOUR_STOP(MergeBag, MergePackageController) {
    OpenBoard(tour, AddOtherTables);
    // The bag's items and the setting for its unlocking come from AddOtherTables.
    tour.Tap("Buttons/BagButton");
}

TOUR_STOP(MergeItemLine, MergeInformationController) {
    OpenBoard(tour, PlayAWhile);
    TapCell(tour, 17);
    tour.Tap("TipBtn");
}

TOUR_STOP(MergeItemWithoutSource, MergeInformationController) {
    OpenBoard(tour, PlayAWhile);
    // Differs from MergeItemLine in the cell alone: here it is the one with the hen.
    TapCell(tour, 13);
    tour.Tap("TipBtn");
}

TOUR_STOP(MergeChestContents, MergeInformationExplainController) {
    // The machine's row is turned into a box before the board opens, and the configs are built
    // again from it. The window is then opened by id, so the machine need not be tapped.
    OpenBoard(tour, [] {
        for (MergeItem& item : JT5CfgKD4GameConfigManager::Instance().MergeItemList)
            if (item.id == Machine) item.type = int(MergeItemType::box);
        GameConfigManager::Instance().InitConfigs();
    });
    MergeInfoView::Instance().OpenMergeInfo(Machine);
}

TOUR_STOP(MergeSaleWarning, MergeWarningController) {
    OpenBoard(tour, PlayAWhile);
    // This cell holds item 10405, the one that is put up for sale.
    TapCell(tour, 27);
    tour.Tap("SellBtn");
}

TOUR_STOP(MergeRaise, MergeInCreseLevelController) {
    OpenBoard(tour);
    // Opened directly, with nothing to call back, since the stop is only there to show the window.
    MergeInCreseLevelController::Open(Croissant, 11001, {}, {});
}

TOUR_STOP(MergeSplit, MergeSpliteController) {
    OpenBoard(tour);
    MergeSpliteController::Open(Bread, {});
}

TOUR_STOP(MergeLevel, MergeLevelTipsController) {
    OpenBoard(tour, AddOtherTables);
    // Twelve points go past the 10 in the first row of the level table that AddOtherTables fills
    // in.
    ExperenceModel::AddExp(12);
    MergeLevelTipsController::Open();
}

TOUR_STOP(MergeBoardFull, MergeBoardFullController) {
    OpenBoard(tour);
    MergeBoardFullController::PlayAnim("UI_merge_tip");
    // A short wait, as this is an animation that is being played and not a window that waits to be
    // closed.
    tour.settleSeconds = 0.5f;
    tour.stays = true;
}

TOUR_STOP(MergeMarker, MergeResourceController) {
    OpenBoard(tour, PlayAWhile);
    TapCell(tour, 17);
    tour.Tap("TipBtn");
    // Goes one step further than MergeItemLine, from the item's window to the marker.
    tour.Tap("GetButton");
    tour.stays = true;
}

TOUR_STOP(MergeDebugText, DebugTmpPanelController) {
    OpenBoard(tour);
    DebugTmpPanelController::Open(Format("Platform group: {0}", KD4::DebugConsoleOptions::PlatformGroup()));
}

TOUR_STOP(MergeDebugButtons, KD4::UIDebugPanelController) {
    OpenBoard(tour);
    KD4::UIDebugPanelController::Open({"Board", "Tasks", "Ads"});
}

}  // namespace merge
