// The level rush on the win window. It is made before the win is credited, and shows what that brings: the bar grows,
// and a step that is completed sends its box to the middle, where it opens.
#pragma once

#include "game/events/level_rush/level_rush_activity_model.h"
#include "game/events/shared/event_pendant.h"

namespace events::level_rush {

class LevelRushScheduleUIController : public EventPendant {
    COMPONENT(LevelRushScheduleUIController)
public:
    // None while the event is closed.
    static std::optional<WinWidget> Create(Ref<Node> parent, LevelCollection&);

private:
    ActivityEntity& Event() const override { return Rush(); }
    void OnTap() override;

    void ShowStep(const Step& step, int progress);
    Routine ShowWin(Step step, int progress, List<Step> paid);
    Routine OpenBox(Step step);
    void ShowRewards(const List<Step>& paid);
};

}  // namespace events::level_rush
