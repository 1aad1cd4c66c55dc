// For a player who has been away for some days: a calendar of presents, goals among his next levels, and a bundle. It
// is no event of the server's: it starts itself, by the daily bonus's last day and the device's clock.
#pragma once

#include "game/config/tables/reward_tables.h"
#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"
#include "game/save/meta/reward_records.h"
#include "game/store/product_kinds.h"

namespace events::back_reward {

enum class BackRewardState { CanntClaim, Claimed, CanClaim };
enum class SiginInRewardState { CanntClaim, CanClaim, ClaimFinished };
enum class BackRewardType { SiginIn, Help, Bundle };  // the window's tabs
enum class RewardStyle { Normal, Box };

struct BackRewardSignInUIModel {
    BackRewardState RewardState{};
    TableBackRewardSign_In Config;
    int Day = 0;  // from 0
    List<UIItemData> RewardList;
};

struct BackRewardHelpUIModel {
    static constexpr int SubLevelIdx = 1;

    BackRewardState RewardState{};
    TableBackRewardHelp Config;
    int LevelIdx = 0;
    List<UIItemData> RewardList;

    bool IsBox() const { return RewardStyle(Config.type) == RewardStyle::Box; }
};

class BackRewardModel : public Singleton<BackRewardModel> {
public:
    static Text GetUIPath() { return "Return/"; }
    static Text GetResFolder() { return "Prefabs/UI/Return/"; }
    static StorageBackReward& Storage();

    // Counts a new day, and starts an offer that is due.
    bool IsActivityOpened();
    int64_t GetActivityLeftTime() const;
    Text GetActivityLeftTimeString() const;

    // As they are now, in the order of their tables, but for goals beyond the world's last level.
    List<BackRewardSignInUIModel> SignInUIModels() const;
    List<BackRewardHelpUIModel> HelpUIModels() const;
    int CanClaimRewardCount() const;
    SiginInRewardState GetClaimSiginInRewardeState() const;
    // -1 when there is none.
    int GetCanClaimHelpIndex() const;
    bool CanShowRedPoint(BackRewardType type) const;

    // Every day that is due.
    void ClaimSiginInReward();
    void ClaimHelpReward(const BackRewardHelpUIModel& model);

    // Null without a row.
    static const TableBackRewardBundle* BundleConfig();
    bool CanBuyBundle() const;
    void BuyBundle();
    // What the store is to grant; none without a row.
    std::optional<RewardSet> PurchasedSuccessfully();

    BackRewardType GetAutoForceType() const { return TabWithNews().value_or(BackRewardType::SiginIn); }
    bool TryAutoOpen();
    bool TryAutoOpenWhenLevelSuccess(int levelId);
    void Reset();

private:
    void CheckConsecutiveLoginDays();
    void Begin();
    std::optional<BackRewardType> TabWithNews() const;
};

inline BackRewardModel& Welcome() { return BackRewardModel::Instance(); }

}  // namespace events::back_reward
