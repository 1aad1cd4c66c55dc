/*
 * Shows one challenge in its own window and starts it. Open sends the ids along as window data,
 * PrivateAwake binds the nodes and builds the two parts, and OnOpenWindow fills them. The model
 * that Update returns is shared with the boosts, and both button handlers read it from there.
 */
#include "game/home/challenge/infinite_level_ui_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/ui/common_windows.h"

namespace home {

void InfiniteLevelUIController::Open(int levelId, int mapId) {
    UIManager::OpenWindow<InfiniteLevelUIController>("InfiniteLevelUI/InfiniteLevelUI", Data{levelId, mapId});
}

void InfiniteLevelUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.play, &InfiniteLevelUIController::OnPlayButtonClick);
    BindEvent(view.close, &InfiniteLevelUIController::Disappear);
    levelTarget.emplace(view.target);
    levelBoosts.emplace(view.boosts);
    // The index is captured by value, so each button keeps its own.
    for (int i = 0; i < levelBoosts->Boosts.size(); ++i)
        BindEvent(levelBoosts->Boosts[i]->view.button, [this, i] { TellIfBoostIsFree(i); }, false);
}

void InfiniteLevelUIController::OnOpenWindow(const UIWindowData& opening) {
    const Data& data = opening.Get<Data>();
    std::shared_ptr<LevelStartModel> model = levelTarget->Update(data.levelId, data.mapId);
    // Without a model there is nothing to play, so the window leaves before the boosts are
    // touched.
    if (!model) return Disappear();
    levelBoosts->Refresh(model, false);
}

void InfiniteLevelUIController::TellIfBoostIsFree(int index) {
    if (!levelBoosts->model->Boosts[index].IsFree()) return;
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_winstreak_tip_boost_noneed"),
         .HasCloseButton = false});
}

void InfiniteLevelUIController::OnPlayButtonClick() {
    // Stops a second tap from starting the level twice.
    view.play->interactable = false;
    StartChallenge(levelBoosts->model->Row->LevelId, levelBoosts->SelectedBoosts);
}

}  // namespace home
