/*
 * The catalogue window moves between overviews and detail lists, and has the town preview and
 * apply what is chosen. PrivateAwake gathers the lists, and OnOpenWindow sets the mode before it
 * builds the table. viewMode is the state that the rest depends on: it selects the cells, the
 * visible buttons, where back leads and which preview endPreview undoes. A change of list
 * therefore goes through setViewMode first, then fills currentItemList where the mode needs it,
 * and reloads last. Work that belongs to another world passes through DoInWorld, which may run it
 * later.
 */
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"

#include "engine/base/log.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/global_template_path.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/app_events.h"
#include "game/core/events/resource_events.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/deco/deco_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/live/activity_type.h"
#include "game/progress/bars/currency_bars.h"
#include "game/save/deco/storage_decoration.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_root.h"

namespace deco {

using Catalogue = UIDecorationDirectoryNoticeController;

constexpr int AreaWithoutCatalogue = 120;
constexpr float PanelX = 229, PanelXBesideNotch = 279;
constexpr float CameraReturnSeconds = 0.3f;
constexpr Colour TintOfUnowned{0.5f, 0.5f, 0.5f, 1};
constexpr const char* TitleOfAreas = "UI_catalog_title1";

static void ClickInCatalogue() { AudioLogicManager::Instance().PlaySound("sfx_ui_common_clickbutton"); }
static Ref<DecoWorld> ShownWorld() { return DecoManager::Current()->CurrentWorld; }

// The index of the first row whose id field equals wanted, or 0 when there is none, so that a list
// scrolls to its top. With ids 101, 102 and 103, wanting 103 gives 2 and wanting 999 gives 0.
template <class Row>
static int PlaceOf(const List<Row>& rows, int Row::* id, int wanted) {
    auto found = std::ranges::find(rows, wanted, id);
    return found == rows.end() ? 0 : int(found - rows.begin());
}

// --- coming and going ------------------------------------------------------------------------------------------------

void Catalogue::Open(ViewMode mode, OpenSource source, int areaId) {
    if (areaId == AreaWithoutCatalogue) return;
    UIManager::OpenWindow<Catalogue>(GlobalTemplatePath::UIDecorationDirectory, Data{mode, source, areaId});
}

float Catalogue::CoveredShare() {
    Ref open = UIManager::GetOpenedWindow<Catalogue>();
    if (!open || !open->IsWindowOpened() || !open->IsLive()) return 0;
    // PanelX is taken as the panel's middle, so half its width is added to reach the right edge. A
    // panel 458 wide in a window 1374 wide covers (229 + 229) / 1374, a third.
    return (PanelX + open->view.panel->Width() / 2) / open->node->Width();
}

void Catalogue::PrivateAwake() {
    view.Bind(node);
    view.redGems->Add<DiamondRedNum>();
    BindEvent(view.back, &Catalogue::onBackButtonClicked, false);
    // The button on the window's root closes from any list at once, without the step back to an
    // overview that the back button takes.
    BindEvent(node->Get<Button>(), &Catalogue::Close);
    BindEvent(view.apply, &Catalogue::onApplyAll);
    BindEvent(view.preview, &Catalogue::onPreview);
    view.mapToggle->changed.Add(this, &Catalogue::onMapToggleChanged);
    view.festivalToggle->changed.Add(this, &Catalogue::onFestivalToggleChanged);
    // The lists must be there before initTableView, whose first reload counts them.
    InitConfigs();
    HideBg(true);
}

void Catalogue::InitConfigs() { lists = CatalogueLists::Gather(*ShownWorld()); }

void Catalogue::OnOpenWindow(const UIWindowData& given) {
    data = given.Get<Data>();
    // Set before setViewMode, which looks this area up at once when the window opens on its
    // themes.
    areaId = data.AreaId;
    setViewMode(data.Mode);
    initTableView();
    if (!DeviceHelper::IsFullScreenIOS()) return;
    EventDispatcher::Instance().AddEventListener(EventEnum::SCREEN_ORIENTATION_CHANGED, this,
                                                 &Catalogue::onScreenOrientationChanged);
    Start(SetFullScreenIOS());
}

// Closing can happen from any list, so the preview is ended here too, while viewMode and
// currentItemList still say what was previewed.
void Catalogue::OnCloseWindow(bool) {
    EventDispatcher::Instance().RemoveEventListeners(this);
    endPreview();
    if (ShownWorld() && ShownWorld()->PinchMap()) ShownWorld()->PinchMap()->ReturnIntoBounds(CameraReturnSeconds);
}

void Catalogue::ReShow() {
    node->SetActive(true);
    // Keeps the table's place and fills the cells again, since ownership may have changed while
    // the window was hidden. The gathered lists and their order stay as they were.
    Reload();
    if (viewMode == ViewMode::FestivalItem) ShowApplyIfOwned();
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::RedGem, ResHostUI::None));
}

