// From a board's definition to its bays, their places on the belt, and which of them share a carpet or a tape.
#include <algorithm>
#include <numbers>
#include <numeric>

#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {
namespace {

constexpr float DefaultSpacing = 0.58f;
constexpr float LargestPitch = 4;
constexpr int CornerSegments = 8;
constexpr float PortalArcInset = 0.5f;  // scene units kept free at a portal
constexpr float CarpetLinkMax = 6;      // grid units
constexpr float TapeLinkMax = 2.5f;     // scene units

double SinOf(float degrees) { return std::sin(degrees * std::numbers::pi / 180); }
double CosOf(float degrees) { return std::cos(degrees * std::numbers::pi / 180); }

void ApplyFeature(BayRuntime& bay, const FeatureRef& feature) {
    // Ice adds up in the order of the definition, whereas a second tag, curtain or lock replaces
    // the first. Unknown types are ignored.
    if (feature.type == "Ice") bay.Ice.push_back(feature.param);
    if (feature.type == "Tag") bay.Tag = feature.param;
    if (feature.type == "H") bay.Curtain = feature.param;
    if (feature.type == "L") bay.Lock = feature.param;
    if (feature.type == "IceCon") bay.Tape = true;
    if (feature.type == "Rk") bay.Rock = true;
    if (feature.type == "Carpet") bay.CarpetCovered = true;
    if (feature.type == "Tunnel") bay.Tunnel = true;
}

BayRuntime LoadBay(const TruckDef& truck, int& lastUid) {
    // The counter of uids runs on from truck to truck, which makes each block's uid unique on the
    // board, starting at 1.
    BayRuntime bay{.Id = truck.bay, .Open = !truck.reserve, .X = truck.x, .Y = truck.y, .Rot = truck.rot};
    for (const BlockDef& block : truck.blocks)
        bay.Cells.push_back(
            {.Color = block.color, .Hidden = block.hidden, .KeyColor = block.keyColor, .Uid = ++lastUid});
    for (const FeatureRef& feature : truck.features) ApplyFeature(bay, feature);
    return bay;
}

// The least distance between two trucks of a row or a column.
float ComputePitch(const BoardDef& board) {
    // Also the answer when no two trucks share a row or column. Trucks at x 0, 1.5 and 3 in one
    // row give 1.5; a truck compared with itself differs in neither direction and drops out.
    float pitch = LargestPitch;
    for (const TruckDef& a : board.trucks)
        for (const TruckDef& b : board.trucks) {
            float dx = std::abs(a.x - b.x), dy = std::abs(a.y - b.y);
            if (dy < 0.01f && dx > 0.01f) pitch = std::min(pitch, dx);
            if (dx < 0.01f && dy > 0.01f) pitch = std::min(pitch, dy);
        }
    return pitch;
}

float CornerRadius(const BoardDef& board, float pitch) {
    // Each step of subdivide halves the radius: 0 gives 2.2 pitches, 2 gives 0.55, and 4 gives
    // 0.1375.
    return pitch * 0.55f * static_cast<float>(std::pow(2.0, 2 - Clamp(board.subdivide, 0, 4)));
}

void PlaceOnBelt(BayRuntime& bay, const TruckDef& truck, const BoardRuntime& board) {
    double sin = SinOf(truck.rot), cos = CosOf(truck.rot);
    // Offsets are in scene units and turn with the truck; dividing by the spacing brings them to
    // grid units. The place on the belt is sought from the shifted position, so this comes first.
    bay.X += (sin * truck.offZ + cos * truck.offX) / board.Spacing;
    bay.Y += (cos * truck.offZ - sin * truck.offX) / board.Spacing;
    bay.OffH = truck.offY;
    // The search starts half a pitch from the bay, against its facing: at rotation 0 that is
    // straight down in y, at 90 degrees down in x.
    bay.Arc = board.Path.ClosestT(bay.X - 0.5f * board.Pitch * sin, bay.Y - 0.5f * board.Pitch * cos);
    if (board.Closed) return;
    // The inset becomes a fraction of the line: a spacing of 0.5 and a length of 20 give 0.05, so
    // the bay stays between 0.05 and 0.95. The cap of 0.1 keeps a short line from losing more at
    // each end.
    float inset = std::min(PortalArcInset / board.Spacing / board.Path.TotalLength(), 0.1f);
    bay.Arc = Clamp(bay.Arc, inset, 1 - inset);
}

bool AreParallel(const BayRuntime& a, const BayRuntime& b) { return std::abs(ShortestTurn(a.Rot, b.Rot)) <= 1; }

// Where b stands along a's row.
float Lateral(const BayRuntime& a, const BayRuntime& b) {
    return CosOf(a.Rot) * (b.X - a.X) + SinOf(a.Rot) * (b.Y - a.Y);
}

int NearestInRow(const List<BayRuntime>& bays, const BayRuntime& bay, int side) {
    int nearest = -1;
    for (int i = 0; i < bays.size(); ++i) {
        const BayRuntime& other = bays[i];
        float along = Lateral(bay, other) * side;
        float across = CosOf(bay.Rot) * (other.Y - bay.Y) - SinOf(bay.Rot) * (other.X - bay.X);
        // A neighbour may stand off the row by a quarter of its distance, so by 0.5 at a distance
        // of 2. The lower limit on the distance also rules out the bay itself and those on the
        // other side.
        if (!AreParallel(bay, other) || along <= 0.001f || along > CarpetLinkMax || std::abs(across) > along / 4)
            continue;
        if (nearest < 0 || along < Lateral(bay, bays[nearest]) * side) nearest = i;
    }
    return nearest;
}

bool TapeLinked(const BayRuntime& a, const BayRuntime& b, float spacing) {
    // Measured in scene units, unlike the carpet's links. At rotation 0 and spacing 0.5, bays 4
    // apart in x and 0.5 in y give a side of 2 and a depth of 0.25, and are linked; at 6 apart the
    // side of 3 is too long.
    double dx = (b.X - a.X) * spacing, dy = (b.Y - a.Y) * spacing;
    double side = std::abs(CosOf(a.Rot) * dx - SinOf(a.Rot) * dy);
    double depth = std::abs(CosOf(a.Rot) * dy + SinOf(a.Rot) * dx);
    return AreParallel(a, b) && side >= 4 * depth && side <= TapeLinkMax;
}

// Bays joined into groups, by their indexes.
class LinkedBays {
public:
    explicit LinkedBays(int count) : links(count) { std::iota(links.begin(), links.end(), 0); }
    int Root(int bay) const { return links[bay] == bay ? bay : Root(links[bay]); }
    // Roots are joined, not the bays themselves, so whole groups merge: after linking 0 to 1 and 1
    // to 2, all three have root 2. Linking within a group changes nothing.
    void Link(int a, int b) { links[Root(a)] = Root(b); }

