#include "tools/sprites/drawing.h"

#include <cmath>

#include "tools/sprites/picture_file.h"

namespace {

constexpr float Enlarged = 3;  // drawings are worked on at this many pixels a unit, then brought to the stored scale

Picture DrawEmoji(const EmojiFont& font, const std::string& glyph) {
    Picture drawing = font.Draw(glyph);
    if (drawing.pixels.empty()) return drawing;
    drawing = Resized(drawing, int(CellWidth * Enlarged), int(CellHeight * Enlarged));
    TightenEdges(drawing, 2.2f);
    Sharpen(drawing, 3, 0.7f);
    return drawing;
}

// A white plate seen from the front, as wide as the cell: rim, face and hollow.
Picture DrawPlate() {
    Picture plate(int(CellWidth * Enlarged), int(CellHeight * Enlarged));
    auto ellipse = [&](float y, float share, const char* top, const char* bottom) {
        constexpr float radius = 64, flatness = 0.36f;
        FillEllipse(plate, plate.width / 2.0f, plate.height / 2.0f + y * Enlarged, radius * share * Enlarged,
                    radius * share * flatness * Enlarged, ParseColour(top), ParseColour(bottom));
    };
    ellipse(5, 1, "#B9CBD2", "#B9CBD2");
    ellipse(0, 1, "#FFFFFF", "#E4EEF1");
    ellipse(0, 0.68f, "#D9E6EA", "#F7FBFC");
    return plate;
}

}  // namespace

Picture DrawSprite(const Recipe& recipe, const EmojiFont& font, const std::string& folder, std::string& complaint) {
    if (recipe.parts.size() == 1 && !recipe.parts[0].picture.empty()) {
        Picture picture = ReadPicture(folder + "/" + recipe.parts[0].picture);
        if (picture.pixels.empty()) complaint = "cannot read " + recipe.parts[0].picture;
        return picture;
    }
    Picture cell(int(CellWidth * Enlarged), int(CellHeight * Enlarged));
    bool onPlate = false;
    for (const Part& part : recipe.parts) {
        bool isPlate = part.picture.empty() && part.glyph.empty();
        Picture drawing = isPlate                 ? DrawPlate()
                          : !part.picture.empty() ? ReadPicture(folder + "/" + part.picture)
                                                  : DrawEmoji(font, part.glyph);
        if (drawing.pixels.empty()) {
            complaint = "no drawing for " + part.glyph + part.picture;
            return {};
        }
        if (part.size != 1)
            drawing = Resized(drawing, int(std::lround(drawing.width * part.size)),
                              int(std::lround(drawing.height * part.size)));
        if (part.mirror) drawing = Mirrored(drawing);
        if (part.turn != 0) drawing = Turned(drawing, part.turn);
        Tint(drawing, part.tint);
        float x = cell.width / 2.0f + part.x * Enlarged, y = cell.height / 2.0f - part.y * Enlarged;
        if (onPlate) {
            Picture shadow = drawing;
            Tint(shadow, Pixel{0, 0, 0, 0.22f});
            Lay(cell, shadow, x, y + 3 * Enlarged);
        }
        Lay(cell, drawing, x, y);
        onPlate |= isPlate;
    }
    if (recipe.scale == Enlarged) return cell;
    return Resized(cell, int(std::lround(CellWidth * recipe.scale)), int(std::lround(CellHeight * recipe.scale)));
}
