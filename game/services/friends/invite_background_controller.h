// The friends' window: whom to send a life, the lives that wait, and the invitation. Its list is built anew with every
// tab and every refresh of the model.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/toggle.h"
#include "game/ui/ui_window_controller.h"

namespace services {

struct InviteView : View {
    VIEW(InviteView, "Prefabs/UI/Invite/InviteBackground")
    Bound<Node> panel{this, "Store/Image"};
    Bound<Toggle> friendTab{panel, "ToggleGroup/FirendsToggle"};
    Bound<Toggle> inviteTab{panel, "ToggleGroup/InviteToggle"};
    Bound<Toggle> giftTab{panel, "ToggleGroup/GiftToogle"};
    Bound<Node> invitation{panel, "InviteContent"};
    Bound<Node> forBound{invitation, "login"};
    Bound<Node> forUnbound{invitation, "Unlogin"};
    Bound<Node> noGifts{panel, "NoGiftContent"};
    Bound<Node> list{panel, "Scroll View"};
    Bound<Node> rows{list, "Viewport/Content"};
    Bound<Button> logIn{panel, "LayoutButton/LoginButton"};
    Bound<Button> invite{panel, "LayoutButton/InviteButton"};
    Bound<Button> takeAll{panel, "LayoutButton/ReceiveAllButton"};
    Bound<Node> sendHint{panel, "LayoutButton/Hint"};
    Bound<Button> close{panel, "close"};
};

class InviteBackgroundController : public UIWindowController {
    COMPONENT(InviteBackgroundController)
public:
    enum class TabType { Friend = 1, Gift, Invite };
    struct Data {
        TabType tabType;
        Text entrance;  // for analytics
    };

    // A player who isn't bound can have no gifts, so he is shown the login in their place.
    static void Open(const Data& data);

    // By the messenger. The template has no button for it.
    void OnButtonFacebookInviteClick();

    void AppPaused(bool paused) override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void SelectTab(TabType tab);
    void Refresh();
    void RefreshPanels();
    void OnInvite();

    InviteView view;
    TabType selectTabType{};
    bool inviteMessagerSuccess = false;  // the player is out of the game, inviting
};

}  // namespace services
