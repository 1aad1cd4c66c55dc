// How this room is tied into those below it.
#include "game/framework/reward_owners.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/doors.h"

namespace store {

static void GrantBoost(ResourceId id, int amount, const ItemChangeReasonArgs& reason) {
    StoreUIModel::Instance().AddBoost(int(id), amount, reason, true);
}

static void OpenStore(const StoreVisit& visit) {
    std::optional<StoreUIController::StoreBIParm> opening;
    if (!visit.data1.IsNone()) opening = {visit.data1, visit.Source};
    StoreUIController::Open({visit.placement, visit.purchaseData1}, opening, visit.lit);
}

void EnterFeature() {
    RewardOwners::Instance().Enter(
        ResourceId::SupperCook, ResourceId::AutoServe,
        {GrantBoost, [](ResourceId id) -> int64_t { return StoreUIModel::Instance().BoostCount(int(id)); }});
    Doors::Store.Enter(OpenStore);
}

}  // namespace store
