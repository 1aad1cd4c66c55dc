// Balls that fall, roll and push each other, and what stands in their way. They move in the fixed steps, after the
// fixed callbacks. All is in the world's units and axes; a body's mass is 1, and nothing slows it but friction.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/node.h"

namespace engine {

// It takes part while it is live.
class RigidBall : public Component {
    COMPONENT(RigidBall)
public:
    RigidBall();
    ~RigidBall() override;

    // These count from when it is next set free.
    float radius = 0.5f, friction = 0.5f;
    float fastestSpin = 50;  // radians a second

    // At first it is held: then its node is moved by others, and it is in nobody's way.
    bool IsFree() const { return body != nullptr; }
    void SetFree(Vec3 velocity);  // from where its node is
    void Hold();

    // Of one that is free. Its node follows, smoothly between the steps.
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Vec3 Velocity() const;
    void SetVelocity(Vec3 velocity);
    Vec3 Spin() const;
    void SetSpin(Vec3 spin);
    void Accelerate(Vec3 acceleration);  // during the next step

    void Fields(FieldList& f) override;
    void Frame() override;
    void Disabled() override { Hold(); }

private:
    friend void StepBodies(float seconds);
    struct Body;
    std::unique_ptr<Body> body;
};

// Boxes and triangles that never move, for as long as the component lasts.
class FixedBodies : public Component {
    COMPONENT(FixedBodies)
public:
    FixedBodies();
    ~FixedBodies() override;

    float friction = 0.5f;  // of what is added from now on

    void AddBox(Vec3 centre, const Quat& rotation, Vec3 size);
    void AddTriangles(const std::vector<Vec3>& points, const std::vector<uint32_t>& triangles);
    int Count() const { return static_cast<int>(parts.size()); }

    void Destroyed() override;

private:
    struct Part;
    std::vector<std::unique_ptr<Part>> parts;
};

void StepBodies(float seconds);  // called by the engine

}  // namespace engine
