// The rules of building, on a small town that is never shown.
#include <gmock/gmock.h>

#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_hooks.h"
#include "game/deco/deco_manager.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "tests/support/reports.h"
#include "tests/support/running_game.h"

namespace deco::town_progress_test {

using enum DecoNode::Status;
using AreaStatus = DecoArea::Status;

// A node without a price is free. Node 1 stands twice in stage 11, nodes 2 and 3 wait for others,
// and areas 2, 109 and 3 share restaurant 2, so the tests can see how repeats, dependencies and
// shared restaurants are resolved.
const Map<Text, Text> SmallTown = {
    {"worlds", R"([{"id": 1, "areaIds": [100, 1, 2, 109]}, {"id": 2, "areaIds": [3]}])"},
    {"areas", R"([{"id": 100, "stages": [100], "isDefaultUnlock": 1},
        {"id": 1, "mapIds": [1], "stages": [11, 12], "nextAreaId": 2, "isDefaultUnlock": 1},
        {"id": 2, "mapIds": [2], "stages": [21]}, {"id": 109, "mapIds": [2], "stages": [10901]},
        {"id": 3, "mapIds": [2], "stages": [31]}])"},
    {"stages", R"([{"id": 100, "nodes": [7, 8]}, {"id": 11, "nodes": [1, 2, 3, 1], "nextStageId": 12},
        {"id": 12, "nodes": [4]}, {"id": 21, "nodes": [5]}, {"id": 31, "nodes": [6]},
        {"id": 10901, "nodes": [109001]}])"},
    {"nodes", R"([{"id": 1, "type": 1, "price": 2, "defaultItem": 10, "itemList": [11, 12]},
        {"id": 2, "price": 3, "dependNodeIds": [1], "itemList": [21]}, {"id": 3, "dependNodeIds": [1, 2]},
        {"id": 4, "price": 1, "itemList": [41]}, {"id": 5, "price": 4}, {"id": 6, "price": 1},
        {"id": 7, "defaultOwned": 1, "defaultItem": 70, "itemList": [71]},
        {"id": 8, "defaultOwned": 1, "itemList": [81]}, {"id": 109001, "price": 1, "itemList": [1090011]}])"},
    {"item", R"([{"id": 10}, {"id": 11}, {"id": 12, "price": 5}, {"id": 21}, {"id": 41}, {"id": 70},
        {"id": 71, "battlePassActivityName": "OPS_EVENT_TYPE_BATTLE_PASS_2"},
        {"id": 81, "source": 1, "sourceParam": "OPS_EVENT_TYPE_SPRING_DAY"}, {"id": 1090011}])"},
    {"activityareastage", R"([{"themeid": 9, "areaId": 100, "item_group": [70]},
        {"themeid": 5, "areaId": 100, "stageid": 1, "item_group": [71]},
        {"themeid": 5, "areaId": 100, "stageid": 2, "item_group": [71, 81]}])"},
};

struct SmallTownTest : testing::Test {
    SmallTownTest() { LogIn(); }

    // Restaurants come first and then the worlds, as at a real start. Calling it again rebuilds
    // the town from what has been saved, without a restart of the game.
    static void LogIn() {
        ClientMgr::Instance().Init();
        ClientMgr::Instance().InitWorldModels();
        Town().LoadWorlds();
        Town().CurrentWorld = DecoWorld::WorldLib().at(1);
    }
    void Restart() {
        game.Restart();
        LogIn();
    }
    static DecoManager& Town() { return *DecoManager::Current(); }
    static DecoArea& Area(int id) { return *Town().FindArea(id); }
    static DecoNode& Place(int id) { return *Town().FindNode(id); }
    // Gives 0 for a place on which nothing stands, so that tests can compare plain numbers.
    static int ItemOn(int id) { return Place(id).CurrentItem() ? Place(id).CurrentItem()->Id : 0; }
    static auto Statuses() {
        List<DecoNode::Status> statuses;
        for (int id : {1, 2, 3, 4, 5}) statuses.push_back(Place(id).NodeStatus());
        return statuses;
    }
    // Node 3 is missing here because it is free and builds itself once 1 and 2 stand.
    static void BuildFirstArea() {
        for (auto [nodeId, itemId] : {std::pair(1, 11), {2, 21}, {4, 41}}) Place(nodeId).ChangeItem(itemId);
    }

    // A member is initialised before the body of the constructor runs, so the tables are in place
    // when LogIn reads the town.
    RunningGame game{[](TestGame& around) {
        for (const auto& [name, rows] : SmallTown)
            around.assets.Put("Configs/GlobalAndDecoration/" + name + ".json", rows);
    }};
};

