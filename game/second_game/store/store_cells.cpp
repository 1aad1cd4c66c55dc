/*
 * Builds the store's cells from shop rows and carries each one from a tap to its goods. Create
 * picks a pattern and a show method by the row's type; Spawn sets the price and the click, and the
 * show method fills in pictures and texts and notes in icons where each reward sits. OnBuy sends a
 * tap to a payment, an ice gift or a video, and busy holds off further taps until the answer. The
 * answers carry copies of what they need and test their Ref to the cell, since the window may have
 * rebuilt its shelves meanwhile.
 */
#include "game/second_game/store/store_cells.h"

#include "engine/base/strings.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/reward_lists.h"
#include "game/store/price_label.h"
#include "game/store/shop/shop_cells.h"
#include "game/ui/clicks.h"

namespace second_game {

using Brenvik::Shop;
using Flight = RewardFlyHelper::Flight;

namespace {

constexpr TextView PriceButton = "BgImage/PriceButtonGroup/PriceButton",
                   Title = "BgImage/TitleAndStateGroup/TitleGroup/TitleText", Picture = "BgImage/ShowGroup/Image",
                   Commodities = "BgImage/CommodityGroup/BgImage";

void SetText(Ref<Node> label, const Text& value) {
    BrenvikLocalizeExtensions::SetNoTransilationText(label->Get<LocalizeTextMeshUi>(), value);
}

// Without a sprite the pattern keeps the picture it came with, so callers may pass a failed or
// empty lookup.
void SetSprite(Ref<Node> picture, Ref<Sprite> sprite) {
    if (!sprite) return;
    picture->Get<Image>()->sprite = sprite;
    picture->Get<Image>()->keepAspect = true;
}

class StoreCell : public Component {
    COMPONENT(StoreCell)
public:
    // Leaves the cell half made: one of the show methods must follow, as they fill icons, from
    // which Flights takes its starting points.
    static Ref<StoreCell> Spawn(TextView name, Ref<Node> parent, const BrenvikStoreCells::Context& ctx,
                                const Shop& row);
    void ShowCoins();
    void ShowBundle();
    void ShowNoAd();

private:
    bool Is(ShopTypeEnum type) const { return shop.GetShopType() == type; }
    Ref<Sprite> OwnSprite() const { return shop.Icon.IsEmpty() ? nullptr : ResTool::GetSprite(shop.Atlas, shop.Icon); }
    void MakeFreeButton();
    void HideHostMarks();
    void SetMarket();
    void ShowReward(Ref<Node> slot, ItemAmount reward);
    void ShowBesideCoins(Ref<Node> noAds, const List<ItemAmount>& rewards);

    void OnBuy();
    void Purchase();
    void PayIceGift();
    void WatchVideo();
    List<Flight> Flights() const;

