// The chat with support. Behind the server's messages a bot offers the common questions; its bubbles go with the
// window.
#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "game/services/support/chat_bubbles.h"
#include "game/ui/ui_window.h"

namespace services {

struct ContactUsView : View {
    VIEW(ContactUsView, "Prefabs/UI/ContactUs/ContactUs")
    Bound<Button> close{this, "ContactUs/Title/close"};
    Bound<ScrollView> chat{this, "ContactUs/MidImage/CoinsEnough/Scroll View"};
    Bound<Node> bubbles{chat, "Viewport/Content"};
    Bound<Button> send{this, "ContactUs/Button/UpgradeButton"};
    Bound<InputField> message{this, "ContactUs/Button/InputField"};
    Bound<Label> counter{message, "Text"};
    Bound<InputField> email{this, "ContactUs/Email/InputField"};
};

class ContactUsController : public UIWindow {
    COMPONENT(ContactUsController)
public:
    static constexpr int MaxInputLength = 2000;

    static void Open();

    void Frame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override { ReloadUI(); }

    void ReloadUI();
    void OnGetMessageListResult();
    void OnChangeInputField();
    void OnClickSendButton();

    void AddCell(const UserComplainMessage& record);
    void AddMyBubble(const UserComplainMessage& record);
    Ref<ContactUsOtherCellController> AddOtherBubble(const UserComplainMessage& record);
    void CreateMyMessage(int id);
    void CreateOtherMessage(int id);

    ContactUsView view;
    int updateWaitAction = 0;  // frames until the chat shows its end
};

}  // namespace services
