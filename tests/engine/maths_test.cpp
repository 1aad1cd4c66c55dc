/*
 * Pins down the conventions and edge cases of the engine's maths with worked values: which way
 * rotations turn, the range that angles come back in, and what happens with zero scales, zero
 * lengths and steps beyond a target. Most tests are tables of input and wanted output. Vectors are
 * compared within a tolerance, which is wider where the calculation magnifies rounding.
 */
#include "engine/base/maths.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

void ExpectNear(Vec3 actual, Vec3 wanted, float tolerance = 1e-4f) {
    EXPECT_NEAR(actual.x, wanted.x, tolerance);
    EXPECT_NEAR(actual.y, wanted.y, tolerance);
    EXPECT_NEAR(actual.z, wanted.z, tolerance);
}

}  // namespace

// A quarter turn about y takes z to x, one about z takes x to y, and one about x takes y to z. The
// axis need not have length 1, and Look must answer even for straight up, and for no direction at
// all, which turns nothing. In the case with two angles the other order would give (0, 0, -1).
TEST(Maths, RotationsTurnTheDocumentedWay) {
    struct {
        Quat rotation;
        Vec3 from, to;
    } cases[] = {
        {Quat::Euler({0, 90, 0}), {0, 0, 1}, {1, 0, 0}},
        {Quat::Euler({0, 0, 90}), {1, 0, 0}, {0, 1, 0}},
        {Quat::Euler({90, 0, 0}), {0, 1, 0}, {0, 0, 1}},
        {Quat::Euler({0, 90, 90}), {1, 0, 0}, {0, 1, 0}},  // roll first, then yaw
        {Quat::AngleAxis(180, {0, 5, 0}), {1, 2, 3}, {-1, 2, -3}},
        {Quat::Look({2, 0, 0}), {0, 0, 1}, {1, 0, 0}},
        {Quat::Look({0, 1, 0}), {0, 0, 1}, {0, 1, 0}},
        {Quat::Look({0, 0, -1}), {1, 0, 0}, {-1, 0, 0}},
        {Quat::Look({1, 0, 0}, {0, 0, 1}), {0, 1, 0}, {0, 0, 1}},
        {Quat::Look({}), {1, 2, 3}, {1, 2, 3}},
        {Quat::Euler({10, 20, 30}) * Quat::Euler({10, 20, 30}).Inverse(), {1, 2, 3}, {1, 2, 3}},
    };
    for (auto& c : cases) ExpectNear(c.rotation * c.from, c.to);
}

// At a pitch of 90 degrees yaw and roll turn about the same line, so only their difference can be
// read back: yaw 40 with roll 15 returns as yaw 25 with roll 0.
TEST(Maths, EulerAnglesComeBackWithinAFullTurn) {
    struct {
        Vec3 in, out;
    } cases[] = {
        {{0, 0, 0}, {0, 0, 0}},     {{10, 20, 30}, {10, 20, 30}},       {{0, 0, -90}, {0, 0, 270}},
        {{0, 180, 0}, {0, 180, 0}}, {{-80, 300, 359}, {280, 300, 359}}, {{0, 0, 360}, {0, 0, 0}},
        {{90, 40, 0}, {90, 40, 0}}, {{90, 40, 15}, {90, 25, 0}},        {{-90, 40, 0}, {270, 40, 0}},
    };
    for (auto& c : cases) {
        Vec3 angles = Quat::Euler(c.in).EulerDegrees();
        ExpectNear(angles, c.out, 1e-3f);
        // The tolerance above would let a tiny negative angle pass for 0, so the range is checked
        // on its own.
        for (float angle : {angles.x, angles.y, angles.z}) EXPECT_TRUE(angle >= 0 && angle < 360) << angle;
    }
}

TEST(Maths, AngleAndAxisComeBack) {
    float degrees;
    Vec3 axis;
    Quat::AngleAxis(70, {0, 3, 4}).ToAngleAxis(degrees, axis);
    EXPECT_NEAR(degrees, 70, 1e-3f);
    ExpectNear(axis, {0, 0.6f, 0.8f});
}

// From 350 to 50 the short way is 60 degrees through 0: a quarter of it is 15, which ends at 5. A
// share above 1 counts as 1.
TEST(Maths, BlendsOfRotationsTakeTheShortWay) {
    Quat a = Quat::Euler({0, 0, 350}), b = Quat::Euler({0, 0, 50});
    EXPECT_NEAR(Slerp(a, b, 0.25f).EulerDegrees().z, 5, 1e-3f);
    EXPECT_NEAR(NormalisedLerp(a, b, 0.5f).EulerDegrees().z, 20, 1e-3f);
    EXPECT_NEAR(Slerp(a, b, 7).EulerDegrees().z, 50, 1e-3f);
}

