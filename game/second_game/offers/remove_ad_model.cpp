/*
 * Decides when to offer the removal of ads and which shop row to sell for it. The save holds a
 * count of ads played and the time of the last popup, and both are measured against limits in the
 * global configuration.
 */
#include "game/second_game/offers/remove_ad_model.h"

#include "game/core/debug_util.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

namespace Brenvik {

bool RemoveAdModel::IsRemoveAdPopupUnlock() {
    const Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    // Without the global row it stays locked. With a limit of 3, the third call of OnPlayInAd
    // opens it.
    return !IsRemoveAd() && global && BrenvikEnv::Save().RemoveAdPlayedTimes >= global->RemoveAdPopupWhen;
}

void RemoveAdModel::OnPlayInAd() {
    BrenvikEnv::Save().RemoveAdPlayedTimes = BrenvikEnv::Save().RemoveAdPlayedTimes + 1;
}

bool RemoveAdModel::ShouldPopupRemoveAdGift() {
    const Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    int64_t since = BrenvikEnv::GetCurrentTimestamp() - BrenvikEnv::Save().RemoveAdLastPopupTs;
    // Without the global row the span is 0, which any popup that is not in the future passes.
    return since >= (global ? global->RemoveAdPopupTimeSpan : 0);
}

void RemoveAdModel::OnPopupAdShop() { BrenvikEnv::Save().RemoveAdLastPopupTs = BrenvikEnv::GetCurrentTimestamp(); }

const Shop* RemoveAdModel::GetShopConfig(bool isHigh) {
    const Config<Shop>* table = BrenvikConfig::GameConfig().ShopConfig();
    if (!table) {
        DebugUtil::LogError("[Brenvik去广告] shop 表读不到，去广告礼包不出现");
        return nullptr;
    }
    Text group = BrenvikAbSwitch::Get_AB_RemoveAdBundle_1();
    // BrenvikAbSwitch fixes the group at "1", so the high pack is row 101 and the other is row
    // 100.
    if (isHigh) return table->TryGetById(group == "1" || group == "2" ? Shop101 : Shop100);
    return table->TryGetById(group == "2" ? Shop102 : Shop100);
}

}  // namespace Brenvik

}  // namespace second_game
