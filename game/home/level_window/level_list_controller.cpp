/*
 * Builds the tab's cells from a restaurant's levels, keeps one level in focus and moves the scroll
 * view. Init drops what an earlier restaurant left, gathers the levels and builds cells up to the
 * first key box, or looks past the last level for what follows. A tapped cell reports through an
 * event, and Focus answers it by choosing a panel from the level's state. LevelCellControllers
 * keeps the order in which cells were added to the grid, and scrolling computes rows from it. An
 * unlock that has to wait is kept in a field until OnToggle starts its routine.
 */
#include "game/home/level_window/level_list_controller.h"

#include "engine/assets/template.h"
#include "engine/ui/layout.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/home/level_window/level_reward_view.h"
#include "game/home/level_window/level_start_panels.h"
#include "game/home/upgrades/upgrade_pictures.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/ui/res_util.h"
#include "game/ui/tips/tip_box_controller.h"

namespace home {

// Scroll2Cell reckons with these two numbers and doesn't ask the grid, so they must match its
// layout.
constexpr int LevelsInRow = 3;
constexpr int LevelRowsInView = 3;
constexpr float ScrollFramesInSecond = 60;

void LevelListController::Created() {
    view.Bind(node);
    rewardView = view.rewardBar->Add<LevelRewardView>();
    state1 = view.state1->Add<LevelStart2PlayStateView>();
    state1->Init();
    state2 = view.state2->Add<LevelFindJobStateView>();
    state2->Init();
    EventDispatcher::Instance().AddEventListener(this, &LevelListController::OnTouchLevelCell);
    EventDispatcher::Instance().AddEventListener(this, &LevelListController::OnUnlockNewRound);
}

// --- building --------------------------------------------------------------------------------------------------------

void LevelListController::Init(Ref<Node> layer, Ref<Toggle> toggle, const EnterRestaurantParm& restaurant) {
    // Stopped before the cells go, since both may still be working on the old ones.
    roundSequence.Stop();
    guideChain.Stop();
    restaurantBeingOpened = unseenLevel = nullptr;
    flightLayer = layer;
    parm = restaurant;
    // Init can run again with the same toggle; without this, one change would call OnToggle twice.
    toggle->changed.RemoveAll(this);
    toggle->changed.Add(this, &LevelListController::OnToggle);
    toggle->SetOn(true);
    // Called directly, so showing the tab doesn't hang on whether SetOn reports a change.
    OnToggle(true);

    view.grid->DestroyChildrenNow();
    LevelCellControllers.clear();
    levelModels.clear();
    for (LevelModel* level : parm.worldModel->MainLevels)
        if (IsBelonged2CurrentRestaurant(*level)) levelModels.push_back(level);
    rewardView->RefreshUI(parm);
    RefreshKeyView();
    BuildCells();
    ShowNextDish();
}

// While the window stood on another tab, nothing could be opened here.
void LevelListController::OnToggle(bool isOn) {
    node->SetActive(isOn);
    if (!isOn || roundSequence.IsRunning()) return;
    // A restaurant goes before a round. unseenLevel is emptied as it is taken, so switching tabs
    // again won't play it twice.
    if (restaurantBeingOpened)
        roundSequence = Start(StartUnlockNewRestaurant(restaurantBeingOpened));
    else if (Ref<LevelModel> first = std::exchange(unseenLevel, nullptr))
        roundSequence = Start(StartGuiderUnlockNewRound(first));
}

// The listeners come from Created, and Init doesn't add them again, so after this the list no
// longer hears taps.
void LevelListController::StopSequences() {
    StopRoutines();
    EventDispatcher::Instance().RemoveEventListeners(this);
}

// The row with the lock stands for the round that comes next.
void LevelListController::BuildCells() {
    for (Ref<LevelModel> level : levelModels) {
        // The first key box ends the list: later levels get no cell, and BuildEnd is skipped.
        if (level->LevelState == LevelState::KeyBox) return TryUnlockNewRound(*level);
        CreateLevelCell(level);
    }
    if (!levelModels.empty()) BuildEnd();
}

void LevelListController::BuildEnd() {
    const List<LevelModel*>& all = parm.worldModel->MainLevels;
    // The restaurant's last level is looked up among the world's. If another follows it, only a
    // key box there matters; the next world's cell is for a restaurant at the world's very end.
    int following = all.IndexOf(levelModels.back().Get()) + 1;
    if (following < all.size()) {
        if (all[following]->LevelState == LevelState::KeyBox) TryUnlockNewRound(*all[following]);
        return;
    }
    const WorldConfig* world = WorldConfigManager::Instance().GetWorldConfig(ClientMgr::Instance().CurrWorldId + 1);
    if (!world || world->MapConfigs.empty() || ClientMgr::IsMapOpened(world->MapConfigs.front().MapId)) return;
    // The cell refers to its model without owning it, so the list keeps this one alive.
    nextWorld = std::make_unique<LevelModel>(world->WorldId);
    CreateLevelCell(nextWorld.get());
}

// What the player cooks for: the first dish that a later level brings.
void LevelListController::ShowNextDish() {
    const UpgradeShopModel& shop = *ClientMgr::Instance().UpgradeShopModel;
    // Without a target level this is 0, so a locked dish with an unlock level above 0 qualifies.
    // The search takes the first match in the shop's order and doesn't look for the lowest level.
    int reached = parm.targetLevelModel ? parm.targetLevelModel->FirstLevelId + SubLevelCount : 0;
    auto next = std::ranges::find_if(shop.ShopItemList, [&](const auto& item) {
        return item->StaticData->IsFood() && item->ItemState == UpgradeShopItemState::Locked &&
               item->UnlockLevelId > reached;
    });
    view.nextDish->SetActive(next != shop.ShopItemList.end());
    if (!view.nextDish->IsActive()) return;
    ShowUpgradePicture(view.nextDishPicture, shop.MapId, *(*next)->StaticData);
    view.nextDishName->SetTerm((*next)->StaticData->Name);
    view.nextDishLevel->SetText(LevelLabelText((*next)->UnlockLevelId));
}

Ref<LevelCellController> LevelListController::CreateLevelCell(Ref<LevelModel> model) {
    Ref<Node> made = CreateFromTemplate(LevelCellView::TemplatePath, view.grid);
    Ref cell = made->Add<LevelCellController>();
    cell->Init(parm, model);
    made->SetName(cell->HoldsLevel() ? Format("Level{0}", model->FirstLevelId) : "NextWorld");
    LevelCellControllers.push_back(cell);
    return cell;
}

void LevelListController::RefreshKeyView() {
    ShowKeyTextType opens = CookingDataUtils::GetShowKeyTextType(parm.restaurantModel->StaticData->ToggleType);
    bool isShown =
        parm.targetLevelModel && opens != ShowKeyTextType::None && parm.restaurantModel->GetShowKeyMessageState();
    view.message->SetActive(isShown);
    if (!isShown) return;
    view.opening->SetActive(false);
    view.keyCount->SetActive(true);
    view.lock->Play("closed");
    view.keyIcon->sprite = ResUtil::GetIcon(CookingDataUtils::GetResourceId(parm.MapId));
    view.opensLevels->SetActive(opens == ShowKeyTextType::UnlockLevels);
    view.opensRestaurant->SetActive(opens == ShowKeyTextType::UnlockRestaurant);
    // The window may stand on a level of a round whose keys have long been spent.
    const List<RoundModel*>& rounds = parm.worldModel->Rounds;
    auto next = std::ranges::find(rounds, RoundState::NextUnlock, &RoundModel::ThisRoundState);
    // The shortfall, never below 0: a cost of 12 with 9 keys in hand shows 3.
    if (next != rounds.end()) view.keyNumber->text = ToText(std::max((*next)->KeysCost() - KeyModel::PlayerKeys(), 0));
}

// --- the chosen level ------------------------------------------------------------------------------------------------

Ref<LevelCellController> LevelListController::CellOf(Ref<LevelModel> model) const {
    for (Ref<LevelCellController> cell : LevelCellControllers)
        if (cell->LevelModel == model) return cell;
    return nullptr;
}

// The mark itself is the record of the choice; there is no separate field for it.
Ref<LevelCellController> LevelListController::SelectedCell() const {
    for (Ref<LevelCellController> cell : LevelCellControllers)
        if (cell->IsSelected()) return cell;
    return nullptr;
}

void LevelListController::DeselectCells() {
    for (Ref<LevelCellController> cell : LevelCellControllers) cell->OnSelected(false);
}

void LevelListController::HidePanels() {
    view.newLevels->SetActive(false);
    state1->SetActive(false);
    state2->SetActive(false);
}

void LevelListController::Focus(Ref<LevelModel> model, bool moveScrollView) {
    HidePanels();
    if (levelModels.empty()) return;
    if (!model) model = levelModels.front();
    // A level of a later map has no cell here. The loop runs on to the end, so the last cell that
    // holds a level takes its place.
    if (!CellOf(model) && model->MapId() > parm.MapId)
        for (Ref<LevelCellController> cell : LevelCellControllers)
            if (cell->HoldsLevel()) model = cell->LevelModel;
    if (Ref cell = CellOf(model)) cell->OnSelected(true);

    // A state below Normal leaves both panels as HidePanels set them.
    if (model->LevelState == LevelState::Star3) {
        state2->SetActive(true);
        state2->Refresh(*model);
    } else if (model->LevelState >= LevelState::Normal) {
        state1->SetActive(true);
        state1->Refresh(*model);
    }
    if (moveScrollView) Scroll2Cell(model, 0);
}

void LevelListController::Focus2CellBaseOnDefaultRules() {
    Ref<LevelModel> level = RestaurantUtils::FindLevel(*parm.restaurantModel);
    // FindLevel's answer goes first, then the last level of the list. With no levels, Focus stops
    // after hiding the panels.
    Focus(level || levelModels.empty() ? level : levelModels.back(), true);
}

void LevelListController::OnTouchLevelCell(const TouchLevelCellEvent& touch) {
    if (!touch.LevelCellController || !IsLive()) return;
    Focus(touch.LevelCellController->LevelModel, false);
    Start(StartGuiderGotoPlay(touch.LevelCellController->LevelModel));
}

// --- scrolling -------------------------------------------------------------------------------------------------------

float LevelListController::RowHeight() const {
    Ref<GridLayout> grid = view.grid->Get<GridLayout>();
    return grid->cellSize->y + grid->spacing->y;
}

void LevelListController::Scroll2Cell(Ref<LevelModel> model, int scrollFrames) {
    int index = -1, count = 0;
    for (Ref<LevelCellController> cell : LevelCellControllers) {
        // Inactive cells count for neither the index nor the rows.
        if (!cell->node->IsActive()) continue;
        if (cell->LevelModel == model) index = count;
        ++count;
    }
    if (index < 0) return;
    int rows = (count + LevelsInRow - 1) / LevelsInRow;
    // The cap keeps the last rows at the bottom of the view: 14 cells make 5 rows, so the cell at
    // index 13, in row 4, scrolls down by 2 rows and not by 4.
    ScrollTo(std::min(index / LevelsInRow, std::max(rows - LevelRowsInView, 0)) * RowHeight(), scrollFrames);
}

// ScrollTo cuts infinity down to the content's lowest position.
void LevelListController::Scroll2Key(int scrollFrames) { ScrollTo(INFINITY, scrollFrames); }

void LevelListController::ScrollTo(float depth, int scrollFrames) {
    // The heights must be current before the depth is limited, since cells may have just been
    // added.
    LayOutNow(view.content);
    depth = std::min(depth, std::max(view.content->Height() - view.scroll->Viewport()->Height(), 0.0f));
    // An earlier tween or the view's own motion would otherwise pull against the new position.
    scrolling.Kill();
    view.scroll->Stop();
    // Zero frames jumps at once; 30 frames make a glide of half a second.
    if (scrollFrames > 0)
        scrolling = MoveAnchoredYTo(view.content, depth, scrollFrames / ScrollFramesInSecond);
    else
        view.content->SetAnchoredPosition({view.content->AnchoredPosition().x, depth});
}

}  // namespace home
