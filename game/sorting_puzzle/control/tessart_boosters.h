// The puzzle's four boosters. They are items of the second game's bag, so what its store sells is what is used here.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace sorting_puzzle {

ENUM(BoosterKind, Undo, Shuffle, BeltCapacity, AddPlate)
constexpr BoosterKind BoosterKinds[] = {BoosterKind::Undo, BoosterKind::Shuffle, BoosterKind::BeltCapacity,
                                        BoosterKind::AddPlate};

struct TessartBoosters {
    static constexpr int BeltCapacityPerLevel = 3;
    static constexpr TextView IconAtlas = "SpriteAtlasTessartHud";

    static int ItemId(BoosterKind kind) { return 100 + static_cast<int>(kind); }
    static std::optional<BoosterKind> TryKindOfItem(int itemId);
    static TextView IconName(BoosterKind kind);
    static int UnlockLevel(BoosterKind) { return 0; }
    static bool IsUnlocked(BoosterKind kind, int levelId) { return levelId >= UnlockLevel(kind); }

    static int Count(BoosterKind kind);
    static bool Consume(BoosterKind kind);  // false when he has none
};

}  // namespace sorting_puzzle
