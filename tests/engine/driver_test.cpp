/*
 * A driver without a visible window is run for short spans, and a witness component writes down
 * what reaches the game. Most tests push SDL events into the queue and let Run turn them into
 * touches, keys and calls on components; one reports touches to Input directly. The witness
 * appends to one string, so comparing it checks the order as well as the content.
 */
#include "engine/platform/driver.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/scene/application.h"
#include "engine/scene/engine.h"
#include "engine/ui/input.h"

using namespace engine;

namespace {

// Needs heard to be set before the first frame or call reaches it, as the pointer is used
// unchecked.
class DriverWitness : public Component {
    COMPONENT(DriverWitness)
public:
    std::string* heard = nullptr;
    void AppFocused(bool on) override { *heard += on ? "focus;" : "no focus;"; }
    void AppPaused(bool on) override { *heard += on ? "pause;" : "resume;"; }
    void AppQuits() override { *heard += "quit;"; }
    // Within one frame touches come first, then the keys, then typed text, whatever order they
    // arrived in. Expected strings have to follow this.
    void Frame() override {
        const Input& input = Input::Current();
        for (const Touch& touch : input.Touches())
            *heard += Format("{0} {1} {2},{3};", touch.finger, touch.IsOver() ? "up" : "down", touch.position.x,
                             touch.position.y);
        if (input.BackPressed()) *heard += "back;";
        if (input.WentDown("Left")) *heard += "left;";
        *heard += input.Typed();
    }
};

class DriverTest : public testing::Test {
protected:
    // The members are built before this body runs, so the driver is already there when the node is
    // created.
    DriverTest() { Node::Create("witness")->Add<DriverWitness>()->heard = &heard; }
    static void Push(SDL_Event event) { SDL_PushEvent(&event); }
    // Declared before the driver and so destroyed after it: the driver still causes "quit;" to be
    // written here while it goes.
    std::string heard;
    std::unique_ptr<Driver> driver{
        new Driver({.width = 400, .height = 200, .headless = true, .home = testing::TempDir() + "driver_test"})};
};

}  // namespace

TEST_F(DriverTest, HeadlessTimePassesWithTheFrames) {
    Engine::Current().sceneLoaded.Add(Node::Create("listener").Get(), [this] { heard += "loaded;"; });
    EXPECT_TRUE(driver->Run(10));
    // Ten seconds make 600 frames, so headless time runs at 60 frames a second unless told
    // otherwise.
    EXPECT_EQ(Engine::Current().clock.frame, 600);
    EXPECT_NEAR(Engine::Current().clock.realTime, 10, 0.001);
    EXPECT_TRUE(Assets::Current().HasFile("fonts/saffronround-bold.ttf"));
    driver.reset();
    EXPECT_EQ(heard, "loaded;quit;");
}

