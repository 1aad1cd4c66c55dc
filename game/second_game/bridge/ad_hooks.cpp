// The bridge to the host's ads, which know only placements of their own.
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/ads/rules/ad_counters.h"
#include "game/config/tables/ad_tables.h"
#include "game/core/debug_util.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/bridge_installer.h"
#include "game/second_game/config/config.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/offers/remove_ad_model.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

// ReadJson needs this description of Row to fill the list in the constructor.
RECORD(BrenvikAdConfig::Row)

constexpr std::pair<eAdvertiseRe, VideoPosition> MappedAdPositions[] = {
    {eAdvertiseRe::Store, VideoPosition::BrenvikStore},
    {eAdvertiseRe::PlayOneAddBox, VideoPosition::BrenvikAddOrderSlot},
    {eAdvertiseRe::PlayOneReviveSpace, VideoPosition::BrenvikRevive},
    {eAdvertiseRe::BuyLive, VideoPosition::BrenvikBuyLive},
    {eAdvertiseRe::PlayOneBuyProp, VideoPosition::BrenvikBuyProp},
    {eAdvertiseRe::StarsMultiply, VideoPosition::BrenvikStarsMultiply},
};

// --- what the host asks ----------------------------------------------------------------------------------------------

BrenvikAdConfig::BrenvikAdConfig() {
    Ref<TextAsset> file = ResTool::Load<TextAsset>(Path);
    List<Row> list;
    Text error;
    // Neither failure stops the game: it is logged, and a placement without a row here gets
    // nullptr from VideoRow.
    if (!file)
        DebugUtil::LogError("[Brenvik] 缺少激励视频默认配置 {0}", Path);
    else if (!ReadJson(file->content, list, {}, &error))
        DebugUtil::LogError("[Brenvik] 激励视频默认配置解析失败：{0}", error);
    // If two rows share a placeId, the later one counts.
    for (const Row& row : list) rows[row.placeId] = row;
}

BrenvikAdConfig::~BrenvikAdConfig() = default;

bool BrenvikAdConfig::IsBrenvikInterstitial(IntersitialPosition placement) {
    // Besides BrenvikLevelFinish, every number above 100 counts as the second game's: 101 does,
    // 100 by itself doesn't.
    return placement == IntersitialPosition::BrenvikLevelFinish || int(placement) > 100;
}

const TableConfigRewardAd* BrenvikAdConfig::VideoRow(VideoPosition placement) {
    const Row* row = Get(placement);
    if (!row) return nullptr;
    // Made at the first request and kept, so later calls return the same pointer. The check for a
    // packaged row comes first, so unknown placements leave no empty entry behind.
    std::unique_ptr<TableConfigRewardAd>& made = videoRows[placement];
    if (made) return made.get();
    made = std::make_unique<TableConfigRewardAd>();
    made->id = made->placeId = row->placeId;
    made->showInterval = row->showInterval;
    made->limitPerDay = row->limitPerDay;
    made->levelLimit = row->levelLimit;
    return made.get();
}

// That after a level follows the restaurants' row; all others are off.
const TableIntersitialAdConfig* BrenvikAdConfig::InterstitialRow(IntersitialPosition placement) {
    constexpr int UnlockLevel = 10, UsualInterval = 240, UsualTimes = 20;
    bool isAfterLevel = placement == IntersitialPosition::BrenvikLevelFinish;
    // For BrenvikLevelFinish a missing base row still means on, with showInterval 240 and maxTimes
    // 20. If there is one, both come from it, and its adSwitch has to be 1. The unlock level is 10
    // either way.
    const auto* base = isAfterLevel ? AdLogicManager::GetConfigIntersitial(IntersitialPosition::LevelFinish) : nullptr;
    std::unique_ptr<TableIntersitialAdConfig>& made = interstitialRows[placement];
    // The object is made once but filled anew with each call, so a pointer handed out earlier
    // stays valid and shows the latest values of the base row.
    if (!made) made = std::make_unique<TableIntersitialAdConfig>();
    *made = {.id = int(placement),
             .placeId = int(placement),
             .adSwitch = isAfterLevel && (!base || base->adSwitch == 1),
             .unlockLevel = UnlockLevel,
             .showInterval = base ? base->showInterval : UsualInterval,
             .maxTimes = base ? base->maxTimes : UsualTimes,
             .desc = NameOf(placement)};
    return made.get();
}

