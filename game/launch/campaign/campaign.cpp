/*
 * Plays the game from launch to launch by a robot's touches and reports on it. Play runs PlayOn,
 * which steps the player until the levels and days are done; a GameEnded thrown on the way leads
 * to Restart and a new launch, an Error ends the campaign. Meanwhile the phone calls EndFrame in
 * each frame, where the ledger is checked, the level is followed and a death may be rolled. The
 * log passes through Hear, which demotes the errors that the plan itself provokes and collects the
 * others as faults.
 */
#include "game/launch/campaign/campaign.h"

#include <sys/resource.h>

#include <mutex>
#include <set>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"
#include "engine/outside/arrivals.h"
#include "engine/platform/screenshot.h"
#include "engine/scene/node_tree.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/level_report.h"
#include "game/framework/my_main.h"
#include "game/framework/user_data_moudule.h"
#include "game/launch/campaign/campaign_player.h"
#include "game/launch/campaign/ledger.h"
#include "game/launch/campaign/monkey.h"
#include "game/launch/campaign/month.h"
#include "game/launch/tour/tour_sight.h"
#include "game/save/storage_manager.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/services/support/faq_model.h"

namespace launch {

// The members of these two are keys of the lines that are printed.
struct CampaignPurse {
    // The keys are the old and the new kind added up.
    int coins{}, gems{}, keys{};
};
RECORD(CampaignPurse)

struct CampaignSummary {
    // Errors counts repetitions too, unlike the list of errors in Campaign, which holds each text
    // once.
    int levels{}, won{}, errors{}, kills{};
    int secondsPlayed{};
    float realSeconds{};
    int peakMegabytes{};
    List<Text> windows;
};
RECORD(CampaignSummary)

namespace {

// Counted in seconds played, not in real ones. A puzzle level newly reached and a night's rest
// start the count afresh as well.
constexpr double StuckAfterSeconds = 900;   // without a level beginning or ending
constexpr double QuietAtTheEndSeconds = 3;  // longer than the pause between two popups
constexpr double SecondsBetweenLevelShots = 20;
constexpr int MostShotsInARow = 20;   // of one window, in which the robot may be stuck
constexpr int MostShotsInAMonth = 3;  // of one window
constexpr TextView CouponLink = "https://saffron.example/link?route=coupon&couponId=WELCOME";
constexpr int MonkeyTouchesBetweenLevels = 60, ErrorsToldAtTheEnd = 10;
// Most deaths come where they can do harm: outside of the kitchen, and just after something was paid or given.
constexpr float MeanLifeCooking = 400, MeanLifeElsewhere = 90;
constexpr float ChanceToDieOverAPayment = 0.15f;
constexpr float ChanceOfAClumsyVisit = 0.2f;  // in a month, so that levels are lost too
constexpr int LatestDeathAfterAPayment = 3;   // frames

// Of two JSON objects.
Text AsOneObject(const Text& first, const Text& second) {
    // The first loses its closing brace and the second its opening one: {"a":1} and {"b":2} become
    // {"a":1,"b":2}. Both must have a member, or a stray comma would remain.
    return Format("{0},{1}", first.View().substr(0, first.Bytes() - 1), second.View().substr(1));
}

// The server had taken it before the game died; now it is given.
constexpr TextView PaidBeforeADeath = "IAPManager: verify purchase duplicate";

// After a night, until the server has told the time.
constexpr TextView ClockHasJumped = "时间前调";

// The game logs it as an error, though it is the player who said no in the store's sheet.
bool IsRefusedPayment(TextView line) {
    // These texts must open the line, whereas IsOfAFault finds its traces anywhere in it.
    return line.starts_with("OnPurchased failed with reason") || line.starts_with("OnPurchaseFailed product");
}

// What is logged of a request that the server was told to fail, and of what needed it: a purchase, the login, the time.
// A purchase for an event waits until its list has come.
constexpr TextView TracesOfFaults[] = {"a fault on order",
                                       "no network",  // a game without a server
                                       "transfer closed",
                                       "Operation timed out",
                                       "HTTP status",
                                       "The answer is no ",
                                       "Unknow",  // without a word from the server
                                       "IAPManager: prepare product",
                                       "IAPManager: verify purchase duplicate",
                                       "of the shop can't be granted",
                                       "not login",
                                       "the token is not valid",
                                       ClockHasJumped};

bool IsOfAFault(TextView line) {
    return std::ranges::any_of(TracesOfFaults, [line](TextView trace) { return Contains(line, trace); });
}

int PeakMegabytes() {
    // On Linux the figure is in kilobytes, hence the single division. It is the peak of the whole
    // process, so a campaign played earlier in the same process counts too.
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    return int(usage.ru_maxrss / 1024);
}

// Good for one Play. The log target and the callbacks of the phone and the hand hold its address,
// so it must stay where it was built.
class Campaign {
public:
    Campaign(const DriverSetup& setup, LocalServer* server, const CampaignPlan& plan);
    // The log would otherwise go on calling into an object that is gone. The body of a destructor
    // runs before the members are destroyed, so Hear still finds its lock until then.
    ~Campaign() { SetLogTarget(outerLog); }
    CampaignEnd Play();

private:
    void Launch();
    void PlayOn();
    // The target grows with the days: with 3 levels a day it is 6 once the second day has begun,
    // so after 4 levels two more are wanted. Lost and broken-off levels count as well.
    bool WantsLevel() const { return summary.levels < plan.levels * (month ? month->DaysBegun() : 1); }
    void LetMonkeyTouch();
    void Restart(GameEnded ending);
    bool EndFrame();
    bool IsTimeToDie(bool hasPaid);
    void FollowLevel();
    void FollowPuzzles();
    void TellOfLevel();
    void Audit();
    void NoteScreen();
    void Shoot();
    void Hear(LogLevel level, TextView line);
    void TellOfTheWhole();

