// Plays the states of a controller on its node. A template names a shared controller, writes states of its own, or
// both:
//
//     <Animator controller="kit/controllers/pulse"/>
//     <Animator start="Win_appear">
//       <state name="Win_appear" clip="kit/clips/window_opens" on="Root"/>
//       <state name="Win_disappear" clip="kit/clips/window_closes" on="Root" events="Disappear"/>
//     </Animator>
//
// See controller.h for states, clip.h for what they hold, clip_events.h for hearing their events. Activating the node
// puts it back to rest and plays the start state, unless Play is called in the same frame. Switched off, the animator
// leaves the pose as it is.
#pragma once

#include "engine/assets/element.h"
#include "engine/motion/animated.h"
#include "engine/motion/clip_events.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/controller.h"
#include "engine/motion/tween.h"

namespace engine {

class Animator : public Animated, public ElementReader {
    COMPONENT(Animator)
public:
    Text start;  // in place of the controller's start state

    // From a share of its length, also when it is playing already. An unknown state leaves the present one playing.
    void Play(TextView state, float from = 0);
    void Play(int stateHash, float from = 0);
    static int Hash(TextView state);
    // Plays, and calls after the state's length: at the next step for an unknown state, at once without a controller.
    template <class Owner, class Code>
    void PlayThen(TextView state, const Owner& owner, Code code) {
        PlayThen(state, OwnedCall(owner, std::move(code)));
    }
    // Shows the pose now, not at the next step.
    void Evaluate() { player.Show(*node); }

    // The state that was played last, also past its end; none before the first.
    const Text& State() const { return state; }
    float StateSeconds() const;
    // 1 at its end, and counting on.
    float NormalisedTime() const;

    Ref<AnimatorController> Controller() const { return controller; }
    // Starts as if the node had just been activated.
    void SetController(Ref<AnimatorController> newController);
    bool HasState(TextView name) const { return controller && controller->FindState(name); }
    // Of the clip of exactly this name; none without one. What to count then is the caller's choice.
    std::optional<float> ClipSeconds(TextView clip) const;
    std::optional<ClipEvent> FirstEvent(TextView clip) const;

    void Fields(FieldList& f) override;
    void ReadInside(const Element& element, Assets& assets) override;
    void Enabled() override;
    void Disabled() override;

private:
    void PlayThen(TextView name, OwnedCall call);
    void MissState(TextView name);
    void Restart();
    void Animate(float seconds) override;
    void Raise(TextView event, const Text& text) const;

    Ref<AnimatorController> controller;
    ClipPlayer player;
    Text state;
    std::vector<Text> owedEvents;  // of states that are missing
    int64_t frameOfPlay = -1;
    bool restarts = true;  // the next time that it is enabled
};

}  // namespace engine
