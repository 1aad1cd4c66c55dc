/*
 * Shows the cooking fund: a tab for each restaurant, its row of stages with a gold and a normal
 * prize, the score bar and the score on sale for gems. CurrentMapId is the state they share, and
 * RefreshByMapId redraws everything for it from the model. Opening, choosing a tab, claiming,
 * buying score and coming back to the window all end there. Cells are made once and refilled for
 * whichever tab is shown. Claims and purchases first check that the fund still runs, since it may
 * end while the window is open.
 */
#include "game/events/cooking_fund/cooking_fund_main_ui_controller.h"

#include "engine/base/strings.h"
#include "engine/ui/layout.h"
#include "game/config/cooking/cf_config_manager.h"
#include "game/config/table_manager.h"
#include "game/config/tables/global_tables.h"
#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/events/cooking_fund/fund_side_windows.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_rewards.h"
#include "game/progress/cooking_data_utils.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/common_windows.h"
#include "game/ui/picture_utils.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::cooking_fund {

// A notice with a single way out: there is no close button, so whatever is passed as the last
// argument hangs on OK.
void TellOfFund(TextView key, const Text& filledIn, Function<void()> then) {
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = LocalizationManager::Instance().GetLocalizedStringWithFormat(key, filledIn),
         .OKCallback = std::move(then),
         .HasCloseButton = false});
}

// True means that the player has been told and the caller must stop. The windows stay until he
// confirms; then the ticket panel and the main window are both closed.
bool TellIfFundIsOver() {
    if (Fund().IsCanClaim()) return false;
    TellOfFund("&key.UI_Cooking_Fund_Ended_Tips_text", "", [] {
        UIManager::CloseWindow<GoldTicketPurchasePanelController>();
        UIManager::CloseWindow<CookingFundMainUIController>();
    });
    return true;
}

// Goes through the room table until the id matches. An id without a room gives an empty name, not
// an error.
static Text RestaurantName(int mapId) {
    for (const TableCooking_Room& room : TableManager::Instance().GetTable<TableCooking_Room>())
        if (room.id == mapId) return LocalizationManager::Instance().GetLocalizedString(room.MapNameKey);
    return "";
}

// --- a stage ---------------------------------------------------------------------------------------------------------

void CookingFundRewardCellController::Created() {
    view.Bind(node);
    // The gold and the normal side have the same parts, so one loop wires both and hands the side
    // on to the handlers.
    for (bool isGold : {true, false}) {
        OnClick(ViewOf(isGold).claim, this, [this, isGold] { OnClaim(isGold); });
        OnClick(ViewOf(isGold).button, this, [this, isGold] { OnPrizeTapped(isGold); }, false);
    }
}

// Called again whenever the cell is reused for another stage or tab. The id and the stage must be
// stored before ShowPrize, which reads them, as the tap handlers do later.
void CookingFundRewardCellController::Init(int shownMapId, const CFStageRewardsConfig& shownStage) {
    mapId = shownMapId;
    stage = shownStage;
    view.number->text = view.reachedNumber->text = ToText(stage.Id);
    view.reached->SetActive(CookingFundModel::IsStageUnlock(mapId, stage.Id));
    ShowPrize(true);
    ShowPrize(false);
}

// One item is shown by its icon and amount, several by a gift that hides them until tapped, and
// none by neither.
void CookingFundRewardCellController::ShowPrize(bool isGold) {
    const PrizeView& prize = ViewOf(isGold);
    List<UIItemData> items = ItemsOf(CookingFundModel::RewardsOf(stage, isGold));
    bool isSingle = items.size() == 1, canClaim = Fund().CanClaim(mapId, stage.Id, isGold);
    prize.gift->SetActive(items.size() > 1);
    prize.icon.node->SetActive(isSingle);
    prize.amount.node->SetActive(isSingle);
    if (isSingle) {
        prize.icon->sprite = ResUtil::GetIcon(items[0].id);
        prize.amount->text = StringUtils::TimesText(items[0]);
    }
    prize.claim.node->SetActive(canClaim);
    // The states rank claimed, then due, then waiting. Waiting means locked on the gold side
    // without a ticket and plain otherwise, so the normal side is not shown as locked.
    RewardState waiting = isGold && !CookingFundModel::IsHaveTicket(mapId) ? RewardState::Locked : RewardState::Plain;
    prize.card->Show(CookingFundModel::IsClaimed(mapId, stage.Id, isGold) ? RewardState::Claimed
                     : canClaim                                           ? RewardState::Due
                                                                          : waiting);
}

