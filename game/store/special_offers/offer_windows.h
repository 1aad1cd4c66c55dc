// The windows of a special offer: one sale on a price tag, two side by side, and what a purchase has brought.
#pragma once

#include "game/net/messages/ops_events.h"
#include "game/store/product_kinds.h"
#include "game/store/special_offers/sale_config_manager.h"
#include "game/store/special_offers/special_offer_views.h"
#include "game/ui/ui_window.h"

namespace store {

void ReportOffer(const Text& saleId, OpsEventAction action, const Text& productId = {});

// The parts that show one sale.
struct SaleSpecialOfferCell {
    Ref<Image> GemImage;
    Ref<LocalizeTextMeshUi> GemNumber;
    List<Ref<Node>> ExhibitionGroups;  // their children show the other rewards
    Ref<Button> BuyButton;
    Ref<Label> BuyButtonPrice;
    Ref<LocalizeTextMeshUi> BuyButtonDiscount;
    Ref<Button> BoughtButton;
};

class SaleSpecialOfferBaseController : public UIWindow {
public:
    // The window that the first of them names.
    static void Open(const List<SaleConfig>& sales);

protected:
    // Binds the view, and enters its parts.
    virtual void InitView() = 0;
    void PrivateAwake() override { InitView(); }
    void OnOpenWindow(const UIWindowData& data) override;

    Ref<LocalizeTextMeshUi> title;
    List<SaleSpecialOfferCell> cells;

private:
    static void Refresh(const SaleSpecialOfferCell& cell, const SaleConfig& sale);
    void Buy(int index);

    List<SaleConfig> saleConfigs;
};

class SpecialOffer1Controller : public SaleSpecialOfferBaseController {
    COMPONENT(SpecialOffer1Controller)
    void InitView() override;
    SpecialOffer1View view;
};

class SpecialOffer2Controller : public SaleSpecialOfferBaseController {
    COMPONENT(SpecialOffer2Controller)
    void InitView() override;
    SpecialOffer2View view;
};

// Only shows; the rewards are the player's already.
class SaleRewardController : public UIWindow {
    COMPONENT(SaleRewardController)
public:
    static void Open(const RewardSet& rewards, RewardSource source);

    UIWindowType WindowType() const override { return UIWindowType::Fixed; }

private:
    struct Item {
        ResourceId id;
        int count;
        Ref<Node> icon;
    };
    void PrivateAwake() override;
    void OnConfirm();

    List<Item> items;
    RewardSource source{};
};

}  // namespace store
