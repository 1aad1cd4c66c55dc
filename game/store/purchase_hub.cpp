/*
 * Carries a purchase from the click to the goods. Purchase checks the row and hands the store
 * service a callback together with the order as JSON; the answer passes through OnPurchased to
 * Deliver, which finds the row again, and GetIPAReward grants it. Payments that broke off earlier
 * enter at CheckVerifyUnfulfilledPayments and join at Deliver. The boolean handed back tells the
 * service whether the goods were given, and false leaves them owed. The steps share source,
 * m_IAPBIPara and IsPaying, so a delivery works with what the last step has left there.
 */
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/outside/device.h"
#include "game/analytics/player_properties_manager.h"
#include "game/analytics/plugins/sdk.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/user_group_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/store_events.h"
#include "game/core/timers/time_sheduler.h"
#include "game/framework/rewards.h"
#include "game/live/activity_model.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_common.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"
#include "game/store/buy_defeated_notice_controller.h"
#include "game/store/product_kinds.h"
#include "game/store/service/iap_manager.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/store_ui_controller.h"
#include "game/store/store_utils.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/common_windows.h"
#include "game/ui/doors.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/waiting_manager.h"

namespace store {

// What is kept with a payment. Several rows may sell one product.
struct ShopOrder {
    // Purchase lets no id below 1 get as far as an order, so 0 is never a stored one.
    int shopId = 0;
    Text note = "";
};
RECORD(ShopOrder)

constexpr float LongestPurchaseSeconds = 120, UserGroupDelay = 3;

// Null without a service. Purchase relies on StoreProducts() for that check, and a delivery is
// itself called by the service.
static IAPManager* StoreService() { return SDK::GetInstance().iapManager; }

// Null for no service, a service that has not started and an empty list alike, so callers need a
// single test for whether anything can be sold.
static const List<StoreProduct>* StoreProducts() {
    const List<StoreProduct>* products = StoreService() ? StoreService()->GetAllProductInfo() : nullptr;
    return products && !products->empty() ? products : nullptr;
}

static void TellBuyer(TextView key) {
    CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedString(key)});
}

// The result has three meanings: none says nothing to the player, an empty text asks for the
// general notice, and anything else is the key of a message. TellOfFailure depends on none and
// empty staying distinct.
Text StoreUIModel::FailureTerm(const Text& productId, StorePurchaseFailure reason) {
    using enum StorePurchaseFailure;
    if (reason == UserCancelled) return {};
    // A payment that is still owed outranks the reported reason: PaymentDeclined for a product
    // already paid for gives the pending message, not the declined one. Only a cancel comes before
    // it.
    if (reason == ExistingPurchasePending || (StoreService() && StoreService()->IsProductAlreadyOwned(productId)))
        return "UI_store_purchase_pending";
    if (reason == DuplicateTransaction) return "UI_store_purchase_busy";
    return reason == PaymentDeclined || reason == SignatureInvalid ? "UI_store_purchase_declined" : "";
}

static void TellOfFailure(const Text& productId, StorePurchaseFailure reason) {
    Text term = StoreUIModel::FailureTerm(productId, reason);
    if (term.IsNone()) return;
    term.IsEmpty() ? BuyDefeatedNoticeController::Open() : TellBuyer(term);
}

// The server sorts payers into other groups, once it has heard of the purchase.
static void RefreshUserGroup() {
    GetStorage<StorageCommon>().AdsPredictUserGroup = 1;
    PlayerPropertiesManager::Instance().ManualUpload();
    // The request runs 3 seconds later, and the delivery doesn't wait for it.
    TimeSheduler::Schedule(UserGroupDelay, [] { UserGroupManager::Instance().RequestAllDataFromServer(); });
}

