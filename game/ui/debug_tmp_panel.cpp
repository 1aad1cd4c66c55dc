/*
 * Binds the panel's view, lets the derived class set itself up, and closes by a tween that ends in
 * CloseAction.
 */
#include "game/ui/debug_tmp_panel.h"

#include "game/ui/animation_utils.h"

namespace ui {

void DebugTmpPanel::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.btn_CloseBtn, &DebugTmpPanel::CloseBtnClicked);
    Initialize();
}

void DebugTmpPanel::CloseButtonClick() {
    CommonUtils::TweenClose(view.cgp_Root->node, [panel = Ref(this)] {
        if (!panel) return;
        // Copied out first, because closing may destroy the panel that holds it, and the callback
        // runs after that.
        Function<void()> closed = panel->CloseAction;
        panel->CloseWindowWithinUIMgr();
        closed();
    });
}

void DebugTmpPanel::OnCloseWindow(bool destroy) {
    if (destroy)
        view.btn_CloseBtn->clicked.Clear();
    else
        OnHide();
}

}  // namespace ui
