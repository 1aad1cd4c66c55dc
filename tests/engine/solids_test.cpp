/*
 * Draws boxes on a small screen and reads pixels back, then tests shapes loaded from XML and a
 * ball that meets fixed bodies. LookDown adds a camera above the scene and Cube adds a renderer,
 * while the box itself is built once and shared. At gives a pixel as three digits for red, green
 * and blue, so 900 is red and 090 green.
 */
#include "engine/solid/solids.h"

#include "engine/draw/camera.h"
#include "engine/draw/render_target.h"
#include "engine/physics/bodies.h"
#include "engine/solid/shape_builder.h"
#include "engine/ui/surface.h"
#include "tests/support/small_screen.h"

namespace engine::solids_test {

// A camera that looks straight down on 6 x 4 units, ten pixels to each.
class Solids : public SmallScreenTest {
protected:
    static Ref<Camera> LookDown(int layers, int order = 0) {
        Ref<Camera> camera = Node::Create("Camera")->Add<Camera>();
        camera->node->SetPosition({0, 10, 0});
        camera->node->SetEuler({90, 0, 0});
        camera->halfHeight = 2;
        camera->layers = layers;
        camera->order = order;
        return camera;
    }

    Ref<ShapeRenderer> Cube(Vec3 foot, Colour paint) {
        if (!cube) {
            ShapeBuilder builder;
            builder.AddBox({2, 2, 2}, 0, 0, {.paint = 1, .gloss = 0});
            cube = builder.Keep();
        }
        Ref<ShapeRenderer> renderer = Node::Create("Cube")->Add<ShapeRenderer>();
        renderer->node->SetPosition(foot);
        renderer->shape = cube;
        renderer->paint = paint;
        return renderer;
    }

