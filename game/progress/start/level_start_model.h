// What a screen shows of a level that is about to be played: its target, its rules, and the boosts for it.
#pragma once

#include "game/progress/models/level_model.h"
#include "game/progress/start/boost_model.h"

namespace progress {

enum class GlobalLimitType { PeopleNum, TimeOut };

class LevelStartModel {
public:
    static constexpr BoostTypeEnum BoostTypes[] = {BoostTypeEnum::SupperCook, BoostTypeEnum::DoubleProfit,
                                                   BoostTypeEnum::InstantCook, BoostTypeEnum::AutoServe};

    explicit LevelStartModel(const LevelModel& model) : LevelStartModel(model, *model.StaticData) {}
    // Of the row that is being played, which must outlive it.
    LevelStartModel(const LevelModel& model, const CopyConfig& row);
    // After the player's boosts have changed.
    void Refresh();
    // A level without rules matches Non.
    bool MatchFailedType(FailedType failedType) const { return Row->MatchFailedType(failedType); }
    // "Level 5-3", in the player's language.
    Text Title() const;

    Ref<LevelModel> TheLevelModel;
    const CopyConfig* Row;
    int LevelIdx, SubLevelIdx;
    LevelPassType ThePassType;
    int LevelPassValue;
    List<FailedType> TheFailedType;
    GlobalLimitType TheGlobalLimitType;
    List<BoostModel> Boosts;  // as BoostTypes
};

// So many keys of so many, to be shown.
struct KeyBoxModel {
    KeyBoxModel(int current, int total) : CurrentKeyCount(current), TargetKeyCount(total) {}
    int CurrentKeyCount, TargetKeyCount;
    bool justForDisplay = true;
    Ref<LevelModel> TheLevelModel;
};

}  // namespace progress
