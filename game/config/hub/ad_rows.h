// The tables of the merge game's ads and offers. Rows with lists of groups hold for the players who are in all of them;
// rows with an RvGroup belong together, and the player's Common row names the group.
#pragma once

#include "game/rooms.h"

namespace config::Ad {

// When a placement may show a rewarded video.
struct RVAd {
    int Id{};
    List<int> PlatformGroup, SubUserGroup, UserGroup, MaxpayGroup, ActiveGroup;
    Text PlaceId;
    int IfOpen{};        // 0 closes the placement
    int ShowInterval{};  // seconds
    int LimitPerDay{}, Bonus{}, SkipCD{};
    List<int> LimitPerDayCoeffect;
    int WatchTimes{};
    List<int> Price_idex;  // videos for the next reward, by the rewards taken today; the last one repeats
};

// An offer that follows spending.
struct ConsumeExtend {
    int Id{}, ConsumeType{}, ConsumeValue{};
    Text PlaceId;
    int ShowInterval{}, LimitPerDay{};
};

// What a video pays.
struct Bonus {
    int Id{};
    int RewardFormat{};  // 0 all items; 1 one after the other; 2 one by weight; 3 as 1, then by weight
    int RewardType{};
    List<int> Rewardid, Num, Weight;
};

struct RVshopList {
    int Id{};
    List<int> List;
};

struct RVshopResource {
    int Id{}, RewardType{};
    List<int> RewardID, Amount;
    int ConsumeType{}, ConsumeAmount{};
    Text Icon;
};

struct DailyShop {
    int Id{}, RvGroup{}, Type{}, ShopItemId{}, ItemId{};
    Text Name;
    int Amount{};
    List<int> Price, Price_idex;
    int Sold{}, Refresh_time{}, Unlock_id{}, Refresh_gem_times{};
    List<int> Refresh_gem_price, Price_original;
};

struct TablePack {
    int Id{}, RvGroup{};
    Text Name, Description;
    int OpenLevel{}, Type{}, ShopItem{}, ShopIndex{}, Duration{}, Discount{};
    List<int> Content, Count;
};

struct DailyTask {
    int Id{}, RvGroup{}, Star_num{}, Item_id{}, Item_num{}, Reward_item{}, Reward_item_num{};
};

struct TaskResource {
    int Id{}, Star{};
    Text Parkage1, Parkage2, Parkage3;
    int CommonId{};
};

struct BlendResource {
    int Id{}, Star{};
    Text Parkage1;
    int CommonId{};
};

// The row of the player's segment: it names the rows of the other tables.
struct Common {
    int Id{};
    List<int> PlatformGroup, SubUserGroup, UserGroup;
    List<int> MaxpayGroup;  // [most], or [least, below]; a bound below 0 is none
    List<int> ActiveGroup;
    int RvshopOpenType{}, RvUnlock{}, RvshopParameter{}, RvshopCD{}, RvshopList{};
    int OpenDifficultyLevel{};  // below 0: never
    int Difficulty{};
    List<int> OrderDifficultyRoll;
    int CoolOrderMax{};
    List<int> OrderRefresh;     // resource and amount
    int OpenProductionLevel{};  // below 0: never
    int Production{}, IntTotalPerDay{};
    int AdsMinInterval{};  // seconds between two interstitials
    int AdOpenTime{};      // seconds after the first login
    int InterstitialUnlock{}, RvSpeedUpFactor{}, MysteryGift{}, FlashSale{}, FlashSaleBox{}, DilayShop{},
        DailyRewardType{}, LuckyBalloon{}, MysteryGiftConsume{}, DailyTask{}, PackData{}, BuyResource{},
        GiftBagLinkId{}, MasterCardId{};
};

// How tasks are made easier or harder.
struct Difficulty {
    int Id{}, ContinuousNum{}, ChangeNum{}, ReplaceNum{};
    List<int> ItemLevel, ItemChange;
};

// How the amounts that are produced are tuned.
struct Production {
    int Id{}, ContinuousNum{}, ChangeNum{}, StarLevel{};
};

struct MysteryGift {
    int Id{}, RvGroup{};
    List<int> Reward1, RewardNum1, Weight1, Reward2, RewardNum2, Weight2, Reward3, RewardNum3, Weight3, Reward4,
        RewardNum4, Weight4, Reward5, RewardNum5, Weight5;
    int StarMin{}, StarMax{};
};

struct FlashSale {
    int Id{}, RvGroup{}, ItemId{};
    List<int> Price, Price_idex;
    int Unlock{}, Weight{}, Ads{}, Amount{}, Type{}, IsFixed{}, Site{};
    List<int> Price_original;
    int IsSpecial{};
};

struct FlashSaleBox {
    int Id{}, RvGroup{};
    List<int> Reward, Weight;
    int StarMin{}, StarMax{};
};

struct BuyResource {
    int Id{};
    List<int> CoinGroup, CoinReward;
    List<Text> CoinIcons;
    List<int> DiamondGroup, DiamondRward;
    List<Text> DiamondIcons;
    List<int> EnergyGroup, EnergyReward;
    List<Text> EnergyIcons;
};

// When a placement may show an interstitial.
struct InterstitialAd {
    int Id{};
    List<int> PlatformGroup, SubUserGroup, UserGroup, MaxpayGroup, ActiveGroup;
    Text PlaceId;
    int IfOpen{};
    int Interval{};  // seconds
    int LimitPerDay{}, TaskId{}, WatchTimes{};
};

// Only the first row counts.
struct Global {
    int Daily_Bonus_Level{}, AdRewardLevel{};
    List<int> Balloon_Display, Task_Bonus_Display;
    int Product_MinNum{}, Product_MaxNum{};
};

struct GiftBagLinkList {
    int Id{};
    List<int> ListData;
};

struct GiftBagLinkResource {
    int Id{};
    List<int> RewardID, Amount;
    int ConsumeType{}, ConsumeAmount{};
};

struct MasterCardList {
    int Id{}, Buy7_shopId{}, Buy30_shopId{};
    float Org7_showPrice{}, Org30_showPrice{};
    List<int> ListData;
};

struct MasterCardResource {
    int Id{}, Type{}, RewardParam{}, ExtraParam{};
    Text Icon, Description;
};

// A group that the module knows without the server; only the shipped document has these.
struct Rules {
    Text GroupName;
    int GroupId{};
    Text DataKey, Operator, DataType, DataValue, Desc;
};

}  // namespace config::Ad
