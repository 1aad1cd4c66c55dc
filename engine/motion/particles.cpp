/*
 * Gives birth to particles in a canvas, ages them and paints them. In each frame the living grow
 * older first, then new ones are added, then the dead are erased. A particle keeps little more
 * than a seed: drawing starts a random source from it and draws place, heading, speed and the rest
 * in the same order every time, so nothing else has to be stored. The graphic that is put on the
 * node at its creation passes the canvas's painter on to them.
 */
#include "engine/motion/particles.h"

#include "engine/base/random.h"
#include "engine/draw/kit.h"
#include "engine/draw/painter.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace engine {

namespace {

constexpr float ParticleFadeInShare = 0.1f, ParticleFadeOutShare = 0.4f;  // of a life
constexpr float ConfettiFlipsPerSecond = 1.5f;
constexpr Tone ConfettiTones[] = {tones::Leaf, tones::Sun, tones::Sky, tones::Grape, tones::Tomato};

float DrawFromRange(Random& random, Vec2 range) { return random.Float(range.x, range.y); }

// How far a particle has come that was thrown, is pulled down, and is slowed in proportion to its speed.
Vec2 ParticleFlight(Vec2 thrown, float gravity, float drag, float seconds) {
    Vec2 pull{0, -gravity};
    // Without drag the formulas below would divide by zero.
    if (drag <= 0) return thrown * seconds + pull * (seconds * seconds / 2);
    // Grows towards 1 / drag: something thrown at 100 with a drag of 2 coasts no further than 50
    // units.
    float coasted = (1 - std::exp(-drag * seconds)) / drag;
    return thrown * coasted + pull * ((seconds - coasted) / drag);
}

void DrawConfetti(Painter& painter, Random& random, float size, float age, Colour tint) {
    const Tone& tone = ConfettiTones[random.IntBelow(0, std::size(ConfettiTones))];
    // Runs between 1 and -1 as the paper tumbles. Its size makes the strip 0.1 to 0.6 of `size`
    // high, and its sign picks the side that shows, so the colour changes just when the strip is
    // thinnest.
    float flip = std::cos((random.Unit() + age * ConfettiFlipsPerSecond) * 2 * float(M_PI));
    float height = size * (0.1f + 0.5f * std::abs(flip));
    SurfaceLook paper;
    paper.corners = height / 4;
    paper.face = (flip > 0 ? tone.top : tone.bottom) * tint;
    painter.DrawSurface({-size / 2, -height / 2, size, height}, paper);
}

// Of a sheet whose clear margins may have been cut off.
TextureRegion TileOf(const TextureRegion& sheet, int across, int up, int tile) {
    const Rect& stored = sheet.pixels;
    Vec2 size{sheet.size.x / float(across), sheet.size.y / float(up)};
    // In a sheet of 400 by 200 with 4 by 2 tiles, tile 5 is the second of the upper row and begins
    // at 100, 100. The margin is taken off because `stored` begins only after it.
    Vec2 low = size * Vec2{float(tile % across), float(tile / across % up)} - sheet.margin, high = low + size;
    Vec2 from{Clamp(low.x, 0.0f, stored.width), Clamp(low.y, 0.0f, stored.height)};
    Vec2 to{Clamp(high.x, 0.0f, stored.width), Clamp(high.y, 0.0f, stored.height)};
    TextureRegion region(sheet.texture, {stored.x + from.x, stored.y + from.y, to.x - from.x, to.y - from.y});
    region.size = size;
    // What the clamping cut from the tile's left and bottom. With the full tile as size, a trimmed
    // tile keeps its place and doesn't jump against the others.
    region.margin = from - low;
    return region;
}

// Gives the particles of its node their place in the canvas.
class ParticleGraphic : public Graphic {
    COMPONENT(ParticleGraphic)
public:
    ParticleGraphic() { takesHits = false; }
    void Draw(Painter& painter) override {
        painter.TintMore(colour);
        if (Ref<Particles> particles = node->Get<Particles>()) particles->Draw(painter);
    }
};

}  // namespace

