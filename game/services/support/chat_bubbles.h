// What the support window's chat is made of.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rich_label.h"
#include "game/net/messages/user_complain.h"
#include "game/rooms.h"

namespace services {

struct MyBubbleView : View {
    VIEW(MyBubbleView, "Prefabs/UI/ContactUs/ContactUsItem2")
    Bound<Label> text{this, "Image/Image/Text"};
    Bound<Label> time{this, "Time"};
    Bound<Image> head{this, "HeadImage/Image/HeadImage"};
};

struct OtherBubbleView : View {
    VIEW(OtherBubbleView, "Prefabs/UI/ContactUs/ContactUsItem")
    Bound<RichLabel> text{this, "Image/Image/Text"};
    Bound<Label> time{this, "Time"};
    Bound<Node> questions{this, "Image/Image/ContactGroup"};
};

struct QuestionView : View {
    VIEW(QuestionView, "Prefabs/UI/ContactUs/ContactUsCell")
    Bound<Button> button{this, ""};
    Bound<Label> text{this, "Text"};
};

// The player's.
class ContactUsMyCellController : public Component {
    COMPONENT(ContactUsMyCellController)
public:
    void SetData(const UserComplainMessage& record);
};

// The staff's or the bot's. Its questions go as soon as any question is picked.
class ContactUsOtherCellController : public Component {
    COMPONENT(ContactUsOtherCellController)
public:
    void SetData(const UserComplainMessage& record);
    // Those that follow that row of the FAQ.
    void AddIOSQuestions(int id);

private:
    OtherBubbleView view;
};

// A tap raises "FAQ_SELECT_QUESTION" and tells the server, whose answer may raise "FAQ_QUESTION_SERVER_BACK".
class ContactUsFaqCellController : public Component {
    COMPONENT(ContactUsFaqCellController)
public:
    void InitData(int id);

private:
    void OnClickQuestion();

    int rowId = 0;
};

}  // namespace services
