// Holds the restaurants' tables against their maps and order templates, and names what is missing or out of reach.
#include "engine/assets/template.h"
#include "tests/config/cooking/cooking_tables.h"

namespace cooking::kitchen_templates_test {

using namespace config;

constexpr float SmallestTapArea = 70;

// Checks one map and gathers its faults as text instead of stopping at the first, so a single run
// names them all. The lookups hand a null node on quietly, so a missing parent is reported once
// and not again for each child expected below it.
class KitchenCheck {
public:
    KitchenCheck(const MapConfigSet& tables, Ref<Node> canvas)
        : tables(tables), canvas(canvas), map(Create(Format("map{0}", tables.MapID))) {}

    Text Faults() {
        // Without the map there is nothing to look into, and the list already holds the fault that
        // Create recorded.
        if (!map) return Join(faults, "\n");
        for (const CookRegionConfig& row : tables.CookRegionConfigs()) CheckCookingPlace(row);
        for (const FoodRegionConfig& row : tables.FoodRegionConfigs()) CheckFoodArea(row);
        for (const PlateRegionConfig& row : tables.PlateRegionConfigs()) CheckPlate(row);
        for (const DecorationConfig& row : tables.DecorationConfigs()) CheckDecoration(row);
        for (const FoodConfig& food : tables.FoodConfigs()) CheckOrderTemplate(food);
        CheckTapAreasApart();
        return Join(faults, "\n");
    }

private:
    void CheckCookingPlace(const CookRegionConfig& row) {
        Ref<Node> level = Need(Station(row.HungNode), "Normal/Level0");
        Need(level, "Idle");
        if (row.ProgressBarStyle == 1)
            for (const char* bar : {"GreenBar", "YellowBar", "RedBar"})
                Need(level, Format("CookProgress/{0}/bar", bar));
        // Phases 0 and 1 are needed for every cooking place. The other states are asked for only
        // when the row has a formula that leads to them, so a row with just PhaseFormulaId2 needs
        // three states and one with both needs four.
        List<Text> states{"Work/Phase0", "Work/Phase1"};
        if (row.PhaseFormulaId2 > 0) states.push_back("Overcooked");
        if (row.PhaseFormulaId3 > 0) {
            states.push_back("Work/Phase2");
            Need(level, "TurnOver");
        }
        for (const Text& state : states) {
            Ref<Node> food = Need(level, state + "/food");
            if (!row.IsCombinedFoodCook) continue;
            // What tells its recipes apart is the ingredient that goes in last.
            for (int mixture : row.SupplyMaterialList)
                Need(food, Food(Food(mixture).Ingredients.back()).FoodHungPoint + "/Level0");
        }
    }

    void CheckFoodArea(const FoodRegionConfig& row) {
        Ref<Node> level = Need(Station(row.HungNode), "Level0");
        if (row.Limit > 0) Need(level, "AnchorNode");
    }

    // A dish must be able to show whatever can be built on it. That is taken to be each food with
    // the same order template as one of the materials supplied first, so the hang points of all
    // those foods are looked up.
    void CheckPlate(const PlateRegionConfig& row) {
        Ref<Node> dish = Need(Station(row.HungNode), "Level0/Scale");
        for (int first : row.SupplyMaterials)
            for (const FoodConfig& food : tables.FoodConfigs())
                if (food.OrderTemplate == Food(first).OrderTemplate) NeedEach(dish, food.FoodHungPoint);
    }

    void CheckDecoration(const DecorationConfig& row) {
        Ref<Node> decoration = Need(map, row.HungNode);
        if (row.UpgradeBindType != 0) NeedEach(decoration, "Level0,Level1,Level2");
    }

    void CheckOrderTemplate(const FoodConfig& food) {
        if (food.OrderTemplate.IsEmpty()) return;
        Ref<Node> order = Create(food.OrderTemplate);
        // A created root is expected to carry its template's root name plus "(Clone)", so any
        // other name means that the root inside the template is not called what the table calls
        // it.
        if (order && order->Name() != food.OrderTemplate + "(Clone)")
            Fault(Format("the root of {0} has another name", food.OrderTemplate));
        Need(order, "Checked");
        NeedEach(Need(order, "Scale"), food.OrderHungPoint);
    }

    // Returns the station even when its tap area is missing, so the caller can still check what
    // hangs below it. The geometry is checked only when both nodes exist.
    Ref<Node> Station(const Text& name) {
        Ref<Node> station = Need(map, name), area = Need(map, Text("ResponseArea/") + name);
        if (!station || !area) return station;
        Rect box = BoxOf(*area), screen = BoxOf(*canvas);
        if (!box.Contains(station->Position().XY())) Fault(Format("{0} lies outside its tap area", name));
        if (std::min(area->Width(), area->Height()) < SmallestTapArea) Fault(Format("{0} is hard to hit", name));
        // Compares the left, right and bottom edges with the canvas, with half a pixel of
        // tolerance for rounding.
        if (box.x < screen.x - 0.5f || box.Right() > screen.Right() + 0.5f || box.y < screen.y - 0.5f)
            Fault(Format("{0} is cut off", name));
        return station;
    }

