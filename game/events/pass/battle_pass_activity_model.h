// The pass: wins earn its coins, coins reach levels, and each level has a free reward and a golden one, for which the
// player buys the ticket. One model serves its twelve skins, of which one runs at a time.
//
// Coins are counted twice: the record's total reaches the levels, and the purse pays for a level when the window has
// shown it. Only then is it the current level, and its rewards can be claimed.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/events/pass/battle_pass_config_manager.h"
#include "game/events/shared/reward_track.h"
#include "game/live/activity_entity.h"
#include "game/live/activity_type.h"
#include "game/save/events/pass_records.h"
#include "game/store/product_kinds.h"

namespace events::pass {

enum class BattlePassActivityState { WillOpen, Open, WillEnd, Ended };
// These are in the config and in the save.
enum class BattlePassRewardType { Normal, DecoStage, PlayerHead, Box };

// One of a level's two rewards, as it is now.
struct BattlePassRewardModel {
    BattlePassActivityLevelConfig LevelConfig;
    bool IsFree = true;
    TrackState State = TrackState::Locked;

    BattlePassRewardType RewardType() const;
    const Text& Rewards() const { return IsFree ? LevelConfig.NormalRewards : LevelConfig.PurchaseRewards; }
    List<UIItemData> RewardList() const;  // of items and boxes
    int PlayerHeadId() const;
};

// What ended passes have handed over.
struct BattlePassAutoClaimRewardModel {
    RewardSet NormalRewardDict;
    List<int> PlayerHeadIcons, BuildingList;
    List<Ref<Sprite>> StageIcons;
};

class BattlePassActivityModel : public ActivityEntityBaseModel<BattlePassActivityModel>, public RewardTrack {
    COMPONENT(BattlePassActivityModel)
public:
    using LevelRow = BattlePassActivityLevelConfig;

    // --- The event (battle_pass_activity_model.cpp) ---

    static List<EActivityType> Kinds();

    bool IsActivityOpened() override;
    // Its first hours are only an announcement.
    bool IsActivityRealOpened();
    BattlePassActivityState GetBattlePassActivityState();
    int64_t GetActivityWillOpenLeftTime();
    Text GetActivityWillOpenLeftTimeString();
    // For how long its end has been announced.
    int64_t GetActivityWllEndTime();

    StorageCookBattlePassActivity& GetStorageActivityData();
    // For the developers.
    void Reset();

    int GetTypeNum() const;           // its skin, 1 to 12
    Text GetActivityTypeNum() const;  // the same in names; empty for the first
    // These skins show the last reward beside the track, and have no row behind it.
    bool IsFixedFirstCell() const;
    // These have a countdown in the windows that sell.
    bool HasTimedOffers() const { return ActivityType == EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_8; }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/BattlePass" + SubActivityType; }
    Text GetAtlas() const { return AtlasOf(GetTypeNum()); }

    int AddEventCoinNum() const { return Config().EventCoin; }
    ResourceId EventCoinId() const { return ResourceId(Config().EventCoinId); }
    int ThemeId() const { return Config().ThemeId; }
    // None unless a ticket raises it.
    std::optional<int> MaxEnergy();

    bool IsActivedTicket() { return GetStorageActivityData().IsActivedTicket; }
    bool CanShowBundle();

    // Each answers whether its window has opened.
    bool TryAutoOpenAnnouncement();
    bool TryAutoOpenBundle();
    bool TryShowLevelPopup();
    bool CheckIfCanAutoOpenMain() { return GetLevelAnimationType() != TrackAnimation::None; }
    bool TryAutoOpenMain();

    // --- Levels and coins (battle_pass_levels.cpp) ---

