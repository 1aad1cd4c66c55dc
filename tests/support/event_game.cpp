/*
 * Runs a game against a real server that lists a single event, and plays it by touch. `WithEvent`
 * prepares clock, calendar and server before the game starts, and each ordinary start then waits
 * for the list of events. `run` holds the listed event; `BeginAgain` replaces it, and the time
 * jumps are reckoned from it. The player's steps find nodes by the end of their path, wait in game
 * time until a finger could reach them, and throw with the open windows and errors if that never
 * happens.
 */
#include "tests/support/event_game.h"

#include <gtest/gtest.h>

#include "engine/ui/label.h"
#include "engine/ui/screen_points.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_result.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"
#include "game/net/api_manager.h"
#include "game/ui/loading_transition_controller.h"
#include "tests/home/at_home.h"

namespace live {

static HomePlan WithEvent(EventServer& served, EActivityType kind, HomePlan plan) {
    plan.logsIn = true;
    if (!plan.before) plan.before = home::HaveNoPresentsDue;
    // The order matters: the run is placed around the clock's time, so the clock is set first, and
    // the calendar is cut down to that run before it is served. The caller's own `around` comes
    // last and finds all of it ready.
    plan.around = [&served, kind, around = plan.around](TestGame& game) {
        game.clock.utcMs = MorningOfEvents;
        served.run =
            server::RunInPhase(served.realServer.data, int(kind), server::EventPhase::Running, game.clock.UtcMs());
        server::ListOnly(served.realServer.data, {served.run});
        served.realServer.Serve(game);
        around(game);
    };
    return plan;
}

// `EventServer` is the first base, so its server and run already exist when `WithEvent` takes a
// reference to them.
EventGame::EventGame(EActivityType kind, HomePlan plan) : HomeGame(WithEvent(*this, kind, plan)) { WaitForList(); }

void EventGame::Restart() {
    HomeGame::Restart();
    WaitForList();
}

void EventGame::RestartWithoutList() {
    // The fault covers just the start, where the list is asked for; requests after it are answered
    // again.
    realServer.faults.Add("GetResActivities=error:1");
    HomeGame::Restart();
    realServer.faults.Clear();
    EXPECT_FALSE(ActivityModel::Instance().HasList());
}

void EventGame::WaitForList() {
    // At most 100 frames. A list that doesn't come fails the test but doesn't stop it.
    for (int frames = 0; frames < 100 && !ActivityModel::Instance().HasList(); ++frames) Tick();
    EXPECT_TRUE(ActivityModel::Instance().HasList()) << "the list of events doesn't come";
    Run(0.1f);
}

void EventGame::PassTime(int64_t milliseconds) {
    clock.utcMs += milliseconds;
    APIManager::Instance().SaveServerTime(clock.UtcMs());  // as the heart beats would have
    StorageDailyBonus& presents = GetStorage<StorageGlobal>().DailyBonus;
    // Read after the clock has moved, so both days are the new today.
    presents.LastLoginDay = presents.LastClaimDailyBonusDay = CommonUtils::LocalDay();  // nor is he welcomed back
    Tick();
}

void EventGame::BeginAgain() {
    // Never goes backwards: with two days left to claim the clock moves three, and with the claim
    // time already over just one. The new run is then placed around the new time.
    PassTime(std::max<int64_t>(run.rewardEnd - clock.UtcMs(), 0) + DayMs);
    run = server::RunInPhase(realServer.data, run.kind, server::EventPhase::Running, clock.UtcMs());
    server::ListOnly(realServer.data, {run});
    Restart();
}

// --- by the player's hand --------------------------------------------------------------------------------------------

static Ref<Node> LastEndingIn(Ref<Node> node, TextView pathEnd) {
    if (!node->IsActive()) return nullptr;
    // The last part must be the node's whole name, while the first may be cut short:
    // "Reward(Clone)/Cover" also finds "CommonGetReward(Clone)/Cover". Comparing the name first
    // spares most nodes the building of a path.
    Ref<Node> last = pathEnd.ends_with(node->Name().View()) && node->Path().View().ends_with(pathEnd) ? node : nullptr;
    for (Ref<Node> child : node->Children())
        if (Ref<Node> found = LastEndingIn(child, pathEnd)) last = found;
    return last;
}

// Not by its path, which copies of one template have in common.
static Vec2 MiddleOf(Ref<Node> node) { return WorldToScreen(node->WorldCentre(), CameraOf(*node)); }

[[noreturn]] static void GiveUp(TextView what, const TestGame& game) {
    Text open = "";
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows()) open = open + " " + type->name;
    throw std::runtime_error(
        Format("{0}. Windows:{1}. Errors: {2}", what, open, testing::PrintToString(game.errors)).Chars());
}

