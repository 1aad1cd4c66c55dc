// A run of levels that is opened with keys. It costs as many as the round before it gives.
#pragma once

#include <memory>

#include "game/config/cooking/play_rows.h"
#include "game/progress/models/level_model.h"

namespace progress {

class RoundModel : public Object {
public:
    // Its levels are numbered from `startIdx` on.
    RoundModel(const RoundConfig& config, int startIdx, int allKeysRecord);

    const RoundConfig* const StaticData;
    const NumberRange LevelIds;
    const int AllKeysRecord;  // the keys of all rounds before it in its world
    RoundState ThisRoundState = RoundState::Locked;
    List<LevelModel*> Levels;
    RoundModel* PreRound = nullptr;
    RoundModel* NextRound = nullptr;

    int KeysProduced() const { return StaticData->UnlockFragmentCount; }
    int KeysCost() const { return PreRound ? PreRound->KeysProduced() : 0; }
    // How many of its levels have given their key.
    int GetCollectedKeys() const;

    void Link(RoundModel* preModel, RoundModel* nextModel);
    void RefreshRoundState();
    void UpdateFromStorage();

private:
    void BuildLevels(int startIdx);

    List<std::unique_ptr<LevelModel>> ownLevels;
};

}  // namespace progress
