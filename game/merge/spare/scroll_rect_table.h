// On a ScrollView's content, a table of any length that begins in any corner. Its cells are copies of one node, and may
// take another size when they are filled. It tells when one of its ends is pulled far into the view.
#pragma once

#include "game/merge/spare/list_course.h"

namespace merge {

class ScrollRectTable : public Component {
    COMPONENT(ScrollRectTable)
public:
    enum class Corner { LeftTop, LeftBottom, RightTop, RightBottom };
    using OnCell = Function<void(int index, Ref<Node> cell)>;

    // These count from the next SetData on.
    Ref<Node> m_Item;
    int m_Unit = 1;          // cells in a row
    float m_Elastic = 0.2f;  // how far an end can be pulled, as a part of the view; half at most
    Vec2 m_Spacing;
    Axis m_Axis = Axis::Horizontal;
    Corner m_Corner = Corner::LeftTop;
    bool m_Center = false;  // each row, across
    float m_Anchor = 0;     // where in the view SetIndex brings a row
    float m_Align = 0;      // of a cell that is shorter than its row
    bool m_Fixed = false;   // a table that fits the view doesn't move
    int maxRenderNumber = 10000;

    OnCell onRender, onRelease;
    // Once in a drag that pulls that end to its limit; and when it is let go there.
    Function<void()> onDragFront, onDragBack, onEndDragFront, onEndDragBack;

    void SetData(int size);
    // Until the table next moves.
    void Clear();
    // Indices may have fractions, which lie within a row.
    void SetIndex(float index);
    // The same, and the cells that stay in view are kept.
    void NearIndex(float index);
    void Stop() { course.view->Stop(); }

    float baseIndex() const { return IndexAt(course.Scrolled() + m_Anchor * course.ViewLength()); }
    float startIndex() const { return IndexAt(course.Scrolled()); }
    float endIndex() const { return IndexAt(course.Scrolled() + course.ViewLength()); }
    bool dragging() const { return course.view->IsDragging(); }

    void Fields(FieldList& f) override;
    void Created() override;

private:
    enum class Pulled { Neither, Front, Back };

    float Scrollable() const { return std::max(rows.Length() - course.ViewLength(), 0.f); }
    Vec2 ExtentOf(Ref<Node> cell) const { return cell->Size() + m_Spacing; }
    float IndexAt(float distance) const;
    void Measure();
    void Render();
    bool FillRow(int row);
    void LayOutRow(int row);
    void Release(int index);
    void OnScroll(Vec2);
    void OnEndDrag(const PointerEvent&);

    ListCourse course;
    int count = 0;
    List<float> depths;  // of the rows; that of the pattern until one has been filled
    RowPlaces rows;
    Map<int, Ref<Node>> renders;
    List<Ref<Node>> pool;
    Pulled pulled{};
    List<Pulled> toldInThisDrag;
};

}  // namespace merge
