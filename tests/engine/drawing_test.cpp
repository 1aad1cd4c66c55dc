/*
 * Small scenes are built on a screen of 60 by 40, moved on by Tick or Run, and judged by the
 * colours of single pixels. At answers a digit from 0 to 9 for red, green and blue, so "900" is
 * full red, and several answers are strung together to be compared at once. Large pictures from
 * files are worked out beside the frames, so tests that need one go on with TickUntil and check
 * what is shown meanwhile.
 */
#include "engine/ui/drawing.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/draw/screen.h"
#include "engine/draw/texture_body.h"
#include "engine/draw/texture_page.h"
#include "engine/motion/animated.h"
#include "engine/ui/fly_in.h"
#include "engine/ui/graphic.h"
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/mask.h"
#include "engine/ui/surface.h"
#include "engine/world/sprite_renderer.h"
#include "tests/support/small_screen.h"

using namespace engine;

namespace {

// One plain colour over the whole rect of its node. It has no picture to wait for, so it is ready
// at once.
class Fill : public Graphic {
    COMPONENT(Fill)
public:
    void Draw(Painter& painter) override {
        SurfaceLook plain;
        plain.face = *colour;
        painter.DrawSurface(node->LocalRect(), plain);
    }
};

class DrawingTest : public SmallScreenTest {
protected:
    // A node is placed by its centre, so {20, 0, 30, 40} puts it at (35, 20). Taking z from the
    // parent keeps the fill in the plane of a canvas that stands in the world.
    Ref<Node> AddFill(Ref<Node> parent, Colour colour, Rect area) {
        Ref<Node> node = Node::Create("fill", parent);
        node->SetSize(area.Size());
        node->SetPosition({area.Centre(), parent->Position().z});
        node->Add<Fill>()->colour = colour;
        return node;
    }
    // For what is worked out aside. Only few pictures are held back for it, so each leaves the workers twice the time of
    // the one before.
    void TickUntil(const std::function<bool()>& isTrue) {
        // The question comes before the first wait and again after each Tick. The waits go from 1
        // to 8192 milliseconds, 14 Ticks and some 16 seconds at the longest. Giving up raises no
        // failure, so the caller has to check what it waited for.
        for (int wait = 1; wait < 10'000 && !isTrue(); wait *= 2) {
            std::this_thread::sleep_for(std::chrono::milliseconds(wait));
            game.Tick();
        }
    }
    // Made before the test body runs, so it lies below the canvases of equal order that a test
    // adds later.
    Ref<Node> canvas = game.AddCanvas("Canvas", {60, 40});
};

}  // namespace

TEST_F(DrawingTest, CanvasesLieOverEachOtherAsTheirOrderSays) {
    Ref<Node> first = AddFill(canvas, Red, {0, 0, 30, 40});
    AddFill(canvas, Green, {20, 0, 30, 40});
    game.Tick();
    EXPECT_EQ(At(10, 20) + At(25, 20) + At(45, 20) + At(55, 20), "900090090000");
    // A canvas of its own with order 1 lifts the red node above its later sibling, so (25, 20),
    // which both cover, turns from green to red.
    Ref<Canvas> raised = first->Add<Canvas>();
    raised->ownOrder = true;
    raised->order = 1;
    game.Tick();
    EXPECT_EQ(At(25, 20), "900");
    Ref<Node> overlay = game.AddCanvas("overlay", {60, 40});
    overlay->Get<Canvas>()->order = 2;
    AddFill(overlay, Blue, {0, 0, 60, 20});
    game.Tick();
    EXPECT_EQ(At(25, 10) + At(25, 30), "009900");
}