    Ref<SolidShape> cube;
};

TEST_F(Solids, TheNearerHidesTheFartherButALaterCameraBeginsAnew) {
    LookDown(1);
    // The upper cube covers pixels 25 to 45 and the lower one 15 to 35. The upper is made first,
    // so order of creation alone would put red on top at 30.
    Cube({0.5f, 1, 0}, Green);
    Ref<ShapeRenderer> low = Cube({-0.5f, 0, 0}, Red);
    game.Tick();
    EXPECT_EQ(At(18, 20) + At(30, 20) + At(50, 20), "900090000");
    EXPECT_EQ(Drawing::Current().LastPicture().calls, 2) << "one for both cubes, one for their picture";

    // Layers are a mask, and 4 is the bit of layer 2. This camera draws the low cube over the
    // finished picture, so red now wins at 30 while green stays at 42.
    LookDown(4, 1);
    low->node->SetLayer(2);
    game.Tick();
    EXPECT_EQ(At(30, 20) + At(42, 20), "900090");
}

TEST_F(Solids, AreLitAndHaveSmoothEdgesAndHideTheShadowsBehindThem) {
    LookDown(1)->background = Colour();
    Ref<Light> light = Node::Create("Light")->Add<Light>();
    light->node->SetEuler({30, 0, 0});
    light->ambient = Colour{0.25f, 0, 0};
    light->colour = Colour{0.5f, 0, 1};
    Cube({0.05f, 0, 0}, {});
    Ref<BlobShadow> shadow = Node::Create("Shadow")->Add<BlobShadow>();
    shadow->size = Vec2{5, 1};
    shadow->softness = 0.01f;
    shadow->colour = Green;
    game.Tick();
    // Light tilted by 30 degrees meets the top with sin 30 = 0.5: red is 0.25 + 0.5 * 0.5, blue 1
    // * 0.5.
    EXPECT_EQ(At(30, 20), "505");
    EXPECT_EQ(At(10, 20), "090");
    // The cube ends at x = 1.05, which is 40.5 in pixels. White mixed evenly with 0.5, 0, 0.5
    // gives 0.75, 0.5, 0.75.
    EXPECT_EQ(At(40, 28), "757") << "half of this pixel is the cube";
}

TEST_F(Solids, AreDrawnAnewOnlyWhenTheyChangeAndAreCalmUntilTheyHurry) {
    LookDown(1);
    // This local hides the fixture's cube, which is the shared shape and not a renderer.
    Ref<ShapeRenderer> cube = Cube({-1, 0, 0}, Green);
    Ref<Node> bar = Node::Create("Bar", game.AddCanvas("Canvas", {60, 40}));
    bar->SetSize({10, 10});
    bar->SetPosition({5, 5, 0});
    Ref<Surface> face = bar->Add<Surface>();
    auto callsAfter = [&](auto change) {
        change();
        game.Tick();
        return Drawing::Current().LastPicture().calls;
    };
    int calls = callsAfter([&] { face->face = Gradient(Red); });
    // The bar alone has changed, so the picture of the solids is used again and one call falls
    // away.
    EXPECT_EQ(callsAfter([&] { face->face = Gradient(Green); }), calls - 1);
    EXPECT_EQ(callsAfter([&] { cube->paint = Red; }), calls);
    EXPECT_EQ(At(20, 20), "900");

    auto isCalmAt = [&](float speed) {
        for (int frame = 0; frame < 60; ++frame) {
            cube->node->SetPosition(cube->node->Position() + Vec3(speed / 60, 0, 0));
            game.Tick();
        }
        return Drawing::Current().IsCalm();
    };
    EXPECT_TRUE(isCalmAt(0.5f));
    EXPECT_FALSE(isCalmAt(2.5f));
}

TEST_F(Solids, ALargePictureHasNoSeams) {
    Ref<Camera> camera = LookDown(1);
    Cube({}, Green);
    RenderTarget large(2100, 1400);  // drawn in several bands
    Drawing::Current().Render(*camera, large);
    std::vector<uint8_t> pixels = large.Picture().Pixels();
    std::string column;
    // Runs of equal pixels down the middle column shrink to one letter, so a seam would show as
    // extra letters, as in -G-G-.
    for (size_t y = 0; y < 1400; ++y) {
        char letter = pixels[(y * 2100 + 1050) * 4 + 1] == 255 ? 'G' : '-';
        if (column.empty() || column.back() != letter) column += letter;
    }
    EXPECT_EQ(column, "-G-");
    EXPECT_EQ(At(large.Picture(), 1050, 352) + At(large.Picture(), 1050, 1048), "090090");
}

TEST(SolidShapes, AreReadFromAFileAndHitByRaysAsTheyAreTurned) {
    TestGame game;
    Assets::Current().AddSource(MemorySource({{"bakery/shapes.xml", R"(<shapes>
        <shape name="loaves"><box size="4 1 1" radius="0.2" repeat="2" step="0 1 0" colour="white paint"/></shape>
        <shape name="pin"><rod length="3" radius="0.5" turn="0 0 90"/></shape></shapes>)"}}));
    Ref<SolidShape> pin = Assets::Current().Load<SolidShape>("Bakery/shapes/pin");
    ASSERT_TRUE(pin);
    EXPECT_LT((pin->Bounds().Size() - Vec3(3, 1, 1)).Length(), 1e-4f);

    Ref<ShapeRenderer> loaves = Node::Create("Loaves")->Add<ShapeRenderer>();
    loaves->shape = Assets::Current().Load<SolidShape>("Bakery/shapes/loaves");
    loaves->node->SetEuler({0, 45, 0});
    // Two loaves of height 1 lie one on the other, so the ray meets the top at 2 after 8 units.
    // The length of its direction, 2, doesn't count.
    EXPECT_NEAR(loaves->HitBy({{1, 10, -1}, {0, -2, 0}}).value_or(0), 8, 1e-4f);
    // The turned loaf runs through 1, -1. The point 1, 1 lies 1.41 beside its middle line, more
    // than the half width of 0.5.
    EXPECT_FALSE(loaves->HitBy({{1, 10, 1}, {0, -1, 0}})) << "though that lies within its box along the axes";
}

TEST(RigidBalls, FallOntoTrianglesStopAtBoxesAndStayWhileTheyAreHeld) {
    TestGame game;
    Ref<FixedBodies> room = Node::Create("Room")->Add<FixedBodies>();
    room->friction = 0;
    room->AddTriangles({{-9, 0, -9}, {0, 0, 9}, {9, 0, -9}}, {0, 1, 2});
    room->AddBox({2.5f, 0, 0}, {}, {1, 9, 9});
    Ref<RigidBall> ball = Node::Create("Ball")->Add<RigidBall>();
    ball->node->SetPosition({0, 2, 0});
    game.Run(0.2f);
    EXPECT_EQ(ball->node->Position(), Vec3(0, 2, 0));

    ball->SetFree({2, 0, 0});
    game.Run(2);
    // Without the box, 2 seconds at 2 a second would take the ball to x = 4.
    EXPECT_NEAR(ball->node->Position().x, 1.25f, 0.3f);
    EXPECT_NEAR(ball->node->Position().y, 0.5f, 0.05f);

    room->node->Destroy();
    game.Run(1);
    EXPECT_LT(ball->node->Position().y, -3);
}

}  // namespace engine::solids_test
