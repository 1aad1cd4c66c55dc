/*
 * Decides whether to ask for a rating and opens the window that asks. ShouldPopUpRateUs takes the
 * first reason against it, logs it and refuses; PopUpRateUs checks nothing, so its caller must ask
 * first if the rule is to hold.
 */
#include "game/services/rate_us_model.h"

#include "engine/base/calendar.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/rating/rate_us_controller.h"

namespace services {

// Empty when nothing speaks against it.
static TextView WhyNotAskForRating() {
    const StorageRateUs& record = GetStorage<StorageGlobal>().RateUs;
    int unlockLevel = GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::RateUsUnlockLevel);
    if (!ClientMgr::Instance().IsLastLevelSuccess.Take()) return "the last level was not won";
    if (!CommonUtils::IsLevelReached(unlockLevel)) return "its level is not reached";
    if (record.Finished) return "the player has answered";
    // Whole days are compared, not 24 hours: asked at 23:50, it may ask again at 00:10. A clock
    // set back to an earlier day also refuses.
    if (CommonUtils::GetTimeStamp() / DayMs <= record.LastPopUpTime / DayMs) return "it was asked today";
    return {};
}

bool RateUsModel::ShouldPopUpRateUs() const {
    TextView reason = WhyNotAskForRating();
    if (!reason.empty()) DebugUtil::Log("No request for a rating: {0}", reason);
    return reason.empty();
}

void RateUsModel::PopUpRateUs() {
    // Stamped on opening, not on answering, so closing the window still uses up the day.
    GetStorage<StorageGlobal>().RateUs.LastPopUpTime = CommonUtils::GetTimeStamp();
    UIManager::OpenWindow<RateUsController>("RateUs/RateUs");
}

}  // namespace services
