/*
 * Keeps the player's progress in the summer day. Grades, tickets and claimed boxes are in the
 * saved record, while the town knows which buildings are owned. The states of levels are worked
 * out from the grades at each call. Coins pay for the shop's buildings, and the number of those
 * owned is the progress that opens the boxes. ClaimReward marks a box and gives what it holds; a
 * purchase of coins ends in CoinPurchasedSuccessfully, which tells the bars.
 */
#include "game/events/season_day/summer_day_activity_model.h"

#include "game/assets/resources_manager.h"
#include "game/config/events/event_config.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/string_utils.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_manager.h"
#include "game/events/season_day/season_day_reports.h"
#include "game/events/season_day/summer/summer_day_coins.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/models/level_model.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/ui_manager.h"

namespace events::season_day {

// TakeBuildingOut acts on WithBuilding alone, whereas BuildingList and BoxSprite take every style
// but OfItems as one with a building. A new style has to suit both tests.
enum BoxStyle { OfItems = 1, WithBuilding = 2 };

static const List<SummerDayShopConfig>& SummerShop() { return SummerDayConfigManager::Instance().ShopConfigs; }
static const List<SummerDayRewardConfig>& SummerBoxes() { return SummerDayConfigManager::Instance().RewardConfigs; }
static List<LevelModel*> SummerLevels() { return CookingDataUtils::FindAllActivityLevels(eRestaurantType::SummerDay); }

static void GiveSummerBuilding(int buildingId) {
    if (Ref<DecoItem> building = DecoWorld::ItemLib().Get(buildingId)) return building->Buy();
    DebugUtil::LogError("夏日活动-->there is no building {0}", buildingId);
}

// Gives a reference into the save, and the methods below write their changes through it.
StorageCookSummerDayActivity& SummerDayActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivitySummerDay);
}

SeasonDayModel::Tickets SummerDayActivityModel::SavedTickets() {
    StorageCookSummerDayActivity& record = GetStorageActivityData();
    return {ResourceId::SummerDayTicket, record.TicketData, record.UnlimitTicketEndUTCTimeInSeconds,
            record.InitialTickets};
}

// --- levels ----------------------------------------------------------------------------------------------------------

// The level to play is the first without a grade in this event: the player's other progress outlasts it.
List<SummerDayLevelModel> SummerDayActivityModel::GetAllSummerDayLevelModels() {
    List<SummerDayLevelModel> levels;
    bool hasOngoing = false;
    for (LevelModel* level : SummerLevels()) {
        // The grade's number is used as the state, so the value for a level not won has to be that
        // of Locked.
        auto state = SummerDayLevelState(GetUnlockMaxLevel(level->LevelId()));
        // Only the first locked level becomes the ongoing one: exchange runs just for locked
        // levels and gives false once. With the grades 2, 0, none, none the states are 2, 0,
        // Ongoing, Locked.
        if (state == SummerDayLevelState::Locked && !std::exchange(hasOngoing, true))
            state = SummerDayLevelState::Ongoing;
        levels.push_back({level, state});
    }
    return levels;
}

bool SummerDayActivityModel::IsPassedAllLevels() {
    List<LevelModel*> levels = SummerLevels();
    // all_of is true for an empty list, so without the first test an event with no levels would
    // count as won and could offer coins.
    return !levels.empty() && std::ranges::all_of(levels, [this](LevelModel* level) {
        return GetUnlockMaxLevel(level->LevelId()) != NotWon;
    });
}

int SummerDayActivityModel::NotFullStarLevelNumber() {
    // Goes through the saved grades, not the table of levels, so a level not yet won is not found
    // here. The first one below the top grade is taken.
    for (const auto& [levelId, grade] : GetStorageActivityData().LevelResults)
        if (grade < int(SummerDayLevelState::Star3)) return levelId;
    return -1;
}

// --- coins -----------------------------------------------------------------------------------------------------------

int SummerDayActivityModel::CoinNumber() { return UserDataMoudule::GetRes(ResourceId::SummerDayCoin); }

void SummerDayActivityModel::AddLevelWinRewards(int coinNum) {
    UserDataMoudule::AddRes(ResourceId::SummerDayCoin, coinNum, {ItemChangeReason::PassLevel});
}

