// A piggy bank outside of its windows: its button at home, and its pendant on the win window, into which gems drop.
#pragma once

#include "game/events/piggy_bank/piggy_bank_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_pendant.h"

namespace events::piggy_bank {

// Both are made only for the bank that is open.
class PiggyBankButtonController : public EventButton {
    COMPONENT(PiggyBankButtonController)
public:
    static Ref<Node> Create(PiggyBank& bank, Ref<Node> parent);

private:
    ActivityEntity& Event() const override { return *bank; }
    void ShowState() override;
    void OnTap() override;

    PiggyBank* bank = PiggyBank::Opened();
};

class PiggyBankScheduleUIController : public EventPendant {
    COMPONENT(PiggyBankScheduleUIController)
public:
    static Ref<PiggyBankScheduleUIController> Create(PiggyBank& bank, Ref<Node> parent);

    // After the gems have landed; until then it shows what it held before the win.
    void ShowDrop();

private:
    ActivityEntity& Event() const override { return *bank; }
    void Refresh();

    PiggyBank* bank = PiggyBank::Opened();
};

}  // namespace events::piggy_bank
