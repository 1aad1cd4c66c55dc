// FBModel: when the player is asked for a like, or for a login.
#include "game/account/account_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/services/friends/fb_model.h"
#include "game/services/friends/social_prompts.h"
#include "game/services/mail/mail_model.h"
#include "game/ui/ui_interface.h"

namespace services {

static StorageLikeUs& LikeRecord() { return GetStorage<StorageGlobal>().LikeUs; }

// Logs why a prompt is held back and returns false, so that a check can do both in one return
// statement.
static bool RefusePrompt(const Text& logLine) {
    DebugUtil::Log("{0}", logLine);
    return false;
}

bool FBModel::IsPassedLevel() const {
    return CommonUtils::IsLevelBehind(
        int(GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::fb_like_unlock_level)));
}

// The button also stays hidden while there is any mail in the mailbox.
bool FBModel::CanShowFBLikeButton() const {
    return IsPassedLevel() && !LikeRecord().IsLiked && MailModel::Instance().Mails().empty();
}

bool FBModel::TryAutoOpenFBLike() {
    // Either answer ends the automatic prompt for good: a like, or a press of "later". Only Reset
    // clears these flags here.
    if (!IsPassedLevel() || LikeRecord().IsClickedLater || LikeRecord().IsLiked) return false;
    FBLikeUsController::Open(true);
    return true;
}

// Gives the like reward once. It needs IsLiked, which LikeUs sets, so it can succeed only on a
// later call than the one that opened the prompt.
bool FBModel::TryAutoOpenFBLikeReward() {
    if (!IsPassedLevel() || !LikeRecord().IsLiked || LikeRecord().IsPopedReward) return false;
    // Marked before Show grants the reward, so that another call returns false and can't grant it
    // twice.
    LikeRecord().IsPopedReward = true;
    using Thanks = FacebookAndUserReturnRewardController;
    Text reward = GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::fb_like_reward);
    Thanks::Show(Thanks::RewardType::FacebookLikeUsReward, StringUtils::StringToAwards(reward));
    return true;
}

// Only checks, cheapest to explain in the log: each refusal names its own reason. It records
// nothing, so whoever opens the prompt must call RecordLikeUsPopToday, or the once-a-day test
// would keep passing.
bool FBModel::ShouldPopUpFBLikeUs() const {
    int level = GameConfigManager::Instance().GlobalConfig.LikeUsUnlockLevel;
    if (!ClientMgr::Instance().IsLastLevelSuccess.Peek()) return RefusePrompt("Like Us: 上次关卡并不成功，不能弹出");
    if (!CommonUtils::IsLevelReached(level)) return RefusePrompt(Format("Like Us: 未完成解锁关卡。关卡为{0}", level));
    if (!AccountManager::Instance().HasBindFacebook()) return RefusePrompt("Like Us: Facebook 未绑定");
    if (LikeRecord().IsLiked) return RefusePrompt("Like Us: 已Like过，不再弹出");
    if (CommonUtils::IsToday(LikeRecord().Dt))
        return RefusePrompt(
            Format("Like Us: 上次弹出不足一天，不再弹出。上次弹出时间为：{0}", int64_t(LikeRecord().Dt)));
    DebugUtil::Log("Like Us: 时间间隔大于一天可以弹出");
    return true;
}

void FBModel::RecordLikeUsPopToday() { LikeRecord().Dt = CommonUtils::GetTimeStamp(); }

void FBModel::LikeUs() {
    // This flag is what closes the prompts and opens the way to the reward. It is set as the page
    // is opened, with no answer awaited from it.
    LikeRecord().IsLiked = true;
    UIInterface::Instance()._OpenFacebookFanpage();
}

void FBModel::Later() { LikeRecord().IsClickedLater = true; }

// Returns the record to its first state. As IsPopedReward is cleared as well, a new like can earn
// the reward again. The zero time stands for no earlier prompt.
void FBModel::Reset() {
    StorageLikeUs& record = LikeRecord();
    record.IsPopedReward = false;
    record.IsLiked = false;
    record.IsClickedLater = false;
    record.Dt = 0;
}

// A bound player is refused first and without a log line, as there is nothing to ask of him. For
// the others, the last level must have been won, the unlock level reached and the prompt not yet
// shown today.
bool FBModel::IsShouldPopFBLoginFirst() const {
    if (AccountManager::Instance().HasBindFacebook()) return false;
    int level = GameConfigManager::Instance().GlobalConfig.FacebookLoginUnlockLevel;
    if (!ClientMgr::Instance().IsLastLevelSuccess.Peek()) return RefusePrompt("FBLogin: 上次关卡并不成功，不能弹出");
    if (!CommonUtils::IsLevelReached(level)) return RefusePrompt(Format("FBLogin: 未完成解锁关卡。关卡为{0}", level));
    return !CommonUtils::IsToday(GetStorage<StorageGlobal>().FacebookLoginLastPopTime);
}

void FBModel::PopFBLoginFirst() {
    // The time is saved before the window opens, so IsShouldPopFBLoginFirst is false for the rest
    // of the day, whether or not the player logs in.
    GetStorage<StorageGlobal>().FacebookLoginLastPopTime = CommonUtils::GetTimeStamp();
    FBLoginFirstController::Open("lobby");
}

}  // namespace services
