/*
 * Builds nodes, areas or a whole stretch of the town directly, by buying the first look of each
 * node and placing it. DebugBuildTownBefore rests on the other two: it loads the worlds, walks the
 * areas up to a restaurant, takes the keys and builds. A node that is finished or has no looks is
 * passed over, so repeating a call does no harm to what stands.
 */
#include "game/deco/debug_building.h"

#include "game/deco/deco_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/save/storage_manager.h"
#include "game/ui/res_util.h"

namespace deco {

void DebugBuildNode(DecoNode& node) {
    if (node.IsFinish() || node.Config.itemList.empty()) return;
    int itemId = node.Config.itemList.front();
    node.ItemDic().at(itemId)->Buy();
    node.ChangeItem(itemId);
}

void DebugBuildArea(DecoArea& area) {
    for (Ref<DecoNode> node : area.Nodes()) DebugBuildNode(*node);
    if (Ref<DecoArea> next = area.World->AreaDict().Get(area.Config.nextAreaId)) {
        next->Data.RemoveMask();
        next->RefreshMask();
    }
}

// Has to run before the area is built, because it charges for nodes not yet owned. The balance
// stops at 0: with 5 keys and a price of 8, none are left.
static void SpendKeysOn(const DecoArea& area) {
    for (Ref<DecoNode> node : area.Nodes()) {
        ResourceId keys = ResUtil::ConvertKeyType(node->Config.costKeyType);
        if (!node->IsOwned())
            UserDataMoudule::SetRes(keys, std::max(UserDataMoudule::GetRes(keys) - node->Config.price, 0));
    }
}

void DebugBuildTownBefore(int mapId) {
    Ref<DecoManager> town = DecoManager::Current();
    if (!town || mapId <= 1) return;
    town->LoadWorlds();
    for (const auto& [areaId, area] : DecoWorld::AreaLib()) {
        if (area->IsEmpty() || area->Config.mapIds.front() > mapId) continue;
        area->World->TryUnlock();
        // Overwritten by each area that gets this far, so the last one visited decides the saved
        // world.
        GetStorage<StorageDecoration>().CurrentWorldId = area->World->Id;
        // The area that ends with this restaurant still opens its world, but is left unbuilt: for
        // mapId 4, an area with restaurants 3 and 4 stops here.
        if (area->Config.mapIds.back() == mapId) continue;
        SpendKeysOn(*area);
        DebugBuildArea(*area);
    }
}

}  // namespace deco
