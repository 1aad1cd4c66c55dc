/*
 * Holds what the shop shows of one dish or cooker and carries out its upgrades, be it for coins,
 * gems or experience. Refresh copies level, price and lock state from the save and the config.
 * AddLevel saves a higher level but leaves StaticData and the costs on the old row until the next
 * Refresh. A timed upgrade starts in ReadyUpgrade and ends in FinishTimer or, when its time has
 * run out, in FCUpgradeManager. Whatever costs gems or coins passes PayForUpgrade before the level
 * changes.
 */
#include "game/progress/upgrades/upgrade_shop_item_model.h"

#include <climits>
#include <cmath>

#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/progress_events.h"
#include "game/core/events/resource_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/api_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrade_queries.h"
#include "game/progress/upgrades/upgrade_reports.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/res_util.h"

namespace progress {

static ItemChangeReasonArgs ReasonFor(const UpgradeShopItemModel& item, ItemChangeReason reason) {
    return {reason, ToText(item.Mapid), ToText(item.ID)};
}

// Both or neither.
static bool PayForUpgrade(int gems, int coins, const ItemChangeReasonArgs& reason) {
    // Both balances are checked before either is touched, so a lack of coins cannot cost the
    // player gems.
    if (!UserDataMoudule::CanAford(ResourceId::Gem, gems) || !UserDataMoudule::CanAford(ResourceId::Coin, coins))
        return false;
    UserDataMoudule::CostRes(ResourceId::Gem, gems, reason);
    UserDataMoudule::CostRes(ResourceId::Coin, coins, reason);
    return true;
}

static void LetBarCount(ResourceId resource) {
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(resource, ResHostUI::None));
}

// The ID comes from the first row, so the list must not be empty.
UpgradeShopItemModel::UpgradeShopItemModel(List<const UpgradeConfig*> configs, int mapid)
    : Configs(std::move(configs)), Mapid(mapid), ID(Configs[0]->Id) {
    if (const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapid)) {
        InstantTime = map->InstantTime;
        // GetNeedDiamonds divides by this, hence at least 1.
        CoinGemExchangeRate = std::max(map->CoinGemExchangeRate, 1);
    }
    Refresh();
}

UpgradeShopItemModel::UpgradeShopItemModel(int mapid, int id)
    : UpgradeShopItemModel(MapConfigManager::Instance().GetUpgradeConfigs(mapid, id), mapid) {}

void UpgradeShopItemModel::Refresh() {
    FCUpgradeManager& upgrades = FCUpgradeManager::Instance();
    // This has to come before the level is read: it may complete a due timer, and Level would then
    // be one behind.
    FCUpgradeState = upgrades.GetUpgradeState(Mapid, ID);
    // The clamp keeps the index into Configs within 0 to MaxLevel, whatever the save holds.
    Level = Clamp(upgrades.GetUpgradeItemLevel(Mapid, ID), 0, UpgradeConfig::MaxLevel);
    const StorageCookUpgradeData* kitchen = GetStorage<StorageCook>().FindMap(Mapid);
    CookerExp = kitchen ? kitchen->CookerExps.Get(ToText(ID)) : 0;
    // The row of the present level carries the price and the time of the step to the next.
    StaticData = Configs[Level];
    CostCoin = StaticData->Cash;
    CostDiamond = StaticData->Diamond;
    UpgradeTime = StaticData->Gradetime;
    UnlockLevelId = CommonUtils::GetUnlockLevelId(*StaticData, Mapid);
    RecommendPriority = IsMaxLevel() || StaticData->IsFood() ? 0 : StaticData->RecommendPriority;
    using enum UpgradeShopItemState;
    // An item that already has a level stays open even if its unlock level has not been passed.
    bool isOpen = Level > 0 || CommonUtils::IsLevelBehind(UnlockLevelId);
    ItemState = !isOpen ? Locked : IsIntroduced() ? Unlock : WillUnlock;
}

bool UpgradeShopItemModel::IsIntroduced() const {
    const StorageCookUpgradeData* kitchen = GetStorage<StorageCook>().FindMap(Mapid);
    return kitchen && kitchen->NewUpgradeIntroduce.Get(ToText(ID));
}

