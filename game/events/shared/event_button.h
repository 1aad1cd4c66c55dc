// An event's button in the home screen's column: it counts down, shows news, and hides itself when its event is over.
// Its template is an <events.button>.
//
//     class FairButtonController : public EventButton {
//         COMPONENT(FairButtonController)
//         ActivityEntity& Event() const override { return FairModel::Instance(); }
//         void OnTap() override { FairMainController::Open(); }
//     };
//
//     if (!fair.IsActivityOpened()) return nullptr;
//     return CreateFrom<FairButtonController>(fair.GetResFolder() + "/FairButton", parent)->node;
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/core/events/event_dispatcher.h"
#include "game/live/activity_entity.h"

namespace events {

struct EventButtonView : View {
    VIEW(EventButtonView, "events/button")
    Bound<Button> button{this, ""};
    Bound<Animator> face{this, "Root"};
    Bound<Node> news{face, "RedPoint"};
    Bound<Label> time{this, "Time/TimeText"};
};

class EventButton : public Component {
public:
    // It jumps for what a won level has brought: see home::PlayButtonStage.
    void PlayAnimation(Function<void()> onAnimationEnd);
    // Once a second by itself.
    void Refresh();
    // Also whenever that is raised.
    void RefreshOn(const EventName& event);

    void Created() override;
    void Enabled() override;

protected:
    virtual ActivityEntity& Event() const = 0;
    // Not while the home screen takes no taps.
    virtual void OnTap() = 0;

    virtual bool IsShown() const { return Event().IsActivityOpened(); }
    virtual Text TimeText() const { return Event().GetActivityLeftTimeString(); }
    virtual bool HasNews() const { return false; }
    // Whatever else its face shows.
    virtual void ShowState() {}

    EventButtonView view;
};

// A copy of a template as the parent's last child. An Error when there is no such template.
Ref<Node> CreateFrom(TextView templatePath, Ref<Node> parent);
template <class Controller>
Ref<Controller> CreateFrom(TextView templatePath, Ref<Node> parent) {
    return CreateFrom(templatePath, parent)->template Add<Controller>();
}

}  // namespace events
