// The groups that resources come in, and their folders.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/map.h"
#include "game/rooms.h"

namespace core {

ENUM(GroupEnum, Prefabs, Configs, Decoration, Map)

namespace AssetBundleEnum {

inline const Map<GroupEnum, Text> GroupNames = {{GroupEnum::Prefabs, "Prefabs"},
                                                {GroupEnum::Configs, "Configs"},
                                                {GroupEnum::Decoration, "Decoration"},
                                                {GroupEnum::Map, "MapRes"}};

// A restaurant's.
inline const Text& MapGroup() { return *GroupNames.Find(GroupEnum::Map); }

}  // namespace AssetBundleEnum

}  // namespace core
