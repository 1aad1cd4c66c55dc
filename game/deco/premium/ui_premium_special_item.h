// A set of premium decorations. It is earned by bringing a restaurant's challenge to its highest level, and is then
// claimed for nothing. It keeps no state of its own: every answer is read from the town and the save.
#pragma once

#include "engine/base/function.h"
#include "game/config/tables/deco_tables.h"
#include "game/deco/deco_item.h"

namespace deco {

class UIPremiumSpecialItem {
public:
    // In the table's order.
    static List<UIPremiumSpecialItem> All();

    void Init(const TableSpecial& special);

    int Id() const { return tableSpecial.id; }
    const Text& Name() const { return tableSpecial.name; }
    const Text& Icon() const { return tableSpecial.icon; }
    float CameraScale() const { return float(tableSpecial.cameraScale); }
    const List<int>& ItemIdList() const { return itemIdList; }
    bool IsContainItem(int itemId) const { return itemIdList.Contains(itemId); }
    Ref<DecoItem> FirstDecoItem() const;
    // Those that the town has.
    List<Ref<DecoItem>> Items() const;

    // The restaurant whose challenge earns it; -1 when its first item is missing.
    int MapId() const;
    // The sentence that names that restaurant.
    Text HowToGet() const;

    bool IsEarned() const;
    bool IsClaimable() const { return IsEarned() && !IsOwned(); }
    // Of all its items.
    bool IsOwned() const;
    bool IsNodeOwned() const;
    bool IsNodeFinish() const;

    void Buy() const;

private:
    TableSpecial tableSpecial;
    List<int> itemIdList;
};

}  // namespace deco
