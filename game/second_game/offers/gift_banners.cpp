/*
 * Shows one pack for sale as a card and carries its purchase through to the owner's callbacks.
 * Attach chooses the pack and the prefab, adds the matching Banner and calls Init, which wires the
 * events and fills the card. A click leads to the subclass's Buy; a success reports onPaid, and
 * onAllFlown once the rewards have landed. Paying and flown hold the state between these steps,
 * and Dispose reads them to settle a card that goes away in the middle.
 */
#include "game/second_game/offers/gift_banners.h"

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/reward_lists.h"
#include "game/second_game/store/shop_hub.h"
#include "game/second_game/views/item_widgets.h"
#include "game/store/price_label.h"
#include "game/ui/clicks.h"

namespace second_game {

using Banner = GiftBannerFactory::Banner;
using Purchases = Brenvik::EventDispatcher<GameEvent::OnPurchaseEvent>;
using ShopRefreshes = Brenvik::EventDispatcher<GameEvent::OnRefreshShopEvent>;

// Host and Shop are set before Fill, which reads the pack. The card keeps a pointer to the row,
// not a copy, so the row must outlive it.
void Banner::Init(Ref<UIElement> host, const Brenvik::Shop& row, Function<void()> paid, Function<void()> allFlown) {
    Host = host;
    Shop = &row;
    onPaid = std::move(paid);
    onAllFlown = std::move(allFlown);
    Purchases::AddListener({this, &Banner::OnPurchaseEvent});
    ShopRefreshes::AddListener({this, &Banner::OnRefreshShop});
    OnClick(node->Find("Root/BuyBtn")->Get<Button>(), this, &Banner::OnBuyClick, false);
    // Captures the row and not the card, so asking for the price doesn't go through the banner.
    PriceLabel::Show(node->Find("Root/BuyBtn/AniRoot/Text")->Get<Label>(),
                     [shop = Shop] { return shop->GetLocalizedPrice(); });
    Fill();
}

void Banner::OnBuyClick() {
    // Further clicks are ignored while a purchase runs. After a success Paying stays true, so a
    // card sells once; a failure clears it and the button works again.
    if (std::exchange(Paying, true)) return;
    AudioTool::PlaySound(BrenvikResPath::SfxButtonTip);
    Buy();
}

// Tells the owner of the payment as soon as the event arrives, not when the flights end. Paying
// and the id keep out purchases made elsewhere and those of other packs.
void Banner::OnPurchaseEvent(const GameEvent::OnPurchaseEvent& event) {
    if (Paying && event.IsSucceed && event.Shop && event.Shop->Id == Shop->Id) OnPaid();
}

// The ice-break pack is sold once, and may have been bought in the store above.
void Banner::OnRefreshShop(const GameEvent::OnRefreshShopEvent&) {
    if (!Paying && IsIceGift(Shop)) node->SetActive(false);
}

// Reached from the purchase event, from FlyRewards and from OnPayFinished. The exchange empties
// the callback before it runs, so the owner hears of the payment once, whichever comes first.
void Banner::OnPaid() { std::exchange(onPaid, {})(); }

void Banner::OnPayFinished(bool success) {
    // Set before the callbacks, so that a Dispose from inside them finds the rewards as flown and
    // doesn't announce them.
    Paying = flown = success;
    if (!success) return;
    OnPaid();
    std::exchange(onAllFlown, {})();
}

void Banner::Dispose() {
    if (std::exchange(disposed, true)) return;
    // Emptied first, so nothing that follows can reach the owner.
    onPaid = onAllFlown = {};
    Purchases::RemoveListener({this, &Banner::OnPurchaseEvent});
    ShopRefreshes::RemoveListener({this, &Banner::OnRefreshShop});
    // Paying without flown means that the purchase is still open or its rewards are on their way,
    // so the pack's items are announced here. The row is read before the node is released, as the
    // banner lives on that node.
    if (Paying && !flown) RewardFlyHelper::Announce(Shop->ItemId);
    BrenvikRes::Release(node);
}

namespace {

class IceBreakBanner : public Banner {
    COMPONENT(IceBreakBanner)

    void Fill() override {
        // The cells of all rows form one list, filled in reading order.
        List<RewardWidget> widgets;
        for (Ref<Node> row : node->Find("Root/RewardsProps")->Children())
            for (Ref<Node> cell : row->Children()) widgets.push_back({cell, "Icon", "NumText"});
        int coins = 0, used = 0;
        // Coins go to their own label and take no cell. With coins, three items and four cells,
        // used ends at 3 and the fourth cell is hidden. Items beyond the last cell are not shown.
        for (auto [id, count] : ModelUtility::ShownRewards(*Shop)) {
            if (id == BrenvikItem::Coin) {
                coins = count;
            } else if (used < widgets.size()) {
                widgets[used].SetValue(*BrenvikConfig::GameConfig().FindItem(id));
                widgets[used++].SetNum(count);
            }
        }
        for (int i = 0; i < widgets.size(); ++i) widgets[i].SetActive(i < used);
        node->Find("Root/RewardCoin/NumText")->Get<Label>()->text = Utils::FormatNumber(coins);
    }

