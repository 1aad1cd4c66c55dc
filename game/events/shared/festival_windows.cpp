/*
 * Handles the season's announcement, whose buttons end the popup stage or go on to play, and the
 * preview of its buildings in the town. The preview remembers the building ids it was opened with,
 * because closing needs the same ids to end the festival view.
 */
#include "game/events/shared/festival_windows.h"

#include "game/deco/deco_manager.h"
#include "game/ui/popup_manager.h"

namespace events {

constexpr float ClosePreviewScale = 0.7f;

void EventNoticeWindow::PrivateAwake() {
    BindEvent("Root/CloseButton", [this] { OnBack(); });
    BindEvent("Root/PlayButton", [this] {
        Close();
        OnPlay();
    });
    CountDown(Event(), FindObj("Root/TimerGroup/Text")->Get<Label>());
}

bool EventNoticeWindow::OnBack() {
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

void BuildingPreviewWindow::ShowArea(int areaId, const List<int>& buildingIds) {
    // The list is stored within the call, so OnCloseWindow can later end the preview for exactly
    // these buildings.
    DecoManager::Current()->CurrentWorld->PreviewFestivalArea(areaId, buildings = buildingIds);
}

void BuildingPreviewWindow::ShowClosely(const List<int>& buildingIds) {
    DecoManager::Current()->CurrentWorld->PreviewItemList(buildings = buildingIds, ClosePreviewScale);
}

void BuildingPreviewWindow::LeadBack() {
    PopupManager::Instance().FinishCurrentStage(false);
    PopTempCahcedUI();
}

void BuildingPreviewWindow::OnCloseWindow(bool) {
    // The world is tested because it may be null by the time the window closes.
    if (Ref<DecoWorld> world = DecoManager::Current()->CurrentWorld) world->ExistFestivalViewMode(buildings);
}

}  // namespace events
