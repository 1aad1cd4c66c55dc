// Lets a horizontal scroll view end every drag on a whole page.
#pragma once

#include "engine/base/function.h"
#include "game/ui/lists/page_turner.h"

namespace ui {

class UIPageable : public Component {
    COMPONENT(UIPageable)
public:
    Function<void()> OnBeginDragDelegate, OnEndDragDelegate;
    Function<void(int)> DelegatePageChanged;  // on arriving at another page

    // Is on that page with the next frame.
    void Init(Ref<ScrollView> scrollView, int cellCount, int initIndex);
    // A higher smoothing is quicker; -1 is the usual one.
    void GotoPage(int index, float smooting = -1) { turns = pages.GoTo(index, smooting); }
    bool Moving() const { return pages.IsMoving(); }

    void Frame() override;

private:
    void OnBeginDrag(const PointerEvent&);
    void OnEndDrag(const PointerEvent&);

    Ref<ScrollView> view;
    PageTurner pages{0};
    bool turns = false;
};

}  // namespace ui
