/*
 * Fills the challenge tab of a restaurant and starts the challenge from it. SetView has to come
 * first, as it binds the view and creates levelTarget and levelBoosts. Init then sets the
 * restaurant, and SetData uses it to get the level's model, on which the target, the boosts and
 * the start button depend. After that, Frame brings the plays left and the boosts up to date about
 * once a second.
 */
#include "game/home/challenge/extra_mode_controller.h"

#include "engine/scene/engine.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/home_screen.h"
#include "game/ui/res_util.h"

namespace home {

constexpr float BoostTimerSeconds = 1;

void ExtraModeController::SetView(Ref<Node> page) {
    view.Bind(page);
    OnClick(view.start, this, &ExtraModeController::OnStart);
    OnClick(view.lockedStart, this, [this] {
        HomeScreen::ShowFloatingNoticeAtPos("UI_qv_challengemode_tip_noCount", node->WorldCentre(), node);
    });
    levelTarget.emplace(view.target);
    levelBoosts.emplace(view.boosts);
    // Added once levelBoosts exists, since UpdateBoosts may use it as soon as the event comes.
    EventDispatcher::Instance().AddEventListener(EventEnum::REFRESH_BOOST_STORE, this,
                                                 &ExtraModeController::UpdateBoosts);
    page->SetActive(false);
}

void ExtraModeController::Init(Ref<Toggle> tab, const EnterRestaurantParm& parm) {
    mapId = parm.MapId;
    // The exchange stores the tab and gives back the one before. Only the first call finds none
    // and adds the listener, so showing further restaurants does not make OnToggle run several
    // times for one change.
    if (!std::exchange(toggle, tab)) tab->changed.Add(this, [this](bool) { OnToggle(); });
}

// By what the tab is now: the window has switched a locked one off again before this hears of it.
void ExtraModeController::OnToggle() {
    // If the page already agrees with the tab there is nothing to switch, and the sound must not
    // play.
    if (toggle->IsOn() == view.Root()->IsActive()) return;
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_cutover");
    view.Root()->SetActive(toggle->IsOn());
}

void ExtraModeController::SetData(int levelId) {
    // The model comes first, because everything below depends on it. It may be none, and then the
    // target and the boosts are hidden.
    levelStartModel = levelTarget->Update(levelId, mapId);
    view.target->SetActive(bool(levelStartModel));
    view.boosts->SetActive(bool(levelStartModel));
    ShowStanding();
    ShowPlaysLeft();
    UpdateBoosts();
}

void ExtraModeController::ShowStanding() {
    const ExtraModeManager& challenges = ExtraModeManager::Instance();
    LocalizationManager& texts = LocalizationManager::Instance();
    int level = challenges.GetCurrentLevel(mapId);
    int experience = challenges.GetCurrentlExp(mapId), needed = challenges.GetTotalExp(mapId, level);
    bool isAtTop = challenges.IsReachMaxLevel(mapId);
    view.badge->sprite = challenges.GetLevelSprite(level, mapId);
    view.rank->SetText(texts.GetLocalizedStringWithFormat("UI_challenge_rank", level));
    // At the highest level the bar is simply full and the quotient is not used. Below it, 30 of
    // 120 gives 0.25; without the casts whole-number division would give 0.
    view.experience->SetValue(isAtTop ? 1 : float(experience) / float(needed));
    view.experienceText->SetText(isAtTop ? texts.GetLocalizedString("&key.UI_qv_challengemode_level_max")
                                         : Format("{0}/{1}", experience, needed));

    const WorldMapConfig& restaurant = *WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    view.experienceReward->SetText(Utils::FormatNumber(restaurant.ExtraLevelExp));
    view.coinIcon->sprite = ResUtil::GetIcon(ResourceId::GachaCoin);
    view.coinReward->SetText(Utils::FormatNumber(restaurant.ExtraLevelReward));
}

void ExtraModeController::ShowPlaysLeft() {
    // No challenge counts as no plays left, so the locked button takes the place of the start
    // button.
    int left = levelStartModel ? ExtraModeManager::Instance().PlaysLeft(mapId) : 0;
    view.start.node->SetActive(left > 0);
    view.lockedStart.node->SetActive(left == 0);
    view.playsLeft->SetText(
        LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_qv_challengemode_button_count", left));
}

void ExtraModeController::UpdateBoosts() {
    // The event can come while there is no challenge, so the model is checked here and not by the
    // callers.
    if (levelStartModel) levelBoosts->Refresh(levelStartModel, true);
}

void ExtraModeController::Frame() {
    tick += Engine::Current().clock.frameTime;
    if (tick < BoostTimerSeconds) return;
    // Starts again from zero and drops what is over: with frames of 0.4 seconds the refresh comes
    // every 1.2 seconds.
    tick = 0;
    // Has to come before ShowPlaysLeft, which would otherwise show the count from before the
    // reset.
    ExtraModeManager::Instance().ResetTime();  // a new day may have begun
    ShowPlaysLeft();
    UpdateBoosts();
}

void ExtraModeController::OnStart() {
    // Keeps a second tap from starting the challenge twice.
    view.start->interactable = false;
    // The model exists here, because the start button is shown only with plays left, and without a
    // model there are none.
    int levelId = levelStartModel->Row->LevelId;
    LevelStartHooks::Instance().Entered(levelId);
    StartChallenge(levelId, WithEventBoosts(levelBoosts->SelectedBoosts));
}

}  // namespace home
