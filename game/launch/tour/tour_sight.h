// What somebody who looks at the screen would see: which windows are up, and where a finger gets.
#pragma once

#include <optional>

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace launch {

// A window that is open, or any other component that is live.
bool IsUp(Ref<Component> shown);
// The one of exactly that type that is up.
Ref<Component> FindShown(const ComponentType& type);

List<Ref<Component>> OpenWindows();
// Their names, as half a sentence.
Text WhatIsOpen();
// Whether a full-screen window is open.
bool HasOpenScreen();
// Whether a curtain hides what it will show. One that is looked at for itself doesn't count.
bool IsBehindCurtain(Ref<Component> lookedAt = nullptr);
// Whether any of it is there, has its pictures, and isn't behind a curtain.
bool IsInSight(Ref<Component> window);
// An open popup with a button that a finger gets to.
Ref<Component> PopupInTheWay();

// The active nodes whose paths end so, in the order of the tree.
List<Ref<Node>> NodesEndingIn(TextView path);
// Its middle, unless something else takes a touch there.
std::optional<Vec2> PixelThatReaches(const Node& node);
// By its name: the lower, the likelier it closes its window.
int RankAsWayOut(const Node& button);
bool IsNamedAsWayOut(const Node& button);
bool IsCloseButton(const Node& button);  // which does nothing else
// Of the buttons of this window and of all that are not `below` it, the likeliest way out that is in reach.
Ref<Node> NextButtonToLeave(Ref<Component> window, const List<Ref<Component>>& below, const List<Ref<Node>>& tried);

}  // namespace launch