// Sends the orientation event once by hand, after the frame's end and another 0.1 seconds, so that
// the panel gets its place without the device being turned. The listener must be registered before
// this starts.
Routine Catalogue::SetFullScreenIOS() {
    co_await EndOfFrame();
    co_await Seconds(0.1f);
    EventDispatcher::Instance().DispatchEvent(ScreenOrientationChangedEvent());
}

void Catalogue::onScreenOrientationChanged() {
    bool isNotchRight = VelmoraNativeBridge::GetScreenOrientation() == ScreenOrientation::LandscapeRight;
    view.panel->SetAnchoredPosition({isNotchRight ? PanelX : PanelXBesideNotch, 0});
}

void Catalogue::DoInWorld(const DecoWorld& world, Function<void()> step) {
    // The step runs before DoInWorld returns in this case, and after it in the other; callers
    // can't rely on either.
    if (world.Id == ShownWorld()->Id) return step();
    // The steps may capture the bare window, so the callback checks that it still exists and is
    // open before running one. The lists are gathered again first, because configMaps holds the
    // areas of the shown world alone.
    DecoManager::Current()->SwitchWorld(world.Id, false, [self = Ref(this), step] {
        if (!self || !self->IsWindowOpened()) return;
        self->InitConfigs();
        step();
    });
}

// --- from list to list -----------------------------------------------------------------------------------------------

void Catalogue::setViewMode(ViewMode mode) {
    viewMode = mode;
    // Reads areaId, so callers set that before they enter this mode.
    if (mode == ViewMode::AreaStage) setAreaStage();
    bool isOverview = mode == ViewMode::Area || mode == ViewMode::FestivalTheme;
    // For a festival's items this is only the first answer: ShowApplyIfOwned, called after the
    // item list is filled, may hide the button again.
    view.apply.node->SetActive(mode == ViewMode::AreaStage || mode == ViewMode::FestivalItem);
    view.toggles->SetActive(isOverview);
    view.titleBar->SetActive(!isOverview);
    view.preview.node->SetActive(mode == ViewMode::FestivalItem);
    view.applyImage->colour = Colour();
}

// Starts the themes with the one in use as the selection, or with ids of 0 when the area shows
// none. The preview begun here is ended by endPreview, which needs the ids set here or by a later
// selection.
void Catalogue::setAreaStage() {
    const TableActivityAreaStage* shown = DecoWorld::AreaLib().at(areaId)->ShownThemeStage();
    SelectAreaClicked = false;
    currentSelectThemeId = shown ? shown->themeid : 0;
    currentStageId = shown ? shown->stageid : 0;
    themeOwned = true;
    ShownWorld()->PreviewModeArea(areaId, true);
}

// The mode goes first, because the table's callbacks read it during Reload. What is remembered for
// the way back is the area's id and not its index, as the list may be gathered anew in between.
void Catalogue::ReloadToItemView(int index) {
    setViewMode(ViewMode::Item);
    currentItemList = lists.configMaps[index].items;
    Reload(TableReloadType::ScrollTo);
    lastClickId = lists.configMaps[index].areaId;
    view.title->SetTerm(DecoWorld::AreaLib().at(lastClickId)->Config.areaName);
}

void Catalogue::ReloadToAreaStageView(int index) {
    // areaId has to change before setViewMode, which starts the preview of that very area.
    areaId = lastClickId = lists.configMaps[index].areaId;
    setViewMode(ViewMode::AreaStage);
    currentItemList = lists.configMaps[index].items;
    Reload(TableReloadType::ScrollTo);
    view.title->SetTerm(DecoWorld::AreaLib().at(areaId)->Config.areaName);
}

void Catalogue::ReloadToFestivalItemView(int /*index*/, const TableFestivalTheme& festivalConfig) {
    setViewMode(ViewMode::FestivalItem);
    currentFestivalConfig = festivalConfig;
    currentItemList = lists.festivalItemDic.Get(festivalConfig.keyId);
    Reload(TableReloadType::ScrollTo);
    view.title->SetTerm(currentFestivalConfig.name);
    lastClickId = currentFestivalConfig.id;
    // Needs the new currentItemList and must follow setViewMode, which shows the button
    // regardless. An event without items hides it, since any_of is false for an empty list.
    ShowApplyIfOwned();
}

void Catalogue::ShowApplyIfOwned() {
    view.apply.node->SetActive(std::ranges::any_of(
        currentItemList, [](const TableItem& row) { return !DecoManager::Current()->IsItemLock(row.id); }));
}

// Both toggles report a switch, the one that goes on last.
void Catalogue::onMapToggleChanged(bool) {
    setViewMode(ViewMode::Area);
    Reload(TableReloadType::ScrollTo);
    view.title->SetTerm(TitleOfAreas);
    ClickInCatalogue();
}

// Sets no title, because the title bar is hidden in both overviews.
void Catalogue::onFestivalToggleChanged(bool) {
    setViewMode(ViewMode::FestivalTheme);
    Reload(TableReloadType::ScrollTo);
    ClickInCatalogue();
}

