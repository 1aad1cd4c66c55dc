// Which cells the catalogue's one list has in each mode.
#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/config/global_template_path.h"
#include "game/deco/catalogue/catalogue_cells.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"

namespace deco {

using Catalogue = UIDecorationDirectoryNoticeController;

// By ViewMode.
constexpr const char* CatalogueCellKinds[] = {"Area", "Item", "AreaStage", "FestivalTheme", "FestivalItem"};
constexpr float GapBetweenSets = 10;

// Loads the cell templates and sets up the one table that serves all five modes. OnOpenWindow
// calls it after setViewMode and after areaId is set, because the Reload at its end already asks
// the callbacks for a count, a size and cells.
void Catalogue::initTableView() {
    ResourcesManager& resources = ResourcesManager::Instance();
    areaCellTemplate = resources.LoadResource<Template>(GlobalTemplatePath::UIDecorationDirectoryAreaCell);
    itemCellTemplate = resources.LoadResource<Template>(GlobalTemplatePath::UIDecorationDirectoryItemCell);
    areaStageCellTemplate = resources.LoadResource<Template>(GlobalTemplatePath::UIDecorationDirectoryAreaStageCell);

    tableView = view.list->GetOrAdd<TableView>();
    // The callbacks read viewMode when the table calls them, not when they are made, so a change
    // of mode needs a Reload and no second Init. The last one names a cell by mode and place:
    // index 2 is "Area_2" among the areas and "Item_2" among the items, so cells with different
    // components don't share a name.
    tableView->Init([this](auto&) { return NumberOfCells(); }, [this](auto&, int) { return SizeOfIndex(); },
                    [this](Internal_TableView& inner, int index) {
                        Ref<TableViewCell> cell = inner.DequeueReusabelCell(index);
                        return cell ? cell : NewCell();
                    },
                    [this](Ref<TableViewCell> cell, int index) { OnInitCell(cell->node, index); },
                    [this](auto&, int index) { return Format("{0}_{1}", CatalogueCellKinds[int(viewMode)], index); });
    Reload();
}

void Catalogue::Reload(TableReloadType type, int index) { tableView->ReloadData(type, index); }

int Catalogue::NumberOfCells() const {
    if (viewMode == ViewMode::Area) return lists.configMaps.size();
    // areaId picks the list here and again in OnInitCell, so it must be set before the table
    // reloads in this mode.
    if (viewMode == ViewMode::AreaStage) return lists.themeListDic.Get(areaId).size();
    if (viewMode == ViewMode::FestivalTheme) return lists.festivalConfigList.size();
    return currentItemList.size();
}

// Festival rows borrow the area template. What sets them apart is the component that NewCell adds.
Ref<Template> Catalogue::CellTemplate() const {
    if (viewMode == ViewMode::Area || viewMode == ViewMode::FestivalTheme) return areaCellTemplate;
    return viewMode == ViewMode::AreaStage ? areaStageCellTemplate : itemCellTemplate;
}

// Cells of one mode are all equally high, so no index is needed. With a template 200 high,
// AreaStage and FestivalTheme cells take 210 and the others 200; Area cells get no gap although
// they share the festivals' template.
float Catalogue::SizeOfIndex() const {
    bool isSet = viewMode == ViewMode::AreaStage || viewMode == ViewMode::FestivalTheme;
    return CellTemplate()->root->Height() + (isSet ? GapBetweenSets : 0);
}

// The component added for a mode must be the one that OnInitCell gets in that mode; a new mode
// needs a branch in both.
Ref<TableViewCell> Catalogue::NewCell() const {
    Ref<Node> cell = CellTemplate()->Create(tableView->content());
    if (viewMode == ViewMode::Area) return cell->Add<UIDecorationDirectoryAreaCell>();
    if (viewMode == ViewMode::AreaStage) return cell->Add<UIDecorationDirectoryAreaStageCell>();
    if (viewMode == ViewMode::FestivalTheme) return cell->Add<UIDecorationDirectoryFestivalCell>();
    return cell->Add<UIDecorationDirectoryItemCell>();
}

// Fills a cell from the list that NumberOfCells counted for the same mode, so index stays in range
// as long as a changed list is followed by a Reload. Item and FestivalItem share a cell class, and
// the last argument tells it which of the two it is in.
void Catalogue::OnInitCell(Ref<Node> cell, int index) {
    if (viewMode == ViewMode::Area)
        cell->Get<UIDecorationDirectoryAreaCell>()->Init(this, lists.configMaps[index].areaId, index);
    else if (viewMode == ViewMode::AreaStage)
        cell->Get<UIDecorationDirectoryAreaStageCell>()->Init(this, areaId, lists.themeListDic.at(areaId)[index]);
    else if (viewMode == ViewMode::FestivalTheme)
        cell->Get<UIDecorationDirectoryFestivalCell>()->Init(this, index, lists.festivalConfigList[index]);
    else
        cell->Get<UIDecorationDirectoryItemCell>()->Init(this, currentItemList[index], viewMode == ViewMode::Item);
}

}  // namespace deco
