/*
 * Turns the columns of a shop row into what a screen shows and a purchase grants. Names and flags
 * go through the term table, prices through the store with the row's own dollars handed along, and
 * contents are paired from two parallel lists. Nothing is cached, so a result follows the tables
 * as they stand.
 */
#include "game/second_game/config/game_rows.h"

#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/brenvik_iap.h"

namespace second_game {

RECORD(Brenvik::Global)
RECORD(Brenvik::Item)
RECORD(Brenvik::Avatar)
RECORD(Brenvik::Shop)
RECORD(ItemBuyRow)
RECORD(ProductIdMappingRow)
RECORD(ItemPack)
RECORD(SevenSignBase)
RECORD(ThemeRestaurant)
RECORD(ShopList)
RECORD(RobotName)
RECORD(MainButtonControl)
RECORD(NewIceBreak)

List<ItemAmount> PairUp(const List<int>& ids, const List<int>& counts) {
    List<ItemAmount> pairs;
    // Stops at the shorter list: ids 11 and 100 with the single count 5 give just (11, 5).
    for (int i = 0; i < std::min(ids.size(), counts.size()); ++i) pairs.push_back({ids[i], counts[i]});
    return pairs;
}

namespace Brenvik {

Text Shop::GetName() const { return BrenvikText::Localize(Name); }
Text Shop::GetDescription() const { return BrenvikText::Localize(Desc); }

Text Shop::GetMarketText() const {
    const Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    // Market counts from 1 and the list from 0, so 1 reads entry 0. Without a global row, or out
    // of range, term 0 is asked for.
    bool hasFlag = global && Market >= 1 && Market <= global->ShopMarketText.size();
    return BrenvikText::Localize(hasFlag ? global->ShopMarketText[Market - 1] : 0);
}

Text Shop::GetLocalizedPrice() const {
    return Price.IsEmpty() ? "" : BrenvikIap::GetLocalizedPrice(Product_id, "$" + Price);
}

double Shop::GetLocalizedPriceValue() const {
    return Price.IsEmpty() ? 0 : BrenvikIap::GetLocalizedPriceValue(Product_id, GetUsdPriceValue());
}

double Shop::GetUsdPriceValue() const { return ParseDouble(Price, Parsing::Tolerant).value_or(0); }

List<ItemAmount> Shop::GetRewards() const {
    using enum ShopTypeEnum;
    constexpr ShopTypeEnum Plain[] = {Coin,   Pack,      NoAdPack, ReviveGift, AccumulatedGiftPack, GoldenPass, IceGift,
                                      AdCoin, PiggyBank, WeekPack, Mapping,    MergeWeekPack,       RFMSkill};
    // Another kind gives an empty list even if its row names items.
    return std::ranges::count(Plain, GetShopType()) ? PairUp(ItemId, ItemCnt) : List<ItemAmount>();
}

}  // namespace Brenvik

}  // namespace second_game
