/*
 * Fills the three target widgets of a level from its config row and opens a tip when one is
 * tapped. Refresh keeps a pointer to the row, which the tap handlers read again, so it must run
 * before the first tap and the row must outlive these widgets.
 */
#include "game/cooking/start/level_targets.h"

#include "game/config/texts/localization_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/utils/utils.h"
#include "game/ui/clicks.h"
#include "game/ui/tips/tip_box_controller.h"

namespace cooking {

// By LevelPassType.
constexpr TextView PassNodeNames[] = {"Coin", "Dish", "Like", "Combo"};
// Parallel to PassNodeNames: both are indexed by LevelPassType, so a new type needs an entry in
// each, at the same place.
constexpr TextView PassTipKeys[] = {"&key.UI_target_goal_coins", "&key.UI_target_goal_dishes",
                                    "&key.UI_target_goal_likes", "&key.UI_target_goal_combocoins"};

struct ShownRule {
    FailedType type;
    TextView node, tipKey;
};
constexpr ShownRule ShownRules[] = {{FailedType::Throw, "Throw", "&key.UI_target_goal_no_throw_away"},
                                    {FailedType::Scorch, "Scorch", "&key.UI_target_goal_no_burn"},
                                    {FailedType::Angry, "Angry", "&key.UI_target_goal_no_customer_leave"}};

// Prefabs may lack a child; it is then skipped.
static void ShowIfThere(Ref<Node> parent, TextView child, bool isShown) {
    if (Ref<Node> found = parent->Find(child)) found->SetActive(isShown);
}

static void WriteIfThere(Ref<Node> parent, TextView child, const Text& text) {
    if (Ref<Node> found = parent->Find(child)) found->Get<LocalizeTextMeshUi>()->SetText(text);
}

LevelTargets::LevelTargets(Ref<Node> node)
    : pass(node->Find("Targets/Target1")), rule(node->Find("Targets/Target2")), limit(node->Find("Targets/Target3")) {
    // The three nodes must exist, as they are used at once; one without a Button simply takes no
    // taps.
    if (Ref<Button> button = pass->Get<Button>()) OnClick(button, this, &LevelTargets::OnClickPass);
    if (Ref<Button> button = rule->Get<Button>()) OnClick(button, this, &LevelTargets::OnClickRule);
    if (Ref<Button> button = limit->Get<Button>()) OnClick(button, this, &LevelTargets::OnClickLimit);
}

void LevelTargets::Refresh(const LevelStartModel& model) {
    level = model.Row;
    ShowPass();
    ShowRule();
    ShowLimit();
}

void LevelTargets::ShowPass() {
    WriteIfThere(pass, "Text", Utils::FormatNumber(level->LevelPassValue));
    // Every child is set, so nothing remains on from the level shown before: with type 1, "Dish"
    // shows and the other three hide.
    for (int type = 0; type < std::ssize(PassNodeNames); ++type)
        ShowIfThere(pass, PassNodeNames[type], type == int(level->LevelPassType));
}

// There is room for one: the last.
void LevelTargets::ShowRule() {
    // An empty list counts as Non and hides the whole node. With Throw and then Angry in the list,
    // the icon is that of Angry.
    FailedType last = level->LevelFailType.empty() ? FailedType::Non : level->LevelFailType.back();
    rule->SetActive(last != FailedType::Non);
    for (const ShownRule& shown : ShownRules) ShowIfThere(rule, shown.node, shown.type == last);
}

void LevelTargets::ShowLimit() {
    limit->SetActive(level->TimeOut > 0);
    ShowIfThere(limit, "Time", true);
    ShowIfThere(limit, "Pepole", false);
    WriteIfThere(limit, "Time/Text", Utils::ClockText(level->TimeOut));
}

void LevelTargets::OnClickPass() {
    TextView key = PassTipKeys[int(level->LevelPassType)];
    TipBoxController::Open(
        LocalizationManager::Instance().GetLocalizedStringWithFormat(key, Utils::FormatNumber(level->LevelPassValue)),
        pass, 0, 0);
}

void LevelTargets::OnClickRule() {
    Text tip = "";
    // There is no break, so that a later rule overwrites an earlier one: Throw and then Angry ends
    // with the text for Angry, matching the icon from ShowRule.
    for (FailedType type : level->LevelFailType)
        for (const ShownRule& shown : ShownRules)
            if (shown.type == type) tip = LocalizationManager::Instance().GetLocalizedString(shown.tipKey);
    TipBoxController::Open(tip, rule, 0, 0);
}

void LevelTargets::OnClickLimit() {
    TipBoxController::Open(LocalizationManager::Instance().GetLocalizedString("&key.UI_target_goal_times"), limit, 0,
                           0);
}

}  // namespace cooking
