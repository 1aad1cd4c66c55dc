/*
 * Checks the ways that figures walk in the town: places along a PathSegment, the size of a walking
 * step, the depth of standing objects and the times at which a path point sends out strollers. The
 * curve tests build segments from bare nodes, while the last test needs a SmallTown for its stage
 * and clock.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "game/deco/figures/isometric_object.h"
#include "game/ui/quality_mgr.h"
#include "tests/deco/figures/small_town.h"

namespace deco {

using enum PointType;

namespace {

struct PathCurves : testing::Test {
    TestGame game;

    Ref<Node> Place(Vec2 at) {
        Ref<Node> node = Node::Create("Place");
        node->SetPosition(at);
        return node;
    }
    Ref<PathPoint> End(Vec2 at) { return Place(at)->Add<PathPoint>(); }
};

}  // namespace

TEST_F(PathCurves, BendThroughTheirControlPointsEitherWay) {
    struct Case {
        std::optional<Vec2> cp1, cp2;
        float length;
        Vec2 atAQuarter;
    };
    // Lengths follow the lines through the control points: by (4, 3) that is 5 + 5 = 10, by (0, 4)
    // and (8, 4) it is 4 + 8 + 4 = 16. One control point, whichever it is, makes a quadratic
    // curve: at 0.25 it gives 0.375 * (4, 3) + 0.0625 * (8, 0) = (2, 1.125).
    for (const Case& c : {Case{{}, {}, 8, {2, 0}}, Case{Vec2{4, 3}, {}, 10, {2, 1.125f}},
                          Case{{}, Vec2{4, 3}, 10, {2, 1.125f}}, Case{Vec2{0, 4}, Vec2{8, 4}, 16, {1.25f, 2.25f}}}) {
        PathSegment way(End({0, 0}), End({8, 0}), c.cp1 ? Place(*c.cp1) : nullptr, c.cp2 ? Place(*c.cp2) : nullptr);
        EXPECT_FLOAT_EQ(way.Distance(), c.length);
        EXPECT_EQ(PathMap::GetBezierPoint(&way, 0.25f, false), c.atAQuarter);
        EXPECT_EQ(PathMap::GetBezierPoint(&way, 0.75f, true), c.atAQuarter);
    }
}

TEST_F(PathCurves, AreWalkedInStepsOfAtLeastOne) {
    struct Case {
        float length, distance, journey;
    };
    // The distance is rounded up to whole steps, at least one. On a length of 10 a step is 0.001
    // of the way, or 0.01, so 0.025 takes three. A distance longer than the way stops at 1.
    for (Case c : {Case{10, 0, 0.001f}, {40, 0, 0.0005f}, {10, 0.025f, 0.003f}, {1, 5, 1}}) {
        PathSegment way(End({0, 0}), End({c.length, 0}));
        float journey = 0;
        Vec2 place = PathMap::GetBezierPointWithDistance(&way, {}, journey, c.distance, false);
        EXPECT_NEAR(journey, c.journey, c.journey / 50);
        EXPECT_NEAR(place.x, c.journey * c.length, 0.001f);
    }
}

TEST_F(PathCurves, WithoutLengthAreCrossedAtOnce) {
    PathSegment spot(End({3, 3}), End({3, 3}), Place({3, 3}));
    float journey = 0;
    EXPECT_EQ(PathMap::GetBezierPointWithDistance(&spot, {3, 3}, journey, 0.1f, false), (Vec2{3, 3}));
    EXPECT_EQ(journey, 1);
}

TEST_F(PathCurves, WhatStandsGetsItsDepthFromTheFootOfItsTallestPicture) {
    Ref<Node> tree = ReadTemplate(Assets::Current(), R"(<template><node name="Tree" at="1 10"><IsometricObject/>
        <node><SpriteRenderer sprite="townsfolk/wheel"/></node><node><SpriteRenderer sprite="townsfolk/hand"/></node>
        </node></template>)",
                                  "tree")
                         ->CopyInto(nullptr);
    game.Run(0.1f);
    // The foot lies 0.24 below the node's 10, so the depth is 9.76 * 0.7265425, about 7.091.
    EXPECT_NEAR(tree->Position().z, (10 - 0.24f) * 0.7265425f, 0.001f);
}

TEST(PathPoints, OpenForStrollersByQualityAndProgress) {
    SmallTown town({});
    int stage = DecoManager::Current()->CurrentWorld->GetCurrentStageId();
    struct Case {
        List<int> changeStage;
        TextView pauses;
        int count, closedSeconds;
    };
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::Medium;
    // At Medium quality the pauses come from wanderCD3. {0, stage} is still in its first entry,
    // which gives 2 strollers and 4 seconds; {0, stage - 1, stage + 1} is in its second, with 3
    // and 6. Without stages one stroller comes and openCD gives the 9 seconds; with a stage but no
    // pauses nobody comes.
    for (const Case& c : {Case{{}, "", 1, 9}, Case{{0, stage}, "[4-4],[6-6]", 2, 4},
                          Case{{0, stage - 1, stage + 1}, "[4-4],[6-6],[8-8]", 3, 6}, Case{{0}, "", 0, 9}}) {
        Ref<PathPoint> point = Node::Create("1")->Add<PathPoint>();
        point->SetPointConfig({.pointType = int(WanderBegin),
                               .openCD = 9,
                               .changeStage = c.changeStage,
                               .wanderCD2 = "[1-1]",
                               .wanderCD3 = c.pauses,
                               .wanderCount = "[2-2],[3-3],[5-5]"});
        EXPECT_EQ(point->SpawnCount(), c.count);
        EXPECT_EQ(point->CloseForWander(), c.count == 0);
        EXPECT_TRUE(point->IsOpen());
        point->WanderReach();
        // The closed time includes its last millisecond, so the point opens one later.
        town.clock.utcMs += c.closedSeconds * 1000;
        EXPECT_FALSE(point->IsOpen());
        town.clock.utcMs += 1;
        EXPECT_TRUE(point->IsOpen());
    }

    // "[2]" has one number where a range needs two, which must throw.
    Ref<PathPoint> damaged = Node::Create("2")->Add<PathPoint>();
    damaged->SetPointConfig(
        {.pointType = int(WanderBegin), .changeStage = {0}, .wanderCD3 = "[4-5]", .wanderCount = "[2]"});
    EXPECT_THROW(damaged->SpawnCount(), Error);
}

}  // namespace deco
