/*
 * Keeps the gem sales sent by the server and the player's progress in them. An answer passes
 * through InitConfigs into SaleConfigs, one sale for each pack, while coupon, purchase count and
 * drawn prize live in StorageGlobal under pack and instance. GetStoreSaleType tells whether a sale
 * runs for this player, and OpenSale adds the checks on coupon and purchases that the public
 * queries build on. Changes to the list, the coupon or the count end in Changed, which updates the
 * red point and tells the listeners.
 */
#include "game/store/gem_sales/store_sale_model.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/assets/asset_config_controller.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/events/store_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/rewards.h"
#include "game/live/activity_model.h"
#include "game/live/live_hooks.h"
#include "game/net/api_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/net/messages/shop.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/product_kinds.h"
#include "game/store/product_type.h"
#include "game/store/store_ui_model.h"

namespace store {

RECORD(StoreSaleBuyGetSpinSpinConfig)

constexpr const char* GemSaleLog = "商城打折礼包";

// The position in Names plus one is the enum value, so both must keep the same order: BUY_GET_FREE
// at index 2 becomes 3, BuyGetFree. Unknown text becomes Normal, which counts as no sale.
static StoreSaleGemType GetStoreSaleGemTypeFromStrType(const Text& type) {
    constexpr TextView Names[] = {"HANDSEL_MULTIPLES", "SECOND_DISCOUNT", "BUY_GET_FREE", "BUY_GET_SPIN"};
    for (int i = 0; i < std::ssize(Names); ++i)
        if (type == Names[i]) return StoreSaleGemType(i + 1);
    return StoreSaleGemType::Normal;
}

static bool GemSaleCheckData(const StoreSaleConfigModel& sale) {
    using enum StoreSaleGemType;
    // Holds the number of the first data field that is zero though the kind needs it, or 0 if none
    // is. A BuyGetSpin sale with data 2, 0, 0 gives 2, while HandselMultiples needs just the first
    // field.
    int missing = sale.StoreSaleData1 == 0                                                           ? 1
                  : sale.StoreSaleData2 == 0 && sale.kind != Normal && sale.kind != HandselMultiples ? 2
                  : sale.StoreSaleData3 == 0 && sale.kind == SecondDiscount                          ? 3
                                                                                                     : 0;
    if (missing) DebugUtil::LogError("{0}: 打折类型{1}Data{2}不应该为空", GemSaleLog, NameOf(sale.kind), missing);
    bool lacksWheel = sale.kind == BuyGetSpin && sale.GetSpinConfig().empty();
    if (lacksWheel) DebugUtil::LogError("{0}: the sale {1} has no wheel", GemSaleLog, sale.StoreSaleInsId);
    // A manual end fails the check without an error in the log, as it is a regular state and not
    // bad data.
    return !missing && !lacksWheel && !sale.ManualEnd;
}

// GetOrAdd creates the record on first use, so even a query such as BuyCount may add an empty one.
static StorageStoreSaleItem& SaleRecord(int shopId, const Text& saleInsId) {
    return GetStorage<StorageGlobal>().StoreSaleData.GetOrAdd(shopId).BuyInfo.GetOrAdd(saleInsId);
}

// --- one sale --------------------------------------------------------------------------------------------------------

StorageStoreSaleItem& StoreSaleConfigModel::GetStorageData() const { return SaleRecord(ShopItemId, StoreSaleInsId); }

int StoreSaleConfigModel::BuyCount() const { return GetStorageData().BuyCount; }

// Once the open type and the common condition have both held, the player stays targeted for this
// instance, because the flag is saved. Later changes to the open type no longer shut the player
// out. The flag may be set before the sale starts, as time is checked afterwards.
StoreSaleGemType StoreSaleConfigModel::GetStoreSaleType(bool ignoreEndTime) const {
    if (kind == StoreSaleGemType::Normal) return kind;
    Saved<bool>& isTargeted = GetStorageData().IsIgnoreOpenType;
    if (!isTargeted && ActivityModel::CheckOpenType(OpenType, OpenTypeParam, GemSaleLog) &&
        StoreSaleModel::IsOpenCommonCondition())
        isTargeted = true;
    uint64_t now = APIManager::Instance().GetServerTime();
    // Both ends are exclusive: from 1000 to 2000, the sale runs at 1001 and 1999 but not at 1000
    // or 2000. With ignoreEndTime it still runs at 2000 and later, but the start and ManualEnd
    // keep their effect.
    return isTargeted && StartTime < now && (ignoreEndTime || now < EndTime) && !ManualEnd ? kind
                                                                                           : StoreSaleGemType::Normal;
}

// Parses the JSON on every call, so keep the table when several rows are needed. Unreadable JSON
// gives an empty table, and of two slots with the same Id the later one wins.
SpinTable StoreSaleConfigModel::GetSpinConfig() const {
    List<StoreSaleBuyGetSpinSpinConfig> slots;
    SpinTable table;
    if (!Config.IsEmpty() && ReadJson(Config, slots, {.anyCase = true, .member = "spin"}))
        for (const auto& slot : slots) table[slot.Id] = slot;
    return table;
}

// --- the list --------------------------------------------------------------------------------------------------------

void StoreSaleModel::RequestActivityInfosFromServer() {
    // fetchedTime is set on success alone, so after an error the next call asks again.
    if (CommonUtils::IsLocalConfigValid(fetchedTime)) return;
    CGetShopConfig request;
    request.platform = Platform::Google;
    request.version = ParseInt(AssetConfigController::Instance().VersionCode).value_or(0);
    APIManager::Instance().Send<CGetShopConfig, SGetShopConfig>(
        request,
        [this](const SGetShopConfig& answer) {
            ParseActivityServerData(answer);
            fetchedTime = ToText(Utils::TotalSeconds());
        },
        [](ErrorCode code, const Text& text, const Maybe<SGetShopConfig>&) {
            DebugUtil::Log("获取商城打折礼包数据 error, error code : {0}, string : {1}, message : ", NameOf(code),
                           text);
        });
}

void StoreSaleModel::ParseActivityServerData(const SGetShopConfig& answer) {
    for (const ShopSaleConfig& entry : answer.shopSaleConfigs) {
        const StoreSaleConfigModel* known = SaleConfigs.Find(entry.shopItemId);
        // An entry is replaced when its instance, times or manual end differ. A change to other
        // fields alone, such as the display style, does not reach SaleConfigs. Packs that the
        // answer leaves out keep their stored sale.
        if (!known || known->StoreSaleInsId != entry.shopSaleInsId || known->StartTime != entry.startTime ||
            known->EndTime != entry.endTime || known->ManualEnd != entry.manualEnd)
            InitConfigs(entry);
    }
    Changed();
}

void StoreSaleModel::InitConfigs(const ShopSaleConfig& entry) {
    bool hasStyle = entry.displayStyle == 1 || entry.displayStyle == 2;
    // The values are matched by position to the fields of StoreSaleConfigModel. Swapping two of
    // the same type, such as the times, would still compile.
    StoreSaleConfigModel sale{int(entry.shopItemId),
                              entry.shopSaleInsId,
                              GetStoreSaleGemTypeFromStrType(entry.shopSaleType),
                              entry.shopSaleData1,
                              entry.shopSaleData2,
                              entry.shopSaleData3,
                              StoreSaleGemDisplayStyle(hasStyle ? entry.displayStyle : 0),
                              entry.startTime,
                              entry.endTime,
                              entry.manualEnd,
                              entry.openType,
                              entry.openParam,
                              entry.config};
    // A rejected sale is stored as Normal rather than dropped, so it replaces the pack's earlier
    // sale and can be compared with the next answer.
    if (!GemSaleCheckData(sale)) sale.kind = StoreSaleGemType::Normal;
    SaleConfigs[sale.ShopItemId] = sale;
}

static bool IsPackRow(int shopId) {
    const TableShop* row = StoreUIModel::GetShopConfigById(shopId);
    return row && row->productType == ShopKind::Pack;
}

std::optional<StoreSaleConfigModel> StoreSaleModel::GetGemSaleConfig(int shopId) const {
    if (!IsPackRow(shopId)) return {};
    // A pack without a sale gets a default model that carries its own id.
    return SaleConfigs.Get(shopId, {.ShopItemId = shopId});
}

// --- what is open ----------------------------------------------------------------------------------------------------

bool StoreSaleModel::IsOpenCommonCondition() {
    return !LiveHooks::CanOpenStarterPack() && NewChefModel::Instance().IsDead() &&
           !NewChefModel::Instance().CheckIfCanOpen();
}

const StoreSaleConfigModel* StoreSaleModel::OpenSale(int shopId, StoreSaleGemType kind, bool ignoreEndTime) const {
    using enum StoreSaleGemType;
    const StoreSaleConfigModel* sale = SaleConfigs.Find(shopId);
    // Normal must be refused by name, since GetStoreSaleType also returns Normal for a sale that
    // does not run and the two would match.
    if (!sale || kind == Normal || sale->kind != kind || !IsPackRow(shopId) || !IsOpenCommonCondition() ||
        sale->GetStoreSaleType(ignoreEndTime) != kind)
        return nullptr;
    // The multiple holds for a single purchase and needs no coupon.
    if (kind == HandselMultiples) return sale->BuyCount() < 1 ? sale : nullptr;
    // Number of purchases after which the sale closes. BuyGetFree with 2 and 1 stays open for
    // counts 0 to 2 and closes at 3; SecondDiscount with 3 closes after the third, cheaper
    // purchase.
    int purchases = sale->StoreSaleData1 + (kind == SecondDiscount ? 0 : sale->StoreSaleData2);
    return sale->GetStorageData().IsClaimCard && sale->BuyCount() < purchases ? sale : nullptr;
}

bool StoreSaleModel::SaleIsOpen(int shopId) const {
    const StoreSaleConfigModel* sale = SaleConfigs.Find(shopId);
    return sale && OpenSale(shopId, sale->kind, false);
}

bool StoreSaleModel::IsHandselMultiplesOpen(int shopId, bool ignoreEndTime) const {
    return OpenSale(shopId, StoreSaleGemType::HandselMultiples, ignoreEndTime);
}

bool StoreSaleModel::IsSecondDiscountOpen(int shopId, bool ignoreEndTime) const {
    // Accepts the discounted row as well as the pack, as both lead to the same sale.
    return OpenSale(GetOriginalShopItemId(shopId), StoreSaleGemType::SecondDiscount, ignoreEndTime);
}

bool StoreSaleModel::IsBuyGetFreeOpen(int shopId, bool ignoreEndTime) const {
    return OpenSale(shopId, StoreSaleGemType::BuyGetFree, ignoreEndTime);
}

bool StoreSaleModel::IsBuyGetSpinOpen(int shopId, bool ignoreEndTime) const {
    return OpenSale(shopId, StoreSaleGemType::BuyGetSpin, ignoreEndTime);
}

bool StoreSaleModel::IsSecondDiscountDiscount(int shopId, bool ignoreEndTime) const {
    const StoreSaleConfigModel* sale =
        OpenSale(GetOriginalShopItemId(shopId), StoreSaleGemType::SecondDiscount, ignoreEndTime);
    // With StoreSaleData1 of 3, this holds once 2 purchases are counted, so the third is the
    // cheaper one.
    return sale && sale->StoreSaleData1 == sale->BuyCount() + 1;
}

bool StoreSaleModel::IsBuyGetFreeFree(int shopId, bool ignoreEndTime) const {
    const StoreSaleConfigModel* sale = OpenSale(shopId, StoreSaleGemType::BuyGetFree, ignoreEndTime);
    // OpenSale already sets the upper limit. With 2 paid and 1 free, a count of 2 is free, and at
    // 3 there is no sale to return.
    return sale && sale->BuyCount() >= sale->StoreSaleData1;
}

bool StoreSaleModel::IsBuyGetSpinSpin(int shopId, bool ignoreEndTime) const {
    const StoreSaleConfigModel* sale = OpenSale(shopId, StoreSaleGemType::BuyGetSpin, ignoreEndTime);
    return sale && sale->BuyCount() >= sale->StoreSaleData1;
}

int StoreSaleModel::GetOriginalShopItemId(int shopId) const {
    if (IsPackRow(shopId)) return shopId;
    // The end time is ignored here, so a discounted row still leads to its pack after the sale has
    // run out.
    for (const auto& [packId, sale] : SaleConfigs)
        if (sale.StoreSaleData3 == shopId && sale.GetStoreSaleType(true) == StoreSaleGemType::SecondDiscount)
            return packId;
    DebugUtil::Log("补单商品{0}没有找到原始商品", shopId);
    return 0;
}

int StoreSaleModel::RowToBuy(int shopId) const {
    // Falls back to the pack when the shop table lacks the discounted row. The id passed in should
    // be the pack's, as SaleConfigs is looked up by it.
    bool isCheaper =
        IsSecondDiscountDiscount(shopId) && StoreUIModel::GetShopConfigById(SaleConfigs.at(shopId).StoreSaleData3);
    return isCheaper ? SaleConfigs.at(shopId).StoreSaleData3 : shopId;
}

// --- taking part -----------------------------------------------------------------------------------------------------

void StoreSaleModel::SaveClaimCard(int shopId) {
    const StoreSaleConfigModel* sale = SaleConfigs.Find(shopId);
    // Tests the configured kind, not whether the sale runs, so a claim is also saved outside its
    // time window.
    if (!sale || sale->kind == StoreSaleGemType::Normal) return;
    sale->GetStorageData().IsClaimCard = true;
    Changed();
}

void StoreSaleModel::AddBuyCount(int shopId, const Text& saleInsId) {
    Saved<int>& count = SaleRecord(shopId, saleInsId).BuyCount;
    count = count + 1;
    Changed();
}

void StoreSaleModel::ClaimFreePack(int shopId) {
    // Changed still runs when nothing is due, so listeners can redraw from the current state.
    if (!IsBuyGetFreeFree(shopId)) return Changed();
    // A due free pack proves that the sale and the shop row exist, which makes the lookup and the
    // dereference below valid. The count goes up before the grant, so code that runs during the
    // grant sees this pack as used.
    AddBuyCount(shopId, SaleConfigs.at(shopId).StoreSaleInsId);
    StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(shopId), "0");
}

