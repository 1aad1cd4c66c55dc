/*
 * Simulates balls and the fixed shapes they meet in one shared Bullet world, which the first body
 * creates and the last one to go takes with it. StepBodies notes each ball's transform, limits its
 * spin and advances the world. RigidBall::Frame then places the node between the noted transform
 * and the present one, so that motion looks even though frames and steps don't coincide.
 */
#include "engine/physics/bodies.h"

#include <btBulletDynamicsCommon.h>

#include "engine/scene/engine.h"

namespace engine {

namespace {

constexpr float Gravity = 9.81f;

btVector3 ToLibrary(Vec3 v) { return {v.x, v.y, v.z}; }
btTransform ToLibrary(Vec3 position, const Quat& turn) {
    return btTransform({turn.x, turn.y, turn.z, turn.w}, ToLibrary(position));
}
Vec3 FromLibrary(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
Quat FromLibrary(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

// There is one for as long as anything is in it.
struct PhysicalWorld {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase neighbours;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld dynamics{&dispatcher, &neighbours, &solver, &configuration};
    std::vector<RigidBall*> balls;
    float sinceStep = 0;  // game seconds from the last step to the end of the last frame
    int64_t frame = 0;

    PhysicalWorld() {
        dynamics.setGravity({0, -Gravity, 0});
        dynamics.setForceUpdateAllAabbs(false);
    }

    // How far the present frame is between the last step and the next.
    float ShareOfStep() {
        const FrameClock& clock = Engine::Current().clock;
        // Each free ball asks in its own Frame, but only the first may add the frame's time. With
        // a step of 0.02 s and 0.015 s gone, a StepBodies call leaves -0.005; a frame of 0.016 s
        // makes it 0.011, a share of 0.55.
        if (std::exchange(frame, clock.frame) != clock.frame)
            sinceStep = Clamp(sinceStep + clock.frameTime, 0.0f, FixedStep);
        return sinceStep / FixedStep;
    }
};
std::weak_ptr<PhysicalWorld> presentWorld;

// The order of the members matters: the body's inertia is computed from the shape, and in
// destruction the body goes before the shape, and the world last. The world keeps a plain pointer
// to the body, so an object mustn't move in memory.
class InWorld {
public:
    InWorld(std::unique_ptr<btCollisionShape> outline, float mass, float friction, const btTransform& place)
        : world(presentWorld.lock()), shape(std::move(outline)), body(mass, nullptr, shape.get(), InertiaOf(mass)) {
        if (!world) presentWorld = world = std::make_shared<PhysicalWorld>();
        body.setWorldTransform(place);
        body.setFriction(friction);
        // Bullet puts resting bodies to sleep, and setting a velocity or applying a force doesn't
        // wake them. A mass of 0 means a fixed body.
        if (mass > 0) body.setActivationState(DISABLE_DEACTIVATION);
        world->dynamics.addRigidBody(&body);
    }
    ~InWorld() { world->dynamics.removeRigidBody(&body); }

    std::shared_ptr<PhysicalWorld> world;
    std::unique_ptr<btCollisionShape> shape;
    btRigidBody body;

private:
    btVector3 InertiaOf(float mass) const {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape->calculateLocalInertia(mass, inertia);
        return inertia;
    }
};

}  // namespace

struct RigidBall::Body : InWorld {
    using InWorld::InWorld;
    btTransform before;  // the last step
};

RigidBall::RigidBall() = default;
RigidBall::~RigidBall() { Hold(); }

void RigidBall::Fields(FieldList& f) {
    f("radius", radius);
    f("friction", friction);
    f("fastestSpin", fastestSpin);
}

void RigidBall::SetFree(Vec3 velocity) {
    // A ball that is free already leaves the list first, else it would stand there twice.
    Hold();
    if (!IsLive()) return;
    btTransform place = ToLibrary(node->Position(), node->Rotation());
    body = std::make_unique<Body>(std::make_unique<btSphereShape>(radius), 1, friction, place);
    body->before = place;
    body->world->balls.push_back(this);
    SetVelocity(velocity);
}

void RigidBall::Hold() {
    // Must come first: the body may hold the last reference to the world with the list.
    if (body) std::erase(body->world->balls, this);
    body = nullptr;
}

Vec3 RigidBall::Position() const { return body ? FromLibrary(body->body.getCenterOfMassPosition()) : node->Position(); }

void RigidBall::SetPosition(Vec3 position) {
    if (!body) return node->SetPosition(position);
    // Both ends of the interpolation are moved, so the ball jumps there instead of gliding for a
    // step.
    body->before = btTransform(body->body.getOrientation(), ToLibrary(position));
    body->body.setCenterOfMassTransform(body->before);
}

Vec3 RigidBall::Velocity() const { return body ? FromLibrary(body->body.getLinearVelocity()) : Vec3(); }

void RigidBall::SetVelocity(Vec3 velocity) {
    if (body) body->body.setLinearVelocity(ToLibrary(velocity));
}

Vec3 RigidBall::Spin() const { return body ? FromLibrary(body->body.getAngularVelocity()) : Vec3(); }

void RigidBall::SetSpin(Vec3 spin) {
    if (body) body->body.setAngularVelocity(ToLibrary(spin));
}

void RigidBall::Accelerate(Vec3 acceleration) {
    // Force equals acceleration as the mass is 1. Several calls add up until Bullet clears the
    // forces after the step.
    if (body) body->body.applyCentralForce(ToLibrary(acceleration));
}

void RigidBall::Frame() {
    if (!body) return;
    float share = body->world->ShareOfStep();
    node->SetPosition(Lerp(FromLibrary(body->before.getOrigin()), Position(), share));
    node->SetRotation(Slerp(FromLibrary(body->before.getRotation()), FromLibrary(body->body.getOrientation()), share));
}

struct FixedBodies::Part {
    // Declared before the body, since the mesh shape refers to these triangles and must be gone
    // before them.
    btTriangleMesh triangles;
    std::optional<InWorld> placed;
};

FixedBodies::FixedBodies() = default;
FixedBodies::~FixedBodies() = default;

void FixedBodies::AddBox(Vec3 centre, const Quat& rotation, Vec3 size) {
    Part& part = *parts.emplace_back(std::make_unique<Part>());
    part.placed.emplace(std::make_unique<btBoxShape>(ToLibrary(size / 2)), 0, friction, ToLibrary(centre, rotation));
}

void FixedBodies::AddTriangles(const std::vector<Vec3>& points, const std::vector<uint32_t>& triangles) {
    if (triangles.size() < 3) return;
    Part& part = *parts.emplace_back(std::make_unique<Part>());
    auto corner = [&](size_t index) { return ToLibrary(points.at(triangles[index])); };
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
        part.triangles.addTriangle(corner(i), corner(i + 1), corner(i + 2));
    // The shape builds its search tree here, so all triangles must be in.
    part.placed.emplace(std::make_unique<btBvhTriangleMeshShape>(&part.triangles, true), 0, friction,
                        btTransform::getIdentity());
}

void FixedBodies::Destroyed() { parts.clear(); }

void StepBodies(float seconds) {
    std::shared_ptr<PhysicalWorld> world = presentWorld.lock();
    if (!world || world->balls.empty()) return;
    for (RigidBall* ball : world->balls) {
        ball->body->before = ball->body->body.getWorldTransform();
        if (ball->Spin().Length() > ball->fastestSpin) ball->SetSpin(ball->Spin().Normalised() * ball->fastestSpin);
    }
    // With 0 substeps Bullet makes one step of exactly this length, instead of cutting time into
    // its own.
    world->dynamics.stepSimulation(seconds, 0);
    world->sinceStep -= seconds;
}

}  // namespace engine
