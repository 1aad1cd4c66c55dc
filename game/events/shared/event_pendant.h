// An event's small card beside a window of a level: its pendant on the win window, its strip on the retry window. It
// counts down, and hides itself when its event is over. Its template is an <events.pendant>.
//
//     class FairPendant : public EventPendant {
//         COMPONENT(FairPendant)
//         ActivityEntity& Event() const override { return FairModel::Instance(); }
//         void OnTap() override { FairMainController::Open(); }
//     };
//
//     Ref pendant = CreateFrom<FairPendant>(fair.GetResFolder() + "/FairPendant", parent);
//     pendant->ShowProgress(2, 5);
//     return pendant->AsWinWidget();
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/cooking/results/result_hooks.h"
#include "game/events/shared/event_button.h"

namespace events {

struct EventPendantView : View {
    VIEW(EventPendantView, "events/pendant")
    Bound<Button> button{this, "Root"};
    Bound<Animator> animator{this, ""};
    Bound<Image> icon{button, "Icon"};
    Bound<Slider> bar{button, "Bar"};
    Bound<Label> count{bar, "Text"};
    Bound<Label> time{button, "Time/Text"};
};

class EventPendant : public Component {
public:
    // Meanwhile neither it nor the win window takes a tap.
    bool IsAnimating = false;

    // "2/5", and the bar to match.
    void ShowProgress(int64_t count, int64_t goal);
    // The bar grows, and the text changes when it has.
    Tween GrowTo(int64_t count, int64_t goal, float seconds);
    // What the resource flies to is its icon.
    WinWidget AsWinWidget(ResourceId receives = ResourceId::None);

    void Created() override;
    void Enabled() override;

protected:
    virtual ActivityEntity& Event() const = 0;
    // Not once the win window has been told to go on.
    virtual void OnTap() {}
    virtual bool IsShown() const { return Event().IsActivityOpened(); }

    EventPendantView view;

private:
    void Tick();
};

}  // namespace events
