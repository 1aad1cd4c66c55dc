/*
 * Runs the row of looks for a site in the decoration and the arrow that a long press brings up.
 * Selecting a node opens the row: ShowRow picks the plain or the scrolling one, then FillRow gives
 * each look a cell, reusing those of earlier visits. Choosing a look changes the sign on the
 * confirm button, and cancelling returns the home screen to its normal status. Almost everything
 * arrives as an event, so Init must run first to bind the view and add the listeners.
 */
#include "game/home/picker/deco_picker.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/deco/widgets/long_press_arrow_component.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/ui_world_main_controller.h"
#include "game/ui/ui_root.h"

namespace home {

namespace {

// Also the bound for scrolling: six looks stand in the plain row, seven go into the scrolling one.
constexpr int CellsOfPlainRow = 6;
constexpr float ScrollToCellSeconds = 20.0f / 60;

// What stands there, or on a site that is still empty the first look.
int ItemToBeginWith(const DecoNode& site) {
    Ref<DecoItem> shown = site.CurrentItem();
    if (shown && shown != site.DefaultItem()) return shown->Id;
    // The default item is what an empty site shows, so it does not count as a look. If there is
    // nothing else, the result is 0.
    for (const auto& [id, item] : site.ItemDic())
        if (item != site.DefaultItem()) return id;
    return 0;
}

bool IsWithinReach(const DecoItem& item) {
    // A price below 1 is not enough: the node must be owned already and the item a normal one.
    bool isFree = item.Node->IsOwned() && item.Config.price < 1 && item.Data.IsNomalItem();
    return item.IsOwned() || item.IsFreeTrial() || item.IsAdvanceUnlock() || isFree;
}

}  // namespace

void DecoPicker::Init(Ref<UIWorldMainController> homeScreen) {
    home = homeScreen;
    view.Bind(node);
    OnClick(view.cancel, this, &DecoPicker::OnBtnCancel, false);
    OnClick(view.determine, this, &DecoPicker::OnBuildConfirm, false);
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::ItemSelectConfirm, view.determine.node, "Confirm");
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, &DecoPicker::OnSelectNode);
    bus.AddEventListener(this, &DecoPicker::OnChooseItemEvent);
    bus.AddEventListener(this, &DecoPicker::onSelectThemeArea);
    bus.AddEventListener(this, &DecoPicker::onLongPressArrowEvent);
}

void DecoPicker::Destroyed() {
    // Existing may answer null, for instance when the pools are gone before the picker. The arrow
    // hangs under the UI root and not under this node, so it has to be given back by hand.
    SceneObjectPoolManager* pools = SceneObjectPoolManager::Existing();
    if (pools && longPressArrow) pools->RecycleSceneObject(longPressArrow->node);
}

// --- the row ---------------------------------------------------------------------------------------------------------

DecoPicker::Cell DecoPicker::CellAt(int index) {
    // Grows the row by one cell at most, so indices must be asked for in order from 0, as FillRow
    // does. Cells are never removed, which makes later visits cheaper.
    if (index == ActiveRow().size()) {
        // The new cell's parent depends on isScrolling, so ShowRow has to run before any cell is
        // asked for.
        Ref<Node> row = isScrolling ? view.scrollView->content : view.selectGroup.node;
        Cell cell = CreateFromTemplate(DecoItemCellController::TemplatePath, row)->Add<DecoItemCellController>();
        cell->Init();
        ActiveRow().push_back(cell);
    }
    return ActiveRow()[index];
}

void DecoPicker::ResetCells() {
    for (Cell cell : ActiveRow()) cell->Reset();
}

void DecoPicker::ShowRow(int choices, bool mayCancel) {
    home->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Decoration));
    view.cancel.node->SetActive(mayCancel);
    isScrolling = choices > CellsOfPlainRow;
    view.scrollView.node->SetActive(isScrolling);
    view.selectGroup->SetActive(!isScrolling);
}

void DecoPicker::ShowOnlyCells(int count) {
    // Hides what a longer visit has left over: with 5 cells and a count of 3, cells 3 and 4 go
    // dark but stay for later.
    for (int i = 0; i < ActiveRow().size(); ++i) ActiveRow()[i]->node->SetActive(i < count);
}

void DecoPicker::OnSelectNode(const SelectNodeEvent& e) {
    Ref<DecoWorld> world = DecoManager::Current()->CurrentWorld;
    Ref<DecoNode> site = world ? world->SelectedNode : nullptr;
    // Other kinds of node have no looks to choose from and leave the picker as it is.
    if (!site || !site->Is(DecoNode::Type::SelectRequired)) return;
    themeArea = nullptr;
    // After a first purchase there is no cancel button, so the player has to settle on a look.
    ShowRow(site->Config.itemList.size(), !e.FromFirstBuy);
    FillRow(site, e.ItemId != 0 ? e.ItemId : ItemToBeginWith(*site));
    // Comes after FillRow because the distance is measured on the first cell and on the filled
    // content.
    if (isScrolling) Scroll2Cell(site->SelectItemIndex(e.ItemId));
}

