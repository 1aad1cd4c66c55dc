/*
 * Keeps the list of live events in step with the server and knows which of their resources have
 * been fetched. An answer passes through ParseActivityServerData to TakeEntry, which gives each
 * new or changed entry to the model of its kind; only then are resources checked and pulled.
 * CheckOpenType is separate from that path and judges the player by the save. Restaurants and
 * decorations have a state of their own for each id or kind, which begins as Failure, meaning "may
 * be fetched", and is moved on by Download.
 */
#include "game/live/activity_model.h"

#include "engine/base/log.h"
#include "game/assets/background_task_manager.h"
#include "game/assets/text_conversions.h"
#include "game/assets/version_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/events/activity_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/my_main.h"
#include "game/live/activity_entity.h"
#include "game/live/activity_type.h"
#include "game/live/ended_events.h"
#include "game/live/live_hooks.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace live {

// --- the list --------------------------------------------------------------------------------------------------------

void ActivityModel::RequestActivityInfosFromServer() {
    // Both must hold. ForgetList clears initedData and leaves the time as it is, which is enough
    // to make the next call ask the server again.
    if (initedData && CommonUtils::IsLocalConfigValid(activityDataFetchedTime))
        return DebugUtil::Log("The list of events is fresh, so the server is not asked");
    CGetResActivities request;
    request.platform = Platform::Google;
    request.version = CommonUtils::GetVersionCode();
    APIManager::Instance().Send<CGetResActivities, SGetResActivities>(
        request,
        [this](const SGetResActivities& answer) {
            ParseActivityServerData(answer);
            // Noted only once an answer has been parsed. After an error the old time stays, so a
            // failed request does not pass for a fresh list.
            activityDataFetchedTime = ToText(Utils::TotalSeconds());
        },
        [](ErrorCode code, const Text& text, const Maybe<SGetResActivities>&) {
            DebugUtil::Log("The list of events did not come: {0} {1}", NameOf(code), text);
        });
}

void ActivityModel::ForgetList() {
    initedData = false;
    activityCheckDatas.clear();
}

void ActivityModel::ParseActivityServerData(const SGetResActivities& data) {
    initedData = true;
    // The entries come first: they register the tags and file lists that the check and the pull
    // below go through.
    for (const ResActivity& entry : data.activities) TakeEntry(entry);
    NoteEndedEvents(data.activities);
    CheckActivityResState();
    Pull(ActivityResType::Activity);
    LiveHooks::TryPullBundleRes();
    if (MyMain::HasGame() && MyMain::myGame().BackgroundTaskMgr) MyMain::myGame().BackgroundTaskMgr->StartDownload();
}

void ActivityModel::TakeEntry(const ResActivity& entry) {
    std::optional<EActivityType> kind = FindValue<EActivityType>(entry.activityType);
    if (!kind)
        return DebugUtil::Log("Parse activity type from server error, activity id : {0}, activity type : {1}",
                              entry.activityId, entry.activityType);
    ActivityCheckData now{entry.activityId, entry.startTime, entry.endTime, entry.rewardEndTime, entry.manualEnd};
    // Compared are the id, the three times and manualEnd, as put together above. A config or a
    // resource path that changes alone does not reach the model.
    if (const ActivityCheckData* known = activityCheckDatas.Find(*kind); known && *known == now)
        return DebugUtil::Log("The event {0} has not changed", entry.activityId);

    // One that fails leaves the others their turn, and gets another with the next list.
    auto model = Kinds.Get(*kind).model;
    // A kind without a model is remembered as well, so its entry is not taken up again until it
    // changes. After a failure the record is erased, or the same entry would count as unchanged
    // next time.
    if (!model || Guarded(entry.activityId, [&] { model().InitFromServerData(entry); }))
        activityCheckDatas[*kind] = now;
    else
        activityCheckDatas.erase(*kind);
    // An event ended by hand hands over no files, so this entry adds nothing to pull.
    Track(entry.activityId, entry.manualEnd ? nullptr : &entry.resourcePath);
    EventDispatcher::Instance().DispatchEvent(ActivityUpdateEvent());
}

// --- conditions ------------------------------------------------------------------------------------------------------

enum class OpenCondition { LevelFrom = 1, Payer, InstalledAtLeast, InstalledAtMost, LevelBelow, NoStarterPack };

static uint64_t SecondsSinceInstall() {
    return (uint64_t(CommonUtils::GetTimeStamp()) - GetStorage<StorageCommon>().InstalledAt) / SecondMs;
}

static bool IsConditionMet(OpenCondition condition, int parameter) {
    switch (condition) {
        case OpenCondition::LevelFrom:
            return GetStorage<StorageCook>().MaxLevel >= parameter;
        case OpenCondition::Payer:
            // Compares with the parameter that would shut the player out: 2 for one who has paid,
            // 1 for one who has not. A payer passes with 1 (1 != 2) and fails with 2; any other
            // number lets everybody pass.
            return parameter != (GetStorage<StorageCommon>().RevenueUSDCents != 0 ? 2 : 1);
        case OpenCondition::InstalledAtLeast:
            return SecondsSinceInstall() >= uint64_t(parameter);
        case OpenCondition::InstalledAtMost:
            return SecondsSinceInstall() <= uint64_t(parameter);
        case OpenCondition::LevelBelow:
            return GetStorage<StorageCook>().MaxLevel < parameter;
        case OpenCondition::NoStarterPack:
            return !LiveHooks::CanOpenStarterPack();
    }
    // Reached by numbers outside the enum, such as 7: an unknown condition counts as met.
    return true;
}

