/*
 * Reads a restaurant's tables on demand and keeps the rows in mutable members, so that const
 * getters can fill them. File tables go through one loader; the cooking stations are merged after
 * it, and the general challenge tables are fetched only where challenge levels exist. Look-ups go
 * through the getters, so even a look-up may read a file or raise an error. The pointers they
 * return lead into the kept lists, which must therefore not be filled again.
 */
#include "game/config/cooking/map_config_set.h"

#include <algorithm>

#include "game/config/config_const.h"
#include "game/config/config_document.h"
#include "game/config/cooking/find_row.h"
#include "game/config/table_manager.h"

namespace config {

template <class Row>
const List<Row>& MapConfigSet::Load(List<Row>& rows, TextView table, Need need) const {
    // None is not the same as empty: a list that is present without rows comes back without
    // another read. A missing optional file is known by the address of its list.
    if (!rows.IsNone() || absentTables.Contains(&rows)) return rows;
    Text path = Format("Configs/Cooking/Map{0}Config/{1}", MapID, table);
    Text text = LoadConfigText(path);
    if (text.IsNone() && need == Need::Required) throw Error(Format("{0} is missing", path));
    // Only optional tables get here, since a required one has thrown above. So the address of the
    // local list in CookRegionConfigs, which dies with that call, is never kept.
    if (text.IsNone()) absentTables.push_back(&rows);
    if (text.IsEmpty()) return rows;
    try {
        // The list is assigned only after every row has been parsed. After an error it is still
        // none, and the next request tries the file again.
        return rows = ConfigDocument(text).Rows<Row>();
    } catch (const Error& error) {
        throw Error(Format("{0} is of no use: {1}", path, error.Message()));
    }
}

const List<CopyConfig>& MapConfigSet::CopyConfigs() const { return Load(levels, ConfigConst::C_LevelTableName); }
const List<TimelineConfig>& MapConfigSet::TimelineConfigs() const {
    return Load(timelines, ConfigConst::C_TimelineTableName);
}
const List<FoodConfig>& MapConfigSet::FoodConfigs() const { return Load(foods, ConfigConst::C_FoodTableName); }
const List<FormulaConfig>& MapConfigSet::FormulaConfigs() const {
    return Load(formulas, ConfigConst::C_FormulaTableName);
}
const List<FoodRegionConfig>& MapConfigSet::FoodRegionConfigs() const {
    return Load(foodRegions, ConfigConst::C_DishRegionTableName);
}
const List<PlateRegionConfig>& MapConfigSet::PlateRegionConfigs() const {
    return Load(plateRegions, ConfigConst::C_TrayRegionTableName);
}
const List<UnlockRegionConfig>& MapConfigSet::UnlockRegionConfigs() const {
    return Load(unlockRegions, ConfigConst::C_UnlockRegionTableName);
}
const List<DecorationConfig>& MapConfigSet::DecorationConfigs() const {
    return Load(decorations, ConfigConst::C_DecorationTableName);
}
const List<UpgradeConfig>& MapConfigSet::UpgradeConfigs() const {
    return Load(upgrades, ConfigConst::C_UpgradeTableName);
}

const List<CookRegionConfig>& MapConfigSet::CookRegionConfigs() const {
    if (!cookRegions.IsNone()) return cookRegions;
    // The raw rows go into a local list, so that the member only ever holds merged stations. If
    // Load throws, the member stays none.
    List<CookRegionConfig> rows;
    Load(rows, ConfigConst::C_CookRegionTableName);
    if (!rows.IsNone()) cookRegions = ParseCookRegionConfigs(std::move(rows));
    return cookRegions;
}

// Merges the rows of an area into one station. The first row gives the single columns, and every
// row adds one entry to each of the four lists, so equal positions in them belong to the same row.
// Two rows of area 5 with materials 11 and 12 become one station with the list 11, 12 and
// IsCombinedFoodCook set.
List<CookRegionConfig> MapConfigSet::ParseCookRegionConfigs(List<CookRegionConfig> rows) const {
    List<CookRegionConfig> stations;
    // Without this a table that has no rows would leave the result none, and CookRegionConfigs
    // would read the file on each call.
    stations.MakePresent();
    for (const CookRegionConfig& row : rows) {
        CookRegionConfig* station = std::ranges::find(stations, row.AreaId, &CookRegionConfig::AreaId);
        if (station == stations.end())
            station = &stations.emplace_back(row);
        else
            station->IsCombinedFoodCook = true;
        station->SupplyMaterialList.push_back(row.SupplyMaterial);
        station->PhaseFormulaId1_List.push_back(row.PhaseFormulaId1);
        station->PhaseFormulaId2_List.push_back(row.PhaseFormulaId2);
        station->PhaseFormulaId3_List.push_back(row.PhaseFormulaId3);
    }
    // Runs after the merge, because it needs the full material list of a station. It also loads
    // the food table.
    for (CookRegionConfig& station : stations) station.IngredientsList = IngredientsOf(station.SupplyMaterialList);
    return stations;
}

// A food without ingredients stands for itself.
List<int> MapConfigSet::IngredientsOf(const List<int>& foodIds) const {
    List<int> ingredients;
    auto add = [&](int id) {
        if (!ingredients.Contains(id)) ingredients.push_back(id);
    };
    // Keeps the order of first appearance and drops repeats: if food 11 is made of 1 and 2, and
    // food 12 of 2 and 3, the result is 1, 2, 3. An id without a food row adds nothing.
    for (int foodId : foodIds) {
        const FoodConfig* food = GetFoodConfigByFoodId(foodId);
        if (!food) continue;
        if (food->Ingredients.empty()) add(foodId);
        for (int ingredient : food->Ingredients) add(ingredient);
    }
    return ingredients;
}

const List<CopyConfig>& MapConfigSet::ExtralCopyConfigs() const {
    return Load(extraLevels, ConfigConst::C_ExtralLevelTableName, Need::Optional);
}
const List<TimelineConfig>& MapConfigSet::ExtralTimelineConfigs() const {
    return Load(extraTimelines, ConfigConst::C_ExtralTimelineTableName, Need::Optional);
}

const List<TableCreate>& MapConfigSet::TableCreateList() const {
    // Asking for the challenge levels may read their file. Where that file is missing,
    // absentTables spares later calls the search.
    if (challengeRules.IsNone() && !ExtralCopyConfigs().IsNone())
        challengeRules = TableManager::Instance().GetTable<TableCreate>();
    return challengeRules;
}

const List<TableDifficulty>& MapConfigSet::TableDifficultyList() const {
    if (challengeDifficulties.IsNone() && !ExtralCopyConfigs().IsNone())
        challengeDifficulties = TableManager::Instance().GetTable<TableDifficulty>();
    return challengeDifficulties;
}

const CopyConfig* MapConfigSet::GetCopyConfig(int levelId) const {
    return FindRow(CopyConfigs(), &CopyConfig::LevelId, levelId);
}
const CopyConfig* MapConfigSet::GetExtralCopyConfig(int levelId) const {
    return FindRow(ExtralCopyConfigs(), &CopyConfig::LevelId, levelId);
}
const TimelineConfig* MapConfigSet::GetTimeLineConfigByLvId(int levelId) const {
    return FindRow(TimelineConfigs(), &TimelineConfig::LevelId, levelId);
}
const FoodConfig* MapConfigSet::GetFoodConfigByFoodId(int foodId) const {
    return FindRow(FoodConfigs(), &FoodConfig::Id, foodId);
}
const FormulaConfig* MapConfigSet::GetFormulaConfigById(int id) const {
    return FindRow(FormulaConfigs(), &FormulaConfig::Id, id);
}
const UnlockRegionConfig* MapConfigSet::GetUnlockRegionConfigByAreaId(int areaId) const {
    return FindRow(UnlockRegionConfigs(), &UnlockRegionConfig::Id, areaId);
}

List<const CookRegionConfig*> MapConfigSet::GetAreaConfigs(int areaId) const {
    // Finds at most one row, since the merge leaves one station an area.
    return RowsWhere(CookRegionConfigs(), [=](const CookRegionConfig& row) { return row.AreaId == areaId; });
}
List<const UpgradeConfig*> MapConfigSet::GetUpgradeConfigs(int id) const {
    return RowsWhere(UpgradeConfigs(), [=](const UpgradeConfig& row) { return row.Id == id; });
}
List<const FoodConfig*> MapConfigSet::GetChildrenFoodConfigs() const {
    return RowsWhere(FoodConfigs(), [](const FoodConfig& food) { return !food.FoodHungPoint.IsEmpty(); });
}
List<const FoodConfig*> MapConfigSet::GetParentFoodConfigsByChildId(int foodId) const {
    return RowsWhere(FoodConfigs(), [=](const FoodConfig& food) { return food.Ingredients.Contains(foodId); });
}

void MapConfigSet::NumberLevels(int rowsInWorld, int rowsInAll) {
    // Called for its effect: it fills the member that the loop changes.
    CopyConfigs();
    // Whole division gives three rows in a row the same number: rows 0 to 2 get 1, row 3 gets 2.
    // The counts passed in must be multiples of three, or the rows of one level would get two
    // different numbers.
    for (CopyConfig& level : levels) level.SetIdx(rowsInWorld++ / SubLevelCount + 1, rowsInAll++ / SubLevelCount + 1);
}

}  // namespace config
