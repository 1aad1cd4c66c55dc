/*
 * Opens the two reward windows as stops of a tour, each after going Home and with contents fixed
 * in the code: a reward string for one, two sprites for the other.
 */
#include "game/ui/tour.h"

#include "game/assets/resources_manager.h"
#include "game/framework/rewards.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace ui {

TOUR_STOP(Reward, CommonGetRewardController) {
    tour.Home();
    CommonGetRewardController::Open(CommonUtils::RewardStringToData("201,500#101,20#1,2#302,1800"));
}

TOUR_STOP(RewardSpecial, CommonGetSpecialRewardController) {
    tour.Home();
    const auto model = [](TextView name) { return ResourcesManager::Instance().GetSpriteVariant("ModelView", name); };
    CommonGetSpecialRewardController::Open({model("doughnut"), model("cupcake")});
}

}  // namespace ui
