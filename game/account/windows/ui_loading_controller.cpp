/*
 * Drives a single loading screen through static methods that reach it by a shared reference. Show
 * creates the screen if there is none and sets its source of progress, SetStep chooses the part of
 * the bar that the source fills, and Hide removes it. On each fixed frame the source's answer is
 * turned into a target for the whole bar, and the bar moves some way towards it.
 */
#include "game/account/windows/ui_loading_controller.h"

#include "engine/assets/template.h"
#include "engine/ui/canvas.h"
#include "game/account/account_reports.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/framework/my_main.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/ui/ui_root.h"

namespace account {

namespace {

// The share rules while the gap is above 0.04 (0.006 / 0.15); below that the least step takes
// over, so the bar arrives instead of creeping ever more slowly.
constexpr float ShareOfGapPerStep = 0.15f, LeastPerStep = 0.006f;

struct LoadingStretch {
    float from, to;
    TextView caption;
};

// The step's number is the index, so the rows must stay in the order of LoadingStep, and a new
// step needs a row of its own.
const LoadingStretch& StretchOf(UILoadingController::LoadingStep step) {
    static constexpr LoadingStretch stretches[] = {{0, 0.5f, "&key.UI_loading_init"},
                                                   {0.5f, 0.75f, "&key.UI_loading_upgrade"},
                                                   {0.75f, 1, "&key.UI_loading_load"}};
    return stretches[static_cast<int>(step)];
}

struct LiveLoadingScreen : Singleton<LiveLoadingScreen> {
    Ref<UILoadingController> screen;
};

}  // namespace

Text UserIdText() { return "User ID: " + Utils::PlayerIdToString(GetStorage<StorageCommon>().PlayerId); }

Ref<UILoadingController>& UILoadingController::Live() { return LiveLoadingScreen::Instance().screen; }

void UILoadingController::Show(Function<LoadingData()> progressUpdater) {
    if (!Live()) {
        Ref<Node> screen = CreateFromTemplate(UILoadingView::TemplatePath, UIRoot::Instance().mRootCanvas->node);
        screen->SetName("UILoading");
        Live() = screen->Add<UILoadingController>();
        ReportLoadingStart();
    }
    Live()->progressUpdater = progressUpdater;
    // Written at every Show, so an id that has changed since the screen was created is brought up
    // to date.
    Live()->view.userId->SetText(UserIdText());
}

void UILoadingController::SetStep(LoadingStep step) {
    Ref<UILoadingController> screen = Live();
    if (!screen) return;
    screen->currentStep = step;
    screen->stepFrom = StretchOf(step).from;
    screen->stepTo = StretchOf(step).to;
    // Moves the target at least to the start of the step, even before the source has answered. A
    // target that is already further stays.
    screen->targetProgress = std::max(screen->targetProgress, screen->stepFrom);
}

void UILoadingController::Hide(bool) {
    // The shared reference is emptied before the node is destroyed, so IsShown is false at once
    // and the next Show builds a new screen.
    if (Ref<UILoadingController> screen = std::exchange(Live(), nullptr)) screen->node->Destroy();
    ReportLoadingFinish();
}

void UILoadingController::Created() {
    view.Bind(node);
    // HasGame is asked first, because the screen may be created before there is a game whose state
    // could be read.
    bool isLaunching = MyMain::HasGame() && MyMain::myGame().Fsm.CurrentType() == FsmStateType::Launch;
    ShowCaption(StretchOf(isLaunching ? LoadingStep::Launching : LoadingStep::InitScene).caption, 0, {});
}

void UILoadingController::FixedFrame() {
    if (!progressUpdater) return;
    LoadingData sample = progressUpdater();
    // Fits the step's own progress into its part of the bar: 0.4 of DownloadRes gives 0.5 + 0.4 *
    // 0.25 = 0.6.
    float reported = stepFrom + Clamp(sample.progress, 0.0f, 1.0f) * (stepTo - stepFrom);
    // A source that falls back, or a new one that starts again from 0, can't lower the target.
    targetProgress = std::max(targetProgress, reported);

    float value = view.bar->Value();
    if (value >= targetProgress) return;
    // From 0 towards 0.5 the first move is 0.075. From 0.49 the least step gives 0.496, and the
    // next would give 0.502 but is held at 0.5.
    value = std::min(targetProgress, value + std::max(ShareOfGapPerStep * (targetProgress - value), LeastPerStep));
    view.bar->SetValue(value);
    // The percentage is that of the moving bar as a whole, not of the step or of the target.
    ShowCaption(StretchOf(currentStep).caption, static_cast<int>(value * 100), sample.extraInfo);
}

void UILoadingController::ShowCaption(TextView key, int percent, const Text& extraInfo) {
    Text caption = LocalizationManager::Instance().GetLocalizedStringWithFormat(key, percent);
    view.caption->SetText(extraInfo.IsEmpty() ? caption : caption + " " + extraInfo);
}

}  // namespace account
