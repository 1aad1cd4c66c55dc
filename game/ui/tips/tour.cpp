/*
 * Enters a tour stop for each of four tips. Every stop goes home first and then opens its tip with
 * sample content. Three of the tips are given the node HomeCoinNum as their target, and the reward
 * bubble gets the middle of the display.
 */
#include "game/ui/tour.h"

#include "engine/draw/display.h"
#include "game/config/texts/localization_manager.h"
#include "game/ui/tips/tip_box_controller.h"
#include "game/ui/tips/tip_bubbles.h"
#include "game/ui/tips/tip_reward_controller.h"
#include "game/ui/ui_manager.h"

namespace ui {

// Home has to come before Find, since the node is looked for in the town and Find waits only for
// what is active.
static Ref<Node> TargetAtHome(Tour& tour) {
    tour.Home();
    return tour.Find("HomeCoinNum");
}

static Text SampleTip() { return LocalizationManager::Instance().GetLocalizedString("UI_tips_text2"); }

TOUR_STOP(TipBox, TipBoxController) { TipBoxController::Open(1051, TargetAtHome(tour), 0, 0); }

TOUR_STOP(TipOfRewards, TipRewardController) {
    // Fetched before the window opens, because Home taps away popups on its way.
    Ref<Node> target = TargetAtHome(tour);
    UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)->ShowTipMsg("201,100#101,5", target);
}

TOUR_STOP(TipBubble, TipTextBubbleController) {
    Ref<Node> target = TargetAtHome(tour);
    UIManager::OpenWindow<TipTextBubbleController>(TipTextBubbleController::Path)
        ->ShowTipMsg(SampleTip(), target, 0, 0);
}

TOUR_STOP(TipBubbleOfRewards, TipRewardBubbleController) {
    tour.Home();
    // A string picks the overload that parses the rewards first. Its three pairs fill the first
    // row and two copies.
    UIManager::OpenWindow<TipRewardBubbleController>(TipRewardBubbleController::Path)
        ->SetData(Display::Current().Size() / 2, "201,100#101,5#301,1");
}

}  // namespace ui
