/*
 * Watches the people and strollers of a small town built from a few points and paths. DecoNpc
 * people come out of a door, stay at places and leave, while WanderNpc strollers come in groups
 * and vanish where their way ends. The tests move time on with RunUntil, which returns the seconds
 * it took, and then look at positions, animations and whether a point is taken.
 */
#include <gtest/gtest.h>

#include "engine/motion/figure.h"
#include "engine/world/renderer.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/figures/people/wander_npc_system.h"
#include "tests/deco/figures/small_town.h"

namespace deco {

using enum PointType;

namespace {

constexpr int Always = 100;

// Needs somebody in the library, so tests wait for that or start with people.
DecoNpc& FirstPerson() { return *DecoWorld::NpcLib().front(); }

const List<std::shared_ptr<WanderNpc>>& Strollers() { return WanderNpcSystem::Instance().Wanderers(); }

// No segment ends at the place to stay, so the area starts without anybody.
TownPlan Restaurant(PointType place) {
    // The guest comes from 1 through the front door 2 to his place 3, stays there for 3 seconds
    // and goes back the same way.
    return {.points = {{1, {0, 1}, InOutRestaurant, {.stayWeight = Always, .openCD = 60}},
                       {2, {0, 0}, FrontDoor, {.stayWeight = Always}},
                       {3, {1, -0.5f}, place, {.stayWeight = Always, .stayTime = 3}}},
            .paths = "people='1 2, 3 2'",
            .people = 1,
            .secondsBetweenPeople = 2};
}

}  // namespace

TEST(TownPeople, ComeOutOfARestaurantStayAndGoBackIn) {
    for (auto [place, animation] : {std::pair{Normal, "idle"}, {Sit, "sitdown"}, {Eat, "eat"}}) {
        SmallTown town(Restaurant(place));
        town.RunUntil([] { return !DecoWorld::NpcLib().empty(); });
        // The Ref turns false when the person is destroyed, which is checked after he has left.
        Ref<DecoNpc> guest = &FirstPerson();
        Ref<Node> figure = guest->SceneObject();
        EXPECT_FALSE(guest->IsLiving());
        town.Run(0.2f);
        EXPECT_EQ(AnimationOf(figure), "walk");

        town.RunUntil([&] { return town.Point(3).HasNpc(); });
        town.Run(1);
        EXPECT_TRUE(town.IsAt(guest->Graphic.Position(), 3));
        EXPECT_EQ(AnimationOf(figure), animation);
        EXPECT_EQ(figure->Find("Shadow")->IsActive(), place == Normal);
        EXPECT_EQ(figure->LocalScale().x, -1);
        // One of the 3 seconds of the stay has passed, so 2 are left.
        EXPECT_NEAR(town.RunUntil([&] { return !town.Point(3).HasNpc(); }), 2, 0.05f);

        town.Run(0.2f);
        // He came down from y 1 to 0 with walk; now he goes up from -0.5 to 0, and the animation
        // is walk_B.
        EXPECT_EQ(AnimationOf(figure), "walk_B");
        town.RunUntil([&] { return guest->CurrentStatus() == DecoNpc::Status::Leave; });
        EXPECT_TRUE(town.IsAt(guest->Graphic.Position(), 1));
        town.Run(2.0f / 60);
        EXPECT_FALSE(guest);
        EXPECT_TRUE(town.errors.empty());
        // secondsBetweenPeople is 2, so the next guest is due within 2.1; the door's openCD of 60
        // must not hold him back.
        town.RunUntil([] { return !DecoWorld::NpcLib().empty(); }, 2.1f);
    }
}

TEST(TownPeople, WhoMissTheirExitDoNotBlockTheDoorForEver) {
    TownPlan plan = Restaurant(Normal);
    // With a weight of 0 the guest doesn't take his exit. He has to go back to his place instead
    // and leave the front door free.
    plan.points[0] = {1, {0, 1}, InOutRestaurant, {.stayWeight = 0}};
    SmallTown town(plan);
    for (bool isSeated : {true, false, true}) town.RunUntil([&] { return town.Point(3).HasNpc() == isSeated; }, 30);
    EXPECT_FALSE(FirstPerson().IsLiving());
    EXPECT_FALSE(town.Point(2).HasNpc());
}

TEST(TownPeople, AreThereAtOnceButNeverInADoorOrTwoInOnePlace) {
    SmallTown town({.points = {{1, {0, 1}, FrontDoor},
                               {2, {0, 0}, Sit, {.stayTime = 100}},
                               {3, {1, 0}, Normal, {.stayTime = 100}}},
                    .paths = "people='2 1, 1 2, 2 3'",
                    .people = 4});
    // Four people are asked for, but point 1 is a door and the other two points hold one each, so
    // 2 appear.
    ASSERT_EQ(DecoWorld::NpcLib().size(), 2);
    EXPECT_TRUE(town.Point(2).HasNpc() && town.Point(3).HasNpc());
    EXPECT_TRUE(FirstPerson().IsLiving());
}

TEST(TownPeople, ReserveWhereTheyGoAndFreeWhatTheyPass) {
    SmallTown town({.points = {{1, {0, 0}, Normal, {.stayWeight = Always}},
                               {2, {1, 0}, Normal},
                               {3, {2, 0}, Normal, {.stayWeight = Always}}},
                    .paths = "people='2 1, 2 3'",
                    .people = 1});
    town.RunUntil([&] { return town.Point(3).HasNpc(); });
    town.Run(0.1f);
    // No stay time is set, so he has already turned back and reserved point 2, the one way from 3.
    EXPECT_FALSE(town.Point(2).ReachAvailable());
    town.RunUntil([&] { return town.Point(1).HasNpc(); });
}

TEST(TownPeople, AreNotDrawnFarFromTheScreen) {
    SmallTown town({.points = {{1, {0, 0}, Normal}, {2, {1, 0}, Normal, {.stayTime = 100}}},
                    .paths = "people='1 2'",
                    .people = 1});
    Ref<Renderer> body = FirstPerson().SceneObject()->Find("Body")->Get<Renderer>();
    for (auto [x, isDrawn] : {std::pair{60.0f, false}, {1.0f, true}}) {
        FirstPerson().Graphic.SetPosition({x, 0});
        town.Run(0.2f);
        EXPECT_EQ(body->IsEnabled(), isDrawn);
    }
}

TEST(TownPeople, StayHiddenDuringAPreview) {
    SmallTown town({.points = {{1, {0, 0}, Normal}, {2, {1, 0}, Normal, {.stayTime = 100}}},
                    .paths = "people='1 2'",
                    .people = 1});
    Ref<Renderer> body = FirstPerson().SceneObject()->Find("Body")->Get<Renderer>();
    const List<int> items = {town.Area().Nodes().front()->Config.itemList.front()};
    town.Area().World->PreviewItemList(items, 1);
    town.Run(2);
    // A call to show him during the preview must not bring him back; the end of the preview does,
    // at once.
    FirstPerson().Graphic.ShowGraphic(true);
    EXPECT_FALSE(body->IsEnabled());
    town.Area().World->ExistFestivalViewMode(items);
    EXPECT_TRUE(body->IsEnabled());
}

TEST(Strollers, ComeInGroupsOfDifferentLooksAndGoWhereTheirWayEnds) {
    const Text pause = "[20-20]";
    // The three pauses are alike, so the quality level doesn't matter here.
    TableNpcPoint begin{.unlockAreaID = SmallTown::AreaId,
                        .changeStage = {0},
                        .wanderCD3 = pause,
                        .wanderCD4 = pause,
                        .wanderCD5 = pause,
                        .wanderCount = "[2-2]"};
    SmallTown town({.points = {{1, {0, 0}, WanderBegin, begin},
                               {2, {3, 0}, Wander, {.unlockAreaID = SmallTown::AreaId}},
                               {3, {3, 3}, Wander}},
                    .paths = "wanderers='1 2, 2 3'"});
    town.RunUntil([] { return Strollers().size() == 2; }, 3.1f);
    Ref<WanderNpc> first = Strollers()[0].get(), second = Strollers()[1].get();
    // The second follows 2 seconds after the first. At 60 frames a second and 0.01 a frame the
    // first is 1.2 ahead by then.
    EXPECT_NEAR(first->Graphic.Position().x - second->Graphic.Position().x, 2 * 60 * 0.01f, 0.1f);
    EXPECT_NE(first->Dyes.hair, second->Dyes.hair);
    EXPECT_NE(first->Dyes.body, second->Dyes.body);
    EXPECT_EQ(ColourOfSlot(second->SceneObject(), "CH_Hair"), second->Dyes.hair);
    EXPECT_EQ(ColourOfSlot(second->SceneObject(), "CS_Head"), second->Dyes.body);

    // The third point belongs to no area, and stays locked.
    float seconds = town.RunUntil([] { return Strollers().empty(); }, 5.2f);
    // With one hair colour left, two strollers can't differ in it, and a group must still come.
    DecorationConfigManager::Instance().HairColorConfigList.resize(1);
    seconds += town.RunUntil([] { return !Strollers().empty(); });
    // The walk of 3 takes about 5 seconds at 0.6 a second, and that time counts towards the 20
    // seconds of the pause.
    EXPECT_NEAR(seconds, 20.5f, 0.6f);
    town.RunUntil([] { return Strollers().size() == 2; }, 2.1f);
    EXPECT_TRUE(town.errors.empty());
}

TEST(Strollers, StopNowAndThenToWave) {
    constexpr int Points = 30;
    List<TestPoint> points;
    std::string way;
    for (int i = 1; i <= Points; ++i) {
        // The points lie 0.2 apart from x -2.8 to 3, and the path joins each to the next: 1 2, 2 3
        // and so on to 29 30.
        points.push_back({i, {-3 + i * 0.2f, 0}, i == 1 ? WanderBegin : Wander, {.unlockAreaID = SmallTown::AreaId}});
        if (i > 1) way += std::to_string(i - 1) + " " + std::to_string(i) + (i < Points ? ", " : "");
    }
    points[0].row.changeStage = {0};
    points[0].row.wanderCD3 = points[0].row.wanderCD4 = points[0].row.wanderCD5 = "[90-90]";
    points[0].row.wanderCount = "[3-3]";
    std::string paths = "wanderers='" + way + "'";
    SmallTown town({.points = points, .paths = paths});
    auto whoWaves = [] {
        auto found = std::ranges::find_if(Strollers(), [](const std::shared_ptr<WanderNpc>& stroller) {
            return AnimationOf(stroller->SceneObject()) == "wave";
        });
        return found == Strollers().end() ? nullptr : *found;
    };
    town.RunUntil([&] { return whoWaves() != nullptr; });
    // The shared pointer keeps the stroller alive for the checks even if he leaves the list.
    std::shared_ptr<WanderNpc> friendly = whoWaves();
    ASSERT_TRUE(friendly);
    Vec2 place = friendly->Graphic.Position();
    // The wave holds him for at least 2 seconds and less than 2.5.
    town.Run(2);
    EXPECT_EQ(friendly->Graphic.Position(), place);
    town.Run(0.5f);
    EXPECT_NE(friendly->Graphic.Position(), place);
    EXPECT_NE(AnimationOf(friendly->SceneObject()), "wave");
    EXPECT_TRUE(town.errors.empty());
}

}  // namespace deco
