/*
 * Shows a value out of a limit on a bar and a label. SetSliderValue stores the goal, then either
 * ends at once or lets Frame run towards it. Both ways finish in ReloadFromData, which makes the
 * goal the start of the next run.
 */
#include "game/ui/spare/qv_slider.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/scene/engine.h"

namespace ui {

constexpr float LeastFillUnderWay = 0.07f;  // so that a bar that has started is seen to

void QVSlider::InitData(Ref<Slider> slider, Ref<LocalizeTextMeshUi> progresText, bool percentText) {
    bar = slider;
    label = progresText;
    inPercent = percentText;
}

void QVSlider::SetSliderValue(float targetValue, float lmitValue, float animTime, Function<void()> animEndCallback) {
    if (!bar) return;
    goal = targetValue;
    limit = lmitValue;
    seconds = animTime;
    // A run still under way loses its callback uncalled.
    onEnd = std::move(animEndCallback);
    if (seconds > 0) return StartAnim();
    ReloadFromData();
}

void QVSlider::StartAnim() {
    passed = 0;
    animating = true;
}

void QVSlider::ReloadFromData() {
    animating = false;
    from = goal;
    Show(goal, 0);
    // Emptied before the call, so that the callback can itself start a new run with its own
    // callback.
    std::exchange(onEnd, nullptr)();
}

void QVSlider::Frame() {
    if (!animating) return;
    passed += Engine::Current().clock.frameTime;
    if (passed >= seconds) return ReloadFromData();
    float now = Lerp(from, goal, passed / seconds);
    // With a goal of 1 out of 100 the bar stands at 0.07 on the way and drops to 0.01 at the end.
    Show(now, now > 0 ? LeastFillUnderWay : 0);
}

void QVSlider::Show(float value, float leastFill) {
    if (bar) bar->SetValue(std::max(limit > 0 ? value / limit : 0, leastFill));
    if (label) label->SetText(RefreshProgressText(value, limit));
}

Text QVSlider::RefreshProgressText(float now, float target) const {
    // Rounded down, so 299 of 300 reads 99% and 100% appears only when the limit is reached.
    if (inPercent) return Format("{0}%", target > 0 ? ToInt(std::floor(now * 100 / target)) : 0);
    return Format("{0}/{1}", ToInt(std::floor(now)), target);
}

}  // namespace ui
