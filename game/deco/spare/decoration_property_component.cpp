/*
 * Works out depths from an area's base z and an anchor, and lists a map's renderers by depth. The
 * conversions keep no state: the table of bases gives an anchor its z, and a thing's z is its
 * height over that anchor, added to the anchor's z. Collecting walks the map area by area into two
 * lists, which are sorted at the end, once renderers without a sprite are dropped.
 */
#include "game/deco/spare/decoration_property_component.h"

#include "engine/base/numbers.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"

namespace deco {

using Depths = DecorationPropertyComponent;

namespace {

// Neighbouring bases are exactly AreaBandZ apart, so bands touch and share only their border: -400
// fits area 101 as well as 104. A new area needs a base that keeps this, or its things mix with
// another's.
constexpr std::pair<int, int> AreaBaseZDict[] = {{103, -1000}, {300, -900}, {102, -800}, {100, -700},
                                                 {110, -600},  {101, -500}, {104, -400}, {105, -300},
                                                 {108, -200},  {106, -100}, {107, 0},    {109, 100}};
constexpr int InitialArea[] = {100, 101, 300};  // these show all that they have from the start
constexpr int AreaBandZ = 100;
// Area surfaces start between 1000 (area 103) and 2100 (area 109), past the last band, which ends
// at 200. A higher index lies a little nearer.
constexpr float AreaSurfaceZ = 2000, CommonSurfaceZ = 3000, SurfaceStepZ = 0.01f;
constexpr float IntZPerUnit = 1'000'000;

int BaseZOrZero(int areaId) {
    int z = 0;
    Depths::GetAreaBaseZ(areaId, z);
    return z;
}

struct CollectedRenderers {
    void AddSpriteRenderer(const Node& root, bool isDefault) {
        for (Ref<SpriteRenderer> renderer : root.AllBelow<SpriteRenderer>(true)) {
            all.push_back(renderer);
            if (isDefault) defaults.push_back(renderer);
        }
    }
    // A child that is named after a node has that node's items as children.
    void AddPlace(const DecorationConfigManager& tables, const Node& place) {
        std::optional<int> nodeId = ParseInt(place.Name());
        const TableNodes* row = nodeId ? tables.GetNodeConfig(*nodeId) : nullptr;
        // A place whose name is no number, or a number without a row, has no items to choose from,
        // so all of it counts as default.
        if (!row) return AddSpriteRenderer(place, true);
        for (Ref<Node> item : place.Children()) AddSpriteRenderer(*item, ParseInt(item->Name()) == row->defaultItem);
    }
    void AddArea(const DecorationConfigManager& tables, const Node& area) {
        if (std::ranges::count(InitialArea, ParseInt(area.Name()).value_or(0))) return AddSpriteRenderer(area, false);
        // The places sit in a child named like the area, such as 103/103. Its siblings are default
        // whatever their names, and they are collected even if that child is missing.
        Ref<Node> content = area.Find(area.Name());
        for (Ref<Node> child : area.Children())
            if (child != content) AddSpriteRenderer(*child, true);
        if (!content) return;
        for (Ref<Node> place : content->Children()) AddPlace(tables, *place);
    }

