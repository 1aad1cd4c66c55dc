/*
 * Stops of the tour for the roulette windows, each in a state that is awkward to reach by hand.
 * OpenWheel lists the event, lets the stop prepare the model, and then enters through the button
 * at home as a player would.
 */
#include "game/ui/tour.h"

#include "game/events/roulette/windows/roulette_draw_controller.h"
#include "game/events/roulette/windows/roulette_draw_new_controller.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::roulette {

using enum EActivityType;

static void OpenWheel(Tour& tour, EActivityType kind, TextView button, Function<void()> prepare = {}) {
    tour.Home({.pastLevel = PastAllEventConditions, .has = "3002,24", .before = [=] {
                   // The event is listed first, since the preparation works on its model.
                   ListEvent(kind);
                   prepare();
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap(button);
    // The usual way out; stops that end elsewhere replace it after this call.
    tour.leftBy = {"Root/Close"};
}

TOUR_STOP(RouletteOfGems, RouletteDrawController) {
    OpenWheel(tour, OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND, "RouletteDrawButton(Clone)");
}

TOUR_STOP(RouletteOfBoosts, RouletteDrawController) {
    OpenWheel(tour, OPS_EVENT_TYPE_ROULETTE_DRAW_BOOST, "RouletteDrawButton(Clone)", [] { Roulette().OnSpin(); });
}

// The spin made beforehand leads to the lack button, whose tap brings up the balloon this stop is
// about.
TOUR_STOP(RouletteWithoutCoins, RouletteDrawTipBoxController) {
    OpenWheel(tour, OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND, "RouletteDrawButton(Clone)", [] { Roulette().OnSpin(); });
    tour.Tap("LackButton");
    tour.leftBy = {"StartButton"};
}

// Adds wins until the model calls itself full, so it fits any number of needed wins.
TOUR_STOP(RouletteForWins, RouletteDrawNewController) {
    OpenWheel(tour, OPS_EVENT_TYPE_ROULETTE_DRAW_NEW, "RouletteDrawNewButton(Clone)", [] {
        while (!NewRoulette().IsFull()) NewRoulette().AddProgress();
    });
}

TOUR_STOP(RouletteForSale, RouletteDrawNewController) {
    OpenWheel(tour, OPS_EVENT_TYPE_ROULETTE_DRAW_NEW, "RouletteDrawNewButton(Clone)",
              [] { NewRoulette().Refresh(RouletteDrawState::Animating); });
    // Leaves time for the wait and the clip of TurnIntoSpecial.
    tour.settleSeconds = 2.5f;
    // Two taps, because closing the special wheel first raises a question.
    tour.leftBy = {"Root/Close", "ButtonObject/MapButton"};
}

}  // namespace events::roulette
