/*
 * Joins the engine to the machine and ticks it frame by frame. Driver::Run repeats Machine::Frame,
 * which passes on the window's size and the system's events and then takes one of two paths. With
 * a window, the real time since the last frame is measured, capped and followed by a sleep;
 * without one, each frame has the same length and waits for the network instead. Unless the game
 * is paused, both end in Advance, which cuts the time into steps for the engine.
 */
#include "engine/platform/driver.h"

#include <SDL.h>
#include <malloc.h>

#include <thread>

#include "engine/audio/speaker.h"
#include "engine/base/error.h"
#include "engine/base/files.h"
#include "engine/base/http_transport.h"
#include "engine/base/log.h"
#include "engine/base/memory_files.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/draw/screen.h"
#include "engine/outside/desktop_device.h"
#include "engine/platform/content.h"
#include "engine/platform/events.h"
#include "engine/scene/application.h"
#include "engine/scene/engine.h"
#include "engine/ui/drawing.h"
#include "engine/ui/input.h"

namespace engine {

namespace {

constexpr float UsualFrameSeconds = 1.0f / 60, CalmFrameSeconds = 1.0f / 30;
constexpr double SecondsUntilCalm = 2;           // since the last touch
constexpr double LongestFrameSeconds = 1.0 / 3;  // the game doesn't catch up on a longer stall
constexpr float LongestStepSeconds = 1.0f / 20;
constexpr int BackgroundNapMs = 250;
constexpr std::chrono::seconds LongestUnseenWait{5};  // a busy machine answers late, and runs should repeat themselves

// Also makes Ctrl-C close the game as the window's button does.
struct SystemEvents {
    SystemEvents() { SDL_InitSubSystem(SDL_INIT_EVENTS); }
    ~SystemEvents() { SDL_QuitSubSystem(SDL_INIT_EVENTS); }
};

// Frames that nobody sees run far ahead of real time, and would be long over when an answer comes: so they wait for it.
class AwaitedNetwork : public HttpTransport {
public:
    void Begin(std::shared_ptr<HttpExchange> exchange) override {
        fresh.push_back(exchange);
        network->Begin(std::move(exchange));
    }
    // For the requests since the last call.
    void AwaitAnswers(std::chrono::milliseconds patience) {
        // One deadline serves all requests: three of them with a patience of 5 s take 5 s together
        // at most, not 15.
        auto end = std::chrono::steady_clock::now() + patience;
        for (const auto& exchange : std::exchange(fresh, {})) exchange->AwaitEnd(end);
    }

private:
    std::unique_ptr<HttpTransport> network = NetworkTransport();
    std::vector<std::shared_ptr<HttpExchange>> fresh;
};

FolderPlaces PlacesOnMachine(const DriverSetup& setup) {
    Text home = PlayerFolder(setup);
    return {home + "/persistent", home + "/temporary", home + "/data", ContentFolder()};
}

std::vector<OutsideService*> Together(OutsideService& first, std::vector<OutsideService*> others) {
    others.insert(others.begin(), &first);
    return others;
}

std::optional<Screen> WindowFor(const DriverSetup& setup) {
    if (setup.headless) return std::nullopt;
#ifdef __GLIBC__
    // Pixels on their way to the graphics card go back to the system at once. In the heap they would leave holes, which
    // soon were as large as all pictures together.
    mallopt(M_MMAP_THRESHOLD, 128 << 10);
#endif
    // Otherwise SDL swallows the click that brings the window to the front, and the game wouldn't
    // see it.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    return Screen::Window(setup.name, setup.width, setup.height);
}

}  // namespace

Text PlayerFolder(const DriverSetup& setup) {
    if (!setup.home.IsNone()) return setup.home;
    std::unique_ptr<char, void (*)(void*)> usual(SDL_GetPrefPath("", setup.name.Chars()), SDL_free);
    if (!usual) throw Error(Text("There is no folder for the player's files: ") + SDL_GetError());
    return usual.get();
}

// Members are built in this order and destroyed in reverse. The speaker's initialiser reads the
// window, and the engine comes after the files, network, speaker and device it is given, so it is
// gone before them.
struct Driver::Machine {
    explicit Machine(const DriverSetup& setup);
    void Frame();
    void UnseenFrame();
    void WindowFrame();
    void Advance(float seconds);
    void FollowWindow();
    void FollowSettings();
    void SleepUntilNextFrame(bool hasDrawn);

