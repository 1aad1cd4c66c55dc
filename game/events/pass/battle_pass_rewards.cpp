// What the pass gives and sells.
#include "engine/base/numbers.h"
#include "game/assets/resources_manager.h"
#include "game/core/utils/string_utils.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_manager.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/pass/windows/pass_notices.h"
#include "game/events/pass/windows/pass_offers.h"
#include "game/events/shared/event_purchase.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/player_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::pass {

// Normal and Box rewards keep a list of item amounts in their text, so both can be read with
// RewardSetOf. A head's text is an id and a stage is given by number, so every reader of a reward
// text asks here first.
static bool HoldsItems(BattlePassRewardType type) {
    return type == BattlePassRewardType::Normal || type == BattlePassRewardType::Box;
}

// Amounts are added to what sum already holds: an id met with 5 in one text and 3 in the next ends
// as 8.
static void AddItems(RewardSet& sum, const Text& rewards) {
    for (auto [id, count] : RewardSetOf(rewards)) sum[id] += count;
}

// Answers its picture, if it has one.
static Ref<Sprite> GrantHead(int headId) {
    PlayerManager& player = PlayerManager::Instance();
    // A head that is already unlocked keeps the status it has. The red point is set in both cases.
    if (!player.IsHeadUnlock(headId)) player.SetHeadStatus(headId, HeadStatus::Unlock);
    player.UpdateHeadRedPoint(headId, true);
    return player.GetHeadIcon(headId);
}

// Gives the area stage, then each building listed for it. The theme is a parameter because
// leftovers are granted for the theme of an ended record, not of the running pass.
static void GrantStage(int themeId, int stageId) {
    DecoManager::Current()->RewardAreaTheme(themeId, stageId);
    for (int building : TownPrizes::GetStageBuidingList(themeId, stageId)) TownPrizes::UnlockDecoBuilding(building);
}

// A level row has one type column for each track, stored as a plain number, and IsFree picks the
// column.
BattlePassRewardType BattlePassRewardModel::RewardType() const {
    return BattlePassRewardType(IsFree ? LevelConfig.NormalRewardType : LevelConfig.PurchaseRewardType);
}

// A head or a stage gives an empty list, so callers must check before they take the first item.
List<UIItemData> BattlePassRewardModel::RewardList() const {
    return HoldsItems(RewardType()) ? StringUtils::StringToAwards(Rewards()) : List<UIItemData>();
}

// The whole reward text is the id in digits, and text that is no number gives 0. Ask only when
// RewardType is PlayerHead.
int BattlePassRewardModel::PlayerHeadId() const { return ParseInt(Rewards()).value_or(0); }

// --- claiming --------------------------------------------------------------------------------------------------------

BattlePassRewardModel BattlePassActivityModel::RewardOf(const LevelRow& level, bool isFree) {
    // The state is read from the save at the moment of the call, so the model returned is a
    // snapshot that goes stale once something is claimed. A level with no stored entry counts as
    // Locked.
    const StorageCookBattlePassActivity& record = GetStorageActivityData();
    const StoredReward* stored = (isFree ? record.NormalRewards : record.PurchaseRewards).Find(level.Id);
    return {level, isFree, stored ? StateOf(*stored) : TrackState::Locked};
}

// One Unlocked reward on either track is enough. WillUnlock does not count yet.
bool BattlePassActivityModel::HasCanClaim() {
    return std::ranges::any_of(Levels(), [this](const LevelRow& level) {
        return RewardOf(level, true).State == TrackState::Unlocked ||
               RewardOf(level, false).State == TrackState::Unlocked;
    });
}

void BattlePassActivityModel::Claim(const BattlePassRewardModel& reward) {
    // The state is looked up again instead of trusting reward.State, which may be old. A second
    // claim of the same reward ends here.
    if (RewardOf(reward.LevelConfig, reward.IsFree).State != TrackState::Unlocked) return;
    UIManager::CloseWindow<BattlePassMainController>();
    // Marked before anything is given, so a repeated call during the grant finds the reward no
    // longer Unlocked.
    Store(GetStorageActivityData(), reward.LevelConfig, reward.IsFree, TrackState::Claimed);
    if (HoldsItems(reward.RewardType())) {
        // The main window was closed above; for items it is handed on as the place to return to.
        ClaimAndReturn(RewardSetOf(reward.Rewards()), {ItemChangeReason::BattlepassReward},
                       &BattlePassMainController::Open);
    } else if (reward.RewardType() == BattlePassRewardType::DecoStage) {
        // A stage claim may also change the state of other levels, which is why it has its own
        // method.
        ClaimStage(reward.LevelConfig.ActivityAreaStageId);
    } else if (Ref<Sprite> head = GrantHead(reward.PlayerHeadId())) {
        CommonGetSpecialRewardController::Open(List<Ref<Sprite>>{head});
    }
    Refresh();
}

