/*
 * Builds the home screen's button for the Christmas tasks and opens the announcement and the
 * building preview. Button and announcement come up only while the event is open, and both lead on
 * to the main window. The button's bar runs from the model's ShownProgress to the progress of the
 * current task, and writes the new value back once it has arrived. As that value lives in the
 * model, a button created anew goes on from what was last shown.
 */
#include "game/events/christmas/christmas_notices.h"

#include "engine/motion/tween.h"
#include "engine/ui/slider.h"
#include "game/events/christmas/christmas_main_controller.h"
#include "game/ui/popup_manager.h"

namespace events::christmas {

constexpr float ButtonBarSeconds = 1;

Ref<Node> ChristmasButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Christmas().IsActivityOpened()) return nullptr;
    Christmas().InitUIModels();
    Ref button = CreateFrom<ChristmasButtonController>(Christmas().GetResFolder() + "/Christmas2021Button", parent);
    button->RefreshOn(EventEnum::Christmas2021_Refresh);
    return button->node;
}

void ChristmasButtonController::ShowState() {
    Christmas().UpdateCurrentTaskItemData();
    ChristmasTaskItemData task = Christmas().CurrentTaskItemData();
    node->Find("Root/Number/Text")->Get<Label>()->text = ToText(task.TaskConfig.Id);
    // Stores the new goal and compares the old one with it. An unchanged goal leaves a running
    // fill alone. On the first call the optional is still empty and equals no number, so the bar
    // is set.
    if (std::exchange(goal, task.Progress()) == goal) return;
    Ref<Slider> bar = node->Find("Root/ProgressBar")->Get<Slider>();
    // A fill still under way has to stop first, or two of them would move the same bar.
    KillTweens(bar);
    bar->SetValue(Christmas().ShownProgress);
    if (Christmas().ShownProgress == *goal) return;
    // With 0.25 shown and a goal of 0.5, the bar takes one second to get there, and only then is
    // 0.5 stored and the animation played. If the goal changes midway, the bar starts from 0.25
    // again.
    FillTo(bar, *goal, ButtonBarSeconds).OnComplete(this, [this] {
        Christmas().ShownProgress = *goal;
        PlayAnimation({});
    });
}

void ChristmasButtonController::OnTap() { ChristmasMainController::Open(); }

Ref<ChristmasNoticeController> ChristmasNoticeController::Open() {
    if (!Christmas().IsActivityOpened()) return nullptr;
    return UIManager::OpenWindow<ChristmasNoticeController>(Christmas().GetUIPath() + "/Christmas2021Notice");
}

void ChristmasNoticeController::OnPlay() {
    ChristmasMainController::Open();
    PopupManager::Instance().BreakPopupChecking();
}

Ref<ChristmasPreviewController> ChristmasPreviewController::Open(const ActivityEntity& event,
                                                                 const List<int>& buildingIds) {
    Ref window = UIManager::OpenWindow<ChristmasPreviewController>(event.GetUIPath() + "/Christmas2021PreviewBuilding");
    window->ShowArea(ChristmasActivityModel::Area, buildingIds);
    return window;
}

}  // namespace events::christmas
