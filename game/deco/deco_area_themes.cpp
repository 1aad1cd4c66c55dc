// Themes: sets of items that an event grants stage by stage.
#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/save/deco/storage_decoration.h"

namespace deco {

constexpr int NoThemeItem = -1;

// The node's item in that stage of a theme.
static int ThemeItemOf(const DecoNode& node, const TableActivityAreaStage& stage) {
    // The default item wins over the list, and the list goes by its own order. With default 10 and
    // list {11, 12}, a group {12, 10} gives 10, a group {12} gives 12, and a group {13} gives -1.
    if (stage.item_group.Contains(node.Config.defaultItem)) return node.Config.defaultItem;
    for (int itemId : node.Config.itemList)
        if (stage.item_group.Contains(itemId)) return itemId;
    return NoThemeItem;
}

bool DecoAreaData::RewardTheme(int themeId, int stageId) {
    Storage().ThemeId = themeId;
    // The theme is selected even when this returns false, but a higher stage is not lowered: with
    // stage 3 saved, a reward of stage 2 leaves 3 in place.
    if (area.ThemeStageOwned(themeId, stageId)) return false;
    Storage().ThemeInfoDic.Set(themeId, stageId);
    return true;
}

void DecoAreaData::ChangeTheme(int themeId, int stageId) {
    Storage().ThemeId = themeId;
    Storage().ThemeInfoDic.Set(themeId, stageId);
}

bool DecoArea::ThemeStageOwned(int themeId, int stageId) const {
    const int* owned = Storage().ThemeInfoDic.Find(themeId);
    // One number is saved per theme, so owning stage 3 includes 1 and 2. A theme without an entry
    // is not owned at all.
    return owned && *owned >= stageId;
}

const TableActivityAreaStage* DecoArea::ShownThemeStage() const {
    if (!IsThemeArea()) return nullptr;
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    int themeId = Storage().ThemeId;
    int stageId = Storage().ThemeInfoDic.Get(themeId);
    if (themeId == 0) themeId = tables.GetActivityAreaDefaultThemeId(Id, stageId);
    return tables.GetActivityAreaStageConfig(themeId, stageId);
}

void DecoArea::ChangeTheme(int themeId, int stageId) {
    const TableActivityAreaStage* stage =
        DecorationConfigManager::Instance().GetActivityAreaStageConfig(themeId, stageId);
    if (!stage) return;
    // The save is written first because refreshNpcPointList and the new people depend on
    // ShownThemeStage, which reads it.
    Data.ChangeTheme(themeId, stageId);
    for (Ref<DecoNode> node : allNodes) {
        int itemId = ThemeItemOf(*node, *stage);
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
        if (item) item->Buy();
        // In a theme area a node without an item in this stage gets -1 as well. Elsewhere just
        // owned nodes that have an item change, though the item is bought either way.
        if (IsThemeArea() || (item && node->IsOwned())) node->ChangeItem(itemId);
    }
    if (!IsThemeArea()) return;
    refreshNpcPointList();
    // The old people must go before initNpc, since those in npcDic count towards the cap and are
    // not drawn again.
    removeNpc();
    initNpc();
    if (!World->IsPreviewMode()) return;
    for (const auto& [rowId, npc] : npcDic) npc->Graphic.ShowGraphic(false);
}

Task<> DecoArea::ApplyItemList(const List<int>& itemIdList) {
    List<Ref<DecoItem>> items;
    for (int itemId : itemIdList) {
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
        // Unknown ids and looks whose node or item is not owned are left out silently.
        if (item && item->Node->IsOwned() && item->IsOwned()) items.push_back(item);
    }
    return DecoManager::Current()->PlaceItems(items);
}

void DecoArea::PreviewStage(int themeId, int stageId) {
    const TableActivityAreaStage* stage =
        DecorationConfigManager::Instance().GetActivityAreaStageConfig(themeId, stageId);
    if (!stage) return;
    for (Ref<DecoNode> node : allNodes) node->PreviewItem(ThemeItemOf(*node, *stage), false);
}

void DecoArea::EndPreviewTheme() {
    for (Ref<DecoNode> node : allNodes) node->EndPreview();
}

}  // namespace deco
