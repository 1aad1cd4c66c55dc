/*
 * Checks a mesh once, when it is made, so that drawing can hand its points and parts straight to
 * the painter. The renderer draws part by part, each with its own material.
 */
#include "engine/world/mesh_renderer.h"

#include "engine/base/log.h"
#include "engine/draw/rects.h"

namespace engine {

Mesh::Mesh(std::vector<MeshPoint> newPoints, std::vector<Triangles> newParts)
    : points(std::move(newPoints)), parts(std::move(newParts)) {
    for (Triangles& part : parts) {
        // A bad part is emptied but keeps its place, or the parts after it would get the wrong
        // materials.
        if (std::all_of(part.begin(), part.end(), [&](uint32_t index) { return index < points.size(); })) continue;
        LogError("a mesh names a point that it doesn't have");
        part.clear();
    }
    // Starts at a real point: x from 5 to 8 must not become 0 to 8.
    if (!points.empty()) bounds = {points[0].at.x, points[0].at.y};
    for (const MeshPoint& point : points) bounds = Around(bounds, {point.at.x, point.at.y});
}

void MeshRenderer::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("mesh", mesh);
}

Rect MeshRenderer::LocalBounds() const { return *mesh ? (*mesh)->Bounds() : node->LocalRect(); }

void MeshRenderer::Draw(Painter& painter) {
    if (const Mesh* shown = mesh->Get()) {
        for (size_t part = 0; part < shown->Parts().size(); ++part)
            painter.DrawMesh(shown->Points(), shown->Parts()[part], UseMaterial(painter, part));
        return;
    }
    Vec2 at[4];
    CornersOf(node->LocalRect(), at);
    painter.DrawMesh({{at[0], {0, 0}}, {at[1], {1, 0}}, {at[2], {1, 1}}, {at[3], {0, 1}}}, {0, 1, 2, 0, 2, 3},
                     UseMaterial(painter, 0));
}

}  // namespace engine
