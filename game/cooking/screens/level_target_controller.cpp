/*
 * Fills the popup that states a level's goal, its rules and its time limit, then hands `onClosed`
 * to CloseSoon. The prefab holds an ordinary and a challenge layout; Init shows one and hides the
 * other, and the helpers write into the one chosen. Event panels are added on top for ordinary
 * maps.
 */
#include "game/cooking/screens/level_target_controller.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/utils/utils.h"
#include "game/ui/ui_manager.h"

namespace cooking {

// By LevelPassType.
constexpr const char* TargetUnitKeys[] = {"UI_level_target_coins", "UI_level_target_dishes", "UI_level_target_likes",
                                          "UI_level_target_combo_coins"};

void LevelTargetController::Open(Ref<cooking::LevelCollection> lc, Function<void()> onClosed) {
    if (ActivityBuffModel::Instance().IsActivityRestaurant(lc->MapId)) return onClosed();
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

// The pass type indexes TargetUnitKeys directly, so a new type needs a key at the same position,
// or the read runs past the end. The amount comes from the level's result, not from its config
// row.
void LevelTargetController::ShowTargets(LevelTargetView::Targets& targets) {
    const CopyConfig& row = LevelCollection->CopyConfig;
    targets.passText->SetText(Utils::FormatNumber(LevelCollection->LevelResult.NeedScore));
    targets.unit->SetTerm(TargetUnitKeys[int(row.LevelPassType)]);
    SetPassNode(targets.pass, row.LevelPassType);
    targets.comboCoins->SetActive(row.LevelPassType == LevelPassType::Combocoins);
    SetFailedNode(targets.rules, row.LevelFailType);
}

// With 0 seconds only the "Time" child is hidden and `limit` is left as it was, so a challenge
// keeps its rules on view. With 90 both are shown and the text is set.
void LevelTargetController::ShowTime(Ref<Node> limit) {
    int seconds = LevelCollection->CopyConfig.TimeOut;
    Ref<Node> time = limit->Find("Time");
    time->SetActive(seconds > 0);
    if (seconds <= 0) return;
    limit->SetActive(true);
    time->Find("Text")->Get<LocalizeTextMeshUi>()->SetText(Utils::ClockText(seconds));
}

// The checks are independent: with both events open, both panels go under the same node.
void LevelTargetController::ShowEventPanels() {
    const InLevelEvents& events = InLevelEvents::Instance();
    if (!LevelCollection->UsesMapRows() || !events.IsOrdinaryMap(LevelCollection->MapId)) return;
    if (Ref box = events.MysteryBox.IfOpen()) box->CreateTargetPanel(view.activityNode, *LevelCollection);
    if (Ref hat = events.MagicHat.IfOpen()) hat->CreateTargetPanel(view.activityNode);
}

}  // namespace cooking
