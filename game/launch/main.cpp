/*
 * Turns the command line into one run of the program, from printing a bare template to playing a
 * whole campaign. main reads the options and hands them to Play, which locks the player's folder,
 * prepares services and log, starts the local server where one is wanted, and picks the campaign,
 * gallery or game; a tour leaves before the server. RunGame must fill the LaunchPlan before it
 * launches, and only then waits for screens or sets a robot to play. A Driver::Run that answers
 * false ends the run early, and an engine Error thrown on the way becomes exit code 1.
 */
#include <chrono>
#include <cstdio>

#include "engine/assets/view.h"
#include "engine/base/error.h"
#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "engine/outside/arrivals.h"
#include "engine/platform/driver.h"
#include "engine/platform/folder_lock.h"
#include "engine/platform/screenshot.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/level_report.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/framework/my_main.h"
#include "game/launch/campaign/campaign.h"
#include "game/launch/costs.h"
#include "game/launch/gallery.h"
#include "game/launch/launch_plan.h"
#include "game/launch/local_server.h"
#include "game/launch/options.h"
#include "game/launch/this_build.h"
#include "game/launch/tour/tour_commands.h"
#include "game/live/activity_entity.h"
#include "game/live/event_tour.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/robot/merge_robot.h"
#include "game/progress/client_mgr.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/sorting_puzzle/robot/puzzle_robot.h"
#include "game/sorting_puzzle/state_tessart.h"
#include "game/ui/home_screen.h"
#include "stand_ins/stand_ins.h"

