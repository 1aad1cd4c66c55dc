// The depth that a thing of the town gets from its place; a greater z lies farther back. Each area has a band of 100
// from its base z. What stands lies as far behind the area's anchor as it stands above it, and surfaces lie far behind
// all that. Stories place their figures by this; the rest is for tools that lay a town out.
#pragma once

#include <algorithm>

#include "engine/world/sprite_renderer.h"
#include "game/deco/spare/decoration_atlas_config.h"

namespace config {
class DecorationConfigManager;
}

namespace deco {

class DecorationPropertyComponent : public Component {
    COMPONENT(DecorationPropertyComponent)
public:
    using Renderers = List<Ref<SpriteRenderer>>;
    static constexpr int SurfaceAreaId = 999;

    // False and 0 for an area without one, which is an error but for the surface.
    static bool GetAreaBaseZ(int areaId, int& z);
    // Whether z lies in the area's band, if it has one; `err` says why not.
    static bool CheckAreaZ(int areaId, float z, Text& err);

    static float Y2Z(float y);
    static float ConvertBuildingZ(int areaId, Vec3 baseAnchorPosition, float y);
    // All of these keep x and y.
    static Vec3 ConvertBuildingPosition(int areaId, Vec3 baseAnchorPosition, Vec3 position, float extraZ);
    static Vec3 ConvertBaseAnchorPosition(int areaId, Vec3 position);
    static Vec3 ConvertMaxAnchorPosition(Vec3 baseAnchorPosition, Vec3 position);
    static Vec3 ConvertSurfacePosition(int areaId, Vec3 baseAnchorPosition, Vec3 position, int index);
    static Vec3 ConvertCommonSurfacePosition(Vec3 position, int index, float parentZ);
    static Vec3 ConvertGroundPosition(int areaId, Vec3 maxAnchorPosition, Vec3 position);

    // In millionths, which is also how close two depths must be to be equal.
    static int FloatZToIntZ(float z);
    static float IntZToFloatZ(int z);
    static int CompareFloatZ(float z1, float z2);
    static int CompareIntZ(int z1, int z2) { return (z1 > z2) - (z1 < z2); }

    // The nearest first; hidden ones too, but none without a sprite.
    static Renderers GetSortSpriteRendererList(const Node& root);
    static Renderers GetSortSpriteRendererList(Renderers renderers);
    template <class T>
    static List<Ref<T>> GenerateSortComponentList(const Node& root) {
        auto found = root.AllBelow<T>(true);
        return SortedByZ(List<Ref<T>>(found.begin(), found.end()));
    }
    // All of a map with the children "Surface" and "Areas", and those of them that show while nothing is built.
    static void GenerateSortSpriteRenderer(const DecorationConfigManager& configManager, const Node& mapRoot,
                                           Renderers& sortSpriteRendererList, Renderers& sortDefaultSpriteRendererList);

    static Text GetPath(const Node& node) { return node.Path(); }
    // The indices of the atlases for a sprite at that depth; failing that, of those that list its name.
    static List<int> CalculateAtlasNames(int areaId, const Text& spName, int startIndex,
                                         const List<DecorationAtlasConfig>& configList, float z);

private:
    template <class T>
    static List<Ref<T>> SortedByZ(List<Ref<T>> components) {
        Map<const T*, float> depths;
        for (Ref<T> component : components) depths[component.Get()] = component->node->Position().z;
        std::ranges::stable_sort(components, {}, [&](Ref<T> component) { return depths.at(component.Get()); });
        return components;
    }
};

}  // namespace deco
