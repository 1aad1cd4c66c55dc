/*
 * Looks up the rows of the ads' config for the current player, beginning with his Common row. Its
 * columns then name rows of the other tables, either one by its id (AdRowNamedBy) or a whole group
 * (AdRowsNamedBy). Most getters ask for the Common row even when they don't read a column of it,
 * so that a player without one gets nothing. Some write to the save as well: a bonus paid in turn
 * stores its place, and the flash sales and ice-break packs store the group of their series.
 */
#include "game/merge/ads/ad_config_handle.h"

#include "engine/base/strings.h"
#include "game/config/hub/ad_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/cooling_time_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace merge {

constexpr int IosPlatformCode = 0;
// A bonus with another format than these pays all its entries at once, see GetBonus.
enum BonusFormat { InTurn = 1, ByWeight, InTurnThenByWeight };

template <class Row>
static List<Row> AdTable() {
    return AdConfigManager::Instance().GetConfig<Row>();
}

// Where several rows match, the first in the table's order wins. The value's type is taken from
// the column alone, so that a literal or a related type converts to it.
template <class Row, class Value>
static std::optional<Row> FirstWith(const List<Row>& rows, Value Row::* column, std::type_identity_t<Value> value) {
    for (const Row& row : rows)
        if (row.*column == value) return row;
    return std::nullopt;
}

template <class Row>
static std::optional<Row> AdRowById(int id) {
    return FirstWith(AdTable<Row>(), &Row::Id, id);
}

// The column of the Common row holds an id in Row's own table.
template <class Row>
static std::optional<Row> AdRowNamedBy(int Ad::Common::* column) {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    return common ? AdRowById<Row>(*common.*column) : std::nullopt;
}

template <class Row>
static List<Row> AdRowsOfGroup(int group) {
    List<Row> rows = AdTable<Row>();
    rows.RemoveIf([&](const Row& row) { return row.RvGroup != group; });
    return rows;
}

// Those of the group that is `kept`, if it has any; else those that the Common row names.
template <class Row>
static List<Row> AdRowsNamedBy(int Ad::Common::* column, int kept = 0) {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    if (!common) return {};
    // A kept group of 0 means that none has been chosen yet.
    List<Row> rows = kept != 0 ? AdRowsOfGroup<Row>(kept) : List<Row>();
    return rows.empty() ? AdRowsOfGroup<Row>(*common.*column) : rows;
}

// Stores the group whose rows it found. If group 5 is kept but has no rows left, and Common names
// 7, the rows of 7 come back and 7 is kept; should Common name 8 later, 7 still holds. An empty
// result leaves the kept group as it was.
template <class Row>
static List<Row> AdSeries(int Ad::Common::* column, Saved<int>& kept) {
    List<Row> rows = AdRowsNamedBy<Row>(column, kept);
    if (!rows.empty()) kept = rows.front().RvGroup;
    return rows;
}

// --- the player's rows -----------------------------------------------------------------------------------------------

// The server has picked his group's rows already.
template <class Row>
static List<Row> OfUserGroup() {
    List<Row> rows = AdTable<Row>();
    if (!AdConfigManager::Instance().IsRemote)
        rows.RemoveIf([](const Row& row) { return !row.UserGroup.Contains(KD4::UserGroupManager::UserGroup()); });
    return rows;
}

// Doesn't look at the user group: callers take their rows from OfUserGroup, which has sorted that
// out.
template <class Row>
static bool HoldsFor(const Row& row, int subUserGroup) {
    return row.SubUserGroup.Contains(subUserGroup) && row.PlatformGroup.Contains(AdConfigHandle::GetPlatformGroup());
}

// A single bound is an upper limit that is itself included; of two, the lower is included and the
// upper is not. So {5} fits a payment of 5, while {0, 5} fits 0 and 4.99 but not 5. A negative
// upper bound is no limit, and a row without bounds fits nobody.
static bool FitsPayment(const List<int>& bounds, float paid) {
    if (bounds.empty()) return false;
    if (bounds.size() == 1) return bounds[0] < 0 || paid <= float(bounds[0]);
    return float(bounds[0]) <= paid && (bounds[1] < 0 || paid < float(bounds[1]));
}

int AdConfigHandle::GetPlatformGroup() {
    const StorageCommon& player = GetStorage<StorageCommon>();
    // The comparison adds 1 outside the US: on iOS "us" gives 11 and "DE" gives 12. An empty
    // country counts as outside.
    return (player.Platform == IosPlatformCode ? 11 : 21) + (ToUpper(*player.Country) != "US");
}

