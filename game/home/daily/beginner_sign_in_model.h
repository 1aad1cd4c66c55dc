// A new player's welcome week: one reward on each calendar day on which he comes, and buildings on the seventh. Days
// away lose nothing, and it never repeats. The login switches it on at the first start.
#pragma once

#include "game/config/tables/reward_tables.h"
#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace save {
struct StorageBeginnerSignIn;
}

namespace home {

class BeginnerSignInModel : public Singleton<BeginnerSignInModel> {
public:
    enum class RewardStyle { Normal = 1, Box, Deco };
    enum class BeginnerSignInRewardState { CanntClaim, Claimed, CanClaim };
    enum class PreviewFrom { BeginnerSignIn, OldUserReward };

    struct BeginnerSignInUIModel {
        TableBeginnerSignIn Config;
        int Day = 0;  // from 0
        List<UIItemData> RewardList;
        BeginnerSignInRewardState RewardState = BeginnerSignInRewardState::CanntClaim;

        bool Is(RewardStyle style) const { return Config.type == int(style); }
    };

    static Text GetUIPath() { return "BeginnerSignIn"; }
    static Text GetResFolder() { return "Prefabs/UI/BeginnerSignIn"; }
    static Text GetAtlas() { return "BeginnerSignInAtlas"; }

    List<BeginnerSignInUIModel> SignInUIModels;  // as of the last Init

    StorageBeginnerSignIn& Storage() const;
    // Brings the days' states up to today.
    void Init();
    BeginnerSignInRewardState GetRewardState(const TableBeginnerSignIn& config, int day) const;
    bool IsPassedLevel() const;
    // Some day is left.
    bool CanClaim() const;
    // The week is running.
    bool IsOpen();
    // The same, and today's is due.
    bool IsRealOpen();
    bool TryAutoOpen();
    // Closes the window, and grants and shows the day that is due, if one is.
    void Claim();
    void Reset();

private:
    BeginnerSignInUIModel* DueDay();
    void SaveLoginDays();
    void GrantBuildings();
};

}  // namespace home