    SystemEvents events;
    std::optional<Screen> window;
    SystemClock systemClock;
    ManualClock ownClock;
    ManualClock& steppedClock;
    std::unique_ptr<Files> ownFiles;
    Files* files;
    AwaitedNetwork network;
    std::unique_ptr<Speaker> speaker = window ? OpenSpeaker() : nullptr;
    DesktopDevice device;
    Engine engine;

    float frameSeconds;                                             // every one without a window, else the usual one
    double lastFrame = 0, nextFrame = 0, lastTouch = 0;             // real seconds
    // Empty at first, so that the first FollowSettings finds a difference in each and tells the
    // system.
    std::optional<bool> verticalSync, screenNeverSleeps, keyboard;  // as the system knows them
};

// The engine runs on the real clock only with a window, without mayHurry and without a given
// clock. In all other cases it gets the stepped clock, which moves when a frame advances it.
Driver::Machine::Machine(const DriverSetup& setup)
    : window(WindowFor(setup)),
      steppedClock(setup.clock ? *setup.clock : ownClock),
      ownFiles(setup.keepsFiles ? MachineFiles(PlacesOnMachine(setup))
                                : std::make_unique<MemoryFiles>(&BuiltInFiles())),
      files(setup.files ? setup.files : ownFiles.get()),
      device(*files, {.productName = setup.name,
                      .packageId = setup.packageId,
                      .versionName = setup.versionName,
                      .versionCode = setup.versionCode}),
      engine(
          {.clock = window && !setup.mayHurry && !setup.clock ? static_cast<WallClock*>(&systemClock) : &steppedClock,
           .files = files,
           .content = &BuiltInContent(),
           .network = &network,
           .speaker = speaker.get(),
           .isDevelopment = setup.isDevelopment,
           .services = Together(device, setup.services)}),
      frameSeconds(window ? UsualFrameSeconds : 1.0f / static_cast<float>(setup.headlessFramesPerSecond)) {
    device.hasNetwork = setup.hasNetwork;
    if (!setup.language.IsNone()) device.SetLanguage(setup.language);
    // The own clock starts at the machine's present time and zone; one given in the setup is left
    // as it is.
    ownClock.utcMs = systemClock.UtcMs();
    ownClock.zoneMinutes = static_cast<int>(systemClock.ZoneOffsetMs() / 60'000);
    ownClock.zoneName = systemClock.ZoneName();
    Display::Current().Report({static_cast<float>(setup.width), static_cast<float>(setup.height)});
    if (!window) return;
    FollowWindow();
    Drawing::Current().ShowOn(&*window);
}

// The size is renewed before the events are read, because mouse and finger positions are computed
// from it.
void Driver::Machine::Frame() {
    if (window) FollowWindow();
    if (ReportSystemEvents(window ? window->Density() : 1)) {
        if (engine.clock.frame == 0) LogWarning("The window was closed before the game had started");
        Application::Current().Quit();
    }
    window ? WindowFrame() : UnseenFrame();
}

// Requests begun in the last frame are awaited before the clock moves, so their answers don't cost
// game time.
void Driver::Machine::UnseenFrame() {
    network.AwaitAnswers(LongestUnseenWait);
    steppedClock.Advance(frameSeconds);
    Advance(frameSeconds);
}

// A long frame takes several steps, of which the last is drawn. A finger comes or goes only once a step: on a slow phone
// its taps would pile up, and come ever later.
void Driver::Machine::Advance(float seconds) {
    // 0.12 s is 2.4 of the longest steps, so it becomes three of 0.04 s. The 0.01 keeps a rounding
    // error from making two steps of a frame of just 0.05 s, and the max gives a frame of no
    // length its one step.
    int steps = std::max(1, int(std::ceil(seconds / LongestStepSeconds - 0.01f)));
    for (int left = steps - 1; left >= 0 && !Application::Current().HasQuit(); --left) {
        Drawing::Current().isPutOff = left > 0;
        engine.Tick(seconds / float(steps));
    }
}

void Driver::Machine::WindowFrame() {
    // Without patience, this serves to empty the list, which else would keep hold of each
    // exchange.
    network.AwaitAnswers({});
    const Application& application = Application::Current();
    double now = systemClock.RealSeconds();
    // Must precede the next line, which overwrites lastFrame. The stepped clock takes the full
    // time, while the engine's steps are capped: after a stall of 2 s they cover a third of a
    // second.
    steppedClock.Advance(now - lastFrame);
    double seconds = std::min(now - std::exchange(lastFrame, now), LongestFrameSeconds);
    if (application.IsPaused() && !application.runsInBackground && !application.HasNews()) {
        // Given no event to fill, SDL waits but leaves what comes in the queue, for the next Frame
        // to report. lastFrame is renewed afterwards so that the nap doesn't count as game time.
        SDL_WaitEventTimeout(nullptr, BackgroundNapMs);
        lastFrame = systemClock.RealSeconds();
        return;
    }
    FollowSettings();
    // Hurry takes the window away from the drawing; here it comes back.
    if (!Drawing::Current().ShownOn()) Drawing::Current().ShowOn(&*window);
    int64_t pictures = Drawing::Current().PicturesDrawn();
    // The first frame has none before it to measure from.
    Advance(engine.clock.frame == 0 ? UsualFrameSeconds : static_cast<float>(seconds));
    SleepUntilNextFrame(Drawing::Current().PicturesDrawn() > pictures);
}

void Driver::Machine::FollowWindow() {
    Vec2 size{static_cast<float>(window->Width()), static_cast<float>(window->Height())};
    if (size != Display::Current().Size() && size.x > 0 && size.y > 0) Display::Current().Report(size);
}

void Driver::Machine::FollowSettings() {
    const Application& wanted = Application::Current();
    if (std::exchange(verticalSync, wanted.verticalSync) != wanted.verticalSync)
        window->WaitForDisplay(wanted.verticalSync);
    if (std::exchange(screenNeverSleeps, wanted.screenNeverSleeps) != wanted.screenNeverSleeps)
        wanted.screenNeverSleeps ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    bool isTyping = bool(Input::Current().typist);
    if (std::exchange(keyboard, isTyping) != isTyping) isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
}

// Without a target rate, pictures follow each other at once; frames that draw nothing still keep the usual one.
void Driver::Machine::SleepUntilNextFrame(bool hasDrawn) {
    int rate = Application::Current().targetFrameRate;
    double length = rate > 0 ? 1.0 / rate : hasDrawn ? 0 : UsualFrameSeconds;
    double now = systemClock.RealSeconds();
    if (!Input::Current().Touches().empty()) lastTouch = now;
    bool isCalm = now - lastTouch > SecondsUntilCalm && Drawing::Current().IsCalm();
    if (isCalm) length = std::max<double>(length, CalmFrameSeconds);
    // Counting from the planned time, not from now, keeps late wakings from adding up. If 10.000
    // was planned and a frame lasts 0.017, then at 10.010 the sleep is 0.007 s; at 10.030 there is
    // none, and the plan starts again from there.
    nextFrame = std::max(nextFrame + length, now);
    if (!isCalm) return std::this_thread::sleep_for(std::chrono::duration<double>(nextFrame - now));
    // A touch ends the longer wait.
    if (SDL_WaitEventTimeout(nullptr, int((nextFrame - now) * 1000))) nextFrame = systemClock.RealSeconds();
}

Driver::Driver(const DriverSetup& setup) : machine(std::make_unique<Machine>(setup)) {}

Driver::~Driver() {
    if (isAbandoned || Application::Current().HasQuit()) return;
    Application::Current().Quit();
    // A tick without time, in which the game can still act on the quit while the machine exists.
    machine->engine.Tick(0);
}

bool Driver::Run(double seconds) {
    const WallClock& clock = machine->engine.wallClock;
    // Half a frame is taken off against rounding: at 60 frames a second, one second ends at the
    // first frame past 0.9917, which is the 60th even if the sum falls just short of 1. The check
    // follows the frame, so 0 seconds still give one.
    double end = clock.RealSeconds() + seconds - machine->frameSeconds / 2;
    while (!Application::Current().HasQuit()) {
        machine->Frame();
        if (clock.RealSeconds() >= end) break;
    }
    return !Application::Current().HasQuit();
}

bool Driver::Hurry() {
    if (Drawing::Current().ShownOn()) Drawing::Current().ShowOn(nullptr);
    machine->UnseenFrame();
    // The next frame in the window then doesn't count the time spent here.
    machine->lastFrame = machine->systemClock.RealSeconds();
    return !Application::Current().HasQuit();
}

float Driver::FrameSeconds() const { return machine->frameSeconds; }

}  // namespace engine
