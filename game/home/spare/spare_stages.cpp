/*
 * Passes popup questions on to the models that own them and turns the answers into a PopResult or
 * a flag. The last two functions open nothing themselves: one stamps sale records, the other
 * raises events.
 */
#include "game/home/spare/spare_stages.h"

#include "game/config/time_conversions.h"
#include "game/core/events/progress_events.h"
#include "game/save/meta/offer_records.h"
#include "game/services/friends/fb_model.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/special_offers/sale_model.h"

namespace home::HomeStages {

PopResult CheckAutoOpenFBLike() { return PopResult::WindowIf(FBModel::Instance().TryAutoOpenFBLike()); }

PopResult CheckOpenFBLikeReward() { return PopResult::WindowIf(FBModel::Instance().TryAutoOpenFBLikeReward()); }

PopResult CheckFBLogin() {
    if (!FBModel::Instance().IsShouldPopFBLoginFirst()) return PopResult::False;
    // This call gives no answer that is used, so Window is reported whenever the check above has
    // passed.
    FBModel::Instance().PopFBLoginFirst();
    return PopResult::Window;
}

bool CheckNewChef() { return NewChefModel::Instance().TryOpenDialog(); }

void saveSaleBagLastPopTime() {
    SaleModel& offers = SaleModel::Instance();
    // Offers that cannot open now keep their earlier time.
    for (const Text& id : offers.ActivityBundleIdList)
        if (offers.CheckIfCanOpen(id, true))
            SaleModel::GetStorageCookSaleData(id).LastPopTime = CommonUtils::GetTimeStamp();
}

void AutoOpenLevelStartUI(int levelid) {
    // Closing is raised before opening, so that it cannot hit the window being asked for.
    EventDispatcher::Instance().DispatchEvent(EventEnum::CLOSE_LEVEL_PROPERY_WINDOW);
    EventDispatcher::Instance().DispatchEvent(OpenLevelUIEvent(OpenLevelUIEvent::Tab::Level, levelid));
}

}  // namespace home::HomeStages
