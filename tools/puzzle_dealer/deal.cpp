/*
 * Turns a plan and a seed into one board, or into nothing when a step fails; the caller then tries
 * another seed. Trays are laid out first, then pieces claim theirs, cakes fill the rest, and the
 * key and the hidden cakes are chosen last. The steps share two lists: a tray leaves "plain" once
 * it has a piece, and "full" sets who is served first while cakes last. All chance comes from one
 * generator, so adding or reordering draws changes the board that a seed gives.
 */
#include "tools/puzzle_dealer/deal.h"

#include <algorithm>

#include "engine/base/random.h"

namespace sorting_puzzle {
namespace {

constexpr float TrayPitch = 2.3f, RowY = 2.26f, BeltY = 1.25f, BeltBeyondTrays = 2.35f;
constexpr float HiddenShare = 0.3f;
// One letter a tray, without G, so a board has at most 15 trays with its reserve. Twelve plates, a
// spare tray and the reserve make 14.
constexpr TextView BayLetters = "ABCDEFHIJKLMNOP";
// Both the cakes of a plate and the places in a tray.
constexpr int Full = 4;

class Dealer {
public:
    Dealer(const LevelPlan& plan, uint64_t seed) : plan(plan), random(seed) {}

    std::optional<BoardDef> Deal(bool hasReserve) {
        LayOut(plan.plates + plan.spareTrays + plan.Count('U'), hasReserve);
        // Flavours go round: with 5 plates and 4 colours the first flavour gets 8 cakes, the
        // others 4.
        for (int plate = 0; plate < plan.plates; ++plate)
            for (int i = 0; i < Full; ++i) cakes.push_back(Flavours[plate % plan.colours].code);
        // The order matters: PlaceKey needs filled trays, and Hide must know which cake has the
        // key.
        if (!PlacePieces() || !Fill() || (plan.Has('L') && !PlaceKey())) return {};
        if (plan.Has('H')) Hide();
        return board;
    }

private:
    // Two centred rows around the belt. The reserve leaves its gap in the lower one.
    void LayOut(int trays, bool hasReserve) {
        int all = trays + hasReserve, upper = (all + 1) / 2, lower = all - upper;
        for (int i = 0; i < all; ++i) {
            float column = i < upper ? i - (upper - 1) / 2.0f : i - upper - (lower - 1) / 2.0f;
            board.trucks.push_back({.bay = BayLetters.substr(i, 1),
                                    .x = std::round(column * TrayPitch * 100) / 100,
                                    .y = i < upper ? RowY : -RowY,
                                    .rot = i < upper ? 0.0f : 180.0f});
        }
        // The middle of an odd lower row, else its last tray: 7 trays make rows of 4 and 3, and
        // the reserve is index 5. It never enters plain, so it gets neither piece nor cakes.
        if (hasReserve) board.trucks[lower % 2 ? upper + lower / 2 : all - 1].reserve = true;
        for (int i = 0; i < all; ++i)
            if (!board.trucks[i].reserve) plain.push_back(i);
        float end = std::round((board.trucks[upper - 1].x + BeltBeyondTrays) * 100) / 100;
        board.path = {{-end, BeltY}, {end, BeltY}, {end, -BeltY}, {-end, -BeltY}};
        board.closed = !plan.Has('O');
        board.spacing = 1;
        board.subdivide = 2;
        board.camRotation = -90;
    }

    // Indices run on from the upper row into the lower, hence the test of y. Only b is checked for
    // range; a must be a valid tray.
    bool AreNeighbours(int a, int b) const {
        return std::abs(a - b) == 1 && b >= 0 && b < board.trucks.size() && board.trucks[a].y == board.trucks[b].y;
    }

    int AnyPlain() { return plain[random.IntBelow(0, plain.size())]; }
    Text AnyColour() { return Flavours[random.IntBelow(0, plan.colours)].code; }

    int Give(int tray, const char* type, Text param = {}) {
        plain.Remove(tray);
        board.trucks[tray].features.push_back({type, param});
        return tray;
    }

    void PutAlike(int tray, int count) {
        Text colour = cakes[random.IntBelow(0, cakes.size())];
        for (int i = 0; i < count && cakes.Remove(colour); ++i) board.trucks[tray].blocks.push_back({colour});
    }

    // Pieces that span trays go first, while unbroken runs of plain trays are likeliest. Trays
    // that are not put in full here, such as those with a Tag, get no cakes from Fill.
    bool PlacePieces() {
        if (!PlaceAcross('P', "IceCon") || !PlaceAcross('R', "Carpet")) return false;
        ForEach('C', [&] { full.push_back(Give(AnyPlain(), "H", AnyColour())); });
        if (plan.Has('L')) keyColour = AnyColour();
        ForEach('L', [&] { full.push_back(Give(AnyPlain(), "L", keyColour)); });
        ForEach('U', [&] { full.push_back(Give(AnyPlain(), "Tunnel")); });
        ForEach('B', [&] { PutAlike(Give(AnyPlain(), "Rk"), 1); });
        ForEach('T', [&] { Give(AnyPlain(), "Tag", AnyColour()); });
        bool hasRoom = true;
        ForEach('I', [&] { hasRoom = hasRoom && PlaceIce(); });
        return hasRoom;
    }

