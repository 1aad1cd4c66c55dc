/*
 * Holds further windows and widgets, which read their points and state from the race model. The
 * posters and the reward window simply disappear when left, while the second announcement goes on
 * to the track. The activity controller at the end passes its calls on to the button, the track
 * and the model.
 */
#include "game/events/race/windows/race_spares.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/utils/utils.h"
#include "game/events/race/windows/race_main_window.h"
#include "game/events/race/windows/race_widgets.h"
#include "game/events/shared/event_rewards.h"

namespace events::race {

Ref<ExpressCompeteIllustratetUIController> ExpressCompeteIllustratetUIController::OpenNoticeUI() {
    return OpenOfRace<ExpressCompeteIllustratetUIController>("ExpressCompeteIllustratetUI");
}

bool ExpressCompeteIllustratetUIController::OnBack() {
    Close();
    ExpressCompeteRankingListMainUIController::OpenMainUI();
    return true;
}

void RacePosterWindow::PrivateAwake() {
    for (const char* button : {"Root/CloseButton", "Root/PlayButton"}) BindEvent(button, [this] { Disappear(); });
}

void ExpressCompeteGetRewardController::PrivateAwake() {
    BindEvent("Root/ClaimButton", [this] { Disappear(); });
}

void ExpressCompeteGetRewardController::OnOpenWindow(const UIWindowData& data) {
    ShowRewards(FindObj("Root/ContentsGroup"), data.Get<List<UIItemData>>());
}

bool ExpressCompeteCandyDiscontinueWarningController::Open(const FailWarning& warning) {
    // The result tells the caller whether the warning was opened. Nothing is shown when it is
    // false.
    if (!Race().IsActivityOpened()) return false;
    OpenOfRace<ExpressCompeteCandyDiscontinueWarningController>("ExpressCompeteCandyDiscontinueWarning", warning);
    return true;
}

void ExpressCompeteCandyDiscontinueWarningController::ShowStake() {
    // What is at stake are the points that this level brings. One text serves both the picture and
    // the message, so the two cannot differ.
    Text points = ToText(Race().GetPlayerScore(LevelId()));
    view.scene->Find("Points/Text")->Get<Label>()->text = points;
    view.text->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "&key.UI_expresscompete_2021_warning_msg", points));
}

void ExpressCompeteGameUIController::SetLevelCollection(const LevelCollection& lc) {
    node->Find("__QuantityText")->Get<Label>()->text = Utils::FormatNumber(Race().GetPlayerScore(lc.LevelId));
}

void ExpressCompeteFlyController::PlyEffectAppear() {
    // StopEffect turns the animator off, so it has to be enabled again before it can play.
    node->Get<Animator>()->SetEnabled(true);
    node->Get<Animator>()->Play("FlyCom_appear");
}

Ref<Node> ExpressCompete2021ActivityController::CreateButton(Ref<Node> parent) {
    // Joining happens in ExpressCompeteButtonController::Create while the race is open. Who has
    // not joined by the time of the rewards gets a null here, and that Create is not reached.
    if (Race().IsActivityInReward() && !Race().GetInvolvedActivity()) return nullptr;
    return ExpressCompeteButtonController::Create(parent);
}

void ExpressCompete2021ActivityController::OpenMainUI() { ExpressCompeteRankingListMainUIController::OpenMainUI(); }

}  // namespace events::race
