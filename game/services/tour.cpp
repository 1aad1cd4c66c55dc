/*
 * Brings up three windows for the tour: the discard question by taps in a level, the other two by
 * opening them directly with made-up contents.
 */
#include "game/ui/tour.h"

#include "game/services/common_discard_controller.h"
#include "game/services/common_notice_controller.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/ui/ui_manager.h"

namespace services {

TOUR_STOP(DiscardTaps, CommonDiscardController) {
    tour.Level(2011);
    tour.Tap("PauseButton");
    tour.Tap("DiscardButton");
}

TOUR_STOP(RewardForReturning, FacebookAndUserReturnRewardController) {
    using Thanks = FacebookAndUserReturnRewardController;
    tour.Home();
    Thanks::Show(Thanks::RewardType::UserReturnReward, {{ResourceId::Gem, 20}, {ResourceId::Coin, 500}}, 12);
}

TOUR_STOP(NoticeOfFriend, CommonNoticeController) {
    tour.Home();
    UIManager::OpenWindow<CommonNoticeController>(CommonNoticeController::Path)->PopNoticeTip();
    // The window has to be open before its labels can be found. The name is set as plain text,
    // while the description gets a key of the game's texts, as SetTerm takes a key and SetText the
    // words themselves.
    tour.Find("DescriptionGroup/PlayerNameText")->Get<Label>()->text = "Odile";
    tour.Find("DescriptionGroup/DescriptionText")->Get<LocalizeTextMeshUi>()->SetTerm("&key.UI_social_gift_line");
    tour.Find("BGGroup/RewardText")->Get<LocalizeTextMeshUi>()->SetText("+1");
}

}  // namespace services
