/*
 * Checks how QualitySubSystem picks a level from the device's facts, lowers it as the frame rate
 * falls, and recognises a black picture.
 */
#include "game/framework/spare/quality_sub_system.h"

#include <gtest/gtest.h>

#include "engine/draw/camera.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"
#include "tests/support/small_screen.h"

namespace framework {

TEST(QualitySubSystem, GivesWeakPhonesTheMediumLevel) {
    struct Case {
        bool isPhone;
        int megahertz, megabytes, level;
    };
    TestGame game;
    // 1249 MHz means level 2 even with 8000 MB, and so do 1250 MHz with 2100 MB. A value of 0 does
    // not count as weak, and a device that is no phone keeps level 4 whatever its figures.
    for (Case device : {Case{true, 1249, 8000, 2},
                        {true, 1250, 2100, 2},
                        {true, 0, 2101, 4},
                        {true, 0, 0, 4},
                        {false, 800, 512, 4}}) {
        game.device.facts.isPhone = device.isPhone;
        game.device.facts.processorMegahertz = device.megahertz;
        game.device.facts.memoryMegabytes = device.megabytes;
        QualitySubSystem().Start();
        EXPECT_EQ(Application::Current().qualityLevel, device.level) << device.megahertz << " " << device.megabytes;
    }
}

TEST(QualitySubSystem, OnlyEverLowersTheLevel) {
    RunningGame game;
    using enum QualitySubSystem::QualityLevel;
    // One object takes the whole series, since each result depends on the level before: 30 after
    // 20 stays Medium, and 20 after 5 stays VeryLow.
    QualitySubSystem quality;
    for (auto [fps, level] :
         {std::pair{28, MobileHigh}, {20, Medium}, {30, Medium}, {7, Low}, {5, VeryLow}, {20, VeryLow}}) {
        quality.AdjustHomeByFps(fps);
        EXPECT_EQ(quality.currentLevel, level) << fps;
    }
}

using BlackFrames = SmallScreenTest;

TEST_F(BlackFrames, AreThoseWithNoChannelAboveATenth) {
    Ref<Camera> camera = Node::Create("Camera")->Add<Camera>();
    camera->node->SetTag("MainCamera");
    camera->background = Colour{0.08f, 0.08f, 0.08f, 1};
    EXPECT_TRUE(QualitySubSystem().CheckBlack());
    // The mean is 0.04, darker than the 0.08 above, so a check by average would wrongly call this
    // frame black.
    camera->background = Colour{0, 0, 0.12f, 1};
    EXPECT_FALSE(QualitySubSystem().CheckBlack());
}

}  // namespace framework
