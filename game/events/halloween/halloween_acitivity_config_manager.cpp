/*
 * Fills the Halloween tables from the event's JSON and hands out the activity row. Reading and
 * checking come before any table is replaced, so the rest of the event never sees new rows of one
 * table beside old rows of another.
 */
#include "game/events/halloween/halloween_acitivity_config_manager.h"

#include "engine/base/record.h"
#include "game/config/cooking/number_range.h"
#include "game/config/events/event_config.h"

namespace events::halloween {

RECORD(HalloweenAcitivityConfig)
RECORD(HalloweenShopConfig)
RECORD(HalloweenRewardConfig)
RECORD(HalloweenBundleConfig)

bool HalloweenAcitivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        // The parsed range is dropped: this only makes a malformed one fail here, while the old
        // tables still stand, rather than at a win.
        for (const auto& row : event.Rows<HalloweenAcitivityConfig>(ConfigConst::C_ActivityTableName))
            NumberRange::Parse(row.LevelEventCoin);
        // The right side is built in full before the first assignment, so a failure in the last
        // table leaves the others untouched too.
        std::tie(HalloweenAcitivityConfigs, HalloweenShopConfigs, HalloweenRewardConfigs, HalloweenBundleConfigs) =
            std::tuple(event.Rows<HalloweenAcitivityConfig>(ConfigConst::C_ActivityTableName),
                       event.Rows<HalloweenShopConfig>(ConfigConst::C_HalloweenShopTableName),
                       event.Rows<HalloweenRewardConfig>(ConfigConst::C_HalloweenRewardTableName),
                       event.Rows<HalloweenBundleConfig>(ConfigConst::C_HalloweenBundleTableName));
    });
}

const HalloweenAcitivityConfig* HalloweenAcitivityConfigManager::GetActivityConfig() const {
    return FirstRowOf(HalloweenAcitivityConfigs);
}

}  // namespace events::halloween
