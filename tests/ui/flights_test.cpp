/*
 * Sends icons from a source node to a target through FlyEffectManager, steps the test clock, and
 * reads the outcome from the icons left in the layer and a counter raised by the callback. The
 * later tests call the path helpers directly.
 */
#include <gmock/gmock.h>

#include "game/ui/rewards/fly_effect_manager.h"
#include "game/ui/rewards/fly_transform_effect.h"
#include "tests/support/test_game.h"

namespace ui::flights_test {

struct Flights : testing::Test {
    TestGame game;
    // These initialisers create nodes, so they stay below game, which is built first and destroyed
    // last.
    Ref<Node> layer = Node::Create("Layer"), icon = Node::Create("Icon");
    Ref<Node> source = At({-3, -2, 0}), target = At({4, 3, 0});
    int landings = 0;

    static Ref<Node> At(Vec3 position) {
        Ref<Node> point = Node::Create("Point");
        point->SetPosition(position);
        return point;
    }
    float Fly(int count, Ref<Node> hit = nullptr) {
        return FlyEffectManager::Instance().Fly(
            source, target, icon, hit, layer, [this] { ++landings; }, count, 0.7f, 0, true, 2, 0.5f);
    }
};

TEST_F(Flights, IconsLandOneByOneAndTheLastCallsBack) {
    // Both expected lengths fit 0.7 + 0.15 * count: 1.15 for three icons, and 0.7 for none in a
    // later test. The runs below add up to 0.8, 0.95 and 1.45 seconds, leaving 2, 1 and 0 icons.
    EXPECT_FLOAT_EQ(Fly(3), 1.15f);
    EXPECT_EQ(layer->Child(0)->LocalScale().x, 2);
    game.Run(0.8f);
    EXPECT_EQ(layer->ChildCount(), 2);
    EXPECT_EQ(layer->Child(0)->LocalScale().x, 0.5f);
    game.Run(0.15f);
    EXPECT_EQ(layer->ChildCount(), 1);
    EXPECT_EQ(landings, 0);
    game.Run(0.5f);
    EXPECT_EQ(layer->ChildCount(), 0);
    EXPECT_EQ(landings, 1);
}

TEST_F(Flights, AHitShowsWhereAMovingTargetIsAndPutsOffTheCall) {
    Fly(1, Node::Create("Hit"));
    game.Run(0.3f);
    // Moved in mid-flight, so the hit can stand here only if the target's position is read after
    // the start.
    target->SetPosition({-5, 1, 0});
    game.Run(0.6f);
    EXPECT_EQ(layer->Find("Hit(Clone)")->Position(), Vec3(-5, 1, 0));
    EXPECT_EQ(landings, 0);
    game.Run(0.5f);
    EXPECT_EQ(layer->ChildCount(), 0);
    EXPECT_EQ(landings, 1);
}

TEST_F(Flights, AFlightWhoseTargetGoesStillEnds) {
    Fly(1);
    target->Destroy();
    game.Run(1);
    EXPECT_EQ(landings, 1);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_F(Flights, NoIconsAndEndedFlightsNeverCallBack) {
    EXPECT_FLOAT_EQ(Fly(0), 0.7f);
    Fly(2);
    FlyEffectManager::Instance().DestroyFlyAnimation();
    EXPECT_EQ(layer->ChildCount(), 0);
    game.Run(2);
    EXPECT_EQ(landings, 0);
}

TEST_F(Flights, TheControlPointLiesAUnitFromTheMiddle) {
    using enum FlyEffectManager::ControlType;
    // The middle (3, 4) has length 5 and direction (0.6, 0.8); Left subtracts that unit and Right
    // adds it, while z is ignored.
    EXPECT_EQ(FlyEffectManager::getControlType({3, 4, 0}, {3, 4, 9}, Left), (Vec2{2.4f, 3.2f}));
    EXPECT_EQ(FlyEffectManager::getControlType({3, 4, 0}, {3, 4, 9}, Right), (Vec2{3.6f, 4.8f}));
    // The rule above would turn the middle (0.25, 0) into (-0.75, 0), so this pair is placed in
    // another way.
    EXPECT_EQ(FlyEffectManager::getControlType({0, 0, 0}, {0.5f, 0, 0}, Left), (Vec2{0, -0.5f}));
}

TEST_F(Flights, APathTweenEndsAtItsGoal) {
    FlyTransformEffect::DoBezier(source, source->Position(), {2, 5, 0}, 0.5f, [this] { ++landings; });
    game.Run(0.6f);
    EXPECT_EQ(source->Position(), Vec3(2, 5, 0));
    EXPECT_EQ(landings, 1);
}

}  // namespace ui::flights_test