Ref<Node> EventGame::Seen(TextView pathEnd) { return LastEndingIn(Find("Main/UI/Canvas/Root"), pathEnd); }

void EventGame::RunUntil(const Function<bool()>& isSo, float atMostSeconds) {
    // The condition is tried before the first frame, so nothing runs if it already holds. The
    // seconds are the game's, not the wall clock's.
    for (float spent = 0; !isSo(); spent += 0.05f) {
        if (spent > atMostSeconds) GiveUp("It doesn't come to that", *this);
        Tick(0.05f);
    }
}

// What a test's author can do about it.
static Text WhyNoFingerReaches(Ref<Node> node, TextView pathEnd) {
    if (!node)
        return Format("There is no {0}; an event's button needs its row in eventbuttonsort.json, and a running event",
                      pathEnd);
    Scratch<Ref<Node>> hits = HitsAt(MiddleOf(node));
    return Format("No finger reaches {0}: {1}", pathEnd,
                  hits.empty() ? Text("it takes no touch there, or is scrolled out of sight")
                               : Format("{0} lies over it, or touch is locked", hits[0]->Path()));
}

void EventGame::Use(TextView pathEnd) {
    auto isReached = [&] {
        Ref<Node> node = Seen(pathEnd);
        if (!node) return false;
        Scratch<Ref<Node>> hits = HitsAt(MiddleOf(node));
        // The first hit may be a part of the node or something around it; an unrelated one means
        // that the node is covered.
        return !hits.empty() && (hits[0]->IsBelow(node.Get()) || node->IsBelow(hits[0].Get())) && IsTouchOn(*hits[0]) &&
               !TouchLock::IsHeld();
    };
    for (int steps = 0; !isReached(); ++steps) {
        // 400 steps of 0.05 are 20 seconds, as in `RunUntil`.
        if (steps > 400) GiveUp(WhyNoFingerReaches(Seen(pathEnd), pathEnd), *this);
        Tick(0.05f);
    }
    // Looked up again, since the node may have moved or been replaced while waiting.
    Tap(MiddleOf(Seen(pathEnd)));
    Run(0.6f, 0.05f);
}

void EventGame::CloseRewards() {
    RunUntil([this] { return bool(Seen("Reward(Clone)/Cover")); });
    Run(0.8f, 0.1f);
    Tap(Vec2{5, 5});
    Run(0.5f, 0.05f);
}

Text EventGame::Reads(TextView pathEnd) {
    Ref<Node> node = Seen(pathEnd);
    // A missing node gives a text that a failed comparison can show, instead of a null access.
    return node ? *node->Get<Label>()->text : Text("(not there)");
}

void EventGame::StartLevel() {
    Use("NextLevelButton/NextLevelButton");
    Run(1, 0.1f);
    Use("State1/PlayButton");
    RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
}

void EventGame::WinLevel() {
    cooking::LevelResult& result = MyMain::myGame().GetTinyGame()->Level()->LevelResult;
    // The score has to be in place before the end is announced, since the result is judged from
    // it.
    result.CurrentScore = result.NeedScore;
    cooking::GameEventDispatcher::Instance().Dispatch(cooking::GameEventConst::C_GameEnd);
    RunUntil([this] { return bool(Seen("Button/UpgradeButton")); });
    Run(2, 0.1f);
}

void EventGame::GoHomeFromWin() {
    Use("Button/UpgradeButton");
    // The condition also acts: whenever a reward window is up it is tapped, however many follow
    // one another, until home is there and the loading screen has gone.
    RunUntil([this] {
        if (Seen("CommonGetReward(Clone)/Cover")) Tap(Seen("CommonGetReward(Clone)/Cover")->Path());
        return home::Home() && !LoadingTransitionController::IsOpen();
    });
}

}  // namespace live
