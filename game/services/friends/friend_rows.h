// The rows of the friends' window.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/services/friends/fb_model.h"

namespace services {

struct FriendHeadView : View {
    VIEW(FriendHeadView, "Prefabs/UI/Facebook/FriendHead")
    Bound<Image> picture{this, "Image"};
};

// Each downloads its own picture. Until then, and without one, it shows a drawn head.
class FriendHeadController : public Component {
    COMPONENT(FriendHeadController)
public:
    // None without a parent.
    static Ref<FriendHeadController> AddHead(Ref<Node> parent, const FacebookFriendInfoModel& person);

private:
    void Download(const Text& headUrl);

    FriendHeadView view;
};

struct FriendRowView : View {
    VIEW(FriendRowView, "Prefabs/UI/Invite/*Cell")
    Bound<Node> head{this, "Image"};
    Bound<Label> name{this, "Desc"};
    Bound<Button> button{this, "Button"};

    void Show(const FacebookFriendInfoModel& person);
};

// Sends a life.
class InviteFriendCell : public Component {
    COMPONENT(InviteFriendCell)
public:
    void SetFacebookId(const Text& id);

private:
    void OnSend();

    FriendRowView view;
    Text facebookId;
};

// Takes one, and goes once the server has given it.
class InviteGiftCell : public Component {
    COMPONENT(InviteGiftCell)
public:
    void SetGiftId(const Text& id);

private:
    FriendRowView view;
    Text giftId;
};

}  // namespace services
