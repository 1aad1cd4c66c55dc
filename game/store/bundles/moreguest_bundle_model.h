// A bundle for each boost that lets a lost level go on. One of its items may be drawn anew every day. Nothing offers
// it: the store has no kind of product that delivers it.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/config/tables/offer_rows.h"
#include "game/config/tables/store_tables.h"
#include "game/core/ui_item_data.h"
#include "game/net/messages/item_changes.h"
#include "game/store/store_ui_model.h"

namespace store {

// Reads its table at the first look-up. Look-ups answer null where there is no such row.
class MoreguestBundleConfigManager : public Singleton<MoreguestBundleConfigManager> {
public:
    const MoreguestBundleConfig* GetConfig(int rewardId);
    const MoreguestBundleConfig* GetConfigByShopitemID(int shopItemId);

private:
    void InitConfigs();

    List<MoreguestBundleConfig> rows;
};

class MoreguestBundleModel : public Singleton<MoreguestBundleModel> {
public:
    Callbacks<> RewardsSeen;  // the window of a bought bundle has been closed

    const MoreguestBundleConfig* GetConfig(BoostTypeEnum boostType) const;
    // Only for a player who has none of that boost.
    bool GetOpenState(BoostTypeEnum boostType) const;
    Text GetPrice(BoostTypeEnum boostType) const;

    void TryRandomReward(const MoreguestBundleConfig& config);
    // With today's item in place of the id 0.
    List<UIItemData> GetRewardWithRandom(const MoreguestBundleConfig& config);
    // Grants a bought bundle, then shows it. False for a product that is none.
    bool PopRewardUIWindow(const TableShop& shopConfig);
};

struct MoreguestBundleBI {
    static StoreUIModel::IAPBIPara ClickBuyMonetization(int levelId);
    static void DisplayMonetization(const TableShop& shopConfig);
    // For the rewards of any purchase.
    static ItemChangeReasonArgs AddRewardChangeReasonArgs(const Text& productId) {
        return {ItemChangeReason::Iap, productId};
    }
};

}  // namespace store
