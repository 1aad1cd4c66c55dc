/*
 * Links callers who want an ad with the providers that have one. Provider news fills the ready
 * lists through OnLoaded; Play takes the best unit, remembers the caller and hands the unit to its
 * provider, and later news settles the answer through AnswerCaller. These answers wait in
 * callbackActionQueue for Deliver, which TimerManager calls. Rewarded videos and interstitials
 * share this path, each with a list and one caller of its own. Initialize has to come first, since
 * it fills pluginsMap and registers for the news.
 */
#include "game/ads/mediation/ads_manager.h"

#include "engine/outside/device.h"
#include "game/ads/mediation/ad_config.h"
#include "game/ads/mediation/max_plugin.h"
#include "game/ads/mediation/provider_news.h"
#include "game/analytics/plugins/sdk.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/core/timers/timer_manager.h"

namespace ads {

static bool IsDeviceOnline() { return Outside<HostDevice>().Reach() != Reachability::None; }

// Units compare as pairs of floor and weight, in falling order: (0.5, 10), (2, 1), (0.5, 30)
// become (2, 1), (0.5, 30), (0.5, 10). Full equals keep the order they had.
void AdDispatcher::SortAdUnits(List<AdsUnitDefine>& units) {
    std::ranges::stable_sort(units, std::greater(),
                             [](const AdsUnitDefine& unit) { return std::pair(unit.ecpmFloor, unit.weight); });
}

std::optional<AdsUnitDefine> AdDispatcher::PickAdsUnitDefine(List<AdsUnitDefine>& units, bool removeOriginAdsUnit) {
    if (units.empty()) return std::nullopt;
    SortAdUnits(units);
    AdsUnitDefine best = units.front();
    if (removeOriginAdsUnit) units.RemoveAt(0);
    return best;
}

// --- the start -------------------------------------------------------------------------------------------------------

AdsManager::AdsManager() { TimerManager::Instance().AddDelegate(this, &AdsManager::Deliver); }

void AdsManager::Initialize(bool) {
    // Called for its effect alone: AdConfig's constructor reads the weights.
    AdConfig::Instance();
    pluginsMap[Constants::MAX] = std::make_unique<MaxPlugin>();
    currentAdsPluginName = Constants::MAX;
    for (auto& [name, provider] : pluginsMap) {
        // One provider's Error must not keep the others from starting. The one that threw stays in
        // the map and still gets PreloadAds.
        try {
            provider->Initialize();
        } catch (const Error& error) {
            DebugUtil::LogWarning("[广告]存在广告初始化异常，异常为{0}. \n堆栈: {1}", error.Message(),
                                  error.Place().function_name());
        }
    }
    // Before PreloadAds, so that no load it sets off goes unheard.
    Listen();
    reward.ready.clear();
    interstitial.ready.clear();
    for (auto& [name, provider] : pluginsMap) provider->PreloadAds();
}

void AdsManager::Listen() {
    AdsEventDispatcher& news = *SDK::GetInstance().adsDispather;
    news.onAdsLoadFinish.Add(this, &AdsManager::OnLoaded);
    news.onAdsPlayFinish.Add(this, &AdsManager::OnPlayFinished);
    news.onAdsAvailabilityChanged.Add(this, [](const AdsUnitDefine& unit, bool isThere) {
        DebugUtil::Log("Ads of {0} are available: {1}", unit.pluginName, isThere);
    });
    news.onAdsWatched.Add(this, &AdsManager::OnWatched);
    news.onAdsClick.Add(this, [](const AdsUnitDefine& unit) { LogAdEvent(unit.type, AD_Event_Type::Click); });
    news.onAdsImpression.Add(this, [](const AdsUnitDefine& unit) { LogAdEvent(unit.type, AD_Event_Type::Impression); });
}

// Only the news is dropped. Deliver stays with TimerManager, so answers already queued can still
// go out.
void AdsManager::Clear() {
    AdsEventDispatcher& news = *SDK::GetInstance().adsDispather;
    for (CallbackList* listeners : std::initializer_list<CallbackList*>{
             &news.onAdsLoadFinish, &news.onAdsPlayFinish, &news.onAdsAvailabilityChanged, &news.onAdsWatched,
             &news.onAdsClick, &news.onAdsImpression})
        listeners->RemoveAll(this);
}

IAdsProvider* AdsManager::Provider(TextView name) const {
    const auto* provider = pluginsMap.Find(name);
    return provider ? provider->get() : nullptr;
}

// --- what is ready ---------------------------------------------------------------------------------------------------

void AdsManager::OnLoaded(const AdsUnitDefine& loaded, const SDKError* error) {
    // An error with the code for success or delay still counts as a load.
    if (error && error->err != Constants::kErrorSuccess && error->err != Constants::kErrorDelayed)
        return void(EventManager::Instance().Trigger<AdsLoadFailEvent>().Data().Trigger());
    if (loaded.type != AD_Type::RewardVideo && loaded.type != AD_Type::Interstitial) return;
    AdsUnitDefine unit = loaded;
    bool isManaged = List<Text>{Constants::MAX, Constants::UA, Constants::HybridAds}.Contains(unit.pluginName);
    // Play finds the provider by this name. With MAX current, a unit reported by UA is kept, and
    // later played, as MAX's.
    if (isManaged && !currentAdsPluginName.IsEmpty()) unit.pluginName = currentAdsPluginName;
    List<AdsUnitDefine>& ready = (unit.type == AD_Type::RewardVideo ? reward : interstitial).ready;
    ready.push_back(unit);
    AdDispatcher::SortAdUnits(ready);
}

bool AdsManager::IsReady(const FullScreenAds& ads) const {
    // The list alone doesn't prove that the provider can show an ad now, so both are asked. The
    // test for Current() comes first so that nothing is called on null.
    return IsDeviceOnline() && !ads.ready.empty() && Current() && Current()->IsAdsReady({.type = ads.type});
}

Text AdsManager::Listing(const FullScreenAds& ads) {
    Text lines = "";
    for (const AdsUnitDefine& unit : ads.ready)
        lines = lines + Format("{0} | {1} | {2}\n", unit.pluginName, unit.ecpmFloor, unit.weight);
    return lines;
}

// --- playing ---------------------------------------------------------------------------------------------------------

void AdsManager::PlayReward(Answer callback, const Text& placement) {
    if (IsRewardReady()) return Play(reward, callback, placement);
    callbackActionQueue.push_back([callback] { callback(false); });
}

// Unlike PlayReward it makes no check beforehand; Play itself answers false for an empty list or a
// refusing provider.
void AdsManager::PlayInterstitial(Answer callback, const Text& placement) { Play(interstitial, callback, placement); }

// The caller of an ad that still shows keeps his claim to its reward.
void AdsManager::Play(FullScreenAds& ads, Answer callback, const Text& placement) {
    if (ads.caller || ads.ready.empty()) return callbackActionQueue.push_back([callback] { callback(false); });
    // The unit is used up even if the provider then refuses it.
    AdsUnitDefine unit = *AdDispatcher::PickAdsUnitDefine(ads.ready, true);
    // Set before PlayAds, so news that comes during that call already finds its caller.
    ads.caller = callback;
    IAdsProvider* provider = Provider(unit.pluginName);
    if (!provider || !provider->PlayAds(unit, placement)) return AnswerCaller(ads, false);
    LogAdEvent(unit.type, AD_Event_Type::Impression);
}

void AdsManager::OnPlayFinished(const AdsUnitDefine& unit, const SDKError* error) {
    if (!unit.destorySelf) return;
    // The caller of a rewarded video isn't answered here but by OnWatched, which is told whether
    // the reward was earned.
    if (unit.type == AD_Type::RewardVideo) callbackActionQueue.push_back(&AudioManager::ResumeAllMusic);
    if (unit.type == AD_Type::Interstitial) AnswerCaller(interstitial, !error);
}

void AdsManager::OnWatched(const AdsUnitDefine& unit) {
    if (unit.type == AD_Type::RewardVideo) AnswerCaller(reward, unit.needReward);
}

// Taking the caller out makes room for the next play and lets a second report for the same show do
// nothing.
void AdsManager::AnswerCaller(FullScreenAds& ads, bool result) {
    if (std::optional<Answer> caller = std::exchange(ads.caller, std::nullopt))
        callbackActionQueue.push_back([callback = *caller, result] { callback(result); });
}

void AdsManager::Deliver(float) {
    if (callbackActionQueue.empty()) return;
    // The exchange empties the queue before any action runs. An action that asks for another ad
    // adds to the new queue, and its answer waits for the next call.
    for (const Function<void()>& action : std::exchange(callbackActionQueue, {})) Guarded("the end of an ad", action);
}

// MaxPlugin has no unit for offerwalls, so under its name this is false.
bool AdsManager::IsOfferwallReady(TextView name) const {
    return IsDeviceOnline() && Provider(name) && Provider(name)->IsAdsReady({.type = AD_Type::OfferWall});
}

bool AdsManager::ShowOfferwall(const Text& name, int waitRequestMillisecond, Answer preCallback, Answer postCallback) {
    if (!IsOfferwallReady(name)) {
        // Answered at once, within the call, unlike the other plays; postCallback isn't called.
        preCallback(false);
        return false;
    }
    Provider(name)->PlayAds({.type = AD_Type::OfferWall,
                             .showPreCallback = preCallback,
                             .showPostCallback = postCallback,
                             .waitRequestMillisecond = waitRequestMillisecond},
                            {});
    return true;
}

// --- passed on -------------------------------------------------------------------------------------------------------

void AdsManager::HandleLoad(AD_Type type) {
    if (Current()) Current()->HandleLoad(type);
}

void AdsManager::ShowBanner() {
    if (Current()) Current()->ShowBanner();
}

void AdsManager::HideBanner() {
    if (Current()) Current()->HideBanner();
}

void AdsManager::ShowMrec() {
    if (Current()) Current()->ShowMRec();
}

void AdsManager::HideMrec() {
    if (Current()) Current()->HideMRec();
}

void AdsManager::UpdateBannerPosition(float x, float y) {
    if (Current()) Current()->UpdateBannerPosition(x, y);
}

void AdsManager::UpdateMRECPosition(float x, float y) {
    if (Current()) Current()->UpdateMRECPosition(x, y);
}

void AdsManager::SetBannerWidth(float width) {
    if (Current()) Current()->SetBannerWidth(width);
}

void AdsManager::SetMuted(bool muted) {
    if (Current()) Current()->SetMuted(muted);
}

// False too when there is no current provider.
bool AdsManager::IsMuted() const { return Current() && Current()->IsMuted(); }

void AdsManager::SpendCurrency() {
    for (auto& [name, provider] : pluginsMap) provider->SpendCurrency();
}

void AdsManager::SetTestDeviceAdvertisingIdentifiers(const Text& adid) {
    if (adid.IsEmpty()) return;
    for (auto& [name, provider] : pluginsMap) provider->SetTestDeviceAdvertisingIdentifiers(adid);
}

}  // namespace ads
