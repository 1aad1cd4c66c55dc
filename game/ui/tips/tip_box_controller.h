// A sentence beside what the player has touched: `TipBoxController::Open(text, infoButton, 0, 40);`
#pragma once

#include "game/ui/tips/tip_window.h"

namespace ui {

// The texts of all these are in the player's language already, and offsets count in the target's own units.
class SentenceTipBox : public TipBoxWindow {
public:
    void ShowTipMsg(const Text& msg, Ref<Node> target, int offsetX, int offsetY);

protected:
    void PrivateAwake() override { BindSentence(); }
};

class TipBoxController : public SentenceTipBox {
    COMPONENT(TipBoxController)
public:
    static void Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY);
    // Says at which level the target is unlocked.
    static void Open(int levelId, Ref<Node> target, int offsetX, int offsetY);
};

// "Level 5-3"; none for a level that no table holds.
Text LevelLabelText(int levelId);

// "Win this first: Level 5-3", for what a win unlocks, and not the way to that level; none as above.
Text LevelToWinText(int levelId);

}  // namespace ui
