// A small card beside the window that sells one booster. It offers the ice-break pack, and after that one of the shop.
//
//     banner = GiftBannerFactory::Attach(this, slot, onPaid, onAllFlown);      …      if (banner) banner->Dispose();
#pragma once

#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/ui_element.h"

namespace second_game {

struct GiftBannerFactory {
    static constexpr TextView BiScene = "in-boost";

    // On the card's node.
    class Banner : public Component {
    public:
        // Takes the card away. Its owner hears no more of it; a purchase goes on without it.
        void Dispose();

    protected:
        virtual void Fill() = 0;
        virtual void Buy() = 0;
        void OnPaid();
        void OnPayFinished(bool success);

        Ref<UIElement> Host;
        const Brenvik::Shop* Shop = nullptr;

    private:
        friend struct GiftBannerFactory;
        void Init(Ref<UIElement> host, const Brenvik::Shop& row, Function<void()> paid, Function<void()> allFlown);
        void OnBuyClick();
        void OnPurchaseEvent(const GameEvent::OnPurchaseEvent& event);
        void OnRefreshShop(const GameEvent::OnRefreshShopEvent&);

        Function<void()> onPaid, onAllFlown;  // until they have been called
        bool Paying = false, flown = false, disposed = false;
    };

    // None when there is nothing to offer. The rewards' flights start in `host`.
    static Ref<Banner> Attach(Ref<UIElement> host, Ref<Node> parent, Function<void()> onPaid,
                              Function<void()> onAllFlown);
};

}  // namespace second_game
