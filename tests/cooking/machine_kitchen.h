// The breakfast kitchen with machines by the test's own rows, and with every node that a machine or a prop can have:
//
//     MachineKitchen game({Machine(Pot, BoilsEggs, R"("MachineType": 1)")});
//
// Only the pot has a boosted look and a mask; all have the levels 0 and 1. The props are "Bottle" and "Spoon".
#pragma once

#include "tests/cooking/kitchen_game.h"
#include "tests/cooking/small_kitchen.h"

namespace cooking::breakfast {

// Fields of rows. Every phase that cooks takes two seconds, every wait four.
constexpr TextView BoilsEggs = R"("SupplyMaterial": 7, "AutoStart": 1, "PhaseFormulaId1": 8, "AutoGatherCount": 1)";
constexpr TextView BakesWaffles = R"("SupplyMaterial": 10, "PhaseFormulaId1": 10, "OutputAreaId": 43)";
constexpr TextView MakesTea = R"("SupplyMaterial": 11, "PhaseFormulaId1": 11, "AutoGatherCount": 1)";
constexpr TextView Burns = R"("PhaseFormulaId2": 8, "PhaseTime2": [4, 4, 4])";
constexpr TextView HasTwoSides =
    R"("MachineType": 1, "PhaseFormulaId2": 8, "PhaseTime2": [2, 2, 2], "PhaseFormulaId3": 8, "PhaseTime3": [4, 4, 4])";
constexpr TextView StartsByItself = R"("AutoStart": 1)";
constexpr TextView Sizzles = R"("AudioWork": "sfx_cook_start,sfx_trash", "AudioBurnt": "sfx_cook_burnt")";

Text MachineRow(Area area, std::initializer_list<TextView> fields);
template <class... Fields>
Text Machine(Area area, const Fields&... fields) {
    return MachineRow(area, {fields...});
}

class MachineKitchen : public KitchenGame {
public:
    explicit MachineKitchen(const List<Text>& machines, KitchenPlan plan = {});

    // In long frames, for speed.
    void Wait(float seconds) { Run(seconds, 0.05f); }
    // A node below the desk, which must be there.
    Ref<Node> At(TextView path) const;
};

}  // namespace cooking::breakfast
