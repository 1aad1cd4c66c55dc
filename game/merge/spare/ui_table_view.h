// Beside a ScrollView, a list or a grid that runs downwards or to the left, and has cells only where they are seen. It
// asks for lengths and margins when it is told that the data has changed, never while it scrolls. Misuse is an Error.
#pragma once

#include "engine/motion/tween.h"
#include "game/merge/spare/list_course.h"

namespace merge {

class UITableView;

enum class UITableViewDirection { TopToBottom, RightToLeft };
// Of the cells of a last row that isn't full.
enum class UIGridViewAlignment { RightOrTop, LeftOrBottom, Center };
enum class UITableViewCellLifeCycle { RecycleWhenDisappeared, RecycleWhenReloaded, DestroyWhenDisappeared };

class UITableViewCell : public Component {
    COMPONENT(UITableViewCell)
public:
    Text reuseIdentifier;
    bool isAutoResize = false;  // it gets the size of its place
    UITableViewCellLifeCycle lifeCycle{};
};

// In a grid, lengths and margins are asked by row.
struct IUITableViewDataSource {
    virtual ~IUITableViewDataSource() = default;
    // One from ReuseOrCreateCell.
    virtual Ref<UITableViewCell> CellAtIndexInTableView(UITableView& tableView, int index) = 0;
    virtual int NumberOfCellsInTableView(UITableView& tableView) = 0;
    virtual float ScalarForCellInTableView(UITableView& tableView, int index) = 0;
};

struct IUIGridViewDataSource : IUITableViewDataSource {
    virtual int NumberOfCellsAtRowOrColumnInGrid(UITableView& grid) = 0;
    virtual UIGridViewAlignment AlignmentOfCellsAtRowOrColumnInGrid(UITableView& grid) = 0;
};

struct IUITableViewDelegate {
    virtual void CellAtIndexInTableViewWillAppear(UITableView& tableView, int index) = 0;
    virtual void CellAtIndexInTableViewDidDisappear(UITableView& tableView, int index) = 0;
};

struct IUITableViewMargin {
    virtual float ScalarForUpperMarginInTableView(UITableView& tableView, int index) = 0;
    virtual float ScalarForLowerMarginInTableView(UITableView& tableView, int index) = 0;
};

// Once for each crossing.
struct IUITableViewReachable {
    virtual void TableViewReachedTopmostOrRightmost(UITableView& tableView) = 0;
    virtual void TableViewReachedBottommostOrLeftmost(UITableView& tableView) = 0;
    virtual void TableViewLeftTopmostOrRightmost(UITableView& tableView) = 0;
    virtual void TableViewLeftBottommostOrLeftmost(UITableView& tableView) = 0;
    virtual float TableViewReachableEdgeTolerance(UITableView& tableView) = 0;
};

class UITableView : public Component {
    COMPONENT(UITableView)
public:
    static constexpr float DEFAULT_REACHABLE_EDGE_TOLERANCE = 0.1f;

    // They must outlive the table. Only the first is needed.
    IUITableViewDataSource* dataSource = nullptr;
    IUITableViewMargin* marginDataSource = nullptr;
    IUITableViewDelegate* delegate = nullptr;
    IUITableViewReachable* reachable = nullptr;
    int tag = 0;

    Ref<ScrollView> scrollRect() const { return node->Get<ScrollView>(); }
    // A change of either reloads. While life cycles are ignored, all cells are there at once.
    void SetDirection(UITableViewDirection value);
    void SetIgnoreCellLifeCycle(bool value);

    void ReloadData(std::optional<int> startIndex = {});
    // The same cells have other lengths or margins.
    void RearrangeData();
    // There are more; what the player sees stays where it is.
    void AppendData();
    void PrependData();
    void UnloadData();

    // A parked cell of the pattern's class, as it was made, or else a copy.
    template <class T>
    Ref<T> ReuseOrCreateCell(Ref<T> pattern, UITableViewCellLifeCycle lifeCycle = {}, bool isAutoResize = true) {
        return TakeCell(pattern, lifeCycle, isAutoResize)->template Get<T>();
    }
    void DestroyCachedReusableCells();

    // Without a time it jumps, and `onScrollingFinished` doesn't run.
    void ScrollToCellAtIndex(int index, float time = 0, bool withUpperMargin = false,
                             Function<void()> onScrollingFinished = {});
    Vec2 GetNormalizedPositionOfCellAtIndex(int index, bool withUpperMargin) const;

    // None while the index has no cell.
    template <class T>
    Ref<T> GetLoadedCell(int index) const {
        Ref<UITableViewCell> cell = LoadedAt(index);
        if (cell && !cell->node->Get<T>())
            throw Error(Format("Cell at index:{0} is not type of {1}", index, T::componentType.name));
        return cell ? cell->node->Get<T>() : nullptr;
    }
    List<Ref<UITableViewCell>> GetAllLoadedCells() const;
    // The delegate hears of each as if it appeared.
    void RefreshAllLoadedCells();

    void Fields(FieldList& f) override;
    void Created() override;

private:
    struct Edges {
        bool first = false, last = false;
    };

    ListCourse Course() const;
    int AskCount();
    void Measure(int cells);
    float DistanceOf(int index, bool withUpperMargin) const;
    float Scrollable() const { return rows.Length() - Course().ViewLength(); }
    Ref<Node> TakeCell(Ref<UITableViewCell> pattern, UITableViewCellLifeCycle lifeCycle, bool isAutoResize);
    Ref<UITableViewCell> LoadedAt(int index) const;
    void ShowCells(bool rearranges);
    void LayOut(int index);
    void Unload(int index);
    void UnloadAll();
    Edges EdgesNow();
    void OnScroll(Vec2);

    UITableViewDirection direction{};
    bool ignoreCellLifeCycle = false;
    int count = 0, perRow = 1;
    UIGridViewAlignment alignment{};
    RowPlaces rows;
    Map<int, Ref<UITableViewCell>> loaded;
    Map<Text, List<Ref<UITableViewCell>>> reusableCellQueues;
    Ref<Node> cellsPool;
    Edges reached;
    Tween autoScroll;
};

}  // namespace merge
