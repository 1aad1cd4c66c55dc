// The race outside of its windows: its button at home, and its badge on the win window.
#pragma once

#include "game/events/race/race_model.h"
#include "game/events/shared/event_pendant.h"

namespace events::race {

class ExpressCompeteButtonController : public EventButton {
    COMPONENT(ExpressCompeteButtonController)
public:
    // None without a race. While it runs this joins it.
    static Ref<Node> Create(Ref<Node> parent, EActivityType = {});

private:
    ActivityEntity& Event() const override { return Race(); }
    bool IsShown() const override { return Race().CurrentState() != ActivityState::None; }
    bool HasNews() const override { return Race().CanShowRedPoint(); }
    Text TimeText() const override;
    // Once the race is over, the boxes of the points that are left are granted.
    void ShowState() override;
    void OnTap() override;

    bool isSettled = false;
};

// The level's points fly to it. It takes no taps.
class ExpressCompeteRankingFloatingObjectController : public EventPendant {
    COMPONENT(ExpressCompeteRankingFloatingObjectController)
public:
    // None for a level without points.
    static std::optional<WinWidget> Create(Ref<Node> parent, LevelCollection& level);

private:
    ActivityEntity& Event() const override { return Race(); }
    bool IsShown() const override { return Race().CurrentState() != ActivityState::None; }
};

}  // namespace events::race
