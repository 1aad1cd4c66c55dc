/*
 * Puts a stroller on a segment, walks him along it and takes him away where no segment leads on.
 * TryToSpawn chooses the place, claims it and loads the graphic; from then on Update either moves
 * him or counts down his pause. The system's list holds him, and leaveOut takes him off it.
 */
#include "game/deco/figures/people/wander_npc.h"

#include "engine/base/random.h"
#include "engine/motion/figure.h"
#include "game/deco/deco_world.h"
#include "game/deco/figures/people/spawn_places.h"
#include "game/deco/figures/people/walker_dyes.h"
#include "game/deco/figures/people/wander_npc_system.h"

namespace deco {

constexpr int WandererSkins = 5;
constexpr float ChanceToStop = 0.2f, SecondsOfWaving = 2.2f;

// The base gets this object before Dyes and area are set, so it may keep the reference but not
// read them yet.
WanderNpc::WanderNpc(const Colours& colours, Ref<DecoArea> area, const List<int>& wanderPointList)
    : DecoMovable(*this), Dyes(colours), area(area) {
    pathMap = area->World->PathMap();
    if (pathMap) segmentList = pathMap->GetValidSegmentForWander(wanderPointList);
}

// A given point wins over fromInitAreaInit. Nothing is claimed or loaded until a place is found,
// so a failed call leaves no trace on the points.
bool WanderNpc::TryToSpawn(bool fromInitAreaInit, int specifiedPointId) {
    bool isThereAlready = fromInitAreaInit && specifiedPointId == NoSpecifiedPoint;
    std::optional<SpawnPlace> place = specifiedPointId != NoSpecifiedPoint ? PlaceAtPoint(segmentList, specifiedPointId)
                                      : isThereAlready                     ? FreePlaceToStay(segmentList)
                                                                           : WanderBegin(segmentList);
    if (!place) return false;
    place->point->WanderReach();
    LoadGraphic(area->SceneObject());
    StartOn(place->segment, place->point);
    // Set after StartOn, so that these values stand over any that it has set.
    if (isThereAlready) {
        liveStatus = LiveStatus::Living;
        reverseDirection = false;
        currentJurney = 1;
    }
    return true;
}

void WanderNpc::Update(float deltaTime) {
    // The update in which the pause runs out only starts the walk again; he moves from the next
    // one. With steps of 0.5 the 2.2 seconds end in the fifth update.
    if (secondsToStand <= 0)
        updateMoving(deltaTime);
    else if ((secondsToStand -= deltaTime) <= 0)
        Graphic.PlayMoving();
    Graphic.update(deltaTime);
}

void WanderNpc::OnMoveToNewSeg() {
    // A draw of 0.2 or more walks on, so about one new segment in five brings a pause.
    if (SharedRandom().Unit() >= ChanceToStop) return;
    secondsToStand = SecondsOfWaving;
    Graphic.PlayWaving();
}

bool WanderNpc::movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) {
    // Segments are one-way: from B he may take B-C but not A-B. The excepted point is refused even
    // when its segment leads the right way.
    return segment.p1 == beginPoint && segment.p2->unlocked && segment.p2 != exceptPoint;
}

void WanderNpc::leaveOut() {
    currentSegment = nullptr;
    Graphic.leave();
    WanderNpcSystem::Instance().WanderLeave(this);
}

// --- the graphic -----------------------------------------------------------------------------------------------------

WanderNpcGraphic::WanderNpcGraphic(WanderNpc& npc) : npc(npc), woman(SharedRandom().Unit() > 0.5f) {}

// The sex is drawn once in the constructor, so a graphic loaded again stays the same person, and
// initSkinAndColor agrees with it about the mouth.
Text WanderNpcGraphic::TEMPLATE_PATH() const {
    return Text(FigureFolder) + (woman ? "CharacterWorld/World_WomanNPC" : "CharacterWorld/World_ManNPC");
}

void WanderNpcGraphic::OnLoad() {
    WalkerGraphic::OnLoad();
    if (!MainFigure()) return;
    initSkinAndColor();
    PlayMoving();
}

void WanderNpcGraphic::initSkinAndColor() {
    Ref<Figure> figure = MainFigure();
    // The skin is one of "1" to "5", and has to be chosen before Initialise runs.
    figure->initialSkin = ToText(SharedRandom().IntUpTo(1, WandererSkins));
    figure->Initialise();
    Ref<WalkerDyes> dyes = figure->node->GetOrAdd<WalkerDyes>();
    dyes->hair = npc.Dyes.hair;
    dyes->body = npc.Dyes.body;
    if (woman) dyes->mouth = npc.Dyes.mouth;
    // The texts are filled in only after the component is on the node, so the colours have to be
    // applied once more here.
    dyes->Apply();
}

void WanderNpcGraphic::PlayMoving() {
    PlayFacing("walk", "walk_B");
    ShowShadow(true);
}

}  // namespace deco
