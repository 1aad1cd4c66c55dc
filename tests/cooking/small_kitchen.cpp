/*
 * Builds a made-up kitchen for tests: table rows as JSON and node trees as XML, stored in the test
 * game's assets under the paths of Map1. The pieces refer to each other by plain ids and names, so
 * a change to a food id, an area id or a node name has to be followed through the other tables and
 * the tree. PutKitchen stores everything, after which PutTable and PutMachineNodes overwrite
 * single assets by writing to the same path again. Node trees are written with bracketed
 * shorthands, which are expanded just before storing.
 */
#include "tests/cooking/small_kitchen.h"

#include "engine/base/strings.h"
#include "game/config/config_const.h"

namespace cooking::breakfast {
namespace {

// The ids equal the values of the enum Food in the header, from 1 for Toast to 12 for Napkin, so a
// new food has to be added in both places. The names in FoodHungPoint and OrderHungPoint are nodes
// of the "[dish]" shorthand, and a comma lists several, as "Ham,Mustard" for food 3. Food 2 has
// food 3 as its mutex, yet food 6 has both among its ingredients.
constexpr TextView Foods = R"([
 {"Id": 1, "Type": "c", "Ingredients": [1], "Price": [1, 2, 3], "FoodHungPoint": "Toast",
  "OrderTemplate": "Toast", "OrderHungPoint": "Toast"},
 {"Id": 2, "Type": "c", "Price": [1, 2, 3], "FoodHungPoint": "Jam", "OrderTemplate": "Toast", "OrderHungPoint": "Jam",
  "MutexHungPoint": "Crumbs", "MutexFoodId": [3]},
 {"Id": 3, "Type": "c", "Price": [1, 2, 3], "FoodHungPoint": "Ham,Mustard", "OrderTemplate": "Toast",
  "OrderHungPoint": "Ham,Mustard", "HideHungPoint": "Crumbs"},
 {"Id": 4, "Type": "cf", "Servable": 1, "FormulaId": 4, "Ingredients": [1, 2], "OrderTemplate": "Toast"},
 {"Id": 5, "Type": "cf", "Servable": 1, "FormulaId": 5, "Ingredients": [1, 3], "OrderTemplate": "Toast"},
 {"Id": 6, "Type": "f", "Servable": 1, "FormulaId": 6, "Ingredients": [1, 2, 3], "OrderTemplate": "Toast"},
 {"Id": 7, "Type": "b", "Price": [0, 0, 0]},
 {"Id": 8, "Type": "bc", "Price": [1, 2, 3], "FoodHungPoint": "Egg", "OrderHungPoint": "Egg"},
 {"Id": 9, "Type": "f", "Servable": 1, "FormulaId": 9, "Ingredients": [1, 8], "OrderTemplate": "Toast"},
 {"Id": 10, "Type": "f", "Servable": 1, "Ingredients": [10], "Price": [1, 2, 3], "FoodHungPoint": "Waffle",
  "OrderTemplate": "Toast", "OrderHungPoint": "Waffle", "Audio": "sfx_cook_done"},
 {"Id": 11, "Type": "f", "Servable": 1, "Price": [1, 2, 3], "OrderTemplate": "Tea"},
 {"Id": 12, "Type": "", "Price": [0, 0, 0]}])";

// Where Priority and PriceWeights are given, they run parallel to Ingredients, with one number for
// each. Formula 8 makes food 8 out of food 7, the step from RawEgg to Egg. Formulas 20 and 21 lead
// to foods 10 and 11 a second time, from foods 2 and 3, so an output alone doesn't identify its
// formula.
constexpr TextView Formulas = R"([
 {"Id": 4, "OutPut": 4, "Ingredients": [1, 2], "Priority": [2, 1], "PriceWeights": [1, 1]},
 {"Id": 5, "OutPut": 5, "Ingredients": [1, 3], "Priority": [2, 1], "PriceWeights": [1, 1]},
 {"Id": 6, "OutPut": 6, "Ingredients": [1, 2, 3], "Priority": [2, 1, 1], "PriceWeights": [1, 1, 1]},
 {"Id": 8, "OutPut": 8, "Ingredients": [7], "Priority": [1], "PriceWeights": [1]},
 {"Id": 9, "OutPut": 9, "Ingredients": [1, 8], "Priority": [2, 1], "PriceWeights": [1, 1]},
 {"Id": 10, "OutPut": 10},
 {"Id": 11, "OutPut": 11},
 {"Id": 12, "OutPut": 12},
 {"Id": 20, "OutPut": 10, "Ingredients": [2, 3]},
 {"Id": 21, "OutPut": 11, "Ingredients": [2, 3]}])";

