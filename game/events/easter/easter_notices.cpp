/*
 * Holds the event's smaller pieces: the home button, the notice, the card shown after a win and
 * the tip for a locked building. Button and notice lead into the main window by the same reported
 * path, while the card and the tip read or preview without changing progress.
 */
#include "game/events/easter/easter_notices.h"

#include "game/events/easter/easter_day_main_controller.h"
#include "game/events/easter/easter_reports.h"

namespace events::easter {

constexpr float SecondsBeforeWinShows = 1.5f, SecondsToShowWin = 1;

static void EnterHunt() {
    ReportEntered();
    EasterDayMainController::Open();
}

Ref<Node> EasterDayButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Easter().IsActivityOpened()) return nullptr;
    // Reported after the check above, since the report reads the event's record and doesn't test
    // for itself whether the event is open.
    Easter().SendShowEntryBI();
    return CreateFrom<EasterDayButtonController>(Easter().GetResFolder() + "/EasterDayButton", parent)->node;
}

void EasterDayButtonController::OnTap() { EnterHunt(); }
void EasterDayNoticeController::OnPlay() { EnterHunt(); }

std::optional<WinWidget> EasterDayScheduleUIController::Create(Ref<Node> parent, LevelCollection&) {
    if (!Easter().IsActivityOpened() || Easter().IsUnlockedAllLevels()) return std::nullopt;
    Ref card = CreateFrom<EasterDayScheduleUIController>(Easter().GetResFolder() + "/EasterDayScheduleUI", parent);
    // Without rows for the way the card still appears, but nothing on it moves.
    if (std::optional way = Easter().WayToNextLevel()) card->Start(card->ShowWin(*way));
    return card->AsWinWidget();
}

Routine EasterDayScheduleUIController::ShowWin(EasterDayModel::Way way) {
    ShowProgress(way.done, way.need);
    co_await Seconds(SecondsBeforeWinShows);
    view.animator->Play("Jump");
    // Adds the win on screen only. From 2 of 4 the card waits 1.5 seconds, jumps, and grows to 3
    // of 4 within one second; the saved count isn't touched.
    GrowTo(way.done + 1, way.need, SecondsToShowWin);
}

void EasterDayBuildingRewardPreviewTipBoxController::Open(int buildingId, const Text& msg, Ref<Node> target) {
    Ref tip = OpenOfEaster<EasterDayBuildingRewardPreviewTipBoxController>("EasterDayBuildingRewardPreviewTipBox");
    tip->ShowTipMsg(msg, target, 0, 0);
    tip->BindEvent("Input/Image/PreviewButton", [tip, buildingId] { tip->OnPreview(buildingId); });
}

void EasterDayBuildingRewardPreviewTipBoxController::OnPreview(int buildingId) {
    Ref preview = OpenOfEaster<EasterDayPreviewBuildingController>("EasterDayPreviewBuilding");
    preview->ShowClosely({buildingId});
    // The preview is tied to the main window, not to this tip, which goes away right after.
    preview->PushCacheUI(OpenedWindow<EasterDayMainController>());
    Disappear();
}

}  // namespace events::easter