// The whole window is refreshed rather than this cell alone, since a claim also changes the
// reminders on the tabs.
void CookingFundRewardCellController::OnClaim(bool isGold) {
    if (TellIfFundIsOver()) return;
    CommonGetRewardController::Open(Fund().Claim(mapId, stage, isGold), RewardSource::Other, {}, false);
    CookingFundMainUIController::RefreshOpened();
}

// Explains a prize that can't be taken yet; one that is claimed or claimable needs no words.
// Several items open the gift's balloon, even on the gold side without a ticket. A single gold
// item without a ticket stays silent. Otherwise the player is told about the restaurant while
// score can still be earned, and about the countdown once only claiming is left.
void CookingFundRewardCellController::OnPrizeTapped(bool isGold) {
    if (CookingFundModel::IsClaimed(mapId, stage.Id, isGold) || Fund().CanClaim(mapId, stage.Id, isGold)) return;
    List<UIItemData> items = ItemsOf(CookingFundModel::RewardsOf(stage, isGold));
    if (items.size() > 1) return CookingFundTipGiftController::Open(ViewOf(isGold).gift, items);
    if (isGold && !CookingFundModel::IsHaveTicket(mapId)) return;
    if (Fund().IsCanAddBaseScore()) return TellOfFund("&key.UI_Cooking_Fund_Text2", RestaurantName(mapId));
    if (Fund().IsCanClaim()) TellOfFund("&key.UI_Cooking_Fund_Countdown_Tips_text");
}

// --- opening ---------------------------------------------------------------------------------------------------------

void CookingFundMainUIController::Open() {
    UIManager::OpenWindow<CookingFundMainUIController>(Text(FundWindows) + "CookingFundMainUI");
}

void CookingFundMainUIController::RefreshOpened() {
    // Does nothing when the window is not open, so callers need not check.
    if (Ref window = OpenedWindow<CookingFundMainUIController>()) window->RefreshByMapId(window->CurrentMapId);
}

// The tabs are made here because OnOpenWindow picks one of them right afterwards. ShowTime is
// called once by hand so that the time is there before the first tick.
void CookingFundMainUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &CookingFundMainUIController::Close);
    BindEvent(view.help, [this] { FundHelpController::Open()->PushCacheUI(this); }, false);
    BindEvent(view.buyTicket, [this] { GoldTicketPurchasePanelController::Open(CurrentMapId); });
    BindEvent(view.goldTicket, [this] {
        if (!CookingFundModel::IsHaveTicket(CurrentMapId))
            CookingFundTipController::Open(view.goldTicket.node, CurrentMapId);
    });
    BindEvent(view.buyScore, &CookingFundMainUIController::ShowOffers);
    BindEvent(view.full, [] { TellOfFund("&key.UI_Fund_Gold_Tickets_Point_Tips"); });
    BindEvent(view.closeOffers, [this] { view.offers->SetActive(false); });
    for (const CFTabConfig& tab : CookingFundModel::Tabs()) AddTab(tab);
    ShowTime();
}

void CookingFundMainUIController::Enabled() { CallEvery(this, 1, 1, &CookingFundMainUIController::ShowTime, "time"); }

// Something may have changed while another window was in front, such as a ticket bought in the
// meantime, so the current tab is read afresh.
void CookingFundMainUIController::ReShow() {
    EventWindow::ReShow();
    RefreshByMapId(CurrentMapId);
}

