/*
 * Lets the player fetch an area's files from a marker in the town. A tap checks for a connection,
 * swaps the button for the bar and starts the download, which a coroutine polls until it ends.
 * Success hides the marker and marks the area as ready; failure brings the button back for another
 * try. SetData must give the area's id before a tap, since the download and the refresh both read
 * it.
 */
#include "game/deco/widgets/ui_area_loading_component.h"

#include "engine/base/numbers.h"
#include "engine/outside/device.h"
#include "game/deco/deco_world.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/ui/home_screen.h"

namespace deco {

constexpr int AreaDownloadPollMs = 100;

static void TellOfFailedDownload() { HomeScreen::ShowFloatingNoticeAtTouchPos("UI_explain_fail"); }

void UIAreaLoadingComponent::Created() {
    view.Bind(node);
    OnClick(view.downloadButton, this, &UIAreaLoadingComponent::OnDownloadClicked);
    EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, this,
                                                 &UIAreaLoadingComponent::onLanguageChanged);
    updateProgress(0);
    showDownloadButton(true);
}

void UIAreaLoadingComponent::onLanguageChanged() { view.downloadText->SetTerm("UI_common_download"); }

void UIAreaLoadingComponent::showDownloadButton(bool show) {
    view.downloadButton.node->SetActive(show);
    view.slider.node->SetActive(!show);
}

void UIAreaLoadingComponent::updateProgress(float progress) {
    view.slider->SetValue(progress);
    // The bar takes a fraction and the label a percentage: 0.5 shows as 50%.
    view.loadingText->SetText(Format("{0:#0}%", progress * 100));
}

void UIAreaLoadingComponent::OnDownloadClicked() {
    if (Outside<HostDevice>().Reach() == Reachability::None) return TellOfFailedDownload();
    downloadAreaRes();
}

Task<> UIAreaLoadingComponent::downloadAreaRes() {
    // The marker can be destroyed during a wait. This reference is tested after each one, before
    // any member is touched again.
    Ref<UIAreaLoadingComponent> alive = this;
    showDownloadButton(false);
    TaskSource<> ended;
    List<SharedDownload> downloads =
        AssetCheckManager::Instance().DownloadAreaFiles(areaId, [ended](bool) { ended.Finish(); });
    while (!ended.GetTask().IsDone()) {
        AssetCheckManager::UpdateProgressFromDownloadInfoList(
            downloads, [this](float progress, const Text&) { updateProgress(progress); });
        co_await Milliseconds(AreaDownloadPollMs);
        if (!alive) co_return;
    }
    // One failed file fails the whole area. An empty list counts as success, as there was nothing
    // to fetch.
    if (std::ranges::all_of(downloads, [](const auto& file) { return file->result == DownloadResult::Success; })) {
        Hide();
        co_return refreshAreaMask();
    }
    showDownloadButton(true);
    TellOfFailedDownload();
}

void UIAreaLoadingComponent::refreshAreaMask() const {
    if (Ref<DecoArea> area = DecoWorld::AreaLib().Get(areaId)) area->SetResReady();
    EventDispatcher::Instance().DispatchEvent(ShowBubbleEvent(true));
}

}  // namespace deco
