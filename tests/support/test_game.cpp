/*
 * Builds an engine over faked surroundings and drives it frame by frame. The fakes, clock, files
 * and server belong to the TestGame and outlast the engine, which Restart destroys and builds anew
 * over them. Touches and the back key are reported first and followed by a Tick, so the game has
 * had a frame to handle them when the call returns. A path that leads nowhere is recorded as a
 * test failure and gives an empty result, and the test goes on.
 */
#include "tests/support/test_game.h"

#include <gtest/gtest.h>

#include "engine/platform/screenshot.h"
#include "engine/scene/node_tree.h"
#include "engine/scene/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/screen_points.h"
#include "engine/ui/scroll_view.h"
#include "game/launch/features.h"
#include "tests/support/fake_ads.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/fake_store.h"
#include "tests/support/fake_web_view.h"
#include "tests/support/reports.h"

namespace engine {

// Defined here so that the header can do with forward declarations. The references in TestGame
// point into it, so it is made before them and lives as long.
struct TestGame::Fakes {
    FakeDevice device;
    FakeNativeSide native;
    FakeStore store;
    FakeAds ads;
    FakeBidding bidding;
    FakeWebView webView;
    FakeServices services;

    std::vector<OutsideService*> All() {
        std::vector<OutsideService*> all = services.All();
        all.insert(all.begin(), {&device, &native, &store, &ads, &bidding, &webView});
        return all;
    }
};

TestGame::TestGame(Vec2 screen)
    : fakes(std::make_unique<Fakes>()),
      device(fakes->device),
      native(fakes->native),
      store(fakes->store),
      ads(fakes->ads),
      services(fakes->services),
      screen(screen) {
    clock.utcMs = FirstMorning.ms;
    auto hear = [](void* self, LogLevel level, TextView line) {
        static std::mutex lock;  // workers log too
        std::lock_guard hold(lock);
        static_cast<TestGame*>(self)->log.emplace_back(line);
        if (level == LogLevel::Error) static_cast<TestGame*>(self)->errors.emplace_back(line);
    };
    outerLog = SetLogTarget({hear, this});
    analytics::ForgetReports();
    // A derived class isn't built yet, so its own Restart can't run from here; it has to do its
    // part in its constructor.
    TestGame::Restart();
}

TestGame::~TestGame() {
    // The engine goes first, while the log still leads to this object; what it says as it ends is
    // kept too.
    engine.reset();
    SetLogTarget(outerLog);
}

void TestGame::Restart() {
    // The old engine must be gone before its files restart and the next one is made.
    engine.reset();
    files.Restart();
    files.SetTime(clock.utcMs);
    engine.emplace(Surroundings{.clock = &clock,
                                .files = &files,
                                .content = &assets.Source(),
                                .network = &server,
                                .speaker = speaker,
                                .isDevelopment = true,
                                .services = fakes->All()});
    Display::Current().Report(screen);
    launch::EnterFeatures();
    analytics::KeepReports();
}

void TestGame::Tick(float seconds) {
    // Clock and file times move before the engine does, so the frame already sees its new time.
    clock.Advance(seconds);
    files.SetTime(clock.utcMs);
    engine->Tick(seconds);
}

void TestGame::Run(float seconds, float step) {
    // Rounded to the nearest whole frame: 0.01 seconds at 1/60 still run one, 0.005 run none.
    for (int frames = static_cast<int>(seconds / step + 0.5f); frames > 0; --frames) Tick(step);
}

Ref<Node> TestGame::AddCanvas(TextView name, Vec2 reference) {
    Ref<Canvas> canvas = Node::Create(name)->Add<Canvas>();
    canvas->takesTouches = canvas->fillsScreen = true;
    canvas->reference = reference;
    canvas->FitToScreen();
    return canvas->node;
}

Ref<Node> TestGame::Find(TextView path) {
    Ref<Node> node = Scene::Current().Find(path);
    if (!node) ADD_FAILURE() << "no active node at \"" << path << "\"";
    return node;
}

Text TestGame::TextOf(TextView path) {
    Ref<Node> node = Find(path);
    Ref<Label> label = node ? node->Get<Label>() : nullptr;
    if (node && !label) ADD_FAILURE() << "no label at \"" << path << "\"";
    return label ? *label->text : Text();
}

void TestGame::Touch(int finger, TouchPhase phase, Vec2 pixel) {
    Input::Current().ReportTouch(finger, phase, pixel);
    Tick();
}

// Takes two frames, one for the press and one for the release.
void TestGame::Tap(Vec2 pixel) {
    Press(pixel);
    Release(pixel);
}

// Looks at every scroll view above the node that has it in its content, so in nested lists the
// pixel must lie within each viewport. Parts of a list outside its content, which don't scroll,
// aren't held to this.
static bool IsScrolledAway(Ref<Node> node, Vec2 pixel) {
    for (Ref<Node> above = node->Parent(); above; above = above->Parent()) {
        Ref<ScrollView> list = above->Get<ScrollView>();
        if (!list || !node->IsBelow(list->content.Get())) continue;
        std::optional<Vec2> point = ScreenToLocal(pixel, *list->Viewport(), CameraOf(*node));
        if (!point || !list->Viewport()->LocalRect().Contains(*point)) return true;
    }
    return false;
}

void TestGame::Tap(TextView path) {
    Vec2 pixel = PixelOf(path);
    // Not through Find, since PixelOf has already reported a missing node. The tap then lands at
    // -1,-1.
    Ref<Node> node = Scene::Current().Find(path);
    if (node && IsScrolledAway(node, pixel))
        ADD_FAILURE() << "\"" << path << "\" is scrolled out of sight: drag its list first, or tap a row that shows";
    Tap(pixel);
}

Vec2 TestGame::PixelOf(TextView path) {
    Ref<Node> node = Find(path);
    return node ? WorldToScreen(node->WorldCentre(), CameraOf(*node)) : Vec2{-1, -1};
}

void TestGame::PressBack() {
    Input::Current().ReportBack();
    Tick();
}

void TestGame::Leave() {
    // Focus is lost before the pause, and Return undoes them in reverse; the game gets both before
    // its next frame.
    Application::Current().ReportFocus(false);
    Application::Current().ReportPause(true);
    Tick();
}

void TestGame::Return() {
    Application::Current().ReportPause(false);
    Application::Current().ReportFocus(true);
    Tick();
}

void TestGame::Screenshot(const Text& path) { SaveScreenshot(path); }

Text TestGame::Tree(TextView path) {
    Ref<Node> node = Find(path);
    return node ? TreeOf(*node) : Text("");
}

}  // namespace engine
