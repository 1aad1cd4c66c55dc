/*
 * Draws a contact sheet: a grid of cells, each with a picture scaled to fit and its label beneath.
 * The sheet's height follows from the number of pictures. Labels are optional: without the font
 * the pictures are still drawn.
 */
#include "tools/sprites/sheet.h"

#include <ft2build.h>

#include <algorithm>
#include <cmath>
#include FT_FREETYPE_H

namespace {

constexpr const char* LabelFile = "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc";
constexpr int Columns = 14, Width = 144, PictureHeight = 104, LabelHeight = 16;

// Walks the text twice, first for its width, to centre it, then to draw.
void DrawLabel(Picture& sheet, FT_Face font, const std::string& text, float centre, int baseline) {
    auto forEachGlyph = [&](auto use) {
        int x = 0;
        for (char character : text) {
            if (FT_Load_Char(font, FT_ULong(character), FT_LOAD_RENDER)) continue;
            // Must run before the next load, which overwrites the font's single glyph slot.
            use(x);
            // Advances come in 64ths of a pixel: 448 is 7.
            x += int(font->glyph->advance.x >> 6);
        }
        return x;
    };
    int left = int(centre) - forEachGlyph([](int) {}) / 2;
    forEachGlyph([&](int x) {
        const FT_Bitmap& bitmap = font->glyph->bitmap;
        Picture glyph(int(bitmap.width), int(bitmap.rows));
        for (int row = 0; row < glyph.height; ++row)
            for (int column = 0; column < glyph.width; ++column)
                glyph.At(column, row) = {0, 0, 0, float(bitmap.buffer[row * bitmap.pitch + column]) / 255};
        // Lay wants the centre, hence the half sizes. bitmap_top counts upwards from the baseline
        // while rows count downwards, so it is subtracted.
        Lay(sheet, glyph, float(left + x + font->glyph->bitmap_left) + glyph.width / 2.0f,
            float(baseline - font->glyph->bitmap_top) + glyph.height / 2.0f);
    });
}

}  // namespace

Picture DrawSheet(const std::vector<LabelledPicture>& pictures) {
    FT_Library library = nullptr;
    FT_Face font = nullptr;
    FT_Init_FreeType(&library);
    if (FT_New_Face(library, LabelFile, 0, &font) == 0) FT_Set_Pixel_Sizes(font, 0, 11);
    // Rounded up: 14 pictures take one row, 15 take two.
    int rows = (int(pictures.size()) + Columns - 1) / Columns;
    Picture sheet(Columns * Width, rows * (PictureHeight + LabelHeight));
    std::fill(sheet.pixels.begin(), sheet.pixels.end(), ParseColour("#FFF0D0"));
    for (size_t i = 0; i < pictures.size(); ++i) {
        float centre = (float(i % Columns) + 0.5f) * Width;
        int top = int(i / Columns) * (PictureHeight + LabelHeight);
        const auto& [label, picture] = pictures[i];
        // The tighter side decides, and proportions stay: 272 x 128 gets 0.5 from its width and
        // becomes 136 x 64.
        float scale = std::min(float(PictureHeight) / picture.height, float(Width - 8) / picture.width);
        Lay(sheet, Resized(picture, int(std::lround(picture.width * scale)), int(std::lround(picture.height * scale))),
            centre, top + PictureHeight / 2.0f);
        if (font) DrawLabel(sheet, font, label, centre, top + PictureHeight + 10);
    }
    // Before the library, which would take its faces along.
    if (font) FT_Done_Face(font);
    FT_Done_FreeType(library);
    return sheet;
}
