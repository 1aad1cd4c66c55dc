// Flat triangles in the scene, with the textures of its materials. Without a mesh it fills its node's rectangle.
#pragma once

#include "engine/draw/painter.h"
#include "engine/world/renderer.h"

namespace engine {

// Made by code and kept by the assets: Assets::Current().Keep(std::make_unique<Mesh>(points, parts)).
class Mesh : public Asset {
public:
    static constexpr const char* AssetType = "Mesh";
    using Triangles = std::vector<uint32_t>;  // three indices each
    // One part for each material. A part that names a point which isn't there is logged and left empty.
    Mesh(std::vector<MeshPoint> points, std::vector<Triangles> parts);

    const std::vector<MeshPoint>& Points() const { return points; }
    const std::vector<Triangles>& Parts() const { return parts; }
    Rect Bounds() const { return bounds; }

private:
    std::vector<MeshPoint> points;
    std::vector<Triangles> parts;
    Rect bounds;
};

class MeshRenderer : public Renderer {
    COMPONENT(MeshRenderer)
public:
    Shown<Ref<Mesh>> mesh;

    void Fields(FieldList& f) override;
    Rect LocalBounds() const override;
    void Draw(Painter& painter) override;
};

}  // namespace engine
