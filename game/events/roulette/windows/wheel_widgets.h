// The roulettes' wheel, their balloon, their buttons at home and the bar of their coins.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/events/roulette/roulette_draw_activity_model.h"
#include "game/events/roulette/roulette_draw_new_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/tips/tip_box_controller.h"

namespace events::roulette {

// On a <roulette.wheel>.
class Wheel : public Component {
    COMPONENT(Wheel)
public:
    // Clockwise from the pointer.
    void ShowSlot(int position, Ref<Sprite> icon, const Text& count, bool isBigReward);
    // The slot that was won last comes first, and brings its colour along.
    void RestOn(int restingSlot);
    Ref<Node> SlotAt(int position) const { return view.disc->Find(Format("item{0}", position + 1)); }
    // From its rest, until that slot lies under the pointer.
    void SpinTo(int position, Function<void()> stopped);

    void Created() override { view.Bind(node); }
    void Disabled() override;

private:
    struct WheelView : View {
        VIEW(WheelView, "roulette/wheel")
        Bound<Animator> animator{this, ""};
        Bound<Node> disc{this, "Disc"};
        Bound<Node> colours{disc, "Colours"};
    };
    WheelView view;
    int clatter = -1;  // the sound of its turning
};

// Sends a player who can't spin to the levels.
class RouletteDrawTipBoxController : public SentenceTipBox {
    COMPONENT(RouletteDrawTipBoxController)
public:
    struct Data {
        Text path;
        Text msg{};  // none: that of its template
        Ref<UIWindow> wheelWindow;
        EventToReturnTo event{};
        Function<void()> openWheel;
    };
    static void Open(const Data& data, Ref<Node> target);

private:
    void PrivateAwake() override;
    void OnStart();

    Data data;
};

class RouletteDrawButtonController : public EventButton {
    COMPONENT(RouletteDrawButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Roulette(); }
    bool HasNews() const override { return Roulette().CanSpin(); }
    void OnTap() override;
};

class RouletteDrawNewButtonController : public EventButton {
    COMPONENT(RouletteDrawNewButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return NewRoulette(); }
    bool HasNews() const override { return NewRoulette().CanSpin(); }
    void ShowState() override;
    void OnTap() override;
};

// On a <bars.res_bar>.
class RouletteDrawNum : public ResBar {
    COMPONENT(RouletteDrawNum)
public:
    void Created() override;
};

}  // namespace events::roulette
