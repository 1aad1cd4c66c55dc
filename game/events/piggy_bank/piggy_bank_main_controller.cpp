/*
 * Shows the present piggy of a bank and turns taps into a break, a purchase or a hint. Each Open
 * creates its window first and hands it the bank afterwards, and what is drawn is read from the
 * bank. A free piggy is broken at the tap through PiggyBankRewardController. A paid one only
 * starts a purchase here; the grant in enter.cpp breaks it once the sale comes through. The button
 * of a piggy that is not full leads to the notice, and from there to play.
 */
#include "game/events/piggy_bank/piggy_bank_main_controller.h"

#include "engine/motion/animator.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/events/piggy_bank/piggy_bank_reports.h"
#include "game/events/piggy_bank/piggy_bank_reward_controller.h"
#include "game/events/shared/event_purchase.h"
#include "game/framework/audio_logic_manager.h"
#include "game/net/api_manager.h"
#include "game/progress/cooking_data_utils.h"
#include "game/store/price_label.h"
#include "game/store/store_utils.h"

namespace events::piggy_bank {

constexpr float GemsBelowGlass = -150;
constexpr int TierIcons = 3;

// The name of the look and the part make up the sprite's name, and the variant picks the atlas, so
// both atlases need the same names.
Ref<Sprite> PiggySprite(const PiggyBank& bank, PiggyBankState look, TextView part) {
    return ResourcesManager::Instance().GetSpriteVariant(bank.IsSecondVariant ? "PiggyBank2Atlas" : "PiggyBankAtlas",
                                                         Format("{0}{1}", NameOf(look), part));
}

// --- the piggy -------------------------------------------------------------------------------------------------------

void PiggyBankStateView::Created() {
    // Binding comes first, because the click below hangs on the bound button.
    view.Bind(node);
    auto tickle = [this] {
        AudioLogicManager::Instance().PlaySound("sfx_ui_levels_chooselevels");
        view.button.Its<Animator>()->Play("Pressed");
    };
    OnClick(view.button, this, tickle, false);
}

void PiggyBankStateView::Show(const PiggyBank& bank, PiggyBankState look, float filled) {
    view.body->sprite = PiggySprite(bank, look);
    view.full->SetActive(filled >= 1);
    view.gems->SetActive(filled > 0);
    // The gems start at -150 each time and rise to -112.5 times the share that is missing: filled
    // to 0.4 they stop at -67.5, and full at 0. The cap at 1 keeps them from rising past that.
    view.gems->SetAnchoredPosition({0, GemsBelowGlass});
    MoveAnchoredYTo(view.gems, GemsBelowGlass * 0.75f * (1 - std::min(filled, 1.0f)), 0.7f);
}

// --- the main window -------------------------------------------------------------------------------------------------

void PiggyBankMainController::Open(PiggyBank& bank, PiggyBankSource source) {
    if (!bank.IsActivityOpened()) return;
    Ref window = UIManager::OpenWindow<PiggyBankMainController>(bank.GetUIPath() + "/PiggyBankMain");
    // The pointer is null until here, so PrivateAwake can't use the bank, and Refresh has to come
    // after this line.
    window->bank = &bank;
    window->CountDown(bank, window->view.timer);
    window->Refresh();
    ReportOpened(bank, source);
}

void PiggyBankMainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &PiggyBankMainController::Close);
    BindEvent(view.help, &PiggyBankMainController::OnHelpClick, false);
    BindEvent(view.canFree, &PiggyBankMainController::OnFreeClick);
    BindEvent(view.canBuy, &PiggyBankMainController::OnBuyClick);
    // Reads the bank at the tap, when Open has long set it.
    auto tellWhatIsMissing = [this](Ref<Node> button) {
        PiggyBankLackOfResourcesNoticeController::Open(*bank, button);
    };
    BindEvent(view.canNotFree, tellWhatIsMissing);
    BindEvent(view.canNotBuy, tellWhatIsMissing);
}

