/*
 * Turns the device's quality level into choices for the town: an index, a yes or no, and a number
 * picked from a list in the global config.
 */
#include "game/deco/figures/town_quality.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/global_config_manager.h"
#include "game/ui/quality_mgr.h"

namespace deco {

int TownQuality() {
    int level = int(QualityMgr::Instance().Level);
    // A level outside the known range counts as 0, so the result can serve as an index.
    return level >= 0 && level <= int(QualityMgr::QualityLevel::VeryHigh) ? level : 0;
}

bool IsTownLively() { return QualityMgr::Instance().Level >= QualityMgr::QualityLevel::Medium; }

int SettingForQuality(TextView key) {
    List<Text> numbers = Split(GlobalConfigManager::Instance().GetGlobalStringConfig(key), ",");
    // At level 2, "20,15,10,8,6" gives 10, while "20,15" has no third number and raises the Error.
    std::optional<int> number = TownQuality() < numbers.size() ? ParseInt(numbers[TownQuality()]) : std::nullopt;
    if (!number) throw Error(Format("The setting {0} has no number for the quality {1}", key, TownQuality()));
    return *number;
}

}  // namespace deco
