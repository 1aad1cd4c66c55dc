/*
 * Marks deco nodes as bought together with the first item of their configured list, for a single
 * node or a whole area, and finds the first unlocked, unfinished area that has content.
 */
#include "game/debug/console/town_tools.h"

#include "game/deco/deco_item.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"

namespace debug {

void debugNodeBuy(DecoNode& node) {
    node.Buy();
    // A node without items gets -1, which still goes on to BuyFirstItem.
    int itemId = node.Config.itemList.empty() ? -1 : node.Config.itemList.front();
    if (Ref<DecoItem> item = node.ItemDic().Get(itemId)) item->Buy();
    node.BuyFirstItem(itemId, {}, true);
}

void BuyAllNodes(const DecoArea& area) {
    for (Ref<DecoNode> node : area.Nodes()) debugNodeBuy(*node);
}

Ref<DecoArea> FirstUnfinishedArea() {
    for (const auto& [id, area] : DecoManager::Current()->CurrentWorld->AreaDict())
        if (!area->IsEmpty() && area->IsUnlock() && !area->IsFinish()) return area;
    return nullptr;
}

}  // namespace debug
