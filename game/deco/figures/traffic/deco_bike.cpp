/*
 * Runs a cyclist as a small state machine driven by Update. While he is Moving, a point from which
 * movableTest lets no segment lead on ends in onMoveNextFailed, which makes him stand or leave.
 * Standing sets isReverse, and this one flag then swaps the direction of the segments and the kind
 * of point that stops him. Leaving takes two steps: his segment goes back to the system at once,
 * he himself in the next update.
 */
#include "game/deco/figures/traffic/deco_bike.h"

#include "engine/base/strings.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/global_config_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/town_quality.h"
#include "game/deco/figures/traffic/deco_bike_system.h"

namespace deco {

constexpr int FirstWavingDraw = 81;  // of 100
constexpr int FewestRidingFrames = 50, MostRidingFrames = 299;

// The graphic's template path is read from Config, so loading has to wait for the body, when
// Config is set. It must also precede SetBornData, which already plays an animation. The current
// world needs a path map.
DecoBike::DecoBike(const TableBike& config, Ref<PathSegment> bornSegment) : DecoMovable(*this), Config(config) {
    moveSpeed = config.moveSpeed;
    Ref<DecoWorld> world = DecoManager::Current()->CurrentWorld;
    pathMap = world->PathMap();
    segmentList = pathMap->GetValidSegmentForBike();
    LoadGraphic(world->PinchMap()->node);
    SetBornData(bornSegment);
}

void DecoBike::SetBornData(Ref<PathSegment> bornSegment) {
    statusType = StatusType::Moving;
    liveStatus = LiveStatus::Living;
    // The system hands out only segments with an end where bikes are born, so if p2 is not that
    // end, p1 is.
    StartOn(bornSegment, bornSegment->GetBegin(bornSegment->p2->pointType == PointType::BikeBorn));
    PlayMoving();
}

void DecoBike::Update(float deltaTime) {
    if (statusType == StatusType::Moving) {
        updateMoving(deltaTime);
        // Moving may have made him stand or leave, so the status is tested again; otherwise a
        // newly drawn riding animation could replace the standing one.
        if (statusType == StatusType::Moving) CountRidingFrame();
    } else if (statusType == StatusType::Stand) {
        if ((secondsToStand -= deltaTime) <= 0) switchToMove();
    } else if (statusType == StatusType::Leave) {
        leaveOut();
    }
    Graphic.update(deltaTime);
}

// --- there and back --------------------------------------------------------------------------------------------------

// From where he turns or leaves no way leads on, and onMoveNextFailed takes over.
bool DecoBike::movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) {
    if (TurnsAt(*beginPoint) || LeavesAt(*beginPoint)) return false;
    // The excepted point keeps him from going straight back where the search rules that end out.
    return segment.GetBegin(isReverse) == beginPoint && segment.GetEnd(isReverse) != exceptPoint;
}

void DecoBike::onMoveNextFailed() {
    // The two tests need opposite values of isReverse, so they never both hold: a turning point
    // counts only on the way out, a birthplace only on the way back.
    if (TurnsAt(*EndPoint()))
        Stay();
    else if (LeavesAt(*EndPoint()))
        switchToLeave();
}

void DecoBike::RideOn() {
    if (!moveNext(false)) onMoveNextFailed();
}

void DecoBike::Stay() {
    GlobalConfigManager& settings = GlobalConfigManager::Instance();
    secondsToStand = SharedRandom().Float(settings.GetGlobalNumberConfig("deco_bike_stay_min"),
                                          settings.GetGlobalNumberConfig("deco_bike_stay_max"));
    // Has to be set before he rides on. TurnsAt is then false at this same point, so movableTest
    // lets him go; with the flag still false he would stop here again.
    isReverse = true;
    statusType = StatusType::Stand;
    Graphic.PlayStand();
}

void DecoBike::switchToMove() {
    // Set before RideOn, which may find no way and change the status to Stand or Leave; set
    // afterwards, it would undo that.
    statusType = StatusType::Moving;
    PlayMoving();
    RideOn();
}

void DecoBike::switchToLeave() {
    statusType = StatusType::Leave;
    // Needs currentSegment, so it must run while he is still on it.
    DecoBikeSystem::Instance().UnspawnBornSegment(currentSegment);
}

void DecoBike::leaveOut() {
    statusType = StatusType::None;
    Graphic.leave();
    DecoBikeSystem::Instance().Remove(this);
}

// --- waving ----------------------------------------------------------------------------------------------------------

void DecoBike::PlayMoving() {
    // The draws 81 to 99 wave, which is 19 in 100.
    SharedRandom().IntBelow(0, 100) >= FirstWavingDraw ? Graphic.PlayMovingWithHand() : Graphic.PlayMoving();
}

// Counts updates, not seconds, so a faster frame rate changes the animation sooner. A maximum of 0
// means that none is drawn yet. With 50 drawn, the animation is chosen anew once the counter has
// reached 51; both numbers are then cleared and the next riding frame draws another maximum.
void DecoBike::CountRidingFrame() {
    if (changeMovingMaxNumber == 0)
        changeMovingMaxNumber = SharedRandom().IntUpTo(FewestRidingFrames, MostRidingFrames);
    if (changeMovingNumber > changeMovingMaxNumber) {
        changeMovingNumber = changeMovingMaxNumber = 0;
        PlayMoving();
    }
    ++changeMovingNumber;
}

// --- his graphic -----------------------------------------------------------------------------------------------------

Text DecoBikeGraphic::TEMPLATE_PATH() const {
    return Text(FigureFolder) + (IsTownLively() ? "Cyclist/" : "Cyclist.SD/") + bike.Config.templateName;
}

void DecoBikeGraphic::OnLoad() {
    DecoMovableGraphic::OnLoad();
    if (MainFigure()) randomPaint();
}

void DecoBikeGraphic::randomPaint() {
    if (bike.Config.colorChangeParts.empty()) return;
    // One row serves the whole bike, so its parts match. A slot whose name contains "color_bike"
    // takes paintColorBike, any other takes paintColor.
    const TableBikePaint& paint = IListExtensions::Random(DecorationConfigManager::Instance().BikePaintList);
    for (const Text& slot : bike.Config.colorChangeParts)
        Paint(slot, Contains(slot, "color_bike") ? paint.paintColorBike : paint.paintColor);
}

}  // namespace deco
