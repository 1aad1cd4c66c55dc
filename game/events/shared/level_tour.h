// For the tour's stops that show an event in a level.
#pragma once

#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"
#include "game/live/event_tour.h"
#include "game/ui/home_screen.h"
#include "game/ui/tour.h"

namespace events {

constexpr int LevelWithEvents = 2031;  // past the conditions of them all

// Needs a running level: the pointers on the way are followed without a test.
inline LevelCollection& LevelOnTour() { return *MyMain::myGame().GetTinyGame()->Level(); }

inline void OpenLevelWindow(Tour& tour) {
    // Waits first, because the home screen may not take taps yet.
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("NextLevelButton/NextLevelButton");
    tour.leftBy = {"Root/close"};
}

inline void WaitForKitchen(Tour& tour) {
    // The order of the conditions matters: GetTinyGame is followed only once IsInTinyGame holds. A
    // paused level does not count as ready.
    tour.WaitUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; }, 20);
}

inline void WinAtOnce() {
    // A reference, so the score is raised to exactly what is needed in the level itself before the
    // end of the game is dispatched.
    LevelResult& result = LevelOnTour().LevelResult;
    result.CurrentScore = result.NeedScore;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

inline void TapExitInPause(Tour& tour) {
    tour.Tap("PauseButton");
    tour.Tap("ExitButton");
}

}  // namespace events
