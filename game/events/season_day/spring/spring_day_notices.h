// What surrounds the spring day's main window: its button, announcement, curtain and help, and its one question.
#pragma once

#include "game/events/season_day/season_names.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/festival_windows.h"
#include "game/ui/transitions/curtain_window.h"

namespace events::season_day {

class SpringDayButtonController : public EventButton {
    COMPONENT(SpringDayButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return SpringDay(); }
    void OnTap() override;
};

class SpringDayNoticeController : public EventNoticeWindow {
    COMPONENT(SpringDayNoticeController)
public:
    // Once a run, while the event is open.
    static bool TryShow();
    static void Show();

private:
    ActivityEntity& Event() const override { return SpringDay(); }
    void OnPlay() override;
};

class SpringDayLoadingController : public CurtainWindow {
    COMPONENT(SpringDayLoadingController)
public:
    SpringDayLoadingController() : CurtainWindow("appear", "disappear") {}

    // Closes, lets the scene be changed, and opens again.
    static void Cover(Function<void()> change);

private:
    void PrivateAwake() override { isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false; }
};

class SpringDayHelpController : public EventHelpWindow {
    COMPONENT(SpringDayHelpController)
    TextView Sound() const override { return "sfx_ui_event_spring_help"; }
};

// Asks whether all of the event's buildings that the player owns are to take their places.
class SpringDayDressUpConfirmController : public EventWindow {
    COMPONENT(SpringDayDressUpConfirmController)
    void PrivateAwake() override;
    void OnConfirm();
};

}  // namespace events::season_day
