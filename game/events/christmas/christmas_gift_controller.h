// The Christmas gift's button at home, and the window that sells it.
#pragma once

#include "engine/ui/image.h"
#include "game/events/christmas/christmas_gift_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"

namespace events::christmas {

class ChristmasGiftButtonController : public EventButton {
    COMPONENT(ChristmasGiftButtonController)
public:
    // Null while the gift isn't on offer. The kind is ignored, because this button serves a single
    // model.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    // Ties the inherited button to the gift's model, the same one that Create asks whether to show
    // it.
    ActivityEntity& Event() const override { return Gift(); }
    void OnTap() override;
};

class ChristmasGiftController : public EventWindow {
    COMPONENT(ChristmasGiftController)
public:
    // Nothing opens while the event is closed, unless that is forced.
    static void Open(bool isForce = false);

    bool OnBack() override;

private:
    // Members are initialised in the order they are declared, so a parent stands before what is
    // looked up beneath it: buy before flag, and flag before discount.
    struct GiftView : View {
        VIEW(GiftView, "Prefabs/UI/Activities/Christmas2022/UICarnival")
        Bound<Label> timer{this, "Root/TimerGroup/TimerText"}, description{this, "Root/DescriptionText"};
        Bound<Button> close{this, "Root/CloseButton"}, preview{this, "Root/PreviewButton"}, buy{this, "Root/BuyButton"};
        Bound<Label> price{buy, "Label"};
        Bound<Node> flag{buy, "Flag"};
        Bound<Label> discount{flag, "Text"};
        Bound<Node> extra{this, "Root/TagGroup/Item"};
        // Alternatives: ShowBuildings makes one visible and hides the other, by the number of
        // buildings.
        Bound<Node> row{this, "Root/SelectGroup"}, shelf{this, "Root/SelectGroupScrollView"};
        Bound<Node> onShelf{shelf, "Viewport/Content"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void ShowBuildings();

    // Bound to the window's node in PrivateAwake, which has to come before its parts are used.
    GiftView view;
};

}  // namespace events::christmas
