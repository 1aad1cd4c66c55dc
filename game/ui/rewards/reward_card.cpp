/*
 * Shows a reward card in one of four states by fading its paper and switching three marks, of
 * which at most one is on; Plain has none.
 */
#include "game/ui/rewards/reward_card.h"

#include "engine/ui/group.h"

namespace ui {

constexpr float ClaimedRewardAlpha = 0.5f;

void RewardCard::Fields(FieldList& f) {
    f("state", state, {"plain", "locked", "due", "claimed"});
    f("paper", paper);
    f("due", due);
    f("tick", tick);
    f("lock", lock);
}

void RewardCard::Show(RewardState newState) {
    state = newState;
    // Sets the 1 too, so a card that leaves Claimed becomes opaque again.
    paper->Get<Group>()->alpha = state == RewardState::Claimed ? ClaimedRewardAlpha : 1;
    due->SetActive(state == RewardState::Due);
    tick->SetActive(state == RewardState::Claimed);
    lock->SetActive(state == RewardState::Locked);
}

}  // namespace ui
