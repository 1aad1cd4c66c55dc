#include "engine/motion/animator.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/scene/engine.h"

namespace engine {

void Animator::Fields(FieldList& f) {
    Animated::Fields(f);
    f("controller", controller);
    f("start", start);
}

// The template and all its copies share the one controller that is made here.
void Animator::ReadInside(const Element& element, Assets& assets) {
    auto own = std::make_unique<AnimatorController>();
    if (controller) {
        own->states = controller->states;
        own->start = controller->start;
    }
    own->AddStates(element, assets);
    controller = assets.Keep(std::move(own));
}

// --- playing ---------------------------------------------------------------------------------------------------------

void Animator::Play(TextView name, float from) {
    const AnimatorState* found = controller ? controller->FindState(name) : nullptr;
    if (!found) return MissState(name);
    state = found->name;
    frameOfPlay = Engine::Current().clock.frame;
    if (node->IsActiveInHierarchy()) restarts = false;
    player.Play(found->clip, static_cast<double>(from) * found->clip->seconds);
}

void Animator::Play(int stateHash, float from) {
    if (!controller) return;
    for (const AnimatorState& known : controller->states)
        if (Hash(known.name) == stateHash) return Play(known.name, from);
}

int Animator::Hash(TextView state) { return static_cast<int>(std::hash<TextView>()(state)); }

void Animator::PlayThen(TextView name, OwnedCall call) {
    Play(name);
    if (!controller) return call();
    CallAfter(this, HasState(name) ? StateSeconds() : 0, std::move(call)).Unscaled(unscaled);
}

void Animator::MissState(TextView name) {
    if (name.empty()) return;
    LogOnce(LogLevel::Warning, Format("the animator of \"{0}\" has no state \"{1}\"", node->Name(), name));
    if (Ref<ClipListeners> listeners = node->Get<ClipListeners>())
        for (const Text& event : listeners->ExpectedOf(name)) owedEvents.push_back(event);
}

void Animator::SetController(Ref<AnimatorController> newController) {
    controller = newController;
    frameOfPlay = -1;
    restarts = true;
    if (IsLive()) Restart();
}

void Animator::Restart() {
    restarts = false;
    state = {};
    player.Rest();
    if (controller) Play(start.IsEmpty() ? controller->start : start);
}

void Animator::Enabled() {
    Animated::Enabled();
    if (std::exchange(restarts, false) && frameOfPlay != Engine::Current().clock.frame) Restart();
}

void Animator::Disabled() {
    if (node->IsActiveInHierarchy()) return;
    restarts = true;
    frameOfPlay = -1;
    owedEvents.clear();
}

// Whoever hears an event sees the pose of its frame, and may play another state.
void Animator::Animate(float seconds) {
    player.Advance(seconds);
    if (player.IsOver() && owedEvents.empty()) return;
    Evaluate();
    for (const Text& event : std::exchange(owedEvents, {})) Raise(event, {});
    while (std::optional<ClipEvent> event = player.NextEvent()) Raise(event->name, event->text);
    if (IsLive()) Evaluate();
}

void Animator::Raise(TextView event, const Text& text) const {
    if (Ref<ClipListeners> listeners = node->Get<ClipListeners>()) listeners->Tell(event, text);
}

// --- questions -------------------------------------------------------------------------------------------------------

float Animator::StateSeconds() const { return player.Playing() ? player.Playing()->seconds : 0; }

float Animator::NormalisedTime() const {
    if (!player.Playing()) return 0;
    return StateSeconds() > 0 ? static_cast<float>(player.Time() / StateSeconds()) : 1;
}

std::optional<float> Animator::ClipSeconds(TextView name) const {
    const Clip* clip = controller ? controller->FindClip(name) : nullptr;
    return clip ? std::optional(clip->seconds) : std::nullopt;
}

std::optional<ClipEvent> Animator::FirstEvent(TextView name) const {
    const Clip* clip = controller ? controller->FindClip(name) : nullptr;
    return clip && !clip->events.empty() ? std::optional(clip->events.front()) : std::nullopt;
}

}  // namespace engine
