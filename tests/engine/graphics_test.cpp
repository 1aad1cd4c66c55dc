/*
 * Draws interface components into a picture of 40 x 40 pixels and compares what appears with a
 * small sketch in letters. Show puts the component's XML into a template and copies it onto the
 * canvas in place of the one before; Seen then runs a frame and reads sixteen pixels back. Faults
 * in a template don't throw but go to the game's log, which some tests read as well. Flag gives
 * the images two colours, so that stretching, mirroring and filling can be told apart.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/draw/screen.h"
#include "engine/ui/drawing.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

// A black screen of 40 x 40 pixels, filled by one node.
class GraphicsTest : public testing::Test {
protected:
    void SetUp() override {
        screen = std::make_unique<Screen>(Screen::Picture(40, 40));
        Drawing::Current().ShowOn(screen.get());
    }
    Ref<Node> Show(TextView components) {
        // Without this the earlier node would stay on the canvas, to be drawn and hit along with
        // the new one.
        if (shown) shown->DestroyNow();
        Text xml = Format("<template><node size='40 40'>{0}</node></template>", components);
        return shown = ReadTemplate(Assets::Current(), xml, "shown")->CopyInto(canvas);
    }
    // The middles of 4 x 4 squares, in rows from the top: "." is black, "#" white, else a colour's first letter.
    std::string Seen() {
        game.Tick();
        std::vector<uint8_t> pixels = screen->Pixels();
        std::string seen;
        // Rows lie in memory from the bottom up, so y falls from 35 to 5 to give the top row
        // first.
        for (int y = 35; y > 0; y -= 10) {
            for (int x = 5; x < 40; x += 10) {
                const uint8_t* pixel = &pixels[(y * 40 + x) * 4];
                // Red adds 1, green 2 and blue 4, so yellow is index 3 and white 7. A channel
                // counts from 128 on; white at 20 percent over black is about 51 and reads as
                // black.
                seen += ".rgybmc#"[(pixel[0] > 127) + 2 * (pixel[1] > 127) + 4 * (pixel[2] > 127)];
            }
            if (y > 5) seen += ' ';
        }
        return seen;
    }
    // Twice as wide as high: red at the left, blue at the right.
    static Texture Flag() {
        const uint8_t pixels[] = {255, 0, 0, 255, 0, 0, 255, 255};
        Texture flag(2, 1, pixels);
        // Smoothing would blend the two texels where they meet, and a sampled pixel could then be
        // neither red nor blue.
        flag.SetSampling({.smooth = false});
        return flag;
    }
    TestGame game{{40, 40}};
    std::unique_ptr<Screen> screen;
    // The canvas is made through game, so game has to be declared above it.
    Ref<Node> canvas = game.AddCanvas("Canvas", {40, 40}), shown;
};

}  // namespace

TEST_F(GraphicsTest, SurfacesAndShapesLookAsTheirTemplatesSay) {
    const std::pair<const char*, const char*> cases[] = {
        {"<HitArea/>", ".... .... .... ...."},
        {"<Surface colour='red'/>", "rrrr rrrr rrrr rrrr"},
        {"<Surface colour='white 20%'/>", ".... .... .... ...."},
        {"<Group alpha='0.2'/><Surface colour='red'/>", ".... .... .... ...."},
        {"<Surface face='red blue' radius='20 0'/>", ".rr. rrrr bbbb bbbb"},
        {"<Surface look='well' face='blue' radius='0' edge='10 lime'/>", "gggg gbbg gbbg gggg"},
        {"<Ellipse face='lime'/>", ".gg. gggg gggg .gg."},
        {"<Ring width='10' part='0.5'/>", "..#. ...# ...# ..#."},
        {"<Polygon points='-20 -20, 25 -20, -20 25'/>", "#... ##.. ###. ####"},
        {"<Stroke width='6' points='-15 15, 15 15, 15 -15'/>", "#### ...# ...# ...#"},
        {"<Stripes width='10' gap='10' lying='true'/>", "#### .... #### ...."},
        {"<Mark sign='cross' width='6'/>", "#..# .##. .##. #..#"},
    };
    for (const auto& [components, picture] : cases) {
        Show(components);
        EXPECT_EQ(Seen(), picture) << components;
    }
    // An attribute that didn't fit its field would have left a line here.
    EXPECT_EQ(game.log, std::vector<Text>());
}

TEST_F(GraphicsTest, AnImageShowsItsSpriteAsItIsTold) {
    const std::pair<const char*, const char*> cases[] = {
        {"", ".... rrbb rrbb ...."},
        {"keepAspect='false'", "rrbb rrbb rrbb rrbb"},
        {"mirrored='true'", ".... bbrr bbrr ...."},
        {"fillAmount='0.75'", ".... rrb. rrb. ...."},
        {"fillAmount='0.5' fill='top'", ".... rrbb .... ...."},
        {"colour='red'", ".... rr.. rr.. ...."},
        {"flat='white'", ".... #### #### ...."},
    };
    // The flag is twice as wide as high, so it fills 40 x 20 in the middle, the second and third
    // row. The colour multiplies, which turns blue under red into black, while flat paints the
    // whole shape in one colour.
    for (const auto& [attributes, picture] : cases) {
        Show(Format("<Image {0}/>", attributes))->Get<Image>()->sprite = MakeSprite(Flag());
        EXPECT_EQ(Seen(), picture) << attributes;
    }
}

TEST_F(GraphicsTest, AnOverrideSpriteStandsInUntilItIsGone) {
    Ref<Image> image = Show("<Image/>")->Get<Image>();
    image->sprite = MakeSprite(Flag());
    image->overrideSprite = MakeSprite(Texture(30, 10));
    image->SetNativeSize();
    EXPECT_EQ(shown->Size(), (Vec2{30, 10}));
    Assets::Current().Unload(*image->overrideSprite);
    // Nothing here clears the field; unloading the override alone brings the first sprite back.
    EXPECT_EQ(image->ShownSprite(), *image->sprite);
}

TEST_F(GraphicsTest, ARawImageStretchesItsTexture) {
    Show("<RawImage/>")->Get<RawImage>()->texture = Flag();
    EXPECT_EQ(Seen(), "rrbb rrbb rrbb rrbb");
}

TEST_F(GraphicsTest, PicturesAndSurfacesTakeHitsWhileTextAndShapesLetThemThrough) {
    const std::pair<const char*, size_t> cases[] = {
        {"<HitArea/>", 1}, {"<Image/>", 1}, {"<Surface/>", 1}, {"<Label text='Hi'/>", 0}, {"<Glow/>", 0}};
    for (const auto& [component, hits] : cases) {
        Show(component);
        EXPECT_EQ(HitsAt({20, 20}).size(), hits) << component;
    }
}

TEST_F(GraphicsTest, APartThatDoesNotFitIsNamedAndLeftOut) {
    for (TextView wrong : {"lip='8'", "face='red green blue'", "tone='mud'", "radius='1 2 3'", "shadow='4 black'"}) {
        game.log.clear();
        Show(Format("<Surface {0}/>", wrong));
        // Only the wrong attribute is dropped: the surface is still drawn, in its white default.
        EXPECT_EQ(Seen(), "#### #### #### ####");
        ASSERT_EQ(game.log.size(), 1u) << wrong;
        EXPECT_TRUE(game.log[0].View().ends_with("doesn't fit the field"));
    }
}