void CookingFundMainUIController::AddTab(const CFTabConfig& tab) {
    int mapId = tab.BindCookingId;
    Ref<Node> made = CreateFrom("fund/tab", view.tabs);
    // The size is taken before the tab is put into the map, so the first one is named Tab1.
    made->SetName(Format("Tab{0}", TogglesMap.size() + 1));
    for (Ref<Label> name : made->AllBelow<Label>(true))
        if (name->node->Name() == "Text") name->text = RestaurantName(mapId);
    made->Find("LockIcon")->SetActive(!CookingFundModel::IsTabUnlock(mapId));
    TogglesMap[mapId] = made->Get<Toggle>();
    // The toggle also reports being switched off; just the one that goes on counts as a choice.
    TogglesMap[mapId]->changed.Add(this, [this, mapId](bool isOn) {
        if (isOn) OnTabChosen(mapId);
    });
}

void CookingFundMainUIController::OnOpenWindow(const UIWindowData&) {
    // Picks the highest restaurant id among the unlocked tabs: with 3, 5 and 7, where 7 is locked,
    // it opens 5. The first key is the starting value, so there is a choice even if none is
    // unlocked, but at least one tab has to exist.
    int newest = TogglesMap.Keys().front();
    for (int mapId : TogglesMap.Keys())
        if (CookingFundModel::IsTabUnlock(mapId)) newest = std::max(newest, mapId);
    // Set quietly, so that OnTabChosen does not run with its click sound; the refresh and the
    // scroll are therefore called by hand.
    TogglesMap[newest]->SetOnQuietly(true);
    RefreshByMapId(newest);
    ScrollToWhatIsNext();
    // The order matters: the exchange comes last and marks the notice as shown just when it really
    // is, in the time when score can no longer be earned but prizes can still be claimed.
    if (!Fund().IsCanAddBaseScore() && Fund().IsCanClaim() && !std::exchange(Fund().IsPopedClaimNotice, true))
        TellOfFund("&key.UI_Cooking_Fund_Countdown_Tips_text");
}

void CookingFundMainUIController::OnTabChosen(int mapId) {
    PlayClickSound();
    if (!CookingFundModel::IsTabUnlock(mapId)) {
        // CurrentMapId still names the earlier tab here, so the selection goes back to it,
        // quietly, to avoid another round through this handler.
        TogglesMap[CurrentMapId]->SetOnQuietly(true);
        return TellOfFund("&key.UI_Fund_Gold_Tickets_Tier_PopTips", RestaurantName(mapId));
    }
    RefreshByMapId(mapId);
    ScrollToWhatIsNext();
}

// --- what it shows ---------------------------------------------------------------------------------------------------

void CookingFundMainUIController::RefreshByMapId(int mapId) {
    CurrentMapId = mapId;
    const CFTabConfig& tab = *CookingFundModel::TabOf(mapId);
    ShowStages(tab);
    view.goldName->SetTerm(tab.GoldName);
    view.normalName->SetTerm(tab.NormalName);
    view.dish->sprite = CommonUtils::GetRewardImage(Format("fund_dish_{0}", mapId));
    view.scoreIcon->sprite = CommonUtils::GetRewardImage(tab.SmallIcon);

    FundProgress progress = CookingFundModel::GetCurrentStageConfig(mapId);
    // An empty progress text is the model's sign that there is no more score to fill.
    bool isFull = progress.text.IsEmpty(), hasTicket = CookingFundModel::IsHaveTicket(mapId);
    view.level->text = ToText(progress.stageId);
    view.scoreText->text = progress.text;
    view.score->SetValue(progress.ratio);
    view.line->SetRange(0, tab.RewardsConfigs.size());
    // The line runs over all stages, counted from 1: stage 3, half filled, stands at 3 - 1 + 0.5 =
    // 2.5.
    view.line->SetValue(progress.stageId - 1 + progress.ratio);
    // Exactly one of the three shows: the ticket offer without a ticket, then the score offer, and
    // the full notice once nothing is left to fill.
    view.buyTicket.node->SetActive(!hasTicket);
    view.buyScore.node->SetActive(hasTicket && !isFull);
    view.full.node->SetActive(hasTicket && isFull);
    // Every refresh folds the offers away, also the one after a purchase.
    view.offers->SetActive(false);

    // All tabs are gone through, not just the shown one, because prizes may be waiting in other
    // restaurants too.
    for (const CFTabConfig& any : CookingFundModel::Tabs())
        TogglesMap[any.BindCookingId]->node->Find("Reminder")->SetActive(Fund().IsTabRedPoint(any));
    Fund().RefreshRedPoint();
}

