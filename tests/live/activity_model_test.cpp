/*
 * Checks how a list of events from the server opens, closes and rewards events on the client. Two
 * entities built from one template take the kinds Poll and Recall. Entry makes a list item around
 * the current server time and Hand passes a whole list to ActivityModel without a request, after
 * which the tests move the clock or change an item and look at the entities. The game has to exist
 * and EnterFairs has to run before Hand, because a list item reaches an entity through its kind.
 * Later tests add the request itself, the conditions for opening and the downloads an event waits
 * for.
 */
#include <gmock/gmock.h>

#include "engine/base/strings.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/version_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/events/activity_events.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/live/activity_type.h"
#include "game/live/live_hooks.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "tests/assets/packaged_game.h"
#include "tests/support/event_game.h"
#include "tests/support/saved_game.h"

namespace live::activity_model_test {

// Kinds that no real event has.
constexpr EActivityType Poll = EActivityType::OPS_EVENT_TYPE_POLL, Recall = EActivityType::OPS_EVENT_TYPE_RECALL;

// The clock is set before the body of a test runs, because Entry derives its times from the
// current server time.
struct DatedGame : SavedGame {
    DatedGame() { clock.utcMs = MorningOfEvents; }
};

// EndTime is copied from the event when the record is made, so an old record still tells when its
// own run ended after the entity has moved on to another.
struct FairRecord {
    Saved<int64_t> EndTime;
    Saved<int> OpenedOnDay;
};

// The concrete model is a template parameter, so both kinds share this code but have an Instance()
// of their own.
template <class Model>
class Fair : public ActivityEntityBaseModel<Model> {
public:
    // The lambda fills in a record that has just been made. With no event named by the server the
    // returned reference can still be written to, but nothing lands in records.
    FairRecord& Storage() {
        return this->RecordIn(records, [this](FairRecord& made) { made.EndTime = this->EndTime; });
    }
    int EndedRuns() { return this->EndedRecordsIn(records).size(); }
    // The first test shows what is derived from this path: the UI path is the part after
    // "Prefabs/UI/", and the resource tag "act-Fair" comes from the folder below Activities.
    Text GetResFolder() const override { return "Prefabs/UI/Activities/Fair" + this->SubActivityType + "/Stalls"; }
    using ActivityEntity::HasMapRes;

