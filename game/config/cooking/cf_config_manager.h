// The tables of the cooking fund, filled once at launch.
#pragma once

#include <optional>

#include "game/config/tables/cooking_fund_rows.h"
#include "game/core/singletons.h"

namespace config {

class CFConfigManager : public Singleton<CFConfigManager> {
public:
    void InitConfigs();

    std::optional<CFNormalConfig> NormalConfig;
    List<CFTabConfig> TabConfigs;  // with their stages
    List<CFSaleScoreConfig> SaleScoreConfigs;
};

}  // namespace config
