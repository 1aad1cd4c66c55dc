// Clip events carry the game on: they close a window, pay a reward, end a spin. Any component on the animator's node
// may hear them:
//
//     HearClipEvent(this, "Disappear", &ShopWindow::Close);                      // takes nothing, or the event's Text
//     ExpectClipEvents(this, "disappear", {"Disappear"});
#pragma once

#include <vector>

#include "engine/base/function.h"
#include "engine/scene/node.h"

namespace engine {

// Who hears what on one node. It is added by the first to ask.
class ClipListeners : public Component {
    COMPONENT(ClipListeners)
public:
    void Add(Ref<Component> owner, TextView event, Function<void(const Text&)> code);
    void Expect(TextView state, std::vector<Text> events);

    // In the order in which they asked; an error in one is logged.
    void Tell(TextView event, const Text& text) const;
    std::vector<Text> ExpectedOf(TextView state) const;

private:
    struct Listener {
        Ref<Component> owner;
        Text event;
        Function<void(const Text&)> code;
    };
    struct Expectation {
        Text state;
        std::vector<Text> events;
    };
    std::vector<Listener> listeners;
    std::vector<Expectation> expectations;
};

// A method or a lambda, for as long as its owner is there. It takes the place of what the owner gave for that event.
template <class Owner, class Code>
void HearClipEvent(Owner* owner, TextView event, Code code) {
    owner->node->template GetOrAdd<ClipListeners>()->Add(owner, event, [=](const Text& text) {
        if constexpr (requires { (owner->*code)(text); }) {
            (owner->*code)(text);
        } else if constexpr (requires { code(text); }) {
            code(text);
        } else if constexpr (std::is_member_function_pointer_v<Code>) {
            (owner->*code)();
        } else {
            code();
        }
    });
}

// Should the animator be asked for this state and not have it, these events come in its next step all the same.
void ExpectClipEvents(Component* receiver, TextView state, std::vector<Text> events);

}  // namespace engine
