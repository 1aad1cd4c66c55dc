/*
 * Borrows effects from the pool, switches them on for a flight or an animation, and hides them
 * before the caller's callback runs. Whatever the callback starts next therefore finds the old
 * effect gone.
 */
#include "game/cooking/screens/effect_flights.h"

#include "engine/motion/animator.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/ui/animation_utils.h"
#include "game/ui/rewards/fly_transform_effect.h"

namespace cooking {

void EffectFlights::Reset() {
    StopRoutines();
    GameItemPool::Instance().HideAll();
    draws = Random(0);
}

Vec2 EffectFlights::DrawBend(Vec2 across, Vec2 upward) {
    // Braces evaluate from left to right, so x is drawn before y and a seed gives the same bends
    // with each compiler.
    return {draws.Float(across.x, across.y), draws.Float(upward.x, upward.y)};
}

void EffectFlights::Fly(GameTemplateEnum kind, Ref<Node> source, Ref<Node> target, Vec2 bend, float seconds,
                        Function<void()> landed) {
    Ref<Node> effect = GameItemPool::Instance().GetClone(kind);
    Vec2 from = source->Position().XY();
    // The bend counts per axis: from (0, 0) to (100, 200), a bend of (0.4, 0.5) puts the control
    // point at (40, 100).
    Vec2 control = from + (target->Position().XY() - from) * bend;
    effect->SetActive(true);
    effect->Get<FlyTransformEffect>()->InitData(source, control, target, seconds, 0,
                                                [effect, land = OwnedCall(this, std::move(landed))] {
                                                    effect->SetActive(false);
                                                    land();
                                                });
}

void EffectFlights::Play(Ref<Node> effect, TextView child, TextView state, Function<void()> played) {
    effect->SetActive(true);
    Start(CommonUtils::PlayAnimation(effect->Find(child)->Get<Animator>(), state, {}, [effect, played] {
        effect->SetActive(false);
        played();
    }));
}

}  // namespace cooking
