/*
 * Holds the sales the server has sent and decides which may be shown and bought.
 * RequestActivityInfosFromServer fetches them, ParseActivityServerData numbers them and replaces
 * the list when something has changed, and an event then tells the buttons. CheckIfCanOpen
 * combines the dates, the downloaded resources, the purchase count and the opening condition, the
 * last two remembered in the save under the sale's id. Buying sends the rewards along with the
 * payment, and PurchasedSuccessfully reads them back, counts the purchase and returns what is to
 * be granted.
 */
#include "game/store/special_offers/sale_model.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/package/zup_res.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/events/store_events.h"
#include "game/core/settings/atlas_config_controller.h"
#include "game/core/utils/utils.h"
#include "game/live/activity_model.h"
#include "game/net/api_manager.h"
#include "game/net/messages/bundle_activity.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/special_offers/offer_windows.h"
#include "game/store/store_ui_model.h"

namespace store {

// Kept with the payment, since the bundle may be over when that is delivered.
struct SaleOrder {
    Text saleId;
    List<int> ids, counts;
};
RECORD(SaleOrder)

// --- the list --------------------------------------------------------------------------------------------------------

void SaleModel::RequestActivityInfosFromServer() {
    if (CommonUtils::IsLocalConfigValid(fetchedTime)) return;
    CGetNewResBundles request;
    request.platform = Platform::Google;
    request.version = ParseInt(AssetConfigController::Instance().VersionCode).value_or(0);
    APIManager::Instance().Send<CGetNewResBundles, SGetNewResBundles>(
        request,
        [this](const SGetNewResBundles& answer) {
            ParseActivityServerData(answer);
            // Set on success alone, so a failed request leaves the way open for the next call to
            // ask again.
            fetchedTime = ToText(Utils::TotalSeconds());
        },
        [](ErrorCode code, const Text& text, const Maybe<SGetNewResBundles>&) {
            DebugUtil::Log("特卖礼包 获取数据 error, error code : {0}, string : {1}, message : ", NameOf(code), text);
        });
}

void SaleModel::ParseActivityServerData(const SGetNewResBundles& answer) {
    List<Text> listed;
    Map<Text, int> counts;  // by bundle
    bool hasChanged = false;
    for (const BundleResActivity& entry : answer.bundleActivities) {
        for (SaleConfig& sale : SaleConfigManager::InitServerConfigs(entry)) {
            // Bundle b7 with two sales gives b7_0 and b7_1. The purchase count is saved under this
            // id, so it belongs to a place in the chain and not to a shop row.
            sale.ActivityBundleId = Format("{0}_{1}", entry.bundleId, counts[entry.bundleId]++);
            listed.push_back(sale.ActivityBundleId);
            // Just the sales listed now count as known. After ResetUserGroup has emptied the list,
            // each sale is therefore taken over anew, even with the same dates.
            const SaleConfig* known =
                ActivityBundleIdList.Contains(listed.back()) ? SaleConfigs.Find(listed.back()) : nullptr;
            if (known && known->StartTime == sale.StartTime && known->EndTime == sale.EndTime &&
                known->ManualEnd == sale.ManualEnd)
                continue;
            hasChanged = true;
            if (!entry.resourcePath.empty()) Track(entry.bundleId, &entry.resourcePath);
            SaleConfigs[listed.back()] = sale;
        }
    }
    // An answer without a usable sale leaves the old list standing. Comparing the lists also
    // catches a sale that was dropped or moved while the rest stayed the same.
    if (!listed.empty() && (hasChanged || listed != ActivityBundleIdList)) {
        ActivityBundleIdList = listed;
        EventDispatcher::Instance().DispatchEvent(SaleUpdateEvent());
    }
    CheckActivityResState();
}

// Clearing the time lets the next request through. SaleConfigs is kept, so a payment under way can
// still be matched to its sale.
void SaleModel::ResetUserGroup() {
    fetchedTime = {};
    ActivityBundleIdList.clear();
}

const SaleConfig* SaleModel::GetConfig(const Text& saleId) const {
    const SaleConfig* sale = SaleConfigs.Find(saleId);
    if (!sale) DebugUtil::LogError("特卖礼包 获取配置错误, activityBundleId id :{0}", saleId);
    return sale;
}

// Takes the folder below root: SpriteAtlas/Activities/SpringAtlas/Hd gives Spring, and
// Prefabs/UI/Activities/Spring/SpecialOffer1 gives Spring too, so the tag is added once. The 5 is
// the length of Atlas.
static void AddActivityTag(TextView path, TextView root, List<Text>& tags) {
    if (!path.starts_with(root)) return;
    TextView folder = path.substr(root.size());
    folder = folder.substr(0, folder.find('/'));
    if (root.starts_with("SpriteAtlas") && folder.ends_with("Atlas")) folder.remove_suffix(5);
    if (Text tag = ZupRes::ActivityTag(folder); !folder.empty() && !tags.Contains(tag)) tags.push_back(tag);
}

List<Text> SaleModel::ZupTagsOf(const Text& serverBundleId) const {
    List<Text> tags;
    for (const auto& [id, sale] : SaleConfigs) {
        if (sale.ServerActivityBundleId != serverBundleId) continue;
        tags.MakePresent();
        if (const AtlasPathNode* atlas = AtlasConfigController::Instance().GetAtlasPath(sale.look.Atlas))
            AddActivityTag(atlas->HdPath, "SpriteAtlas/Activities/", tags);
        AddActivityTag(sale.look.ShowUI, "Prefabs/UI/Activities/", tags);
        break;
    }
    return tags;
}

List<Text> SaleModel::ZupIds() const {
    List<Text> ids;
    for (const auto& [id, sale] : SaleConfigs)
        if (!ids.Contains(sale.ServerActivityBundleId)) ids.push_back(sale.ServerActivityBundleId);
    return ids;
}

// --- what is on offer ------------------------------------------------------------------------------------------------

StorageCookSale& SaleModel::GetStorageCookSaleData(const Text& saleId) {
    return GetStorage<StorageGlobal>().SaleData.GetOrAdd(saleId);
}

bool SaleModel::IsActivityOpened(const Text& saleId) {
    const SaleConfig* sale = GetConfig(saleId);
    uint64_t now = APIManager::Instance().GetServerTime();
    // Both ends are excluded: from 100 to 200, the sale runs at 101 to 199.
    return sale && sale->StartTime < now && now < sale->EndTime && !sale->ManualEnd &&
           IsActivityResourcesDownloaded(sale->ServerActivityBundleId);
}

bool SaleModel::IsSaleAvailable(const SaleConfig& sale) {
    return GetStorageCookSaleData(sale.ActivityBundleId).BuyCount < sale.GetMaxSellCount();
}

bool SaleModel::CheckIfCanOpen(const Text& saleId, bool isAuto) {
    if (!IsActivityOpened(saleId)) return false;
    StorageCookSale& record = GetStorageCookSaleData(saleId);
    if (isAuto && record.LastPopTime > 0 && CommonUtils::IsToday(record.LastPopTime)) return false;
    const SaleConfig& sale = SaleConfigs.at(saleId);
    if (!IsSaleAvailable(sale)) return false;
    // The condition needs to hold once. The flag is then saved, so a sale that has come up stays
    // even if the condition stops holding. It is tested last so that a sale outside its dates or
    // sold out can't set it.
    if (!record.IsIgnoreOpenType &&
        (sale.row.OpenType.empty() ||
         ActivityModel::CheckOpenType(sale.row.OpenType, sale.row.OpenTypeParam, "特卖礼包")))
        record.IsIgnoreOpenType = true;
    return record.IsIgnoreOpenType;
}

int64_t SaleModel::GetActivityLeftTime(const Text& saleId) const {
    const SaleConfig* sale = GetConfig(saleId);
    // The times are unsigned, so past the end the difference wraps round; the cast turns it
    // negative and max makes it 0. An end of 100 at 130 gives -30, then 0.
    return sale ? std::max<int64_t>(int64_t(sale->EndTime - APIManager::Instance().GetServerTime()), 0) : 0;
}

Text SaleModel::GetActivityLeftTimeString(const Text& saleId) const {
    return CommonUtils::FormatLongToTimeStr(GetActivityLeftTime(saleId), false);
}

Text SaleModel::GetCurrentPrice(const SaleConfig& sale) {
    const StoreProduct* product = StoreUIModel::Instance().GetProductInfo(sale.row.ShopItemId);
    return product && product->texts ? product->texts->price : sale.row.CurPrice;
}

// A pair is two sales of one bundle; a last one that is left over is never offered.
void SaleModel::OpenSaleSpecialOfferUI(Function<void()> next) {
    const List<Text>& ids = ActivityBundleIdList;
    for (int i = 0; i < ids.size();) {
        List<SaleConfig> shown{SaleConfigs.at(ids[i++])};
        if (shown[0].look.ItemCount == 2) {
            if (i == ids.size() || SaleConfigs.at(ids[i]).ServerActivityBundleId != shown[0].ServerActivityBundleId)
                continue;
            shown.push_back(SaleConfigs.at(ids[i++]));
        }
        // One sale that can open is enough for a pair; a cell whose sale is sold out then shows
        // its bought button.
        if (std::ranges::any_of(shown, [&](const SaleConfig& sale) { return CheckIfCanOpen(sale.ActivityBundleId); }))
            return SaleSpecialOfferBaseController::Open({shown, next});
    }
}

// --- buying ----------------------------------------------------------------------------------------------------------

void SaleModel::Purchase(const SaleConfig& sale) {
    StoreUIModel::Instance().Purchase(
        sale.row.ShopItemId, {MonetizationIAPEventPlacement::PlacementSaleSegmentation, sale.ServerActivityBundleId},
        RewardSource::Other,
        ToJson(SaleOrder{sale.ActivityBundleId, sale.row.RewardItemList, sale.row.RewardItemCountList}));
}

const SaleConfig* SaleModel::GetSaleConfigByShopConfigId(int shopId) const {
    // The listed sales come first, so a running one wins over an older one that used the same shop
    // row.
    for (const List<Text>& ids : {ActivityBundleIdList, SaleConfigs.Keys()})
        for (const Text& id : ids)
            if (SaleConfigs.at(id).row.ShopItemId == shopId) return &SaleConfigs.at(id);
    return nullptr;
}

std::optional<RewardSet> SaleModel::PurchasedSuccessfully(const Sale& sale) {
    SaleOrder order;
    // A payment whose note can't be read falls back on the sale with its shop row. If there is
    // none, nothing is counted and no rewards are returned.
    if (!ReadJson(sale.note, order)) {
        const SaleConfig* offered = GetSaleConfigByShopConfigId(sale.row.id);
        if (!offered) return std::nullopt;
        order = {offered->ActivityBundleId, offered->row.RewardItemList, offered->row.RewardItemCountList};
    }
    RewardSet rewards;
    for (int i = 0; i < order.ids.size(); ++i) rewards[ResourceId(order.ids[i])] += order.counts[i];
    SavedNow<int>& bought = GetStorageCookSaleData(order.saleId).BuyCount;
    // Counted before the events go out, since the home button's listener asks CheckIfCanOpen and
    // must find the new count.
    bought = bought + 1;
    ReportOffer(order.saleId, OpsEventAction::PopPurchaseSuccess);
    EventDispatcher::Instance().DispatchEvent(EventEnum::SALE_WINDOW_DESTROY);
    EventDispatcher::Instance().DispatchEvent(SaleUpdateEvent());
    return rewards;
}

ProductKindEntry SaleModel::Product() {
    return {
        .grant = [](const Sale& sale) { return Instance().PurchasedSuccessfully(sale); },
        .show = [](const Sale& sale, const RewardSet& rewards) { SaleRewardController::Open(rewards, sale.source); }};
}

}  // namespace store
