// The mystery-box event, in which a run of wins earns one free boost by chance. It is never open yet.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/core/singletons.h"

namespace events {

class MysteryBoxActivityModel : public Singleton<MysteryBoxActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
    // What is free in the next level.
    List<BoostTypeEnum> GetActivedBuffs() const { return {}; }
    bool IsHaveBuff(BoostTypeEnum boost) const { return GetActivedBuffs().Contains(boost); }
};

}  // namespace events
