// One of the four boosts that are taken into a level, as it is offered for it.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/config/cooking/play_rows.h"
#include "game/core/hook.h"

namespace progress {

class LevelStartModel;

// UnlimitedWithoutTime: an event gives it for this level. Unlimited: it is free for a while.
enum class BoostState { Locked, Enough, NeedBuy, UnlimitedWithoutTime, Unlimited };

inline Hook<bool(BoostTypeEnum boost, int mapId)> IsBoostGivenByEvent;

class BoostModel {
public:
    BoostModel(const BoostConfig& config, int mapId);
    void Refresh();

    const BoostConfig* StaticData;
    BoostTypeEnum TheBoostType;
    BoostState TheBoostState = BoostState::Locked;
    int Count = 0;  // owned

    bool IsFree() const {
        return TheBoostState == BoostState::Unlimited || TheBoostState == BoostState::UnlimitedWithoutTime;
    }

    static int GetBoostCount(int id);
    static int GetBoostFromIAPCount(int id) { return BoostConfig::GetBoostFromIAPCount(id); }
    // At most one of the four is, for any level.
    static bool IsRecommend(BoostTypeEnum boost, const LevelStartModel& level);

private:
    BoostState StateNow() const;

    int mapId;
};

}  // namespace progress
