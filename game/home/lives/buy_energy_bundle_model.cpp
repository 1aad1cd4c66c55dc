/*
 * Decides whether the bundle of lives is on offer, sells it and hands out what was bought.
 * GetOpenState comes first: it reads the config, checks the conditions and starts a new day's
 * count. ReportShown, Buy and PopRewardUIWindow then use the config without testing it, so they
 * may be called only when there is one. The day's purchases are counted in StorageCook, which ties
 * PopRewardUIWindow to the next GetOpenState.
 */
#include "game/home/lives/buy_energy_bundle_model.h"

#include "game/config/config_document.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/framework/rewards.h"
#include "game/home/lives/buy_energy_controller.h"
#include "game/live/activity_model.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_utils.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace home {

namespace {

constexpr const char* BundleLogTitle = "BuyEnergyBundle: ";
constexpr auto BundlePlacement = MonetizationIAPEventPlacement::PlacementInfinityEnergyBundle;

// Returns false so that a check can log its reason and close the offer in one expression.
bool BundleIsClosedSince(TextView reason) {
    DebugUtil::Log("{0}{1}", BundleLogTitle, reason);
    return false;
}

}  // namespace

// Another bundle's table is changed from afar under the same key, so a remote row must show that it is this one.
const BuyEnergyBundleConfig* BuyEnergyBundleModel::GetConfig() {
    // Once read, the row is never replaced, so the pointers handed out stay good as long as the
    // model. After a failed read the next call tries again.
    if (config) return &*config;
    ReadConfig("Configs/Cooking/CommonConfig/buyenergybundle", "config", [&](const ConfigDocument& document) {
        auto row = document.FirstRow<BuyEnergyBundleConfig>("config");
        // Thrown before config is assigned, so another bundle's row is never kept. A row that is
        // not remote skips the test.
        if (document.IsRemote() && row.MaxBuyCount < 1) throw Error("This is no bundle of lives");
        config = row;
    });
    if (!config) DebugUtil::LogError("Load buy_energy_bundle config error!");
    return config ? &*config : nullptr;
}

bool BuyEnergyBundleModel::GetOpenState() {
    const BuyEnergyBundleConfig* row = GetConfig();
    // The missing row is tested first, as the rest reads through it. An empty OpenType means no
    // activity condition at all.
    if (!row ||
        (!row->OpenType.empty() && !ActivityModel::CheckOpenType(row->OpenType, row->OpenTypeParam, BundleLogTitle)))
        return false;
    if (row->IsOpen == 0) return BundleIsClosedSince("IsOpen,不开放");
    StorageCook& record = GetStorage<StorageCook>();
    // Nothing resets the count at midnight; it happens here, at the first look on a new day, so
    // this getter also writes to the save.
    if (!CommonUtils::IsToday(record.BuyEnergyBundleBuyTime)) record.BuyEnergyBundleBuyCount = 0;
    // With a MaxBuyCount of 3, a count of 2 still sells and a count of 3 closes the offer until
    // tomorrow.
    return record.BuyEnergyBundleBuyCount < row->MaxBuyCount || BundleIsClosedSince("超过最大购买次数,不开放");
}

void BuyEnergyBundleModel::ReportShown() {
    if (const TableShop* row = StoreUIModel::GetShopConfigById(GetConfig()->ShopItemId))
        StoreUIModel::SendMonetizationDisplayBI(BundlePlacement, *row);
}

void BuyEnergyBundleModel::Buy() {
    // Only starts the purchase. Nothing is granted or counted here; that is left to
    // PopRewardUIWindow.
    StoreUIModel::Instance().Purchase(GetConfig()->ShopItemId,
                                      {BundlePlacement, ToText(ClientMgr::Instance().MainMaxLevel())});
}

void BuyEnergyBundleModel::PopRewardUIWindow() {
    // Pairs the two lists by position, so they must be kept in step.
    auto rewards =
        CommonUtils::RewardDoubleListToDictionary(GetConfig()->RewardItemList, GetConfig()->RewardItemCountList);
    for (auto [id, count] : rewards) CommonUtils::AddReward(id, count, {ItemChangeReason::Iap}, true);
    StorageCook& record = GetStorage<StorageCook>();
    record.BuyEnergyBundleBuyCount = record.BuyEnergyBundleBuyCount + 1;
    // The time is what makes the count hold: without it the next GetOpenState would take the
    // purchase for an old one and reset it.
    record.BuyEnergyBundleBuyTime = Utils::TotalMilliseconds();
    // The lives window goes first, so that the rewards do not open over an offer that may just
    // have run out.
    BuyEnergyController::Close();
    CommonGetRewardController::Open(rewards);
}

}  // namespace home
