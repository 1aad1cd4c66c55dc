// The four kinds of rows of the catalogue. Each calls back into it when it is tapped.
#pragma once

#include "engine/ui/image.h"
#include "game/config/tables/deco_tables.h"
#include "game/deco/widgets/activity_download_state.h"
#include "game/ui/lists/table_view.h"

namespace core {
class BaseEvent;
}

namespace deco {

class DecoItem;
class UIDecorationDirectoryNoticeController;

struct DecorationMapCellView : View {
    VIEW(DecorationMapCellView, "Prefabs/UI/UIDecorationDirectory/DecorationMap*Cell")
    Bound<Button> button{this, ""};
    Bound<LocalizeTextMeshUi> name{this, "TitleText"};
    Bound<Image> icon{this, "MapImage"};
    Bound<ActivityDownloadState> download{this, "DownloadState"};
};

// What the rows of areas, themes and festivals share: a picture with a name.
class UIDecorationDirectoryMapCell : public TableViewCell {
public:
    void Created() override;

protected:
    virtual void onClicked() = 0;
    // `column` is what the log calls a missing icon.
    void Show(TextView name, TextView icon, TextView column);
    // It takes no taps until the files of that event are there; what names no event needs none.
    void RefreshDownloadState(TextView activityName);

    Ref<UIDecorationDirectoryNoticeController> ddController;

private:
    DecorationMapCellView view;
};

class UIDecorationDirectoryAreaCell : public UIDecorationDirectoryMapCell {
    COMPONENT(UIDecorationDirectoryAreaCell)
public:
    void Init(Ref<UIDecorationDirectoryNoticeController> catalogue, int shownAreaId, int place);

private:
    void onClicked() override;

    int areaId = 0, index = 0;
};

class UIDecorationDirectoryFestivalCell : public UIDecorationDirectoryMapCell {
    COMPONENT(UIDecorationDirectoryFestivalCell)
public:
    void Init(Ref<UIDecorationDirectoryNoticeController> catalogue, int place, const TableFestivalTheme& row);

private:
    void onClicked() override;

    int index = 0;
    TableFestivalTheme festivalConfig;
};

class UIDecorationDirectoryAreaStageCell : public UIDecorationDirectoryMapCell {
    COMPONENT(UIDecorationDirectoryAreaStageCell)
public:
    void Init(Ref<UIDecorationDirectoryNoticeController> catalogue, int shownAreaId, int shownThemeId);

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    struct ThemeView : View {
        VIEW(ThemeView, "Prefabs/UI/UIDecorationDirectory/DecorationMapStageCell")
        Bound<LocalizeTextMeshUi> progress{this, "BuildingText"};
        Bound<Node> inUse{this, "CheckedIcon"};
        Bound<Node> chosen{this, "CheckBG"};
    };
    void onClicked() override;
    void onSelectAreaThemCell(const BaseEvent& e);

    ThemeView theme;
    int areaId = 0, themeId = 0, stageId = 0, maxStageId = 0;
    bool themeOwned = false;
};

class UIDecorationDirectoryItemCell : public TableViewCell {
    COMPONENT(UIDecorationDirectoryItemCell)
public:
    // Only a normal item has a price; the others are won in events.
    void Init(Ref<UIDecorationDirectoryNoticeController> catalogue, const TableItem& itemConfig, bool isNormalItem);
    void Created() override;

private:
    struct ItemView : View {
        VIEW(ItemView, "Prefabs/UI/UIDecorationDirectory/DecorationBuildingCell")
        Bound<Button> unlocked{this, "UnlockBg"};
        Bound<Node> owned{unlocked, "ChenkIcon"};
        Bound<Node> price{unlocked, "UclockImage/UclockPrice"};
        Bound<Image> priceIcon{price, "PriceIcon"};
        Bound<LocalizeTextMeshUi> priceText{price, "NumberText"};
        Bound<Node> notForSale{unlocked, "UclockImage/UclockText"};
        Bound<Node> locked{this, "LockBg"};
        Bound<Node> unknown{locked, "UnknowIcon"};
        Bound<Image> pictures[2]{{unlocked, "BuildingIcon"}, {locked, "BuildingIcon"}};
        Bound<LocalizeTextMeshUi> names[2]{{unlocked, "TitleText"}, {locked, "TitleText"}};
    };
    void onClicked();

    ItemView view;
    Ref<UIDecorationDirectoryNoticeController> ddController;
    Ref<DecoItem> item;
};

}  // namespace deco
