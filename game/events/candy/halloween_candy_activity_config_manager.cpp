/*
 * Reads the tables of the candy event and answers questions about stages, water and the chances in
 * a level. Rows are converted and checked before the first table is replaced, so an error raised
 * by a bad row leaves the tables as they were. Lookups by level use the converted chances, not the
 * rows they came from.
 */
#include "game/events/candy/halloween_candy_activity_config_manager.h"

#include "engine/base/error.h"
#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace events::candy {

RECORD(HalloweenCandyActivityConfig)
RECORD(HalloweenCandyStageConfig)
RECORD(HalloweenCandyLevelProbabilityConfig)

constexpr int NoLastCandyLevel = -1;

List<int> HalloweenCandyLevelProbabilityConfig::LevelIDRange() const { return ParseStrictInts(LevelRange); }
List<int> HalloweenCandyLevelProbabilityConfig::Expectation() const { return ParseStrictInts(SugarExpectation); }

// Sums in 64 bits, as the total must fit the int of GetWaterLimit(). Two stages of 1500000000 each
// make 3000000000, which raises the error.
static List<HalloweenCandyStageConfig> WithPayableWater(List<HalloweenCandyStageConfig> stages) {
    int64_t water = 0;
    for (const HalloweenCandyStageConfig& stage : stages) water += stage.Water;
    if (water < 0 || water > INT32_MAX) throw Error(Format("The stages of the candy take {0} water", water));
    return stages;
}

static List<ActivityLevelProbabilityConfig> CandyChances(const List<HalloweenCandyLevelProbabilityConfig>& rows) {
    List<ActivityLevelProbabilityConfig> chances;
    for (const auto& row : rows)
        chances.push_back({row.LevelIDRange(), row.Probability, row.Expectation(), row.TimeCoefficient});
    return chances;
}

bool HalloweenCandyActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        auto levels =
            event.Rows<HalloweenCandyLevelProbabilityConfig>(ConfigConst::C_HalloweenCandyLevelProbabilityTableName);
        std::tie(HalloweenCandyActivityConfigs, HalloweenCandyStateConfigs, chances) = std::tuple(
            event.Rows<HalloweenCandyActivityConfig>(ConfigConst::C_ActivityTableName),
            WithPayableWater(event.Rows<HalloweenCandyStageConfig>(ConfigConst::C_HalloweenCandyStageTableName)),
            CandyChances(levels));
        // Moved only now, because CandyChances() above still reads the rows.
        HalloweenCandyLevelProbabilityConfigs = std::move(levels);
        AddEventTexts(event);
    });
}

int HalloweenCandyActivityConfigManager::GetWaterLimit() const {
    int water = 0;
    for (const HalloweenCandyStageConfig& stage : HalloweenCandyStateConfigs) water += stage.Water;
    return water;
}

// The first fitting row wins, so the order of rows matters where ranges overlap. Both ends belong
// to a range: 10 and 20 cover levels 10 to 20, while 21 and -1 cover 21 and all above. Rows with
// fewer than two numbers are passed over.
std::optional<ActivityLevelProbabilityConfig> HalloweenCandyActivityConfigManager::GetActivityLevelProbabilityConfig(
    int levelId) const {
    for (const ActivityLevelProbabilityConfig& chance : chances) {
        const List<int>& range = chance.LevelIDRange;
        if (range.size() < 2 || levelId < range[0]) continue;
        if (levelId <= range[1] || range[1] == NoLastCandyLevel) return chance;
    }
    return std::nullopt;
}

}  // namespace events::candy