TEST_F(DrawingTest, GroupsFadeAndMasksCutWhatIsBelow) {
    Ref<Node> group = Node::Create("group", canvas);
    group->Add<Group>()->alpha = 0.5f;
    Ref<Node> view = Node::Create("view", group);
    // The view shares the centre of its parent, so it spans x 20 to 40 and cuts the green fill at
    // both ends.
    view->SetSize({20, 40});
    view->Add<Mask>();
    view->Add<Group>()->alpha = 0.5f;
    AddFill(view, Green, {0, 0, 60, 40});
    AddFill(group, Red, {0, 0, 10, 40});
    game.Tick();
    // The alphas of nested groups multiply: 0.5 times 0.5 leaves a quarter of 9, seen as 2. The
    // red fill lies in the outer group only and keeps half.
    EXPECT_EQ(At(15, 20) + At(30, 20) + At(45, 20), "000020000");
    EXPECT_EQ(At(5, 20), "500") << "the mask ends with its node";
}

TEST_F(DrawingTest, TheCameraDecidesWhereThingsAreSeen) {
    Ref<Node> eye = Node::Create("eye");
    eye->SetPosition({100, 0, 0});
    eye->SetTag("MainCamera");
    Ref<Camera> camera = eye->Add<Camera>();
    // 40 units for 40 rows make a unit a pixel. The camera at x 100 sees x 70 to 130, so the sign
    // at 110 has its middle in column 40.
    camera->halfHeight = 20;
    Ref<Node> sign = Node::Create("sign");
    sign->SetPosition({110, 0, 50});
    sign->Add<Canvas>();
    AddFill(sign, Red, {105, -5, 10, 10});
    game.Tick();
    EXPECT_EQ(At(40, 20) + At(30, 20), "900000");
    camera->orthographic = false;
    camera->fieldOfView = 2 * 21.801409f;  // 40 units high at a distance of 50
    // The eye now faces the sign, whose middle moves to column 30. The scale is as before, so the
    // square ends at column 35 and column 38 is empty.
    eye->SetPosition({110, 0, 0});
    game.Tick();
    EXPECT_EQ(At(30, 20) + At(38, 20), "900000");
    camera->SetEnabled(false);
    game.Tick();
    EXPECT_EQ(At(30, 20), "000");
}

// The side decides how the picture arrives: one of 600 is worked out aside and comes later, one of
// 60 is there in the first frame.
static Ref<Sprite> RedSpriteInFile(int side = 600) {
    std::vector<uint8_t> red;
    for (int i = 0; i < side * side; ++i) red.insert(red.end(), {255, 0, 0, 255});
    return MakeSprite(StoredInFile(side, side, [=, file = Texture(side, side, red.data()).Png()] { return file; }));
}

TEST_F(DrawingTest, WhatComesBelowACoverIsReadyBeforeThatGoes) {
    Ref<Node> eye = Node::Create("eye");
    eye->SetTag("MainCamera");
    eye->Add<Camera>()->halfHeight = 2;
    Ref<Node> curtain = game.AddCanvas("curtain", {60, 40});
    curtain->Add<Surface>()->face = Gradient(Blue);
    game.Tick();
    EXPECT_TRUE(Drawing::Current().CanBeUncovered());
    Ref<Node> tree = Node::Create("tree");
    tree->SetPosition({0, 0, 10});
    tree->Add<SpriteRenderer>()->sprite = RedSpriteInFile();
    game.Tick();
    EXPECT_FALSE(Drawing::Current().CanBeUncovered());
    TickUntil([&] { return Drawing::Current().CanBeUncovered(); });
    EXPECT_EQ(At(30, 20), "009");
    curtain->DestroyNow();
    // One Tick has to be enough here, since the picture was made ready while the curtain still hid
    // it.
    game.Tick();
    EXPECT_EQ(At(30, 20), "900");
}

TEST_F(DrawingTest, ACoverStaysWhileMoreComesBelowOrAboveIt) {
    Ref<Node> curtain = game.AddCanvas("curtain", {60, 40});
    curtain->Add<Surface>()->face = Gradient(Blue);
    auto canBeUncovered = [&] {
        game.Tick();
        return Drawing::Current().CanBeUncovered();
    };
    EXPECT_TRUE(canBeUncovered());
    // There is no sprite to wait for. Being new is enough to hold the cover for one frame.
    Node::Create("first of many")->Add<SpriteRenderer>();
    EXPECT_FALSE(canBeUncovered());
    EXPECT_TRUE(canBeUncovered());
    Ref<Node> window = game.AddCanvas("window", {60, 40});
    window->Add<Image>()->sprite = RedSpriteInFile();
    EXPECT_FALSE(canBeUncovered());
    TickUntil([&] { return At(30, 20) == "900"; });
    EXPECT_TRUE(canBeUncovered());
}

