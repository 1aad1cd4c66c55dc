/*
 * Keeps the play counts and start times of ads in the global save, and the player's count of
 * rewarded videos in the common save. The daily reset happens on access: Today empties a record of
 * another day, while Record hands it out as it is. The counting functions write through Record, so
 * the change of day has to be dealt with by a call to Today before them.
 */
#include "game/ads/rules/ad_counters.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/ads/rules/ad_reports.h"
#include "game/ads/rules/ad_rows.h"
#include "game/core/device/device_helper.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace ads::AdCounters {

// The bit marks the milestone as reported in the saved AdCountStageState. Each needs a bit of its
// own, and changing one would misread the saves of players in the middle of a day.
struct WatchMilestone {
    int count, bit;
    const char* name;
};
constexpr WatchMilestone WatchMilestones[] = {{15, 0x1, "RV_DIDREWARD_STAGE_1"},
                                              {20, 0x10, "RV_DIDREWARD_STAGE_2"},
                                              {30, 0x100, "RV_DIDREWARD_STAGE_3"},
                                              {50, 0x1000, "RV_DIDREWARD_STAGE_4"}};

static int DayOfYear() { return Engine::Current().wallClock.Local().DayOfYear(); }

StorageAd& Record() { return GetStorage<StorageGlobal>().Ad; }

bool IsOfToday() { return Record().LastResetDay == DayOfYear(); }

StorageAd& Today() {
    if (!IsOfToday()) resetAdStorage();
    return Record();
}

void resetAdStorage() {
    StorageAd& record = Record();
    // Only the day, counts and times are renewed; the saved user group stays.
    record.LastResetDay = DayOfYear();
    record.GlobalPlayCountIntersitial = 0;
    record.GlobalPlayTimeIntersitial = 0;
    auto clear = [](auto&... maps) { ((maps.empty() ? void() : maps.Clear()), ...); };
    clear(record.IntersitialPlayTimeDic, record.IntersitialPlayCountDic, record.VideoPlayTimeDic,
          record.VideoPlayCountDic);
}

bool HasPauseEnded(uint64_t startMs, int seconds) {
    // The subtraction is unsigned: with now at 1000 and a start of 5000 it wraps to a huge number,
    // which exceeds the pause, so the pause has ended.
    return seconds <= 0 || startMs == 0 || DeviceHelper::CurrentTimeMillis() - startMs >= uint64_t(seconds * SecondMs);
}

void CountVideo(int placeId) {
    StorageAd& record = Record();
    record.VideoPlayTimeDic.Set(placeId, DeviceHelper::CurrentTimeMillis());
    record.VideoPlayCountDic.Set(placeId, record.VideoPlayCountDic.Get(placeId) + 1);
}

static void StartIntersitialPause(int placeId) {
    Record().IntersitialPlayTimeDic.Set(placeId, DeviceHelper::CurrentTimeMillis());
    Record().GlobalPlayTimeIntersitial = DeviceHelper::CurrentTimeMillis();
}

void CountIntersitial(int placeId) {
    StartIntersitialPause(placeId);
    StorageAd& record = Record();
    record.GlobalPlayCountIntersitial = record.GlobalPlayCountIntersitial + 1;
    record.IntersitialPlayCountDic.Set(placeId, record.IntersitialPlayCountDic.Get(placeId) + 1);
}

// Starts the pause as if an ad had been shown, but counts none; the count of the place itself is
// left alone.
void initPlayTimeIntersitial(int placeId) {
    StartIntersitialPause(placeId);
    Record().GlobalPlayCountIntersitial = 0;
}

void ResetIntersitialCDWhenWatchVideo() {
    // Only places with a row in the group's list are paused, each from now on.
    for (const TableIntersitialAdConfig& row : IntersitialAdConfigManager::Instance().AdConfigList)
        StartIntersitialPause(row.placeId);
}

void AddRewardWatchCount() {
    StorageCommon& player = GetStorage<StorageCommon>();
    // Must come before the increment, so that the first video of a new day counts as 1 and the
    // milestones are open again.
    if (player.AdCountResetTime < Utils::TotalSeconds()) {
        player.AdCountResetTime = Utils::GetTomorrowTimestamp();
        player.AdCountStageState = 0;
        player.AdRewardWatchedCount = 0;
    }
    player.AdRewardWatchedCount = player.AdRewardWatchedCount + 1;
    for (const WatchMilestone& milestone : WatchMilestones) {
        // On the 20th video the state is 0x1: stage 1 is skipped by its bit, stage 2 is reported
        // and the state becomes 0x11, and the stages for 30 and 50 are not reached.
        if (player.AdRewardWatchedCount < milestone.count || (player.AdCountStageState & milestone.bit)) continue;
        player.AdCountStageState = player.AdCountStageState | milestone.bit;
        ReportWatchMilestone(milestone.name);
    }
}

}  // namespace ads::AdCounters
