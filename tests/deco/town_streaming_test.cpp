/*
 * Runs a whole town and checks which of its things are loaded and drawn as the camera moves. Two
 * helpers take stock, one of what is loaded and one of what is drawn, and a third counts which of
 * the drawn things touch the screen. Loading is spread over frames, so the tests move the view,
 * let some time run and then look. The last test goes on to the switch between two worlds and to
 * what a weak device may keep of the one it left.
 */
#include "engine/world/renderer.h"

#include "game/deco/scene/deco_streaming_system.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/ui/quality_mgr.h"
#include "tests/deco/town_game.h"

namespace deco::town_streaming_test {

constexpr int Diner = 101001, Windmill = 108006;

// Adds the children of one map node to the library items that have a scene object, so the number
// falls when either kind is unloaded.
int LoadedThings() {
    int count = TownGame::World().Graphic.FindInMap("Surface/WorldItem")->ChildCount();
    for (const auto& [itemId, item] : DecoWorld::ItemLib()) count += bool(item->SceneObject());
    return count;
}

List<Rect> BoundsOfAllDrawn() {
    List<Rect> drawn;
    for (Renderer* renderer : Renderer::All()) {
        Box box = renderer->Bounds();
        if (renderer->IsLive()) drawn.push_back({box.low.x, box.low.y, box.Size().x, box.Size().y});
    }
    return drawn;
}

// Turns the corners of a 1334 by 750 screen into town points and counts the overlaps. The
// comparisons are strict: a thing that merely touches the edge doesn't count.
int CountOnScreen(const List<Rect>& things) {
    Vec2 low = TownGame::PointAt({0, 0}), high = TownGame::PointAt({1334, 750});
    return int(std::ranges::count_if(things, [&](const Rect& thing) {
        return thing.Right() > low.x && thing.x < high.x && thing.Top() > low.y && thing.y < high.y;
    }));
}

// With streaming off the town is drawn whole, and that list is the measure. Afterwards the number
// on screen must match it in each frame of the ride, not just on arrival, so a thing that loads
// one frame late fails the test.
TEST(TheTownsStreaming, LeavesNoGapOnTheScreenWhileTheCameraCrossesTheTown) {
    TownGame game({.before = [] { QualityMgr::Instance().Level = QualityMgr::QualityLevel::Low; }});  // nobody about
    game.Town().Streaming().SetEnabled(false);
    const List<Rect> wholeTown = BoundsOfAllDrawn();
    // Has to be counted before streaming comes back on, or the comparison below would measure
    // streaming against itself.
    int allThings = LoadedThings();
    game.Town().Streaming().SetEnabled(true);

    for (float scale : {0.6f, 1.0f}) {
        game.LookAt({-20, -9}, scale);
        game.Run(0.5f);
        for (Vec2 corner : {Vec2{-20, 9}, {20, 7}, {18, -9}, {-20, -6}}) {
            game.World().Graphic.focus(corner, scale, true, 3, {});
            for (int frame = 0; frame < 180; ++frame) {
                game.Tick();
                ASSERT_EQ(CountOnScreen(BoundsOfAllDrawn()), CountOnScreen(wholeTown))
                    << "at " << game.ViewCentre().x << " " << game.ViewCentre().y << ", scale " << scale;
            }
        }
        // Without this the test would also pass if nothing were ever unloaded.
        EXPECT_LT(LoadedThings(), allThings * 2 / 3);
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// The range for unloading is wider than the one for loading, so a camera that moves to and fro at
// the edge doesn't load and drop the same thing again and again.
TEST(TheTownsStreaming, LoadsTwoAFrameAndUnloadsOnlyBeyondAWiderRange) {
    TownGame game;
    Ref<DecoItem> site = game.Place(Windmill).CurrentItem();
    ASSERT_FALSE(site->SceneObject());
    game.World().Graphic.focus({-18, -8}, 0.6f, false, 0, {});
    game.Run(1);

    game.World().Graphic.focus({9, 8}, 1, false, 0, {});
    for (int frame = 0; frame < 30; ++frame) {
        // Only the rise is limited; things unloaded in the same frame may lower the count.
        int before = LoadedThings();
        game.Tick();
        EXPECT_LE(LoadedThings(), before + 2);
    }
    EXPECT_EQ(game.ShownOn(Windmill), List{site->Id});

    // Ten units below the first view the windmill is out of sight but kept; at sixteen it goes.
    game.LookAt({9, -2});
    EXPECT_TRUE(site->SceneObject()) << "between the two ranges";
    EXPECT_THAT(game.ShownOn(Windmill), testing::IsEmpty());
    game.LookAt({9, -8});
    EXPECT_FALSE(site->SceneObject());
}

TEST(TheTownsStreaming, KeepsAPreviewFarAwayAndPutsTheSavedItemBackAfterIt) {
    TownGame game;
    game.World().PreviewItemList({1080061, 1080062}, 1);
    game.Run(1.5f);
    EXPECT_EQ(game.ShownOn(Windmill), List{1080062});
    game.LookAt(Vec2{-18, -8});
    // A previewed item is exempt from unloading, however far the view is from it.
    EXPECT_TRUE(game.Town().GetItem(1080062)->SceneObject());

    game.World().ExistFestivalViewMode({1080061, 1080062});
    game.Run(0.5f);
    EXPECT_FALSE(game.Town().GetItem(1080062)->SceneObject());
    // The saved item comes back once the camera is there, since it streams in like the others.
    game.LookAt(Windmill);
    EXPECT_EQ(game.ShownOn(Windmill), List{1080060});
    EXPECT_FALSE(game.World().IsPreviewMode());
}

TEST(TheTownsStreaming, LeavesAnAreaDarkThatIsStillLocked) {
    TownGame game;
    EXPECT_FALSE(game.Place(Windmill).CurrentItem()->SceneObject());
    // The item has no object until the view arrives, so the darkness must be put on when it loads,
    // not once at the start.
    game.LookAt(Windmill);
    ASSERT_TRUE(game.Place(Windmill).CurrentItem()->SceneObject());
    EXPECT_LT(game.Place(Windmill).CurrentItem()->Graphic.Renders().front()->colour->r, 0.9f);
}

TEST(TheTownsStreaming, ShowsAnItemAgainThatWasReplacedWhileOutOfSight) {
    TownGame game;
    game.Place(Diner).ChangeItem(1010011);
    game.LookAt(Vec2{6, -3});
    ASSERT_THAT(game.ShownOn(Diner), testing::IsEmpty());
    game.Place(Diner).ChangeItem(1010012);
    game.LookAt(Diner);
    // Goes back to an item that was shown earlier and replaced while the view was elsewhere. It
    // must show again, and alone.
    game.Place(Diner).ChangeItem(1010011);
    EXPECT_EQ(game.ShownOn(Diner), List{1010011});
}

TEST(TheTownsWorlds, AreSwitchedBehindTheCurtainAndAWeakDeviceHoldsOnlyOne) {
    for (bool isWeak : {false, true}) {
        TownGame game;
        if (isWeak) QualityMgr::Instance().Level = QualityMgr::QualityLevel::Low;
        // Held here because the town's current world is another one after the switch.
        Ref<DecoWorld> first = game.Town().CurrentWorld;
        game.World().PreviewItemList({2010013}, 1);
        game.Run(6);
        ASSERT_EQ(game.World().Id, 2);
        EXPECT_TRUE(game.World().IsPreviewMode());
        EXPECT_EQ(game.ShownOn(201001), List{2010013});
        EXPECT_EQ(bool(first->SceneObject()), !isWeak);
        // On a weak device the button may be gone altogether, hence the check before asking
        // whether it is live.
        EXPECT_FALSE(game.Place(Diner).Graphic.BubbleButton && game.Place(Diner).Graphic.BubbleButton->IsLive());
        game.World().ExistFestivalViewMode({2010013});

        game.Town().SwitchWorld(1, true);
        game.Run(6);
        EXPECT_EQ(game.ShownOn(Diner), List{1010010});
        EXPECT_TRUE(game.Place(Diner).Graphic.BubbleButton->IsLive());

        game.Town().LoadWorlds();
        game.Tick();
        EXPECT_THAT(BoundsOfAllDrawn(), testing::IsEmpty()) << "the next player's town begins with an empty scene";
        EXPECT_THAT(game.errors, testing::IsEmpty());
    }
}

}  // namespace deco::town_streaming_test
