/*
 * Fills the host's shop window with this game's rows and keeps them up to date while it is open.
 * OnOpenWindow notes the request and the lack of coins and picks the kind of list; Rows turns the
 * kind into shop rows, and Rebuild makes the cells anew. Refresh events, finished reward flights
 * and ShowMore all come back to Rebuild, so `kind` alone decides what is listed. The fly target
 * and the listeners set at opening are taken back at closing.
 */
#include "game/second_game/store/store_window.h"

#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "game/framework/audio_logic_manager.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/store_cells.h"
#include "game/second_game/views/host_canvas.h"
#include "game/store/shop/shop_cells.h"

namespace second_game {

using enum BrenvikEvent;

void BrenvikStoreUIController::Open(int needCoin, const Text& biFrom, bool full) {
    if (!IsOpen()) BrenvikQv6Layer::Open<BrenvikStoreUIController>(Path, BrenvikData{needCoin, biFrom, full});
}

// The coins take over the host's gem bar, and its siblings are hidden. OnOpenWindow uses coinBar,
// so this must have run by then.
void BrenvikStoreUIController::AddBars() {
    for (Ref<Node> bar : view.gems->Parent()->Children()) bar->SetActive(bar == Ref<Node>(view.gems));
    coinBar = view.gems->Add<BrenvikCoinNum>();
    coinBar->HideAdd();
    coinBar->Icon()->sprite = ItemSprite(BrenvikItem::Coin);
}

void BrenvikStoreUIController::OnOpenWindow(const UIWindowData& data) {
    opened = data.Get<BrenvikData>();
    StoreUIController::OnOpenWindow(Data{StoreBIParm{"brenvik"}, {}});
    SetData(false);
    kind = opened.Full ? ListKind::All : ListKind::Popup;
    // Worked out once and kept, so later purchases change neither the list nor the reported lack.
    // With 900 needed and 560 owned it is 340.
    coinDiff = std::abs(opened.NeedCoin - BrenvikItem::GetCount(BrenvikItem::Coin));
    Rebuild();

    Ref<Node> icon = coinBar->Icon()->node;
    GamePlayBridge::Instance().AddFlyTarget(
        FlyItemPosition::Coin, [icon] { return icon; }, [icon] { PunchOnArrival(icon); });
    Brenvik::EventDispatcher<GameEvent::OnRefreshShopEvent>::AddListener(
        {this, &BrenvikStoreUIController::OnRefreshShop});
    Brenvik::EventDispatcher<GameEvent::RemoveAdsSuccessEvent>::AddListener(
        {this, &BrenvikStoreUIController::OnAdsRemoved});
    if (!opened.Full) BISystem::SendGameEvent(GameEventLackCoinShop, opened.BiFrom, ToText(coinDiff));
}

void BrenvikStoreUIController::OnCloseWindow(bool destroy) {
    GamePlayBridge::Instance().RemoveFlyTarget(FlyItemPosition::Coin);
    Brenvik::EventDispatcher<GameEvent::OnRefreshShopEvent>::RemoveListener(
        {this, &BrenvikStoreUIController::OnRefreshShop});
    Brenvik::EventDispatcher<GameEvent::RemoveAdsSuccessEvent>::RemoveListener(
        {this, &BrenvikStoreUIController::OnAdsRemoved});
    StoreUIController::OnCloseWindow(destroy);
}

ShopHub::Shops BrenvikStoreUIController::Rows() const {
    constexpr int SmallLack = 1000;
    if (kind == ListKind::All) return ShopHub::GetAvailableShops();
    if (kind == ListKind::More) return ShopHub::GetMoreAvailableShops();
    // A lack of 340 gets the first list, one of 1340 the second; exactly 1000 still counts as
    // small.
    return coinDiff <= SmallLack ? ShopHub::GetAvailablePopupShopsLe() : ShopHub::GetAvailablePopupShopsGt();
}

// Starts from nothing each time: the old cells go, one of the two shelves is shown, and the rows
// are laid out in their order. Cells being destroyed may have answers pending, so the callbacks
// below don't rely on them.
void BrenvikStoreUIController::Rebuild() {
    for (Ref<Node> cell : std::exchange(cells, {})) {
        cell->SetActive(false);
        cell->Destroy();
    }
    bool isShort = kind == ListKind::Popup;
    view.shortShelf->Root()->SetActive(isShort);
    view.fullShelf->Root()->SetActive(!isShort);
    const ShopShelfView& shelf = isShort ? *view.shortShelf : *view.fullShelf;

    // The window may be closed while rewards still fly, hence the test.
    auto refresh = [window = Ref(this)] {
        if (window) window->Rebuild();
    };
    // Copies the opening and the lack, so a payment is still reported rightly once the window is
    // gone. Nothing is sent for a shop opened in full.
    auto onPaid = [opening = opened, lack = ToText(coinDiff)](const Brenvik::Shop& row) {
        if (opening.Full) return;
        for (BrenvikEvent event : {GameEventLackCoinShopBuy, GameEventDornixLackCoinShopBuy})
            BISystem::SendGameEvent(event, opening.BiFrom, lack, ToText(row.Id));
    };
    for (const Brenvik::Shop& row : Rows())
        if (Ref<Node> cell = BrenvikStoreCells::Create({refresh, onPaid}, row, shelf.bundles, shelf.items))
            cells.push_back(cell);
    // The short list ends with one more cell, which leads to ShowMore. It goes into `cells` like
    // the others, so the next Rebuild clears it too.
    if (isShort) {
        cells.push_back(CreateShopNode("StoreUIBaseCommodityAbbreviationCell", shelf.items));
        BindEvent("BgImage/OpenUpButton", cells.back(), &BrenvikStoreUIController::ShowMore, false);
    }
    // A group without a cell is hidden.
    for (Ref<Node> group : {Ref<Node>(shelf.bundles), Ref<Node>(shelf.items)})
        group->SetActive(std::ranges::any_of(cells, [&](Ref<Node> cell) { return cell->Parent() == group; }));

    // Puts the list back to its start sideways and leaves its height alone: {-300, 12} becomes {0,
    // 12}.
    shelf.Root()->Get<ScrollView>()->Stop();
    shelf.content->SetAnchoredPosition({0, shelf.content->AnchoredPosition().y});
}

// Changes to the full shelf for as long as the window stays open, as only opening sets the kind
// back. The tapped cell is among those that Rebuild destroys.
void BrenvikStoreUIController::ShowMore() {
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_clickbutton");
    for (BrenvikEvent event : {GameEventLackCoinShopMore, GameEventDornixLackCoinShopMore})
        BISystem::SendGameEvent(event, opened.BiFrom, ToText(coinDiff));
    kind = ListKind::More;
    Rebuild();
}

}  // namespace second_game
