// What all stations of the kitchen share: machines, food areas, plates and animated props. Stations never hand food to
// each other: they ask the desk, which also brings them their taps.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace cooking {

class BaseComponent : public Component {
public:
    int BaseAreaId = 0;
    int ClickNumber = 0;  // taps in a row, on the way to a double tap

    // Back to empty or idle. The desk calls it when the station's food leaves for a customer.
    virtual void Reset() = 0;
    // Where a food starts its flight to a customer.
    virtual Ref<Node> GetFlyTransform() = 0;
    // Where food that flies between stations leaves or lands; may be none.
    virtual Ref<Node> GetAnchorNode() = 0;
    // For the tutorial: puts back what was thrown away.
    virtual void RecoverDropFood(int /*foodId*/) {}

    // Of stations that work over time; on all others they raise an error. `dt` is in seconds of the level.
    virtual void StartWork();
    virtual bool IsIdle();
    virtual bool IsWork();
    virtual void Pause();
    virtual void Resume();
    virtual void Tick(float dt);

    // Whether the tap did something. With `doScale`, as for the player's own finger, the station's nodes that are
    // tagged "DoScale" swell. Overrides call these first.
    virtual bool OnBtnClick(bool doScale);
    virtual bool OnDoubleClick(bool doScale);
    // Whether it would, without any effect that the player sees.
    virtual bool Precheck_OnBtnClick() { return false; }
    virtual bool Precheck_OnDoubleClick() { return false; }
};

}  // namespace cooking
