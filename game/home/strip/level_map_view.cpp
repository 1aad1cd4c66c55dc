/*
 * Keeps the strip of restaurants and its town tabs in step with the level window. Refresh takes
 * over the window's restaurant, and Init rebuilds the cells when another town's tab is due. Taps
 * arrive as events from the cells and tabs: a restaurant moves the selection and refreshes the
 * window, a tab rebuilds the strip, and a started download is handed to the cells of its area. The
 * choice is kept in selectedMapId, and the index of a cell in cells is also its place for
 * scrolling.
 */
#include "game/home/strip/level_map_view.h"

#include "engine/assets/template.h"
#include "game/core/events/event_dispatcher.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/level_window/map_level_coming_soon_view.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/new_world_model.h"
#include "game/ui/scroll_utils.h"

namespace home {

constexpr const char* SecondWorldGuide = "GUIDE_23";
constexpr int FirstWorldTab = 1, NoRestaurant = 0;

void NewWorldToggleItem::Created() {
    node->Get<Toggle>()->changed.Add(this, [this](bool isOn) {
        // Only the tab that is switched on speaks, so a change from one tab to another gives one
        // event. ToggleType is read at that moment, as it is set only after the component was
        // added.
        if (isOn) EventDispatcher::Instance().DispatchEvent(ClickWorldMapToggleEvent(ToggleType));
    });
}

void LevelMapView::Created() {
    view.Bind(node);
    OnClick(view.fold, this, &LevelMapView::OnClickSwitch);
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::NewWorldToggle, view.guidePoint);
    AddWorldTabs();

    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, &LevelMapView::OnClickMapIcon);
    bus.AddEventListener(this, &LevelMapView::OnDownload);
    bus.AddEventListener(this, &LevelMapView::OnClickWorldTab);
    // Takes the frame from all cells but keeps selectedMapId, so the next RefreshCells brings it
    // back.
    bus.AddEventListener(EventEnum::ClickCoomingSoon, this, [this] { ShowSelected(NoRestaurant); });
}

void LevelMapView::AddWorldTabs() {
    List<int> toggles = NewWorldModel::Instance().GetUnlockToggles();
    // With a single town there is nothing to choose, and the row stays hidden.
    view.worldRow->SetActive(toggles.size() > 1);
    for (int toggleType : toggles) {
        Ref<Node> tab = view.worldTabs->Find(Format("NewWorldShiftToggle{0}", toggleType));
        // A town without a tab in the prefab is left out. Type 2, for example, needs a child
        // called NewWorldShiftToggle2.
        if (!tab) continue;
        worldTabs.push_back(tab->Add<NewWorldToggleItem>());
        worldTabs.back()->ToggleType = toggleType;
    }
}

// -- What it shows ----------------------------------------------------------------------------------------------------

void LevelMapView::Refresh(const EnterRestaurantParm& parm) {
    // Stored before Init, whose last step draws the cells with this selection.
    selectedMapId = parm.MapId;
    showState = CookingDataUtils::GetMapTabShowState();
    node->SetActive(showState != MapTabShowState::Hide);
    if (showState == MapTabShowState::Hide) return;
    ShowFold();
    // Until then the guide wants to show the way to the second tab.
    bool knowsTabs = GuideSubSystem::Instance().IsFinished(SecondWorldGuide);
    Init(knowsTabs ? parm.restaurantModel->StaticData->ToggleType : FirstWorldTab);
}

