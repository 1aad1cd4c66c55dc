/*
 * Turns what happens to an ad into analytics events. Offers, displays and outcomes are sent at
 * once, and displays are also written to a backup. Refusals pass through a delay kept for each
 * placement, because they are reported on every ask. The reason decides how long that delay is.
 */
#include "game/ads/rules/ad_reports.h"

#include "game/analytics/bi_manager.h"
#include "game/analytics/bi_util.h"
#include "game/analytics/plugins/facebook_sdk_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/core/timers/keyed_actions.h"

namespace ads {

using AdEvent = CommonMonetizationAdEventType;

// How long a placement must go without a further refusal before the last one is sent.
constexpr int VideoRefusalQuietMs = 5100, NoVideoQuietMs = 5200, InterstitialRefusalQuietMs = 1000;

static void SendAdEvent(AdEvent event, const Text& placement, const List<Text>& details = {}) {
    BIManager::Instance().SendCommonMonetizationAdEvent(event, placement, {}, details);
}

// The backup has to follow the event, or it would be written without it.
static void SendAdDisplay(AdEvent event, const Text& placement, const List<Text>& details) {
    SendAdEvent(event, placement, details);
    BIManager::Instance().LocalBackupImmediately();
}

// The placement alone is the key, so a new refusal replaces a waiting one even if its reason
// differs, and only the last is sent. The lambda runs later and therefore copies what it uses. A
// button refused every 0.1 seconds with a quiet time of 5100 sends nothing until 5.1 seconds after
// its last ask.
static void SendAdRefusal(AdEvent event, const Text& placement, AdFailedReason reason, int quietMs) {
    DelayActionManager::Instance().DebounceInMainThread(
        placement, quietMs, [=] { BIManager::Instance().SendCommonMonetizationAdEvent(event, placement, reason); });
}

void ReportVideoOffered(const Text& placement) {
    SendAdEvent(AdEvent::CommonMonetizationEventRewardVideoShouldDisplay, placement);
}

void ReportOfferWallOffered(const Text& placement) {
    SendAdEvent(AdEvent::CommonMonetizationEventOfferwallAdShouldDisplay, placement);
}

void ReportVideoRefused(const Text& placement, AdFailedReason reason) {
    using enum CommonMonetizationAdEventFailedReason;
    // These reasons can hold for a long stretch while the button keeps asking, so they are held
    // back.
    bool waits = List{CommonMonetizationEventReasonAdNewuserlevel, CommonMonetizationEventReasonAdOverdisplay,
                      CommonMonetizationEventReasonAdSeperateCooldown}
                     .Contains(reason);
    // No-fill has its own time and is tested first: it gives 5200, the three reasons above 5100,
    // and the rest 0, which is no quiet time.
    int quietMs = reason == CommonMonetizationEventReasonAdNofill ? NoVideoQuietMs : waits ? VideoRefusalQuietMs : 0;
    SendAdRefusal(AdEvent::CommonMonetizationEventRewardVideoShouldNotDisplay, placement, reason, quietMs);
}

void ReportInterstitialRefused(const Text& placement, AdFailedReason reason) {
    using enum CommonMonetizationAdEventFailedReason;
    // Unlike for videos, no-fill shares the quiet time of the other listed reasons: all five wait
    // 1000 ms, the rest 0.
    bool waits = List{CommonMonetizationEventReasonAdPaid, CommonMonetizationEventReasonAdNewuserlevel,
                      CommonMonetizationEventReasonAdSeperateCooldown, CommonMonetizationEventReasonAdNofill,
                      CommonMonetizationEventReasonAdMysteryPower}
                     .Contains(reason);
    SendAdRefusal(AdEvent::CommonMonetizationEventInterstitialAdShouldNotDisplay, placement, reason,
                  waits ? InterstitialRefusalQuietMs : 0);
}

void ReportVideoDisplay(const Text& placement, const List<Text>& details) {
    SendAdDisplay(AdEvent::CommonMonetizationEventRewardVideoDisplay, placement, details);
}

// Sent before the ad is played, so it tells of an attempt; ReportInterstitialShown follows only if
// the ad was really shown.
void ReportInterstitialDisplay(const Text& placement, const List<Text>& details) {
    SendAdDisplay(AdEvent::CommonMonetizationEventInterstitialAdDisplay, placement, details);
}

void ReportOfferWallDisplay(const Text& placement) {
    SendAdDisplay(AdEvent::CommonMonetizationEventOfferwallAdDisplay, placement, {});
}

void ReportVideoWatched(const Text& placement, const List<Text>& details) {
    SendAdEvent(AdEvent::CommonMonetizationEventRewardVideoDisplaySuccess, placement, details);
}

// Neither this nor the success events write a backup; only the display events do.
void ReportVideoCancelled(const Text& placement) {
    SendAdEvent(AdEvent::CommonMonetizationEventRewardVideoUserCanceled, placement);
}

void ReportInterstitialShown(const Text& placement, const List<Text>& details) {
    SendAdEvent(AdEvent::CommonMonetizationEventInterstitialAdDisplaySuccess, placement, details);
}

void ReportOfferWallShown(const Text& placement) {
    SendAdEvent(AdEvent::CommonMonetizationEventOfferwallAdDisplaySuccess, placement);
}

void ReportWatchMilestone(const Text& name) {
    // The plugin may be absent or not yet initialized; the milestone then goes only to the
    // tracking below.
    if (auto& social = SDK::GetInstance().facebookPlugin; social && social->IsInitialized())
        social->LogAppEvent({name});
    BIManager::Instance().onThirdPartyTracking(name);
}

void ReportFreeVideoTapped() {
    BiUtil::SendGameEvent(GameEventType::GameEventRewardVideoTap, NameOf(VideoPosition::VideoGemButton));
}

void ReportMysteryGiftShown() { BiUtil::SendGameEvent(GameEventType::GameEventMysterygiftShow); }

// The reward travels as two texts, the number of the item's id and then the count.
void ReportMysteryGiftClaimed(UIItemData reward) {
    BiUtil::SendGameEvent(GameEventType::GameEventMysterygiftReward, ToText(int(reward.id)), ToText(reward.count));
}

}  // namespace ads
