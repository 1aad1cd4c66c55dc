/*
 * Builds the home button and the two windows around the board, with prefabs taken from the running
 * event's folders. A tap leads to the board, or to the notice once all tasks are complete. The
 * help window fills its chains of items up front but keeps the items hidden, and lets them appear
 * one by one when the second page is first shown. Closing the help leads back to the board, or
 * opens it if it is not there.
 */
#include "game/merge/event/entry_windows.h"

#include "engine/draw/atlas.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/ui/ui_manager.h"

namespace merge {

constexpr float SecondsBetweenHelpItems = 0.34f;

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> MergeButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Activity().IsActivityOpened()) return nullptr;
    Activity().SendShowEntryBI();
    Ref button = events::CreateFrom<MergeButtonController>(Activity().GetResFolder() + "/FoodDeliveryButton", parent);
    // Tied to the button, so that spending a ticket, which sends RefreshUI, brings its red point
    // up to date.
    Bus().AddEventListener(EventEnum::RefreshUI, button.Get(), &MergeButtonController::Refresh);
    return button->node;
}

void MergeButtonController::Enter() {
    TaskModule().IsCompleteAllTask() ? MergeCompleteTaskController::Open() : MergeMainController::Open();
}

ActivityEntity& MergeButtonController::Event() const { return Activity(); }
bool MergeButtonController::HasNews() const { return Activity().CanShowRedPoint(); }

// --- help ------------------------------------------------------------------------------------------------------------

void MergeHelpController::Open() {
    UIManager::OpenWindow<MergeHelpController>(Activity().GetUIPath() + "/FoodDeliveryHelp");
}

void MergeHelpController::PrivateAwake() {
    // Binding comes first: the buttons and pages used below are found through the view.
    view.Bind(node);
    BindEvent(view.done, &MergeHelpController::Close);
    BindEvent(view.left, [this] { ShowPage(true); });
    BindEvent(view.right, [this] { ShowPage(false); });
    FillChains();
    ShowPage(true);
    CountDown(Activity());
}

void MergeHelpController::FillChains() {
    Text folder = Activity().GetResFolder();
    for (const MergeActivityHelpConfig& chain : MergeActivityConfigManager::Instance().HelpConfigs) {
        Ref<Node> row = events::CreateFrom(folder + "/FoodDeliveryHelpCell", view.chains);
        for (int id : chain.Output) {
            // Ids without a row in the item table are left out, so a chain closes up instead of
            // showing a gap.
            if (!ItemRow(id)) continue;
            Ref<Node> item = events::CreateFrom(folder + "/MergeHelpItem", row);
            item->Find("Icon")->Get<Image>()->sprite = MergeConfigManager::IconOf(id);
            // The arrow points from the item before, so the first in the row has none.
            item->Find("Arrow")->SetActive(item->SiblingIndex() > 0);
            // Hidden until ShowPage plays its entrance.
            item->SetActive(false);
        }
    }
}

void MergeHelpController::ShowPage(bool isFirst) {
    view.rules->SetActive(isFirst);
    view.right.node->SetActive(isFirst);
    view.chains->SetActive(!isFirst);
    view.left.node->SetActive(!isFirst);
    // The flag is touched only when the chains are asked for, as the first test cuts the second
    // off. The entrance therefore plays once per window, and later visits find the items already
    // shown. Each item waits by its place in its row: the third, at index 2, opens after 0.68
    // seconds, and all rows run side by side.
    if (isFirst || std::exchange(hasShownChains, true)) return;
    for (Ref<Node> row : view.chains->Children())
        for (Ref<Node> item : row->Children())
            CallAfter(this, SecondsBetweenHelpItems * float(item->SiblingIndex()), [item] {
                item->SetActive(true);
                item->Get<Animator>()->Play("Open");
            });
}

void MergeHelpController::OnCloseWindow(bool) {
    // With the board already open, the help lay over it, and the board gets the chance to go on
    // with its guide.
    if (Ref<MergeMainController> main = MergeMainController::Instance()) return main->TryShowGuide();
    // Not when the home screen takes all its windows with it.
    if (Activity().IsActivityOpened() && HomeScreen::Opened()) MergeMainController::Open();
}

// --- all done --------------------------------------------------------------------------------------------------------

void MergeCompleteTaskController::Open() {
    UIManager::OpenWindow<MergeCompleteTaskController>(Activity().GetUIPath() + "/UIFoodDeliverySoonNotice");
}

void MergeCompleteTaskController::PrivateAwake() {
    BindEvent("Root/Button", &MergeCompleteTaskController::Close);
    BindEvent("Root/close", &MergeCompleteTaskController::Close);
    CountDown(Activity());
}

}  // namespace merge
