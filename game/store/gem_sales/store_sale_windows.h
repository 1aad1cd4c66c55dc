// The notice that advertises a gem sale, and the coupon that lets the player take part. Both lead to the shop.
#pragma once

#include "game/net/messages/ops_events.h"
#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/gem_sales/store_sale_views.h"
#include "game/ui/ui_window.h"

namespace store {

// Opens nothing for a Normal sale, and the caller is not told whether a window came up.
void OpenSaleNotice(const StoreSaleConfigModel& sale);
// Of any kind but multiples.
void OpenSaleCoupon(const StoreSaleConfigModel& sale);

void ReportSale(const StoreSaleConfigModel& sale, OpsEventAction action);
// Until that time of the server.
Text TimeUntil(uint64_t endTime);

// The shared base of the four notices. SetData must be called after opening, because until then
// the buttons would work with an empty sale.
class StoreSaleNotice : public UIWindow {
public:
    void SetData(const StoreSaleConfigModel& shown);

protected:
    void PrivateAwake() override;
    // Called by SetData once the sale is stored. Override it when a prefab shows its terms in
    // other fields than the two texts of the base version.
    virtual void ShowTerms();

    // Protected because the overrides of ShowTerms read it.
    StoreSaleConfigModel sale;

private:
    void OnCheckButtonClick();
    void OnInfolick(Ref<Node> button);
};

// Adds only a type of its own, by which OpenFor can open it; the terms are those of the base.
class StoreSaleBuyGetFreeNoticeController : public StoreSaleNotice {
    COMPONENT(StoreSaleBuyGetFreeNoticeController)
};

class StoreSaleBuyGetSpinNoticeController : public StoreSaleNotice {
    COMPONENT(StoreSaleBuyGetSpinNoticeController)
};

class StoreSaleHandselMultiplesNoticeController : public StoreSaleNotice {
    COMPONENT(StoreSaleHandselMultiplesNoticeController)
    void ShowTerms() override;
};

class StoreSaleSecondDiscountNoticeController : public StoreSaleNotice {
    COMPONENT(StoreSaleSecondDiscountNoticeController)
    void ShowTerms() override;
};

// Unlike the notices, its subclasses override nothing: SetData tells the discount from the rest by
// the sale's kind.
class StoreSaleCoupon : public UIWindow {
public:
    void SetData(const StoreSaleConfigModel& shown);

protected:
    void PrivateAwake() override;

private:
    void OnButtonClick();
    Routine CountDown();

    // Bound in PrivateAwake, which must have run before SetData writes to it.
    StoreSaleCouponView<StoreSaleCardGroupView> view;
    StoreSaleConfigModel sale;
};

class StoreSaleBuyGetFreeGetCouponController : public StoreSaleCoupon {
    COMPONENT(StoreSaleBuyGetFreeGetCouponController)
};

class StoreSaleBuyGetSpinGetCouponController : public StoreSaleCoupon {
    COMPONENT(StoreSaleBuyGetSpinGetCouponController)
};

class StoreSaleSecondDiscountGetCouponController : public StoreSaleCoupon {
    COMPONENT(StoreSaleSecondDiscountGetCouponController)
};

}  // namespace store
