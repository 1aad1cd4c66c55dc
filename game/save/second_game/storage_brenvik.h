// The two roots of the save for the second game. Times that end in Ms are milliseconds, all others seconds.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageBrenvikSetting {
    Saved<bool> DefaultsApplied;  // the switches got their first values
    Saved<bool> VibrateSwitch;
    Saved<bool> MusicSwitch;
    Saved<bool> SoundSwitch;
    Saved<bool> NoticeSwitch;
};

struct StorageBrenvik {
    SavedNow<int> MainLevelId = 1;  // the level to play next; below 2 it counts as 1
    SavedNow<int> FailCount;        // on that level
    SavedNow<int> MaxArrivedLevelId = 1;
    SavedNow<int64_t> MainLevelEnterTs;
    SavedNow<int> EnterLvNumByDay;  // entries on the UTC day of MainLevelEnterTs
    SavedNow<int64_t> UseItemTs;
    SavedNow<int64_t> PayTime;  // when the levels were last chosen by test group
    SavedNow<bool> IsPlaying;   // found true at start, a level was abandoned
    SavedNow<bool> PlaysFree;   // it began while lives were endless
    SavedNow<int> WinCounter;
    SavedNow<Text> PlayOneResult{""};
    SavedNow<bool> LevelFirstClickItem;
    SavedNow<bool> BeginRewardGranted;
    SavedNow<int> Coin;
    Saved<int> WarOrderMaxLiveLimit;        // the pass's higher cap of lives, or 0
    Saved<int64_t> WarOrderMaxLiveLimitTs;  // when that ends
    SavedNow<int> ItemAddOneSlot;
    SavedNow<int> ItemWind;
    SavedNow<int> ItemMagnet;
    SavedNow<int> ItemBroom;
    SavedList<int> UnlockedProps{{.writeNow = true}};
    SavedMap<int, int> ShopBoughtMap{{.writeNow = true}};  // by shop row: times bought
    SavedNow<int64_t> LastPayTs;
    SavedNow<float> LastPayUsd;
    SavedList<Text> TessartIntroducedObstacles{{.writeNow = true}};
    SavedList<int> ClaimedChestThemeIds{{.writeNow = true}};
    SavedList<int> ShownUnlockThemeIds{{.writeNow = true}};
    SavedNow<int> AvatarId;
    SavedNow<int> AvatarFrameId;
    SavedMap<int, int> UnlockedAvatars{{.writeNow = true}};  // frames too: 1 looked over, 0 new
    SavedList<Text> CompletedGuidances{{.writeNow = true}};
    SavedNow<int> LastHomeKind;     // 0 none, 1 the restaurants, 2 the second game
    SavedNow<int> VisitedHomeMask;  // a bit for each of those
    SavedNow<int64_t> FirstBrenvikEnterMs;
    SavedNow<int> UserKind;  // 0 none, 1 old, 2 new
    SavedNow<int64_t> CrossDayLastLoginMs;
    SavedList<int> SevenSignClaimedDays{{.writeNow = true}};
    SavedNow<int64_t> SevenSignLastRefreshedPeriod = -1;
    SavedNow<int64_t> SevenSignUnlockPop;  // the sign-in's days count from this day
    SavedNow<int64_t> SevenSignDayPop;
    SavedNow<int64_t> SevenSignLastPushTs;
    SavedNow<bool> CodeSendLiveFirst;
    SavedNow<bool> CodeSendLiveSecond;
    SavedNow<int> IceBreakTodayPopTimes;
    SavedNow<int64_t> IceBreakNextPopMs;
    Saved<int> AdsWheelTodaySpinCount;
    Saved<int> AdsWheelTotalSpinCount;
    Saved<bool> AdsWheelTodayFreeSpinUsed;
    SavedNow<int> RemoveAdPlayedTimes;
    SavedNow<int64_t> RemoveAdLastPopupTs;

    void CountShopBought(int shopId);

    // Each is noted once, however often it is marked.
    void MarkPropUnlocked(int propId);
    void MarkChestClaimed(int themeId);
    void MarkUnlockShown(int themeId);
    void MarkSevenSignClaimed(int dayIndex);
    void MarkGuidanceCompleted(const Text& handlerName);

    // False, and nothing changes, if it was unlocked already.
    bool UnlockAvatar(int id, bool lookedOver);
    // Unlocks nothing.
    void MarkAvatarLookedOver(int id);

    void ClearGuidanceRecord(const Text& handlerName);
    // With nothing to clear, these two are no change of the save.
    void ClearGuidanceRecords();
    void ClearSevenSignClaimedDays();
};

}  // namespace save