// A missing row is only logged. From there on the click is reported even if the sale is then
// refused, so clicks can outnumber the purchases that reach the platform.
void StoreUIModel::Purchase(int purchaseId, const IAPBIPara& iAPBIPara, RewardSource from, const Text& note) {
    const TableShop* row = GetShopConfigById(purchaseId);
    if (!row) return DebugUtil::LogError("StoreUIModel Purchase: the shop has no row {0}", purchaseId);
    // Both must be set before SendPurchaseBI, which reads the placement and data from m_IAPBIPara,
    // and before the delivery, which reads source.
    m_IAPBIPara = iAPBIPara;
    source = from;
    SendPurchaseBI(MonetizationIAPEventType::MonetizationEventIapPurchaseClick,
                   MonetizationIAPEventReason::MonetizationEventReasonIapNone, row->product_id);
    // A kind that nobody has registered is refused before any money is taken, because GetIPAReward
    // could not grant it afterwards.
    const ProductKindEntry* kind = ProductKinds::Instance().Find(row->productType);
    if (!kind || !StoreProducts() || Outside<HostDevice>().Reach() == Reachability::None)
        return BuyDefeatedNoticeController::Open();
    if (purchaseId < 1) return;

    // The caller's note wins even if it is empty; only a note that is none falls back to the
    // kind's own.
    ShopOrder order{purchaseId, !note.IsNone() ? note : kind->note ? kind->note(*row) : ""};
    // The callback clears IsPaying but cancels nothing: the platform's answer can still arrive
    // later and go through OnPurchased.
    WaitingManager::Instance().Open(LongestPurchaseSeconds, 0, [this] { IsPaying = false; });
    IsPaying = true;
    StoreService()->PurchaseProduct(
        row->product_id,
        [this](bool success, const Text& productId, const StoreProduct* product, StorePurchaseFailure reason) {
            return OnPurchased(success, productId, product, reason);
        },
        "", ToJson(order));
}

// Returns true only if the goods were given. A success without a product is handled as a failure,
// since there is nothing to deliver.
bool StoreUIModel::OnPurchased(bool success, const Text& productId, const StoreProduct* product,
                               StorePurchaseFailure reason) {
    // Comes first, so that the waiting window is gone before a notice or a reward opens.
    EndPaying();
    // Who no longer waits for it may be cooking by now, and nothing may cover his kitchen. What he has paid for is
    // given at home, as all that is owed.
    bool isCooking = ShopHooks::IsLevelRunning();
    if (success && isCooking) return false;
    if (success && product) {
        bool delivered = Deliver(*product);
        if (!delivered) TellBuyer("UI_notice_order_resend_contactus");
        return delivered;
    }
    DebugUtil::LogError("OnPurchased failed with reason = {0}", NameOf(reason));
    SendPurchaseBI(MonetizationIAPEventType::MonetizationEventIapPurchaseNotSuccess,
                   reason == StorePurchaseFailure::UserCancelled
                       ? MonetizationIAPEventReason::MonetizationEventReasonIapCancel
                       : MonetizationIAPEventReason::MonetizationEventReasonIapFail,
                   productId);
    // While a level runs the failure is still logged and reported; only the message to the player
    // is left out.
    if (!isCooking) TellOfFailure(productId, reason);
    return false;
}

void StoreUIModel::EndPaying() {
    WaitingManager::Instance().Close();
    IsPaying = false;
    // Sent after IsPaying is cleared, so that listeners find the purchase ended.
    EventDispatcher::Instance().DispatchEvent(RefreshPurchaseStoreEvent());
}

// Nobody has asked, so it is silent unless it has something to give, and leaves a running purchase alone.
void StoreUIModel::CheckVerifyUnfulfilledPayments() {
    if (!StoreService() || !StoreService()->HasOpenPayments()) return;
    StoreService()->RequestUnfulfilledPaymentsAndTryVerify(
        [this](bool success, const Text&, const StoreProduct* product, StorePurchaseFailure) {
            if (!success || !product) return false;
            // Tested when the answer comes, not when the request goes out. If a purchase has
            // started meanwhile, source belongs to it.
            if (!IsPaying) source = RewardSource::StoreUIModel;
            EventDispatcher::Instance().DispatchEvent(RefreshPurchaseStoreEvent());
            return Deliver(*product);
        },
        "");
}

// The stored order tells which row was bought. If rows 12 and 40 sell one product and the order
// says 40, row 40 is granted; without a readable order it is the first row with that product.
bool StoreUIModel::Deliver(const StoreProduct& product) {
    ShopOrder order;
    const TableShop* row =
        ReadJson(StoreService()->GetUserData(product.id), order) ? GetShopConfigById(order.shopId) : nullptr;
    // The row may have vanished or sell another product since the order was stored, so its product
    // must match what was paid for.
    if (!row || row->product_id != product.id)
        row = FindRow(GameConfigManager::Instance().ShopConfigs, &TableShop::product_id, product.id);
    if (!row) {
        // A product without a row may belong to somebody else; true from the handler settles the
        // payment without a grant here.
        if (ExternalPurchaseHandler(product.id, true)) return true;
        DebugUtil::LogWarning("StoreUIModel OnPurchased: shop Config not found in OnPurchased");
        return false;
    }
    if (!GetIPAReward(*row, product.transactionId, order.note)) return false;
    RefreshUserGroup();
    return true;
}