TEST_F(DrawingTest, WhatACoverHidesStaysThereThoughMoreComes) {
    Ref<Node> eye = Node::Create("eye");
    eye->SetTag("MainCamera");
    eye->Add<Camera>()->halfHeight = 2;
    Ref<Node> icon = Node::Create("icon", canvas);
    icon->SetSize({60, 40});
    icon->Add<Image>()->sprite = RedSpriteInFile();
    game.Tick();
    Ref<Node> shop = game.AddCanvas("shop", {60, 40});
    shop->Add<Surface>()->face = Gradient(Blue);
    // place.page is -1 once the texture has left the card. The bare pointer holds nothing alive;
    // the icon's sprite does that.
    Texture::Body* picture = icon->Get<Image>()->ShownSprite()->region.texture.Inside();
    for (int i = 0; i < 4; ++i) {
        // Four jumps of 20 make 80, well beyond the 31 after which a picture that was switched off
        // is gone in APictureThatIsNoLongerSeenLeavesTheCard. One that is merely covered has to
        // keep its page.
        game.clock.Advance(20);
        Node::Create("walker")->Add<SpriteRenderer>();
        game.Tick();
        EXPECT_EQ(At(30, 20), "009");
        EXPECT_GE(picture->place.page, 0) << i;
    }
}

namespace {

// Adds up the time it is animated for, which tells when the motion of a window began.
class Stopwatch : public Animated {
    COMPONENT(Stopwatch)
public:
    void Animate(float more) override { seconds += more; }
    float seconds = 0;
};

}  // namespace

TEST_F(DrawingTest, WhatOpensIsSeenOnceAllItsPicturesAreThere) {
    auto open = [&](Colour colour) {
        Ref<Node> window = game.AddCanvas("window", {60, 40});
        AddFill(window, colour, {0, 0, 30, 40});
        Ref<Node> picture = AddFill(window, colour, {30, 0, 30, 40});
        picture->Add<Image>()->sprite = RedSpriteInFile();
        return picture->Add<Stopwatch>();
    };
    auto seen = [&] { return At(10, 20) + At(45, 20); };
    AddFill(canvas, Blue, {0, 0, 60, 40});
    game.Tick();
    Ref<Stopwatch> sincePictured = open(Green);
    game.Tick();
    EXPECT_EQ(seen(), "009009") << "the game goes on below";
    // This stops at the first frame that differs, and that one must have both halves already.
    // Fills shown ahead of the picture would give "090090".
    TickUntil([&] { return seen() != "009009"; });
    EXPECT_EQ(seen(), "090900");
    EXPECT_LT(sincePictured->seconds, 0.02f) << "its motion begins when it is seen";
    game.Run(0.1f);
    EXPECT_GT(sincePictured->seconds, 0.05f);

    open({1, 1, 1, 1});
    // A fresh screen has no former picture to keep, so the white window is drawn though its own
    // picture is not there yet.
    Screen photo = Screen::Picture(60, 40);
    Drawing::Current().ShowOn(&photo);
    game.Tick();
    // With four bytes a pixel this is the blue of column 10 in row 20: 255 for white, but 0 if the
    // green window were still on top.
    EXPECT_EQ(photo.Pixels()[(20 * 60 + 10) * 4 + 2], 255) << "a first picture has nothing else to show";
    // The photo ends with this test, so the drawing has to let go of it first.
    Drawing::Current().ShowOn(screen.get());
}

