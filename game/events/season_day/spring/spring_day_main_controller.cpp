/*
 * Runs the spring day's screen over the town: shows the row of buildings, lets the player look at
 * one, take it once its level is passed, or view the whole square. Show and Close change scenes
 * behind the curtain, while opening and closing the window puts the world into its festival view
 * and out again. The cells are built once from the reward rows; after that RefreshCells derives
 * their look from ownership, passed levels and the selection, so whatever changes one of these has
 * to call it.
 */
#include "game/events/season_day/spring/spring_day_main_controller.h"

#include "engine/ui/pointer.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/device/device.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_node.h"
#include "game/events/season_day/level/start_windows.h"
#include "game/events/season_day/season_day_reports.h"
#include "game/events/season_day/spring/spring_day_notices.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/ui_world_main_controller.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/scroll_utils.h"
#include "game/ui/story_door.h"

namespace events::season_day {

constexpr int SpringArea = 101;
constexpr float SecondsIntoPreview = 0.5f, SecondsOutOfPreview = 0.3f;

static Ref<DecoWorld> SpringWorld() { return DecoManager::Current()->CurrentWorld; }

// The level's id is the map's thousands, then the number in tens, then 1: on a map 20, level 3 is
// 20 * 1000 + 3 * 10 + 1 = 20031. From level 100 on, the id would run into the next map's
// thousand.
static bool IsEarned(const SpringDayRewardConfig& reward) {
    return CommonUtils::IsPassedLevel(SeasonDayModel::BindMapId() * 1000 + reward.level * 10 + 1);
}

static int WonSpringLevels() {
    return std::ranges::count_if(CookingDataUtils::FindAllActivityLevels(eRestaurantType::SpringDay),
                                 CommonUtils::IsPassedLevel, &LevelModel::FirstLevelId);
}

// --- coming and going ------------------------------------------------------------------------------------------------

void SpringDayMainController::Show(bool loading) {
    if (!SpringDay().IsActivityOpened()) return;
    // The inner call asks again whether the event is open, so one that ends while the curtain
    // falls opens no window.
    if (loading) return SpringDayLoadingController::Cover([] { Show(false); });
    OfSpring.Open<SpringDayMainController>("Main");
}

void SpringDayMainController::Close() {
    // A second tap or back key during the curtain finds isLeaving set and starts no second one.
    if (!std::exchange(isLeaving, true)) SpringDayLoadingController::Cover([] { UIWorldMainController::Open({}); });
}

// The home screen, which hands the back key to the windows, is closed meanwhile.
void SpringDayMainController::Enabled() {
    EventWindow::Enabled();
    Device::Instance().AddBackButtonCallback(this, &SpringDayMainController::OnBackKey);
}

void SpringDayMainController::Disabled() {
    if (Device* device = Device::Existing())
        device->RemoveBackButtonCallback(this, &SpringDayMainController::OnBackKey);
}

void SpringDayMainController::OnBackKey() {
    // The key is dropped while the scene changes or a routine holds the touch lock, so it can't
    // cut into either.
    if (OpenedWindow<SpringDayLoadingController>() || LoadingTransitionController::IsOpen() || TouchLock::IsHeld())
        return;
    // UIManager gets the key first. This window acts on it only if nothing there took it and the
    // window isn't paused.
    if (!UIManager::Instance().Back() && !Pausing) OnBack();
}

bool SpringDayMainController::OnBack() {
    inPreviewMode ? void(Start(LeavePreview())) : Close();
    return true;
}

void SpringDayMainController::PrivateAwake() {
    view.Bind(node);
    view.tickets->Add<TicketResBar>();
    rewards = SpringDayConfigManager::Instance().SpringDayRewardConfigs;
    for (int index = 0; index < rewards.size(); ++index) AddCell(index);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.help, [] { OfSpring.Open<SpringDayHelpController>("Help"); });
    BindEvent(view.apply, [] { OfSpring.Open<SpringDayDressUpConfirmController>("DressUpConfirm"); });
    BindEvent(view.play, [] { SpringDayStartUIController::Open(); });
    BindEvent(view.preview, [this] { Start(EnterPreview()); });
    BindEvent(view.back, [this] { Start(LeavePreview()); });
    BindEvent(
        view.background,
        [this] {
            if (inPreviewMode) return;
            SpringWorld()->FocusOnFestivalView(SpringArea);
            Deselect();
        },
        false);
    view.list->moved.Add(this, [this](Vec2) { PlaceTip(); });
    CountDown(SpringDay(), view.timer);
}

