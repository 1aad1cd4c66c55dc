/*
 * Registers the kinds of product by type and turns shop rows into rewards. The grant functions
 * answer none if the row names nothing they can give, which leaves the payment owed.
 */
#include "game/store/product_kinds.h"

#include "engine/base/format.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/utils/math_util.h"
#include "game/core/utils/string_utils.h"

namespace store {

void ProductKinds::Enter(int productType, ProductKindEntry entry) {
    if (entries.contains(productType)) throw Error(Format("Product kind {0} is entered twice", productType));
    entries[productType] = std::move(entry);
}

RewardSet RewardSetOf(const Text& awards) {
    RewardSet rewards;
    if (awards.IsEmpty()) return rewards;
    for (auto [id, count] : StringUtils::StringToAwards(awards))
        rewards[id] = MathUtil::SaturatedSum(rewards.Get(id), count);
    return rewards;
}

int FirstRewardId(const TableShop& row) { return row.rewardId.empty() ? 0 : row.rewardId[0]; }

int FirstAmount(const TableShop& row) { return row.amount.empty() ? 0 : row.amount[0]; }

std::optional<RewardSet> GrantFirstReward(const Sale& sale) {
    // Id 0 stands for no reward. A row with an id but no amount still answers, with a count of 0.
    if (FirstRewardId(sale.row) == 0) return std::nullopt;
    RewardSet rewards;
    rewards[ResourceId(FirstRewardId(sale.row))] = FirstAmount(sale.row);
    return rewards;
}

std::optional<RewardSet> GrantBundle(const Sale& sale) {
    const TableBundle* bundle =
        FindRow(GameConfigManager::Instance().BundleConfigs, &TableBundle::id, FirstRewardId(sale.row));
    // A missing bundle answers none, while one with an empty item list answers an empty set and
    // counts as granted.
    return bundle ? std::optional(RewardSetOf(bundle->bundleItemList)) : std::nullopt;
}

}  // namespace store
