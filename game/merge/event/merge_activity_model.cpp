/*
 * Holds the rules of the merge event: its configuration, its saved record, its tickets, and what
 * its tasks and bundle pay. Server data sets the event's id first and then starts user groups,
 * board and tasks, which depend on the current event. Tickets lie in one purse shared by all
 * events, so each event's record notes whether its leftovers have been settled. Task rewards take
 * two steps, AddReward to credit them and OpenReward to show them. A bundle's reward is handed
 * back to the store to be added.
 */
#include "game/merge/event/merge_activity_model.h"

#include "game/config/config_const.h"
#include "game/config/events/event_config.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/string_utils.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/merge/common/merge_events.h"
#include "game/merge/event/merge_reports.h"
#include "game/merge/event/ticket_windows.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/merge_manager.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tables/table_loaders.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"
#include "game/store/product_kinds.h"
#include "game/store/store_ui_model.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace merge {

RECORD(MergeActivityConfig)
RECORD(MergeActivityHelpConfig)
RECORD(MergeActivityBundleConfig)

// --- config ----------------------------------------------------------------------------------------------------------

List<core::UIItemData> MergeActivityBundleConfig::RewardList() const { return StringUtils::StringToAwards(Reward); }

bool MergeActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& document) {
        // Read into a local first; the members are replaced further down, after the other managers
        // have been set up.
        auto rows = std::tuple(document.Rows<MergeActivityConfig>(ConfigConst::C_ActivityTableName),
                               document.Rows<MergeActivityHelpConfig>(ConfigConst::C_ActivityMergeHelpTableName));
        List<MergeActivityBundleConfig> bundles = document.Rows<MergeActivityBundleConfig>("bundle");
        JT5CfgKD4GlobalConfigManager::Instance().InitConfig(document);
        JT5CfgKD4GameConfigManager::Instance().InitConfig(document);
        JT5CfgKD4TaskConfigManager::Instance().InitConfig(document);
        // These three get no document, so they come after the three that do.
        GlobalConfigManager::Instance().InitConfigs();
        GameConfigManager::Instance().InitConfigs();
        TaskConfigManager::Instance().InitConfig();
        std::tie(ActivityConfigs, HelpConfigs) = std::move(rows);
        // When the document has no such table, the bundle rows from before stay in force.
        if (!bundles.IsNone()) BundleConfigs = std::move(bundles);
        AddEventTexts(document);
    });
}

const MergeActivityConfig* MergeActivityConfigManager::GetActivityConfig() const { return FirstRowOf(ActivityConfigs); }
const MergeActivityBundleConfig* MergeActivityConfigManager::GetBundleConfig() const {
    return FirstRowOf(BundleConfigs);
}

// --- the event -------------------------------------------------------------------------------------------------------

bool MergeActivityModel::InitConfigs(TextView configJson) {
    return MergeActivityConfigManager::Instance().InitConfigs(configJson);
}

void MergeActivityModel::InitFromServerData(const ResActivity& entry) {
    // An open board would go on showing the cells of the event before.
    if (!ActivityId.IsEmpty() && entry.activityId != ActivityId) {
        // This must come before the base class takes the entry, as ActivityId still names the
        // earlier event here. New data for the same event leaves the board open.
        if (Ref<MergeMainController> window = MergeMainController::Instance()) window->Close();
        MergeGuides().ForgetRun();
    }
    ActivityEntity::InitFromServerData(entry);
    StartGame();
}

void MergeActivityModel::StartGame() {
    // Also runs after Reset. The user groups are ready before the board and the tasks start.
    KD4::UserGroupManager::Instance().Init();
    KD4::UserGroupManager::UpdateSubUserGroup();
    BoardModel().Init();
    TaskModule().Init();
}

bool MergeActivityModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && MeetsConditions(ActivityConfig());
}

const MergeActivityConfig* MergeActivityModel::ActivityConfig() const {
    return MergeActivityConfigManager::Instance().GetActivityConfig();
}

