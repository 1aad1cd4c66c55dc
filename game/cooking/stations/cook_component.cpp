/*
 * Runs one cooking station. Init reads the config row, settles level, recipe and kind, and links
 * the station to the desk and, if the row names one, to a prop. Tick advances the phases, and
 * React turns what a step reports into sounds, tutorial events, delivery and burning. Pausing, the
 * boosts and the tutorial work on the same phases and sound ids. A locked station leaves Init
 * before it has a recipe, which is why many methods return at once without IsUnlock.
 */
#include "game/cooking/stations/cook_component.h"

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "engine/motion/animator.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/anim_component.h"
#include "game/cooking/stations/mishaps.h"
#include "game/core/scene/hierarchy.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/animation_utils.h"

namespace cooking {
namespace {

constexpr float InstantEffectSeconds = 0.5f;

void TellTutorial(GameGuideEventTypeEnum type, int id) {
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(type, id));
}

void PlayStationSound(const Text& name) {
    if (!name.IsEmpty()) AudioLogicManager::Instance().PlaySound(name);
}

// A row names one sound, or one for each level.
Text SoundAtLevel(const Text& names, int level) {
    if (names.IsEmpty()) return {};
    List<Text> sounds = Split(names, ",");
    // A level beyond the list falls back to the first sound: "a,b" at level 2 gives "a".
    return sounds[level < sounds.size() ? level : 0];
}

}  // namespace

DeskController& CookComponent::Desk() const { return *collection->DeskCtr; }

CookBoosts CookComponent::Boosts() const {
    const LevelResult& result = collection->LevelResult;
    return {.instant = result.UseInstantBoost(), .superCook = result.UseSupperCookBoost()};
}

// --- set-up ----------------------------------------------------------------------------------------------------------

void CookComponent::Init(const config::CookRegionConfig& cookConfig, Ref<LevelCollection> levelCollection,
                         bool isRetryGame) {
    CookRegionConfig = &cookConfig;
    collection = levelCollection;
    BaseAreaId = cookConfig.AreaId;
    Level = GameHelper::GetAreaLevel(*collection, BaseAreaId);
    IsUnlock = Level >= 0;
    display = CookDisplay(node, cookConfig, collection, Level);
    // What follows indexes lists by Level, so a locked station, whose level is negative, must stop
    // here.
    if (!IsUnlock) return;

    // A retry keeps the food that was chosen last. A station that never got one, for instance
    // because it was locked, takes the row's.
    SwitchSupplyMaterial(isRetryGame && CurrentFoodConfig ? CurrentFoodConfig->Id : cookConfig.SupplyMaterial);
    // SwitchSupplyMaterial changes nothing for a food that it cannot find, so a wrong row shows
    // itself here, before the recipe is used.
    if (!CurrentFoodConfig) throw Error(Format("The station {0} has no supply material", node->Path()));
    // Needs the formulas from SwitchSupplyMaterial, and must come before EmptyInputSlots, which
    // asks for the kind.
    CookType = DecideKind();
    isAutoStartMachine = cookConfig.AutoStart == 1;
    audioWorkSound = SoundAtLevel(cookConfig.AudioWork, Level);
    EmptyInputSlots();
    Reset();

    // A node named "GrillUltra" is bound as "Grill". A retry skips this, since the first Init has
    // bound the station.
    if (!isRetryGame) Desk().BindResponseArea(Replace(node->Name(), "Ultra", ""), this, Level);
    if (!cookConfig.AnimNode.IsEmpty()) JoinProp();
    if (!cookConfig.BindScaleNode.IsEmpty()) bindScaleNode = Desk().node->Find(cookConfig.BindScaleNode);
}

void CookComponent::SwitchSupplyMaterial(int foodId) {
    const config::CookRegionConfig& row = *CookRegionConfig;
    int position = row.SupplyMaterialList.IndexOf(foodId);
    const FoodConfig* food = collection->MapConfigSet->GetFoodConfigByFoodId(foodId);
    // Tested before anything is written, so that an unknown food leaves the former recipe whole.
    if (!IsUnlock || position < 0 || !food) return;

    // The formula ids run parallel to SupplyMaterialList, but the times are listed by level: the
    // food at position 1 on a station of level 2 takes PhaseFormulaId1_List[1] and PhaseTime1[2].
    // An id below 1 marks the phase as absent, in the formula and in the time.
    auto takePhase = [&](int phase, const List<int>& formulaIds, const List<float>& secondsByLevel) {
        int id = formulaIds[position];
        formulas[phase] = id < 1 ? nullptr : collection->MapConfigSet->GetFormulaConfigById(id);
        phases.Times[phase] = id < 1 ? CookPhases::Absent : secondsByLevel[Level];
    };
    takePhase(0, row.PhaseFormulaId1_List, row.PhaseTime1);
    takePhase(1, row.PhaseFormulaId2_List, row.PhaseTime2);
    takePhase(2, row.PhaseFormulaId3_List, row.PhaseTime3);
    CurrentFoodConfig = food;
    display.ShowFood(*food);
}