bool Catalogue::OnBack() {
    LogInfo(Format("OnBack！！  In {0}", WindowName));
    UIRoot::Instance().EnableTouch(true);
    onBackButtonClicked();
    return UIWindowController::OnBack();
}

void Catalogue::onBackButtonClicked() {
    // Must come before the mode changes below: endPreview goes by viewMode to find what to undo.
    endPreview();
    // A long press opens an area's themes directly, so there is no overview behind them to go back
    // to.
    bool cameStraightHere = viewMode == ViewMode::AreaStage && data.Source == OpenSource::LongPress;
    if (cameStraightHere || viewMode == ViewMode::Area || viewMode == ViewMode::FestivalTheme) return Close();
    if (viewMode == ViewMode::FestivalItem)
        backToFestivalMode();
    else
        backToAreaMode();
    ClickInCatalogue();
}

void Catalogue::backToAreaMode() {
    setViewMode(ViewMode::Area);
    // Scrolls to the area that was left, or to the top if the list no longer has it.
    Reload(TableReloadType::ScrollTo, PlaceOf(lists.configMaps, &CatalogueLists::AreaEntry::areaId, lastClickId));
    view.title->SetTerm(TitleOfAreas);
}

void Catalogue::backToFestivalMode() {
    setViewMode(ViewMode::FestivalTheme);
    Reload(TableReloadType::ScrollTo, PlaceOf(lists.festivalConfigList, &TableFestivalTheme::id, lastClickId));
}

// --- previewing and applying -----------------------------------------------------------------------------------------

void Catalogue::SetCurrentSelectAreaTheme(int themeId, int stageId, int themeAreaId, bool isOwned) {
    areaId = themeAreaId;
    themeOwned = isOwned;
    currentSelectThemeId = themeId;
    currentStageId = stageId;
    // The tint only marks the button. It can still be tapped, and ApplyTheme then answers with a
    // notice.
    view.applyImage->colour = themeOwned ? Colour() : TintOfUnowned;
}

void Catalogue::onApplyAll() {
    if (viewMode == ViewMode::FestivalItem) ApplyFestival();
    if (viewMode == ViewMode::AreaStage) ApplyTheme();
}

void Catalogue::ApplyFestival() {
    Ref<DecoArea> area = DecoWorld::AreaLib().at(currentFestivalConfig.areaId);
    // The empty list makes this move the view to the festival's place without previewing items.
    PreviewFestivalArea(currentFestivalConfig, {});
    // If the task has already finished when it is returned, nothing is left to wait for and the
    // catalogue stays open.
    bool isBuilding = !area->ApplyItemList(ListedItemIds()).IsDone();
    AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
    if (isBuilding) Close();  // the town goes on with its story or to the next place
}

void Catalogue::ApplyTheme() {
    if (!themeOwned) return HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_event_spring_build_notowned");
    Ref<DecoArea> area = DecoWorld::AreaLib().at(areaId);
    DoInWorld(*area->World, [this, area] {
        area->ChangeTheme(currentSelectThemeId, currentStageId);
        // Cleared before the reload, so that the highlight can go to the theme that has just been
        // applied.
        SelectAreaClicked = false;
        Reload();
    });
}

void Catalogue::PreviewFestivalArea(const TableFestivalTheme& festivalConfig, const List<int>& buildingList) {
    Ref<DecoArea> area = DecoManager::Current()->FindArea(festivalConfig.areaId);
    if (!area) return;
    // For this one event the focus is a particular node of the area's graphic; for the others it
    // is null.
    bool looksAtTip = FindValue<EActivityType>(festivalConfig.keyId) == EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_3;
    // Captures copies, since after a change of world the step runs when the caller's arguments are
    // gone; onPreview passes a temporary list.
    DoInWorld(*area->World, [=] {
        Ref<Node> focus = looksAtTip ? area->Graphic.CameraPreview()->Parent()->Find("LoadingTip") : nullptr;
        if (buildingList.empty()) return ShownWorld()->FocusOnFestivalView(area->Id, focus);
        ShownWorld()->PreviewFestivalArea(area->Id, buildingList, focus);
    });
}

// A town in preview stands still and takes no touch, so every way out of a list comes through here.
void Catalogue::endPreview() {
    // Goes through all worlds and not just the shown one, as the town may have changed worlds
    // since the preview began. In modes other than these two it does nothing.
    for (const auto& [worldId, world] : DecoWorld::WorldLib()) {
        if (viewMode == ViewMode::AreaStage) world->EndPreviewAreaStage(currentSelectThemeId, currentStageId, areaId);
        if (viewMode == ViewMode::FestivalItem) world->ExistFestivalViewMode(ListedItemIds());
    }
}

List<int> Catalogue::ListedItemIds() const {
    List<int> ids;
    for (const TableItem& row : currentItemList) ids.push_back(row.id);
    return ids;
}

}  // namespace deco
