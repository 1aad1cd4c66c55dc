/*
 * Loads materials from XML made on the spot and checks them both as values and as pixels on a
 * small screen. The pixel tests share one cover over the whole screen: they give it a material,
 * let the game tick once, and compare the digits that At reads back. A change shows only after a
 * tick, so one has to come between setting a value and looking.
 */
#include "engine/draw/material.h"

#include <gmock/gmock.h>

#include "engine/ui/surface.h"
#include "tests/support/small_screen.h"

using namespace engine;

namespace {

// The counter gives each call a path of its own, so Load cannot answer with a material that an
// earlier call left in the assets. The attributes go into the element as they are, which lets a
// test pass "<broken" to get a file that does not parse.
Ref<Material> MaterialOf(const std::string& attributes) {
    static int made = 0;
    std::string path = "material" + std::to_string(++made) + ".xml", file = "<material " + attributes + "/>";
    Assets::Current().AddSource(MemorySource({{path.c_str(), file.c_str()}}));
    return Assets::Current().Load<Material>(path);
}

// A cover over the whole screen, half a unit to a pixel.
class EffectTest : public SmallScreenTest {
protected:
    // The cover is made before this body runs and after the base class, whose game it needs. Two
    // canvas units make one pixel here: 120 by 80 units reach over 60 by 40 pixels, with the
    // middle at (30, 20).
    EffectTest() { cover->node->SetSize({120, 80}); }
    Ref<Surface> cover = Node::Create("cover", game.AddCanvas("Canvas", {120, 80}))->Add<Surface>();
};

}  // namespace

