// How the campaign robot gets at things on the screen, and out of what it doesn't know.
#pragma once

#include "engine/base/map.h"
#include "game/launch/campaign/robot_phone.h"
#include "game/ui/ui_window.h"

namespace launch {

// The window that the player has to deal with: the highest, but for those that lie over the others and leave them be.
Ref<UIWindow> WindowInFront();
// What a phone's system shows over the game; on the desktop, its stand-in.
Ref<Node> SystemSheet();
// All buttons and switches that a finger gets to, in the order of the tree.
List<Ref<Node>> ControlsInReach();

class RobotHand {
public:
    explicit RobotHand(RobotPhone& phone) : phone(phone) {}

    // Before each tap and key.
    Function<void()> AboutToAct;

    // A node that is scrolled away is dragged nearer instead. Both are false when they could do neither.
    bool Tap(Ref<Node> node);
    bool Tap(TextView pathEnd);
    void TapAt(Vec2 pixel);
    // So that the node comes nearer to the middle of the screen, and out from under the buttons.
    void DragTown(const Node& node);

    // The back key; for a screen that is still there the next time, its buttons in turn, the likeliest first.
    void TryToLeave(Ref<Node> screen);
    // Until then it remembers its ways, for two windows may lead back to each other.
    void CameHome() { triesToLeave.clear(); }

private:
    void TypeIfAsked();
    void DragBy(Vec2 from, Vec2 way);

    RobotPhone& phone;
    Map<Text, int> triesToLeave;  // by the screen's name
};

}  // namespace launch
