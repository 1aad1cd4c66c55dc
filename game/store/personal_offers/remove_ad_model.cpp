/*
 * Decides when the offer to remove ads may appear, starts its payment and answers the bundle's
 * rewards. CanShow goes by the saved flag and the level, and TryAutoOpen adds a daily count on top
 * of it. The window's list and the granted rewards come from the same setting, so both follow a
 * change to it.
 */
#include "game/store/personal_offers/remove_ad_model.h"

#include "engine/base/record.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/utils/string_utils.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/personal_offers/remove_ad_controller.h"
#include "game/store/store_ui_model.h"

namespace store {

static Text RemoveAdRewards() {
    return GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::remove_ads_bundle_reward);
}

List<UIItemData> RemoveAdModel::RewardList() { return StringUtils::StringToAwards(RemoveAdRewards()); }

bool RemoveAdModel::CanShow() const {
    return !GetStorage<StorageCurrency>().RemoveAd &&
           CommonUtils::IsLevelBehind(GlobalConfigManager::Instance().GetGlobalNumberConfig(
               GlobalNumberConfigKey::remove_ads_bundle_unlock_level));
}

bool RemoveAdModel::TryAutoOpen() {
    if (!CanShow()) return false;
    StorageRemoveAd& record = GetStorage<StorageGlobal>().RemoveAd;
    int today = int(CommonUtils::GetZeroTimeStamp() / DayMs);
    // Only a later day starts a new count. If the clock goes back, the saved day stays and its
    // count still holds.
    if (today > record.ShowRemoveAdDays) {
        record.ShowRemoveAdDays = today;
        record.ShowRemoveAdCount = 1;
        return true;
    }
    int most = GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::remove_ads_popup_times);
    // The first opening of the day has been counted as 1 above. With a limit of 3, two more pass
    // here and the fourth is refused.
    if (record.ShowRemoveAdCount >= most) return false;
    // Counted when the answer is given. This method opens no window itself, so a caller that gets
    // true has to do that.
    record.ShowRemoveAdCount = record.ShowRemoveAdCount + 1;
    return true;
}

void RemoveAdModel::Purchase(int shopId) {
    const TableShop* row = StoreUIModel::GetShopConfigById(shopId);
    // A shop id without a row still goes to the store, with an empty price in the report.
    StoreUIModel::Instance().Purchase(
        shopId, {MonetizationIAPEventPlacement::PlacementRemoveAdBundle, row ? ToText(row->price) : Text("")},
        RewardSource::Other);
}

RewardSet RemoveAdModel::PurchasedSuccessfully(const TableShop& shop) {
    RemoveAdController::Close();
    // The plain product adds no items, so its set is empty. That still counts as an answer, as
    // what it sells is the flag.
    return shop.id == BundleShopId ? RewardSetOf(RemoveAdRewards()) : RewardSet();
}

void RemoveAdModel::Reset() {
    // The daily count and the flag are in separate records, and CanShow stays false until the flag
    // is cleared too.
    ClearSaved(GetStorage<StorageGlobal>().RemoveAd);
    GetStorage<StorageCurrency>().RemoveAd = false;
}

}  // namespace store
