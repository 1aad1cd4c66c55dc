// When an ad may come between two screens, and what follows one.
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/rules/ad_counters.h"
#include "game/ads/rules/ad_reports.h"
#include "game/ads/rules/ad_rows.h"
#include "game/config/cooking/level_progress.h"
#include "game/core/debug_util.h"
#include "game/net/messages/bi.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"

namespace ads {

constexpr float InterstitialLoadCheckSeconds = 2;

// The group's rows come first, and the first match wins if a place occurs twice; the extra config
// is asked only when none matches. Callers must be ready for null.
const TableIntersitialAdConfig* AdLogicManager::GetConfigIntersitial(IntersitialPosition pos) {
    for (const TableIntersitialAdConfig& row : IntersitialAdConfigManager::Instance().AdConfigList)
        if (row.placeId == int(pos)) return &row;
    return ExtraIntersitialConfig(pos);
}

// --- checks: each answers true when it refuses -----------------------------------------------------------------------

static bool RefuseInterstitial(TextView why, const auto&... args) {
    // Returning true lets a check end in "condition && RefuseInterstitial(...)": the log is
    // written only if the condition holds, and the result is the refusal itself.
    DebugUtil::Log(why, args...);
    return true;
}

static bool ITestConfigDisable(const TableIntersitialAdConfig& row) {
    return row.adSwitch != 1 && RefuseInterstitial("插屏---->广告开关未打开");
}

// The placement is ignored, since the purchase holds for all of them. CheckInterstitialLoad relies
// on this when it asks with an empty one.
static bool ITestVip(const Text&) {
    return GetStorage<StorageCurrency>().RemoveAd && RefuseInterstitial("---->付费用户不播插屏");
}

static bool ITestNewUser(const TableIntersitialAdConfig& row) {
    std::optional<bool> ofSecondGame =
        AdLogicManager::IntersitialLevelTestOverride(IntersitialPosition(row.placeId), row.unlockLevel);
    // The override, when it gives an answer, replaces the level comparison entirely, whether it
    // says yes or no.
    bool isPassed = ofSecondGame ? *ofSecondGame : CommonUtils::IsLevelBehind(row.unlockLevel);
    return !isPassed && RefuseInterstitial("插屏---->关卡限制:{0}", row.unlockLevel);
}

static bool ITestOverdisplay(const TableIntersitialAdConfig& row) {
    // Today empties yesterday's counts before they are read. With maxTimes 3 the fourth show is
    // refused, as 3 >= 3; with 0 every show is.
    return AdCounters::Today().IntersitialPlayCountDic.Get(row.placeId) >= row.maxTimes &&
           RefuseInterstitial("插屏---->广告次数达到上限 max:{0}", row.maxTimes);
}

// The day's first check passes and starts the pause. Since a show checks again, the day never begins with an ad.
static bool ITestSeperateCoolDown(const TableIntersitialAdConfig& row) {
    // An interval of 0 or less switches the check off, and no pause is started either.
    if (row.showInterval <= 0) return false;
    // The daily reset clears this map, so a missing start marks the first check of the day for
    // this place.
    const uint64_t* start = AdCounters::Today().IntersitialPlayTimeDic.Find(row.placeId);
    if (start)
        return !AdCounters::HasPauseEnded(*start, row.showInterval) &&
               RefuseInterstitial("插屏---->广告在CD中 max:{0}", row.showInterval);
    // With showInterval 60, a first check at 10:00:00 passes and starts the pause here; checks are
    // then refused until 10:01:00.
    AdCounters::initPlayTimeIntersitial(row.placeId);
    return false;
}

// Makes a check by placement name out of a test on a row. A name that is no known position refuses
// without a log, and a position without a row refuses with one, so the test itself never meets a
// missing row.
static AdLogicManager::FailDelegate OnInterstitialRow(bool (*test)(const TableIntersitialAdConfig&)) {
    return [test](const Text& placementId) {
        std::optional<IntersitialPosition> pos = FindValue<IntersitialPosition>(placementId);
        if (!pos) return true;
        const TableIntersitialAdConfig* row = AdLogicManager::GetConfigIntersitial(*pos);
        return row ? test(*row) : RefuseInterstitial("插屏---->广告配置获取异常:{0} has no row", placementId);
    };
}

void AdLogicManager::RegisterInterstitialTest() {
    using enum CommonMonetizationAdEventFailedReason;
    // The order of these entries has no effect: FirstRefusal goes by the numbers of the reasons.
    auto enter = [this](AdFailedReason reason, FailDelegate test) {
        RegisterFailDelegate(AD_Type::Interstitial, reason, test);
    };
    enter(CommonMonetizationEventReasonAdConfigDisable, OnInterstitialRow(ITestConfigDisable));
    enter(CommonMonetizationEventReasonAdPaid, &ITestVip);
    enter(CommonMonetizationEventReasonAdNewuserlevel, OnInterstitialRow(ITestNewUser));
    enter(CommonMonetizationEventReasonAdOverdisplay, OnInterstitialRow(ITestOverdisplay));
    enter(CommonMonetizationEventReasonAdSeperateCooldown, OnInterstitialRow(ITestSeperateCoolDown));
    // Asked anew at each check, because an ad may finish loading or be used up in between.
    enter(CommonMonetizationEventReasonAdNofill,
          [](const Text&) { return !AdsManager::Instance().IsInterstitialReady(); });
}

bool AdLogicManager::ShouldShowInterstitial(const Text& placementId, bool withBI) {
    constexpr AdFailedReason First = AdFailedReason::CommonMonetizationEventReasonAdMysteryPower;
    // This reason is asked ahead of the others, so it is the one reported when more apply, and its
    // refusal keeps the cooldown check from starting a pause.
    std::optional<AdFailedReason> refusal =
        Fails(AD_Type::Interstitial, First, placementId) ? First : FirstRefusal(AD_Type::Interstitial, placementId);
    if (!refusal) return true;
    if (withBI) ReportInterstitialRefused(placementId, *refusal);
    DebugUtil::Log("不能曝光插屏{0}广告位，原因是：{1}", placementId, NameOf(*refusal));
    return false;
}

// Not a pure question: it reports a refusal to analytics, and as the day's first check it can
// start the place's pause.
bool AdLogicManager::CanShowIntersitial(IntersitialPosition pos) {
    return Instance().ShouldShowInterstitial(NameOf(pos), true);
}

// --- loading and showing ---------------------------------------------------------------------------------------------

// None is loaded for a player who has bought them away.
Routine AdLogicManager::CheckInterstitialLoad() {
    // The wait comes before the first check too. A check that throws counts as a refusal, so the
    // loop then goes on waiting. Once the check passes, loading is asked for a single time and the
    // routine ends.
    do co_await Seconds(InterstitialLoadCheckSeconds);
    while (Fails(AD_Type::Interstitial, AdFailedReason::CommonMonetizationEventReasonAdPaid, ""));
    AdsManager::Instance().HandleLoad(AD_Type::Interstitial);
}

// False means that the ad was refused, and then the callback is never called, so the caller must
// go on by itself. True means only that the ad was handed to AdsManager; whether it was shown
// comes with the callback.
bool AdLogicManager::TryShowInterstitial(IntersitialPosition pos, Completion callback) {
    MuteAdsWithTheGame();
    DebugUtil::Log("TryShowInterstitial：{0}", NameOf(pos));
    return Instance().TryShowInterstitialInternal(NameOf(pos), [=](bool isShown) {
        // The row is looked up again when the ad closes, since the list may have been read anew
        // meanwhile. Counting comes before the callback, so the caller already sees the new counts
        // and pause.
        const TableIntersitialAdConfig* row = GetConfigIntersitial(pos);
        if (isShown && row) AdCounters::CountIntersitial(row->placeId);
        callback(isShown);
    });
}

bool AdLogicManager::TryShowInterstitialInternal(const Text& placementId, Completion cb) {
    DebugUtil::Log("尝试展示插屏广告 ：{0}", placementId);
    // The checks run again here even if the caller has just asked CanShowIntersitial, so a pause
    // which that call started refuses the ad now.
    if (!ShouldShowInterstitial(placementId, true)) return false;
    ReportInterstitialDisplay(placementId);
    auto onClosed = [placementId, cb](bool isShown) {
        if (isShown) ReportInterstitialShown(placementId);
        cb(isShown);
    };
    AdsManager::Instance().PlayInterstitial(onClosed, placementId);
    return true;
}

}  // namespace ads
