/*
 * Sets up stops of a tour through the fund's windows. Each stop first goes through OpenFund, which
 * prepares the save and opens the main window from its home button. From there it taps on to its
 * own window or opens it directly, and some stops list the buttons by which they are left.
 */
#include "game/ui/tour.h"

#include "game/events/cooking_fund/cooking_fund_main_ui_controller.h"
#include "game/events/cooking_fund/fund_side_windows.h"
#include "game/events/shared/event_rewards.h"

namespace events::cooking_fund {

// In the second restaurant, whose first free reward he has taken.
static void OpenFund(Tour& tour) {
    // The score comes before the claim, because the first stage must be reached for Claim to grant
    // anything. Adding it also starts the fund, without which its home button would not be shown.
    tour.Home({.pastLevel = 2023, .before = [] {
                   Fund().AddBasedScore(2);
                   Fund().Claim(2, CookingFundModel::TabOf(2)->RewardsConfigs[0], false);
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("CookingFundButton");
}

TOUR_STOP(Fund, CookingFundMainUIController) {
    OpenFund(tour);
    tour.leftBy = {"CookingFundMainUI(Clone)/Root/CloseButton"};
}

TOUR_STOP(FundScoreForGems, CookingFundMainUIController) {
    OpenFund(tour);
    // A row with just its id is enough, since BuyTicketSuccess matches on nothing else. This gives
    // the ticket without a purchase.
    Fund().BuyTicketSuccess({.id = CookingFundModel::TabOf(2)->ShopItemId});
    // The window was already open when the ticket came, so it has to be drawn again.
    CookingFundMainUIController::RefreshOpened();
    tour.Tap("BuyExp");
    // The offers lie inside the main window, so they are closed before it.
    tour.leftBy = {"ExpPurchaseContent/CloseButton", "CookingFundMainUI(Clone)/Root/CloseButton"};
}

TOUR_STOP(FundHelp, FundHelpController) {
    OpenFund(tour);
    tour.Tap("InfoButton");
}

TOUR_STOP(FundTicket, GoldTicketPurchasePanelController) {
    OpenFund(tour);
    tour.Tap("BuyTicket");
    tour.leftBy = {"GoldTicketPurchasePanel(Clone)/Root/CloseButton"};
}

TOUR_STOP(TipOfFund, CookingFundTipController) {
    OpenFund(tour);
    tour.Tap("GoldTicket");
}

TOUR_STOP(TipOfFundBox, CookingFundTipGiftController) {
    OpenFund(tour);
    const CFStageRewardsConfig& last = CookingFundModel::TabOf(2)->RewardsConfigs.back();
    // Opened directly with the golden rewards of the last stage; the ticket's node merely serves
    // as the anchor.
    CookingFundTipGiftController::Open(tour.Find("NormalTicket"), ItemsOf(CookingFundModel::RewardsOf(last, true)));
}

}  // namespace events::cooking_fund