    Depths::Renderers all, defaults;
};

}  // namespace

// --- depths ----------------------------------------------------------------------------------------------------------

bool Depths::GetAreaBaseZ(int areaId, int& z) {
    auto entry = std::ranges::find(AreaBaseZDict, areaId, &std::pair<int, int>::first);
    bool isKnown = entry != std::end(AreaBaseZDict);
    // z is set on failure too, so a caller that ignores the answer goes on with 0.
    z = isKnown ? entry->second : 0;
    if (!isKnown && areaId != SurfaceAreaId)
        DebugUtil::LogError("GetAreaBaseZ error: not found area[{0}] base z, default return 0", areaId);
    return isKnown;
}

bool Depths::CheckAreaZ(int areaId, float z, Text& err) {
    // An area without a base passes with any z and leaves `err` empty. Both ends count: area 101
    // takes -500 to -400.
    int base = 0;
    bool fits = !GetAreaBaseZ(areaId, base) || (z - base >= 0 && z - base <= AreaBandZ);
    err = fits ? Text() : Format("z = {0}, not in [{1}, {2}]", z, base, base + AreaBandZ);
    return fits;
}

float Depths::Y2Z(float y) { return float(Round(double(y), 3)); }

// With an anchor at y 2 and z -500, a thing at y 5.5 gets 3.5 - 500 = -496.5. Only the height is
// rounded, to thousandths.
float Depths::ConvertBuildingZ(int /*areaId*/, Vec3 baseAnchorPosition, float y) {
    return Y2Z(y - baseAnchorPosition.y) + baseAnchorPosition.z;
}

Vec3 Depths::ConvertBuildingPosition(int areaId, Vec3 baseAnchorPosition, Vec3 position, float extraZ) {
    return {position.XY(), ConvertBuildingZ(areaId, baseAnchorPosition, position.y) + extraZ};
}

Vec3 Depths::ConvertBaseAnchorPosition(int areaId, Vec3 position) {
    return {position.XY(), float(BaseZOrZero(areaId))};
}

Vec3 Depths::ConvertMaxAnchorPosition(Vec3 baseAnchorPosition, Vec3 position) {
    return ConvertBuildingPosition(0, baseAnchorPosition, position, 0);
}

Vec3 Depths::ConvertSurfacePosition(int areaId, Vec3 /*baseAnchorPosition*/, Vec3 position, int index) {
    return {position.XY(), AreaSurfaceZ - SurfaceStepZ * index + BaseZOrZero(areaId)};
}

Vec3 Depths::ConvertCommonSurfacePosition(Vec3 position, int index, float parentZ) {
    return {position.XY(), CommonSurfaceZ - SurfaceStepZ * index + parentZ};
}

Vec3 Depths::ConvertGroundPosition(int /*areaId*/, Vec3 maxAnchorPosition, Vec3 position) {
    return {position.XY(), maxAnchorPosition.z};
}

// Rounds down below 0 as well: -0.0000015 becomes -2, not -1.
int Depths::FloatZToIntZ(float z) { return ToInt(std::floor(z * IntZPerUnit)); }
float Depths::IntZToFloatZ(int z) { return z / IntZPerUnit; }

int Depths::CompareFloatZ(float z1, float z2) {
    constexpr float least = 1 / IntZPerUnit;
    return (z1 - z2 > least) - (z1 - z2 < -least);
}

// --- pictures by depth -----------------------------------------------------------------------------------------------

Depths::Renderers Depths::GetSortSpriteRendererList(const Node& root) {
    auto found = root.AllBelow<SpriteRenderer>(true);
    return GetSortSpriteRendererList(Renderers(found.begin(), found.end()));
}

Depths::Renderers Depths::GetSortSpriteRendererList(Renderers renderers) {
    renderers.RemoveIf([](Ref<SpriteRenderer> renderer) { return !*renderer->sprite; });
    return SortedByZ(std::move(renderers));
}

void Depths::GenerateSortSpriteRenderer(const DecorationConfigManager& configManager, const Node& mapRoot,
                                        Renderers& sortSpriteRendererList, Renderers& sortDefaultSpriteRendererList) {
    CollectedRenderers collected;
    collected.AddSpriteRenderer(*mapRoot.Find("Surface"), false);
    for (Ref<Node> area : mapRoot.Find("Areas")->Children()) collected.AddArea(configManager, *area);
    sortSpriteRendererList = GetSortSpriteRendererList(collected.all);
    sortDefaultSpriteRendererList = GetSortSpriteRendererList(collected.defaults);
}

List<int> Depths::CalculateAtlasNames(int areaId, const Text& spName, int /*startIndex*/,
                                      const List<DecorationAtlasConfig>& configList, float z) {
    auto isOfArea = [&](int index) { return index < configList.size() && configList[index].AreaId == areaId; };
    // The area's first entry whose MaxZ reaches z wins. MinZ isn't asked for this, so a z below
    // the first band still gets that band. With MaxZ 10 and 20, a z of 12 passes over the first,
    // which works only if an area's entries stand in rising order.
    for (int i = 0; i < configList.size(); ++i) {
        if (!isOfArea(i) || z > configList[i].MaxZ + 0.00001) continue;
        bool touchesNext = isOfArea(i + 1) && configList[i + 1].MinZ == configList[i].MaxZ;
        return touchesNext ? List<int>{i, i + 1} : List<int>{i};
    }
    List<int> byName;
    // Reached when z lies beyond every MaxZ of the area, or when the area has no entry; the latter
    // gives an empty list.
    for (int i = 0; i < configList.size(); ++i)
        if (isOfArea(i) && configList[i].Sprites.Contains(spName)) byName.push_back(i);
    return byName;
}

}  // namespace deco
