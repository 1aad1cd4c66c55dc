/*
 * Moves an icon through four phases, frame by frame: the wait before, the flight, the wait at the
 * goal, and Land, where each kind of icon goes its own way. InitData starts it through Begin.
 */
#include "game/ui/rewards/timed_flights.h"

#include "engine/scene/engine.h"
#include "engine/ui/label.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/scene/scene_object_pool_manager.h"

namespace ui {

void TimedFlight::Begin(const FlightCurve& way, float time) {
    curve = way;
    seconds = time;
    // Clears both delays as well, which a reused icon may still have, so a caller must set them
    // after InitData.
    Delay = EndDelay = flown = 0;
    curve.Place(*node, 0);
}

void TimedFlight::Frame() {
    float passed = Engine::Current().clock.frameTime;
    if (Delay > 0) {
        Delay -= passed;
    } else if (flown < seconds) {
        flown += passed;
        // The last step can pass 1: 0.48 of 0.5 seconds plus a frame of 0.04 gives 1.04. Zero
        // seconds never get here to divide.
        curve.Place(*node, flown / seconds);
    } else if (EndDelay > 0) {
        EndDelay -= passed;
    } else {
        Land();
    }
}

void EffectFly::InitData(Ref<Sprite> sprite, const FlightCurve& way, float time, float scale) {
    Begin(way, time);
    Ref<Image> image = node->GetBelow<Image>();
    if (!sprite || !image) return;
    image->sprite = sprite;
    image->node->SetLocalScale(scale);
}

void EffectFly::SetCount(int count) {
    if (Ref<Label> label = node->GetBelow<Label>()) label->text = Utils::FormatNumber(count);
}

void EffectFly::Land() { SceneObjectPoolManager::Instance().RecycleSceneObject(node); }

void EffectDiamond::InitData(Ref<Sprite> sprite, const FlightCurve& way, float time) {
    Begin(way, time);
    if (Ref<Image> image = node->GetBelow<Image>(); image && sprite) image->sprite = sprite;
}

void EffectDiamond::Land() {
    node->Destroy();
    AudioLogicManager::Instance().PlaySound("sfx_add_diamond");
}

}  // namespace ui
