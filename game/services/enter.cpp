// How this room is tied into those below it.
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/account/face_book_sub_system.h"
#include "game/framework/start_hooks.h"
#include "game/guide/teaching.h"
#include "game/progress/progress_hooks.h"
#include "game/services/first_bind_reward.h"
#include "game/services/friends/invite_background_controller.h"
#include "game/services/friends/social_prompts.h"
#include "game/services/intro/cg_video_manager.h"
#include "game/services/language_model.h"
#include "game/services/mail/deep_link_model.h"
#include "game/services/mail/ui_mailbox_controller.h"
#include "game/services/mail/update_notice_controller.h"
#include "game/services/new_event_model.h"
#include "game/services/popup_sub_system.h"
#include "game/services/rate_us_model.h"
#include "game/services/settings/common_set_controller.h"
#include "game/services/story/ui_story_list_controller.h"
#include "game/services/story_sub_system.h"
#include "game/services/support/contact_us_model.h"
#include "game/services/support/faq_config_manager.h"
#include "game/services/support/faq_model.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"

namespace services {

// The prompt to bind an account rests for a day, counted from now on the local clock, whatever
// comes of the login: the time is set without looking at its result.
static void LogInAndRestPrompt(TextView position) {
    FaceBookSubSystem::Instance().Login(position);
    PopupSubSystem::Instance().SetNextPopupTime(PopupSubSystem::PopupType::BindFacebook,
                                                Engine::Current().wallClock.Local() + DayMs);
}

static bool StopIntroIfPlaying() {
    // Existing may give null, which counts as not playing. The answer is true only if a running
    // video was really stopped by this call.
    CGVideoManager* intro = CGVideoManager::Existing();
    if (!intro || !intro->IsVideoPlaying()) return false;
    intro->StopVideo();
    return true;
}

static PopResult AskForRatingIfDue(const HomeArrival&) {
    // No rating is asked for while teaching is off, even if the model finds it due.
    if (Teaching::Instance().IsOff || !RateUsModel::Instance().ShouldPopUpRateUs()) return PopResult::False;
    RateUsModel::Instance().PopUpRateUs();
    // Tells the popup round that a window was opened, whereas False above says that there was
    // none.
    return PopResult::Window;
}

// Ties in the stories: the door that triggers them, the question whether one is finished, the
// stopping of the intro, and the home button with its unread count and unlock level.
static void EnterStories() {
    Doors::Story.Enter(StorySubSystem::Trigger);
    Doors::IsStoryFinished.Enter(
        [](StoryTrigger position, TextView param) { return StorySubSystem::IsStoryFinished(position, param); });
    StopIntroVideo.Enter(StopIntroIfPlaying);
    HomeButtons::Enter(HomeButton::Stories,
                       {.open = UIStoryListController::Open,
                        .canOpen = [] { return RestaurantStoryManager::Instance().CheckIfCanOpen(); },
                        .count = [] { return int(RestaurantStoryManager::Instance().CheckForUnread()); },
                        .unlockLevel = RestaurantStoryManager::UnlockLevel});
}

static void EnterMail() {
    auto openMail = [] {
        UIMailboxController::Open();
        // Asked for at each opening, after the window is there, so the player need not wait for
        // the server to see it.
        MailModel::Instance().RequestMailList();
    };
    HomeButtons::Enter(HomeButton::Mail, {.open = openMail});
    PopupManager::Enter(PopupStage::CheckSystemMail, [](const HomeArrival&) {
        MailModel::Instance().RequestMailList();
        // Only the list is requested on arriving home; no window opens, so the stage reports none.
        return PopResult::False;
    });

    StartHooks::OnDeepLink.Enter([](const DeepLinkEvent& link) { DeepLinkModel::Instance().OnWorking(link); });
    PopupManager::Enter(PopupStage::CheckCoupon, [](const HomeArrival&) {
        // The claim is tried before GiveCoupon is asked, and only the answer of GiveCoupon decides
        // whether this stage counts as having opened a window.
        DeepLinkModel::Instance().TryClaimCoupon();
        return PopResult::WindowIf(DeepLinkModel::Instance().GiveCoupon());
    });

    StartHooks::GetUpdateInfo.Enter([] { NewEventModel::Instance().GetUpdateInfo(); });
    HomeButtons::Enter(HomeButton::UpdateNotice, {.open = UpdateNoticeController::Open});
}

static void EnterSettingsAndSupport() {
    HomeButtons::Enter(HomeButton::Menu, {.open = CommonSetController::Open});
    StartHooks::InitLanguageModel.Enter([] { LanguageModel::Instance().Init(); });
    StartHooks::InitFAQConfigs.Enter([] { FAQConfigManager::Instance().InitConfigs(); });
    // Reading clears the flag, so a confirmation is taken once: the first call gives true, the
    // next false until it is set again.
    StartHooks::TakeDeletionConfirm.Enter([] { return std::exchange(FAQModel::Instance().IsDeletionConfirm, false); });
    // Here the model is fetched at once, as the hook needs the object itself. The functions above
    // fetch theirs only when they are called.
    HomeHooks::Instance().Opened.Add(&ContactUsModel::Instance(), &ContactUsModel::OnCheckUserComaplainMessage);
}

static void EnterFriends() {
    Doors::Friends.Enter([](FriendsTab tab, TextView entrance) {
        // The tab is cast by its number, so FriendsTab and TabType must keep their values in step;
        // a change in one alone would open the wrong tab.
        InviteBackgroundController::Open({InviteBackgroundController::TabType(tab), entrance});
    });
    Doors::SocialLoginFirst.Enter(FBLoginFirstController::Open);
    // Goes through the door entered above, and names the home screen as the entrance.
    HomeButtons::Enter(HomeButton::Social, {.open = [] { Doors::Friends(FriendsTab::Gift, "WorldMain"); }});
    HomeButtons::Enter(HomeButton::LikeUs, {.open = [] { FBLikeUsController::Open(false); }});
}

// Has to run before the doors, buttons and hooks filled here are used. The four groups do not call
// one another while entering, so their order among themselves carries no data.
void EnterFeature() {
    EnterMail();
    EnterSettingsAndSupport();
    EnterFriends();
    EnterStories();
    PopupManager::Enter(PopupStage::CheckRateLikeBind, AskForRatingIfDue);
    Doors::FirstBindReward.Enter(&CheckFacebookFirstBind);
    Doors::Rating.Enter([] { RateUsModel::Instance().PopUpRateUs(); });
    // The door hands on the position from which the login was asked for, and each login through it
    // also puts off the prompt.
    Doors::SocialLogin.Enter(LogInAndRestPrompt);
}

}  // namespace services
