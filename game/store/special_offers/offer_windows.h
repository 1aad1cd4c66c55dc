// The windows of a special offer: one sale on a price tag, two side by side, and what a purchase has brought.
#pragma once

#include "game/net/messages/ops_events.h"
#include "game/store/product_kinds.h"
#include "game/store/special_offers/sale_config_manager.h"
#include "game/store/special_offers/special_offer_views.h"
#include "game/ui/ui_window.h"

namespace store {

void ReportOffer(const Text& saleId, OpsEventAction action, const Text& productId = {});

class SaleSpecialOfferBaseController : public UIWindow {
public:
    struct Data {
        List<SaleConfig> saleConfigs;
        Function<void()> next{};  // runs when the window has closed
    };

    // The window that the first of the sales names.
    static void Open(const Data& data);

protected:
    // For PrivateAwake.
    void InitView(SpecialOfferView& view, const List<const SaleSpecialOfferCell*>& itsCells);

private:
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override;
    static void Refresh(const SaleSpecialOfferCell& cell, const SaleConfig& sale);
    void Buy(int index);

    Ref<LocalizeTextMeshUi> title;
    List<const SaleSpecialOfferCell*> cells;
    List<SaleConfig> saleConfigs;
    Function<void()> next;
};

class SpecialOffer1Controller : public SaleSpecialOfferBaseController {
    COMPONENT(SpecialOffer1Controller)
    void PrivateAwake() override { InitView(view, {&*view.showGroup}); }
    SpecialOffer1View view;
};

class SpecialOffer2Controller : public SaleSpecialOfferBaseController {
    COMPONENT(SpecialOffer2Controller)
    void PrivateAwake() override { InitView(view, {&*view.showGroup1, &*view.showGroup2}); }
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
