/*
 * Picks the window that fits a gem sale's kind, fills it from the sale's row and reports what the
 * player does there. OpenFor opens the window and then calls SetData, which stores a copy of the
 * row, so button handlers and the countdown work from the window's own sale. The notices share one
 * flow and differ only in ShowTerms, while the coupons share one SetData that branches on the
 * discount kind. Both lead to the shop, and a coupon saves its claim on the way.
 */
#include "game/store/gem_sales/store_sale_windows.h"

#include "game/analytics/bi_util.h"
#include "game/config/time_conversions.h"
#include "game/core/utils/utils.h"
#include "game/net/api_manager.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/tips/tip_box_controller.h"
#include "game/ui/ui_manager.h"

namespace store {

// The path is built from the kind's name and the suffix, so a kind named X with "Notice" gives
// Common/StoreSaleXNotice. The Window type passed in has to belong to that same prefab. When no
// window comes back, the sale is dropped without a report.
template <class Window>
static void OpenFor(const StoreSaleConfigModel& sale, TextView what) {
    if (Ref<Window> window = UIManager::OpenWindow<Window>(Format("Common/StoreSale{0}{1}", NameOf(sale.kind), what)))
        window->SetData(sale);
}

// There is no default, so a compiler that warns about unhandled enumerators can point here when a
// kind is added. Normal has no notice and opens nothing.
void OpenSaleNotice(const StoreSaleConfigModel& sale) {
    switch (sale.kind) {
        case StoreSaleGemType::HandselMultiples:
            return OpenFor<StoreSaleHandselMultiplesNoticeController>(sale, "Notice");
        case StoreSaleGemType::SecondDiscount:
            return OpenFor<StoreSaleSecondDiscountNoticeController>(sale, "Notice");
        case StoreSaleGemType::BuyGetFree:
            return OpenFor<StoreSaleBuyGetFreeNoticeController>(sale, "Notice");
        case StoreSaleGemType::BuyGetSpin:
            return OpenFor<StoreSaleBuyGetSpinNoticeController>(sale, "Notice");
        case StoreSaleGemType::Normal:
            return;
    }
}

void OpenSaleCoupon(const StoreSaleConfigModel& sale) {
    switch (sale.kind) {
        case StoreSaleGemType::SecondDiscount:
            return OpenFor<StoreSaleSecondDiscountGetCouponController>(sale, "GetCoupon");
        case StoreSaleGemType::BuyGetFree:
            return OpenFor<StoreSaleBuyGetFreeGetCouponController>(sale, "GetCoupon");
        case StoreSaleGemType::BuyGetSpin:
            return OpenFor<StoreSaleBuyGetSpinGetCouponController>(sale, "GetCoupon");
        default:
            return;
    }
}

void ReportSale(const StoreSaleConfigModel& sale, OpsEventAction action) {
    BiUtil::SendOpsEvent(OpsEventType::StoreSale, action, sale.StoreSaleInsId, "lobby", NameOf(sale.kind));
}

// The cast to a signed number makes a time already past negative instead of huge: an end of 5000
// at server time 7000 gives -2000.
Text TimeUntil(uint64_t endTime) {
    return CommonUtils::FormatLongToTimeStr(int64_t(endTime - APIManager::Instance().GetServerTime()), false);
}

// --- notices ---------------------------------------------------------------------------------------------------------

void StoreSaleNotice::PrivateAwake() {
    BindEvent("Root/CloseButton", &StoreSaleNotice::Disappear);
    BindEvent("Root/CheckButton", &StoreSaleNotice::OnCheckButtonClick);
    BindEvent("Root/BottomGroup/InfoButton", [this](Ref<Node> button) { OnInfolick(button); });
}

// The copy has to come first, because both the report and the virtual ShowTerms read the member.
void StoreSaleNotice::SetData(const StoreSaleConfigModel& shown) {
    sale = shown;
    ReportSale(sale, OpsEventAction::PopMain);
    ShowTerms();
}

// The terms for plain "buy n, get n" sales: StoreSaleData1 is what to buy and StoreSaleData2 what
// is given, so 2 and 1 read as buy 2, get 1.
void StoreSaleNotice::ShowTerms() {
    StoreSaleBuyGetNoticeView view;
    view.Bind(node);
    view.buyText->SetText(SaleText("UI_store_bogo_shop_buy_n_text", {sale.StoreSaleData1}));
    view.getText->SetText(SaleText("UI_store_bogo_shop_get_n_text", {sale.StoreSaleData2}));
}

void StoreSaleHandselMultiplesNoticeController::ShowTerms() {
    StoreSaleHandselMultiplesNoticeView view;
    view.Bind(node);
    // StoreSaleData1 counts the gift alone, and adding 1 for the purchase itself gives the total:
    // 2 is shown as times 3. If the sale is not open for this pack, the prefab's own text stays.
    if (StoreSaleModel::Instance().IsHandselMultiplesOpen(sale.ShopItemId))
        view.handselMultiplesNum->SetText(Utils::TimesText(sale.StoreSaleData1 + 1));
}

void StoreSaleSecondDiscountNoticeController::ShowTerms() {
    StoreSaleSecondDiscountNoticeView view;
    view.Bind(node);
    view.secondDiscountRoot->SetActive(StoreSaleModel::Instance().IsSecondDiscountOpen(sale.ShopItemId));
    // StoreSaleData1 is the place of the discounted purchase in the row, so the ones before it are
    // bought at full price. With 2 and 50 the window says buy 1, get 1, at 50 percent.
    view.secondDiscountBuyText->SetText(SaleText("UI_store_bogo_shop_buy_n_text", {sale.StoreSaleData1 - 1}));
    view.secondDiscountGetText->SetText(SaleText("UI_store_bogo_shop_get_n_text", {1}));
    view.secondDiscountNum->SetText(SaleText("UI_store_percent_number", {sale.StoreSaleData2}));
}

void StoreSaleNotice::OnCheckButtonClick() {
    StoreUIController::Open({});
    // Reported before Disappear, while the window and its sale still stand.
    ReportSale(sale, OpsEventAction::Play);
    Disappear();
}

void StoreSaleNotice::OnInfolick(Ref<Node> button) {
    Text description = StoreSaleModel::Instance().GetDescStringa(sale.ShopItemId);
    if (!description.IsEmpty()) TipBoxController::Open(description, button, 0, 0);
}

// --- coupons ---------------------------------------------------------------------------------------------------------

void StoreSaleCoupon::PrivateAwake() {
    // The view must be bound first, since view.button is looked up through it on the next line.
    view.Bind(node);
    BindEvent(view.button, &StoreSaleCoupon::OnButtonClick);
}

void StoreSaleCoupon::SetData(const StoreSaleConfigModel& shown) {
    sale = shown;
    ReportSale(sale, OpsEventAction::PopCoupon);
    bool isDiscount = sale.kind == StoreSaleGemType::SecondDiscount;
    // The bool counts as 1 in the subtraction: a discount with StoreSaleData1 of 2 asks for 1
    // purchase, while a buy-get-free sale with 2 asks for 2.
    int toBuy = sale.StoreSaleData1 - isDiscount;
    for (StoreSaleCardGroupView* card : {&*view.cardGroup1, &*view.cardGroup2}) {
        card->buyText->SetText(SaleText("UI_store_bogo_buy_n_text", {toBuy}));
        card->getText->SetText(SaleText("UI_store_bogo_get_n_text", {isDiscount ? 1 : sale.StoreSaleData2}));
        // The percent label is looked up for the discount kind alone, under each card's root. If
        // it can't be bound, the card keeps its other texts and goes without the number.
        if (StoreSaleSecondDiscountGetCouponCardGroupView discount; isDiscount && discount.Bind(card->Root()))
            discount.secondDiscountNum->SetText(SaleText("UI_store_percent_number", {sale.StoreSaleData2}));
    }
    // The text's key depends on the kind, and so does the meaning of its second number: a percent
    // for the discount, an amount given for the others.
    view.descText->SetText(
        SaleText(Format("UI_store_bogo_email_{0}", NameOf(sale.kind)), {toBuy, sale.StoreSaleData2}));
    Start(CountDown());
}

// The text is set before the first wait, so the timer is filled as soon as the routine starts.
// Each second it is worked out afresh from the server's time, so a late tick adds no drift.
Routine StoreSaleCoupon::CountDown() {
    while (true) {
        view.timerText->SetText(TimeUntil(sale.EndTime));
        co_await Seconds(1);
    }
}

void StoreSaleCoupon::OnButtonClick() {
    // The claim is saved before the shop opens, so the shop comes up with it already in place.
    StoreSaleModel::Instance().SaveClaimCard(sale.ShopItemId);
    StoreUIController::Open({});
    ReportSale(sale, OpsEventAction::ClaimCoupon);
    Disappear();
}

}  // namespace store
