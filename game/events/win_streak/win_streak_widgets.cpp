/*
 * Builds the streak's button, hat, strip and in-level boosts from prefabs, whose paths all come
 * from StreakWidgetPath. The button and the strip lead to the description window when tapped. The
 * strip replays the last win, and a boost at a level's start flies to its icon; both run on timers
 * after the call that made them has returned.
 */
#include "game/events/win_streak/win_streak_widgets.h"

#include "game/assets/resources_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/shared/level_hat.h"
#include "game/events/win_streak/win_streak_reports.h"
#include "game/events/win_streak/win_streak_windows.h"
#include "game/framework/audio_logic_manager.h"

namespace events::win_streak {

constexpr float StripGrowthSeconds = 1.4f;
constexpr float BoostShownSeconds = 1.7f, BoostFlightSeconds = 0.6f, LandedBoostScale = 0.35f;

static Text StreakWidgetPath(TextView name) {
    // The folder includes the event's subtype, so each variant needs prefabs under these same
    // names.
    return Format("Prefabs/UI/Cooking/{0}/{1}", Streak().GetResFolder(), name);
}

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> WinStreakButtonController::CreateButton(Ref<Node> parent) {
    if (!Streak().IsActivityOpened()) return nullptr;
    return CreateFrom<WinStreakButtonController>(StreakWidgetPath("WinStreakButton"), parent)->node;
}

void WinStreakButtonController::OnTap() {
    // False, because the player opened the window himself.
    ReportPromotion(false);
    WinStreakActivityDescriptionController::Open();
}

// --- the hat ---------------------------------------------------------------------------------------------------------

void CreateHat(Ref<Node> anchor) {
    if (Streak().IsActivityOpened())
        CreateLevelHat(StreakWidgetPath("WinStreakLevelHat"), anchor, Streak().GetWinLevelContinuousAmount());
}

// --- the strip -------------------------------------------------------------------------------------------------------

void WinStreakStartUiScheduleController::Open(Ref<Node> parent, int levelId) {
    Ref strip = CreateFrom<WinStreakStartUiScheduleController>(StreakWidgetPath("WinStreakStartUiSchedule"), parent);
    // Has to be set before a tap, which reports it; until then it is -1.
    strip->levelId = levelId;
    strip->ShowLastWin();
}

void WinStreakStartUiScheduleController::ShowLastWin() {
    int64_t goal = std::max(Streak().GetLevelCountLimitWithReward(), 0), wins = Streak().GetWinLevelContinuousAmount();
    // The bar starts one win back. With a goal of 3, three wins start at 2, grow to 3 and then
    // light the flame. Five wins start at 3, already lit, and nothing moves. No wins stay at 0
    // instead of falling to -1.
    int64_t before = std::clamp<int64_t>(wins - 1, 0, goal);
    ShowProgress(before, goal);
    Light(before >= goal);
    if (before >= goal || wins == 0) return;

    GrowTo(wins, goal, StripGrowthSeconds).Ease(Ease::Linear);
    if (wins < goal) return;
    // Waits just as long as the bar grows, so the flame lights when it is full.
    CallAfter(this, StripGrowthSeconds, [this] {
        Light(true);
        view.animator->Play("Schedule_exchange");
        AudioLogicManager::Instance().PlaySound("sfx_winstreak_lit");
    });
}

void WinStreakStartUiScheduleController::Light(bool isLit) {
    // The lit state and the plain icon replace each other, so exactly one of the two is on.
    node->Find("Root/EnabledState")->SetActive(isLit);
    view.icon.node->SetActive(!isLit);
}

void WinStreakStartUiScheduleController::OnTap() {
    EventDispatcher::Instance().DispatchEvent(EventEnum::WIN_STREAK_DES_UI_SHOW);
    ReportStripTapped(levelId);
    WinStreakActivityDescriptionController::Open();
}

// --- in a level ------------------------------------------------------------------------------------------------------

static TextView StreakSpriteOf(BoostTypeEnum boost) {
    switch (boost) {
        case BoostTypeEnum::SupperCook:
            return "WinStreak_game_icon_buff_3";
        case BoostTypeEnum::DoubleProfit:
            return "WinStreak_game_icon_buff_1";
        case BoostTypeEnum::InstantCook:
            return "WinStreak_game_icon_buff_2";
        default:
            // Any other boost gets the general picture.
            return "WinStreak_game_icon_Dynamic";
    }
}

// The boost stands large for 1.7 seconds, then shrinks to 0.35 while it flies for 0.6, so it lands
// about 2.3 seconds after this call. The node is returned at once, long before that.
Ref<Node> WinStreakGameUIController::Create(Ref<Node> parent, BoostTypeEnum boost, Ref<Node> gameUIBoost) {
    Ref widget = CreateFrom<WinStreakGameUIController>(StreakWidgetPath("WinStreakGameUI"), parent);
    Ref<Node> image = widget->node->Find("Buff_1WinStreak");
    image->Get<Image>()->sprite =
        ResourcesManager::Instance().GetSpriteVariant(Streak().GetAtlas(), StreakSpriteOf(boost));
    AudioLogicManager::Instance().PlaySound("sfx_winstreak_lit");
    CallAfter(widget, BoostShownSeconds, [=] {
        ScaleTo(image, LandedBoostScale, BoostFlightSeconds);
        // The target's position is read when the flight begins, not when the widget is made.
        MoveTo(image, gameUIBoost->Position(), BoostFlightSeconds).Ease(Ease::QuadIn).OnComplete(widget, [=] {
            widget->OnAnimationStateOver(gameUIBoost);
        });
    });
    return widget->node;
}

void WinStreakGameUIController::OnAnimationStateOver(Ref<Node> gameUIBoost) {
    // The widget is only hidden, not destroyed, so the node that Create returned stays with its
    // parent. The mark on the target icon takes over from it.
    node->SetActive(false);
    gameUIBoost->Find("BUffImage/UnlimitedState")->SetActive(true);
}

Ref<Node> CreateCakeWidget(Ref<Node> parent) { return CreateFrom(StreakWidgetPath("WinStreakGameUI_cake"), parent); }

}  // namespace events::win_streak
