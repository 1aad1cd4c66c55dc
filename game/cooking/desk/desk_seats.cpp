// Where customers come in and where they stand.
#include <algorithm>
#include <cmath>

#include "engine/assets/template.h"
#include "engine/base/error.h"
#include "engine/base/random.h"
#include "game/assets/path_manager.h"
#include "game/assets/resources_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/debug_util.h"

namespace cooking {

void DeskController::SetUpSeats() {
    Text bubblePath = Text(PathManager::CookingTemplatePrefix) + "Common/OrderFrame";
    Ref<Template> bubbleTemplate = ResourcesManager::Instance().LoadResource<Template>(bubblePath);
    // Checked before the loop, so that a missing bubble raises an error before any seat has been
    // set up.
    if (!bubbleTemplate) throw Error(Format("The order bubble {0} is missing", bubblePath));

    // The map counts seats from 1, the list from 0: Seat1 becomes seats[0].
    for (int i = 1; i <= GameCommonConst::C_SeatCount; ++i) {
        Ref<Node> seat = Require(Format("NPC/Seat{0}", i));
        Ref<Node> bubble = bubbleTemplate->Create(seat);
        // The food pictures are prepared now, while the bubble waits hidden until a customer
        // orders.
        bubble->GetOrAdd<OrderFrameController>()->PreloadOrderFood(*collection);
        bubble->SetActive(false);
        seats.push_back({seat});
    }
}

void DeskController::FitEntrances() {
    for (int i = 1; i <= GameCommonConst::C_EntranceCount; ++i)
        Entrances.push_back(Require(Format("NPC/Entrance{0}", i)));

    // These are the positions as drawn in the map, so they must be read before
    // PutEntrancesOffScreen moves the doors.
    Vec3 left = Entrances[0]->LocalPosition(), right = Entrances[1]->LocalPosition();
    float screenWidth = node->Width(), doorWidth = Entrances[0]->Width();
    // Doors at -700 and 700 with a width of 200 give a drawn way of 1200; a screen 1500 wide then
    // gives a ratio of 1.25.
    ScreenScaleRatio = screenWidth / (std::abs(left.x) + std::abs(right.x) - doorWidth);
    DebugUtil::Log("screenWidth = {0} ScreenScaleRatio = {1}", screenWidth, ScreenScaleRatio);
    PutEntrancesOffScreen();
}

void DeskController::PutEntrancesOffScreen() {
    // The size may change before the entrances have been collected.
    if (Entrances.size() < GameCommonConst::C_EntranceCount) return;
    Vec3 left = Entrances[0]->LocalPosition(), right = Entrances[1]->LocalPosition();
    // For a screen of 1500 and a door of 200 this is 850, so a centred door touches the screen's
    // edge at 750 from outside.
    float outside = (node->Width() + Entrances[0]->Width()) / 2;
    Entrances[0]->SetLocalPosition({-outside, left.y, left.z});
    Entrances[1]->SetLocalPosition({outside, right.y, right.z});
}

Ref<Node> DeskController::GetEmptySeat() {
    List<int> candidates;
    for (int i = 0; i < seats.size(); ++i) {
        // The fixed index counts from 1, so 2 allows only seats[1]. If that seat is taken, there
        // is none to give, even when others are free.
        bool isAllowed = fixedCustomerPositionIndex <= 0 || fixedCustomerPositionIndex == i + 1;
        if (isAllowed && !seats[i].isTaken) candidates.push_back(i);
    }
    if (candidates.empty()) return nullptr;

    // The list has at least one entry here, so the upper bound is not below 0.
    Seat& seat = seats[candidates[SharedRandom().IntUpTo(0, candidates.size() - 1)]];
    seat.isTaken = true;
    return seat.node;
}

int DeskController::GetEmptySeatCount() const {
    int free = static_cast<int>(std::ranges::count(seats, false, &Seat::isTaken));
    // With a fixed seat, one taken seat anywhere makes the count 0. GetEmptySeat does not check
    // this itself: it looks at the fixed seat alone.
    return fixedCustomerPositionIndex > 0 && free < seats.size() ? 0 : free;
}

void DeskController::ResetSeatByName(TextView seatName) {
    for (Seat& seat : seats)
        if (seat.node->Name() == seatName) seat.isTaken = false;
}

void DeskController::FreeSeats() {
    for (Seat& seat : seats) seat.isTaken = false;
    ReSetFixedCustomerPositionIndex();
}

void DeskController::TopSeats() {
    // Each seat in turn becomes the last sibling, so they also keep their own order among
    // themselves.
    for (const Seat& seat : seats) seat.node->SetAsLastSibling();
}

}  // namespace cooking
