/*
 * Finds a bundle's row by boost or by store product, decides whether it is on offer, and grants it
 * once paid. A row may hold the item id 0, a slot that a weighted draw fills. The drawn item and
 * the time of the draw are kept in StorageCook, so what is shown and what is granted later on the
 * same day agree. A grant clears that time, which lets the next look draw again.
 */
#include "game/store/bundles/moreguest_bundle_model.h"

#include "game/config/config_document.h"
#include "game/config/cooking/find_row.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/framework/rewards.h"
#include "game/live/activity_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace store {

constexpr const char* MoreguestLogPrefix = "MoreguestBundle: ";

// --- its table -------------------------------------------------------------------------------------------------------

// Another bundle's table is changed from afar under the same key, so remote rows must show that they are these.
void MoreguestBundleConfigManager::InitConfigs() {
    // Filled rows are never read again, while an empty table is tried anew at each look-up.
    if (!rows.empty()) return;
    auto read = [&](const ConfigDocument& document) {
        rows = document.Rows<MoreguestBundleConfig>("config");
        // One row with OriginalItem 0, or no rows at all, is enough to refuse a remote table. A
        // local one is taken without this test.
        bool namesBoosts = !rows.empty() && !FindRow(rows, &MoreguestBundleConfig::OriginalItem, 0);
        if (document.IsRemote() && !namesBoosts) throw Error("These are no bundles of the continue offer");
    };
    if (ReadConfig("Configs/Cooking/CommonConfig/moreguestbundle", "config", read) == ConfigReading::Missing)
        DebugUtil::LogError("{0}its table is missing", MoreguestLogPrefix);
}

const MoreguestBundleConfig* MoreguestBundleConfigManager::GetConfig(int rewardId) {
    InitConfigs();
    return FindRow(rows, &MoreguestBundleConfig::OriginalItem, rewardId);
}

const MoreguestBundleConfig* MoreguestBundleConfigManager::GetConfigByShopitemID(int shopItemId) {
    InitConfigs();
    return FindRow(rows, &MoreguestBundleConfig::ShopItemId, shopItemId);
}

// --- the bundle ------------------------------------------------------------------------------------------------------

const MoreguestBundleConfig* MoreguestBundleModel::GetConfig(BoostTypeEnum boostType) const {
    return MoreguestBundleConfigManager::Instance().GetConfig(int(boostType));
}

bool MoreguestBundleModel::GetOpenState(BoostTypeEnum boostType) const {
    const MoreguestBundleConfig* row = GetConfig(boostType);
    if (!row) return false;
    if (!ActivityModel::CheckOpenType(row->OpenType, row->OpenTypeParam, MoreguestLogPrefix)) return false;
    // Owning the boost is looked at before IsOpen, so the log names the stock as the reason even
    // when the row is switched off as well.
    bool ownsOne = StoreUIModel::Instance().BoostCount(int(boostType)) > 0;
    if (!ownsOne && row->IsOpen) return true;
    DebugUtil::Log("{0}{1}", MoreguestLogPrefix, ownsOne ? "道具数量大于0,不开放" : "IsOpen,不开放");
    return false;
}

Text MoreguestBundleModel::GetPrice(BoostTypeEnum boostType) const {
    const MoreguestBundleConfig* row = GetConfig(boostType);
    return row ? StoreUIModel::Instance().GetPrice(row->ShopItemId) : "";
}

void MoreguestBundleModel::TryRandomReward(const MoreguestBundleConfig& config) {
    StorageCook& saved = GetStorage<StorageCook>();
    // A draw made today stands. The time 0, left by a grant, is not today and so lets a new draw
    // through even on the same day.
    if (CommonUtils::IsToday(saved.MoreGuestBundleLastRandomTime) || config.RandomItemList.empty()) return;
    // The index drawn from the weights is used in the item list, so both lists must run in the
    // same order and have the same length.
    saved.MoreGuestBundleRandomItemId = config.RandomItemList[Utils::RandomByWeight(config.RandomItemWeightList)];
    saved.MoreGuestBundleLastRandomTime = CommonUtils::GetTimeStamp();
}

List<UIItemData> MoreguestBundleModel::GetRewardWithRandom(const MoreguestBundleConfig& config) {
    List<UIItemData> contents;
    for (int i = 0; i < config.RewardItemList.size(); ++i) {
        int id = config.RewardItemList[i], count = config.RewardItemCountList[i];
        // The draw multiplies the slot's own count: a slot of 2 with a drawn item whose random
        // count is 3 gives 6. If the saved item is no longer among the candidates, the slot's
        // count stays as it is.
        if (id == 0) {
            TryRandomReward(config);
            id = GetStorage<StorageCook>().MoreGuestBundleRandomItemId;
            if (int candidate = config.RandomItemList.IndexOf(id); candidate >= 0)
                count *= config.RandomItemCountList[candidate];
        }
        contents.push_back({ResourceId(id), count});
    }
    return contents;
}

bool MoreguestBundleModel::PopRewardUIWindow(const TableShop& shopConfig) {
    const MoreguestBundleConfig* row = MoreguestBundleConfigManager::Instance().GetConfigByShopitemID(shopConfig.id);
    if (!row) return false;
    List<UIItemData> contents = GetRewardWithRandom(*row);
    for (auto [id, count] : contents)
        CommonUtils::AddReward(id, count, MoreguestBundleBI::AddRewardChangeReasonArgs(""), true);
    // Must come after the contents are worked out: with the time cleared first,
    // GetRewardWithRandom would draw again and could grant another item than the one shown before
    // the purchase.
    GetStorage<StorageCook>().MoreGuestBundleLastRandomTime = 0;
    CommonGetRewardController::Open(contents, RewardSource::MoreguestBundleModel, true,
                                    [] { Instance().RewardsSeen(); });
    return true;
}

// --- its reports -----------------------------------------------------------------------------------------------------

StoreUIModel::IAPBIPara MoreguestBundleBI::ClickBuyMonetization(int levelId) {
    // Reports the item last drawn. Nothing is drawn here, so the contents must have been asked for
    // before.
    return {MonetizationIAPEventPlacement::PlacementFailBundle, ToText(levelId),
            ToText(int{GetStorage<StorageCook>().MoreGuestBundleRandomItemId})};
}

void MoreguestBundleBI::DisplayMonetization(const TableShop& shopConfig) {
    StoreUIModel::Instance().SendMonetizationDisplayBI(MonetizationIAPEventPlacement::PlacementFailBundle, shopConfig);
}

}  // namespace store