void PiggyBankMainController::Refresh() {
    const PiggyBankActivityConfig* piggy = bank->GetPiggyBankActivityConfig();
    if (!piggy) return;
    // Fullness is asked first, which also keeps a RewardUp of 0 out of the division, as such a
    // piggy counts as full. Otherwise 30 gems of 120 give 0.25.
    float filled = bank->IsFull() ? 1 : float(bank->GetCurrentPiggyReward()) / piggy->RewardUp;
    view.piggy->Show(*bank, bank->GetPiggyBankState(), filled);
    view.bar->SetValue(filled);
    // The last drop may overshoot, so 105 gems of 100 are shown as "100 / 100".
    view.count->text = Format("{0} / {1}", std::min(bank->GetCurrentPiggyReward(), piggy->RewardUp), piggy->RewardUp);
    view.description->SetTerm(bank->IsFull() ? "UI_piggybank_full" : "UI_piggybank_nofull");

    // A full piggy of the second variant shows its prize in place of the bar and the description.
    bool showsPrize = bank->IsSecondVariant && bank->IsFull();
    view.bar.node->SetActive(!showsPrize);
    view.description.node->SetActive(!showsPrize);
    view.prize->SetActive(showsPrize);
    view.prizeCount->text = Utils::FormatNumber(piggy->RewardUp);

    // The second variant lights icon 1, 2 or 3 for Normal, Better or Best. The first one goes by
    // the number broken: none lights no icon, and 5 still lights icon 3.
    int tier = bank->IsSecondVariant ? int(bank->GetPiggyBankState()) + 1
                                     : std::min(bank->GetPiggyBankLevelState(), TierIcons);
    for (int icon = 1; icon <= TierIcons; ++icon) view.tiers->Find(Format("Icon{0}", icon))->SetActive(icon == tier);
    ShowButtons(*piggy);
}

// Exactly one of the four buttons is on, by free or paid and full or not. A free piggy has no
// price to show, hence the early return.
void PiggyBankMainController::ShowButtons(const PiggyBankActivityConfig& piggy) {
    bool isFree = piggy.IsFreePiggy(), isFull = bank->IsFull();
    view.canFree.node->SetActive(isFree && isFull);
    view.canNotFree.node->SetActive(isFree && !isFull);
    view.canBuy.node->SetActive(!isFree && isFull);
    view.canNotBuy.node->SetActive(!isFree && !isFull);
    if (isFree) return;
    PriceLabel::Show(view.price, piggy.ShopItemId);
    PriceLabel::Show(view.greyPrice, piggy.ShopItemId);
}

void PiggyBankMainController::OnFreeClick() {
    Close();
    // The report names the present piggy, so it has to go out before the break moves the bank on.
    ReportBreakTapped(*bank);
    PiggyBankRewardController::BreakAndShow(*bank);
}

// The tap is reported even when no purchase can follow. The bank is asked again because it may
// have closed while the window stood open.
void PiggyBankMainController::OnBuyClick() {
    ReportBreakTapped(*bank);
    const PiggyBankActivityConfig* piggy = bank->GetPiggyBankActivityConfig();
    if (!piggy || !bank->IsActivityOpened()) return;
    if (!APIManager::Instance().HasNetwork()) return CommonUtils::TellThatStoreIsOffline();
    PurchaseFor(*bank, piggy->ShopItemId, MonetizationIAPEventPlacement::PlacementPiggyBank);
}

void PiggyBankMainController::OnHelpClick() {
    AudioLogicManager::Instance().PlaySound("sfx_ui_event_spring_help");
    UIManager::OpenWindow<PiggyBankHelpController>(bank->GetUIPath() + "/PiggyBankHelp");
    ReportHelpOpened(*bank);
}

// --- what is missing -------------------------------------------------------------------------------------------------

void PiggyBankLackOfResourcesNoticeController::Open(PiggyBank& bank, Ref<Node> target) {
    Ref notice = UIManager::OpenWindow<PiggyBankLackOfResourcesNoticeController>(bank.GetUIPath() +
                                                                                 "/PiggyBankLackOfResourcesNotice");
    notice->bank = &bank;
    // Points at half the button's height above its position: 40 for a button of 80.
    notice->PointAt(target, {0, target->Height() / 2});
    notice->MsgText->SetText(
        LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_piggybank_empty", bank.GetNeedDiamond()));
}

void PiggyBankLackOfResourcesNoticeController::PrivateAwake() {
    BindSentence();
    BindEvent("Input/Image/StartButton", &PiggyBankLackOfResourcesNoticeController::OnPlayClick);
}

void PiggyBankLackOfResourcesNoticeController::OnPlayClick() {
    ReportPlayTapped(*bank);
    // The notice and the main window both go before the player is led to a level.
    Disappear();
    UIManager::CloseWindow<PiggyBankMainController>();
    RemindOfRebuildingThen([] { CookingDataUtils::OpenCookingStart(-1); });
}

}  // namespace events::piggy_bank
