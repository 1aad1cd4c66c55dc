/*
 * Checks how a table document is chosen and read: the remote text under the key "fund" goes first,
 * and the shipped file is the fallback. Ship and SetRemote supply the two texts, and Read runs
 * ReadConfig with a callback that copies the rows into the fixture. The tests then compare the
 * result, the copied rows and the number of log lines, since a harmless oddity must stay silent
 * and a bad text must be reported once.
 */
#include "game/config/config_document.h"

#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "game/config/changeable_config.h"
#include "game/config/tables/cooking_fund_rows.h"
#include "game/core/firebase_state.h"
#include "tests/support/fake_services.h"
#include "tests/support/test_game.h"

namespace config {

class ConfigDocumentTest : public testing::Test {
protected:
    // A fetched value takes effect only once it is activated, so the two calls come in this order,
    // each followed by game time in which it can finish.
    void SetRemote(const Text& text) {
        game.services.settings.values["fund"] = text;
        FirebaseState::Instance().Initialized = true;
        (void)game.services.settings.Fetch(0);
        game.Run(0.2f);
        (void)game.services.settings.Activate();
        game.Run(0.2f);
    }
    ConfigReading Read() {
        return ReadConfig("Configs/Fund", "fund", [this](const ConfigDocument& fund) {
            sales = fund.Rows<CFSaleScoreConfig>("sales");
            normal = fund.FirstRow<CFNormalConfig>("normal");
        });
    }
    void Ship(TextView text) { game.assets.Put("configs/fund.json", text); }

    TestGame game;
    CFNormalConfig normal;
    List<CFSaleScoreConfig> sales;
};

TEST_F(ConfigDocumentTest, ColumnsMatchInAnyCaseButMembersExactly) {
    // SCORERATIO fills ScoreRatio and the unknown column is skipped without a log line, but the
    // member "Sales" is not taken for "sales". Of the two rows in "normal", the first is used.
    Ship(R"({"normal": [{"id": 1, "SCORERATIO": 5, "unknown": []}, {"id": 2}], "Sales": [{"Id": 1}]})");
    EXPECT_EQ(Read(), ConfigReading::Done);
    EXPECT_EQ(normal.Id, 1);
    EXPECT_EQ(normal.ScoreRatio, 5);
    EXPECT_TRUE(sales.IsNone());
    EXPECT_TRUE(game.log.empty());
}

TEST_F(ConfigDocumentTest, ARemoteTextReplacesTheWholeDocument) {
    Ship(R"({"normal": [{"Id": 1}], "sales": [{"Id": 1}]})");
    SetRemote(R"({"normal": [{"Id": 2}]})");
    EXPECT_EQ(Read(), ConfigReading::Done);
    EXPECT_EQ(normal.Id, 2);
    EXPECT_TRUE(sales.empty());
    EXPECT_TRUE(game.log.empty());
}

TEST_F(ConfigDocumentTest, ABadRemoteTextFallsBackWithOneLogLine) {
    Ship(R"({"normal": [{"Id": 1}]})");
    // The text that has only "sales" checks that nothing of a rejected document stays: the
    // callback runs again on the shipped text, which has no sales, and so row 9 must be gone.
    for (const char* remote : {"{oops", "[]", R"({"sales": [{"Id": 9}]})", R"({"normal": []})",
                               R"({"normal": [{"Id": "many"}]})", R"({"normal": {"Id": 2}})"}) {
        SCOPED_TRACE(remote);
        SetRemote(remote);
        game.log.clear();
        // Without this reset, the Id of 1 from the previous round could hide a failed fallback.
        normal = {};
        EXPECT_EQ(Read(), ConfigReading::Done);
        EXPECT_EQ(normal.Id, 1);
        EXPECT_TRUE(sales.empty());
        ASSERT_EQ(game.log.size(), 1u);
        EXPECT_TRUE(Contains(game.log[0], "remote config \"fund\""));
    }
}

TEST_F(ConfigDocumentTest, TellsAMissingDocumentFromAnUnreadableOne) {
    EXPECT_EQ(Read(), ConfigReading::Missing);
    // An empty file counts as missing, not as unreadable, and is not logged.
    Ship("");
    EXPECT_EQ(Read(), ConfigReading::Missing);
    EXPECT_TRUE(game.log.empty());
    Ship("{oops");
    EXPECT_EQ(Read(), ConfigReading::Unreadable);
    EXPECT_EQ(game.log.size(), 1u);
}

TEST_F(ConfigDocumentTest, OfTwoRowsWithOneKeyTheFirstCounts) {
    sales = ConfigDocument(R"([{"Id": 1, "Score": 10}, {"Id": 1, "Score": 20}, {"Id": 2}])").Rows<CFSaleScoreConfig>();
    auto byId = IndexRows(sales, &CFSaleScoreConfig::Id);
    EXPECT_EQ(byId.size(), 2);
    EXPECT_EQ(byId.Get(1)->Score, 10);
    // The dropped second row with Id 1 accounts for the one log line.
    EXPECT_EQ(game.log.size(), 1u);
}

TEST_F(ConfigDocumentTest, RemoteValuesLieOverRegisteredOnes) {
    ChangeableConfig& changeable = ChangeableConfig::Instance();
    // An empty text registers nothing, so the key stays without a value until "shipped" is added.
    EXPECT_TRUE(changeable.AddChangeableConfig("fund", "").IsNone());
    EXPECT_TRUE(changeable.GetRemoteStringValue("fund").IsNone());
    EXPECT_EQ(changeable.AddChangeableConfig("fund", "shipped"), "shipped");
    EXPECT_EQ(changeable.GetRemoteStringValue("fund"), "shipped");
    SetRemote("remote");
    EXPECT_EQ(changeable.GetRemoteStringValue("fund"), "remote");
}

}  // namespace config
