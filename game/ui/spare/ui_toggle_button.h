// A switch put together from a template's children: a button flips it, a knob slides, and each state may have a look.
#pragma once

#include "engine/motion/tween.h"
#include "game/framework/spare/ui_scene_object_wrapper.h"

namespace ui {

class UIToggleButton : public UISceneObjectWrapper {
public:
    // The texts are paths of children.
    struct InitInfo {
        Text btnName;
        Text goStateOnName, goStateOffName;  // may be missing
        Text goAnimName;                     // the knob
        Function<void(bool)> onToggle;
        bool isOn = false;
        Text goPosOff, goPosOn;  // where the knob rests
        float animDuration = 0.2f;
        Ease easeType = Ease::QuadIn;  // the knob doesn't heed it
    };
    UIToggleButton(Ref<Node> node, const InitInfo& initInfo);

    bool On() const { return on; }
    // Nothing happens when it is so already.
    void Toggle(bool isOn);

private:
    Ref<Node> FindLook(const Text& path) const { return path.IsEmpty() ? nullptr : TryGetItem(path); }
    Vec3 KnobPlace() const { return on ? onPlace : offPlace; }
    void ShowLook();

    Ref<Node> onLook, offLook, knob;
    Function<void(bool)> onToggle;
    Vec3 onPlace, offPlace;
    float slideSeconds;
    bool on;
    Tween slide;
};

}  // namespace ui
