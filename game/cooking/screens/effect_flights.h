// Flies the level's pooled effects along curves, and puts them back when they land.
//
//     flights->Fly(GameTemplateEnum::FlyDish, plate, goal, flights->DrawBend(), 0.8f, [this] { Land(); });
#pragma once

#include "engine/base/function.h"
#include "engine/base/random.h"
#include "engine/scene/node.h"
#include "game/config/cooking/play_rows.h"

namespace cooking {

class EffectFlights : public Component {
    COMPONENT(EffectFlights)
public:
    // For the looks of flights. They take nothing from the level's own draws, and are the same in every attempt, since
    // a won level ends when the last of them has landed.
    Random draws{0};

    // Hides all that flies or plays, which then never lands.
    void Reset();
    // Where a curve's control point lies, in shares of the way across and upward; drawn between a lowest and a highest.
    Vec2 DrawBend(Vec2 across = {-0.4f, 0.4f}, Vec2 upward = {0.2f, 0.9f});
    void Fly(GameTemplateEnum kind, Ref<Node> source, Ref<Node> target, Vec2 bend, float seconds,
             Function<void()> landed);
    // Shows an effect for the length of a state of its child's animator ("" for its own), then hides it.
    void Play(Ref<Node> effect, TextView child, TextView state, Function<void()> played);
};

}  // namespace cooking
