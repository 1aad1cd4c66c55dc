// Atlases come in two qualities, each in a bundle of its own.
#pragma once

#include "engine/base/map.h"
#include "game/rooms.h"

namespace assets {

// Without the bundles of the quality that this device doesn't use.
Map<Text, Text> FilterVariantAtlas(const Map<Text, Text>& filesDict);

}  // namespace assets
