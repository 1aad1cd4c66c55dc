/*
 * Assembles the store's shelves from the shop list of the player's group, the offers of single
 * features and a row made up for the coin video. GetShops asks each source in turn, and each
 * appends copies of its rows, so the order of the calls is the order on the shelf. RowOnSale
 * filters the table rows by type and purchase limit, which lets packs and coins share one column
 * of ids. The banner pack is chosen separately, from the same group's list.
 */
#include "game/second_game/store/shop_hub.h"

#include "game/second_game/absent_features.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/offers/remove_ad_model.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/shop_model.h"

namespace second_game {

using Brenvik::Shop;
namespace Stubs = Brenvik::Stubs;

// Null for a row that is missing, of another type, or sold out for this player.
static const Shop* RowOnSale(int id, ShopTypeEnum type) {
    const Shop* row = BrenvikConfig::GameConfig().GetShop(id);
    if (!row || row->GetShopType() != type) return nullptr;
    // A limit of 0 or less means no limit. With a limit of 1, a row that was bought once is gone.
    return row->LmtNumTotal <= 0 || ShopModel::GetShopBoughtTimes(id) < row->LmtNumTotal ? row : nullptr;
}

// A row also waits until every row in its `PreShop` has been bought at least once; an empty
// `PreShop` holds nothing back. The order of `ids` is kept.
static void AddTableConfigShop(ShopTypeEnum type, ShopHub::Shops& shops, const List<int>& ids) {
    for (int id : ids)
        if (const Shop* row = RowOnSale(id, type);
            row && std::ranges::all_of(row->PreShop, ShopModel::GetShopBoughtTimes))
            shops.push_back(*row);
}

static void AddRemoveAd(ShopHub::Shops& shops) {
    constexpr int BestValue = 2;
    if (Brenvik::RemoveAdModel::IsRemoveAd()) return;
    // With the test on, the high offer comes first with its `Market` mark, and the plain one
    // follows. With it off, only the high one is shown, unmarked.
    bool offersBoth = BrenvikAbSwitch::IsOpen_AB_RemoveAdBundle_1();
    if (const Shop* high = Brenvik::RemoveAdModel::GetShopConfig(true)) {
        shops.push_back(*high);
        // This changes the copy on the shelf; the row in the table stays as it was.
        if (offersBoth) shops.back().Market = BestValue;
    }
    if (const Shop* plain = offersBoth ? Brenvik::RemoveAdModel::GetShopConfig(false) : nullptr)
        shops.push_back(*plain);
}

static void AddNormalPack(ShopHub::Shops& shops, const List<int>& ids) {
    bool showsAll = BrenvikAbSwitch::IsOpen_AB_CommonGiftAllShow_1();
    // The test replaces the ids of the player's list with a fixed order, but type, limit and
    // `PreShop` still apply to each.
    AddTableConfigShop(ShopTypeEnum::Pack, shops, showsAll ? List<int>{1004, 1003, 1002, 1001, 1000} : ids);
}

static void AddAdCoin(ShopHub::Shops& shops) {
    constexpr eAdvertiseRe Place = eAdvertiseRe::Store;
    List<AdvertiseGroupRow> rows = AdvertiseGroupConfigManager::GetConfig();
    const AdvertiseGroupRow* video = std::ranges::find(rows, Place, &AdvertiseGroupRow::PlaceId);
    // The end check must come first, as `video` may be read only if a row for this place was
    // found.
    if (video == rows.end() || !AdvertiseModel::IsRewardUnlock(Place) || AdvertiseModel::IsRewardCountMeetCap(Place) ||
        AdvertiseModel::IsRewardInCD(Place))
        return;
    // This row exists in no table. Its id is that of the advertising group, so it must not be
    // looked up among the shop rows, and it has no price or product of its own here.
    Shop row;
    row.Id = video->Id;
    row.ShopType = int(ShopTypeEnum::AdCoin);
    row.ItemId = {BrenvikItem::Coin};
    row.ItemCnt = {video->CoinCount};
    row.Atlas = video->Atlas;
    row.Icon = video->Icon;
    shops.push_back(row);
}

static List<int> MiniShopCoins(const List<int>& ids) {
    if (!BrenvikAbSwitch::IsOpen_AB_MiniShopGift_1()) return ids;
    Text group = BrenvikAbSwitch::GetAbValue("AB_MiniShopGift_1");
    // The two groups differ in the last row only, 1 or 7. Any other value leaves the ids of the
    // list as they are.
    return group == "1" ? List<int>{6, 5, 4, 3, 2, 1} : group == "2" ? List<int>{6, 5, 4, 3, 2, 7} : ids;
}

const ShopList* ShopHub::GetShopList() {
    const Config<ShopList>* table = BrenvikConfig::GameConfig().ShopListConfig();
    auto isHis = [group = PlayerGroupSystem::GetShopGroup()](const ShopList& row) { return row.Group == group; };
    return table ? table->Find(isHis) : nullptr;
}

ShopHub::Shops ShopHub::GetShops(List<int> ShopList::* column, bool isMiniShop) {
    const ShopList* list = GetShopList();
    if (!list) return {};
    const List<int>& ids = list->*column;
    Shops shops;
    NewIceBreakSystem::TryAddForShopConfig(shops);
    if (isMiniShop) Stubs::RfmSkillSystem::TryAddForShopConfig(shops);
    Stubs::WeekPackSystem::TryAddForShopConfig(shops);
    Stubs::PiggyBankSystem::TryAddForShopConfig(shops);
    Stubs::LimitPackSystem::TryAddForShopConfig(shops);
    AddRemoveAd(shops);
    AddNormalPack(shops, ids);
    AddAdCoin(shops);
    // `ids` is the same column that AddNormalPack received; the type decides which of its rows
    // land here.
    AddTableConfigShop(ShopTypeEnum::Coin, shops, isMiniShop ? MiniShopCoins(ids) : ids);
    Stubs::ShopGiftReviewSystem::TryAddForShopConfig(shops);
    return shops;
}

const Shop* ShopHub::GetAvailableBuyItemBannerShopPack() {
    const ShopList* list = GetShopList();
    if (!list) return nullptr;
    const Shop* kept = nullptr;
    for (int id : list->Shops) {
        const Shop* row = RowOnSale(id, ShopTypeEnum::Pack);
        // Prices are compared as floats because RecordPurchase stores the last one as a float.
        // Against a double, the very pack he bought last could seem cheaper than itself, as 2.99
        // does, and be left out.
        float price = row ? float(row->GetUsdPriceValue()) : 0;
        // The price of 0 set for a missing or sold out row ends here, too.
        if (price <= 0 || price < UserSegmentationModel::GetLastPayPrice()) continue;
        // If he paid 4.99 last and the list holds 9.99, 4.99, 4.99 and 1.99, the last is too cheap
        // and the third is kept: among equal prices the later one wins.
        if (!kept || price <= float(kept->GetUsdPriceValue())) kept = row;
    }
    return kept;
}

}  // namespace second_game
