/*
 * Grants a thank-you reward and then shows it in a window dressed for its occasion. Show does both
 * in turn. AddReward does only the granting, so the window itself just displays the list it
 * receives in Data. The RewardType picks a row of Occasions, which supplies the reason recorded
 * with the grant and the texts of the window.
 */
#include "game/services/facebook_and_user_return_reward_controller.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/services/settings/common_set_controller.h"

namespace services {

namespace {

// The table below is indexed by int(RewardType) with no range check, so its rows must keep the
// order of that enum, and a new type needs a row of its own. For example, UserReturnReward is 2
// and so takes the third row, with BackReward as its reason.
struct Occasion {
    ItemChangeReason reason;
    const char *title, *description;
};

// By RewardType.
constexpr Occasion Occasions[] = {
    {ItemChangeReason::BindFacebook, "UI_fb_reward_title", "UI_fb_reward_desc"},
    {ItemChangeReason::BindFacebook, "UI_ios_reward_title", "UI_fb_reward_desc"},
    {ItemChangeReason::BackReward, "UI_back_reward_title", "UI_back_reward_desc"},
    {ItemChangeReason::LikeUs, "UI_fb_likeus_reward_title", "UI_fb_likeus_reward_desc"},
};

}  // namespace

void FacebookAndUserReturnRewardController::AddReward(RewardType rewardType, const List<UIItemData>& rewards) {
    for (auto [id, count] : rewards)
        CommonUtils::AddReward(id, count, {Occasions[int(rewardType)].reason, NameOf(id)}, false);
}

void FacebookAndUserReturnRewardController::Show(RewardType rewardType, const List<UIItemData>& rewards,
                                                 int64_t deltaDay) {
    UIManager::CloseWindow<services::CommonSetController>();
    // The grant comes before the window opens, so the player has the items however the window is
    // later closed.
    AddReward(rewardType, rewards);
    UIManager::OpenWindow<FacebookAndUserReturnRewardController>("CommonGetReward/FacebookAndUserReturnReward",
                                                                 Data{rewardType, rewards, deltaDay});
}

void FacebookAndUserReturnRewardController::PrivateAwake() {
    RewardWindow::PrivateAwake();
    // The base class binds its own view first. The thanks view is a second one over the same node,
    // and ShowOccasion needs it bound.
    thanks.Bind(node);
}

void FacebookAndUserReturnRewardController::OnOpenWindow(const UIWindowData& given) {
    RewardWindow::OnOpenWindow(given);
    Data data = given.Get<Data>();
    ShowOccasion(data);

    UseRow(view.rowForFew);
    for (auto [id, count] : data.rewards) {
        // An id without a config entry is logged and gets no icon, while the rest of the row is
        // still built.
        if (const TableGlobalItem* item = GameConfigManager::Instance().GetResConfigById(int(id))) {
            AddItem()->Init(*item, count, RewardSource::Other, true);
        } else {
            DebugUtil::LogError("Reward is null:{0}", NameOf(id));
        }
    }
    FitRow();
}

void FacebookAndUserReturnRewardController::ShowOccasion(const Data& data) {
    bool returns = data.rewardType == RewardType::UserReturnReward;
    bool likes = data.rewardType == RewardType::FacebookLikeUsReward;
    thanks.returnPose->SetActive(returns);
    thanks.likePose->SetActive(likes);
    // The binding pose is what remains when neither other pose applies, so both the Facebook and
    // the Apple bind use it.
    thanks.bindPose->SetActive(!returns && !likes);

    const Occasion& occasion = Occasions[int(data.rewardType)];
    view.title->SetTerm(occasion.title);
    // Only the return text takes a number: with DeltaDay 7, the 7 is formatted into the localized
    // string. The other occasions need just the term.
    if (returns) {
        thanks.description->SetText(
            LocalizationManager::Instance().GetLocalizedStringWithFormat(occasion.description, data.DeltaDay));
    } else {
        thanks.description->SetTerm(occasion.description);
    }
}

}  // namespace services
