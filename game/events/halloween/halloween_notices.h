// What surrounds Halloween's main window: its button, its coins, its announcement, its help, the look at its buildings.
#pragma once

#include "game/events/halloween/halloween_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/festival_windows.h"
#include "game/progress/bars/currency_bars.h"

namespace events::halloween {

class HalloweenButtonController : public EventButton {
    COMPONENT(HalloweenButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Halloween(); }
    bool HasNews() const override { return Halloween().CanShowRedPoint(); }
    void OnTap() override;
};

// That of the main window, which steps aside for the store.
class HalloweenCoinNum : public HalloweenCurrencyNum {
    COMPONENT(HalloweenCoinNum)
    void onAddButtonClick() override;
};

class HalloweenNoticeController : public EventNoticeWindow {
    COMPONENT(HalloweenNoticeController)
    ActivityEntity& Event() const override { return Halloween(); }
    void PrivateAwake() override;
    void OnPlay() override;
};

class HalloweenHelpController : public EventHelpWindow {
    COMPONENT(HalloweenHelpController)
public:
    static Ref<HalloweenHelpController> Open() { return OpenOfHalloween<HalloweenHelpController>("HalloweenHelp"); }
};

class HalloweenPreviewBuildingController : public BuildingPreviewWindow {
    COMPONENT(HalloweenPreviewBuildingController)
public:
    static Ref<HalloweenPreviewBuildingController> Open(bool showTitle);

private:
    void LeadBack() override;
};

}  // namespace events::halloween
