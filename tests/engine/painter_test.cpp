#include "engine/draw/painter.h"

#include <gtest/gtest.h>

#include "engine/draw/kit.h"
#include "engine/draw/screen.h"

using namespace engine;

namespace {

constexpr Colour RedPaint = Rgb(0xFF0000), GreenPaint = Rgb(0x00FF00), BluePaint = Rgb(0x0000FF),
                 WhitePaint = Rgb(0xFFFFFF);

const Font& TestFont() {
    return *AddFont("Painted", {{"content/fonts/SaffronRound-Bold.ttf", 0, 0.0375f},
                                {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"}});
}

// A picture of 100 x 100 units, two pixels each, on black.
struct Painted : testing::Test {
    Screen screen = Screen::Picture(200, 200);
    Painter painter;
    std::vector<uint8_t> pixels;
    int calls = 0;

    void Paint(const std::function<void()>& draw) {
        painter.Begin(screen, {0, 0, 100, 100});
        draw();
        calls = painter.End().calls;
        pixels = screen.Pixels();
    }
    uint32_t At(float x, float y) const {
        const uint8_t* p = &pixels[(int(y * 2) * 200 + int(x * 2)) * 4];
        return p[0] << 16 | p[1] << 8 | p[2];
    }
    int Brightness(float x, float y) const { return At(x, y) >> 8 & 255; }
};

Texture FourColours() {
    const uint8_t pixels[] = {255, 0, 0,   255, 0,   255, 0,   255,   // below: red, green
                              0,   0, 255, 255, 255, 255, 255, 255};  // above: blue, white
    return Texture(2, 2, pixels);
}

}  // namespace

TEST_F(Painted, ASurfaceShowsItsPartsFromTheOutsideInwards) {
    SurfaceLook s;
    s.corners = 10;
    s.lip = {6, BluePaint};
    s.ring = {3, GreenPaint};
    s.face = RedPaint;
    s.light = {8, WhitePaint};
    s.edge = {4, BluePaint};
    Paint([&] { painter.DrawSurface({20, 20, 60, 60}, s); });
    struct {
        float x, y;
        uint32_t colour;
        const char* what;
    } cases[] = {{50, 16, 0x0000FF, "lip, below the ring"},
                 {50, 18, 0x00FF00, "ring"},
                 {50, 22, 0x0000FF, "edge"},
                 {50, 50, 0xFF0000, "face"},
                 {50, 74, 0xFFFFFF, "light"},
                 {50, 78, 0x0000FF, "edge above light"},
                 {50, 82, 0x00FF00, "ring above"},
                 {19, 81, 0x000000, "outside the round corner and its ring"},
                 {50, 12, 0x000000, "below everything"}};
    for (auto& c : cases) EXPECT_EQ(At(c.x, c.y), c.colour) << c.what;

    s.shadow = {15, 1, WhitePaint};
    Paint([&] { painter.DrawSurface({20, 20, 60, 60}, s); });
    EXPECT_EQ(At(50, 9), 0xFFFFFFu) << "shadow, below all";
}

TEST_F(Painted, AnAwningHasStripesAndARibbonItsEnds) {
    const Tone tone{RedPaint, RedPaint, BluePaint};
    Paint([&] { DrawAwning(painter, {10, 40, 80, 40}, tone, 3); });
    EXPECT_EQ(At(23, 60), 0xFF0000u);
    EXPECT_GT(Brightness(50, 60), 200);
    EXPECT_EQ(At(77, 60), 0xFF0000u);
    EXPECT_LT(Brightness(36.6f, 41), 50) << "between two round ends";
    Paint([&] { DrawRibbon(painter, {30, 40, 40, 30}, tone); });
    EXPECT_EQ(At(50, 55), 0xFF0000u);
    for (float end : {25, 75}) EXPECT_GT(At(end, 37) & 255, 200u);
}

TEST_F(Painted, ALargeSurfaceLooksLikeASmallOne) {
    // The slightest turn keeps the large face in one piece; both ways must give the same picture.
    SurfaceLook frame{.face = Colour{}.WithAlpha(0), .edge = {4, Colour{}}};
    SurfaceLook veil{.face = Colour{}.WithAlpha(0.5f)};
    SurfaceLook glass = PanelLook(10);  // its lip and shadow are seen through it
    glass.face = veil.face;
    for (const SurfaceLook& look : {PanelLook(10), frame, veil, glass}) {
        Paint([&] { painter.DrawSurface({10, 10, 80, 80}, look); });
        std::vector<uint8_t> inParts = pixels;
        Paint([&] {
            painter.Place(Matrix::Place({}, Quat::AngleAxis(0.001f, {0, 0, 1}), {1, 1, 1}));
            painter.DrawSurface({10, 10, 80, 80}, look);
        });
        int worst = 0;
        for (size_t i = 0; i < pixels.size(); ++i) worst = std::max(worst, std::abs(pixels[i] - inParts[i]));
        EXPECT_LE(worst, 2);
    }
}

TEST_F(Painted, PlacementsMoveTurnAndMirror) {
    Texture texture = FourColours();
    auto placed = [&](Vec3 position, Quat rotation, Vec3 scale) {
        Paint([&] {
            painter.Place(Matrix::Place(position, rotation, scale));
            painter.DrawSprite(texture, {-20, -20, 40, 40});
        });
    };
    placed({50, 50, 0}, {}, {1, 1, 1});
    EXPECT_EQ(At(32, 32), 0xFF0000u);
    EXPECT_EQ(At(68, 68), 0xFFFFFFu);
    placed({50, 50, 0}, Quat::AngleAxis(180, {0, 1, 0}), {1, 1, 1});
    EXPECT_EQ(At(32, 32), 0x00FF00u) << "mirrored by a half turn";
    placed({50, 50, 0}, Quat::AngleAxis(90, {0, 0, 1}), {1, 1, 1});
    EXPECT_EQ(At(68, 32), 0xFF0000u) << "turned anticlockwise";
    placed({50, 50, 0}, {}, {0, 1, 1});
    EXPECT_EQ(At(50, 50), 0x000000u) << "nothing is left of a width of 0";
}

TEST_F(Painted, OrderIsKeptWhereThingsOverlapAndCallsAreSavedWhereNot) {
    Texture texture = FourColours();
    SurfaceLook button;
    button.face = RedPaint;
    Paint([&] {
        for (int i = 0; i < 25; ++i) {
            Rect area{4 + i % 5 * 19.0f, 4 + i / 5 * 19.0f, 16, 16};
            painter.DrawSurface(area, button);
            painter.DrawSprite(texture, {area.x + 2, area.y + 2, 12, 12});
            painter.DrawEllipse(area.Centre(), {3, 3}, GreenPaint);
        }
    });
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(At(12, 12), 0x00FF00u);
    EXPECT_EQ(At(17, 17), 0xFFFFFFu);
    EXPECT_EQ(At(5, 12), 0xFF0000u);
    Paint([&] {
        painter.DrawSurface({10, 10, 80, 80}, button);
        painter.DrawEllipse({50, 50}, {30, 30}, GreenPaint);
        button.face = BluePaint;
        painter.DrawSurface({40, 40, 20, 20}, button);
    });
    EXPECT_EQ(At(50, 50), 0x0000FFu);
    EXPECT_EQ(At(30, 50), 0x00FF00u);
}

TEST_F(Painted, ClipsCutWithinEachOther) {
    SurfaceLook all;
    all.face = RedPaint;
    auto fill = [&] { painter.DrawSurface({0, 0, 100, 100}, all); };
    Paint([&] {
        painter.OpenClip({10, 10, 60, 60});
        painter.OpenClip({40, 40, 50, 50}, 15);
        fill();
        painter.CloseClip();
        painter.CloseClip();
        all.face = BluePaint;
        painter.DrawSurface({0, 0, 5, 5}, all);
    });
    EXPECT_EQ(At(55, 55), 0xFF0000u);
    EXPECT_EQ(At(41, 41), 0x000000u) << "round corner";
    EXPECT_EQ(At(80, 80), 0x000000u) << "outside the outer clip";
    EXPECT_EQ(At(20, 20), 0x000000u) << "outside the inner clip";
    EXPECT_EQ(At(2, 2), 0x0000FFu) << "after both";
    Paint([&] {
        painter.Place(Matrix::Place({50, 50, 0}, Quat::AngleAxis(45, {0, 0, 1}), {1, 1, 1}));
        painter.OpenClip({-30, -30, 60, 60});
        painter.Place({});
        fill();
    });
    EXPECT_NE(At(50, 88), 0x000000u) << "the turned clip's corner";
    EXPECT_EQ(At(22, 22), 0x000000u);
}

TEST_F(Painted, SpritesAreFilledInPart) {
    Texture texture(1, 1);
    const uint8_t white[] = {255, 255, 255, 255};
    texture.Write(0, 0, 1, 1, white);
    struct {
        SpriteFill fill;
        float amount;
        bool left, right, low, high;  // which middle of the sides is painted
    } cases[] = {{SpriteFill::FromLeft, 0.4f, true, false, false, false},
                 {SpriteFill::FromRight, 0.4f, false, true, false, false},
                 {SpriteFill::FromBottom, 0.4f, false, false, true, false},
                 {SpriteFill::FromTop, 0.4f, false, false, false, true},
                 {SpriteFill::Clockwise, 0.4f, false, true, false, false},
                 {SpriteFill::Clockwise, 0.6f, false, true, true, false},
                 {SpriteFill::Whole, 0, true, true, true, true}};
    for (auto& c : cases) {
        Paint([&] { painter.DrawSprite(texture, {10, 10, 80, 80}, {.fill = c.fill, .amount = c.amount}); });
        EXPECT_EQ(At(12, 48) != 0, c.left) << int(c.fill) << " " << c.amount;
        EXPECT_EQ(At(88, 48) != 0, c.right) << int(c.fill) << " " << c.amount;
        EXPECT_EQ(At(52, 12) != 0, c.low) << int(c.fill) << " " << c.amount;
        EXPECT_EQ(At(48, 88) != 0, c.high) << int(c.fill) << " " << c.amount;
    }
}

TEST_F(Painted, CutOffMarginsStillCount) {
    TextureRegion region(FourColours());
    region.size = {4, 4};
    region.margin = {2, 0};
    Paint([&] { painter.DrawSprite(region, {0, 0, 80, 80}); });
    EXPECT_EQ(At(42, 2), 0xFF0000u);
    EXPECT_EQ(At(20, 20), 0x000000u);
    EXPECT_EQ(At(60, 60), 0x000000u);
    Paint([&] { painter.DrawSprite(region, {0, 0, 80, 80}, {.mirrored = true}); });
    EXPECT_EQ(At(38, 2), 0xFF0000u);
    EXPECT_EQ(At(2, 2), 0x00FF00u);
}

TEST_F(Painted, ABentSpriteGoesWhereItIsSent) {
    TextureRegion region(FourColours());
    region.size = {4, 2};
    auto pushed = [](Vec2 p) { return Vec2{p.x + p.y / 2, p.y + 10}; };  // to the right, the more so the higher it is
    Paint([&] { painter.DrawBentSprite(region, {0, 0, 80, 40}, {.tint = Rgb(0xFF00FF)}, pushed); });
    EXPECT_EQ(At(4, 5), 0x000000u);
    EXPECT_EQ(At(4, 12), 0xFF0000u);
    EXPECT_EQ(At(4, 47), 0x000000u);
    EXPECT_EQ(At(24, 47), 0x0000FFu);
    EXPECT_EQ(At(56, 47), 0xFF00FFu);
    EXPECT_EQ(At(70, 47), 0x000000u);  // cut off
    Paint([&] { painter.DrawBentSprite(region, {0, 0, 80, 40}, {.mirrored = true}, pushed); });
    EXPECT_EQ(At(76, 12), 0xFF0000u);
}

TEST_F(Painted, BordersKeepTheirWidthWhenStretched) {
    std::vector<uint8_t> pixels;
    for (int y = 0; y < 6; ++y)
        for (int x = 0; x < 6; ++x) {
            bool rim = x < 2 || x > 3 || y < 2 || y > 3;
            pixels.insert(pixels.end(), {uint8_t(rim ? 255 : 0), 0, uint8_t(rim ? 0 : 255), 255});
        }
    Texture texture(6, 6, pixels.data());
    Paint([&] { painter.DrawSprite(texture, {0, 0, 100, 50}, {.border = {2, 2, 2, 2}, .borderScale = 5}); });
    EXPECT_EQ(At(4, 25), 0xFF0000u);
    EXPECT_EQ(At(30, 25), 0x0000FFu);
    EXPECT_EQ(At(65, 25), 0x0000FFu);
    EXPECT_EQ(At(50, 46), 0xFF0000u);
}

TEST_F(Painted, ColoursAreTintedReplacedGreyedAndAdded) {
    const uint8_t grey[] = {128, 64, 0, 255};
    Texture texture(1, 1, grey);
    auto look = [&](SpriteLook look, Colour tint = {}, bool glow = false) {
        Paint([&] {
            SurfaceLook ground;
            ground.face = Rgb(0x202020);
            painter.DrawSurface({0, 0, 100, 100}, ground);
            painter.Tint(tint);
            painter.Glow(glow);
            painter.DrawSprite(texture, {0, 0, 100, 100}, look);
        });
        return At(50, 50);
    };
    EXPECT_EQ(look({}), 0x804000u);
    EXPECT_EQ(look({.tint = {0.5f, 1, 1, 1}}), 0x404000u);
    EXPECT_EQ(look({.flat = {0, 0, 1, 1}}), 0x0000FFu);
    EXPECT_EQ(look({.grey = 1}), 0x4C4C4Cu);
    EXPECT_EQ(look({}, {1, 1, 1, 0}), 0x202020u);
    EXPECT_EQ(look({}, {}, true), 0xA06020u);
}

TEST_F(Painted, TextStandsOnItsBaselineAndIsAsWideAsMeasured) {
    const Font& font = TestFont();
    TextBlock block = font.LayOut("HH", 40);
    Paint([&] { painter.DrawText(font, block, {10, 30}, {.colour = WhitePaint}); });
    float left = 100, right = 0, low = 100, high = 0;
    for (float y = 0.25f; y < 100; y += 0.5f)
        for (float x = 0.25f; x < 100; x += 0.5f)
            if (Brightness(x, y) > 127) {
                left = std::min(left, x);
                right = std::max(right, x);
                low = std::min(low, y);
                high = std::max(high, y);
            }
    EXPECT_NEAR(low, 30 - 0.0375f * 40, 0.6f);
    EXPECT_NEAR(high, 30 + 0.781f * 40 + 0.0375f * 40, 1.0f);
    EXPECT_GT(left, 10);
    EXPECT_LT(right, 10 + block.width);
    EXPECT_NEAR((left + right) / 2, 10 + block.width / 2, 1);
    EXPECT_EQ(Brightness(10 + block.width / 4, high - 2), 0) << "between the strokes of the first H";
}

TEST_F(Painted, AnOutlineNeverCoversTheLetterBeforeIt) {
    const Font& font = TestFont();
    Paint([&] {
        painter.DrawText(font, "ll", 60, {50, 50}, {.colour = WhitePaint, .outline = {8, RedPaint}, .drop = 4});
    });
    bool sawRed = false, sawWhite = false;
    int changes = 0;
    for (float x = 1; x < 99; x += 0.5f) {
        bool white = Brightness(x, 50) > 200;
        changes += white != sawWhite;
        sawWhite = white;
        sawRed |= At(x, 50) == 0xFF0000u;
    }
    EXPECT_TRUE(sawRed);
    EXPECT_EQ(changes, 4) << "two whole letters";
}

TEST_F(Painted, PolygonsAndCurvesFillWhatTheyEnclose) {
    Paint([&] {
        painter.DrawPolygon({{10, 10}, {90, 10}, {90, 90}, {50, 30}, {10, 90}},
                            RedPaint);  // clockwise or not, with a notch
        painter.DrawCurve({{20, 95}, {80, 95}}, 6, BluePaint, 10, 10);
    });
    EXPECT_EQ(At(50, 20), 0xFF0000u);
    EXPECT_EQ(At(14, 70), 0xFF0000u);
    EXPECT_EQ(At(50, 60), 0x000000u);
    EXPECT_EQ(At(25, 95), 0x0000FFu);
    EXPECT_EQ(At(35, 95), 0x000000u);
    EXPECT_EQ(At(45, 95), 0x0000FFu);
}

TEST_F(Painted, APictureInATextureIsDrawnLikeAnyOther) {
    Texture target(20, 20);
    SurfaceLook s;
    s.face = GreenPaint;
    painter.Begin(target, {0, 0, 10, 10});
    painter.DrawSurface({0, 0, 5, 10}, s);
    painter.End();
    uint8_t pixel[8];
    ASSERT_TRUE(target.Read(9, 10, 2, 1, pixel));
    EXPECT_EQ(pixel[1], 255);
    EXPECT_EQ(pixel[7], 0) << "clear where nothing was drawn";
    Paint([&] { painter.DrawSprite(target, {0, 0, 100, 100}); });
    EXPECT_EQ(At(20, 50), 0x00FF00u);
    EXPECT_EQ(At(80, 50), 0x000000u);
}
