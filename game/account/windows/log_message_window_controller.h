// Shows a long text that can be scrolled.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/ui_window.h"

namespace account {

// The parts of the window's template that the code touches.
struct LogMessageWindowView : View {
    VIEW(LogMessageWindowView, "Prefabs/UI/UILogin/LogMessageWindow")
    Bound<ScrollView> scroll{this, "LogMessageWindow/MessageGroup"};
    // This path starts at the scroll view's node, not at the window's root, so it has to change
    // along with the nodes beneath that node.
    Bound<Label> text{scroll, "Viewport/MessageText"};
    Bound<Button> close{this, "LogMessageWindow/CloseButton"};
    Bound<Button> confirm{this, "LogMessageWindow/ButtonObject/ConfirmButton"};
};

class LogMessageWindowController : public UIWindow {
    COMPONENT(LogMessageWindowController)
public:
    static Ref<LogMessageWindowController> Open();
    // Its last line is in sight.
    void SetMessage(const Text& message);

private:
    // Binds the view, which has to happen before SetMessage can reach the label and the scroll
    // view.
    void PrivateAwake() override;

    LogMessageWindowView view;
};

}  // namespace account
