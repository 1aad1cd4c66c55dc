/*
 * Builds a breakfast kitchen around machines that a test describes as table rows. MachineRow
 * writes one row as JSON, WithMachines joins the rows and packs them with the node tree into the
 * plan's assets step, and the constructor hands that plan to KitchenGame. At then finds nodes
 * below the finished desk.
 */
#include "tests/cooking/machine_kitchen.h"

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "game/config/config_const.h"

namespace cooking::breakfast {
namespace {

// The names in brackets stand for longer pieces. Those in MachineShorthands are written out by
// WithMachines, while [levels] is still in the text that PutMachineNodes gets.
constexpr TextView MachineNodes = R"(
 <node name="Pot" at="200 -150" tag="DoScale">[normal]<node name="Ultra">[stages]</node></node>
 <node name="Iron" at="350 -150">[normal]</node>
 <node name="Kettle" at="500 -150">[normal]</node>
 <node name="PotMask" tag="DoScale"><node name="Normal"><node name="Level0">
  <node name="foodmask">[levels]</node>
 </node></node></node>
 <node name="IronAnimNode"/>
 <node name="Bottle" at="0 100">
  <node name="Normal">[levels]</node><node name="Ultra">[levels]</node>
  <Animator>
   <state name="Map1_drink_idle"/><state name="Map1_drink_move"/><state name="Map1_drink_work"/>
   <state name="Map1_drink_move2"/>
  </Animator>
 </node>
 <node name="Spoon" at="0 100"><node name="Normal"><node name="Level0"><Animator>
  <state name="map1_drink_idle"/><state name="map1_drink_move"/><state name="map1_drink_work"/>
  <state name="map1_drink_ready"><turn keys="0: 0; 0.4: 10"/></state>
  <state name="map1_drink_move2"><turn keys="0: 0; 0.2: 10"/></state>
  <state name="map1_drink_move3"><turn keys="0: 0; 0.2: 10"/></state>
 </Animator></node></node></node>)";

// The order is a rule: each piece may only use shorthands that stand further down, because
// WithMachines goes through the list once. So [normal] brings in [stages], that brings in [parts]
// twice, and [parts] brings in [figure]. The pot has [normal] and a second [stages] under Ultra,
// which makes four sets of parts against two for the iron. Were [parts] moved above [stages], its
// brackets would stay in the text.
constexpr std::pair<TextView, TextView> MachineShorthands[] = {
    {"[normal]", R"(<node name="Normal">[stages]</node>)"},
    {"[stages]", R"(<node name="Level0">[parts]</node><node name="Level1">[parts]</node>)"},
    {"[parts]", R"(
     <node name="Idle"><node name="Pre"><node name="Pre1">[levels]</node><node name="Pre2">[levels]</node></node></node>
     <node name="Work">
      <node name="Phase0"><Animator/><node name="food">[levels]</node><node name="food1">[levels]</node>
       <node name="water"><Animator>
        <state name="Map1_drink_water_idle"/><state name="Map1_drink_water_move"/>
        <state name="Map1_drink_water_work"/><state name="Map1_drink_water_move2"/>
       </Animator></node>
      </node>
      <node name="Phase1"><node name="food">
       <node name="Toast">[levels]</node><node name="Jam">[levels]</node><node name="Nothing"/>
      </node></node>
      <node name="Phase2"><node name="food"><node name="Level0" tag="ResetAnim">[figure]
       <node name="Steam" tag="RebuildSkeletonObj">[figure]</node>
      </node></node></node>
     </node>
     <node name="TurnOver"/>
     <kitchen.cook_progress/>
     <node name="Overcooked"><node name="food"/></node>
     <node name="AnimNode"/><node name="AnchorNode"/>)"},
    {"[figure]", R"(<Figure skeleton="Skeletons/person" startingAnimation="stand"/>)"},
};

// Assets that the caller had set in the plan are replaced. The rows are joined right away and kept
// in the lambda, so the list of machines needn't outlive this call.
KitchenPlan WithMachines(KitchenPlan plan, const List<Text>& machines) {
    plan.assets = [rows = "[" + Join(machines, ",") + "]"](TestGame& game) {
        Text nodes = MachineNodes;
        for (auto [shorthand, written] : MachineShorthands) nodes = Replace(nodes, shorthand, written);
        // The common kitchen goes first, and the machines' nodes and rows are put on top of it.
        PutKitchen(game);
        PutMachineNodes(game, nodes);
        PutTable(game, ConfigConst::C_CookRegionTableName, rows);
    };
    return plan;
}

}  // namespace

// An area other than Pot and Iron gets the node name Kettle. Each extra field brings its own
// comma, so it must come without one at its ends: Machine(Pot, StartsByItself) ends in
// "ProgressBarStyle": 1, "AutoStart": 1}.
Text MachineRow(Area area, std::initializer_list<TextView> fields) {
    TextView name = area == Pot ? "Pot" : area == Iron ? "Iron" : "Kettle";
    Text row = Format(R"("AreaId": {0}, "HungNode": "{1}", "PhaseTime1": [2, 2, 2], "ProgressBarStyle": 1)",
                      static_cast<int>(area), name);
    for (TextView more : fields) row = row + ", " + more;
    return "{" + row + "}";
}

MachineKitchen::MachineKitchen(const List<Text>& machines, KitchenPlan plan)
    : KitchenGame(WithMachines(std::move(plan), machines)) {}

// A missing node throws with its path, so the result is never null and callers may use it
// unchecked.
Ref<Node> MachineKitchen::At(TextView path) const {
    Ref<Node> found = desk->node->Find(path);
    if (!found) throw Error(Format("The kitchen has no {0}", path));
    return found;
}

}  // namespace cooking::breakfast
