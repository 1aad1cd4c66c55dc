// What the rows of the shop sell, by their `productType`. A feature that sells for money enters its kind, and the hub
// does the rest: StoreUIModel::Purchase(shopId, context).
//
//     ProductKinds::Instance().Enter(22, {.grant = GrantSpecialCustomer});
//
// A payment may be granted long after it began: after a restart, its window closed, its event over. So `grant` goes by
// the Sale alone, and what it can't read from the shop's row it keeps through `note`.
#pragma once

#include <optional>

#include "engine/base/map.h"
#include "game/config/tables/store_tables.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"
#include "game/ui/rewards/reward_source.h"

namespace store {

using RewardSet = Map<ResourceId, int>;

struct Sale {
    const TableShop& row;
    Text transactionId;
    Text note;  // as it was when the purchase began; empty if the platform has delivered it unasked
    RewardSource source = RewardSource::StoreUIModel;
};

struct ProductKindEntry {
    // Books the sale with its feature, and answers what the hub is to add to the player's things. With none nothing
    // must have changed: the payment stays owed.
    Function<std::optional<RewardSet>(const Sale&)> grant;
    Function<Text(const TableShop&)> note{};
    // The feature shows the purchase itself, in `grant` or `granted`.
    bool hasOwnDisplay = false;
    // In place of the common reward window.
    Function<void(const Sale&, const RewardSet&)> show{};
    // Once the rewards have been added.
    Function<void(const Sale&, const RewardSet&)> granted{};
    // It belongs to a live event. Before the list of those has come, nobody knows whether that still runs, and the
    // payment stays owed.
    bool isOfEvent = false;
};

class ProductKinds : public Singleton<ProductKinds> {
public:
    // Raises an error for a kind that has been entered.
    void Enter(int productType, ProductKindEntry entry);
    const ProductKindEntry* Find(int productType) const { return entries.Find(productType); }

private:
    Map<int, ProductKindEntry> entries;
};

// "101,50;7,2". The counts of a resource that is named twice are added.
RewardSet RewardSetOf(const Text& awards);
// The row's first reward with its first amount; 0 where it has none.
int FirstRewardId(const TableShop& row);
int FirstAmount(const TableShop& row);
// The grant of a row that sells just that.
std::optional<RewardSet> GrantFirstReward(const Sale& sale);
// The grant of a row that names a TableBundle.
std::optional<RewardSet> GrantBundle(const Sale& sale);

}  // namespace store
