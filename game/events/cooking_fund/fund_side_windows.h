// What opens from the fund's window: its rules, the gold ticket's offer, and two tips.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/ui_item_data.h"
#include "game/events/shared/event_window.h"
#include "game/ui/tips/tip_box_controller.h"

namespace events::cooking_fund {

class FundHelpController : public EventHelpWindow {
    COMPONENT(FundHelpController)
public:
    static Ref<FundHelpController> Open();
};

// The fund's window steps aside for it.
class GoldTicketPurchasePanelController : public EventWindow {
    COMPONENT(GoldTicketPurchasePanelController)
public:
    static void Open(int mapId);

    bool OnBack() override;

private:
    struct PanelView : View {
        VIEW(PanelView, "Prefabs/UI/Cooking/CookingFund/GoldTicketPurchasePanel")
        Bound<LocalizeTextMeshUi> title{this, "Root/Title/Text"}, description{this, "Root/DescText"};
        Bound<Node> rewards{this, "Root/Rewards"};
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/InfoButton"}, buy{this, "Root/BuyButton"};
        Bound<Label> price{buy, "PriceText"};
    };

    void PrivateAwake() override;
    void OnBuy();

    PanelView view;
    int mapId = 0;
};

// What a box holds.
class CookingFundTipGiftController : public SentenceTipBox {
    COMPONENT(CookingFundTipGiftController)
public:
    static void Open(Ref<Node> anchor, List<UIItemData> rewards);
};

// A line on that restaurant's ticket, with a button to its offer.
class CookingFundTipController : public SentenceTipBox {
    COMPONENT(CookingFundTipController)
public:
    static void Open(Ref<Node> anchor, int mapId);
};

}  // namespace events::cooking_fund
