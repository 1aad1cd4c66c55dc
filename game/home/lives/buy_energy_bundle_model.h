// A bundle for real money beside the refill of the lives, a few times a day.
#pragma once

#include "game/config/tables/offer_rows.h"
#include "game/config/tables/store_tables.h"
#include "game/store/store_ui_model.h"

namespace home {

class BuyEnergyBundleModel : public Singleton<BuyEnergyBundleModel> {
public:
    static constexpr int ProductType = 29;

    // Null, with an error in the log, when there is none.
    const BuyEnergyBundleConfig* GetConfig();
    bool GetOpenState();
    void ReportShown();
    void Buy();
    // Grants and shows what has been paid for.
    void PopRewardUIWindow();

private:
    std::optional<BuyEnergyBundleConfig> config;
};

}  // namespace home
