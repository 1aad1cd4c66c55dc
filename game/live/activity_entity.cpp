/*
 * Turns an entry of the server's list into the state that the model of a live event runs on, and
 * answers from it whether the event is open, how long it lasts and which resources it needs.
 * InitFromServerData fills the fields and leaves with ActivityModel a function that gives the
 * event's tags. IsBetween then joins what being open takes: a sound entry, the server's clock and
 * resources that are there.
 */
#include "game/live/activity_entity.h"

#include "engine/base/strings.h"
#include "game/assets/package/zup_res.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/live/activity_type.h"
#include "game/net/api_manager.h"

namespace live {

constexpr TextView WindowsFolder = "Prefabs/UI/", EventsFolder = "Prefabs/UI/Activities/";

void ActivityEntity::InitFromServerData(const ResActivity& entry) {
    // Cleared first, so that an Error from a broken config leaves the event closed, even if the
    // entry before it was sound.
    initedFromServer = false;
    ActivityId = entry.activityId;
    storageKey = StorageKey();
    if (std::optional<EActivityType> kind = FindValue<EActivityType>(entry.activityType))
        ActivityType = *kind;
    else
        DebugUtil::LogError("InitFromServerData parse activity type error, activityId : {0}, activityType : {1}",
                            entry.activityId, entry.activityType);
    ManualEnd = entry.manualEnd;
    StartTime = entry.startTime;
    EndTime = entry.endTime;
    RewardEndTime = entry.rewardEndTime;
    SubActivityType = entry.activitySubType.IsEmpty() ? Text("") : entry.activitySubType;

    if (!InitConfigs(entry.config)) throw Error("its config is broken, so it stays closed");
    initedFromServer = true;
    // The tags are worked out at each call, so a ManualEnd that comes later counts too. An absent
    // list means not ready; the present but empty one of ResTags means nothing to fetch.
    ActivityModel::Instance().RegisterActivityRes(ActivityId, [this] { return ManualEnd ? List<Text>() : ResTags(); });
}

// --- time ------------------------------------------------------------------------------------------------------------

uint64_t ActivityEntity::ServerTime() { return APIManager::Instance().GetServerTime(); }

// Past the time the unsigned difference wraps; read as int64_t it is negative and becomes 0: 1000
// - 1500 is -500, so 0.
uint64_t ActivityEntity::TimeUntil(uint64_t time) { return std::max<int64_t>(time - ServerTime(), 0); }

int ActivityEntity::Today() { return int(CommonUtils::GetTimeStamp() / DayMs); }

bool ActivityEntity::IsBetween(uint64_t start, uint64_t end) const {
    if (!initedFromServer || ManualEnd) return false;
    uint64_t now = ServerTime();
    // Both ends are excluded: at exactly EndTime the event is neither opened nor in reward.
    return start < now && now < end && ActivityModel::Instance().IsActivityResourcesDownloaded(ActivityId);
}

Text ActivityEntity::GetActivityLeftTimeString() const {
    return CommonUtils::FormatLongToTimeStr(GetActivityLeftTime(), false);
}

Text ActivityEntity::GetActivityRewardLeftTimeString() const {
    return CommonUtils::FormatLongToTimeStr(GetActivityRewardLeftTime(), false);
}

int ActivityEntity::GetDayNum(int64_t timeStamp) const {
    // Counts spans of 24 hours, not calendar days: after a start at 18:00 it stays 0 until 18:00
    // the next day.
    return int(((timeStamp > 0 ? timeStamp : int64_t(ServerTime())) - int64_t(StartTime)) / DayMs);
}

// --- resources -------------------------------------------------------------------------------------------------------

Text ActivityEntity::GetUIPath() const {
    Text folder = GetResFolder();
    return StartsWith(folder, WindowsFolder) ? Text(folder.View().substr(WindowsFolder.size())) : folder;
}

List<Text> ActivityEntity::ResDirs() const {
    Text folder = GetResFolder();
    if (!StartsWith(folder, EventsFolder)) return {};
    TextView below = folder.View().substr(EventsFolder.size());
    TextView first = below.substr(0, below.find('/'));
    return first.empty() ? List<Text>() : List<Text>{first};
}

List<Text> ActivityEntity::ResTags() const {
    List<Text> tags;
    tags.MakePresent();
    for (const Text& dir : ResDirs()) tags.push_back(ZupRes::ActivityTag(dir));
    return tags;
}

bool ActivityEntity::HasDecoRes() const {
    ActivityModel& registry = ActivityModel::Instance();
    if (registry.IsDownloadedActivityDecoRes(ActivityType)) return true;
    // Asking again is harmless: the registry ignores it while a download runs, and starts a new
    // one after a failure.
    registry.DownloadActivityDecoRes(ActivityType);
    return false;
}

bool ActivityEntity::HasMapRes(int localMapId) const {
    ActivityModel& registry = ActivityModel::Instance();
    if (registry.IsDownloadedActivityMapRes(localMapId)) return true;
    registry.DownloadActivityMapRes(localMapId);
    return false;
}

}  // namespace live