// True when all levels are won and the coins in hand don't cover what is still for sale. With
// buildings of 300 and 500 left, the coins are held against 800; once all are owned the sum is 0
// and nothing more is offered.
bool SummerDayActivityModel::CanPurchaseCoin() {
    int costOfTheRest = 0;
    for (const SummerDayShopConfig& row : SummerShop())
        if (!IsShopBuildingExchanged(row.RewardItemId)) costOfTheRest += row.ClaimCost;
    return IsPassedAllLevels() && !IsCoinEnough(costOfTheRest);
}

bool SummerDayActivityModel::TryFirstOpen() {
    // The flag is set only when coins can be bought, so earlier visits to the shop don't use up
    // the one showing. It is in the saved record and outlasts the run.
    if (!CanPurchaseCoin() || GetStorageActivityData().IsFirstOpenCoinWindow) return false;
    GetStorageActivityData().IsFirstOpenCoinWindow = true;
    SummerDayBuyPropNoticeController::Open(RewardSource::SummerDayMainController);
    return true;
}

void SummerDayActivityModel::PurchaseCoin(int shopId, RewardSource source) {
    StoreUIModel::Instance().Purchase(shopId, {MonetizationIAPEventPlacement::PlacementSummerShop}, source);
}

// Doesn't add the coins; it records the purchase and closes the offer. The event then makes each
// SummerDayCoinNumber check whether its button still has a use.
void SummerDayActivityModel::CoinPurchasedSuccessfully() {
    GetStorageActivityData().IsPurchasedCoinBundle = true;
    UIManager::CloseWindow<SummerDayBuyPropNoticeController>();
    EventDispatcher::Instance().DispatchEvent(EventEnum::SummderDayCoinPurchasedSuccessfully);
}

// --- buildings -------------------------------------------------------------------------------------------------------

const SummerDayShopConfig* SummerDayActivityModel::GetShopConfigByBuildingId(int buildingId) {
    return FirstRowOf(SummerShop(), &SummerDayShopConfig::RewardItemId, buildingId);
}

UIItemData SummerDayActivityModel::GetShopBuildingCost(int buildingId) {
    const SummerDayShopConfig* row = GetShopConfigByBuildingId(buildingId);
    // A building that the shop doesn't sell costs 0, so a cost of 0 alone doesn't show that it is
    // for sale.
    return {ResourceId::SummerDayCoin, row ? row->ClaimCost : 0};
}

bool SummerDayActivityModel::IsShopBuildingExchanged(int buildingId) { return TownPrizes::OwnsBuilding(buildingId); }

bool SummerDayActivityModel::IsShopBuildingUnlockByBuildingId(int buildingId) {
    const SummerDayShopConfig* row = GetShopConfigByBuildingId(buildingId);
    // A building that the shop doesn't sell counts as locked.
    return row && IsShopBuildingUnlock(row->UnlockLevel);
}

void SummerDayActivityModel::ExchangeShopBuilding(int buildingId) {
    // Neither pays nor gives the building: it only selects the building's place in the town, where
    // the player goes on. One already owned is logged and left alone.
    if (!IsShopBuildingExchanged(buildingId)) return DecoManager::Current()->SelectNodeWithItemId(buildingId);
    DebugUtil::LogError("夏日活动-->the building {0} was exchanged before", buildingId);
}

List<int> SummerDayActivityModel::BuildingList() {
    List<int> buildings;
    for (const SummerDayShopConfig& row : SummerShop()) buildings.push_back(row.RewardItemId);
    // In a box with a building, the building is the last of its items, so its id is read from
    // there.
    for (const SummerDayRewardConfig& box : SummerBoxes())
        if (List<UIItemData> items = GetRewardItemList(box.Id); box.Style != OfItems && !items.empty())
            buildings.push_back(int(items.back().id));
    return buildings;
}

// --- boxes -----------------------------------------------------------------------------------------------------------

int SummerDayActivityModel::CurrentShopLevel() {
    // Counts the shop's own buildings only; one that came from a box doesn't bring the next box
    // nearer.
    return std::ranges::count_if(SummerShop(), IsShopBuildingExchanged, &SummerDayShopConfig::RewardItemId);
}

int SummerDayActivityModel::ShopMaxLevel() {
    // The highest need wherever its row stands, so the table needn't be sorted by it. Without
    // boxes it is 0.
    int highest = 0;
    for (const SummerDayRewardConfig& box : SummerBoxes()) highest = std::max(highest, box.NeedProgress);
    return highest;
}

