// The bundles that the town needs, as the downloads ask for them. game/deco/asset_check_decoration.h answers.
#pragma once

#include "engine/base/list.h"
#include "game/assets/asset_group.h"
#include "game/core/hook.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace progress::TownResources {

inline Hook<List<AssetGroup>(int areaId)> OfArea;
inline Hook<AssetGroup(EActivityType)> OfEvent;
inline Hook<List<AssetGroup>()> OfOwnedEvents;
inline Hook<List<int>()> VisibleAreas;

}  // namespace progress::TownResources
