/*
 * Shows what the pass sells and starts the purchases: the ticket alone or with coins, two bundles,
 * and the rewards a ticket would bring by now. The windows share one way of binding the close
 * button and the timer, and one way back, which restores the window that stepped aside. Each offer
 * takes its price and its shop id from the pass's configs; a tap passes that id to Purchase, and
 * none of these handlers closes its window.
 */
#include "game/events/pass/windows/pass_offers.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/events/pass/windows/pass_widgets.h"
#include "game/events/shared/event_rewards.h"
#include "game/store/price_label.h"
#include "game/ui/popup_manager.h"

namespace events::pass {

void PassOfferWindow::BindCloseAndTimer() {
    // OnBack is virtual, so the close button also runs the override of the bundles' window.
    BindEvent("Root/CloseButton", [this] { OnBack(); });
    Ref<Node> timer = FindObj("Root/TimerGroup");
    if (timer) timer->SetActive(Pass().HasTimedOffers());
    // The timer's node is optional: without it the countdown runs with no label. A hidden node
    // still hands its label over.
    CountDown(Pass(), timer ? timer->GetBelow<Label>(true) : nullptr);
}

bool PassOfferWindow::OnBack() {
    // Brings back the window that stepped aside; CloseWithHidden clears it instead, so that it
    // does not return.
    PopTempCahcedUI();
    Close();
    return true;
}

// --- the ticket ------------------------------------------------------------------------------------------------------

Ref<BattlePassBuyController> BattlePassBuyController::Open() {
    return OpenOfPass<BattlePassBuyController>("BattlePassBuy");
}

void BattlePassBuyController::CloseWithHidden() {
    Ref window = OpenedWindow<BattlePassBuyController>();
    if (!window) return;
    window->ClearTempCachedUI();
    window->Close();
}

void BattlePassBuyController::PrivateAwake() {
    view.Bind(node);
    BindCloseAndTimer();
    const List<BattlePassTicketConfig>& tickets = BattlePassConfigManager::Instance().BattlePassTicketConfigs;
    // The order of the config is fixed here: first the ticket alone, then the one with coins. It
    // must hold at least two rows.
    BattlePassTicketConfig alone = tickets[0], withCoins = tickets[1];
    PriceLabel::Show(view.ticketPrice, alone.ShopId);
    PriceLabel::Show(view.priceWithCoins, withCoins.ShopId);
    view.coins->text = Utils::FormatNumber(withCoins.EventCoin);
    // How many levels the coins of this offer would add; when they add none, the tag is hidden.
    int levels = Pass().CanUpLevel(withCoins.EventCoin);
    view.tag->SetActive(levels > 0);
    view.tagText->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_battlePass2_buy_label", levels);
    // The id is captured by value, since the copies of the rows end with this method while the
    // button lives on.
    BindEvent(view.buyTicket, [id = alone.ShopId] { Pass().Purchase(id); });
    BindEvent(view.buyWithCoins, [id = withCoins.ShopId] { Pass().Purchase(id); });
}

// --- the bundles -----------------------------------------------------------------------------------------------------

Ref<BattlePassGiftBagController> BattlePassGiftBagController::Open() {
    return OpenOfPass<BattlePassGiftBagController>("BattlePassGiftBag");
}

void BattlePassGiftBagController::PrivateAwake() {
    view.Bind(node);
    BindCloseAndTimer();
    ShowBundle(*view.first, 0);
    ShowBundle(*view.second, 1);
}

void BattlePassGiftBagController::ShowBundle(const BundleView& cell, int index) {
    const List<BattlePassBundleConfig>& bundles = BattlePassConfigManager::Instance().BattlePassBundleConfigs;
    // A cell without a bundle is hidden. With one bundle in the config, index 0 is shown and index
    // 1 hides the second cell, before anything is read from the list.
    if (index >= bundles.size()) return cell.Root()->SetActive(false);
    BattlePassBundleConfig bundle = bundles[index];
    cell.discount->text = bundle.Discount;
    PriceLabel::Show(cell.price, bundle.ShopId);
    // The two nodes take opposite answers of the same question, so a cell shows either the button
    // or the mark that it is bought.
    cell.buy.node->SetActive(Pass().CanBuyBunlde(bundle));
    cell.bought->SetActive(!Pass().CanBuyBunlde(bundle));
    BindEvent(cell.buy, [id = bundle.ShopId] { Pass().Purchase(id); });

    // Gems and BattlePassEventCoin_12 go to the top row, the rest to the bottom one. Each row
    // keeps the bundle's order: gem, booster, coin gives gem and coin above, booster below.
    List<UIItemData> large, small;
    for (const UIItemData& item : bundle.RewardList())
        (item.id == ResourceId::Gem || item.id == ResourceId::BattlePassEventCoin_12 ? large : small).push_back(item);
    ShowRewards(cell.top, large);
    ShowRewards(cell.bottom, small);
}

bool BattlePassGiftBagController::OnBack() {
    // Ends the popup stage before the base closes the window, whether the player used the close
    // button or went back.
    PopupManager::Instance().FinishCurrentStage(false);
    return PassOfferWindow::OnBack();
}

// --- what the ticket would bring -------------------------------------------------------------------------------------

void BattlePassRewardShowController::Open() { OpenOfPass<BattlePassRewardShowController>("BattlePassRewardShow"); }

void BattlePassRewardShowController::PrivateAwake() {
    view.Bind(node);
    BindCloseAndTimer();
    ShowRewards(view.rewards, ItemsOf(Pass().GetCurrentLevelPurchaseRewards()));
    const BattlePassTicketConfig* ticket = BattlePassConfigManager::Instance().GetShowLevelConfig();
    view.buy.node->SetActive(ticket);
    // Without a ticket to offer, the rewards are still shown, but the button is hidden and has
    // neither price nor handler.
    if (!ticket) return;
    PriceLabel::Show(view.price, ticket->ShopId);
    BindEvent(view.buy, [id = ticket->ShopId] { Pass().Purchase(id); });
}

}  // namespace events::pass
