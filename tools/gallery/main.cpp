// Paints the pages of the kit with the painter alone, for holding beside the pictures of the look.
#include <cstdio>
#include <ctime>

#include "engine/base/error.h"
#include "engine/draw/kit.h"
#include "engine/draw/painter.h"
#include "engine/draw/screen.h"

using namespace engine;
using namespace engine::colours;

namespace {

// Pages are laid out in these units whatever the density; at the default density of 2 the picture
// is 2668 by 1500 pixels.
constexpr float kWidth = 1334, kHeight = 750;
// Set in main before the first page is painted, as both writers need it.
const Font* font = nullptr;

// The pages are measured from the top.
Rect FromTop(float x, float y, float width, float height) { return {x, kHeight - y - height, width, height}; }

// y is the middle of the line, from the top of the page; the baseline is worked out from it, so
// texts of different sizes line up by their middles.
void Write(Painter& painter, TextView text, float size, float x, float y, Colour colour,
           TextAlign align = TextAlign::Left) {
    TextBlock block = font->LayOut(text, size, {.align = align});
    painter.DrawText(*font, block, {x, kHeight - y + block.BaselineFromCentre()}, {.colour = colour});
}

// Outline and drop grow with the letters but never fall below 2: at 72 they are 6.12 and 4.32, at
// 28 they would be 2.38 and 2.
void WriteOnColour(Painter& painter, TextView text, float size, float x, float y, Colour outline,
                   TextAlign align = TextAlign::Left) {
    TextBlock block = font->LayOut(text, size, {.align = align});
    painter.DrawText(*font, block, {x, kHeight - y + block.BaselineFromCentre()},
                     {.colour = Rgb(0xFFFFFF),
                      .outline = {std::max(2.0f, 0.085f * size), outline},
                      .drop = std::max(2.0f, 0.06f * size)});
}

// Paints from back to front, as what comes later covers what is there. The panels leave margins of
// 24 at the sides and gaps of 20: 24 + 640 + 20 = 684, and 684 + 626 + 24 = 1334.
void Basics(Painter& painter) {
    SurfaceLook ground;
    ground.face = {kButter, Rgb(0xFAD092)};
    painter.DrawSurface(FromTop(0, 0, kWidth, kHeight), ground);
    // Half of it lies above the page, so 42 units show.
    DrawAwning(painter, FromTop(0, -42, kWidth, 84));
    painter.DrawSurface(FromTop(24, 64, 640, 404), PanelLook());
    painter.DrawSurface(FromTop(684, 64, 626, 404), PanelLook());
    painter.DrawSurface(FromTop(24, 488, 640, 242), PanelLook());
    painter.DrawSurface(FromTop(684, 488, 626, 242), PanelLook());

    Write(painter, "Palette", 24, 48, 96, kCocoa);
    Write(painter, "Type", 24, 1286, 96, kCocoa, TextAlign::Right);
    WriteOnColour(painter, "Delicious!", 72, 708, 158, tones::kTomato.lip);
    WriteOnColour(painter, "Play 12,480", 48, 708, 233, tones::kLeaf.lip);
    WriteOnColour(painter, "Burger Corner", 36, 708, 293, tones::kSky.lip);
    Write(painter, "Next guest in 1:24", 28, 708, 343, kCocoa);
    Write(painter, "Новое блюдо готово · Ñandú · Größe", 22, 708, 385, kCocoa);
    Write(painter, "完美料理  おいしい  맛있어요", 22, 708, 427, kCocoa);

    Write(painter, "Distances", 24, 48, 520, kCocoa);
    // All three stand on one line, 676 from the top: 564 + 112 = 588 + 88 = 608 + 68.
    for (Rect area : {FromTop(352, 564, 112, 112), FromTop(476, 588, 88, 88), FromTop(576, 608, 68, 68)}) {
        ButtonParts button = ButtonLook(area, tones::kLeaf, ButtonState::Normal, 0.34f * area.height);
        painter.DrawSurface(button.face, button.surface);
    }
    Write(painter, "How a surface is built", 24, 708, 520, kCocoa);
    float x = 810;
    // Each step further left lacks one part more: 6 is the whole button, 5 has no gloss, and 2 has
    // lost gloss, light, edge and face.
    for (int step = 2; step <= 6; ++step, x += 98) {
        ButtonParts button = ButtonLook(FromTop(x, 560, 84, 82), tones::kLeaf);
        if (step < 6) button.surface.gloss = {};
        if (step < 5) button.surface.light = {};
        if (step < 4) button.surface.edge = {};
        if (step < 3) button.surface.face = Rgb(0, 0);
        painter.DrawSurface(button.face, button.surface);
    }
}

}  // namespace

int main(int argc, char** argv) {
    // The comma prints the usage and then gives 2, apart from the 1 of a failure later on.
    if (argc < 2) return std::puts("gallery PICTURE.png [density] [frames to measure]"), 2;
    try {
        float density = argc > 2 ? std::atof(argv[2]) : 2;
        Screen screen = Screen::Picture(int(kWidth * density), int(kHeight * density));
        font = AddFont("Saffron", {{"content/fonts/SaffronRound-Bold.ttf", 0, 0.0375f},
                                   {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"}});
        Painter painter;
        auto paint = [&] {
            painter.Begin(screen, {0, 0, kWidth, kHeight});
            Basics(painter);
            int calls = painter.End();
            screen.Show();
            return calls;
        };
        int calls = paint();
        if (argc > 3) {
            int frames = std::atoi(argv[3]);
            screen.Pixels();
            // This counts the processor's time, not the time that passes. The first picture is
            // painted before it starts, so setting up isn't in the mean.
            std::clock_t begin = std::clock();
            for (int i = 0; i < frames; ++i) paint();
            screen.Pixels();
            std::printf("%.2f ms of processor time a picture\n",
                        1000.0 * (std::clock() - begin) / CLOCKS_PER_SEC / frames);
        }
        std::printf("%d calls\n", calls);
        return screen.Save(argv[1]) ? 0 : 1;
    } catch (const Error& error) {
        std::fprintf(stderr, "%s\n", error.Message().Chars());
        return 1;
    }
}
