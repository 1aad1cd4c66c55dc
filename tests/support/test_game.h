// A running game without a window, for tests: they move its clock, touch its screen and read its tree.
//
//     TestGame game;
//     ...
//     game.Tap("Canvas/Shop/Buy");
//     game.Run(3);
//     EXPECT_EQ(game.log.back(), "sold out");
#pragma once

#include "engine/base/fake_http.h"
#include "engine/base/log.h"
#include "engine/base/memory_files.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/scene/application.h"
#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "tests/support/test_assets.h"

namespace engine {

class FakeAds;
class FakeDevice;
class FakeNativeSide;
class FakeStore;
struct FakeServices;

// When every test begins: a Tuesday like any other, so that "in three hours" and "three hours" are never the same.
inline const DateTime FirstMorning = DateTime::Of(2026, 5, 12, 9);

class TestGame {
private:
    struct Fakes;
    std::unique_ptr<Fakes> fakes;

public:
    explicit TestGame(Vec2 screen = {1334, 750});
    virtual ~TestGame();

    // What the game finds around itself. It stays when the game restarts. The built-in assets are the real ones;
    // sources that a test adds lie over them.
    ManualClock clock;
    MemoryFiles files;
    FakeHttp server;
    TestAssets assets;
    Speaker* speaker = nullptr;  // one that is set is heard from the next Restart on
    FakeDevice& device;          // to use one of these, include its header: tests/support/fake_device.h and so on
    FakeNativeSide& native;
    FakeStore& store;
    FakeAds& ads;
    FakeServices& services;
    std::optional<Engine> engine;
    std::vector<Text> log;     // every line since the start
    std::vector<Text> errors;  // those of them that are errors

    void Tick(float seconds = 1.0f / 60);
    void Run(float seconds, float step = 1.0f / 60);

    // The game ends, and a new one begins over the same files. With files.CrashNow() before, it dies.
    virtual void Restart();

    // A canvas that fills the screen and takes touches.
    Ref<Node> AddCanvas(TextView name = "Canvas", Vec2 reference = {1334, 750});

    // A node by its path from a root; the test fails when it is missing or hidden.
    Ref<Node> Find(TextView path);

    // What the label on that node says.
    Text TextOf(TextView path);

    // A finger on the screen, a frame each. Tap touches the middle of a node, or whatever lies over it.
    void Press(Vec2 pixel, int finger = 0) { Touch(finger, TouchPhase::Began, pixel); }
    void Move(Vec2 pixel, int finger = 0) { Touch(finger, TouchPhase::Moved, pixel); }
    void Release(Vec2 pixel, int finger = 0) { Touch(finger, TouchPhase::Ended, pixel); }
    void Tap(Vec2 pixel);
    void Tap(TextView path);
    Vec2 PixelOf(TextView path);
    void PressBack();

    // To the background and back again, as a phone does it.
    void Leave();
    void Return();

    // The screen as a PNG file, to look at: Screenshot("/tmp/shots/shop.png").
    void Screenshot(const Text& path);

    // The nodes below a path, one a line, with what there is to say of each:
    //     Shop 900x600 [Group]
    //       Buy (off) 220x112 at 10,-40 [Button]
    Text Tree(TextView path);

private:
    Vec2 screen;
    void Touch(int finger, TouchPhase phase, Vec2 pixel);
    LogTarget outerLog;
};

}  // namespace engine
