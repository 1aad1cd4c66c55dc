// A placeholder that holds a cell only while it lies in a given area. All placeholders share one pool of cells.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

class UIReuseable : public Component {
    COMPONENT(UIReuseable)
public:
    // The area is in the world. The callback fills each cell that it takes.
    void Init(Ref<Node> childTemplate, Rect availableRect, Function<void(Ref<Node>)> initChildCallback);
    // A free cell, or else a new one, as large as the parent and in its middle.
    static Ref<Node> GetReusedCell(Ref<Node> childTemplate, Ref<Node> parent);
    // Forgets the free cells, which stay where they are.
    static void ClearPool();

    void FixedFrame() override;

private:
    Ref<Node> child, cellTemplate;
    Rect area;
    Function<void(Ref<Node>)> initChild;
    float secondsToFirstCheck = 0.1f;  // layouts put it in place meanwhile
};

}  // namespace ui