TEST_F(DrawingTest, WhatLiesBelowDoesNotFlashUpBetweenTwoWindows) {
    AddFill(canvas, Blue, {0, 0, 60, 40});
    Ref<Node> first = game.AddCanvas("first", {60, 40}), second = game.AddCanvas("second", {60, 40});
    AddFill(first, Green, {0, 0, 60, 40});
    Ref<Node> picture = AddFill(second, Green, {0, 0, 60, 40});
    picture->Add<Image>()->sprite = RedSpriteInFile();
    second->SetActive(false);
    game.Tick();
    first->SetActive(false);
    second->SetActive(true);
    std::set<std::string> seen;
    game.Tick();
    // Every look goes into the set, so a blue "009" caught at one of them would stay there and
    // fail the comparison. The comma hands back whether red has come.
    TickUntil([&] { return seen.insert(At(30, 20)), seen.contains("900"); });
    EXPECT_EQ(seen, (std::set<std::string>{"090", "900"}));

    second->SetActive(false);
    game.Tick();
    EXPECT_EQ(At(30, 20), "009");
}

TEST_F(DrawingTest, TheLastPictureStaysUntilMuchThatIsNewIsThere) {
    Ref<Node> window = AddFill(canvas, Green, {0, 0, 60, 40});
    Ref<Node> icon = AddFill(canvas, Blue, {30, 0, 30, 40});
    game.Tick();
    auto show = [&](int side, Colour colour) {
        icon->Add<Image>()->sprite = RedSpriteInFile(side);
        window->Get<Fill>()->colour = colour;
        game.Tick();
        return At(10, 20) + At(45, 20);
    };
    // The left half needs no loading, yet it stays green too: the old picture is kept whole rather
    // than mixed with new parts.
    EXPECT_EQ(show(600, Blue), "090009");
    TickUntil([&] { return At(10, 20) != "090"; });
    EXPECT_EQ(At(10, 20) + At(45, 20), "009900");
    // show adds another Image each time, so the first one has to go before.
    icon->Get<Image>()->DestroyNow();
    EXPECT_EQ(show(60, Green), "090900") << "little is there at once";
}

TEST_F(DrawingTest, WhatFliesInIsDrawnOnItsWay) {
    Ref<Node> bun = AddFill(canvas, Red, {0, 0, 20, 40});
    bun->Add<FlyIn>()->From(bun->Position() + Vec3{40, 0, 0}, 1);
    game.Tick();
    EXPECT_EQ(At(10, 20) + At(50, 20), "000900");
    game.Run(1.1f);
    EXPECT_EQ(At(10, 20) + At(50, 20), "900000");
}

TEST_F(DrawingTest, APictureThatIsNoLongerSeenLeavesTheCard) {
    Ref<Node> picture = AddFill(canvas, Blue, {0, 0, 30, 40});
    Ref<Sprite> sprite = RedSpriteInFile(60);
    picture->Add<Image>()->sprite = sprite;
    game.Tick();
    EXPECT_GE(sprite->region.texture.Inside()->place.page, 0);
    picture->SetActive(false);
    game.Run(31, 0.5f);
    // A frame without changes is not drawn, so the new fill gives the last Tick something to draw.
    AddFill(canvas, Green, {0, 0, 60, 40});
    game.Tick();
    EXPECT_EQ(sprite->region.texture.Inside()->place.page, -1);
}

TEST_F(DrawingTest, AFrameWithoutChangesOrPutOffIsNotDrawn) {
    Ref<Node> fill = AddFill(canvas, Red, {0, 0, 30, 40});
    game.Run(0.5f);
    int64_t before = Drawing::Current().PicturesDrawn();
    fill->Get<Fill>()->colour = Red;
    game.Run(0.5f);
    EXPECT_EQ(Drawing::Current().PicturesDrawn(), before);
    fill->Get<Fill>()->colour = Blue;
    Drawing::Current().isPutOff = true;
    game.Run(0.5f);
    EXPECT_EQ(Drawing::Current().PicturesDrawn(), before);
    EXPECT_FALSE(Drawing::Current().CanBeUncovered()) << "nobody knows yet what is missing";
    Drawing::Current().isPutOff = false;
    game.Run(0.5f);
    EXPECT_TRUE(Drawing::Current().CanBeUncovered());
    // The frames put off are not made up for; a single picture takes in the change.
    EXPECT_EQ(Drawing::Current().PicturesDrawn(), before + 1);
    EXPECT_EQ(At(10, 20), "009");
}