void UpgradeShopItemModel::SaveIntroduced() {
    StorageCookUpgradeData& kitchen = GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd(ToText(Mapid));
    kitchen.NewUpgradeIntroduce.Set(ToText(ID), true);
    // Without this ItemState would stay at WillUnlock although the introduction is saved.
    Refresh();
}

void UpgradeShopItemModel::AddLevel() {
    // This counts from the model's own Level, not from the saved one, so the model has to be up to
    // date.
    Level = std::min(Level + 1, UpgradeConfig::MaxLevel);
    SaveLevel(Level);
}

void UpgradeShopItemModel::SaveLevel(int level) const {
    FCUpgradeManager::Instance().SetUpgradeItemLevel(Mapid, ID, level);
}

void UpgradeShopItemModel::RaiseUpgradeEvent() const {
    EventDispatcher::Instance().DispatchEvent(FCUpgradeEvent(Mapid, ID, Level));
}

// --- badges ----------------------------------------------------------------------------------------------------------

// A timer that is due ends in this look, so whoever shows the item has to hear of it from here.
bool UpgradeShopItemModel::CanShowUpgrading() {
    FCUpgradeManager& upgrades = FCUpgradeManager::Instance();
    // This is asked before GetUpgradeState, which clears a due timer and so removes the sign that
    // it has just ended. At the top level the manager completes nothing, so no event is due
    // either.
    bool isDue = upgrades.IsTimeToAutoUpgrade(Mapid, ID) && !IsMaxLevel();
    FCUpgradeState = upgrades.GetUpgradeState(Mapid, ID);
    if (isDue) {
        Refresh();
        RaiseUpgradeEvent();
    }
    return FCUpgradeState == UpgradeState::Upgrading;
}

bool UpgradeShopItemModel::CanShowLevelUp(bool forceShow) {
    // CanShowUpgrading has to run first. It may refresh the item, and the state and costs tested
    // after it are then those of the new level.
    return !CanShowUpgrading() && (forceShow || ItemState == UpgradeShopItemState::Unlock) && HasEnoughCoinAndDiamond();
}

bool UpgradeShopItemModel::CanShowRecommend() {
    std::shared_ptr<UpgradeShopModel> shop = ClientMgr::Instance().UpgradeShopModel;
    if (StaticData->IsFood() || CanShowUpgrading() || !shop) return false;
    return std::ranges::any_of(shop->FindShowRecommendItems(), [this](const auto& item) { return item->ID == ID; });
}

// --- for coins and gems ----------------------------------------------------------------------------------------------

bool UpgradeShopItemModel::HasEnoughCoinAndDiamond() const {
    return !IsMaxLevel() && CanReadyUpgrade() == LackResReason::None;
}

LackResReason UpgradeShopItemModel::CanReadyUpgrade() const {
    // When both are short, the answer is Diamond.
    if (!UserDataMoudule::CanAford(ResourceId::Gem, CostDiamond)) return LackResReason::Diamond;
    return UserDataMoudule::CanAford(ResourceId::Coin, CostCoin) ? LackResReason::None : LackResReason::Coin;
}

bool UpgradeShopItemModel::IsReadyForStep() {
    // The level is noted before CanShowUpgrading, which may complete a timer and load the next
    // row. If the player was shown the price at level 0 and the item is at 1 by now, the step is
    // refused, not charged at a price nobody saw. A model that was not refreshed after a rise is
    // refused too.
    int priced = StaticData->Level;
    return !CanShowUpgrading() && !IsMaxLevel() &&
           FCUpgradeManager::Instance().GetUpgradeItemLevel(Mapid, ID) == priced;
}

void UpgradeShopItemModel::ReadyUpgrade() {
    if (!IsReadyForStep() || !PayForUpgrade(CostDiamond, CostCoin, ReasonFor(*this, ItemChangeReason::Upgrade))) return;
    // With less than a second to wait the level rises at once and the start stays 0, so there is
    // no timer. Otherwise only the timer starts, and the level follows when it ends.
    bool isInstant = UpgradeTime < 1;
    if (isInstant) AddLevel();
    FCUpgradeManager::Instance().SetStartUpgradeTime(Mapid, ID, isInstant ? 0 : APIManager::Instance().GetServerTime());
    ClientMgr::Instance().TryShowUpgradeFinishedNotice();
    RaiseUpgradeEvent();
    LetBarCount(ResourceId::Gem);
    LetBarCount(ResourceId::Coin);
}

