// Customers that the player buys once, for gems or in the store, and then chooses to come to every restaurant. They
// change nothing in a level but its faces.
#pragma once

#include "game/config/cooking/customer_rows.h"
#include "game/core/hook.h"

namespace store {

// Welcomes one who has just been bought.
inline Hook<void(const NPCConfig&)> ShowSpecialCustomer;

class SpecialCustomerModel : public Singleton<SpecialCustomerModel> {
public:
    // An NPCConfig's Type. Its Price is the gems, or the id of its row in the store.
    static constexpr int FreeType = 0, GemType = 1, StoreType = 2;
    static constexpr int NoIndex = -1;

    // In the order of the table, which gives them their indexes.
    static List<NPCConfig> SpecialCustomers();
    int GetCustomerStoreIndex(const NPCConfig& config) const;

    bool IsOwned(const Text& name) const;
    bool IsSelected(const Text& name) const;
    List<Text> SelectedNPCNames() const;
    void Selected(const NPCConfig& config);
    void Unselected(const NPCConfig& config);

    // Buys with gems. False when they lack.
    bool Aford(const NPCConfig& config);
    void Purchase(const NPCConfig& config);
    // The store delivers that row. False when it is no customer's.
    bool PurchasedSuccessfully(int shopId);

    // What the home screen's button counts: all of them, until it has been tapped.
    int UnseenCount() const;
    void SetClicked();

    // What the window's two tabs highlight.
    int SelectedCustomerStoreIndex = NoIndex, SelectedMyCustomerIndex = NoIndex;
    int GetMyCustomerDefaultIndex() const;
    void Clear() { SelectedCustomerStoreIndex = SelectedMyCustomerIndex = NoIndex; }

    // For developers: nobody is owned any more.
    void Reset();

private:
    void Grant(const NPCConfig& config);
};

}  // namespace store
