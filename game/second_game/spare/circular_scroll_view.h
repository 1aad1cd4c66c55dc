// A column or a row of any length, whose cells have sizes of their own and are elements. It is the host's TableView on
// the node's scroll view, with the children "FirstArrow" and "EndArrow", if it has them, as hints that there is more.
//
//     list->SetData({e_Direction::Vertical, 8});
//     list->Init(fillCell, makeCell, sizeOf, poolKeyOf);
//     list->ShowList(rows.size());
#pragma once

#include "game/second_game/framework/ui_element.h"
#include "game/ui/lists/table_view.h"

namespace second_game {

class UICircularScrollView : public UIElement {
    COMPONENT(UICircularScrollView)
public:
    enum class e_Direction { Horizontal, Vertical };
    enum class e_Location { Top, Middle, Bottom, Left, Right };
    struct Arg {
        e_Direction direction{};
        float spacing = 0;
    };
    using RefreshCallBack = Function<void(Ref<UIElement> cell, int index)>;
    using CreateCellCallBack = Function<Ref<UIElement>(int index)>;
    using CellSizeCallBack = Function<Vec2(int index)>;
    // A cell is used again for entries of its key.
    using PoolKeyCallBack = Function<Text(int index)>;

    void SetData(const Arg& arg);
    // A later call only replaces the callbacks.
    void Init(RefreshCallBack callBack, CreateCellCallBack createCell, CellSizeCallBack getCellSize,
              PoolKeyCallBack getPoolKey = {});
    // Another count goes back to the start. Only new entries are measured, unless ClearList came before.
    void ShowList(int num);
    void ClearList() { measuresAll = true; }
    void UpdateList();
    void UpdateCell(int index);
    // None for an entry that is far from sight.
    Ref<UIElement> GetCellView(int index) const;
    // Nothing, and no call, without that entry or when all fits into the view.
    void ScrollToIndex(int index, e_Location location, bool anim, Function<void()> onComplete = {});

private:
    void OnCreate() override;
    void OnRemove() override;
    Axis ScrollAxis() const { return scroll->vertical ? Axis::Vertical : Axis::Horizontal; }
    float Along(Vec2 size) const { return scroll->vertical ? size.y : size.x; }
    float StartOf(int index) const;
    float Range() const { return StartOf(lengths.size()) - Along(scroll->Viewport()->Size()); }
    Ref<TableViewCell> TakeCell(Internal_TableView& inner, int index);
    void ShowArrows();

    Ref<ScrollView> scroll;
    Ref<TableView> table;
    float spacing = 0;
    RefreshCallBack refresh;
    CreateCellCallBack create;
    CellSizeCallBack sizeOf;
    PoolKeyCallBack keyOf;
    List<float> lengths;  // of the entries, each with its gap
    bool measuresAll = false;
};

}  // namespace second_game
