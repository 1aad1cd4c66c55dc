// The bundle that is sold beside a lost level. Which one depends on what the player has paid, and when; after a
// purchase it rests for some hours.
#pragma once

#include "game/config/tables/store_tables.h"
#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace store {

class LevelFailedBundleModel : public Singleton<LevelFailedBundleModel> {
public:
    static constexpr uint64_t Limit = 1000;  // US cents, from which on a player counts as a payer
    enum BundleType { LT, GE };

    const TableLevelFailedBundle* Config = nullptr;  // chosen by the last CanShow
    Callbacks<> Purchased;

    bool IsUnlock() const;
    // The row for this player now, or null.
    const TableLevelFailedBundle* GetConfig() const;
    bool CanShow();
    // Of the chosen row.
    void Purchase();
    // For the store, which grants what this answers. It goes by the shop's row alone, so it holds after a restart.
    // None for a row that is no such bundle: that purchase stays owed.
    std::optional<Map<ResourceId, int>> PurchasedSuccessfully(int shopId);
    void Reset();

private:
    const List<TableLevelFailedBundle> rows = LoadRows();
    static List<TableLevelFailedBundle> LoadRows();
};

}  // namespace store
