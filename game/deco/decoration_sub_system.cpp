/*
 * Enters the town's bike, car and stroller systems in the shared list and takes them out again;
 * TownTraffic names them once for both.
 */
#include "game/deco/decoration_sub_system.h"

#include "game/deco/figures/people/wander_npc_system.h"
#include "game/deco/figures/traffic/deco_bike_system.h"
#include "game/deco/figures/traffic/deco_car_system.h"

namespace deco {

static std::array<IDecrationable*, 3> TownTraffic() {
    return {&deco::DecoBikeSystem::Instance(), &deco::DecoCarSystem::Instance(), &deco::WanderNpcSystem::Instance()};
}

void DecorationSubSystem::Init() {
    for (IDecrationable* system : TownTraffic()) RegisterDecoSystem(system);
}

void DecorationSubSystem::Release() {
    // Walks a copy, since a system that takes itself out while clearing would break a walk over
    // the list itself.
    for (IDecrationable* system : std::vector(systems)) system->Clear();
    for (IDecrationable* system : TownTraffic()) UnRegisterDecoSystem(system);
}

void DecorationSubSystem::RegisterDecoSystem(IDecrationable* system) {
    if (system && std::ranges::find(systems, system) == systems.end()) systems.push_back(system);
}

}  // namespace deco