// Every refusal must come before the first AddReward. Once a reward is given the answer has to be
// true, or the payment would stay owed and be given again.
bool StoreUIModel::GetIPAReward(const TableShop& shopConfig, const Text& transactionID, const Text& note) {
    StoreUIController::PurchasedSuccessfully();
    m_IAPBIPara.productId = shopConfig.product_id;
    m_IAPBIPara.transactionId = transactionID;
    // A payment finished at home carries the shop as its source though no shop is open. It becomes
    // Other, so that the bars are not sought in a shop that isn't there.
    bool hasShopGone = source == RewardSource::StoreUIModel && !StoreUIController::GetUI();
    Sale sale{shopConfig, transactionID, note, hasShopGone ? RewardSource::Other : source};
    const ProductKindEntry* kind = ProductKinds::Instance().Find(shopConfig.productType);
    // Without the list of activities an event's goods can't be granted yet. The refusal keeps them
    // owed for a later try.
    bool canBeGranted = kind && (!kind->isOfEvent || ActivityModel::Instance().HasList());
    std::optional<RewardSet> rewards = canBeGranted ? kind->grant(sale) : std::nullopt;
    if (!rewards) {
        DebugUtil::LogError("StoreUIModel: row {0} of the shop can't be granted", shopConfig.id);
        return false;
    }

    if (shopConfig.noads) GetStorage<StorageCurrency>().RemoveAd = true;
    // A bar that a reward flies to counts when it has landed; all others count now.
    IResBarHost* bars = kind->hasOwnDisplay ? nullptr : ResUtil::GetResBarHost(HostOf(sale.source));
    // For a kind with its own display bars is null, so each of its rewards counts at once.
    for (auto [id, count] : *rewards)
        CommonUtils::AddReward(id, count, {ItemChangeReason::Iap, shopConfig.product_id},
                               !bars || !bars->GetResTransform(id));
    CommonUtils::ResetOpenStoreTimesWithoutPayment();
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshShopUI);

    // It is given now, whatever becomes of its show.
    Guarded("showing a purchase", [&] {
        // One success event for each reward, all with the same transaction: a pack of three
        // resources sends three. The two trackers below run once for the purchase.
        for (auto [id, count] : *rewards) SendMonetizationIAPBI(shopConfig, id, count, transactionID);
        sendTrackingBI(shopConfig);
        SendOneTimePurchaseBI(shopConfig);
        if (!kind->hasOwnDisplay) {
            Doors::CloseLackOfGems();
            kind->show ? kind->show(sale, *rewards) : CommonGetRewardController::Open(*rewards, sale.source);
        }
        // Runs last and for both sorts of display, when the rewards are already in the player's
        // stock.
        if (kind->granted) kind->granted(sale, *rewards);
    });
    return true;
}

const TableShop* StoreUIModel::GetShopConfigById(int shopId) {
    return GameConfigManager::Instance().GetShopConfig(shopId);
}

// Looks for the row's product among our own ids first, then among the platform's ids. Null also
// while the store has not started.
const StoreProduct* StoreUIModel::GetProductInfo(int shopItemId) const {
    const TableShop* row = GetShopConfigById(shopItemId);
    const List<StoreProduct>* products = StoreProducts();
    if (!row || !products) return nullptr;
    const StoreProduct* product = FindRow(*products, &StoreProduct::id, row->product_id);
    return product ? product : FindRow(*products, &StoreProduct::storeId, row->product_id);
}

Text StoreUIModel::GetPrice(int shopId) const {
    return CommonUtils::GetLocalizedPriceString(GetShopConfigById(shopId));
}

// Counts what was spent, in US cents, and reaching NoADSMoney exactly is enough. RemoveAd, which
// GetIPAReward sets, plays no part here.
bool StoreUIModel::GetNoADSState() const { return GetStorage<StorageCommon>().RevenueUSDCents >= NoADSMoney; }

}  // namespace store
