// What surrounds the Christmas tasks' main window: their button, their announcement, and the look at the park.
#pragma once

#include "game/events/christmas/christmas_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/festival_windows.h"

namespace events::christmas {

constexpr const char* BellSound = "sfx_ui_christmas2021_bell";

// With the current task's number and progress.
class ChristmasButtonController : public EventButton {
    COMPONENT(ChristmasButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Christmas(); }
    bool HasNews() const override { return Christmas().IsRewardExist(); }
    void ShowState() override;
    void OnTap() override;

    std::optional<float> goal;  // of its bar
};

class ChristmasNoticeController : public EventNoticeWindow {
    COMPONENT(ChristmasNoticeController)
public:
    // None while the event is closed.
    static Ref<ChristmasNoticeController> Open();

private:
    ActivityEntity& Event() const override { return Christmas(); }
    void OnPlay() override;
};

// For the tasks and for the gift.
class ChristmasPreviewController : public BuildingPreviewWindow {
    COMPONENT(ChristmasPreviewController)
public:
    static Ref<ChristmasPreviewController> Open(const ActivityEntity& event, const List<int>& buildingIds);
};

}  // namespace events::christmas
