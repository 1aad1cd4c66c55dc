// All that the sorting puzzle ships, one JSON document ("Tessart/game"): colours, obstacles, coins, levels and boards.
// The members have the document's names. Places on a board are in grid units, heights in the scene's, angles degrees.
#pragma once

#include "engine/base/list.h"
#include "engine/base/maths.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace sorting_puzzle {

struct ColorDef {
    Text code, name, hex;
};

struct FeatureDef {
    Text id;
    int unlockLevel = 0;
};

struct BoosterDef {
    Text id;
    int cost = 0, free = 0;
};

struct EconomyDef {
    int gold = 0, win = 0, hard = 0, superhard = 0;
};

struct LevelDef {
    int id = 0;  // for the authors: a level's number is its place in the list
    int boardId = 0;
    Text theme;  // "H" hard, "S" super hard, else normal
    int conveyorSlots = 0;
    Text area;
    float camRotation = 0;
    int colorMix = 0;
};

struct PathNode {
    float x = 0, y = 0, h = 0;
};

struct BlockDef {
    Text color;
    bool hidden = false;
    Text keyColor;
};

// An obstacle of a bay: "Ice" (a bay's id), "Tag", "H" for a curtain, "L" for a lock (a colour each), "IceCon" for
// tape, "Rk" for a barrier, "Carpet", "Tunnel".
struct FeatureRef {
    Text type, param;
};

// Truck is the authors' word for a bay.
struct TruckDef {
    Text bay;
    float x = 0, y = 0;
    float rot = 0;  // the mouth points along (-sin, -cos)
    float offX = 0, offY = 0, offZ = 0;
    bool reserve = false;
    List<BlockDef> blocks;  // bottom first
    List<FeatureRef> features;
};

struct BoardDef {
    int id = 0;
    bool closed = false;  // a ring; else there is a portal at each end
    List<PathNode> path;
    List<TruckDef> trucks;
    float spacing = 0;  // scene units to a grid unit
    float camRotation = 0, camOffsetX = 0, camOffsetY = 0;
    int subdivide = 0;  // 0 to 4: the higher, the tighter the belt's corners
};

struct GameDatabase {
    static constexpr int LoopTailCount = 500;

    List<ColorDef> colors;
    List<FeatureDef> features;
    List<BoosterDef> boosters;
    EconomyDef economy;
    List<LevelDef> levels;
    List<BoardDef> boards;

    // False when the text is malformed or holds no level.
    [[nodiscard]] bool Read(TextView json);

    // Null for what is not there. Past the last level the last ones come round again.
    const LevelDef* Level(int id) const;
    const BoardDef* Board(int id) const;
    const ColorDef* Color(TextView code) const;
    int UnlockLevel(TextView featureId) const;  // the largest int for an unknown one
};

}  // namespace sorting_puzzle
