// What surrounds the summer day's main window: its button, its announcement, its help, the look at its buildings.
#pragma once

#include "game/events/season_day/season_names.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/festival_windows.h"

namespace events::season_day {

class SummerDayButtonController : public EventButton {
    COMPONENT(SummerDayButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return SummerDay(); }
    void OnTap() override;
};

class SummerDayNoticeController : public EventNoticeWindow {
    COMPONENT(SummerDayNoticeController)
public:
    // Once a run, while the event is open.
    static bool TryShow();

private:
    ActivityEntity& Event() const override { return SummerDay(); }
    void OnPlay() override;
};

class SummerDayHelpController : public EventHelpWindow {
    COMPONENT(SummerDayHelpController)
    TextView Sound() const override { return "sfx_ui_event_spring_help"; }
};

class SummerDayPreviewController : public BuildingPreviewWindow {
    COMPONENT(SummerDayPreviewController)
};

}  // namespace events::season_day
