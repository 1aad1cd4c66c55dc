// How this room is tied into those below it.
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/account/face_book_sub_system.h"
#include "game/services/first_bind_reward.h"
#include "game/services/popup_sub_system.h"
#include "game/services/rate_us_model.h"
#include "game/services/story_sub_system.h"
#include "game/ui/doors.h"

namespace services {

static void LogInAndRestPrompt(TextView position) {
    FaceBookSubSystem::Instance().Login(position);
    PopupSubSystem::Instance().SetNextPopupTime(PopupSubSystem::PopupType::BindFacebook,
                                                Engine::Current().wallClock.Local() + DayMs);
}

void EnterFeature() {
    Doors::FirstBindReward.Enter(&CheckFacebookFirstBind);
    Doors::Rating.Enter([] { RateUsModel::Instance().PopUpRateUs(); });
    Doors::SocialLogin.Enter(LogInAndRestPrompt);
    Doors::Story.Enter(StorySubSystem::Trigger);
    Doors::IsStoryFinished.Enter(StorySubSystem::IsStoryFinished);
}

}  // namespace services
