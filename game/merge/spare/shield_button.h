// Buttons that rest after a tap, in real time.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "game/core/singletons.h"

namespace merge {

class ShieldButtonManager : public Manager<ShieldButtonManager> {
    COMPONENT(ShieldButtonManager)
public:
    static constexpr float shieldingTime = 1;

    // Switches it off; with `isRecover` until a second after the last such call.
    void RegisteredButton(Ref<Button> button, bool isRecover);
    // Those that are off stay so.
    void ForgetButtons() { KillTweens(this); }

private:
    Map<int64_t, Tween> recoveries;  // by node
};

class ShieldButtonOnClick : public Component {
    COMPONENT(ShieldButtonOnClick)
public:
    float shieldButTime = 1;
    bool isUse = true;

    void Fields(FieldList& f) override;
    void FirstFrame() override;
};

namespace KD4::CommonUtils {

// Nothing happens on a node without a shield.
void SetShieldButTime(Ref<Node> node, float time);
void SetShieldButUnEnable(Ref<Node> node);

}  // namespace KD4::CommonUtils

}  // namespace merge
