// Two components that keep an eye on another node.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

// Stands where the reference stands, as long as there is one.
class PositionFollower : public Component {
    COMPONENT(PositionFollower)
public:
    Ref<Node> reference;

    void Fields(FieldList& f) override { f("reference", reference); }
    void Frame() override;
};

// Hides its node once the reference is near, or gone.
class DistanceWatcher : public Component {
    COMPONENT(DistanceWatcher)
public:
    Ref<Node> reference;

    void Fields(FieldList& f) override { f("reference", reference); }
    void Frame() override;
};

}  // namespace core
