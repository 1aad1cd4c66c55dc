/*
 * Checks how loose sprites are copied onto shared pages at run time, from the bookkeeping of free
 * blocks up to the manager that picks an atlas. Space tests work on rectangles alone. Atlas tests
 * put sprites on renderers, collect them, build or append, and compare what the renderers show
 * afterwards with the loose originals. A further test compares drawn pixels, and another restarts
 * the game to see that a failed copy is remembered.
 */
#include "game/ui/runtime_atlas/runtime_atlas.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/base/preferences.h"

#include "engine/base/strings.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/runtime_atlas/runtime_atlas_capability.h"
#include "game/ui/runtime_atlas/runtime_atlas_manager.h"
#include "tests/support/small_screen.h"

namespace ui {

// Found by GoogleTest through the namespace of BlockRect, so a failed comparison prints a
// rectangle as 4,0 6x3.
void PrintTo(const BlockRect& r, std::ostream* out) { *out << r.x << "," << r.y << " " << r.width << "x" << r.height; }

using Blocks = List<BlockRect>;

TEST(AtlasSpace, GivesTheCornerOfTheBestFitAndCutsAlongTheShorterRest) {
    RuntimeAtlasSpace square(10, 10), wide(10, 4);
    EXPECT_EQ(square.TryAllocate(4, 3), (BlockRect{0, 0, 4, 3}));
    // Beside the block 6 columns are left and below it 7 rows. The shorter rest is the 6, so the
    // right piece keeps the block's height of 3 and the lower one gets the full width.
    EXPECT_EQ(square.FreeRects(), (Blocks{{4, 0, 6, 3}, {0, 3, 10, 7}}));
    wide.TryAllocate(4, 3);
    // Here 1 row is left below against 6 columns beside, so the cut goes the other way: the right
    // piece takes the full height of 4.
    EXPECT_EQ(wide.FreeRects(), (Blocks{{4, 0, 6, 4}, {0, 3, 4, 1}}));
    // An exact fit uses up its free rectangle, and no empty remainder may stay in the list.
    EXPECT_EQ(wide.TryAllocate(4, 1), (BlockRect{0, 3, 4, 1}));
    EXPECT_EQ(wide.FreeRects(), (Blocks{{4, 0, 6, 4}}));
    // The widest free piece is 6, and a block without an area is refused too.
    EXPECT_FALSE(wide.TryAllocate(7, 1));
    EXPECT_FALSE(wide.TryAllocate(0, 1));

    // Fills the rest of the top strip, then a column below it, so that the frees that follow have
    // neighbours to join.
    square.TryAllocate(6, 3);
    square.TryAllocate(1, 7);
    square.Free({0, 0, 4, 3});
    square.Free({4, 0, 6, 3});
    EXPECT_EQ(square.FreeRects(), (Blocks{{1, 3, 9, 7}, {0, 0, 10, 3}}));
    // Joining has to go on after the first match: the column completes the lower 10x7, and that in
    // turn joins the 10x3 above it into the whole square.
    square.Free({0, 3, 1, 7});
    EXPECT_EQ(square.FreeRects(), (Blocks{{0, 0, 10, 10}}));
}

TEST(AtlasSpace, CoversEveryBlockOnceWhateverComesAndGoes) {
    constexpr int Side = 24;
    RuntimeAtlasSpace space(Side, Side);
    // A fixed seed repeats the same sequence in each run, so a failing step number can be looked
    // up again.
    std::minstd_rand random(5);
    Blocks taken;
    for (int step = 0; step < 600; ++step) {
        if (step % 50 == 49) {
            // Every fiftieth step builds the free list anew from the taken blocks, which must
            // leave the space as usable as before.
            space.Rebuild(taken);
        } else if (auto rect = space.TryAllocate(random() % 8 + 1, random() % 8 + 1)) {
            taken.push_back(*rect);
        } else {
            // The list cannot be empty here: sides are at most 8, and an empty space of 24 by 24
            // would have taken the block.
            int gone = random() % taken.size();
            space.Free(taken[gone]);
            taken.RemoveAt(gone);
        }
        // Taken and free rectangles together must count each block exactly once; a 0 is a hole and
        // a 2 an overlap.
        List<int> covered(Side * Side, 0);
        int freeArea = 0;
        for (const Blocks* rects : {&std::as_const(taken), &space.FreeRects()})
            for (BlockRect rect : *rects)
                for (int i = 0; i < rect.Area(); ++i)
                    ++covered[(rect.y + i / rect.width) * Side + rect.x + i % rect.width];
        for (BlockRect rect : space.FreeRects()) freeArea += rect.Area();
        ASSERT_EQ(covered, List<int>(Side * Side, 1)) << step;
        ASSERT_EQ(space.UsedBlocks(), Side * Side - freeArea) << step;
    }
}

class RuntimeAtlases : public testing::Test, public TestGame {
protected:
    // Each pixel tells its place and its picture.
    static Texture Picture(int width, int height, uint8_t mark = 0) {
        // Red is the column, green the row and blue the mark, so a single pixel read back tells
        // where it came from. Sides beyond 256 would repeat.
        std::vector<uint8_t> pixels;
        for (int i = 0; i < width * height; ++i)
            pixels.insert(pixels.end(), {uint8_t(i % width), uint8_t(i / width), mark, 255});
        return Texture(width, height, pixels.data());
    }
    // Goes through a stored file instead of straight from memory, so the sprite's texture can be
    // loaded again after its memory was given back.
    Ref<Sprite> Loose(const Text& name, int side, uint8_t mark = 0) {
        assets.Put("loose/" + name + ".png", Picture(side, side, mark).Png());
        return Assets::Current().Load<Sprite>("loose/" + name);
    }
    Ref<SpriteRenderer> Show(Ref<Sprite> sprite) {
        // Hangs below town, where the tests that pass town to an atlas or manager find it.
        Ref<SpriteRenderer> render = Node::Create("Thing", town)->Add<SpriteRenderer>();
        render->sprite = sprite;
        return render;
    }
    static Sprite& Shown(Ref<SpriteRenderer> render) { return **render->sprite; }
    static bool IsPacked(Ref<SpriteRenderer> render) { return StartsWith(Shown(render).name, "RT_"); }
    static std::vector<uint8_t> PixelAtPivot(const Sprite& sprite) {
        std::vector<uint8_t> pixel(4);
        // The pivot is relative to the sprite's size, so house gives 0.25 * 40 = 10 and 0.75 * 40
        // = 30. The added 0.01 keeps a product that falls just short of a whole number from being
        // cut to the pixel before.
        Vec2 at = sprite.pivot * sprite.region.size;
        sprite.region.texture.Read(int(sprite.region.pixels.x + at.x + 0.01f),
                                   int(sprite.region.pixels.y + at.y + 0.01f), 1, 1, pixel.data());
        return pixel;
    }

