/*
 * Turns saved results into what one entry of the level list shows: which sub-level is presented,
 * its state, and its key. The state of the round gives the basis, which reopened levels and
 * challenges then override. Present sets the three values together, and LevelId follows the
 * sub-level chosen there.
 */
#include "game/progress/models/level_model.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/progress/client_mgr.h"
#include "game/progress/extra_mode_manager.h"

namespace progress {

using CommonUtils::IsPassedLevel;

LevelModel::LevelModel(List<const CopyConfig*> subLevels, int idx, int startId, RoundState roundState)
    : SubLevels(std::move(subLevels)), FirstLevelIdInThisRound(startId), FirstLevelId(SubLevels[0]->LevelId), Idx(idx) {
    UpdateFromStorage(roundState);
    auto withKey = std::ranges::find_if(SubLevels, [](const CopyConfig* row) { return row->UnlockFragment >= 1; });
    IsKeyLevel = withKey != SubLevels.end();
    if (IsKeyLevel) KeyLevelId = (*withKey)->LevelId;
}

bool LevelModel::IsTargetLevelModel(int targetLevelId) const {
    return std::ranges::any_of(SubLevels, [&](const CopyConfig* row) { return row->LevelId == targetLevelId; });
}

List<const CopyConfig*> LevelModel::SubLevelsLeftToKey() const {
    List<const CopyConfig*> left;
    if (CommonUtils::HasLevelResult(KeyLevelId)) return left;
    for (const CopyConfig* subLevel : SubLevels) {
        // With the key on the second of three and a result for the first, just the second is
        // returned. If no sub-level has a key, the loop runs to the end.
        if (!CommonUtils::HasLevelResult(subLevel->LevelId)) left.push_back(subLevel);
        if (subLevel->LevelId == KeyLevelId) break;
    }
    return left;
}

static const RoundModel* RoundInCurrentWorld(const LevelModel& level) {
    // Idx is a place within a world, so the answer fits just levels of the current one.
    return ClientMgr::Instance().WorldModel()->GetRoundModelByLevelIdx(level.Idx);
}

int LevelModel::KeysCost() const {
    const RoundModel* round = RoundInCurrentWorld(*this);
    return round ? round->KeysCost() : 0;
}

int LevelModel::AllKeysRecord() const {
    const RoundModel* round = RoundInCurrentWorld(*this);
    return round ? round->AllKeysRecord : 0;
}

// Needs a model with rows; the entry that leads to the next world has none.
void LevelModel::UpdateFromStorage(RoundState roundState) {
    if (roundState == RoundState::Unlock)
        UpdateInOpenRound();
    else if (roundState == RoundState::NextUnlock && FirstLevelId == FirstLevelIdInThisRound)
        Present(0, LevelState::KeyBox, KeyState::Hide);
    else
        Present(0, LevelState::Hide, KeyState::Hide);

    // Must follow the choice above, because LevelId reads the sub-level that was just presented.
    if (CommonUtils::IsReunlockLevel(LevelId())) {
        LevelState = LevelState::Reunlock;
        KeyState = KeyState::Get;
    }
    // Comes last, so that a challenge stays out of the list whatever was found before.
    if (ExtraModeManager::Instance().IsExtraModeLevel(MapId(), FirstLevelId))
        Present(0, LevelState::Hide, KeyState::Get);
}

// Restaurants grow: a save may have passed what now comes after new levels, and goes on with those as well.
static bool IsNextInItsRound(const LevelModel& level) {
    // The first level of a round needs no predecessor, so the round before isn't asked about.
    return level.FirstLevelId == level.FirstLevelIdInThisRound ||
           IsPassedLevel(CommonUtils::GetLastLevel(level.FirstLevelId));
}

void LevelModel::UpdateInOpenRound() {
    if (!IsPassedLevel(FirstLevelId)) {
        // A result alone isn't a pass, but it keeps the level playable even if new levels now
        // precede it.
        if (CommonUtils::HasLevelResult(FirstLevelId) || IsNextInItsRound(*this) ||
            FirstLevelId == ClientMgr::Instance().MainCurrentLevelId)
            return Present(0, LevelState::Normal, KeyState::Normal);
        return Present(0, LevelState::Locked, KeyState::Hide);
    }
    // The type is qualified because the member KeyState hides its name.
    progress::KeyState key = SubLevels[0]->UnlockFragment > 0 ? KeyState::Get : KeyState::Normal;
    // There are no stars to count with a single sub-level: the state stays what it was, which is
    // Hide in a new model.
    if (SubLevels.size() == 1) return Present(0, LevelState, key);
    if (!IsPassedLevel(SubLevels[1]->LevelId)) return Present(1, LevelState::Star1, key);
    // The key turns to Get once the sub-level that gives it is passed. With the key on the second,
    // one star still shows Normal and two stars show Get.
    if (SubLevels[1]->UnlockFragment > 0) key = KeyState::Get;
    // From here on three sub-levels are required.
    if (!IsPassedLevel(SubLevels[2]->LevelId)) return Present(2, LevelState::Star2, key);
    Present(2, LevelState::Star3, KeyState::Get);
}

void LevelModel::Present(int subLevel, progress::LevelState state, progress::KeyState key) {
    StaticData = SubLevels[subLevel];
    LevelState = state;
    KeyState = key;
}

}  // namespace progress
