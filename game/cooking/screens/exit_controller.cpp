#include "game/cooking/screens/exit_controller.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/energy_utils.h"
#include "game/ui/ui_manager.h"

namespace cooking {

void ExitController::Open(Ref<cooking::LevelCollection> lc) {
    UIManager::OpenWindow<ExitController>("Cooking/Common/Exit")->Init(lc);
}

void ExitController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &ExitController::Disappear, false);
    BindEvent(view.stay, &ExitController::Disappear, false);
    BindEvent(view.exit, &ExitController::OnClickExit, false);
}

void ExitController::Init(Ref<cooking::LevelCollection> lc) {
    LevelCollection = lc;
    view.title->SetText(LevelTitle());
    ShowWhatIsLost();
}

// An event's restaurant has taken a ticket in place of a life, and no boosts.
void ExitController::ShowWhatIsLost() {
    bool isOfEvent = ActivityBuffModel::Instance().IsActivityRestaurant(LevelCollection->MapId);
    bool costsLife = !isOfEvent && !progress::EnergyUtils::IsEnergyUnlimited();
    view.life->SetActive(costsLife);
    view.warning->SetTerm(isOfEvent ? "UI_qv_exit_text1" : costsLife ? "UI_exit_warning" : "UI_exit_warning_boosts");
}

void ExitController::OnClickExit() {
    AudioLogicManager::Instance().StopAllMusic();
    Disappear();
    // Left open, it would let the back key resume the level behind the curtain.
    UIManager::CloseWindow<PauseController>();
    QuitLevel(*LevelCollection);
}

}  // namespace cooking