    // Keyed by "Activity_" and the event's id, so two runs of one kind have separate records.
    SavedMap<Text, FairRecord> records;
    int configsTaken = 0;

private:
    // The comma operator counts the call first, so a refused config is counted too. The text
    // "broken" is the one that fails.
    bool InitConfigs(TextView configJson) override { return ++configsTaken, configJson != "broken"; }
};
class PollFair : public Fair<PollFair> {
    COMPONENT(PollFair)
};
class RecallFair : public Fair<RecallFair> {
    COMPONENT(RecallFair)
};

void EnterFairs() {
    ActivityModel::Enter<PollFair>({Poll});
    ActivityModel::Enter<RecallFair>({Recall});
}

// From a minute ago for an hour, with another hour to claim.
ResActivity Entry(EActivityType kind, const Text& id, const Text& config = "{}") {
    ResActivity entry;
    entry.activityId = id;
    entry.activityType = NameOf(kind);
    // Rounded down to the minute, then one minute back: at 10:00:37 the start is 9:59:00, the end
    // 10:59:00 and the last moment to claim 11:59:00. Two entries made within the same minute have
    // equal times, which tests of unchanged events rely on.
    entry.startTime = ActivityEntity::ServerTime() / 60'000 * 60'000 - 60'000;
    entry.endTime = entry.startTime + HourMs;
    entry.rewardEndTime = entry.endTime + HourMs;
    entry.config = config;
    return entry;
}

void Hand(const List<ResActivity>& entries) {
    SGetResActivities list;
    list.activities = entries;
    ActivityModel::Instance().ParseActivityServerData(list);
}

TEST(ALiveEvent, RunsAndIsInRewardStrictlyBetweenItsTimes) {
    DatedGame game;
    EnterFairs();
    PollFair& fair = PollFair::Instance();
    EXPECT_FALSE(fair.IsActivityOpened());
    fair.Storage().OpenedOnDay = 1;
    EXPECT_TRUE(fair.records.empty()) << "nothing is stored for an event that the server hasn't named";

    ResActivity entry = Entry(Poll, "7");
    Hand({entry});
    EXPECT_EQ(fair.GetUIPath(), "Activities/Fair/Stalls");
    EXPECT_EQ(fair.ResTags(), List<Text>{"act-Fair"});
    fair.Storage();
    EXPECT_EQ(fair.records.Keys(), List<Text>{"Activity_7"});
    // Both bounds are excluded: at exactly startTime or endTime the event is neither open nor in
    // reward. The time left counts towards endTime even before the opening, and stops at 0. The
    // record counts as ended from endTime itself, one millisecond before the reward time begins.
    struct {
        uint64_t now;
        bool isOpen, isInReward;
        int64_t left;
        int ended;
    } moments[] = {{entry.startTime, false, false, HourMs, 0},
                   {entry.startTime + 1, true, false, HourMs - 1, 0},
                   {entry.endTime, false, false, 0, 1},
                   {entry.endTime + 1, false, true, 0, 1},
                   {entry.rewardEndTime, false, false, 0, 1}};
    for (auto moment : moments) {
        game.clock.utcMs = moment.now;
        EXPECT_EQ(fair.IsActivityOpened(), moment.isOpen) << moment.now - entry.startTime;
        EXPECT_EQ(fair.IsActivityInReward(), moment.isInReward) << moment.now - entry.startTime;
        EXPECT_EQ(int64_t(fair.GetActivityLeftTime()), moment.left);
        EXPECT_EQ(fair.EndedRuns(), moment.ended);
    }
    // Days are counted from 0. Thirty of them are 2,592,000,000 ms, more than a signed 32-bit
    // number holds, so the difference has to be kept in 64 bits.
    EXPECT_EQ(fair.GetDayNum(entry.startTime + 30 * DayMs), 30);

    // At this moment the event was open in the table above. The times in the entry stay as they
    // were, so manualEnd must be taken over even from an entry that is otherwise known.
    game.clock.utcMs = entry.startTime + 1;
    entry.manualEnd = true;
    Hand({entry});
    EXPECT_FALSE(fair.IsActivityOpened());
}

TEST(ALiveEvent, OpensSomethingOnceADay) {
    DatedGame game;
    Saved<int> day;
    EXPECT_TRUE(ActivityEntity::OnceADay(day));
    EXPECT_FALSE(ActivityEntity::OnceADay(day));
    game.clock.utcMs += DayMs;
    EXPECT_TRUE(ActivityEntity::OnceADay(day));
    // The day stored by the call before is now later than today. A test for a merely different day
    // would answer true here.
    game.clock.utcMs -= DayMs;
    EXPECT_FALSE(ActivityEntity::OnceADay(day)) << "not for a clock that is set back";
}

TEST(TheListOfEvents, HandsOverWhatIsNewOrHasOtherTimes) {
    DatedGame game;
    EnterFairs();
    struct : Object {
        int updates = 0;
    } heard;
    EventDispatcher::Instance().AddEventListener(EventEnum::ACTIVITY_UPDATE, &heard, [&heard] { ++heard.updates; });
    int pulls = 0;
    LiveHooks::TryPullBundleRes.Enter([&pulls] { ++pulls; });
    ResActivity entry = Entry(Poll, "1"), unknown = entry;
    // A kind in lower case matches no entity, and the sale has none entered. Neither may keep the
    // first entry from being taken.
    unknown.activityType = "ops_event_type_poll";
    Hand({entry, unknown, Entry(EActivityType::OPS_EVENT_TYPE_SALE, "2")});
    // The id and times are the same, so the new config isn't handed to the entity and the count
    // stays at 1. A single millisecond more in endTime is enough to hand it over again.
    entry.config = "{\"other\":[]}";
    Hand({entry});
    EXPECT_EQ(PollFair::Instance().configsTaken, 1);
    ++entry.endTime;
    Hand({entry});
    EXPECT_EQ(PollFair::Instance().configsTaken, 2);
    // The listener's count is read after a frame, so that updates delivered with the next frame
    // are in it. Three lists make three updates, whether or not an event changed.
    game.Tick();
    EXPECT_EQ(heard.updates, 3);
    EXPECT_EQ(pulls, 3) << "the offers' pictures are also fetched when no event has changed";
}

TEST(TheListOfEvents, ClosesOnlyTheOneWhoseConfigIsBrokenAndTriesItAgain) {
    DatedGame game;
    EnterFairs();
    Hand({Entry(Poll, "old")});
    // The broken entry replaces a running event, which must not stay open with its old config. The
    // entry after it in the same list still opens.
    Hand({Entry(Poll, "new", "broken"), Entry(Recall, "2")});
    EXPECT_FALSE(PollFair::Instance().IsActivityOpened());
    EXPECT_TRUE(RecallFair::Instance().IsActivityOpened());
    EXPECT_EQ(game.errors.size(), 1u);
    // The id and times equal those of the failed entry. It must not pass for an event already
    // known, or a corrected config would never be taken.
    Hand({Entry(Poll, "new")});
    EXPECT_TRUE(PollFair::Instance().IsActivityOpened());
}

TEST(TheListOfEvents, IsAskedForAtHomeUnlessItIsFresh) {
    EventGame game(Poll, {.around = [](TestGame&) { EnterFairs(); }});
    EXPECT_EQ(game.realServer.Count("CGetResActivities"), 1);
    // The entry's config is merged from two files: "like" names file 8 as the base, the run's own
    // file wins where both have a key, and "like" itself is left out of the result.
    game.realServer.data.Put("events/7.json", R"({"like": 8, "own": [2], "both": [2]})");
    game.realServer.data.Put("events/8.json", R"({"base": [1], "both": [1]})");
    EXPECT_EQ(EntryOfRun(game.run, [&](TextView path) { return game.realServer.data.Read(path); })->config,
              R"({"base":[1],"both":[2],"own":[2]})");

    // Two seconds of frames give a request time to be answered.
    auto comeHome = [&] {
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, FsmParamDecoration(), true);
        game.Run(2, 0.1f);
    };
    comeHome();
    // Too soon after the first request, so no second one is sent and the event that is now on
    // stays unknown.
    EXPECT_EQ(game.realServer.Count("CGetResActivities"), 1);
    EXPECT_FALSE(game.Model().IsActivityOpened());
    // The setting is in seconds and PassTime takes milliseconds.
    game.PassTime(GameConfigManager::Instance().GlobalConfig.SeverActivityDataFetchCD * 1000);
    comeHome();
    EXPECT_TRUE(game.Model().IsActivityOpened());
    game.End();
    EXPECT_TRUE(game.Model().IsActivityInReward());
}

