// For the tour's stops in the second game.
#pragma once

#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/second_game/views/brenvik_transition.h"
#include "game/ui/tour.h"

namespace second_game {

// By the badge. The day's popups are over, unless `before` changes that.
inline void TourToLobby(Tour& tour, int level, const Function<void()>& before = {}) {
    tour.Home({.pastLevel = 1013, .has = {}, .before = [=] {
                   BrenvikEnv::SetCurrentMainLevel(level);
                   SevenSignModel::NotePopup();
                   BrenvikEnv::Save().IceBreakTodayPopTimes = 99;
                   before();
               }});
    tour.Tap("BrenvikEntryButton");
    tour.Find("UILobby(Clone)");
    tour.WaitUntil([] { return !BrenvikTransition::IsShowing(); });
}

}  // namespace second_game
