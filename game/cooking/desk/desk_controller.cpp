/*
 * Builds the stations of a kitchen from the map's tables, then advances them frame by frame,
 * resets them for a retry and tears them down. Init looks up the required nodes, creates the
 * stations and keeps them in four lists, which Tick, the boosts and the look-ups all walk in table
 * order. Tick moves the machines on first and handles taps last, so a tap meets the state of the
 * current frame. ResetByGame reuses the same stations, while TearDown ends flights and sounds
 * before it destroys the node.
 */
#include "game/cooking/desk/desk_controller.h"

#include "engine/base/error.h"
#include "engine/scene/scene.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/anim_component.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/audio_logic_manager.h"

namespace cooking {
namespace {

// At 60 ticks a second the stations are asked six times a second.
constexpr int AutoServeEveryFrames = 10;
constexpr float SecondChanceStaggerSeconds = 0.05f;  // so that not all burns in the same moment again

template <class Station>
Ref<BaseComponent> StationOfArea(const List<Ref<Station>>& stations, int areaId) {
    // If two stations shared an area id, the first in table order would win.
    for (Ref<Station> station : stations)
        if (station->BaseAreaId == areaId) return station;
    return nullptr;
}

}  // namespace

// --- building --------------------------------------------------------------------------------------------------------

void DeskController::Init(Ref<LevelCollection> levelCollection) {
    collection = levelCollection;
    // A missing node raises an error here, before any station exists, instead of failing later in
    // the middle of a level.
    NPCsNode = Require("NPC");
    DustbinTS = Require("Dustbin");
    EffectLandingPositionTS = Require("EffectLandingPosition");
    FlyFoodRoot = Require("FlyFoodRoot");
    FlyCoinRoot = Require("FlyCoinRoot");
    SetUpSeats();
    FitEntrances();

    // Stations bind their tap areas at once, and a machine's kind depends on who can take its product.
    CollectTapAreas();
    // These have to exist before the machines are initialised, since the machines look for takers
    // among them.
    CreateFoodAreasAndPlates();
    CreateAnimatedStations();
    CreateCookingStations();
    ApplyDecorations();
    ShowBackground();

    EventDispatcher::Instance().AddEventListener(EventEnum::CONTINUE_TO_COOK, this, &DeskController::ContinueToCook);
}

Ref<Node> DeskController::Require(TextView path) const {
    Ref<Node> found = node->Find(path);
    if (!found) throw Error(Format("The kitchen {0} lacks the node {1}", node->Name(), path));
    return found;
}

Ref<Node> DeskController::FindHungNode(TextView path) const { return path.empty() ? nullptr : node->Find(path); }

void DeskController::CreateFoodAreasAndPlates() {
    // A row whose node is unnamed or absent in this map is skipped. The station joins the list
    // before its Init runs.
    for (const FoodRegionConfig& row : collection->MapConfigSet->FoodRegionConfigs())
        if (Ref<Node> place = FindHungNode(row.HungNode))
            FoodComponents.emplace_back(place->Add<FoodComponent>())->Init(row, collection);
    for (const PlateRegionConfig& row : collection->MapConfigSet->PlateRegionConfigs())
        if (Ref<Node> place = FindHungNode(row.HungNode))
            PlateComponents.emplace_back(place->Add<PlateComponent>())->Init(row, collection);
}

void DeskController::CreateAnimatedStations() {
    for (const CookRegionConfig& row : collection->MapConfigSet->CookRegionConfigs()) {
        Ref<Node> place = FindHungNode(row.AnimNode);
        // Several machines may name the same AnimNode. The first row creates the component and
        // sets its type; later rows find it there and are skipped.
        if (!place || place->Get<AnimComponent>()) continue;
        AnimComponents.emplace_back(AnimComponent::AddTo(place, row.AnimType))->AnimNodeName = row.AnimNode;
    }
}

void DeskController::CreateCookingStations() {
    for (const CookRegionConfig& row : collection->MapConfigSet->CookRegionConfigs())
        if (Ref<Node> place = FindHungNode(row.HungNode))
            CookComponents.emplace_back(place->Add<CookComponent>())->Init(row, collection, false);

    // This needs a second pass, because a row may refer to a machine further down the table. A
    // machine with TriggerCooker 3 is added to the TriggerCookComponents of the machine whose
    // BaseAreaId is 3.
    for (Ref<CookComponent> tapped : CookComponents)
        for (Ref<CookComponent> linked : CookComponents)
            if (linked->CookRegionConfig->TriggerCooker == tapped->BaseAreaId)
                tapped->TriggerCookComponents.push_back(linked);
}

// --- running ---------------------------------------------------------------------------------------------------------

void DeskController::Tick(float dt) {
    // This return also skips the tap check at the end, so touches are not read here while the desk
    // is paused.
    if (IsPause || collection->LevelResult.IsPlayedOut()) return;
    for (Ref<CookComponent> cook : CookComponents) cook->Tick(dt);
    for (Ref<AnimComponent> prop : AnimComponents) prop->Tick(dt);
    // Plates are refreshed after the machines have moved on and before auto-serve asks them.
    for (Ref<PlateComponent> plate : PlateComponents) plate->RefreshReady();
    TryAutoServe();
    CheckClickEvent({}, false);
}

void DeskController::TryAutoServe() {
    if (!collection->LevelResult.UseAutoServeBoost()) return;
    // Frames count only while the boost is active, so the stations are asked at the 10th, 20th and
    // 30th such frame.
    if (++autoServeFrames % AutoServeEveryFrames != 0) return;
    for (Ref<FoodComponent> area : FoodComponents) area->TryAutoServe();
    for (Ref<PlateComponent> plate : PlateComponents) plate->TryAutoServe();
    for (Ref<CookComponent> cook : CookComponents) cook->TryAutoServe();
}

void DeskController::Pause() {
    // The flag stops Tick for all stations; the machines are also told themselves.
    IsPause = true;
    for (Ref<CookComponent> cook : CookComponents) cook->Pause();
}

void DeskController::Resume() {
    IsPause = false;
    for (Ref<CookComponent> cook : CookComponents) cook->Resume();
}

void DeskController::ResetByGame() {
    allowClickDesk = allowDoubleClickDesk = true;
    lastClickStation = nullptr;
    autoServeFrames = 0;
    FreeSeats();
    // Ending the flights runs the actions of unfinished throws, so it comes before the resets
    // below, which then have the last word on the stations.
    EndFlights();

    for (Ref<FoodComponent> area : FoodComponents) area->Reset();
    for (Ref<PlateComponent> plate : PlateComponents) plate->Reset();
    for (Ref<AnimComponent> prop : AnimComponents) {
        // The list is emptied before the machines are initialised again, so that no entry from the
        // last attempt stays in it.
        prop->Cooks.clear();
        prop->Reset();
    }
    // The machines get their own table row again. The links in TriggerCookComponents are not added
    // again here, as the machines are the same objects.
    for (Ref<CookComponent> cook : CookComponents) cook->Init(*cook->CookRegionConfig, collection, true);
    ApplyDecorations();
}

void DeskController::TearDown() {
    // The flag makes a second call return at once, and tells Destroyed that the sounds have
    // already been dealt with.
    if (std::exchange(isTornDown, true)) return;
    EndFlights();
    for (Ref<CookComponent> cook : CookComponents)
        if (cook) cook->ResetSound(true);
    AudioLogicManager::Instance().StopAllSound();
    EventDispatcher::Instance().RemoveEventListeners(this);
    node->SetActive(false);
    node->Destroy();
}

void DeskController::Destroyed() {
    // Covers a desk that is destroyed without TearDown, for instance along with its scene. While
    // the program quits, the audio manager is left alone.
    if (!isTornDown && !Scene::Current().IsQuitting()) AudioLogicManager::Instance().StopAllSound();
}

// --- boosts ----------------------------------------------------------------------------------------------------------

void DeskController::SwitchToSuperCookHalfway() {
    for (Ref<CookComponent> cook : CookComponents) cook->SwitchToSuperCookHalfway();
    // Some decorations depend on the super cook flag, so they are chosen again once it has
    // changed.
    ApplyDecorations();
}

void DeskController::SwitchToInstantCookHalfway() {
    for (Ref<AnimComponent> prop : AnimComponents) prop->Reset();
}

void DeskController::ResetBurntCookComponentByBoost() {
    const CopyConfig& rules = collection->CopyConfig;
    if (!rules.MatchFailedType(FailedType::Scorch) && !rules.MatchFailedType(FailedType::All)) return;
    // The first machine gets a delay of 0 seconds, the second 0.05, the third 0.1.
    for (int i = 0; i < CookComponents.size(); ++i) CookComponents[i]->ResetByBoost(i * SecondChanceStaggerSeconds);
}

void DeskController::ThrowOverCookedFood() {
    for (Ref<CookComponent> cook : CookComponents) cook->DropOverCookedFood();
}

void DeskController::PlaceEffect(Ref<Node> effect, Vec3 position) const {
    effect->SetLocalScale(node->LocalScale());
    effect->SetPosition(position);
}

// --- look-ups --------------------------------------------------------------------------------------------------------

Ref<BaseComponent> DeskController::GetAreaById(int areaId) const {
    if (Ref<BaseComponent> cook = StationOfArea(CookComponents, areaId)) return cook;
    if (Ref<BaseComponent> area = StationOfArea(FoodComponents, areaId)) return area;
    return StationOfArea(PlateComponents, areaId);
}

Vec2 DeskController::GetAreaWorldPosById(int areaId) const {
    Ref<BaseComponent> station = GetAreaById(areaId);
    return station ? station->node->Position().XY() : Vec2();
}

}  // namespace cooking