static SavedMap<Text, StorageCookMergeActivity>& AllMergeRecords() {
    return GetStorage<StorageActivity>().ActivityMerge;
}

static void TakeTicketsOf(StorageCookMergeActivity& ended) {
    // Each record is settled once. Without the mark, a later Clear would empty the shared purse
    // again and take the tickets of the event now running.
    if (ended.IsCheckEnd) return;
    ended.IsCheckEnd = true;
    UserDataMoudule::SetRes(ResourceId::MergeEventCoin, 0);
}

StorageCookMergeActivity& MergeActivityModel::GetStorageActivityData() {
    // All events have one purse: the earlier ones, also one that was cut short, are settled before this one pays into
    // it.
    StorageCookMergeActivity& record = RecordIn(AllMergeRecords(), [](StorageCookMergeActivity& made) {
        // The new record is already in the map when this runs, so it is told apart by its address.
        for (auto& [key, earlier] : AllMergeRecords())
            if (&earlier != &made) TakeTicketsOf(earlier);
    });
    // Written at each access, so a changed end also reaches the save.
    record.EndTime = int64_t(EndTime);
    return record;
}

Text MergeActivityModel::GetResFolder() const {
    // The sub type follows directly, without a separator, so the prefab folders must be named
    // "Merge" or "Merge2" plus that type.
    return (IsSecondKind() ? "Prefabs/UI/Activities/Merge2" : "Prefabs/UI/Activities/Merge") + SubActivityType;
}

Text MergeActivityModel::GetAtlas() const { return IsSecondKind() ? "Merge2Atlas" : "MergeAtlas"; }

