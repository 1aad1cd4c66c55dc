// A piggy bank outside of its windows: its button at home, and its pendant on the win window, into which gems drop.
#pragma once

#include "game/events/piggy_bank/piggy_bank_model.h"
#include "game/events/shared/event_button.h"

namespace events::piggy_bank {

// On a <piggy_bank.button>.
class PiggyBankButtonController : public EventButton {
    COMPONENT(PiggyBankButtonController)
public:
    // None while that bank is closed. The pendant takes no taps.
    static Ref<PiggyBankButtonController> Create(PiggyBank& bank, Ref<Node> parent);
    static Ref<PiggyBankButtonController> CreatePendant(PiggyBank& bank, Ref<Node> parent);

    Ref<Node> GetPiggyIconTransform() const { return node->Find("Root/Icon"); }
    // After gems have landed in a pendant, which until then shows what it held before the win.
    void ShowDrop();

private:
    static Ref<PiggyBankButtonController> Make(PiggyBank& bank, TextView name, Ref<Node> parent);
    ActivityEntity& Event() const override { return *PiggyBank::Opened(); }
    bool IsShown() const override { return bank ? bank->IsActivityOpened() : PiggyBank::Opened() != nullptr; }
    void ShowState() override;
    void ShowPiggy();
    void OnTap() override;

    PiggyBank* bank = nullptr;
    bool isPendant = false;
};

}  // namespace events::piggy_bank
