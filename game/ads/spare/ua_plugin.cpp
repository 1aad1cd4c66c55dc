/*
 * Plays interstitials and videos through the UaSdk and tells the rest of the game how each ad
 * fared. Each format has one Unit, and Listen ties the kit's events to it. A loaded ad ends the
 * retries, a failed load sets a countdown that Tick works off, and a closed or undisplayed ad
 * starts the next load. A reward event only sets receiveReward, and OnHidden turns it into the
 * result of the video.
 */
#include "game/ads/spare/ua_plugin.h"

#include "game/ads/kit/ua_sdk_utility.h"
#include "game/ads/mediation/provider_news.h"
#include "game/core/debug_util.h"

namespace ads {

void UaPlugin::Initialize() {
    UaSdkCallbacks& hub = UaSdkCallbacks::Instance();
    // Added before InitializeSdk, so that it is in place even if the kit answers during that call.
    // Only the video is loaded here; the interstitial waits for HandleLoad.
    hub.OnSdkInitializedEvent.Add(this, [this] {
        DebugUtil::Log("UAPlugin : UaSdk initialized");
        Load(rewarded);
    });
    UaSdk::Instance().InitializeSdk();
    // The listener may outlive the plugin, so it tests its reference before each tick.
    UaSdkUtility::AddLooseUpdateListener([self = Ref(this)] { self ? self->Tick() : void(); }, 1);
    Listen(hub.Interstitial, &interstitial);
    Listen(hub.Rewarded, &rewarded);
    pluginDefine = {"", Constants::UA, "1.0"};
}

// The handlers keep the pointer to the unit, which is a member of this plugin, so the unit must
// stay where it is as long as they are registered.
void UaPlugin::Listen(UaSdkCallbacks::AdEvents& events, Unit* unit) {
    events.OnAdLoadedEvent.Add(this, [this, unit](const Text& id, const UaAdInfo&) {
        DebugUtil::Log("UAPlugin : adUnit {0} is loaded.", id);
        // A load that succeeded drops a reload still waiting, and the next failure starts again
        // from the shortest count of retries.
        unit->ticksToReload.reset();
        unit->retryCount = 0;
        TellAdLoaded(pluginDefine, unit->type);
    });
    events.OnAdLoadFailedEvent.Add(this, [this, unit](const Text& id, const UaAdInfo&) { OnLoadFailed(*unit, id); });
    events.OnAdDisplayFailedEvent.Add(this, [this, unit](const Text& id, const UaAdInfo&) {
        DebugUtil::Log("UAPlugin : adUnit {0} failed to display.", id);
        TellAdNotShown(pluginDefine, unit->type);
        Load(*unit);
    });
    events.OnAdDisplayedEvent.Add(this, [unit](const Text& id, const UaAdInfo&) {
        DebugUtil::Log("UAPlugin : adUnit {0} displayed.", id);
        LogAdEvent(unit->type, AD_Event_Type::Impression);
    });
    events.OnAdClickedEvent.Add(this, [unit](const Text& id, const UaAdInfo&) {
        DebugUtil::Log("UAPlugin : adUnit {0} clicked.", id);
        LogAdEvent(unit->type, AD_Event_Type::Click);
    });
    events.OnAdReceivedRewardEvent.Add(this, [this](const Text& id, const UaAdInfo&) {
        // Nothing is granted yet: the result is told when the ad is hidden, so the reward event
        // has to come before that.
        receiveReward = true;
        DebugUtil::Log("UAPlugin : adUnit {0} received reward.", id);
    });
    events.OnAdHiddenEvent.Add(this, [this, unit](const Text& id, const UaAdInfo&) { OnHidden(*unit, id); });
}

UaPlugin::Unit* UaPlugin::UnitOf(AD_Type type) {
    return type == AD_Type::RewardVideo ? &rewarded : type == AD_Type::Interstitial ? &interstitial : nullptr;
}

// --- loading ---------------------------------------------------------------------------------------------------------

void UaPlugin::HandleLoad(AD_Type type) {
    if (const Unit* unit = UnitOf(type)) Load(*unit);
}

void UaPlugin::Load(const Unit& unit) {
    // The task copies the kind and the id, so it doesn't depend on the unit when it runs later.
    UaSdkUtility::EnqueueMainThreadTask([kind = unit.kind, id = unit.id] { UaSdk::Instance().Load(kind, id); });
}

void UaPlugin::OnLoadFailed(Unit& unit, const Text& unitId) {
    DebugUtil::LogWarning("UAPlugin : adUnit {0} fail to load.", unitId);
    // The count is raised after use: the first failure in a row passes 0, the second 1.
    unit.ticksToReload = SecondsBeforeReload(unit.retryCount++);
    TellAdLoadFailed(pluginDefine, unit.type, unit.loadFailure);
}

void UaPlugin::Tick() {
    for (Unit* unit : {&interstitial, &rewarded}) {
        // The value is tested before it is lowered. A countdown of 2 passes over three ticks, at
        // 2, 1 and 0, and the fourth finds -1 and loads. A unit without a countdown is skipped.
        if (!unit->ticksToReload || (*unit->ticksToReload)-- >= 0) continue;
        unit->ticksToReload.reset();
        Load(*unit);
    }
}

// --- showing ---------------------------------------------------------------------------------------------------------

bool UaPlugin::IsAdsReady(const AdsUnitDefine& define) {
    const Unit* unit = UnitOf(define.type);
    return unit && UaSdk::Instance().IsReady(unit->kind);
}

bool UaPlugin::PlayAds(const AdsUnitDefine& define, const Text& placement) {
    // Clears what an earlier ad may have left, so that its reward isn't credited to this one.
    receiveReward = false;
    if (!IsAdsReady(define)) return false;
    // UnitOf can't be null here, as IsAdsReady has already refused the other formats.
    const Unit& unit = *UnitOf(define.type);
    UaSdk::Instance().Show(unit.kind, unit.id, placement);
    return true;
}

void UaPlugin::OnHidden(Unit& unit, const Text& unitId) {
    bool isVideo = &unit == &rewarded;
    DebugUtil::Log(isVideo ? "UAPlugin : adUnit {0} dismissed." : "UAPlugin : adUnit {0} is closed.", unitId);
    // The reward is taken and cleared in one step, so it counts for one video. An interstitial
    // always reports false and leaves the flag alone.
    TellAdClosed(pluginDefine, unit.type, isVideo && std::exchange(receiveReward, false));
    Load(unit);
}

}  // namespace ads
