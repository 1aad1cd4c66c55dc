// Whether an ad may be shown at a place, and its showing. A feature with a video button writes:
//
//     AdRewardedVideoPlacementMonitor::Bind(button, NameOf(VideoPosition::Energy));
//     button->SetActive(AdLogicManager::CanShowVideo(VideoPosition::Energy, true));
//     ...
//     AdLogicManager::TryShowRewardedVideo(VideoPosition::Energy, [] { GiveLife(); });
//
// The rooms of the ads, from the bottom: mediation/ loads and plays them; rules/ is this class, with the rows of
// Configs/GlobalAndDecoration/configrewardad and configinterstitialad; offers/ are windows that pay for a video. kit/
// is our own ad network, and outside/ starts push messages, links and the store's review.
#pragma once

#include "engine/base/enum.h"
#include "game/ads/rules/placement_monitors.h"
#include "game/config/user_group_manager.h"
#include "game/core/hook.h"
#include "game/core/ui_item_data.h"

// clang-format off
namespace net       { enum class CommonMonetizationAdEventFailedReason : int32_t; }
namespace save      { struct StorageCookMergeActivity; }
namespace config    { struct TableConfigRewardAd; struct TableIntersitialAdConfig; }
namespace analytics { enum class AD_Type; }
// clang-format on

namespace ads {

// clang-format off
ENUM(VideoPosition,
     SecondChance = 1, VideoGemButton, LevelFailItem, Energy, DoubleCoinCooking, CookUpgradeSpeedUp, EventTicket,
     EventLevelFailItem, EventSecondChance, DoubleGachaponCooking, DoubleRouletteDrawCoin, ExtralModeSecondChance,
     ExtralModeLevelFailItem, MysteriousGiftAd, StartGameRandomBuff, ReStartGameRandomBuff, UnlimitEnergy,
     FoodAdventureEnergy, MergeEnergy,
     BrenvikStore = 101, BrenvikAddOrderSlot, BrenvikRevive, BrenvikBuyLive, BrenvikBuyProp = 107,
     BrenvikStarsMultiply = 110)
// clang-format on

ENUM(IntersitialPosition, LevelFinish = 1, BrenvikLevelFinish, BrenvikGameFail = 102)

using AdFailedReason = CommonMonetizationAdEventFailedReason;

class AdLogicManager : public Manager<AdLogicManager>, public IUserGroup {
    COMPONENT(AdLogicManager)
public:
    // True when no ad may show at that placement.
    using FailDelegate = Function<bool(const Text& placementId)>;
    using Completion = Function<void(bool success)>;

    // The second game's rows for its own placements, and its answer to "has this level been passed".
    inline static Hook<const TableConfigRewardAd*(VideoPosition)> ExtraVideoConfig;
    inline static Hook<const TableIntersitialAdConfig*(IntersitialPosition)> ExtraIntersitialConfig;
    inline static Hook<std::optional<bool>(VideoPosition, int level)> VideoLevelTestOverride;
    inline static Hook<std::optional<bool>(IntersitialPosition, int level)> IntersitialLevelTestOverride;
    // For analytics: the merge game's "group_subgroup", and the record of its running event.
    inline static Hook<Text()> GetPlatformUserGroupString;
    inline static Hook<StorageCookMergeActivity*()> MergeRecord;

    // --- ad_logic_manager.cpp ---

    // At the end of the launch. Until then every check passes.
    void Init();
    // Checks run in the order of their reasons, and the first that fails is reported. An empty one passes.
    void RegisterFailDelegate(AD_Type type, AdFailedReason reason, FailDelegate check);

    // Asks the server for the group's rows, unless the save has them.
    void UpdateConfig();
    void OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text& config) override;
    static int getUserGroup();
    // The key and the group of its first row; none without rows.
    static std::pair<Text, Text> GetVideoUserGroupInfo();
    static std::pair<Text, Text> GetIntersitialUserGroupInfo();
    // Take the networks' weights from a remote JSON object.
    static void loadSDKGlobal(TextView json);
    static void loadSDKIntersitial(TextView json);

    void RegisterPlacementMonitor(Ref<AdPlacementMonitor> monitor);
    void UnregisterPlacementMonitor(const AdPlacementMonitor* monitor);
    int ValidShouleTotalCnt = 0;  // how often the monitors have seen a button appear

    // --- rewarded_videos.cpp ---

