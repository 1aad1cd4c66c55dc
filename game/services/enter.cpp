// How this room is tied into those below it.
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/account/face_book_sub_system.h"
#include "game/guide/teaching.h"
#include "game/progress/progress_hooks.h"
#include "game/services/first_bind_reward.h"
#include "game/services/intro/cg_video_manager.h"
#include "game/services/popup_sub_system.h"
#include "game/services/rate_us_model.h"
#include "game/services/story/ui_story_list_controller.h"
#include "game/services/story_sub_system.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"

namespace services {

static void LogInAndRestPrompt(TextView position) {
    FaceBookSubSystem::Instance().Login(position);
    PopupSubSystem::Instance().SetNextPopupTime(PopupSubSystem::PopupType::BindFacebook,
                                                Engine::Current().wallClock.Local() + DayMs);
}

static bool StopIntroIfPlaying() {
    CGVideoManager* intro = CGVideoManager::Existing();
    if (!intro || !intro->IsVideoPlaying()) return false;
    intro->StopVideo();
    return true;
}

static PopResult AskForRatingIfDue(const HomeArrival&) {
    if (Teaching::Instance().IsOff || !RateUsModel::Instance().ShouldPopUpRateUs()) return PopResult::False;
    RateUsModel::Instance().PopUpRateUs();
    return PopResult::Window;
}

static void EnterStories() {
    Doors::Story.Enter(StorySubSystem::Trigger);
    Doors::IsStoryFinished.Enter(
        [](StoryTrigger position, TextView param) { return StorySubSystem::IsStoryFinished(position, param); });
    StopIntroVideo.Enter(StopIntroIfPlaying);
    HomeButtons::Enter(HomeButton::Stories,
                       {.open = UIStoryListController::Open,
                        .canOpen = [] { return RestaurantStoryManager::Instance().CheckIfCanOpen(); },
                        .count = [] { return int(RestaurantStoryManager::Instance().CheckForUnread()); }});
}

void EnterFeature() {
    EnterStories();
    PopupManager::Enter(PopupStage::CheckRateLikeBind, AskForRatingIfDue);
    Doors::FirstBindReward.Enter(&CheckFacebookFirstBind);
    Doors::Rating.Enter([] { RateUsModel::Instance().PopUpRateUs(); });
    Doors::SocialLogin.Enter(LogInAndRestPrompt);
}

}  // namespace services
