#include "game/cooking/level/in_level_events.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/level_collection.h"
#include "game/events/continuous_pass_model.h"

namespace cooking {

List<BoostTypeEnum> InLevelEvents::FreeBoosts() const {
    List<BoostTypeEnum> boosts;
    if (Ref<StreakInLevel> streak = WinStreak.IfOpen()) boosts = streak->GetActivedBuffs();
    if (Ref<StreakInLevel> box = MysteryBox.IfOpen())
        for (BoostTypeEnum boost : box->GetActivedBuffs())
            if (!boosts.Contains(boost)) boosts.push_back(boost);
    return boosts;
}

void InLevelEvents::TellStreaks(int mapId, void (StreakInLevel::*operation)()) const {
    if (Ref<StreakInLevel> streak = WinStreak.OpenOrNot()) ((*streak).*operation)();
    if (Ref<StreakInLevel> box = MysteryBox.OpenOrNot(); box && IsOrdinaryMap(mapId)) ((*box).*operation)();
}

bool InLevelEvents::IsOrdinaryMap(int mapId) {
    return !cooking::ActivityBuffModel::Instance().IsActivityRestaurant(mapId) &&
           !events::ContinuousPassModel::Instance().IsActivityMap(mapId);
}

Ref<BuffInLevel> InLevelEvents::BuffOf(const LevelCollection& level) const {
    return Buff && Buff->IsActivedAnyBuff(level) ? Buff : nullptr;
}

Ref<MagicHatInLevel> InLevelEvents::MagicHatInForce() const {
    return Buff && Buff->Kind() == EventBuffKind::MagicHat ? MagicHat.IfOpen() : nullptr;
}

bool InLevelEvents::AreStarsPlayedFor() const {
    return SummerDay.IfOpen() && Buff && Buff->Kind() == EventBuffKind::SpringSummerDay && Buff->HasActivedBuffConfig();
}

void InLevelEvents::ShowBuffNotices(LevelCollection& level, Function<void()> done) const {
    if (cooking::ActivityBuffModel::Instance().IsActivityRestaurant(level.MapId)) {
        Ref<SeasonDayInLevel> day = SpringDay.IfOpen() ? SpringDay.IfOpen() : SummerDay.IfOpen();
        return day ? day->OpenBuffNotice(level, done) : done();
    }
    Ref<MagicHatInLevel> hat = MagicHatInForce();
    if (!hat || !hat->IsHatActived()) return ShowVideoBuffNotice(level, done);
    hat->OpenBuffNotice(level, [this, played = Ref(&level), done] { ShowVideoBuffNotice(*played, done); });
}

void InLevelEvents::ShowVideoBuffNotice(LevelCollection& level, Function<void()> done) const {
    if (Buff && Buff->IsVideoBuffModel()) return Buff->OpenVideoBuffNotice(level, done);
    done();
}

}  // namespace cooking