// PhaseFormulaId1 is an id from Formulas. Area 11 runs formula 8, whose output, food 8, is what
// area 55 holds, while area 12 names its target itself with OutputAreaId 43. The node of area 14
// is in no template here, and the enum Area has no value for it.
constexpr TextView Machines = R"([
 {"AreaId": 11, "HungNode": "Pot", "SupplyMaterial": 7, "AutoStart": 1, "PhaseTime1": [1], "PhaseFormulaId1": 8,
  "AutoGatherCount": 1},
 {"AreaId": 12, "HungNode": "Iron", "SupplyMaterial": 10, "PhaseTime1": [1], "PhaseFormulaId1": 10, "OutputAreaId": 43},
 {"AreaId": 13, "HungNode": "Kettle", "SupplyMaterial": 11, "PhaseTime1": [1], "PhaseFormulaId1": 11,
  "AutoGatherCount": 1},
 {"AreaId": 14, "HungNode": "NotOnTheMap", "SupplyMaterial": 11, "PhaseTime1": [1], "PhaseFormulaId1": 11}])";

// Only the left plate has a node "Knife" in the tree, and StaticSpritesBindArea refers to the
// plate's own area. The tap areas of the two plates are 200 wide and sit 100 apart, so they share
// a strip of 100.
constexpr TextView Plates = R"([
 {"AreaId": 41, "HungNode": "LeftPlate", "SupplyMaterials": [1], "StaticSpritesBindArea": 41,
  "DependOnFoodNode": "Knife", "DependOnFoodList": [1, 2]},
 {"AreaId": 42, "HungNode": "RightPlate", "SupplyMaterials": [1]},
 {"AreaId": 43, "HungNode": "Tray", "SupplyMaterials": [10], "IsTrayDishFromCooker": true}])";

// The tubs have a Limit of -1, and the two spots that machines fill, EggCup and Cup, have 1.
// HungNode can be a path: the cup is a child of "Shelf", so its bare name wouldn't describe where
// it hangs.
constexpr TextView FoodAreas = R"([
 {"AreaId": 51, "HungNode": "ToastTub", "SupplyMaterial": 1, "Limit": -1, "StaticSpritesBindFood": 2},
 {"AreaId": 52, "HungNode": "JamTub", "SupplyMaterial": 2, "Limit": -1},
 {"AreaId": 53, "HungNode": "HamTub", "SupplyMaterial": 3, "Limit": -1},
 {"AreaId": 54, "HungNode": "EggTub", "SupplyMaterial": 7, "Limit": -1},
 {"AreaId": 55, "HungNode": "EggCup", "SupplyMaterial": 8, "Limit": 1},
 {"AreaId": 56, "HungNode": "Shelf/Cup", "SupplyMaterial": 11, "Limit": 1},
 {"AreaId": 57, "HungNode": "NapkinTub", "SupplyMaterial": 12, "Limit": -1}])";

// These names match the HungNode of areas 11 to 13. The tap areas of the same names under
// "ResponseArea" have the same positions, so moving a machine means changing both.
constexpr TextView PlainMachines = R"(
 <kitchen.cooking_place name="Pot" at="200 -150"/>
 <kitchen.cooking_place name="Iron" at="350 -150"/>
 <kitchen.cooking_place name="Kettle" at="500 -150"/>)";

