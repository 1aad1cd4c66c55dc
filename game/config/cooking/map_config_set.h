// The tables of one restaurant. Each is read from its file when it is first asked for, and its rows stay where they are
// for the rest of the run. A file that is missing or unreadable raises an error, except those of the challenge levels,
// which a restaurant may lack. Look-ups answer the first row that fits, or null.
#pragma once

#include "game/config/cooking/kitchen_rows.h"
#include "game/config/cooking/level_rows.h"
#include "game/config/tables/challenge_tables.h"

namespace config {

class MapConfigSet {
public:
    explicit MapConfigSet(int mapId) : MapID(mapId) {}
    MapConfigSet(const MapConfigSet&) = delete;

    const int MapID;

    const List<CopyConfig>& CopyConfigs() const;
    const List<TimelineConfig>& TimelineConfigs() const;
    const List<FoodConfig>& FoodConfigs() const;
    const List<FormulaConfig>& FormulaConfigs() const;
    const List<CookRegionConfig>& CookRegionConfigs() const;  // merged: one row an area
    const List<FoodRegionConfig>& FoodRegionConfigs() const;
    const List<PlateRegionConfig>& PlateRegionConfigs() const;
    const List<UnlockRegionConfig>& UnlockRegionConfigs() const;
    const List<DecorationConfig>& DecorationConfigs() const;
    const List<UpgradeConfig>& UpgradeConfigs() const;

    // All four are none in a restaurant without challenge levels.
    const List<CopyConfig>& ExtralCopyConfigs() const;
    const List<TimelineConfig>& ExtralTimelineConfigs() const;
    const List<TableCreate>& TableCreateList() const;
    const List<TableDifficulty>& TableDifficultyList() const;

    const CopyConfig* GetCopyConfig(int levelId) const;
    const CopyConfig* GetExtralCopyConfig(int levelId) const;
    const TimelineConfig* GetTimeLineConfigByLvId(int levelId) const;
    const FoodConfig* GetFoodConfigByFoodId(int foodId) const;
    const FormulaConfig* GetFormulaConfigById(int id) const;
    const UnlockRegionConfig* GetUnlockRegionConfigByAreaId(int areaId) const;
    List<const CookRegionConfig*> GetAreaConfigs(int areaId) const;
    // The rows of one upgrade, by level.
    List<const UpgradeConfig*> GetUpgradeConfigs(int id) const;
    // The foods that show on a plate, and the dishes that one of them is part of.
    List<const FoodConfig*> GetChildrenFoodConfigs() const;
    List<const FoodConfig*> GetParentFoodConfigsByChildId(int foodId) const;

    // Gives the level rows their numbers, going on from so many rows before them.
    void NumberLevels(int rowsInWorld, int rowsInAll);

private:
    enum class Need { Required, Optional };
    template <class Row>
    const List<Row>& Load(List<Row>& rows, TextView table, Need need = Need::Required) const;
    List<CookRegionConfig> ParseCookRegionConfigs(List<CookRegionConfig> rows) const;
    List<int> IngredientsOf(const List<int>& foodIds) const;

    mutable List<const void*> absentTables;  // those below that were looked for in vain
    mutable List<CopyConfig> levels, extraLevels;
    mutable List<TimelineConfig> timelines, extraTimelines;
    mutable List<FoodConfig> foods;
    mutable List<FormulaConfig> formulas;
    mutable List<CookRegionConfig> cookRegions;
    mutable List<FoodRegionConfig> foodRegions;
    mutable List<PlateRegionConfig> plateRegions;
    mutable List<UnlockRegionConfig> unlockRegions;
    mutable List<DecorationConfig> decorations;
    mutable List<UpgradeConfig> upgrades;
    mutable List<TableCreate> challengeRules;
    mutable List<TableDifficulty> challengeDifficulties;
};

}  // namespace config