// Cells are added but not removed. After a tab with 30 stages, one with 20 reuses the first 20
// cells and hides the last 10.
void CookingFundMainUIController::ShowStages(const CFTabConfig& tab) {
    while (Cells.size() < tab.RewardsConfigs.size())
        Cells.push_back(CreateFrom<CookingFundRewardCellController>(
            Format("Prefabs/UI/{0}CookingFundRewardCell", FundWindows), view.content));
    for (int index = 0; index < Cells.size(); ++index) {
        Cells[index]->node->SetActive(index < tab.RewardsConfigs.size());
        if (index < tab.RewardsConfigs.size()) Cells[index]->Init(CurrentMapId, tab.RewardsConfigs[index]);
    }
}

// To the first stage with something to claim, or else the one that is filling.
void CookingFundMainUIController::ScrollToWhatIsNext() {
    const List<CFStageRewardsConfig>& stages = CookingFundModel::TabOf(CurrentMapId)->RewardsConfigs;
    // A stage that is not unlocked also ends the search. If all are unlocked and nothing can be
    // claimed, the result is the end of the list.
    auto next = std::ranges::find_if(stages, [this](const CFStageRewardsConfig& stage) {
        return Fund().CanClaim(CurrentMapId, stage.Id, true) || Fund().CanClaim(CurrentMapId, stage.Id, false) ||
               !CookingFundModel::IsStageUnlock(CurrentMapId, stage.Id);
    });
    // The cells have just been shown or hidden, so the row is laid out at once; the position is a
    // share of its width. Of 10 stages index 3 gives 3 / 9, a third of the way; the end gives 10 /
    // 9 and is capped at 1. The max keeps a single stage from dividing by zero.
    LayOutNow(view.content);
    view.stages->SetPosition(Axis::Horizontal,
                             std::min(1.0f, float(next - stages.begin()) / std::max(stages.size() - 1, 1)));
}

// --- score for gems --------------------------------------------------------------------------------------------------

void CookingFundMainUIController::ShowOffers() {
    // The offers are rebuilt at each opening, as their titles and pictures carry the id of the
    // current restaurant in place of %s. The old ones go at once, so that they don't stand beside
    // the new.
    for (Ref<Node> earlier : view.offerRow->Children()) earlier->DestroyNow();
    const List<CFSaleScoreConfig>& offers = CFConfigManager::Instance().SaleScoreConfigs;
    for (int index = 0; index < offers.size(); ++index) {
        OfferView cell;
        cell.Bind(CreateFrom(OfferView::TemplatePath, view.offerRow));
        cell.title->SetTerm(Replace(offers[index].Title, "%s", ToText(CurrentMapId)));
        cell.icon->sprite = CommonUtils::GetRewardImage(Replace(offers[index].BigIcon, "%s", ToText(CurrentMapId)));
        cell.amount->text = Utils::FormatNumber(offers[index].Score);
        cell.price->text = Utils::FormatNumber(offers[index].DiamondCost);
        // The handler keeps the index, not the cell, whose view lasts just for this round of the
        // loop.
        BindEvent(cell.buy, [this, index] { OnBuyScore(index); });
    }
    view.offers->SetActive(true);
}

// A purchase that goes through redraws the tab with the new score, which also closes the offers.
// One that is refused leads to the store.
void CookingFundMainUIController::OnBuyScore(int offerIndex) {
    if (TellIfFundIsOver()) return;
    if (CookingFundModel::BuyScore(CurrentMapId, CFConfigManager::Instance().SaleScoreConfigs[offerIndex]))
        return RefreshByMapId(CurrentMapId);
    StoreUIController::Open({MonetizationIAPEventPlacement::PlacementUnknown});
}

}  // namespace events::cooking_fund
