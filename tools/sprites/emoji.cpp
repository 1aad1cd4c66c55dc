/*
 * Turns an emoji into a picture: HarfBuzz shapes the text into glyphs, and FreeType loads the one
 * glyph that results as a coloured bitmap. Library, face and shaper are opened once and serve
 * every call of Draw. A face has one glyph slot that each load overwrites, so two threads can't
 * draw with the same font at once.
 */
#include "tools/sprites/emoji.h"

#include <hb-ft.h>

#include <cstdio>
#include <cstdlib>

struct EmojiFont::Handles {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
};

EmojiFont::EmojiFont(const char* file) : handles(new Handles) {
    if (FT_Init_FreeType(&handles->library) || FT_New_Face(handles->library, file, 0, &handles->face) ||
        FT_Select_Size(handles->face, 0)) {
        std::fprintf(stderr, "Cannot read the font %s\n", file);
        std::exit(1);
    }
    handles->shaper = hb_ft_font_create_referenced(handles->face);
}

EmojiFont::~EmojiFont() {
    // The shaper holds a reference to the face, and the face lives in the library: hence this
    // order.
    hb_font_destroy(handles->shaper);
    FT_Done_Face(handles->face);
    FT_Done_FreeType(handles->library);
}

Picture EmojiFont::Draw(const std::string& emoji) const {
    // The font's sequences are written without the mark that asks for a coloured drawing.
    std::string text = emoji;
    const std::string colourMark = "\xEF\xB8\x8F";
    for (size_t at; (at = text.find(colourMark)) != std::string::npos;) text.erase(at, colourMark.size());

    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(handles->shaper, buffer, nullptr, 0);
    unsigned count = 0;
    hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    // After shaping, codepoint holds a glyph index and no longer a character. Several glyphs mean
    // that the font can't join the sequence; index 0 is its missing glyph.
    unsigned glyph = count == 1 ? glyphs[0].codepoint : 0;
    hb_buffer_destroy(buffer);

    if (!glyph || FT_Load_Glyph(handles->face, glyph, FT_LOAD_COLOR)) return {};
    const FT_Bitmap& bitmap = handles->face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};
    Picture picture(int(bitmap.width), int(bitmap.rows));
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            // Pitch counts bytes, not pixels. Colours come blue first and already multiplied by
            // alpha.
            const unsigned char* bgra = bitmap.buffer + y * bitmap.pitch + x * 4;
            picture.At(x, y) = Pixel{float(bgra[2]), float(bgra[1]), float(bgra[0]), float(bgra[3])} / 255;
        }
    return picture;
}