void Particles::Fields(FieldList& f) {
    Animated::Fields(f);
    f("playsWhenShown", playsWhenShown);
    f("burst", burst);
    f("rate", rate);
    f("duration", duration);
    f("life", life);
    f("maxParticleCount", maxParticleCount);
    f("sprite", sprite);
    f("tiles", tiles);
    f("row", row);
    f("cycleCount", cycleCount);
    f("shape", shape, {"puff", "dot", "star", "confetti"});
    f("colour", colour);
    f("glows", glows);
    f("size", size);
    f("growth", growth);
    f("direction", direction);
    f("spread", spread);
    f("velocity", velocity);
    f("drag", drag);
    f("gravity", gravity);
    f("spin", spin);
}

// Only sets the state; the burst is born in the next Animate. After Stop it may begin anew while
// older particles still live.
void Particles::Play() {
    if (running) return;
    running = burstIsDue = true;
    played = owed = 0;
}

void Particles::Stop() { running = false; }

void Particles::Clear() {
    if (!alive.empty()) PictureChanged();
    alive.clear();
}

void Particles::SetOrder(int order) {
    Ref<Canvas> canvas = node->GetOrAdd<Canvas>();
    canvas->ownOrder = true;
    canvas->order = order;
    // The search starts at the parent, so that it can't find the canvas just put on this node.
    if (Ref<Canvas> outer = node->Parent() ? node->Parent()->GetAbove<Canvas>() : nullptr)
        canvas->sortingLayer = outer->sortingLayer;
}

void Particles::Created() { node->GetOrAdd<ParticleGraphic>(); }

void Particles::Enabled() {
    Animated::Enabled();
    if (playsWhenShown) Play();
}

// `emitting` stays as it was: after StopParticles, showing the node again brings no particles
// until emission is switched on.
void Particles::Disabled() {
    Stop();
    Clear();
}

void Particles::Animate(float seconds) {
    if (seconds <= 0 || !IsPlaying()) return;
    PictureChanged();
    // Must come before GiveBirth, whose particles already get their age within this frame and
    // would otherwise age twice.
    for (Particle& particle : alive) particle.age += seconds;
    if (running) GiveBirth(seconds);
    std::erase_if(alive, [](const Particle& particle) { return particle.age >= particle.life; });
}

// Each is as old as if it had been born at its own moment within the frame, so that long frames make no clumps.
void Particles::GiveBirth(float seconds) {
    if (std::exchange(burstIsDue, false))
        for (int i = 0; i < burst; ++i) Add(seconds);
    // Births end with the duration, even within a frame: with 0.9 of 1 second played, a frame of
    // 0.3 is open for 0.1 only.
    float open = duration > 0 ? std::min(seconds, duration - played) : seconds;
    // `owed` carries fractions of a particle to the next frame. At a rate of 10, a frame of 0.25
    // owes 2.5: two are born, aged 0.15 and 0.05, and 0.5 is left. A rate of 0 never gets into the
    // loop, so nothing is divided by it.
    for (owed += open * rate; owed >= 1; owed -= 1) Add(seconds - open + (owed - 1) / rate);
    played += seconds;
    // With a rate of 0 this ends right after the burst, and IsPlaying then hangs on the living
    // alone.
    running = rate > 0 && (duration <= 0 || played < duration);
}

void Particles::Add(float age) {
    if (!emitting) return;
    auto lives = [](const Particle& other) { return other.age < other.life; };
    // Those that died in this frame are still in `alive`, so they are left out of the count.
    if (maxParticleCount > 0 && std::ranges::count_if(alive, lives) >= maxParticleCount) return;
    // The node's id fills the upper half and the count of births the lower, so nodes and particles
    // differ. Play doesn't reset `born`, so a second burst doesn't repeat the first.
    Random random(static_cast<uint64_t>(node->Id()) << 32 | born++);
    float ownLife = DrawFromRange(random, life);
    alive.push_back({static_cast<uint64_t>(random.IntUpTo(0, INT32_MAX)), ownLife, age});
}

