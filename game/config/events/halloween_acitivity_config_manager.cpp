/*
 * Keeps the four tables of one live event, replaced together whenever a new config arrives.
 * InitConfigs reads them through ReadEventConfig, and GetActivityConfig hands out the first
 * general row.
 */
#include "game/config/events/halloween_acitivity_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace config {

RECORD(HalloweenAcitivityConfig)
RECORD(HalloweenShopConfig)
RECORD(HalloweenRewardConfig)
RECORD(HalloweenBundleConfig)

void HalloweenAcitivityConfigManager::InitConfigs(TextView configJson) {
    ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        // The right side is read in full before anything is assigned, so an error in the last
        // table leaves the four lists untouched. Both sides must name the tables in the same
        // order.
        std::tie(HalloweenAcitivityConfigs, HalloweenShopConfigs, HalloweenRewardConfigs, HalloweenBundleConfigs) =
            std::tuple(event.Rows<HalloweenAcitivityConfig>(ConfigConst::C_ActivityTableName),
                       event.Rows<HalloweenShopConfig>(ConfigConst::C_HalloweenShopTableName),
                       event.Rows<HalloweenRewardConfig>(ConfigConst::C_HalloweenRewardTableName),
                       event.Rows<HalloweenBundleConfig>(ConfigConst::C_HalloweenBundleTableName));
    });
}

const HalloweenAcitivityConfig* HalloweenAcitivityConfigManager::GetActivityConfig() const {
    // Null until a config with a general row has been read.
    return FirstRowOf(HalloweenAcitivityConfigs);
}

}  // namespace config