    // The game is a base class and therefore already exists when this node is created.
    Ref<Node> town = Node::Create("Town");
};

TEST_F(RuntimeAtlases, ShowTheSamePixelsAtTheSamePlaceFromASharedPage) {
    Ref<Sprite> house = Loose("house", 40, 1), tree = Loose("tree", 8, 2);
    house->pivot = {0.25f, 0.75f};
    // The first outline reaches beyond the picture and the second has just two points, too few for
    // an area.
    house->outlines = {{{-1, -0.1f}, {0.1f, -0.1f}, {0, 0.05f}}, {{0, 0}, {1, 1}}};
    tree->outlines = house->outlines;
    Ref<SpriteRenderer> small = Show(tree), first = Show(house), second = Show(house), changed = Show(house);
    first->material = MakeMaterial("Sprites/Default");
    small->material = MakeMaterial("Sprites/Default");
    second->material = MakeMaterial("Color/FixColor");
    Texture housePixels = house->region.texture;
    RuntimeAtlas atlas(false, 2048, 4);
    // The flag is true for second alone, which is the one that keeps its own shader; first and
    // small end up with equal materials.
    for (Ref<SpriteRenderer> render : {small, first, second, changed}) atlas.Collect(render, render == second);
    // Changed between collecting and building: Build must not overwrite the newer sprite with a
    // packed house.
    changed->sprite = tree;
    atlas.Build();

    ASSERT_EQ(atlas.TextureList().size(), 2);  // the first is 48 wide, and the house takes 41 of that
    EXPECT_EQ(Shown(first).region.texture, atlas.TextureList()[0]);
    EXPECT_EQ(Shown(first).region.texture.Width(), 48);
    // A pixel is lost on each side, 40 - 2 = 38, yet the pivot still has to point at the same
    // pixel.
    EXPECT_EQ(Shown(first).region.size, Vec2(38, 38));
    EXPECT_EQ(&Shown(first), &Shown(second));
    EXPECT_EQ(&Shown(changed), tree.Get());
    EXPECT_EQ(PixelAtPivot(Shown(first)), (std::vector<uint8_t>{10, 30, 1, 255}));
    EXPECT_EQ(PixelAtPivot(Shown(small)), (std::vector<uint8_t>{4, 4, 2, 255}));
    ASSERT_EQ(Shown(first).outlines.size(), 1u);
    // The corner at -1 is pulled in to the trimmed edge, 9 pixels left of the pivot, and the
    // outline of two points is gone.
    EXPECT_NEAR(Shown(first).outlines[0][0].x, -0.09f, 1e-5);
    EXPECT_TRUE(Shown(small).outlines.empty());
    EXPECT_EQ(*first->material, *small->material);
    EXPECT_EQ((*second->material)->Shader(), "Color/FixColor");

    EXPECT_NE(house->region.texture, housePixels) << "its memory is given back";
    EXPECT_EQ(PixelAtPivot(*house), (std::vector<uint8_t>{10, 30, 1, 255}));
    // The default of -1 would show up if the mark had never been written; 0 means that the copy
    // was begun and ended.
    EXPECT_EQ(engine->preferences.GetInt(RuntimeAtlasCapability::PREF_IN_PROGRESS, -1), 0);

    atlas.ReleaseRuntimeTexture();
    EXPECT_FALSE(*first->sprite);
    EXPECT_TRUE(errors.empty());
}

using RuntimeAtlasOnScreen = SmallScreenTest;

TEST_F(RuntimeAtlasOnScreen, IsDrawnAsItsLooseSpritesWere) {
    Ref<Node> eye = Node::Create("Eye"), town = Node::Create("Town");
    eye->SetPosition({30, 20, -100});
    eye->SetTag("MainCamera");
    eye->Add<Camera>()->halfHeight = 20;
    auto add = [&](float x, std::array<uint8_t, 4> colour) {
        // One pixel is one unit here, so each square is 16 wide around its place.
        std::vector<std::array<uint8_t, 4>> pixels(16 * 16, colour);
        Ref<Node> thing = Node::Create("Thing", town);
        thing->SetPosition({x, 20, 0});
        thing->Add<SpriteRenderer>()->sprite = MakeSprite(Texture(16, 16, pixels[0].data()), {0.5f, 0.5f}, 1);
        return thing;
    };
    add(10, {255, 0, 0, 255});
    add(30, {0, 255, 0, 255});
    game.Tick();
    RuntimeAtlasManager& manager = RuntimeAtlasManager::Instance();
    manager.Collect(false, 1, town, false);
    manager.Build(false, 1);
    game.Tick();
    // The third square is added after the build and has to land on a page without disturbing the
    // two already drawn.
    manager.Append(false, 1, add(50, {0, 0, 255, 255}), false);
    game.Tick();

    for (Ref<SpriteRenderer> render : town->AllBelow<SpriteRenderer>()) EXPECT_EQ((*render->sprite)->name, "RT_");
    // The camera's centre makes screen and world places agree. The first two points lie near
    // opposite corners, just inside what is left when a square loses its border, so a shift of a
    // few pixels would be seen.
    EXPECT_EQ(At(4, 14) + " " + At(36, 26) + " " + At(50, 20), "900 090 009");
}

TEST_F(RuntimeAtlases, LeaveLooseWhatIsTooLargeTooSmallOrOneTooMany) {
    RuntimeAtlas atlas(false, 32, 1);
    // A sprite takes one block more than its side: 32 needs 33 and does not fit a page of 32,
    // while 31 fills the page and leaves no room for the 20.
    List<Ref<SpriteRenderer>> renders = {Show(Loose("huge", 32)), Show(Loose("large", 31)), Show(Loose("more", 20)),
                                         Show(MakeSprite(Texture(8, 8, TextureFormat::Half)))};
    Texture stillNeeded = Shown(renders[2]).region.texture;
    for (Ref<SpriteRenderer> render : renders) atlas.Collect(render, false);
    atlas.Build();
    for (int i = 0; i < renders.size(); ++i) EXPECT_EQ(IsPacked(renders[i]), i == 1) << i;
    // A sprite that stays loose must keep its texture, as it is still drawn from it.
    EXPECT_EQ(Shown(renders[2]).region.texture, stillNeeded);

    RuntimeAtlas other(false, 32, 1);
    // A region 2 wide has nothing left once both borders are cut.
    EXPECT_FALSE(other.TryAppend(Show(MakeSprite({Picture(31, 31), {0, 0, 2, 9}})), false));
    EXPECT_TRUE(other.TryAppend(renders[2], false)) << "the room of the sliver is free again";
}

TEST_F(RuntimeAtlases, GiveBackTheRoomOfWhatWasAppendedWithItsLastRenderer) {
    RuntimeAtlas atlas(false, 32, 1);
    Ref<Sprite> stall = Loose("stall", 20);
    // All three are 20 wide and a page of 32 has room for one such picture, which the first two
    // share.
    Ref<SpriteRenderer> first = Show(stall), second = Show(stall), waiting = Show(Loose("kiosk", 20, 7));
    EXPECT_TRUE(atlas.TryAppend(first, false) && atlas.TryAppend(second, false));
    atlas.ReleaseRenderers(first->node);
    EXPECT_FALSE(atlas.TryAppend(waiting, false));
    EXPECT_TRUE(IsPacked(second));
    atlas.ReleaseRenderers(second->node);
    EXPECT_TRUE(atlas.TryAppend(waiting, false));
    // The blue channel holds the mark, so 7 proves that the new picture was written over the old
    // one.
    EXPECT_EQ(PixelAtPivot(Shown(waiting))[2], 7);
    EXPECT_EQ(&Shown(first), stall.Get()) << "back from a pool, it must have something to show";

    RuntimeAtlas built(false, 32, 1);
    built.Collect(first, false);
    built.Build();
    // Releasing renderers gives back appended sprites; what came in by Build stays packed.
    built.ReleaseRenderers(town);
    EXPECT_TRUE(IsPacked(first));
}

TEST_F(RuntimeAtlases, AreOffForGoodAfterACopyThatFailedOrWasNotSurvived) {
    for (bool crashes : {false, true}) {
        ASSERT_TRUE(RuntimeAtlasCapability::Supported());
        // The picture is made when its pixels are first needed, so the failure or crash falls
        // within the copy.
        Ref<SpriteRenderer> broken = Show(MakeSprite(Texture::Later(16, 16, [this, crashes] {
            if (crashes) files.CrashNow();
            return crashes ? Picture(16, 16) : Texture();
        })));
        Ref<SpriteRenderer> next = Show(Loose("next", 8));
        RuntimeAtlas atlas(false, 64, 4);
        atlas.Collect(broken, false);
        atlas.Collect(next, false);
        atlas.Build();
        // After a failed copy the sprites that follow stay loose as well. A crash is simulated in
        // the files alone, so this build goes on and packs next.
        EXPECT_EQ(IsPacked(next), crashes);
        atlas.ReleaseRuntimeTexture();

        // The second restart shows that the switch is remembered and not just noticed on the first
        // start.
        for (int run = 0; run < 2; ++run) {
            Restart();
            EXPECT_FALSE(RuntimeAtlasCapability::Supported()) << crashes;
        }
        town = Node::Create("Town");
        // Turns the feature on again for the next round, which begins by asserting that it is
        // supported.
        RuntimeAtlasCapability::ResetDisableFlag();
    }
}

TEST_F(RuntimeAtlases, AreChosenByWorldNameAndQuality) {
    RuntimeAtlasManager& manager = RuntimeAtlasManager::Instance();
    // The names matter: shadow is left out by its whole name while shadow2 is packed, and 107_26
    // gets sharp sampling where shadow2 gets smooth.
    Ref<SpriteRenderer> plain = Show(Loose("shadow2", 8)), sharp = Show(Loose("107_26", 8));
    Ref<SpriteRenderer> excluded = Show(Loose("shadow", 8));
    Ref<SpriteRenderer> onAPage = Show(Assets::Current().Load<Sprite>("food/burger"));
    // Inactive renderers have to be collected too, as this one is packed later.
    plain->node->SetActive(false);
    manager.Append(true, 3, town, false);
    EXPECT_FALSE(IsPacked(plain));

    QualityMgr::Instance().Level = QualityMgr::QualityLevel::Low;
    manager.Collect(true, 3, town, false);
    // The flag must match the one used for collecting. The number need not: 3, 5, -1 and 2 all
    // reach the same atlas here.
    manager.Build(false, 3);
    EXPECT_FALSE(IsPacked(plain));
    manager.Build(true, 5);
    EXPECT_TRUE(IsPacked(plain) && Shown(plain).region.texture.Sampling().smooth);
    EXPECT_TRUE(IsPacked(sharp) && !Shown(sharp).region.texture.Sampling().smooth);
    EXPECT_FALSE(IsPacked(excluded) || IsPacked(onAPage));

    Ref<SpriteRenderer> late = Show(Loose("late", 30));
    manager.Append(true, -1, town, false);
    // Built pages are sized to their contents, while an appended sprite goes to a page of full
    // size.
    EXPECT_EQ(Shown(late).region.texture.Width(), 2048);
    // Appending town again passes over what is packed already; otherwise the prefix would be there
    // twice.
    EXPECT_EQ(Shown(plain).name, "RT_shadow2");
    manager.Release(true, 2, late->node);
    EXPECT_FALSE(IsPacked(late));
    manager.ReleaseRuntimeTexture();
    EXPECT_FALSE(*plain->sprite || *sharp->sprite);
}

}  // namespace ui
