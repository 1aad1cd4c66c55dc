// The summer day: each star won in its restaurant pays a summer coin, coins buy buildings in the town, and the number
// of those opens boxes.
#pragma once

#include "engine/draw/atlas.h"
#include "game/core/ui_item_data.h"
#include "game/events/season_day/season_day_model.h"
#include "game/ui/rewards/reward_source.h"

namespace progress {
class LevelModel;
}

namespace events::season_day {

// The stars are the saved grades.
enum class SummerDayLevelState { Locked = -1, Star1, Star2, Star3, Ongoing = 10 };

struct SummerDayLevelModel {
    Ref<progress::LevelModel> LevelModel;
    SummerDayLevelState State;
};

class SummerDayActivityModel : public Manager<SummerDayActivityModel>, public SeasonDayModel {
    COMPONENT(SummerDayActivityModel)
public:
    static constexpr int NotWon = -1;

    StorageCookSummerDayActivity& GetStorageActivityData();
    Tickets SavedTickets() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/SummerDay" + SubActivityType; }
    static Text GetAtlas() { return "SummerDayAtlas"; }

    // --- Levels. The level's result writes their grades. ---

    List<SummerDayLevelModel> GetAllSummerDayLevelModels();
    // Its best grade, 0 to 2, or NotWon.
    int GetUnlockMaxLevel(int levelId) { return GetStorageActivityData().LevelResults.Get(levelId, NotWon); }
    bool IsPassedAllLevels();
    // How many were won.
    int MaxLevelNumber() { return GetStorageActivityData().LevelResults.size(); }
    // The id of the first that was won with fewer than three stars, or -1.
    int NotFullStarLevelNumber();
    // From 1, as the map last showed it.
    int CurrentMapLevel() { return GetStorageActivityData().CurrentMapLevel; }
    void SetCurrentMapLevel(int level) { GetStorageActivityData().CurrentMapLevel = level; }

    // --- Coins ---

    static int CoinNumber();
    static bool IsCoinEnough(int costNumber) { return CoinNumber() >= costNumber; }
    static void AddLevelWinRewards(int coinNum);
    // They are sold once every level is won, to who lacks some for the buildings that are left. The offer then opens by
    // itself, once.
    bool CanPurchaseCoin();
    bool TryFirstOpen();
    static void PurchaseCoin(int shopId, RewardSource source);
    void CoinPurchasedSuccessfully();

    // --- Buildings, which are paid for in the town's picker ---

    // Null for one that the shop doesn't have.
    static const SummerDayShopConfig* GetShopConfigByBuildingId(int buildingId);
    static UIItemData GetShopBuildingCost(int buildingId);
    static bool IsShopBuildingExchanged(int buildingId);
    bool IsShopBuildingUnlock(int unlockLevel) { return CurrentMapLevel() > unlockLevel || IsPassedAllLevels(); }
    bool IsShopBuildingUnlockByBuildingId(int buildingId);
    // Leads the player to its place.
    static void ExchangeShopBuilding(int buildingId);
    // Those of the shop, then those in boxes.
    static List<int> BuildingList();

    // --- Boxes, by their ids ---

    // The buildings bought, and how many the last box needs.
    static int CurrentShopLevel();
    static int ShopMaxLevel();
    static const SummerDayRewardConfig& GetRewardConfig(int id);
    static List<UIItemData> GetRewardItemList(int id);
    // Of a box's items: the last one where that is a building, or else 0.
    static int TakeBuildingOut(const SummerDayRewardConfig& box, List<UIItemData>& items);
    static Ref<Sprite> BoxSprite(const SummerDayRewardConfig& box, bool isOpen);
    bool IsClaimedReward(int id) { return GetStorageActivityData().ClaimedList.Contains(id); }
    bool CanClaimReward(int id);
    // Grants, notes and reports it. False unless it can be claimed.
    bool ClaimReward(int id);

    // --- Reports ---

    // Once a local day.
    void ReportEntryShown();
    void ReportOpened() const;
    void ReportBuildingBought(int buildingId) const;
    void ReportTicketsBought() const;

    // --- For the developers ---

    void Reset();
    void ResetShopRewardState() { GetStorageActivityData().ClaimedList.Clear(); }
    // The first so many, and one more.
    void Debug_FinishLevels(int level);
    static void ExchangeAllBuilding();

private:
    bool InitConfigs(TextView configJson) override {
        return SummerDayConfigManager::Instance().InitConfigs(configJson);
    }
};

}  // namespace events::season_day
