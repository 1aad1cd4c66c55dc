// Beside a ScrollView, a run of cells that may go on without end: after the last item comes the first again. As a plain
// list it can run backwards; as a carousel it comes to rest with a cell on its marker.
#pragma once

#include "game/merge/spare/list_course.h"
#include "game/ui/spare/item_recycler.h"

namespace merge {

class ScrollCell : public Component {
    COMPONENT(ScrollCell)
public:
    int Idx = 0;
    Ref<Node> childObject;  // for the owner
};

// The owner derives from it.
class ScrollDataSource {
public:
    explicit ScrollDataSource(bool isNeedCircle = true) : IsNeedCircle(isNeedCircle) {}
    virtual ~ScrollDataSource() = default;

    bool IsNeedCircle;
    // The items at the two ends of the view.
    int currentFrontIndex = 0, currentBackIndex = 0;

    virtual int NumberOfCellsInTableView() { return 0; }
    virtual Vec2 CellSizeForIndex(int) { return {}; }
    virtual Ref<ScrollCell> CreateCellAtInfo() { return Node::Create("ScrollCell")->Add<ScrollCell>(); }
    virtual void UpdateItemAtIndex(ScrollCell&, int) {}
};
using ListViewDataSource = ScrollDataSource;

class OptimizeScrollView : public Component {
    COMPONENT(OptimizeScrollView)
public:
    int spacing = 0;

    // Shows nothing yet: ReloadData does.
    void SetDataSource(std::shared_ptr<ScrollDataSource> source) { dataSource = std::move(source); }
    ScrollDataSource& GetDataSource() const { return *dataSource; }
    void ReloadData(bool resetPos);

    void Fields(FieldList& f) override { f("spacing", spacing); }
    void Created() override;

protected:
    // Places count on through the repetitions, also below 0.
    int RowOf(int place) const { return (place % rows.Count() + rows.Count()) % rows.Count(); }
    virtual int ItemAt(int place) const { return RowOf(place); }
    float StartOf(int place) const;
    float MiddleOf(int place) const { return StartOf(place) + rows[RowOf(place)].length / 2; }
    int PlaceAt(float distance) const;
    void ShowCells(bool fillsAll);
    virtual void CellsMoved() {}

    ListCourse course;
    RowPlaces rows;
    Map<int, Ref<ScrollCell>> shown;  // by place

private:
    std::shared_ptr<ScrollDataSource> dataSource = std::make_shared<ScrollDataSource>();
    ItemRecycler cells;
};

class ListView : public OptimizeScrollView {
    COMPONENT_NAMED(ListView, "MergeListView")
public:
    enum VerticalFillOrder { TOP_DOWN, BOTTOM_UP };

    // Another order reloads from the start.
    void SetVerticalFill(VerticalFillOrder order);

private:
    int ItemAt(int place) const override;

    VerticalFillOrder verticalFill = TOP_DOWN;
};

// --- the carousel ----------------------------------------------------------------------------------------------------

class CircleListCell : public ScrollCell {
    COMPONENT(CircleListCell)
public:
    // The part of it that shrinks away from the marker.
    void SetScaleTransform(Ref<Node> part) { scaleTrans = part; }
    void SetScale(float scale);

private:
    Ref<Node> scaleTrans;
};

class CircleListDataSource : public ScrollDataSource {
public:
    using ScrollDataSource::ScrollDataSource;
    Ref<ScrollCell> CreateCellAtInfo() override { return Node::Create("CircleListCell")->Add<CircleListCell>(); }
};

class CircleListView : public OptimizeScrollView {
    COMPONENT(CircleListView)
public:
    using SelectDelegate = Function<void(int index, Ref<Node> cell)>;

    Ref<Node> centerSelectTransform;
    bool enableScale = true;
    float selectItemScale = 1, unselectItemScale = 0.5f;

    // It hears of each choice, before the cell has come to rest.
    void SetSelectDelegate(SelectDelegate callback) { selectDelegate = std::move(callback); }
    // For an item that isn't there, the nearest cell is chosen.
    void ScrollToIndex(int itemIndex);
    void LeftScroll() { Select(selected + 1); }
    void RightScroll() { Select(selected - 1); }

    void Fields(FieldList& f) override;
    void Created() override;
    void LateFrame() override;

private:
    // From the start of the view.
    float MarkerPlace() const;
    void SelectNearest();
    void Select(int place);
    void CellsMoved() override;

    SelectDelegate selectDelegate;
    int selected = 0;
    bool isAdjusting = false;
    float speed = 0;
};

}  // namespace merge
