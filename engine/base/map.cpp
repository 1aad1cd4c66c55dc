/*
 * Does the work of a map that doesn't depend on its types: nodes are kept in order of insertion
 * and found by hash. The typed map gets a node, fills it and then links it; to remove one, it
 * unlinks the node and then destroys the entry. A map that is none has no core, an empty one may
 * point to the shared emptyCore, and a core of its own is made before anything is written.
 */
#include "engine/base/map.h"

#include <cstdlib>

#include "engine/base/error.h"

namespace engine {

// Nodes lie in blocks that grow with the map and are freed with it; removed ones are used again. Few entries are found
// by walking them, more by buckets.
struct MapStore::Core {
    // Aligned to the utmost, so the nodes right behind it are aligned too.
    struct alignas(std::max_align_t) Block {
        Block* next;
    };

    MapNode* first = nullptr;
    MapNode* last = nullptr;
    int count = 0;
    int bucketBits = 0;  // no buckets yet when 0
    MapNode** buckets = nullptr;
    MapNode* removed = nullptr;
    Block* blocks = nullptr;
    int nodesInBlock = 0;
    int nodesUsed = 0;

    // The multiplication carries differences in the low bits, as between consecutive numbers, into
    // the top bits, which choose the bucket: 4 bits shift by 60 and give 0 to 15. Must not be
    // called without buckets, as a shift by 64 is undefined.
    MapNode*& Bucket(uint64_t hash) const { return buckets[(hash * 0x9E3779B97F4A7C15u) >> (64 - bucketBits)]; }

    void FillBuckets(int bits) {
        std::free(buckets);
        buckets = static_cast<MapNode**>(std::calloc(size_t(1) << bits, sizeof(MapNode*)));
        bucketBits = bits;
        for (MapNode* node = first; node; node = node->next) Chain(node);
    }
    void Chain(MapNode* node) {
        MapNode*& bucket = Bucket(node->hash);
        node->chain = bucket;
        bucket = node;
    }
    void Unchain(MapNode* node) {
        MapNode** link = &Bucket(node->hash);
        while (*link != node) link = &(*link)->chain;
        *link = node->chain;
    }
    void Drop(Destroyer destroy) {
        // Removed nodes are no longer in this list, so their entries aren't destroyed twice.
        if (destroy)
            for (MapNode* node = first; node; node = node->next) destroy(node);
        while (blocks) std::free(std::exchange(blocks, blocks->next));
        std::free(buckets);
    }
};

// Initialized at compile time, so maps in static objects can use it however early they are built.
constinit MapStore::Core MapStore::emptyCore;

constexpr int SmallMap = 8;
constexpr int LargestBlock = 256;

int MapStore::size() const { return core ? core->count : 0; }
MapNode* MapStore::First() const { return core ? core->first : nullptr; }
MapNode* MapStore::Last() const { return core ? core->last : nullptr; }

MapNode* MapStore::Look(uint64_t hash, Same same, const void* key) const {
    if (!core) return nullptr;
    if (core->bucketBits) {
        for (MapNode* node = core->Bucket(hash); node; node = node->chain)
            if (node->hash == hash && (!same || same(node, key))) return node;
    } else {
        for (MapNode* node = core->first; node; node = node->next)
            if (node->hash == hash && (!same || same(node, key))) return node;
    }
    return nullptr;
}

void MapStore::MakeRoom(int more) {
    MakePresent();
    if (size() + more <= SmallMap) return;
    if (core == &emptyCore) core = new Core;
    // The smallest power of two that holds them all: 16 entries give 4 bits, 17 give 5.
    int bits = std::bit_width(unsigned(size() + more - 1));
    if (bits > core->bucketBits) core->FillBuckets(bits);
}

MapNode* MapStore::NewNode(size_t size) {
    if (!core || core == &emptyCore) core = new Core;
    // A removed node serves again. It fits because a map asks for the same size each time.
    if (core->removed) return std::exchange(core->removed, core->removed->chain);
    if (core->nodesUsed == core->nodesInBlock) {
        // Without removals the blocks hold 4, 4, 8, 16 nodes and so on, doubling the room until a
        // block reaches 256.
        core->nodesInBlock = std::clamp(core->count, 4, LargestBlock);
        core->nodesUsed = 0;
        void* block = std::malloc(sizeof(Core::Block) + core->nodesInBlock * size);
        core->blocks = new (block) Core::Block{core->blocks};
    }
    return reinterpret_cast<MapNode*>(reinterpret_cast<char*>(core->blocks + 1) + core->nodesUsed++ * size);
}

void MapStore::Link(MapNode* node, uint64_t hash) {
    node->next = nullptr;
    node->previous = core->last;
    node->hash = hash;
    (core->last ? core->last->next : core->first) = node;
    core->last = node;
    ++core->count;
    // The ninth entry brings the first 16 buckets, the seventeenth 32. FillBuckets walks the list,
    // which has the new node already, so it must not be chained again.
    if (core->count > SmallMap && core->count > (1 << core->bucketBits))
        core->FillBuckets(core->bucketBits ? core->bucketBits + 1 : 4);
    else if (core->bucketBits)
        core->Chain(node);
}

// The node keeps its link to the next one, for whoever is just walking past it.
void MapStore::Unlink(MapNode* node) {
    if (core->bucketBits) core->Unchain(node);
    (node->previous ? node->previous->next : core->first) = node->next;
    (node->next ? node->next->previous : core->last) = node->previous;
    --core->count;
    // Out of its bucket, the node uses chain to link the removed ones.
    node->chain = std::exchange(core->removed, node);
}

void MapStore::FreeAll(Destroyer destroy) {
    Core* old = std::exchange(core, nullptr);
    // The shared core belongs to no map and must not be freed.
    if (!old || old == &emptyCore) return;
    old->Drop(destroy);
    delete old;
}

void MapStore::RaiseEmpty() { throw Error("No first or last entry in an empty map"); }
void MapStore::RaiseMissing(int64_t key) { throw Error("No key " + std::to_string(key) + " in the map"); }
void MapStore::RaiseMissing(TextView key) { throw Error("No key \"" + Text(key) + "\" in the map"); }

}  // namespace engine
