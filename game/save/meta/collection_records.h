// What the player has collected: the avatar and its wardrobe, food models, special customers.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// The owned parts of one type.
struct StorageDollPart {
    Saved<int> PartType;
    SavedList<int> Parts;
};

struct StorageRole {
    SavedNow<Text> PlayerId;
    SavedNow<int> Gender;  // 0 before the avatar is made, 1 male, 2 female
    Saved<Text> Skin;
    Saved<Text> DefaultSuit;
    SavedMap<int, int> Parts;                   // by type: the part that is worn
    SavedMap<int, int> Colors;                  // by slot
    SavedMap<int, StorageDollPart> OwnedParts;  // by type
    SavedList<int> OwnedSuit;
    Saved<int> UseShopSuit;         // or 0
    SavedNow<int64_t> CreatedTime;  // the device's milliseconds
    SavedNow<Text> RoleName;
};

// One food model.
struct StorageModel {
    Saved<int> ModelId;
    Saved<int> Count;
    Saved<int> Status;  // 0 not owned, 1 owned and still to be revealed, 2 revealed
};

struct StorageGachaTheme {
    Saved<int> ThemeId;           // stays 0
    SavedMap<int, int> ModelDic;  // the counts of older saves, which move to ModelInfoDic at start
    Saved<bool> RewardClaimed;
    SavedMap<int, StorageModel> ModelInfoDic;
};

struct StorageGacha {
    SavedMap<int, int> GachaCountDic;          // by gachapon: spins
    SavedMap<int, int> LowLevelModelCountDic;  // by gachapon: spins since the last model of a high level
    SavedMap<int, StorageGachaTheme> ThemeDic{{.writeNow = true}};
    Saved<int> LastFreeTime;  // the day of the year of the last free spin
};

struct StorageSpecialCustomer {
    SavedList<Text> OwnedNPCNames;
    SavedList<Text> SelectedNPCNames;
    SavedNow<bool> IsClicked;  // until then the entry has a red point
};

// No feature uses the gallery, but every save has its keys.
struct StorageGalleryCard {
    SavedNow<int> CardId;
    Saved<bool> HasShownNewFlag;
};

struct StorageGalleryReward {
    SavedNow<int> RewardId;
    SavedNow<int> Target;
};

struct StorageGallery {
    SavedMap<int, StorageGalleryCard> CardsDict;
    SavedNow<int> LottryCount;
    SavedMap<int, StorageGalleryReward> RewardsDict;
    SavedList<int> CardBagNewPlayer;
    SavedList<int> PuzzleCompletedAnimations;
    SavedMap<int, StorageGalleryCard> ActivityCardsDict;
};

}  // namespace save
