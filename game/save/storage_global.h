// The root of the save for all that surrounds the restaurants: offers, rewards, the avatar, settings and guides. A
// feature fetches its record once and keeps the reference. Times are milliseconds of the device clock. Members marked
// unused stay, so that every save has the same keys.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"
#include "game/save/meta/ad_records.h"
#include "game/save/meta/collection_records.h"
#include "game/save/meta/offer_records.h"
#include "game/save/meta/player_records.h"
#include "game/save/meta/reward_records.h"

namespace save {

enum class HeadStatus { Lock, Unlock, Current };

struct StorageGlobal {
    StorageSpecialCustomer SpecialCustomer;
    StorageLevelFailedBundle LevelFailedBundle;
    StorageLuckyBundle LuckyBundle;
    StorageNewWorld NewWorld;
    SavedMap<Text, Text> Extension;
    SavedMap<Text, StorageExtensionData> ExtensionData;
    StorageBeginnerHelp BeginnerHelp;
    StorageBackReward BackReward;
    StorageRemoveAd RemoveAd;
    StorageBeginnerSignIn BeginnerSignIn;
    Saved<int> LastLoginVersion;
    StorageUpgradeReward UpgradeReward;
    StorageSocialBind SocialBind;
    StorageUserReturn UserReturn;
    StorageSpecialSale SpecialSale;
    StorageStarterPack StarterPack;
    StorageRateUs RateUs;
    StorageLikeUs LikeUs;
    StorageMail Mail;
    StorageCommonData CommonData;
    StorageGuide Guide;
    StorageRole Role;
    StorageAd Ad;
    Saved<int> LastLoginDay;                                // unused
    SavedMap<Text, StorageCookPromotion> PromotionDataNew;  // by promoted application
    Saved<int64_t> LastPromotionPopTime;
    StorageDailyBonus DailyBonus;
    Saved<bool> MusicClose;
    Saved<bool> SoundEffectClose;
    StorageNewChef NewChef;
    Saved<Text> LastPromotionPopAppName;
    StorageMysteriousGiftAd MysteriousGiftAd;
    StorageUserGroup UserGroupConfig;
    SavedMap<int, int> BiEvents;  // one-time events that were sent
    StorageTaskModel TaskModel;   // unused
    StorageDialog DialogData;
    SavedMap<int, StorageJob> JobData;            // by kind of job
    SavedMap<Text, bool> EventResumeData;         // unused
    Saved<int64_t> StarterPackLastFailedPopTime;  // unused
    Saved<int> StarterPackSelectId;               // unused
    StorageGallery Gallery;                       // unused
    Saved<int> OpenStoreTimesWithoutPayment;
    SavedNow<bool> Privacy_agreed;
    Saved<int64_t> FacebookLoginLastPopTime;
    SavedMap<Text, bool> NewWorldBounds;            // unused
    SavedNow<int> StarterPackBuyCount;              // unused
    SavedNow<int64_t> StarterPackBeginTime;         // unused
    SavedNow<int64_t> StarterPackLastPopTime;       // unused
    SavedMap<Text, int> BuyBoostNum;                // unused
    Saved<bool> IsSentBeInvited;                    // the server knows that the invited player got far enough
    SavedMap<Text, StorageCookSale> SaleData;       // by bundle
    SavedMap<Text, int> SaleDataGroupUser;          // bundle to user group
    SavedMap<Text, int> WorldProgressReward;        // unused
    SavedMap<int, StorageStoreSale> StoreSaleData;  // by store item
    StorageGacha Gacha;
    StoragePremiumItem PremiumItem;
    Saved<Text> OsVersion;
    SavedMap<int, HeadStatus> HeadIconStatusDic;
    SavedMap<int, bool> HeadIconRedPointDic;
    Saved<int> StorageNativeVersion;  // the highest version code known
};

}  // namespace save
