/*
 * Copies the rules of one sub-level out of its config row and builds a boost model for each boost
 * type that has a config row; Refresh renews the boosts alone.
 */
#include "game/progress/start/level_start_model.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"

namespace progress {

LevelStartModel::LevelStartModel(const LevelModel& model, const CopyConfig& row)
    : TheLevelModel(&model),
      Row(&row),
      LevelIdx(model.Idx),
      SubLevelIdx(CommonUtils::GetSubLevelFromLevelId(Row->LevelId)),
      ThePassType(Row->LevelPassType),
      LevelPassValue(Row->LevelPassValue),
      TheFailedType(Row->LevelFailType),
      TheGlobalLimitType(Row->TimeOut > 0 ? GlobalLimitType::TimeOut : GlobalLimitType::PeopleNum) {
    // A type without a config row is skipped, so the list keeps the order of BoostTypes but can be
    // shorter. Inside the condition, row is the boost's and hides the parameter, while Row is
    // still the level's.
    for (BoostTypeEnum type : BoostTypes)
        if (const BoostConfig* row = FindRow(GameConfigManager::Instance().BoostConfigs, &BoostConfig::Id, int(type)))
            Boosts.emplace_back(*row, Row->RestaurantId());
}

void LevelStartModel::Refresh() {
    for (BoostModel& boost : Boosts) boost.Refresh();
}

Text LevelStartModel::Title() const {
    Text word = LocalizationManager::Instance().GetLocalizedString("&key.UI_levelstart_level_empty");
    // Level 5 with sub-level 3 gives the word followed by 5-3. The format puts no space after the
    // word, so a gap has to come from the translated text.
    return Format("{0}{1}-{2}", word, LevelIdx, SubLevelIdx);
}

}  // namespace progress
