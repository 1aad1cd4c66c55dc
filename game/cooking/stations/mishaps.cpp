/*
 * Passes mishaps on to the level's result and to the tutorial. A drop is dispatched as an event in
 * any level, and only then tested against what the level forbids.
 */
#include "game/cooking/stations/mishaps.h"

#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/framework/my_main.h"

namespace cooking {

void FailLevelIfForbidden(LevelCollection& level, FailedType mishap, GuideGameEvent details) {
    if (!level.CopyConfig.MatchFailedType(mishap) && !level.CopyConfig.MatchFailedType(FailedType::All)) return;
    // Records the actual mishap even if the level forbids All. The details are a copy, so the
    // changes below leave the caller's event as it was.
    level.LevelResult.TriggeredFailedType = mishap;
    details.GuideEventType = GameGuideEventTypeEnum::LevelFailed;
    details.ParamId = static_cast<int>(mishap);
    MyMain::myGame().GameGuideMgr->OnGameEvent(details);
}

void ReportDrop(LevelCollection& level, int foodId, int areaId) {
    GuideGameEvent drop(GameGuideEventTypeEnum::DropFood, foodId);
    drop.DropFoodId = foodId;
    drop.DropAreaId = areaId;
    EventDispatcher::Instance().DispatchEvent(drop);
    FailLevelIfForbidden(level, FailedType::Throw, drop);
}

}  // namespace cooking
