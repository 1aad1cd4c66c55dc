/*
 * Sells products and keeps the purchases as one map in the preferences, which each step reads anew
 * and writes back whole. A purchase goes from BeginPurchase through AskPlayer, where it is stored,
 * to Deliver, and Settle confirms it. Connect describes the products and delivers again what was
 * never confirmed.
 */
#include "stand_ins/store.h"

#include "engine/base/ciphers.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/timers/time_sheduler.h"
#include "stand_ins/sheet.h"

namespace stand_ins {

// A purchase that is not confirmed yet, or is owned for good.
struct HeldPurchase {
    Text transactionId;
    // False from the payment until Settle. A consumable is never stored as true, since Settle
    // erases it before writing.
    bool isConfirmed = false;
};
RECORD(HeldPurchase)

using HeldPurchases = Map<Text, HeldPurchase>;  // by product

constexpr TextView PurchasesKey = "StandIn.Purchases";

static HeldPurchases ReadPurchases() {
    return FromJson<HeldPurchases>(Engine::Current().preferences.GetText(PurchasesKey, "{}"));
}

static void WritePurchases(const HeldPurchases& held) {
    Engine::Current().preferences.SetText(PurchasesKey, ToJson(held));
}

// A product without a row in the shop has no texts, and Connect marks it as not available.
static std::optional<ProductTexts> TextsOf(const Text& productId) {
    const TableShop* row = FindRow(GameConfigManager::Instance().AllShopConfigs, &TableShop::product_id, productId);
    if (!row) return {};
    // The number is rounded to whole cents: 4.9899998 becomes 498.99998, then 499, then 4.99.
    return ProductTexts{Format("{0:C2}", row->price), row->name, row->description, "USD",
                        std::round(row->price * 100.0) / 100};
}

void DemoStore::Connect(const List<StoreProduct>& wanted) {
    HeldPurchases held = ReadPurchases();
    List<StoreProduct> offered = wanted;
    for (StoreProduct& product : offered) {
        product.storeId = product.id;
        product.texts = TextsOf(product.id);
        product.isAvailable = product.texts.has_value();
        // Held products, confirmed or not, carry their transaction and a newly signed receipt.
        // Settle later compares that transaction.
        if (const HeldPurchase* purchase = held.Find(product.id)) {
            product.transactionId = purchase->transactionId;
            product.receipt = signer.Receipt({product.id, purchase->transactionId});
        }
    }
    ReportStarted(offered);
    // The loop runs over this call's own copy, so a Settle during a delivery, which reads and
    // writes the stored map, can't disturb it.
    for (const auto& [productId, purchase] : held)
        if (!purchase.isConfirmed) Deliver({productId, purchase.transactionId});
}

void DemoStore::BeginPurchase(const StoreProduct& product) {
    // An unconfirmed consumable is refused here too, until Settle has erased it.
    if (ReadPurchases().contains(product.id))
        return ReportPurchaseFailure(product.id, StorePurchaseFailure::DuplicateTransaction);
    AskPlayer(product);
}

Task<> DemoStore::AskPlayer(StoreProduct product) {
    // In the order of the sheet's choices below, because the choice is an index into them.
    enum { Buy, Decline, DeliverLater };
    // The product must have its texts, as Connect gives them to each available one. The reference
    // is into the coroutine's own copy and so outlasts the wait.
    const ProductTexts& texts = *product.texts;
    Text name = texts.title.IsEmpty() ? product.id : LocalizationManager::Instance().GetLocalizedString(texts.title);
    int choice = co_await Sheet::Open({.title = "Store",
                                       .icon = "icons/shopping_bags",
                                       .text = Format("{0}\n{1}\nNo money moves.", name, texts.price),
                                       .choices = {"Buy", "Decline", "Deliver later"}})
                     ->Choice();
    if (choice == Sheet::Left) co_return ReportPurchaseFailure(product.id, StorePurchaseFailure::UserCancelled);
    if (choice == Decline) co_return ReportPurchaseFailure(product.id, StorePurchaseFailure::PaymentDeclined);

    PaidProduct paid{product.id, Hex(SecretBytes(12))};
    // Read only now, since the stored map may have changed while the sheet was open.
    HeldPurchases held = ReadPurchases();
    held[product.id] = {paid.transactionId};
    WritePurchases(held);
    if (choice == Buy) co_return Deliver(paid);
    // The buyer hears at once that the purchase is pending, and the same transaction is delivered
    // 20 seconds later. If the game ends before that, the next Connect delivers it.
    ReportPurchaseFailure(product.id, StorePurchaseFailure::ExistingPurchasePending);
    TimeSheduler::Schedule(LateSeconds, [this, paid] { Deliver(paid); });
}

void DemoStore::Deliver(const PaidProduct& paid) {
    ReportDelivery(paid.productId, paid.transactionId, signer.Receipt(paid));
}

void DemoStore::Settle(const StoreProduct& product) {
    HeldPurchases held = ReadPurchases();
    HeldPurchase* purchase = held.Find(product.id);
    // A late Settle for an older transaction must not confirm a newer purchase of the same
    // product.
    if (!purchase || purchase->transactionId != product.transactionId) return;
    purchase->isConfirmed = true;
    // Once erased, a consumable can be bought again. Other kinds stay, and BeginPurchase refuses
    // them from then on.
    if (product.kind == ProductKind::Consumable) held.erase(product.id);
    WritePurchases(held);
}

}  // namespace stand_ins
