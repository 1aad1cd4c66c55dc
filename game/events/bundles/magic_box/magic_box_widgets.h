// The magic box outside of its window: its button at home, and its pendant on the win window.
#pragma once

#include "game/events/bundles/magic_box/upgrade_bundle_model.h"
#include "game/events/shared/event_pendant.h"

namespace events::bundles {

class MagicalSaleButtonController : public EventButton {
    COMPONENT(MagicalSaleButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return MagicBox(); }
    void ShowState() override;
    void OnTap() override;
};

// It is made before the win is counted, and shows that win. It takes no taps.
class MagicBoxScheduleUIController : public EventPendant {
    COMPONENT(MagicBoxScheduleUIController)
public:
    // None while the event is closed.
    static std::optional<WinWidget> Create(Ref<Node> parent, LevelCollection&);

private:
    ActivityEntity& Event() const override { return MagicBox(); }
    Routine ShowWin();
};

}  // namespace events::bundles
