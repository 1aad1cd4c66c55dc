// The merge game's ways to an ad. A placement that it has once named is decided by its own checks alone, and its ads
// leave the counters and pauses of the others as they are.
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/rules/ad_counters.h"
#include "game/ads/rules/ad_reports.h"
#include "game/core/debug_util.h"
#include "game/save/events/merge_records.h"

namespace ads {

// Both the queries and the plays below pass through here first, so the same placement arrives many
// times over. An empty name is ignored.
void AdLogicManager::RegisterKD4AdPlaceID(AD_Type type, const Text& placeId) {
    if (!placeId.IsEmpty()) kd4Placements.Add(placeId, type);
}

void AdLogicManager::RegisterKD4AdFailDelegate(AD_Type type, AdFailedReason reason, FailDelegate check) {
    SetCheck(kd4Fails, type, reason, check);
}

// The name is registered before the question is put, so that even the first question about a
// placement is decided by the merge checks. The second argument makes ShouldShowRV report a
// refusal.
bool AdLogicManager::ShouldShowKD4RV(const Text& pl) {
    RegisterKD4AdPlaceID(AD_Type::RewardVideo, pl);
    return ShouldShowRV(pl, true);
}

bool AdLogicManager::ShouldShowKD4Interstitial(const Text& pl) {
    RegisterKD4AdPlaceID(AD_Type::Interstitial, pl);
    return ShouldShowInterstitial(pl, true);
}

// With no merge record the room and task fields go out empty, and the video is still reported.
// Unlike CountWatchedVideo, it adds nothing to a placement's daily count and doesn't restart the
// interstitial pause.
static void EndMergeVideo(const Text& pl, bool success) {
    DebugUtil::Log(success ? "激励视频播放成功" : "激励视频播放取消");
    if (!success) return ReportVideoCancelled(pl);
    const StorageCookMergeActivity* record = AdLogicManager::MergeRecord();
    Text room = record ? ToText(int(record->Home.CurRoomId)) : Text();
    Text tasksDone = record ? ToText(record->Merge.TaskGroups.CompletedTasks.size()) : Text();
    ReportVideoWatched(pl, {AdLogicManager::GetPlatformUserGroupString(), room, tasksDone});
    AdCounters::AddRewardWatchCount();
}

// No check is made here, so a caller must have asked ShouldShowKD4RV first.
void AdLogicManager::PlayKD4RV(const Text& pl, Completion cb) {
    RegisterKD4AdPlaceID(AD_Type::RewardVideo, pl);
    DebugUtil::Log("尝试展示激励视频 ：{0}", pl);
    int64_t number = 0;
    // The number is raised and kept before the report: if the record holds 4, it becomes 5 and the
    // report ends in "_5". Without a record it stays 0.
    if (StorageCookMergeActivity* record = MergeRecord())
        record->Home.SendBiIndex = number = record->Home.SendBiIndex + 1;
    ReportVideoDisplay(pl, {Format("{0}_{1}", GetPlatformUserGroupString(), number)});
    auto onResult = [pl, cb](bool success) {
        EndMergeVideo(pl, success);
        cb(success);
    };
    AdsManager::Instance().PlayReward(onResult, pl);
}

void AdLogicManager::PlayKD4Interstital(const Text& pl, Completion cb) {
    RegisterKD4AdPlaceID(AD_Type::Interstitial, pl);
    DebugUtil::Log("尝试展示插屏广告 ：{0}", pl);
    ReportInterstitialDisplay(pl, {GetPlatformUserGroupString()});
    // The name and the callback are captured by value, as the ad may close after this method has
    // returned. The caller hears of both outcomes, the report only of an ad that was shown.
    auto onClosed = [pl, cb](bool isShown) {
        if (isShown) ReportInterstitialShown(pl, {GetPlatformUserGroupString()});
        cb(isShown);
    };
    AdsManager::Instance().PlayInterstitial(onClosed, pl);
}

}  // namespace ads
