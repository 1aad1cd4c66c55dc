// The registry of the live events. It asks the server which of them run, hands each entry to the model of its kind, and
// fetches what they need. An event enters its model in its enter.cpp:
//
//     ActivityModel::Enter<RaceModel>({EActivityType::OPS_EVENT_TYPE_EXPRESS_COMPETE}, &RaceWindow::Open);
#pragma once

#include "game/core/singletons.h"
#include "game/live/activity_res_hot_update.h"

namespace net {
struct ResActivity;
struct SGetResActivities;
}  // namespace net

namespace live {
enum class EActivityType;

class ActivityEntity;

class ActivityModel : public Singleton<ActivityModel>, public ActivityResHotUpdate {
public:
    struct Kind {
        ActivityEntity& (*model)() = nullptr;
        Function<void()> openMainWindow;  // for the developer's --event; none for an event without one
    };
    template <class Model>
    static void Enter(const List<EActivityType>& kinds, Function<void()> openMainWindow = {}) {
        for (EActivityType kind : kinds)
            Instance().Kinds[kind] = {[]() -> ActivityEntity& { return Model::Instance(); }, openMainWindow};
    }
    Map<EActivityType, Kind> Kinds;

    // At every coming home. An answer that is still fresh is not asked for again.
    void RequestActivityInfosFromServer();
    // Hands over the entries that are new or whose times have changed.
    void ParseActivityServerData(const SGetResActivities& data);
    bool HasList() const { return initedData; }
    // The save has been replaced: at the next coming home each event begins anew, on the records of the new one.
    void ForgetList();

    // Whether the player meets all conditions, each a kind with its parameter p: 1 highest level at least p; 2 has paid
    // (p = 1) or never (p = 2); 3 and 4 installed at least or at most p seconds ago; 5 highest level below p; 6 no
    // starter pack on offer. `logStr` names the configuration, if it is faulty.
    static bool CheckOpenType(const List<int>& openType, const List<int>& openTypeParam, TextView logStr);
    // The same of two texts with "," between their numbers; true when one is empty.
    static bool CheckOpenType(const Text& openType, const Text& openTypeParam, TextView logStr);

    void RegisterActivityRes(const Text& activityId, Function<List<Text>()> tags);

    // An event's restaurant and its decorations. While a download runs or once it has worked, another request answers
    // an empty list and is never called back; only decorations from the package can be hurried.
    bool IsDownloadedActivityMapRes(int localMapId);
    List<SharedDownload> DownloadActivityMapRes(int localMapId, Function<void(bool)> onFinished = {});
    bool IsDownloadedActivityDecoRes(EActivityType activityType);
    List<SharedDownload> DownloadActivityDecoRes(EActivityType activityType, Function<void(bool)> onFinished = {},
                                                 bool urgent = false);

private:
    enum class DownloadState { Downloading, Success, Failure };

    void TakeEntry(const ResActivity& entry);
    List<Text> ZupTagsOf(const Text& id) const override;
    List<Text> ZupIds() const override { return zupActivityTags.Keys(); }
    List<SharedDownload> Download(DownloadState& state, const Map<Text, Text>& files, Function<void(bool)> onFinished,
                                  bool urgent);

    Map<EActivityType, ActivityCheckData> activityCheckDatas;
    bool initedData = false;
    Text activityDataFetchedTime = "0";  // seconds since 1970, UTC
    Map<Text, Function<List<Text>()>> zupActivityTags;
    Map<int, DownloadState> mapResDownloadStateDict;
    Map<EActivityType, DownloadState> decoResDownloadStateDict;
};

}  // namespace live
