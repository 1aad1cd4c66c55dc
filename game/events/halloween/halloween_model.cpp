/*
 * Holds the rules of Halloween: when it is open, what a win pays, which boxes can be claimed and
 * what a bundle gives. Rows come from the config manager, claims and daily marks from the event's
 * saved record, coins from the user's resources, and owned buildings from the town. Progress is
 * therefore never stored but counted from the town each time. Windows and hooks call in here, and
 * a purchase runs from Purchase through PurchasedSuccessfully to ShowPurchase.
 */
#include "game/events/halloween/halloween_model.h"

#include "engine/base/random.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/number_range.h"
#include "game/config/events/event_config.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/lack_notices.h"
#include "game/events/halloween/halloween_bundle_controller.h"
#include "game/events/halloween/halloween_notices.h"
#include "game/events/halloween/halloween_reports.h"
#include "game/events/shared/building_bundle.h"
#include "game/events/shared/event_purchase.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::halloween {

static HalloweenAcitivityConfigManager& Tables() { return HalloweenAcitivityConfigManager::Instance(); }

bool HalloweenModel::InitConfigs(TextView configJson) { return Tables().InitConfigs(configJson); }

bool HalloweenModel::IsActivityOpened() {
    if (!ActivityEntity::IsActivityOpened()) return false;
    // Read into a local so that HasDecoRes is called even when the conditions fail; placed behind
    // the && it would be skipped.
    bool hasDeco = HasDecoRes();
    return MeetsConditions(Tables().GetActivityConfig()) && hasDeco;
}

StorageCookHalloweenActivity& HalloweenModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityHalloween);
}

int HalloweenModel::PreviewArea() { return Tables().GetActivityConfig()->PreviewArea; }

// Takes the claims, the daily marks and the bundle flag with it. Coins and buildings are kept
// elsewhere and stay.
void HalloweenModel::Reset() { GetStorage<StorageActivity>().ActivityHalloween.Remove(StorageKey()); }

// --- coins -----------------------------------------------------------------------------------------------------------

int HalloweenModel::CoinNum() { return UserDataMoudule::GetRes(ResourceId::HalloweenCoin); }

int HalloweenModel::RandomCoinNum() {
    // Has to come before the config is read, as a closed event may have no activity row. With
    // "3,7" in the config the draw runs from 3 to 7.
    if (!IsActivityOpened()) return 0;
    NumberRange range = NumberRange::Parse(Tables().GetActivityConfig()->LevelEventCoin);
    return SharedRandom().IntUpTo(range.start, range.end);
}

void HalloweenModel::AddCoin(int coinNum) {
    // Checked again here, so coins drawn while the event was open are dropped if it closes before
    // they are credited.
    if (IsActivityOpened())
        UserDataMoudule::AddRes(ResourceId::HalloweenCoin, coinNum, {ItemChangeReason::PassLevel}, true);
}

// --- buildings -------------------------------------------------------------------------------------------------------

const List<HalloweenShopConfig>& HalloweenModel::ShopConfigList() { return Tables().HalloweenShopConfigs; }

const HalloweenShopConfig* HalloweenModel::GetShopConfigByBuildingId(int buildingId) {
    return FirstRowOf(ShopConfigList(), &HalloweenShopConfig::RewardItemId, buildingId);
}

UIItemData HalloweenModel::GetShopBuildingCost(int buildingId) {
    const HalloweenShopConfig* row = GetShopConfigByBuildingId(buildingId);
    // A cost of 0 has two meanings: the building is not in this shop, or it comes with the bundle.
    // A caller that must tell them apart needs the row itself.
    return {ResourceId::HalloweenCoin, row ? row->ClaimCost : 0};
}

List<int> HalloweenModel::BuildingList() {
    List<int> buildings;
    for (const HalloweenShopConfig& row : ShopConfigList()) buildings.push_back(row.RewardItemId);
    return buildings;
}

bool HalloweenModel::CanExchangeBuilding() {
    return std::ranges::any_of(ShopConfigList(), [](const HalloweenShopConfig& row) {
        // The bundle's row has to be left out: its cost of 0 is met by any purse and would keep
        // the red point lit until the bundle was bought.
        return row.ClaimCost != 0 && IsCoinEnough(row.ClaimCost) && !TownPrizes::OwnsBuilding(row.RewardItemId);
    });
}

void HalloweenModel::OnPreviewBuilding(int buildingId, Ref<Component> window) {
    // The home screen takes the window into its cache before the building is selected, so the
    // player can get back to it. Without an open home screen only the selection happens.
    if (Ref home = HomeScreen::Opened()) home->PushCacheUI(window);
    DecoManager::Current()->SelectNodeWithItemId(buildingId);
}

// --- boxes -----------------------------------------------------------------------------------------------------------

const List<HalloweenRewardConfig>& HalloweenModel::RewardConfigList() { return Tables().HalloweenRewardConfigs; }

// Counts shop buildings the player owns, however they were got, so the bundle's building moves the
// boxes along as well.
int HalloweenModel::CurrentShopLevel() {
    return std::ranges::count_if(ShopConfigList(), TownPrizes::OwnsBuilding, &HalloweenShopConfig::RewardItemId);
}

// The highest need of the boxes, not the number of buildings: needs of 2, 5 and 8 give 8 even with
// ten buildings in the shop. It is 0 without boxes.
int HalloweenModel::ShopMaxLevel() {
    int highest = 0;
    for (const HalloweenRewardConfig& box : RewardConfigList()) highest = std::max(highest, box.NeedProgress);
    return highest;
}

