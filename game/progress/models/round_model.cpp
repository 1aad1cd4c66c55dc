/*
 * Builds one round from its config row: finds out how far the round is open, then groups the
 * matching copy rows into levels that it owns. The state comes from comparing the round's id with
 * the highest round that ClientMgr reports. It is handed to the levels when they are built and
 * again by UpdateFromStorage.
 */
#include "game/progress/models/round_model.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"

namespace progress {

RoundModel::RoundModel(const RoundConfig& config, int startIdx, int allKeysRecord)
    : StaticData(&config), LevelIds(config.Levels()), AllKeysRecord(allKeysRecord) {
    // Comes before BuildLevels, which passes ThisRoundState on to the new levels.
    RefreshRoundState();
    BuildLevels(startIdx);
}

void RoundModel::BuildLevels(int startIdx) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(StaticData->MapId);
    if (!map) return;
    bool isChallenge = StaticData->IsExtraMode();
    List<const CopyConfig*> rows = RowsWhere(isChallenge ? map->ExtralCopyConfigs() : map->CopyConfigs(),
                                             [&](const CopyConfig& row) { return LevelIds.Contains(row.LevelId); });
    // A challenge or an event restaurant has one row to a level, the others SubLevelCount rows in
    // succession. The division below drops an incomplete group at the end.
    int rowsInLevel = isChallenge || CookingDataUtils::IsActivityRestaurant(StaticData->MapId) ? 1 : SubLevelCount;
    for (int i = 0; i < rows.size() / rowsInLevel; ++i) {
        auto first = rows.begin() + i * rowsInLevel;
        ownLevels.push_back(std::make_unique<LevelModel>(List<const CopyConfig*>(first, first + rowsInLevel),
                                                         startIdx + i, LevelIds.start, ThisRoundState));
        Levels.push_back(ownLevels.back().get());
    }
}

// The neighbours are borrowed, not owned. Until this is called PreRound is null and KeysCost gives
// 0.
void RoundModel::Link(RoundModel* preModel, RoundModel* nextModel) {
    PreRound = preModel;
    NextRound = nextModel;
}

static const RoundConfig* FirstMainRoundOfMap(int mapId) {
    for (const RoundConfig& round : GameConfigManager::Instance().RoundConfigs)
        if (round.MapId == mapId && round.IsMain()) return &round;
    return nullptr;
}

void RoundModel::RefreshRoundState() {
    const RoundConfig* highest =
        GameConfigManager::Instance().GetRoundConfigById(ClientMgr::Instance().MainMaxRoundId());
    // Without a row for that id the state stays as it was, which is Locked for a new round.
    if (!highest) return;
    int id = StaticData->Id;
    if (highest->IsMain()) {
        // If the highest round is 12 and its NextRoundId is 13, round 12 and those below are
        // Unlock, 13 is NextUnlock and 14 is Locked.
        ThisRoundState = id <= highest->Id            ? RoundState::Unlock
                         : id == highest->NextRoundId ? RoundState::NextUnlock
                                                      : RoundState::Locked;
        return;
    }
    // Older saves may name a round of a challenge or an event.
    const RoundConfig* main = FirstMainRoundOfMap(highest->MapId);
    ThisRoundState = main && main->NextRoundId == id ? RoundState::NextUnlock : RoundState::Unlock;
}

void RoundModel::UpdateFromStorage() {
    // The levels get the state as an argument, so it has to be fresh before the loop.
    RefreshRoundState();
    for (LevelModel* level : Levels) level->UpdateFromStorage(ThisRoundState);
}

int RoundModel::GetCollectedKeys() const {
    return int(std::ranges::count_if(
        Levels, [](const LevelModel* level) { return CommonUtils::HasLevelResult(level->KeyLevelId); }));
}

}  // namespace progress
