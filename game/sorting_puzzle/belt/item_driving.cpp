// Items ride without physics. They keep a place's distance from each other and from where the next one will land: one
// that is too near slows down, the one before it hurries, and none overtakes.
#include <cfloat>

#include "engine/base/scratch.h"
#include "game/sorting_puzzle/belt/board_animator.h"

namespace sorting_puzzle {
namespace {

struct Rider {
    ChunkFlow* flow;
    float place;  // on the lap, as the frame began
    float advance = 0;
};

// The one with the most free belt before it. Riders are in the order of their places, the farthest first.
int LeaderOf(const std::vector<Rider>& riders) {
    int count = static_cast<int>(riders.size()), leader = 0;
    auto gapAhead = [&](int i) { return BeltPath::Wrap(riders[(i + count - 1) % count].place - riders[i].place); };
    for (int i = 1; i < count; ++i)
        if (gapAhead(i) > gapAhead(leader)) leader = i;
    return leader;
}

}  // namespace

// Times its speed, with this much room before and behind it.
float BoardAnimator::RoomFactor(float ahead, float behind) const {
    float step = view->StreamStepT();
    return Lerp(SeparateSlowMin, 1, ahead / step) * (1 + (1 - Clamp01(behind / step)) * SeparateBoost);
}

void BoardAnimator::DriveItemsKinematic(float dt) {
    Scratch<Rider> riders;
    for (ChunkFlow& flow : flows)
        if (flow.Phase == ChunkFlow::Step::OnBelt) riders.push_back({&flow, BeltPath::Wrap(flow.T)});
    if (riders.empty() || !(dt > 0)) return;
    std::ranges::sort(riders, std::greater(), &Rider::place);

    float lap = BeltLapSeconds(), step = view->StreamStepT();
    int count = static_cast<int>(riders.size()), leader = LeaderOf(riders);
    for (int turn = 0; turn < count; ++turn) {
        int index = (leader + turn) % count;
        Rider& rider = riders[index];
        const Rider &ahead = riders[(index + count - 1) % count], &behind = riders[(index + 1) % count];
        float gap = BeltPath::Wrap(ahead.place - rider.place);
        float factor = count == 1 ? 1 : RoomFactor(gap, BeltPath::Wrap(rider.place - behind.place));
        for (const ChunkFlow& hopping : flows) {
            if (hopping.Phase != ChunkFlow::Step::Ejecting) continue;
            float toLanding =
                BeltPath::Wrap(hopping.T - rider.place - std::max(ChunkEjectTime - hopping.Timer, 0.0f) / lap);
            factor *= toLanding < step ? RoomFactor(toLanding, 1) : RoomFactor(1, 1 - toLanding);
        }
        float most = turn == 0 ? FLT_MAX : ahead.advance + std::max(gap - step, 0.0f);
        rider.advance = std::min(dt / lap * factor, most);

        ChunkFlow& flow = *rider.flow;
        flow.T += rider.advance;
        flow.Vis->SetChunk(flow.Index, BeltPoint(flow), flow.Vis->ChunkSpin(flow.Index));
    }
}

}  // namespace sorting_puzzle
