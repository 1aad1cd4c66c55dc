// The stored form of the features' records, which older saves and the server rely on, and their own operations.
#include <gtest/gtest.h>

#include <climits>

#include "engine/base/json.h"
#include "engine/base/listed_random.h"
#include "engine/base/record.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/events/storage_activity.h"
#include "game/save/meta/collection_records.h"
#include "game/save/meta/offer_records.h"
#include "game/save/second_game/storage_brenvik.h"

namespace save {
namespace {

// The record of save changes is global. It is cleared on both sides of a test, so that counts
// start at 0 and nothing reaches the next one.
class FeatureRecordsTest : public testing::Test {
protected:
    FeatureRecordsTest() { saveChanges = {}; }
    ~FeatureRecordsTest() override { saveChanges = {}; }
};

TEST_F(FeatureRecordsTest, TheTownIsStoredAsATreeOfIds) {
    StorageDecoration town;
    EXPECT_EQ(ToJson(town), R"({"worldMap":{},"currentWorldId":0})");

    StorageNode& node = town.WorldMap.Add(1).AreasData.Add(2).StagesData.Add(3).NodesData.Add(4);
    // Building the tree down to the node asks for no immediate write; the item with its status
    // does. The ids turn into text keys in the stored form.
    EXPECT_FALSE(saveChanges.writeNow);
    node.ItemsData.Add(5).Status = 2;
    EXPECT_TRUE(saveChanges.writeNow);
    EXPECT_EQ(ToJson(town),
              R"({"worldMap":{"1":{"state":0,"areasData":{"2":{"advanceUnlockItems":[],"stagesData":{"3":{"nodesData":)"
              R"({"4":{"id":0,"status":0,"currentSelectItemId":0,"currentItemId":0,"currentFreeTrialItemId":0,)"
              R"("itemsData":{"5":{"status":2}}}},"state":0}},"state":0,"themeId":0,"themeInfoDic":{}}},)"
              R"("worldNpcStoryDict":{},"worldNpcStoryList":[]}},"currentWorldId":0})");
}

TEST_F(FeatureRecordsTest, KeysWithOddCapitalsKeepTheirSpelling) {
    EXPECT_EQ(ToJson(StorageLuckyBundle()), R"({"cdStartTimeDict":{}})");
    // The whole part is stored before the fraction, and both keep their leading underscore.
    EXPECT_EQ(ToJson(StorageKD4Currency{3, 0.125}), R"({"_vc1":3,"_vc0":0.125})");
    Json home = Json::Parse(ToJson(StorageKD4Home()));
    // A missing key reads as None, so these lines check that the exact spelling is there.
    EXPECT_FALSE(home["adData"]["rVShopOpenTime"].IsNone());
    EXPECT_FALSE(home["hgFlashSale"]["refreshCount_Rv"].IsNone());
    EXPECT_FALSE(home["blendPackData"]["currentTaskRecouseID"].IsNone());
}

// A text that starts absent is left out of the stored form, while one that starts empty is written
// as a pair of quotes.
TEST_F(FeatureRecordsTest, TextsStartAbsentOrEmptyAsTheirRecordSays) {
    EXPECT_EQ(ToJson(StorageRole()),
              R"({"gender":0,"parts":{},"colors":{},"ownedParts":{},"ownedSuit":[],"useShopSuit":0,"createdTime":0})");
    EXPECT_EQ(Json::Parse(ToJson(StorageCookChristmasActivity()))["activityConfig"].ToText(), R"("")");
    EXPECT_EQ(Json::Parse(ToJson(StorageTaskItem()))["onlyId"].ToText(), R"("")");
}

TEST_F(FeatureRecordsTest, ANewSaveHasAnEmptyMapForEveryKindOfEvent) {
    Json events = Json::Parse(ToJson(StorageActivity()));
    EXPECT_FALSE(events["activityMagicHat"].IsNone());
    // Walks through whatever kinds the record holds, so a new kind that starts with content fails
    // here under its name.
    for (const Json& kind : events) EXPECT_EQ(kind.ToText(), "{}") << kind.Name().View();
}

TEST_F(FeatureRecordsTest, EventsAreWrittenBackAsTheyWereRead) {
    struct Case {
        const char* kind;
        const char* record;
    } cases[] = {
        {"activityThanksGiving", R"({"claimedStage":{"2":true},"claimedFinalReward":false,"openedWindow":true,)"
                                 R"("leaves":7})"},
        {"activityDailyLoginMission",
         R"({"dailyMissionCompleteDic":{"1":3},"firstDayTimestamp":1700000000000,"dayStateDic":{"1":2,"2":1},)"
         R"("sendShowEntryBIDay":1,"activityId":"9","currentDayTimestamp":0,"currentDay":2})"},
        {"activityComboMaster", R"({"spoonCount":4000000000,"chestIdList":[3,1]})"},
    };
    for (const Case& c : cases) {
        StorageActivity events;
        ASSERT_TRUE(FillJson(Text(R"({")") + c.kind + R"(":{"Activity_9":)" + c.record + "}}", events)) << c.kind;
        EXPECT_EQ(Json::Parse(ToJson(events))[c.kind]["Activity_9"].ToText(), c.record);
    }
    // Loading fills the same fields that play changes, but must not count as a change to be saved.
    EXPECT_EQ(saveChanges.version, 0u);
}

TEST_F(FeatureRecordsTest, AMergeEventCarriesItsWholeGameAndClearsIt) {
    StorageActivity events;
    // One value is set at several depths, in maps and in lists, so that a branch missing from the
    // stored form shows after loading.
    StorageCookMergeActivity& played = events.ActivityMerge.Add("Activity_1");
    played.Home.Currency.Add("currency_102").SetValue(250);
    played.Merge.MergeBoards.Add(0).Items.Add().Id = -1;
    played.Merge.TaskGroups.CurTasks.Add().FinishedState.Add(true);

    StorageActivity loaded;
    ASSERT_TRUE(FillJson(ToJson(events), loaded));
    StorageCookMergeActivity& event = loaded.ActivityMerge["Activity_1"];
    EXPECT_EQ(event.Home.Currency["currency_102"].GetValue(), 250);
    EXPECT_EQ(event.Merge.MergeBoards[0].Items[0].Id, -1);
    EXPECT_TRUE(event.Merge.TaskGroups.CurTasks[0].FinishedState[0]);

    // Cleared, the event has to match a newly made one down to the last field.
    ClearSaved(event);
    EXPECT_EQ(ToJson(event), ToJson(StorageCookMergeActivity()));
}

TEST_F(FeatureRecordsTest, AMergeAmountReadsBackExactlyWhereverItIsCut) {
    // The draw decides how an amount is split between _vc1 and _vc0, and 0 and 1 are its ends.
    // Whatever the cut, both parts must add up again after a trip through JSON. (1 << 24) + 3 is
    // more than a float can hold exactly, and INT_MAX is the largest amount there is.
    for (double draw : {0.0, 0.37, 1.0}) {
        for (int amount : {1, 7, (1 << 24) + 3, 123456789, INT_MAX}) {
            // The list holds a single draw, so it is made anew for each amount.
            ListedRandom draws({draw});
            ReplacedRandom replaced(draws);
            StorageKD4Currency currency;
            currency.SetValue(amount);
            EXPECT_EQ(FromJson<StorageKD4Currency>(ToJson(currency)).GetValue(), amount) << draw;
        }
    }
    // Halves go to the even neighbour. The numbers fit _vc1 + 8 * _vc0: 2.5 becomes 2 and 3.5
    // becomes 4.
    EXPECT_EQ((StorageKD4Currency{2, 0.0625}.GetValue()), 2);
    EXPECT_EQ((StorageKD4Currency{3, 0.0625}.GetValue()), 4);
}

TEST_F(FeatureRecordsTest, AMergeAmountIsSavedAtOnceWhenItChangesAndIsNeverNegative) {
    StorageKD4Currency currency{3, 0.5};
    // 3 with 0.5 already reads as 7, so setting 7 changes nothing, and the version stays at 0.
    currency.SetValue(7);
    EXPECT_EQ(saveChanges.version, 0u);

    // Anything below zero is stored as 0 in both parts, and counts as one change to be written at
    // once.
    currency.SetValue(-5);
    EXPECT_EQ(currency._vc1, 0);
    EXPECT_EQ(currency._vc0, 0);
    EXPECT_EQ(saveChanges.version, 1u);
    EXPECT_TRUE(saveChanges.writeNow);
}

TEST_F(FeatureRecordsTest, TheSecondGameStartsOnLevelOneBeforeAnySignInPeriod) {
    Json stored = Json::Parse(ToJson(StorageBrenvik()));
    EXPECT_EQ(stored["mainLevelId"].AsInt(), 1);
    EXPECT_EQ(stored["maxArrivedLevelId"].AsInt(), 1);
    EXPECT_EQ(stored["sevenSignLastRefreshedPeriod"].AsInt(), -1);
    EXPECT_EQ(stored["playOneResult"].ToText(), R"("")");
}

TEST_F(FeatureRecordsTest, TheSecondGameNotesEachMarkOnceAndCountsEachPurchase) {
    StorageBrenvik game;
    // The second turn repeats each call. The lists of marks still hold one entry, while the
    // purchases of item 5 go up to 2.
    for (int i = 0; i < 2; ++i) {
        game.MarkPropUnlocked(100);
        game.MarkChestClaimed(2);
        game.MarkUnlockShown(3);
        game.MarkSevenSignClaimed(4);
        game.MarkGuidanceCompleted("wind");
        game.MarkGuidanceCompleted("");
        game.CountShopBought(5);
    }
    Json stored = Json::Parse(ToJson(game));
    EXPECT_EQ(stored["unlockedProps"].ToText(), "[100]");
    EXPECT_EQ(stored["claimedChestThemeIds"].ToText(), "[2]");
    EXPECT_EQ(stored["shownUnlockThemeIds"].ToText(), "[3]");
    EXPECT_EQ(stored["sevenSignClaimedDays"].ToText(), "[4]");
    EXPECT_EQ(stored["completedGuidances"].ToText(), R"(["wind"])");
    EXPECT_EQ(stored["shopBoughtMap"].ToText(), R"({"5":2})");
    EXPECT_TRUE(saveChanges.writeNow);
}

TEST_F(FeatureRecordsTest, AnAvatarStaysNewUntilItIsLookedOver) {
    StorageBrenvik game;
    // Looking over an avatar that isn't owned leaves no trace: it is still unlocked as new
    // afterwards.
    game.MarkAvatarLookedOver(8);
    EXPECT_TRUE(game.UnlockAvatar(8, false));
    // False means that the avatar was there already. Its mark stays at 0 although the flag
    // differs, and looking it over is what sets it to 1.
    EXPECT_FALSE(game.UnlockAvatar(8, true));
    EXPECT_EQ(game.UnlockedAvatars[8], 0);
    game.MarkAvatarLookedOver(8);
    EXPECT_EQ(game.UnlockedAvatars[8], 1);
}

TEST_F(FeatureRecordsTest, ClearingWhatIsEmptyIsNoChangeOfTheSecondGame) {
    StorageBrenvik game;
    game.MarkGuidanceCompleted("wind");
    game.MarkGuidanceCompleted("broom");
    game.MarkSevenSignClaimed(1);
    game.ClearGuidanceRecord("wind");
    // Removing one record by name closes the gap, so the later one moves to the front.
    EXPECT_EQ(game.CompletedGuidances[0], "broom");

    // Forgets the changes made by the marks above, so that the version counts the clearing alone.
    // The first turn empties two lists and makes 2 changes; the second finds them empty and adds
    // none.
    saveChanges = {};
    for (int i = 0; i < 2; ++i) {
        game.ClearGuidanceRecords();
        game.ClearSevenSignClaimedDays();
    }
    EXPECT_TRUE(game.CompletedGuidances.empty() && game.SevenSignClaimedDays.empty());
    EXPECT_EQ(saveChanges.version, 2u);
}

}  // namespace
}  // namespace save