void MergeActivityModel::SendShowEntryBI() {
    // The day of the last report is kept in the event's record, so the limit holds across restarts
    // of the game.
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

void MergeActivityModel::Reset() {
    // Just the record goes; the next access makes a new one, with its first play free again. The
    // purse is not touched.
    AllMergeRecords().Remove(StorageKey());
    if (IsActivityOpened()) StartGame();
}

// --- tickets ---------------------------------------------------------------------------------------------------------

static void TellTicketBars() { Bus().DispatchEvent(ResChangeEvent(ResourceId::MergeEventCoin, ResHostUI::None)); }

void MergeActivityModel::AddEventCoin() {
    if (!IsActivityOpened()) return;
    TellTicketBars();
    UserDataMoudule::AddRes(ResourceId::MergeEventCoin, LevelProduce(), {ItemChangeReason::PlayLevel});
}

bool MergeActivityModel::CanPlayMerge() {
    // IsFree reads the other way round: it is false until the first play, which costs nothing, and
    // true from then on, when each play has its price.
    if (!GetStorageActivityData().IsFree) return true;
    return ActivityConfig() && UserDataMoudule::CanAford(ResourceId::MergeEventCoin, ActivityConfig()->ProduceCost);
}

void MergeActivityModel::CostEventCoin() {
    if (!IsActivityOpened()) return;
    StorageCookMergeActivity& record = GetStorageActivityData();
    // On a new record the first call takes nothing and sets the flag; the second takes
    // ProduceCost. Nothing here asks whether the purse holds enough, which is for CanPlayMerge to
    // answer beforehand.
    if (record.IsFree)
        UserDataMoudule::CostRes(ResourceId::MergeEventCoin, ActivityConfig()->ProduceCost,
                                 {ItemChangeReason::PlayMerge});
    record.IsFree = true;
    Bus().DispatchEvent(EventEnum::RefreshUI);
    TellTicketBars();
}

bool MergeActivityModel::CanShowRedPoint() { return !TaskModule().IsCompleteAllTask() && CanPlayMerge(); }

void MergeActivityModel::Clear() {
    // Records that are settled already are passed over, so this can run as often as the popups are
    // tidied.
    for (StorageCookMergeActivity* ended : EndedRecordsIn(AllMergeRecords())) TakeTicketsOf(*ended);
}

// --- rewards ---------------------------------------------------------------------------------------------------------

void MergeActivityModel::AddReward(const MergeTask& taskConfig) {
    ReportTaskReward(taskConfig.id);
    // A task pays either items or a building. The building is unlocked in the town and adds
    // nothing to the player's items.
    if (!taskConfig.PaysItems()) return events::TownPrizes::UnlockDecoBuilding(taskConfig.BuildingId());
    for (auto [id, count] : taskConfig.Rewards())
        CommonUtils::AddReward(id, count, {ItemChangeReason::MergeTaskReward, ToText(taskConfig.id)}, false);
}

void MergeActivityModel::OpenReward(const MergeTask& taskConfig, Function<void()> onClose) {
    if (taskConfig.PaysItems()) {
        // No window opens for nothing, and the board would wait for its end.
        List<core::UIItemData> rewards = taskConfig.Rewards();
        // With counts of 0 and 3 the window shows one reward; with nothing but zeros `onClose`
        // runs at once.
        rewards.RemoveIf([](const core::UIItemData& reward) { return reward.count < 1; });
        if (rewards.empty()) return onClose();
        // After the last one the main window closes, and they fly home.
        bool staysOpen = MergeMainController::Instance() && !TaskModule().IsCompleteAllTask();
        RewardSource source = staysOpen ? RewardSource::MergeMainController : RewardSource::Other;
        return CommonGetRewardController::Open(rewards, source, true, onClose);
    }
    int building = taskConfig.BuildingId();
    // For a building the board closes and the view moves to it in the town. `onClose` is not run
    // on this path.
    if (Ref<MergeMainController> window = MergeMainController::Instance()) window->Close();
    // Takes the number by value, since it may run long after this call, when the reward window
    // closes.
    auto showOff = [building] { events::TownPrizes::FocusToBuildingItemAsync({building}); };
    Ref<Sprite> icon = events::TownPrizes::BuildingIcon(building);
    // Without a picture there is nothing to put in a window, so the town is shown straight away.
    if (!icon) return showOff();
    CommonGetSpecialRewardController::Open(List<Ref<Sprite>>{icon}, RewardSource::Other, true, showOff);
}

// --- the bundle ------------------------------------------------------------------------------------------------------

bool MergeActivityModel::CanShowBundle() {
    const MergeActivityBundleConfig* bundle = MergeActivityConfigManager::Instance().GetBundleConfig();
    // With a BuyNum of 2 the bundle shows at counts 0 and 1 and is gone at 2. The count lies in
    // the event's record, so a new event starts from 0.
    return bundle && GetStorageActivityData().BuyBundleCount < bundle->BuyNum;
}

void MergeActivityModel::Purchase(int shopId) {
    const TableShop* row = StoreUIModel::GetShopConfigById(shopId);
    // An unknown shop id still goes to the store, just without a price in the report.
    StoreUIModel::Instance().Purchase(
        shopId, {MonetizationIAPEventPlacement::PlacementMergebunldeBundle, row ? ToText(row->price) : Text("")},
        MergeMainController::Instance() ? RewardSource::MergeMainController : RewardSource::Other);
}

Text MergeActivityModel::RewardOfBundle(int shopId) {
    const MergeActivityBundleConfig* bundle =
        FirstRowOf(MergeActivityConfigManager::Instance().BundleConfigs, &MergeActivityBundleConfig::ShopId, shopId);
    return bundle ? bundle->Reward : Text("");
}

std::optional<Map<ResourceId, int>> MergeActivityModel::PurchasedSuccessfully(int shopId, const Text& note) {
    // The note from the time of purchase comes first; the present row serves when a sale carries
    // none.
    Text reward = note.IsEmpty() ? RewardOfBundle(shopId) : note;
    // Without a known reward nothing is granted, and the purchase does not count towards the
    // bundle's limit.
    if (reward.IsEmpty()) return std::nullopt;
    ++GetStorageActivityData().BuyBundleCount;
    UIManager::CloseWindow<MergeBundleController>();
    // Queued, so that the machine's price is judged by the tickets that the store is about to add.
    Bus().DispatchEvent(EventEnum::RefreshMergeMainUI);
    return RewardSetOf(reward);
}

}  // namespace merge