void BrenvikAdConfig::Install() {
    // Answers only for the second game's own placements, by the levels passed there. For the
    // host's placements it returns nullopt, which is no answer rather than a no.
    auto passed = [](bool isOurs, int level) {
        return isOurs ? std::optional(BrenvikEnv::IsPassedLevel(level)) : std::nullopt;
    };
    AdLogicManager::ExtraVideoConfig.Enter(
        [](VideoPosition at) { return IsBrenvikPosition(at) ? Instance().VideoRow(at) : nullptr; });
    AdLogicManager::VideoLevelTestOverride.Enter(
        [=](VideoPosition at, int level) { return passed(IsBrenvikPosition(at), level); });
    AdLogicManager::ExtraIntersitialConfig.Enter(
        [](IntersitialPosition at) { return IsBrenvikInterstitial(at) ? Instance().InterstitialRow(at) : nullptr; });
    AdLogicManager::IntersitialLevelTestOverride.Enter(
        [=](IntersitialPosition at, int level) { return passed(IsBrenvikInterstitial(at), level); });
}

// --- what the second game asks ---------------------------------------------------------------------------------------

std::optional<VideoPosition> BrenvikBridgeInstaller::MapAdPos(eAdvertiseRe placement) {
    // A placement outside the table has no counterpart at the host. The functions below treat that
    // as no ad: no row, 0 videos left, nothing to show.
    for (auto [ours, hosts] : MappedAdPositions)
        if (ours == placement) return hosts;
    return std::nullopt;
}

// Null has two causes, an unmapped placement or a mapped one without a row, so callers have to
// check before they use it.
static const TableConfigRewardAd* RewardConfig(eAdvertiseRe placement) {
    std::optional<VideoPosition> position = BrenvikBridgeInstaller::MapAdPos(placement);
    return position ? AdLogicManager::GetConfigVideo(*position) : nullptr;
}

static int VideosLeftToday(eAdvertiseRe placement) {
    std::optional<VideoPosition> position = BrenvikBridgeInstaller::MapAdPos(placement);
    return position ? AdLogicManager::GetLeftTimes(*position) : 0;
}

static int64_t RewardCdRemainSeconds(eAdvertiseRe placement) {
    const TableConfigRewardAd* row = RewardConfig(placement);
    // Without a row or without a pause between videos there is nothing to wait for.
    if (!row || row->showInterval <= 0) return 0;
    // The play times are kept by the placeId of the host's row, not by the second game's
    // placement.
    uint64_t lastMs = GetStorage<StorageGlobal>().Ad.VideoPlayTimeDic.Get(row->placeId);
    if (AdCounters::HasPauseEnded(lastMs, row->showInterval)) return 0;
    // The stored time is made signed before the subtraction, so that the difference is worked out
    // in signed numbers.
    int64_t leftMs = row->showInterval * SecondMs + int64_t(lastMs) - Engine::Current().wallClock.UtcMs();
    // Rounds up: 17500 ms left are shown as 18 seconds, and a single millisecond still as 1, so
    // the wait doesn't read 0 before it is over.
    return (leftMs + SecondMs - 1) / SecondMs;
}

