/*
 * Reads the box's config and finds the rows in force. InitConfigs() replaces both lists together,
 * and the getters then go from the first box row, through its RandomConfigId, to the draw with
 * that Id.
 */
#include "game/events/mystery_box/mystery_box_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace events::mystery_box {

RECORD(MysteryBoxConfig)
RECORD(MysteryBoxRandomConfig)

bool MysteryBoxConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, "活动---MysteryBoxConfig activity config error!",
                           [this](const ConfigDocument& box) {
                               auto rows = box.Rows<MysteryBoxConfig>(ConfigConst::C_ActivityTableName);
                               auto draws = box.Rows<MysteryBoxRandomConfig>("randomconfig");
                               // Types and weights are paired by position, and Candidates() runs
                               // through both with one index, so the lengths must match.
                               for (const MysteryBoxRandomConfig& draw : draws)
                                   if (draw.ItemType.size() != draw.ItemWeight.size())
                                       throw Error("each boost of the box needs a weight");
                               // The lists are replaced after everything has been read and
                               // checked; an error thrown above leaves both as they were.
                               std::tie(MysteryBoxConfigs, MysteryBoxRandomConfigs) = std::tie(rows, draws);
                               AddEventTexts(box);
                           });
}

const MysteryBoxConfig* MysteryBoxConfigManager::GetMysteryBoxConfig() const { return FirstRowOf(MysteryBoxConfigs); }

const MysteryBoxRandomConfig* MysteryBoxConfigManager::GetMysteryBoxRandomConfig() const {
    const MysteryBoxConfig* row = GetMysteryBoxConfig();
    // Null when there is no box row, or no draw with its id; Candidates() takes that as an empty
    // list.
    return row ? FirstRowOf(MysteryBoxRandomConfigs, &MysteryBoxRandomConfig::Id, row->RandomConfigId) : nullptr;
}

}  // namespace events::mystery_box
