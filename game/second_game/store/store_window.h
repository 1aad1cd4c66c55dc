// The host's shop, with this game's coins and rows. For a lack of coins it begins with a short list.
#pragma once

#include "game/second_game/config/game_events.h"
#include "game/second_game/lobby/currency_slots.h"
#include "game/second_game/services/brenvik_bi.h"
#include "game/second_game/store/shop_hub.h"
#include "game/store/store_ui_controller.h"

namespace second_game {

class BrenvikStoreUIController : public StoreUIController {
    COMPONENT(BrenvikStoreUIController)
public:
    // Nothing while it is open.
    static void Open(int needCoin, const Text& biFrom, bool full);
    static bool IsOpen() { return bool(UIManager::GetOpenedWindow<BrenvikStoreUIController>()); }

private:
    enum class ListKind { Popup, More, All };
    struct BrenvikData {
        int NeedCoin = 0;
        Text BiFrom{};
        bool Full = false;
    };

    void AddBars() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void SendOpenBi(const StoreBIParm&) override {}

    ShopHub::Shops Rows() const;
    void Rebuild();
    void ShowMore();
    void OnRefreshShop(const GameEvent::OnRefreshShopEvent&) { Rebuild(); }
    void OnAdsRemoved(const GameEvent::RemoveAdsSuccessEvent&) { Rebuild(); }

    Ref<BrenvikCoinNum> coinBar;
    BrenvikData opened;
    ListKind kind = ListKind::Popup;
    int coinDiff = 0;
    List<Ref<Node>> cells;
};

}  // namespace second_game
