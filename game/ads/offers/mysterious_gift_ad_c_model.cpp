/*
 * Decides whether a mystery gift may be offered now and draws what is in it. UpdateConfig reads
 * the rows of the player's group and turns the first into weighted candidates, again whenever that
 * group's configuration changes. IsEnableDisplay checks popups, level, video and pause in turn,
 * logs the reason for a refusal and records the time of an offer. Draws need at least one
 * candidate, which IsOpen makes sure of.
 */
#include "game/ads/offers/mysterious_gift_ad_c_model.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/popup_manager.h"

namespace ads {

static void LogOfGift(TextView message) { DebugUtil::Log("---神秘礼盒： {0}", message); }

static bool WithholdGift(TextView reason) {
    LogOfGift(reason);
    return false;
}

// The time is in the save while the length of the pause is only in memory, so a restart reads the
// length anew but still counts from the last offer.
static Saved<int64_t>& LastGiftOfferMs() { return GetStorage<StorageGlobal>().MysteriousGiftAd.CdStarttime; }

MysteriousGiftAdCModel::MysteriousGiftAdCModel() {
    RegisterUserGroup();
    UpdateConfig();
}

void MysteriousGiftAdCModel::OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text&) {
    if (userGroupKey == UserGroupKey::MysteriousGift) UpdateConfig();
}

void MysteriousGiftAdCModel::UpdateConfig() {
    UserGroupManager::Instance().GetConfig(UserGroupKey::MysteriousGift, UserGroupTables, "configmysteriousgift", rows);
    candidates = rows.empty() ? List<Candidate>() : CandidatesOf(rows.front());
}

// None if the three lists don't fit each other.
List<MysteriousGiftAdCModel::Candidate> MysteriousGiftAdCModel::CandidatesOf(const TableConfigMysteriousGift& row) {
    // For example, ids "101,102", amounts "1,3;5" and weights "70,30" give 1 to 3 of 101 with
    // weight 70, and exactly 5 of 102 with weight 30: a range of one number is both its own least
    // and most.
    List<Text> ids = Split(row.reward, ","), amounts = Split(row.rewardNum, ";"), weights = Split(row.weights, ",");
    List<Candidate> read;
    for (int i = 0; i < weights.size() && i < ids.size() && i < amounts.size(); ++i) {
        List<Text> range = Split(amounts[i], ",");
        std::optional<int> id = ParseInt(ids[i]), weight = ParseInt(weights[i]);
        std::optional<int> least = ParseInt(range.front()), most = ParseInt(range.back());
        if (id && weight && least && most) read.push_back({ResourceId(*id), *least, *most, *weight});
    }
    // The weights set the expected count. One entry that is missing or isn't a number drops the
    // whole row, since leaving out only that entry would shift the odds of the others.
    if (read.size() == weights.size()) return read;
    DebugUtil::LogError("The rewards of mystery gift {0} can't be read", row.id);
    return {};
}

bool MysteriousGiftAdCModel::IsOpen() const {
    // Candidates come from the first row alone, so having some also proves that rows.front()
    // exists.
    return !candidates.empty() && !rows.front().openTypeParam.empty() &&
           CommonUtils::IsLevelBehind(rows.front().openTypeParam.front());
}

bool MysteriousGiftAdCModel::IsEnableDisplay() {
    if (PopupManager::Instance().IsPopupWindownExist) return WithholdGift("存在任意弹窗");
    // Has to come before the pause is worked out, which reads the first row.
    if (!IsOpen()) return WithholdGift("未开启");
    if (!AdLogicManager::CanShowVideo(VideoPosition::MysteriousGiftAd, true)) return WithholdGift("不可播放广告");
    // Taken from the row once and then kept, so a configuration that arrives later doesn't change
    // a pause already read.
    if (displayCdMs == 0) displayCdMs = rows.front().showInterval * SecondMs;
    int64_t deviceMs = CommonUtils::GetTimeStamp();
    if (deviceMs - CommonUtils::WaitingSince(LastGiftOfferMs()) < displayCdMs) return WithholdGift("广告间隔时间过短");
    // Written only after all checks have passed, so a refusal doesn't make the player wait longer.
    LastGiftOfferMs() = deviceMs;
    return true;
}

void MysteriousGiftAdCModel::ResetMysterious() { LastGiftOfferMs() = 0; }

UIItemData MysteriousGiftAdCModel::GetRandomReward() const {
    int total = 0;
    for (const Candidate& candidate : candidates) total += candidate.weight;
    int left = SharedRandom().IntUpTo(1, total);
    // Each weight is taken off the drawn number until nothing is left. With weights 70 and 30, a
    // 70 falls to 0 at the first candidate; a 71 leaves 1, then falls to -29 at the second. A
    // candidate of weight 0 never brings a positive rest down to 0, so it isn't found here.
    auto drawn = std::ranges::find_if(candidates, [&](const Candidate& each) { return (left -= each.weight) <= 0; });
    const Candidate& chosen = drawn == candidates.end() ? candidates.front() : *drawn;
    return {chosen.id, SharedRandom().IntUpTo(chosen.least, chosen.most)};
}

void MysteriousGiftAdCModel::AddReward(UIItemData item) {
    CommonUtils::AddReward(item.id, item.count, {ItemChangeReason::MysterygiftReward, NameOf(item.id)}, false);
}

void MysteriousGiftAdCModel::GMGetReward(int count) const {
    struct GMReward {
        int time = 0, number = 0;
    };
    Map<ResourceId, GMReward> tally;
    // GetRandomReward mustn't be called without candidates, hence the check in the loop. Nothing
    // is granted; the draws are only tallied.
    for (int draw = 0; draw < count && !candidates.empty(); ++draw) {
        UIItemData reward = GetRandomReward();
        ++tally[reward.id].time;
        tally[reward.id].number += reward.count;
    }
    LogOfGift(Format("{0} draws", count));
    for (const auto& [id, sum] : tally)
        LogOfGift(Format("{0} ({1}): {2} times, {3} in all", NameOf(id), int(id), sum.time, sum.number));
}

}  // namespace ads
