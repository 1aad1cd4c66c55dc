/*
 * Checks curves, boxes, frustums, rays and polygons on figures small enough to work out by hand.
 * Many cases sit close to a border, where a wrong comparison would show, such as a ray that just
 * misses a face.
 */
#include "engine/base/geometry.h"

#include <gtest/gtest.h>

#include "engine/base/curve.h"

using namespace engine;

TEST(Curve, FollowsItsKeys) {
    Curve ease = Curve::EaseInOut();
    Curve steps{{{1, 5, 0, INFINITY}, {2, 7, 0, 0}}};
    struct {
        const Curve& curve;
        float time, value;
    } cases[] = {{ease, -1, 0}, {ease, 0.25f, 0.15625f}, {ease, 0.5f, 0.5f}, {ease, 1, 1},
                 {ease, 9, 1},  {steps, 1.99f, 5},       {steps, 2, 7},      {Curve(), 3, 0}};
    // The ease curve is 3t² - 2t³, which at 0.25 is 0.1875 - 0.03125 = 0.15625; outside its keys
    // it keeps its end values. The infinite slope in steps holds 5 until the next key.
    for (auto& c : cases) EXPECT_FLOAT_EQ(c.curve.At(c.time), c.value) << c.time;
}

TEST(Geometry, BoxesMergeAndMeet) {
    Box a = Box::Around({0, 0, 0}, {2, 2, 2}), b{{1, 1, 1}, {3, 4, 5}}, far{{4, 0, 0}, {5, 1, 1}};
    // a spans -1 to 1 on each axis, so it shares only the corner (1, 1, 1) with b, and touching
    // counts.
    EXPECT_TRUE(a.Meets(b));
    EXPECT_FALSE(a.Meets(far));
    EXPECT_TRUE(a.Contains({1, -1, 0}));
    EXPECT_FALSE(a.Contains({0, 0, 1.1f}));
    EXPECT_TRUE(a.Merged(b).Size() == Vec3(4, 5, 6));
    EXPECT_TRUE(b.Merged(Vec3(0, 2, 2)).low == Vec3(0, 1, 1));
}

TEST(Geometry, FrustumSeesWhatIsPartlyInside) {
    Frustum cube{{Plane::Through({-1, 0, 0}, {1, 0, 0}), Plane::Through({1, 0, 0}, {-3, 0, 0}),
                  Plane::Through({0, -1, 0}, {0, 1, 0}), Plane::Through({0, 1, 0}, {0, -1, 0}),
                  Plane::Through({0, 0, -1}, {0, 0, 1}), Plane::Through({0, 0, 1}, {0, 0, -1})}};
    EXPECT_TRUE(cube.Sees(Box::Around({1.5f, 0, 0}, {2, 1, 1})));
    EXPECT_TRUE(cube.Sees(Box::Around({0, 0, 0}, {9, 9, 9})));
    EXPECT_FALSE(cube.Sees(Box::Around({3, 0, 0}, {2, 1, 1})));
}

TEST(Geometry, RaysEnterBoxes) {
    Box box{{1, -1, -1}, {3, 1, 1}};
    struct {
        Ray ray;
        std::optional<float> distance;
    } cases[] = {
        {{{0, 0, 0}, {1, 0, 0}}, 1},    {{{0, 0, 0}, {0.5f, 0, 0}}, 2},  {{{2, 0, 0}, {0, 1, 0}}, 0},
        {{{4, 0, 0}, {-1, 0, 0}}, 1},   {{{4, 0, 0}, {1, 0, 0}}, {}},    {{{0, 2, 0}, {1, 0, 0}}, {}},
        {{{0, 0, 0}, {1, 0.9f, 0}}, 1}, {{{0, 0, 0}, {1, 1.1f, 0}}, {}},
    };
    // The distance counts lengths of the ray's direction: with a direction of 0.5, a face 1 away
    // is at 2. A start within the box gives 0.
    for (auto& c : cases) EXPECT_EQ(c.ray.Enters(box), c.distance);
}

TEST(Geometry, PolygonsCountCrossings) {
    std::vector<Vec2> notched{{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}};
    EXPECT_TRUE(PolygonContains(notched, {2, 0.5f}));
    EXPECT_TRUE(PolygonContains(notched, {0.5f, 2}));
    // At height 2 a line to the right crosses the edges at x = 2.67 and x = 4, an even count, so
    // this point in the notch is outside.
    EXPECT_FALSE(PolygonContains(notched, {2, 2}));
    EXPECT_FALSE(PolygonContains(notched, {5, 1}));
    EXPECT_FALSE(PolygonContains({}, {0, 0}));
}