int UpgradeShopItemModel::GetLackCoins() const {
    return std::max(0, CostCoin - UserDataMoudule::GetRes(ResourceId::Coin));
}

int UpgradeShopItemModel::GetNeedDiamonds() const {
    // Rounded up so that the gems cover the gap: 250 coins short at 100 coins a gem take 3.
    return int(std::ceil(float(GetLackCoins()) / float(CoinGemExchangeRate)));
}

bool UpgradeShopItemModel::CanBuyCoinWithDiamond() {
    // The upgrade's own gems are set aside first: of 10 held with a CostDiamond of 4, 6 may be
    // turned into coins.
    int spare = UserDataMoudule::GetRes(ResourceId::Gem) - CostDiamond;
    if (spare < 1 || spare < GetNeedDiamonds()) return false;
    // IsReadyForStep is asked here as well as in ReadyUpgrade, so that no gems are exchanged for
    // an upgrade that would then be refused.
    if (int lack = GetLackCoins(); lack > 0 && IsReadyForStep()) {
        ItemChangeReasonArgs reason = ReasonFor(*this, ItemChangeReason::Upgrade);
        // The gems have to go first. Once the coins are added nothing is lacking, and
        // GetNeedDiamonds would return 0.
        UserDataMoudule::CostRes(ResourceId::Gem, GetNeedDiamonds(), reason);
        UserDataMoudule::AddRes(ResourceId::Coin, lack, reason);
    }
    ReadyUpgrade();
    return true;
}

// The prices are the caller's, not those of the row, and no timer is involved: the level rises at
// once.
void UpgradeShopItemModel::Upgrade(int costCoin, int costDiamond) {
    if (!PayForUpgrade(costDiamond, costCoin, {.data1 = ToText(ID), .data2 = ToText(Mapid)}))
        return DebugUtil::LogError("升级失败!!!{0} - {1}", costCoin, costDiamond);
    EventDispatcher& bus = EventDispatcher::Instance();
    if (StaticData->IsFood())
        bus.DispatchEvent(UpGradeFoodEvent(ResUtil::GetCurrWorldCoinEnumType(), costCoin));
    else
        bus.DispatchEvent(UpGradeCookerEvent(ResUtil::GetCurrWorldCoinEnumType(), costCoin));
    AddLevel();
    bus.DispatchEvent(RefreshUpgradeShopEvent(ID));
}

// --- while its timer runs --------------------------------------------------------------------------------------------

int64_t UpgradeShopItemModel::LeftAutoUpgradeTime() const {
    return FCUpgradeManager::Instance().LeftAutoUpgradeTime(Mapid, ID);
}

int UpgradeShopItemModel::SpeedNeedDiamond() const {
    int seconds = SecondsLeft();
    for (const SpeedUpConfig& band : GameConfigManager::Instance().SpeedUpConfigs) {
        // Bands are given in minutes and exclude their upper end: 5 to 30 covers 300 to 1799
        // seconds.
        if (seconds < band.TimeMin * 60 || seconds >= band.TimeMax * 60) continue;
        int minutes = int(std::ceil(float(seconds / 60.0)));
        // 610 seconds count as 11 minutes. In a band with TimeMin 10, Price 5 and Pricepermin 0.5
        // that makes 5.5, cut to 5 gems.
        return int(band.Price + band.Pricepermin * float(minutes - band.TimeMin));
    }
    return 0;
}

bool UpgradeShopItemModel::CanSpeed() const { return UserDataMoudule::CanAford(ResourceId::Gem, SpeedNeedDiamond()); }

int UpgradeShopItemModel::SpeedUpgrade() {
    int price = SpeedNeedDiamond();
    // If the timer has run out by now, CanShowUpgrading completes it, and 0 is returned with
    // nothing paid.
    if (!CanShowUpgrading() || !PayForUpgrade(price, 0, ReasonFor(*this, ItemChangeReason::HomeSpeedup))) return 0;
    FinishTimer();
    RaiseUpgradeEvent();
    LetBarCount(ResourceId::Gem);
    return price;
}

