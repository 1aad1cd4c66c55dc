// Lets the player choose whether two or three quick taps throw food away. A change raises "RefreshUI".
#pragma once

#include "engine/assets/view.h"
#include "game/ui/ui_window.h"

namespace services {

struct CommonDiscardView : View {
    VIEW(CommonDiscardView, "Prefabs/UI/UICommon/CommonDiscard")
    struct Choice : View {
        Bound<Button> button{this, ""};
        Bound<Node> unselected{this, "State1"};
        Bound<Node> selected{this, "State2"};
    };

    Bound<Button> close{this, "Root/TopGroup/CloseButton"};
    Bound<Button> ok{this, "Root/MainGroup/OKButton"};
    Nested<Choice> twoTaps{this, "Root/MainGroup/Discard1"};
    Nested<Choice> threeTaps{this, "Root/MainGroup/Discard2"};
};

class CommonDiscardController : public UIWindow {
    COMPONENT(CommonDiscardController)
public:
    static void Open();

private:
    void PrivateAwake() override;
    void Choose(bool takesThree);
    void CheckClickStep();

    CommonDiscardView view;
};

}  // namespace services