std::optional<Ad::Common> AdConfigHandle::GetCommon(int subUserGroup) {
    // Where the payment ranges of two rows overlap, the earlier row wins, so the table's order
    // matters.
    for (const Ad::Common& row : OfUserGroup<Ad::Common>())
        if (HoldsFor(row, subUserGroup) && FitsPayment(row.MaxpayGroup, MergeHome().PayMaxAmount)) return row;
    return std::nullopt;
}

std::optional<Ad::Common> AdConfigHandle::GetCommon() { return GetCommon(KD4::UserGroupManager::SubUserGroup()); }

int AdConfigHandle::CommonValue(int Ad::Common::* column, int fallback) {
    std::optional<Ad::Common> common = GetCommon();
    return common ? *common.*column : fallback;
}

std::optional<Ad::RVAd> AdConfigHandle::GetRvAd(int subUserGroup, const Text& placeId) {
    List<Ad::RVAd> rows = OfUserGroup<Ad::RVAd>();
    for (const Ad::RVAd& row : rows)
        if (row.PlaceId == placeId && HoldsFor(row, subUserGroup)) return row;
    if (!rows.empty()) DebugUtil::LogError("GetRvAd  Failed  subUserGroup={0} placeId= {1}", subUserGroup, placeId);
    return std::nullopt;
}

std::optional<Ad::InterstitialAd> AdConfigHandle::GetInterstitialAd(int subUserGroup, const Text& placeId) {
    for (const Ad::InterstitialAd& row : OfUserGroup<Ad::InterstitialAd>())
        if (row.PlaceId == placeId && HoldsFor(row, subUserGroup)) return row;
    return std::nullopt;
}

// --- what a video pays -----------------------------------------------------------------------------------------------

static List<ResData> BonusEntry(const Ad::Bonus& bonus, int index) {
    // The shorter of the two columns sets the range: a reward without a number beside it pays
    // nothing.
    if (index < 0 || index >= std::min(bonus.Rewardid.size(), bonus.Num.size())) return {};
    return {ResData{bonus.Rewardid[index], bonus.Num[index]}};
}

static List<ResData> BonusByWeight(const Ad::Bonus& bonus) {
    return BonusEntry(bonus, KD4::CommonUtils::RandomIndexByWeight(bonus.Weight));
}

// The save holds the place of the entry given last, under the bonus's id. With three rewards, the
// first call of a day gives entry 0, and calls that move on then give 1 and 2. After that InTurn
// goes back to 0, while InTurnThenByWeight draws by weight. Without `movesOn` the entry at the
// saved place is given again.
static List<ResData> BonusInTurn(const Ad::Bonus& bonus, bool movesOn) {
    constexpr auto daily = CoolingTimeManager::CDType::OtherDay;
    Text key = Format("ADRewardKey_{0}", bonus.Id);
    SavedMap<Text, int>& places = MergeHome().AdData.AdRewardIndex;
    int index = CoolingTimeManager::IsCooling(daily, key) ? places.Get(key) + movesOn : 0;
    // Has to come before the index is put back to 0 below, or the draw by weight would never be
    // reached. It leaves the saved place at the last entry, so later calls of that day draw by
    // weight too.
    if (index >= bonus.Rewardid.size() && movesOn && bonus.RewardFormat == InTurnThenByWeight)
        return BonusByWeight(bonus);
    // Also catches a saved place beyond the end of a bonus that has fewer rewards in the present
    // config.
    if (index < 0 || index >= bonus.Rewardid.size()) index = 0;
    places.Set(key, index);
    CoolingTimeManager::UpdateCoolTime(daily, key, ::CommonUtils::GetTimeStamp(), 0);
    return BonusEntry(bonus, index);
}

List<ResData> AdConfigHandle::GetBonus(const Text& placeId, bool isUpdateIndex) {
    std::optional<Ad::RVAd> row = GetRvAd(KD4::UserGroupManager::SubUserGroup(), placeId);
    return row ? GetBonus(row->Bonus, isUpdateIndex) : List<ResData>();
}

List<ResData> AdConfigHandle::GetBonus(int id, bool isUpdateIndex) {
    // The Common row isn't read here, but without one no bonus is paid.
    std::optional<Ad::Bonus> bonus = GetCommon() ? AdRowById<Ad::Bonus>(id) : std::nullopt;
    if (!bonus) return {};
    if (bonus->RewardFormat == InTurn || bonus->RewardFormat == InTurnThenByWeight)
        return BonusInTurn(*bonus, isUpdateIndex);
    if (bonus->RewardFormat == ByWeight) return BonusByWeight(*bonus);
    List<ResData> all;
    for (int i = 0; i < bonus->Rewardid.size(); ++i)
        for (ResData entry : BonusEntry(*bonus, i)) all.push_back(entry);
    return all;
}

// --- the other tables ------------------------------------------------------------------------------------------------

