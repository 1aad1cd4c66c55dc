// Sales that the server puts on single gem packs: more gems, a cheaper later purchase, free packs, or spins of a wheel.
// All but the first need their coupon claimed. A sale's counts are saved by its instance, so a new one starts afresh.
#pragma once

#include <optional>

#include "engine/base/enum.h"
#include "engine/base/map.h"
#include "game/config/tables/store_tables.h"
#include "game/core/singletons.h"

// clang-format off
namespace net  { struct SGetShopConfig; struct ShopSaleConfig; }
namespace save { struct StorageStoreSaleItem; }
// clang-format on

namespace store {

ENUM(StoreSaleGemType, Normal, HandselMultiples, SecondDiscount, BuyGetFree, BuyGetSpin)
enum class StoreSaleGemDisplayStyle { None, Button, RedPoint };

// One field of the wheel.
struct StoreSaleBuyGetSpinSpinConfig {
    int Id{};
    int Type{};  // a resource
    int Position{};
    int Value{};
    int Weight{};
};
using SpinTable = Map<int, StoreSaleBuyGetSpinSpinConfig>;  // by id, from 1

struct StoreSaleConfigModel {
    int ShopItemId = 0;
    Text StoreSaleInsId;
    StoreSaleGemType kind = StoreSaleGemType::Normal;  // as configured, whether it runs or not
    // Multiples: the factor less one. Second discount: which purchase is cheaper, by what percentage, and its shop row.
    // The others: how many are paid, and how many then are not.
    int StoreSaleData1 = 0, StoreSaleData2 = 0, StoreSaleData3 = 0;
    StoreSaleGemDisplayStyle displayStyle = StoreSaleGemDisplayStyle::None;
    uint64_t StartTime = 0, EndTime = 0;  // the server's milliseconds
    bool ManualEnd = false;
    Text OpenType, OpenTypeParam;
    Text Config;  // JSON

    // Its kind while it runs for this player, else Normal.
    StoreSaleGemType GetStoreSaleType(bool ignoreEndTime = false) const;
    StorageStoreSaleItem& GetStorageData() const;
    int BuyCount() const;
    // Empty without a wheel.
    SpinTable GetSpinConfig() const;
};

// The text of that key, with these numbers.
Text SaleText(TextView key, const List<int>& numbers);

class StoreSaleModel : public Singleton<StoreSaleModel> {
public:
    // Keeps the store's red point up to date from now on.
    void Init();
    // An answer is kept for a while.
    void RequestActivityInfosFromServer();
    void ParseActivityServerData(const SGetShopConfig& answer);

    // Of kind Normal for a pack without a sale; none for what is no pack.
    std::optional<StoreSaleConfigModel> GetGemSaleConfig(int shopId) const;

    // No sale runs beside the starter pack or the new chef's offer.
    static bool IsOpenCommonCondition();
    bool SaleIsOpen(int shopId) const;
    bool IsHandselMultiplesOpen(int shopId, bool ignoreEndTime = false) const;
    bool IsSecondDiscountOpen(int shopId, bool ignoreEndTime = false) const;
    bool IsBuyGetFreeOpen(int shopId, bool ignoreEndTime = false) const;
    bool IsBuyGetSpinOpen(int shopId, bool ignoreEndTime = false) const;
    // The next one is the cheaper, the free or the spun one.
    bool IsSecondDiscountDiscount(int shopId, bool ignoreEndTime = false) const;
    bool IsBuyGetFreeFree(int shopId, bool ignoreEndTime = false) const;
    bool IsBuyGetSpinSpin(int shopId, bool ignoreEndTime = false) const;
    // The pack of a discounted row, or the pack itself; 0 if no sale names that row.
    int GetOriginalShopItemId(int shopId) const;
    // The pack, or its discounted row when that is due.
    int RowToBuy(int shopId) const;

    void SaveClaimCard(int shopId);
    // For that instance, also when it has ended since.
    void AddBuyCount(int shopId, const Text& saleInsId);
    // Nothing unless one is due.
    void ClaimFreePack(int shopId);
    // Grants the row as if it had been paid for.
    static void Debug_Rechargeuccess(int shopId);
    // The prize is drawn once, and saved until it is granted.
    static int GetBuyGetSpinSpinRewardIndex(const StoreSaleConfigModel& sale);
    static void AddSpinReward(const StoreSaleConfigModel& sale);

    // Prompts: sale_prompts.cpp.

    bool HasGemSaleLive() const { return !GetAllGemSaleLiveItems().empty(); }
    List<StoreSaleConfigModel> GetAllGemSaleLiveItems() const;
    // The one that the store's entry shows: with a style if any has one, and the first to end.
    StoreSaleConfigModel GetDisplayItem() const;
    // Each kind's notice opens once in a run. Without `isAuto` it only answers whether one would.
    bool TryOpenNoticeDialog(bool isAuto);
    // Each sale's coupon is offered once in a run, until it is claimed.
    bool TryOpenStoreGemDiscountGetCouponDialog();
    // Empty while no sale is open on that pack.
    Text GetDescStringa(int shopId) const;

private:
    void InitConfigs(const ShopSaleConfig& entry);
    // The sale of that kind that is open on the pack, or null.
    const StoreSaleConfigModel* OpenSale(int shopId, StoreSaleGemType kind, bool ignoreEndTime) const;
    void SetRedPoint();
    void Changed();

    Map<int, StoreSaleConfigModel> SaleConfigs;  // by pack
    Text fetchedTime;                            // seconds
    List<StoreSaleGemType> announcedKinds;
    List<Text> offeredCoupons;  // by the sale's instance
};

}  // namespace store
