// Special offers: bundles that the server sells for a while. Each is a chain of sales, of which the first that isn't
// sold out is offered, alone or as a pair.
#pragma once

#include "game/core/singletons.h"
#include "game/live/activity_res_hot_update.h"
#include "game/store/product_kinds.h"
#include "game/store/special_offers/sale_config_manager.h"

// clang-format off
namespace net  { struct SGetNewResBundles; }
namespace save { struct StorageCookSale; }
// clang-format on

namespace store {

class SaleModel : public Singleton<SaleModel>, public ActivityResHotUpdate {
public:
    List<Text> ActivityBundleIdList;  // the sales, in the order in which they are offered

    // An answer is kept for a while.
    void RequestActivityInfosFromServer();
    void ParseActivityServerData(const SGetNewResBundles& answer);
    // For a new save: the server is asked again.
    void ResetUserGroup();
    void TryPullBundleRes() { Pull(ActivityResType::Bundle); }

    // Null, with an error in the log, for an unknown sale.
    const SaleConfig* GetConfig(const Text& saleId) const;
    static StorageCookSale& GetStorageCookSaleData(const Text& saleId);
    bool IsActivityOpened(const Text& saleId);
    // With `isAuto`, not on a day on which it has shown itself.
    bool CheckIfCanOpen(const Text& saleId, bool isAuto = false);
    // It isn't sold out.
    static bool IsSaleAvailable(const SaleConfig& sale);
    int64_t GetActivityLeftTime(const Text& saleId) const;
    Text GetActivityLeftTimeString(const Text& saleId) const;
    static Text GetCurrentPrice(const SaleConfig& sale);

    // Nothing opens if no sale can be shown. `next` runs when the window has closed.
    void OpenSaleSpecialOfferUI(Function<void()> next = {});
    static void Purchase(const SaleConfig& sale);
    // Its kind of product.
    static ProductKindEntry Product();

private:
    List<Text> ZupTagsOf(const Text& serverBundleId) const override;
    List<Text> ZupIds() const override;
    const SaleConfig* GetSaleConfigByShopConfigId(int shopId) const;
    std::optional<RewardSet> PurchasedSuccessfully(const Sale& sale);

    Map<Text, SaleConfig> SaleConfigs;  // by sale
    Text fetchedTime;                   // seconds
};

}  // namespace store
