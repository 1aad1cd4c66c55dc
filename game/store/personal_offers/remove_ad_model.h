// The offer to be rid of interstitials for good, alone or with a bundle. The hub sets the flag, by the rows' `noads`.
#pragma once

#include "game/core/ui_item_data.h"
#include "game/store/product_kinds.h"

namespace store {

class RemoveAdModel : public Singleton<RemoveAdModel> {
public:
    static constexpr int PlainShopId = 15001, BundleShopId = 15002;

    static Text GetUIPath() { return "RemoveAds"; }

    // What comes with the bundle.
    static List<UIItemData> RewardList();

    bool CanShow() const;
    // After an interstitial: whether the window is to open by itself, which is counted.
    bool TryAutoOpen();

    void Purchase(int shopId);
    RewardSet PurchasedSuccessfully(const TableShop& shop);

    void Reset();
};

}  // namespace store
