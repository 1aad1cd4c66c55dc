#include "game/cooking/screens/level_target_controller.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/events/magic_hat_schedule_ui_controller.h"
#include "game/events/mystery_box_schedule_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace cooking {

// By LevelPassType.
constexpr const char* TargetUnitKeys[] = {"UI_level_target_coins", "UI_level_target_dishes", "UI_level_target_likes",
                                          "UI_level_target_combo_coins"};

void LevelTargetController::Open(Ref<cooking::LevelCollection> lc, Function<void()> onClosed) {
    if (cooking::ActivityBuffModel::Instance().IsActivityRestaurant(lc->MapId)) return onClosed();
    UIManager::OpenWindow<LevelTargetController>("Cooking/LevelTarget/LevelTarget")->Init(lc, onClosed);
}

void LevelTargetController::Init(Ref<cooking::LevelCollection> lc, Function<void()> onClosed) {
    LevelCollection = lc;
    bool isChallenge = lc->IsExtraMode();
    view.normalBg->SetActive(!isChallenge);
    view.normal.node->SetActive(!isChallenge);
    view.extraBg->SetActive(isChallenge);
    view.extra.node->SetActive(isChallenge);

    ShowTargets(isChallenge ? *view.extra : *view.normal);
    // A challenge has its time beside its rules.
    view.normalLimit->SetActive(false);
    ShowTime(isChallenge ? view.extra->rules : view.normalLimit);
    ShowEventPanels();
    CloseSoon(onClosed);
}

void LevelTargetController::ShowTargets(LevelTargetView::Targets& targets) {
    const CopyConfig& row = LevelCollection->CopyConfig;
    targets.passText->SetText(Format("{0:N0}", LevelCollection->LevelResult.NeedScore));
    targets.unit->SetTerm(TargetUnitKeys[int(row.LevelPassType)]);
    SetPassNode(targets.pass, row.LevelPassType);
    SetFailedNode(targets.rules, row.LevelFailType);
}

void LevelTargetController::ShowTime(Ref<Node> limit) {
    bool isTimed = LevelCollection->CopyConfig.TimeOut > 0;
    limit->Find("Time")->SetActive(isTimed);
    if (isTimed) limit->SetActive(true);
}

void LevelTargetController::ShowEventPanels() {
    using namespace events;
    if (!InLevelEvents::IsOrdinaryMap(LevelCollection->MapId)) return;
    MysteryBoxScheduleUIController::Create(view.activityNode, LevelCollection, MysteryBoxPosition::LevelTarget);
    MagicHatScheduleUIController::Create(view.activityNode, EActivityType::OPS_EVENT_TYPE_MAGIC_HAT);
}

}  // namespace cooking
