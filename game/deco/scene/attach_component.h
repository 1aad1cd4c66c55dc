// Runs an item's steps from frame to frame, and hears the end of its removal. It is added to the item's root.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/motion/clip_events.h"
#include "game/rooms.h"

namespace deco {

class AttachComponent : public Component {
    COMPONENT(AttachComponent)
public:
    // Answers whether it wants another frame.
    using AttachUpdate = Function<bool()>;

    void BindUpdate(AttachUpdate step) { steps.push_back(std::move(step)); }
    void Clear() { steps.clear(); }
    // It comes once, with the clip's event of the name OnDismantleFinished.
    void BindDismantleFinished(Function<void()> callback) { dismantleCallback = std::move(callback); }
    void OnDismantleFinished() { std::exchange(dismantleCallback, {})(); }

    void Created() override { HearClipEvent(this, "OnDismantleFinished", &AttachComponent::OnDismantleFinished); }
    void Frame() override {
        steps.RemoveIf([](const AttachUpdate& step) { return !step(); });
    }

private:
    List<AttachUpdate> steps;
    Function<void()> dismantleCallback;
};

}  // namespace deco