TEST(Maths, InversePlacementsUndoPlacements) {
    Matrix parent = Matrix::Place({100, -20, 5}, Quat::Euler({20, 50, 70}), {2, 3, 0.01f});
    Matrix child = Matrix::Place({7, 8, 9}, Quat::Euler({0, 0, 45}), {-1, 1, 1});
    Vec3 point{3, -4, 5};
    EXPECT_TRUE((parent * child).Point(point) == parent.Point(child.Point(point)));
    // The parent shrinks z to a hundredth, so the way back multiplies rounding errors by about
    // 100, hence the wide tolerance.
    ExpectNear((parent * child).Inverse().Point((parent * child).Point(point)), point, 0.01f);
}

// A scale of 0 leaves no true inverse. The lost axis comes back as 0 and the others keep their
// values. For the card, x 3 shrinks to 1.5 by the cosine of 60 degrees and must return as 3 in the
// card's own plane, with z 0.
TEST(Maths, FlatPlacementsStillAnswer) {
    struct {
        const char* what;
        Matrix placement;
        Vec3 in, back;
    } cases[] = {
        {"flat panel", Matrix::Place({10, 20, 30}, {}, {2, 2, 0}), {3, 4, 5}, {3, 4, 0}},
        {"panel closed to a line", Matrix::Place({10, 20, 30}, {}, {0, 2, 2}), {3, 4, 5}, {0, 4, 5}},
        {"nothing left", Matrix::Place({10, 20, 30}, {}, {0, 0, 0}), {3, 4, 5}, {0, 0, 0}},
        {"card turning inside a flat panel",
         Matrix::Place({}, {}, {1, 1, 0}) * Matrix::Place({}, Quat::Euler({0, 60, 0}), {1, 1, 1}),
         {3, 4, 0},
         {3, 4, 0}},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        ExpectNear(c.placement.Inverse().Point(c.placement.Point(c.in)), c.back);
    }
}

// The limit is a length of 1e-5, which itself still counts as too short and gives zero.
TEST(Maths, VeryShortVectorsHaveNoDirection) {
    EXPECT_EQ(Vec3(1e-5f, 0, 0).Normalised().x, 0);
    EXPECT_EQ(Vec3(2e-5f, 0, 0).Normalised().x, 1);
    EXPECT_EQ((Vec2{0, 1e-5f}.Normalised().y), 0);
}

// Half on top of a million is a smaller share than 0.00001 on top of 1. Beside 0 there is no size
// to go by, so only a tiny fixed margin is left.
TEST(Maths, NumbersAreNearlyEqualRelativeToTheirSize) {
    EXPECT_TRUE(NearlyEqual(0.1f + 0.2f, 0.3f));
    EXPECT_TRUE(NearlyEqual(1000000, 1000000.5f));
    EXPECT_FALSE(NearlyEqual(1, 1.00001f));
    EXPECT_TRUE(NearlyEqual(0, 1e-45f));
    EXPECT_FALSE(NearlyEqual(0, 1e-20f));
}

// Turns lie above -180 and up to 180, so a half turn is positive whichever way it is asked. Full
// turns drop out: 725 is 5.
TEST(Maths, ShortestTurns) {
    struct {
        float from, to, turn;
    } cases[] = {{350, 10, 20}, {10, 350, -20}, {0, 180, 180}, {180, 0, 180}, {0, 725, 5}, {-30, -400, -10}};
    for (auto& c : cases) EXPECT_NEAR(ShortestTurn(c.from, c.to), c.turn, 1e-4f) << c.from << " to " << c.to;
}

TEST(Maths, MovingTowardsStopsAtTheTarget) {
    EXPECT_EQ(MoveTowards(1, 5, 3), 4);
    EXPECT_EQ(MoveTowards(1, -5, 3), -2);
    EXPECT_EQ(MoveTowards(4, 5, 3), 5);
    EXPECT_TRUE(MoveTowards(Vec2{0, 0}, Vec2{6, 8}, 5) == (Vec2{3, 4}));
    // With no distance and no step there must be no division by zero.
    EXPECT_TRUE(MoveTowards(Vec3(1, 2, 3), Vec3(1, 2, 3), 0) == Vec3(1, 2, 3));
}

TEST(Maths, SmoothDampArrivesWithoutPassingTheTarget) {
    float speed = 0;
    float value = SmoothDamp(10, 0, speed, 0.5f, 0.1f);
    EXPECT_NEAR(value, 9.38438f, 1e-4f);
    EXPECT_NEAR(speed, -10.72501f, 1e-4f);
    // The speed is read and written by each call, so the same variable has to be handed on from
    // frame to frame.
    for (int frame = 0; frame < 60; ++frame) {
        value = SmoothDamp(value, 0, speed, 0.5f, 0.1f);
        EXPECT_GE(value, 0);
    }
    EXPECT_NEAR(value, 0, 1e-4f);

    // At this speed one step would fly far past 0. The value stops on the target and the speed is
    // cleared, so that the next frame does not carry on.
    speed = -1000;
    EXPECT_EQ(SmoothDamp(10, 0, speed, 0.5f, 0.1f), 0);
    EXPECT_EQ(speed, 0);
}