CookComponentTypeEnum CookComponent::DecideKind() const {
    const config::CookRegionConfig& row = *CookRegionConfig;
    // A kind given by the row wins; 0 leaves it to be derived from the recipe and the desk.
    if (row.MachineType != 0) return static_cast<CookComponentTypeEnum>(row.MachineType);

    bool fillsAreas = Desk().CheckIfHasLimitFoodArea(ProductOf(0));
    // Without ingredients the station needs no input. Its product goes to a food area if the desk
    // has one for it, else to a plate area, else it stays with the station.
    if (!formulas[0] || formulas[0]->Ingredients.IsNone()) {
        if (fillsAreas) return E_NoInputMachine_FoodArea;
        return Desk().CheckIfHasPlateArea(ProductOf(0)) ? E_NoInputMachine_PlateArea : E_NoInputMachine_SelfArea;
    }
    // Both flags are needed; with just one of them the food areas decide as usual.
    if (row.IsCombinedFoodCook && row.IsDirectServeToCustomer) return E_ProcessRawMachine_SelfArea;
    return fillsAreas ? E_ProcessRawMachine_FoodArea : E_ProcessRawMachine_PlateArea;
}

bool CookComponent::IsProcessRawMachine() const {
    // A test by range, so the order of the enum matters: a kind placed between these two counts as
    // one that processes raw food.
    return CookType >= E_ProcessRawMachine_PlateArea && CookType <= E_ProcessRawMachine_FoodArea;
}

bool CookComponent::IsKeepInputOrderMachine() const {
    return CookType == E_MultipleInputMachine_FoodArea || CookType == E_MultipleInputMachine_PlateArea;
}

void CookComponent::EmptyInputSlots() {
    // One slot for each ingredient, with 0 for empty: three ingredients give 0, 0, 0. Kinds that
    // do not keep the order get no slots.
    InputOrderList.assign(IsKeepInputOrderMachine() && formulas[0] ? formulas[0]->Ingredients.size() : 0, 0);
    display.UpdateKeepInputOrderState(InputOrderList);
}

void CookComponent::JoinProp() {
    // The first prop of that name is taken. If none matches, prop stays as it was, so its users
    // test it.
    for (Ref<AnimComponent> candidate : Desk().AnimComponents) {
        if (candidate->AnimNodeName != CookRegionConfig->AnimNode) continue;
        prop = candidate;
        return prop->TryInit(this, collection, Level);
    }
}

// --- work ------------------------------------------------------------------------------------------------------------

void CookComponent::Reset() {
    if (!IsUnlock) return;
    phases.Reset();
    IsPause = false;
    RefreshUI();
    ResetSound(true);
}

void CookComponent::StartWork() {
    if (!IsUnlock) return;
    // Ends a former run and its sounds. PhaseIndex is set after it, so that Reset cannot undo the
    // start.
    Reset();
    phases.PhaseIndex = 0;
    RefreshUI();
    // The prop reads the left work time of its cooks during this call, so the phase must be set by
    // now.
    if (prop) prop->CookStartWorkEvent();
    TellTutorial(GameGuideEventTypeEnum::AreaWorkStart, BaseAreaId);
    PlayStationSound(CookRegionConfig->AudioBegin);
}

void CookComponent::Tick(float dt) {
    if (!IsUnlock || IsPause) return;
    CommonUtils::SetVisible(display.TsStripMask, true);
    // Burnt food stays until the station is reset, and raw food waits until it is marked as ready.
    // Both also keep the automatic start below from running.
    if (phases.IsOverCooked || (IsProcessRawMachine() && !isProcessRawFoodReadyWork)) return;
    if (!IsIdle()) React(phases.Tick(dt, Boosts()));
    // Comes after React, so a station that has just delivered can begin again in the same tick.
    // The tap is made without swelling, as no finger made it.
    if (isAutoStartMachine && IsIdle() && CanStartByTap()) OnBtnClick(false);
}

