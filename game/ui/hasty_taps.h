#pragma once

#include "engine/scene/component.h"
#include "engine/scene/wait.h"
#include "game/rooms.h"

namespace ui {

// For what opens by itself: in the first moment that it is seen no canvas takes a touch, since it was meant for what lay
// there before.
void LetHastyTapsPass(Ref<Component> opened);

// Time for something to be looked at. The end of a tap anywhere ends it: `co_await SecondsOrTap(0.5f);`
class SecondsOrTap final : public Wait {
public:
    explicit SecondsOrTap(float seconds) : wait(seconds) {}
    bool IsOver() const override;

private:
    Seconds wait;
};

}  // namespace ui
