/*
 * Loads the cooking fund's tables from one document into the manager. Tabs come before their
 * stages, because a tab's row names the table that holds its stages. A missing document is only
 * logged, and the lists then stay as they were.
 */
#include "game/config/cooking/cf_config_manager.h"

#include "engine/base/strings.h"
#include "game/config/config_const.h"
#include "game/config/config_document.h"
#include "game/core/debug_util.h"

namespace config {

void CFConfigManager::InitConfigs() {
    using namespace ConfigConst;
    ConfigReading reading =
        ReadConfig("configs/cooking/commonconfig/cookingfund", "cookingfund", [this](const ConfigDocument& fund) {
            NormalConfig = fund.FirstRow<CFNormalConfig>(C_CookingFundNormalTableName);
            SaleScoreConfigs = fund.Rows<CFSaleScoreConfig>(C_CookingFundSaleScoreTableName);
            TabConfigs = fund.Rows<CFTabConfig>(C_CookingFundTabTableName);
            // By reference, so that the stages land in the stored tab. A tab that names no table
            // is left without stages.
            for (CFTabConfig& tab : TabConfigs)
                if (!tab.RewardConfigName.IsEmpty())
                    tab.RewardsConfigs = fund.Rows<CFStageRewardsConfig>(ToLower(tab.RewardConfigName));
        });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load cookingfund config error!");
}

}  // namespace config