    void CheckTapAreasApart() {
        List<Ref<Node>> before;
        for (Ref<Node> area : map->Find("ResponseArea")->Children()) {
            // Each area is compared with those before it, so a pair is reported once.
            for (Ref<Node> other : before) {
                Rect a = BoxOf(*area), b = BoxOf(*other);
                // The shared width is the smaller right edge minus the larger left edge: spans 0
                // to 100 and 90 to 200 share 10, touching ones share 0 and separate ones come out
                // negative. Areas overlap only if both width and height pass the tolerance.
                float across = std::min(a.Right(), b.Right()) - std::max(a.x, b.x);
                float upright = std::min(a.Top(), b.Top()) - std::max(a.y, b.y);
                if (across > 0.5f && upright > 0.5f) Fault(Format("{0} overlaps {1}", area->Name(), other->Name()));
            }
            before.push_back(area);
        }
    }

    // In pixels.
    static Rect BoxOf(const Node& node) {
        // Two opposite corners describe the box as long as the node is not rotated.
        Rect own = node.LocalRect();
        Vec3 low = node.ToWorld().Point({own.x, own.y, 0}), high = node.ToWorld().Point({own.Right(), own.Top(), 0});
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

    Ref<Node> Create(const Text& name) {
        Ref<Node> made = CreateFromTemplate(Format("Prefabs/UI/Cooking/Map{0}/{1}", tables.MapID, name), canvas);
        if (!made) Fault(Format("no template {0}", name));
        return made;
    }
    // Records a fault only if the parent exists but the child does not; a null parent gives null
    // without a word.
    Ref<Node> Need(Ref<Node> parent, const Text& path) {
        Ref<Node> child = parent ? parent->Find(path) : nullptr;
        if (parent && !child) Fault(Format("{0} has no {1}", parent->Path(), path));
        return child;
    }
    // Takes a comma-separated list. Empty pieces are dropped, so an empty list asks for nothing.
    void NeedEach(Ref<Node> parent, const Text& names) {
        for (const Text& name : Split(names, ",", EmptyPieces::Drop)) Need(parent, name);
    }
    void Fault(const Text& what) { faults.push_back(Format("map {0}: {1}", tables.MapID, what)); }
    // The id must be in the food table, since the result is dereferenced unchecked.
    const FoodConfig& Food(int id) const { return *tables.GetFoodConfigByFoodId(id); }

    const MapConfigSet& tables;
    List<Text> faults;
    // The map must stay the last member: its initializer calls Create, which uses tables and
    // canvas and may add to faults, and members are initialized in the order of declaration.
    Ref<Node> canvas, map;
};

TEST(KitchenTemplates, HaveAllThatTheTablesNameWithinReachOnEveryScreen) {
    // The screens differ in shape, at about 1.78, 1.33 and 2.22 to 1, because an area that fits
    // one may be cut off or overlap on another.
    for (Vec2 screen : {Vec2{1334, 750}, Vec2{1024, 768}, Vec2{2400, 1080}}) {
        TestGame game(screen);
        Ref<Node> canvas = game.AddCanvas();
        WorldConfigManager::Instance().InitConfigs();
        // An empty list of worlds would let the loops below pass without checking anything.
        ASSERT_FALSE(WorldConfigManager::Instance().WorldConfigs.empty());
        for (const WorldConfig& world : WorldConfigManager::Instance().WorldConfigs)
            for (const WorldMapConfig& restaurant : world.MapConfigs)
                EXPECT_EQ(KitchenCheck(MapConfigSet(restaurant.MapId), canvas).Faults().View(), "") << screen.x;
    }
}

using KitchenTemplatesCheck = CookingTablesTest;

TEST_F(KitchenTemplatesCheck, NamesWhatIsMissing) {
    Ship("Map1Config/trayareaconfigs", R"([{"AreaId": 41, "HungNode": "Plate5"}])");
    Ship("Map1Config/food", R"([{"Id": 1, "OrderTemplate": "Burger", "OrderHungPoint": "Bun,Pickle"},
                                {"Id": 2, "OrderTemplate": "Fries"}])");
    Text faults = KitchenCheck(MapConfigSet(1), game.AddCanvas()).Faults();
    for (const char* fault : {"has no Plate5", "has no ResponseArea/Plate5", "has no Pickle", "no template Fries"})
        EXPECT_TRUE(Contains(faults, fault)) << faults.View();
}

}  // namespace cooking::kitchen_templates_test
