// The towns as they are shipped.
#include <gtest/gtest.h>

#include <set>

#include "engine/base/random.h"
#include "engine/world/renderer.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/figures/people/wander_npc_system.h"
#include "game/deco/figures/traffic/deco_bike_system.h"
#include "game/deco/figures/traffic/deco_car_system.h"
#include "tests/support/home_game.h"

namespace deco {

namespace {

// Runs the home game under a fixed seed, so the long runs below draw the same numbers each time.
struct TownLife : testing::Test {
    Random seeded{7};
    // Members are constructed in the order they are declared. The replacement must stand before
    // the game, so that it is in place when the game is set up, and it outlives the game at the
    // end.
    ReplacedRandom draws{seeded};
    HomeGame game;

    void BuildAndShow(int worldId) {
        // For town 2 this builds the areas of town 1 as well, because ids up to worldId pass.
        // Theme areas stay as they are.
        for (const auto& [id, area] : DecoWorld::AreaLib())
            for (Ref<DecoNode> node : area->Nodes())
                if (!area->IsThemeArea() && area->World->Id <= worldId) DebugBuildNode(*node);
        if (worldId != DecoManager::Current()->CurrentWorld->Id) DecoManager::Current()->SwitchWorld(worldId, false);
        game.Run(5);
    }

    // Counts cars, bikes and wanderers. The people of DecoWorld::NpcLib are not part of this
    // number.
    static int Traffic() {
        return DecoCarSystem::Instance().Cars().size() + DecoBikeSystem::Instance().Bikes().size() +
               WanderNpcSystem::Instance().Wanderers().size();
    }
};

}  // namespace

TEST_F(TownLife, GoesOnInEveryQuarterOfBothTowns) {
    for (int worldId : {1, 2}) {
        BuildAndShow(worldId);
        // Gathers by area id each status that somebody there had at least once, in whichever
        // frame.
        std::map<int, std::set<DecoNpc::Status>> lately;
        bool hasBikeStood = false;
        for (int frame = 0; frame < 600 * 30; ++frame) {
            game.Tick(1.0f / 30);
            // 600 * 30 frames of 1/30 second are 600 seconds. The first 200 seconds are dropped,
            // so a status counts if it is seen in the last 400.
            if (frame < 200 * 30) continue;
            for (Ref<DecoNpc> npc : DecoWorld::NpcLib()) lately[npc->Area->Id].insert(npc->CurrentStatus());
            for (const auto& bike : DecoBikeSystem::Instance().Bikes())
                hasBikeStood |= bike->CurrentStatus() == DecoBike::StatusType::Stand;
        }
        for (const auto& [id, area] : DecoManager::Current()->CurrentWorld->AreaDict()) {
            using enum DecoNpc::Status;
            // Without valid points an area can't be asked for the five statuses, so it is skipped.
            if (area->IsThemeArea() || area->ValidNpcPointList.empty()) continue;
            for (DecoNpc::Status status : {Stay, Moving, Eat, WaitingBus, Leave})
                EXPECT_TRUE(lately[id].contains(status)) << "area " << id << ", status " << int(status);
        }
        EXPECT_TRUE(hasBikeStood);
        // Nobody is stuck at the end of his way.
        for (int count : {DecoCarSystem::Instance().Cars().size(), WanderNpcSystem::Instance().Wanderers().size()}) {
            // Counted once, after the whole run. Cars or wanderers that never left would have
            // piled up by then.
            EXPECT_GT(count, 3);
            EXPECT_LT(count, 45);
        }
    }
    // Compared with an empty list instead of calling empty(), so that a failure prints the
    // messages.
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST_F(TownLife, BeginsWithAFewPeopleAndEndsWhenTheTownIsHidden) {
    auto inFirstArea = [](Ref<DecoNpc> npc) { return npc->Area->Id == TownIds::FirstArea; };
    // No time has been run in this test yet, so these people are there from the start.
    EXPECT_GE(std::ranges::count_if(DecoWorld::NpcLib(), inFirstArea), 2);
    game.Run(20);
    EXPECT_GT(Traffic(), 8);

    Ref<DecoWorld> world = DecoManager::Current()->CurrentWorld;
    world->Hide();
    game.Run(5);
    EXPECT_EQ(Traffic(), 0);
    world->Show(false, true);
    // No frame lies between Show and this count, so Show itself puts out the five.
    EXPECT_EQ(Traffic(), 5);
    game.Restart();
    game.Run(20);
    EXPECT_GT(Traffic(), 8);
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST_F(TownLife, IsSeenInAGardenThatHasJustGotItsTheme) {
    constexpr int Garden = 100;
    DecoManager::Current()->CurrentWorld->PreviewModeArea(Garden, false);
    game.Run(0.5f);
    DecoManager::Current()->RewardAreaTheme(1, 0);
    game.Run(0.5f);
    List<Ref<DecoNpc>> visitors = DecoWorld::NpcLib();
    // Works on a copy of the list, so that filtering leaves the library as it is.
    visitors.RemoveIf([](Ref<DecoNpc> npc) { return npc->Area->Id != Garden || !npc->Graphic.Visible(); });
    // The loop below would pass without checking anything if nobody were left.
    ASSERT_FALSE(visitors.empty());
    for (Ref<DecoNpc> npc : visitors) EXPECT_TRUE(npc->Graphic.Renders().front()->IsEnabled());
}

}  // namespace deco
