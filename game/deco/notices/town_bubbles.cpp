/*
 * Runs two bubbles: a panel about a building, which may follow a download, and a line of speech.
 * The panel listens for events only while it is enabled and hands its own node back to the pool
 * when it is no longer wanted. The speech bubble is merely hidden and shown again.
 */
#include "game/deco/notices/town_bubbles.h"

#include "engine/ui/label.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/scene/scene_object_pool_manager.h"

namespace deco {

// A text that is lower than this has one line.
constexpr float HeightOfTwoLines = 40;

void UIWorldMainDialogInformationController::Init() {
    view.Bind(node);
    ShowState(view.states[0]);
}

void UIWorldMainDialogInformationController::ShowState(Ref<Node> state) {
    // Exactly one panel stays active, provided that the state is one of the four.
    for (Ref<Node> panel : view.states) panel->SetActive(panel == state);
}

void UIWorldMainDialogInformationController::Enabled() {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, &UIWorldMainDialogInformationController::OnChooseItemEvent);
    bus.AddEventListener(EventEnum::REMOVE_BUILDING_INFO, this, &UIWorldMainDialogInformationController::OnRemoveInfo);
}

void UIWorldMainDialogInformationController::Disabled() {
    // Existing() can give null, and then there is nothing to unregister from.
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListeners(this);
}

void UIWorldMainDialogInformationController::OnChooseItemEvent(const SelectItemEvent& e) {
    // Choosing the same building again keeps the panel, and so does a panel without a BuildingId.
    if (BuildingId && *BuildingId != e.itemId) OnRemoveInfo();
}

void UIWorldMainDialogInformationController::OnRemoveInfo() {
    SceneObjectPoolManager::Instance().RecycleSceneObject(node);
}

void UIWorldMainDialogInformationController::Frame() {
    if (!DownloadProgress) return;
    if (std::optional<float> progress = DownloadProgress()) {
        view.progressText->SetText(Format("{0:F1}%", *progress * 100));
        view.progress->SetValue(*progress);
    } else {
        // Cleared before the event goes out, so the end of the download is announced only once.
        DownloadProgress = {};
        EventDispatcher::Instance().DispatchEvent(DecoUIEvent(DecoUIStatus::Normal));
    }
}

void UIWorldSceneNPCDialogController::Show(TextView content, Vec3 offset) {
    node->SetActive(true);
    diff = offset;
    Text line = LocalizationManager::Instance().GetLocalizedString(content);
    view.content->SetText(line);
    view.shortContent->SetText(line);
    // Both bubbles get the text, but the height is measured on the larger one; a height of exactly
    // 40 already counts as two lines.
    bool isShort = view.content->GetTmpText()->PreferredHeight() < HeightOfTwoLines;
    view.bubble->SetActive(!isShort);
    view.shortBubble->SetActive(isShort);
}

Text UIWorldSceneNPCDialogController::Hide(Vec3& offset) {
    node->SetActive(false);
    offset = diff;
    // This is the line as translated, not the key that Show was given.
    return view.content->GetText();
}

}  // namespace deco
