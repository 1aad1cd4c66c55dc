/*
 * Shows what a challenge level asks for and starts it. Open joins two table rows into one: the
 * restaurant's level, with the challenge's own rules laid over it. Init fills the window from that
 * row and keeps it, and OnPlay later builds the kitchen's parameters from the same row and the
 * boosts then selected. Two level numbers run side by side: the place in the chain and the
 * restaurant's level.
 */
#include "game/events/no_die/map/challenge_start.h"

#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/events/no_die/map/challenge_course.h"
#include "game/events/no_die/map/challenge_lives.h"
#include "game/events/no_die/map/challenge_map.h"
#include "game/events/no_die/no_die_challenge_energy_model.h"
#include "game/framework/my_main.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/live/activity_type.h"
#include "game/ui/loading_transition_controller.h"

namespace events::no_die {

constexpr int BoostsOnOffer = 3;
constexpr int MapWithoutStreaks = -1;  // their boosts would look free here, and be taken from the stock

void NoDieChallengeStartUIController::Open(int levelId) {
    const NoDieChallengeLevelConfig* own = ChallengeTables().GetLevelConfig(levelId);
    // The challenge's row only names a restaurant level, so a gap in either table ends in the
    // Error below, before a window is opened.
    const CopyConfig* restaurants = own ? CommonUtils::GetLevelCfgByLevelId(own->UnlockStatusLevelId) : nullptr;
    if (!restaurants) throw Error(Format("The tables lack level {0} of the no-die challenge", levelId));
    OpenOfChallenge<NoDieChallengeStartUIController>("NoDieChallengeStartUI")
        ->Init(levelId, own->LaidOver(*restaurants));
}

void NoDieChallengeStartUIController::PrivateAwake() {
    view.Bind(node);
    // Init dereferences both optionals, so this has to run before it.
    targets.emplace(view.targets);
    boosts.emplace(view.boosts);
    BindEvent(view.close, &NoDieChallengeStartUIController::Disappear);
    BindEvent(view.play, &NoDieChallengeStartUIController::OnPlay);
    CallEvery(this, 1, 1, &NoDieChallengeStartUIController::ReloadWindow);
    for (const EventName& news : {EventEnum::REFRESH_BOOST_STORE, EventEnum::REFRESH_PURCHASE_STORE})
        EventDispatcher::Instance().AddEventListener(news, this, &NoDieChallengeStartUIController::ReloadWindow);
}

void NoDieChallengeStartUIController::Init(int activityLevelId, const CopyConfig& played) {
    levelId = activityLevelId;
    row = played;
    auto model = std::make_shared<LevelStartModel>(LevelModel(-1), row);
    while (model->Boosts.size() > BoostsOnOffer) model->Boosts.pop_back();
    // Each boost is built anew from its static data, with the map number that carries no streaks.
    // This follows the trimming, so at most three are rebuilt.
    for (BoostModel& boost : model->Boosts) boost = BoostModel(*boost.StaticData, MapWithoutStreaks);
    view.title->text = ChallengeLevelTitle(levelId);
    targets->Refresh(*model);
    boosts->Refresh(model, /*isExtraMode, which recommends none=*/true);
    NoDieChallengeCourseController::Show(view.course, levelId);
}

// The change from the trail to a level draws no curtain by itself, and the kitchen takes its time.
static void PlayBehindCurtain(const TinyGameFsmParam& level) {
    int mapId = CommonUtils::GetMapIdByLevelId(level.LevelID);
    // The state changes only in the callback given to the curtain, and the curtain is hidden by
    // the callback given to that change. The parameters are captured by value because this
    // function may have returned by then.
    LoadingTransitionController::Show({.LoadingType = LoadingType::Cooking, .MapId = mapId}, {}, [level] {
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Cooking, level, false,
                                         [] { LoadingTransitionController::Hide({}); });
    });
}

void NoDieChallengeStartUIController::OnPlay() {
    if (!Challenge().IsActivityOpened()) return TellPlayer("&key.UI_activity_ended_notice");
    // Asked again at the tap, since the challenge may close or the lives run out while the window
    // stands open.
    if (ChallengeLives().IsEnergyEmpty()) return NoDieChallengeBuyEnergyController::Open();
    // Keeps a second tap from starting the level twice; the early returns above leave the button
    // usable.
    view.play->interactable = false;
    TinyGameFsmParam level;
    // The restaurant's level, which LaidOver leaves in the row; the place in the chain travels
    // apart as ActivityLevelId.
    level.LevelID = row.LevelId;
    level.BoostIds = boosts->SelectedBoosts;
    level.ActivityType = EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE;
    level.ActivityLevelId = levelId;
    GameBIManager::Instance().EnterLevel(level.LevelID, false);
    PlayBehindCurtain(level);
}

}  // namespace events::no_die
