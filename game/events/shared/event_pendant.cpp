/*
 * Runs an event's card beside a level's result window: binds its view, rewrites the time left on
 * each tick, and shows progress as a bar with a text. IsAnimating is the shared switch: while it
 * is set, taps are dropped, the card is not hidden, and the win widget reports it as busy.
 */
#include "game/events/shared/event_pendant.h"

#include "game/cooking/results/win/level_win_ui_controller.h"

namespace events {

static float ShareOfGoal(int64_t count, int64_t goal) {
    // A goal of zero or less counts as reached, which also avoids dividing by zero. 2 of 5 gives
    // 0.4; 7 of 5 is clamped to 1.
    return goal > 0 ? Clamp(float(count) / float(goal), 0.0f, 1.0f) : 1;
}

void EventPendant::Created() {
    view.Bind(node);
    OnClick(view.button, this, [this] {
        if (!IsAnimating && !LevelWinUIController::IsClickContinue()) OnTap();
    });
    view.time->text = Event().GetActivityLeftTimeString();
}

void EventPendant::Enabled() { CallEvery(this, 1, 1, &EventPendant::Tick, "countdown"); }

void EventPendant::Tick() {
    view.time->text = Event().GetActivityLeftTimeString();
    // An event that ends during an animation leaves the card up; a later tick hides it.
    if (!IsShown() && !IsAnimating) node->SetActive(false);
}

void EventPendant::ShowProgress(int64_t count, int64_t goal) {
    view.bar->SetValue(ShareOfGoal(count, goal));
    view.count->text = Format("{0}/{1}", count, goal);
}

Tween EventPendant::GrowTo(int64_t count, int64_t goal, float seconds) {
    // ShowProgress also sets the bar again, so bar and text end on the same numbers.
    return FillTo(view.bar, ShareOfGoal(count, goal), seconds).OnComplete(this, [=, this] {
        ShowProgress(count, goal);
    });
}

WinWidget EventPendant::AsWinWidget(ResourceId receives) {
    return {.receives = receives,
            .target = receives == ResourceId::None ? nullptr : view.icon.node,
            .isAnimating = [pendant = Ref(this)] { return pendant && pendant->IsAnimating; }};
}

}  // namespace events
