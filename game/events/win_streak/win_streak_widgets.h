// The win streak outside of its windows: its button, its strip beside a result, and its boosts at a level's start.
#pragma once

#include "game/events/shared/event_pendant.h"
#include "game/events/win_streak/win_streak_activity_model.h"

namespace events::win_streak {

// The home screen's column has no place for it.
class WinStreakButtonController : public EventButton {
    COMPONENT(WinStreakButtonController)
public:
    // None while the event is closed.
    static Ref<Node> CreateButton(Ref<Node> parent);

private:
    ActivityEntity& Event() const override { return Streak(); }
    void OnTap() override;
};

// Its bar grows by the last win, and its flame lights when that has filled it.
class WinStreakStartUiScheduleController : public EventPendant {
    COMPONENT(WinStreakStartUiScheduleController)
public:
    static void Open(Ref<Node> parent, int levelId);

private:
    ActivityEntity& Event() const override { return Streak(); }
    void OnTap() override;
    void ShowLastWin();
    void Light(bool isLit);

    int levelId = -1;
};

// A free boost is shown large, and flies to its place among those in force.
class WinStreakGameUIController : public Component {
    COMPONENT(WinStreakGameUIController)
public:
    static Ref<Node> Create(Ref<Node> parent, BoostTypeEnum boost, Ref<Node> gameUIBoost);

private:
    void OnAnimationStateOver(Ref<Node> gameUIBoost);
};

// On the level window, while the event is open.
void CreateHat(Ref<Node> anchor);

// Marks the button of the sweets, which are free. That button itself explains why.
Ref<Node> CreateCakeWidget(Ref<Node> parent);

}  // namespace events::win_streak