// A later stage holds the earlier ones, which are then claimed with it.
void BattlePassActivityModel::ClaimStage(int stageId) {
    // The grant comes before the loop below, which asks the area what is owned; in the other order
    // the new stage could not count.
    GrantStage(ThemeId(), stageId);
    BattlePassPreviewBuildingController::Open(stageId);
    // Without an area the loop changes nothing, as each entry needs it to prove that its stage is
    // owned.
    Ref<DecoArea> area = DecoWorld::AreaLib().Get(TownPrizes::GetAreaId(ThemeId(), stageId));
    StorageCookBattlePassActivity& record = GetStorageActivityData();
    for (auto* rewards : {&record.NormalRewards, &record.PurchaseRewards})
        for (auto& [level, stored] : *rewards)
            if (BattlePassRewardType(*stored.RewardType) == BattlePassRewardType::DecoStage && area &&
                area->ThemeStageOwned(ThemeId(), stored.StageId))
                stored.State = int(TrackState::Claimed);
}

// Sums the paid Normal rewards up to and including the current level, claimed or not: at level 3
// the rows with ids up to 3 count. Boxes, heads and stages are left out, and a current level that
// is not in the config gives an empty set.
RewardSet BattlePassActivityModel::GetCurrentLevelPurchaseRewards() {
    RewardSet sum;
    if (!Config().Levels().Contains(CurrentLevel())) return sum;
    for (const LevelRow& level : Levels())
        if (level.Id <= CurrentLevel() &&
            BattlePassRewardType(level.PurchaseRewardType) == BattlePassRewardType::Normal)
            AddItems(sum, level.PurchaseRewards);
    return sum;
}

// --- what was left ---------------------------------------------------------------------------------------------------

// All is granted here: the windows that follow may never be seen.
BattlePassAutoClaimRewardModel BattlePassActivityModel::GetAutoClaimRewardModel() {
    BattlePassAutoClaimRewardModel left;
    // Takes one stored reward, marks it claimed and files it in left by its kind. Items are only
    // summed here, while heads and stages are granted on the spot.
    auto gather = [&left](const StorageCookBattlePassActivity& record, StoredReward& reward) {
        // WillUnlock is taken along with Unlocked. Locked rewards are lost and Claimed ones were
        // given before.
        if (StateOf(reward) != TrackState::WillUnlock && StateOf(reward) != TrackState::Unlocked) return;
        // This mark keeps the next call from giving the same reward again.
        reward.State = int(TrackState::Claimed);
        auto type = BattlePassRewardType(*reward.RewardType);
        if (HoldsItems(type)) return AddItems(left.NormalRewardDict, reward.Rewards);
        if (type == BattlePassRewardType::PlayerHead) {
            int headId = ParseInt(*reward.Rewards).value_or(0);
            // GrantHead runs for each reward, but a head without a picture is not listed for show,
            // and one that appears twice is listed once.
            if (GrantHead(headId) && !left.PlayerHeadIcons.Contains(headId)) left.PlayerHeadIcons.push_back(headId);
            return;
        }
        // What is neither items nor a head is handled as a stage, with the theme and look of the
        // ended record.
        GrantStage(record.ThemeId, reward.StageId);
        for (int building : TownPrizes::GetStageBuidingList(record.ThemeId, reward.StageId))
            left.BuildingList.push_back(building);
        if (Ref<Sprite> icon =
                ResourcesManager::Instance().GetSpriteVariant(AtlasOf(record.TypeNum), *reward.StageIcon))
            left.StageIcons.push_back(icon);
    };
    for (StorageCookBattlePassActivity* record : EndedRecordsIn(GetStorage<StorageActivity>().ActivityBattlePass))
        for (auto& [level, free] : record->NormalRewards) {
            if (free.Rewards->IsEmpty()) continue;
            gather(*record, free);
            gather(*record, record->PurchaseRewards[level]);
        }
    // The summed items of all ended records go out in one grant.
    Grant(left.NormalRewardDict, {ItemChangeReason::BattlepassReward, {}, "auto"});
    return left;
}

// Items, then faces, then buildings: each window's closing leads to the next.
static void ShowLeftovers(BattlePassAutoClaimRewardModel left) {
    // Each call empties the part it is about to show before the lambda copies left, so the next
    // call finds it gone and moves on. With items, two heads and a stage picture, the first call
    // shows the items, the second both heads, the third the stage, and the fourth goes to the
    // buildings. Without the exchange the same window would come back forever.
    if (RewardSet items = std::exchange(left.NormalRewardDict, {}); !items.empty())
        return CommonGetRewardController::Open(items, RewardSource::Other, {}, true, [left] { ShowLeftovers(left); });
    List<Ref<Sprite>> pictures;
    for (int headId : std::exchange(left.PlayerHeadIcons, {}))
        pictures.push_back(PlayerManager::Instance().GetHeadIcon(headId));
    // Stage pictures are taken only when no head picture is waiting; otherwise they stay in left
    // for the next round.
    if (pictures.empty()) pictures = std::exchange(left.StageIcons, {});
    if (!pictures.empty())
        return CommonGetSpecialRewardController::Open(pictures, RewardSource::Other, true,
                                                      [left] { ShowLeftovers(left); });
    TownPrizes::FocusToBuildingItemAsync(left.BuildingList);
    // Reached once no window remains, and ends the stage that TryAutoClaimReward put into manual
    // mode.
    PopupManager::Instance().FinishCurrentStage(true);
}

