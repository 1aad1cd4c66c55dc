/*
 * Listens to what happens at a customer and sends the matching icons or coins flying to the target
 * bar or the smile counter. The pass type of the level decides which event triggers a flight,
 * while smiles depend only on their counter and the customer's patience. FlyIcon serves the single
 * icons; Pay and FlyCoins handle money in two stages. Score flights end in ShowScore, which reads
 * the score on landing, so the bar shows the value of that moment and not of the launch. Init must
 * run before the events, since they use `level` and `bar` unchecked.
 */
#include "game/cooking/screens/score_flights.h"

#include "game/config/sfx_name_const.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/effect_flights.h"
#include "game/cooking/screens/event_widgets.h"
#include "game/cooking/screens/target_bar.h"
#include "game/framework/audio_logic_manager.h"

namespace cooking {

constexpr float DishFlightSpeed = 350, LikeFlightSpeed = 200, SmileFlightSpeed = 150;
constexpr Vec2 IconBendAcross{-0.4f, 0.2f}, IconBendUpward{0.4f, 0.9f};
constexpr int FewestFlyingCoins = 2, MostFlyingCoins = 3;
constexpr float FirstCoinSeconds = 0.6f, NextCoinSeconds = 0.15f;

static void PlayLandingSound() {
    AudioLogicManager::Instance().PlaySound(SfxNameConst::sxf_ui_cooking_effect_to_progress_bar);
}

void ScoreFlights::Created() {
    // Both components are expected on the same node as this one.
    flights = node->Get<EffectFlights>();
    widgets = node->Get<EventWidgets>();
}

void ScoreFlights::Init(Ref<LevelCollection> levelCollection, Ref<TargetBar> targetBar) {
    level = levelCollection;
    bar = targetBar;
}

void ScoreFlights::OnProvideFood(const Customer& customer) {
    if (level->CopyConfig.LevelPassType != LevelPassType::Dish) return;
    AudioLogicManager::Instance().PlaySound(SfxNameConst::get_dish);
    FlyIcon(GameTemplateEnum::FlyDish, customer.OrderController->LastPrivideFoodTs, bar->FlyGoal(), DishFlightSpeed,
            [this] { ShowScore(); });
}

// With a coin target the bar moves at once, without a flight. With a combo coin target money is
// laid down only if this combo count earns a reward.
void ScoreFlights::OnCombo(const Customer& customer, int comboCount) {
    LevelPassType kind = level->CopyConfig.LevelPassType;
    if (kind == LevelPassType::Coin) bar->SetProgressValue(level->LevelResult.CurrentScore);
    if (kind == LevelPassType::Combocoins && GameHelper::GetComboReward(*level, comboCount) > 0) Pay(customer);
}

// A like needs a happy customer, and coins need at least one finished dish. The smile is checked
// separately, so one order can send both a like and a smile: with a SmileRatio of 0.5, a patience
// ratio of 0.6 is enough.
void ScoreFlights::OnOrderFinish(const Customer& customer) {
    LevelPassType kind = level->CopyConfig.LevelPassType;
    const OrderFrameController& order = *customer.OrderController;
    if (kind == LevelPassType::Like && customer.PatienceStage == PatienceStageEnum::E_Happy) FlyLike(customer);
    if (kind == LevelPassType::Coin && !order.GetDoneFoods().empty()) Pay(customer);
    if (widgets->SmileCounter() && customer.GetCurrentPatienceRatio() >= order.SmileRatio) FlySmile(customer);
}

void ScoreFlights::FlyIcon(GameTemplateEnum kind, Ref<Node> source, Ref<Node> goal, float speed,
                           Function<void()> landed) {
    // The speed fixes the duration, so longer ways take longer: 700 units at a speed of 350 last 2
    // seconds.
    float seconds = (goal->LocalPosition() - source->LocalPosition()).Length() / speed;
    flights->Fly(kind, source, goal, flights->DrawBend(IconBendAcross, IconBendUpward), seconds, [landed] {
        PlayLandingSound();
        landed();
    });
}

void ScoreFlights::FlyLike(const Customer& customer) {
    Ref<Node> like = customer.OrderController->PraiseTS;
    // The icon at the customer is hidden because its flying copy takes over; the node still serves
    // as the starting point.
    like->SetActive(false);
    AudioLogicManager::Instance().PlaySound(SfxNameConst::get_like);
    FlyIcon(GameTemplateEnum::FlyPraise, like, bar->FlyGoal(), LikeFlightSpeed, [this] { ShowScore(); });
}

void ScoreFlights::FlySmile(const Customer& customer) {
    Ref<Node> smile = customer.OrderController->SmileTS;
    smile->SetActive(false);
    AudioLogicManager::Instance().PlaySound(SfxNameConst::get_like);
    FlyIcon(GameTemplateEnum::FlySmile, smile, widgets->SmileCounter(), SmileFlightSpeed,
            [this] { widgets->ShowSmileCount(); });
}

// The money is laid on the counter in front of the customer, and flies from there.
void ScoreFlights::Pay(const Customer& customer) {
    Ref<Node> money = GameItemPool::Instance().GetClone(GameTemplateEnum::Pay);
    Vec3 place = customer.GetPosition();
    // Only the height comes from the counter; the other coordinates stay those of the customer.
    place.y = level->DeskCtr->EffectLandingPositionTS->Position().y;
    money->SetPosition(place);
    AudioLogicManager::Instance().PlaySound(SfxNameConst::get_coin);
    // The coins start from the callback, so `money` is captured to serve as their source.
    flights->Play(money, "", "CharacterCoin", [this, money] { FlyCoins(money); });
}

void ScoreFlights::FlyCoins(Ref<Node> source) {
    // Drawn once, so that all coins of a payment follow the same bend.
    Vec2 bend = flights->DrawBend();
    int count = flights->draws.IntUpTo(FewestFlyingCoins, MostFlyingCoins);
    for (int i = 0; i < count; ++i) {
        // The coins set out together but fly for different times, so they land one by one: after
        // 0.6, 0.75 and, if there is a third, 0.9 seconds.
        float seconds = FirstCoinSeconds + NextCoinSeconds * i;
        flights->Fly(GameTemplateEnum::FlyCoin, source, bar->FlyGoal(), bend, seconds, [this, i] {
            // The sound plays for the first coin only, while each landing updates the bar.
            if (i == 0) PlayLandingSound();
            ShowScore();
        });
    }
}

void ScoreFlights::ShowScore() {
    bar->PlayTargetIncreaseAnim();
    bar->SetProgressValue(level->LevelResult.CurrentScore);
}

}  // namespace cooking
