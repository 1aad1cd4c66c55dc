#include "game/launch/tour/tour_walk.h"

#include <chrono>
#include <thread>

#include "engine/platform/screenshot.h"
#include "engine/ui/drawing.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "game/ads/offers/tour_videos.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/launch/costs.h"
#include "game/launch/launch_plan.h"
#include "game/launch/tour/tour_checks.h"
#include "game/launch/tour/tour_sight.h"
#include "game/net/messages/item_changes.h"
#include "game/ui/home_screen.h"

namespace launch {

namespace {

constexpr float LongestWaySeconds = 60, LongestWaitSeconds = 10;
constexpr float QuietAtHomeSeconds = 1.5f;   // longer than the pause between two popups
constexpr float PopupSwellsSeconds = 0.35f;  // meanwhile a tap may miss its close button
constexpr float BetweenTapsSeconds = 0.4f;   // faster ones are a double tap
constexpr float AfterTapSeconds = 1;         // for a window to answer, clip and all
constexpr float LongestLingerSeconds = 6;    // of what goes by itself
constexpr int MostTapsToLeave = 12;
// A screen is drawn now and then, so that what lies below a window is there before it; and all along after a tap.
constexpr int FramesToAGlance = 5, FramesAfterTap = 20;

void Equip(const TourPlayer& player) {
    if (player.pastLevel > 0) BookWinsBefore(player.pastLevel + 1);
    if (!player.has.empty())
        for (auto [id, amount] : CommonUtils::GetProceedsList(player.has))
            CommonUtils::AddReward(id, amount, {ItemChangeReason::CreateProfile}, true);
    player.before();
}

}  // namespace

TourWalk::TourWalk(Driver& driver, const TourStop& stop, Screen* screen) : driver(driver), stop(stop), screen(screen) {
    auto hear = [](void* self, LogLevel level, TextView line) { static_cast<TourWalk*>(self)->Hear(level, line); };
    outerLog = SetLogTarget({hear, this});
}

TourWalk::~TourWalk() { SetLogTarget(outerLog); }

// --- the visit -------------------------------------------------------------------------------------------------------

void TourWalk::LeadThere() {
    LaunchPlan::Instance().Hurry();
    LaunchPlan::Instance().StopsBeforeLogin = true;
    MyMain::Launch();
    Frame();
    WithholdAdsOnTour();
    ForgetComplaints();
    stop.leadThere(*this);
    if (!ComesTrue([this] { return bool(OwnWindow()); }, LongestWaitSeconds))
        throw Error(Format("{0} doesn't open; {1}", stop.window->name, WhatIsOpen()));
    // Its clips begin once it is in sight, however long its pictures take.
    if (screen) Drawing::Current().ShowOn(screen);
    if (!ComesTrue([this] { return IsInSight(OwnWindow()); }, LongestWaitSeconds))
        throw Error(Format("{0} opens, but isn't seen; {1}", stop.window->name, WhatIsOpen()));
}

List<Text> TourWalk::Visit(const Text& picturePath) {
    List<Text> faults;
    try {
        LeadThere();
        Wait(settleSeconds);
        Ref<Component> window = OwnWindow();
        if (!window) throw Error("it is gone before it has settled; give it fewer settleSeconds");
        if (!picturePath.IsNone() && !SaveScreenshot(picturePath)) throw Error("its picture is empty");
        faults = FaultsInTexts(*window->node);
        for (const Text& fault : UnfinishedParts(*window->node)) faults.push_back(fault);
        if (!stays) Leave();
    } catch (const Error& error) {
        faults.push_back(error.Message());
    }
    std::lock_guard hold(complaintsLock);
    for (const Text& line : complaints) faults.push_back("it logs: " + line);
    return faults;
}

double TourWalk::TimeOpening() {
    isTimed = true;
    LeadThere();
    Wait(settleSeconds);
    return longestFrameMs;
}

void TourWalk::Leave() {
    Ref<Component> window = OwnWindow();
    for (const Text& path : leftBy) {
        Wait(BetweenTapsSeconds);
        Tap(path);
    }
    bool isLeft = leftBy.empty() ? FindsWayOut(window) : ComesTrue([&] { return !IsUp(window); }, LongestLingerSeconds);
    if (!isLeft) throw Error("its buttons don't take it away; name the taps in leftBy, or say that it stays");
}

// Each button once, also those of the windows that they open. Without any, a touch beside it.
bool TourWalk::FindsWayOut(Ref<Component> window) {
    auto isGone = [&] { return !IsUp(window); };
    List<Ref<Component>> below = OpenWindows();
    below.Remove(window);
    List<Ref<Node>> tried;
    for (float waited = 0; waited < LongestLingerSeconds && tried.size() < MostTapsToLeave;) {
        if (Ref<Node> button = NextButtonToLeave(window, below, tried)) {
            if (!IsSeen(*PixelThatReaches(*button))) {
                if (isGone()) return true;
                waited += PopupSwellsSeconds;  // it may never be seen
                continue;
            }
            tried.push_back(button);
            TapAt(*PixelThatReaches(*button));
        } else {
            TapAt({1, 1});
            waited += AfterTapSeconds;
        }
        if (ComesTrue(isGone, AfterTapSeconds)) return true;
        if (!isOnTheWay && tried.size() == 1 && IsCloseButton(*tried.front()))
            throw Error(Format("{0} doesn't close it", tried.front()->Path()));
    }
    return false;
}

Ref<Component> TourWalk::OwnWindow() const { return FindShown(*stop.window); }

// --- the way ---------------------------------------------------------------------------------------------------------

void TourWalk::Home(const TourPlayer& player) {
    auto isAtHome = [] {
        return MyMain::myGame().Fsm.CurrentType() == FsmStateType::Decoration && HasOpenScreen() &&
               HomeScreen::IsCanCliciked();
    };
    Travel(player, isAtHome, QuietAtHomeSeconds);
}

void TourWalk::Level(int levelId, const TourPlayer& player) {
    LaunchPlan::Instance().Level.emplace().LevelID = levelId;
    LaunchPlan::Instance().Seed = 1;
    Travel(player, [] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; }, 0);
}