std::optional<Ad::Difficulty> AdConfigHandle::GetDifficulty() {
    return AdRowNamedBy<Ad::Difficulty>(&Ad::Common::Difficulty);
}
std::optional<Ad::Production> AdConfigHandle::GetProduction() {
    return AdRowNamedBy<Ad::Production>(&Ad::Common::Production);
}
std::optional<Ad::ConsumeExtend> AdConfigHandle::GetConsumeExtendID(int id) {
    return GetCommon() ? AdRowById<Ad::ConsumeExtend>(id) : std::nullopt;
}
std::optional<Ad::RVshopList> AdConfigHandle::GetRvShop() {
    return AdRowNamedBy<Ad::RVshopList>(&Ad::Common::RvshopList);
}
std::optional<Ad::RVshopList> AdConfigHandle::GetRvShop(int shopId) {
    return GetCommon() ? AdRowById<Ad::RVshopList>(shopId) : std::nullopt;
}
List<Ad::MysteryGift> AdConfigHandle::GetMysteryGifts() {
    return AdRowsNamedBy<Ad::MysteryGift>(&Ad::Common::MysteryGift);
}
List<Ad::DailyShop> AdConfigHandle::GetDailyShops() { return AdRowsNamedBy<Ad::DailyShop>(&Ad::Common::DilayShop); }
List<Ad::DailyTask> AdConfigHandle::GetDailyTask() { return AdRowsNamedBy<Ad::DailyTask>(&Ad::Common::DailyTask); }
List<Ad::FlashSaleBox> AdConfigHandle::GetFlashSaleBoxs() {
    return AdRowsNamedBy<Ad::FlashSaleBox>(&Ad::Common::FlashSaleBox);
}
List<Ad::TaskResource> AdConfigHandle::GetTaskResources() {
    return GetCommon() ? AdTable<Ad::TaskResource>() : List<Ad::TaskResource>();
}
List<Ad::TablePack> AdConfigHandle::GetPacks() { return AdRowsNamedBy<Ad::TablePack>(&Ad::Common::PackData); }
std::optional<Ad::TablePack> AdConfigHandle::GetTablePackByShopID(int shopID) {
    return FirstWith(GetPacks(), &Ad::TablePack::ShopItem, shopID);
}

// Group 0 goes straight to the group that the Common row names.
List<Ad::FlashSale> AdConfigHandle::GetFlashSales(int flashSaleGroup) {
    return AdRowsNamedBy<Ad::FlashSale>(&Ad::Common::FlashSale, flashSaleGroup);
}
// Searches only the series that is kept, so an id from another group isn't found. Even this lookup
// may store a new CurConfigGroup.
std::optional<Ad::FlashSale> AdConfigHandle::GetFlashSaleByID(int id) {
    return FirstWith(AdSeries<Ad::FlashSale>(&Ad::Common::FlashSale, MergeHome().FlashSale.CurConfigGroup),
                     &Ad::FlashSale::Id, id);
}
List<Ad::TablePack> AdConfigHandle::GetIceBreakPacks() {
    return AdSeries<Ad::TablePack>(&Ad::Common::PackData, MergeHome().IceBreakPackData.CurConfigGroup);
}
std::optional<Ad::TablePack> AdConfigHandle::GetIceBreakPackByShopID(int shopID) {
    return FirstWith(GetIceBreakPacks(), &Ad::TablePack::ShopItem, shopID);
}

std::optional<Ad::Global> AdConfigHandle::GetGlobal() {
    List<Ad::Global> rows = AdTable<Ad::Global>();
    // Only the first row of the table counts.
    return rows.empty() ? std::nullopt : std::optional(rows.front());
}
std::optional<Ad::RVshopResource> AdConfigHandle::GetRVshopResource(int id) {
    return AdRowById<Ad::RVshopResource>(id);
}
std::optional<Ad::BuyResource> AdConfigHandle::GetBuyResource(int id) { return AdRowById<Ad::BuyResource>(id); }
List<Ad::BlendResource> AdConfigHandle::GetBlendResources() { return AdTable<Ad::BlendResource>(); }
std::optional<Ad::GiftBagLinkList> AdConfigHandle::GetGiftBagList(int id) { return AdRowById<Ad::GiftBagLinkList>(id); }

List<Ad::GiftBagLinkResource> AdConfigHandle::GetGiftBagLinkDatas(int id) {
    List<Ad::GiftBagLinkResource> gifts;
    // Keeps the order of ListData and passes over ids without a row, so the result may be shorter
    // than the list.
    if (std::optional<Ad::GiftBagLinkList> list = GetGiftBagList(id))
        for (int giftId : list->ListData)
            if (auto gift = AdRowById<Ad::GiftBagLinkResource>(giftId)) gifts.push_back(*gift);
    return gifts;
}

}  // namespace merge