// The shader's defaults come first, here _Contrast 1, and the file's attributes go over them. A
// value that the shader does not have is left out and logged. An unknown shader is logged too but
// still gives a material, while a file that does not parse gives null.
TEST(Materials, HaveTheValuesOfTheirShaderAndTheirFile) {
    TestGame game;
    Ref<Material> grey = MaterialOf(R"(shader="Color/FixColor" _Saturation="0.5" _Color="#FF0000" _Radius="3")");
    EXPECT_EQ(grey->GetFloat("_Saturation"), 0.5f);
    EXPECT_EQ(grey->GetFloat("_Contrast"), 1);
    EXPECT_EQ(grey->GetColour("_Color"), Colour(1, 0, 0, 1));
    EXPECT_FALSE(grey->Has("_Radius"));
    EXPECT_THAT(game.log.back().Chars(), testing::HasSubstr("_Radius"));
    EXPECT_TRUE(MaterialOf(R"(shader="Nobody/Knows")")->Has("_Color"));
    EXPECT_THAT(game.log.back().Chars(), testing::HasSubstr("Nobody/Knows"));
    EXPECT_FALSE(MaterialOf("<broken"));
}

// OwnMaterial puts a copy, with values and keywords, in the place of the shared material, so a
// change for one graphic does not reach the others.
TEST(Materials, AGraphicCopiesASharedOneOnlyWhenAskedAndOnlyOnce) {
    TestGame game;
    Ref<Material> shared = MaterialOf(R"(shader="UI/CircleMask" _Radius="3" keywords="SOFT")");
    Ref<Surface> cover = Node::Create("cover")->Add<Surface>();
    cover->material = shared;
    Ref<Material> own = cover->OwnMaterial();
    EXPECT_EQ(own->GetFloat("_Radius"), 3);
    EXPECT_EQ(own->keywords, shared->keywords);
    own->SetFloat("_Radius", 9);
    EXPECT_EQ(shared->GetFloat("_Radius"), 3);
    // Unloading in between must not make the graphic lose its copy or take a second one.
    Assets::Current().UnloadUnused();
    EXPECT_EQ(cover->OwnMaterial(), own);
    EXPECT_EQ(*cover->material, own);
}

// _Center is counted in units from the middle, so 20 means pixel 40. Eight pixels are 16 units: a
// radius of 20 takes in the points to the right and above, but not the diagonal one at about 22.6,
// hence "00099". Without a radius there is no hole at all.
TEST_F(EffectTest, HolesHaveTheirShapeAndPlace) {
    // At (40, 20) is the centre, then come 8 pixels to the right, 8 up, both, and the far left. 9 is covered.
    const std::pair<const char*, const char*> cases[] = {
        {R"(shader="UI/CircleMask" _Center="20 0" _Radius="20")", "00099"},
        {R"(shader="UI/CircleMask" _Center="20 0")", "99999"},
        {R"(shader="UI/TutorialMask" _Center="20 0" _width="24" _height="6")", "00999"},
        {R"(shader="UI/GuideMask" _Center="20 0" _Silder="20")", "00099"},
        {R"(shader="UI/GuideMask" _Center="20 0" _Silder="2" _Gradient="30")", "05579"},
        {R"(shader="UI/GuideMask" _Center="20 0" _Rect="1" _Extend="10 20")", "09099"},
        {R"(shader="UI/HollowMask" _MaskType="0" _Origin="20 0 20")", "00099"},
        {R"(shader="UI/HollowMask" _MaskType="1" _Origin="20 0 40 40" _Raid="20")", "00009"},
        {R"(shader="UI/HollowMask" _MaskType="2" _Origin="20 0 40 40" _Raid="20")", "00099"},
        {R"(shader="UI/HollowMask" _MaskType="4" _Origin="20 0 40 20" _TopOri="-50 0 9")", "00990"},
    };
    for (auto [material, expected] : cases) {
        cover->material = MaterialOf(material);
        game.Tick();
        std::string seen{At(40, 20)[0], At(48, 20)[0], At(40, 28)[0], At(48, 28)[0], At(5, 20)[0]};
        EXPECT_EQ(seen, expected) << material;
    }
}

TEST_F(EffectTest, ColoursAreGradedAndShoneOn) {
    // On a dark red: at the left, in the middle, and there at the top.
    const std::pair<const char*, const char*> cases[] = {
        {R"(shader="Color/FixColor")", "622 622 622"},
        {R"(shader="Color/FixColor" _Saturation="0")", "333 333 333"},
        {R"(shader="Color/FixColor" _Brightness="1.5")", "933 933 933"},
        {R"(shader="Color/FixColor" _Contrast="1.8")", "700 700 700"},
        {R"(shader="Color/FixColor" _Alpha="0.5")", "311 311 311"},
        {R"(shader="UI/Shiny")", "622 622 622"},
        {R"(shader="UI/Shiny" _ShinyLocation="0.5" _ShinyHighlight="0" _ShinyColor="#00FF00")", "622 692 692"},
        {R"(shader="UI/Shiny" _ShinyLocation="0.5" _ShinyHighlight="0" _ShinyRotation="90")", "999 999 622"},
        {R"(shader="UI/Shiny" _ShinyLocation="0.5" _HighlightThreshold="0.5")", "622 622 622"},
    };
    // At gives a digit from 0 to 9 for each channel: 0.66 * 9 is about 6 and 0.22 * 9 about 2,
    // hence "622". Contrast 1.8 spreads the channels around one half: (0.66 - 0.5) * 1.8 + 0.5 is
    // 0.79, a 7, and 0.22 falls to 0.
    cover->colour = Colour{0.66f, 0.22f, 0.22f, 1};
    for (auto [material, expected] : cases) {
        cover->material = MaterialOf(material);
        game.Tick();
        EXPECT_EQ(At(5, 20) + " " + At(30, 20) + " " + At(30, 36), expected) << material;
    }
}

// The mask hides the whole cover, but the child node drawn after it must come out plain green. It
// is 10 pixels wide in the middle, so x 30 is green and x 10 is empty.
TEST_F(EffectTest, AnEffectEndsWithItsGraphic) {
    cover->material = MaterialOf(R"(shader="UI/CircleMask" _Radius="999")");
    Ref<Node> next = Node::Create("next", cover->node);
    next->SetSize({20, 20});
    next->Add<Surface>()->colour = Green;
    game.Tick();
    EXPECT_EQ(At(30, 20) + At(10, 20), "090000");
}

TEST_F(EffectTest, WaterMovesWithEitherClockAndStandingWaterIsNotDrawnAgain) {
    cover->colour = Blue;
    cover->material = MaterialOf(R"(shader="World/Water" _WaveLength="40")");
    auto after = [&](TextView clock, float seconds) {
        (*cover->material)->SetFloat(clock, seconds);
        game.Tick();
        return screen->Pixels();
    };
    std::vector<uint8_t> still = after("_Dt", 0);
    // The count is taken after the first picture, so a second tick with the same clock value must
    // add nothing to it.
    int64_t drawn = Drawing::Current().PicturesDrawn();
    after("_Dt", 0);
    EXPECT_EQ(Drawing::Current().PicturesDrawn(), drawn);
    // The picture depends on the clock's value alone: going back to 0 brings back the same pixels.
    // That also leaves _Dt at 0 for the last check, so only u_time can cause its difference.
    EXPECT_NE(after("_Dt", 1), still);
    EXPECT_EQ(after("_Dt", 0), still);
    EXPECT_NE(after("u_time", 1), still);
}
