// The little that lower rooms ask of the home screen.
//
//     if (IHomeScreen* home = HomeScreen()) home->HideVideoTip();
#pragma once

#include "engine/scene/node.h"
#include "game/core/hook.h"

namespace ui {

class IHomeScreen {
public:
    // Rewards are on their way to or from its bars.
    virtual bool IsCurrencyFlying() const = 0;
    virtual void HideVideoTip() = 0;
    // Where gems fly to; may be none.
    virtual Ref<Node> GemTarget() const = 0;

protected:
    ~IHomeScreen() = default;
};

// Null while there is none.
inline Hook<IHomeScreen*()> HomeScreen;

}  // namespace ui
