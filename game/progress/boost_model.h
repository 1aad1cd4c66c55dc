// A boost as it is offered for a level. It only knows which one to recommend yet.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/config/cooking/level_rows.h"

namespace progress {

class BoostModel {
public:
    static bool IsRecommend(BoostTypeEnum boost, const CopyConfig& level) {
        if (level.MatchFailedType(FailedType::Scorch)) return boost == BoostTypeEnum::SupperCook;
        if (level.LevelPassType == LevelPassType::Like) return boost == BoostTypeEnum::InstantCook;
        if (level.LevelPassType != LevelPassType::Coin) return false;
        return boost == (level.TimeOut > 0 ? BoostTypeEnum::AutoServe : BoostTypeEnum::DoubleProfit);
    }
};

}  // namespace progress
