// Works the ImmediateGui below a node with real touches and keys. Widgets go by their names.
#pragma once

#include "engine/ui/input.h"
#include "game/debug/gui/immediate_gui.h"
#include "tests/support/test_game.h"

namespace debug {

struct GuiHand {
    TestGame& game;
    Ref<Node> host;

    std::optional<Vec2> PlaceOf(const Text& name) const {
        game.Run(0.1f);
        return host->GetBelow<ImmediateGui>()->PlaceOf(name);
    }
    bool Sees(const Text& name) const { return PlaceOf(name).has_value(); }
    void Tap(const Text& name) const {
        if (!Sees(name)) throw std::runtime_error(Format("The GUI shows no {0}", name).Chars());
        game.Tap(*PlaceOf(name));
        game.Run(0.1f);
    }
    // In place of what the field holds.
    void Type(const Text& name, TextView text) const {
        Tap(name);
        Input::Current().ReportTyped(text);
        game.Run(0.1f);
        Input::Current().ReportKey("Return");
        game.Run(0.4f);
    }
};

}  // namespace debug
