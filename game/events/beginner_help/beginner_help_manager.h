// A new player's gifts, one for each of some early levels. They can be claimed for a few days from the first time that
// they are asked for, by the server's clock.
#pragma once

#include "engine/scene/node.h"
#include "game/config/tables/reward_tables.h"
#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::beginner_help {

enum class BeginnerHelpClaimRewardState { CanntClaim, CanClaim, Claimed };

struct BeginnerHelpStateModel {
    TableBeginnerHelp BeginnerHelpConfig;
    BeginnerHelpClaimRewardState State{};

    // The box at the end.
    bool IsFinalGift() const { return BeginnerHelpConfig.type != 0; }
    List<UIItemData> Rewards() const;
};

class BeginnerHelpManager : public Singleton<BeginnerHelpManager> {
public:
    // The first time past its level, this starts its hours.
    bool CheckIfCanOpen();
    // Opens the window once for each save.
    bool CheckIfCanShowBeginnerHelpPopup();

    uint64_t GetBeginnerHelpLeftTime() const;
    // Empty when none is left.
    Text GetBeginnerHelpLeftTimeString() const;

    List<BeginnerHelpStateModel> GetBeginnerHelpStateModels() const;
    BeginnerHelpClaimRewardState GetClaimRewardState(const TableBeginnerHelp& row) const;
    int GetCanClaimRewardCount() const;
    // -1 for none.
    int GetCanClaimIndex() const;

    // Gems fly from `source` to the window's bar; the final gift has a reward window.
    void OnClaimReward(const BeginnerHelpStateModel& model, Ref<Node> source);

    void ResetBeginnerHelp();
};

inline BeginnerHelpManager& BeginnerHelp() { return BeginnerHelpManager::Instance(); }

}  // namespace events::beginner_help
