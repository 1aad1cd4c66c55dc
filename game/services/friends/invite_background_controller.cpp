/*
 * Runs the friends' window with its three tabs. Choosing a tab or receiving fresh data from
 * FBModel rebuilds the rows, and RefreshPanels then decides which panels and buttons fit the tab,
 * the lists and the login state. Opening the window shows what the model already holds and asks it
 * for a refresh, whose event redraws the list. An invitation leaves a mark that is used when the
 * player comes back to the game.
 */
#include "game/services/friends/invite_background_controller.h"

#include "engine/assets/template.h"
#include "game/account/account_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/social_events.h"
#include "game/services/friends/friend_rows.h"
#include "game/services/friends/social_prompts.h"
#include "game/services/services_reports.h"
#include "game/services/sharing/share_model.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"

namespace services {

void InviteBackgroundController::Open(const Data& data) {
    UIManager::OpenWindow<InviteBackgroundController>("Invite/InviteBackground", data);
}

void InviteBackgroundController::PrivateAwake() {
    view.Bind(node);
    auto bindTab = [this](Ref<Toggle> toggle, TabType tab) {
        // A toggle reports being switched off as well. Only the one switched on may choose the
        // tab.
        toggle->changed.Add(this, [this, tab](bool isOn) {
            if (isOn) SelectTab(tab);
        });
    };
    bindTab(view.friendTab, TabType::Friend);
    bindTab(view.giftTab, TabType::Gift);
    bindTab(view.inviteTab, TabType::Invite);
    BindEvent(view.logIn, [] { FBLoginFirstController::Open("invite"); });
    BindEvent(view.invite, &InviteBackgroundController::OnInvite);
    BindEvent(view.takeAll, [] { FBModel::Instance().ClaimAllGifts(); });
    BindEvent(view.close, &UIWindow::Disappear);

    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(RefreshFacebookFriendsEvent::Name, this, &InviteBackgroundController::Refresh);
    // A claimed row removes itself, so only the panels need an update here, for instance when the
    // last gift goes. Rebuilding the rows as well would be wasted work.
    bus.AddEventListener(ClaimedFriendGiftEvent::Name, this, &InviteBackgroundController::RefreshPanels);
}

void InviteBackgroundController::OnOpenWindow(const UIWindowData& given) {
    Data data = given.Get<Data>();
    // An unbound player who is sent to the gift tab lands on the friend tab. If no friends are
    // known there, RefreshPanels shows him the login.
    bool showsGifts = data.tabType == TabType::Gift && AccountManager::Instance().HasBindFacebook();
    (showsGifts ? view.giftTab : data.tabType == TabType::Invite ? view.inviteTab : view.friendTab)->SetOn(true);
    // Within the model's cooldown this does nothing, and the window keeps the lists from the last
    // refresh.
    FBModel::Instance().RequestFacebookFriendsList();
    ReportFriendsOpened(data.entrance);
}

void InviteBackgroundController::SelectTab(TabType tab) {
    // The exchange stores the new tab and yields the old one, so choosing the current tab again
    // rebuilds nothing. The field starts at zero, which is no tab because Friend is 1, so the
    // first choice always gets through.
    if (std::exchange(selectTabType, tab) != tab) Refresh();
}

void InviteBackgroundController::Refresh() {
    view.rows->DestroyChildren();
    RefreshPanels();
    if (selectTabType == TabType::Friend) {
        for (const Text& id : FBModel::Instance().FBFriends().Keys())
            CreateFromTemplate("Prefabs/UI/Invite/FriendCell", view.rows)->Add<InviteFriendCell>()->SetFacebookId(id);
    } else if (selectTabType == TabType::Gift) {
        // The model also keeps asks from friends among its gifts. Only those with the status Sent
        // get a row here.
        for (const auto& [id, waiting] : FBModel::Instance().FBGifts())
            if (waiting.Gift.giftStatus == GiftStatus::Sent)
                CreateFromTemplate("Prefabs/UI/Invite/GiftCell", view.rows)->Add<InviteGiftCell>()->SetGiftId(id);
    }
}

void InviteBackgroundController::RefreshPanels() {
    const FBModel& model = FBModel::Instance();
    bool listsFriends = selectTabType == TabType::Friend && !model.FBFriends().empty();
    bool listsGifts = selectTabType == TabType::Gift && !model.FBGifts().empty();
    // The invitation fills the invite tab, and also the friend tab when that has no friends to
    // list. The gift tab has its own notice for being empty.
    bool invites = selectTabType != TabType::Gift && !listsFriends;
    // Login is asked for only on the friend tab. With no friends, an unbound player sees the login
    // button there and a bound one the invite button. On the invite tab both see the invite
    // button.
    bool needsLogin = invites && selectTabType == TabType::Friend && !AccountManager::Instance().HasBindFacebook();

    view.list->SetActive(listsFriends || listsGifts);
    view.sendHint->SetActive(listsFriends);
    view.noGifts->SetActive(selectTabType == TabType::Gift && !listsGifts);
    view.invitation->SetActive(invites);
    view.forBound->SetActive(!needsLogin);
    view.forUnbound->SetActive(needsLogin);
    view.logIn.node->SetActive(needsLogin);
    view.invite.node->SetActive(invites && !needsLogin);
    view.takeAll.node->SetActive(listsGifts);
}

// --- inviting --------------------------------------------------------------------------------------------------------

void InviteBackgroundController::OnInvite() {
    ShareModel::Instance().InviteWithURL();
    // Remembered until the player returns, when AppPaused explains how the invitation is rewarded.
    inviteMessagerSuccess = true;
    ReportSystemInvitation();
}

void InviteBackgroundController::OnButtonFacebookInviteClick() {
    PlayClickSound();
    if (AccountManager::Instance().HasBindFacebook()) {
        ShareModel::Instance().MessagerInvite();
        // Set only on this branch: a player sent to the login hasn't invited anyone, so no
        // explanation should follow.
        inviteMessagerSuccess = true;
    } else {
        FBLoginFirstController::Open("invite");
    }
    ReportMessengerInvitation();
}

void InviteBackgroundController::AppPaused(bool paused) {
    // The order of the two tests matters. On leaving the game, paused is true and the mark is left
    // untouched. On return it is read and cleared in one step, so the message appears once for an
    // invitation and not at later returns.
    if (paused || !std::exchange(inviteMessagerSuccess, false)) return;
    // The configured level id is turned into the number that players see before it goes into the
    // message.
    Text level = CommonUtils::GetDisplayIDByLevelId(GameConfigManager::Instance().GlobalConfig.InviteRewardLevel);
    CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedStringWithFormat(
                                              "&key.UI_social_invite_howto_msg", level)});
}

}  // namespace services