void TourWalk::Travel(const TourPlayer& player, const Function<bool()>& isThere, float quietSeconds) {
    LaunchPlan::Instance().StopsBeforeLogin = false;
    LaunchPlan::Instance().WhenLoggedIn = [player] { Equip(player); };
    isOnTheWay = true;
    float quiet = 0;
    for (float spent = 0; quiet <= quietSeconds || player.meetsIt; spent += driver.FrameSeconds()) {
        if (spent > LongestWaySeconds) throw Error("the way there doesn't end; " + WhatIsOpen());
        Frame();
        if (player.meetsIt && OwnWindow()) break;
        Ref<Component> popup = PopupInTheWay();
        bool isClear = !popup;
        if (popup) Wait(PopupSwellsSeconds);
        if (IsUp(popup) && !FindsWayOut(popup)) throw Error(Format("{0} bars the way there", popup->Type().name));
        bool isQuiet = isClear && isThere() && !IsBehindCurtain();
        quiet = isQuiet ? quiet + driver.FrameSeconds() : 0;
    }
    isOnTheWay = false;
}

Ref<Node> TourWalk::Find(TextView path) {
    if (!ComesTrue([&] { return !NodesEndingIn(path).empty(); }, LongestWaitSeconds))
        throw Error(Format("there is no \"{0}\"; {1}", path, WhatIsOpen()));
    return NodesEndingIn(path).back();
}