    void ForEach(char piece, const Function<void()>& place) {
        for (int i = 0; i < plan.Count(piece); ++i) place();
    }

    // Over trays side by side: all full, but for the first under a pin.
    bool PlaceAcross(char piece, const char* type) {
        if (!plan.Has(piece)) return true;
        // One letter covers two trays and two letters three, so "PP" drawn at tray 4 needs 4, 5
        // and 6.
        int first = AnyPlain(), last = first + plan.Count(piece);
        for (int tray = first; tray < last; ++tray)
            if (!AreNeighbours(tray, tray + 1) || !plain.Contains(tray + 1)) return false;
        for (int tray = last; tray > first; --tray) full.push_back(Give(tray, type));
        if (piece == 'P')
            PutAlike(Give(first, type), 2);
        else
            full.push_back(Give(first, type));
        return true;
    }

    // Ice names the bay beside it, and a tray between two others gets one for each. With no usable
    // neighbour nothing is given, the tray is still plain, and the deal fails.
    bool PlaceIce() {
        int tray = AnyPlain();
        for (int other : {tray - 1, tray + 1})
            if (AreNeighbours(tray, other) && !board.trucks[other].reserve) Give(tray, "Ice", board.trucks[other].bay);
        full.push_back(tray);
        return !plain.Contains(tray);
    }

    // The more often a cake lies on one of its kind, the easier the board: each deal has its own leaning.
    bool Fill() {
        float leaning = random.Float(0, 0.75f);
        while (!plain.empty()) {
            // Plain trays queue up behind those with pieces, so they are the ones left empty when
            // the cakes run out.
            full.push_back(AnyPlain());
            plain.Remove(full.back());
        }
        for (int tray : full) {
            List<BlockDef>& blocks = board.trucks[tray].blocks;
            while (blocks.size() < Full && !cakes.empty()) {
                Text colour = cakes[random.IntBelow(0, cakes.size())];
                // Leaning may add a second or third cake of the top one's kind, never a fourth.
                // The plain draw still can, and a tray of four alike then drops the whole deal.
                bool mayRepeat = !blocks.empty() && cakes.Contains(blocks.back().color) &&
                                 std::ranges::count(blocks, blocks.back().color, &BlockDef::color) < Full - 1;
                if (mayRepeat && random.Unit() < leaning) colour = blocks.back().color;
                cakes.Remove(colour);
                blocks.push_back({colour});
            }
            if (blocks.size() == Full && std::ranges::count(blocks, blocks[0].color, &BlockDef::color) == Full)
                return false;
        }
        return cakes.empty();
    }

    // Under a cake of another kind, so that it has to be dug out.
    bool PlaceKey() {
        // Draws once, without a retry: the tray must be full and have no piece. The index stops
        // short of the top cake.
        TruckDef& tray = board.trucks[full[random.IntBelow(0, full.size())]];
        if (!tray.features.empty() || tray.blocks.size() < Full) return false;
        BlockDef& cake = tray.blocks[random.IntBelow(0, Full - 1)];
        cake.keyColor = keyColour;
        return cake.color != tray.blocks.back().color;
    }

    void Hide() {
        List<BlockDef*> covered;
        for (TruckDef& tray : board.trucks) {
            if (!tray.features.empty()) continue;
            for (int i = 0; i + 1 < tray.blocks.size(); ++i)
                if (tray.blocks[i].keyColor.IsEmpty()) covered.push_back(&tray.blocks[i]);
        }
        // The share is of all cakes, though only covered ones qualify: 4 plates have 16 cakes, 4.8
        // rounds to 5. Removing each pick keeps it from being counted twice.
        for (int left = std::lround(plan.plates * Full * HiddenShare); left > 0 && !covered.empty(); --left) {
            int index = random.IntBelow(0, covered.size());
            covered[index]->hidden = true;
            covered.RemoveAt(index);
        }
    }

    const LevelPlan& plan;
    Random random;
    BoardDef board;
    List<Text> cakes;  // still to be dealt
    List<int> plain;   // trays without a piece
    List<int> full;    // trays in the order in which they are filled
    Text keyColour;
};

}  // namespace

std::optional<BoardDef> Deal(const LevelPlan& plan, bool hasReserve, uint64_t seed) {
    // Needs a new Dealer each time, as its board and lists only start out empty.
    return Dealer(plan, seed).Deal(hasReserve);
}

}  // namespace sorting_puzzle
