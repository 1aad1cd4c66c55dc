// How a cooking station shows itself. It holds the scene and no rules. Only "Normal" and one level are required:
//
//     Normal, Ultra                   the second while the super-cook boost is on
//       Level0 … Level2               by the station's upgrade
//         Idle/food, Idle/Pre/Pre1 …  the slots of ordered inputs, each with Level0 … Level2
//         Work/Phase0 … Phase3        each with food, foodmask, and food1 … for the row's FoodUnlock
//         TurnOver
//         CookProgress/GreenBar/bar   and YellowBar, RedBar; "bar" has a Ring or a filled Image
//         Overcooked/food             what is thrown away
//         AnimNode, AnchorNode        where a prop comes to, and where a product leaves
//
// Each food has Level0 … Level2, by the food's upgrade. A sibling "<station>Mask" has looks and levels like the
// station, and a foodmask in each level.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/config/cooking/kitchen_rows.h"
#include "game/cooking/stations/cook_phases.h"

namespace engine {
class Animator;
class Image;
class Ring;
}  // namespace engine

namespace cooking {

class LevelCollection;

// Shows a station's or a prop's look for the boost, and in it the variant of that level, which it answers. Raises an
// error when there is none.
Ref<Node> ChooseStationLook(Ref<Node> station, bool superCook, int level);

class CookDisplay {
public:
    CookDisplay() = default;
    // Chooses the look and finds its nodes. At a level below 0 the station is hidden, and has nothing to show.
    CookDisplay(Ref<Node> station, const CookRegionConfig& row, Ref<LevelCollection> collection, int level);

    Ref<Node> CurrentLevelObj, TsStripMask;

    // Dresses all food nodes as this supply material, at the player's upgrades.
    void ShowFood(const FoodConfig& supply) const;
    // The foods in the slots of ordered inputs; 0 for an empty one.
    void UpdateKeepInputOrderState(const List<int>& slots) const;
    void RefreshUI(const CookPhases& phases, CookBoosts boosts) const;
    // Stops and continues what moves within the phases.
    void SetPause(bool pause) const;

    // These are none where the template has no such node.
    Ref<Node> RawFood() const;
    Ref<Node> InputSlot(int slot) const;
    Ref<Node> BurntFood() const;
    Ref<Animator> GetCupAnimator(int supplyId) const;

private:
    class Bar {
    public:
        Bar() = default;
        explicit Bar(Ref<Node> node);
        void Show(bool shown, float share) const;

    private:
        Ref<Node> node;
        Ref<Ring> ring;
        Ref<Image> image;
    };

    void FindPhases(int level);
    void FindBars();
    void FilterByFoodLevel(Ref<Node> root, const FoodConfig& supply) const;
    void FilterCombinedFood(Ref<Node> root, const FoodConfig& supply) const;
    void FilterTriggerFoods(Ref<Node> phase) const;
    void ShowGauge(CookGauge gauge, CookBoosts boosts) const;
    void ResetSkeleton() const;

    const CookRegionConfig* row = nullptr;
    Ref<LevelCollection> collection;
    Ref<Node> idle, work, turnOver, progress, overCooked, maskLevel;
    List<Ref<Node>> phaseNodes;
    List<Ref<Node>> figures;  // those in the phases' foods that restart with the station
    Bar greenBar, yellowBar, redBar;
};

}  // namespace cooking
