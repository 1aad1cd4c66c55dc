/*
 * Leads the tour to views of the second game. Each stop first calls TourToLobby with its own
 * level, and where its view isn't the lobby itself, goes on from there by a tap or a call.
 */
#include "game/ui/tour.h"
#include "game/guide/teaching.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/guidance/guidance_handlers.h"
#include "game/second_game/guidance/newbie_mask.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/tour_ways.h"
#include "game/second_game/views/notices.h"

namespace second_game {

TOUR_STOP(SeasideLobby, HomePanel) {
    TourToLobby(tour, 29, [] {
        // Done before the lobby is entered, so it comes up with these values already in the save.
        BrenvikEnv::Save().RemoveAdPlayedTimes = 9;
        BrenvikEnv::Save().Coin = 560;
    });
    tour.leftBy = {"MainGroup/WdBtn"};
}

TOUR_STOP(SeasideGuidance, NewbieMask) {
    TourToLobby(tour, 1);
    // Switched on before the guidance below is started.
    Teaching::Instance().IsOff = false;
    ActivateLobbyGuidance();
    tour.stays = true;
}

TOUR_STOP(SeasideStore, BrenvikStoreUIController) {
    TourToLobby(tour, 29);
    tour.Tap("TopMain/Root/ShopBtn");
}

TOUR_STOP(SeasideStoreForCoins, BrenvikStoreUIController) {
    TourToLobby(tour, 8);
    // Asks the bridge for a need of 900 coins, where the stop above taps the lobby's button.
    GamePlayBridge::Instance().PopupShop(900, "buy_item");
}

TOUR_STOP(SeasideOffer, BrenvikLuckyBundleController) {
    TourToLobby(tour, 29);
    tour.Tap("ButtonMovieGiftPack");
}

TOUR_STOP(SeasideTip, UIBrenvikTips) {
    TourToLobby(tour, 2);
    tour.Tap("TopMain/HeadItem");
    tour.settleSeconds = 0.6f;
}

}  // namespace second_game
