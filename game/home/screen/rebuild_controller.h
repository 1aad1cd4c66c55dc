// Comes between Play and the levels when all keys of an area are won: they are waiting to be spent in the town.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace home {

class RebuildController : public UIWindowController {
    COMPONENT(RebuildController)
public:
    // Each action follows its button, once the window is closed.
    static void Open(Function<void()> onClosedClick, Function<void()> onRebuildClick);
    void SetAction(Function<void()> onClosed, Function<void()> onRebuild);

private:
    struct RebuildView : View {
        VIEW(RebuildView, "Prefabs/UI/Rebuild/Rebuild")
        Bound<Button> close{this, "Root/close"};
        Bound<Button> rebuild{this, "Root/RebuildButton"};
    };

    void PrivateAwake() override;
    void OnCloseButtonClick();
    void OnRebuildButtonClick();

    RebuildView view;
    Function<void()> onClosedClick, onRebuildClick;
};

}  // namespace home