TEST(TheConditionsOfAnEvent, MustAllBeMet) {
    DatedGame game;
    GetStorage<StorageCook>().MaxLevel = 1051;
    // An age of 100.5 seconds counts as 100 whole ones, so it meets both "at least 100" (kind 3)
    // and "at most 100" (kind 4).
    GetStorage<StorageCommon>().InstalledAt = CommonUtils::GetTimeStamp() - 100'500;
    int asked = 0;
    LiveHooks::CanOpenStarterPack.Enter([&] { return ++asked, true; });
    // Kinds and parameters are paired by position. Kind 1 wants a level of at least the parameter
    // and kind 5 one below it, so 1051 meets {1, 1051} and fails {5, 1051}. An unknown kind such
    // as 9 counts as met, but a known one without its parameter does not.
    struct {
        List<int> kinds, parameters;
        bool areMet;
    } cases[] = {{{}, {}, true},         {{1}, {1051}, true}, {{1}, {1052}, false},   {{5}, {1052}, true},
                 {{5}, {1051}, false},   {{2}, {2}, true},    {{2}, {1}, false},      {{2}, {3}, true},
                 {{3}, {100}, true},     {{3}, {101}, false}, {{4}, {100}, true},     {{4}, {99}, false},
                 {{9, 1}, {0, 1}, true}, {{1}, {}, false},    {{1, 6}, {9999}, false}};
    for (const auto& one : cases)
        EXPECT_EQ(ActivityModel::CheckOpenType(one.kinds, one.parameters, "fair"), one.areMet) << &one - cases;
    EXPECT_EQ(asked, 1) << "also after one that failed";
    GetStorage<StorageCommon>().RevenueUSDCents = 99;
    // With 99 cents paid, kind 2 turns round: parameter 1 is now met and 2 is not.
    EXPECT_TRUE(ActivityModel::CheckOpenType(Text("2,1"), Text("1,1011"), "fair"));
    EXPECT_FALSE(ActivityModel::CheckOpenType(Text("2"), Text("2"), "fair"));
}

