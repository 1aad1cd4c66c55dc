/*
 * Starts a real level inside the whole application and plays it through touches and ticks. The
 * constructor first fills the launch plan and its hooks, then sends the game to Login, so whatever
 * the launch reads must be set before that change of state. Afterwards TapStation and CookFor find
 * their targets through OpenStations, and RunUntil is the bounded wait on which RunUntilPlaying
 * rests.
 */
#include "tests/cooking/level_game.h"

#include <gtest/gtest.h>

#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"
#include "game/launch/launch_plan.h"
#include "game/ui/loading_transition_controller.h"
#include "tests/support/seen_offers.h"

namespace cooking {

constexpr float BlindCookFrameSeconds = 1.0f / 20;

// A station counts as open while the desk gives it a screen point. The order is food, then cook,
// then plate stations, and CookFor goes round in that order.
List<Ref<BaseComponent>> LevelGame::OpenStations() const {
    const DeskController& desk = *Level().DeskCtr;
    List<Ref<BaseComponent>> open;
    auto add = [&](const auto& stations) {
        for (Ref<BaseComponent> station : stations)
            if (desk.ScreenPointOf(station)) open.push_back(station);
    };
    add(desk.FoodComponents);
    add(desk.CookComponents);
    add(desk.PlateComponents);
    return open;
}

LevelGame::LevelGame(const LevelPlan& wantedPlan)
    : RunningGame(wantedPlan.around, wantedPlan.screen), plan(wantedPlan) {
    if (plan.before) plan.before(*this);
    if (plan.robotSkill) RobotSettings::Instance().StandIn(*plan.robotSkill);
    TinyGameFsmParam& wanted = launch::LaunchPlan::Instance().Level.emplace();
    wanted.LevelID = plan.levelId;
    wanted.BoostIds = plan.boosts;
    wanted.ExtralMode = plan.isChallenge;
    launch::LaunchPlan::Instance().Seed = plan.seed;
    // The row is changed in the level's own copy of its config, and ResetByGame follows so that
    // the level is set up again from the changed values and with the boosts.
    if (plan.row)
        LevelHooks::Instance().Gathered.Add(&MyMain::myGame(), [this](LevelCollection& level) {
            plan.row(level.CopyConfig);
            level.ResetByGame(plan.boosts);
        });
    launch::LaunchPlan::Instance().WhenLoggedIn = [] { HaveSeenOffers(), HaveTakenDailyPresents(); };
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
    Tick();
    if (plan.skipsTarget) RunUntilPlaying();
}

void LevelGame::TapStation(TextView name) {
    for (Ref<BaseComponent> station : OpenStations())
        if (station->node->Name() == name) return Tap(*Level().DeskCtr->ScreenPointOf(station));
    // This marks the test as failed but doesn't stop it, so the test's next lines still run.
    ADD_FAILURE() << "no station \"" << name << "\" takes taps";
}

void LevelGame::CookFor(float seconds) {
    // The list is taken once, so a station that opens later isn't tapped in this call. The turn
    // outlives the call, so the next CookFor goes on where this one stopped.
    List<Ref<BaseComponent>> stations = OpenStations();
    // A tap takes two frames of 0.05 seconds, one for each phase, so 20 seconds make about 200
    // taps. A pause is noticed only between taps.
    for (; seconds > 0 && !Play().IsPause; seconds -= 2 * BlindCookFrameSeconds) {
        Vec2 pixel = *Level().DeskCtr->ScreenPointOf(stations[turn++ % stations.size()]);
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
            Input::Current().ReportTouch(0, phase, pixel);
            Tick(BlindCookFrameSeconds);
        }
    }
}

void LevelGame::RunUntil(const Function<bool()>& isSo, float atMostSeconds, float step) {
    // The condition is asked before the limit, so one that already holds costs no tick. ASSERT_LT
    // leaves just this function, and the caller goes on after a failure.
    for (float waited = 0; !isSo(); waited += step) {
        ASSERT_LT(waited, atMostSeconds) << "waited in vain" << (errors.empty() ? "" : ": " + errors.front()).Chars();
        Tick(step);
    }
}

void LevelGame::RunUntilPlaying() {
    // The order matters: Play() dereferences the running level, so IsInTinyGame must be asked
    // first.
    RunUntil([this] {
        return MyMain::myGame().IsInTinyGame() && !Play().IsPause && !LoadingTransitionController::IsOpen();
    });
}

}  // namespace cooking
