// The magic box: one bundle at one price, which grows with the player's wins. It grows when its window opens; buying it
// begins the next chain with its smallest box.
#pragma once

#include "engine/ui/image.h"
#include "game/events/bundles/bundle_chains.h"
#include "game/events/bundles/bundle_order.h"
#include "game/save/events/shop_records.h"

namespace events::bundles {

struct UpgradeBundleActivityConfig {
    int Id{};
    Text Name;
    List<int> OpenType, OpenTypeParam;
    int ActivityConfigId{}, NextActivityConfigId{};
    Text BundleGroup;
    Text UpgradeNeed;  // wins for each level
    int ShopId{};
    Text BoxAnimationName, UpgradeAnimationName;  // states of the window's box, by level
};

struct UpgradeBundleBundleConfig {
    int Id{}, NextBundleId{};
    Text Reward, Discount, Icon;
    Text RewardAnimationName;

    bool IsLastBundle() const { return NextBundleId == NoNextBundle; }
};

class UpgradeBundleActivityConfigManager final
    : public Singleton<UpgradeBundleActivityConfigManager>,
      public BundleChains<UpgradeBundleActivityConfig, UpgradeBundleBundleConfig, StorageCookUpgradeBundleActivity> {
    StorageCookUpgradeBundleActivity& Storage() const override;
};

class UpgradeBundleActivityModel : public ActivityEntityBaseModel<UpgradeBundleActivityModel>, public BundleSeller {
    COMPONENT(UpgradeBundleActivityModel)
public:
    static Text GetAtlas() { return "MagicBoxAtlas"; }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/MagicBox" + SubActivityType; }

    bool IsActivityOpened() override;
    StorageCookUpgradeBundleActivity& GetStorageActivityData();
    // Null without a row.
    const UpgradeBundleActivityConfig* Chain();
    const UpgradeBundleBundleConfig* Bundle();

    void AddProgress();
    // Both 0 while it is closed. The first is never more than the second.
    int GetCurrentProgress();
    int GetCurrentUpgradeNeedProgress();
    bool IsLastBundle();
    bool IsFull();
    // Grows by one level if that is due, and answers whether it has.
    bool CanUpgrade();

    void Purchase();
    std::optional<BundleOrder> OrderOf(int shopId) override;
    void PurchasedSuccessfully(const BundleOrder& order) override;

    void SetBoxIcon(Ref<Image> image);
    // If an upgrade waits: shows the box that it will bring, and answers that level's need. Otherwise 0.
    int SetNextBoxIcon(Ref<Image> image);
    // True the first time at each level.
    bool CanPlayBoxAnimation();
    Text GetBoxAnimationName();
    // Of the upgrade that has led to this level.
    Text GetUpgradeAnimationName();

    // Once a day, and whenever an upgrade waits.
    bool TryAutoOpen();
    void SendShowEntryBI();
    void Reset();
    void Debug_SetUpgradeBundleActivityConfigId(int configId);

private:
    bool InitConfigs(TextView configJson) override;
    List<int> UpgradeNeedList();
    bool IsUpgradeReady();
};

inline UpgradeBundleActivityModel& MagicBox() { return UpgradeBundleActivityModel::Instance(); }

}  // namespace events::bundles
