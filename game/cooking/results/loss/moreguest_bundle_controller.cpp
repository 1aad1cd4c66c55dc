/*
 * Sells the bundle that matches the boost a lost level is being offered, and has the offer's
 * window filled anew once the rewards have been seen.
 */
#include "game/cooking/results/loss/moreguest_bundle_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/net/api_manager.h"
#include "game/store/bundles/moreguest_bundle_model.h"
#include "game/ui/common_windows.h"

namespace cooking {

// Must come before a tap, which reads both fields. The listener captures nothing: PlayAnim looks
// up the open window itself and does nothing if it has gone.
void MoreguestBundleController::SetData(Ref<MoreguestController> moreguestController, BoostTypeEnum boostType) {
    offer = moreguestController;
    boost = boostType;
    MoreguestBundleModel::Instance().RewardsSeen.Add(this, [] { MoreguestController::PlayAnim(); });
}

void MoreguestBundleController::OnButtonClick() {
    PlayClickSound();
    if (!APIManager::Instance().HasNetwork()) {
        Text offline = LocalizationManager::Instance().GetLocalizedString("&key.UI_store_common_offlineerr_text");
        return CommonUtils::OpenCommonConfirmWindow({.DescString = offline, .HasCloseButton = false});
    }
    // A boost without a configured bundle starts no purchase.
    if (const MoreguestBundleConfig* row = MoreguestBundleModel::Instance().GetConfig(boost))
        StoreUIModel::Instance().Purchase(row->ShopItemId,
                                          MoreguestBundleBI::ClickBuyMonetization(offer->LevelCollection->LevelId));
}

}  // namespace cooking
