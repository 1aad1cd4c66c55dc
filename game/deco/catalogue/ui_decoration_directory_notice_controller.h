// The catalogue of all that can stand in the town: a list at the side of the screen, while the town shows what is
// chosen in it.
//
//     Area ──> Item           a look leads to the home screen's picker
//          └─> AreaStage      the themes of a theme area, to preview and apply
//     FestivalTheme ──> FestivalItem      an event's looks, to preview and apply together
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/surface.h"
#include "engine/ui/toggle.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/deco/catalogue/catalogue_lists.h"
#include "game/ui/home_screen.h"
#include "game/ui/lists/table_view.h"

namespace engine {
class Template;
}

namespace deco {

class UIDecorationDirectoryNoticeController : public UIWindowController, public ITempCacheUI {
    COMPONENT(UIDecorationDirectoryNoticeController)
public:
    enum class ViewMode { Area, Item, AreaStage, FestivalTheme, FestivalItem };
    enum class OpenSource { ButtonClick, LongPress };
    struct Data {
        ViewMode Mode = ViewMode::Area;
        OpenSource Source = OpenSource::ButtonClick;
        int AreaId = 0;
    };

    // Nothing opens for area 120.
    static void Open(ViewMode mode, OpenSource source, int areaId);
    // Of the screen's width, from the left; 0 while it isn't shown.
    static float CoveredShare();

    bool OnBack() override;
    void HideTemp() override { node->SetActive(false); }
    void ReShow() override;
    void Close() override { Disappear(); }
    void HideBg(bool hide) { view.background->SetEnabled(!hide); }

    // --- For its cells ---

    bool SelectAreaClicked = false;  // the theme in use has had its highlight

    void ReloadToItemView(int index);
    void ReloadToAreaStageView(int index);
    void ReloadToFestivalItemView(int index, const TableFestivalTheme& festivalConfig);
    void SetCurrentSelectAreaTheme(int themeId, int stageId, int areaId, bool themeOwned);
    void InitConfigs();
    // At once where that world is shown. Else after going there, unless the catalogue was closed meanwhile.
    void DoInWorld(const DecoWorld& world, Function<void()> step);

private:
    struct DirectoryView : View {
        VIEW(DirectoryView, "Prefabs/UI/UIDecorationDirectory/UIDecorationDirectoryNotice")
        Bound<Surface> background{this, ""};
        Bound<Node> panel{this, "Root"};
        Bound<Node> redGems{panel, "DiamondRedNum"};
        Bound<Button> back{panel, "ComeBackButton"};
        Bound<Button> apply{panel, "ChangeButton"};
        Bound<Surface> applyImage{apply, "BtnImage"};
        Bound<Node> list{panel, "MainGroup/Scroll View"};
        Bound<Node> toggles{panel, "MainGroup/ToggleGroup"};
        Bound<Toggle> mapToggle{toggles, "MapToggle"};
        Bound<Toggle> festivalToggle{toggles, "FestivalToggle"};
        Bound<Node> titleBar{panel, "MainGroup/TitleImage"};
        Bound<LocalizeTextMeshUi> title{titleBar, "TitleText"};
        Bound<Button> preview{titleBar, "PreviewButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& given) override;
    void OnCloseWindow(bool destroy) override;
    TextView ShowAnimationName() const override { return "UIDecorationDirectoryNotice_MainGroup_Appear"; }
    TextView HideAnimationName() const override { return "UIDecorationDirectoryNotice_MainGroup_disappear"; }
    Routine SetFullScreenIOS();
    void onScreenOrientationChanged();

    // The list (catalogue_list.cpp)
    void initTableView();
    int NumberOfCells() const;
    Ref<Template> CellTemplate() const;
    float SizeOfIndex() const;
    Ref<TableViewCell> NewCell() const;
    void OnInitCell(Ref<Node> cell, int index);
    void Reload(TableReloadType type = TableReloadType::Keep, int index = 0);

    void setViewMode(ViewMode mode);
    void setAreaStage();
    void onMapToggleChanged(bool toggleOn);
    void onFestivalToggleChanged(bool toggleOn);
    void onBackButtonClicked();
    void backToAreaMode();
    void backToFestivalMode();

    void ShowApplyIfOwned();  // any of the festival's looks
    void onApplyAll();
    void ApplyFestival();
    void ApplyTheme();
    void onPreview() { PreviewFestivalArea(currentFestivalConfig, ListedItemIds()); }
    void PreviewFestivalArea(const TableFestivalTheme& festivalConfig, const List<int>& buildingList);
    void endPreview();
    List<int> ListedItemIds() const;

    DirectoryView view;
    Ref<TableView> tableView;
    Ref<Template> areaCellTemplate, itemCellTemplate, areaStageCellTemplate;
    Data data;
    CatalogueLists lists;

    ViewMode viewMode = ViewMode::Area;
    List<TableItem> currentItemList;
    TableFestivalTheme currentFestivalConfig;
    int areaId = 0, currentSelectThemeId = -1, currentStageId = -1;
    bool themeOwned = false;
    int lastClickId = 0;  // the area or festival to come back to
};

}  // namespace deco
