/*
 * Puts nodes on a canvas in a running TestGame and checks what the player would touch and see
 * there. Touches are read through HitsAt, which lists the nodes under a pixel from the topmost
 * down; pictures are read from the sheets of Canvases, whose items lie in drawing order. The two
 * can differ, since animations shift only what is drawn. The screen is shared through
 * Display::Current(), and changes to it are followed by a frame before sizes are read.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/ui/arrival.h"
#include "engine/ui/canvases.h"
#include "engine/ui/fly_in.h"
#include "engine/ui/graphic.h"
#include "engine/ui/group.h"
#include "engine/ui/mask.h"
#include "engine/ui/pointer.h"
#include "engine/ui/screen_points.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

// Draws nothing; it only gives a node an area that can be hit and a place in the drawing order.
class Plate : public Graphic {
    COMPONENT(Plate)
public:
    void Draw(Painter&) override {}
};

class CanvasTest : public testing::Test {
protected:
    TestGame game;
    Ref<Node> canvas = game.AddCanvas();

    Ref<Node> AddPlate(TextView name, Ref<Node> parent, Vec2 at = {}, Vec2 size = {100, 100}) {
        Ref<Node> node = Node::Create(name, parent);
        node->SetAnchoredPosition(at);
        node->SetSize(size);
        node->Add<Plate>();
        return node;
    }
    // Takes an offset in pixels from the middle of the screen and gives the names found there,
    // topmost first, each followed by a space.
    std::string Hits(Vec2 fromCentre = {}) {
        std::string names;
        for (const Ref<Node>& node : HitsAt(Display::Current().Size() / 2 + fromCentre))
            names.append(node->Name()).append(" ");
        return names;
    }
};

}  // namespace

TEST_F(CanvasTest, TheCanvasKeepsItsReferenceOnEveryScreen) {
    Ref<Canvas> fitted = canvas->Get<Canvas>();
    // Match keeps the reference height on wide screens: 1080 / 750 = 1.44, and 2400 / 1.44 =
    // 1666.67. On the two upright screens the width is 740 instead and the height follows the
    // screen's shape, 1000 / 370 * 740 = 2000. Expand uses the smaller of the two scales so that
    // both reference sides fit: 600 / 768 = 0.78 gives 768 by 3072.
    struct Case {
        Vec2 screen, reference;
        CanvasFit fit;
        Vec2 size;
    } cases[] = {
        {{1334, 750}, {1334, 750}, CanvasFit::Match, {1334, 750}},
        {{2400, 1080}, {1334, 750}, CanvasFit::Match, {1666.6666f, 750}},
        {{2048, 1536}, {1365, 768}, CanvasFit::Match, {1024, 768}},
        {{740, 1000}, {1000, 750}, CanvasFit::Match, {740, 1000}},
        {{370, 1000}, {1000, 750}, CanvasFit::Match, {740, 2000}},
        {{2400, 1080}, {768, 1536}, CanvasFit::Expand, {3413.3333f, 1536}},
        {{600, 2400}, {768, 1536}, CanvasFit::Expand, {768, 3072}},
    };
    for (const Case& c : cases) {
        Display::Current().Report(c.screen);
        fitted->reference = c.reference;
        fitted->fit = c.fit;
        game.Tick();
        EXPECT_NEAR(canvas->Width(), c.size.x, 0.01f);
        EXPECT_NEAR(canvas->Height(), c.size.y, 0.01f);
    }
}

TEST_F(CanvasTest, ACanvasHangsInFrontOfItsCamera) {
    Ref<Node> eye = Node::Create("eye");
    eye->SetPosition({7, 3, -20});
    Ref<Camera> camera = eye->Add<Camera>();
    canvas->Get<Canvas>()->camera = camera;
    Ref<Node> corner = AddPlate("corner", canvas);
    // Anchored to the upper right corner of the canvas, the plate must project onto the last pixel
    // of the screen in both projections, wherever the camera stands.
    corner->SetAnchors({1, 1}, {1, 1});
    for (bool orthographic : {true, false}) {
        camera->orthographic = orthographic;
        game.Tick();
        Vec2 pixel = WorldToScreen(corner->Position(), camera);
        EXPECT_NEAR(pixel.x, 1334, 0.1f);
        EXPECT_NEAR(pixel.y, 750, 0.1f);
        EXPECT_NEAR(ScreenToLocal({667, 375}, *corner, camera)->x, -667, 0.1f);
        // The point is 7 pixels from the right edge, and the plate reaches 50 pixels inwards from
        // the corner.
        EXPECT_EQ(Hits({660, 370}), "corner ");
    }
}

TEST_F(CanvasTest, HitsComeTopmostFirst) {
    AddPlate("low", canvas);
    Ref<Node> window = AddPlate("window", canvas);
    Ref<Node> button = AddPlate("button", window);
    Ref<Node> picture = AddPlate("picture", window);
    // Later siblings lie above earlier ones, and children above their parent.
    EXPECT_EQ(Hits(), "picture button window low ");
    EXPECT_EQ(Hits({50, 0}), "") << "the right edge is outside";
    EXPECT_EQ(Hits({-50, 0}), "picture button window low ") << "the left edge is inside";

    // This takes out the picture alone; what lies beneath it is still hit.
    picture->Get<Graphic>()->takesHits = false;
    EXPECT_EQ(Hits(), "button window low ");
    // The window goes below its sibling and takes its children along.
    window->SetAsFirstSibling();
    EXPECT_EQ(Hits(), "low button window ");

    Ref<Canvas> above = window->Add<Canvas>();
    above->ownOrder = true;
    above->order = 1;
    EXPECT_EQ(Hits(), "low ") << "a canvas takes touches only when told to";
    above->takesTouches = true;
    EXPECT_EQ(Hits(), "button window low ");
    above->order = -1;
    EXPECT_EQ(Hits(), "low button window ");
    // The sorting layer counts before the order: the window comes out on top although its order is
    // still -1.
    above->sortingLayer = "UI";
    EXPECT_EQ(Hits(), "button window low ");

    // The group also silences the window, which has a canvas of its own.
    canvas->Add<Group>()->blocksHits = false;
    EXPECT_EQ(Hits(), "");
    canvas->Get<Group>()->blocksHits = true;
    // The button is gone from the hits at once, without a frame in between.
    button->Destroy();
    EXPECT_EQ(Hits(), "window low ");
    window->SetLocalScale({0, 1, 1});
    EXPECT_EQ(Hits(), "low ") << "what has no width can't be hit";
    canvas->SetActive(false);
    EXPECT_EQ(Hits(), "");
}

namespace {

// Lets through only the left half of a screen 1334 pixels wide, and counts how often it is asked.
class Sieve : public Component, public HitFilter {
    COMPONENT(Sieve)
public:
    int asked = 0;
    bool TakesHit(Vec2 pixel) override { return ++asked, pixel.x < 667; }
};

}  // namespace

TEST_F(CanvasTest, MasksAndFiltersLetTouchesThrough) {
    Ref<Node> view = Node::Create("view", canvas);
    // The view reaches 30 pixels from the middle and the cell 50, so at 40 only the mask keeps the
    // touch from the cell.
    view->SetSize({60, 60});
    view->Add<Mask>();
    Ref<Node> cell = AddPlate("cell", view);
    EXPECT_EQ(Hits({20, 0}), "cell ");
    EXPECT_EQ(Hits({40, 0}), "");
    Ref<Sieve> sieve = view->Add<Sieve>();
    EXPECT_EQ(Hits({20, 0}), "");
    EXPECT_EQ(Hits({-20, 0}), "cell ");
    // One question for each of the two touches: a filter on a parent is asked once for the child
    // under it.
    EXPECT_EQ(sieve->asked, 2);
    Ref<Canvas> raised = cell->Add<Canvas>();
    raised->takesTouches = raised->ownOrder = true;
    // The pixel is 707, which both the mask and the sieve would refuse.
    EXPECT_EQ(Hits({40, 0}), "cell ") << "a canvas with an order of its own leaves the masks around it";
}

TEST_F(CanvasTest, TheSafeAreaFollowsTheScreen) {
    Ref<Node> safe = Node::Create("safe", canvas);
    safe->Add<SafeArea>();
    EXPECT_EQ(safe->Size(), (Vec2{1334, 750}));
    Display::Current().Report({1334, 750}, {100, 0, 1134, 700});
    game.Tick();
    EXPECT_EQ(safe->Size(), (Vec2{1134, 700}));
    // The area starts at x 100 and is 1134 wide, so its middle is 100 + 567 = 667.
    EXPECT_EQ(safe->Position().XY(), (Vec2{667, 350}));
}

TEST_F(CanvasTest, WhatFliesInLiesInItsPlaceAndIsSeenAboveTheRestOnItsWay) {
    Ref<Node> bun = AddPlate("Bun", canvas);
    AddPlate("Table", canvas);
    // The last item of the last sheet is what is drawn on top.
    auto seen = [] { return Canvases::Current().Sheets().back()->items.back(); };
    Vec3 start = bun->Position() + Vec3{200, 0, 0};
    int landed = 0;
    Ref<FlyIn> flight = bun->Add<FlyIn>();
    flight->From(start, 0.2f, [&] { ++landed; });
    game.Run(0.1f);
    EXPECT_EQ(seen().graphic->node->Name(), "Bun");
    // Halfway through 0.2 s, half of the 200 is left. The node itself stays in place; only its
    // picture is shifted.
    EXPECT_NEAR(seen().shift.x, 100, 10);
    EXPECT_GT(seen().shift.y, 30) << "it comes in an arc";
    // Table was added later and would otherwise come first. In flight Bun comes first for touches
    // too, but it is hit where it will land, not where it is seen.
    EXPECT_EQ(Hits(), "Bun Table ") << "touches go by the places of the nodes";

    flight->From(start, 0.2f, [&] { ++landed; });
    game.Run(0.15f);
    // The first flight would have landed by now, 0.25 s after its start; being replaced, it
    // doesn't call back.
    EXPECT_EQ(landed, 0) << "the second flight took the place of the first";
    game.Run(0.1f);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(seen().graphic->node->Name(), "Table");
    EXPECT_EQ(flight->Shift(), Vec3());

    flight->From(start, 0.2f, [&] { ++landed; });
    // Hiding the node drops the flight along with its callback.
    bun->SetActive(false);
    game.Run(0.3f);
    EXPECT_EQ(landed, 1) << "nobody saw it";
}

TEST_F(CanvasTest, RowsArriveOneAfterTheOtherAndATouchEndsIt) {
    Ref<Node> window = Node::Create("Window", canvas);
    for (const char* name : {"Paper", "Title", "Row"}) AddPlate(name, window);
    // Counts places in drawing order: Paper is 0, Title 1 and Row 2. The window has no graphic and
    // so no item.
    auto seen = [](size_t place) { return Canvases::Current().Sheets().at(0)->items.at(place); };
    window->Add<Arrival>();
    game.Run(0.12f);
    // The first item is there in full from the start; the later ones fade in, each behind the one
    // before, and rise from below.
    EXPECT_EQ(seen(0).alpha, 1);
    EXPECT_GT(seen(1).alpha, seen(2).alpha);
    EXPECT_LT(seen(2).shift.y, 0);
    EXPECT_EQ(Hits(), "Row Title Paper ") << "touches go by the places of the nodes";

    game.Tap(Display::Current().Size() / 2);
    for (size_t place : {1, 2}) {
        EXPECT_EQ(seen(place).alpha, 1);
        EXPECT_EQ(seen(place).shift.y, 0);
    }
    window->SetActive(false);
    window->SetActive(true);
    // No frame has run since the window was shown, so the start state must be set on activation,
    // or the rows would flash up in full.
    EXPECT_LT(seen(2).alpha, 1) << "it comes anew each time that it is shown";
    game.Run(0.4f);
    EXPECT_EQ(seen(2).alpha, 1);
}