bool UpgradeShopItemModel::CanInstantSpeedWithRV() const { return SecondsLeft() <= InstantTime; }

void UpgradeShopItemModel::SpeedUpgradeWithRV() {
    if (!CanShowUpgrading()) return;  // it may have run out during the video
    FCUpgradeManager& upgrades = FCUpgradeManager::Instance();
    if (CanInstantSpeedWithRV())
        FinishTimer();
    else
        upgrades.SetStartUpgradeTime(Mapid, ID, upgrades.GetStartUpgradeTime(Mapid, ID) - LeftAutoUpgradeTime() / 2);
    RaiseUpgradeEvent();
}

// Clearing the start keeps the manager from completing this timer too, which would add a second
// level. The rise therefore has to happen here.
void UpgradeShopItemModel::FinishTimer() {
    FCUpgradeManager::Instance().SetStartUpgradeTime(Mapid, ID, 0);
    AddLevel();
}

// --- for experience --------------------------------------------------------------------------------------------------

bool UpgradeShopItemModel::HasEnoughExp() const {
    // Without the middle test, a row that asks for no experience would count as paid with none
    // saved.
    return !IsMaxLevel() && StaticData->CookerExp > 0 && CookerExp >= StaticData->CookerExp;
}

void UpgradeShopItemModel::UpgradeWithCookerExp() {
    StorageCookUpgradeData* kitchen = GetStorage<StorageCook>().FindMap(Mapid);
    if (!kitchen) return DebugUtil::LogError("升级失败!!! UpgradeWithCookerExp no upgradeData Mapid:{0}", Mapid);
    Text key = ToText(ID);
    if (!kitchen->CookerExps.contains(key))
        return DebugUtil::LogError("升级失败!!! UpgradeWithCookerExp no exps ID:{0}", ID);
    // Read from the save, because CookerExp is only as recent as the last Refresh.
    int held = kitchen->CookerExps.Get(key), needed = StaticData->CookerExp;
    if (held < needed) return DebugUtil::LogError("升级失败!!! UpgradeWithCookerExp {0} - {1}", held, needed);
    kitchen->CookerExps.Set(key, held - needed);
    RiseByExperience();
}

int UpgradeShopItemModel::GetUpgradeDiamondCount() const {
    int missing = StaticData->CookerExp - CookerExp;
    // 30 missing at 2 gems each cost 60. With nothing missing there is nothing to buy, and INT_MAX
    // is a price that no ordinary balance meets.
    return missing > 0 ? missing * GameConfigManager::Instance().GlobalConfig.ExpChangeGemArgu : INT_MAX;
}

bool UpgradeShopItemModel::UpgradeWithDiamond() {
    // At the top level GetNextConfig returns the present row, which counts as success and costs
    // nothing.
    if (GetNextConfig().Level == StaticData->Level) return true;
    int price = GetUpgradeDiamondCount();
    if (!PayForUpgrade(price, 0, ReasonFor(*this, ItemChangeReason::Upgrade))) {
        DebugUtil::LogError("升级失败!!! UpgradeWithDiamond {0} - {1}", price,
                            UserDataMoudule::GetRes(ResourceId::Gem));
        return false;
    }
    StorageCookUpgradeData* kitchen = GetStorage<StorageCook>().FindMap(Mapid);
    // Saved experience pays its share: with 70 of 100, gems buy the other 30 and the 70 are used
    // up.
    if (kitchen && kitchen->CookerExps.contains(ToText(ID))) kitchen->CookerExps.Set(ToText(ID), 0);
    RiseByExperience();
    LetBarCount(ResourceId::Gem);
    return true;
}

// The caller has already taken the payment. The level rises first because the report reads it from
// the item.
void UpgradeShopItemModel::RiseByExperience() {
    AddLevel();
    ReportKitchenUpgrade(*this);
    AudioLogicManager::Instance().PlaySound("sfx_upgrade_confirm");
    EventDispatcher::Instance().DispatchEvent(RefreshUpgradeShopEvent(ID));
}

}  // namespace progress
