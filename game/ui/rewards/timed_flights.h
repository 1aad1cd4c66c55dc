// The icons that EffectManager sends off: each follows its curve between two fixed points of the world.
#pragma once

#include "engine/ui/image.h"
#include "game/ui/rewards/flight_curve.h"

namespace ui {

class TimedFlight : public Component {
public:
    float Delay = 0;     // before it moves
    float EndDelay = 0;  // at its goal, before it goes

    void Frame() override;

protected:
    void Begin(const FlightCurve& way, float time);
    virtual void Land() = 0;

private:
    FlightCurve curve;
    float seconds = 0, flown = 0;
};

// On a pooled icon, which it gives back.
class EffectFly : public TimedFlight {
    COMPONENT(EffectFly)
public:
    // Without a sprite the icon stays as its template has it.
    void InitData(Ref<Sprite> sprite, const FlightCurve& way, float time, float scale);
    // Into the icon's label, if it has one.
    void SetCount(int count);

private:
    void Land() override;
};

// On a gem that is destroyed with a chime.
class EffectDiamond : public TimedFlight {
    COMPONENT(EffectDiamond)
public:
    void InitData(Ref<Sprite> sprite, const FlightCurve& way, float time);

private:
    void Land() override;
};

}  // namespace ui
