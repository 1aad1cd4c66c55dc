// Beside a scroll view, in either direction: the list comes to rest on a cell, page buttons show while there is more to
// see, and the texts of cells fade as the edge cuts them. Its cells are the content's active children.
#pragma once

#include "engine/base/list.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "game/rooms.h"

namespace ui {

class ScrollViewExtension : public Component {
    COMPONENT(ScrollViewExtension)
public:
    int ScrollOffset = 0;  // kept free before the cell that it rests on

    Ref<Node> Content() const { return scrollView->content; }
    void SetPreviousButton(Ref<Button> button);
    void SetNextButton(Ref<Button> button);
    int TotalPage() const;

    // Glides to that cell, if there is one, and is exactly there a tenth of a second after `time`.
    void ScrollTo(int index, float time, int offset);
    // Glides to the nearest.
    void CheckSnap();
    // Of the content's anchored position.
    float GetMaxContentPosition() const;
    float GetMinContentPosition() const;
    static void SetCellAlpha(float alpha, Ref<Node> cell);

    void Created() override;
    void FixedFrame() override;

private:
    Axis ScrollAxis() const { return scrollView->horizontal ? Axis::Horizontal : Axis::Vertical; }
    bool IsHorizontal() const { return scrollView->horizontal; }
    List<Ref<Node>> Cells() const;
    float ContentPosition() const { return Along(Content()->AnchoredPosition(), ScrollAxis()); }
    float PivotDistance(const Node& cell) const;
    float AlignedPosition(const Node& cell) const;
    bool IsMoreBefore(const Node& first) const;
    bool IsMoreAfter(const Node& last) const;

    void Glide(const Node& cell, float seconds);
    void LimitBounce();
    void FadeCutCell(Ref<Node> cell) const;
    void OnPreviousButtonClick();
    void OnNextButtonClick();

    Ref<ScrollView> scrollView;
    Ref<Button> previousButton, nextButton;
    float smoothTime = 0.1f, scrollTime = 0.1f, velocity = 0;
    int targetIndex = -1, currentPage = 0;
    bool trySnap = false;
};

}  // namespace ui