// One step may report several things, and their order matters: the end is announced before
// SwitchToDone, which may reset the station, and RefreshUI comes last to show the outcome.
void CookComponent::React(const CookStep& step) {
    if (step.beganInstantly) AddInstantEffect();
    if (step.simmered) SwitchWorkSound(WorkSoundState::Start);
    if (step.sideDone) SwitchWorkSound(WorkSoundState::Stop);
    if (step.wantsTurning) TellTutorial(GameGuideEventTypeEnum::AreaBeginTurnOver, BaseAreaId);
    if (step.finished) AnnounceFinished();
    if (step.deliverable) SwitchToDone();
    if (step.waitedTooLong) SwitchToOverCooked(false);
    RefreshUI();
}

void CookComponent::AnnounceFinished() {
    PlayStationSound(CookRegionConfig->AudioEnd);
    TellTutorial(GameGuideEventTypeEnum::AreaWorkFinished, BaseAreaId);
    TellTutorial(GameGuideEventTypeEnum::FoodDone, CurrentFoodConfig->Id);
}

void CookComponent::AddInstantEffect() {
    if (CookRegionConfig->ActionInstantCook != 1) return;
    Ref<Node> effect = GameItemPool::Instance().GetClone(GameTemplateEnum::InstantCook);
    effect->SetActive(true);
    collection->DeskCtr->PlaceEffect(effect, node->Position());
    // The lambda keeps its own copy of the reference, as the local one is gone when the delay
    // ends.
    Start(CommonUtils::DelayWork(InstantEffectSeconds, [effect] { CommonUtils::SetVisible(effect, false); }));
}

void CookComponent::SwitchToDone() {
    if (!IsUnlock) return;
    // A delivered product empties the station for the next run; a kind that waits for a tap keeps
    // its phase and its food.
    if (Deliver()) {
        Reset();
        EmptyInputSlots();
    }
    // Told in both cases, and after the reset, because the prop finds out from the left work time
    // who is done.
    if (prop) prop->CookEndWorkEvent();
}

// False for the kinds that wait for a tap.
bool CookComponent::Deliver() {
    // The order of the tests counts: a plate-area kind without input hands over one by one at 1
    // portion or fewer, but with 3 portions it falls through to the next branch.
    int product = ProductOf(0), portions = CookRegionConfig->AutoGatherCount;
    if (CookType == E_NoInputMachine_FoodArea || CookType == E_MultipleInputMachine_FoodArea)
        Desk().AddAndShowLimitFood(this, product, portions);
    else if (CookType == E_NoInputMachine_PlateArea && portions <= 1)
        Desk().AddProductionFoodToPlateOneByOne(this, product, CookRegionConfig->OutputAreaId);
    else if (CookType == E_NoInputMachine_PlateArea || CookType == E_MultipleInputMachine_PlateArea)
        Desk().AddProductionFoodToPlate(this, product, portions);
    else
        return false;
    return true;
}

void CookComponent::Pause() {
    if (!IsUnlock) return;
    IsPause = true;
    RefreshUI();
    // Silences the work sound but keeps its id, from which Resume knows that it has to play again.
    ResetSound(false);
    display.SetPause(true);
    if (prop) prop->Pause();
}

void CookComponent::Resume() {
    if (!IsUnlock) return;
    IsPause = false;
    RefreshUI();
    SwitchWorkSound(WorkSoundState::Resume);
    display.SetPause(false);
    if (prop) prop->Resume();
}

// --- burning ---------------------------------------------------------------------------------------------------------

void CookComponent::SwitchToOverCooked(bool isSwitchHalfway) {
    // Food that is already burnt does not burn again, so one burn is reported and counted once.
    if (phases.IsOverCooked || !IsProcessRawMachine()) return;
    phases.IsHasTurnOvered = true;
    ShowBurnt();
    // A switch halfway changes the state and the look, without failing the level, sending the
    // event or counting the burn.
    if (isSwitchHalfway) return;

    GuideGameEvent burnt(GameGuideEventTypeEnum::FoodBurn, CurrentFoodConfig->Id);
    // Filled in before FailLevelIfForbidden, which gets the same event as the dispatcher.
    burnt.BurnFoodId = CurrentFoodConfig->Id;
    burnt.BurnAreaId = BaseAreaId;
    FailLevelIfForbidden(*collection, FailedType::Scorch, burnt);
    EventDispatcher::Instance().DispatchEvent(burnt);
    ++GameBIManager::Instance().LevelInfo.foodBurn;
}

