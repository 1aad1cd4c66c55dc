#include "game/ui/tour.h"

#include "game/framework/rewards.h"
#include "game/services/common_notice_controller.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace ui {

TOUR_STOP(Reward, CommonGetRewardController) {
    tour.Home();
    CommonGetRewardController::Open(CommonUtils::RewardStringToData("201,500#101,20#1,2#302,1800"));
}

TOUR_STOP(RewardSpecial, CommonGetSpecialRewardController) {
    tour.Home();
    CommonGetSpecialRewardController::Open(List<Ref<Sprite>>{ResUtil::GetIcon(ResourceId::Gem)});
}

TOUR_STOP(RewardForReturning, FacebookAndUserReturnRewardController) {
    using Thanks = FacebookAndUserReturnRewardController;
    tour.Home();
    Thanks::Show(Thanks::RewardType::UserReturnReward, {{ResourceId::Gem, 20}, {ResourceId::Coin, 500}}, 12);
}

TOUR_STOP(NoticeOfFriend, CommonNoticeController) {
    tour.Home();
    UIManager::OpenWindow<CommonNoticeController>(CommonNoticeController::Path)->PopNoticeTip();
}

}  // namespace ui
