/*
 * Plays a kitchen through without time or guests. The constructor fills three sets: what can go
 * into a machine, what can go onto a plate, and what can be handed to a guest. Tubs give the
 * start, then Cook and Assemble move foods between the sets, and at the end only the dishes that
 * may be sold stay in the served set. The map is held by reference and must outlive the menu.
 */
#include "tests/config/cooking/level_menu.h"

#include <algorithm>

#include "engine/base/strings.h"
#include "game/config/cooking/find_row.h"

namespace config {

// Machines of type 7 and above wait for all ingredients of their formula; those below take one
// supply at a time.
constexpr int MachineThatIsServedFrom = 2, FirstMachineOfSeveralInputs = 7;

// Type is a set of letters and a food can have several. Here b leads into a machine, c onto a
// plate where more can be added, and f marks what can be sold.
static bool IsOfType(const FoodConfig& food, TextView letter) { return Contains(food.Type, letter); }

LevelMenu::LevelMenu(const MapConfigSet& map, int levelId) : map(map), levelId(levelId) {
    TakeFromTubs();
    // The sets only grow during the loop, so an unchanged sum means that nothing new came in.
    auto known = [this] { return forMachines.size() + forPlates.size() + served.size(); };
    size_t before;
    // One pass isn't enough: a mix made on a plate is cooked in the next pass at the earliest, and
    // the result may then go onto a plate again.
    do {
        before = known();
        for (const CookRegionConfig& machine : map.CookRegionConfigs())
            for (int supply = 0; supply < machine.SupplyMaterialList.size(); ++supply) Cook(machine, supply);
        for (const PlateRegionConfig& plate : map.PlateRegionConfigs()) Assemble(plate);
    } while (known() > before);

    // This waits until the loop is over, because removing foods earlier would upset the count that
    // ends it. IsUnlocked must be asked first, as it also turns away ids without a row, for which
    // food is null.
    std::erase_if(served, [&](int id) {
        const FoodConfig* food = map.GetFoodConfigByFoodId(id);
        return !IsUnlocked(id) || food->Servable != 1 || !IsOfType(*food, "f");
    });
}

// A food without a row counts as locked. The level named in UnlockLevel itself already has the
// food.
bool LevelMenu::IsUnlocked(int foodId) const {
    const FoodConfig* food = map.GetFoodConfigByFoodId(foodId);
    return food && food->UnlockLevel <= levelId;
}

bool LevelMenu::IsOpen(int areaId) const {
    const UnlockRegionConfig* rule = map.GetUnlockRegionConfigByAreaId(areaId);
    if (!rule) return true;
    // The first level of a group opens with the first level of the group before, so the others may
    // still be unwon: at 1021 only 1011 is certain, but at 1013 it is 1012.
    int surelyPassed = levelId % 10 == 1 ? levelId - 10 : levelId - 1;
    // A rule with a Level above 0 asks for an upgrade, which this menu never assumes.
    if (rule->Level > 0 || rule->LevelId > surelyPassed) return false;
    return rule->LevelRange.empty() || (rule->LevelRange[0] <= levelId && levelId <= rule->LevelRange[1]);
}

bool LevelMenu::HasSpotFor(int foodId) const {
    return std::ranges::any_of(map.FoodRegionConfigs(), [&](const FoodRegionConfig& spot) {
        // A Limit of -1 marks a tub that never runs out; any other value is a place to put
        // finished food.
        return spot.SupplyMaterial == foodId && spot.Limit != -1 && IsOpen(spot.AreaId);
    });
}

void LevelMenu::TakeFromTubs() {
    for (const FoodRegionConfig& tub : map.FoodRegionConfigs()) {
        if (tub.Limit != -1 || !IsOpen(tub.AreaId) || !IsUnlocked(tub.SupplyMaterial)) continue;
        const FoodConfig& food = *map.GetFoodConfigByFoodId(tub.SupplyMaterial);
        // What some formula puts out can't be taken raw for a machine, even if a tub lists it.
        bool isMade = FindRow(map.FormulaConfigs(), &FormulaConfig::OutPut, food.Id);
        if (IsOfType(food, "f")) continue;  // such a place only ever holds what a machine sends
        if (IsOfType(food, "b") && !isMade) forMachines.insert(food.Id);
        if (!IsOfType(food, "b") && IsOfType(food, "c")) forPlates.insert(food.Id);
    }
}

// The supply is an index into the station's lists, which run side by side: the same place in each
// belongs to one input.
void LevelMenu::Cook(const CookRegionConfig& machine, int supply) {
    bool isTurnedOver = machine.PhaseFormulaId3_List[supply] > 0;
    const FormulaConfig* first = map.GetFormulaConfigById(machine.PhaseFormulaId1_List[supply]);
    // With a third phase the food is finished by the second formula; otherwise the first one
    // already gives the result.
    const FormulaConfig* last = isTurnedOver ? map.GetFormulaConfigById(machine.PhaseFormulaId2_List[supply]) : first;
    // One unlocked ingredient of the whole station is enough, not necessarily that of this supply.
    bool isUnlocked = std::ranges::any_of(machine.IngredientsList, [this](int id) { return IsUnlocked(id); });
    if (!first || !last || !isUnlocked || !IsOpen(machine.AreaId)) return;

    // A formula without ingredients runs by itself and needs nothing at hand.
    bool needsInput = !first->Ingredients.empty();
    auto isAtHand = [this](int id) { return forMachines.contains(id); };
    bool isFed = machine.MachineType >= FirstMachineOfSeveralInputs
                     ? std::ranges::all_of(first->Ingredients, isAtHand)
                     : machine.AutoStart == 1 && isAtHand(machine.SupplyMaterialList[supply]);
    if (needsInput && !isFed) return;
    bool servesItself = needsInput ? machine.IsDirectServeToCustomer &&
                                         (machine.IsCombinedFoodCook || machine.MachineType == MachineThatIsServedFrom)
                                   : machine.OutputAreaId == 0 && machine.AutoGatherCount == 0;
    const FoodConfig* output = map.GetFoodConfigByFoodId(last->OutPut);
    // A finished food that is gathered by itself goes to an open spot and is served from there.
    // Without such a spot it has to pass over a plate.
    bool goesToSpot = output && IsOfType(*output, "f") && machine.AutoGatherCount > 0 && HasSpotFor(output->Id);
    (servesItself || goesToSpot ? served : forPlates).insert(last->OutPut);
}

void LevelMenu::Assemble(const PlateRegionConfig& plate) {
    if (!IsOpen(plate.AreaId)) return;
    List<const FoodConfig*> dishes;
    // A dish begins with one part, and only if this plate accepts what that part makes.
    for (int part : forPlates) {
        const FoodConfig* start = WithOneMore({}, part);
        if (start && plate.SupplyMaterials.Contains(start->Id)) dishes.push_back(start);
    }
    // The list grows while it is walked, so it needs an index. The reference below stays valid
    // because it points into the tables, not into the list.
    for (int i = 0; i < dishes.size(); ++i) {
        const FoodConfig& dish = *dishes[i];
        // A plate for raw food serves nothing: its mixes go on to a machine, if they are of type
        // b.
        if (!plate.IsCombinedRawFood) served.insert(dish.Id);
        if (plate.IsCombinedRawFood && IsOfType(dish, "b")) forMachines.insert(dish.Id);
        if (!IsOfType(dish, "c")) continue;
        // A dish already in the list isn't added again, which is what ends the search.
        for (int part : forPlates)
            if (const FoodConfig* next = WithOneMore(dish, part); next && !dishes.Contains(next))
                dishes.push_back(next);
    }
}

// The first dish that fits. One that has more than was put on the plate doesn't count.
const FoodConfig* LevelMenu::WithOneMore(const FoodConfig& dish, int part) const {
    const List<int>& had = dish.Ingredients;
    const FoodConfig* added = map.GetFoodConfigByFoodId(part);
    if (!added || added->FoodHungPoint.IsEmpty() || had.Contains(part)) return nullptr;
    // Only the foods already on the plate are asked what they exclude, not the new part.
    for (int id : had)
        if (const FoodConfig* food = map.GetFoodConfigByFoodId(id); food && food->MutexFoodId.Contains(part))
            return nullptr;

    for (const FoodConfig* next : map.GetParentFoodConfigsByChildId(part)) {
        bool isExact = next->Ingredients.size() == had.size() + 1;
        if (had.empty() && isExact) return next;
        const FormulaConfig* formula = map.GetFormulaConfigById(next->FormulaId);
        if (had.empty() || !formula || !formula->Ingredients.Contains(part)) continue;
        bool fits = std::ranges::all_of(had, [&](int id) { return next->Ingredients.Contains(id); });
        // Parts of higher priority must be on the plate first. With ingredients 5, 6, 7 and
        // priorities 3, 2, 1, part 7 needs both others, while 6 needs only 5.
        for (int i = 0; i < formula->Priority.size(); ++i)
            if (formula->Priority[i] > formula->Priority[formula->Ingredients.IndexOf(part)])
                fits = fits && had.Contains(formula->Ingredients[i]);
        // The search ends here even when the dish is too large. With 5 on the plate and 6 added, a
        // fitting dish of 5, 6, 7 gives nothing, even if one of 5 and 6 comes later.
        if (fits) return isExact ? next : nullptr;
    }
    return nullptr;
}

}  // namespace config
