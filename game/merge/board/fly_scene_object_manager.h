// The merge game's flying icons and small effects, over all windows. Positions are those of the world. A flight
// outlives the window that began it; without an icon in the pool it ends within the call.
#pragma once

#include "game/merge/model/merge_user_data.h"

namespace engine {
class Template;
}

namespace merge {

constexpr float DeliverySeconds = 0.8f;
constexpr int TaskHandedInSound = 20;

class FlySceneObjectManager {
public:
    using Landed = Function<void()>;

    struct CurrencyFlight {
        float delay = 0, time = 0, startScale = 1, endScale = 1;
        bool showTrail = false, showGlow = false;
    };
    struct TemplateFlight {
        float time = 0, delay = 0, scale = 1;
        bool showTrail = false;
    };

    // From a cell of the board: it swells, swings aside and hurries to its target.
    static void FlyObject(int index, int itemId, Vec3 source, Ref<Node> target, float time, Landed landed);
    static void FlyObject(int itemId, Vec3 source, Ref<Node> target, const CurrencyFlight& flight, Landed landed);
    // In an arc, at so many hundred units of the canvas a second.
    static void FlyAtSpeed(int itemId, Vec3 source, Vec3 destination, float speed, Landed landed);
    static void FlyStraight(int itemId, Vec3 source, Vec3 destination, float time, float startScale, float endScale,
                            Landed landed);
    // A copy of that, which is destroyed on landing.
    static void FlyObject(Ref<Template> model, Vec3 source, Vec3 destination, const TemplateFlight& flight,
                          Landed landed);
    // A reward appears somewhere near the middle of the screen, and jumps into it.
    static Routine ItemFlyLogic(ResData reward, Landed landed);

    static void PlayHintStarsEffect(Vec3 position);
    // Below `parent`, or else among the effects. None without its pool.
    static Ref<Node> PlayNumEffect(Vec3 localPosition, int number, Ref<Node> parent);
};

}  // namespace merge
