/*
 * Builds a row of cells from the story models when the window opens, then taps one in code, so
 * opening and tapping share one path. OnCellTapped is the hub: for a readable story it records the
 * reading, redraws the cells and fills the page; for another it opens that cell's tip. Each cell
 * keeps its own copy of a model.
 */
#include "game/services/story/ui_story_list_controller.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/config/global_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/services/story_reports.h"
#include "game/ui/animation_utils.h"
#include "game/ui/layout_utils.h"
#include "game/ui/tips/tip_box_controller.h"

namespace services {

constexpr float StoryTipSeconds = 1, StoryRowScrollSeconds = 0.3f;

// --- a cell ----------------------------------------------------------------------------------------------------------

void UIStoryIconCell::Init(const RestaurantStoryModel& model) {
    Model = model;
    view.Bind(node);
    // Comes before the check for a row, so a cell without one still gets its look; only the icons
    // and texts need the row.
    Refresh(false);
    const TableStory_Summary* row = model.StoryConfig;
    if (!row) return;

    ResourcesManager& resources = ResourcesManager::Instance();
    view.unlockedIcon->sprite = view.selectedIcon->sprite = resources.GetSpriteVariant("MapUIAtlas", row->icon);
    view.lockedIcon->sprite = resources.GetSpriteVariant("MapUIAtlas", row->lockIcon);
    view.unlockedTitle->SetTerm(row->label);
    view.selectedTitle->SetTerm(row->label);
    if (!model.IsReadable()) view.lockText->SetText(LevelToWinText(row->unlock_level));
}

void UIStoryIconCell::Refresh(bool isSelected) {
    view.locked->SetActive(Model.State == RestaurantStoryState::Locked);
    view.comingSoon->SetActive(Model.State == RestaurantStoryState::ComingSoon);
    view.unlocked->SetActive(Model.IsReadable() && !isSelected);
    view.selected->SetActive(Model.IsReadable() && isSelected);
    view.reminder->SetActive(Model.State == RestaurantStoryState::Unlock);
}

void UIStoryIconCell::ShowTip() {
    // A tap while the tip is up is ignored, so that its second isn't restarted and two routines
    // don't move the same node.
    if (!Tip()->IsActive()) Start(ShowTipBriefly());
}

Routine UIStoryIconCell::ShowTipBriefly() {
    Tip()->SetActive(true);
    co_await CommonUtils::TweenOpen(Tip(), {});
    co_await Seconds(StoryTipSeconds);
    co_await CommonUtils::TweenClose(Tip(), {});
    Tip()->SetActive(false);
}

void UIStoryIconCell::HideTip() {
    // Stops a tip halfway through opening, waiting or closing; the node must then be hidden here,
    // since the routine no longer reaches its end.
    StopRoutines();
    Tip()->SetActive(false);
}

// --- the window ------------------------------------------------------------------------------------------------------

void UIStoryListController::Open() {
    UIManager::OpenWindow<UIStoryListController>("UIStoryList/UIStoryList");
    ReportStoryListOpened();
}

void UIStoryListController::PrivateAwake() {
    view.Bind(node);
    host.Bind(view.picture, view.anchor);
    // Taken before ShowStory first moves the picture; later it would hold some story's x instead
    // of the prefab's.
    picturePlace = view.picture.node->LocalPosition();
    BindEvent(view.close, &UIStoryListController::Disappear);
}

void UIStoryListController::OnOpenWindow(const UIWindowData&) {
    for (const RestaurantStoryModel& model : RestaurantStoryManager::Instance().GetRestaurantStoryModels()) {
        Ref cell = CreateFromTemplate("Prefabs/UI/UIStoryList/UIStoryIconCell", view.cells)->Add<UIStoryIconCell>();
        cell->Init(model);
        BindEvent(cell->node->Get<Button>(), [this, cell] { OnCellTapped(cell); });
        cells.push_back(cell);
    }
    int chosen = FirstToRead();
    OnCellTapped(cells[chosen]);
    // With 6 cells and the third chosen this is 2 / 4 = 0.5. The max keeps the divisor at 1 for
    // rows of three cells or fewer.
    ScrollTo(view.row, float(chosen) / float(std::max(1, cells.size() - 2)), StoryRowScrollSeconds);
}

// The first unread one before any that is locked; else the last before that.
int UIStoryListController::FirstToRead() const {
    int chosen = 0;
    // Readable, readable, Unlock, Locked gives 2; readable, readable, Locked gives 1; a locked
    // first cell leaves 0.
    for (int i = 0; i < cells.size() && cells[i]->Model.IsReadable(); ++i) {
        chosen = i;
        if (cells[i]->Model.State == RestaurantStoryState::Unlock) break;
    }
    return chosen;
}

void UIStoryListController::OnCellTapped(Ref<UIStoryIconCell> tapped) {
    if (tapped->Model.IsReadable()) {
        RestaurantStoryManager::Instance().ReadRestaurantStory(tapped->Model);
        for (Ref<UIStoryIconCell> cell : cells) cell->Refresh(cell == tapped);
        ShowStory(*tapped->Model.StoryConfig);
    } else {
        for (Ref<UIStoryIconCell> cell : cells) cell == tapped ? cell->ShowTip() : cell->HideTip();
    }
    EventDispatcher::Instance().DispatchEvent(EventEnum::SelectRestaurantStory);
}

void UIStoryListController::ShowStory(const TableStory_Summary& story) {
    view.title->SetTerm(story.title);
    view.text->SetTerm(story.content);
    ScrollTo(view.page, 1, 0);
    const TableStory_Role* role = GlobalConfigManager::Instance().GetTableRole(story.role_id);
    if (!role) return;
    host.Show(*role, story.role_param);
    int x = CommonUtils::IsLE_16_10() ? story.resetPadX : story.resetX;
    // An x of 0 in the table means the prefab's own: 0 keeps picturePlace.x, 120 puts the picture
    // at 120. y and z come from the prefab in both cases, so moves don't add up from story to
    // story.
    view.picture.node->SetLocalPosition({x != 0 ? float(x) : picturePlace.x, picturePlace.y, picturePlace.z});
}

}  // namespace services
