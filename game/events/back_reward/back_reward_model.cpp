/*
 * Runs the offer for a returning player from the saved record and the config tables.
 * IsActivityOpened is the gate: it counts the day, keeps a running offer open or begins a new one,
 * which clears the old record. The lists of days and goals are rebuilt from that record at every
 * call, so a claim needs only to save its id and the next list shows it. Claims and the purchase
 * close the window, record what was taken and then tell listeners to refresh.
 */
#include "game/events/back_reward/back_reward_model.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/events/event_config.h"
#include "game/config/table_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/string_utils.h"
#include "game/events/back_reward/back_reward_reports.h"
#include "game/events/back_reward/return_ui_controller.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/rewards.h"
#include "game/home/daily/local_day.h"
#include "game/live/activity_entity.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::back_reward {

// The table is read when it is first asked for and kept, so the row references and pointers handed
// out here go on pointing into the same list.
template <class Row>
struct KeptTable : Singleton<KeptTable<Row>> {
    List<Row> rows = TableManager::Instance().GetTable<Row>();
};

template <class Row>
static const List<Row>& Rows() {
    return KeptTable<Row>::Instance().rows;
}

static const TableBackRewardConfig* Config() { return FirstRowOf(Rows<TableBackRewardConfig>()); }

static BackRewardState StateOf(bool isReached, bool isClaimed) {
    // A claim outranks the condition, so a row that was claimed can't become due again.
    return isClaimed ? BackRewardState::Claimed : isReached ? BackRewardState::CanClaim : BackRewardState::CanntClaim;
}

constexpr auto IsDue = [](const auto& model) { return model.RewardState == BackRewardState::CanClaim; };

// 0 beyond the world's last level.
static int FirstLevelIdAt(int levelIdx) {
    // Levels are saved and compared by index here, but passed levels are known by id; this turns
    // the one into the other.
    const LevelModel* level = ClientMgr::Instance().GetMainLevelMode(levelIdx);
    return level ? level->FirstLevelId : 0;
}

static void TellWindow() { EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshBackRewardUI); }

StorageBackReward& BackRewardModel::Storage() { return GetStorage<StorageGlobal>().BackReward; }

// --- its time --------------------------------------------------------------------------------------------------------

bool BackRewardModel::IsActivityOpened() {
    const TableBackRewardConfig* config = Config();
    if (!config) return false;
    // The day is counted before the time is tested, so the first call on a new day already makes
    // that day's present due.
    CheckConsecutiveLoginDays();
    int lastSeen = GetStorage<StorageGlobal>().DailyBonus.LastLoginDay;
    // Without a recorded last day there is no absence to measure.
    if (lastSeen == 0) return false;
    // A running offer stays open whatever the absence is now, and is not begun again.
    if (GetActivityLeftTime() > 0) return true;
    // The absence must reach dayCount: with 7, a player last seen on day 100 is refused on day 106
    // and passes this test on day 107.
    if (LocalDay() - lastSeen < config->dayCount ||
        !ActivityModel::CheckOpenType(config->openType, config->openTypeParam, Format("回归奖励{0}", config->id)))
        return false;
    Begin();
    return true;
}

void BackRewardModel::Begin() {
    ReportBegun();
    // Claims and purchases of an earlier offer go first, or their ids would block the same rows in
    // this one. The fields below must be set after it.
    Reset();
    StorageBackReward& record = Storage();
    record.LastLoginDay = LocalDay();
    record.StartDay = LocalDay();
    record.StartTime = CommonUtils::GetTimeStamp();
    record.IsOpened = true;
    const LevelModel* reached = ClientMgr::Instance().GetLevelMode(ClientMgr::Instance().MainMaxLevel());
    // Goals are counted from the level reached at this moment, so they lie ahead of each player
    // alike. Without such a level they count from 0.
    record.StartLevelIdx = reached ? reached->Idx : 0;
}

void BackRewardModel::Reset() { ClearSaved(Storage()); }

void BackRewardModel::CheckConsecutiveLoginDays() {
    StorageBackReward& record = Storage();
    // Nothing is counted before a first offer, twice on one day, or when the clock has gone back.
    if (record.LastLoginDay == 0 || DayOfPresent(record.LastLoginDay) >= LocalDay()) return;
    record.LastLoginDay = LocalDay();
    // Days on which the offer is looked at are counted, and a gap neither resets the count nor
    // adds more than one: coming back after three days adds 1.
    record.ConsecutiveLoginDays = record.ConsecutiveLoginDays + 1;
}

