/*
 * Works out which live events have a say in a level, going by the map, the activity that the level
 * is played for and the kind of buff in force. IfOpen is asked where an event that has ended
 * should have no effect, OpenOrNot where a play under way is to be seen through. The buff notices
 * form a chain of callbacks that ends in the caller's own.
 */
#include "game/cooking/level/in_level_events.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/level_collection.h"
#include "game/live/activity_type.h"

namespace cooking {

List<BoostTypeEnum> InLevelEvents::FreeBoosts() const {
    List<BoostTypeEnum> boosts;
    if (Ref<StreakInLevel> streak = WinStreak.IfOpen()) boosts = streak->GetActivedBuffs();
    // A boost that the win streak already gives isn't added again: 1 and 2 from the streak with 2
    // and 3 from the box give 1, 2, 3.
    if (Ref<StreakInLevel> box = MysteryBox.IfOpen())
        for (BoostTypeEnum boost : box->GetActivedBuffs())
            if (!boosts.Contains(boost)) boosts.push_back(boost);
    return boosts;
}

void InLevelEvents::TellStreaks(int mapId, void (StreakInLevel::*operation)()) const {
    // Asked open or not, so that a count taken out of the save can still be put back after the
    // event has closed.
    if (Ref<StreakInLevel> streak = WinStreak.OpenOrNot();
        streak && !ActivityBuffModel::Instance().IsActivityRestaurant(mapId))
        ((*streak).*operation)();
    if (Ref<StreakInLevel> box = MysteryBox.OpenOrNot(); box && IsOrdinaryMap(mapId)) ((*box).*operation)();
}

bool InLevelEvents::IsOrdinaryMap(int mapId) {
    return !ActivityBuffModel::Instance().IsActivityRestaurant(mapId) && !Instance().ContinuousPassOf(mapId);
}

Ref<ContinuousPassInLevel> InLevelEvents::ContinuousPassOf(int mapId) const {
    Ref<ContinuousPassInLevel> pass = ContinuousPass.OpenOrNot();
    return pass && pass->IsActivityMap(mapId) ? pass : nullptr;
}

Ref<CollectionRankInLevel> InLevelEvents::RankingOf(const LevelCollection& level) const {
    return level.ActivityType == EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK ? CollectionRank.OpenOrNot() : nullptr;
}

Ref<NoDieChallengeInLevel> InLevelEvents::ChallengeOf(const LevelCollection& level) const {
    return level.ActivityType == EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE ? NoDieChallenge.OpenOrNot() : nullptr;
}

Ref<MagicHatInLevel> InLevelEvents::MagicHatInForce() const {
    return ActivityBuffModel::Instance().Kind() == EventBuffKind::MagicHat ? MagicHat.IfOpen() : nullptr;
}

bool InLevelEvents::AreStarsPlayedFor() const {
    // The buff's kind alone isn't enough: with only the spring day open this is false.
    return ActivityBuffModel::Instance().Kind() == EventBuffKind::SpringSummerDay && SummerDay.IfOpen();
}

Ref<SeasonDayInLevel> InLevelEvents::SeasonDay() const {
    if (Ref<SeasonDayInLevel> spring = SpringDay.IfOpen()) return spring;
    return SummerDay.IfOpen();
}

Ref<SeasonDayInLevel> InLevelEvents::SeasonDayOf(int mapId) const {
    return ActivityBuffModel::Instance().IsActivityRestaurant(mapId) ? SeasonDay() : nullptr;
}

void InLevelEvents::ShowBuffNotices(LevelCollection& level, Function<void()> done) const {
    if (ActivityBuffModel::Instance().IsActivityRestaurant(level.MapId)) {
        Ref<SeasonDayInLevel> day = SeasonDay();
        return day ? day->OpenBuffNotice(level, done) : done();
    }
    Ref<MagicHatInLevel> hat = MagicHatInForce();
    if (!hat || !hat->IsHatActived()) return ShowVideoBuffNotice(level, done);
    // The level goes along as a Ref because the callback may run after this call has ended. The
    // video notice waits until the hat's window is closed.
    hat->OpenBuffNotice(level, [this, played = Ref(&level), done] { ShowVideoBuffNotice(*played, done); });
}

void InLevelEvents::ShowVideoBuffNotice(LevelCollection& level, Function<void()> done) const {
    Ref<BuffInLevel> buff = ActivityBuffModel::Instance().Buff;
    // Without a buff, or with one that has no video, the chain ends here and the caller goes on at
    // once.
    if (buff && buff->IsVideoBuffModel()) return buff->OpenVideoBuffNotice(level, done);
    done();
}

}  // namespace cooking
