/*
 * Two stops of the tour, each of which goes home and brings up one of the guide windows there: the
 * first through the guide system's trigger, the second by opening the window directly.
 */
#include "game/ui/tour.h"

#include "game/guide/guide_sub_system.h"
#include "game/guide/ui_guide_custom_controller.h"
#include "game/guide/ui_guide_portrait_controller.h"

namespace guide {

TOUR_STOP(GuideToPlay, UIGuidePortraitController) {
    tour.Home();
    GuideSubSystem::Instance().DebugTrigger(1);
    tour.leftBy = {"NextLevelButton/NextLevelButton"};
}

TOUR_STOP(GuideOfFeature, UIGuideCustomController) {
    tour.Home();
    tour.Wait(1);
    UIGuideCustomController::Open(
        {.TargetList = {GuideSubSystem::Instance().GetTarget(GuideTargetType::RedGem, "RedGem")},
         .Description = "&key.guide_new_crystal_2",
         .ClickAnyWhereToClose = true});
    // ClickAnyWhereToClose lets a tap on the window itself end the guide, so the window's own node
    // is the way out.
    tour.leftBy = {"UIGuideCustom(Clone)"};
}

}  // namespace guide
