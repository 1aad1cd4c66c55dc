/*
 * Counts what is left in three goals and offers a way to each. PrivateAwake wires the buttons and
 * fills the goals once; each count goes through Show, which puts up either the play button or the
 * done mark. Counting challenges and events also stores where their buttons lead, and
 * PlayChallenge and OpenEvent depend on that. Their buttons are visible only when something was
 * counted, which is also when the destination has been stored.
 */
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/live/activity_entity.h"
#include "game/live/activity_model.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"

namespace deco {

void UIWorldComingSoonNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.confirm, &UIWorldComingSoonNoticeController::Disappear);
    BindEvent(view.close, &UIWorldComingSoonNoticeController::Disappear);
    BindEvent(view.stars->play, &UIWorldComingSoonNoticeController::PlayLevel);
    BindEvent(view.challenges->play, &UIWorldComingSoonNoticeController::PlayChallenge);
    BindEvent(view.events->play, &UIWorldComingSoonNoticeController::OpenEvent);
    ShowStars();
    ShowChallenges();
    ShowEvents();
}

// The play button and the done mark exclude each other, so a goal shows exactly one of them.
static void Show(WhatIsLeftView::Goal& goal, bool isLeft, TextView key, const List<Text>& numbers) {
    goal.text->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormats(key, numbers));
    goal.play.node->SetActive(isLeft);
    goal.done->SetActive(!isLeft);
}

void UIWorldComingSoonNoticeController::ShowStars() {
    // Without a world both stay 0, and as 0 < 0 is false the goal shows as done.
    int won = 0, all = 0;
    if (Ref<WorldModel> world = ClientMgr::Instance().WorldModel())
        for (const LevelModel* level : world->MainLevels)
            for (const CopyConfig* stage : level->SubLevels) {
                ++all;
                // A passed stage adds 1 and another 0, so 7 passed out of 10 gives 7 and 10 and
                // keeps the play button.
                won += CommonUtils::IsPassedLevel(stage->LevelId);
            }
    Show(*view.stars, won < all, "UI_left_stars", {ToText(won), ToText(all)});
}

void UIWorldComingSoonNoticeController::ShowChallenges() {
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    challenges.ResetTime();
    int all = 0;
    List<int> seen;  // two areas may lead to one restaurant
    for (int mapId : ClientMgr::Instance().GetUnlockMapIds()) {
        if (seen.Contains(mapId) || !challenges.CanBePlayedToday(mapId)) continue;
        seen.push_back(mapId);
        all += challenges.PlaysLeft(mapId);
        // The last playable map wins: with 3, 5 and 3 unlocked and playable, the second 3 is
        // skipped and the button leads to 5.
        challengedMapId = mapId;
    }
    Show(*view.challenges, all > 0, "UI_left_challenges", {ToText(all)});
}

// Nothing is won in them.
static bool IsSale(live::EActivityType kind) {
    using enum live::EActivityType;
    return List{
        OPS_EVENT_TYPE_SPECIAL_BUNDLE_GACHA_COIN, OPS_EVENT_TYPE_SPECIAL_BUNDLE_BOOST, OPS_EVENT_TYPE_UPGRADE_BUNDLE,
        OPS_EVENT_TYPE_CHRISTMAS_BUNDLE,          OPS_EVENT_TYPE_STEP_BUNDLE,          OPS_EVENT_TYPE_DECORATION_SHOP}
        .Contains(kind);
}

void UIWorldComingSoonNoticeController::ShowEvents() {
    int running = 0;
    for (const auto& [kind, event] : live::ActivityModel::Instance().Kinds) {
        if (!event.openMainWindow || IsSale(kind)) continue;
        // An event counts only under the kind its own model reports, so a model listed under two
        // kinds is not counted twice.
        if (event.model().ActivityType != kind || !event.model().IsActivityOpened()) continue;
        // The first event counted supplies the button's action; later ones only raise the number.
        if (++running == 1) openEvent = event.openMainWindow;
    }
    Show(*view.events, running > 0, "UI_left_events", {ToText(running)});
}

void UIWorldComingSoonNoticeController::PlayLevel() {
    Disappear();
    CookingDataUtils::OpenCookingStart(-1);
}

void UIWorldComingSoonNoticeController::PlayChallenge() {
    Disappear();
    // Any level will do, because its id merely tells which map to open. The map must have at least
    // one level.
    const LevelModel& anyLevel = *ClientMgr::Instance().WorldModel()->GetLevelsOfMap(challengedMapId).front();
    CookingDataUtils::OpenCookingStart(OpenLevelUIEvent::Tab::ExtraMode, anyLevel.LevelId());
}

void UIWorldComingSoonNoticeController::OpenEvent() {
    Disappear();
    openEvent();
}

}  // namespace deco
