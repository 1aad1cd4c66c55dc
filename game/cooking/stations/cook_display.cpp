/*
 * Turns a station's row, its level and the state of its clock into nodes that are shown or hidden.
 * The constructor chooses one look and caches its nodes, ShowFood then dresses the food nodes for
 * a supply material, and RefreshUI shows the idle, busy or burnt part from the phases it is
 * handed. The methods share only these cached nodes, and a part that the template lacks stays
 * null. Nothing here advances the time, so the picture is as fresh as the last RefreshUI.
 */
#include "game/cooking/stations/cook_display.h"

#include "engine/base/error.h"
#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "engine/ui/image.h"
#include "engine/ui/shapes.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/core/scene/hierarchy.h"
#include "game/ui/animation_utils.h"

namespace cooking {
namespace {

constexpr int ThreeBarStyle = 1;
// The share of the burning time from which the red bar replaces the yellow one: with 8 seconds
// until it burns, red begins at 6.
constexpr float RedFromShare = 0.75f;
constexpr TextView RebuildFigureTag = "RebuildSkeletonObj";
constexpr float RebuiltFigureSeconds = 0.5f;

// Lets a lookup start from a node that may itself be missing, so that optional parts need no check
// of their own.
Ref<Node> FindIfAny(Ref<Node> parent, TextView path) { return parent ? parent->Find(path) : nullptr; }

// Missing levels leave no gap, so a position in the list is not a level: with only Level0 and
// Level2, the second entry is Level2.
List<Ref<Node>> FoodLevelNodes(Ref<Node> food) {
    List<Ref<Node>> nodes;
    for (int level = 0; level <= GameCommonConst::C_MaxUpgradeLevel; ++level)
        if (Ref<Node> node = FindIfAny(food, Format("Level{0}", level))) nodes.push_back(node);
    return nodes;
}

bool RestartsWithStation(const Node& node) {
    return node.Tag() == GameCommonConst::C_ResetAnimTag || node.Tag() == RebuildFigureTag;
}

// Goes through the figures of all level variants, hidden ones too. Old tracks are cleared before
// the starting animation is played again.
void RestartSlotFigures(Ref<Node> slot) {
    for (Ref<Node> level : FoodLevelNodes(slot))
        for (Ref<Node> child : level->Children()) {
            Ref<Figure> figure = child->Get<Figure>();
            if (!figure) continue;
            figure->ClearTracks();
            figure->Play(figure->startingAnimation, figure->startingLoop);
        }
}

// The first food with a price wins when several share a hung point. Foods without a price are
// passed over, and null means that none fits.
const FoodConfig* PricedFoodAt(const MapConfigSet& map, TextView hungPoint) {
    for (const FoodConfig& food : map.FoodConfigs())
        if (food.FoodHungPoint == hungPoint && !food.Price.IsNone()) return &food;
    return nullptr;
}

}  // namespace

// Ultra needs a Normal beside it: if either is missing, the boost changes nothing and Normal is
// asked for the level. Exactly one of the two is made visible before the level is looked up.
Ref<Node> ChooseStationLook(Ref<Node> station, bool superCook, int level) {
    Ref<Node> normal = station->Find("Normal"), ultra = station->Find("Ultra");
    bool isUltra = superCook && normal && ultra;
    CommonUtils::SetVisible(normal, !isUltra);
    CommonUtils::SetVisible(ultra, isUltra);
    Ref<Node> shown = ChooseLevelVariant(isUltra ? ultra : normal, level);
    if (!shown) throw Error(Format("{0} has no {1}/Level0", station->Path(), isUltra ? "Ultra" : "Normal"));
    return shown;
}

CookDisplay::CookDisplay(Ref<Node> station, const CookRegionConfig& row, Ref<LevelCollection> collection, int level)
    : TsStripMask(FindIfAny(station->Parent(), station->Name() + "Mask")), row(&row), collection(collection) {
    station->SetActive(level >= 0);
    // The mask itself starts hidden at every level; further down only the look inside it is
    // chosen.
    CommonUtils::SetVisible(TsStripMask, false);
    // A locked station stops here, with CurrentLevelObj and the other cached nodes still null.
    if (level < 0) return;

    bool superCook = collection->LevelResult.UseSupperCookBoost();
    CurrentLevelObj = ChooseStationLook(station, superCook, level);
    if (TsStripMask) maskLevel = ChooseStationLook(TsStripMask, superCook, level);
    idle = CurrentLevelObj->Find("Idle");
    work = CurrentLevelObj->Find("Work");
    turnOver = CurrentLevelObj->Find("TurnOver");
    progress = CurrentLevelObj->Find("CookProgress");
    overCooked = CurrentLevelObj->Find("Overcooked");
    // FindPhases reads `work` and FindBars reads `progress`, so both must come after the lookups
    // above.
    FindPhases(level);
    if (row.ProgressBarStyle == ThreeBarStyle) FindBars();
    // The slots start hidden because no food is in them yet; UpdateKeepInputOrderState shows each
    // one that gets a food.
    if (Ref<Node> slots = FindIfAny(idle, "Pre"))
        for (Ref<Node> slot : slots->Children()) slot->SetActive(false);
}

void CookDisplay::FindPhases(int level) {
    // RefreshUI compares a position in this list with PhaseIndex, so the template must number its
    // phases from 0 without gaps. With Phase0 and Phase2 alone, Phase2 would be shown in phase 1.
    for (int i = 0; i <= GameCommonConst::C_MaxPhase; ++i)
        if (Ref<Node> phase = FindIfAny(work, Format("Phase{0}", i))) phaseNodes.push_back(phase);

    // A tag counts on the level node itself or on its direct children; anything deeper is not
    // collected, and so is neither reset nor paused as a figure.
    for (Ref<Node> phase : phaseNodes)
        for (Ref<Node> food : FoodLevelNodes(phase->Find("food"))) {
            if (RestartsWithStation(*food)) figures.push_back(food);
            for (Ref<Node> part : food->Children())
                if (RestartsWithStation(*part)) figures.push_back(part);
        }

    Ref<Node> first = FindIfAny(work, "Phase0");
    Ref<Animator> animator = first ? first->Get<Animator>() : nullptr;
    // A list that is too short leaves the animator's own speed: with two ratios, a station at
    // level 2 is not changed.
    if (animator && level < row->AnimSpeedRatio.size()) animator->speed = row->AnimSpeedRatio[level];
}

void CookDisplay::FindBars() {
    greenBar = Bar(FindIfAny(progress, "GreenBar"));
    yellowBar = Bar(FindIfAny(progress, "YellowBar"));
    redBar = Bar(FindIfAny(progress, "RedBar"));
}

// --- the food --------------------------------------------------------------------------------------------------------

void CookDisplay::ShowFood(const FoodConfig& supply) const {
    FilterByFoodLevel(FindIfAny(idle, "food"), supply);
    FilterByFoodLevel(BurntFood(), supply);
    for (Ref<Node> phase : phaseNodes) {
        FilterByFoodLevel(phase->Find("food"), supply);
        FilterByFoodLevel(phase->Find("foodmask"), supply);
        // A combined dish shows its ingredients as children of the food node itself, so the
        // separate food1, food2 nodes are dressed for other rows only.
        if (!row->IsCombinedFoodCook) FilterTriggerFoods(phase);
    }
    FilterByFoodLevel(FindIfAny(maskLevel, "foodmask"), supply);
}

void CookDisplay::FilterByFoodLevel(Ref<Node> root, const FoodConfig& supply) const {
    if (!root) return;
    root->SetActive(true);
    // A combined row dresses one child for each ingredient; any other row picks a single variant
    // of the root by the upgrade of the supply food.
    if (row->IsCombinedFoodCook) return FilterCombinedFood(root, supply);
    ShowLevelVariant(root, FoodHelper::GetFoodLevel(*collection, supply.Id));
}

// Each child stands for an ingredient, by the name of its hung point.
void CookDisplay::FilterCombinedFood(Ref<Node> root, const FoodConfig& supply) const {
    for (Ref<Node> child : root->Children()) {
        const FoodConfig* food = PricedFoodAt(*collection->MapConfigSet, child->Name());
        // A child whose name is no priced food's hung point is hidden altogether. One whose food
        // is not in this dish stays active, but is given the Locked level instead of an upgrade.
        child->SetActive(food != nullptr);
        if (!food) continue;
        bool isInside = supply.Ingredients.Contains(food->Id);
        ShowLevelVariant(child, isInside ? FoodHelper::GetFoodLevel(*collection, food->Id) : FoodHelper::Locked);
    }
}

void CookDisplay::FilterTriggerFoods(Ref<Node> phase) const {
    // The list counts from 0 and the nodes from 1, so FoodUnlock[0] dresses food1.
    for (int i = 0; i < row->FoodUnlock.size(); ++i)
        ShowLevelVariant(phase->Find(Format("food{0}", i + 1)),
                         FoodHelper::GetFoodLevel(*collection, row->FoodUnlock[i]));
}

void CookDisplay::UpdateKeepInputOrderState(const List<int>& slots) const {
    // Each call redoes all the slots, so adding a second food also restarts the figures of the
    // first.
    for (int i = 0; i < slots.size(); ++i) {
        Ref<Node> slot = InputSlot(i);
        if (!slot) continue;
        slot->SetActive(slots[i] != 0);
        ShowLevelVariant(slot, FoodHelper::GetFoodLevel(*collection, slots[i]));
        RestartSlotFigures(slot);
    }
}

Ref<Node> CookDisplay::RawFood() const { return phaseNodes.empty() ? nullptr : phaseNodes[0]->Find("food"); }

// Slots count from 0 and their nodes from 1: slot 0 is Pre/Pre1.
Ref<Node> CookDisplay::InputSlot(int slot) const { return FindIfAny(idle, Format("Pre/Pre{0}", slot + 1)); }

Ref<Node> CookDisplay::BurntFood() const { return FindIfAny(overCooked, "food"); }

Ref<Animator> CookDisplay::GetCupAnimator(int supplyId) const {
    int level = FoodHelper::GetFoodLevel(*collection, supplyId);
    // A cup that belongs to the food's level goes before the one shared by the phase: at level 1,
    // Phase0/food/Level1/water is tried first and Phase0/water after it.
    Ref<Node> cup = FindIfAny(work, Format("Phase0/food/Level{0}/water", level));
    if (!cup) cup = FindIfAny(work, "Phase0/water");
    return cup ? cup->Get<Animator>() : nullptr;
}

// --- the state -------------------------------------------------------------------------------------------------------

void CookDisplay::RefreshUI(const CookPhases& phases, CookBoosts boosts) const {
    // Busy covers waiting as well as cooking: food that is done but not burnt still shows under
    // `work`, with the node of its current phase.
    bool isBusy = !phases.IsIdle() && !phases.IsOverCooked;
    CommonUtils::SetVisible(idle, phases.IsIdle());
    // The figures are reset on every refresh while idle, so that the next food doesn't go on from
    // the movement of the last one.
    if (phases.IsIdle()) ResetSkeleton();
    for (int i = 0; i < phaseNodes.size(); ++i) phaseNodes[i]->SetActive(isBusy && i == phases.PhaseIndex);
    CommonUtils::SetVisible(work, isBusy);
    CommonUtils::SetVisible(overCooked, phases.IsOverCooked);
    CommonUtils::SetVisible(turnOver, isBusy && phases.WaitsForTurning());
    ShowGauge(phases.Gauge(), boosts);
}

void CookDisplay::ShowGauge(CookGauge gauge, CookBoosts boosts) const {
    bool cooks = gauge.kind == CookGauge::Cooking;
    // With three bars, a boost takes away the gauge that it makes pointless: the cooking one when
    // a side is done almost at once, the burning one when the super-cook boost stops that time.
    bool isBoostedAway = row->ProgressBarStyle == ThreeBarStyle && (cooks ? boosts.instant : boosts.superCook);
    bool isShown = gauge.kind != CookGauge::None && !isBoostedAway;
    CommonUtils::SetVisible(progress, isShown);
    if (!isShown) return;
    // At most one bar is on, since the three conditions exclude each other.
    greenBar.Show(cooks, gauge.share);
    yellowBar.Show(!cooks && gauge.share < RedFromShare, gauge.share);
    redBar.Show(!cooks && gauge.share >= RedFromShare, gauge.share);
}

// Without a "bar" child both fills stay null, and Show then only switches the node.
CookDisplay::Bar::Bar(Ref<Node> node) : node(node) {
    Ref<Node> fill = FindIfAny(node, "bar");
    if (!fill) return;
    ring = fill->Get<Ring>();
    image = fill->Get<Image>();
}

void CookDisplay::Bar::Show(bool shown, float share) const {
    CommonUtils::SetVisible(node, shown);
    // The share can pass 1: food turned over 2 seconds after a first side of 5 gives 7 / 5 = 1.4
    // until the next tick begins phase 1.
    if (shown && ring) ring->part = Clamp01(share);
    if (shown && image) image->SetFillAmount(share);
}

void CookDisplay::ResetSkeleton() const {
    for (Ref<Node> figure : figures)
        CommonUtils::ResetSkeletonAnim(figure, figure->Tag() == RebuildFigureTag ? RebuiltFigureSeconds : 0);
}

// Needs an unlocked station, because CurrentLevelObj is read without a check.
void CookDisplay::SetPause(bool pause) const {
    for (Ref<Node> figure : figures) CommonUtils::PauseSkeletonAnim(figure, pause);
    for (Ref<Node> phase : phaseNodes)
        if (Ref<Animator> animator = phase->Get<Animator>()) animator->speed = pause ? 0 : 1;
    // Hidden particles are included, so those of a phase that is not on show now stop and continue
    // with the rest.
    for (Ref<Particles> steam : CurrentLevelObj->AllBelow<Particles>(/*inactiveToo=*/true))
        steam->speed = pause ? 0 : 1;
}

}  // namespace cooking
