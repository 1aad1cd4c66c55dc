/*
 * Moves the player to a neighbouring world by changing the game's state to its town. A tap on the
 * train, or an event from a button or the guide, starts Depart, which plays the departure and then
 * hands over to GotoNextWorldHelper. That helper either enters the next world or opens the window
 * that unlocks it.
 */
#include "game/home/worlds/goto_next_world.h"

#include "engine/motion/animator.h"
#include "engine/ui/pointer.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/home/worlds/ui_new_world_controller.h"
#include "game/home/worlds/world_reports.h"
#include "game/progress/client_mgr.h"

namespace home {

constexpr const char* TrainDeparture = "Cruise_Disappear";

static int NextWorldId() { return ClientMgr::Instance().CurrWorldId + 1; }

// False after the last world, which has no config to follow it, and for a world without
// restaurants.
bool GotoNextWorldHelper::CanGotoNextWorld() {
    const WorldConfig* next = WorldConfigManager::Instance().GetWorldConfig(NextWorldId());
    return next && !next->MapConfigs.empty() && ClientMgr::IsMapOpened(next->MapConfigs[0].MapId);
}

void GotoNextWorldHelper::GotoNextWorld(bool isGuide, const Text& bi) {
    CanGotoNextWorld() ? GotoWorld(NextWorldId(), false, bi) : UINewWorldController::Open(NextWorldId(), isGuide);
}

void GotoNextWorldHelper::GotoWorld(int worldId, bool navigate, const Text& bi) {
    FsmParamDecoration town;
    town.WorldId = worldId;
    town.Navigate = navigate;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, town, true);
    ReportWorldEntered(worldId, bi);
}

// -- The train --------------------------------------------------------------------------------------------------------

void GotoNextWorldTrainController::Created() {
    OnClick(node->Find("Button")->Get<Button>(), this, &GotoNextWorldTrainController::GotoNextWorld);
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::CRUISE_GOTO_NEXT_WORLD, this, &GotoNextWorldTrainController::GotoNextWorld);
    bus.AddEventListener(EventEnum::GUIDE_NEW_WORLD_UNLOCK, this, [this] {
        // Unlike a tap, the guide's event skips the check for an opened world; GotoNextWorld makes
        // it after the animation. A train already leaving ignores further calls.
        if (!departure.IsRunning()) departure = Start(Depart(true, "guide"));
    });
}

void GotoNextWorldTrainController::GotoNextWorld() {
    if (!GotoNextWorldHelper::CanGotoNextWorld()) return UINewWorldController::Open(NextWorldId(), false);
    if (!departure.IsRunning()) departure = Start(Depart(false, "cruise"));
}

// `bi` is taken by value because the routine outlives its caller's arguments.
Routine GotoNextWorldTrainController::Depart(bool isGuide, Text bi) {
    // Held in the routine's frame, so the lock lasts until the world change is asked for, and is
    // also released if the routine is stopped.
    TouchLock lock(this);
    Ref<Animator> animator = node->Find("Train")->Get<Animator>();
    animator->Play(TrainDeparture);
    co_await Seconds(animator->StateSeconds());
    GotoNextWorldHelper::GotoNextWorld(isGuide, bi);
}

// -- The buttons ------------------------------------------------------------------------------------------------------

void GotoNextWorldButtonController::Created() {
    // The button needs no reference to the train, which listens for this event.
    OnClick(node->Get<Button>(), this,
            [] { EventDispatcher::Instance().DispatchEvent(EventEnum::CRUISE_GOTO_NEXT_WORLD); });
}

void GotoWorldButtonController::Created() {
    // The world is worked out at the tap, not at creation: from world 3 it leads to 2.
    OnClick(node->Get<Button>(), this,
            [] { GotoNextWorldHelper::GotoWorld(ClientMgr::Instance().CurrWorldId - 1, true, "lobby"); });
}

}  // namespace home
