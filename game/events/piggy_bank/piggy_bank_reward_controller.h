// A piggy breaks and its gems fly home; once they are counted there, a finer piggy appears and leads to the main
// window.
#pragma once

#include "engine/motion/animator.h"
#include "game/events/piggy_bank/piggy_bank_main_controller.h"

namespace events::piggy_bank {

class PiggyBankRewardController : public EventWindow {
    COMPONENT(PiggyBankRewardController)
public:
    // Breaks the bank's full piggy. Nothing is shown for one that stays whole.
    static void BreakAndShow(PiggyBank& bank);

    bool OnBack() override;

private:
    struct RewardView : View {
        VIEW(RewardView, "piggy_bank/reward")
        Bound<Animator> animator{this, "Root"};
        Bound<PiggyBankStateView> piggy{this, "Root/Piggy"};
        Bound<Image> left{this, "Root/Broken/Left"}, right{this, "Root/Broken/Right"};
        Bound<Label> amount{this, "Root/NumText"};
        Bound<Button> claim{this, "Root/RewardButton"};
    };

    void PrivateAwake() override;
    void Show(int gems);

    RewardView view;
    PiggyBank* bank = nullptr;
    PiggyBankState look{};
};

class PiggyBankRewardGetNewLevelController : public EventWindow {
    COMPONENT(PiggyBankRewardGetNewLevelController)
public:
    // Only when the bank has one to show.
    static void Open(PiggyBank& bank);

    bool OnBack() override;

private:
    void PrivateAwake() override {}

    PiggyBank* bank = nullptr;
};

}  // namespace events::piggy_bank
