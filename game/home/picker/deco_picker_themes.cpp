// The picker's other face: the themes, for a theme area as a whole. The tick puts up one that the area owns.
#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_world.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/picker/deco_picker.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/ui_world_main_controller.h"
#include "game/save/deco/storage_decoration.h"

namespace home {

// Each at the stage that the area has of it.
static List<const TableActivityAreaStage*> ThemesFor(const DecoArea& area) {
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    List<const TableActivityAreaStage*> themes;
    for (const TableActivityAreaStage& row : tables.ActivityAreaStageConfigList) {
        // A theme with three rows in the table resolves to the same stage three times, and
        // Contains keeps one. A theme for which no stage is found is left out.
        auto* stage = tables.GetActivityAreaStageConfig(row.themeid, area.Storage().ThemeInfoDic.Get(row.themeid));
        if (stage && !themes.Contains(stage)) themes.push_back(stage);
    }
    return themes;
}

// Setting themeArea is what turns the tick to ApplyTheme. An unknown area leaves it null and the
// row untouched.
void DecoPicker::onSelectThemeArea(const SelectThemeAreaEvent& e) {
    themeArea = DecoWorld::AreaLib().Get(e.AreaId);
    if (!themeArea) return;
    List<const TableActivityAreaStage*> themes = ThemesFor(*themeArea);
    ShowRow(themes.size(), true);
    for (int i = 0; i < themes.size(); ++i) {
        CellAt(i)->SetThemeData(*themes[i], !themeArea->ThemeStageOwned(themes[i]->themeid, 0));
        // Pointers are compared. The list holds no null and no duplicate, so at most one cell is
        // selected, and none if the area shows no theme.
        CellAt(i)->SetSelected(themes[i] == themeArea->ShownThemeStage(), true);
    }
    // Cells are reused, so those beyond this count may still be there from a longer row.
    ShowOnlyCells(themes.size());
}

// Reached from OnBuildConfirm with themeArea set. A theme can be selected without being owned, so
// ownership is tested here for the exact stage; a refusal changes nothing and keeps the picker as
// it is.
void DecoPicker::ApplyTheme(const TableActivityAreaStage& theme) {
    if (!themeArea->ThemeStageOwned(theme.themeid, theme.stageid))
        return HomeScreen::ShowFloatingNoticeAtScreenCenter(FestivalOffer().refusal);
    themeArea->ChangeTheme(theme.themeid, theme.stageid);
    AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
    home->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Normal));
}

}  // namespace home
