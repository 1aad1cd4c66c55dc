// Lies over the town while that shows a prize; its template is an <events.preview>. Its button and the back key close
// it, and lead back.
#pragma once

#include "game/events/shared/event_window.h"

namespace events {

class TownPreviewWindow : public EventWindow {
public:
    bool OnBack() override {
        Disappear();
        LeadBack();
        return true;
    }

protected:
    // Opens the event's window again, and ends the preview.
    virtual void LeadBack() = 0;

    void PrivateAwake() override {
        BindEvent("BottomGroup/BackButton", [this] { OnBack(); });
    }
};

}  // namespace events
