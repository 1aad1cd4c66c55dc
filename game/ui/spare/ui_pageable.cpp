/*
 * Passes a scroll view's drags to a page turner, which Frame moves on step by step; a page change
 * is reported only if the last GotoPage returned true.
 */
#include "game/ui/spare/ui_pageable.h"

namespace ui {

constexpr float PageJumpSmoothing = 100;

void UIPageable::Init(Ref<ScrollView> scrollView, int cellCount, int initIndex) {
    // Init can be repeated: the former view must no longer call these handlers.
    if (view) {
        view->dragBegan.RemoveAll(this);
        view->dragEnded.RemoveAll(this);
    }
    view = scrollView;
    view->dragBegan.Add(this, &UIPageable::OnBeginDrag);
    view->dragEnded.Add(this, &UIPageable::OnEndDrag);
    pages.pageCount = cellCount;
    GotoPage(initIndex, PageJumpSmoothing);
}

void UIPageable::OnBeginDrag(const PointerEvent&) {
    pages.BeginDrag(*view);
    OnBeginDragDelegate();
}

void UIPageable::OnEndDrag(const PointerEvent&) {
    OnEndDragDelegate();
    GotoPage(pages.PageAfterDrag(*view));
}

void UIPageable::Frame() {
    if (view && pages.Step(*view) && turns) DelegatePageChanged(pages.Page());
}

}  // namespace ui
