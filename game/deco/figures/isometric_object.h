// What lies lower on the map is nearer: these give a node its depth from its height.
#pragma once

#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace deco {

// Once, at the end of its first frame.
class IsometricObject : public Component {
    COMPONENT(IsometricObject)
public:
    static constexpr float TAN_30 = 0.72654253f;  // of 36 degrees, whatever its name says

    // It is taken to stand half its tallest picture below its node, and then this much higher.
    float floorHeight = 0;

    void CaculatePosition() { PlaceAt(node->Position().XY()); }

    void Fields(FieldList& f) override { f("floorHeight", floorHeight); }
    void FirstFrame() override;

protected:
    void PlaceAt(Vec2 position);

private:
    Routine PlaceAtEndOfFrame();

    float spriteLowerBound = 0;
};

// In every frame.
class IsometricMoving : public IsometricObject {
    COMPONENT(IsometricMoving)
public:
    bool dirIsFront = false, dirIsLeft = false;  // as its figure was last turned

    void SetPosition(Vec2 newPosition) { PlaceAt(newPosition); }

    void LateFrame() override { CaculatePosition(); }
};

}  // namespace deco
