/*
 * Puts a challenge's generated level on show and starts its play. Update joins two sources, the
 * level drawn for the map and the level's own model, into one LevelStartModel, refreshes the
 * targets from it and hands it back for the boosts. StartChallenge needs none of that state: it
 * packs the level and boosts into a parameter and switches to cooking.
 */
#include "game/home/challenge/extra_mode_level_target.h"

#include "game/config/cooking/map_config_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"

namespace home {

// Each name is a node under Targets/Target2. Update sets every one on or off, so no rule stays lit
// from the level shown before.
constexpr std::pair<FailedType, TextView> ChallengeRuleNodes[] = {
    {FailedType::Throw, "Throw"}, {FailedType::Scorch, "Scorch"}, {FailedType::Angry, "Angry"}};

std::shared_ptr<LevelStartModel> ExtraModeLevelTarget::Update(int levelId, int mapId) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    std::optional<CopyConfig> generated =
        map ? ExtraModeManager::Instance().GeneratedLevel(*map, levelId) : std::nullopt;
    const LevelModel* level = ClientMgr::Instance().GetLevelMode(levelId);
    if (!generated || !level) {
        DebugUtil::LogError("levelConfig is null:{0}:{1}", mapId, levelId);
        return nullptr;
    }
    // Overwritten only after both lookups have succeeded, so a failed call leaves the last target
    // as it was.
    row = *generated;
    auto model = std::make_shared<LevelStartModel>(*level, row);
    targets.Refresh(*model);
    // Here there is room for all of its rules.
    for (const auto& [rule, name] : ChallengeRuleNodes)
        root->Find("Targets/Target2")->Find(name)->SetActive(row.LevelFailType.Contains(rule));
    return model;
}

void StartChallenge(int levelId, List<BoostTypeEnum> boosts) {
    TinyGameFsmParam level;
    level.LevelID = levelId;
    level.BoostIds = std::move(boosts);
    // Marks the play as a challenge for the cooking side.
    level.ExtralMode = true;
    GameBIManager::Instance().EnterLevel(levelId, false);
    CookingDataUtils::SwitchToCooking(level);
}

}  // namespace home
