// The challenge's small windows, and its button. The home screen has no place for the button or the announcement.
#pragma once

#include "game/events/no_die/map/challenge_map.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/festival_windows.h"

namespace events::no_die {

class NoDieChallengeButtonController : public EventButton {
    COMPONENT(NoDieChallengeButtonController)
public:
    // None unless the challenge is open, or an egg waits.
    static Ref<Node> Create(Ref<Node> parent);

private:
    ActivityEntity& Event() const override { return Challenge(); }
    bool IsShown() const override;
    bool HasNews() const override { return Challenge().IsActivityInReward(); }
    Text TimeText() const override;
    void OnTap() override;
};

class NoDieChallengeNoticeController : public EventNoticeWindow {
    COMPONENT(NoDieChallengeNoticeController)
public:
    static void Open(bool isAuto);

private:
    ActivityEntity& Event() const override { return Challenge(); }
    void OnPlay() override;
    bool IsOver(ActivityEntity&) const override;
};

class NoDieChallengeHelpController : public EventHelpWindow {
    COMPONENT(NoDieChallengeHelpController)
};

// The whole chain is won.
class NoDieChallengeOverController : public UIWindowController {
    COMPONENT(NoDieChallengeOverController)
    void PrivateAwake() override;
};

// Shows what an egg holds, and claims it.
class NoDieChallengeRewardController : public UIWindowController {
    COMPONENT(NoDieChallengeRewardController)
public:
    // Without a cell it has opened by itself after a level, and leads back to the map.
    static void Open(int eggIndex, Ref<NoDieChallengeEggController> cell);
    bool OnBack() override;

private:
    void PrivateAwake() override;

    int eggIndex = 0;
    Ref<NoDieChallengeEggController> mEggController;
};

}  // namespace events::no_die