void DecoPicker::FillRow(Ref<DecoNode> site, int selectId) {
    int used = 0;
    List<ResourceId> eventCoins;
    for (const auto& [id, item] : site->ItemDic()) {
        // The default item gets no cell. The index moves on only for items that do, so skipping it
        // leaves no gap.
        if (item == site->DefaultItem()) continue;
        Cell cell = CellAt(used++);
        cell->node->SetActive(true);
        cell->SetData(site, item);
        // Selected after SetData, when the cell knows which item it stands for.
        if (id == selectId) cell->SetSelected(true, true);
        // Gathers the coins of open festival sales that these looks cost, so that the home screen
        // can show their bars.
        if (FestivalSales::IsCoinOfOpenSale(cell->PriceInfo().id)) eventCoins.push_back(cell->PriceInfo().id);
    }
    ShowOnlyCells(used);
    home->ShowEventCoinBars(eventCoins);
}

void DecoPicker::Scroll2Cell(int targetIndex) {
    Ref<Node> content = view.scrollView->content;
    // New cells have no place until the next layout pass, and the content's width is needed right
    // now.
    LayOutNow(content);
    // The first six cells are in view from the start, so the row simply goes back to its
    // beginning.
    if (targetIndex < CellsOfPlainRow) return view.scrollView->SetPosition(Axis::Horizontal, 0);
    float step = content->Get<HorizontalLayout>()->spacing + scrollDecoItemCells.front()->node->Width();
    // Puts the cell at the left edge, but not past the end of the row. With a step of 160, content
    // of 2000 and a viewport of 900, index 6 gives -960, while index 8 would need -1280 and is
    // held at -1100.
    float x = -std::min(targetIndex * step, content->Width() - view.scrollView->Viewport()->Width());
    // Ends any glide left from the player's finger, which would pull against the move.
    view.scrollView->Stop();
    MoveAnchoredXTo(content, x, ScrollToCellSeconds);
}

void DecoPicker::OnChooseItemEvent(const SelectItemEvent& e) {
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(e.itemId);
    if (!item) return;
    // A check mark for a look that can be used as it is, the unlock sign for one that still has to
    // be obtained.
    TextView sign = IsWithinReach(*item) ? "Common_Icon_Checked" : "Common_Icon_Unlock";
    view.determineImage->sprite = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", sign);
}

bool DecoPicker::Back() {
    if (home->Status() != DecoUIStatus::Decoration) return false;
    if (view.cancel.node->IsActiveInHierarchy()) OnBtnCancel();
    // The back key counts as used even when cancel is hidden, so it cannot close something else
    // behind an open row.
    return true;
}

void DecoPicker::OnBtnCancel() {
    if (home->IsFlying()) return;
    // Something laid over the row is taken away first; the row itself stays until the next cancel.
    if (home->HasTempCachedUI()) return home->popTempCahcedUI();
    Ref<DecoNode> site = DecoManager::Current()->CurrentWorld->SelectedNode;
    // Sent while the site is still the selected one, before the change of status closes the
    // decoration.
    if (site && !site->DirtyTest()) EventDispatcher::Instance().DispatchEvent(LackBuildingResourceEvent(site->Id));
    home->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Normal));
}

// --- the arrow that leads to it --------------------------------------------------------------------------------------

void DecoPicker::onLongPressArrowEvent(const LongPressArrowEvent& e) {
    if (home->Status() == DecoUIStatus::Decoration) return;
    if (!e.m_Show) {
        if (longPressArrow) longPressArrow->Hide();
        return;
    }
    // Made at the first long press and then only shown and hidden.
    if (!longPressArrow) {
        Ref<Node> arrow = SceneObjectPoolManager::Instance().SpawnSceneObject(LongPressArrowComponent::TemplatePath);
        arrow->SetParent(UIRoot::Instance().mRoot, Keep::Nothing);
        // An arrow from the pool may carry the component from earlier use, so it is added only
        // where it is absent.
        longPressArrow = arrow->GetOrAdd<LongPressArrowComponent>();
    }
    longPressArrow->Show(e.m_PointPos);
    // Showing the arrow is already enough for the tutorial's long press step; the player need not
    // reach the row.
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::NodeLongPress);
    AudioLogicManager::Instance().PlaySound("sfx_room_item_change");
}

}  // namespace home
