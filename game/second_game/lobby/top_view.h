// The lobby's upper edge: the player's head, his lives and coins, the settings.
#pragma once

#include "game/second_game/lobby/currency_slots.h"

namespace second_game {

// Both refreshes serve as event handlers and as the drawing on opening, so they must stand being
// called repeatedly.
class AvatarEntryView : public UIElement {
    COMPONENT(AvatarEntryView)
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClose() override;
    void RefreshAvatar();
    void RefreshRedPoint();
};

class CurrencyBar : public UIElement {
    COMPONENT(CurrencyBar)
public:
    Ref<Qv6LifeSlot> Qv6Live;
    Ref<Qv6CoinSlot> Qv6Coin;

    // Passes the frame on to the lives alone; the coin slot gets no tick from here.
    void Tick() {
        if (Qv6Live) Qv6Live->Tick();
    }

private:
    void OnCreate() override;
};

class TopView : public UIElement {
    COMPONENT(TopView)
public:
    Ref<second_game::CurrencyBar> CurrencyBar;

    // Null before OnCreate has bound the entry, or if binding failed.
    Ref<Node> HeadItem() const { return avatarEntryView ? avatarEntryView->node : nullptr; }
    void Tick() {
        if (CurrencyBar) CurrencyBar->Tick();
    }

private:
    void OnCreate() override;

    Ref<AvatarEntryView> avatarEntryView;
};

}  // namespace second_game
