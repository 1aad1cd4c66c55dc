/*
 * Turns the state of a level into the title, loss display and star icons that its windows share.
 * LevelCollection must be set before LevelTitle, ShowLoss or ShowStars is called, since they read
 * it without a check. SetPassNode and SetFailedNode work on their arguments alone, and ShowLoss
 * uses both.
 */
#include "game/cooking/screens/level_window.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_rows.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/utils/utils.h"

namespace cooking {

Text LevelWindow::Localized(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

Text LevelWindow::Localized(TextView key, int number) {
    return LocalizationManager::Instance().GetLocalizedStringWithFormat(key, number);
}

// Extra mode is asked first, so it wins over a continuous pass on the same map. The pass index is
// raised by one for display: index 0 reads as 1.
Text LevelWindow::LevelTitle() const {
    if (LevelCollection->IsExtraMode()) return Localized("&key.UI_qv_challengemode_modename");
    if (Ref pass = InLevelEvents::Instance().ContinuousPassOf(LevelCollection->MapId))
        return Localized("&key.UI_ContinuousPass_start_title", pass->GetCurIndex(true) + 1);
    return Localized("&key.UI_levelstart_level_empty") + LevelCollection->CopyConfig.DisplayID;
}

void LevelWindow::ShowLoss(LossView& loss) const {
    const LevelResult& result = LevelCollection->LevelResult;
    // FailedType::Non matches none of the rule icons, so this hides the rule node exactly when the
    // next line shows the target.
    SetFailedNode(loss.brokenRule, {result.TriggeredFailedType});
    loss.pass->SetActive(result.TriggeredFailedType == FailedType::Non);
    SetPassNode(loss.pass, result.PassType);
    // The floor of 1 avoids a division by zero when the target is 0. A score of 30 against 40
    // fills 0.75 of the bar.
    loss.progress->SetValue(float(result.CurrentScore) / float(std::max(result.NeedScore, 1)));
    loss.progressText->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormats(
        "UI_qv_help_fail_number", {Utils::FormatNumber(result.CurrentScore), Utils::FormatNumber(result.NeedScore)}));
}

void LevelWindow::ShowStars(Node& stars) const {
    int won = CommonUtils::GetSubLevelFromLevelId(LevelCollection->LevelId);
    for (int star = 1; star <= SubLevelCount; ++star) stars.Find(Format("Star{0}/Won", star))->SetActive(star <= won);
}

void LevelWindow::SetPassNode(Ref<Node> target, LevelPassType type) {
    for (LevelPassType icon : {LevelPassType::Coin, LevelPassType::Dish, LevelPassType::Like})
        target->Find(NameOf(icon))->SetActive(icon == type);
}

void LevelWindow::SetFailedNode(Ref<Node> rules, const List<FailedType>& types) {
    bool showsAny = false;
    for (FailedType icon : {FailedType::Throw, FailedType::Scorch, FailedType::Angry}) {
        // FailedType::All lights all three icons, whatever else the list holds.
        bool isForbidden = types.Contains(icon) || types.Contains(FailedType::All);
        rules->Find(NameOf(icon))->SetActive(isForbidden);
        showsAny |= isForbidden;
    }
    rules->SetActive(showsAny);
}

}  // namespace cooking
