/*
 * Shows a won level with its rewards, saves the win while the window is being set up, and leads
 * home. Init works out the win, fills the rows, saves, and then starts three routines that run
 * side by side: the coin count, the fireworks and the event panels. The buttons stay locked until
 * the last of these has finished. Both buttons end in OnResultSaved, which only passes on what was
 * paid already.
 */
#include "game/cooking/results/win/level_completed_ui_controller.h"

#include "engine/base/random.h"
#include "engine/ui/canvas.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/event_panels.h"
#include "game/cooking/results/result_hooks.h"
#include "game/cooking/results/result_reports.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/save/storage_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr float CoinCountSeconds = 1, SecondsToEventPanels = 1;
constexpr float ShortestFireworkSeconds = 1, LongestFireworkSeconds = 1.5f;
constexpr int CompletedPanelsAbove = 5;  // sorting orders

void LevelCompletedUIController::Open(Ref<cooking::LevelCollection> level,
                                      const ComboMasterActivityChestConfig* chest) {
    Ref window = UIManager::OpenWindow<LevelCompletedUIController>("Cooking/LevelFinish/LevelCompletedUI");
    // The chest is set before Init, which starts the routine that hands it to the event panels.
    window->chest = chest;
    window->Init(level);
}

Ref<LevelCompletedUIController> LevelCompletedUIController::GetUI() {
    return UIManager::GetOpenedWindow<LevelCompletedUIController>();
}

// Panels that open over this window add to this order; without a canvas they count from 0.
int LevelCompletedUIController::GetSortingOrder() const { return WindowCanvas ? *WindowCanvas->order : 0; }

void LevelCompletedUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = false;
    view.Bind(node);
    node->Add<GivesWayToDescriptions>()->nodes = {view.root, view.events};
    BindEvent(view.next, &LevelCompletedUIController::OnClickNext);
    BindEvent(view.close, &LevelCompletedUIController::OnClickClose);
}

void LevelCompletedUIController::Init(Ref<cooking::LevelCollection> level) {
    LevelCollection = level;
    // The win is worked out before it is saved, because it asks whether the level had been passed.
    // The rows and the coin count read it afterwards.
    win.emplace(*level);
    ShowRewards();
    ShowEventGains();
    level->GameUICtr->ResetComboUI();
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_victory");
    ReportFirstLevelWon(level->LevelId);
    // Saved and written to disk before any routine starts, so leaving in the middle of the count
    // loses nothing.
    win->SaveCompletedResult();
    StorageManager::Instance().SaveToLocal();
    Start(CountCoins());
    Start(LaunchFireworks());
    Start(CheckStart());
}

void LevelCompletedUIController::ShowRewards() {
    // A row whose amount is 0 is hidden, as keys and gems are on a replay.
    auto show = [](const LevelCompletedView::Target& target, int amount) {
        target.Root()->SetActive(amount > 0);
        target.amount->SetText(Utils::FormatNumber(amount));
    };
    view.title->SetText(LevelTitle());
    ShowStars(*view.stars);
    view.comboRow->SetActive(LevelCollection->ComboMgr->MaxComboRecord > 0);
    view.bestCombo->SetText(ToText(LevelCollection->ComboMgr->MaxComboRecord));
    show(*view.experience, LevelCollection->LevelResult.CookerExpGain());
    show(*view.gems, win->Gems);
    show(*view.keys, win->Keys);
    view.comboCoins->amount->SetText(Format("+{0}", LevelCollection->LevelResult.ComboCoin));
}

void LevelCompletedUIController::ShowEventGains() {
    Ref ranking = InLevelEvents::Instance().RankingOf(*LevelCollection);
    if (ranking && ranking->CollectsSmiles())
        ranking->CreateLevelShow(view.smiles, LevelCollection->LevelResult.CurrentSmileCount);
    CreateCandyQuantity(view.events, *LevelCollection);
    // The same condition decides in LevelWin whether the fund's score is added, so the two have to
    // change together.
    if (!win->IsCompletedReunlockLevel) CreateCookingFundExp(view.fund, LevelCollection->MapId);
}

// --- motions ---------------------------------------------------------------------------------------------------------

