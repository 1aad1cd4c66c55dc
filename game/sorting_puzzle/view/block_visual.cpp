/*
 * Shows one block as a single solid piece or as a set of chunks that are placed one by one. Build
 * fixes each chunk's home, scatter and shape; SetAppearance then picks the model and makes the
 * solid, which BeginChunks needs before it can hide it and create the chunk nodes. SetSolid leads
 * back, destroying the chunks and showing the solid again. Solid and chunks are copies of the same
 * model, so a new look is painted onto whichever of them exist. An item block takes the same paths
 * with one chunk and no rigid body.
 */
#include "game/sorting_puzzle/view/block_visual.h"

#include "engine/base/random.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {
namespace {

constexpr float ChunkUnit = 0.501f, ChunkColliderRadius = 0.21f, ChunkSpinDegrees = 70;
constexpr float SquashSeconds = 0.2f, SquashDepth = 0.1f;

// A chunk's number is x * 6 + y * 2 + z, and z 0 lies towards the mouth.
constexpr int EjectOrder[] = {4, 10, 16, 2, 8, 14, 0, 6, 12, 5, 11, 17, 3, 9, 15, 1, 7, 13};
constexpr int DockOrder[] = {1, 7, 13, 3, 9, 15, 5, 11, 17, 0, 6, 12, 2, 8, 14, 4, 10, 16};

// Of the 24 turns that keep the axes, the first that brings one direction nearest to another.
Quat BestAlignment(Vec3 from, Vec3 to) {
    constexpr Vec3 axes[] = {{0, 0, 1}, {0, 0, -1}, {0, 1, 0}, {0, -1, 0}, {1, 0, 0}, {-1, 0, 0}};
    constexpr float Tie = 1e-4f;
    Quat best;
    float bestScore = -2;
    for (Vec3 forward : axes)
        for (Vec3 up : axes) {
            // Parallel axes span no turn. Skipping them leaves 6 forwards with 4 ups each, which
            // makes the 24.
            if (std::abs(Dot(forward, up)) > 0.5f) continue;
            Quat turn = Quat::Look(forward, up);
            float score = Dot(to.Normalised(), turn * from.Normalised());
            // The margin keeps rounding noise from choosing between equal turns: the earlier one
            // stays. A start of -2 lies below any dot of unit vectors, so the first turn is
            // accepted.
            if (score <= bestScore + Tie) continue;
            best = turn;
            bestScore = score;
        }
    return best;
}

}  // namespace

void BlockVisual::Build(Ref<BoardLook> boardLook, int seed) {
    look = boardLook;
    chunks.resize(look->ItemMode() ? 1 : CubeChunkCount);
    if (look->ItemMode()) return;
    Random random(seed);
    // Braces evaluate their elements from left to right, so x, y and z take their random numbers
    // in a fixed order. Another order or number of draws would change the scatter of every later
    // chunk.
    auto drawn = [&] { return Vec3{random.Unit() - 0.5f, random.Unit() - 0.5f, random.Unit() - 0.5f}; };
    for (int i = 0; i < CubeChunkCount; ++i) {
        Chunk& chunk = chunks[i];
        // Chunk 11 gives (0, 1, 1): 11 / 6 - 1 = 0 is the middle column, 5 % 3 - 1 = 1 the top
        // row, and 1 * 2 - 1 = 1 the back layer.
        Vec3 outwards(i / 6 - 1, i / 2 % 3 - 1, i % 2 * 2 - 1);
        // Depth has the two steps -1 and 1, so half a unit each way puts the layers one whole unit
        // apart, like the columns and rows.
        chunk.home = outwards * Vec3(ChunkUnit, ChunkUnit, ChunkUnit / 2);
        chunk.jitter = drawn();
        Vec3 axis = drawn().Normalised();
        chunk.spin = Quat::AngleAxis(random.Float(-ChunkSpinDegrees, ChunkSpinDegrees), axis);
        int edges = (outwards.x != 0) + (outwards.y != 0);
        chunk.shape = edges == 2 ? "Chunks/Corner" : edges == 1 ? "Chunks/Middle" : "Chunks/Plain";
        // A corner shape is turned from (1, 1, -1) and a middle one from (0, 1, -1) towards the
        // chunk's own outward direction.
        if (edges > 0) chunk.baseRotation = BestAlignment({edges == 2 ? 1.0f : 0.0f, 1, -1}, outwards);
    }
}

void BlockVisual::SetAppearance(const Text& color, bool hidden) {
    if (model && hidden == isShownHidden && color == shownColor) return;
    Ref<Node> wanted = look->BlockModel(color, hidden);
    // A colour without a model leaves the former look as it was, and the next call tries again.
    if (!wanted) return;
    model = wanted;
    shownColor = color;
    isShownHidden = hidden;
    // Scale and turn must be taken before MakePiece, which sizes the new copy by them.
    scale = look->ItemScale(*model);
    itemRotation = model->LocalRotation();
    if (!solid) solid = MakePiece("Solid");
    Dress(*solid);
    for (const Chunk& chunk : chunks)
        if (chunk.node) Dress(*chunk.node);
}

Ref<Node> BlockVisual::MakePiece(TextView name) {
    Ref<Node> piece = model->CopyInto(node);
    piece->SetName(name);
    piece->SetLocalScale(scale);
    SetLayerBelow(*piece, node->Layer());
    return piece;
}

