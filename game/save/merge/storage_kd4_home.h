// The home side of the merge game's save: level, energy, currencies and bag, guides and cooling times.
#pragma once

#include "game/save/merge/advertising_records.h"
#include "game/save/merge/carried_records.h"
#include "game/save/merge/store_records.h"

namespace save {

// An amount that stands nowhere in memory as it is: it is cut in two at random whenever it changes.
struct StorageKD4Currency {
    int GetValue() const;
    // Amounts below 0 are kept as 0. A change is written in the next frame.
    void SetValue(int value);

    int _vc1 = 0;     // one piece
    double _vc0 = 0;  // an eighth of the rest
};

struct StorageKD4Guide {
    SavedMap<Text, Text> GuideFinished{{.writeNow = true}};  // each id under itself
};

// By key, in milliseconds.
struct StorageCoolTime {
    SavedMap<Text, int64_t> OtherDay;      // the last use of what cools until tomorrow
    SavedMap<Text, int64_t> LossTime;      // the last use of what cools for an interval
    SavedMap<Text, int64_t> IntervalTime;  // that interval
};

struct StorageKD4Home {
    SavedMap<Text, StorageKD4Currency> Currency{{.writeNow = true}};  // by "currency_" and the resource's id
    SavedNow<int> Exp;
    SavedNow<int> Level;          // 0 counts as 1
    SavedNow<int> TotalDecoCoin;  // earned by tasks
    SavedNow<int> DecoCoin;
    Saved<int> Energy;
    Saved<int64_t> LastAddEnergyTime;  // the milliseconds from which the next refill counts
    SavedNow<int64_t> UnlimitEnergyEndUTCTimeInSeconds;
    SavedNow<float> PayMaxAmount;
    SavedMap<int, int> Bag{{.writeNow = true}};  // by resource: all that has no member of its own
    SavedNow<int> StarBoxCount;
    Saved<bool> BuildReward_Apple;
    Saved<bool> IsFirstLoading;
    Saved<bool> IsFirstLogin;
    Saved<bool> BuildReward_FB;
    Saved<int> DecorateConsumeCoin;
    SavedMap<int, StorageKD4Room> RoomData{{.writeNow = true}};
    Saved<bool> RateUsFinish;
    StorageRateUsData RateUsData;
    Saved<bool> LikeUsFinish;
    Saved<bool> Privacy_agreed;
    SavedNow<bool> RemoveAd;
    SavedMap<int, int> UnLockRoom{{.writeNow = true}};
    SavedMap<int, StorageGameTask> GameTaskData{{.writeNow = true}};
    SavedList<int> CurGameTask{{.writeNow = true}};
    SavedNow<int> RoomChapterId;
    SavedNow<int> CurRoomId;
    SavedNow<int> CurHappyGoRoomId;
    StorageKD4AdData AdData;
    StorageConsumeExtend ConsumeExtendData;
    Saved<int64_t> LocalFirstRunTimeStamp;
    Saved<bool> MusicClose;
    Saved<bool> SoundClose;
    StorageKD4Shop ShopData;
    StorageTheme ThemeData;
    StorageCoolTime CoolTimeData;
    StorageKD4Guide Guide;
    SavedMap<int, int> BiEvents{{.writeNow = true}};
    SavedMap<int, StorageKD4StoreItem> StoreItems{{.writeNow = true}};
    SavedList<StorageKD4StoreItem> StoreDailyItems{{.writeNow = true}};
    StorageFlashSale FlashSale;
    StorageHGFlashSale HgFlashSale;
    SavedMap<int, StorageRedPoint> RedPoint;
    Saved<int> RvRewardId;
    Saved<int> RvRewardLevel;
    Saved<int> RvRewardPopCount;
    Saved<bool> ManualTouchRv;
    Saved<bool> IsCompensate;
    Saved<int> LastLoginDay;
    Saved<int> ConsecutiveLoginDays;
    Saved<int> LastClaimDailyBonusDay;
    Saved<bool> ShakeClose;
    StorageBeginnerPack BeginnerPackData;
    StorageIceBreakPack IceBreakPackData;
    StorageMaterialPack MaterialPackData;
    StorageBlendPack BlendPackData;
    StorageBuyResource BuyResource;
    StorageGiftBagLink GiftBagLink;
    Saved<bool> IsBackGame;
    Saved<bool> IsCompleteAllGuide;
    Saved<int64_t> SendBiIndex;  // rewarded videos attempted
    StorageMasterCard MasterCard;
};

}  // namespace save