void CookComponent::ShowBurnt() {
    phases.IsOverCooked = true;
    RefreshUI();
    const Text& sound = CookRegionConfig->AudioBurnt;
    if (!sound.IsEmpty()) burntSoundId = AudioLogicManager::Instance().PlaySound(sound, false);
}

// --- boosts and the tutorial -----------------------------------------------------------------------------------------

void CookComponent::SwitchToSuperCookHalfway() {
    if (!IsUnlock) return;
    // Init resets the phases and empties the slots, so both are copied first and put back
    // afterwards; the work then goes on where it stood.
    CookPhases before = phases;
    List<int> slots = InputOrderList;
    // Passing true keeps the current food and does not bind the station to the desk again.
    Init(*CookRegionConfig, collection, true);
    phases = before;
    InputOrderList = slots;
    display.UpdateKeepInputOrderState(slots);
    RefreshUI();
    // The reset within Init stopped the burnt sound; ShowBurnt plays it again without reporting
    // another burn.
    if (phases.IsOverCooked) ShowBurnt();
}

void CookComponent::ResetByBoost(float startTime) {
    // A station at work is left alone, so that its running time does not jump.
    if (IsProcessRawMachine() && !IsWork()) phases.timeTick = startTime;
}

void CookComponent::InstantWorkForGameGuide() {
    if (!IsUnlock) return;
    // Also lifts a pause, under which the Tick below would return at once.
    Reset();
    phases.PhaseIndex = 1;
    RefreshUI();
    // Takes a step with no time passing, so the effects of the new phase need not wait for the
    // next tick.
    Tick(0);
}

void CookComponent::RecoverDropFood(int) {
    if (!IsProcessRawMachine()) return;
    phases.PhaseIndex = 1;
    // The food comes back burnt, as it was thrown away; unlike SwitchToOverCooked this counts no
    // new burn.
    ShowBurnt();
}

// --- sounds ----------------------------------------------------------------------------------------------------------

void CookComponent::SwitchWorkSound(WorkSoundState state, bool fromAnimComponent) {
    // When the prop drives the sound, the station's own calls are ignored and those from the prop
    // pass.
    if (audioWorkSound.IsEmpty() || (!fromAnimComponent && prop && prop->DrivesWorkSound())) return;
    bool isOn = workSoundId != NoSound;
    // Start needs silence, and the other states need a sound that is on. A second Start is
    // therefore ignored, and so is a Resume after a Stop.
    if (isOn == (state == WorkSoundState::Start)) return;

    AudioLogicManager& audio = AudioLogicManager::Instance();
    if (isOn) audio.StopSoundById(workSoundId);
    // Pause leaves the old id in place as a mark that the sound is due again; Resume replaces it
    // with that of a new sound. Stop clears it.
    if (state == WorkSoundState::Stop) workSoundId = NoSound;
    if (state == WorkSoundState::Start || state == WorkSoundState::Resume)
        workSoundId = audio.PlaySound(audioWorkSound, true);
}

void CookComponent::ResetSound(bool clear) {
    SwitchWorkSound(clear ? WorkSoundState::Stop : WorkSoundState::Pause);
    if (burntSoundId != NoSound) AudioLogicManager::Instance().StopSoundById(burntSoundId);
    burntSoundId = NoSound;
}

// --- places ----------------------------------------------------------------------------------------------------------

Ref<Node> CookComponent::GetAnchorNode() {
    bool hasAnchor = CookType == E_NoInputMachine_FoodArea || CookType == E_NoInputMachine_PlateArea;
    return hasAnchor ? display.CurrentLevelObj->Find("AnchorNode") : nullptr;
}

Vec3 CookComponent::GetAnimNodePos() const {
    // A locked station, or a look without such a node, yields a default position rather than an
    // error.
    Ref<Node> place = IsUnlock ? display.CurrentLevelObj->Find("AnimNode") : nullptr;
    return place ? place->Position() : Vec3();
}

Ref<Node> CookComponent::GetAnimNodeParentNode() const {
    const config::CookRegionConfig& row = *CookRegionConfig;
    if (row.AnimNode.IsEmpty() || static_cast<PropKind>(row.AnimType) != PropKind::Sandwich) return nullptr;
    // HungNode is a prefix joined without a separator: "Left/" leads to "Left/AnimNode" below the
    // desk.
    return Desk().node->Find(row.HungNode + "AnimNode");
}

Ref<Animator> CookComponent::GetCupAnimator() const {
    // The lock is tested first because a station that was never unlocked has no CurrentFoodConfig
    // to read.
    return IsUnlock ? display.GetCupAnimator(CurrentFoodConfig->Id) : nullptr;
}

}  // namespace cooking
