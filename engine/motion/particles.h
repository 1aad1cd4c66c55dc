// Steam, sparks, hearts and confetti in a canvas. They are born anywhere in the node's rectangle and move with the
// node:
//
//     <Particles sprite="faces/heart" burst="5" life="0.8 1.1" size="24 40" velocity="90 150" spread="50"/>
//
// Two numbers are a range: each particle draws its own. These draws never take from the game's shared source.
#pragma once

#include "engine/draw/atlas.h"
#include "engine/motion/animated.h"
#include "engine/scene/node.h"

namespace engine {

class Painter;

// What a particle looks like when there is no sprite.
enum class ParticleShape { Puff, Dot, Star, Confetti };

class Particles : public Animated {
    COMPONENT(Particles)
public:
    bool playsWhenShown = true;
    int burst = 0;             // so many at the start
    float rate = 0;            // and so many a second
    float duration = 0;        // for this long; 0 is until it is stopped
    Vec2 life{1, 1};           // seconds
    int maxParticleCount = 0;  // while so many live, no more are born; 0 is any number

    Ref<Sprite> sprite;
    // Of a sprite that is a sheet, a particle shows the tiles in turn, from the lower left one on: all, or those of a row.
    Vec2 tiles{1, 1};                           // across, and up
    int row = -1;                               // 0 is the lowest
    float cycleCount = 1;                       // how often in a life
    ParticleShape shape = ParticleShape::Puff;  // confetti takes the kit's colours
    Colour colour;
    bool glows = false;
    Vec2 size{20, 20};
    float growth = 1;  // the size at the end of a life, as a factor

    float direction = 90;  // degrees from the right; 90 is up
    float spread = 0;      // the whole angle around it
    Vec2 velocity;         // units a second
    float drag = 0;        // how fast velocity is lost, per second
    float gravity = 0;
    Vec2 spin;  // degrees a second

    void Fields(FieldList& f) override;

    // Begins with the burst; does nothing while it is still giving birth.
    void Play();
    // No more are born; those that are there live to their end, unless they are cleared.
    void Stop();
    void Clear();
    // While this is off none are born, but time runs.
    void SetEmitting(bool on) { emitting = on; }
    // Until the last one has died.
    bool IsPlaying() const { return running || !alive.empty(); }
    int Count() const { return static_cast<int>(alive.size()); }
    // Drawn at this sorting order instead of its place in the tree.
    void SetOrder(int order);

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Draw(Painter& painter) const;

private:
    // All else about a particle follows from these, and is worked out only when it is drawn.
    struct Particle {
        uint64_t seed;
        float life, age;
    };
    void Animate(float seconds) override;
    void GiveBirth(float seconds);
    void Add(float age);
    TextureRegion PictureAt(float lived) const;
    void DrawOne(Painter& painter, const Matrix& around, const Particle& particle) const;

    std::vector<Particle> alive;
    uint64_t born = 0;
    float played = 0, owed = 0;
    bool running = false, emitting = true, burstIsDue = false;
};

// All active ones on a node and below it, with their emission. A missing node is harmless.
void PlayParticles(Ref<Node> root);
void StopParticles(Ref<Node> root);

}  // namespace engine
