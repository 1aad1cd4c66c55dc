/*
 * Decides whether a video or an interstitial may show at a placement, plays it, and records what
 * was shown. Init registers the checks with AdLogicManager, each under the reason that it stands
 * for. PlayRV and PlayInterstital mute the music through Begin, and their callbacks restore it
 * through End before they update the records in AdData that the checks read. Daily counts are
 * renewed inside the checks, when one is first asked on a new day, so asking may write to the
 * save.
 */
#include "game/merge/ads/merge_ad_sub_system.h"

#include "engine/scene/engine.h"
#include "game/ads/ad_logic_manager.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/analytics/bi_manager.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/common/setting_manager.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/experence_model.h"

namespace merge {

constexpr int64_t InterstitialDayBegins = 3 * HourMs;

static int64_t AdClock() { return KD4::CommonUtils::GetTimeStamp(); }
static StorageKD4AdData& AdRecords() { return MergeHome().AdData; }
// Adds a record where there is none, so even reading a count through it may change the save.
// Checks that should leave no trace use Find instead.
static StorageAdPlayRecord& VideoRecord(const Text& pl) { return AdRecords().AdPlayRecords.GetOrAdd(pl); }

static std::optional<Ad::RVAd> VideoRule(const Text& pl) {
    return AdConfigHandle::GetRvAd(KD4::UserGroupManager::SubUserGroup(), pl);
}

static std::optional<Ad::InterstitialAd> InterstitialRule(const Text& pl) {
    return AdConfigHandle::GetInterstitialAd(KD4::UserGroupManager::SubUserGroup(), pl);
}

// Either way, so that setting the clock back doesn't end a pause.
static bool IsWithin(int seconds, int64_t since) { return std::abs(AdClock() - since) < seconds * SecondMs; }

// Logs the gap and hands `fails` back, so each check picks what a lacking row means: true holds
// the ad back, false leaves the decision to the other checks.
static bool WithoutRow(TextView check, const Text& pl, bool fails) {
    DebugUtil::LogError("{0}(): Not found {1} config !!!", check, pl);
    return fails;
}

// --- the checks: true when no ad may show ----------------------------------------------------------------------------

static bool IsFailedByRVCDOK(const Text& pl) {
    std::optional<Ad::RVAd> rule = VideoRule(pl);
    const StorageAdPlayRecord* record = AdRecords().AdPlayRecords.Find(pl);
    // A placement without a record has never played, so it has no pause. With a ShowInterval of
    // 60, a video is held back 59 seconds after the last one and allowed at 60.
    return rule && record && IsWithin(rule->ShowInterval, record->LastPlayTime);
}

static bool IsFailedByRVWithinLimit(const Text& pl) {
    std::optional<Ad::RVAd> rule = VideoRule(pl);
    if (!rule) return false;
    StorageAdPlayRecord& record = VideoRecord(pl);
    // A new day also clears the videos watched towards the next reward and the number of rewards
    // got, so GetNeedPlayCount starts again at the first price. With a limit of 0 nothing is
    // cleared, as the comparison below is true for any count.
    if (rule->LimitPerDay >= 1 && KD4::CommonUtils::IsBeforeToday(record.LastPlayTime))
        record.PlayCount = record.CurrentPlayCount = record.SuccessGetRewardCount = 0;
    return record.PlayCount >= rule->LimitPerDay;
}

static bool IsFailedByRvReached(const Text& pl) {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    return common ? ExperenceModel::GetLevel() < common->RvUnlock : WithoutRow("IsFailedByRvReached", pl, false);
}

static bool IsFailedByRvConfiged(const Text& pl) {
    std::optional<Ad::RVAd> rule = VideoRule(pl);
    return rule ? rule->IfOpen == 0 : WithoutRow("IsFailedByRvConfiged", pl, false);
}

static bool IsFailedByInterstitialLevelReached(const Text& pl) {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    if (!common) return WithoutRow("IsFailedByInterstitialLevelReached", pl, true);
    return ExperenceModel::GetLevel() < common->InterstitialUnlock;
}

// Two pauses apply: AdsMinInterval since the last interstitial at any placement, and Interval
// since the last one at this placement. With 30 and 120, every placement waits 20 seconds after
// one was shown, but at 100 seconds only the placement that showed it still does. The shared pause
// comes first, so while it lasts a lacking row isn't logged.
bool MergeAdSubSystem::IsFailedByInterstitalShareCDOK(const Text& pl) const {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    if (common && IsWithin(common->AdsMinInterval, lastINAdTime)) return true;
    std::optional<Ad::InterstitialAd> rule = InterstitialRule(pl);
    if (!common || !rule) return WithoutRow("IsFailedByInterstitalShareCDOK", pl, true);
    const StorageAdPlayRecord* record = AdRecords().InterstitalPlayRecords.Find(pl);
    return record && IsWithin(rule->Interval, record->LastPlayTime);
}

static bool IsFailedByInterstitalConfiged(const Text& pl) {
    std::optional<Ad::InterstitialAd> rule = InterstitialRule(pl);
    return rule ? rule->IfOpen == 0 : WithoutRow("IsFailedByInterstitalConfiged", pl, false);
}

static bool IsFailedByInterstitalLoginTimeOK(const Text& pl) {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    if (!common) return WithoutRow("IsFailedByInterstitalLoginTimeOK", pl, true);
    // LoginTime is set by Init once a day, so starting the game again on the same day doesn't
    // begin this wait anew.
    return AdClock() - AdRecords().LoginTime < common->AdOpenTime * SecondMs;
}

// The budget of all placements lasts from three in the morning; that of one placement from midnight.
static bool IsReachInterstitialDailyLimit(const Text& pl) {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    if (!common) return true;
    StorageKD4AdData& ads = AdRecords();
    // Takes the midnight of the day after the stamp and adds three hours: a budget stamped on
    // Monday at 10:00 is renewed from Tuesday at 3:00.
    DateTime renewal = KD4::CommonUtils::ConvertFromUnixTimestamp(ads.InterstitalDayTimestamp + DayMs).Midnight();
    if (AdClock() >= KD4::CommonUtils::ConvertDateTimeToTimeStamp(renewal + InterstitialDayBegins)) {
        // The stamp has to move together with the count, or each later call would clear the count
        // again and the budget would never run out.
        ads.InterstitalDayTimestamp = AdClock();
        ads.PlayedInterstitalToday = 0;
    }
    // The budget of all placements comes first; a placement without a row of its own is bound by
    // nothing else here.
    if (ads.PlayedInterstitalToday >= common->IntTotalPerDay) return true;
    std::optional<Ad::InterstitialAd> rule = InterstitialRule(pl);
    if (!rule) return false;
    StorageAdPlayRecord& record = ads.InterstitalPlayRecords.GetOrAdd(pl);
    if (KD4::CommonUtils::IsBeforeToday(record.LastPlayTime)) record.PlayCount = 0;
    return record.PlayCount >= rule->LimitPerDay;
}

void MergeAdSubSystem::Init() {
    // Later calls do nothing, so each check is registered once.
    if (std::exchange(isInit, true)) return;
    if (KD4::CommonUtils::IsBeforeToday(AdRecords().LoginTime)) AdRecords().LoginTime = AdClock();

    using enum AdFailedReason;
    auto video = [](AdFailedReason reason, AdLogicManager::FailDelegate check) {
        AdLogicManager::Instance().RegisterKD4AdFailDelegate(AD_Type::RewardVideo, reason, check);
    };
    video(CommonMonetizationEventReasonAdSeperateCooldown, IsFailedByRVCDOK);
    video(CommonMonetizationEventReasonAdOverdisplay, IsFailedByRVWithinLimit);
    video(CommonMonetizationEventReasonAdNofill, [](const Text&) { return !IsRVReady(); });
    video(CommonMonetizationEventReasonAdNewuserlevel, IsFailedByRvReached);
    video(CommonMonetizationEventReasonAdConfigDisable, IsFailedByRvConfiged);

    auto interstitial = [](AdFailedReason reason, AdLogicManager::FailDelegate check) {
        AdLogicManager::Instance().RegisterKD4AdFailDelegate(AD_Type::Interstitial, reason, check);
    };
    interstitial(CommonMonetizationEventReasonAdNewuserlevel, IsFailedByInterstitialLevelReached);
    // Goes through the instance, since this check reads lastINAdTime, which is a member and not
    // part of the saved records.
    interstitial(CommonMonetizationEventReasonAdCommonCooldown,
                 [](const Text& pl) { return Instance().IsFailedByInterstitalShareCDOK(pl); });
    interstitial(CommonMonetizationEventReasonAdConfigDisable, IsFailedByInterstitalConfiged);
    interstitial(CommonMonetizationEventReasonAdDailyStartCooldown, IsFailedByInterstitalLoginTimeOK);
    interstitial(CommonMonetizationEventReasonAdNofill,
                 [](const Text&) { return !AdsManager::Instance().IsInterstitialReady(); });
    interstitial(CommonMonetizationEventReasonAdPaid, [](const Text&) { return IsBuyNoAds(); });
}

// --- while one plays -------------------------------------------------------------------------------------------------

void MergeAdSubSystem::Begin(Playing what) {
    // Remembers the music's state only if nothing plays yet. A second Begin before End would
    // otherwise take the muting for the player's own setting, and the music would stay off.
    if (PlayingAdState == Playing::Nothing) wasMusicOff = AudioLogicManager::Instance().MusicClose();
    PlayingAdState = what;
    AudioLogicManager::Instance().SetMusicClose(true);
}

// Music that the player has switched off in the game's settings stays off.
void MergeAdSubSystem::End() {
    PlayingAdState = Playing::Nothing;
    AudioLogicManager::Instance().SetMusicClose(wasMusicOff || SettingManager::MusicClose());
}

// --- videos ----------------------------------------------------------------------------------------------------------

bool MergeAdSubSystem::CanPlayRV(const Text& pl) { return AdLogicManager::Instance().ShouldShowKD4RV(pl); }
bool MergeAdSubSystem::IsRVReady() { return AdsManager::Instance().IsRewardReady(); }

// The video checks of Init except the one for a loaded video, so it can be true while there is
// nothing to play yet. A new video check in Init needs its counterpart here.
bool MergeAdSubSystem::CanPlayRVFilterFill(const Text& pl) {
    return !IsFailedByRVCDOK(pl) && !IsFailedByRVWithinLimit(pl) && !IsFailedByRvReached(pl) &&
           !IsFailedByRvConfiged(pl);
}

// Asks only whether the row grants any videos per day; IfOpen, pauses and used-up counts play no
// part.
bool MergeAdSubSystem::IsRVPlacementEnable(const Text& pl) {
    std::optional<Ad::RVAd> rule = VideoRule(pl);
    return rule && rule->LimitPerDay > 0;
}

void MergeAdSubSystem::PlayRV(const Text& pl, Completion cb, bool outer_reward) {
    Begin(Playing::Video);
    SkipAPauseInt();
    // Captures copies of its arguments, so they still hold if the video ends after PlayRV has
    // returned.
    AdLogicManager::Instance().PlayKD4RV(pl, [=](bool isWatched) {
        Instance().End();
        // Counts this video before the comparison below. At a price of 2 the first video only
        // brings the count to 1; the second brings it to 2, pays, and sets it back to 0. With
        // `outer_reward` the video is counted, but nothing is paid and the count isn't set back
        // here.
        if (isWatched) ADPlayRecord(pl);
        if (isWatched && !outer_reward && GetCurrentPlayCount(pl) >= GetNeedPlayCount(pl)) {
            AdRewardRecord(pl);
            // A row whose Bonus is below 1 pays nothing, though the reward has been recorded by
            // then.
            if (std::optional<Ad::RVAd> rule = VideoRule(pl); rule && rule->Bonus >= 1)
                MergeUserData::AddRes(AdConfigHandle::GetBonus(rule->Bonus, true));
        }
        cb(isWatched);
    });
}

int MergeAdSubSystem::GetCurrentPlayCount(const Text& pl) { return VideoRecord(pl).CurrentPlayCount; }
int MergeAdSubSystem::GetSuccessGetRewardCount(const Text& pl) { return VideoRecord(pl).SuccessGetRewardCount; }

// The price goes by the rewards already got, and the last one holds for all that follow. With {1,
// 2, 3} the first reward takes one video, the third takes three, and so does the sixth. Without a
// row or prices, one video is enough.
int MergeAdSubSystem::GetNeedPlayCount(const Text& pl) {
    std::optional<Ad::RVAd> rule = VideoRule(pl);
    if (!rule || rule->Price_idex.empty()) return 1;
    return rule->Price_idex[std::min(GetSuccessGetRewardCount(pl), rule->Price_idex.size() - 1)];
}

// Shows progress such as "1/3", and nothing where a single video is enough.
Text MergeAdSubSystem::GetRvText(const Text& pl) {
    int needed = GetNeedPlayCount(pl);
    return needed == 1 ? Text("") : Format("{0}/{1}", GetCurrentPlayCount(pl), needed);
}

void MergeAdSubSystem::ADPlayRecord(const Text& pl) {
    StorageAdPlayRecord& record = VideoRecord(pl);
    record.LastPlayTime = AdClock();
    ++record.PlayCount;
    ++record.CurrentPlayCount;
}

// The higher reward count moves GetNeedPlayCount on to the next price, so this must come after the
// comparison with the present one.
void MergeAdSubSystem::AdRewardRecord(const Text& pl) {
    VideoRecord(pl).CurrentPlayCount = 0;
    ++VideoRecord(pl).SuccessGetRewardCount;
}

// The pause and the day's count go with the record, as both are read from it.
void MergeAdSubSystem::ADClearRecord(const Text& pl) {
    if (AdRecords().AdPlayRecords.contains(pl)) AdRecords().AdPlayRecords.Remove(pl);
}

// --- interstitials ---------------------------------------------------------------------------------------------------

static bool RefuseInterstitial(const Text& pl, AdFailedReason reason, const Text& detail) {
    BIManager::Instance().SendCommonMonetizationAdEvent(
        CommonMonetizationAdEventType::CommonMonetizationEventInterstitialAdShouldNotDisplay, pl, reason, {detail});
    return false;
}

// The day limit and the ad-free time aren't among the checks that Init registers, so asking
// AdLogicManager alone would pass them over. The refusals made here send their own analytics
// event; what passes them is left to the registered checks.
bool MergeAdSubSystem::CanPlayInterstitial(const Text& pl) {
    using enum AdFailedReason;
    if (IsReachInterstitialDailyLimit(pl))
        return RefuseInterstitial(pl, CommonMonetizationEventReasonAdOverdisplay,
                                  Format("{0}_{1}", KD4::UserGroupManager::UserGroup(),
                                         NameOf(CommercialUserType(KD4::UserGroupManager::SubUserGroup()))));
    if (IsBuyNoAds()) return RefuseInterstitial(pl, CommonMonetizationEventReasonAdPaid, "RV_NO_INT");
    if (IsInNoAdsTime()) return RefuseInterstitial(pl, CommonMonetizationEventReasonAdDailyStartCooldown, "RV_NO_INT");
    return AdLogicManager::Instance().ShouldShowKD4Interstitial(pl);
}

void MergeAdSubSystem::PlayInterstital(const Text& pl, Completion cb) {
    Begin(Playing::Interstitial);
    AdLogicManager::Instance().PlayKD4Interstital(pl, [=](bool isShown) {
        Instance().End();
        // An ad that didn't show starts no pause and uses up no budget. One that did starts both
        // pauses from the same moment and counts for its placement and for the day's total.
        if (isShown) {
            StorageAdPlayRecord& record = AdRecords().InterstitalPlayRecords.GetOrAdd(pl);
            record.LastPlayTime = Instance().lastINAdTime = AdClock();
            ++record.PlayCount;
            ++AdRecords().PlayedInterstitalToday;
        }
        cb(isShown);
    });
}

bool MergeAdSubSystem::IsBuyNoAds() { return MergeHome().ShopData.GotNoAds; }
bool MergeAdSubSystem::IsInNoAdsTime() { return AdRecords().NoADEndTime >= AdClock(); }

// Whole seconds, rounded down, and 0 once the time is over.
int MergeAdSubSystem::GetNoAdsLeftTime() {
    return int(std::max<int64_t>(AdRecords().NoADEndTime - AdClock(), 0) / SecondMs);
}

Text MergeAdSubSystem::GetNoAdsLeftTimeString() {
    int left = GetNoAdsLeftTime();
    // Hours appear only above a full hour: 7260 seconds give "02h01m", 3600 give "60:00" and 59
    // give "00:59".
    return left > 3600 ? Format("{0:D2}h{1:D2}m", left / 3600, left / 60 % 60)
                       : Format("{0:D2}:{1:D2}", left / 60, left % 60);
}

void MergeAdSubSystem::DebugSetNoAddTime(int seconds) {
    // Does nothing outside development builds. Negative seconds put the end in the past, which
    // ends the ad-free time.
    if (Engine::Current().isDevelopment) AdRecords().NoADEndTime = AdClock() + seconds * SecondMs;
}

}  // namespace merge
