// The bundles that the home town needs.
#pragma once

#include "engine/base/list.h"
#include "game/assets/asset_group.h"

namespace live {
enum class EActivityType;
}

namespace deco {

class AssetCheckDecoration {
public:
    // Without the area's restaurants; none for an area that no world has.
    static List<AssetGroup> GetResRequired(int areaId);
    // Name and path are empty for an event without decorations; the list leaves those out.
    static AssetGroup GetActivityResRequired(live::EActivityType activityType);
    static List<AssetGroup> GetActivityResRequired(const List<live::EActivityType>& activityTypes);

    // The events of which the player owns a decoration.
    static List<live::EActivityType> OwnedActivities();
    // The areas that the player sees: all of every unlocked world, but of the first only the unlocked ones.
    static List<int> VisibleAreas();
};

}  // namespace deco