TEST_F(SmallTownTest, OpensNodeByNodeStageByStageAndAreaByArea) {
    DecoWorld& world = *Town().CurrentWorld;
    EXPECT_EQ(Area(1).AreaStatus(), AreaStatus::MaskRemove);
    EXPECT_EQ(Statuses(), List({Unlock, Lock, Lock, Lock, Lock}));
    // 2 + 3 + 1 = 6 for nodes 1, 2 and 4. Node 3 is free, and node 1 counts once although its
    // stage lists it twice.
    EXPECT_EQ(world.GetCurrentAreaUnlockedKeyCount(), 6);

    Place(1).Buy();
    EXPECT_EQ(Statuses(), List({Owned, Lock, Lock, Lock, Lock})) << "bought is not built";
    // The two keys of node 1 are no longer needed once it is bought, even before it is built.
    EXPECT_EQ(world.GetCurrentAreaUnlockedKeyCount(), 4);
    Place(1).ChangeItem(12);
    EXPECT_EQ(Statuses(), List({Finish, Unlock, Lock, Lock, Lock}));
    EXPECT_EQ(world.GetCurrentStageId(), 11);

    Place(2).ChangeItem(21);
    // Building node 2 fulfils the last condition of node 3. That completes stage 11 and opens
    // stage 12 with node 4.
    EXPECT_EQ(Statuses(), List({Finish, Finish, Finish, Unlock, Lock})) << "a free node builds itself";
    EXPECT_EQ(world.GetCurrentStageId(), 12);

    Place(4).ChangeItem(41);
    EXPECT_EQ(Area(1).AreaStatus(), AreaStatus::Complete);
    EXPECT_EQ(Area(2).AreaStatus(), AreaStatus::Unlock) << "open, but still dark";
    EXPECT_EQ(world.GetCurrentAreaQvMapIds(), List{2});
    EXPECT_FALSE(ClientMgr::IsMapOpened(2)) << "the first restaurant is not completed";
    EXPECT_FALSE(world.IsFinish());
    EXPECT_THAT(Reported("complete_room"), testing::SizeIs(2));

    Restart();
    EXPECT_EQ(Statuses(), List({Finish, Finish, Finish, Finish, Unlock}));
    // The new area was still dark before the restart; the login finds it open and removes the
    // mask, as nobody is left to play the unveiling.
    EXPECT_EQ(Area(2).AreaStatus(), AreaStatus::MaskRemove);
    EXPECT_EQ(ItemOn(1), 12);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_F(SmallTownTest, TheNextRestaurantOpensWithItsAreaOnceTheLastIsCompleted) {
    ClientMgr::Instance().DebugFinishMap(1);
    // A completed restaurant is not enough as long as its own area is unfinished.
    ASSERT_FALSE(ClientMgr::IsMapOpened(2));
    BuildFirstArea();
    EXPECT_TRUE(ClientMgr::IsMapOpened(2));
}

TEST_F(SmallTownTest, AnAreaBehindAFinishedOneIsOpenedAtTheNextLogin) {
    BuildFirstArea();
    // Node 5 has no items, so it is finished with -1 instead of an item's id.
    Place(5).ChangeItem(-1);
    ASSERT_TRUE(Area(2).IsFinish());
    // Area 2 names no next area, so 109 stays closed at first. The login then opens it because it
    // follows a finished area in the list of its world.
    ASSERT_FALSE(Area(109).IsUnlock()) << "no row leads there";
    Restart();
    EXPECT_EQ(Area(109).AreaStatus(), AreaStatus::MaskRemove);
    EXPECT_EQ(Place(109001).NodeStatus(), Unlock);
}

TEST_F(SmallTownTest, APlaceWhosePaidKeysNeverLandedStandsAtTheNextLogin) {
    Place(1).ChangeItem(11);
    Place(2).ChangeItem(21);
    // Bought but not built, as when the game ends before the keys arrive. The login then puts up
    // 41, the first item of the node's list.
    Place(4).Buy();
    ASSERT_EQ(ItemOn(4), 0);
    Restart();
    EXPECT_EQ(ItemOn(4), 41);
    EXPECT_FALSE(Town().IsItemLock(41));
    EXPECT_TRUE(Area(1).IsFinish());
    EXPECT_EQ(Area(2).AreaStatus(), AreaStatus::MaskRemove);
    // Node 3 is finished without an item, and the login must not take that for an interrupted
    // purchase.
    EXPECT_EQ(ItemOn(3), 0) << "a free one has nothing to catch up on";
}

TEST_F(SmallTownTest, TheSecondWorldOpensItsFirstAreaAndFinishesTheHarbour) {
    EXPECT_FALSE(Place(6).SuggestTest());
    // Opening the second world also finishes area 109, unlocks its item and makes world 2 the
    // current one.
    DecoWorld::WorldLib().at(2)->TryUnlock();
    EXPECT_TRUE(Place(6).SuggestTest());
    EXPECT_TRUE(Area(109).IsFinish());
    EXPECT_FALSE(Town().IsItemLock(1090011));
    EXPECT_EQ(Town().GetCurrentWorldId(), 2);
    // Areas 2, 109 and 3 all name restaurant 2, and the answer is area 2. An unknown restaurant
    // gives -1.
    EXPECT_EQ(Town().GetAreaIdForCookingMapId(2), 2);
    EXPECT_EQ(Town().GetAreaIdForCookingMapId(7), -1);
}

TEST_F(SmallTownTest, AnItemOnTrialStandsThereOnlyWhileItsTrialLasts) {
    // Replaces the question whether an item is on trial, so that just the given one is; 0 matches
    // none of the items.
    auto lend = [](int lent) { DecoHooks::IsFreeTrial.Enter([lent](int itemId) { return itemId == lent; }); };
    lend(12);
    Place(1).ChangeItem(11);
    // The item on trial covers 11 but does not replace it in the save, so 11 returns when the
    // trial is over.
    Place(1).ChangeItem(12);
    LogIn();
    EXPECT_EQ(ItemOn(1), 12);
    lend(0);
    LogIn();
    EXPECT_EQ(ItemOn(1), 11);
}

TEST_F(SmallTownTest, AThemeIsGrantedStageByStageAndNeverTakenBack) {
    EXPECT_EQ(Area(100).ShownThemeStage()->themeid, 9);
    Town().RewardAreaTheme(5, 2);
    // Granting an earlier stage afterwards must not lower the stage that is already owned.
    Town().RewardAreaTheme(5, 1);
    Restart();
    // Stage 2 of theme 5 brings 71 for node 7 and 81 for node 8, and both survive the restart.
    EXPECT_EQ(std::pair(ItemOn(7), ItemOn(8)), std::pair(71, 81));
    EXPECT_TRUE(Area(100).ThemeStageOwned(5, 2));
    EXPECT_FALSE(Town().IsItemLock(81));

    Area(100).ChangeTheme(9, 0);
    // Theme 9 has nothing but 70, so node 8 is left empty instead of keeping the item of the other
    // theme.
    EXPECT_EQ(std::pair(ItemOn(7), ItemOn(8)), std::pair(70, 0));
    EXPECT_FALSE(Place(7).SuggestTest()) << "keys buy nothing here";
}

TEST_F(SmallTownTest, ItemsLieInTheFolderOfTheirEventOrOfTheirArea) {
    // Item 10 is a default item, which adds a suffix to the area's folder, and 11 lies in the
    // plain one. 71 goes to the folder of its battle pass, while 81 stays with its area although
    // it belongs to an event.
    for (auto [itemId, path] : {std::pair(10, "1_default/10"), {11, "1/11"}, {71, "battlepass2/71"}, {81, "100/81"}})
        EXPECT_EQ(Town().GetItem(itemId)->Graphic.TEMPLATE_PATH(), Text("prefabs/decoration/building/") + path);
    EXPECT_EQ(DecoWorld::ActivityItemLib().Keys(),
              List({EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_2, EActivityType::OPS_EVENT_TYPE_SPRING_DAY}));
}

TEST_F(SmallTownTest, RowsThatCanNotBeBuiltAreLeftOutAndHoldNothingUp) {
    // Three rows are broken: node 77 does not exist, item 99 does not exist, and node 2 offers a
    // choice with a single item.
    game.assets.Put("Configs/GlobalAndDecoration/stages.json", R"([{"id": 11, "nodes": [1, 2, 77]}])");
    game.assets.Put("Configs/GlobalAndDecoration/nodes.json",
                    R"([{"id": 1, "price": 1, "itemList": [11, 99]}, {"id": 2, "type": 1, "itemList": [21]}])");
    Restart();
    EXPECT_THAT(game.errors, testing::IsSupersetOf({"Node 2 offers a choice of one item, and is left out",
                                                    "## BuildingPointConfig [77] not exist in Area [11] ##",
                                                    "## BuildingConfig [99] not exist in BuildingPoint [1] ##"}));
    Place(1).ChangeItem(11);
    // With the broken rows left out, node 1 is all that remains of the area, so building it
    // finishes the area.
    EXPECT_TRUE(Area(1).IsFinish());

    game.assets.Lose("Configs/GlobalAndDecoration/bike.json");
    // A faulty row is reported and skipped, but a missing table stops the loading with an error.
    EXPECT_THROW(DecorationConfigManager::Instance().InitConfigs(), Error);
}

}  // namespace deco::town_progress_test
