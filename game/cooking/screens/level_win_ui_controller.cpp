/*
 * Shows the result of a won level and takes the player home from it. PrivateAwake binds the view
 * and adds the currency bars, then Init saves the win and keeps the returned rewards, which
 * ShowResult and the Continue click both read. Continue or Back starts the reward flights, and
 * OnNumberAnimationEnd then calls OnResultSaved to close the window and go home. The flag
 * isClickContinue ties these steps together: it lets one click through, and it keeps a bar
 * animation that ends before the click from closing the window.
 */
#include "game/cooking/screens/level_win_ui_controller.h"

#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace cooking {

void LevelWinUIController::Open(Ref<cooking::LevelCollection> lvCollection,
                                const ComboMasterActivityChestConfig* chest) {
    Ref window = UIManager::OpenWindow<LevelWinUIController>("Cooking/LevelFinish/LevelWinUI");
    window->Chest = chest;
    window->Init(lvCollection);
}

// The bars read their amounts before the win is paid, and count up when its icons land.
void LevelWinUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    view.coinBar->Add<HomeCoinNum>();
    view.keyBar->Add<KeyNum>();
    BindEvent(view.continueButton, &LevelWinUIController::OnClickCompletedButton);
}

void LevelWinUIController::Init(Ref<cooking::LevelCollection> levelCollection) {
    LevelCollection = levelCollection;
    // Must come before ShowResult, which fills the reward rows from `rewards`.
    rewards = SaveWin(*levelCollection);
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_victory");
    levelCollection->GameUICtr->ResetComboUI();
    ShowResult();
}

static void ShowWinReward(LevelWinView::Reward& row, int count) {
    row.Root()->SetActive(count > 0);
    row.amount->SetText(Format("{0:N0}", count));
}

void LevelWinUIController::ShowResult() {
    const LevelResult& result = LevelCollection->LevelResult;
    // Each sub-level is a star of its level.
    int stars = CommonUtils::GetSubLevelFromLevelId(LevelCollection->LevelId);
    for (int star = 1; star <= SubLevelCount; ++star)
        view.stars->Find(Format("Star{0}/Won", star))->SetActive(star <= stars);
    view.level->SetText(Format("{0} · {1}", LevelTitle(), Localized(LevelCollection->WorldMapConfig->MapName)));

    ShowWinReward(*view.coins, rewards.coins);
    ShowWinReward(*view.keys, rewards.keys);
    view.box->SetActive(rewards.hasBox);

    // The greatest key of the combo map is the best combo: keys 3 and 5 show ×5, and an empty map
    // shows ×0.
    int bestCombo = 0;
    for (int count : result.ComboCountMap.Keys()) bestCombo = std::max(bestCombo, count);
    view.bestCombo->SetText(Format("×{0}", bestCombo));
    view.guests->SetText(ToText(result.ServeCustomerCount));
}

void LevelWinUIController::OnClickCompletedButton() {
    // Back calls this method too, so disabling the button alone would not stop a second round of
    // flights.
    if (std::exchange(isClickContinue, true)) return;
    view.continueButton->interactable = false;
    // Without coins there is no coin animation to wait for, so the window closes at once.
    if (rewards.coins < 1) return OnResultSaved();
    FlyReward(*view.coins, ResourceId::Coin, rewards.coins);
    FlyReward(*view.keys, ResourceId::Key, rewards.keys);
}

bool LevelWinUIController::OnBack() {
    OnClickCompletedButton();
    return true;
}

void LevelWinUIController::FlyReward(LevelWinView::Reward& row, ResourceId id, int count) {
    if (count > 0) ResUtil::FlyToResBar(HostKind(), id, count, row.icon);
}

Ref<Node> LevelWinUIController::GetResTransform(ResourceId resourceId) {
    Ref<Node> bar;
    if (resourceId == ResourceId::Coin) bar = view.coinBar;
    if (resourceId == ResourceId::Key) bar = view.keyBar;
    return bar ? bar->Find("BgImage/__Image") : nullptr;
}

void LevelWinUIController::OnNumberAnimationEnd() {
    // Coins and keys fly separately, so the window must still be open for the end of an animation
    // to start the way home.
    if (isClickContinue && IsWindowOpened()) OnResultSaved();
}

void LevelWinUIController::OnResultSaved() {
    Disappear();
    GoHome(*LevelCollection, true);
}

}  // namespace cooking
