// The special bundle sells one bundle a day. The player's spending group names his first, and each names the next.
#pragma once

#include "game/config/spending_groups.h"
#include "game/events/bundles/bundle_order.h"
#include "game/save/events/shop_records.h"

namespace events::bundles {

struct SpecialBundleActivityConfig {
    int Id{};
    int NextBundleId{};
    List<int> OpenType, OpenTypeParam;  // those of the player's first bundle count
    int ShopId{};
    Text ItemList, Discount, Name, Icon;
};

class SpecialBundleActivityConfigManager : public Singleton<SpecialBundleActivityConfigManager> {
public:
    List<SpecialBundleActivityConfig> SpecialBundleActivityConfigs;
    List<SpecialBundleUserGroupConfig> SpecialBundleUserGroupConfigs;

    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The kept one. Where there is none, or it is listed no more, the player is matched and put on its first bundle.
    const SpecialBundleUserGroupConfig* GetUserGroupConfig();
    const SpecialBundleActivityConfig* GetActivityConfig(int bundleId) const;
    const SpecialBundleActivityConfig* GetInitialActivityConfig();
};

class SpecialBundleAtivityModel : public ActivityEntityBaseModel<SpecialBundleAtivityModel>, public BundleSeller {
    COMPONENT(SpecialBundleAtivityModel)
public:
    static Text GetAtlas() { return "SpecialBundleAtlas"; }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/SpecialBundle" + SubActivityType; }

    bool IsActivityOpened() override;
    StorageCookSpecialBundleActivity& GetStorageActivityData();

    // On offer, and bought last; null without a row.
    const SpecialBundleActivityConfig* GetActivedActivityConfig();
    const SpecialBundleActivityConfig* GetPurchasedActivityConfig();

    // Again from the local midnight after a purchase, while the chain goes on.
    bool CanPurchase();
    void Purchase();
    std::optional<BundleOrder> OrderOf(int shopId) override;
    void PurchasedSuccessfully(const BundleOrder& order) override;

    bool TryAutoOpen();
    void SendShowEntryBI();
    void Reset();

private:
    bool InitConfigs(TextView configJson) override;
};

inline SpecialBundleAtivityModel& SpecialBundle() { return SpecialBundleAtivityModel::Instance(); }

}  // namespace events::bundles
