/*
 * Turns the event's JSON into activity rows and keeps them only once each row has passed the
 * check. After that the rest of the shop can index themes, stages and icons together without
 * comparing sizes again. A failed check throws inside the callback, before the member is assigned.
 */
#include "game/events/decoration_shop/decoration_shop_config_manager.h"

#include "engine/base/record.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"

namespace events::decoration_shop {

RECORD(DecorationShopActivityConfig)

List<Text> DecorationShopActivityConfig::Icons() const { return StringUtils::TryParse(IconList, ','); }

static void CheckThemes(const DecorationShopActivityConfig& row) {
    // Two themes with two stages and the icons "a,b" pass; a third icon makes the counts 3 and 2
    // and throws.
    if (row.StageList.size() != row.ThemeList.size() || row.Icons().size() != row.ThemeList.size())
        throw Error("Each theme needs its stage and its icon");
    // The sizes had to be compared first, because this loop indexes StageList by ThemeList's
    // length.
    for (int index = 0; index < row.ThemeList.size(); ++index)
        if (!DecorationConfigManager::Instance().GetActivityAreaStageConfig(row.ThemeList[index], row.StageList[index]))
            throw Error(Format("Theme {0} has no stage {1}", row.ThemeList[index], row.StageList[index]));
}

bool DecorationShopConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& shop) {
        auto rows = shop.Rows<DecorationShopActivityConfig>(ConfigConst::C_ActivityTableName);
        std::ranges::for_each(rows, CheckThemes);
        acitivityConfigs = std::move(rows);
    });
}

const DecorationShopActivityConfig* DecorationShopConfigManager::GetActivityConfig() const {
    return FirstRowOf(acitivityConfigs);
}

}  // namespace events::decoration_shop