    void Buy() override {
        // The answer may come after the card is gone, so the reference is tested before use.
        auto finished = [card = Ref(this)](bool success) {
            if (card) card->OnPayFinished(success);
        };
        NewIceBreakSystem::Pay(*Shop, Host, node->Find("Root/RewardsProps")->Position(), finished,
                               GiftBannerFactory::BiScene);
    }
};

class ShopPackBanner : public Banner {
    COMPONENT(ShopPackBanner)

    // What doesn't fit is sold all the same.
    void Fill() override {
        Ref<Node> coins = node->Find("Root/RewardCoin"), props = node->Find("Root/RewardsProps");
        node->Find("Root/TitleText")->Get<Label>()->text = Shop->GetName();
        coins->Find("CoinIcon")->Get<Image>()->sprite = ResTool::GetSprite(Shop->Atlas, Shop->Icon);
        // Hidden at first, because its active state also records whether a coin entry has been
        // placed. A second coin entry therefore goes to the props like any other item.
        coins->SetActive(false);
        int used = 0;
        for (auto [id, count] : PairUp(Shop->ItemId, Shop->ItemCnt)) {
            const Brenvik::Item* item = BrenvikConfig::GameConfig().FindItem(id);
            if (id == BrenvikItem::Coin && !coins->IsActive()) {
                coins->SetActive(true);
                coins->Find("NumText")->Get<Label>()->text = Utils::FormatNumber(count);
                icons.Add(id, coins->Find("CoinIcon"));
            } else if (item && used < props->ChildCount()) {
                // An entry without a known item or a free place gets no icon, and so no flight
                // later.
                ShowProp(props->Child(used++), *item, count);
            }
        }
        while (used < props->ChildCount()) props->Child(used++)->SetActive(false);
    }

    void ShowProp(Ref<Node> prop, const Brenvik::Item& item, int count) {
        RewardWidget widget(prop, "Icon", "NumText");
        widget.SetValue(item);
        // A timed item shows how long it lasts, and its count doesn't appear.
        if (item.IsUnlimitedTime())
            widget.SetNum(Brenvik::Utils::FormatItemTimeStamp(item.EffectParam[1]));  // of one unit
        else
            widget.SetNum(count);
        icons.Add(item.Id, prop->Find("Icon"));
    }

    void Buy() override {
        // The row is captured beside the card, so that a success can still announce the items when
        // the card has been disposed of.
        auto answer = [card = Ref(this), row = Shop](bool success, const Text&) {
            if (card)
                success ? card->FlyRewards() : card->OnPayFinished(false);
            else if (success)
                RewardFlyHelper::Announce(row->ItemId);
        };
        BrenvikIap::Purchase(Shop, answer, IapPlacement::PlacementLobbyClickShop, {}, GiftBannerFactory::BiScene);
    }

    void FlyRewards() {
        List<RewardFlyHelper::Flight> flights;
        // Each reward starts from the icon that shows it; those without an icon are left out of
        // the flights, not out of the purchase.
        for (auto [id, count] : PairUp(Shop->ItemId, Shop->ItemCnt))
            if (Ref<Node> icon = icons.Get(id)) flights.push_back({icon->Position(), id, count});
        OnPaid();
        RewardFlyHelper::FlyAll(Host, flights, [card = Ref(this)] {
            if (card) card->OnPayFinished(true);
        });
    }

    Map<int, Ref<Node>> icons;  // by item
};

}  // namespace

Ref<Banner> GiftBannerFactory::Attach(Ref<UIElement> host, Ref<Node> parent, Function<void()> onPaid,
                                      Function<void()> onAllFlown) {
    constexpr int Purple = 2;
    if (!parent) return nullptr;
    bool isIceBreak = NewIceBreakSystem::CanShowBanner();
    // The ice-break pack has precedence until it is bought. If its row can't be found, the result
    // is no banner, not a shop pack.
    const Brenvik::Shop* row =
        isIceBreak ? NewIceBreakModel::CurrentShop() : ShopHub::GetAvailableBuyItemBannerShopPack();
    if (!row) return nullptr;
    if (!isIceBreak) DebugUtil::Log("购买道具 Banner，显示的商城礼包 id 为：{0}", row->Id);
    Ref<Node> card = BrenvikRes::Instantiate(isIceBreak              ? "Brenvik/UI/Store/UIStoreMoviePack"
                                             : row->BgType == Purple ? "Brenvik/UI/Store/UIStorePropItemPurple"
                                                                     : "Brenvik/UI/Store/UIStorePropItem",
                                             parent);
    if (!card) return nullptr;
    // One side is cast because the two component references have no common type of their own.
    Ref<Banner> banner = isIceBreak ? Ref<Banner>(card->Add<IceBreakBanner>()) : card->Add<ShopPackBanner>();
    banner->Init(host, *row, std::move(onPaid), std::move(onAllFlown));
    return banner;
}

}  // namespace second_game