void StoreSaleModel::Debug_Rechargeuccess(int shopId) {
    const TableShop* row = StoreUIModel::GetShopConfigById(shopId);
    const ProductKindEntry* kind = row ? ProductKinds::Instance().Find(row->productType) : nullptr;
    // A row whose product kind is not registered grants nothing; the note is optional.
    if (kind) StoreUIModel::Instance().GetIPAReward(*row, "debug", kind->note ? kind->note(*row) : "");
}

int StoreSaleModel::GetBuyGetSpinSpinRewardIndex(const StoreSaleConfigModel& sale) {
    Saved<int>& drawn = sale.GetStorageData().SpinRewardId;
    SpinTable wheel = sale.GetSpinConfig();
    // Ids start at 1, so the 0 left by AddSpinReward means that nothing is drawn. A saved id that
    // the wheel no longer has is drawn anew. Otherwise the same prize comes back, and reopening
    // the wheel or restarting the game cannot change it.
    if (wheel.contains(drawn)) return drawn;
    Map<int, int> weights;
    for (const auto& [id, slot] : wheel) weights[id] = slot.Weight;
    drawn = Utils::RandomByWeight(weights);
    StorageManager::Instance().SaveToLocal();  // before it is seen
    return drawn;
}

void StoreSaleModel::AddSpinReward(const StoreSaleConfigModel& sale) {
    // Takes the saved draw, the same one that GetBuyGetSpinSpinRewardIndex gave for the wheel. It
    // has to be read before the reset below, or another prize would be drawn.
    StoreSaleBuyGetSpinSpinConfig prize = sale.GetSpinConfig().at(GetBuyGetSpinSpinRewardIndex(sale));
    CommonUtils::AddReward(ResourceId(prize.Type), prize.Value,
                           {ItemChangeReason::ShopSaleSpin, "Spin_" + ToText(sale.ShopItemId), ToText(prize.Id)}, true);
    sale.GetStorageData().SpinRewardId = 0;
}

void StoreSaleModel::Changed() {
    // The red point is set before the event goes out, so listeners find it up to date.
    SetRedPoint();
    EventDispatcher::Instance().DispatchEvent(StoreSaleUpdateEvent());
}

}  // namespace store
