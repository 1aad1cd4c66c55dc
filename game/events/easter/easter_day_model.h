// The egg hunt: every won level counts, and so many wins reach a level of a free and a golden track.
#pragma once

#include "engine/draw/atlas.h"
#include "game/core/ui_item_data.h"
#include "game/events/easter/easter_day_config_manager.h"
#include "game/events/shared/reward_track.h"
#include "game/live/activity_entity.h"
#include "game/save/events/pass_records.h"
#include "game/store/product_kinds.h"

namespace events::easter {

enum class EasterDayRewardType { Normal, Box, Deco };

// One reward of one track, as it stands.
struct EasterDayUIModel {
    EasterDayActivityLevelConfig Config;
    bool IsFree;
    TrackState State;

    EasterDayRewardType RewardType() const {
        return EasterDayRewardType(IsFree ? Config.NormalRewardType : Config.PurchaseRewardType);
    }
    const Text& Rewards() const { return IsFree ? Config.NormalRewards : Config.PurchaseRewards; }
    // Empty, and 0, for a reward of the other kind.
    List<UIItemData> RewardList() const;
    int BuildingId() const;
    // Of a box or a building.
    Ref<Sprite> Picture() const;
};

class EasterDayModel : public ActivityEntityBaseModel<EasterDayModel>, public RewardTrack {
    COMPONENT(EasterDayModel)
public:
    using LevelRow = EasterDayActivityLevelConfig;

    bool IsActivityOpened() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/EasterDay" + SubActivityType; }
    static Text GetAtlas() { return "EasterDayAtlas"; }
    // A first level that needs no win is reached in a new one.
    StorageCookEasterDayActivity& GetStorageActivityData();

    // --- Levels ---

    static const List<LevelRow>& Levels() { return EasterDayConfigManager::Instance().ActivityLevelConfigs; }
    static int GetMaxLevel();
    int CurrentLevel() { return GetStorageActivityData().Level; }
    bool IsUnlockedAllLevels() { return CurrentLevel() >= GetMaxLevel(); }
    // Counts wins, while it is open.
    void AddProgress(int finishNum);
    // The wins since the level that is reached, and those from there to the next; none without such rows.
    struct Way {
        int done, need;
    };
    std::optional<Way> WayToNextLevel();
    // What has been reached can be claimed from now on.
    void Refresh();

    TrackAnimation GetLevelAnimationType() override;
    void OnLevelUnlockAnimationEnd() override { Refresh(); }
    void OnActivedTicketAnimationEnd() override;
    bool IsPlayActivedTicketAnimation() override { return GetStorageActivityData().IsPlayPurchasedAnimation; }
    float GetLevelProgressFromVaule() override { return GetStorageActivityData().LastLevelProgress / 100.0f; }
    float GetLevelProgressToValue() override;
    void SaveLastLevelProgress(float progress) override {
        GetStorageActivityData().LastLevelProgress = int(progress * 100);
    }
    int GetAutoScrollCellIndex(bool scroll2AnimationCell) override;

    // --- Rewards ---

    EasterDayUIModel RewardOf(const LevelRow& level, bool isFree);
    bool HasCanClaim();
    // The main window closes for it. A building that the town doesn't have stays to be claimed.
    void Claim(const EasterDayUIModel& reward);

    bool IsPurchased() { return GetStorageActivityData().IsPurchased; }
    void Purchase();
    // With the storage key of the event that it was bought in. One that comes after that has ended pays at once what
    // the golden track would have given; its buildings are owned then. None while the payment stays owed.
    std::optional<RewardSet> PurchasedSuccessfully(const Text& boughtIn);

    // --- What opens by itself ---

    bool CheckIfCanAutoOpenMain() { return GetLevelAnimationType() != TrackAnimation::None; }
    bool TryAutoOpenMain();
    bool TryAutoOpenAnnouncement();
    void SendShowEntryBI();

    // For the developers.
    void Reset();

private:
    bool InitConfigs(TextView configJson) override;
};

inline EasterDayModel& Easter() { return EasterDayModel::Instance(); }

}  // namespace events::easter
