/*
 * Turns the state of a level, running or ended, into a LevelReport. It only reads, and needs a
 * play whose level exists.
 */
#include "game/cooking/robot/level_report.h"

#include <cmath>

#include "engine/base/record.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"

namespace cooking {

RECORD(LevelReport)

static float ToThousandths(double seconds) { return float(std::round(seconds * 1000) / 1000); }

// The outcome counts only once the play has ended; before that the result is "unfinished",
// whatever IsSuccess says. Both times are rounded to thousandths, so 12.34567 seconds become
// 12.346.
LevelReport ReportOf(const MyTinyGame& play, double realSeconds) {
    const LevelCollection& level = *play.Level();
    const LevelResult& result = level.LevelResult;
    const char* outcome = result.IsSuccess ? "won" : "lost";
    return {.level = level.LevelId,
            .result = play.HasEnded() ? outcome : "unfinished",
            .score = result.CurrentScore,
            .target = result.NeedScore,
            .bestCombo = level.ComboMgr->MaxComboRecord,
            .customersServed = result.ServeCustomerCount,
            .customersLost = level.CustomerMgr->GetLostCustomerCount(),
            .secondsPlayed = ToThousandths(play.SceneTotalElapseTime),
            .realSeconds = ToThousandths(realSeconds)};
}

}  // namespace cooking
