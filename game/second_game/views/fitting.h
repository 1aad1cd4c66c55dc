// Components by which templates fit the second game's canvas, and the screen that it is on.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace second_game {

// The canvas is twice as high as the kit is made for. On the root of a view this makes it 768 high and at least 1334
// wide within, and scales it to cover its parent.
class LandscapeFit : public Component {
    COMPONENT(LandscapeFit)
public:
    void Created() override { Fit(); }
    void SizeChanged() override { Fit(); }

private:
    void Fit();
};

// Takes the wider of the screen's two notches off both sides of its node, which is stretched over its parent.
class LobbySafeInset : public Component {
    COMPONENT(LobbySafeInset)
public:
    void Created() override { LateFrame(); }
    void LateFrame() override;
};

// Scales a backdrop so that it covers this node, with its focus as large as fits and as near the middle as can be.
class BackdropFocusFitter : public Component {
    COMPONENT(BackdropFocusFitter)
public:
    Ref<Node> target;
    Vec2 focusAt{283, 258}, focusSize{1425, 772};  // from the target's upper left corner

    void Fields(FieldList& f) override;
    void Enabled() override { Apply(); }
    void SizeChanged() override { Apply(); }

private:
    void Apply();
};

}  // namespace second_game
