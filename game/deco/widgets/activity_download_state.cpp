/*
 * Switches a cell between two conditions: with files missing, the overlay shows and the cell's own
 * button is off; otherwise it is the other way round. Init must come first, as the rest uses that
 * button and the bound view. A tap passes the started downloads to UpdateDownloadStatus, which
 * polls them and lets ShowNeed settle the outcome.
 */
#include "game/deco/widgets/activity_download_state.h"

#include "game/config/texts/localization_manager.h"
#include "game/live/activity_model.h"
#include "game/live/activity_type.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/ui/common_windows.h"

namespace deco {

constexpr int EventDownloadPollMs = 100;

void ActivityDownloadState::Init(Ref<Button> button) {
    cellButton = button;
    view.Bind(node);
    OnClick(view.button, this, &ActivityDownloadState::OnDownloadClick);
}

void ActivityDownloadState::RefreshDownloadState(EActivityType type) {
    // Makes a poll that still runs for the cell's earlier content stop at its next look.
    ++downloadSeq;
    activityType = type;
    ShowNeed(type != EActivityType::NONE && !ActivityModel::Instance().IsDownloadedActivityDecoRes(type));
}

void ActivityDownloadState::ShowNeed(bool needsDownload) {
    node->SetActive(needsDownload);
    cellButton->SetEnabled(!needsDownload);
    view.button->SetEnabled(needsDownload);
    view.icon->SetActive(needsDownload);
    view.text.node->SetActive(false);
    view.slider->SetValue(1);
}

void ActivityDownloadState::OnDownloadClick() {
    UpdateDownloadStatus(ActivityModel::Instance().DownloadActivityDecoRes(activityType, {}, true));
}

Task<> ActivityDownloadState::UpdateDownloadStatus(List<SharedDownload> downloadTaskList) {
    Ref<ActivityDownloadState> alive = this;
    int seq = ++downloadSeq;
    view.text.node->SetActive(true);
    view.button->SetEnabled(false);
    view.icon->SetActive(false);
    RefreshDownloadProgress(0);

    // An empty list counts as finished and not failed, so the overlay goes away at once.
    while (!std::ranges::all_of(downloadTaskList, &DownloadInfo::isFinished)) {
        AssetCheckManager::UpdateProgressFromDownloadInfoList(
            downloadTaskList, [this](float progress, const Text&) { RefreshDownloadProgress(progress); });
        co_await Milliseconds(EventDownloadPollMs);
        // Comes before any member is used again: during the wait the component may have been
        // destroyed, or a newer display may have taken over the view.
        if (!alive || seq != downloadSeq) co_return;
    }
    bool hasFailed =
        std::ranges::any_of(downloadTaskList, [](const auto& file) { return file->result != DownloadResult::Success; });
    // After a failure the overlay's button works again, so another tap starts a new try.
    ShowNeed(hasFailed);
    if (hasFailed)
        CommonUtils::OpenCommonConfirmWindow(
            {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_explain_fail")});
}

void ActivityDownloadState::RefreshDownloadProgress(float progress) {
    // The slider shows the rest, the text what is done: a progress of 0.25 gives 0.75 and "25.0%".
    view.slider->SetValue(1 - progress);
    view.text->SetText(Format("{0:#0.0}%", progress * 100));
}

}  // namespace deco
