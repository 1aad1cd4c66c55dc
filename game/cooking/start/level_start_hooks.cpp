/*
 * Asks the live events what they change about a level that is about to start: extra boosts, the
 * activity it is played for, and whether a boost is free. The functions read InLevelEvents anew at
 * each call and treat an event that is not open as absent.
 */
#include "game/cooking/start/level_start_hooks.h"

#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/in_level_events.h"
#include "game/live/activity_type.h"

namespace cooking {

List<BoostTypeEnum> WithEventBoosts(List<BoostTypeEnum> chosen) {
    const InLevelEvents& events = InLevelEvents::Instance();
    Ref<StreakInLevel> streaks[] = {events.WinStreak.IfOpen(), events.MysteryBox.IfOpen()};
    for (Ref<StreakInLevel> streak : streaks)
        if (streak)
            for (BoostTypeEnum boost : streak->GetActivedBuffs()) chosen.push_back(boost);
    return chosen;
}

void PlayForCollectionRank(TinyGameFsmParam& level) {
    const InLevelEvents& events = InLevelEvents::Instance();
    if (!events.CollectionRank.IfOpen() || !events.IsOrdinaryMap(CommonUtils::GetMapIdByLevelId(level.LevelID))) return;
    level.ActivityType = EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK;
    level.ActivityLevelId = level.LevelID;
}

bool IsBoostFreeByEvent(BoostTypeEnum boost, int mapId) {
    if (mapId < 0) return false;  // a level with an event's own timeline, which pays for all its boosts
    const InLevelEvents& events = InLevelEvents::Instance();
    if (Ref<StreakInLevel> streak = events.WinStreak.IfOpen(); streak && streak->IsHaveBuff(boost)) return true;
    Ref<StreakInLevel> box = events.MysteryBox.IfOpen();
    // The mystery box gives nothing free where ContinuousPassOf finds a pass for the restaurant;
    // the win streak, asked first, has no such exception.
    return box && box->IsHaveBuff(boost) && !events.ContinuousPassOf(mapId);
}

}  // namespace cooking
