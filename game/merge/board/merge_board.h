// The board on the screen, and the player's hand on it. It mirrors the model (model/merge_manager.h) cell by cell, and
// changes it only through that: each move is saved within the frame of the release, and whatever is still gliding or
// flying afterwards is only a picture.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/pointer.h"
#include "game/merge/board/merge_board_item.h"
#include "game/merge/common/object_pools.h"

namespace merge {

class MergeMainController;

struct MergeBoardView : View {
    Bound<Node> content{this, "Main/Content"};
    // Up while a finger is on the board, so that no other finger reaches anything.
    Bound<Node> fullShield{this, "Main/FullShield"};
    Bound<Node> focus{this, "Main/Focus"};
};

class MergeBoard : public Component {
    COMPONENT(MergeBoard)
public:
    struct Grid {
        int id = MergeManager::NoItem;
        Ref<MergeBoardItem> board;
        int oldId = MergeManager::NoItem;  // the last item that it held
        MergeItemStatus state = MergeItemStatus::box;
        double cd = 0;        // until then its item is on its way back, or out: it is neither taken nor dropped on
        bool isAnim = false;  // its item is still coming from a producer
    };
    using Cells = List<int>;

    // None unless the main window is open.
    static Ref<MergeBoard> Instance();

    // --- cells (board_cells.cpp) ---

    const List<Grid>& Grids() const { return grids; }
    Vec2 GridSize() const { return gridSize; }
    // A cell's middle, on the board and in the world.
    Vec2 IndexToPos(int index) const;
    Vec3 IndexToPosition(int index) const;
    // -1 outside.
    int PosToIndex(Vec2 pos) const;
    // None for an empty cell, and outside.
    Ref<MergeBoardItem> ViewAt(int index) const { return IsOnBoard(index) ? grids[index].board : nullptr; }
    // The first open cell with that item, or -1; and all that are open or wait to be activated.
    int GetGridById(int id) const;
    Cells GetGridsById(int id) const;
    // Likewise: a producer; a chest that waits to be opened, one that is open, and one that is opening.
    int FindOneProductItem() const;
    int GetOneBoxItem() const;
    int GetOneBoxItemActive() const;
    int GetOneBoxItemInActive() const;
    void RefreshGridsStatus();

    int SelectIndex() const { return selectIndex; }
    // -1 takes the frame away, and tells nobody.
    void SelectFocus(int index, bool isMergeAnim = false, bool isFinishGuide = false);
    static void TellNothingIsSelected();

    // --- the hand (board_input.cpp) ---

    // The cell whose item the finger holds, or -1.
    int ActiveIndex() const { return activeIndex; }
    // Something to drop items on, which the two pointer events then name.
    void AddEventObject(Ref<Node> area) { eventObjectList.push_back(area); }
    // Where an item held at this point would go: an equal one close by is preferred to the cell below.
    int FindSameIndex(Vec2 pos, int index) const;

    // --- drops (board_drops.cpp) ---

    // Those beside it, above and below.
    void TryOpenBoxes(int index);

    // --- hints (board_hints.cpp) ---

    // Picks a pair, unless there is one: first one that frees a net, then producers, then any.
    void AutoTips();
    // The two cells that are hinted, or none.
    Cells MergeTipList() const;
    void HintAt(int first, int second);
    // Each cell that has an open partner, followed by that partner.
    Cells FindAllTipsByType() const;

    // --- producing (board_output.cpp) ---

    // One product for a tap; false when none came.
    bool OperateItem(int index, RefreshItemSource source);

    // --- delivering (board_delivery.cpp) ---

    // An item is on its way to the order, or the order's reward is shown. Meanwhile the board takes no touch.
    bool IsFlying() const { return isFlying; }
    // Marks what is wanted, and sends the first of it off.
    void RefreshTask();

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void AppPaused(bool isPaused) override;

private:
    // How a release has ended.
    struct Drop {
        int focus = -1;
        bool isMerge = false;
    };

    static double Now();
    bool IsOnBoard(int index) const { return index >= 0 && index < grids.size(); }
    int FirstCell(MergeItemStatus state, const Function<bool(int index)>& fits) const;
    void OnRefresh(const BaseEvent& event);
    void RefreshGrid(int index, RefreshItemSource source, int oldIndex, bool autoTips);
    void ChangeState(int index, MergeItemStatus state);
    void ShowNewItem(int index, RefreshItemSource source, int oldIndex, bool autoTips);
    void StartChoseMergeItemGuide();

    void OnPointerDown(const PointerEvent& event);
    void OnDrag(const PointerEvent& event);
    void OnPointerUp(const PointerEvent& event);
    void Release(int held, const PointerEvent& event);
    void EndGesture();
    void Tap(int index, bool wasSelected);
    void TapMachine(int index);
    void OnSellItem(const BaseEvent& event);
    Vec2 PointOf(const PointerEvent& event) const;
    Ref<Node> GetEventObject(Vec2 screenPoint) const;
    bool IsGridUnlock(int index) const;
    bool IsPartner(int held, int index) const;
    void LightUp(int index);

    Drop DropOn(int held, int target);
    Drop DropOnItsLike(int held, int target);
    Drop DropUniversalItem(int held, int target);
    Drop MoveHome(int index);
    Drop Swap(int from, int to);
    bool CanSwap(int index) const;
    void Merge(int held, int target, RefreshItemSource source);
    void MergeToProdcutBubble(int index, int id, int oldId);
    void OpenBox(int index);

    int PartnerOf(int index) const;
    void CancelTip();
    void PlayTipsAnimation(int index, float delayTime);
    void DoAnimation(int index, int oldIndex, RefreshItemSource source, Function<void()> ended);
    Routine PlayTimeSpeedAnimation(int index);

    bool ProductOneItem(int oldIndex, int newIndex, int id, RefreshItemSource source, MergeItemStatus state);
    void LetProducerDie(int index, MergeItemStatus state);
    void FinishGuideOfProducer(int index);
    void RefreshAllProduct();
    void TimeProductItem(int index);
    void FreeTimeProductItem(int index);
    void RefreshOneProduct(int index);

    void RefreshGridState(int index);
    void Arrive(int index, int id, int entry);
    void OpenRewardOf(int taskId);
    void EndDelivery();

    MergeBoardView view;
    Ref<MergeMainController> window;
    Ref<FocusLogic> focus;
    std::optional<SimpleSceneObjectPool> itemPool;
    Text itemPath;
    List<Grid> grids;
    int boardWidth = 0, boardHeight = 0;
    Rect boardRect;
    Vec2 gridSize;
    int selectIndex = -1;
    Tween delayedGuide, delayedHint;
    List<Ref<MergeBoardItem>> mergeTipList;

    List<Ref<Node>> eventObjectList;
    std::optional<PointerEvent> gesture;  // the last event of the one finger that counts
    int activeIndex = -1;
    int lastIndex = -1;  // the partner that is lit
    Vec2 downPos;
    bool dragLock = true;  // the finger hasn't left its place yet
    bool isDraging = false;

    bool isFlying = false;
    TouchLock flightLock;
};

}  // namespace merge
