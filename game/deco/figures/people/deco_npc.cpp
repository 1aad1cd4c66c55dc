/*
 * Leads a person through the points of their area, from arrival to departure. TryToSpawn puts them
 * at a point, and performPointAction chooses by the point's type whether they stay, sit, eat, wait
 * or walk on. From then on Update acts on status, while liveStatus tells whether they are coming
 * in, living here or on the way out, which decides what a door or a bus stop means to them. Points
 * are shared: whoever goes on must release the old one by NpcLeave, or it stays taken for
 * everybody else.
 */
#include "game/deco/figures/people/deco_npc.h"

#include "engine/motion/figure.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/people/spawn_places.h"
#include "game/deco/figures/traffic/deco_car_system.h"

namespace deco {

// A door opens, say.
static void TriggerNodeOf(const PathPoint& point) {
    // The segments come from GetValidSegmentForNpc, which passes only those whose two ends have
    // rows.
    const TableNpcPoint& row = *point.PointConfig();
    Ref<DecoNode> node = row.nodeTrigger > 0 ? DecoManager::Current()->FindNode(row.nodeTrigger) : nullptr;
    if (node) node->PlayAction(DecoNodeAction(row.nodeAction));
}

static void noticeCarToMove(const PathPoint& kerb) {
    // Searched backwards, from the kerb to the road point whose row names it: for kerb 30, a row 7
    // with spawnNpcPoint 30 leads to point 7.
    const TableNpcPoint* stop = FindRow(DecorationConfigManager::Instance().NpcPointList, &TableNpcPoint::spawnNpcPoint,
                                        kerb.PointConfig()->id);
    if (Ref<PathPoint> roadPoint = stop ? DecoWorld::PathPointLib().Get(stop->id) : nullptr)
        DecoCarSystem::Instance().OnPickNPC(roadPoint);
}

// --- coming ----------------------------------------------------------------------------------------------------------

DecoNpc::DecoNpc(const TableNpc& config, Ref<DecoArea> area) : DecoMovable(*this), Config(config), Area(area) {
    pathMap = area->World->PathMap();
    // Without a path map the list stays empty. It is taken once; whether a point is unlocked and
    // free at the moment is left to movableTest.
    if (pathMap) segmentList = pathMap->GetValidSegmentForNpc(area->ValidNpcPointList);
}

bool DecoNpc::TryToSpawn(bool fromInitAreaInit, int specifiedPointId) {
    if (currentSegment) EndPoint()->NpcLeave(this);  // he begins anew
    // A given point comes first; otherwise the first filling of an area puts people in places to
    // stay, and later ones come in through a door.
    bool isThereAlready = fromInitAreaInit && specifiedPointId == NoSpecifiedPoint;
    std::optional<SpawnPlace> place = specifiedPointId != NoSpecifiedPoint ? PlaceAtPoint(segmentList, specifiedPointId)
                                      : isThereAlready                     ? FreePlaceToStay(segmentList)
                                                                           : FreeDoor(segmentList);
    if (!place) {
        // Also tells the area, so a failed attempt ends like a departure.
        leaveOut();
        return false;
    }
    LoadGraphic(Area->SceneObject());
    StartOn(place->segment, place->point);
    if (isThereAlready) reverseDirection = false;  // he has this segment behind him
    // Has to be set before performPointAction, whose door and bus branches depend on it.
    liveStatus = isThereAlready ? LiveStatus::Living : LiveStatus::In;
    // Holds for the point types that performPointAction passes over; the others set their own
    // status.
    status = Status::Stay;
    stayingDuration = 0;
    // Comes before performPointAction, which may send him on at once and release the point; the
    // other way round he would stay listed at a place he has left.
    place->point->NpcReach(this);
    performPointAction(place->point->pointType);
    return true;
}

// --- strolling -------------------------------------------------------------------------------------------------------

void DecoNpc::Update(float deltaTime) {
    // Sitting and eating end by stayTime too. WaitingBus has no branch here, so he stands until
    // MoveToBus is called.
    if (status == Status::Stay || status == Status::Sit || status == Status::Eat)
        updateStaying(deltaTime);
    else if (status == Status::Moving)
        updateMoving(deltaTime);
    else if (status == Status::Leave)
        leaveOut();
    Graphic.update(deltaTime);
}

bool DecoNpc::movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) {
    Ref<PathPoint> target = segment.OtherEnd(beginPoint);
    // Both must hold: unlocked opens the point to people at all, ReachAvailable asks whether it is
    // free, unreserved and past its pause.
    return target && target != exceptPoint && target->unlocked && target->ReachAvailable();
}

// Who has only just come doesn't turn back.
void DecoNpc::updateStaying(float deltaTime) {
    if (!currentSegment) return;
    stayingDuration += deltaTime;
    // If no way is free, stayingDuration is not reset, so he tries again in the next update.
    if (stayingDuration >= EndPoint()->PointConfig()->stayTime) WalkOn(!IsLiving());
}

bool DecoNpc::WalkOn(bool exceptionRequiredForce) {
    // Remembered now, because EndPoint may be another one after moveNext. It is released only once
    // there is a way on, so until then nobody else takes his place.
    Ref<PathPoint> here = EndPoint();
    if (!moveNext(exceptionRequiredForce)) return false;
    here->NpcLeave(this);
    liveStatus = LiveStatus::Living;
    switchToMove();
    return true;
}

// Also a point that he has reached on his way out, after he missed his exit: a car would come for him there.
void DecoNpc::OnMoveToNewSeg() {
    BeginPoint()->NpcPass();
    BeginPoint()->NpcLeave(this);
}

