// A sale of three bundles for those who have bought the starter packs, chosen by what they have paid. It comes by
// chance, lasts some hours and then rests. Until it is over, the starter pack's button at home leads to it.
#pragma once

#include "game/store/product_kinds.h"

namespace store {

enum class SpecialSaleMode { Closed, Show, Purchased };

class SpecialSaleModel : public Singleton<SpecialSaleModel> {
public:
    // Begins a sale when the last has rested. With `needAddProbability` it must be drawn first, and each miss raises
    // the chance.
    bool CheckIfCanOpen(bool needAddProbability);
    void ChangeMode(SpecialSaleMode mode);

    uint64_t GetSpecialSaleLeftTime() const;
    // Until the next may begin.
    uint64_t GetSpecialSaleLeftIntervalTime() const;
    // Empty when none is left.
    Text GetSpecialSaleLeftTimeString() const;

    static int GetDaysWithoutPayment();
    // The first that the player fits, or null.
    static const TableSpecialSaleGroup* GetSpecialSaleGroupConfig();
    List<TableSpecialSaleConfig> GetSpecialSaleConfigs() const;
    static List<TableSpecialSaleConfig> GetSpecialSaleConfigs_Debug(int group);

    bool CheckIfCanShowIcon();
    // Opens the window once for each time that it can be shown.
    bool CheckIfCanShowSpecialSalePopup(bool canShow);
    // Opening fixes the player's group.
    void RefreshOpenedPopupState(bool opened);

    void PurchaseSpecialSale(int shopId);
    // Ends the sale, and answers what that row holds; none if no bundle is sold by it.
    std::optional<RewardSet> PurchasedSuccessfully(const TableShop& shopConfig);

    void ResetSpecialSale();

private:
    bool IsDrawn();
    bool GoesOn();
};

}  // namespace store
