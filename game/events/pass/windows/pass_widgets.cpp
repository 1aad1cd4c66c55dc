/*
 * Draws the pass outside its windows: the button at home, the progress of the level that is
 * filling, and the coin bars. The button leads to the announcement or the main window, depending
 * on whether the pass has begun. The progress view computes level, count and fraction from the
 * pass, while the bar that owns it moves the slider. The bar remembers the level it last showed,
 * and so knows whether new coins have crossed into another one.
 */
#include "game/events/pass/windows/pass_widgets.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/pass/pass_reports.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/pass/windows/pass_notices.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/res_util.h"

namespace events::pass {

// --- the button ------------------------------------------------------------------------------------------------------

struct EntryReport : Singleton<EntryReport> {
    // Lives in a singleton, not in the button, so that a button created anew does not report
    // again.
    bool isSent = false;
};

Ref<Node> BattlePassButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Pass().IsActivityOpened()) return nullptr;
    // exchange returns the old value: false at the first button, which reports, and true
    // afterwards. A closed pass has returned above and leaves the report unspent.
    if (!std::exchange(EntryReport::Instance().isSent, true)) ReportEntryShown();
    return CreateFrom<BattlePassButtonController>(Pass().GetResFolder() + "/BattlePassButton", parent)->node;
}

Text BattlePassButtonController::TimeText() const {
    return Pass().IsActivityRealOpened() ? Pass().GetActivityLeftTimeString()
                                         : Pass().GetActivityWillOpenLeftTimeString();
}

void BattlePassButtonController::OnTap() {
    Pass().IsActivityRealOpened() ? BattlePassMainController::Open() : BattlePassNoticeController::Open();
}

// --- the level that is filling ---------------------------------------------------------------------------------------

static int NeedOfFillingLevel() {
    return BattlePassConfigManager::Instance().GetLevelConfig(Pass().GetLevelWithCoinNum())->UpgradeNeedEventCoin;
}

float PassProgressView::Fraction() {
    // With all levels reached the bar is full and no level's need is looked up. The cast keeps the
    // division from dropping the fraction: 30 of 120 coins give 0.25, not 0.
    return Pass().IsWillUnlockAllLevels() ? 1 : float(Pass().GetCurrentLeftEventCoin()) / NeedOfFillingLevel();
}

void PassProgressView::ShowLevel(TextView keyWhenAllIsReached) const {
    int filling = Pass().GetLevelWithCoinNum();
    level->text = ToText(filling);
    // Star and disc take opposite answers, so exactly one of them lies behind the number.
    star->SetActive(IsMultiply5(filling));
    disc->SetActive(!IsMultiply5(filling));
    count->text = Pass().IsWillUnlockAllLevels()
                      ? LocalizationManager::Instance().GetLocalizedString(keyWhenAllIsReached)
                      : Format("{0}/{1}", Pass().GetCurrentLeftEventCoin(), NeedOfFillingLevel());
}

// --- the bars --------------------------------------------------------------------------------------------------------

Ref<BattlePassProgressBar> BattlePassProgressBar::Create(Ref<Node> parent) {
    if (!Pass().IsActivityRealOpened() || Pass().IsWillUnlockAllLevels()) return nullptr;
    return CreateFrom<BattlePassProgressBar>(Pass().GetResFolder() + "/BattlePassProgress", parent);
}

void BattlePassProgressBar::Created() {
    view.Bind(node);
    SetUp(Pass().EventCoinId(), view.coin, view.count);
    UpdateNumber(false);
}

void BattlePassProgressBar::Refresh() {
    // What UpdateNumber compares with later. It changes together with the label, so it names the
    // level the player sees.
    shownLevel = Pass().GetLevelWithCoinNum();
    view.ShowLevel("UI_battlePass_level_max");
}

void BattlePassProgressBar::UpdateNumber(bool playAnimation, const ResChangeEvent*) {
    // An earlier fill must not go on pulling the slider against the new value.
    KillTweens(view.slider);
    if (!playAnimation) {
        view.slider->SetValue(PassProgressView::Fraction());
        return Refresh();
    }
    if (Pass().GetLevelWithCoinNum() == shownLevel) return FillToWhatThereIs(NUMBER_INCREASE_DURATION);
    // The level has changed: half of the time fills the old one to the end, then the labels
    // change, and the other half moves to the new fraction. Several levels at once still take one
    // such step: from 3 to 6 the bar fills once and the label goes straight to 6.
    FillTo(view.slider, 1, NUMBER_INCREASE_DURATION / 2).OnComplete(this, [this] {
        Refresh();
        FillToWhatThereIs(NUMBER_INCREASE_DURATION / 2);
    });
}

void BattlePassProgressBar::FillToWhatThereIs(float seconds) {
    // The fraction is taken as the move starts, but labels and currentNumber change when it ends,
    // and then the host is told, if the bar has one.
    FillTo(view.slider, PassProgressView::Fraction(), seconds).OnComplete(this, [this] {
        Refresh();
        currentNumber = CurrentCount();
        if (IResBarHost* host = hostUI == ResHostUI::None ? nullptr : ResUtil::GetResBarHost(hostUI))
            host->OnNumberAnimationEnd();
    });
}

void BattlePassEventCoinNum::Created() {
    SetUp(Pass().EventCoinId(), node->Find("BgImage/__Image")->Get<Image>(),
          node->Find("BgImage/__NumberText")->Get<Label>());
}

void BattlePassEventCoinNum::HideAdd() {
    // A bar without an add button is left as it is.
    if (Ref<Node> add = node->Find("BgImage/__AddButton")) add->SetActive(false);
}

}  // namespace events::pass
