// Lets a clip call code that knows nothing of the clip's node. Beside the animator stands <AnimationEventReceiver/>:
//
//     <event at="0.4" call="OnAnimationEvent" text="door_open"/>
//     AnimationEventReceiver::AddCallback("door_open", [] { ... });
//
// A component on the animator's own node hears its events by HearClipEvent.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/component.h"
#include "game/rooms.h"

namespace ui {

class AnimationEventReceiver : public Component {
    COMPONENT(AnimationEventReceiver)
public:
    // For all receivers, until it is removed or replaced.
    static void AddCallback(TextView param, Function<void()> callback);
    static void RemoveCallback(TextView param);

    void OnAnimationEvent(const Text& strParam);
    void Created() override;
};

}  // namespace ui