List<UIItemData> HalloweenModel::GetRewardItemList(int id) { return ItemsOf(RewardSetOf(GetRewardConfig(id).Rewards)); }

Ref<Sprite> HalloweenModel::BoxSprite(const HalloweenRewardConfig& box, bool isOpen) {
    return ResourcesManager::Instance().GetSpriteVariant(
        GetAtlas(), Format("Halloween_Icon_Award_0{0}", (box.BoxIcon == 1 ? 0 : 2) + isOpen));
}

bool HalloweenModel::CanClaimReward(int id) {
    return CurrentShopLevel() >= GetRewardConfig(id).NeedProgress && !IsClaimedReward(id);
}

bool HalloweenModel::ClaimReward(int id) {
    if (!CanClaimReward(id)) return false;
    // Noted as claimed before anything is granted, so a second call is turned away by
    // CanClaimReward and can't pay twice.
    GetStorageActivityData().ClaimedList.Add(id);
    Grant(RewardSetOf(GetRewardConfig(id).Rewards), {ItemChangeReason::HalloweenReward});
    ReportBoxOpened(GetRewardConfig(id).Rewards);
    return true;
}

// Lit by a box that can be claimed or by a building the coins suffice for. Ids run from 1, as in
// GetRewardConfig.
bool HalloweenModel::CanShowRedPoint() {
    for (int id = 1; id <= RewardConfigList().size(); ++id)
        if (CanClaimReward(id)) return true;
    return CanExchangeBuilding();
}

// --- the bundles -----------------------------------------------------------------------------------------------------

const List<HalloweenBundleConfig>& HalloweenModel::Bundles() { return Tables().HalloweenBundleConfigs; }

const HalloweenBundleConfig* HalloweenModel::GetBundleConfig(int shopId) {
    return FirstRowOf(Bundles(), &HalloweenBundleConfig::ShopId, shopId);
}

void HalloweenModel::Purchase(int shopId) {
    PurchaseFor(*this, shopId, MonetizationIAPEventPlacement::PlacementHalloweenBundle);
}

// Writes down the building and the items of a bundle in the form that ReadBuildings takes apart
// again. A shop id that belongs to no bundle gets an empty note.
Text HalloweenModel::NoteOfPurchase(int shopId) {
    const HalloweenBundleConfig* bundle = GetBundleConfig(shopId);
    return bundle ? NoteOfBuildings(ToText(bundle->RewardItemId), bundle->Rewards) : Text("");
}

// The note kept with the sale wins over the config, so a bundle changed since then still gives
// what was noted. The config serves only a sale without a note.
static std::optional<BuildingBundle> BoughtWith(const Sale& sale) {
    return ReadBuildings(sale.note.IsEmpty() ? HalloweenModel::NoteOfPurchase(sale.row.id) : sale.note);
}

// Without a readable bundle it returns before anything is changed. Otherwise it sets the flag and
// unlocks the buildings itself, but only returns the items, which are left for the caller to
// grant.
std::optional<RewardSet> HalloweenModel::PurchasedSuccessfully(const Sale& sale) {
    std::optional<BuildingBundle> bought = BoughtWith(sale);
    if (!bought) return std::nullopt;
    GetStorageActivityData().IsPurchasedBundle = true;
    for (int buildingId : bought->buildings) TownPrizes::UnlockDecoBuilding(buildingId);
    return bought->items;
}

// Expects a sale that PurchasedSuccessfully has accepted, since the bundle is read again and used
// unchecked. The offer closes first; then the items are shown, and the buildings after them, or at
// once if there are no items.
void HalloweenModel::ShowPurchase(const Sale& sale, const RewardSet& items) {
    if (Ref offer = OpenedWindow<HalloweenBundleController>()) offer->ClearCacheAndClose();
    // Keeps its own list of buildings, because the reward window may call it after this method has
    // returned.
    auto present = [buildings = BoughtWith(sale)->buildings] { TownPrizes::Present(buildings); };
    if (items.empty()) return present();
    UIManager::CloseWindow<NoticeLackOfCrystalController>();
    CommonGetRewardController::Open(items, RewardSource::Other, {}, true, present);
}

// --- each once a day -------------------------------------------------------------------------------------------------

bool HalloweenModel::TryAutoOpenAnnouncement() {
    // OnceADay comes last because asking it uses up the day: asked earlier, a closed event would
    // spend the turn without showing a thing.
    if (!IsActivityOpened() || !OnceADay(GetStorageActivityData().AutoOpenAnnouncementDay)) return false;
    OpenOfHalloween<HalloweenNoticeController>("HalloweenNotice");
    return true;
}

// Nor for who has its building from an earlier Halloween.
bool HalloweenModel::TryAutoOpenBundle() {
    if (!IsActivityOpened() || IsPurchasedBundle()) return false;
    // Also true for an empty list, so nothing opens when the config has no bundles. Like the
    // checks above it, it stands before OnceADay to leave the day unspent.
    if (std::ranges::all_of(Bundles(), TownPrizes::OwnsBuilding, &HalloweenBundleConfig::RewardItemId)) return false;
    if (!OnceADay(GetStorageActivityData().AutoOpenBundleDay)) return false;
    HalloweenBundleController::Open();
    return true;
}

void HalloweenModel::SendShowEntryBI() {
    // The day is kept in the event's record, so the button may call this each time it is shown and
    // still report once.
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

}  // namespace events::halloween
