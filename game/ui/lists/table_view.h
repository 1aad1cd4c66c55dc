// Beside a ScrollView, makes it a list of any length that has cells only where they are seen, and one more at each end:
//
//     table->Init([this](Internal_TableView&) { return tasks.size(); },
//                 [](Internal_TableView&, int) { return 112.0f; },
//                 [this](Internal_TableView& inner, int index) {
//                     Ref<TableViewCell> cell = inner.DequeueReusabelCell(index);
//                     return cell ? cell : row->Copy()->Get<TableViewCell>();
//                 },
//                 [this](Ref<TableViewCell> cell, int index) { cell->node->Get<TaskCell>()->Show(tasks[index]); });
//     table->ReloadData(TableView::ReloadType::Keep);
//
// It runs downwards where the scroll view is vertical, else to the right. The kit's `list` and `shelf` both serve.
#pragma once

#include <memory>

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "game/ui/lists/cell_range.h"
#include "game/ui/lists/page_turner.h"

namespace ui {

class TableView;

// On every cell's node; owners derive their cells from it. A cell keeps its own length, and lies in the middle of its
// place.
class TableViewCell : public Component {
    COMPONENT(TableViewCell)
public:
    Ref<Node> RectTrans() const { return node; }
};

enum class TableReloadType {
    Start,     // slides in from a view's length before the start
    ScrollTo,  // jumps to an index
    Keep,      // stays where it is
};

// The table at work, as the owner's callbacks see it.
class Internal_TableView : public Object {
public:
    enum class Status { None, AutoMoving };

    using DelegateNumberOfCells = Function<int(Internal_TableView&)>;
    using DelegateSizeOfIndex = Function<float(Internal_TableView&, int index)>;
    using DelegateTransformOfIndex = Function<Ref<TableViewCell>(Internal_TableView&, int index)>;
    // Cells are reused only among indices of one identifier. Asked at every reload, never while scrolling.
    using DelegateIdentifierOfIndex = Function<Text(Internal_TableView&, int index)>;
    using DelegateOnInitCell = Function<void(Ref<TableViewCell>, int index)>;
    using DelegateOnCellMove = Function<void(Ref<TableViewCell>, int index)>;
    using DelegateOnPageChanged = Function<void(int pageIndex)>;
    using DelegateFloatingCell = Function<Ref<TableViewCell>()>;
    using DelegateFloatingIndex = Function<int()>;
    // The first and the last cell in sight, each with the part of it that is seen.
    using DelegateCellsFading = Function<void(Internal_TableView&, int minVisibleIndex, float minVisiblePercent,
                                              int maxVisibleIndex, float maxVisiblePercent)>;

    struct Delegates {
        DelegateNumberOfCells numberOfCells;
        DelegateSizeOfIndex sizeOfIndex;
        DelegateTransformOfIndex transformOfIndex;
        DelegateOnInitCell onInitCell;
        DelegateIdentifierOfIndex identifierOfIndex;
        DelegateOnCellMove onCellMove;
    };
    Internal_TableView(TableView& proxy, Delegates delegates, bool centralized);

    // A free cell that suits the index, still hidden; none when the owner must make one.
    Ref<TableViewCell> DequeueReusabelCell(int index);
    Ref<TableViewCell> GetCell(int index) const;
    List<Ref<TableViewCell>> GetVisibleCells() const;
    // Makes room for the present number of cells; a reload does so too.
    void ReAllocateCellList();
    // Lays all out anew and fills the cells again. With `clearCell` the old ones are left to the owner to destroy.
    void ReloadData(TableReloadType reloadType, int startIndex = 0, bool indexAtCenter = true, bool clearCell = false);

    // Lifts a row of a vertical table and carries it to another index; then reloads. A row out of sight just is there.
    void MoveCellToTargetIndex(int moveIndex, int targetIndex, Function<void()> onMoveFinish);
    // Glides until the target is in the middle, for longer the further that is from `currentIndex`.
    void ScrollToTargetIndex(int currentIndex, int targetIndex, Function<void()> onScrollFinish);

    // A copy of this cell stands at the edge of the view while the row of that index lies there or beyond.
    void SetFloatingTransformAndIndex(DelegateFloatingCell cell, DelegateFloatingIndex index);
    void SetCellFadingDelegate(DelegateCellsFading fading) { cellsFading = std::move(fading); }

    void SetOnPageChangedDelegate(DelegateOnPageChanged changed) { pageChanged = std::move(changed); }
    // A table is on no page until this is called, or until the first drag, which ends on page 0.
    void GotoPage(int index);

private:
    friend class TableView;
    // Where an index lies, measured from the content's start, and what stands there.
    struct Place {
        float start, size;
        int group;
        Ref<TableViewCell> cell;
        float Middle() const { return start + size / 2; }
    };
    struct TableViewGroup {
        List<Ref<TableViewCell>> freeCells;
    };

