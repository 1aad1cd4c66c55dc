// Drives a bar and its label, at once or filling up over some time.
#pragma once

#include "engine/base/function.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/rooms.h"

namespace ui {

class QVSlider : public Component {
    COMPONENT(QVSlider)
public:
    // The label may be none. It reads "70%" or "7/10".
    void InitData(Ref<Slider> slider, Ref<LocalizeTextMeshUi> progresText, bool percentText);
    // From the last value that was reached to this one; the limit fills the bar. Without a bar nothing happens.
    void SetSliderValue(float targetValue, float lmitValue, float animTime, Function<void()> animEndCallback);
    void StartAnim();
    // Shows the target, and calls back.
    void ReloadFromData();
    Text RefreshProgressText(float now, float target) const;
    bool IsAnimationning() const { return animating; }

    void Frame() override;

private:
    void Show(float value, float leastFill);

    Ref<Slider> bar;
    Ref<LocalizeTextMeshUi> label;
    bool inPercent = false, animating = false;
    float from = 0, goal = 0, limit = 0;
    float seconds = 0, passed = 0;
    Function<void()> onEnd;
};

}  // namespace ui
