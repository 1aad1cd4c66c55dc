/*
 * Fills the window from the model's next upgrade when it opens, and has the model upgrade itself
 * when the player continues. The close button only hides the window and leaves the model as it
 * was.
 */
#include "game/cooking/screens/cooker_level_up_ui_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/cooking/kitchen_rows.h"
#include "game/progress/remote_map_ids.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"

namespace cooking {

void CookerLevelUpUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &CookerLevelUpUIController::Disappear);
    BindEvent(view.continueButton, &CookerLevelUpUIController::OnClickContinue);
}

void CookerLevelUpUIController::OnOpenWindow(const UIWindowData& data) {
    model = data.Get<Data>().model;
    const UpgradeConfig& next = model->GetNextConfig();
    // The map id passes through GetRemoteResMapId, so the atlas may carry another number than the
    // model's own Mapid.
    Text atlas = Format("Map{0}Atlas", CommonUtils::GetRemoteResMapId(model->Mapid));
    view.title->SetTerm(next.Name);
    view.picture->sprite = ResourcesManager::Instance().GetSpriteVariant(atlas, next.Image);
    view.picture->SetNativeSize();
}

void CookerLevelUpUIController::OnClickContinue() {
    Disappear();
    model->UpgradeWithCookerExp();
}

}  // namespace cooking
