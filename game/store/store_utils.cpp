/*
 * Reads the store model and the player's saves to answer questions about price and spending, and
 * opens two confirm windows. The sum paid comes from StorageCommon and the count of visits from
 * StorageGlobal; nothing is cached here, so each call sees the current save.
 */
#include "game/store/store_utils.h"

#include "engine/base/format.h"
#include "game/config/tables/store_tables.h"
#include "game/config/texts/localization_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/common_windows.h"

namespace CommonUtils {

// Must stay in falling order, because GetPaymentCap takes the first row that fits. With 199 in
// front, a player who paid 5000 cents would get 5 instead of 20.
constexpr struct {
    uint64_t fromCents;
    int cap;
} PaymentTiers[] = {{4999, 20}, {499, 10}, {199, 5}};

Text GetLocalizedPriceString(const TableShop* shop) {
    if (!shop) return "";
    const StoreProduct* product = store::StoreUIModel::Instance().GetProductInfo(shop->id);
    // Both the product and its texts can be null; the price from the table then stands in, with a
    // dollar sign whatever the player's currency.
    return product && product->texts ? product->texts->price : Format("${0}", shop->price);
}

void TellThatStoreIsOffline() {
    Text offline = LocalizationManager::Instance().GetLocalizedString("&key.UI_store_common_offlineerr_text");
    OpenCommonConfirmWindow({.DescString = offline, .HasCloseButton = false});
}

void AskBeforeGemsGo(int price, Function<void()> buy, Text question) {
    // Only the usual question gets the price filled in. A caller's own text is shown as it is.
    if (question.IsNone())
        question = LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_store_for_good_ask", price);
    OpenCommonConfirmWindow(
        {.DescString = question, .OKCallback = std::move(buy), .HasCancelButton = true, .HasCloseButton = false});
}

int GetPaymentCap() {
    uint64_t paid = GetStorage<StorageCommon>().RevenueUSDCents;
    // The bounds are inclusive: 499 cents give 10, 498 give 5, and 198 fit no row and give 0.
    for (auto [fromCents, cap] : PaymentTiers)
        if (paid >= fromCents) return cap;
    return 0;
}

int IncreaseOpenStoreTimesWithoutPayment() {
    Saved<int>& visits = GetStorage<StorageGlobal>().OpenStoreTimesWithoutPayment;
    visits = visits + 1;
    return visits;
}

int ResetOpenStoreTimesWithoutPayment() {
    GetStorage<StorageGlobal>().OpenStoreTimesWithoutPayment = 0;
    return 0;
}

}  // namespace CommonUtils
