/*
 * Shows a restaurant's challenge level as icon, slider and text, and moves them from the standing
 * before a win to the one after it. SetData has to come first, as it stores both standings and
 * shows the old one. UpdateData then either starts the motion or jumps to the end, and the
 * motion's last step tells the win window's bar host that counting is over.
 */
#include "game/cooking/results/win/extra_model_exp_progress_bar.h"

#include "engine/motion/tween.h"
#include "game/config/texts/localization_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/res_util.h"

namespace cooking {

// A standing of 30 out of 120 fills a quarter of the slider. The floor of 1 keeps an empty
// standing from dividing by zero.
static float ShareOfLevel(ChallengeStanding standing) {
    return float(standing.exp) / float(std::max(standing.totalExp, 1));
}

void ExtraModelExpProgressBar::SetData(int challengedMapId, ChallengeStanding from, ChallengeStanding to) {
    mapId = challengedMapId;
    before = from;
    after = to;
    ShowStanding(before, before.level >= ExtraModeManager::Instance().GetMaxLevel(mapId));
}

void ExtraModelExpProgressBar::UpdateData(bool playAnimation, bool isReachMaxLevel) {
    if (playAnimation && !isReachMaxLevel)
        Start(MoveOn());
    else
        ShowStanding(after, isReachMaxLevel);
}

Routine ExtraModelExpProgressBar::MoveOn() {
    float seconds = ResBar::NUMBER_INCREASE_DURATION;
    // The text counts beside the slider, as it is not awaited.
    CountTo(this, before.exp, after.exp, seconds, [this](int64_t exp) { ShowExp(exp, before.totalExp); });
    if (before.level < after.level) {
        // A rise in level needs two fills, one to the end and one from 0, so each gets half the
        // time and both together last as long as the count.
        seconds /= 2;
        co_await FillTo(view.slider, 1, seconds);
        view.slider->SetValue(0);
    }
    ShowLevel(after.level);
    co_await FillTo(view.slider, ShareOfLevel(after), seconds);
    if (IResBarHost* host = ResUtil::GetResBarHost(ResHostUI::LevelWinUI)) host->OnNumberAnimationEnd();
}

void ExtraModelExpProgressBar::ShowLevel(int level) {
    view.icon->sprite = ExtraModeManager::Instance().GetLevelSprite(level, mapId);
}

void ExtraModelExpProgressBar::ShowExp(int64_t exp, int total) { view.text->SetText(Format("{0}/{1}", exp, total)); }

void ExtraModelExpProgressBar::ShowStanding(ChallengeStanding standing, bool isMaxLevel) {
    ShowLevel(standing.level);
    view.slider->SetValue(isMaxLevel ? 1 : ShareOfLevel(standing));
    if (isMaxLevel)
        view.text->SetText(LocalizationManager::Instance().GetLocalizedString("&key.UI_qv_challengemode_level_max"));
    else
        ShowExp(standing.exp, standing.totalExp);
}

}  // namespace cooking
