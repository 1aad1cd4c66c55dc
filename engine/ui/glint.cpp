/*
 * Draws an image whose opacity swings with the unscaled clock, shifted by the node's place.
 */
#include "engine/ui/glint.h"

#include "engine/scene/engine.h"

namespace engine {

constexpr float TwinkleSeconds = 2.4f, FaintestTwinkle = 0.25f;

// Neighbours twinkle in turn.
void Glint::Draw(Painter& painter) {
    Vec3 place = node->Position();
    double phase = Engine::Current().clock.unscaledTime / TwinkleSeconds + (place.x * 3 + place.y * 5) / 7;
    auto share = float(0.5 + 0.5 * std::sin(2 * M_PI * (phase - std::floor(phase))));
    // The sine lies between 0 and 1 here, so the opacity runs from 0.25 to 1 and the sprite
    // doesn't vanish.
    painter.TintMore({1, 1, 1, Lerp(FaintestTwinkle, 1.0f, share)});
    Image::Draw(painter);
}

}  // namespace engine