void TourWalk::Tap(TextView path) {
    Find(path);
    std::optional<Vec2> pixel, before;
    lastTap = frames;  // nothing takes one before it is seen
    auto restsInReach = [&] {
        before = std::exchange(pixel, std::nullopt);
        for (Ref<Node> node : NodesEndingIn(path))
            if (!pixel && !Drawing::Current().IsAwaited(*node)) pixel = PixelThatReaches(*node);
        return pixel && before && (*pixel - *before).Length() < 1;
    };
    if (!ComesTrue(restsInReach, LongestWaitSeconds))
        throw Error(Format("no touch reaches \"{0}\"; {1}", path, WhatIsOpen()));
    TapAt(*pixel);
}

// Nothing takes a tap before it is seen, and then it may still swell. Answers whether it was: no time has passed if so.
bool TourWalk::IsSeen(Vec2 pixel) {
    if (!screen) return true;
    Drawing::Current().ShowOn(screen);
    auto isSeen = [&] {
        Scratch<Ref<Node>> hits = HitsAt(pixel);
        return hits.empty() || !Drawing::Current().IsAwaited(*hits.front());
    };
    if (isSeen()) return true;
    // What lacks pictures is seen after a while without them, but only if every frame until then is drawn.
    ComesTrue([&] { return lastTap = frames, isSeen(); }, LongestWaitSeconds);
    Wait(PopupSwellsSeconds);
    return false;
}

void TourWalk::TapAt(Vec2 pixel) {
    IsSeen(pixel);
    lastTap = frames;
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        Input::Current().ReportTouch(0, phase, pixel);
        Frame();
    }
}

void TourWalk::Wait(float seconds) {
    ComesTrue([] { return false; }, seconds);
}

void TourWalk::WaitUntil(const Function<bool()>& isSo, float atMostSeconds) {
    if (!ComesTrue(isSo, atMostSeconds)) throw Error("its stop waits in vain; " + WhatIsOpen());
}

bool TourWalk::ComesTrue(const Function<bool()>& isSo, float atMostSeconds) {
    for (float waited = 0; !isSo(); waited += driver.FrameSeconds()) {
        if (waited >= atMostSeconds) return false;
        Frame();
    }
    return true;
}

void TourWalk::Frame() {
    bool isAfterTap = frames < lastTap + FramesAfterTap, isOpening = OwnWindow() || (!isOnTheWay && isAfterTap);
    // Behind a curtain, what it will show is made ready picture by picture.
    bool isMadeReady = isTimed && IsBehindCurtain();
    bool isSeen = screen && (++frames % FramesToAGlance == 0 || isOpening || isAfterTap || isMadeReady);
    if (isSeen && Drawing::Current().ShownOn() != screen) Drawing::Current().ShowOn(screen);
    double start = MillisecondsOfThread();
    if (!(isSeen ? driver.Run(0) : driver.Hurry())) throw Error("the game has quit");
    double ms = MillisecondsOfThread() - start;
    if (isOpening) longestFrameMs = std::max(longestFrameMs, ms);
    // A player's frame lasts that long, and pictures are decoded meanwhile. What soon goes by itself would else be gone
    // before it is seen.
    if (Ref window = OwnWindow(); isSeen && window && Drawing::Current().IsAwaited(*window->node))
        std::this_thread::sleep_for(std::chrono::duration<float>(driver.FrameSeconds()));
    if (isOnTheWay && !OwnWindow()) ForgetComplaints();
}

// --- the log ---------------------------------------------------------------------------------------------------------

void TourWalk::Hear(LogLevel level, TextView line) {
    if (outerLog.sink) outerLog.sink(outerLog.owner, level, line);
    if (!IsComplaint(level, line)) return;
    std::lock_guard hold(complaintsLock);
    if (!complaints.Contains(Text(line))) complaints.emplace_back(line);
}

void TourWalk::ForgetComplaints() {
    {
        std::lock_guard hold(complaintsLock);
        if (complaints.empty()) return;
        complaints.clear();
    }
    SetLogTarget(SetLogTarget({}));  // so that what is logged only once comes again
}

}  // namespace launch