    bool Has(int index) const { return index >= 0 && index < places.size(); }
    Axis ScrollAxis() const;
    float ViewLength() const;
    float Scrolled() const;
    float Reachable(float distance) const;
    Vec2 ContentPlaceAt(float distance) const;
    void PlaceContent(TableReloadType reloadType, int startIndex, bool indexAtCenter);
    float DistanceOfIndex(int index) const;
    int CentredIndex(int index) const;

    void LayOut();
    void Centre(float length);
    int GroupOf(int index);
    int IndexAt(float distance) const;
    CellRange CellsInSight() const;
    CellRange WantedRange() const;
    void ShowRange(CellRange wanted);
    void AddCellAtIndex(int index);
    void RemoveCellAtIndex(int index);
    void Hang(Node& cell, Ref<Node> parent, float middle) const;
    void OnMove(Vec2);
    void OnRelease();

    void BeginAutoMove();
    void EndAutoMove(const Function<void()>& onFinish);
    void OnBeginDrag(const PointerEvent&);
    void OnEndDrag(const PointerEvent&);
    void UpdatePageScroll();
    void Decorate();
    void ShowFloatingCell(Ref<TableViewCell>& copy, bool shown, bool atStart);
    void UpdateFloatingData();
    void ReportFading();
    void UpdateCellArc();

    TableView& proxy;
    Ref<ScrollView> view;
    Delegates delegates;
    bool centralized;
    Status status = Status::None;

    List<Place> places;
    List<TableViewGroup> groups;
    Map<Text, int> groupOfIdentifier;
    CellRange placed;

    PageTurner pages{-1};
    DelegateOnPageChanged pageChanged;
    DelegateCellsFading cellsFading;
    DelegateFloatingCell floatingCell;
    DelegateFloatingIndex floatingIndex;
    Ref<TableViewCell> minFloatingCell, maxFloatingCell;
};

class TableView : public Component {
    COMPONENT(TableView)
public:
    using ReloadType = TableReloadType;
    using OnStopMove = Function<void()>;

    // These are for horizontal tables.
    bool PageScroll = false;   // a drag ends on a page, and each cell is one
    bool ArcCell = false;      // cells sink and tilt along a circle, away from the middle
    float ArcRadiusScale = 1;  // times the table's width
    float AppendWidthAdStart = 0, AppendWidthAdEnd = 0;

    // Places nothing yet: ReloadData does. A vertical list that is `centralized` and short stands in the middle.
    void Init(Internal_TableView::DelegateNumberOfCells numberOfCells,
              Internal_TableView::DelegateSizeOfIndex sizeOfIndex,
              Internal_TableView::DelegateTransformOfIndex transformOfIndex,
              Internal_TableView::DelegateOnInitCell onInitCell,
              Internal_TableView::DelegateIdentifierOfIndex identifierOfIndex = {},
              Internal_TableView::DelegateOnCellMove onCellMove = {}, OnStopMove onStopMove = {},
              bool centralized = false);
    // None before Init.
    Ref<Internal_TableView> Inner() const { return inner.get(); }

    // As those of the inner table. Before Init there are no cells, a reload does nothing, and the last three are
    // errors.
    void ReloadData(ReloadType reloadType, int startIndex = 0, bool indexAtCenter = true, bool clearCell = false);
    void ReAllocateCellList();
    Ref<TableViewCell> GetCell(int index) const;
    List<Ref<TableViewCell>> GetVisibleCells() const;
    void SetFloatingTransformAndIndex(Internal_TableView::DelegateFloatingCell cell,
                                      Internal_TableView::DelegateFloatingIndex index);
    void MoveCellToTargetIndex(int moveIndex, int targetIndex, Function<void()> onMoveFinish);
    void ScrollToTargetIndex(int currentIndex, int targetIndex, Function<void()> onScrollFinish);

    // The scroll view beside it, and its settings.
    Ref<ScrollView> ScrollRect() const { return node->Get<ScrollView>(); }
    bool& vertical() const { return ScrollRect()->vertical; }
    Ref<Node>& content() const { return ScrollRect()->content; }
    Ref<Node>& viewport() const { return ScrollRect()->viewport; }
    Ref<Scrollbar>& horizontalScrollbar() const { return ScrollRect()->horizontalBar; }
    Ref<Scrollbar>& verticalScrollbar() const { return ScrollRect()->verticalBar; }
    ScrollMovement& movementType() const { return ScrollRect()->movement; }
    Callbacks<Vec2>& onValueChanged() const { return ScrollRect()->moved; }
    float horizontalNormalizedPosition() const { return ScrollRect()->Position(Axis::Horizontal); }
    void SetHorizontalNormalizedPosition(float position) { ScrollRect()->SetPosition(Axis::Horizontal, position); }
    // Whether the wheel moves it.
    void SetScrollEnable(bool on);

    void Fields(FieldList& f) override;
    void Created() override { TakeOverContent(); }
    void FixedFrame() override;
    void Frame() override;
    void Destroyed() override;

private:
    void TakeOverContent();

    std::unique_ptr<Internal_TableView> inner;
    std::optional<float> heldSensitivity;
    OnStopMove stopped;
    Vec2 lastContentPos;
    float sinceMovingCheck = 0;
    bool moving = false;
};

}  // namespace ui
