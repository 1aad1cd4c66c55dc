/*
 * Hangs a copy of a template under an anchor and switches on the child that matches the streak.
 */
#include "game/events/shared/level_hat.h"

#include "game/events/shared/event_button.h"

namespace events {

constexpr uint32_t HatLevels = 3;

void CreateLevelHat(TextView templatePath, Ref<Node> anchor, uint32_t wins) {
    Ref<Node> hat = CreateFrom(templatePath, anchor);
    // Wins are capped at 3, so 7 wins show Lv3; with 0 no child is switched on.
    if (wins > 0) hat->Find(Format("__WinStreakLevelHatLv{0}", int(std::min(wins, HatLevels))))->SetActive(true);
}

}  // namespace events