TEST(AnEventsRestaurant, IsFetchedOnceAndAgainAfterAFailure) {
    DatedGame game;
    List<Function<void(bool)>> downloads;
    LiveHooks::GetMapResNeedToDownload.Enter(
        [](int mapId) { return mapId == 6 ? LiveHooks::NeedSet{{"map6", "tag"}} : LiveHooks::NeedSet(); });
    LiveHooks::DownloadFiles.Enter([&](auto&, Function<void(bool)> ended, bool) {
        downloads.push_back(ended);
        return List<SharedDownload>();
    });
    PollFair& fair = PollFair::Instance();
    EXPECT_TRUE(fair.HasMapRes(1));
    // The first call answers false and starts the download, so the second is made too and must
    // find it under way instead of starting another.
    EXPECT_FALSE(fair.HasMapRes(6) || fair.HasMapRes(6));
    ASSERT_EQ(downloads.size(), 1);
    downloads[0](false);
    EXPECT_FALSE(fair.HasMapRes(6));
    downloads[1](true);
    // The hook still names map 6 as needed, so the entity itself must remember the success.
    EXPECT_TRUE(fair.HasMapRes(6));
}

struct EventResources : PackagedGame {
    EventResources() { game.clock.utcMs = MorningOfEvents; }
};

TEST_F(EventResources, KeepItClosedUntilTheyHaveArrivedAndAreTriedAgainEveryHalfMinute) {
    Write("package.xml",
          R"(<package><bundle folder="base" tags="Install"/><bundle folder="a" tags="act-Fair"/></package>)");
    Publish("2");
    Await(ZupRes::InitAsync(false));
    EnterFairs();
    game.server.Answer("/a_", {.status = 404});
    Hand({Entry(Poll, "1"), Entry(Recall, "2")});
    // Waits until the failure is logged and its task is gone. Otherwise the answer set below could
    // still serve the first attempt.
    RunUntil([&] { return !game.errors.empty() && !ZupRes::GetTask({"act-Fair"}); });
    EXPECT_FALSE(PollFair::Instance().IsActivityOpened());

    game.server.Answer("/a_", [this](const HttpRequest& request) { return Serve(request); });
    // Nothing may be tried again within 29 seconds. The wait below then covers the attempt that
    // succeeds.
    game.Run(29, 0.25f);
    EXPECT_FALSE(ZupRes::GetTask({"act-Fair"}));
    RunUntil([] { return PollFair::Instance().IsActivityOpened(); });
}

TEST_F(EventResources, OnTheOlderRoadAreMarkedAsThereAndLeadNowhereElse) {
    VersionManager::SetZupMode(false);
    EnterFairs();
    game.server.Answer("/activities/", [](const HttpRequest& request) { return HttpReply::File(request, "art"); });
    ResActivity entry = Entry(Poll, "1"), evil = Entry(Recall, "2");
    // The name carries folder, file, version and the MD5 of the content, and becomes
    // "ui/fair.ab.7" on disk. The hash has to fit the "art" that the server sends.
    entry.resourcePath = {Format("ui_fair_7_{0}.ab", Hex(Md5("art")))};
    // One name would climb out of its folder, one has too few parts and one brings a slash of its
    // own. Each is refused with an error, and its event stays closed.
    evil.resourcePath = {".._.._preferences_7_0.ab", "a_0.ab", "a/b_c_7_0.ab"};
    Hand({entry, evil});
    EXPECT_EQ(game.errors.size(), 3u);
    RunUntil([&] { return game.files.Exists(Text(FilePathTools::persistentDataPath_Platform) + "/ui/fair.ab.7"); });
    // The file is there, but the event opens only once CheckActivityResState has looked for it.
    EXPECT_FALSE(PollFair::Instance().IsActivityOpened());
    ActivityModel::Instance().CheckActivityResState();
    EXPECT_TRUE(PollFair::Instance().IsActivityOpened());
    EXPECT_FALSE(RecallFair::Instance().IsActivityOpened());
}

}  // namespace live::activity_model_test
