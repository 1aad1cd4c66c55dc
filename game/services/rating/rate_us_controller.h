// Asks for a rating. Both of its buttons are an answer for good; closing it is one for today.
#pragma once

#include "game/services/story_reports.h"
#include "game/ui/ui_window_controller.h"

namespace services {

class RateUsController : public UIWindowController {
    COMPONENT(RateUsController)
private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/RateUs/RateUs")
        Bound<Button> rate{this, "RateUs/FirstButton"};
        Bound<Button> later{this, "RateUs/LaterButton"};
        Bound<Button> close{this, "RateUs/close"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void Answer(RatingAnswer answer);

    Parts view;
};

}  // namespace services
