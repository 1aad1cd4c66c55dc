// How the cooking fund is tied into the rooms below it.
#include "game/config/texts/localization_manager.h"
#include "game/cooking/results/result_hooks.h"
#include "game/events/cooking_fund/cooking_fund_main_ui_controller.h"
#include "game/events/cooking_fund/fund_side_windows.h"
#include "game/events/shared/event_button.h"
#include "game/framework/start_hooks.h"
#include "game/progress/progress_hooks.h"
#include "game/ui/home_buttons.h"
#include "game/ui/picture_utils.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::cooking_fund {

constexpr int GoldTicketProductType = 42;

// Answers in three ways: nullopt when the row is no ticket of the fund, an empty set when the
// ticket is all there is, and a filled one for late golden rewards, which are then still to be
// granted.
static std::optional<RewardSet> GrantGoldTicket(const Sale& sale) {
    const CFTabConfig* tab = Fund().BuyTicketSuccess(sale.row);
    if (!tab) return std::nullopt;
    if (Ref offer = OpenedWindow<GoldTicketPurchasePanelController>()) offer->OnBack();
    // While claiming is possible, the player collects the gold in the window. Afterwards the
    // ticket would open nothing, so what was reached is handed over with the sale.
    RewardSet late = Fund().IsCanClaim() ? RewardSet() : CookingFundModel::TakeReachedGold(tab->BindCookingId);
    // Comes after the ticket and the late claims are saved, so that the window draws both.
    CookingFundMainUIController::RefreshOpened();
    if (!late.empty()) return late;
    TellOfFund("&key.UI_Cooking_Fund_Gold_Tickets_Purchased_Tips",
               LocalizationManager::Instance().GetLocalizedString(tab->GoldName));
    return RewardSet();
}

// The sale has its own display, so this shows the late gold. An empty set was already answered by
// the dialog in GrantGoldTicket.
static void ShowLateGold(const Sale&, const RewardSet& late) {
    if (!late.empty()) CommonGetRewardController::Open(late);
}

static void ShowScoreOfWin(Ref<Node> parent, int mapId) {
    const CFTabConfig* tab = CookingFundModel::TabOf(mapId);
    // The same time check as in AddBasedScore, so a win that earns no score shows none. The amount
    // below is likewise the ScoreRatio added there.
    if (!tab || !Fund().IsCanAddBaseScore()) return;
    Ref<Node> score = CreateFrom(Format("Prefabs/UI/{0}CookingFundLevelWinExp", FundWindows), parent);
    score->Find("Icon")->Get<Image>()->sprite = CommonUtils::GetRewardImage(tab->SmallIcon);
    score->Find("Text")->Get<Label>()->text = Format("+{0}", CookingFundModel::ScoreRatio());
}

// The button waits for the first win, which starts the fund.
static bool IsFundShown() {
    // HasStarted has to come first: IsCanClaim would otherwise start the fund merely because the
    // home screen asked about its button.
    return CookingFundModel::HasStarted() && !CookingFundModel::Tabs().empty() && Fund().IsCanClaim();
}

void EnterFeature() {
    StartHooks::MarkCFNewPlayer.Enter(CookingFundModel::MarkCFNewPlayer);
    ResetCookingFundBaseScore.Enter(CookingFundModel::SetBasedScoreForDebug);
    AddCookingFundBaseScore.Enter([](int mapId) { Fund().AddBasedScore(mapId); });
    CreateCookingFundExp.Enter(ShowScoreOfWin);
    ProductKinds::Instance().Enter(GoldTicketProductType,
                                   {.grant = GrantGoldTicket, .hasOwnDisplay = true, .granted = ShowLateGold});
    HomeButtons::Enter(HomeButton::CookingFund, {.open = CookingFundMainUIController::Open,
                                                 .canOpen = IsFundShown,
                                                 .count = [] { return Fund().ClaimableCount(); },
                                                 .timeLeft = [] { return Fund().LeftTimeString(); }});
}

}  // namespace events::cooking_fund