// All are asked, also after one has failed: the starter pack may begin by being asked.
bool ActivityModel::CheckOpenType(const List<int>& openType, const List<int>& openTypeParam, TextView logStr) {
    bool areMet = true;
    for (int i = 0; i < openType.size(); ++i) {
        auto condition = OpenCondition(openType[i]);
        bool hasParameter = i < openTypeParam.size();
        // Conditions 1 to 5 need a parameter at the same index, and without it they fail.
        // NoStarterPack needs none, so types {1, 6} with parameters {20} ask for level 20 and for
        // no starter pack on offer.
        if (!hasParameter && condition >= OpenCondition::LevelFrom && condition <= OpenCondition::LevelBelow) {
            LogOnce(LogLevel::Error, Format("{0}: the condition {1} has no parameter", logStr, openType[i]));
            areMet = false;
        } else {
            areMet &= IsConditionMet(condition, hasParameter ? openTypeParam[i] : 0);
        }
    }
    return areMet;
}

bool ActivityModel::CheckOpenType(const Text& openType, const Text& openTypeParam, TextView logStr) {
    if (openType.IsEmpty() || openTypeParam.IsEmpty()) return true;
    // The two lists are matched by position: "1,3" with "20,3600" asks for level 20 and an hour
    // since the installation.
    return CheckOpenType(StringUtils::StringToIntList(openType), StringUtils::StringToIntList(openTypeParam), logStr);
}

// --- resources -------------------------------------------------------------------------------------------------------

void ActivityModel::RegisterActivityRes(const Text& activityId, Function<List<Text>()> tags) {
    if (!activityId.IsEmpty()) zupActivityTags[activityId] = std::move(tags);
}

List<Text> ActivityModel::ZupTagsOf(const Text& id) const { return zupActivityTags.Get(id)(); }

bool ActivityModel::IsDownloadedActivityMapRes(int localMapId) {
    // When nothing has to be fetched, Success is noted without a download. This is looked up only
    // while the id has no state; after a failed download only another download can lead to
    // Success.
    if (!mapResDownloadStateDict.contains(localMapId) && LiveHooks::GetMapResNeedToDownload(localMapId).empty())
        mapResDownloadStateDict[localMapId] = DownloadState::Success;
    return mapResDownloadStateDict.Get(localMapId, DownloadState::Failure) == DownloadState::Success;
}

bool ActivityModel::IsDownloadedActivityDecoRes(EActivityType activityType) {
    if (!decoResDownloadStateDict.contains(activityType) &&
        LiveHooks::GetActivityDecoResNeedToDownload(activityType).empty())
        decoResDownloadStateDict[activityType] = DownloadState::Success;
    return decoResDownloadStateDict.Get(activityType, DownloadState::Failure) == DownloadState::Success;
}

List<SharedDownload> ActivityModel::DownloadActivityMapRes(int localMapId, Function<void(bool)> onFinished) {
    // An id without a state counts as Failure, so the first request gets through. While
    // Downloading or after Success, onFinished is dropped uncalled.
    if (mapResDownloadStateDict.Get(localMapId, DownloadState::Failure) != DownloadState::Failure) return {};
    return Download(mapResDownloadStateDict[localMapId], LiveHooks::GetMapResNeedToDownload(localMapId), onFinished,
                    false);
}

List<SharedDownload> ActivityModel::DownloadActivityDecoRes(EActivityType activityType, Function<void(bool)> onFinished,
                                                            bool urgent) {
    DownloadState state = decoResDownloadStateDict.Get(activityType, DownloadState::Failure);
    if (state == DownloadState::Success) return {};
    // Open tests ask in every frame; only a player who waits for it joins a download that runs.
    if (state == DownloadState::Downloading && !(VersionManager::ZupMode() && (urgent || onFinished))) return {};
    return Download(decoResDownloadStateDict[activityType], LiveHooks::GetActivityDecoResNeedToDownload(activityType),
                    onFinished, urgent);
}

List<SharedDownload> ActivityModel::Download(DownloadState& state, const Map<Text, Text>& files,
                                             Function<void(bool)> onFinished, bool urgent) {
    // Set before the download starts, so that an ending reported during DownloadFiles is not
    // overwritten.
    state = DownloadState::Downloading;
    // The callback keeps a reference into one of the state maps, so an entry must not be removed
    // while its download runs. onFinished is called before the state changes; it should go by its
    // argument rather than ask the registry.
    auto onEnded = [self = Ref(this), &state, onFinished](bool haveArrived) {
        onFinished(haveArrived);
        if (self) state = haveArrived ? DownloadState::Success : DownloadState::Failure;
    };
    return LiveHooks::DownloadFiles(files, onEnded, urgent);
}

}  // namespace live