Routine LevelCompletedUIController::PlayState(Text state) {
    view.animator->Play(state);
    co_await Seconds(CommonUtils::GetAnimTime(view.animator, state));
}

// With the boost the takings double before the player's eyes, and the combo's coins come on top.
Routine LevelCompletedUIController::CountCoins() {
    const LevelResult& result = LevelCollection->LevelResult;
    // Takings of 120 and a combo of 10 make a total of 130. With the boost the label starts at 60,
    // counts to 120, and then to 130 once the combo row has appeared. Without it the label shows
    // 130 from the start, and the combo row only appears beside it.
    int total = win->RewardCoinsBeforeVideo, combo = result.ComboCoin, takings = total - combo;
    bool isDoubled = result.UseDoubleCoinBoost();
    Ref<Label> coins = view.coins->amount->GetTmpText();
    view.coins->amount->SetText(Utils::FormatNumber(isDoubled ? takings / 2 : total));

    co_await PlayState("Completed_appear");
    if (isDoubled) {
        co_await PlayState("Completed_doubleCoin");
        co_await CommonUtils::CountLabel(coins, takings / 2, takings, CoinCountSeconds);
    }
    if (combo > 0) {
        view.comboCoins->Root()->SetActive(true);
        co_await PlayState("Completed_Combo");
        if (isDoubled) co_await CommonUtils::CountLabel(coins, takings, total, CoinCountSeconds);
    }
    view.animator->Play("Completed_normal");
}

// Never the same one twice in a row.
Routine LevelCompletedUIController::LaunchFireworks() {
    int count = view.fireworks->ChildCount();
    // The step runs from 1 to count - 1, so it can't come back to the same child: with 4 children
    // and 3 just shown, steps 1 to 3 lead to 0, 1 or 2. It needs at least two children to choose
    // from, and the loop has no end of its own.
    for (int next = SharedRandom().IntBelow(0, count);; next = (next + SharedRandom().IntBelow(1, count)) % count) {
        // Read anew each round, so a change of the flag shows with the next firework.
        view.fireworks->SetActive(!StopEffect);
        // Switching the child off and on again restarts an effect that has been played before.
        view.fireworks->Child(next)->SetActive(false);
        view.fireworks->Child(next)->SetActive(true);
        co_await RealSeconds(SharedRandom().Float(ShortestFireworkSeconds, LongestFireworkSeconds));
    }
}

// --- events, and the way home ----------------------------------------------------------------------------------------

Routine LevelCompletedUIController::CheckStart() {
    EnableButtons(false);
    co_await Seconds(SecondsToEventPanels);
    // Whoever handles the combo reward must call this in the end, since it leads to the step that
    // unlocks the buttons. When no reward opens, it is called right here.
    Function<void()> next = OwnedCall(this, [this] { Start(CheckActivityPendant()); });
    Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.IfOpen();
    if (!master || !master->TryOpenReward(*LevelCollection, chest, next)) next();
}

Routine LevelCompletedUIController::CheckActivityPendant() {
    // Waits until the panels are done before the buttons unlock, and sorts them 5 above this
    // window, whatever its own order is.
    co_await OpenStartPanels(view.events, LevelCollection->LevelId, chest, GetSortingOrder() + CompletedPanelsAbove);
    EnableButtons(true);
}

void LevelCompletedUIController::EnableButtons(bool areEnabled) {
    view.next->interactable = view.close->interactable = areEnabled;
}

void LevelCompletedUIController::OnClickNext() {
    OnResultSaved(true);
    ReportWinLeft(LevelCollection->LevelId);
}

bool LevelCompletedUIController::OnBack() {
    // While the buttons are locked the back key does nothing, but it still counts as handled.
    if (view.close->interactable) OnClickClose();
    return true;
}

void LevelCompletedUIController::OnResultSaved(bool recommendLevel) {
    // The parameters shared with the win window come from LevelWin; coins, gems and keys are added
    // here. Next asks for a recommended level on the way home, close doesn't.
    FsmParamDecoration param = win->HomeParam(recommendLevel);
    param.RewardCoins = win->RewardCoinsBeforeVideo;
    param.RewardDiamond = win->Gems;
    param.RewardFragment = win->Keys;
    Disappear();
    GoHome(param);
}

}  // namespace cooking