void SpringDayMainController::OnOpenWindow(const UIWindowData&) {
    SpringWorld()->PreviewFestivalArea(SpringArea, buildings);
    // With 5 rewards and 3 earned, cells[3] is centred, the first unearned one as long as the rows
    // go by rising level. With all 5 earned, min holds the index at 4 and the controls for playing
    // are hidden.
    int earned = std::ranges::count_if(rewards, IsEarned), won = WonSpringLevels();
    for (Ref<Node> forPlay : List<Ref<Node>>{view.play.node, view.tickets, view.help.node, view.preview.node})
        forPlay->SetActive(earned < rewards.size());
    RefreshCells();
    if (!cells.empty())
        CommonUtils::HorizontallyAlign(view.list, cells[std::min(earned, rewards.size() - 1)]->Root(), 0.5f);
    view.nextLevel->text = ToText(won + 1);
    Doors::Story(StoryTrigger::SpringDayOpen, ToText(won), {}, {});
    ReportSpringOpened(SpringDay().ActivityId);
}

// Also on the way into a level, from which the player may come back when the event is over.
void SpringDayMainController::OnCloseWindow(bool) {
    if (SpringWorld()) SpringWorld()->ExistFestivalViewMode(buildings);
}

void SpringDayMainController::OnPause(Ref<UIWindow>) {
    view.animator->Play("SpringDayMain_Disappear");
    Deselect();
}

void SpringDayMainController::OnResume() {
    // A window closing over the preview mustn't bring the hidden controls back.
    if (!inPreviewMode) view.animator->Play("SpringDayMain_Appear");
}

// --- the buildings ---------------------------------------------------------------------------------------------------

void SpringDayMainController::AddCell(int index) {
    CellView& cell = *cells.emplace_back(std::make_unique<CellView>());
    cell.Bind(CreateFrom(CellView::TemplatePath, view.cells));
    cell.Root()->SetName(Format("Cell{0}", index + 1));
    cell.icon->sprite = TownPrizes::BuildingIcon(rewards[index].rewardItemId);
    cell.level->text = ToText(rewards[index].level);
    buildings.push_back(rewards[index].rewardItemId);
    BindEvent(cell.select, [this, index] { OnSelect(index); });
    BindEvent(cell.take, [this, index] { OnTake(index); }, false);
}

void SpringDayMainController::RefreshCells() {
    for (int index = 0; index < rewards.size(); ++index) {
        const CellView& cell = *cells[index];
        // Ownership goes first: an owned building shows as owned even if its level isn't passed.
        // Exactly one of the three states is on.
        bool isOwned = TownPrizes::OwnsBuilding(buildings[index]), isEarned = IsEarned(rewards[index]);
        cell.owned->SetActive(isOwned);
        cell.take.node->SetActive(!isOwned && isEarned);
        cell.locked->SetActive(!isOwned && !isEarned);
        cell.selected->SetActive(index == selected);
    }
    // Read after the loop, which has just set locked: the tip names the level still needed, so it
    // is for locked buildings only.
    view.tip->SetActive(selected != NoCell && cells[selected]->locked->IsActive());
}

// It stays over its building while the row is scrolled.
void SpringDayMainController::PlaceTip() {
    if (selected == NoCell) return;
    view.tip->SetPosition({cells[selected]->Root()->WorldCentre().x, view.tip->Position().y, view.tip->Position().z});
}

void SpringDayMainController::OnSelect(int index) {
    // A second tap on the same building takes the selection back, and the view returns to the
    // whole area.
    selected = selected == index ? NoCell : index;
    view.tipName->SetTerm(TownPrizes::BuildingName(buildings[index]));
    view.tipCondition->text = LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "UI_event_spring_build_condition", rewards[index].level);
    PlaceTip();
    RefreshCells();
    Ref<DecoItem> building = DecoWorld::ItemLib().Get(buildings[index]);
    selected == NoCell || !building ? SpringWorld()->FocusOnFestivalView(SpringArea)
                                    : SpringWorld()->FocusNode(building->Node->Id);
}

void SpringDayMainController::OnTake(int index) {
    AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
    SpringDay().ReceiveRewardItem(buildings[index]);
    // OnSelect also refreshes the cells, so the take button goes as soon as the building counts as
    // owned.
    OnSelect(index);
}

void SpringDayMainController::Deselect() {
    selected = NoCell;
    RefreshCells();
}

// --- the whole square ------------------------------------------------------------------------------------------------

Routine SpringDayMainController::EnterPreview() {
    // The lock lives as long as the routine, through the wait too, so no tap lands halfway.
    TouchLock lock(this);
    inPreviewMode = true;
    OnPause(nullptr);
    co_await Seconds(SecondsIntoPreview);
    SpringWorld()->PreviewModeArea(SpringArea, true);
    view.previewGroup->SetActive(true);
}

Routine SpringDayMainController::LeavePreview() {
    TouchLock lock(this);
    // Cleared before OnResume, which plays the controls' return only outside the preview.
    inPreviewMode = false;
    OnResume();
    view.previewGroup->SetActive(false);
    co_await Seconds(SecondsOutOfPreview);
    SpringWorld()->FocusOnFestivalView(SpringArea);
}

}  // namespace events::season_day
