// How this room is tied into those below it.
#include "game/analytics/bi_util.h"
#include "game/deco/asset_check_decoration.h"
#include "game/deco/deco_manager.h"
#include "game/progress/downloads/town_resources.h"

namespace deco {

static std::optional<int> StageOfShownWorld() {
    Ref<DecoManager> town = DecoManager::Current();
    return town && town->CurrentWorld ? std::optional(town->CurrentWorld->GetCurrentStageId()) : std::nullopt;
}

void EnterFeature() {
    CurrentTownStage.Enter(StageOfShownWorld);
    using Check = AssetCheckDecoration;
    TownResources::OfArea.Enter(Check::GetResRequired);
    TownResources::OfEvent.Enter([](EActivityType event) { return Check::GetActivityResRequired(event); });
    TownResources::OfOwnedEvents.Enter([] { return Check::GetActivityResRequired(Check::OwnedActivities()); });
    TownResources::VisibleAreas.Enter(Check::VisibleAreas);
}

}  // namespace deco
