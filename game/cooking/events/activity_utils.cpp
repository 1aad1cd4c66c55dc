#include "game/cooking/events/activity_utils.h"

#include "engine/base/numbers.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/collections/random_choice.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/ui_manager.h"

namespace cooking {

// Collecting

// A timed level has customers for as long as it lasts, so their number is an estimate.
static int ExpectedArrivals(const LevelCollection& lc, const ActivityLevelProbabilityConfig& chances) {
    if (lc.CopyConfig.TimeOut < 1) return lc.TimelineConfig.Infos.size();
    return chances.TimeCoefficient > 0 ? ToInt(float(lc.CopyConfig.TimeOut) / chances.TimeCoefficient) : 0;
}

// At least one, and on average one more than their share.
static List<int> DrawCostumedArrivals(int arrivals, float share) {
    if (arrivals < 1) return {};
    int extra = SharedRandom().IntUpTo(0, std::max(ToInt(share * float(arrivals) * 2), 0));
    return CommonUtils::GenerateRandom(1 + std::min(extra, arrivals - 1), 0, arrivals);
}

bool ActivityUtils::Prepare(const Text& event, bool isOpen, const ActivityConfigInterface& config,
                            LevelCollection& lc) {
    Map<int, int>& costumed = lc.ShapeShiftingCustomers[event];
    costumed.clear();
    lc.IsCollectionActivity[event] = isOpen;
    if (!isOpen) return false;

    if (auto chances = config.GetActivityLevelProbabilityConfig(lc.LevelId))
        for (int arrival : DrawCostumedArrivals(ExpectedArrivals(lc, *chances), chances->Probability))
            costumed.Add(arrival, 0);
    return true;
}

void ActivityUtils::Collect(const Text& event, const ActivityConfigInterface& config, LevelResult& lr,
                            const Text& avatarName, bool isServedInFull) {
    if (!isServedInFull || !AvatarConfig::IsCollectionAvatarName(event, avatarName)) return;
    auto chances = config.GetActivityLevelProbabilityConfig(lr.LevelId);
    if (!chances || chances->Expectation.size() < 2) return;
    lr.CurrentActivityCount[event] += SharedRandom().IntUpTo(chances->Expectation[0], chances->Expectation[1]);
}

void ActivityUtils::HandOver(const Text& event, ActivityModelInterface& model, const LevelCollection& lc,
                             const ItemChangeReasonArgs& bi) {
    if (lc.IsCollectionActivity.Get(event)) model.AddScoreCount(lc.LevelResult.CurrentActivityCount.Get(event), bi);
}

static Ref<HalloweenCandyInLevel> Candy() { return InLevelEvents::Instance().HalloweenCandy.OpenOrNot(); }

bool ActivityUtils::PrepareActivity(LevelCollection& lc) {
    return Candy() && PrepareActivity(*Candy(), Candy()->Config(), lc);
}

void ActivityUtils::OnInitAvatarAndOrder(const Text& avatarName) {
    if (AvatarConfig::IsCollectionAvatarName(NameOf(HalloweenCandyInLevel::ActivityType), avatarName))
        AudioLogicManager::Instance().PlaySound("sfx_pumpkinguy_show");
}

void ActivityUtils::OnOrderFinished(LevelResult& lr, const Customer& customer) {
    if (!Candy()) return;
    OnOrderFinished(*Candy(), Candy()->Config(), lr, customer.Avatar->AvatarName,
                    customer.OrderController->IsProvideAll(false));
}

void ActivityUtils::SaveResult(const LevelCollection& lc) {
    if (Candy()) SaveResult(*Candy(), lc, {ItemChangeReason::PassLevel, ToText(lc.LevelId), Candy()->ActivityId()});
}

Text ActivityUtils::GetAvailableActivityType() {
    return InLevelEvents::Instance().HalloweenCandy.IfOpen() ? NameOf(HalloweenCandyInLevel::ActivityType) : "";
}

Text ActivityUtils::GetAvatarSkin(const Text&) { return {}; }

// Taking over

// Answers as the hooks do: the level does not go on.
static bool TakeLevelOver(TextView window, const LevelTakeOverData& data) {
    UIManager::OPEN_WINDOW_WITH_PATH(window, data);
    return false;
}

bool ActivityUtils::OnClickPause(LevelCollection&) { return true; }

bool ActivityUtils::OnClickExitInPause(LevelCollection& lc) {
    if (lc.ActivityType != EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE) return true;
    return TakeLevelOver("NoDieChallenge/NoDieChallengeQuit", {.mLevelCollection = &lc, .mIsFromPause = true});
}

bool ActivityUtils::OnClickCloseInMoreguest(LevelCollection& lc) {
    if (lc.ActivityType == EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE)
        return TakeLevelOver("NoDieChallenge/NoDieChallengeQuit", {.mLevelCollection = &lc, .mIsForceQuit = true});
    if (lc.ActivityType == EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK && lc.LevelResult.CurrentSmileCount > 0)
        return TakeLevelOver("CollectChallenge/CollectChallengeWarning", {&lc});
    return true;
}

bool ActivityUtils::OnGameEnd(LevelCollection& lc) {
    switch (lc.ActivityType) {
        case EActivityType::NONE:
        case EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK:
        case EActivityType::OPS_EVENT_TYPE_SPRING_DAY:
        case EActivityType::OPS_EVENT_TYPE_SUMMER_DAY:
        case EActivityType::OPS_EVENT_TYPE_MAGIC_HAT:
            return true;
        case EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE:
            if (Ref challenge = InLevelEvents::Instance().NoDieChallenge.OpenOrNot())
                challenge->FinishLevel(lc.ActivityLevelId);
            return TakeLevelOver("NoDieChallenge/NoDieChallengeLevelCompletedUI", {&lc});
        default:
            return false;
    }
}

bool ActivityUtils::OnGameFail(LevelCollection& lc) {
    if (lc.ActivityType != EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE) return true;
    return TakeLevelOver("NoDieChallenge/NoDieChallengeLevelFailedUI", {&lc});
}

}  // namespace cooking