namespace launch {

namespace {

// How long something runs that nobody watches, unless the options say it.
constexpr float UnwatchedSeconds = 1, UnwatchedLevelSeconds = 30;
constexpr float SecondsBetweenShots = 3;
constexpr float LongestLoadingSeconds = 30, LongestRobotSeconds = 900;  // after these something is stuck
constexpr float RobotCheckSeconds = 0.25f, WatchedEndSeconds = 4;

void Shoot(const Text& path) {
    SaveScreenshot(path);
    std::puts(path.Chars());
}

void ShootPages(Driver& driver, Gallery& gallery, const Options& options) {
    gallery.HideArrows();
    int number = 0;
    for (const Text& page : gallery.Pages()) {
        // Only from the second page on; the first is shot as the gallery opened it.
        if (number > 0) gallery.Show(number);
        ++number;
        if (!driver.Run(options.seconds.value_or(UnwatchedSeconds))) return;
        // The file takes the name behind the last slash, so Prefabs/UI/Mail/MailItem becomes
        // MailItem.png. Without a slash rfind gives npos, and npos + 1 is 0, which keeps the whole
        // name.
        Shoot(options.shots + "/" + page.View().substr(page.View().rfind('/') + 1) + ".png");
    }
}

void ShowGallery(Driver& driver, const Options& options) {
    LocaleConfigManager::Instance().InitConfigs();
    Ref<Gallery> gallery = Gallery::Open(options.page);
    if (!options.shots.IsNone()) return ShootPages(driver, *gallery, options);
    driver.Run(options.seconds.value_or(options.headless ? UnwatchedSeconds : INFINITY));
}

// For so many seconds, or until `isOver`. Answers whether the game goes on.
bool RunAndShoot(Driver& driver, float seconds, const Text& folder, const Function<bool()>& isOver) {
    // Without a folder nothing is shot, and the step only says how often `isOver` is asked: four
    // times a second.
    float step = folder.IsNone() ? RobotCheckSeconds : SecondsBetweenShots;
    // With a folder and 7 seconds it runs 3, 3 and 1, and writes 001.png to 003.png; INFINITY less
    // a step stays INFINITY. Running out of time answers true just as `isOver` does, so a caller
    // that needs to know which it was must check for itself.
    for (int number = 1; seconds > 0 && !isOver(); ++number, seconds -= step) {
        if (!driver.Run(std::min(seconds, step))) return false;
        if (!folder.IsNone()) Shoot(Format("{0}/{1:D3}.png", folder, number));
    }
    return true;
}

// Lets a robot play to the end of its level, and prints what `report` makes of the real seconds that took.
void WatchRobot(Driver& driver, const Options& options, const Function<bool()>& hasEnded,
                const Function<cooking::LevelReport(double)>& report) {
    // The wall's time and not the game's, which without a window runs as fast as it can.
    auto start = std::chrono::steady_clock::now();
    if (!RunAndShoot(driver, options.seconds.value_or(LongestRobotSeconds), options.shots, hasEnded)) return;
    std::chrono::duration<double> realSeconds = std::chrono::steady_clock::now() - start;
    // Also reached when the time ran out before the robot's end, so the report may be of an
    // unfinished level.
    std::puts(ToJson(report(realSeconds.count())).Chars());
    std::fflush(stdout);
    if (!options.headless) driver.Run(WatchedEndSeconds);
}

void RunRobot(Driver& driver, const Options& options) {
    cooking::RobotSettings::Instance().StandIn(options.skill.value_or(cooking::RobotSettings::Best));
    auto isInLevel = [] { return MyMain::myGame().IsInTinyGame(); };
    // The first test guards the second: GetTinyGame is asked only while there is a level.
    auto hasEnded = [] { return MyMain::myGame().IsInTinyGame() && MyMain::myGame().GetTinyGame()->HasEnded(); };
    if (!RunAndShoot(driver, LongestLoadingSeconds, {}, isInLevel)) return;
    WatchRobot(driver, options, hasEnded, [&](double realSeconds) {
        // The wait for the level goes on after its 30 seconds even if none has opened; then this
        // ends the run with an error in place of a report.
        if (!isInLevel()) throw Error("The robot is in no level");
        return cooking::ReportOf(*MyMain::myGame().GetTinyGame(), realSeconds);
    });
}

void RunPuzzleRobot(Driver& driver, const Options& options) {
    using namespace sorting_puzzle;
    Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(StateTessart::Controller());
    WatchRobot(
        driver, options, [&] { return robot->HasEnded(); },
        [&](double realSeconds) { return robot->Report(realSeconds); });
}

// From the home screen. Answers whether the game goes on.
bool EnterPuzzle(Driver& driver, int level) {
    // The switch to the puzzle starts from the home screen, so that must be open first. After the
    // second wait, which may also just have run out, a missing controller shows that the level
    // didn't open.
    if (!RunAndShoot(driver, LongestLoadingSeconds, {}, [] { return bool(HomeScreen::Opened()); })) return false;
    second_game::BrenvikEnv::SetCurrentMainLevel(level);
    second_game::BrenvikEntryModel::EnterLevel(level);
    if (!RunAndShoot(driver, LongestLoadingSeconds, {}, [] { return !second_game::BrenvikEntryModel::IsSwitching(); }))
        return false;
    if (!sorting_puzzle::StateTessart::Controller()) throw Error(Format("There is no puzzle {0}", level));
    return true;
}

void RunMergeRobot(Driver& driver, const Options& options) {
    if (!merge::Activity().IsActivityOpened()) throw Error("Of the events the robot plays only the merge game");
    merge::MergeRobot::Instance().Play();
    auto hasEnded = [] { return merge::MergeRobot::Instance().HasEnded(); };
    // Unlike the other robots this one has no limit of its own: without --seconds it plays until
    // it has ended or the driver stops.
    if (!RunAndShoot(driver, options.seconds.value_or(INFINITY), options.shots, hasEnded)) return;
    std::puts(merge::MergeRobot::Instance().ReportAsJson().Chars());
}

void PassAllEventConditions() {
    // A save that is already this far is left as it is, so nothing is booked for it a second time.
    if (ClientMgr::Instance().MainMaxLevel() >= PastAllEventConditions) return;
    BookWinsBefore(PastAllEventConditions + 1);
    BookTownKeysBefore(PastAllEventConditions + 1);
}

// Takes the player home, far enough for any event, and opens that one.
void ShowEvent(Driver& driver, EActivityType kind) {
    const ActivityModel::Kind event = ActivityModel::Instance().Kinds.Get(kind);
    if (!event.model) throw Error(Format("There is no live event of kind {0}", int(kind)));
    // The list of events and the home screen arrive independently, and the window needs both.
    auto isListed = [] { return ActivityModel::Instance().HasList() && HomeScreen::Opened(); };
    if (!RunAndShoot(driver, LongestLoadingSeconds, {}, isListed)) return;
    // An event that is neither running nor giving out its rewards opens no window, and the game
    // just goes on at home.
    if (event.model().IsActivityOpened() || event.model().IsActivityInReward()) event.openMainWindow();
}

// As if a tap on it had started the game.
void DeliverLink(const Text& link) {
    // A bare query such as route=coupon&couponId=WELCOME is put behind a made-up address; whatever
    // has a scheme is passed on as it is.
    Outside<DeepLinks>().ReportLink(Contains(link, "://") ? link : "https://saffron.example/link?" + link);
}

void RunGame(Driver& driver, const Options& options) {
    // The plan is filled before the launch, since the game reads it while it starts.
    if (options.level) {
        LaunchPlan::Instance().Hurry();
        LaunchPlan::Instance().Level.emplace().LevelID = *options.level;
        LaunchPlan::Instance().Seed = options.seed;
    }
    if (options.puzzle) LaunchPlan::Instance().Hurry();
    if (options.upgrades)
        LaunchPlan::Instance().WhenLoggedIn = [&options] {
            // WhatClashes lets --upgrades through only with --level, so the id is there. Whether
            // such a level exists is not known yet: an unknown one is skipped here and reported
            // after the launch. The reference to `options` holds, as they live in main.
            if (!CommonUtils::GetLevelCfgByLevelId(*options.level)) return;
            int mapId = CommonUtils::GetMapIdByLevelId(*options.level);
            ClientMgr::Instance().DebugUpgradeAllFoodAndCooker(mapId, *options.upgrades);
        };
    if (options.event) {
        LaunchPlan::Instance().Hurry();
        LaunchPlan::Instance().AsksServer = true;
        // This takes the same hook as the upgrades above. The two can't meet, because --event is
        // refused beside --level and --upgrades needs --level.
        LaunchPlan::Instance().WhenLoggedIn = PassAllEventConditions;
    }
    options.window.IsNone() ? MyMain::Launch() : OpenStop(driver, options);
    if (!options.link.IsNone()) DeliverLink(options.link);
    if (options.event) ShowEvent(driver, EActivityType(*options.event));
    // Asked only now, after the launch.
    if (options.level && !CommonUtils::GetLevelCfgByLevelId(*options.level))
        throw Error(Format("There is no level {0}", *options.level));
    if (options.puzzle && !EnterPuzzle(driver, *options.puzzle)) return;

    // The event goes first, as RunRobot would wait for a level that an event run never asked for.
    if (options.robot && options.event) return RunMergeRobot(driver, options);
    if (options.robot) return options.puzzle ? RunPuzzleRobot(driver, options) : RunRobot(driver, options);

    float unwatched = options.level ? UnwatchedLevelSeconds : UnwatchedSeconds;
    // --seconds wins. Otherwise a run without a window ends after 30 seconds of a level or 1 of
    // anything else, and one with a window goes on until it is closed.
    float seconds = options.seconds.value_or(options.headless ? unwatched : INFINITY);
    if (options.costs)
        RunAndPrintCosts(driver, seconds);
    else if (options.shots.IsNone())
        driver.Run(seconds);
    else
        RunAndShoot(driver, seconds, options.shots, [] { return false; });
}

// Without --seed a campaign still has a fixed seed, so two such runs draw alike. Play derives the
// first morning from it as well, and both must use the same one.
uint64_t SeedOf(const Options& options) { return options.seed.value_or(1); }

// Answers whether all went well.
bool RunCampaign(const DriverSetup& setup, LocalServer* server, const Options& options) {
    CampaignPlan plan{.levels = *options.campaign,
                      .days = options.days.value_or(0),
                      .paysNothing = options.paysNothing,
                      .seed = SeedOf(options),
                      .skill = options.skill.value_or(cooking::RobotSettings::Best),
                      .kills = options.kills,
                      .monkey = options.monkey,
                      .serverFails = !options.faults.empty(),
                      .shots = options.shots};
    // Flushed line by line, so that a long campaign can be followed through a pipe and loses no
    // line if it breaks off.
    plan.print = [](const Text& line) { std::puts(line.Chars()), std::fflush(stdout); };
    // A campaign doesn't pass through RunGame, so it sets the hook for events by way of its own
    // plan.
    if (options.event) plan.beforeLaunch = [] { LaunchPlan::Instance().WhenLoggedIn = PassAllEventConditions; };
    CampaignEnd end = PlayCampaign(setup, server, plan);
    // The last screen and the faults go to stderr, which leaves stdout to the lines of the
    // campaign.
    if (!end.screen.IsEmpty()) std::fputs(end.screen.Chars(), stderr);
    for (const Text& fault : end.faults) std::fprintf(stderr, "%s\n", fault.Chars());
    return end.faults.empty();
}

void PrintStub(const Text& path) {
    Text stub = StubTemplate(path);
    if (stub.IsNone()) throw Error("No view is bound to \"" + path + "\"");
    std::fputs(stub.Chars(), stdout);
}

// Answers whether all went well.
bool Play(const Options& options) {
    DriverSetup setup = DriverSetupFor(ConfigurationController::Shipped(), options);
    // Comes before anything that touches the save, and is released last, because locals are
    // destroyed in reverse order. A game that keeps no files passes an empty Text in place of a
    // folder.
    const FolderLock onlyCopy(setup.keepsFiles ? PlayerFolder(setup) : Text());
    Text serverFolder = ServerFolderFor(setup);
    if (!serverFolder.IsNone() && !HasRoomForServer(serverFolder)) {
        std::fputs("The disk is full, so the game plays without its local server.\n", stderr);
        // Without the folder the signer below is a fresh one, and without the network no server is
        // started further down; both have to change together.
        serverFolder = Text();
        setup.hasNetwork = false;
    }
    const Signer signer = serverFolder.IsNone() ? Signer() : Signer::In(serverFolder);
    const stand_ins::StandIns standIns{signer};
    setup.services = standIns.Services();
    const std::unique_ptr<LogFile> log = OpenLog(setup, options.log);
    // A tour leaves here, before any server is started.
    if (!options.tour.IsNone()) return WalkTour(setup, options);

    std::optional<int64_t> firstMs;
    // A campaign gives the server a clock to follow from its first morning on; in other runs the
    // server keeps its own time.
    if (options.campaign) firstMs = FirstMorning(SeedOf(options)).ms;
    // Declared before the driver, and so destroyed after it: a game that uploads while it ends
    // still finds the server running.
    std::optional<LocalServer> server;
    if (setup.isDevelopment && setup.hasNetwork && options.WantsServer())
        server.emplace(serverFolder, signer, options.ServerWords(), firstMs);
    // No driver has been made yet: the campaign gets the setup and the server and is on its own
    // from here, with a null server when it plays without one.
    if (options.campaign) return RunCampaign(setup, server ? &*server : nullptr, options);
    Driver driver(setup);
    // The game must not have sent a request yet, so this stands between the making of the driver
    // and the launch.
    if (server) server->Introduce();
    if (options.gallery)
        ShowGallery(driver, options);
    else
        RunGame(driver, options);
    return true;
}

}  // namespace

}  // namespace launch

int main(int argc, char** argv) {
    launch::Options options;
    // The first word is the program's own name and is left out, so that gallery and stub are found
    // at index 0.
    engine::Text problem = launch::ReadOptions({argv + 1, argv + argc}, options);
    if (!problem.IsNone()) {
        std::fprintf(stderr, "%s.\n%s", problem.Chars(), launch::Usage);
        return 2;
    }
    if (options.help) {
        std::fputs(launch::Usage, stdout);
        return 0;
    }
    try {
        // Exit codes: 0 when all went well, 1 when a tour or campaign found faults or an Error was
        // thrown, 2 when the options were wrong.
        if (options.stub.IsNone()) return launch::Play(options) ? 0 : 1;
        launch::PrintStub(options.stub);
        return 0;
    } catch (const engine::Error& error) {
        std::fprintf(stderr, "%s.\n", error.Message().Chars());
        return 1;
    }
}