    BrenvikStoreCells::Context ctx;
    // A copy of the row given to Create, so the cell doesn't depend on the list that row came
    // from.
    Shop shop;
    Map<int, Ref<Node>> icons;  // by item: from where it flies
    // Set from the tap to the answer. Each answer must clear it first, before it looks at success,
    // or a refused payment would leave the button dead.
    bool busy = false;
};

// --- what it shows ---------------------------------------------------------------------------------------------------

Ref<StoreCell> StoreCell::Spawn(TextView name, Ref<Node> parent, const BrenvikStoreCells::Context& ctx,
                                const Shop& row) {
    Ref<StoreCell> cell = CreateCell<StoreCell>(name, parent);
    cell->ctx = ctx;
    cell->shop = row;
    Ref<Node> button = cell->node->Find(PriceButton);
    // The callback holds its own copy of the row, so the label can ask for the price without the
    // cell.
    PriceLabel::Show(button->Find("BtnImage/DiscountText")->Get<Label>(), [row] { return row.GetLocalizedPrice(); });
    OnClick(button->Get<Button>(), cell.Get(), &StoreCell::OnBuy);
    return cell;
}

void StoreCell::ShowCoins() {
    node->Find("BgImage/RemoveAdsGroup")->SetActive(false);
    node->Find("BgImage/BgHighLightImage")->SetActive(false);
    Ref<Node> picture = node->Find("BgImage/CommodityImage");
    SetSprite(picture, OwnSprite());
    SetSprite(node->Find("BgImage/QuantityGroup/IconImage"), ItemSprite(BrenvikItem::Coin));
    SetText(node->Find("BgImage/QuantityGroup/QuantityText"),
            core::Utils::TimesText(shop.ItemCnt.empty() ? 0 : shop.ItemCnt[0]));
    // The coins later fly from the large picture, not from the small icon beside the amount.
    if (!shop.ItemId.empty()) icons[shop.ItemId[0]] = picture;
    if (Is(ShopTypeEnum::AdCoin)) MakeFreeButton();
}

// Gives the label a new text in place of the price that Spawn set, so it has to run after Spawn.
void StoreCell::MakeFreeButton() {
    Ref<Node> face = node->Find(PriceButton)->Find("BtnImage"), label = face->Find("DiscountText");
    face->Get<Surface>()->tone = tones::Sky;
    label->Get<Label>()->on = std::optional(tones::Sky);
    PriceLabel::Show(label->Get<Label>(), [] { return BrenvikText::Localize("UI_common_free"); });
}

// Spreads the rewards over one coin slot and a row of further slots. With coins and two other
// items, the coins take the first slot, the others take children 0 and 1 of the row, and `used`
// ends at 2.
void StoreCell::ShowBundle() {
    bool isIceGift = Is(ShopTypeEnum::IceGift);
    HideHostMarks();
    SetMarket();
    SetText(node->Find(Title),
            isIceGift && shop.Name.IsEmpty() ? BrenvikText::Localize(NewIceBreakSystem::TitleTerm) : shop.GetName());
    // A bundle without its own sprite falls back to the coin pile, unlike the no-ad cell, which
    // then keeps the pattern's picture.
    SetSprite(node->Find(Picture), OwnSprite() ? OwnSprite() : BrenvikStoreCells::CoinPileIcon());

    Ref<Node> coinSlot = node->Find(Commodities)->Find("CommodityFirstRowGroup/BundleCommodityCell1");
    Ref<Node> secondRow = node->Find(Commodities)->Find("CommoditySecondRowGroup");
    // Must be hidden before the loop, which reads its active state as "the coins are placed". A
    // second coin reward then goes into the row like any other item.
    coinSlot->SetActive(false);
    for (Ref<Node> slot : secondRow->Children()) slot->SetActive(false);
    int used = 0;
    for (ItemAmount reward :
         isIceGift ? ModelUtility::ShownRewards(shop) : ModelUtility::ParseRwd(shop.ItemId, shop.ItemCnt)) {
        if (reward.first == BrenvikItem::Coin && !coinSlot->IsActive())
            ShowReward(coinSlot, reward);
        else if (used < secondRow->ChildCount())
            ShowReward(secondRow->Child(used++), reward);
        else
            DebugUtil::LogError("[Brenvik 商城] 礼包 {0} 奖励超过 qv6 格子数（1 + {1}），多出的不显示", shop.Id, used);
    }
    // A bundle of nothing but one coin reward leaves the row unused, so the whole group goes.
    secondRow->SetActive(used > 0);
}

void StoreCell::ShowNoAd() {
    HideHostMarks();
    SetMarket();
    if (!shop.Name.IsEmpty()) SetText(node->Find(Title), shop.GetName());
    SetSprite(node->Find(Picture), OwnSprite());

    // Sides of the no-ads icon: 124 when it has the place to itself, 66 when the coin cell is
    // shown next to it.
    constexpr float SideAlone = 124, SideWithCoins = 66;
    Ref<Node> noAds = node->Find(Commodities)->Find("RewardGroup/BundleCommodityCell1"), icon = noAds->Find("Icon");
    SetSprite(icon->Find("IconImage"), ResTool::GetSprite("CommonGameAtlas", "no_ads"));
    noAds->Find("QuantityText")->SetActive(false);
    Ref<Node> coins = node->Find(Commodities)->Find("RewardGroup/BundleCommodityCell2");
    coins->SetActive(false);
    // The list's order matters here: only the first reward is tested for coins, and those after it
    // go to ShowBesideCoins.
    List<ItemAmount> rewards = PairUp(shop.ItemId, shop.ItemCnt);
    if (!rewards.empty() && rewards[0].first == BrenvikItem::Coin) ShowReward(coins, rewards[0]);
    float side = coins->IsActive() ? SideWithCoins : SideAlone;
    icon->SetSize({side, side});
    icon->SetAnchoredPosition({});
    if (rewards.size() > 1) ShowBesideCoins(noAds, rewards);
}

// In place of the sign, which the picture above repeats.
void StoreCell::ShowBesideCoins(Ref<Node> noAds, const List<ItemAmount>& rewards) {
    Ref<Node> row = BrenvikRes::Instantiate("Brenvik/UI/Store/UIStoreNoAdRewards", noAds->Parent());
    for (int i = 1; i < rewards.size(); ++i)
        icons[rewards[i].first] = BrenvikStoreCells::AddSmallReward(row, rewards[i]);
    // This child was the pattern for the copies, so it is hidden once they are made;
    // AddSmallReward switches on each copy itself.
    row->Child(0)->SetActive(false);
    noAds->SetActive(false);
}

void StoreCell::HideHostMarks() {
    node->Find("BgImage/BgGroup/BgHighLightImage")->SetActive(false);
    node->Find(PriceButton)->Find("RemoveAdsGroup")->SetActive(false);
}

// The rosette would cover a gift's title, so that gets the strip.
void StoreCell::SetMarket() {
    Ref<Node> flags = node->Find("BgImage/StateFlagGroup");
    bool isNarrow = Is(ShopTypeEnum::NoAdPack);
    // A market value of 0 or less hides the whole group. Both flags are given their text either
    // way, and the type decides which of the two is seen.
    flags->SetActive(shop.Market > 0);
    flags->Find("MostState")->SetActive(isNarrow);
    flags->Find("BestState")->SetActive(!isNarrow);
    SetText(flags->Find("MostState")->GetBelow<Label>(true)->node, shop.GetMarketText());
    SetText(flags->Find("BestState/Text"), BrenvikStoreCells::TwoLines(shop.GetMarketText()));
}

// Also notes the icon under its item, which is what makes the reward fly later. If an item comes
// twice, the later slot replaces the earlier one, and both flights start from there.
void StoreCell::ShowReward(Ref<Node> slot, ItemAmount reward) {
    auto [id, count] = reward;
    slot->SetActive(true);
    icons[id] = slot->FindDescendant("IconImage");
    SetSprite(icons[id], ItemSprite(id));
    SetText(slot->Find("QuantityText"), BrenvikStoreCells::RewardText(id, count));
}

// --- buying. An answer may come after the shelf was filled anew, so each takes along all that it needs ---------------

void StoreCell::OnBuy() {
    if (busy) return;
    // Leaves before busy is set, because WatchVideo may end with a mere notice, and then no answer
    // would come to clear it.
    if (Is(ShopTypeEnum::AdCoin)) return WatchVideo();
    busy = true;
    Is(ShopTypeEnum::IceGift) ? PayIceGift() : Purchase();
}

// Takes the icons' positions at the moment of the call. An item with no icon noted gets no flight.
List<Flight> StoreCell::Flights() const {
    List<Flight> flights;
    for (auto [id, count] : PairUp(shop.ItemId, shop.ItemCnt))
        if (Ref<Node> icon = icons.Get(id)) flights.push_back({icon->Position(), id, count});
    return flights;
}

// The flights are worked out at the tap as a reserve. If the cell still lives at the answer, they
// are taken anew, since it may have moved by then.
void StoreCell::Purchase() {
    bool endsAds = Is(ShopTypeEnum::NoAdPack);
    auto answer = [cell = Ref(this), ctx = ctx, row = shop, flights = Flights(), endsAds](bool success, const Text&) {
        if (cell) cell->busy = false;
        if (!success) return;
        RewardFlyHelper::FlyAll(nullptr, cell ? cell->Flights() : flights, ctx.Refresh);
        ctx.OnPaid(row);
        // Comes last because an open store window answers this event by rebuilding, which destroys
        // this cell; its positions have been read by then.
        if (endsAds) EventDispatcherExtension::Invoke(GameEvent::RemoveAdsSuccessEvent());
    };
    BrenvikIap::Purchase(&shop, answer,
                         endsAds ? IapPlacement::PlacementRemoveAdBundle : IapPlacement::PlacementLobbyClickShop);
}

// Passes Pay a single starting point instead of a list of flights. With none to wait for here, the
// refresh follows at once, after OnPaid.
void StoreCell::PayIceGift() {
    auto answer = [cell = Ref(this), ctx = ctx, row = shop](bool success) {
        if (cell) cell->busy = false;
        if (!success) return;
        ctx.OnPaid(row);
        ctx.Refresh();
    };
    NewIceBreakSystem::Pay(shop, nullptr, node->Find("BgImage/CommodityGroup")->Position(), answer);
}

void StoreCell::WatchVideo() {
    constexpr eAdvertiseRe Place = eAdvertiseRe::Store;
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    if (!bridge.ShouldShowRv(Place)) return bridge.ShowNoticePopup(BrenvikText::ButtonLoadingAds());
    busy = true;
    // These flights stay as they were at the tap, because they also say what to hand out, and that
    // must work when the cell is gone.
    bridge.TryShowRv(Place, [cell = Ref(this), refresh = ctx.Refresh, flights = Flights()](bool watched, const Text&) {
        if (cell) cell->busy = false;
        if (!watched) return;
        // No payment stands behind these goods, so they are put into the bag here, ahead of the
        // flight that shows them.
        for (const Flight& coins : flights)
            BrenvikItem::Bag::AddItem(coins.itemId, coins.count, BrenvikItem::Bag::ReasonCode::Ads, ToText(int(Place)));
        RewardFlyHelper::FlyAll(nullptr, flights, refresh);
    });
}

}  // namespace

// The type decides the parent too: coins and free coins go among the items, the rest among the
// bundles. Callers must expect null, both for an ice gift whose gate is shut and for an unknown
// type, which is logged as well.
Ref<Node> BrenvikStoreCells::Create(const Context& ctx, const Shop& shop, Ref<Node> bundleParent,
                                    Ref<Node> itemParent) {
    auto make = [&](TextView name, Ref<Node> parent, void (StoreCell::*show)()) -> Ref<Node> {
        Ref<StoreCell> cell = StoreCell::Spawn(name, parent, ctx, shop);
        (cell.Get()->*show)();
        return cell->node;
    };
    switch (shop.GetShopType()) {
        case ShopTypeEnum::Coin:
        case ShopTypeEnum::AdCoin:
            return make("StoreUIBaseCommodityCell", itemParent, &StoreCell::ShowCoins);
        case ShopTypeEnum::NoAdPack:
            return make("StoreUIGiftGroup", bundleParent, &StoreCell::ShowNoAd);
        case ShopTypeEnum::IceGift:
            if (!NewIceBreakSystem::CanShowGate()) return nullptr;
            [[fallthrough]];
        case ShopTypeEnum::Pack:
            return make("StoreUIBundlesGroup", bundleParent, &StoreCell::ShowBundle);
        default:
            DebugUtil::LogError("[Brenvik 商城] 尚不支持类型为 {0} 的商品（shopId={1}）", shop.ShopType, shop.Id);
            return nullptr;
    }
}

Ref<Sprite> BrenvikStoreCells::CoinPileIcon() {
    return ResTool::GetSprite(Brenvik::GameConfigManager::BrenvikShopAtlas, "coin_pile");
}

// The copy's icon is returned so that the caller can note it as the start of a flight.
Ref<Node> BrenvikStoreCells::AddSmallReward(Ref<Node> row, ItemAmount reward) {
    Ref<Node> cell = row->Child(0)->Copy(), icon = cell->Find("Icon");
    cell->SetActive(true);
    SetSprite(icon, ItemSprite(reward.first));
    SetText(cell->Find("Text"), RewardText(reward.first, reward.second));
    return icon;
}

Text BrenvikStoreCells::RewardText(int itemId, int count) {
    return RewardCountText(BrenvikConfig::GameConfig().FindItem(itemId), count, "×");
}

// Digits, Latin letters and "!" lie outside these ranges, and a single one keeps TwoLines from
// cutting a text that has no spaces. Halves of a surrogate pair lie outside too, so a pair is
// never split.
bool BrenvikStoreCells::IsCjk(char32_t c) {
    return (c >= 0x3040 && c <= 0x30FF) || (c >= 0x3400 && c <= 0x4DBF) || (c >= 0x4E00 && c <= 0x9FFF) ||
           (c >= 0xAC00 && c <= 0xD7AF);
}

Text BrenvikStoreCells::TwoLines(TextView s) {
    std::u16string letters = ToUtf16(Trim(s));
    // A text that already has a break keeps it and is only trimmed.
    if (letters.find(u'\n') != letters.npos) return Trim(s);
    int length = int(letters.size()), space = 0;
    // Doubled positions are compared with the length, which avoids halves. In "GET IT ALL NOW", 14
    // long, the spaces at 3, 6 and 10 are 8, 2 and 6 away, so the one at 6 wins; on a tie the
    // earlier stays. Zero can mean "none yet", as a trimmed text doesn't begin with a space.
    for (int i = 1; i < length; ++i)
        if (letters[i] == u' ' && (space == 0 || std::abs(2 * i - length) < std::abs(2 * space - length))) space = i;
    // The chosen space itself becomes the break. Without one, five letters are cut after the
    // third, (5 + 1) / 2, so the upper line gets the odd letter; a single letter stays whole.
    if (space > 0)
        letters[space] = u'\n';
    else if (length >= 2 && std::ranges::all_of(letters, IsCjk))
        letters.insert((length + 1) / 2, 1, u'\n');
    return FromUtf16(letters);
}

}  // namespace second_game