void LevelMapView::Init(int toggleType) {
    // Type 0 stands for no tab. The tab already shown keeps its cells, which saves building them
    // again each time the window is refreshed.
    if (toggleType == 0 || toggleType == worldTab) return;
    // Set before the tab is switched on below. Should that report a change, OnClickWorldTab finds
    // the same type and stops, so the strip isn't built twice.
    worldTab = toggleType;
    view.icons->DestroyChildren();
    cells.clear();
    comingSoon = nullptr;

    ClientMgr& client = ClientMgr::Instance();
    for (RestaurantModel* restaurant : client.GetRestaurantOfUnlockArea(toggleType)) {
        Ref<Node> cell = CreateFromTemplate(LevelMapIconCell::Path, view.icons);
        cell->SetName(Format("Restaurant{0}", restaurant->MapId()));
        cells.push_back(cell->Add<LevelMapIconCell>());
        cells.back()->Init(restaurant);
    }
    // Created after the restaurants and kept out of cells, so it doesn't shift their indices.
    if (client.IsCollectedCurrentAreaKeys())
        comingSoon = CreateFromTemplate("Prefabs/UI/Cooking/LevelProperty/MapLevelComingSoon", view.icons)
                         ->Add<MapLevelComingSoonView>();
    for (Ref<NewWorldToggleItem> tab : worldTabs)
        if (tab->ToggleType == toggleType) tab->SetToggleState(true);
    // Must follow the creation: it gives the new cells their MapId and AreaId, by which taps,
    // downloads and scrolling find them.
    RefreshCells();
}

void LevelMapView::ShowSelected(int mapId) {
    // Asks the restaurant for its id, since the cell's own MapId is still 0 on the first call.
    for (Ref<LevelMapIconCell> cell : cells) cell->RefreshUI(cell->Restaurant, cell->Restaurant->MapId() == mapId);
}

void LevelMapView::ShowFold() {
    view.unfolded->SetActive(showState == MapTabShowState::Expansion);
    view.folded->SetActive(showState == MapTabShowState::PullBack);
}

// Does nothing when the selected restaurant is locked or belongs to another town's tab.
void LevelMapView::Scroll2Cell(int scrollFrames) {
    for (int i = 0; i < cells.size(); ++i)
        if (cells[i]->MapId == selectedMapId && !cells[i]->Restaurant->IsLocked())
            CommonUtils::ScrollVertically2Index(i, cells.size(), view.scroll, view.icons, view.viewport->Size().y, 1,
                                                scrollFrames);
}

// -- Taps -------------------------------------------------------------------------------------------------------------

void LevelMapView::OnClickMapIcon(const ClickMapIconEvent& click) {
    LevelPropertyController::CanShowRebuildNode(false);
    if (comingSoon) comingSoon->OnClickMapIconEvent();
    PlayClickSound();
    int mapId = click.Restaurant->MapId();
    // Only the tapped cell may show its tip, all others close theirs. ShowLock does nothing for an
    // open restaurant, so no check is needed here.
    for (Ref<LevelMapIconCell> cell : cells) cell->MapId == mapId ? cell->ShowLock() : cell->HideLock();
    if (click.Restaurant->IsLocked()) return;

    ShowSelected(mapId);
    // With 3 selected, a tap on 5 gets 3 back from the exchange and refreshes the window. A second
    // tap on 5 gets 5 back and leaves the window alone.
    if (std::exchange(selectedMapId, mapId) != mapId) CookingDataUtils::RefreshLevelProperty(mapId);
}

void LevelMapView::OnDownload(const MapResDownloadEvent& download) {
    // The end of a download is announced too but ignored here, because each cell watches the list
    // until it is finished.
    for (Ref<LevelMapIconCell> cell : cells)
        if (download.begin && cell->AreaId == download.areaId) cell->UpdateDownloadStatus(download.downLoadInfoList);
}

void LevelMapView::OnClickWorldTab(const ClickWorldMapToggleEvent& click) {
    // Stops before the guide is told, so a tap on the tab already shown doesn't complete the
    // guide's step.
    if (click.ToggleType == 0 || click.ToggleType == worldTab) return;
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::NewWorldToggle);
    Init(click.ToggleType);
}

void LevelMapView::OnClickSwitch() {
    showState = showState == MapTabShowState::Expansion ? MapTabShowState::PullBack : MapTabShowState::Expansion;
    ShowFold();
    EventDispatcher::Instance().DispatchEvent(ShowMapTabStateChangedEvent(showState));
    CookingDataUtils::UpdateMapTabShowState();
}

}  // namespace home
