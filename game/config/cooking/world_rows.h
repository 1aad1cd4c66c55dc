// The worlds and their restaurants.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/map.h"
#include "engine/base/record.h"
#include "game/core/ui_item_data.h"

namespace config {

ENUM(eRestaurantType, Normal, SpringDay, SummerDay, ContinuousPass)

// A restaurant.
struct WorldMapConfig {
    int ToggleType{};
    int ResourceId{};  // the kind of key that its levels give
    int MapId{};
    Text MapMusic;
    int Priority{};
    Text UpgradeImage;
    Text MapUnlockImage;
    int CoinGemExchangeRate{};  // coins a gem
    int DishPriceMultiplier{};
    int LikePriceMultiplier{};
    int ComboMultiplier{};
    Text ExtraJobImage;
    Text BGMUpgrade;
    bool OrderFlipX{};
    int OrderMarginX{};
    List<int> UnlockBonusType;
    List<int> UnlockBonusAmount;
    Text CustomerBlackList;  // names with "#" between
    Text MapName;
    List<int> BasicCoinReward;  // by LevelMode
    float CoinRewardRatio{};
    int SpeedupRate{};
    Text MapIconNameBg;
    Text MapIconLock;
    int InstantTime{};  // seconds of an upgrade that a video may skip
    Text LoadingPic;
    Text MapBackground;
    int RestaurantType{};
    int MapRoom{};
    int HasExtraLevel{};  // challenge mode: 0 none, 1 closed, 2 open
    int DailyCount{};
    int ExtraLevelReward{};
    int RewardAdBonus{};
    int ExtraLevelExp{};
    Text UpdateNeedExp;
    int ArtMapNum{};
    bool IsFs{};  // left out of the world's list
    Text MapIcon;
    Text RewardProgress;  // counts of finished levels at which its boxes open
    Text Rewards;         // what is in them, with "#" between the boxes

    eRestaurantType ERestaurantType() const { return static_cast<eRestaurantType>(RestaurantType); }
    List<int> RewardProgressList() const;
    List<Text> RewardList() const;
    // What is in a box; none if there is no such box.
    List<UIItemData> GetRewardData(int index) const;
};

struct WorldConfig {
    int WorldId{};
    Text WorldName;
    int InitiallyUnlocked{};
    Text UnlockImage;
    int Debug{};
    Text LevelTopCoinImage;
    Text UpgradeCoinIconImage;
    Text ComboCoinIconImage;
    Text WorldBGM;
    Text NewWorldEntranceBg;
    Text NewWorldEntranceBarCode;
    Text PayEffect;
    Text FlyCoinEffect;
    int MaxLevelAmount{};
    Text Sublevel1Rewards;
    Text Sublevel2Rewards;
    Text Sublevel3Rewards;

    Computed fromHere;
    List<WorldMapConfig> MapConfigs;
    Map<int, WorldMapConfig*> MapConfigMap;  // into the list above

    static Text GetBGMKey(int /*worldId*/) { return "audios/bgm/bgm_world1.ab"; }
};

}  // namespace config
