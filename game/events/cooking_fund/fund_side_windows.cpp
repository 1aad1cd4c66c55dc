/*
 * Opens the fund's help, the offer of a golden ticket and two tips, each from a prefab under the
 * fund's folder. The ticket's offer puts the main window aside when it opens and brings it back in
 * OnBack, so it has to be left that way. Buying here only begins the purchase; the grant of the
 * sale sets the ticket and closes the offer. The tip on a ticket leads to that offer, while the
 * one on a box just lists rewards.
 */
#include "game/events/cooking_fund/fund_side_windows.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/cooking_fund/cooking_fund_main_ui_controller.h"
#include "game/events/shared/event_rewards.h"
#include "game/net/api_manager.h"
#include "game/store/price_label.h"
#include "game/store/store_ui_model.h"

namespace events::cooking_fund {

constexpr int MostRewardsShown = 4;

template <class Window>
static Ref<Window> OpenOfFund(TextView name) {
    return UIManager::OpenWindow<Window>(Text(FundWindows) + name);
}

// Cuts from the end, so the first four stay in their order; a shorter or empty list is unchanged.
static List<UIItemData> FirstFew(List<UIItemData> rewards) {
    while (rewards.size() > MostRewardsShown) rewards.pop_back();
    return rewards;
}

Ref<FundHelpController> FundHelpController::Open() { return OpenOfFund<FundHelpController>("FundHelp"); }

// --- the gold ticket -------------------------------------------------------------------------------------------------

static RewardSet AllGoldenRewards(const CFTabConfig& tab) {
    // Sums over all stages, reached or not, so an item that several of them hold takes one place
    // among the few shown.
    RewardSet sum;
    for (const CFStageRewardsConfig& stage : tab.RewardsConfigs)
        for (auto [id, count] : CookingFundModel::RewardsOf(stage, true)) sum[id] += count;
    return sum;
}

void GoldTicketPurchasePanelController::Open(int mapId) {
    // The restaurant must have a fund, as TabOf gives null for others.
    const CFTabConfig& tab = *CookingFundModel::TabOf(mapId);
    Ref panel = OpenOfFund<GoldTicketPurchasePanelController>("GoldTicketPurchasePanel");
    panel->mapId = mapId;
    panel->view.title->SetTerm(tab.GoldShopTitle);
    panel->view.description->SetTerm(tab.GoldShopText);
    // The store's price is preferred, and the one noted in the config stands in while the store's
    // is empty. The function captures its two values by value, so it doesn't hold on to the tab or
    // the panel.
    PriceLabel::Show(panel->view.price, [id = tab.ShopItemId, noted = tab.CurPrice] {
        Text price = StoreUIModel::Instance().GetPrice(id);
        return price.IsEmpty() ? noted : price;
    });
    ShowRewards(panel->view.rewards, FirstFew(ItemsOf(AllGoldenRewards(tab))));
    panel->PushCacheUI(OpenedWindow<CookingFundMainUIController>());
}

void GoldTicketPurchasePanelController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); }, false);
    BindEvent(view.help, [] { FundHelpController::Open(); }, false);
    BindEvent(view.buy, &GoldTicketPurchasePanelController::OnBuy);
}

bool GoldTicketPurchasePanelController::OnBack() {
    // Undoes the PushCacheUI of Open. Closing without it would leave the main window put aside.
    PopTempCahcedUI();
    Close();
    return true;
}

void GoldTicketPurchasePanelController::OnBuy() {
    // The panel can stay open past the end of the fund, so the time is asked again at the tap,
    // before the network and the purchase.
    if (TellIfFundIsOver()) return;
    if (!APIManager::Instance().HasNetwork()) return TellOfFund("&key.UI_store_common_offlineerr_text");
    CookingFundModel::PurchaseTicket(*CookingFundModel::TabOf(mapId));
}

// --- tips ------------------------------------------------------------------------------------------------------------

void CookingFundTipGiftController::Open(Ref<Node> anchor, List<UIItemData> rewards) {
    Ref tip = OpenOfFund<CookingFundTipGiftController>("CookingFundTipGift");
    ShowRewards(tip->GetItem("Input/Image/RewardGroup"), FirstFew(std::move(rewards)));
    tip->ShowTipMsg(LocalizationManager::Instance().GetLocalizedString("UI_Cooking_Fund_Box_Tip"), anchor, 0, 30);
}

void CookingFundTipController::Open(Ref<Node> anchor, int mapId) {
    Ref tip = OpenOfFund<CookingFundTipController>("CookingFundTip");
    tip->ShowTipMsg(LocalizationManager::Instance().GetLocalizedString(CookingFundModel::TabOf(mapId)->TipText), anchor,
                    0, 30);
    tip->BindEvent("Input/Image/Button", [tip, mapId] {
        // The tip goes first, so it doesn't stay over the offer that it opens.
        tip->Disappear();
        GoldTicketPurchasePanelController::Open(mapId);
    });
}

}  // namespace events::cooking_fund
