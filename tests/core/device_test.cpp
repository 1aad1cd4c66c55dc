/*
 * Sets facts in the fake device of a TestGame and checks what the device helpers and managers make
 * of them. A fact has to be set before the call or component that reads it, since some answers are
 * kept from then on. Tests that loop over cases build a new TestGame for each, so no kept answer
 * reaches the next case.
 */
#include "game/core/device/device.h"

#include <gmock/gmock.h>

#include "game/assets/spare/quality_manager.h"
#include "game/core/device/device_check.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/haptics_manager.h"
#include "game/core/device/system_infomation.h"
#include "game/save/storage_manager.h"
#include "tests/support/fake_device.h"
#include "tests/support/test_game.h"

namespace core {

// Before storage is initialised the id simply follows the device, so the early "test-device" does
// not stick. After Init the answer is "first phone", and it outlasts a restart on a device that by
// then reports "second phone".
TEST(DeviceHelper, TheIdBelongsToTheSaveOnceThereIsOne) {
    TestGame game;
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "test-device");
    game.device.facts.uniqueId = "first phone";
    save::StorageManager::Instance().Init();
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "first phone");
    game.Run(0.1f);
    game.device.facts.uniqueId = "second phone";
    game.Restart();
    save::StorageManager::Instance().Init();
    EXPECT_EQ(DeviceHelper::GetDeviceId(), "first phone");
}

TEST(DeviceHelper, ReadsTheSystemsVersion) {
    // On a phone the main number is the one after "api-", and 0 if there is none. Elsewhere the
    // first two dotted numbers count, so 6.12.3 gives 6 and 12.
    const std::tuple<bool, const char*, int, int> cases[] = {
        {true, "OS 13 / api-33 (TP1.2)", 33, 0}, {true, "OS 13.1", 0, 0}, {false, "Desk OS 6.12.3", 6, 12}};
    for (auto [isPhone, system, main, secondary] : cases) {
        TestGame game;
        game.device.facts.isPhone = isPhone;
        game.device.facts.system = system;
        EXPECT_EQ(DeviceHelper::GetOSVersionNumbers().main, main) << system;
        EXPECT_EQ(DeviceHelper::GetOSVersionNumbers().secondary, secondary) << system;
    }
}

TEST(DeviceHelper, DescribesApplicationNetworkAndScreen) {
    TestGame game({1500, 1000});
    game.device.reach = Reachability::Carrier;
    EXPECT_EQ(DeviceHelper::GetUserAgent(), "Saffron/Google/1.0.0");
    EXPECT_EQ(DeviceHelper::GetNetworkStatus(), DeviceHelper::NetworkStatus::Cellular);
    EXPECT_EQ(DeviceHelper::GetResolution(), "1500 x 1000 @ 60Hz");
    EXPECT_TRUE(DeviceHelper::IsWideScreenDevice());
    // 1500 by 1000 is a ratio of 1.5 and counts as wide, 2340 by 1080 is about 2.17 and does not.
    // The wide check follows the newly reported size, while the resolution text keeps the first
    // one.
    Display::Current().Report({2340, 1080});
    EXPECT_FALSE(DeviceHelper::IsWideScreenDevice());
    EXPECT_EQ(DeviceHelper::GetResolution(), "1500 x 1000 @ 60Hz");
}

TEST(Device, TheBackKeyReachesEachRegistration) {
    struct Screen : Object {
        int presses = 0;
        void OnBack() { ++presses; }
    };
    TestGame game;
    Screen screen;
    // Registering the same pair twice gives two calls for a press, and one removal takes away one
    // of them: 2 presses, then 1 more, make 3.
    for (int i = 0; i < 2; ++i) Device::Instance().AddBackButtonCallback(&screen, &Screen::OnBack);
    game.PressBack();
    game.Tick();
    EXPECT_EQ(screen.presses, 2);
    Device::Instance().RemoveBackButtonCallback(&screen, &Screen::OnBack);
    game.PressBack();
    EXPECT_EQ(screen.presses, 3);
}

TEST(QualityManager, OnlyAPhoneThatIsKnownToBeWeakGetsHalfTheFrames) {
    // A low clock rate or little memory is enough to halve the rate: 1100 MHz does so in spite of
    // 4096 MB. Zero means unknown and does not count as weak, and 1250 MHz with 1200 MB is already
    // good enough.
    const std::tuple<bool, int, int, int> cases[] = {
        {true, 0, 1024, 30}, {true, 1100, 4096, 30}, {true, 0, 0, 60}, {true, 1250, 1200, 60}, {false, 800, 512, 60}};
    for (auto [isPhone, megahertz, megabytes, frames] : cases) {
        TestGame game;
        game.device.facts.isPhone = isPhone;
        game.device.facts.processorMegahertz = megahertz;
        game.device.facts.memoryMegabytes = megabytes;
        Node::Create("Quality")->Add<assets::QualityManager>();
        EXPECT_EQ(Application::Current().targetFrameRate, frames) << megahertz << " " << megabytes;
    }
}

TEST(DeviceCheck, KnowsLeakingModelsByAPartOfTheirName) {
    TestGame game;
    game.device.facts.model = "Any Y7 Prime";
    EXPECT_TRUE(DeviceCheck::GraphicMemeryLeak());
    game.device.facts.model = "any y7 prime";
    EXPECT_FALSE(DeviceCheck::GraphicMemeryLeak());
}

TEST(SystemInfomation, KeepsTheAdvertisingIdOnlyIfThereIsOne) {
    for (AdvertisingIdentity answer : {AdvertisingIdentity{"ad-1"}, AdvertisingIdentity{"", false, "refused"}}) {
        TestGame game;
        game.device.advertising = answer;
        SystemInfomation::OnRuntimeLoad();
        game.Run(0.1f);
        EXPECT_EQ(SystemInfomation::GetADID(), answer.id);
        // An absent id compares equal to an empty one, so the check above passes for both answers;
        // this one tells them apart.
        EXPECT_EQ(SystemInfomation::GetADID().IsNone(), !answer.error.IsEmpty());
    }
}

TEST(Haptics, VibratesOnlyBetweenInitAndRelease) {
    TestGame game;
    HapticsManager::Haptics(HapticTypes::Heavy);
    EXPECT_FALSE(HapticsManager::IsHapticsSupported());
    HapticsManager::Init();
    for (HapticTypes type : {HapticTypes::Success, HapticTypes::None, HapticTypes(42)}) HapticsManager::Haptics(type);
    HapticsManager::Release();
    HapticsManager::Vibrate(100);
    // The Heavy request before Init and the Vibrate after Release leave no trace. Of the three
    // requests in between, two reach the device as patterns.
    EXPECT_EQ(game.device.vibrations, (List<List<VibrationStep>>{{{20, 40}, {20, 0}, {80, 255}}, {{200}}}));
    // Release stops the vibrations but does not take back the finding that the device supports
    // them.
    EXPECT_TRUE(HapticsManager::IsHapticsSupported());
}

TEST(Haptics, ADeviceWithoutAVibratorIsNotSupported) {
    TestGame game;
    game.device.canVibrate = false;
    HapticsManager::Init();
    EXPECT_FALSE(HapticsManager::IsHapticsSupported());
    EXPECT_THAT(game.log, testing::ElementsAre("cannot init haptics:the device has no vibrator"));
}

}  // namespace core
