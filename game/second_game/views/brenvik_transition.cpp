/*
 * Fades one shared sheet in and out, creating it at the first Show. Each Fade takes a new token,
 * and an older one that wakes to find it changed gives up.
 */
#include "game/second_game/views/brenvik_transition.h"

#include "engine/assets/template.h"
#include "engine/scene/engine.h"
#include "engine/ui/drawing.h"
#include "engine/ui/group.h"

namespace second_game {

bool BrenvikTransition::IsShowing() { return Instance().group && Instance().group->node->IsActive(); }

Task<> BrenvikTransition::Show() {
    constexpr float FadeIn = 0.15f;
    BrenvikTransition& self = Instance();
    if (!self.group) self.group = CreateFromTemplate("Brenvik/UI/Transition/GameTransition", nullptr)->Get<Group>();
    self.group->node->SetActive(true);
    co_await self.Fade(1, FadeIn);
}

Task<> BrenvikTransition::Hide() {
    constexpr float FadeOut = 0.2f;
    BrenvikTransition& self = Instance();
    if (!self.group) co_return;
    // Its own token, so that a Show during the wait calls this Hide off.
    int own = ++self.token;
    do co_await NextFrame();
    while (own == self.token && !Drawing::Current().CanBeUncovered());
    // Moves `own` on to the token that Fade is about to take: 5 while waiting, 6 for the fade.
    if (own++ != self.token || !self.group) co_return;
    if (co_await self.Fade(0, FadeOut) && own == self.token) self.group->node->SetActive(false);
}

Task<bool> BrenvikTransition::Fade(float to, float duration) {
    int own = ++token;
    float from = group->alpha;
    for (float t = 0; t < duration;) {
        t += Engine::Current().clock.unscaledFrameTime;
        group->alpha = t < duration ? from + (to - from) * t / duration : to;
        // The wait follows the last step too, so the end value lasts a frame before the fade is
        // reported done.
        co_await NextFrame();
        if (own != token || !group) co_return false;
    }
    co_return true;
}

}  // namespace second_game