// Ids have to run from 1 without gaps in the order of the rows, since the row is found by
// position: id 3 is the row at index 2.
const SummerDayRewardConfig& SummerDayActivityModel::GetRewardConfig(int id) { return SummerBoxes()[id - 1]; }

List<UIItemData> SummerDayActivityModel::GetRewardItemList(int id) {
    return StringUtils::StringToRewardDatas(GetRewardConfig(id).Rewards);
}

// Shortens the caller's list. Three items of which the last is a building become two, and the
// building's id is returned; 0 means that there is none and the list is as before.
int SummerDayActivityModel::TakeBuildingOut(const SummerDayRewardConfig& box, List<UIItemData>& items) {
    if (box.Style != WithBuilding || items.empty()) return 0;
    int buildingId = int(items.back().id);
    items.pop_back();
    return buildingId;
}

Ref<Sprite> SummerDayActivityModel::BoxSprite(const SummerDayRewardConfig& box, bool isOpen) {
    // The sprite's last digit is 0 for a closed box of items, 1 for a closed one with a building,
    // and 2 and 3 for the same two when open.
    return ResourcesManager::Instance().GetSpriteVariant(
        GetAtlas(), Format("SummerDay_Icon_0{0}", 2 * isOpen + (box.Style != OfItems)));
}

bool SummerDayActivityModel::CanClaimReward(int id) {
    return CurrentShopLevel() >= GetRewardConfig(id).NeedProgress && !IsClaimedReward(id);
}

bool SummerDayActivityModel::ClaimReward(int id) {
    if (!CanClaimReward(id)) return false;
    // Marked before anything is given, so a second call for the same box stops at the check above.
    GetStorageActivityData().ClaimedList.Add(id);
    List<UIItemData> items = GetRewardItemList(id);
    // The building has to leave the list before the loop, which would otherwise grant its id as a
    // resource.
    if (int buildingId = TakeBuildingOut(GetRewardConfig(id), items)) GiveSummerBuilding(buildingId);
    for (auto [resource, count] : items) Grant({{resource, count}}, {ItemChangeReason::SummerReward});
    ReportOfSummer(CommonOpsEventAction::Reward, ActivityId, {GetRewardConfig(id).Rewards});
    return true;
}

// --- reports ---------------------------------------------------------------------------------------------------------

void SummerDayActivityModel::ReportEntryShown() {
    // Turned into a float before it is both compared and saved, so that the rounding is alike and
    // a day equals itself. The entry is reported once for a day, and not at all if the clock has
    // gone back.
    auto today = float(CommonUtils::GetZeroTimeStamp());
    if (today <= GetStorageActivityData().DayTimeStamp) return;
    GetStorageActivityData().DayTimeStamp = today;
    ReportOfSummer(CommonOpsEventAction::ShowEntry, ActivityId);
}

void SummerDayActivityModel::ReportOpened() const { ReportOfSummer(CommonOpsEventAction::Play, ActivityId); }

void SummerDayActivityModel::ReportBuildingBought(int buildingId) const {
    ReportOfSummer(CommonOpsEventAction::Progress, ActivityId, {ToText(buildingId)});
}

void SummerDayActivityModel::ReportTicketsBought() const { ReportOfSummer(CommonOpsEventAction::Purchase, ActivityId); }

// --- for the developers ----------------------------------------------------------------------------------------------

void SummerDayActivityModel::Reset() { GetStorage<StorageActivity>().ActivitySummerDay.Remove(StorageKey()); }

void SummerDayActivityModel::Debug_FinishLevels(int level) {
    for (LevelModel* finished : SummerLevels()) {
        // The test comes before the count goes down, so a level of 2 finishes three levels: it
        // sees 2, 1 and 0, and stops at -1.
        if (level-- < 0) return;
        int levelId = finished->LevelId();
        CommonUtils::LevelPassed(levelId);
        // 0 is the lowest grade that counts as won. A level that already has a grade keeps it.
        if (GetUnlockMaxLevel(levelId) == NotWon) GetStorageActivityData().LevelResults.Set(levelId, 0);
    }
}

// Gives what isn't owned yet without taking coins here. As these are shop buildings, the boxes
// come within reach too.
void SummerDayActivityModel::ExchangeAllBuilding() {
    for (const SummerDayShopConfig& row : SummerShop())
        if (!IsShopBuildingExchanged(row.RewardItemId)) GiveSummerBuilding(row.RewardItemId);
}

}  // namespace events::season_day
