// Shows a price that is given in US dollars in the currency of the player's store, by fixed rates. What the store
// sells has its own price text: StoreUIModel::GetPrice.
#pragma once

#include "engine/outside/store.h"
#include "game/core/singletons.h"

namespace store {

class IAPUtils : public Singleton<IAPUtils> {
public:
    Text DeviceCurrencyCode = "USD", DeviceCurrencySymbol = "US$";
    bool Has_Inited = false;

    // The first product decides.
    void DeriveFrom(const ProductTexts& product);

    // A currency without a rate gets the dollars as they are.
    static double GetLocalizedPrice(double priceInUSD);
    static Text GetLocalizedPriceString(double priceInUSD);
};

}  // namespace store