void Particles::Draw(Painter& painter) const {
    Matrix around = painter.Placement();
    painter.Glow(glows);
    for (const Particle& particle : alive) DrawOne(painter, around, particle);
    painter.Glow(false);
    painter.Place(around);
}

// `lived` is the part of its life that is over.
TextureRegion Particles::PictureAt(float lived) const {
    int across = std::max(int(tiles.x), 1), up = std::max(int(tiles.y), 1), shown = row < 0 ? across * up : across;
    if (across * up == 1) return sprite->region;
    // Only the fraction counts, so the tiles start over with each cycle. With 4 by 2 tiles, row 1
    // and 2 cycles, 0.7 of a life is 1.4 turns: 0.4 of 4 tiles gives the second, and the row adds
    // 4, which makes tile 5.
    float turns = lived * cycleCount;
    return TileOf(sprite->region, across, up,
                  int((turns - std::floor(turns)) * float(shown)) + std::max(row, 0) * across);
}

void Particles::DrawOne(Painter& painter, const Matrix& around, const Particle& particle) const {
    // The order of the draws below is part of the look: another draw put between them changes all
    // that follow, down to the confetti's colour.
    Random random(particle.seed);
    Rect cradle = node->LocalRect();
    Vec2 at{random.Float(cradle.x, cradle.Right()), random.Float(cradle.y, cradle.Top())};
    // Halved, since `spread` is the whole angle: 50 turns a particle by up to 25 to either side.
    Vec3 heading = Quat::Euler({0, 0, direction + random.Float(-spread, spread) / 2}) * Vec3(1, 0);
    at += ParticleFlight(heading.XY() * DrawFromRange(random, velocity), gravity, drag, particle.age);
    float turn = DrawFromRange(random, spin) * particle.age;
    painter.Place(around * Matrix::Place(at, Quat::Euler({0, 0, turn}), {1, 1, 1}));

    float lived = particle.age / particle.life;
    float height = DrawFromRange(random, size) * Lerp(1, growth, lived), radius = height / 2;
    // Rises over the first tenth and falls over the last 0.4 of a life: half at 0.05, full from
    // 0.1 to 0.6, half again at 0.8.
    float opacity = Clamp01(std::min(lived / ParticleFadeInShare, (1 - lived) / ParticleFadeOutShare));
    Colour tint = colour.WithAlpha(colour.a * opacity);
    if (sprite) {
        // A sprite that is missing shows nothing, rather than the shape.
        if (sprite->IsMissing()) return;
        TextureRegion picture = PictureAt(lived);
        float width = height * picture.size.x / picture.size.y;
        return painter.DrawSprite(picture, {-width / 2, -radius, width, height}, {.tint = tint});
    }
    switch (shape) {
        case ParticleShape::Puff:
            return painter.DrawGlow({}, {radius, radius}, tint, tint.WithAlpha(0));
        case ParticleShape::Dot:
            return painter.DrawEllipse({}, {radius, radius}, tint);
        case ParticleShape::Star:
            return painter.DrawStar({}, radius * 0.85f, 0.5f, radius * 0.15f, tint);
        case ParticleShape::Confetti:
            return DrawConfetti(painter, random, height, particle.age, tint);
    }
}

void PlayParticles(Ref<Node> root) {
    if (!root) return;
    for (Ref<Particles> particles : root->AllBelow<Particles>()) {
        // StopParticles switches emission off, and Play alone doesn't switch it on again.
        particles->SetEmitting(true);
        particles->Play();
    }
}

void StopParticles(Ref<Node> root) {
    if (!root) return;
    for (Ref<Particles> particles : root->AllBelow<Particles>()) {
        particles->SetEmitting(false);
        particles->Stop();
    }
}

}  // namespace engine