int64_t BackRewardModel::GetActivityLeftTime() const {
    if (!Config()) return 0;
    // With a durationDay of 7 it ends seven times DayMs after StartTime. The result is never
    // negative, so 0 means that it is over or was not begun.
    return std::max<int64_t>(Storage().StartTime + Config()->durationDay * DayMs - CommonUtils::GetTimeStamp(), 0);
}

Text BackRewardModel::GetActivityLeftTimeString() const {
    return CommonUtils::FormatLongToTimeStr(GetActivityLeftTime(), false);
}

// --- what is due -----------------------------------------------------------------------------------------------------

List<BackRewardSignInUIModel> BackRewardModel::SignInUIModels() const {
    List<BackRewardSignInUIModel> days;
    for (const TableBackRewardSign_In& row : Rows<TableBackRewardSign_In>()) {
        // The list's size is the index of the row being added. With a count of 0 the first row is
        // reached at once; with 2, the rows 0, 1 and 2 are.
        BackRewardState state = StateOf(days.size() <= Storage().ConsecutiveLoginDays,
                                        Storage().ClaimedSiginInRewardStages.Contains(row.id));
        days.push_back({state, row, days.size(), StringUtils::StringToAwards(row.itemlist)});
    }
    return days;
}

List<BackRewardHelpUIModel> BackRewardModel::HelpUIModels() const {
    List<BackRewardHelpUIModel> goals;
    for (const TableBackRewardHelp& row : Rows<TableBackRewardHelp>()) {
        // The row's level is an offset from the start: 5 with a StartLevelIdx of 40 gives level
        // index 45.
        int levelIdx = row.level_id + Storage().StartLevelIdx, levelId = FirstLevelIdAt(levelIdx);
        // A skipped row leaves no gap, so a position in this list may differ from the row's
        // position in the table.
        if (levelId == 0) continue;
        BackRewardState state =
            StateOf(CommonUtils::IsPassedLevel(levelId), Storage().ClaimedHelpRewardStages.Contains(row.id));
        goals.push_back({state, row, levelIdx, StringUtils::StringToAwards(row.itemlist)});
    }
    return goals;
}

int BackRewardModel::CanClaimRewardCount() const {
    return std::ranges::count_if(SignInUIModels(), IsDue) + std::ranges::count_if(HelpUIModels(), IsDue);
}

SiginInRewardState BackRewardModel::GetClaimSiginInRewardeState() const {
    List<BackRewardSignInUIModel> days = SignInUIModels();
    // One present that is due decides the state, even if others are claimed or still to come.
    if (std::ranges::any_of(days, IsDue)) return SiginInRewardState::CanClaim;
    auto isClaimed = [](const BackRewardSignInUIModel& day) { return day.RewardState == BackRewardState::Claimed; };
    // An empty table counts as finished.
    return std::ranges::all_of(days, isClaimed) ? SiginInRewardState::ClaimFinished : SiginInRewardState::CanntClaim;
}

int BackRewardModel::GetCanClaimHelpIndex() const {
    List<BackRewardHelpUIModel> goals = HelpUIModels();
    auto due = std::ranges::find_if(goals, IsDue);
    // The index is a position in HelpUIModels, not a row's id.
    return due == goals.end() ? -1 : due - goals.begin();
}

bool BackRewardModel::CanShowRedPoint(BackRewardType type) const {
    if (type == BackRewardType::SiginIn) return GetClaimSiginInRewardeState() == SiginInRewardState::CanClaim;
    // The bundle never has a red point, even while it can be bought.
    return type == BackRewardType::Help && GetCanClaimHelpIndex() >= 0;
}

// --- claims ----------------------------------------------------------------------------------------------------------

void BackRewardModel::ClaimSiginInReward() {
    RewardSet rewards;
    Text claimedIds = "";
    // The loop runs over a list built beforehand, so saving claims inside it doesn't change which
    // days are due.
    for (const BackRewardSignInUIModel& day : SignInUIModels()) {
        if (!IsDue(day)) continue;
        Storage().ClaimedSiginInRewardStages.Add(day.Config.id);
        // Days 1 and 2 give "1-2-", which serves both the report and the reason of the grant.
        claimedIds = Format("{0}{1}-", claimedIds, day.Config.id);
        // Equal items are added up across days: 50 and 100 of one id are granted as 150.
        for (UIItemData reward : day.RewardList) rewards[reward.id] += reward.count;
    }
    // With nothing due it ends here, before the window is closed or anything is reported.
    if (claimedIds.IsEmpty()) return;
    UIManager::CloseWindow<ReturnUIController>();
    ReportDaysClaimed(claimedIds);
    Grant(rewards, {ItemChangeReason::ReturnReward, claimedIds, "sigin_in"});
    CommonGetRewardController::Open(rewards);
    TellWindow();
}

