// A bundle for real money beside the refill of the lives, a few times a day.
#pragma once

#include "game/config/tables/offer_rows.h"
#include "game/config/tables/store_tables.h"
#include "game/core/hook.h"
#include "game/store/store_ui_model.h"

namespace home {

class BuyEnergyBundleModel : public Singleton<BuyEnergyBundleModel> {
public:
    // Starts the purchase of a shop row, whose delivery calls PopRewardUIWindow. Without it the bundle isn't offered.
    inline static Hook<void(int shopItemId, const StoreUIModel::IAPBIPara&)> Purchase{NotYet};
    // Tells analytics that a shop row is shown.
    inline static Hook<void(MonetizationIAPEventPlacement, const TableShop*)> SendMonetizationDisplayBI{NotYet};
    // The conditions that live events have too. Asked only of a row that has any.
    inline static Hook<bool(const List<int>& types, const List<int>& params, TextView logTitle)> CheckOpenType{NotYet};

    // Null, with an error in the log, when there is none.
    const BuyEnergyBundleConfig* GetConfig();
    bool GetOpenState();
    Text GetPrice();
    void ReportShown();
    void Buy();
    // Grants and shows what has been paid for.
    void PopRewardUIWindow();

private:
    std::optional<BuyEnergyBundleConfig> config;
};

}  // namespace home
