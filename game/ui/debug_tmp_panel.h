// The base of a developer's window that shows a long text.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/group.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/surface.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace ui {

// Pairs the bound nodes of a prefab with a window base that leaves its behaviour to derived
// classes. On awake the view is bound first and Initialize runs last, so an override may use the
// nodes at once. A tap on the close button only reaches CloseBtnClicked, which a derived class
// must supply; the tweened close starts when CloseButtonClick is called. Closing then either drops
// the button's listeners or, for a window that is kept, calls OnHide.
struct DebugTmpPanelView : View {
    VIEW(DebugTmpPanelView, "Prefabs/UI/Common/DebugTmpPanel")
    Bound<Group> cgp_Root{this, "Root"};
    Bound<Surface> img_BaseBoard{this, "Root/BaseBoard"};
    Bound<Surface> img_ScrollView{this, "Root/BaseBoard/Scroll View"};
    Bound<HitArea> img_Viewport{this, "Root/BaseBoard/Scroll View/Viewport"};
    Bound<LocalizeTextMeshUi> txt_TestText{this, "Root/BaseBoard/Scroll View/Viewport/Content/TestText"};
    Bound<HitArea> img_ScrollbarHorizontal{this, "Root/BaseBoard/Scroll View/Scrollbar Horizontal"};
    Bound<Surface> img_Handle{this, "Root/BaseBoard/Scroll View/Scrollbar Horizontal/Sliding Area/Handle"};
    Bound<HitArea> img_ScrollbarVertical{this, "Root/BaseBoard/Scroll View/Scrollbar Vertical"};
    Bound<Surface> img_Handle_1{this, "Root/BaseBoard/Scroll View/Scrollbar Vertical/Sliding Area/Handle"};
    Bound<Button> btn_CloseBtn{this, "CloseBtn"};
};

class DebugTmpPanel : public UIWindow {
public:
    static constexpr const char* AssetPath = "Common/DebugTmpPanel";

    Function<void()> CloseAction;

    // Swells, closes, and runs CloseAction.
    void CloseButtonClick();

protected:
    virtual void Initialize() {}
    // It was closed, and is kept for the next time.
    virtual void OnHide() {}
    virtual void CloseBtnClicked() = 0;

    void PrivateAwake() override;
    // An override that doesn't call this one loses both the clearing of the listeners and the call
    // of OnHide.
    void OnCloseWindow(bool destroy) override;

    DebugTmpPanelView view;
};

}  // namespace ui
