// The win-streak event, in which a run of wins earns free boosts. It is never open yet.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/core/singletons.h"

namespace events {

class WinStreakActivityModel : public Singleton<WinStreakActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
    // What is free in the next level.
    List<BoostTypeEnum> GetActivedBuffs() const { return {}; }
    bool IsHaveBuff(BoostTypeEnum boost) const { return GetActivedBuffs().Contains(boost); }
};

}  // namespace events
