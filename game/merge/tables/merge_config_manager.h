// What an item is, by its row: which kind of producer, where in its line, what it gives next. All of it answers false,
// 0 or null for an item without a row, unless it says otherwise.
#pragma once

#include "game/merge/tables/table_holders.h"

namespace merge {

// An item, by its id or by its row.
struct AnyItem {
    AnyItem(int id) : row(ItemRow(id)) {}
    AnyItem(const MergeItem* row) : row(row) {}
    const MergeItem* operator->() const { return row; }
    explicit operator bool() const { return row; }

    const MergeItem* row;
};

class MergeConfigManager {
public:
    // --- pictures, from the running event's atlas ---
    static Ref<Sprite> mergeIcon(TextView image);
    static Ref<Sprite> IconOf(AnyItem item);
    static void ClearAtlas();

    // --- kinds ---
    static int GetItemLevel(AnyItem item) { return item ? item->level : -1; }
    static MergeItemType GetItemType(AnyItem item) { return MergeItemType(item ? item->type : 0); }
    static ActiveCostType GetActiveCostType(AnyItem item);
    static bool IsMaxLevel(AnyItem item) { return item && item->next_level == -1; }
    // Also one without a row.
    static bool IsCanMergeItem(AnyItem item) { return !IsMaxLevel(item); }
    static bool IsHaveGalleryAwards(AnyItem item);
    static bool IsMaxEnergy(AnyItem item) { return IsMaxLevel(item) && item->Is(MergeItemType::energy); }
    static bool IsOmnipoten(AnyItem item) { return item && item->Is(MergeItemType::universal); }
    // Whether the universal item may be used on it.
    static bool IsCanOmnipoten(AnyItem item);
    static bool IsOpenRvSpeedUp(AnyItem item) { return item && item->rv_speedup; }

    // --- producers ---
    static bool IsCanProductItem(AnyItem item);     // gives something for a tap
    static bool IsProductItem(AnyItem item);        // and that has a cost
    static bool IsEnergyProductItem(AnyItem item);  // which is energy
    static bool IsTimeProductItem(AnyItem item);
    static bool IsStoreItem(AnyItem item) { return item && item->max_output_amount > 0; }
    static bool IsTimeStoreItem(AnyItem item) { return item && item->time_max_output_amount > 0; }
    static bool IsOneDeathProductItem(AnyItem item) { return item && item->onelife == 1; }
    static bool IsDeathProductItem(AnyItem item) { return IsOneDeathProductItem(item) && item->out_death != 0; }
    static bool IsDeathBoxItem(AnyItem item) { return IsOneDeathProductItem(item) && item->Is(MergeItemType::box); }

    // --- searches: the first in the table ---
    static const MergeItem* GetXpItem(int level);
    static const MergeItem* GetLevelItem(MergeItemType type, int nextLevel);
    // The one that merges into it.
    static const MergeItem* GetLastLevelItemConfig(int id);
    // All that give the lowest id of its line.
    static ItemRows GetProductParent(int id);
    // The line that holds this item.
    static const MergeLine* GetMergeLine(int id);
    static int GetMergeLineById(int id);
    static const MergeLine* GetMergeLineByLine(int line) { return GameConfigManager::Instance().GetMergeLine(line); }

    // --- products; -1 for none ---
    // Only of lines that the current task still needs, where the producer has such.
    static int GetOneOutput(const MergeItem& producer);
    static int GetOneTimeOutput(const MergeItem& producer);
    // What the line of that item has fixed as its product of this number; 0 where chance decides.
    static int GetMergeLineProductItemId(int id, int productCount);
};

}  // namespace merge