TEST_F(DriverTest, TheGameHearsWhatTheSystemSays) {
    auto button = [](Uint32 type, Uint8 which) {
        return SDL_Event{.button = {.type = type, .button = which, .x = 10, .y = 20}};
    };
    auto key = [](SDL_Keycode code, Uint8 repeat) {
        return SDL_Event{.key = {.type = SDL_KEYDOWN, .repeat = repeat, .keysym = {.sym = code}}};
    };
    auto finger = [](Uint32 type) {
        return SDL_Event{.tfinger = {.type = type, .fingerId = 4, .x = 0.5f, .y = 0.25f}};
    };
    auto window = [](Uint8 what) { return SDL_Event{.window = {.type = SDL_WINDOWEVENT, .event = what}}; };
    // The cases share one driver and build on each other: the last one resumes what the one before
    // it paused. Mouse positions mean the middle of a pixel and y is turned to point up, so (10,
    // 20) in a height of 200 becomes 10.5, 179.5. Fingers come as fractions, 0.25 from the top
    // being 150, and their numbers are moved up by one because 0 is the mouse. A held Escape does
    // not repeat "back", while a held arrow repeats. Focus and pause are heard in a fixed order,
    // not in that of the events.
    const std::pair<std::vector<SDL_Event>, const char*> cases[] = {
        {{button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT), button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT)},
         "0 down 10.5,179.5;0 up 10.5,179.5;"},
        {{button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT)}, ""},
        {{finger(SDL_FINGERDOWN), finger(SDL_FINGERUP)}, "5 down 200,150;5 up 200,150;"},
        {{key(SDLK_ESCAPE, 0)}, "back;"},
        {{key(SDLK_ESCAPE, 1), key(SDLK_LEFT, 1)}, "left;"},
        {{SDL_Event{.text = {.type = SDL_TEXTINPUT, .text = "é"}}}, "é"},
        {{window(SDL_WINDOWEVENT_MINIMIZED), window(SDL_WINDOWEVENT_FOCUS_LOST)}, "no focus;pause;"},
        {{window(SDL_WINDOWEVENT_FOCUS_GAINED), window(SDL_WINDOWEVENT_RESTORED)}, "resume;focus;"}};
    for (const auto& [events, expected] : cases) {
        heard.clear();
        for (const SDL_Event& event : events) Push(event);
        driver->Run(0.1);
        EXPECT_EQ(heard, expected);
    }
}

TEST(SlowPhone, HearsEveryTapThoughPicturesTakeLong) {
    std::string heard;
    Driver driver({.width = 400, .height = 200, .headless = true, .headlessFramesPerSecond = 3, .keepsFiles = false});
    Node::Create("witness")->Add<DriverWitness>()->heard = &heard;
    for (int tap = 0; tap < 3; ++tap)
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) Input::Current().ReportTouch(1, phase, {});
    // Even a span of 0 runs one frame, here a third of a second. The six reports must all be heard
    // in that time, none merged with the next.
    driver.Run(0);
    EXPECT_EQ(heard, "1 down 0,0;1 up 0,0;1 down 0,0;1 up 0,0;1 down 0,0;1 up 0,0;");
    EXPECT_NEAR(Engine::Current().clock.gameTime, 1.0 / 3, 1e-5);
}

TEST_F(DriverTest, TheMouseDragsNothingOnceTheWindowWasAway) {
    auto window = [](Uint8 what) { return SDL_Event{.window = {.type = SDL_WINDOWEVENT, .event = what}}; };
    // The state claims that the left button is held. Before the window goes away this fits a drag,
    // afterwards it must not be enough to bring one back.
    const SDL_Event motion{.motion = {.type = SDL_MOUSEMOTION, .state = SDL_BUTTON_LMASK, .x = 30, .y = 40}};
    Push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 10, .y = 20}});
    Push(motion);
    driver->Run(0.1);
    EXPECT_TRUE(Input::Current().Mouse().isDown);
    Push(window(SDL_WINDOWEVENT_MINIMIZED));
    driver->Run(0.1);
    // The button came up meanwhile, which the system has not told.
    Push(window(SDL_WINDOWEVENT_RESTORED));
    Push(motion);
    driver->Run(0.1);
    EXPECT_FALSE(Input::Current().Mouse().isDown);
}

TEST_F(DriverTest, AWindowClosedWhileItOpensEndsTheGameInGoodOrder) {
    std::string log;
    // The target is a plain function with a pointer to the string. The former target is kept, as
    // it has to be put back before the string is gone.
    LogTarget outer =
        SetLogTarget({[](void* log, LogLevel, TextView line) { *static_cast<std::string*>(log) += line; }, &log});
    // The wish to quit is waiting in the queue before Run has started the game, so Run answers
    // false. The witness must still hear the end.
    Push({.type = SDL_QUIT});
    EXPECT_FALSE(driver->Run());
    driver.reset();
    SetLogTarget(outer);
    EXPECT_EQ(log, "The window was closed before the game had started");
    EXPECT_EQ(heard, "quit;");
}
