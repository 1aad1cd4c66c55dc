// How this room is tied into those below it.
#include "game/deco/asset_check_decoration.h"
#include "game/progress/downloads/town_resources.h"

namespace deco {

void EnterFeature() {
    using Check = AssetCheckDecoration;
    TownResources::OfArea.Enter(Check::GetResRequired);
    TownResources::OfEvent.Enter([](EActivityType event) { return Check::GetActivityResRequired(event); });
    TownResources::OfOwnedEvents.Enter([] { return Check::GetActivityResRequired(Check::OwnedActivities()); });
    TownResources::VisibleAreas.Enter(Check::VisibleAreas);
}

}  // namespace deco
