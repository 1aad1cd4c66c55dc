// The robots of the ranking: who they are, and what each hour brings them. Hours and days are those of UTC.
#include "engine/base/calendar.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "game/core/collections/random_choice.h"
#include "game/core/debug_util.h"
#include "game/events/collection_rank/collection_rank_activity_model.h"

namespace events::collection_rank {

// The limit is 30 days and one hour. It bounds the work of one call for each robot.
constexpr int LastHourOfDay = 23, MostHoursAtOnce = 721;

// "3,8"; anything else gives 0.
static int DrawFromRange(const Text& range) {
    List<Text> ends = range.IsEmpty() ? List<Text>() : Split(range, ",");
    if (ends.size() < 2) return 0;
    std::optional<int> least = ParseInt(ends[0]), most = ParseInt(ends[1]);
    return least && most ? SharedRandom().IntUpTo(*least, *most) : 0;
}

static int GainOfHour(const RobotBehaviorConfig& b, int hour) {
    const Text* ranges[] = {&b.Time0,  &b.Time1,  &b.Time2,  &b.Time3,  &b.Time4,  &b.Time5,  &b.Time6,  &b.Time7,
                            &b.Time8,  &b.Time9,  &b.Time10, &b.Time11, &b.Time12, &b.Time13, &b.Time14, &b.Time15,
                            &b.Time16, &b.Time17, &b.Time18, &b.Time19, &b.Time20, &b.Time21, &b.Time22};
    // The array ends with Time22, so hour 23 has to be answered before the lookup.
    return hour == LastHourOfDay ? 0 : DrawFromRange(*ranges[hour]);
}

void CollectionRankActivityModel::CreateRobots(StorageCookCollectionRankActivity& record) const {
    const List<RobotBehaviorConfig>& behaviors = RankingTables().CollectionRankRobotBehaviorConfigs;
    int identities = RankingTables().CollectionRankRobotConfigs.size(), wanted = 0;
    // The record then stays without robots, and the player is alone in his ranking.
    if (identities == 0 || behaviors.empty())
        return DebugUtil::LogError("活动---CollectionRankActivity config is error !");
    // A negative Number counts as none, so it can't take robots away from the other behaviors.
    for (const RobotBehaviorConfig& behavior : behaviors) wanted += std::max(behavior.Number, 0);

    // There can't be more robots than identities: with 20 wanted and 15 identities at most 15 are
    // made, and the last behaviors go short.
    List<int> userIds = CommonUtils::GenerateRandom(std::min(wanted, identities), 1, identities + 1);
    // The place in userIds runs on from behavior to behavior, so none is used twice: with Numbers
    // 2 and 3 the first takes places 0 and 1, the second 2 to 4.
    for (int next = 0; const RobotBehaviorConfig& behavior : behaviors) {
        for (int made = 0; made < behavior.Number && next < userIds.size(); ++made, ++next) {
            auto& robot = record.Robots.Add(ToText(userIds[next]));
            robot.UserId = userIds[next];
            robot.BehaviorId = behavior.Id;
            // Hours count from the start of the event, so a player who joins late still meets
            // robots that have been gaining since then.
            robot.LastAddScoreTimeStamp = StartTime;
            robot.Score = DrawFromRange(behavior.Default);
        }
    }
}

static void CreditHours(StorageCookCollectionRankActivityRobot& robot, const RobotBehaviorConfig& behavior,
                        uint64_t until) {
    // Works in whole hours, and only in those that ended before until. From a stamp of 10:20 up to
    // 13:30 it credits the hours 10, 11 and 12 and leaves the stamp at 13:00.
    uint64_t hourBegins = *robot.LastAddScoreTimeStamp / HourMs * HourMs;
    for (int round = 0; round < MostHoursAtOnce; ++round, hourBegins += HourMs) {
        if (hourBegins + HourMs >= until) return;
        // Moves on with each hour, as a second call would otherwise draw and add the same gain
        // again.
        robot.LastAddScoreTimeStamp = hourBegins + HourMs;
        int hour = int(hourBegins % DayMs / HourMs);
        // With a Max of 50 and 46 gained today, a draw of 8 brings 4. The outer max keeps the
        // score from falling if a new config sets Max below today's gain.
        int gain = std::max(std::min(GainOfHour(behavior, hour), behavior.Max - robot.AddScoreOneDay), 0);
        robot.Score = *robot.Score + gain;
        // The last hour clears the day's gain, so hour 0 starts with the full Max again.
        robot.AddScoreOneDay = hour == LastHourOfDay ? 0 : *robot.AddScoreOneDay + gain;
    }
    // Reached when the limit of rounds is used up; the stamp has been kept, so the next call goes
    // on from there.
    DebugUtil::LogError("活动---活动时间是否真的超过了一个月？ ！！!");
}

void CollectionRankActivityModel::BuildRankList() {
    const List<RobotBehaviorConfig>& behaviors = RankingTables().CollectionRankRobotBehaviorConfigs;
    // BehaviorId is a place from 1, saved with the robot. One that the present table lacks leaves
    // the robot with the score it has. EndTime caps the hours, so nobody gains after the event.
    for (auto& [key, robot] : GetStorageActivityData().Robots)
        if (robot.BehaviorId >= 1 && robot.BehaviorId <= behaviors.size())
            CreditHours(robot, behaviors[robot.BehaviorId - 1], std::min(ServerTime(), EndTime));
}

auto CollectionRankActivityModel::GetRankList() -> List<RankData> {
    // The player must go in first and the sort must be stable, or he could fall behind robots with
    // his score. With 58 against 70, 58 and 40 he is second.
    List<RankData> ranking{{PlayersUserId, GetScore()}};
    for (const auto& [key, robot] : GetStorageActivityData().Robots) ranking.push_back({robot.UserId, robot.Score});
    std::ranges::stable_sort(ranking, std::greater(), &RankData::Score);
    return ranking;
}

int CollectionRankActivityModel::GetMyRank() {
    List<RankData> ranking = GetRankList();
    // The player is in the list at any time, so the search can't miss.
    return 1 + int(std::ranges::find(ranking, PlayersUserId, &RankData::UserId) - ranking.begin());
}

}  // namespace events::collection_rank
