/*
 * Sells the special customers and keeps, in one saved record, who is owned, who is chosen and
 * whether the home button was tapped. There are two ways to buy: Aford takes gems and grants at
 * once, while Purchase merely starts a store payment and PurchasedSuccessfully grants when it is
 * delivered. Both end in Grant, which saves the name before it tells the screens. The list is
 * filtered afresh from the table at each call, so an index has meaning only against
 * SpecialCustomers.
 */
#include "game/store/special_customer_model.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/config/tables/store_tables.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/resource_events.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace store {

static StorageSpecialCustomer& SavedCustomers() { return GetStorage<StorageGlobal>().SpecialCustomer; }

List<NPCConfig> SpecialCustomerModel::SpecialCustomers() {
    List<NPCConfig> rows = NPCConfigManager::Instance().NPCConfigs;
    rows.RemoveIf([](const NPCConfig& row) { return row.Type == FreeType; });
    return rows;
}

int SpecialCustomerModel::GetCustomerStoreIndex(const NPCConfig& config) const {
    List<NPCConfig> rows = SpecialCustomers();
    // FindRow points into rows, so the distance from its start is the index: the third row gives
    // 2. The match is by name because config may belong to another list, whose addresses would
    // mean nothing here.
    const NPCConfig* row = FindRow(rows, &NPCConfig::Name, config.Name);
    return row ? int(row - rows.data()) : NoIndex;
}

// The first of those that the tab shows.
int SpecialCustomerModel::GetMyCustomerDefaultIndex() const {
    // The index counts all special customers, not just the owned: with A, B and C in the table and
    // only B owned, it is 1.
    List<NPCConfig> rows = SpecialCustomers();
    for (int i = 0; i < rows.size(); ++i)
        if (IsOwned(rows[i].Name)) return i;
    return NoIndex;
}

// -- Choosing ---------------------------------------------------------------------------------------------------------

bool SpecialCustomerModel::IsOwned(const Text& name) const { return SavedCustomers().OwnedNPCNames.Contains(name); }
bool SpecialCustomerModel::IsSelected(const Text& name) const {
    return SavedCustomers().SelectedNPCNames.Contains(name);
}

// A save of a newer build may name one that this build has no figure of.
List<Text> SpecialCustomerModel::SelectedNPCNames() const {
    List<Text> names;
    for (const Text& name : SavedCustomers().SelectedNPCNames)
        if (FindRow(NPCConfigManager::Instance().NPCConfigs, &NPCConfig::Name, name)) names.push_back(name);
    return names;
}

void SpecialCustomerModel::Selected(const NPCConfig& config) {
    if (!IsSelected(config.Name)) SavedCustomers().SelectedNPCNames.Add(config.Name);
}

void SpecialCustomerModel::Unselected(const NPCConfig& config) {
    if (IsSelected(config.Name)) SavedCustomers().SelectedNPCNames.Remove(config.Name);
}

int SpecialCustomerModel::UnseenCount() const { return SavedCustomers().IsClicked ? 0 : SpecialCustomers().size(); }
void SpecialCustomerModel::SetClicked() { SavedCustomers().IsClicked = true; }

void SpecialCustomerModel::Reset() {
    ClearSaved(SavedCustomers());
    Clear();
}

// -- Buying -----------------------------------------------------------------------------------------------------------

bool SpecialCustomerModel::Aford(const NPCConfig& config) {
    // One who is owned costs nothing, so a second tap can't take the gems twice.
    if (IsOwned(config.Name)) return true;
    if (!UserDataMoudule::CanAford(ResourceId::Gem, config.Price)) return false;
    UserDataMoudule::CostRes(ResourceId::Gem, config.Price, {ItemChangeReason::SpecialCustomer}, true);
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::MainUI));
    Grant(config);
    return true;
}

void SpecialCustomerModel::Purchase(const NPCConfig& config) {
    const TableShop* product = StoreUIModel::GetShopConfigById(config.Price);
    StoreUIModel::Instance().Purchase(config.Price,
                                      {.placement = MonetizationIAPEventPlacement::PlacementSpecialCustomerBundle,
                                       .data1 = product ? ToText(product->price) : ""});
}

bool SpecialCustomerModel::PurchasedSuccessfully(int shopId) {
    for (const NPCConfig& row : SpecialCustomers()) {
        // The type is checked as well because Price has two meanings: a customer at 300 gems must
        // not be handed out for store row 300.
        if (row.Type != StoreType || row.Price != shopId) continue;
        // A repeated delivery still returns true, as the row is a customer's, but adds no second
        // entry.
        if (!IsOwned(row.Name)) Grant(row);
        return true;
    }
    return false;
}

void SpecialCustomerModel::Grant(const NPCConfig& config) {
    SavedCustomers().OwnedNPCNames.Add(config.Name);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
    ShowSpecialCustomer(config);
}

}  // namespace store
