#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/strings.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/bi_util.h"
#include "game/analytics/plugins/sdk.h"
#include "game/core/firebase_state.h"
#include "stand_ins/reporting.h"
#include "tests/cooking/level_game.h"
#include "tests/server/server_test.h"
#include "tests/support/fake_device.h"
#include "tests/support/real_server.h"

namespace analytics {

// The folder lives as long as one test, so a test finds no lines of an earlier one. The process id
// in its name keeps test processes that run side by side apart.
class EventsFile : public testing::Test {
protected:
    EventsFile() { std::filesystem::create_directories(folder); }
    ~EventsFile() override { std::filesystem::remove_all(folder); }

    // Reads the file anew at each call, so it can be asked while the server still writes. A
    // missing file gives an empty list.
    List<Json> Written() const {
        List<Json> lines;
        std::ifstream file(folder + "/events.jsonl");
        for (std::string line; std::getline(file, line);) lines.push_back(Json::Parse(line));
        return lines;
    }
    // The events that have this record.
    List<Json> Written(TextView record) const {
        List<Json> events;
        // What comes back is the event part alone; the header with the sequence number needs the
        // other Written.
        for (const Json& line : Written())
            if (!line["event"][record].IsNone()) events.push_back(line["event"]);
        return events;
    }

    std::string folder = testing::TempDir() + "saffron-events-" + std::to_string(getpid());
};

TEST_F(EventsFile, GetsALevelThatWasPlayedOfflineBeforeACrashWithItsCoins) {
    RealServer server(folder);
    cooking::LevelGame game(
        {.before = [](TestGame& around) { around.device.reach = Reachability::None; }, .robotSkill = 1});
    game.RunUntil([&] { return game.Result().IsSuccess; }, 200);
    game.Run(10);
    // Noted before the crash, to be compared with what the server hears after the restart.
    const int coins = game.Result().RewardCoins, served = game.Result().ServeCustomerCount;
    game.Run(3);
    game.files.CrashNow();
    game.device.reach = Reachability::Carrier;
    server.Serve(game);
    // One SendEvents fails after the restart. The repeated send may neither lose nor double an
    // event, which the single level_info and the unbroken sequence below prove.
    server.faults.Add("SendEvents=error:1,times=1");
    game.Restart();
    game.Run(25, 0.1f);

    List<Json> levels = Written("level_info");
    ASSERT_EQ(levels.size(), 1);
    const Json& level = levels[0]["level_info"];
    EXPECT_EQ(level["level_id"].AsInt(), 1011);
    EXPECT_EQ(level["level_result"].AsText(), "pass");
    EXPECT_EQ(level["enter_mode"].AsText(), "entry");
    EXPECT_EQ(level["coin"].AsInt(), coins);
    EXPECT_EQ(level["customer_complete"].AsInt(), served);
    // The mark tells how the level was played, not how it was sent: the network is back by the
    // time the event leaves.
    EXPECT_TRUE(levels[0]["common"]["offline"].AsBool());

    List<Text> coinChanges;
    // Each coin change becomes reason, amount and whether its balance equals the coin_1 of the
    // same event, as in "PassLevel 50 True" for 50 coins.
    for (const Json& event : Written("item_change"))
        if (const Json& change = event["item_change"]; change["item"].AsText() == "Coin")
            coinChanges.push_back(Format("{0} {1} {2}", change["reason"].AsText(), change["amount"].AsInt(),
                                         change["current"].AsInt() == event["common"]["coin_1"].AsInt()));
    EXPECT_THAT(coinChanges, testing::Contains(Format("PassLevel {0} True", coins)));

    int64_t sequence = 0;
    // Numbers start at 0 and rise by one per line, across the crash and the repeated send.
    for (const Json& line : Written()) EXPECT_EQ(line["header"]["sequence"].AsInt(), sequence++);
    EXPECT_EQ(Written().back()["header"]["network_type"].AsText(), "Cellular");
}

TEST_F(EventsFile, GetsNoReceiptNoPushTokenAndNoOversizedBatch) {
    server::GameServer server({.now = [] { return 5; }, .folder = folder});
    server::Phone phone("a phone", server::LineTo(server));
    CSendEvents batch;
    // Packs a record as a batch carries it: placed in a BiEventCommon, encoded, and labelled with
    // that type's name.
    auto add = [&](const Message& record) {
        BiEventCommon wrapper;
        wrapper.Place(record);
        batch.biEvents.emplace_back().payloadType = "BiEventCommon";
        batch.biEvents.back().payload = wrapper.Encode();
    };
    BiEventCommon::IapDetail purchase;
    purchase.iapStep = IapStep::Callback;
    purchase.transactionId = "t1";
    purchase.data = "the receipt";
    add(purchase);
    BiEventCommon::CommonGameEvent push;
    push.commonGameEventType = CommonGameEventType::FirebaseIdUpdated;
    push.params = {"the token"};
    add(push);
    // A line break written as it is would split the entry over two lines of the file. The unknown
    // type must come out as one line whose event is null.
    batch.biEvents.emplace_back().payloadType = "Line\nBreak";
    EXPECT_EQ(phone.Ask<SSendEvents>(batch).code, ErrorCode::Success);
    // Grows the batch to 129 events. It is refused as a whole: the file still holds the three
    // events of the first batch.
    batch.biEvents.resize(129);
    EXPECT_EQ(phone.Ask<SSendEvents>(batch).code, ErrorCode::ParameterError);

    List<Text> events;
    for (const Json& line : Written()) events.push_back(line["event"].ToText());
    EXPECT_THAT(events, testing::ElementsAre(R"({"iap_detail":{"iap_step":"Callback","transaction_id":"t1"}})",
                                             R"({"common_game_event":{"common_game_event_type":"FirebaseIdUpdated"}})",
                                             "null"));
}

TEST(ReportingStandIns, WriteWhatTheyAreToldIntoOneCappedFile) {
    stand_ins::DemoAnalytics analytics;
    stand_ins::DemoAttribution attribution;
    TestGame game;
    game.engine.reset();
    game.engine.emplace(
        Surroundings{.files = &game.files, .content = &game.assets.Source(), .services = {&analytics, &attribution}});
    // Fills the report file with 2 MiB (2 << 20 bytes) and no line break. Were the reports merely
    // appended, the first line would begin with x and not parse, so the old content has to go.
    ASSERT_TRUE(game.files.Write(stand_ins::OutsideReportsFile, Bytes(2 << 20, 'x')));
    SDK::GetInstance().Initialize(false);
    FirebaseState::Instance().Initialized = true;
    BiUtil::onThirdPartyTracking("GAME_EVENT_PASS_LV15_1");

    List<Text> told;
    for (const Text& line : Split(*game.files.Read(stand_ins::OutsideReportsFile), "\n", EmptyPieces::Drop))
        told.push_back(Json::Parse(line)["to"].AsText() + " " + Json::Parse(line)["what"].AsText());
    // One call reaches both receivers: analytics keeps the event's name, while attribution gets
    // its own code for it.
    EXPECT_EQ(Join(told, ", "), "analytics GAME_EVENT_PASS_LV15_1, attribution demo05");
}

}  // namespace analytics
