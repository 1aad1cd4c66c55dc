// The pass's windows that sell: the golden ticket, the bundles of its last day, and what the ticket would bring by now.
#pragma once

#include "game/events/shared/event_window.h"

namespace events::pass {

// Closing brings back the window that has stepped aside for it.
class PassOfferWindow : public EventWindow {
public:
    bool OnBack() override;

protected:
    void BindCloseAndTimer();
};

class BattlePassBuyController : public PassOfferWindow {
    COMPONENT(BattlePassBuyController)
public:
    static Ref<BattlePassBuyController> Open();
    // If it is open: with the window that has stepped aside.
    static void CloseWithHidden();

private:
    struct BuyView : View {
        VIEW(BuyView, "Prefabs/UI/Activities/BattlePass/BattlePassBuy")
        Bound<Button> buyTicket{this, "Root/Tick/BuyButton"}, buyWithCoins{this, "Root/TickAndCorn/BuyButton"};
        Bound<Label> ticketPrice{buyTicket, "Text"}, priceWithCoins{buyWithCoins, "Text"};
        Bound<Label> coins{this, "Root/TickAndCorn/PriceText"};
        Bound<Node> tag{this, "Root/TickAndCorn/TagGroup"};
        Bound<Label> tagText{tag, "Text"};
    };

    void PrivateAwake() override;

    BuyView view;
};

class BattlePassGiftBagController : public PassOfferWindow {
    COMPONENT(BattlePassGiftBagController)
public:
    static Ref<BattlePassGiftBagController> Open();

    bool OnBack() override;

private:
    struct BundleView : View {
        Bound<Label> discount{this, "PercentageBG/Text"};
        Bound<Button> buy{this, "BuyButton"};
        Bound<Label> price{buy, "Text"};
        Bound<Node> bought{this, "BuyOverButton"};
        Bound<Node> top{this, "Rewards/TopGroup"}, bottom{this, "Rewards/BottomGroup"};
    };
    struct GiftBagView : View {
        VIEW(GiftBagView, "Prefabs/UI/Activities/BattlePass/BattlePassGiftBag")
        Nested<BundleView> first{this, "Root/item"}, second{this, "Root/item1"};
    };

    void PrivateAwake() override;
    void ShowBundle(const BundleView& cell, int index);

    GiftBagView view;
};

class BattlePassRewardShowController : public PassOfferWindow {
    COMPONENT(BattlePassRewardShowController)
public:
    static void Open();

private:
    struct RewardShowView : View {
        VIEW(RewardShowView, "Prefabs/UI/Activities/BattlePass/BattlePassRewardShow")
        Bound<Node> rewards{this, "Root/Scroll View/Viewport/Content"};
        Bound<Button> buy{this, "Root/BuyButton"};
        Bound<Label> price{buy, "Text"};
    };

    void PrivateAwake() override;

    RewardShowView view;
};

}  // namespace events::pass
