// The badges that lead from one game to the other.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace second_game {

struct GameSwitchBadge {
    static constexpr TextView ToTessart = "Tessart/UI/GameSwitchToTessart";
    static constexpr TextView NameKeyTessart = "Brenvik_UI_lobby_name", NameKeyQv6 = "UI_lobby_name_cooking";

    // None, with an error in the log, when the template is missing.
    static Ref<Node> Build(Ref<Node> parent, TextView path, TextView nameKey);
    static void Setup(Ref<Node> badge, TextView nameKey);
};

// Beside Play on the restaurants' home screen.
class BrenvikEntryButton : public Component {
    COMPONENT(BrenvikEntryButton)
public:
    static constexpr TextView NodeName = "BrenvikEntryButton", PlayButtonPath = "MainGroup/NextLevelButton";

    // At each opening of that screen; it gets one badge.
    static void AttachTo(Ref<Node> mainUI);

private:
    void Created() override;
    void OnLanguageChanged() { GameSwitchBadge::Setup(node, GameSwitchBadge::NameKeyTessart); }
};

}  // namespace second_game