namespace {

class CountedFill : public Fill {
    COMPONENT(CountedFill)
public:
    int paintings = 0;
    void Draw(Painter& painter) override {
        ++paintings;
        Fill::Draw(painter);
    }
};

}  // namespace

TEST_F(DrawingTest, WhatASurfaceCoversWhollyIsNotDrawn) {
    Ref<Node> town = Node::Create("town", canvas);
    town->SetSize({60, 40});
    Ref<CountedFill> below = town->Add<CountedFill>();
    Ref<Node> window = game.AddCanvas("window", {60, 40});
    window->Get<Canvas>()->order = 1;
    Ref<Node> wall = Node::Create("wall", window);
    wall->SetSize({60, 40});
    Ref<Surface> surface = wall->Add<Surface>();
    // Besides the change, the fill below gets another colour, so it would have to be painted anew
    // if a part of it were seen.
    auto isDrawn = [&](const std::function<void()>& change) {
        change();
        below->colour = *below->colour == Red ? Green : Red;
        below->paintings = 0;
        game.Tick();
        return below->paintings > 0;
    };
    EXPECT_FALSE(isDrawn([&] { surface->face = Gradient(Red, Blue); }));
    int64_t pictures = Drawing::Current().PicturesDrawn();
    EXPECT_FALSE(isDrawn([] {}));
    EXPECT_EQ(Drawing::Current().PicturesDrawn(), pictures) << "nothing that is seen has changed";

    // From here each step takes back the gap before it and opens one other: a face not quite
    // opaque, round corners, two rows too few, a faded group, a wall scaled to 54 by 36. One gap
    // is enough to have the fill below drawn.
    EXPECT_TRUE(isDrawn([&] { surface->face = Gradient(Red, Blue.WithAlpha(0.9f)); }));
    EXPECT_TRUE(isDrawn([&] { surface->face = Gradient(Red), surface->radius = Corners(4); }));
    EXPECT_TRUE(isDrawn([&] { surface->radius = std::nullopt, wall->SetSize({60, 38}); }));
    EXPECT_TRUE(isDrawn([&] { wall->SetSize({60, 40}), wall->Add<Group>()->alpha = 0.9f; }));
    EXPECT_TRUE(isDrawn([&] { wall->Get<Group>()->alpha = 1, wall->SetLocalScale({0.9f, 1, 1}); }));
    EXPECT_FALSE(isDrawn([&] { wall->SetLocalScale({1, 1, 1}); }));
    EXPECT_EQ(At(0, 0) + At(59, 39), "900900");
}

TEST_F(DrawingTest, IsCalmOnceNothingMovesFast) {
    Ref<Node> lamp = AddFill(canvas, Green, {50, 0, 4, 4}), twin = AddFill(canvas, Green, {56, 0, 4, 4});
    Ref<Node> fill = AddFill(canvas, Red, {0, 0, 10, 10});
    // Moves the red square by speed within sixty frames. When blinking, lamp and twin take turns
    // and each switches at every second frame, so the picture keeps changing without those two
    // moving.
    auto isCalmAt = [&](float speed, bool isBlinking) {
        for (int frame = 0; frame < 60; ++frame) {
            fill->SetPosition(fill->Position() + Vec3(speed / 60, 0, 0));
            if (isBlinking) (frame % 2 ? lamp : twin)->SetActive(frame % 4 < 2);
            game.Tick();
        }
        return Drawing::Current().IsCalm();
    };
    // The limit lies somewhere between 4 and 24, and sixty frames of rest bring calm back.
    // Blinking must not alter these answers.
    for (bool isBlinking : {false, true}) {
        EXPECT_TRUE(isCalmAt(4, isBlinking));
        EXPECT_FALSE(isCalmAt(24, isBlinking));
        EXPECT_TRUE(isCalmAt(0, isBlinking));
    }
}