    static const List<LevelRow>& Levels() { return BattlePassConfigManager::Instance().BattlePassLevelConfigs; }
    int CurrentLevel() { return GetStorageActivityData().Level; }
    int GetMaxLevel() const;
    int GetTotalEventCoinNumber() { return GetStorageActivityData().TotalEventCoin; }
    int GetTotalNeedEventCoinNumber() const { return NeedUpTo(GetMaxLevel()); }
    bool IsWillUnlockAllLevels();
    bool IsUnlockedAllLevels() { return CurrentLevel() >= GetMaxLevel(); }
    // The level whose bar is filling, and the coins in that bar.
    int GetLevelWithCoinNum();
    int GetCurrentLeftEventCoin();
    // What is still missing to that level.
    int GetUpgradeNeedEventCoin(int level) { return std::max(NeedUpTo(level) - GetTotalEventCoinNumber(), 0); }
    // How many levels beyond the current one so many more coins would reach.
    int CanUpLevel(int eventCoin);

    void AddEventCoinWhenLevelWin();
    // Counts towards the levels coins that the caller puts into the purse.
    void EventCoinPurchasedSuccessfully(int coinNum);

    // Who has finished every restaurant can't earn coins, and is given them all.
    bool CanOpenForceLevelUp();
    void ForceUnlcokAllLevels();

    int GemsForACoin = 0;  // levels are sold only once this is set
    bool CanBuyLevel() { return GemsForACoin > 0 && !IsUnlockedAllLevels(); }
    int CostDiamondNum(int targetLevel) { return GetUpgradeNeedEventCoin(targetLevel) * GemsForACoin; }
    bool CanAford(int targetLevel);
    bool BuyLevel(int targetLevel);

    // Makes claimable whatever was reached.
    void Refresh();

    TrackAnimation GetLevelAnimationType() override;
    void OnLevelUnlockAnimationEnd() override { Refresh(); }
    void OnActivedTicketAnimationEnd() override;
    bool IsPlayActivedTicketAnimation() override { return GetStorageActivityData().IsPlayActivedTicketAnimation; }
    float GetLevelProgressFromVaule() override;
    float GetLevelProgressToValue() override;
    void SaveLastLevelProgress(float progress) override;
    int GetAutoScrollCellIndex(bool scroll2AnimationCell) override;

    // --- Rewards and purchases (battle_pass_rewards.cpp) ---

    BattlePassRewardModel RewardOf(const LevelRow& level, bool isFree);
    bool HasCanClaim();
    // Closes the main window, grants the reward and shows it.
    void Claim(const BattlePassRewardModel& reward);
    // The golden items up to the current level, if that is one at which they are offered.
    RewardSet GetCurrentLevelPurchaseRewards();
    // Hands over what was reached and left in passes that have ended; true when there was some.
    bool TryAutoClaimReward();

    // A ticket or a bundle.
    void Purchase(int shopId);
    bool CanBuyBunlde(const BattlePassBundleConfig& bundle);
    // What the store is to add; none while the config doesn't know that product.
    std::optional<RewardSet> TicketPurchasedSuccessfully(int shopId);
    // A bundle's content goes with its payment, as its note: it may be granted when the pass is over.
    static Text RewardsOfBundle(int shopId);
    std::optional<RewardSet> PurchasedSuccessfully(int shopId, const Text& note = "");
    std::optional<RewardSet> CoinsPurchasedSuccessfully(int coins);

private:
    using StoredReward = StorageCookBattlePassRewardData;

    static Text AtlasOf(int typeNum);
    // All zeros without a config.
    static const BattlePassActivityConfig& Config();
    bool InitConfigs(TextView configJson) override;
    void SetUpRecord(StorageCookBattlePassActivity& record);

    int NeedUpTo(int level) const;
    // The last level that so many coins reach, or 0.
    int LevelReachedBy(int coins) const;
    void InitStorageBattlePassRewardData(int coinNum);
    void AddEventCoin(int coinNum, ItemChangeReason reason);
    static StoredReward& Store(StorageCookBattlePassActivity& record, const LevelRow& level, bool isFree,
                               TrackState state);

    void ClaimStage(int stageId);
    BattlePassAutoClaimRewardModel GetAutoClaimRewardModel();
};

inline BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }

inline TrackState StateOf(const StorageCookBattlePassRewardData& reward) { return TrackState(*reward.State); }

}  // namespace events::pass
