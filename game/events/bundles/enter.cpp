// How the three events that sell bundles are tied into the rooms below them.
#include "game/cooking/results/result_hooks.h"
#include "game/events/bundles/magic_box/magic_box_widgets.h"
#include "game/events/bundles/magic_box/magical_sale_controller.h"
#include "game/events/bundles/special/special_bundle_controller.h"
#include "game/events/bundles/steps/continuous_box_ui_controller.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::bundles {

// Keys under which the three sellers are entered in ProductKinds; they differ, so no seller takes
// the place of another.
enum ProductType { SpecialBundleRow = 3, UpgradeBundleRow = 17, StepBundleRow = 19 };

// Two activity kinds share one model, one window and one button, so the same list goes to both
// Enter calls.
static void EnterSpecialBundle() {
    List<EActivityType> kinds{EActivityType::OPS_EVENT_TYPE_SPECIAL_BUNDLE_GACHA_COIN,
                              EActivityType::OPS_EVENT_TYPE_SPECIAL_BUNDLE_BOOST};
    ActivityModel::Enter<SpecialBundleAtivityModel>(kinds, &SpecialBundleController::Open);
    EventButtons::Enter({kinds, SpecialBundleButtonController::Create, HomeScreen::MainUIAnimationType::SpecialBundle});
    PopupManager::Enter(PopupStage::CheckAutoOpenSpecialBundle, [](const HomeArrival&) {
        // Manual mode is started only once a window has been opened, because
        // SpecialBundleController::OnCloseWindow is what then calls FinishCurrentStage. Without a
        // window that call would not come.
        if (!SpecialBundle().TryAutoOpen()) return PopResult::False;
        PopupManager::Instance().StartManualMode();
        return PopResult::Window;
    });
    ProductKinds::Instance().Enter(SpecialBundleRow, ProductOf([]() -> BundleSeller& { return SpecialBundle(); }));
}

static void EnterStepBundle() {
    List<EActivityType> kinds{EActivityType::OPS_EVENT_TYPE_STEP_BUNDLE};
    ActivityModel::Enter<StepBundleBundleActivityModel>(kinds, &ContinuousBoxUIController::Open);
    EventButtons::Enter({kinds, StepBundleButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenStepBundle,
                        [](const HomeArrival&) { return PopResult::WindowIf(Steps().TryAutoOpen()); });
    ProductKindEntry product = ProductOf([]() -> BundleSeller& { return Steps(); });
    // Has to be set before the entry is moved into ProductKinds below. The step bundle shows
    // granted rewards through its own model; the other two events leave show as ProductOf returns
    // it.
    product.show = [](const Sale&, const RewardSet& rewards) { Steps().AutoOpenCommonReward(rewards); };
    ProductKinds::Instance().Enter(StepBundleRow, std::move(product));
}

static void EnterMagicBox() {
    EActivityType kind = EActivityType::OPS_EVENT_TYPE_UPGRADE_BUNDLE;
    ActivityModel::Enter<UpgradeBundleActivityModel>({kind}, &MagicalSaleController::Open);
    EventButtons::Enter({{kind}, MagicalSaleButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenUpgradeBundle,
                        [](const HomeArrival&) { return PopResult::WindowIf(MagicBox().TryAutoOpen()); });
    // A counted win reaches the box here: AddProgress raises the count, while growth waits until
    // the window opens. The pendant below is keyed by the activity kind, not by a WinCredit.
    WinEntries::Instance().Credits[WinCredit::UpgradeBundle] = [](const LevelCollection&) { MagicBox().AddProgress(); };
    WinEntries::Instance().Pendants[kind] = MagicBoxScheduleUIController::Create;
    ProductKinds::Instance().Enter(UpgradeBundleRow, ProductOf([]() -> BundleSeller& { return MagicBox(); }));
}

void EnterFeature() {
    EnterSpecialBundle();
    EnterStepBundle();
    EnterMagicBox();
}

}  // namespace events::bundles
