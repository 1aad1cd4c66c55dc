/*
 * Works out what a won level pays and books it. The constructor only reads; one of the two save
 * methods then writes, and the windows read the public fields to show what happened. The order
 * inside a save matters, because the box and the challenge's standing are taken from progress that
 * the same save moves on. HomeParam finally turns the win into what the way home needs.
 */
#include "game/cooking/results/win/level_win.h"

#include "game/config/cooking/level_progress.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/result_hooks.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/key_model.h"
#include "game/progress/star_model.h"

namespace cooking {

LevelWin::LevelWin(LevelCollection& won)
    : RewardCoinsBeforeVideo(won.LevelResult.RewardCoins),
      IsCompletedReunlockLevel(CommonUtils::IsReunlockLevel(won.LevelId)),
      KeyKind(CookingDataUtils::GetResourceId(won.MapId)),
      level(&won),
      isFirstWin(!won.IsExtraMode() && !CommonUtils::IsPassedLevel(won.LevelId)) {
    // Replays and challenges leave here, with keys and gems at 0.
    if (!isFirstWin) return;
    Keys = won.LevelResult.RewardFragment;
    Gems = won.LevelResult.RewardDiamond;
}

void LevelWin::SaveResult() {
    // Comes first, so that the old standing is read before the win touches it.
    if (level->IsExtraMode()) RaiseChallengeExperience();
    ExtraModeManager::Instance().SaveMapWin(level->MapId);
    level->LevelResult.SendEvent(false);
    ActivityUtils::SaveResult(*level);
    if (isFirstWin) AddBoxReward();
    // An event that fails must not cost the player the level.
    for (WinCredit credit : ValuesOf<WinCredit>())
        Guarded("an event's share of a win", [&] { WinEntries::Instance().Credits.Get(credit)(*level); });
    // The rewards are added in the callback of the booking, unlike in SaveCompletedResult, which
    // adds them before it.
    ClientMgr::Instance().FinishLevel(level->LevelId, [this] { AddLevelWinRewards(); });
    NoteOutcome(true);
}

void LevelWin::SaveCompletedResult() {
    level->LevelResult.SendEvent(false);
    ExtraModeManager::Instance().SaveMapWin(level->MapId);
    UserDataMoudule::AddRes(ResourceId::Gem, Gems, Reason(), true);
    StarModel::Instance().AddStar(Stars, Reason(), true);
    AddCoinsAndKeys(ResourceId::Key);
    ActivityUtils::SaveResult(*level);
    ClientMgr::Instance().FinishLevel(level->LevelId);
    NoteOutcome(true);
}

void LevelWin::RaiseChallengeExperience() {
    ExtraModeManager& challenge = ExtraModeManager::Instance();
    int mapId = level->MapId;
    // Both standings come from the same manager, so this one has to be read before the new
    // experience is set.
    Before = {challenge.GetCurrentLevel(mapId), challenge.GetCurrentlExp(mapId)};
    Before.totalExp = challenge.GetTotalExp(mapId, Before.level);
    challenge.SaveMapWin(mapId);
    challenge.SetCurrentExp(mapId, level->WorldMapConfig->ExtraLevelExp, false);
    After = {challenge.GetCurrentLevel(mapId), challenge.GetCurrentlExp(mapId), Before.totalExp};
}

// Before the level is booked, which moves the restaurant on to its next box. It stays on its last, also when the tables
// get further ones later: that it has been given is known by the count.
void LevelWin::AddBoxReward() {
    int index = CookingDataUtils::GetMapRewardProgressIndex(level->MapId);
    int target = CookingDataUtils::GetMapRewardProgress(level->MapId);
    int passed = CookingDataUtils::GetFinishedLevelCount(level->MapId);
    // The last box was given already. Box keeps its zeros, by which the win window knows to skip
    // the bar.
    if (passed >= target) return;

    // With a target of 10 and 8 levels passed, the bar goes from 8 to 9 and nothing is granted.
    // With 9 passed it goes to 10, and the rewards below are added. The level just won isn't in
    // the count yet, hence the + 1.
    Box = {{}, index, passed, passed + 1, std::max(target, 1)};
    if (passed + 1 < target) return;
    for (auto [id, count] : level->WorldMapConfig->GetRewardData(index)) {
        // Adds up, so a resource listed twice shows its whole amount.
        Box.RewardDict[id] += count;
        CommonUtils::AddReward(id, count, {ItemChangeReason::PassLevel, ToText(level->LevelId), "normal"}, false);
    }
}

void LevelWin::AddLevelWinRewards() {
    if (level->IsExtraMode())
        UserDataMoudule::AddRes(ResourceId::GachaCoin, level->WorldMapConfig->ExtraLevelReward, Reason(), true);
    else
        AddCoinsAndKeys(KeyKind);
}

void LevelWin::AddCoinsAndKeys(ResourceId keyKind) {
    UserDataMoudule::AddRes(ResourceId::Coin, RewardCoinsBeforeVideo, Reason(), true);
    KeyModel& keys = KeyModel::Instance();
    // The level's index is noted only if keys were really added.
    if (keys.AddKey(Keys, Reason(), keyKind)) keys.KeyFlyLevelIdx = level->CopyConfig.Idx;
    if (!IsCompletedReunlockLevel) AddCookingFundBaseScore(level->MapId);

    // A level without a ranking has none to score in.
    if (Ref ranking = InLevelEvents::Instance().RankingOf(*level))
        ranking->AddScoreOfLevel(level->LevelResult.CurrentSmileCount);
}

// Holds what both windows share; each adds its own amounts. A level that was unlocked again
// recommends no next one, even when asked to.
FsmParamDecoration LevelWin::HomeParam(bool recommendLevel) const {
    FsmParamDecoration param = HomeParamOf(*level);
    param.WorldId = ClientMgr::Instance().CurrWorldId;
    param.Success = true;
    param.RewardStar = Stars;
    param.RecommendLevel = recommendLevel && !IsCompletedReunlockLevel;
    param.RewardCompletedLevelId = level->LevelId;
    param.IsCompletedReunlockLevel = IsCompletedReunlockLevel;
    return param;
}

}  // namespace cooking
