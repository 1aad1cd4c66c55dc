/*
 * Shows the rush at home, reading all its numbers from Rush(). A tap on the button calls
 * LevelRushController::Open, and the window fills itself in PrivateAwake: countdown, bar, then one
 * point for each step. A tap on a point opens the tip with that step's rewards. Nothing here
 * changes progress; steps are paid by the model.
 */
#include "game/events/level_rush/level_rush_controller.h"

#include "game/assets/resources_manager.h"
#include "game/events/level_rush/level_rush_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/my_main.h"
#include "game/progress/cooking_data_utils.h"

namespace events::level_rush {

// The number is appended to the name: "LevelRush_icon" with 2 gives "LevelRush_icon2".
static Ref<Sprite> RushSprite(TextView name, int number) {
    return ResourcesManager::Instance().GetSpriteVariant(Rush().GetAtlas(), Format("{0}{1}", name, number));
}

Ref<Sprite> BoxSprite(const Step& step, bool isOpen) {
    // The picture follows BoxState, not State, so several steps can share one.
    return RushSprite(isOpen ? "LevelRush_Box_Open_" : "LevelRush_Box_Close_", step.BoxState);
}

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> LevelRushButtonController::Create(Ref<Node> parent, EActivityType) {
    // Comes before the report, which would otherwise count an entry that isn't shown and touch the
    // record of a closed event.
    if (!Rush().IsActivityOpened()) return nullptr;
    SendShowEntryBI();
    return CreateFrom<LevelRushButtonController>(Rush().GetResFolder() + "/LevelRushButton", parent)->node;
}

void LevelRushButtonController::OnTap() { LevelRushController::Open(); }

// --- the window ------------------------------------------------------------------------------------------------------

void LevelRushController::Open() {
    ReportMainOpened();
    UIManager::OpenWindow<LevelRushController>(Rush().GetUIPath() + "/LevelRush");
}

void LevelRushController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.play, [this] {
        // This window closes first, and the cooking start is handed on as a callback to follow the
        // rebuilding reminder.
        Close();
        RemindOfRebuildingThen([] { CookingDataUtils::OpenCookingStart(-1); });
    });
    view.play.node->SetActive(!MyMain::myGame().IsInTinyGame());
    CountDown(Rush(), view.timer);
    ShowProgress();
    for (int k = 0; k < std::ssize(view.points); ++k) {
        // The window has four points. With three steps the fourth is hidden, and the check below
        // keeps Steps() from being read past its end.
        view.points[k].node->SetActive(k < Rush().MaxState());
        if (k < Rush().MaxState()) ShowPoint(*view.points[k], Rush().Steps()[k]);
    }
}

// Each step is a quarter of the bar, however long it is.
void LevelRushController::ShowProgress() {
    const Step* paid = Rush().LastPaidStep();
    view.cake.node->SetActive(paid);
    if (paid) view.cake->sprite = RushSprite("LevelRush_icon", paid->State);
    view.progress->text = ToText(Rush().Progress());

    const Step* step = Rush().GetCurrentStateRewardConfig();
    // The cake and the number are already set by now; only the slider needs a current step.
    if (!step) return;
    int start = Rush().StartOf(*step);
    // The floor of 1 prevents a division by zero when two steps need the same progress. For step
    // 2, running from 3 to 8, progress 5 gives a share of 0.4, and the slider stands at (1 + 0.4)
    // / 4 = 0.35.
    float share = float(Rush().Progress() - start) / float(std::max(step->NeedProgress - start, 1));
    view.slider->SetValue((float(step->State - 1) + share) / float(std::ssize(view.points)));
}

void LevelRushController::ShowPoint(const PointView& point, const Step& step) {
    bool isPaid = Rush().IsClaimedReward(step.Id);
    point.open->sprite = BoxSprite(step, true);
    point.closed->sprite = BoxSprite(step, false);
    // Both pictures are set above, but exactly one is shown.
    point.open.node->SetActive(isPaid);
    point.closed.node->SetActive(!isPaid);
    point.need->text = ToText(step.NeedProgress);
    // The handler keeps the step's number rather than a reference into the config list, which may
    // be replaced before the tap. The step is looked up again then, and a missing one opens no
    // tip.
    BindEvent(point.button, [state = step.State, place = point.tipPlace.node] {
        if (const Step* tapped = Rush().GetStateRewardConfig(state))
            LevelRushNoticeTipBoxController::Open(tapped->RewardList(), place, 0, 0);
    });
}

// --- the tip ---------------------------------------------------------------------------------------------------------

void LevelRushNoticeTipBoxController::Open(const List<UIItemData>& rewards, Ref<Node> target, int offsetX,
                                           int offsetY) {
    Ref tip = UIManager::OpenWindow<LevelRushNoticeTipBoxController>(Rush().GetUIPath() + "/LevelRushNoticeTipBox");
    ShowRewards(tip->TextBack, rewards);
    tip->PointAt(target, Vec2(offsetX, offsetY));
}

// Open uses TextBack as soon as the window is made, so it has to be found here.
void LevelRushNoticeTipBoxController::PrivateAwake() {
    Back = FindObj("Input");
    TextBack = FindObj("Input/Image");
}

}  // namespace events::level_rush
