/*
 * Draws a figure's posed pictures, from the back to the front, through one function that both
 * components share; they differ only in unit and tint. A piece on a turned round bone is bent, any
 * other is drawn as it lies. The bounds walk the same pose, in the scene's unit as the renderer
 * does.
 */
#include "engine/motion/figure_drawing.h"

#include "engine/draw/painter.h"
#include "engine/draw/rects.h"
#include "engine/motion/figure.h"

namespace engine {

constexpr float FigureUnitInTheWorld = 0.01f;

static void DrawFigure(Painter& painter, Ref<Figure> figure, float unit, Colour tint) {
    if (!figure) return;
    // Each piece sets a placement of its own, so the one found here is kept and put back at the
    // end; otherwise whatever is drawn next would stand on the last bone.
    Matrix before = painter.Placement(), around = before * Matrix::Place({}, {}, {unit, unit, 1});
    for (const FigurePiece& piece : figure->Pose()) {
        Ref<Sprite> sprite = figure->SpriteOf(*piece.picture);
        const TextureRegion& region = sprite ? sprite->region : piece.picture->region;
        if (region.IsNone()) continue;
        SpriteLook look{.tint = piece.colour * tint, .mirrored = piece.picture->mirrored};
        if (piece.turn.IsNone()) {
            painter.Place(around * piece.place);
            painter.DrawSprite(region, piece.picture->area, look);
        } else {
            painter.Place(around * piece.turning);
            // RoundTurn reckons from the round bone's middle, so the painter stands there and
            // `inside` brings each point of the picture into that space before it is bent.
            painter.DrawBentSprite(region, piece.picture->area, look,
                                   [turn = piece.turn, inside = piece.turning.Inverse() * piece.place](Vec2 point) {
                                       return turn * inside.Point(point).XY();
                                   });
        }
    }
    painter.Place(before);
}

void FigureGraphic::Draw(Painter& painter) { DrawFigure(painter, node->Get<Figure>(), 1, colour); }

void FigureRenderer::Draw(Painter& painter) { DrawFigure(painter, node->Get<Figure>(), FigureUnitInTheWorld, {}); }

Rect FigureRenderer::LocalBounds() const {
    Ref<Figure> figure = node->Get<Figure>();
    if (!figure) return {};
    std::vector<Vec2> points;
    for (const FigurePiece& piece : figure->Pose()) {
        Vec2 corners[4];
        CornersOf(piece.picture->area, corners);
        for (Vec2 corner : corners) points.push_back(piece.place.Point(corner).XY() * FigureUnitInTheWorld);
    }
    return points.empty() ? Rect() : BoundsOf(points.data(), points.size());
}

}  // namespace engine
