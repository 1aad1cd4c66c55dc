/*
 * Works out when the jar may be emptied, what it then gives, and what a higher level or a skipped
 * wait costs. The level and the due time are in StorageCook and the figures in the config tables;
 * nothing is cached here, so each call reads the present state. Collecting moves the due time, and
 * upgrading takes gems and raises the saved level.
 */
#include "game/services/hourly_bonus_model.h"

#include <climits>

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_defines.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/debug_hooks.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace services {

// The resource's number is also the boost's id, both in the config table and in the store.
constexpr int CandyBoostId = int(ResourceId::SmallFood);

bool HourlyBonusModel::ShouldShowHourlyBonusIcon() const {
    if (DebugHooks::OpenAllModule()) return true;
    // Without a row for the candy there is no level to reach, and the icon stays hidden.
    const BoostConfig* candy = FindRow(GameConfigManager::Instance().BoostConfigs, &BoostConfig::Id, CandyBoostId);
    return candy && CommonUtils::IsLevelReached(candy->UnlockLevel);
}

// The number of rows counts as the highest level, so their ids have to run from 1 without gaps.
int HourlyBonusModel::GetMaxLevel() const { return GameConfigManager::Instance().HourlyBonusConfigs.size(); }

int HourlyBonusModel::GetHourlyBonusLevel() const {
    // The save counts from 0. With five rows, a saved 0 is level 1, and a saved 4 or more is level
    // 5.
    return std::min(GetStorage<StorageCook>().HourlyBonusLevel + 1, GetMaxLevel());
}

HourlyBonusConfig HourlyBonusModel::GetOneTaskCfg(int id) const {
    const HourlyBonusConfig* row =
        FindRow(GameConfigManager::Instance().HourlyBonusConfigs, &HourlyBonusConfig::Id, id);
    return row ? *row : HourlyBonusConfig();
}

bool HourlyBonusModel::UpLevel() {
    int price = GetNextLevelConfig().CostDiamond;
    if (!UserDataMoudule::CanAford(ResourceId::Gem, price)) return false;
    // The reason names the level that is being left, because the save is raised only further down.
    UserDataMoudule::CostRes(ResourceId::Gem, price, {ItemChangeReason::UpgradeCandy, ToText(GetHourlyBonusLevel())},
                             true);
    // Sent once the gems are gone, so that a listener reading the balance finds the new one.
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    StorageCook& record = GetStorage<StorageCook>();
    record.HourlyBonusLevel = record.HourlyBonusLevel + 1;
    return true;
}

int HourlyBonusModel::Stock() const { return StoreUIModel::Instance().BoostCount(CandyBoostId); }

int64_t HourlyBonusModel::GetHourlyBonusTime() const { return GetStorage<StorageCook>().HourlyBonusTime; }

int64_t HourlyBonusModel::GetRefreshTime() const { return GetHourlyBonusTime() - Utils::TotalMilliseconds(); }

static int64_t RefreshPeriod(const HourlyBonusConfig& level) {
    // An interval of 4 hours gives 14,400,000. The cast comes first, so the product is computed in
    // 64 bits.
    return int64_t(level.RefreshInterval) * GlobalDefines::OneHourMillSecond;
}

void HourlyBonusModel::ForgetWrongClock() {
    int64_t period = RefreshPeriod(CurrentConfig());
    // With a period of 4 hours and a clock since put back by a day, up to 28 hours could remain.
    // That is more than 4, so the wait becomes 4 hours from now.
    if (GetRefreshTime() > period) GetStorage<StorageCook>().HourlyBonusTime = Utils::TotalMilliseconds() + period;
}

void HourlyBonusModel::GetReward(bool useDiamond) {
    if (GetRefreshTime() > 0 && !useDiamond) return;
    HourlyBonusConfig level = CurrentConfig();
    // The maximum isn't checked here. A caller that wants to keep to it asks IsFull first.
    StoreUIModel::Instance().AddBoost(CandyBoostId, level.ProduceCount, {ItemChangeReason::HourlyBonus}, true);
    GetStorage<StorageCook>().HourlyBonusTime = Utils::TotalMilliseconds() + RefreshPeriod(level);
}

int HourlyBonusModel::GetItNowDiamondNumber(int64_t milliseconds) const {
    // Rounds down: 999 ms are 0 seconds and cost nothing, while 61,500 ms are priced as 61 seconds
    // by the first row whose interval holds them.
    int64_t seconds = milliseconds / SecondMs;
    if (seconds < 1) return 0;
    for (const HourlyBonusPriceConfig& row : GameConfigManager::Instance().HourlyBonusPriceConfigs)
        if (row.IsInterval(seconds)) return row.GetPrice(seconds);
    return INT_MAX;
}

}  // namespace services
