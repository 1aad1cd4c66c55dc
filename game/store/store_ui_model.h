// The hub of the store: every purchase for money passes through it. It also keeps the player's boosts.
//
//     StoreUIModel::Instance().Purchase(shopId, {placement});
//
// The buyer learns of a success through its kind of product (product_kinds.h), and of every end through
// RefreshPurchaseStoreEvent. The player is told of a failure here.
#pragma once

#include "engine/outside/store.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/hook.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"
#include "game/net/messages/purchase_events.h"
#include "game/ui/rewards/reward_source.h"

namespace config {
struct BoostConfig;
struct TableShop;
}  // namespace config

namespace store {

struct GemOrder;

class StoreUIModel : public Singleton<StoreUIModel> {
public:
    // What analytics are told of a purchase.
    struct IAPBIPara {
        MonetizationIAPEventPlacement placement = MonetizationIAPEventPlacement::PlacementUnknown;
        Text data1{}, data2{}, data3{};
        Text productId{}, transactionId{};  // filled by the grant
    };

    static constexpr uint64_t NoADSMoney = 199;  // US cents
    // Delivers a product of the second game, and answers whether it knew it.
    inline static Hook<bool(const Text& productId, bool isVerify)> ExternalPurchaseHandler;

    bool IsPaying = false;  // a purchase is under way
    IAPBIPara m_IAPBIPara;  // of the last purchase or visit to the shop

    // Buying: purchase_hub.cpp.

    // To keep the last context, pass m_IAPBIPara. A note is kept with the payment, in place of the one that the row's
    // kind makes.
    void Purchase(int purchaseId, const IAPBIPara& iAPBIPara, RewardSource source = RewardSource::StoreUIModel,
                  const Text& note = {});
    // What the buyer is told of a purchase that has failed. None when he has broken it off himself, and empty when
    // there is nothing particular to say.
    static Text FailureTerm(const Text& productId, StorePurchaseFailure reason);
    // Gives what has been paid for and not given, if there is such a thing; one payment a call.
    void CheckVerifyUnfulfilledPayments();
    // Grants a row as bought. False, and nothing has changed, if nobody can say what it sells.
    bool GetIPAReward(const TableShop& shopConfig, const Text& transactionID, const Text& note = "");

    // Adds a bought pack's gems, with what a sale and the new chef's offer had promised when the purchase began.
    void BuyGemShopItem(const TableShop& shopConfig, const Text& transactionID, const GemOrder& order,
                        const TableShop& paidRow);

    // What the shop shows at first, and behind "More".
    static List<const TableShop*> GetInitialShopConfigs();
    static List<const TableShop*> GetMoreShopConfigs();

    static const TableShop* GetShopConfigById(int shopId);
    // Null until the platform's store has told its products.
    const StoreProduct* GetProductInfo(int shopItemId) const;
    // In the player's money; until the platform's store has told that, "$4.99". Empty without a row.
    Text GetPrice(int shopId) const;
    // Whether he has paid enough to be spared ads.
    bool GetNoADSState() const;

    // Reports: purchase_reports.cpp.

    void SendMonetizationIAPBI(const TableShop& shopConfig, ResourceId resourceId, uint32_t value,
                               const Text& transactionId) const;
    static void SendMonetizationDisplayBI(MonetizationIAPEventPlacement placement, const TableShop& shopConfig);

    // Boosts: boosts.cpp. With `disEvent` the shop's boost cells are told.

    int BoostCount(int boostId) const;
    // Nothing happens for less than 1, or for a boost that the table doesn't have.
    void AddBoost(int boostId, int count, const ItemChangeReasonArgs& args, bool disEvent);
    // False, and nothing is taken, for less than 1 or more than there are.
    bool UseBoost(int boostId, int useCount, const ItemChangeReasonArgs& args, bool disEvent);
    // A pack for gems. With too few of them the shop opens.
    bool BuyBoost(int boostId, bool disEvent, const IAPBIPara& iAPBIPara);
    // Packs bought for gems, or taken for free.
    int BoostBuyCount(int boostId) const;
    bool AddBoostBuyCount(int boostId, int addCount);
    static const BoostConfig* GetBoostConfig(int boostId);
    bool IsBoostUnlocked(int boostId) const;
    // Its first pack is a present.
    bool IsBoostFreeBuy(int boostId) const;

private:
    bool OnPurchased(bool success, const Text& productId, const StoreProduct* product, StorePurchaseFailure reason);
    bool Deliver(const StoreProduct& product);
    void EndPaying();
    void SendPurchaseBI(MonetizationIAPEventType type, MonetizationIAPEventReason reason, const Text& productId) const;
    static void sendTrackingBI(const TableShop& shopConfig);
    static void SendOneTimePurchaseBI(const TableShop& shopConfig);

    RewardSource source = RewardSource::StoreUIModel;  // of the running purchase
};

}  // namespace store
