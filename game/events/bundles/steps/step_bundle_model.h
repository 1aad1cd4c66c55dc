// The step bundle: three bundles, free or for money, that are taken strictly in order. Then the next chain begins; one
// that names itself begins anew.
#pragma once

#include "game/events/bundles/bundle_chains.h"
#include "game/events/bundles/bundle_order.h"
#include "game/save/events/shop_records.h"

namespace events::bundles {

struct StepBundleActivityConfig {
    int Id{};
    Text Name;
    List<int> OpenType, OpenTypeParam;
    int ActivityConfigId{}, NextActivityConfigId{};
    Text BundleGroup;

    bool IsLastConfig() const { return ActivityConfigId > 0 && ActivityConfigId == NextActivityConfigId; }
};

enum class StepBundleStyle { Diamond, DiamondAndBoost, Boost };
enum class StepBundleState { Locked, Unlocking, Unlocked, Claimed };

struct StepBundleBundleConfig {
    int Id{}, NextBundleId{};
    Text Reward, Discount;
    int Type{};   // 0: free
    int Style{};  // a StepBundleStyle
    int ShopID{};
    int BundleIndex{};  // the number on its card
    Text BgIcon;
    bool PlayUnlockAnimation{};

    bool IsFree() const { return Type == 0; }
    bool IsLastBundle() const { return NextBundleId == NoNextBundle; }
};

class StepBundleActivityConfigManager final
    : public Singleton<StepBundleActivityConfigManager>,
      public BundleChains<StepBundleActivityConfig, StepBundleBundleConfig, StorageCookStepBundleActivity> {
    StorageCookStepBundleActivity& Storage() const override;
};

class StepBundleBundleActivityModel : public ActivityEntityBaseModel<StepBundleBundleActivityModel>,
                                      public BundleSeller {
    COMPONENT(StepBundleBundleActivityModel)
public:
    static Text GetAtlas() { return "StepBundleAtlas"; }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/StepBundle" + SubActivityType; }

    bool IsActivityOpened() override;
    StorageCookStepBundleActivity& GetStorageActivityData();

    // Of the player's chain, in order.
    List<StepBundleBundleConfig> ActiveSteps();
    StepBundleState GetStepBundleState(const StepBundleBundleConfig& bundleCfg);
    bool CanClaimFreeReward();

    // The current step's lock has yet to be seen opening; and that it has been.
    bool TryPlayUnlockAnimation();
    void RefreshUnlockAnimationState();

    // Takes the current step if it is free, else begins its purchase. Any other step is refused.
    void ClaimBunlde(const StepBundleBundleConfig& bundleCfg);
    std::optional<BundleOrder> OrderOf(int shopId) override;
    void PurchasedSuccessfully(const BundleOrder& order) override;
    // Shows what has been granted, and then the steps again.
    void AutoOpenCommonReward(const RewardSet& rewards);

    bool TryAutoOpen();
    void SendShowEntryBI();
    void Reset();
    void Debug_SetStepBundleActivityConfigId(int configId);

private:
    bool InitConfigs(TextView configJson) override;
    void MoveOnFrom(const StepBundleBundleConfig& step);
};

inline StepBundleBundleActivityModel& Steps() { return StepBundleBundleActivityModel::Instance(); }

}  // namespace events::bundles
