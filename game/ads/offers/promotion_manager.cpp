/*
 * Fetches the list of promoted games, downloads their pictures and opens a window for one of them.
 * TakeConfig sorts the list and starts the downloads; a game isn't offered until its picture has
 * arrived. TryPopPromotion picks among the games that pass IsPromotionEnabled and avoids the one
 * shown last if it can. How often each was shown, and when one last was, is in the global save.
 */
#include "game/ads/offers/promotion_manager.h"

#include "engine/base/http.h"
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "game/ads/mediation/provider_news.h"
#include "game/ads/offers/promo_controller.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/net/api_manager.h"
#include "game/net/messages/others.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/remote_assets/new_deco_asset_manager.h"

namespace ads {

RECORD(PromotionApp)
RECORD(PromotionConfig)

constexpr int AndroidPlatformCode = 3, PromotionPictureRounds = 6;

static bool IsPlatformSupport(const PromotionApp& app) { return app.platforms.Contains(AndroidPlatformCode); }

// --- the list and its pictures ---------------------------------------------------------------------------------------

void PromotionManager::RequestPromotionConfig() {
    CGetConfig request;
    request.route = "crossPromo";
    APIManager::Instance().Send<CGetConfig, SGetConfig>(
        request, [this](const SGetConfig& answer) { TakeConfig(answer.config ? answer.config->json : Text("")); },
        [](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::Log("CGetConfig crossPromo Error {0}  {1}", NameOf(code), text);
        });
}

void PromotionManager::TakeConfig(TextView json) {
    DebugUtil::Log("Get promotion success : {0}", json);
    // Read into a local first, so an unreadable answer leaves the former list and its downloads as
    // they are.
    PromotionConfig read;
    if (!ReadJson(json, read)) return DebugUtil::LogWarning("The promoted games can't be read");
    // The lowest number comes first, and equal ones keep the order of the answer. TryPopPromotion
    // relies on this order.
    std::ranges::stable_sort(read.apps, {}, &PromotionApp::priority);
    promoted = read;
    // The old routine has to end first, or two would be loading pictures at once. Pictures it has
    // already stored stay and aren't loaded again.
    downloads.Stop();
    downloads = Start(DownloadImages(promoted.apps));
}

// One at a time. A picture that fails holds up no other, and is asked for again after a growing wait.
Routine PromotionManager::DownloadImages(List<PromotionApp> apps) {
    // The list is the routine's own copy, so it can shrink without touching the promoted games.
    // The waits before rounds 1 to 5 are 1, 2, 4, 8 and 16 seconds; pictures still lacking after
    // the sixth round are given up until the next configuration.
    for (int round = 0; round < PromotionPictureRounds; ++round) {
        apps.RemoveIf(
            [&](const auto& app) { return !IsPlatformSupport(app) || PromotionTextures.contains(app.appName); });
        if (apps.empty()) co_return;
        if (round > 0) co_await RealSeconds(SecondsBeforeReload(round - 1));
        for (const PromotionApp& app : apps) co_await LoadUrlImage(app.appName, app.iconURL);
    }
}

// The texts are taken by value because the routine is suspended during the download and must not
// refer to the caller's.
Routine PromotionManager::LoadUrlImage(Text appName, Text iconUrl) {
    TaskSource<HttpAnswer> download;
    Engine::Current().http.Send({.address = iconUrl}, [download](const HttpAnswer& got) { download.Finish(got); });
    HttpAnswer answer = co_await download.GetTask();
    Ref<Sprite> picture = answer.IsSuccess() ? NewDecoAssetManager::LoadSpriteFromByte(appName, answer.body) : nullptr;
    // A failed download and bytes that make no picture end alike: nothing is stored, so the next
    // round finds the game still lacking.
    if (!picture) co_return;
    PromotionTextures[appName] = picture;
    DebugUtil::Log("Download promotion image success {0}", appName);
}

// --- showing ---------------------------------------------------------------------------------------------------------

// The pause counts from the last showing of any game, but holds back only those that have been shown before.
bool PromotionManager::IsPromotionEnabled(const PromotionApp& app, bool ignoreCD) const {
    if (!IsPlatformSupport(app) || VelmoraNativeBridge::IsAppInstalled(app.appId)) return false;
    if (!CommonUtils::IsLevelReached(app.minLevel) || !PromotionTextures.contains(app.appName)) return false;
    const StorageGlobal& saved = GetStorage<StorageGlobal>();
    const StorageCookPromotion* shown = saved.PromotionDataNew.Find(app.appName);
    if (ignoreCD || !shown) return true;
    // With maxPopTimes 3, a game with a count of 2 may come once more, and at 3 it is held back
    // whatever the time. The pause is over as soon as exactly cooldownMinutes have passed.
    return shown->WatchCount < promoted.maxPopTimes &&
           CommonUtils::GetTimeStamp() - saved.LastPromotionPopTime >= promoted.cooldownMinutes * MinuteMs;
}

List<PromotionApp> PromotionManager::Candidates(bool ignoreCD) const {
    List<PromotionApp> apps = promoted.apps;
    apps.RemoveIf([&](const PromotionApp& app) { return !IsPromotionEnabled(app, ignoreCD); });
    return apps;
}

bool PromotionManager::TryPopPromotion(bool ignoreCD) {
    List<PromotionApp> apps = Instance().Candidates(ignoreCD);
    if (apps.empty()) return false;
    Saved<Text>& lastShown = GetStorage<StorageGlobal>().LastPromotionPopAppName;
    // With A and B left, A follows B and B follows A; a game alone in the list may repeat. Only
    // the first two places are ever used, so a third game waits until one before it drops out.
    const PromotionApp& app = apps[apps.size() > 1 && apps[0].appName == Text(lastShown) ? 1 : 0];
    UIManager::OpenWindow<PromoController>("Cooking/Common/Promo", app);
    lastShown = app.appName;
    // A showing that ignores the pause neither counts nor restarts it, but is still remembered as
    // the last one.
    if (!ignoreCD) AddPromotionWatchCount(app.appName);
    return true;
}

void PromotionManager::AddPromotionWatchCount(const Text& appName) {
    StorageGlobal& saved = GetStorage<StorageGlobal>();
    // Adding the entry is also what marks the game as shown before, so from now on the limit and
    // the pause apply to it.
    StorageCookPromotion& shown = saved.PromotionDataNew.GetOrAdd(appName);
    shown.WatchCount = shown.WatchCount + 1;
    saved.LastPromotionPopTime = CommonUtils::GetTimeStamp();
}

bool PromotionManager::TryPlayPormotionApp(const PromotionApp& app) {
    // Checked again on the tap, since the game may have been installed after the window opened. In
    // that case the store isn't opened and the answer is false.
    return !VelmoraNativeBridge::IsAppInstalled(app.appId) && Outside<HostDevice>().OpenAddress(app.url);
}

}  // namespace ads
