/*
 * Fills the rows of the friends' window. A cell is given an id, looks up the person in FBModel and
 * binds its button to the matching action there. The head is a separate component that starts with
 * a drawn picture and replaces it when the download arrives. Downloads and server answers can
 * outlast a row, so their callbacks check that it still exists.
 */
#include "game/services/friends/friend_rows.h"

#include "engine/assets/template.h"
#include "engine/base/numbers.h"
#include "engine/draw/atlas.h"
#include "game/account/facebook_pic_mgr.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/social_events.h"
#include "game/services/services_reports.h"
#include "game/ui/clicks.h"

namespace services {

constexpr const char* DrawnHeads[] = {"heads/office_worker", "heads/florist", "heads/marco", "heads/film_star"};

Ref<FriendHeadController> FriendHeadController::AddHead(Ref<Node> parent, const FacebookFriendInfoModel& person) {
    if (!parent) return nullptr;
    Ref head = CreateFromTemplate(FriendHeadView::TemplatePath, parent)->Add<FriendHeadController>();
    head->view.Bind(head->node);
    // The id picks the drawn head, so a person keeps the same one each time. Id 10 gives 10 % 4 =
    // 2, the third head. An id that isn't a number counts as 0 and gets the first.
    head->view.picture->SetSprite(DrawnHeads[ParseULong(person.Id).value_or(0) % std::size(DrawnHeads)]);
    if (!person.AvatarUrl.IsEmpty()) head->Download(person.AvatarUrl);
    return head;
}

void FriendHeadController::Download(const Text& headUrl) {
    FacebookPicMgr::Download(headUrl, [self = Ref(this)](const Texture& picture, const Text& failure) {
        // On failure the drawn head simply stays.
        if (picture.IsNone()) return DebugUtil::Log("Download friend head image error : {0}", failure);
        if (self) self->view.picture->sprite = MakeSprite(picture);
    });
}

void FriendRowView::Show(const FacebookFriendInfoModel& person) {
    name->text = person.Name;
    FriendHeadController::AddHead(head, person);
}

void InviteFriendCell::SetFacebookId(const Text& id) {
    facebookId = id;
    view.Bind(node);
    OnClick(view.button, this, &InviteFriendCell::OnSend);
    if (const FBModel::FacebookFriend* person = FBModel::Instance().FBFriends().Find(id)) view.Show(person->Info);
    // A friend who was already sent a life today is still listed, but without the button.
    view.button.node->SetActive(!FBModel::Instance().FBFriendsSended().Contains(id));
}

void InviteFriendCell::OnSend() {
    ReportLifeSent();
    // Hidden before the request goes out, so that a second tap can't send another life. It returns
    // only if the request fails.
    view.button.node->SetActive(false);
    FBModel::Instance().SendGifts({facebookId}, [self = Ref(this)] {
        if (self) self->view.button.node->SetActive(true);
    });
}

void InviteGiftCell::SetGiftId(const Text& id) {
    giftId = id;
    view.Bind(node);
    OnClick(view.button, this, [this] { FBModel::Instance().ClaimGifts({giftId}); });
    // The row waits for the model's event and doesn't vanish on the tap, so a refused or failed
    // claim leaves it in place. Each gift row hears every claim, hence the comparison of ids.
    EventDispatcher::Instance().AddEventListener(this, [this](const ClaimedFriendGiftEvent& claimed) {
        if (claimed.GiftId == giftId) node->Destroy();
    });

    const FBModel::FacebookGift* gift = FBModel::Instance().FBGifts().Find(id);
    if (!gift) return;
    // The gift holds only the sender's id. The name and picture come from the friends list, and a
    // sender who isn't in it gets a fixed name and no head.
    if (const FBModel::FacebookFriend* sender = FBModel::Instance().FBFriends().Find(gift->Gift.senderFacebookId))
        view.Show(sender->Info);
    else
        view.name->text = "No Name";
}

}  // namespace services
