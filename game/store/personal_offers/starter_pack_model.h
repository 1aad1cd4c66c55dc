// The bundles for new players. From a level on they are on offer until each has been bought; meanwhile the new chef's
// offer, gem sales and special offers hold back.
#pragma once

#include "game/store/product_kinds.h"

namespace store {

class StarterPackModel : public Singleton<StarterPackModel> {
public:
    // The first time past its level, this fixes the player's group and the offer's start.
    bool CheckIfCanOpen();
    // The special sale's condition: more than one has been bought.
    bool CheckIfPurchasedAndExpiredState() const;

    // Each opens the window and answers true, when it is due.
    bool CheckIfCanShowBeginnerBundlePopup();
    bool CheckIfCanShowBeginnerBundlePopupWhenQvFailured();

    List<TableStarterPack> GetStarterPacks() const;
    static List<TableStarterPack> GetStarterPack_Debug(int group);
    bool IsPurchasedThisStarterPack(const TableStarterPack& row) const;
    // Only analytics hear of it: the offer doesn't end.
    uint64_t GetStarterPackLeftTime() const;

    void PurchaseStarterPack(int shopId);
    // What that row holds; none if no pack is sold by it.
    std::optional<RewardSet> PurchasedSuccessfully(const TableShop& shopConfig);

    void ResetStarterPack();
};

}  // namespace store