void BackRewardModel::ClaimHelpReward(const BackRewardHelpUIModel& model) {
    // The model is a snapshot that may be older than the record, so the record is asked. Whether
    // the goal was reached is not tested here: the caller must pass one that is due.
    if (Storage().ClaimedHelpRewardStages.Contains(model.Config.id)) return;
    UIManager::CloseWindow<ReturnUIController>();
    // Saved before the grant, so a repeated call stops at the test above.
    Storage().ClaimedHelpRewardStages.Add(model.Config.id);
    ReportGoalClaimed(model.Config.id);
    for (UIItemData reward : model.RewardList)
        CommonUtils::AddReward(reward.id, reward.count,
                               {ItemChangeReason::ReturnReward, ToText(model.Config.id), "help"}, !model.IsBox());
    // A box shows its contents in the reward window; other rewards fly to their places by an
    // event.
    if (model.IsBox()) {
        CommonGetRewardController::Open(model.RewardList);
    } else {
        EventDispatcher::Instance().DispatchEvent(FlyRewardsEvent(model.RewardList));
    }
    TellWindow();
}

// --- the bundle ------------------------------------------------------------------------------------------------------

const TableBackRewardBundle* BackRewardModel::BundleConfig() { return FirstRowOf(Rows<TableBackRewardBundle>()); }

bool BackRewardModel::CanBuyBundle() const {
    // One purchase per offer: the id stays in the record until the next offer clears it.
    return BundleConfig() && !Storage().PurchasedBundles.Contains(BundleConfig()->id);
}

void BackRewardModel::BuyBundle() {
    if (!CanBuyBundle()) return;
    int shopId = BundleConfig()->shopId;
    // The price goes along for the placement data, and is left empty if the shop has no such row.
    const TableShop* row = StoreUIModel::GetShopConfigById(shopId);
    StoreUIModel::Instance().Purchase(
        shopId, {MonetizationIAPEventPlacement::PlacementBackRewardBundle, row ? ToText(row->price) : Text("")},
        RewardSource::Other);
}

std::optional<RewardSet> BackRewardModel::PurchasedSuccessfully() {
    if (!BundleConfig()) return std::nullopt;
    UIManager::CloseWindow<ReturnUIController>();
    // The test keeps the id from being added twice. The rewards are returned either way, as the
    // store does the granting.
    if (CanBuyBundle()) Storage().PurchasedBundles.Add(BundleConfig()->id);
    TellWindow();
    return RewardSetOf(BundleConfig()->itemlist);
}

// --- opening by itself -----------------------------------------------------------------------------------------------

std::optional<BackRewardType> BackRewardModel::TabWithNews() const {
    // Presents come before goals, and both before the bundle, which counts as news for as long as
    // it can be bought.
    for (BackRewardType tab : {BackRewardType::SiginIn, BackRewardType::Help})
        if (CanShowRedPoint(tab)) return tab;
    return CanBuyBundle() ? std::optional(BackRewardType::Bundle) : std::nullopt;
}

bool BackRewardModel::TryAutoOpen() {
    std::optional<BackRewardType> tab = IsActivityOpened() ? TabWithNews() : std::nullopt;
    // The daily test comes last, so it is reached only when there is a tab to open.
    if (!tab || !ActivityEntity::OnceADay(Storage().AutoOpenDay)) return false;
    ReturnUIController::Open(*tab);
    return true;
}

bool BackRewardModel::TryAutoOpenWhenLevelSuccess(int levelId) {
    // A goal holds a level's index, while the caller gives an id, so the index is converted before
    // they are compared.
    auto isThatGoal = [&](const auto& goal) { return IsDue(goal) && FirstLevelIdAt(goal.LevelIdx) == levelId; };
    // This opening has no daily limit. It needs a goal on that very level which is reached and not
    // yet claimed.
    if (!IsActivityOpened() || std::ranges::none_of(HelpUIModels(), isThatGoal)) return false;
    ReturnUIController::Open(BackRewardType::Help);
    return true;
}

}  // namespace events::back_reward
