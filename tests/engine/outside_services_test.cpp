/*
 * Checks what the game sees of the world outside: device, native code, links, social network,
 * reviews and remote settings, mostly with fakes that the test game brings along. Answers come as
 * tasks that end in a later frame, and reports from other threads wait for the next tick, so the
 * tests run the game between a question and its answer.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/outside/desktop_device.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/test_game.h"

namespace engine {

// Notes native messages as "name:text". The listener for links writes into the same list, so the
// order between the two kinds can be checked as well.
class NativeEar : public Component, public NativeReceiver {
    COMPONENT(NativeEar)
public:
    List<Text> heard;
    void NativeMessage(const Text& name, const Text& text) override { heard.push_back(name + ":" + text); }
};

// Fails if the answer is there at once, since callers may count on starting to wait first. Gives
// the game 0.2 seconds, and returns an empty answer instead of reading a result that never came.
template <class Answer>
static Answer LaterAnswerOf(TestGame& game, Task<Answer> task) {
    EXPECT_FALSE(task.IsDone());
    game.Run(0.2f);
    EXPECT_TRUE(task.IsDone());
    return task.IsDone() ? task.Result() : Answer();
}

TEST(OutsideServices, AbsentOnesSayNoInALaterFrame) {
    TestGame game;
    game.engine.emplace();
    EXPECT_FALSE(LaterAnswerOf(game, Outside<RemoteSettings>().Fetch(0)));
    EXPECT_EQ(LaterAnswerOf(game, Outside<SocialNetwork>().LogIn({"email"})).outcome, SocialAnswer::Failed);
    EXPECT_EQ(LaterAnswerOf(game, Outside<ReviewFlow>().Launch()), ReviewError::StoreNotFound);
    EXPECT_FALSE(LaterAnswerOf(game, Outside<HostDevice>().AdvertisingId()).error.IsEmpty());
    EXPECT_EQ(Outside<NativeSide>().AskText("paste"), "");
    EXPECT_EQ(&Outside<DeepLinks>(), &Outside<DeepLinks>());
}

TEST(OutsideServices, OnlyHttpsAndStoreLinksAreOpened) {
    TestGame game;
    HostDevice& device = Outside<HostDevice>();
    for (const char* address : {"http://a.example", "file:///etc/passwd", "/bin/sh", "--help", " https://a.example",
                                "https://a.example\nrm", "javascript:https://", ""})
        EXPECT_FALSE(device.OpenAddress(address)) << address;
    EXPECT_TRUE(device.OpenAddress("HTTPS://a.example/Help"));
    EXPECT_TRUE(device.OpenStorePage("a.game"));
    // The full list shows that none of the refused addresses got as far as the device.
    EXPECT_EQ(game.device.openedAddresses, (List<Text>{"HTTPS://a.example/Help", "market://details?id=a.game"}));
}

// The second caller joins the request that is under way, so both tasks end together after one
// request.
TEST(OutsideServices, OneRequestForTheAdvertisingIdServesAll) {
    TestGame game;
    Task<AdvertisingIdentity> first = game.device.AdvertisingId();
    EXPECT_EQ(LaterAnswerOf(game, game.device.AdvertisingId()).id, "test-advertising-id");
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(game.device.advertisingRequests, 1);

    // The shared answer must not outlive a restart, since the user can change the id.
    game.Restart();
    game.device.advertising.id = "reset";
    EXPECT_EQ(LaterAnswerOf(game, game.device.AdvertisingId()).id, "reset");
}

TEST(OutsideServices, NativeCallsKeepTheKindsOfTheirValues) {
    TestGame game;
    game.native.results["playSound"] = 4;
    // A string literal turns into a bool very easily in C++, and a bool into a number. The
    // recorded call shows that the three stayed apart.
    EXPECT_EQ(Outside<NativeSide>().AskNumber("playSound", {"bell", true, 1}), 4);
    EXPECT_EQ(game.native.calls.back(), "playSound(bell, true, 1)");
    // The stored result is the number 4, which is not taken for true.
    EXPECT_FALSE(Outside<NativeSide>().AskBool("playSound"));
}

TEST(OutsideServices, NativeMessagesAndLinksArriveWithTheNextFrame) {
    TestGame game;
    Ref<NativeEar> ear = Node::Create("Privacy")->Add<NativeEar>();
    Outside<DeepLinks>().opened.Add(ear.Get(), [ear](const Text& address) { ear->heard.push_back(address); });
    // Reports may come from any thread. After the join they have all been made, and still nothing
    // may be heard until the tick delivers them on the game's own thread.
    std::thread([&] {
        game.native.ReportMessage("Nowhere", "OnAgreed", "0");
        game.native.ReportMessage("Privacy", "OnAgreed", "1");
        game.services.links.ReportLink("saffron://coupon");
    }).join();
    EXPECT_TRUE(ear->heard.empty());
    game.Tick();
    EXPECT_EQ(ear->heard, (List<Text>{"OnAgreed:1", "saffron://coupon"}));
    EXPECT_EQ(Outside<DeepLinks>().Latest(), "saffron://coupon");
    // Messages are addressed to a node by its name; one without a receiver is logged and dropped.
    EXPECT_EQ(game.log, std::vector<Text>{"Nobody at \"Nowhere\" hears the native message \"OnAgreed\""});
}

TEST(OutsideServices, RemoteSettingsCountOnceFetchedAndActivated) {
    TestGame game;
    RemoteSettings& settings = Outside<RemoteSettings>();
    game.services.settings.values["sale"] = "True";
    EXPECT_TRUE(LaterAnswerOf(game, settings.Fetch(60)));
    // A fetched value stays out of sight until Activate, so settings do not change in the middle
    // of play.
    EXPECT_FALSE(settings.BoolOf("sale"));
    EXPECT_TRUE(LaterAnswerOf(game, settings.Activate()));
    EXPECT_TRUE(settings.BoolOf("sale"));

    game.services.settings.values["sale"] = "false";
    // The order matters. With 60 seconds the earlier fetch still counts as fresh, so "sale" stays
    // true; with 0 the server is asked again and the new "false" arrives.
    for (int cacheSeconds : {60, 0}) {
        LaterAnswerOf(game, settings.Fetch(cacheSeconds));
        LaterAnswerOf(game, settings.Activate());
        EXPECT_EQ(settings.BoolOf("sale"), cacheSeconds > 0);
    }
}

TEST(OutsideServices, ADesktopKeepsItsIdAndOpensNothingWithoutAScreen) {
    MemoryFiles files, otherFiles;
    DesktopDevice device(files, {.productName = "Saffron"});
    // The id is kept in the files and does not depend on the product's name: the same files give
    // the same id, others a new one.
    EXPECT_EQ(DesktopDevice(files, {}).Facts().uniqueId, device.Facts().uniqueId);
    EXPECT_NE(DesktopDevice(otherFiles, {}).Facts().uniqueId, device.Facts().uniqueId);
    EXPECT_GT(device.Facts().memoryMegabytes, 0);
    EXPECT_FALSE(device.OpenAddress("https://a.example"));
}

}  // namespace engine
