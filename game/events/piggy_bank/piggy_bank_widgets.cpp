#include "game/events/piggy_bank/piggy_bank_widgets.h"

#include "engine/ui/image.h"
#include "game/events/piggy_bank/piggy_bank_main_controller.h"
#include "game/events/piggy_bank/piggy_bank_reports.h"

namespace events::piggy_bank {

Ref<PiggyBankButtonController> PiggyBankButtonController::Make(PiggyBank& bank, TextView name, Ref<Node> parent) {
    if (!bank.IsActivityOpened()) return nullptr;
    Ref button = CreateFrom<PiggyBankButtonController>(Format("{0}/{1}", bank.GetResFolder(), name), parent);
    button->bank = &bank;
    button->ShowPiggy();
    ReportIconShown(bank);
    return button;
}

Ref<PiggyBankButtonController> PiggyBankButtonController::Create(PiggyBank& bank, Ref<Node> parent) {
    Ref button = Make(bank, "PiggyBankButton", parent);
    if (button) button->RefreshOn(EventEnum::ClaimPiggyBankReward);
    return button;
}

Ref<PiggyBankButtonController> PiggyBankButtonController::CreatePendant(PiggyBank& bank, Ref<Node> parent) {
    Ref pendant = Make(bank, "PiggyBankScheduleUI", parent);
    if (pendant) pendant->isPendant = true;
    return pendant;
}

void PiggyBankButtonController::ShowDrop() {
    ShowPiggy();
    PlayAnimation({});
}

void PiggyBankButtonController::ShowState() {
    if (bank && !isPendant) ShowPiggy();
}

void PiggyBankButtonController::ShowPiggy() {
    GetPiggyIconTransform()->Get<Image>()->sprite = PiggySprite(*bank, bank->GetPiggyBankState());
    GetPiggyIconTransform()->Get<Animator>()->SetEnabled(bank->IsFull());
    node->Find("Root/StateGroup/FullState")->SetActive(bank->IsFull());
    node->Find("Root/StateGroup/NotFullState")->SetActive(!bank->IsFull());
    node->Find("Root/StateGroup/NotFullState/NumText")->Get<Label>()->text = ToText(bank->GetCurrentPiggyReward());
}

void PiggyBankButtonController::OnTap() {
    if (!isPendant) PiggyBankMainController::Open(*bank, PiggyBankSource::ClickButton);
}

}  // namespace events::piggy_bank