    // The groups of the bays that have the mark, in the order of their first members.
    List<List<int>> Groups(const List<BayRuntime>& bays, bool BayRuntime::* mark) const {
        List<int> roots;
        List<List<int>> groups;
        for (int i = 0; i < bays.size(); ++i) {
            // A marked bay with no links still forms a group of its own.
            if (!(bays[i].*mark)) continue;
            if (!roots.Contains(Root(i))) {
                roots.push_back(Root(i));
                groups.emplace_back();
            }
            groups[roots.IndexOf(Root(i))].push_back(i);
        }
        return groups;
    }

private:
    List<int> links;
};

// A carpet rolls up from the end whose bay has the greater id.
void AssignCarpetOrder(List<BayRuntime>& bays) {
    LinkedBays linked(bays.size());
    for (int i = 0; i < bays.size(); ++i)
        for (int side : {-1, 1}) {
            int neighbour = bays[i].CarpetCovered ? NearestInRow(bays, bays[i], side) : -1;
            // The nearest bay is sought whether it has a carpet or not, so an uncovered bay
            // standing between two covered ones parts their carpets.
            if (neighbour >= 0 && bays[neighbour].CarpetCovered) linked.Link(i, neighbour);
        }
    int number = 0;
    for (List<int>& run : linked.Groups(bays, &BayRuntime::CarpetCovered)) {
        // All members are measured from one bay, so that their distances can be compared.
        const BayRuntime& root = bays[linked.Root(run.front())];
        std::ranges::stable_sort(run, {}, [&](int member) { return Lateral(root, bays[member]); });
        if (bays[run.front()].Id > bays[run.back()].Id) std::ranges::reverse(run);
        for (int i = 0; i < run.size(); ++i) {
            // For a row with ids A, B and C the orders are 2, 1 and 0.
            bays[run[i]].CarpetOrder = run.size() - 1 - i;
            bays[run[i]].CarpetRun = number;
        }
        ++number;
    }
}

void AssignTapeGroups(List<BayRuntime>& bays, float spacing) {
    LinkedBays linked(bays.size());
    for (int i = 0; i < bays.size(); ++i)
        for (int j = i + 1; j < bays.size(); ++j)
            if (bays[i].Tape && bays[j].Tape && TapeLinked(bays[i], bays[j], spacing)) linked.Link(i, j);
    int number = 0;
    // Links chain, so the outer bays of a group may stand farther apart than the limit for one
    // link. Numbers start at 1 here, but at 0 for carpet runs.
    for (const List<int>& group : linked.Groups(bays, &BayRuntime::Tape)) {
        ++number;
        for (int member : group) bays[member].TapeGroup = number;
    }
}

}  // namespace