    // With `sendBI` a refusal is reported, once the asking has stopped.
    static bool CanShowVideo(VideoPosition pos, bool sendBI);
    // Calls back once: the first when the video has been watched to its end, else the second.
    static void TryShowRewardedVideo(VideoPosition pos, Function<void()> onFinishedWatchVideo,
                                     Function<void()> onNotWatched = {});
    // Null without a row. One that was found stays the same for the run.
    static const TableConfigRewardAd* GetConfigVideo(VideoPosition pos);
    // Their counts are drawn anew at each call.
    static List<UIItemData> GetVideoRewards(VideoPosition pos);
    // Of today.
    static int GetLeftTimes(VideoPosition pos);

    bool ShouldShowRV(const Text& placementId, bool withBI);
    // False when it is refused; otherwise `cb` is called once.
    bool TryShowRewardedVideoInternal(const Text& placementId, Completion cb);
    // A new play of a level begins: its videos are counted from 0.
    void ClearCacheCount(const List<VideoPosition>& positions);
    void ClearBrenvikCacheCount();

    // --- interstitials.cpp ---

    static bool CanShowIntersitial(IntersitialPosition pos);
    // False when it is refused; otherwise the callback hears once whether it was shown.
    static bool TryShowInterstitial(IntersitialPosition pos, Completion callback);
    // Null without a row. Don't keep it: the server may replace it.
    static const TableIntersitialAdConfig* GetConfigIntersitial(IntersitialPosition pos);

    bool ShouldShowInterstitial(const Text& placementId, bool withBI);
    bool TryShowInterstitialInternal(const Text& placementId, Completion cb);

    // --- merge_placements.cpp: the merge game has its own placements, checks and counters ---

    bool ShouldShowKD4RV(const Text& pl);
    bool ShouldShowKD4Interstitial(const Text& pl);
    // They check nothing. `cb` is called once.
    void PlayKD4RV(const Text& pl, Completion cb);
    void PlayKD4Interstital(const Text& pl, Completion cb);
    void RegisterKD4AdFailDelegate(AD_Type type, AdFailedReason reason, FailDelegate check);
    void RegisterKD4AdPlaceID(AD_Type type, const Text& placeId);
    bool isKD4Ad(const Text& place) const { return kd4Placements.contains(place); }

    // --- other_formats.cpp ---

    bool ShouldShowBanner(const Text& placementId) const;
    bool ShouldShowMrec(const Text& placementId) const;
    bool ShouldShowOfferWall(const Text& placementId) const;
    bool TryShowBanner(const Text& placementId);
    bool TryShowMrecrInternal(const Text& placementId);
    bool TryShowOfferWallInternal(const Text& placementId, const Text& name, int waitRequestMillisecond,
                                  Completion showPreCallback, Completion showPostCallback);

private:
    static constexpr int AdTypes = 7, FailedReasons = 13;
    using CheckTables = std::array<std::array<FailDelegate, FailedReasons>, AdTypes>;
    // Why the last check of a video failed, for the log.
    struct Block {
        Text kind, detail;
    };
    struct LoggedBlock {
        Text kind;
        double realTime = 0;
    };

    void InitImmediately() override;
    static void SetCheck(CheckTables& tables, AD_Type type, AdFailedReason reason, FailDelegate check);
    bool Fails(AD_Type type, AdFailedReason reason, const Text& placementId) const;
    std::optional<AdFailedReason> FirstRefusal(AD_Type type, const Text& placementId) const;
    bool AllowsFormat(AD_Type type, TextView word, const Text& placementId) const;
    static void MuteAdsWithTheGame();
    Routine CheckMonitorPlacement();

    void RegisterVideoTest();
    bool VTestNewUser(const Text& placementId);
    bool VTestOverdisplay(const Text& placementId);
    bool VTestSeperateCooldown(const Text& placementId);
    bool VTestNoFill(const Text& placementId);
    bool VTestCacheCountOverDisplay(const Text& placementId);
    const TableConfigRewardAd* RvTryGetConfig(const Text& placementId);
    bool RvBlock(const Text& kind, const Text& detail);
    void RvLogCheckResult(VideoPosition pos, bool canShow, bool fromPlay);
    void CountWatchedVideo(VideoPosition pos);

    void RegisterInterstitialTest();
    Routine CheckInterstitialLoad();

    CheckTables fails, kd4Fails;
    Map<Text, AD_Type> kd4Placements;
    List<Ref<AdPlacementMonitor>> monitorRV;

    Map<VideoPosition, std::shared_ptr<const TableConfigRewardAd>> cacheVideoConfigs;
    Map<VideoPosition, int> tempCacheVideoCountDic;
    Block rvBlock;
    Map<VideoPosition, LoggedBlock> rvLoggedBlockKind;
};

}  // namespace ads
