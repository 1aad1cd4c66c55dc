/*
 * Maps the booster kinds to bag items and icons, and leaves counting and spending to BrenvikItem,
 * so no count is held here that could differ from the bag's.
 */
#include "game/sorting_puzzle/control/tessart_boosters.h"

#include "game/second_game/services/brenvik_item.h"

namespace sorting_puzzle {

std::optional<BoosterKind> TessartBoosters::TryKindOfItem(int itemId) {
    // Searching through ItemId keeps both directions in step: 100 to 103 give a kind, other ids
    // none.
    for (BoosterKind kind : BoosterKinds)
        if (ItemId(kind) == itemId) return kind;
    return std::nullopt;
}

TextView TessartBoosters::IconName(BoosterKind kind) {
    // Indexed by the kind's number, so in the order of BoosterKind.
    constexpr TextView names[] = {"tsr_booster_icon_undo", "tsr_booster_icon_shuffle", "tsr_booster_icon_belt",
                                  "tsr_booster_icon_addplate"};
    return names[static_cast<int>(kind)];
}

int TessartBoosters::Count(BoosterKind kind) { return BrenvikItem::GetCount(ItemId(kind)); }

bool TessartBoosters::Consume(BoosterKind kind) {
    return BrenvikItem::Cost(ItemId(kind), 1, "Tessart_" + NameOf(kind));
}

}  // namespace sorting_puzzle