BoardRuntime BoardRuntime::Load(const BoardDef& board, int conveyorSlots) {
    BoardRuntime runtime;
    runtime.BeltCapacity = conveyorSlots;
    runtime.Closed = board.closed;
    int lastUid = 0;
    for (const TruckDef& truck : board.trucks) runtime.Bays.push_back(LoadBay(truck, lastUid));

    runtime.Pitch = ComputePitch(board);
    runtime.Spacing = board.spacing > 0.01f ? board.spacing : DefaultSpacing;
    // Needs the pitch for its corners, and PlaceOnBelt needs pitch, spacing and path, so this
    // order must stay.
    runtime.Path = BeltPath(board.path, board.closed, CornerRadius(board, runtime.Pitch), CornerSegments);
    // Without a line there is no place on it to find, and the inset would divide by a length of 0.
    if (runtime.Path.TotalLength() > 0)
        for (int i = 0; i < board.trucks.size(); ++i) PlaceOnBelt(runtime.Bays[i], board.trucks[i], runtime);
    // Carpets and tapes come last because they are judged by the positions that PlaceOnBelt has
    // shifted.
    AssignCarpetOrder(runtime.Bays);
    AssignTapeGroups(runtime.Bays, runtime.Spacing);
    return runtime;
}

void BoardRuntime::EnableOrders(std::shared_ptr<Random> rng, int slotCount, int initialOpen,
                                const List<Text>& fixedSequence, bool skipSealedColors, bool preferTaped) {
    Orders = OrderManager();
    // Both flags are set before Init, so they are already in force while it runs.
    Orders->SkipSealedColors = skipSealedColors;
    Orders->PreferTaped = preferTaped;
    Orders->Init(*this, std::move(rng), slotCount, initialOpen, fixedSequence);
    Emit({BoardEventType::OrdersChanged});
}

const BayRuntime* BoardRuntime::BayOf(TextView id) const {
    for (const BayRuntime& bay : Bays)
        if (bay.Id == id) return &bay;
    return nullptr;
}

// Going through as_const picks the const overload; without it this one would call itself. Casting
// the const away is allowed because the board here is not const.
BayRuntime* BoardRuntime::BayOf(TextView id) { return const_cast<BayRuntime*>(std::as_const(*this).BayOf(id)); }

}  // namespace sorting_puzzle
