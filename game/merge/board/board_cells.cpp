// The board's cells: where they are, how they follow the model, which one is selected.
#include "engine/scene/engine.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/merge_main_controller.h"

namespace merge {

// Capacity of the view pool; views that leave a cell go back there and are used again.
constexpr int ItemViewsKept = 120;
constexpr float GuideCheckDelay = 0.1f, HintDelayAfterSelecting = 2.5f;

Ref<MergeBoard> MergeBoard::Instance() {
    Ref<MergeMainController> main = MergeMainController::Instance();
    return main ? main->Board() : nullptr;
}

double MergeBoard::Now() { return Engine::Current().clock.gameTime; }

void MergeBoard::Created() {
    view.Bind(node);
    window = node->GetAbove<MergeMainController>();
    focus = view.focus->Add<FocusLogic>();
    boardWidth = BoardModel().GetBoardWidth();
    boardHeight = BoardModel().GetBoardHeight();
    boardRect = view.content->LocalRect();
    gridSize = {boardRect.width / float(boardWidth), boardRect.height / float(boardHeight)};
    grids.resize(BoardModel().GetBoardCount());

    itemPath = Activity().GetResFolder() + "/Item1";
    itemPool.emplace(Node::Create("MergeItemPoolRoot", node));
    itemPool->SetCapacity(itemPath, ItemViewsKept, ItemViewsKept);
    auto setUp = [](Ref<Node> item) {
        item->Add<MergeBoardItem>();
        item->SetActive(false);
    };
    // One view per cell is made in advance, inactive, so that filling the board needn't build them
    // one by one.
    itemPool->CreateCache(itemPath, setUp, grids.size());

    // Runs before the cells first copy the model, so that any change it makes is already in the
    // first picture.
    BoardModel().DirectOpenItem();
    // Without automatic hints: they would be worked out again for each cell while the board is
    // half filled.
    for (int index = 0; index < grids.size(); ++index) RefreshGrid(index, RefreshItemSource::notDeal, -1, false);
    SelectFocus(MergeManager::MachineDefaultIndex);

    AddEventObject(view.content);
    Ref<PointerTrigger> hand = view.content->GetOrAdd<PointerTrigger>();
    hand->On(PointerKind::Down).Add(this, &MergeBoard::OnPointerDown);
    hand->On(PointerKind::Drag).Add(this, &MergeBoard::OnDrag);
    hand->On(PointerKind::Up).Add(this, &MergeBoard::OnPointerUp);
    // Registered after the cells are filled, since OnRefresh indexes grids and expects them to
    // exist.
    Bus().AddEventListener(MergeEvent::MERGE_BOARD_REFRESH, this, &MergeBoard::OnRefresh);
    Bus().AddEventListener(EventEnum::TASK_REFRESH, this, &MergeBoard::RefreshTask);
    Bus().AddEventListener(MergeEvent::MERGE_BORAD_SELL_ITEM, this, &MergeBoard::OnSellItem);
}

void MergeBoard::Enabled() {
    // Hidden with its window, the views have let go of what they showed.
    for (Grid& grid : grids) {
        // An appearing animation cut off by hiding may never report its end, and DropOn turns away
        // items from a cell that still has the flag.
        grid.isAnim = false;
        if (!grid.board) continue;
        // A glide or a drag may have been interrupted halfway, so each view is put back in the
        // middle of its cell.
        grid.board->node->SetLocalPosition(IndexToPos(grid.board->index));
        grid.board->UpdateData();
    }
    AutoTips();
    CallEvery(this, 1, 1, &MergeBoard::RefreshAllProduct, "producers");
}

void MergeBoard::Disabled() {
    // Nothing may stay held by the finger, and neither timer below may fire, while the board is
    // hidden.
    EndGesture();
    mergeTipList.clear();
    delayedHint.Kill();
    delayedGuide.Kill();
}

// --- places ----------------------------------------------------------------------------------------------------------

Vec2 MergeBoard::IndexToPos(int index) const {
    // The half puts the point in the middle of the cell. On a board 7 wide, index 9 is column 2,
    // row 1, so its centre lies 2.5 cells across and 1.5 up from the corner of the rectangle.
    Vec2 cell{float(index % boardWidth) + 0.5f, float(index / boardWidth) + 0.5f};
    return Vec2{boardRect.x, boardRect.y} + cell * gridSize;
}

Vec3 MergeBoard::IndexToPosition(int index) const { return view.content->ToWorld().Point(IndexToPos(index)); }

// Rounds towards zero: up to a cell to the left of the board or below it still counts as its edge.
int MergeBoard::PosToIndex(Vec2 pos) const {
    int column = int((pos.x - boardRect.x) / gridSize.x), row = int((pos.y - boardRect.y) / gridSize.y);
    return column < 0 || row < 0 || column >= boardWidth || row >= boardHeight ? -1 : row * boardWidth + column;
}

// Stricter than GetGridsById: of the states that IsOpen accepts, just the plain open one will do
// here. Gives the lowest index, or -1.
int MergeBoard::GetGridById(int id) const {
    for (int index : GetGridsById(id))
        if (grids[index].state == MergeItemStatus::open) return index;
    return -1;
}

MergeBoard::Cells MergeBoard::GetGridsById(int id) const {
    Cells cells;
    for (int index = 0; index < grids.size(); ++index)
        if (grids[index].id == id && grids[index].board && MergeManager::IsOpen(grids[index].state))
            cells.push_back(index);
    return cells;
}

// --- following the model ---------------------------------------------------------------------------------------------

void MergeBoard::OnRefresh(const BaseEvent& event) {
    // The data are the cell, the cell the item came from, and the source, in this order. An event
    // with fewer names no single cell and is passed over.
    if (event.datas.size() >= 3)
        RefreshGrid(event.Data<int>(0), event.Data<RefreshItemSource>(2), event.Data<int>(1), true);
}

// Searches from index 0 upwards, so the lowest fitting cell wins. Cells without a view are skipped
// before `fits` is asked, which may therefore rely on an item being there.
int MergeBoard::FirstCell(MergeItemStatus state, const Function<bool(int)>& fits) const {
    for (int index = 0; index < grids.size(); ++index)
        if (grids[index].board && grids[index].state == state && fits(index)) return index;
    return -1;
}

// Being of the box type isn't enough: a box without an active_cost doesn't count.
static bool HoldsChest(int index) {
    const MergeItem* row = BoardModel().RowAt(index);
    return row && row->Is(MergeItemType::box) && !row->active_cost.IsNone();
}

int MergeBoard::FindOneProductItem() const {
    return FirstCell(MergeItemStatus::open,
                     [this](int index) { return MergeConfigManager::IsCanProductItem(grids[index].id); });
}

int MergeBoard::GetOneBoxItem() const { return FirstCell(MergeItemStatus::time, HoldsChest); }
int MergeBoard::GetOneBoxItemActive() const { return FirstCell(MergeItemStatus::open, HoldsChest); }

// Goes by the remaining active time alone, so unlike the two above it doesn't ask whether the item
// is a chest.
int MergeBoard::GetOneBoxItemInActive() const {
    return FirstCell(MergeItemStatus::open,
                     [](int index) { return BoardModel().GetLeftActiveTime(index).seconds > 0; });
}

void MergeBoard::RefreshGridsStatus() {
    for (const Grid& grid : grids)
        if (grid.board) grid.board->RefreshAllStatus();
}

// Brings one cell in line with the model. If the same item is still there, its view stays and at
// most the state changes; otherwise the old view goes back to the pool and a new one is made for
// the new id.
void MergeBoard::RefreshGrid(int index, RefreshItemSource source, int oldIndex, bool autoTips) {
    Grid& grid = grids[index];
    const int id = BoardModel().IdAt(index);
    const MergeItemStatus state = BoardModel().StatusAt(index);
    if (id == grid.id && grid.board) {
        if (state != grid.state) ChangeState(index, state);
        if (autoTips) AutoTips();
        return;
    }

    // Hint, selection and held item all refer to the view about to be released. They must let go
    // first, because the pool may hand the same node to another cell.
    if (grid.board && mergeTipList.Contains(grid.board)) CancelTip();
    if (index == selectIndex) SelectFocus(-1);
    if (index == activeIndex) activeIndex = -1;
    if (grid.board) itemPool->Release(grid.board->node);
    // oldId outlives the item: when the cell is emptied it keeps the last real id, which
    // SelectFocus reports to the guide.
    grid = {.id = id, .board = nullptr, .oldId = id > 0 ? id : grid.oldId, .state = state};
    if (id < 0) return;
    if (ItemRow(id)) return ShowNewItem(index, source, oldIndex, autoTips);
    // An id that the config doesn't know is taken out of the model too. The cell is marked empty
    // first, so that any refresh caused by the removal finds nothing left to show.
    grid.id = MergeManager::NoItem;
    BoardModel().RemoveBoardItem(index);
}

void MergeBoard::ChangeState(int index, MergeItemStatus state) {
    Grid& grid = grids[index];
    // Must be read before the next line overwrites the state; it decides between the breaking
    // animation and a plain update.
    bool wasBoxed = grid.state == MergeItemStatus::box;
    grid.board->state = grid.state = state;
    wasBoxed ? grid.board->PlayBoxBreakAnimtor() : grid.board->UpdateData();
    StartChoseMergeItemGuide();
    RefreshGridState(index);
}

void MergeBoard::ShowNewItem(int index, RefreshItemSource source, int oldIndex, bool autoTips) {
    Grid& grid = grids[index];
    Ref<Node> item = itemPool->Create(itemPath);
    item->SetName(Format("Item_{0}", index));
    item->SetParent(view.content, Keep::Local);
    item->SetLocalPosition(IndexToPos(index));
    // Behind the item that the finger holds.
    if (Ref<MergeBoardItem> held = ViewAt(activeIndex)) held->node->SetAsLastSibling();
    grid.board = item->GetOrAdd<MergeBoardItem>();
    // A pooled view still carries the values of its former cell, so id, state and index are set
    // before UpdateData draws from them.
    grid.board->id = grid.id;
    grid.board->state = grid.state;
    grid.board->index = index;
    grid.board->UpdateData();

    // Until the animation ends, DropOn won't let another item change places with this one.
    grid.isAnim = true;
    DoAnimation(index, oldIndex, source, [this, index, autoTips] {
        grids[index].isAnim = false;
        if (autoTips) AutoTips();
    });
    StartChoseMergeItemGuide();
    // May send the new item straight off to an order that wants it.
    RefreshGridState(index);
}

// Many changes in a row lead to one check.
void MergeBoard::StartChoseMergeItemGuide() {
    delayedGuide.Kill();
    delayedGuide = CallAfter(this, GuideCheckDelay, [] { MergeGuideLogic::Instance().CheckChoseItemGuide(); });
}

// --- selecting -------------------------------------------------------------------------------------------------------

void MergeBoard::SelectFocus(int index, bool isMergeAnim, bool isFinishGuide) {
    // Any index off the board means "select nothing". This path ends early and sends no event;
    // whoever needs the listeners to know calls TellNothingIsSelected.
    selectIndex = IsOnBoard(index) ? index : -1;
    focus->Hide();
    if (selectIndex < 0) return PlayTipsAnimation(-1, HintDelayAfterSelecting);

    const Grid& grid = grids[index];
    if (grid.board) {
        focus->Focus(IndexToPos(index), index, MergeConfigManager::IsMaxLevel(grid.id));
        // A boxed item gets the focus frame but doesn't move.
        if (grid.state != MergeItemStatus::box) grid.board->PlayAnimator(isMergeAnim ? "object_shake" : "click");
    }
    if (isFinishGuide) {
        if (!MergeGuides().isFinished(MergeGuideTrigger::ChoseItem))
            MergeGuides().FinishCurrent(MergeGuideTargetType::ChoseItem, ToText(grid.oldId));
        MergeGuides().FinishCurrent(MergeGuideTargetType::ChoseCdProduct);
    }
    // Also sent for an empty cell, whose id then says that there is no item.
    Bus().DispatchEventImmediately(MergeEvent::MERGE_BORAD_SELECTED_GRID, {SelectedGrid{index, grid.id}});
    PlayTipsAnimation(index, HintDelayAfterSelecting);
}

// Only informs the listeners; selectIndex and the focus frame stay as they are.
void MergeBoard::TellNothingIsSelected() {
    Bus().DispatchEventImmediately(MergeEvent::MERGE_BORAD_SELECTED_GRID, {SelectedGrid()});
}

}  // namespace merge
