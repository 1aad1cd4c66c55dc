/*
 * Sways the sprites below its node whose names are in a table. Every 128 frames it gathers new
 * ones with their rest rotation; late in a frame it turns those near the camera about that rest.
 * It compares a change counter with the value it left there itself, so its own swaying does not
 * keep it going.
 */
#include "game/deco/scene/wind.h"

#include "engine/scene/engine.h"
#include "game/deco/far_frames.h"
#include "game/ui/quality_mgr.h"

namespace deco {

namespace {

constexpr int FramesToLookAround = 128;  // for what has been built since
constexpr float FarthestMoved = 16;      // from the camera
constexpr float GustSeconds = 3.2f, GustLength = 9;

struct Pliant {
    TextView sprite;
    float degrees;
};
constexpr Pliant PliantSprites[] = {
    {"tree", 1.3f},    {"fir", 1},        {"palm", 2},         {"cherry_tree", 1.3f}, {"topiary", 0.8f},
    {"bamboo", 2.5f},  {"bush", 1.2f},    {"rose_bush", 1.2f}, {"daisy_bush", 1.2f},  {"tulip", 4},
    {"sunflower", 4},  {"blossom", 4},    {"rose", 4},         {"hibiscus", 4},       {"cherry_blossom", 4},
    {"weeds", 3},      {"grass", 3},      {"wheat", 3.5f},     {"wilted", 2},         {"sail", 2},
    {"lantern", 2.5f}, {"bunting", 0.8f},
};

}  // namespace

void Wind::FirstFrame() { SetEnabled(ui::QualityMgr::Instance().Level >= ui::QualityMgr::QualityLevel::Medium); }

void Wind::LookAround() {
    for (Ref<SpriteRenderer> picture : node->AllBelow<SpriteRenderer>()) {
        const Sprite* sprite = picture->sprite->Get();
        // A known sprite keeps its first rest rotation. Read again in mid-sway, the lean would
        // become part of the rest.
        if (!sprite || all.contains(picture->Serial())) continue;
        auto known = std::ranges::find(PliantSprites, sprite->name.View(), &Pliant::sprite);
        if (known != std::end(PliantSprites))
            all[picture->Serial()] = {picture, picture->node->LocalRotation(), known->degrees};
    }
}

void Wind::LateFrame() {
    const FrameClock& clock = Engine::Current().clock;
    if (clock.frame % FramesToLookAround == 0) LookAround();
    if (pictureChanges == pictureOfOwn) return;
    // Comes before the loop, which uses each picture without testing it.
    std::erase_if(all, [](const auto& one) { return !one.second.picture; });
    for (const auto& [serial, one] : all) {
        if (!one.picture->IsLive() || IsFarFromCamera(one.picture->node, FarthestMoved)) continue;
        // At 0.8 s and x = 0 the phase is 0.25 and the lean 1 - 0.21 = 0.79, so a tree turns by
        // about 1 degree. The place shifts the phase, so neighbours do not move as one.
        float phase = float(clock.gameTime) / GustSeconds + one.picture->node->Position().x / GustLength;
        float lean = std::sin(2 * float(M_PI) * phase) + 0.3f * std::sin(5 * float(M_PI) * phase);
        one.picture->node->SetLocalRotation(one.rest * Quat::Euler({0, 0, one.degrees * lean}));
    }
    // Read last, so that changes made by the loop above count as the wind's own.
    pictureOfOwn = pictureChanges;
}

}  // namespace deco
