/*
 * Lets the player pick a higher level, shows its price and buys it. The slider and the two step
 * buttons all end in Choose, which keeps the target in range and redraws what depends on it; the
 * buy button hands that stored target to the pass. The starting level is read once, as the window
 * wakes, and gains are counted from it.
 */
#include "game/events/pass/windows/battle_pass_upgrade_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/progress/bars/currency_bars.h"

namespace events::pass {

Ref<BattlePassUpgradeController> BattlePassUpgradeController::Open() {
    return OpenOfPass<BattlePassUpgradeController>("BattlePassUpgrade");
}

void BattlePassUpgradeController::PrivateAwake() {
    view.Bind(node);
    view.gems->Add<DiamondNum>()->HideAdd();
    currentLevel = Pass().CurrentLevel();
    view.current->text = ToText(currentLevel);
    view.slider->wholeNumbers = true;
    view.slider->SetRange(0, Pass().GetMaxLevel() - currentLevel);
    // Added after SetRange, so that nothing the range does to the value can reach Choose. The
    // slider counts levels to gain, not the level itself: from level 5, a value of 3 asks for 8.
    view.slider->changed.Add(this, [this](float levels) { Choose(currentLevel + int(levels)); });
    BindEvent(view.reduce, [this] { Choose(targetLevel - 1); });
    BindEvent(view.add, [this] { Choose(targetLevel + 1); });
    BindEvent(view.buy, &BattlePassUpgradeController::OnBuyClick);
    BindEvent(view.close, &BattlePassUpgradeController::Close);
    CountDown(Pass());
    Choose(currentLevel + 1);
}

void BattlePassUpgradeController::Choose(int level) {
    // The upper bound is applied last and wins. At level 5 of 30, a wish for 5 becomes 6 and one
    // for 31 becomes 30; at level 30 the target stays 30 and the gain is 0.
    targetLevel = std::min(std::max(level, currentLevel + 1), Pass().GetMaxLevel());
    view.target->text = ToText(targetLevel);
    view.price->text = Utils::FormatNumber(Pass().CostDiamondNum(targetLevel));
    view.tooDear->SetActive(!Pass().CanAford(targetLevel));
    view.gain->text = LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_battlePass2_upgrade_desc",
                                                                                   targetLevel - currentLevel);
    // Writes the corrected gain back, so a handle dragged to 0 returns to 1.
    view.slider->SetValueQuietly(targetLevel - currentLevel);
}

void BattlePassUpgradeController::OnBuyClick() {
    // On refusal the window stays open with its target, and the notice lies over it.
    if (!Pass().BuyLevel(targetLevel))
        return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_battlePass2_upgrade_tip ", node);
    Close();
    if (Ref main = OpenedWindow<BattlePassMainController>()) main->ReShow();
}

}  // namespace events::pass
