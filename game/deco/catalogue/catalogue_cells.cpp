/*
 * Fills the catalogue's rows from the config tables and the save, and passes on their taps. Rows
 * for areas, festivals and themes share one base for name, picture and download state. Tapping an
 * area or a festival loads another list, a theme is previewed in the town, and an item is selected
 * in its world. Created() binds the views that Init() writes to, so it has to come first. Theme
 * rows also hear of each other's taps through an event, which moves the mark between them.
 */
#include "game/deco/catalogue/catalogue_cells.h"

#include "game/assets/resources_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"
#include "game/deco/deco_manager.h"
#include "game/live/activity_type.h"
#include "game/save/deco/storage_decoration.h"
#include "game/ui/picture_utils.h"
#include "game/ui/res_util.h"

namespace deco {

using Catalogue = UIDecorationDirectoryNoticeController;

void UIDecorationDirectoryMapCell::Created() {
    view.Bind(node);
    view.download->Init(view.button);
    // onClicked is virtual, so this one registration reaches the method of the derived row.
    OnClick(view.button, this, &UIDecorationDirectoryMapCell::onClicked);
}

void UIDecorationDirectoryMapCell::Show(TextView name, TextView icon, TextView column) {
    view.name->SetTerm(name);
    // A missing picture is logged and the image keeps the sprite it had; the name is set by then.
    if (Ref<Sprite> sprite = ResourcesManager::Instance().GetSpriteVariant("AreaIconAtlas", icon))
        view.icon->sprite = sprite;
    else
        DebugUtil::LogError("{0} 未找到Icon{1}", column, icon);
}

void UIDecorationDirectoryMapCell::RefreshDownloadState(TextView activityName) {
    view.download->RefreshDownloadState(FindValue<EActivityType>(activityName).value_or(EActivityType::NONE));
}

// --- an area ---------------------------------------------------------------------------------------------------------

void UIDecorationDirectoryAreaCell::Init(Ref<Catalogue> catalogue, int shownAreaId, int place) {
    ddController = catalogue;
    areaId = shownAreaId;
    // The place in the list is kept because the catalogue is called back with it, not with the
    // area's id.
    index = place;
    const TableAreas& row = DecoWorld::AreaLib().at(areaId)->Config;
    Show(row.areaName, row.icon, "areaConfig.icon");
}

void UIDecorationDirectoryAreaCell::onClicked() {
    if (DecoWorld::AreaLib().at(areaId)->IsThemeArea())
        ddController->ReloadToAreaStageView(index);
    else
        ddController->ReloadToItemView(index);
}

// --- a festival ------------------------------------------------------------------------------------------------------

void UIDecorationDirectoryFestivalCell::Init(Ref<Catalogue> catalogue, int place, const TableFestivalTheme& row) {
    ddController = catalogue;
    index = place;
    // Kept as a copy, so a later tap doesn't depend on the caller's row.
    festivalConfig = row;
    Show(row.name, row.icon, "festivalConfig.icon");
    RefreshDownloadState(row.keyId);
}

void UIDecorationDirectoryFestivalCell::onClicked() { ddController->ReloadToFestivalItemView(index, festivalConfig); }

// --- a theme ---------------------------------------------------------------------------------------------------------

static int LastStageOfTheme(int themeId) {
    // Stages count from 0, so a theme without rows gives the same answer as one with a single
    // stage.
    int last = 0;
    for (const TableActivityAreaStage& row : DecorationConfigManager::Instance().ActivityAreaStageConfigList)
        if (row.themeid == themeId) last = std::max(last, row.stageid);
    return last;
}

void UIDecorationDirectoryAreaStageCell::Created() {
    UIDecorationDirectoryMapCell::Created();
    // A second view on the same node, for the parts that the other map rows lack.
    theme.Bind(node);
}

void UIDecorationDirectoryAreaStageCell::Enabled() {
    EventDispatcher::Instance().AddEventListener(EventEnum::SELECT_AREA_THEME_CELL, this,
                                                 &UIDecorationDirectoryAreaStageCell::onSelectAreaThemCell);
}

void UIDecorationDirectoryAreaStageCell::Disabled() {
    // Existing() is used because the dispatcher may be gone by the time a row is disabled.
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListeners(this);
}

void UIDecorationDirectoryAreaStageCell::Init(Ref<Catalogue> catalogue, int shownAreaId, int shownThemeId) {
    ddController = catalogue;
    areaId = shownAreaId;
    themeId = shownThemeId;
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    const StorageArea& saved = DecoWorld::AreaLib().at(areaId)->Storage();

    // A save calls the theme that an area begins with 0.
    bool isDefault = themeId == tables.GetActivityAreaDefaultThemeId(areaId, 0);
    // If the area's default theme is 12, a saved 12 and a saved 0 both mark its row as in use; a
    // saved 0 marks no other.
    bool isInUse = themeId == saved.ThemeId || (isDefault && saved.ThemeId == 0);
    // The default theme is owned without an entry in the save.
    themeOwned = isDefault || saved.ThemeInfoDic.Find(themeId);
    theme.inUse->SetActive(isInUse);
    // The first row in use that is filled while SelectAreaClicked is false gets the mark and sets
    // the flag. Later fillings leave the mark off, so they don't bring back the first choice. The
    // && keeps rows that aren't in use from setting the flag.
    theme.chosen->SetActive(isInUse && !std::exchange(ddController->SelectAreaClicked, true));

    stageId = saved.ThemeInfoDic.Get(themeId);
    maxStageId = LastStageOfTheme(themeId);
    // Shown counting from 1: stage 2 with a last stage of 4 reads 3/5, and a theme not owned reads
    // 0/5.
    theme.progress->SetText(Format("{0}/{1}", themeOwned ? stageId + 1 : 0, maxStageId + 1));
    const TableActivityAreaStage* row = tables.GetActivityAreaStageConfig(themeId, stageId);
    // Marks and progress are set by now; name, picture and download state stay as they were.
    if (!row) return DebugUtil::LogError("Theme {0} has no stage {1}", themeId, stageId);
    Show(row->name, row->stageIcon, "areaConfig.icon");
    RefreshDownloadState(row->activityName);
}

void UIDecorationDirectoryAreaStageCell::onClicked() {
    // An owned theme is shown as far as the player has got, another one at its last stage: with
    // stages 0 to 4 and stage 2 reached, that is 2 or 4.
    int stage = themeOwned ? stageId : maxStageId;
    DecoManager::Current()->CurrentWorld->PreviewAreaStage(themeId, stage);
    ddController->SetCurrentSelectAreaTheme(themeId, stage, areaId, themeOwned);
    EventDispatcher::Instance().DispatchEvent(EventEnum::SELECT_AREA_THEME_CELL, {node->Id()});
}

void UIDecorationDirectoryAreaStageCell::onSelectAreaThemCell(const BaseEvent& e) {
    // The sender hears its own event too, so the tapped row lights up and the other listening rows
    // go dark by the same comparison.
    theme.chosen->SetActive(e.Data<int64_t>() == node->Id());
}

// --- a look ----------------------------------------------------------------------------------------------------------

void UIDecorationDirectoryItemCell::Created() {
    view.Bind(node);
    // Only the unlocked face has a button, so a row whose node isn't owned takes no taps here.
    OnClick(view.unlocked, this, &UIDecorationDirectoryItemCell::onClicked);
}

void UIDecorationDirectoryItemCell::Init(Ref<Catalogue> catalogue, const TableItem& itemConfig, bool isNormalItem) {
    ddController = catalogue;
    item = DecoWorld::ItemLib().at(itemConfig.id);
    // Two kinds of ownership meet here: the node's picks the unlocked or locked face, the item's
    // picks what the unlocked face shows. That is one of three: the tick when owned, a price for a
    // normal item, or the note that it isn't for sale.
    view.unlocked.node->SetActive(item->Node->IsOwned());
    view.locked->SetActive(!item->Node->IsOwned());
    view.owned->SetActive(item->IsOwned());
    view.price->SetActive(isNormalItem && !item->IsOwned());
    view.notForSale->SetActive(!isNormalItem && !item->IsOwned());
    if (isNormalItem) {
        view.priceText->SetText(Utils::FormatNumber(itemConfig.price));
        view.priceIcon->sprite = ResUtil::GetIcon(ResourceId(itemConfig.openResource));
    }

    Ref<Sprite> sprite = CommonUtils::LoadDecoItemIconSprite(item->Node->Area().Id, itemConfig.buildingIcon);
    // This sign lies under the locked face, so an unlocked row without a picture just shows none.
    view.unknown->SetActive(!sprite);
    // Both faces are filled, whichever is showing.
    for (Bound<Image>& picture : view.pictures) {
        picture.node->SetActive(bool(sprite));
        picture->sprite = sprite;
    }
    for (Bound<LocalizeTextMeshUi>& name : view.names) name->SetTerm(itemConfig.name);
}

void UIDecorationDirectoryItemCell::onClicked() {
    HomeScreen::Opened()->PushCacheUI(ddController);
    // The lambda holds its own reference to the item instead of the row, so it still selects the
    // tapped item if the row has been given another by then.
    ddController->DoInWorld(item->Node->World(),
                            [item = item] { item->Node->World().Select(item->Node, item->Id, false); });
}

}  // namespace deco
