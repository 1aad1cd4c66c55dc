/*
 * Picks the event buff that counts for a level and chains the notices shown before play.
 * ShowBuffNotices either calls `done` itself or passes it to the notice it opens, so whatever
 * waits on `done` hangs on that notice.
 */
#include "game/cooking/screens/in_level_events.h"

#include "game/cooking/level/level_collection.h"

namespace cooking {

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
    if (IsActivityRestaurant(level.MapId)) {
        // If both days are open, spring wins.
        Ref<SeasonDayInLevel> day = SpringDay.IfOpen() ? SpringDay.IfOpen() : SummerDay.IfOpen();
        return day ? day->OpenBuffNotice(level, done) : done();
    }
    Ref<MagicHatInLevel> hat = MagicHatInForce();
    if (!hat || !hat->IsHatActived()) return ShowVideoBuffNotice(level, done);
    // The hat's notice comes first and the video buff's follows from its callback. The capture
    // holds a Ref to the level, but `this` is bare and must outlive the notice.
    hat->OpenBuffNotice(level, [this, played = Ref(&level), done] { ShowVideoBuffNotice(*played, done); });
}

void InLevelEvents::ShowVideoBuffNotice(LevelCollection& level, Function<void()> done) const {
    if (Buff && Buff->IsVideoBuffModel()) return Buff->OpenVideoBuffNotice(level, done);
    done();
}

}  // namespace cooking
