/*
 * Places colliders in a TestGame and asks which points they contain and which of them a ray meets
 * first, with the place, scale, layer and active state of their nodes taken into account.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/scene/layers.h"
#include "engine/world/colliders.h"
#include "tests/support/test_game.h"

using namespace engine;

TEST(Colliders, APolygonGoesWithItsNode) {
    TestGame game;
    Ref<Node> design = ReadTemplate(Assets::Current(), R"(<template><node at="10 0 7" scale="2">
        <PolygonCollider corners="0 0, 2 0, 2 1, 1 1, 1 2, 0 2"/></node></template>)",
                                    "plot");
    Ref<PolygonCollider> plot = design->CopyInto(nullptr)->Get<PolygonCollider>();
    // Less the place and divided by the scale, the point is (1.5, 0.5) among the corners; (13, 3)
    // becomes (1.5, 1.5), in the notch of the L.
    EXPECT_TRUE(plot->Contains({13, 1}));
    EXPECT_FALSE(plot->Contains({13, 3})) << "in the notch";
    // It would lie inside if the node's place were ignored.
    EXPECT_FALSE(plot->Contains({0.5f, 0.5f}));
    plot->node->SetActive(false);
    EXPECT_FALSE(plot->Contains({13, 1}));
}

TEST(Colliders, ARayMeetsTheNearestBoxOfItsLayersWithinItsLength) {
    TestGame game;
    auto addBox = [](float x, int layer) {
        Ref<Node> node = Node::Create("box");
        node->SetPosition({x, 0});
        node->SetLocalScale(2);
        node->SetLayer(layer);
        return node->Add<BoxCollider>();
    };
    // The ray starts inside this box and must not report it.
    addBox(0, 1);  // around the start
    addBox(9, 1);
    Ref<BoxCollider> near = addBox(6, 1), otherLayer = addBox(3, 0);
    // The direction is 4 long, yet lengths count in units of the world: the near box spans 5 to 7,
    // so a ray of 4.9 misses it.
    const Ray ahead{{0, 0}, {4, 0}};
    const int cars = LayerBit("UI");
    std::optional<RayHit> hit = CastRay(ahead, 20, cars);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, near);
    EXPECT_EQ(hit->point, Vec3(5, 0));
    EXPECT_EQ(CastRay(ahead, 20).value().collider, otherLayer);
    EXPECT_FALSE(CastRay(ahead, 4.9f, cars));
    // An unknown layer matches no box, rather than every box.
    EXPECT_FALSE(CastRay(ahead, 20, LayerBit("unknown")));
    EXPECT_FALSE(CastRay({{0, 0}, {-1, 0}}, 20));
    near->SetEnabled(false);
    EXPECT_EQ(CastRay(ahead, 20, cars).value().distance, 8);
}
