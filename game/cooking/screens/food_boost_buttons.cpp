/*
 * Handles taps on the two boost buttons and shows the boosts when the level uses them. A tap comes
 * from the button itself, through TapUnlessHeld, or from CheckClickEvent, and both end in the same
 * click methods. These show the press, tell the tutorial, and ask GameHelper to use the boost. If
 * that fails, the sweet answers with a tip and the cake with an offer to buy. FlySmallFood and
 * ShowBigFood are called from outside and borrow the screen's EffectFlights, which must sit on the
 * same node.
 */
#include "game/cooking/screens/food_boost_buttons.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/effect_flights.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/events/event_dispatcher.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/ui/animation_utils.h"
#include "game/ui/common_windows.h"

namespace cooking {

constexpr float SmallFoodFlightSeconds = 1, CakeRestSeconds = 0.4f;

static void ShowFoodBoostPress(Ref<Node> button) {
    PlayClickSound();
    CommonUtils::DoScale(button);
}

void TellThatSmallFoodIsFree() {
    LocalizationManager& texts = LocalizationManager::Instance();
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    CommonUtils::OpenCommonConfirmWindow({
        .DescString = texts.GetLocalizedString("&key.UI_winstreak_boost_enabled"),
        .OKCallback = [] { GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameResume); },
        .OKButtonText = texts.GetLocalizedString("&key.UI_button_continue"),
        .HasCloseButton = false,
        .IsLockSystemBack = true,  // only OK resumes the level
    });
}

void FoodBoostButtons::Created() {
    view.Bind(node);
    view.small->clicked.Add(this, [this] { TapUnlessHeld(&FoodBoostButtons::OnClickSmallFood); });
    view.big->clicked.Add(this, [this] { TapUnlessHeld(&FoodBoostButtons::OnClickBigFood); });
}

// Pauses don't nest: a notice that a tap opened would let the level run behind the one that holds it. A tutorial,
// which holds it too, comes in by CheckClickEvent.
void FoodBoostButtons::TapUnlessHeld(void (FoodBoostButtons::*tap)()) {
    // A tap on a held level is dropped whole, without sound or press.
    if (!node->Get<GameUIController>()->IsPause) (this->*tap)();
}

void FoodBoostButtons::Init(Ref<LevelCollection> levelCollection) {
    level = levelCollection;
    RefreshCounts();
    SmallFood()->SetActive(GameHelper::CheckIsBoostUnlock(*level, BoostTypeEnum::SmallFood));
    BigFood()->SetActive(GameHelper::CheckIsBoostUnlock(*level, BoostTypeEnum::BigFood));
}

void FoodBoostButtons::RefreshCounts() {
    view.smallCount->text = ToText(GameHelper::GetBoostCount(BoostTypeEnum::SmallFood));
    view.bigCount->text = ToText(GameHelper::GetBoostCount(BoostTypeEnum::BigFood));
}

void FoodBoostButtons::CheckClickEvent(Vec2 localPos) {
    auto isOn = [localPos](Ref<Node> button) {
        // Measured from the button's middle: one that is 100 wide and stands at x 300 takes 250 to
        // 350, edges included. The point must be in the same space as the buttons' local
        // positions.
        Vec2 offset = localPos - button->LocalPosition().XY();
        return std::abs(offset.x) <= button->Width() / 2 && std::abs(offset.y) <= button->Height() / 2;
    };
    // Where both buttons cover the point, the sweet gets the tap and the cake none.
    if (isOn(SmallFood())) return OnClickSmallFood();
    if (isOn(BigFood())) OnClickBigFood();
}

void FoodBoostButtons::FlySmallFood(Ref<Node> goal, Function<void()> landed) {
    Ref<EffectFlights> flights = node->Get<EffectFlights>();
    flights->Fly(GameTemplateEnum::SmallFood, SmallFood(), goal, flights->DrawBend(), SmallFoodFlightSeconds, landed);
}

void FoodBoostButtons::ShowBigFood(Function<void()> played) {
    Ref<Node> cake = GameItemPool::Instance().GetClone(GameTemplateEnum::BigFood);
    node->Get<EffectFlights>()->Play(cake, "Bigfood", "Bigfood", played);
}

void FoodBoostButtons::OnClickSmallFood() {
    ShowFoodBoostPress(SmallFood());
    Ref<WinStreakInLevel> streak = InLevelEvents::Instance().WinStreak.IfOpen();
    // While sweets are free the tap only says so: it returns before UseBoost, so none is spent,
    // and the tutorial isn't told. A level with an activity timeline doesn't count the buff, and
    // the tap goes on as usual.
    if (streak && streak->IsHaveBuff(BoostTypeEnum::SmallFood) && !level->IsUseActivityTimeline())
        return TellThatSmallFoodIsFree();

    // Sent before the checks below, so a tutorial that waits for the touch goes on even if no
    // sweet is left.
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::TouchSmallFoodButton));
    // The order matters: once the level has ended, UseBoost isn't called and the stock stays as it
    // is. The tip is left for a use that failed.
    if (HasLevelEnded() || GameHelper::UseBoost(BoostTypeEnum::SmallFood)) return;
    CommonUtils::ShowCommonTip("&key.UI_boost_none_left");
}

void FoodBoostButtons::OnClickBigFood() {
    ShowFoodBoostPress(BigFood());
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::TouchBigFoodButton));
    // Also stands before UseBoost, so the second half of a double tap neither spends another cake
    // nor opens the shop.
    if (HasLevelEnded() || cakeRest.IsRunning()) return;
    if (GameHelper::UseBoost(BoostTypeEnum::BigFood)) {
        // Begins only after a cake was used: a second tap 0.3 seconds later is dropped, one after
        // 0.5 seconds counts again.
        cakeRest = Countdown(this, CakeRestSeconds).Unscaled();
        return;
    }

    // Reached only if no cake could be used. The notice is asked to pause the game itself, so
    // nothing is dispatched here.
    store::BuyPropNoticeController::Open(
        BoostTypeEnum::BigFood,
        {.placement = MonetizationIAPEventPlacement::PlacementLevelBuyBigFood, .data1 = ToText(level->LevelId)},
        /*needPauseGame=*/true);
}

// A won level plays on for some seconds, in which its guests leave and nothing helps any more.
bool FoodBoostButtons::HasLevelEnded() const {
    return node->Get<GameUIController>()->IsGameEnd || level->LevelResult.IsPlayedOut();
}

}  // namespace cooking