void BlockVisual::Dress(Node& piece) const {
    const ShapeRenderer& wanted = *model->Get<ShapeRenderer>();
    ShapeRenderer& renderer = *piece.Get<ShapeRenderer>();
    renderer.paint = wanted.paint;
    // A burst block's chunks keep the shape that fits their place and take just the paint; the
    // solid and an item's one chunk take shape and sign too.
    if (ChunkCount() > 1 && &piece != solid.Get()) return;
    renderer.shape = wanted.shape;
    renderer.sign = wanted.sign;
}

int BlockVisual::EjectRank(int chunk) const {
    // The rank is the chunk's index in the list: chunk 4 has rank 0 and chunk 7 rank 16.
    return ChunkCount() > 1 ? std::ranges::find(EjectOrder, chunk) - EjectOrder : 0;
}

// The count wraps, so an nth of 18 gives slot 1 again, as 0 does.
int BlockVisual::DockSlotAt(int nth) const { return ChunkCount() > 1 ? DockOrder[nth % CubeChunkCount] : 0; }

void BlockVisual::ShowSolid(Vec3 position, const Quat& rotation) {
    if (!solid) return;
    solid->SetActive(true);
    if (solid->Position() != position) solid->SetPosition(position);
    solid->SetRotation(rotation * itemRotation);
}

void BlockVisual::SetSolid(Vec3 position, const Quat& rotation) {
    for (int i = 0; i < ChunkCount(); ++i) DropChunk(i);
    ShowSolid(position, rotation);
}

void BlockVisual::SetSolidSize(Vec3 factor) {
    // A running squash would overwrite the new size in the next frame.
    squash.Stop();
    if (solid) solid->SetLocalScale(scale * factor);
}

void BlockVisual::Land() {
    squash.Stop();
    if (solid && IsLive()) squash = Start(Squash());
}

Routine BlockVisual::Squash() {
    for (float time = 0; time < SquashSeconds; time += FrameTime()) {
        // The root brings the hump forward: it peaks after a quarter of the time, at 0.05 s, and
        // eases back over the rest. There give is 0.1, so the solid is 1.1 wide and 0.8 high.
        float give = Hump(std::sqrt(time / SquashSeconds)) * SquashDepth;
        solid->SetLocalScale(scale * Vec3(1 + give, 1 - 2 * give, 1 + give));
        co_await NextFrame();
    }
    // The last frame of the loop still has some squash in it, so the exact scale is put back here.
    solid->SetLocalScale(scale);
}

Vec3 BlockVisual::DisplayPosition() const {
    return IsChunked() && chunks[0].node ? chunks[0].node->Position() : solid ? solid->Position() : node->Position();
}

void BlockVisual::MakeChunk(int index) {
    Chunk& chunk = chunks[index];
    chunk.node = MakePiece("Chunk");
    if (ChunkCount() == 1) return;
    // Children and sign belong to the whole block and would otherwise show on each of its eighteen
    // chunks.
    chunk.node->DestroyChildren();
    chunk.node->Get<ShapeRenderer>()->sign = Ref<Sprite>();
    chunk.body = chunk.node->Add<RigidBall>();
    chunk.body->radius = ChunkColliderRadius * Scale();
    chunk.body->friction = look->ChunkFriction;
}

void BlockVisual::BeginChunks(Vec3 position, const Quat& rotation) {
    if (!solid) return;
    // This also stops a squash, so that the solid has its full size when it is shown again.
    SetSolidSize({1, 1, 1});
    solid->SetActive(false);
    for (int i = 0; i < ChunkCount(); ++i) {
        if (!chunks[i].node) MakeChunk(i);
        // Nodes left from an earlier burst are reused, so they may still roll freely or be round.
        // Each is held and given its fitting shape before it is placed.
        SetChunkDynamic(i, false);
        ApplyFitShape(i, i);
        SetChunk(i, position + rotation * ChunkHome(i), rotation * ChunkBaseRot(i));
    }
}

void BlockVisual::SetChunk(int chunk, Vec3 position, const Quat& rotation) {
    Ref<Node> piece = chunks[chunk].node;
    if (!piece) return;
    piece->SetPosition(position);
    piece->SetRotation(rotation);
}

std::optional<Vec3> BlockVisual::ChunkPosition(int chunk) const {
    return chunks[chunk].node ? std::optional(chunks[chunk].node->Position()) : std::nullopt;
}

void BlockVisual::DropChunk(int chunk) {
    if (!chunks[chunk].node) return;
    chunks[chunk].node->SetActive(false);
    std::exchange(chunks[chunk].node, nullptr)->Destroy();
    // The body sat on the destroyed node. Without it SetChunkDynamic passes over this chunk.
    chunks[chunk].body = nullptr;
}

void BlockVisual::SetChunkDynamic(int chunk, bool dynamic, Vec3 velocity) {
    if (!Body(chunk)) return;
    if (dynamic)
        Body(chunk)->SetFree(velocity);
    else
        Body(chunk)->Hold();
}

void BlockVisual::ApplyRoundShape(int chunk) { SetChunkShape(chunk, "Chunks/Round"); }

// The shape goes by the place, not by the chunk, since a chunk may dock where another one started.
void BlockVisual::ApplyFitShape(int chunk, int place) { SetChunkShape(chunk, chunks[place].shape); }

void BlockVisual::SetChunkShape(int chunk, TextView shape) {
    if (ChunkCount() == 1 || !chunks[chunk].node) return;
    Ref<SolidShape> found = look->ShapeOf(shape);
    chunks[chunk].node->Get<ShapeRenderer>()->shape = found ? found : look->ShapeOf("Chunks/Round");
}

}  // namespace sorting_puzzle
