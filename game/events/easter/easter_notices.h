// What surrounds the egg hunt's main window: its button, its card on the win window, announcement, help and previews.
#pragma once

#include "game/events/easter/easter_day_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_pendant.h"
#include "game/events/shared/festival_windows.h"
#include "game/ui/tips/tip_box_controller.h"
#include "game/ui/ui_manager.h"

namespace events::easter {

template <class Window>
Ref<Window> OpenOfEaster(TextView name) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Easter().GetUIPath(), name));
}

class EasterDayButtonController : public EventButton {
    COMPONENT(EasterDayButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Easter(); }
    bool HasNews() const override { return Easter().HasCanClaim(); }
    void OnTap() override;
};

// It is made before the win is counted, and shows that it is.
class EasterDayScheduleUIController : public EventPendant {
    COMPONENT(EasterDayScheduleUIController)
public:
    // None while there is no level to reach.
    static std::optional<WinWidget> Create(Ref<Node> parent, LevelCollection&);

private:
    ActivityEntity& Event() const override { return Easter(); }
    Routine ShowWin(EasterDayModel::Way way);
};

class EasterDayNoticeController : public EventNoticeWindow {
    COMPONENT(EasterDayNoticeController)
    ActivityEntity& Event() const override { return Easter(); }
    void OnPlay() override;
};

class EasterDayHelpController : public EventHelpWindow {
    COMPONENT(EasterDayHelpController)
    TextView Sound() const override { return "sfx_ui_battlepass_help"; }
};

// Beside a building that is locked, with a button that leads to it.
class EasterDayBuildingRewardPreviewTipBoxController : public SentenceTipBox {
    COMPONENT(EasterDayBuildingRewardPreviewTipBoxController)
public:
    static void Open(int buildingId, const Text& msg, Ref<Node> target);

private:
    void OnPreview(int buildingId);
};

class EasterDayPreviewBuildingController : public BuildingPreviewWindow {
    COMPONENT(EasterDayPreviewBuildingController)
};

}  // namespace events::easter
