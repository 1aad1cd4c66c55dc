// One block as it is seen: a solid while it rests, and chunks while it moves. With items a block is its one chunk; else
// it bursts into eighteen, three across, three up and two deep, which roll on the belt as rigid bodies. The visual's
// own node stays where it was made, and all places are the world's.
#pragma once

#include "engine/physics/bodies.h"
#include "game/sorting_puzzle/view/board_look.h"

namespace sorting_puzzle {

class BlockVisual : public Component {
    COMPONENT(BlockVisual)
public:
    static constexpr int CubeChunkCount = 18;

    // The same seed scatters the chunks in the same way.
    void Build(Ref<BoardLook> boardLook, int seed);
    // Costs nothing when it has that look already.
    void SetAppearance(const Text& color, bool hidden);

    int ChunkCount() const { return chunks.size(); }
    float Scale() const { return ChunkCount() > 1 ? scale.x : 1; }
    // A block leaves front layer first and from the top; a slot fills back layer first and from the bottom.
    int EjectRank(int chunk) const;
    int DockSlotAt(int nth) const;

    bool IsChunked() const { return !solid || !solid->IsActive(); }
    void ShowSolid(Vec3 position, const Quat& rotation);
    void SetSolid(Vec3 position, const Quat& rotation);  // and lets its chunks go
    void SetSolidSize(Vec3 factor);                      // for pulses and shrinking; it stays until it is set again
    void Land();                                         // the solid gives a little under its own weight
    Vec3 DisplayPosition() const;

    void BeginChunks(Vec3 position, const Quat& rotation);  // each at its home in the block
    void SetChunk(int chunk, Vec3 position, const Quat& rotation);
    std::optional<Vec3> ChunkPosition(int chunk) const;
    void DropChunk(int chunk);
    Ref<RigidBall> Body(int chunk) const { return chunks[chunk].body; }  // an item has none
    void SetChunkDynamic(int chunk, bool dynamic, Vec3 velocity = {});
    void ApplyRoundShape(int chunk);
    void ApplyFitShape(int chunk, int place);

    Vec3 ChunkHome(int place) const { return chunks[place].home * Scale(); }
    Quat ChunkBaseRot(int place) const { return ChunkCount() > 1 ? chunks[place].baseRotation : itemRotation; }
    Quat ChunkSpin(int chunk) const { return ChunkCount() > 1 ? chunks[chunk].spin : itemRotation; }
    float ChunkSide(int chunk) const { return 2 * chunks[chunk].jitter.x; }  // -1 to 1, across the belt
    float ChunkLift(int chunk) const { return chunks[chunk].jitter.y * Scale() * 0.18f; }

private:
    struct Chunk {
        Ref<Node> node;
        Ref<RigidBall> body;
        Vec3 home, jitter;
        Quat spin, baseRotation;
        const char* shape = "Chunks/Round";  // that fits its place
    };
    Ref<Node> MakePiece(TextView name);
    void Dress(Node& piece) const;
    void MakeChunk(int chunk);
    void SetChunkShape(int chunk, TextView shape);
    Routine Squash();

    Ref<BoardLook> look;
    Ref<Node> model, solid;
    Text shownColor;
    bool isShownHidden = false;
    Vec3 scale{1, 1, 1};
    Quat itemRotation;
    List<Chunk> chunks;
    RunningRoutine squash;
};

}  // namespace sorting_puzzle
