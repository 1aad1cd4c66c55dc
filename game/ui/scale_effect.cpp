/*
 * Restores the resting scale before starting anew, so a half-played effect is never taken for the
 * node's normal size.
 */
#include "game/ui/scale_effect.h"

namespace CommonUtils {
namespace {

class ScaleEffect : public Component {
    COMPONENT(ScaleEffect)
public:
    Vec3 resting;
    Tween running;
};

}  // namespace

void PlayScaleEffect(Ref<Node> node, const Function<Tween(Vec3 resting)>& start) {
    if (!node) return;
    Ref<ScaleEffect> effect = node->GetOrAdd<ScaleEffect>();
    if (effect->running.IsRunning()) node->SetLocalScale(effect->resting);
    effect->running.Kill();
    // Read afresh each time, so a scale set between two effects becomes the resting one.
    effect->resting = node->LocalScale();
    effect->running = start(effect->resting);
}

}  // namespace CommonUtils
