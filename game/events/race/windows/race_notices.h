// The race's small windows: its announcement, its rules, and what a box holds.
#pragma once

#include "game/events/race/race_model.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/festival_windows.h"
#include "game/ui/tips/tip_window.h"

namespace events::race {

template <class Window>
Ref<Window> OpenOfRace(TextView name, const UIWindowData& data = {}) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Race().GetUIPath(), name), data);
}

class ExpressCompeteNoticeController : public EventNoticeWindow {
    COMPONENT(ExpressCompeteNoticeController)
public:
    static void Open();

private:
    ActivityEntity& Event() const override { return Race(); }
    void OnPlay() override;
};

// The track follows it.
class ExpressCompeteHelpController : public EventHelpWindow {
    COMPONENT(ExpressCompeteHelpController)
public:
    static void Open();
    bool OnBack() override;
};

class ExpressCompeteTipsController : public TipBubbleWindow {
    COMPONENT(ExpressCompeteTipsController)
public:
    ExpressCompeteTipsController() : TipBubbleWindow(true) {}
    // Nothing while one is open.
    static void Open(int rewardId, Ref<Node> target);

private:
    void PrivateAwake() override;
};

}  // namespace events::race
