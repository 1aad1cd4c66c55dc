// The belt's load, "4/6". It flashes when the belt is nearly full, and pulses when a place was added. It stands on the
// display's panel, or on the board's own meter where the look has one.
#pragma once

#include "game/sorting_puzzle/display/tessart_hud.h"

namespace sorting_puzzle {

class BeltGauge : public Component {
    COMPONENT(BeltGauge)
public:
    void Bind(Ref<TessartHud> display);
    void Refresh();
    void LateFrame() override;
    // What it covers, in shares of the screen; none while the board's meter is yet to be placed.
    std::optional<Rect> ScreenShare() const;

private:
    void PlaceBeltMeter(Node& meter);
    Colour BeltTextColor(Colour normal) const;
    float BeltPulse() const;

    Ref<TessartHud> hud;
    std::pair<int, int> shown{-1, -1};
    std::optional<double> warnSince, pulseSince;
    Ref<Node> placedMeter;
};

}  // namespace sorting_puzzle
