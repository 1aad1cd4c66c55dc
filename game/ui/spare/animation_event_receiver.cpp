/*
 * Keeps one map of callbacks for all receivers, keyed by the event's text. A receiver listens to
 * clip events from its creation on, and each event looks up its text in the map and runs what was
 * added under it.
 */
#include "game/ui/spare/animation_event_receiver.h"

#include "engine/base/map.h"
#include "engine/motion/clip_events.h"
#include "game/core/singletons.h"

namespace ui {
namespace {

struct AnimationCallbacks : Singleton<AnimationCallbacks> {
    Map<Text, Function<void()>> byParam;
};

}  // namespace

void AnimationEventReceiver::AddCallback(TextView param, Function<void()> callback) {
    // An existing entry for the same text is replaced.
    AnimationCallbacks::Instance().byParam[param] = std::move(callback);
}

void AnimationEventReceiver::RemoveCallback(TextView param) { AnimationCallbacks::Instance().byParam.erase(param); }

void AnimationEventReceiver::OnAnimationEvent(const Text& strParam) {
    Function<void()> callback = AnimationCallbacks::Instance().byParam.Get(strParam);  // a copy: it may remove itself
    callback();
}

void AnimationEventReceiver::Created() {
    HearClipEvent(this, "OnAnimationEvent", &AnimationEventReceiver::OnAnimationEvent);
}

}  // namespace ui
