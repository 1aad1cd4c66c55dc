// Halloween: won levels pay pumpkin coins, which buy buildings in the town's picker, and the number of those opens
// boxes. One building has no price, and comes with a bundle.
#pragma once

#include "engine/draw/atlas.h"
#include "game/core/ui_item_data.h"
#include "game/events/halloween/halloween_acitivity_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/season_records.h"
#include "game/store/product_kinds.h"
#include "game/ui/ui_manager.h"

namespace events::halloween {

class HalloweenModel : public ActivityEntityBaseModel<HalloweenModel> {
    COMPONENT(HalloweenModel)
public:
    bool IsActivityOpened() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/Halloween" + SubActivityType; }
    static Text GetAtlas() { return "HalloweenAtlas"; }
    StorageCookHalloweenActivity& GetStorageActivityData();
    static int PreviewArea();

    // --- Coins ---

    static int CoinNum();
    static bool IsCoinEnough(int costNumber) { return CoinNum() >= costNumber; }
    // What a won level pays; 0 while it is closed, when nothing is added either.
    int RandomCoinNum();
    void AddCoin(int coinNum);
    // Drawn when the win window shows it, and paid when the win is saved.
    int CoinsOfThisWin = 0;

    // --- Buildings ---

    static const List<HalloweenShopConfig>& ShopConfigList();
    // Null for one that the shop doesn't have.
    static const HalloweenShopConfig* GetShopConfigByBuildingId(int buildingId);
    static UIItemData GetShopBuildingCost(int buildingId);
    static List<int> BuildingList();
    static bool CanExchangeBuilding();
    // Leads the player to its place; the window steps aside meanwhile.
    static void OnPreviewBuilding(int buildingId, Ref<Component> window);

    // --- Boxes, by their ids ---

    // The buildings owned, and how many the last box needs.
    static int CurrentShopLevel();
    static int ShopMaxLevel();
    static const List<HalloweenRewardConfig>& RewardConfigList();
    static const HalloweenRewardConfig& GetRewardConfig(int id) { return RewardConfigList()[id - 1]; }
    static List<UIItemData> GetRewardItemList(int id);
    static Ref<Sprite> BoxSprite(const HalloweenRewardConfig& box, bool isOpen);
    bool IsClaimedReward(int id) { return GetStorageActivityData().ClaimedList.Contains(id); }
    bool CanClaimReward(int id);
    // Grants, notes and reports it. False unless it can be claimed.
    bool ClaimReward(int id);
    bool CanShowRedPoint();

    // --- The bundles ---

    static const List<HalloweenBundleConfig>& Bundles();
    // Null for a row of the store that is none of them.
    static const HalloweenBundleConfig* GetBundleConfig(int shopId);
    bool IsPurchasedBundle() { return GetStorageActivityData().IsPurchasedBundle; }
    void Purchase(int shopId);
    // What is kept with a payment, so that it can be granted when the event is gone.
    static Text NoteOfPurchase(int shopId);
    // Gives the building, and answers the items. None where neither the note nor the config says what was bought.
    std::optional<RewardSet> PurchasedSuccessfully(const Sale& sale);
    // The items, then the building.
    static void ShowPurchase(const Sale& sale, const RewardSet& items);

    // --- Each once a day ---

    bool TryAutoOpenAnnouncement();
    bool TryAutoOpenBundle();
    void SendShowEntryBI();

    // For the developers.
    void Reset();

private:
    bool InitConfigs(TextView configJson) override;
};

inline HalloweenModel& Halloween() { return HalloweenModel::Instance(); }

template <class Window>
Ref<Window> OpenOfHalloween(TextView name) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Halloween().GetUIPath(), name));
}

}  // namespace events::halloween
