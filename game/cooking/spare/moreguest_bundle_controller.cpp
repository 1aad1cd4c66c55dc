/*
 * Keeps an offer and its boost, and on a tap starts the purchase of the bundle configured for that
 * boost. SetData has to come before a tap with a network, since the purchase reads the level's id
 * through the offer.
 */
#include "game/cooking/spare/moreguest_bundle_controller.h"

#include "game/cooking/level/level_collection.h"
#include "game/net/api_manager.h"
#include "game/store/bundles/moreguest_bundle_model.h"
#include "game/store/store_utils.h"

namespace cooking {

void MoreguestBundleController::SetData(Ref<MoreguestController> moreguestController, BoostTypeEnum boostType) {
    offer = moreguestController;
    boost = boostType;
    MoreguestBundleModel::Instance().RewardsSeen.Add(this, [] { MoreguestController::PlayAnim(); });
}

void MoreguestBundleController::OnButtonClick() {
    PlayClickSound();
    if (!APIManager::Instance().HasNetwork()) return CommonUtils::TellThatStoreIsOffline();
    // A boost without a configured bundle has no row, and the tap then buys nothing.
    if (const MoreguestBundleConfig* row = MoreguestBundleModel::Instance().GetConfig(boost))
        StoreUIModel::Instance().Purchase(row->ShopItemId,
                                          MoreguestBundleBI::ClickBuyMonetization(offer->LevelCollection->LevelId));
}

}  // namespace cooking
