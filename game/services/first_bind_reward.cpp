/*
 * Decides whether a first binding still earns its reward, and if so marks it as received and hands
 * it to the reward window, which grants and shows it. The flags live in the global storage, one
 * pair for each kind of account.
 */
#include "game/services/first_bind_reward.h"

#include "game/config/global_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/facebook_and_user_return_reward_controller.h"

namespace services {

bool CheckFacebookFirstBind(bool firstFacebook, bool firstApple) {
    using Thanks = FacebookAndUserReturnRewardController;
    StorageSocialBind& record = GetStorage<StorageGlobal>().SocialBind;
    DebugUtil::Log(
        "CheckFacebookFirstBind-------:facebookBindRewardReceived:{0} appleBindRewardReceived:{1} firstFacebook:{2} "
        "firstApple:{3}",
        bool(record.FacebookBindRewardReceived), bool(record.AppleBindRewardReceived), firstFacebook, firstApple);

    // Both kinds of account share these steps and the same configured reward. The received flag is
    // set before Show grants anything, so a repeated call finds it set and gives nothing.
    auto giveOnce = [](Saved<bool>& received, Saved<bool>& pending, Thanks::RewardType type) {
        if (received) return false;
        received = true;
        pending = false;
        Text reward =
            GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::facebook_bind_reward);
        Thanks::Show(type, StringUtils::StringToAwards(reward));
        return true;
    };
    // At most one reward is given in a call, because || stops at the first success. With both
    // arguments true and nothing received, the first call gives Facebook's and leaves Apple's
    // flags alone. A second such call gets false for Facebook and goes on to give Apple's.
    return (firstFacebook && giveOnce(record.FacebookBindRewardReceived, record.FacebookFirstBindPendingReward,
                                      Thanks::RewardType::FacebookBindReward)) ||
           (firstApple && giveOnce(record.AppleBindRewardReceived, record.AppleFirstBindPendingReward,
                                   Thanks::RewardType::AppleBindReward));
}

}  // namespace services
