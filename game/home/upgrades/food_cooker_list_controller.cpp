/*
 * Fills one tab with cells for the shop items of its type and hands the selection on to them. Init
 * empties the tab and leaves it hidden; the cells are built when the toggle first turns on. Each
 * opening then chooses a cell again, because the panels are shared with the other tab, and starts
 * the guides. Later events redraw the badges alone.
 */
#include "game/home/upgrades/food_cooker_list_controller.h"

#include "engine/assets/template.h"
#include "engine/ui/layout.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/upgrade_shop_model.h"

namespace home {

constexpr int ItemsOnShelf = 3, FewOnShelf = 2, ShelvesInView = 2;
constexpr TextView ShelfThings[ItemsOnShelf] = {"town/potted_plant", "icons/books", "food/salt"};

void FoodCookerListController::Init(Ref<Toggle> toggle, UpgradeConfigType type,
                                    Ref<FoodCookerUpgradeStateView> upgradeView,
                                    Ref<FoodCookerLockedStateView> lockedView) {
    // Init can run again on the same tab. The view has a root after the first time, so the
    // listeners are not added twice.
    if (!view.Root()) {
        view.Bind(node);
        toggle->changed.Add(this, &FoodCookerListController::ToggleValueChanged);
        EventDispatcher::Instance().AddEventListener(EventEnum::RefreshUIAfterFCUpgrade, this,
                                                     &FoodCookerListController::RefreshBadges);
        EventDispatcher::Instance().AddEventListener(EventEnum::CURRENCY_CHANGED, this,
                                                     &FoodCookerListController::RefreshBadges);
    }
    view.content->DestroyChildrenNow();
    cells.clear();
    upgradeConfigType = type;
    panels = {upgradeView, lockedView};
    model = ClientMgr::Instance().UpgradeShopModel;
    toggle->SetOn(false);
    node->SetActive(false);
}

void FoodCookerListController::ToggleValueChanged(bool isOn) {
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_cutover");
    // Shown before the cells are built or asked, since a cell starts to unpack only while it is
    // live.
    node->SetActive(isOn);
    if (!isOn) return;
    if (cells.empty()) BuildCells();
    bool unpacks = std::ranges::any_of(cells, [](auto cell) { return cell->IsUnpacking(); });
    auto selected = std::ranges::find_if(cells, [](auto cell) { return cell->IsSelected(); });
    // Keeps the earlier choice, or takes the first cell. It is forced because the panels may still
    // show an item of the other tab.
    if (!cells.empty()) (selected == cells.end() ? cells.front() : *selected)->OnTouch(true);
    StartGuides(unpacks ? FoodCookerCellController::UnlockedTime : 0);
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::CookingUpgradeTab);
}

void FoodCookerListController::BuildCells() {
    for (const auto& item : model->ShopItemList) {
        if (item->StaticData->UpgradeConfigType() != upgradeConfigType) continue;
        Ref<Node> made = CreateFromTemplate(FoodCookerCellView::TemplatePath, view.content);
        made->SetName(Format("Item{0}", item->ID));
        cells.push_back(made->Add<FoodCookerCellController>());
        cells.back()->Init(item, panels);
    }
    // A few items have more room each.
    Ref<GridLayout> grid = view.content->Get<GridLayout>();
    // Up to four items stand in two columns, five or more in three.
    grid->columns = cells.size() <= FewOnShelf * ShelvesInView ? FewOnShelf : ItemsOnShelf;
    grid->cellSize = Vec2{view.content->Width() / float(*grid->columns), grid->cellSize->y};
    // A shelf is a piece of each cell, so the places that stay empty bring theirs.
    int shelves = std::max((cells.size() + *grid->columns - 1) / *grid->columns, ShelvesInView);
    // Five cells in three columns need two shelves, so place 5 is filled, with thing 5 % 3 = 2. A
    // single cell still gets two shelves of two, with three places filled.
    for (int place = cells.size(); place < shelves * *grid->columns; ++place)
        CreateFromTemplate("upgrades/empty_place", view.content)
            ->GetBelow<Image>()
            ->SetSprite(ShelfThings[place % ItemsOnShelf]);
    // Comes after the fillers, so that the cells have their final places before the guides point
    // at them.
    LayOutNow(view.content);
}

void FoodCookerListController::StartGuides(float unpackingSeconds) {
    FCUpgradeGuider::Cells guided(cells.begin(), cells.end());
    // The cooker tab starts both guides, the dish tab just the one below.
    if (upgradeConfigType == UpgradeConfigType::Cooker)
        FCUpgradeGuider::Instance().StartGuiderForceHighlightCooker(guided, unpackingSeconds);
    FCUpgradeGuider::Instance().StartGuiderFailedHighlightCooker(guided, unpackingSeconds);
}

void FoodCookerListController::Focus(const UpgradeShopItemModel* item) {
    // A tab that has not been opened since Init has no cells to choose from.
    if (cells.empty()) return;
    // A null item and an id that is not in this tab both end at the first cell.
    auto found = std::ranges::find_if(cells, [item](auto cell) { return item && cell->Item().ID == item->ID; });
    (found == cells.end() ? cells.front() : *found)->OnTouch(false);
}

void FoodCookerListController::RefreshBadges() {
    // Leaves the panels and a running unpacking untouched, so it may run at any change of
    // currency, also for a hidden tab.
    for (Ref<FoodCookerCellController> cell : cells) cell->RefreshRecommendAndUpgrading();
}

}  // namespace home
