/*
 * Draws a sprite by laying the parts of a recipe over one another in a cell. Each part comes from
 * a picture, a glyph, an SVG, a person or, if it names none of these, the built-in plate; DrawPart
 * then brings it to size, mirrors, turns and colours it. DrawSprite adds shadow, rim and outline
 * beneath each part and finally brings the cell to the stored scale. Positions are in units from
 * the centre of the cell, with y upwards. Failures are told through `complaint`, which has to be
 * empty on entry, and give an empty picture.
 */
#include "tools/sprites/drawing.h"

#include <cmath>

#include "tools/sprites/person.h"
#include "tools/sprites/picture_file.h"
#include "tools/sprites/svg.h"

namespace {

constexpr const char* OutlineShade = "#4A1420";
constexpr float OutlineDarkness = 0.42f;
constexpr float Enlarged = 3;  // drawings are worked on at this many pixels a unit, then brought to the stored scale

Picture DrawEmoji(const EmojiFont& font, const std::string& glyph) {
    Picture drawing = font.Draw(glyph);
    // An empty picture means failure here; DrawBitmap turns it into a complaint.
    if (drawing.pixels.empty()) return drawing;
    drawing = Resized(drawing, int(CellWidth * Enlarged), int(CellHeight * Enlarged));
    TightenEdges(drawing, 2.2f);
    Sharpen(drawing, 3, 0.7f);
    return drawing;
}

// A white plate seen from the front, as wide as the cell: rim, face and hollow.
Picture DrawPlate() {
    Picture plate(int(CellWidth * Enlarged), int(CellHeight * Enlarged));
    // Shares are of a radius of 64 units, and here y counts downwards. Later ellipses cover
    // earlier ones, so the order of the calls matters: the first shows only as a rim 5 units
    // lower.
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

// The plate is what remains when no source is named, so a new kind of source has to be added here
// too, or its parts will be drawn as plates.
bool IsPlate(const Part& part) {
    return part.picture.empty() && part.glyph.empty() && part.svg.empty() && part.person.empty();
}

Picture Scaled(Picture picture, float factor) {
    // Spares a drawing already at its size from being resampled and blurred.
    if (factor == 1) return picture;
    return Resized(picture, int(std::lround(picture.width * factor)), int(std::lround(picture.height * factor)));
}

Picture DrawBitmap(const Part& part, const EmojiFont& font, const std::string& folder, std::string& complaint) {
    Picture drawing = IsPlate(part)           ? DrawPlate()
                      : !part.picture.empty() ? ReadPicture(folder + "/" + part.picture)
                                              : DrawEmoji(font, part.glyph);
    if (drawing.pixels.empty()) complaint = "no drawing for " + part.glyph + part.picture;
    return drawing;
}

void TurnWhite(Picture& drawing) {
    // Colours are kept multiplied by their opacity, so white at half opacity is 0.5 in each
    // channel.
    for (Pixel& pixel : drawing.pixels) pixel = pixel.a;
}

// At `detail` pixels a unit.
Picture DrawPart(const Part& part, float detail, const EmojiFont& font, const std::string& folder,
                 std::string& complaint) {
    bool isSvg = !part.svg.empty(), isPerson = !part.person.empty();
    // SVGs and persons are asked for at their final size. Bitmaps come at a fixed one and are
    // scaled below, as if they had `Enlarged` pixels a unit: with a detail of 3, by the part's
    // size alone.
    Picture drawing = isSvg      ? DrawSvg(part.svg, part.layers, detail * part.size, complaint)
                      : isPerson ? DrawPerson(part, detail * part.size, font, folder, complaint)
                                 : DrawBitmap(part, font, folder, complaint);
    if (!complaint.empty()) return {};
    if (!isSvg && !isPerson) drawing = Scaled(std::move(drawing), part.size * (detail / Enlarged));
    // Mirroring comes before turning, or the turn would go the other way. Whitening comes before
    // the tint, so that a flat part takes the tint's colour and not a mix with its own.
    if (part.mirror) drawing = Mirrored(drawing);
    if (part.turn != 0) drawing = Turned(drawing, part.turn);
    if (part.isFlat) TurnWhite(drawing);
    Tint(drawing, part.tint);
    return drawing;
}

// The drawing's shape, moved to all sides, with so much of that colour in it.
void LayEdge(Picture& cell, Picture drawing, float x, float y, float width, Pixel colour, float share) {
    constexpr int Sides = 20;
    // A share of 0.42 keeps 58% of the drawing's colour; a share of 1 leaves only its shape.
    for (Pixel& pixel : drawing.pixels) pixel = pixel * (1 - share) + colour * (pixel.a * share);
    // Twenty copies, 18 degrees apart on a circle of the given width, add up to a border around
    // the shape. The drawing itself must be laid on top afterwards.
    for (int i = 0; i < Sides; ++i) {
        float angle = 2 * float(M_PI) * i / Sides;
        Lay(cell, drawing, x + width * std::cos(angle), y + width * std::sin(angle));
    }
}

// Where a drawing goes on in another one, its edge would part them.
void LayOutline(Picture& cell, const Picture& drawing, float x, float y, const Part& part, float detail) {
    // The edge gets a cell of its own, so that clearing the joint doesn't erase parts already
    // laid.
    Picture edge(cell.width, cell.height);
    LayEdge(edge, drawing, x, y, part.outline * detail, ParseColour(OutlineShade), OutlineDarkness);
    // The joint is a circle measured from the part's centre: x, y and radius in units. A radius of
    // 0 clears nothing.
    float jointX = x + part.joint[0] * detail, jointY = y - part.joint[1] * detail, radius = part.joint[2] * detail;
    for (int row = 0; row < edge.height; ++row)
        for (int column = 0; column < edge.width; ++column)
            if (std::hypot(column + 0.5f - jointX, row + 0.5f - jointY) < radius) edge.At(column, row) = 0;
    Lay(cell, edge, cell.width / 2.0f, cell.height / 2.0f);
}

Picture EmptyCell(const Recipe& recipe, const Picture& firstPart, float detail) {
    // A size given in the recipe comes first, then that of a leading SVG, then the usual cell.
    if (recipe.cell[0] > 0) return {int(recipe.cell[0] * detail), int(recipe.cell[1] * detail)};
    if (!recipe.parts[0].svg.empty()) return {firstPart.width, firstPart.height};
    return {int(CellWidth * detail), int(CellHeight * detail)};
}

}  // namespace

Picture DrawSprite(const Recipe& recipe, const EmojiFont& font, const std::string& folder, std::string& complaint) {
    if (recipe.parts.empty()) complaint = "its recipe names nothing to draw";
    if (recipe.parts.empty()) return {};
    // A lone picture is returned just as it was read: scale, size, tint and the other settings
    // don't apply to it.
    if (recipe.parts.size() == 1 && !recipe.parts[0].picture.empty())
        return DrawBitmap(recipe.parts[0], font, folder, complaint);

    // Shapes are sharpest when they are drawn as they are stored.
    float detail = recipe.parts[0].svg.empty() ? Enlarged : recipe.scale;
    Picture cell;
    bool onPlate = false;
    for (const Part& part : recipe.parts) {
        Picture drawing = DrawPart(part, detail, font, folder, complaint);
        if (!complaint.empty()) return {};
        // Has to wait for the first drawing, whose size may set that of the cell.
        if (cell.pixels.empty()) cell = EmptyCell(recipe, drawing, detail);
        float x = cell.width / 2.0f + part.x * detail, y = cell.height / 2.0f - part.y * detail;
        // Parts that follow a plate cast a faint shadow 3 units below themselves. The flag is set
        // at the end of the round, so the first plate casts none.
        if (onPlate) {
            Picture shadow = drawing;
            Tint(shadow, Pixel{0, 0, 0, 0.22f});
            Lay(cell, shadow, x, y + 3 * detail);
        }
        // The rim is plain white and goes down first, so the outline and then the drawing cover
        // its inner part.
        if (part.rim > 0) LayEdge(cell, drawing, x, y, part.rim * detail, 1, 1);
        if (part.outline > 0) LayOutline(cell, drawing, x, y, part, detail);
        Lay(cell, drawing, x, y);
        onPlate |= IsPlate(part);
    }
    return Scaled(std::move(cell), recipe.scale / detail);
}
