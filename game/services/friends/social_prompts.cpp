/*
 * Runs the windows that ask for a like or a login, and the base for prompts that wait in a queue.
 * A like is reported, passed to FBModel and announced as an event; a routine then waits, closes
 * the window and asks for the reward. A login goes to AccountManager, whose answer arrives in a
 * free function that closes the window, marks a first binding's reward as pending in the global
 * save and reloads the friends.
 */
#include "game/services/friends/social_prompts.h"

#include "game/account/account_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/framework/my_main.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/first_bind_reward.h"
#include "game/services/friends/fb_model.h"
#include "game/services/services_reports.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"
#include "game/ui/waiting_manager.h"

namespace services {

// Both go to the waiting window. Nothing here ends a login when the 30 seconds are over: a later
// answer is still handled in full.
constexpr float SecondsUntilLikeReward = 2, SocialLoginWaitSeconds = 30;

// --- like us ---------------------------------------------------------------------------------------------------------

void FBLikeUsController::Open(bool isAuto) {
    UIManager::OpenWindow<FBLikeUsController>("Facebook/FBLikeUs");
    ReportLikeUsOpened(isAuto);
}

// The view is bound to the node first, as the handlers are attached to the buttons it finds there.
void FBLikeUsController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.like, &FBLikeUsController::OnLike);
    BindEvent(view.later, [this] {
        ReportLikePutOff();
        FBModel::Instance().Later();
        Disappear();
    });
}

void FBLikeUsController::OnLike() {
    ReportLiked();
    FBModel::Instance().LikeUs();
    EventDispatcher::Instance().DispatchEvent(EventEnum::ClickFBLikeUs);
    Start(RewardAfterAMoment());
}

Routine FBLikeUsController::RewardAfterAMoment() {
    // The cover gets the same two seconds as the pause below, so no Close follows here.
    WaitingManager::Instance().Open(SecondsUntilLikeReward);
    co_await Seconds(SecondsUntilLikeReward);
    // The prompt leaves before the reward is asked for, so that the two don't overlap.
    Disappear();
    FBModel::Instance().TryAutoOpenFBLikeReward();
}

// --- log in first ----------------------------------------------------------------------------------------------------

static void OnSocialLoginEnded(bool success, bool wasBound) {
    // Comes before the branch, because success and failure both have to end the wait that OnLogIn
    // began.
    WaitingManager::Instance().Close();
    if (!success) {
        ReportLoginPromptFailed();
        return CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedString(
                                                         "&key.UI_bind_fb_fail_authen_error_text")});
    }
    UIManager::CloseWindow<FBLoginFirstController>();
    StorageSocialBind& record = GetStorage<StorageGlobal>().SocialBind;
    // Two conditions keep the reward to one: the account wasn't bound before this login, and the
    // save doesn't say that the reward was received. A flag that is already pending stays so.
    if (!wasBound && !record.FacebookBindRewardReceived) record.FacebookFirstBindPendingReward = true;
    // A late answer may find him in a level. Then the next way home brings the reward.
    if (MyMain::myGame().IsInDecoration()) CheckFacebookFirstBind(record.FacebookFirstBindPendingReward, false);

    // The friends' window beneath would go on asking for the login.
    FBModel::Instance().CooldownTick = 0;
    FBModel::Instance().RequestFacebookFriendsList();
}

void FBLoginFirstController::Open(TextView entrance) {
    UIManager::OpenWindow<FBLoginFirstController>("Facebook/FBLoginFirst");
    ReportLoginPromptOpened(entrance);
}

void FBLoginFirstController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.logIn, &FBLoginFirstController::OnLogIn);
    BindEvent(view.later, [this] {
        ReportLoginPromptPutOff();
        Disappear();
    });
}

void FBLoginFirstController::OnLogIn() {
    WaitingManager::Instance().Open(SocialLoginWaitSeconds);
    ReportLoginPromptAccepted();
    // Read before the binding starts. Afterwards a first login couldn't be told from a repeated
    // one.
    bool wasBound = AccountManager::Instance().HasBindFacebook();
    AccountManager::Instance().BindFacebook([wasBound](bool success) { OnSocialLoginEnded(success, wasBound); });
}

// --- queued prompts --------------------------------------------------------------------------------------------------

void UIPopupBase::SetPopupInfo(const UIPopupManager::PopupData& data, Function<void()> closed) {
    DebugUtil::Log("{0}.SetPopupInfo, data = {1}", Type().name, int(data.type));
    // Both fields are set before the subclass gets the data, so its _SetPopupInfo can use them.
    // The callback is kept until OnCloseWindow calls it.
    onClose = std::move(closed);
    popupType = data.type;
    _SetPopupInfo(data);
}

void UILikeUsController::PrivateAwake() {
    BindEvent("BaseBoard/CloseButton", &UIWindow::Disappear);
    BindEvent("btn_likeus/GreenImage", [] {});
}

}  // namespace services
