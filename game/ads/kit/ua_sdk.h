// Our own ad network: it asks the game's server for video ads, keeps their videos in the persistent folder, and plays
// them on a page in a web view. It does nothing until a provider starts it (ua_plugin.h), and tells all that it learns
// through UaSdkCallbacks.
#pragma once

#include <deque>
#include <memory>

#include "engine/base/map.h"
#include "engine/scene/task.h"
#include "game/core/singletons.h"

namespace net {
struct CGetAdvertisement;
struct SGetAdvertisement;
}  // namespace net

namespace ads {

enum class UaAdvertisementType { RewardVideo, Interstitial };

struct UaAdvertisement {
    UaAdvertisementType Type;
    Text AdUnitIdentifier;
    Text AdUrl{}, AdjustViewUrl{}, AdjustClickUrl{};
    bool Loaded = false;

    // Of its file in the cache. Ads with the same address share it.
    Text VideoName() const;
    // Raises "OnRewardedAd…Event" or "OnInterstitial…Event".
    void Forward(TextView step, const Text& placement = "") const;
};

class UaSdk : public Singleton<UaSdk> {
public:
    static constexpr const char* OutputPath = "persistent/ua";
    static constexpr const char* PlayerPage = "persistent/ua/video_player.html";
    static constexpr const char* VideoOutputPath = "persistent/ua/videos";
    static constexpr float RetryDelayWhenNoAds = 600;

    void InitializeSdk();
    bool IsInitialized() const { return isInitialized; }
    static Text GetCountryCode();

    // Asks the server, unless an ad of that kind is there or on its way.
    void Load(UaAdvertisementType type, const Text& unitId);
    bool IsReady(UaAdvertisementType type) const;
    // The newest one. Without any it loads, and raises no event.
    void Show(UaAdvertisementType type, const Text& unitId, const Text& placement);

    bool muted = false;  // for those that are shown from now on

private:
    using Ad = std::shared_ptr<UaAdvertisement>;
    struct Stock {
        const char* word;  // in the log
        List<Ad> ads{};    // downloaded or downloading, the newest last
        bool isRequesting = false;
    };

    Stock& StockOf(UaAdvertisementType type) { return stocks[int(type)]; }
    void FetchAdjustParameters();
    void FillExtraRequestParams(CGetAdvertisement& request) const;
    void OnAnswer(UaAdvertisementType type, const Text& unitId, const SGetAdvertisement& answer);
    Text AppendAdvertisingParameters(const Text& url) const;

    // ua_video_cache.cpp
    static void SetupTemplates();
    static Task<bool> DownloadWithRetry(Ad ad);
    void OnTickUpdate();

    Stock stocks[2] = {{"rewarded"}, {"interstitial"}};
    std::deque<Ad> downloadTasks;  // the first is the one in hand
    std::optional<Task<bool>> currentDownload;
    Text adid = "", gpsAdid = "";
    bool isInitialized = false;
};

}  // namespace ads
