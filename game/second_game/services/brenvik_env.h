// What the second game knows of the world: the time, facts of the host, the player's groups, and how far he has come.
#pragma once

#include <optional>

#include "game/core/singletons.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/second_game/config/game_rows.h"

namespace second_game {

struct StorageBundle {
    static StorageBrenvik& Brenvik();
};

class BrenvikEnv : public Singleton<BrenvikEnv> {
public:
    static constexpr int FirstMainLevel = 1;

    static StorageBrenvik& Save() { return StorageBundle::Brenvik(); }

    // --- the server's time where it is known, else the device's; seconds unless the name says Ms ---
    static int64_t GetCurrentTimestampMs();
    static int64_t GetCurrentTimestamp() { return GetCurrentTimestampMs() / 1000; }
    static bool IsTimestampVerified();
    static int64_t GetInstallAtTimestamp();
    // Of the first visit to this side; now, before that.
    static int64_t GetBrenvikStartTimestamp();

    // --- the player ---
    static int GetCampaignTypeCode();
    // "ID:17"; empty before the first login.
    static Text GetPlayerIdText();
    // By the test's name, his group.
    static Map<Text, Text> GetAbtests();
    static bool IsFreeReviveEnabled() { return false; }
    static void SetPayTime(int64_t timestamp) { Save().PayTime = timestamp; }

    // --- his groups. Nobody assigns any, so each is that of the first row of its file ---
    static int GetShopGroup();
    // 0 for none.
    static int GetNewIceBreakGroup();
    // Empty, with an error in the log, when there are none.
    static const List<NewIceBreak>& GetNewIceBreakConfigs();
    // Of his group; may be null.
    static const NewIceBreak* GetNewIceBreakConfig();

    // --- levels ---
    // The one to play next.
    static int GetCurrentMainLevel() { return std::max<int>(Save().MainLevelId, FirstMainLevel); }
    static void SetCurrentMainLevel(int levelId);
    static int GetMaxArrivedLevel() { return std::max<int>(Save().MaxArrivedLevelId, GetCurrentMainLevel()); }
    static bool IsArriveLevel(int levelId) { return GetCurrentMainLevel() >= levelId; }
    static bool IsPassedLevel(int levelId) { return GetCurrentMainLevel() > levelId; }
    static bool IsAtLevel(int levelId) { return GetCurrentMainLevel() == levelId; }
    // In it, one level follows the other without the lobby.
    static bool InNewbieStreak(int mainLevel);
    static int GetFailedTimes() { return Save().FailCount; }
    static void CountFailedTimes() { Save().FailCount = GetFailedTimes() + 1; }
    // On to the next level, which has had no failure yet.
    static void CountLevelProgress();
    static void SetLevelBegin(bool hasEndlessLives) {
        Save().PlaysFree = hasEndlessLives;
        Save().IsPlaying = true;
    }
    static void SetLevelEnd() { Save().IsPlaying = false; }
    // A level has begun and not ended.
    static bool IsLevelAbandoned() { return Save().IsPlaying; }
    // For it. None if he played while lives were endless, though they may have ended since.
    static bool OwesALife() { return Save().IsPlaying && !Save().PlaysFree; }
    static void TryAgain() { Save().WinCounter = 0; }
    // Counts the entries of a day.
    static void OnEnterLevel();

    // --- what he has been shown ---
    static bool IsChestClaimed(int themeId) { return Save().ClaimedChestThemeIds.Contains(themeId); }
    static void MarkChestClaimed(int themeId) { Save().MarkChestClaimed(themeId); }
    static bool HasShownUnlock(int themeId) { return Save().ShownUnlockThemeIds.Contains(themeId); }
    static void MarkUnlockShown(int themeId) { Save().MarkUnlockShown(themeId); }
    // The prop that unlocks at his level and has not been shown; 0 for none.
    static int GetUnlockPropId();

private:
    std::optional<int> shopGroup, iceBreakGroup;
    List<NewIceBreak> iceBreakRows;
};

// The same progress, as the lobby's features ask for it.
struct CoreGameModel {
    static int GetLevel() { return BrenvikEnv::GetCurrentMainLevel(); }
    static int GetMaxLevel() { return BrenvikEnv::GetMaxArrivedLevel(); }
    static bool IsAnyArriveLv(int levelId) { return GetMaxLevel() >= levelId; }
    static bool IsAnyPassedLv(int levelId) { return GetMaxLevel() > levelId; }
};

}  // namespace second_game
