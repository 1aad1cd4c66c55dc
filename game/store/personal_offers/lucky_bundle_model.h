// An offer for a player who runs short, made on his way home: at most one between two levels. The server chooses its
// rows by his group; each has a rule and a pause of its own.
#pragma once

#include "game/config/user_group_manager.h"
#include "game/store/product_kinds.h"

namespace save {
struct StorageLuckyBundle;
}

namespace store {

class LuckyBundleModel : public Manager<LuckyBundleModel>, public IUserGroup {
    COMPONENT(LuckyBundleModel)
public:
    bool IsShowingWindow = false;  // one has been offered since the last level began
    int DebugLuckyBundleId = 0;

    bool IsOpen() const;
    int GetUserGroupId() const;
    StorageLuckyBundle& Storage() const;
    const List<TableLuckyBundleShopConfig>& LuckyBundleShopConfigs();

    // Opens the first offer that is due, and answers whether there was one.
    bool Trigger(bool fromLogin, bool levelFailed);

    void Purchase(const TableLuckyBundleShopConfig& offer);
    // What was promised when the purchase began; without that what the shop's row sells now, or none.
    std::optional<RewardSet> PurchasedSuccessfully(int shopId, const Text& promised);

    void Debug_OpenLuckyBundle();
    void Reset();

    void InitImmediately() override { RegisterUserGroup(); }
    void OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text& config) override;

private:
    void UpdateConfig();
    // In the order in which they are tried.
    List<int> GetActivedLuckyBundleShopConfigIds();
    const TableLuckyBundleShopConfig* GetTriggerLuckyBundleShopConfig(int bundleId);

    List<TableLuckyBundleShopConfig> luckyBundleShopConfigs;
    List<TableLuckyBundleConfig> luckyBundleConfigs;
    bool isLoaded = false;
};

}  // namespace store