void DecoNpc::switchToMove() {
    status = Status::Moving;
    // Each walk starts at the beginning of its segment, and the next stay counts from zero.
    currentJurney = stayingDuration = 0;
    Graphic.PlayMoving();
}

// --- at a point ------------------------------------------------------------------------------------------------------

void DecoNpc::performPointAction(PointType pointType) {
    switch (pointType) {
        case PointType::Normal:
            return switchToStaying();
        case PointType::Sit:
            return switchToSit();
        case PointType::Eat:
            return switchToEat();
        case PointType::FrontDoor:
            return switchToFrontDoor();
        case PointType::BusStation:
            return switchToBusStation();
        case PointType::InOutRestaurant:
        case PointType::InOutBus:
            return switchToInOut();
        // Points for cars, bikes and strollers leave him as he is.
        default:
            return;
    }
}

void DecoNpc::switchToStaying() {
    Graphic.playIdle();
    status = Status::Stay;
    stayingDuration = 0;
}

void DecoNpc::switchToSit() {
    Graphic.SetDirection(EndPoint()->isLeft, EndPoint()->isFront);
    Graphic.playSitdown();
    status = Status::Sit;
}

void DecoNpc::switchToEat() {
    // The sitting comes first because playEat only queues its animation behind it; the status Sit
    // that it sets is then replaced.
    switchToSit();
    Graphic.playEat();
    status = Status::Eat;
}

void DecoNpc::switchToFrontDoor() {
    // Who comes in walks on at once, or stays until updateStaying finds a way. Who lives here
    // takes the door as his way out.
    if (liveStatus == LiveStatus::In) {
        if (!WalkOn(false)) switchToStaying();
    } else if (IsLiving()) {
        TriggerNodeOf(*EndPoint());
        moveToLeave();
    }
}

void DecoNpc::switchToBusStation() {
    if (liveStatus == LiveStatus::In) {
        if (!WalkOn(true)) switchToStaying();
    } else if (IsLiving()) {
        status = Status::WaitingBus;
        Graphic.playIdle();
    }
}

void DecoNpc::switchToInOut() {
    if (liveStatus == LiveStatus::In) {
        TriggerNodeOf(*BeginPoint());
        // He came in at the near end of his segment, so that is the point to free; he then walks
        // along this segment without choosing another.
        BeginPoint()->NpcLeave(this);
        switchToMove();
    } else if (liveStatus == LiveStatus::Out) {
        // The next Update takes him out. Only the bus exit has a car to tell.
        status = Status::Leave;
        if (EndPoint()->pointType == PointType::InOutBus) noticeCarToMove(*EndPoint());
    } else if (!WalkOn(false)) {
        switchToStaying();  // he has strayed here, and must not go on blocking it
    }
}

// --- going -----------------------------------------------------------------------------------------------------------

bool DecoNpc::MoveToBus() { return moveToLeave(); }

bool DecoNpc::moveToLeave() {
    Ref<PathPoint> here = EndPoint();
    // Freed before the search, so the point is open to others whether or not an exit is found.
    here->NpcLeave(this);
    liveStatus = LiveStatus::Out;
    switchToMove();
    // Only exits one segment away are found, and the first in the list is taken.
    auto exit = std::ranges::find_if(segmentList, [&](Ref<PathSegment> segment) {
        return segment->ContainsBeginTarget(here, PointType::InOutRestaurant) ||
               segment->ContainsBeginTarget(here, PointType::InOutBus);
    });
    if (exit == segmentList.end()) {
        DebugUtil::LogError("未查询到离开点，错误");
        // Nobody can leave on foot from here, so he is taken out on the spot, and MoveToBus
        // returns false.
        leaveOut();
        return false;
    }
    StartOn(*exit, here);
    // Reserves the exit, so that ReachAvailable turns others away while he is walking to it.
    EndPoint()->Order();
    return true;
}

void DecoNpc::leaveOut() {
    // Frees his point and his graphic before the area hears that he is gone.
    Destory();
    Area->NpcLeave(this);
}

void DecoNpc::Destory() {
    // EndPoint needs the segment, so the point is released before that is cleared. A second call
    // finds no segment and skips this.
    if (currentSegment) EndPoint()->NpcLeave(this);
    currentSegment = nullptr;
    status = Status::Idle;
    Graphic.leave();
}

// --- his graphic -----------------------------------------------------------------------------------------------------

Text DecoNpcGraphic::TEMPLATE_PATH() const { return Text(FigureFolder) + "CharacterWorld/" + npc.Config.templateName; }

void DecoNpcGraphic::ShowGraphic(bool show) {
    // In preview mode a call to show is passed over, while one to hide still gets through.
    if (!show || !npc.Area->World->IsPreviewMode()) WalkerGraphic::ShowGraphic(show);
}

void DecoNpcGraphic::PlayMoving() {
    PlayFacing(npc.Config.walk, npc.Config.walk_B);
    ShowShadow(true);
}

void DecoNpcGraphic::playIdle() {
    Play(npc.Config.idle);
    ShowShadow(true);
}

void DecoNpcGraphic::playSitdown() {
    // Played once and not looped, so that an animation queued behind it can follow.
    Play(npc.Config.sitdown, false);
    ShowShadow(false);
}

void DecoNpcGraphic::playEat() {
    // Queue instead of Play, which lets the sitting down finish before the eating loops.
    if (MainFigure() && !MainFigure()->Queue(npc.Config.eat, true))
        DebugUtil::LogError("{0} Animation not found: {1}", npc.Config.templateName, npc.Config.eat);
}

}  // namespace deco