    // A reference, so the plan must outlive the campaign; PlayCampaign keeps its copy until Play
    // has returned.
    const CampaignPlan& plan;
    SystemClock realClock;
    // Two streams from one seed: the robot's choices and the game's own draws. An extra draw in
    // one does not shift the other, which keeps a seed repeatable.
    Random random{plan.seed}, gamesRandom{plan.seed};
    ReplacedRandom seeded{gamesRandom};
    Ledger ledger;

    LogTarget outerLog;
    std::mutex errorsLock;  // workers log too
    List<Text> errors;      // each once
    bool isDying = false;

    // Members are built in the order of declaration: the hand needs the phone, and the player
    // needs both.
    RobotPhone phone;
    RobotHand hand{phone};
    CampaignPlayer player{phone, hand};
    // Filled when the plan has days, and also the sign by which the other methods know that a
    // month is played.
    std::optional<Month> month;
    MonthReport monthReport;

    CampaignSummary summary;
    std::set<std::string> windows;
    std::optional<cooking::LevelReport> level;  // from its beginning until the player has left it
    // The first is in real seconds, the other three in seconds played; they must not be compared
    // with each other.
    double levelBegan = 0, lastProgress = 0, lastShot = 0, quietSince = 0;
    int monkeyTouchesLeft = 0, shots = 0, highestPuzzle = 0;
    Text lastShotName;
    Map<Text, int> shotsOf;
    // Empty while no death hangs over a payment.
    std::optional<int> framesToLive;
    bool needsAudit = false, isOver = false;
};

Campaign::Campaign(const DriverSetup& setup, LocalServer* server, const CampaignPlan& plan)
    : plan(plan), phone(setup, server, FirstMorning(plan.seed)) {
    // It captures nothing and gets the campaign as its first argument, the way Hear itself calls
    // the outer sink with its owner.
    auto hear = [](void* self, LogLevel level, TextView line) { static_cast<Campaign*>(self)->Hear(level, line); };
    outerLog = SetLogTarget({hear, this});
    phone.Dies = [this] { return EndFrame(); };
    // Each act of the hand is photographed beforehand, and restarts the quiet time that PlayOn
    // waits for.
    hand.AboutToAct = [this] {
        Shoot();
        quietSince = phone.SecondsPlayed();
    };
    // Without days the month stays empty and the player gets no explorer, so it keeps to the main
    // road.
    if (plan.days == 0) return;
    month.emplace(phone, hand, random, plan.days);
    month->explorer.paysNothing = plan.paysNothing;
    month->print = [&plan](const Text& line) { plan.print(line); };
    player.explorer = &month->explorer;
}

CampaignEnd Campaign::Play() {
    CampaignEnd end;
    Launch();
    try {
        while (true) {
            // The inner try catches the end of one run and the loop plays on. Restart is called
            // from its handler, so an Error thrown there passes to the outer catch and ends the
            // campaign.
            try {
                PlayOn();
                break;
            } catch (GameEnded ending) {
                Restart(ending);
            }
        }
    } catch (const Error& error) {
        end.faults.push_back(error.Message());
        // With no scene there is no screen to describe, and the fault goes back without a summary
        // line.
        if (!Scene::Exists()) return end;
        for (Ref<Node> root : Scene::Current().Roots())
            for (Ref<Canvas> canvas : root->AllBelow<Canvas>())
                if (canvas->fillsScreen) end.screen = end.screen + TreeOf(*canvas->node, false);
    }
    // Set before the picture, so that Shoot takes the last one whatever its limits say.
    isOver = true;
    Shoot();
    if (month && StorageManager::Instance().Inited())
        Guarded("the report of the month", [this] { monthReport = month->Report(); });
    phone.SwitchOff(false);
    TellOfTheWhole();
    // The faults hold at most ten logged texts, after the one that stopped the campaign, if any.
    // With 14 different errors the first 10 are told, while the summary has the full count.
    for (int i = 0; i < std::min(errors.size(), ErrorsToldAtTheEnd); ++i) end.faults.push_back("It logs: " + errors[i]);
    return end;
}

// Runs for the first start and after each restart. The listeners and the robot's settings must be
// in place before MyMain::Launch, or the first frames would pass without them.
void Campaign::Launch() {
    phone.SwitchOn();
    ledger.Listen();
    if (month) month->homecomings.Listen();
    // Rolled anew at each launch, so a restart within a visit may change the skill. Outside of a
    // month nothing is drawn.
    bool isClumsy = month && random.Unit() < ChanceOfAClumsyVisit;
    cooking::RobotSettings::Instance().StandIn(isClumsy ? 0 : plan.skill);
    plan.beforeLaunch();
    MyMain::Launch();
    if (month && month->explorer.Begins("coupon")) Outside<DeepLinks>().ReportLink(CouponLink);
}

void Campaign::PlayOn() {
    quietSince = phone.SecondsPlayed();
    while (true) {
        if (month) month->Look();
        // The quiet time is pushed forward as long as a level is wanted or the player is
        // elsewhere. It has to pass at home without a break, or a popup about to open would be
        // missed.
        if (WantsLevel() || !CampaignPlayer::IsAtHome()) quietSince = phone.SecondsPlayed();
        if (phone.SecondsPlayed() - quietSince >= QuietAtTheEndSeconds) {
            // The books are checked before the night or the end. Without a month, or when it has
            // no visit left, the campaign is over here.
            Audit();
            if (!month || !month->RestUntilNextVisit()) return;
            lastProgress = phone.SecondsPlayed();
        }
        if (phone.SecondsPlayed() - lastProgress > StuckAfterSeconds)
            throw Error(Format("The robot is stuck after {0} levels; {1}", summary.levels, WhatIsOpen()));
        NoteScreen();
        FollowPuzzles();
        bool isShotDue = !plan.shots.IsNone() && phone.SecondsPlayed() - lastShot > SecondsBetweenLevelShots;
        // In the kitchen the player mostly waits and the hand does not act, so AboutToAct takes no
        // pictures there; the clock has to.
        if (isShotDue && CampaignPlayer::IsCooking()) Shoot();
        if (monkeyTouchesLeft > 0 && !level)
            LetMonkeyTouch();
        else
            player.Step(WantsLevel());
    }
}

void Campaign::LetMonkeyTouch() {
    --monkeyTouchesLeft;
    // Random touches go straight to the phone, past the hand, so the picture that AboutToAct would
    // take is asked for here.
    Shoot();
    TouchAtRandom(phone, random);
}

// --- deaths ----------------------------------------------------------------------------------------------------------

bool Campaign::EndFrame() {
    // After a restart the audit waits for the first frame in which the storage is loaded. The
    // level is followed before the death is rolled, so the roll knows whether the player is
    // cooking. Without kills in the plan nothing is drawn.
    bool hasPaid = ledger.EndFrame();
    if (needsAudit && StorageManager::Instance().Inited()) Audit();
    if (month) month->EndFrame();
    FollowLevel();
    return plan.kills && IsTimeToDie(hasPaid);
}

bool Campaign::IsTimeToDie(bool hasPaid) {
    if (hasPaid && !framesToLive && random.Unit() < ChanceToDieOverAPayment)
        framesToLive = random.IntUpTo(0, LatestDeathAfterAPayment);
    // A count of 2 lets this frame and the next pass and ends the game in the one after; 0 ends it
    // in the frame of the payment. Restart clears the count.
    if (framesToLive) return (*framesToLive)-- == 0;
    bool isCooking = level && level->result == "unfinished";
    // Frame time over mean life is the chance for one frame. Outside of the kitchen, at 30 frames
    // a second, that is 1 in 2700, hence a death in about 90 seconds. A level that is won or lost
    // but not yet left counts as outside.
    return random.Unit() < phone.FrameSeconds() / (isCooking ? MeanLifeCooking : MeanLifeElsewhere);
}

// Nobody is asked whether to quit, unless the monkey or who tries every button has brought that up.
void Campaign::Restart(GameEnded ending) {
    if (!plan.monkey && !month && ending == GameEnded::Quit) throw Error("The game has quit");
    bool isKilled = ending == GameEnded::Killed;
    LogInfo(isKilled ? "[campaign] the game is killed" : "[campaign] the game is closed");
    // Told before the phone goes off, since the line includes what the player holds at this
    // moment.
    if (level) TellOfLevel();
    summary.kills += isKilled;
    framesToLive.reset();
    if (isKilled) ledger.GameDied();
    if (services::FAQModel::Instance().IsDeletionConfirm) ledger.AccountDeleted();
    isDying = isKilled;
    phone.SwitchOff(isKilled);
    isDying = false;
    // The books can't be checked until the next run has loaded its storage, so EndFrame does it
    // then.
    needsAudit = true;
    Launch();
}

void Campaign::Audit() {
    // A fault becomes an Error, which ends the campaign through Play.
    needsAudit = false;
    if (List<Text> faults = ledger.Audit(); !faults.empty()) throw Error(Join(faults, ". "));
}

// --- what it tells ---------------------------------------------------------------------------------------------------

void Campaign::FollowLevel() {
    Ref<cooking::MyTinyGame> play = MyMain::myGame().IsInTinyGame() ? MyMain::myGame().GetTinyGame() : nullptr;
    // The player has left the level, or it is still being built. The report kept from the last
    // frame is told once, and the books are checked after it.
    if (!play || !play->IsBuilt()) {
        if (!level) return;
        TellOfLevel();
        return Audit();
    }
    if (!level) {
        levelBegan = realClock.RealSeconds();
        lastProgress = lastShot = phone.SecondsPlayed();
    }
    // Replaced in each frame: once the level is gone it can't be asked any more, and this last
    // report is what remains.
    level = cooking::ReportOf(*play, realClock.RealSeconds() - levelBegan);
}

// They get no line, but who wins them is not stuck.
void Campaign::FollowPuzzles() {
    if (!StorageManager::Instance().Inited()) return;
    // Only a new highest level counts as progress: going from 4 to 5 does, playing 3 again does
    // not.
    int reached = second_game::BrenvikEnv::GetCurrentMainLevel();
    if (reached <= highestPuzzle) return;
    highestPuzzle = reached;
    lastProgress = phone.SecondsPlayed();
}

void Campaign::TellOfLevel() {
    auto held = UserDataMoudule::GetRes;
    CampaignPurse purse{held(ResourceId::Coin), held(ResourceId::Gem),
                        held(ResourceId::Key) + held(ResourceId::NewKey)};
    plan.print(AsOneObject(ToJson(*level), ToJson(purse)));
    ++summary.levels;
    summary.won += level->result == "won";
    if (level->result == "lost") player.LevelLost(level->level);
    level.reset();
    lastProgress = phone.SecondsPlayed();
    // The level just told is already counted, so no touches follow the last one that is wanted.
    // With 5 levels in the plan, the monkey comes after the first four.
    if (plan.monkey && WantsLevel()) monkeyTouchesLeft = MonkeyTouchesBetweenLevels;
}

void Campaign::TellOfTheWhole() {
    summary.secondsPlayed = int(phone.SecondsPlayed());
    // Rounded to thousandths: 12.34567 is told as 12.346.
    summary.realSeconds = float(std::round(realClock.RealSeconds() * 1000) / 1000);
    summary.peakMegabytes = PeakMegabytes();
    summary.windows.MakePresent();
    // They come out sorted and each once, because they were gathered in a set.
    for (const std::string& name : windows) summary.windows.emplace_back(name);
    plan.print(month ? AsOneObject(ToJson(summary), ToJson(monthReport)) : ToJson(summary));
}

void Campaign::NoteScreen() {
    for (Ref<Component> window : OpenWindows()) windows.insert(window->Type().name);
}

void Campaign::Shoot() {
    if (plan.shots.IsNone()) return;
    Ref<UIWindow> front = WindowInFront();
    // What lies in front gives the name: a sheet of the system before a window, a window before
    // the level. The name is both the key of the count and part of the file's name.
    const char* name = SystemSheet() ? "StandIn" : front ? front->Type().name : level ? "Level" : "Scene";
    // Outside of a month a change of name clears the counts, so the limit holds for pictures in a
    // row. In a month they are kept, and the limit holds for the whole of it.
    if (!month && std::exchange(lastShotName, name) != name) shotsOf.clear();
    // The count grows even when no picture is taken, but the number in the file's name does not,
    // so the files are numbered without gaps.
    if (++shotsOf[name] <= (month ? MostShotsInAMonth : MostShotsInARow) || isOver)
        SaveScreenshot(Format("{0}/{1:D4}_{2}.png", plan.shots, ++shots, name));
    lastShot = phone.SecondsPlayed();
}

// What a dying game says of its disk is the death's doing.
void Campaign::Hear(LogLevel level, TextView line) {
    std::lock_guard hold(errorsLock);
    if (isDying) return;
    // Here and below an expected error is demoted to information: it still reaches the outer log,
    // but is neither counted nor listed as a fault.
    if (month && month->HasJustRested() && line == ClockHasJumped) level = LogLevel::Info;
    if ((plan.monkey || month) && IsRefusedPayment(line)) level = LogLevel::Info;
    if (plan.kills && line.starts_with(PaidBeforeADeath)) level = LogLevel::Info;
    if (plan.serverFails && IsOfAFault(line)) level = LogLevel::Info;
    if (outerLog.sink) outerLog.sink(outerLog.owner, level, line);
    if (level != LogLevel::Error) return;
    ++summary.errors;
    if (!errors.Contains(Text(line))) errors.emplace_back(line);
}

}  // namespace

// Seed 7 begins 105 days after seed 0, and seed 17 on the same morning as seed 7. The product must
// be 64 bits wide: 135 days are 11,664,000,000 ms.
DateTime FirstMorning(uint64_t seed) { return DateTime::Of(2027, 1, 1, 9) + int64_t(seed % 10) * 15 * DayMs; }

CampaignEnd PlayCampaign(const DriverSetup& setup, LocalServer* server, const CampaignPlan& plan) {
    // The plan is copied because it may need a change: without a server, requests fail in each
    // run, and what the log says of that must not count as errors.
    CampaignPlan withTraces = plan;
    withTraces.serverFails |= !server;
    return Campaign(setup, server, withTraces).Play();
}

}  // namespace launch
