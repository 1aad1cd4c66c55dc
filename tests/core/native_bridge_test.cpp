/*
 * Checks the calls between the game and the native side of the platform, using a fake that records
 * each call as text and answers from a table of results. The first use of the bridge starts the
 * native side, so the start test sets the package, the settings file and the version code before
 * it. The later tests cover the other direction as well, where the app's pauses and native
 * messages pass through handler components.
 */
#include <gmock/gmock.h>

#include "game/core/audio/audio_manager.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/app_events.h"
#include "game/launch/application_handlers.h"
#include "tests/support/fake_device.h"
#include "tests/support/test_game.h"

namespace core {

TEST(NativeBridge, StartsOnceWithTheAdUnitsOfItsOwnPackage) {
    const char* rows = R"([{"package": "other", "inter-a": "i1", "rv-a": "r1"},
                           {"package": "mine", "inter-a": "i2", "rv-a": "r2"}])";
    // The ad units come from the row with the game's own package. With no such row, or with a file
    // that cannot be read, the start still takes place but with empty units.
    const std::tuple<const char*, bool, const char*> cases[] = {
        {"mine", true, "initialize(i2, r2)"}, {"unlisted", true, "initialize(, )"}, {"mine", false, "initialize(, )"}};
    for (auto [package, isWhole, start] : cases) {
        TestGame game;
        game.device.facts.packageId = package;
        game.assets.Put("AppLovinSetting.txt", isWhole ? core::EncryptDecrypt::Encrypt(rows) : "AAAA");
        game.native.results["getVersionCode"] = 77;
        // Asks twice, while the expected calls show one start and one getVersionCode: the first
        // answer is kept.
        for (int i = 0; i < 2; ++i) EXPECT_EQ(VelmoraNativeBridge::GetVersionCode(), 77);
        EXPECT_THAT(game.native.calls,
                    testing::ElementsAre(start, "getVersionName()", "getVersionCode()", "getDeviceType()"));
    }
}

TEST(NativeBridge, WithoutANativeSideTheDeviceAnswersWhatItCan) {
    TestGame game;
    game.native.isPresent = false;
    EXPECT_EQ(VelmoraNativeBridge::GetVersionName(), "1.0.0");
    // Copying and pasting work without the native side, and questions about ads are answered with
    // no.
    VelmoraNativeBridge::Copy("a3c5e1");
    EXPECT_EQ(VelmoraNativeBridge::Paste(), "a3c5e1");
    EXPECT_FALSE(VelmoraNativeBridge::IsRVAdReady());
}

TEST(NativeBridge, PlaysNothingWhileSoundsAreOff) {
    TestGame game;
    game.native.results["playSound"] = 3;
    EXPECT_EQ(VelmoraNativeBridge::PlaySound("bell", false), 3);
    AudioManager::SetSoundClose(true);
    EXPECT_EQ(VelmoraNativeBridge::PlaySound("gong", false), -1);
    // The last recorded call is still the bell, so the gong was turned away with -1 before
    // reaching the native side.
    EXPECT_EQ(game.native.calls.back(), "playSound(bell, false)");
}

TEST(NativeBridge, ReauthorisingTellsWhetherThereIsAccessAfterwards) {
    for (bool staysExpired : {false, true}) {
        TestGame game;
        List<int> answers;
        game.native.results["isFacebookDataAccessExpired"] = true;
        VelmoraNativeBridge::ReauthorizeFacebookDataAccess([&](int answer) { answers.push_back(answer); });
        // Changes the state after the request but before the game runs. The answer must reflect
        // this later state: 0 if access is still expired, 1 if not, and it comes exactly once.
        game.native.results["isFacebookDataAccessExpired"] = staysExpired;
        game.Run(0.2f);
        EXPECT_THAT(answers, testing::ElementsAre(staysExpired ? 0 : 1));
    }
}

TEST(ApplicationHandlers, NativeSoundsRestInTheBackground) {
    TestGame game;
    Node::Create("Main")->Add<launch::ApplicationEventHandler>();
    game.Leave();
    EXPECT_EQ(game.native.calls.back(), "pauseAllSound()");
    game.Return();
    EXPECT_EQ(game.native.calls.back(), "resumeAllSound()");
}

TEST(ApplicationHandlers, ConsentInTheNativeDialogReachesTheBus) {
    TestGame game;
    // The node's name is the address of native messages, so it has to match the "Main" used in
    // ReportMessage below.
    Ref<launch::NativeMessageHandler> handler = Node::Create("Main")->Add<launch::NativeMessageHandler>();
    int heard = 0;
    EventDispatcher::Instance().AddEventListener(&*handler, [&heard](const PrivacyAcceptedEvent&) { ++heard; });
    for (const char* message : {"OnPrivacyRefused", "OnPrivacyAccepted"})
        game.native.ReportMessage("Main", message, "");
    game.Run(0.1f);
    EXPECT_EQ(heard, 1);
}

}  // namespace core