static List<AdvertiseGroupRow> BuildAdvertiseRows() {
    List<AdvertiseGroupRow> rows;
    for (auto [ours, hosts] : MappedAdPositions) {
        // The limits come from the row that the host applies, so what the second game shows agrees
        // with what the host allows. A position without such a row is left out of the list.
        const TableConfigRewardAd* rules = AdLogicManager::GetConfigVideo(hosts);
        if (!rules) continue;
        // Coins and pictures are found only in the packaged row. Where that is missing, the entry
        // still appears, with 0 coins and no picture.
        const BrenvikAdConfig::Row* packaged = BrenvikAdConfig::Get(hosts);
        rows.push_back({.Id = int(hosts),
                        .PlaceId = ours,
                        .UnlockLevel = rules->levelLimit,
                        .LmtNumDaily = rules->limitPerDay,
                        .ShowInterval = rules->showInterval,
                        .CoinCount = packaged ? packaged->coinCount : 0,
                        .Atlas = packaged ? packaged->atlas : Text(),
                        .Icon = packaged ? packaged->icon : Text()});
    }
    return rows;
}

static void TryShowRv(eAdvertiseRe placement, Function<void(bool, const Text&)> callback) {
    // Builds the function for one outcome. It holds copies of the callback and the placement,
    // because the video may end long after TryShowRv has returned. The callback gets the second
    // game's name of the placement, not the host's.
    auto answer = [=](bool watched) { return [=] { callback(watched, NameOf(placement)); }; };
    std::optional<VideoPosition> position = BrenvikBridgeInstaller::MapAdPos(placement);
    // An unmapped placement is answered with false at once, before this function returns, so that
    // the caller isn't left waiting.
    position ? AdLogicManager::TryShowRewardedVideo(*position, answer(true), answer(false)) : answer(false)();
}

static bool ShowBrenvikInterstitial(IntersitialPosition placement) {
    if (!AdLogicManager::TryShowInterstitial(placement, {})) return false;
    // Reached only if the host accepted the ad, so a refused one isn't reported to RemoveAdModel.
    Brenvik::RemoveAdModel::OnPlayInAd();
    return true;
}

// Connects the second game to the functions above by filling the members of its singletons. Each
// is a plain assignment, so a second call just sets the same functions again.
void BrenvikBridgeInstaller::InstallAds() {
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    // The result is dropped here, while the hook for a failed level passes it on to its caller.
    bridge.TryShowInterstitial = [] { ShowBrenvikInterstitial(IntersitialPosition::BrenvikLevelFinish); };
    bridge.TryShowFailInterstitial = [] { return ShowBrenvikInterstitial(IntersitialPosition::BrenvikGameFail); };
    bridge.ShouldShowRv = [](eAdvertiseRe placement) {
        // The mapping is tested first, as an empty optional must not be dereferenced.
        return MapAdPos(placement) && AdLogicManager::CanShowVideo(*MapAdPos(placement), false);
    };
    bridge.TryShowRv = TryShowRv;
    // Hands over the function and not a finished list, so the rows are built from the host's
    // tables at the time of each call.
    AdvertiseGroupConfigManager::Instance().RowsProvider = BuildAdvertiseRows;

    AdvertiseModel& model = AdvertiseModel::Instance();
    model.RewardUnlockProvider = [](eAdvertiseRe placement) {
        // Without a row the reward counts as locked. Otherwise levelLimit is measured by the
        // levels passed in the second game.
        return RewardConfig(placement) && BrenvikEnv::IsPassedLevel(RewardConfig(placement)->levelLimit);
    };
    model.RewardLastTimesProvider = VideosLeftToday;
    // An unmapped placement has 0 videos left and so counts as having met its cap.
    model.RewardCountMeetCapProvider = [](eAdvertiseRe placement) { return VideosLeftToday(placement) < 1; };
    model.RewardDailyLimitProvider = [](eAdvertiseRe placement) {
        return RewardConfig(placement) ? RewardConfig(placement)->limitPerDay : 0;
    };
    model.RewardCdRemainProvider = RewardCdRemainSeconds;
}

}  // namespace second_game
