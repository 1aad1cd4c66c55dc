// Holds a gift banner below a panel of one of the host's windows, or to its right where there is no room.
#pragma once

#include "game/second_game/offers/gift_banners.h"
#include "game/second_game/views/brenvik_view.h"

namespace second_game {

class BrenvikGiftBannerHost : public BrenvikView {
    COMPONENT(BrenvikGiftBannerHost)
public:
    struct Data {
        Ref<Node> Anchor;
        Function<void()> OnPaid, OnAllFlown;
    };

    // In place of the one that is shown.
    static void Show(Ref<Node> panel, Function<void()> onPaid, Function<void()> onAllFlown);
    static void Hide();
    static void Place(Ref<Node> slot, Ref<Node> panel);

    void LateFrame() override;

private:
    void OnOpen(const UIData& data) override;
    void OnClose() override;

    Ref<Node> slot, anchor;
    Ref<GiftBannerFactory::Banner> banner;
};

}  // namespace second_game
