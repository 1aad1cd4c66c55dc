// When a video may show, and what follows one.
#include "engine/base/calendar.h"
#include "engine/base/random.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/rules/ad_counters.h"
#include "game/ads/rules/ad_reports.h"
#include "game/ads/rules/ad_rows.h"
#include "game/config/cooking/level_progress.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/net/messages/bi.h"
#include "game/ui/common_windows.h"

namespace ads {

// How long RvLogCheckResult stays quiet about a placement that is refused again for the same kind
// of reason.
constexpr double RV_LOG_REPEAT_SECONDS = 10;

static Text RvPosLabel(VideoPosition pos) { return Format("{0}({1})", NameOf(pos), int(pos)); }

// --- rows ------------------------------------------------------------------------------------------------------------

const TableConfigRewardAd* AdLogicManager::GetConfigVideo(VideoPosition pos) {
    // A row found in the list is copied into the cache and later answered from there, so the
    // pointer belongs to the cache and not to the caller. A row from ExtraVideoConfig isn't cached
    // here and is asked for again each time. The result can be null.
    auto& cache = Instance().cacheVideoConfigs;
    if (const auto* known = cache.Find(pos)) return known->get();
    for (const TableConfigRewardAd& row : RewardAdConfigManager::Instance().AdConfigList)
        if (row.placeId == int(pos)) return (cache[pos] = std::make_shared<TableConfigRewardAd>(row)).get();
    return ExtraVideoConfig(pos);
}

// The amounts are drawn anew on each call, so a caller that shows the rewards and then grants them
// must keep one list for both. A bonus id with no entry in the bonus list is skipped, and a
// position without a row gives an empty list.
List<UIItemData> AdLogicManager::GetVideoRewards(VideoPosition pos) {
    const TableConfigRewardAd* row = GetConfigVideo(pos);
    if (!row) return {};
    List<UIItemData> rewards;
    const List<TableBonus>& bonuses = RewardAdConfigManager::Instance().BonusList;
    for (int id : row->bonus)
        if (auto bonus = std::ranges::find(bonuses, id, &TableBonus::id); bonus != bonuses.end())
            rewards.push_back({ResourceId(bonus->rewardid), SharedRandom().IntUpTo(bonus->min, bonus->max)});
    return rewards;
}

// Counts of another day don't matter, so the full limit is given then. With a limit of 5 and 2
// watched today 3 are left; if the limit is lowered to 1, the difference of -1 becomes 0.
int AdLogicManager::GetLeftTimes(VideoPosition pos) {
    const TableConfigRewardAd* row = GetConfigVideo(pos);
    if (!row) return 0;
    if (!AdCounters::IsOfToday()) return row->limitPerDay;
    return std::max(0, row->limitPerDay - AdCounters::Record().VideoPlayCountDic.Get(row->placeId));
}

// --- checks: each answers true when it refuses -----------------------------------------------------------------------

void AdLogicManager::RegisterVideoTest() {
    using enum CommonMonetizationAdEventFailedReason;
    // Turns a member test into a delegate of the kind that RegisterFailDelegate takes. The
    // delegate holds this object, and passes on the test's answer unchanged, so true still means a
    // refusal.
    auto enter = [this](AdFailedReason reason, bool (AdLogicManager::*test)(const Text&)) {
        RegisterFailDelegate(AD_Type::RewardVideo, reason, [=, this](const Text& id) { return (this->*test)(id); });
    };
    enter(CommonMonetizationEventReasonAdNewuserlevel, &AdLogicManager::VTestNewUser);
    enter(CommonMonetizationEventReasonAdOverdisplay, &AdLogicManager::VTestOverdisplay);
    enter(CommonMonetizationEventReasonAdSeperateCooldown, &AdLogicManager::VTestSeperateCooldown);
    enter(CommonMonetizationEventReasonAdNofill, &AdLogicManager::VTestNoFill);
    enter(CommonMonetizationEventReasonAdCustom, &AdLogicManager::VTestCacheCountOverDisplay);
}

// The result is true in each case, so a test can note the reason and refuse in one return. Behind
// an && it runs only when the refusal really holds, and an allowed ad leaves no reason.
bool AdLogicManager::RvBlock(const Text& kind, const Text& detail) {
    rvBlock = {kind, detail};
    return true;
}

// Null comes either from a name that is no VideoPosition or from a position without a row. Each
// leaves its own reason in rvBlock, which is why the tests just return true on null and note
// nothing more.
const TableConfigRewardAd* AdLogicManager::RvTryGetConfig(const Text& placementId) {
    std::optional<VideoPosition> pos = FindValue<VideoPosition>(placementId);
    const TableConfigRewardAd* row = pos ? GetConfigVideo(*pos) : nullptr;
    if (!pos)
        RvBlock("BadPlacement", Format("点位名 {0} 不是 VideoPosition 枚举，取不到配置", placementId));
    else if (!row)
        RvBlock("NoConfig", Format("没有广告配置（激励视频表 / 分层下发里找不到 placeId={0}）", int(*pos)));
    return row;
}

// A placement without a row is refused here, as it is in the other tests that need one.
bool AdLogicManager::VTestNewUser(const Text& placementId) {
    const TableConfigRewardAd* row = RvTryGetConfig(placementId);
    if (!row) return true;
    std::optional<bool> ofSecondGame = VideoLevelTestOverride(VideoPosition(row->placeId), row->levelLimit);
    // When the override has a value, that value decides alone, even if it is false and the cooking
    // level has been passed. Without a value the cooking level decides.
    if (ofSecondGame ? *ofSecondGame : CommonUtils::IsLevelBehind(row->levelLimit)) return false;
    return RvBlock("LevelLimit", Format("关卡限制：需通过第 {0} 关（按{1}关卡判定）", row->levelLimit,
                                        ofSecondGame ? " Tessart " : "做菜"));
}

bool AdLogicManager::VTestOverdisplay(const Text& placementId) {
    const StorageAd& today = AdCounters::Today();
    const TableConfigRewardAd* row = RvTryGetConfig(placementId);
    if (!row) return true;
    // A limit of zero or less closes the placement. It is kept apart from the count below only to
    // give the log a clearer reason.
    if (row->limitPerDay <= 0)
        return RvBlock("DailyLimit", Format("每日次数配置为 {0}（limitPerDay<=0，该点位等于关闭）", row->limitPerDay));
    int watched = today.VideoPlayCountDic.Get(row->placeId);
    // With a limit of 3 the placement is open after 2 videos and refused after 3.
    return watched >= row->limitPerDay &&
           RvBlock("DailyLimit", Format("今日次数已用完：{0}/{1}", watched, row->limitPerDay));
}

// Each placement has its own pause, counted from the time kept under its placeId. The interval is
// in seconds, and the kept time in milliseconds.
bool AdLogicManager::VTestSeperateCooldown(const Text& placementId) {
    const StorageAd& today = AdCounters::Today();
    const TableConfigRewardAd* row = RvTryGetConfig(placementId);
    if (!row) return true;
    uint64_t last = today.VideoPlayTimeDic.Get(row->placeId);
    if (AdCounters::HasPauseEnded(last, row->showInterval)) return false;
    int64_t leftMs = int64_t(last) + row->showInterval * SecondMs - int64_t(DeviceHelper::CurrentTimeMillis());
    // Rounds up, so that the log doesn't say 0 s while some of the pause is left: 19500 ms gives
    // (19500 + 999) / 1000 = 20.
    return RvBlock("Cooldown",
                   Format("冷却中：间隔 {0}s，还剩 {1}s", row->showInterval, (leftMs + SecondMs - 1) / SecondMs));
}

// Goes from the widest cause to the narrowest: no network, then no loaded video, then loaded
// videos whose provider isn't ready. The order matters, as without a network the buffer may be
// empty too.
static Text DescribeRvNotReady() {
    if (Outside<HostDevice>().Reach() == Reachability::None) return "无网络";
    int loaded = AdsManager::Instance().RewardBufferCount();
    if (loaded == 0) return "没有加载好的视频广告（缓存 0 条：无填充或仍在加载）";
    return Format("当前广告渠道未就绪（已缓存 {0} 条，但渠道 IsAdsReady=false）", loaded);
}

// The placement doesn't matter here, as the answer is about the loaded videos as a whole.
bool AdLogicManager::VTestNoFill(const Text&) {
    return !AdsManager::Instance().IsRewardReady() &&
           RvBlock("NoFill", "广告未加载好（NoFill）：" + DescribeRvNotReady());
}

// Reads the counts that CountWatchedVideo raises and ClearCacheCount removes, separately from the
// daily ones. A para1 of zero or less sets no limit.
bool AdLogicManager::VTestCacheCountOverDisplay(const Text& placementId) {
    const TableConfigRewardAd* row = RvTryGetConfig(placementId);
    if (!row) return true;
    int watched = tempCacheVideoCountDic.Get(VideoPosition(row->placeId));
    return row->para1 > 0 && watched >= row->para1 &&
           RvBlock("SessionLimit", Format("局内次数已用完：{0}/{1}（para1）", watched, row->para1));
}

bool AdLogicManager::ShouldShowRV(const Text& placementId, bool withBI) {
    // Cleared before the tests, so that a refusal which notes no reason isn't logged with the
    // reason of an earlier one.
    rvBlock = {};
    std::optional<AdFailedReason> refusal = FirstRefusal(AD_Type::RewardVideo, placementId);
    if (refusal && withBI) ReportVideoRefused(placementId, *refusal);
    return !refusal;
}

// Asks and logs in one step, because the log takes its reason from the rvBlock that the question
// has just filled.
bool AdLogicManager::CanShowVideo(VideoPosition pos, bool sendBI) {
    bool canShow = Instance().ShouldShowRV(NameOf(pos), sendBI);
    Instance().RvLogCheckResult(pos, canShow, false);
    return canShow;
}

// Must follow ShouldShowRV for the same position with no other question in between, or it logs the
// reason of another placement.
void AdLogicManager::RvLogCheckResult(VideoPosition pos, bool canShow, bool fromPlay) {
    if (canShow) {
        // The erase succeeds only if a refusal was logged before, so the return to playable is
        // logged once and not on each question.
        if (rvLoggedBlockKind.erase(pos)) DebugUtil::Log("[AdRV] 点位 {0} 恢复可播放", RvPosLabel(pos));
        return;
    }
    LoggedBlock block{rvBlock.kind.IsEmpty() ? "Unknown" : rvBlock.kind, Engine::Current().clock.realTime};
    const LoggedBlock* last = rvLoggedBlockKind.Find(pos);
    // A refusal logged at 100 s is quiet at 104 s and logged again at 110 s, since the entry is
    // renewed only when a line is written. Another kind of reason is logged at once, and so is a
    // refused tap.
    if (!fromPlay && last && last->kind == block.kind && block.realTime - last->realTime < RV_LOG_REPEAT_SECONDS)
        return;
    rvLoggedBlockKind[pos] = block;
    DebugUtil::Log("[AdRV] {0} 点位 {1}：{2}", fromPlay ? "点击播放被拦" : "不可播放", RvPosLabel(pos),
                   rvBlock.detail.IsEmpty() ? "未知原因（命中了 qv6 没有登记说明的 SDK 拦截项）" : rvBlock.detail);
}

// --- showing ---------------------------------------------------------------------------------------------------------

void AdLogicManager::TryShowRewardedVideo(VideoPosition pos, Function<void()> onFinishedWatchVideo,
                                          Function<void()> onNotWatched) {
    MuteAdsWithTheGame();
    DebugUtil::Log("尝试展示奖励视频，位置为：{0}", NameOf(pos));
    Text label = RvPosLabel(pos);
    // Runs only if the ad was handed over. The watch is counted before the caller's code is run,
    // so that a failure in that code can't leave it uncounted.
    auto completion = [=](bool success) {
        if (!success) {
            DebugUtil::Log("[AdRV] 点位 {0} 未发奖：SDK 回调失败（用户中途关闭，或广告播放失败）", label);
            return onNotWatched();
        }
        DebugUtil::Log("[AdRV] 点位 {0} 播放完成，发奖", label);
        Instance().CountWatchedVideo(pos);
        Guarded(Format("[AdRV] 点位 {0} 播放回调异常：", label), onFinishedWatchVideo);
    };
    if (Instance().TryShowRewardedVideoInternal(NameOf(pos), completion))
        return DebugUtil::Log("[AdRV] 点位 {0} 通过检查，交给 SDK 播放", label);
    // The checks refused, so the completion will not be called, and the caller must be told from
    // here. The reason in rvBlock is still that of the check just made.
    Instance().RvLogCheckResult(pos, false, true);
    // The first text is for a refusal with videos left today, the second for a day's limit that is
    // used up.
    if (pos < VideoPosition::BrenvikStore)  // the second game has its own words
        CommonUtils::ShowCommonTip(GetLeftTimes(pos) != 0 ? "&key.UI_rv_explain1" : "&key.UI_rv_explain2");
    onNotWatched();
}

// False means that a check refused and the callback will never be called; true means that its
// outcome comes through the callback. The refusal isn't sent to analytics from here, as
// ShouldShowRV is asked without reporting.
bool AdLogicManager::TryShowRewardedVideoInternal(const Text& placementId, Completion cb) {
    DebugUtil::Log("尝试展示激励视频 ：{0}", placementId);
    if (!ShouldShowRV(placementId, false)) return false;
    ReportVideoDisplay(placementId);
    auto onResult = [placementId, cb](bool success) {
        if (success) {
            ReportVideoWatched(placementId);
            AdCounters::AddRewardWatchCount();
        } else {
            ReportVideoCancelled(placementId);
        }
        cb(success);
    };
    AdsManager::Instance().PlayReward(onResult, placementId);
    return true;
}

// Counts under the row's placeId rather than the position asked for, because the tests read both
// counts under that id. Without a row nothing is counted, but the interstitial pause is still
// reset.
void AdLogicManager::CountWatchedVideo(VideoPosition pos) {
    if (const TableConfigRewardAd* row = GetConfigVideo(pos)) {
        AdCounters::CountVideo(row->placeId);
        ++tempCacheVideoCountDic[VideoPosition(row->placeId)];
    }
    AdCounters::ResetIntersitialCDWhenWatchVideo();
}

void AdLogicManager::ClearCacheCount(const List<VideoPosition>& positions) {
    // The log marks go for all positions, not just the given ones, so the next refusal of any of
    // them is logged at once.
    rvLoggedBlockKind.clear();
    for (VideoPosition pos : positions) tempCacheVideoCountDic.erase(pos);
}

void AdLogicManager::ClearBrenvikCacheCount() {
    List<VideoPosition> positions = tempCacheVideoCountDic.Keys();
    // Positions below BrenvikStore are taken off the list and so keep their counts.
    // TryShowRewardedVideo uses the same border to tell the two games apart.
    positions.RemoveIf([](VideoPosition pos) { return pos < VideoPosition::BrenvikStore; });
    ClearCacheCount(positions);
    DebugUtil::Log("[AdRV] Tessart 开局，清零竖屏点位局内次数");
}

}  // namespace ads
