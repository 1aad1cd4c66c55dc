// Beside a ScrollView, makes a page of each active child of its content. Every drag turns one page, and it can leaf
// through them by itself, there and back.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"
#include "game/rooms.h"

namespace merge {

enum class PageScrollType { Horizontal, Vertical };

class PageScrollView : public Component {
    COMPONENT(PageScrollView)
public:
    PageScrollType pageScrollType{};
    float moveTime = 0.3f;
    bool IsAutoScroll = false;
    float AutoScrollTime = 3;
    Function<void(int page)> onPageChange;  // also when a drag ends on the same one

    int CurrentPage() const { return currentPage; }
    // After the content has changed.
    void UpdatePageCount();
    void ScrollPage(int page);
    // Past the last one it only forgets its page.
    void ScrollPageImmediately(int page);
    // The nearest; the next or the one before.
    int CaculateMinDistancePage() const;
    int CaculateMinDistancePage(bool isLeft) const { return Within(currentPage + (isLeft ? 1 : -1)); }

    void Fields(FieldList& f) override;
    void Created() override;
    void FirstFrame() override { UpdatePageCount(); }
    void Frame() override;

private:
    Axis PageAxis() const { return pageScrollType == PageScrollType::Horizontal ? Axis::Horizontal : Axis::Vertical; }
    int Within(int page) const { return std::max(std::min(page, pageCount - 1), 0); }
    float PositionOf(int page) const;
    void OnEndDrag(const PointerEvent& event);

    Ref<ScrollView> rect;
    int pageCount = 0, currentPage = 0, autoMoveDir = 1;
    float AutoScrollTimer = 0;
    Tween move;
};

}  // namespace merge
