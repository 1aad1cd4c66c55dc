/*
 * Keeps the jar's button up to date and turns a tap into either a collection or the jar's window.
 * ReloadUI runs once a second, on a store refresh and after a collection, and the red dot it sets
 * is what OnTap later goes by. Beside it runs ShowGuide, a routine that waits for a calm home
 * screen and then points at the button. isGuided links the two, so that a collection made after
 * the guide is reported once.
 */
#include "game/home/hourly/hourly_bonus_button_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/core/events/store_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/guide/teaching.h"
#include "game/home/daily/daily_reports.h"
#include "game/home/hourly/hourly_bonus_controller.h"
#include "game/services/hourly_bonus_model.h"
#include "game/ui/home_screen.h"
#include "game/ui/item_notices.h"
#include "game/ui/res_util.h"

namespace home {

constexpr int CandyJarTutorialId = 210;
// Ten looks in a row, 0.1 seconds apart, make up the one quiet second.
constexpr float QuietBeforeJarGuide = 1, JarGuideLooksEvery = 0.1f;

void HourlyBonusButtonController::FirstFrame() {
    view.Bind(node);
    // Leaves before the tap, the event, the timer and the guide are set up, so a hidden button
    // does no work.
    if (!HourlyBonusModel::Instance().ShouldShowHourlyBonusIcon()) return node->SetActive(false);
    OnClick(view.button, this, &HourlyBonusButtonController::OnTap);
    EventDispatcher::Instance().AddEventListener(RefreshBoostStoreEvent::Name, this,
                                                 &HourlyBonusButtonController::ReloadUI);
    CallEvery(this, 1, 1, &HourlyBonusButtonController::ReloadUI);
    ReloadUI();
    Start(ShowGuide());
}

void HourlyBonusButtonController::ReloadUI() {
    HourlyBonusModel& jar = HourlyBonusModel::Instance();
    // Has to come before the refresh time is read below.
    jar.ForgetWrongClock();
    // A full jar is never due, even when its wait has run out.
    bool isDue = !jar.IsFull() && jar.GetRefreshTime() <= 0;
    view.redPoint->SetActive(isDue);
    // When due, the amount to collect takes the place of the stock, such as 1/3.
    view.count->SetText(isDue ? ToText(jar.GetRewardNum()) : CandyStockText());
    view.time->SetText(CandyWaitText());
}

void HourlyBonusButtonController::OnTap() {
    if (!HomeScreen::IsCanCliciked()) return;
    if (!view.redPoint->IsActive()) return HourlyBonusController::Open();
    Text title = LocalizationManager::Instance().GetLocalizedString("&key.UI_hourlybonus_upgrade_title_text");
    UIManager::OpenWindow<Notice4Controller>(Notice4Controller::Path)
        ->SetData(
            ResUtil::GetIcon(ResourceId::SmallFood), HourlyBonusModel::Instance().GetRewardNum(), title,
            [self = Ref(this)] {
                // The candy is taken when the notice calls back, not at the tap. The button may be
                // gone by then, so only its redraw depends on self.
                HourlyBonusModel::Instance().GetReward(false);
                if (self) self->OnCollected();
            },
            BoostTypeEnum::SmallFood);
    AudioLogicManager::Instance().PlaySound("sfx_purchase_success");
}

void HourlyBonusButtonController::OnCollected() {
    ReloadUI();
    // exchange clears the flag as it reads it, so later collections aren't reported as guided.
    if (std::exchange(isGuided, false)) ReportGuidedCandyClaim();
}

static bool IsHomeQuiet() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    return home && !home->Pausing && home->Status() == DecoUIStatus::Normal && !WantedTap();
}

// Ends at once without a guide manager or when the step is finished. A single look that finds the
// home busy sets the quiet time back to 0, so the calm must be unbroken.
Routine HourlyBonusButtonController::ShowGuide() {
    Ref<WorldGuideManagerQV3> guide = MyMain::myGame().WorldGuideQv3;
    if (!guide || guide->IsFinished(GuideStepEnum::E_HourlyBonus)) co_return;
    // The popups and flights of the arrival come first: they would cover the jar.
    for (float quiet = 0; quiet < QuietBeforeJarGuide; quiet = IsHomeQuiet() ? quiet + JarGuideLooksEvery : 0)
        co_await Seconds(JarGuideLooksEvery);
    isGuided = guide->TryShowGuide({.step = GuideStepEnum::E_HourlyBonus,
                                    .target = view.button.node,
                                    .callbackInside = [self = Ref(this)] { self->OnTap(); },
                                    .tutorialId = CandyJarTutorialId,
                                    .hasCircle = true});
}

}  // namespace home