// What stands in brackets is written out below.
constexpr TextView Kitchen = R"(<template><kitchen.restaurant name="map1">
 [machines]
 <node name="LeftPlate" at="-400 -150">[plate]<node name="Scale"><node name="Knife"/></node></node>
 <node name="RightPlate" at="-300 -150">[plate]</node>
 <node name="Tray" at="0 -150">[plate]</node>
 <node name="ToastTub">[area]</node> <node name="JamTub">[area]</node> <node name="HamTub">[area]</node>
 <node name="EggTub">[area]</node> <node name="EggCup">[area]</node> <node name="NapkinTub">[area]</node>
 <node name="Shelf"><node name="Cup">[area]</node></node>
 <node name="Vase">[levels]</node>
 <in path="ResponseArea">
  <node name="Pot" at="200 -150" size="100 100"/>
  <node name="Iron" at="350 -150" size="100 100"/>
  <node name="Kettle" at="500 -150" size="100 100"/>
  <node name="LeftPlate" at="-400 -150" size="200 100"/>
  <node name="RightPlate" at="-300 -150" size="200 100"/>
  <node name="Tray" at="0 -150" size="100 100"/>
  <node name="TrayLevel1" at="0 -50" size="100 100"/>
  <node name="Row" at="0 -300"><node name="Tubs" at="-300 0">
   <node name="ToastTub" at="0 0" size="100 100"/> <node name="JamTub" at="100 0" size="100 100"/>
   <node name="HamTub" at="200 0" size="100 100"/> <node name="EggTub" at="300 0" size="100 100"/>
   <node name="EggCup" at="400 0" size="100 100"/> <node name="Cup" at="500 0" size="100 100"/>
   <node name="NapkinTub" at="600 0" size="100 100"/>
  </node></node>
 </in>
</kitchen.restaurant></template>)";

// Each entry is replaced once, in this order, so an entry must stand before those that its own
// text uses: "[plate]" brings in "[dish]", which brings in "[levels]". With "[levels]" first,
// those inside the dishes would stay in the XML as plain text.
constexpr std::pair<TextView, TextView> Shorthands[] = {
    {"[plate]", R"(<node name="Level0" tag="DoScale">[dish]<node name="AnchorNode"/></node>)"},
    {"[area]", R"(<node name="Level0" tag="DoScale"><node name="food">[levels]</node></node>)"},
    {"[dish]", R"(<node name="Scale"><node name="StaticSprites">[levels]</node><node name="Toast">[levels]</node>
                  <node name="Crumbs">[levels]</node><node name="Jam">[levels]</node><node name="Ham"/>
                  <node name="Mustard"/><node name="Egg"/><node name="Waffle"/></node>)"},
    {"[levels]", R"(<node name="Level0"/><node name="Level1"/><node name="Level2"/>)"},
};

void PutTemplate(TestGame& game, TextView name, Text xml) {
    for (auto [shorthand, nodes] : Shorthands) xml = Replace(xml, shorthand, nodes);
    game.assets.Put(Format("Prefabs/UI/Cooking/Map1/{0}.xml", name), xml);
}

}  // namespace

// The table goes in by its bare name; folder and extension are added here. The rows are a whole
// JSON array, which takes the place of the former one rather than being merged into it.
void PutTable(TestGame& game, TextView table, TextView rows) {
    game.assets.Put(Format("Configs/Cooking/Map1Config/{0}.json", table), rows);
}

void PutMachineNodes(TestGame& game, TextView nodes) {
    // The machines are filled in before the shorthands are expanded, which is why the given nodes
    // may use shorthands too.
    PutTemplate(game, "map1", Replace(Kitchen, "[machines]", nodes));
}

void PutKitchen(TestGame& game) {
    PutTable(game, ConfigConst::C_FoodTableName, Foods);
    PutTable(game, ConfigConst::C_FormulaTableName, Formulas);
    PutTable(game, ConfigConst::C_CookRegionTableName, Machines);
    PutTable(game, ConfigConst::C_TrayRegionTableName, Plates);
    PutTable(game, ConfigConst::C_DishRegionTableName, FoodAreas);
    // These three tables exist but have no rows, so a test that needs some puts its own
    // afterwards.
    PutTable(game, ConfigConst::C_UnlockRegionTableName, "[]");
    PutTable(game, ConfigConst::C_DecorationTableName, "[]");
    PutTable(game, ConfigConst::C_UpgradeTableName, "[]");

    PutMachineNodes(game, PlainMachines);
    // One template serves every food with "Toast" as its OrderTemplate, from plain toast to the
    // waffle, since the dish has a node for each of their hung points.
    PutTemplate(game, "Toast", R"(<template><node name="Toast"><node name="Checked"/>[dish]</node></template>)");
    // Food 11 has no hung points, and its template has levels twice, on the dish itself and on its
    // "food" node.
    PutTemplate(game, "Tea", R"(<template><node name="Tea"><node name="Checked"/>
                                <node name="Scale">[levels]<node name="food">[levels]</node></node></node></template>)");
}

}  // namespace cooking::breakfast
