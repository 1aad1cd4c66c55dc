/*
 * Walks the driver to each named stop of the tour, lets the screen settle and counts the frames in
 * which the drawing calls itself calm.
 */
#include <gtest/gtest.h>

#include "engine/ui/drawing.h"
#include "game/launch/this_build.h"
#include "game/launch/tour/tour_walk.h"
#include "tests/support/small_screen.h"

namespace launch {

namespace {

struct CalmScreens : testing::TestWithParam<const char*> {};

}  // namespace

// While they rest, half the pictures are drawn, and a phone's battery lasts longer. A figure may wave meanwhile.
TEST_P(CalmScreens, Rest) {
    constexpr int Width = 334, Height = 188, FramesPerSecond = 60, SecondsToSettle = 4, SecondsWatched = 8;
    std::unique_ptr<Screen> screen = ScreenOrSkip(Width, Height);
    // A skip inside ScreenOrSkip returns from that function alone, so the test has to leave by
    // itself.
    if (!screen) return;
    Options options{.headless = true, .fps = FramesPerSecond, .tour = GetParam(), .width = Width, .height = Height};
    Driver driver(DriverSetupFor(ConfigurationController::Shipped(), options));
    const TourStop& stop = *std::ranges::find(TourStops(), options.tour, &TourStop::name);
    TourWalk(driver, stop).LeadThere();

    Drawing& drawing = Drawing::Current();
    drawing.ShowOn(screen.get());
    driver.Run(SecondsToSettle);
    int calmFrames = 0;
    for (int frame = 0; frame < SecondsWatched * FramesPerSecond; ++frame) {
        driver.Run(0);
        calmFrames += drawing.IsCalm();
    }
    // 8 * 60 = 480 frames are watched, and more than 320 of them must be calm; the rest is left to
    // movement.
    EXPECT_GT(calmFrames, SecondsWatched * FramesPerSecond * 2 / 3);
    drawing.ShowOn(nullptr);
}

// Each name must be one of the TourStops, because the iterator found for it is dereferenced at
// once.
INSTANTIATE_TEST_SUITE_P(, CalmScreens,
                         testing::Values("Home", "HomeBuiltUp", "LevelWindow", "Shop", "Wardrobe", "MergeMain",
                                         "DiceBoard", "SeasideLobby", "Puzzle"),
                         [](const auto& name) { return std::string(name.param); });

}  // namespace launch
