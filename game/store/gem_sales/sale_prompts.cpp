/*
 * Decides what the player is told about gem sales: the store's red point, the sale its entry
 * shows, the notice and coupon windows, and a pack's line of text. SaleIsOpen filters SaleConfigs
 * down to the live list that the display item and the notices share. Coupons are picked from
 * running sales instead, since the kinds that need one are not open until it is claimed.
 */
#include "game/config/texts/localization_manager.h"
#include "game/core/events/store_events.h"
#include "game/framework/red_point_center.h"
#include "game/save/storage_global.h"
#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/gem_sales/store_sale_windows.h"

namespace store {

Text SaleText(TextView key, const List<int>& numbers) {
    List<Text> values;
    for (int number : numbers) values.push_back(ToText(number));
    return LocalizationManager::Instance().GetLocalizedStringWithFormats(key, values);
}

void StoreSaleModel::Init() {
    for (const EventName& name : {EventEnum::STORE_SALE_UPDATE, EventEnum::REFRESH_PURCHASE_STORE})
        EventDispatcher::Instance().AddEventListener(name, this, &StoreSaleModel::SetRedPoint);
}

void StoreSaleModel::SetRedPoint() {
    // Without a live sale GetDisplayItem returns a default model with style None, so this also
    // clears the point.
    RedPointCenter::Instance().Set("store", GetDisplayItem().displayStyle == StoreSaleGemDisplayStyle::RedPoint);
}

List<StoreSaleConfigModel> StoreSaleModel::GetAllGemSaleLiveItems() const {
    List<StoreSaleConfigModel> live;
    for (const auto& [shopId, sale] : SaleConfigs)
        if (SaleIsOpen(shopId)) live.push_back(sale);
    return live;
}

StoreSaleConfigModel StoreSaleModel::GetDisplayItem() const {
    // GetStoreSaleType looks at neither coupon nor purchases, so a running styled sale drops the
    // unstyled live ones even while its own coupon is unclaimed. The result can then be the
    // default model.
    bool hasStyled = false;
    for (const auto& [shopId, sale] : SaleConfigs)
        hasStyled |=
            sale.GetStoreSaleType() != StoreSaleGemType::Normal && sale.displayStyle != StoreSaleGemDisplayStyle::None;
    List<StoreSaleConfigModel> live = GetAllGemSaleLiveItems();
    live.RemoveIf([&](const auto& sale) { return hasStyled && sale.displayStyle == StoreSaleGemDisplayStyle::None; });
    return live.empty() ? StoreSaleConfigModel{} : std::ranges::min(live, {}, &StoreSaleConfigModel::EndTime);
}

bool StoreSaleModel::TryOpenNoticeDialog(bool isAuto) {
    List<StoreSaleConfigModel> live = GetAllGemSaleLiveItems();
    live.RemoveIf([&](const auto& sale) { return announcedKinds.Contains(sale.kind); });
    if (live.empty() || !isAuto) return !live.empty();
    // The lowest enum value goes first, so HandselMultiples is announced before SecondDiscount.
    StoreSaleConfigModel sale = std::ranges::min(live, {}, &StoreSaleConfigModel::kind);
    announcedKinds.push_back(sale.kind);
    OpenSaleNotice(sale);
    return true;
}

bool StoreSaleModel::TryOpenStoreGemDiscountGetCouponDialog() {
    if (!IsOpenCommonCondition()) return false;
    for (const auto& [shopId, sale] : SaleConfigs) {
        // The comparison covers Normal and HandselMultiples, which have no coupon to claim.
        if (sale.GetStoreSaleType() <= StoreSaleGemType::HandselMultiples || sale.GetStorageData().IsClaimCard ||
            offeredCoupons.Contains(sale.StoreSaleInsId))
            continue;
        offeredCoupons.push_back(sale.StoreSaleInsId);
        OpenSaleCoupon(sale);
        return true;
    }
    return false;
}

Text StoreSaleModel::GetDescStringa(int shopId) const {
    if (!SaleIsOpen(shopId)) return "";
    const StoreSaleConfigModel& sale = SaleConfigs.at(shopId);
    switch (sale.kind) {
        case StoreSaleGemType::HandselMultiples:
            return SaleText("UI_store_tips_HandselMultiples", {sale.StoreSaleData1 + 1});
        case StoreSaleGemType::SecondDiscount:
            // StoreSaleData1 is the position of the cheaper purchase: 3 means that 2 come before
            // it.
            return SaleText("UI_store_tips_SecondDiscount", {sale.StoreSaleData1 - 1, sale.StoreSaleData2});
        case StoreSaleGemType::BuyGetFree:
            return SaleText("UI_store_tips_BuyGetFree", {sale.StoreSaleData1, sale.StoreSaleData2});
        // This is BuyGetSpin, as OpenSale turns Normal away.
        default:
            return SaleText("UI_store_tips_BuyGetSpin", {sale.StoreSaleData1, sale.StoreSaleData2});
    }
}

}  // namespace store
