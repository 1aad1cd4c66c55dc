/*
 * Builds two views of a piggy bank under a given parent, a button that opens the main window and a
 * pendant that shows progress, and fills both from the model's present state. Both creators return
 * null while the activity is closed; otherwise they load a prefab from the bank's own folder and
 * report the icon as shown. The button signs up for the claim event, while the pendant is drawn on
 * creation and again on ShowDrop.
 */
#include "game/events/piggy_bank/piggy_bank_widgets.h"

#include "engine/ui/image.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/events/piggy_bank/piggy_bank_main_controller.h"
#include "game/events/piggy_bank/piggy_bank_reports.h"

namespace events::piggy_bank {

Ref<Node> PiggyBankButtonController::Create(PiggyBank& bank, Ref<Node> parent) {
    if (!bank.IsActivityOpened()) return nullptr;
    Ref button = CreateFrom<PiggyBankButtonController>(bank.GetResFolder() + "/PiggyBankButton", parent);
    button->RefreshOn(EventEnum::ClaimPiggyBankReward);
    ReportIconShown(bank);
    return button->node;
}

void PiggyBankButtonController::ShowState() {
    Ref<Node> piggy = node->Find("Root/Icon");
    piggy->Get<Image>()->sprite = PiggySprite(*bank, bank->GetPiggyBankState());
    piggy->Get<Animator>()->SetEnabled(bank->IsFull());
    node->Find("Root/StateGroup/FullState")->SetActive(bank->IsFull());
    node->Find("Root/StateGroup/NotFullState")->SetActive(!bank->IsFull());
    node->Find("Root/StateGroup/NotFullState/NumText")->Get<Label>()->text =
        Utils::FormatNumber(bank->GetCurrentPiggyReward());
}

void PiggyBankButtonController::OnTap() { PiggyBankMainController::Open(*bank, PiggyBankSource::ClickButton); }

Ref<PiggyBankScheduleUIController> PiggyBankScheduleUIController::Create(PiggyBank& bank, Ref<Node> parent) {
    if (!bank.IsActivityOpened()) return nullptr;
    Ref pendant = CreateFrom<PiggyBankScheduleUIController>(bank.GetResFolder() + "/PiggyBankScheduleUI", parent);
    pendant->Refresh();
    ReportIconShown(bank);
    return pendant;
}

void PiggyBankScheduleUIController::Refresh() {
    view.icon->sprite = PiggySprite(*bank, bank->GetPiggyBankState());
    // The goal is what the bank holds plus what it still lacks: 30 held and 70 needed make 30 of
    // 100.
    ShowProgress(bank->GetCurrentPiggyReward(), bank->GetCurrentPiggyReward() + bank->GetNeedDiamond());
    if (bank->IsFull())
        view.count->text = LocalizationManager::Instance().GetLocalizedString("UI_piggybank2_text_full");
}

void PiggyBankScheduleUIController::ShowDrop() {
    // The new amount has to be in place before the jump plays.
    Refresh();
    view.animator->Play("Jump");
}

}  // namespace events::piggy_bank
