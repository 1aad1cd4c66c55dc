/*
 * Carries a collecting event through a level and lets other events take over its end. Prepare
 * notes whether the event takes part and draws the costumed arrivals; Collect adds up items in the
 * level's result as orders finish; HandOver passes the sum to the event's model after a win. All
 * three find their data under the event's name, so it must be the same in each. The remaining
 * hooks ask InLevelEvents who owns the level, tell that event, and return false to stop the usual
 * flow.
 */
#include "game/cooking/events/activity_utils.h"

#include "engine/base/numbers.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/collections/random_choice.h"
#include "game/framework/audio_logic_manager.h"
#include "game/net/messages/item_changes.h"

namespace cooking {

// --- collecting ------------------------------------------------------------------------------------------------------

// A timed level has customers for as long as it lasts, so their number is an estimate.
static int ExpectedArrivals(const LevelCollection& lc, const ActivityLevelProbabilityConfig& chances) {
    // Below 1, TimeOut means an untimed level, and the timeline's rows are counted. Otherwise 120
    // with a coefficient of 8 gives 15 arrivals. A coefficient of 0 gives none, which avoids the
    // division and leaves nobody in costume.
    if (lc.CopyConfig.TimeOut < 1) return lc.TimelineConfig.Infos.size();
    return chances.TimeCoefficient > 0 ? ToInt(float(lc.CopyConfig.TimeOut) / chances.TimeCoefficient) : 0;
}

// At least one, and on average one more than their share.
static List<int> DrawCostumedArrivals(int arrivals, float share) {
    if (arrivals < 1) return {};
    // With 20 arrivals and a share of 0.25, extra lies between 0 and 10, so 1 to 11 come in
    // costume. The cap of arrivals - 1 keeps the total from exceeding the arrivals there are.
    int extra = SharedRandom().IntUpTo(0, std::max(ToInt(share * float(arrivals) * 2), 0));
    return CommonUtils::GenerateRandom(1 + std::min(extra, arrivals - 1), 0, arrivals);
}

bool ActivityUtils::Prepare(const Text& event, bool isOpen, const ActivityConfigInterface& config,
                            LevelCollection& lc) {
    // Cleared even if the event is closed, so that a replay doesn't inherit the costumes of the
    // attempt before.
    Map<int, int>& costumed = lc.ShapeShiftingCustomers[event];
    costumed.clear();
    lc.IsCollectionActivity[event] = isOpen;
    if (!isOpen) return false;

    // Without a row for this level nobody is dressed up, yet the event still counts as taking
    // part.
    if (auto chances = config.GetActivityLevelProbabilityConfig(lc.LevelId))
        for (int arrival : DrawCostumedArrivals(ExpectedArrivals(lc, *chances), chances->Probability))
            costumed.Add(arrival, 0);
    return true;
}

void ActivityUtils::Collect(const Text& event, const ActivityConfigInterface& config, LevelResult& lr,
                            const Text& avatarName, bool isServedInFull) {
    if (!isServedInFull || !AvatarConfig::IsCollectionAvatarName(event, avatarName)) return;
    auto chances = config.GetActivityLevelProbabilityConfig(lr.LevelId);
    // Expectation holds the lower and upper bound of the draw; a shorter list would be read past
    // its end below.
    if (!chances || chances->Expectation.size() < 2) return;
    lr.CurrentActivityCount[event] += SharedRandom().IntUpTo(chances->Expectation[0], chances->Expectation[1]);
}

void ActivityUtils::HandOver(const Text& event, ActivityModelInterface& model, const LevelCollection& lc,
                             const ItemChangeReasonArgs& bi) {
    // Goes by what Prepare noted at the start, not by whether the event is open now.
    if (lc.IsCollectionActivity.Get(event)) model.AddScoreCount(lc.LevelResult.CurrentActivityCount.Get(event), bi);
}

static Ref<HalloweenCandyInLevel> Candy() { return InLevelEvents::Instance().HalloweenCandy.OpenOrNot(); }

// Not where a win ends in another event's own window, which keeps nothing for this one.
bool ActivityUtils::PrepareActivity(LevelCollection& lc) {
    // If either condition fails, Prepare isn't run at all, and nothing is noted for the event.
    bool isKept = lc.UsesMapRows() && !InLevelEvents::Instance().ContinuousPassOf(lc.MapId);
    return Candy() && isKept && PrepareActivity(*Candy(), Candy()->Config(), lc);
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
    // Uses IfOpen, where Candy() uses OpenOrNot: a closed event may still finish its level, but
    // isn't named here.
    return InLevelEvents::Instance().HalloweenCandy.IfOpen() ? NameOf(HalloweenCandyInLevel::ActivityType) : "";
}

Text ActivityUtils::GetAvatarSkin(const Text&) { return {}; }

// --- taking over -----------------------------------------------------------------------------------------------------

static Ref<NoDieChallengeInLevel> ChallengeOf(const LevelCollection& lc) {
    return InLevelEvents::Instance().ChallengeOf(lc);
}

bool ActivityUtils::OnClickPause(LevelCollection&) { return true; }

bool ActivityUtils::OnClickExitInPause(LevelCollection& lc) {
    Ref challenge = ChallengeOf(lc);
    if (challenge) challenge->OnLevelQuit(lc, /*isFromPause=*/true);
    return !challenge;
}

bool ActivityUtils::OnClickCloseInMoreguest(LevelCollection& lc) {
    Ref challenge = ChallengeOf(lc);
    Ref ranking = InLevelEvents::Instance().RankingOf(lc);
    // A ranking event steps in only if there are smiles to lose; with none, closing goes on as
    // usual.
    bool hasSmiles = ranking && lc.LevelResult.CurrentSmileCount > 0;
    if (challenge) challenge->OnLevelQuit(lc, /*isFromPause=*/false);
    if (hasSmiles) ranking->OpenWarning(lc);
    // Both events may have been told by now. Either one is enough to hold the level back.
    return !challenge && !hasSmiles;
}

bool ActivityUtils::OnGameEnd(LevelCollection& lc) {
    if (Ref challenge = ChallengeOf(lc)) challenge->OnLevelWon(lc);
    // Unlike a loss, the answer doesn't depend on the challenge, only on whether the level uses
    // the map's rows.
    return lc.UsesMapRows();
}

bool ActivityUtils::OnGameFail(LevelCollection& lc) {
    Ref challenge = ChallengeOf(lc);
    if (challenge) challenge->OnLevelLost(lc);
    return !challenge;
}

}  // namespace cooking
