#include "game/ui/tour.h"
#include "game/guide/teaching.h"
#include "game/second_game/guidance/guidance_handlers.h"
#include "game/second_game/guidance/newbie_mask.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/tour_ways.h"
#include "game/second_game/views/notices.h"

namespace second_game {

TOUR_STOP(SeasideLobby, HomePanel) {
    TourToLobby(tour, 29, [] {
        BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
        BrenvikEnv::Save().Coin = 560;
    });
    tour.leftBy = {"MainGroup/WdBtn"};
}

TOUR_STOP(SeasideGuidance, NewbieMask) {
    TourToLobby(tour, 1);
    Teaching::Instance().IsOff = false;
    ActivateLobbyGuidance();
    tour.stays = true;
}

TOUR_STOP(SeasideTip, UIBrenvikTips) {
    TourToLobby(tour, 2);
    tour.Tap("TopMain/HeadItem");
    tour.settleSeconds = 0.6f;
}

}  // namespace second_game