bool BattlePassActivityModel::TryAutoClaimReward() {
    BattlePassAutoClaimRewardModel left = GetAutoClaimRewardModel();
    if (left.NormalRewardDict.empty() && left.PlayerHeadIcons.empty() && left.StageIcons.empty()) return false;
    // Manual mode starts before the first window, since the chain ends the popup stage itself.
    PopupManager::Instance().StartManualMode();
    ShowLeftovers(std::move(left));
    return true;
}

// --- purchases -------------------------------------------------------------------------------------------------------

void BattlePassActivityModel::Purchase(int shopId) {
    PurchaseFor(*this, shopId, MonetizationIAPEventPlacement::PlacementBattlepassShop);
}

// Each bundle sells once per stored record, as PurchasedSuccessfully notes its shop id there.
bool BattlePassActivityModel::CanBuyBunlde(const BattlePassBundleConfig& bundle) {
    return !GetStorageActivityData().BundleIds.Contains(bundle.ShopId);
}

// An id with no ticket config gives nullopt. Success gives an empty set, because the ticket's
// coins are added right here and nothing is left for the caller to grant.
std::optional<RewardSet> BattlePassActivityModel::TicketPurchasedSuccessfully(int shopId) {
    const BattlePassTicketConfig* ticket = BattlePassConfigManager::Instance().GetTicketConfig(shopId);
    if (!ticket) return std::nullopt;
    StorageCookBattlePassActivity& record = GetStorageActivityData();
    if (ticket->EventCoin > 0) AddEventCoin(ticket->EventCoin, ItemChangeReason::Iap);
    // Set but not cleared, so a later ticket without energy does not take the bonus away.
    if (ticket->IsAddEnergy) record.IsAddEnergy = true;
    record.IsActivedTicket = true;
    // Only Locked entries move on; those already further along keep their state.
    for (auto& [level, golden] : record.PurchaseRewards)
        if (StateOf(golden) == TrackState::Locked) golden.State = int(TrackState::WillUnlock);

    BattlePassBuyController::CloseWithHidden();
    UIManager::CloseWindow<BattlePassRewardShowController>();
    if (HomeScreen::Opened()) BattlePassMainController::Open();
    // Sent after the main window is opened, since before that it would not exist to react.
    EventDispatcher::Instance().DispatchEvent(EventEnum::PlayActivedTicketAnimation);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshBattlePassTicketBundleUI);
    return RewardSet();
}

// An unknown id gives an empty text, which PurchasedSuccessfully takes as a failure.
Text BattlePassActivityModel::RewardsOfBundle(int shopId) {
    const BattlePassBundleConfig* bundle = BattlePassConfigManager::Instance().GetBundleConfig(shopId);
    return bundle ? bundle->Rewards : Text("");
}

std::optional<RewardSet> BattlePassActivityModel::PurchasedSuccessfully(int shopId, const Text& note) {
    // The note that came with the sale wins, and the config is read only when the note is empty.
    // If both are empty, nothing is closed or recorded.
    Text content = note.IsEmpty() ? RewardsOfBundle(shopId) : note;
    if (content.IsEmpty()) return std::nullopt;
    UIManager::CloseWindow<BattlePassGiftBagController>();
    // The popup stage is finished only if the main window was really open.
    if (UIManager::CloseWindow<BattlePassMainController>()) PopupManager::Instance().FinishCurrentStage(true);
    SavedList<int>& bought = GetStorageActivityData().BundleIds;
    if (!bought.Contains(shopId)) bought.Add(shopId);
    RewardSet rewards = RewardSetOf(content);
    // Coins inside a bundle take the same path as coins bought alone, and they stay in the
    // returned set.
    if (const int* coins = rewards.Find(EventCoinId())) EventCoinPurchasedSuccessfully(*coins);
    return rewards;
}

// Takes an amount, not a shop id. When the pass is not really open it adds nothing and gives
// nullopt.
std::optional<RewardSet> BattlePassActivityModel::CoinsPurchasedSuccessfully(int coins) {
    if (!IsActivityRealOpened()) return std::nullopt;
    EventCoinPurchasedSuccessfully(coins);
    return RewardSet{{EventCoinId(), coins}};
}

}  // namespace events::pass
