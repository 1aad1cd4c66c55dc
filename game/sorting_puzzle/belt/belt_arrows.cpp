/*
 * Spreads arrows evenly along a belt and moves them all by one shared offset. Build creates them
 * once; Frame then advances the offset, and PlaceArrows works out every place anew from it.
 */
#include "game/sorting_puzzle/belt/belt_arrows.h"

#include "engine/base/numbers.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {

constexpr float ArrowLift = 0.012f;

void BeltArrows::Build(Ref<BoardLook> boardLook, const BeltTrack& beltTrack,
                       std::shared_ptr<const BoardRuntime> runtime, float lapSeconds) {
    look = boardLook;
    track = beltTrack;
    rt = std::move(runtime);
    lap = lapSeconds;
    // A belt 30 long with arrows 0.5 apart gets 60 of them. The 0.01 keeps a spacing of zero from
    // dividing by zero.
    int count = Clamp(RoundToInt(track.WorldLength() / std::max(look->ArrowSpacing * BeltW, 0.01f)), 4, 200);
    for (int i = 0; i < count && look->Model("Arrow"); ++i) {
        arrows.push_back(look->Instantiate("Arrow", node));
        arrows.back()->SetLocalScale(look->ArrowSize * BeltW);
    }
    PlaceArrows();
}

void BeltArrows::Frame() {
    if (arrows.empty() || lap <= 0.01f) return;
    float wanted = rt->Belt.empty() ? look->ArrowSpeedIdle : look->ArrowSpeedLoaded;
    speed = MoveTowards(speed, wanted, look->ArrowSpeedLerp * FrameTime());
    // At speed 1 the arrows need one lap time for a round, at 0.5 twice that.
    scroll = BeltPath::Wrap(scroll + FrameTime() / lap * speed);
    PlaceArrows();
}

void BeltArrows::PlaceArrows() const {
    for (int i = 0; i < arrows.size(); ++i) {
        // This may pass 1, which Lane and TangentAt accept.
        float t = scroll + static_cast<float>(i) / arrows.size();
        arrows[i]->SetAnchoredPosition3D(track.Lane(t, 0, ArrowLift));
        // The model looks straight down with its top towards the direction of travel, so it lies
        // flat on the belt.
        arrows[i]->SetLocalRotation(Quat::Look(-WorldUp, BeltTrack::Level(track.Path.TangentAt(t))));
    }
}

}  // namespace sorting_puzzle
