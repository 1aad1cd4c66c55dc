/*
 * Runs the prize wheel and then the window that shows the prize. The caller passes in the row
 * already drawn, and the wheel's animation calls back to put that row into the first cell, so the
 * spin itself decides nothing. Claiming runs the callback, opens the reward window and closes the
 * wheel.
 */
#include "game/store/gem_sales/spin_windows.h"

#include "engine/base/random.h"
#include "game/config/texts/amount_texts.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace store {

static void ShowPrize(const StoreSaleBuyGetSpinSpinConfig& prize, Ref<Image> icon, Ref<LocalizeTextMeshUi> quantity) {
    icon->sprite = ResUtil::GetIcon(ResourceId(prize.Type));
    quantity->SetText(StringUtils::AmountText({ResourceId(prize.Type), prize.Value}));
}

void StoreSaleBuyGetSpinSpinController::Open(const SpinTable& spinConfigDic, int rewardId, Function<void()> callback) {
    // An unknown prize opens no window and leaves the callback unrun. This also keeps out an empty
    // table, by whose size ResetRewardUI would divide.
    if (!spinConfigDic.contains(rewardId)) return;
    auto wheel =
        UIManager::OpenWindow<StoreSaleBuyGetSpinSpinController>(StoreSaleBuyGetSpinSpinView::AssetPath4UIWindow);
    wheel->SpinConfigDic = spinConfigDic;
    wheel->RewardId = rewardId;
    wheel->Callback = std::move(callback);
    // Starts on an arbitrary row, so the prize is not given away by the opening layout. The
    // maximum keeps the upper bound above 1 for a table of one row.
    wheel->ResetRewardUI(SharedRandom().IntBelow(1, std::max(spinConfigDic.size(), 2)));
}

void StoreSaleBuyGetSpinSpinController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.spinButton, &StoreSaleBuyGetSpinSpinController::OnClickSpinButton);
    BindEvent(view.claimButton, &StoreSaleBuyGetSpinSpinController::OnClickClaimButton);
    // RewardId is read when the clip fires, not here, so Open may set it after the window exists.
    view.mainGroup.node->Add<ClipListeners>()->Add(this, "OnChangeIcon",
                                                   [this](const Text&) { ResetRewardUI(RewardId); });
}

// A table with fewer rows than the wheel has fields goes round more than once.
void StoreSaleBuyGetSpinSpinController::ResetRewardUI(int firstId) {
    List<int> ids = SpinConfigDic.Keys();
    std::ranges::sort(ids);
    // With ids 1 to 6 and firstId 5, the ten cells show 5, 6, 1, 2, 3, 4, 5, 6, 1, 2. An id that
    // is not found starts at the lowest.
    int next = std::max(ids.IndexOf(firstId), 0);
    for (auto* cell : {&view.cell1, &view.cell2, &view.cell3, &view.cell4, &view.cell5, &view.cell6, &view.cell7,
                       &view.cell8, &view.cell9, &view.cell10})
        ShowPrize(SpinConfigDic.at(ids[next++ % ids.size()]), (*cell)->iconImage, (*cell)->quantityText);
}

void StoreSaleBuyGetSpinSpinController::OnClickSpinButton() {
    view.spinButton->interactable = false;
    view.mainGroup->Play("Spin_Play");
    clatter = AudioLogicManager::Instance().PlaySound("sfx_shopsale_spin", false);
}

// The back key leaves it while it turns.
void StoreSaleBuyGetSpinSpinController::OnCloseWindow(bool) { AudioLogicManager::Instance().StopSoundById(clatter); }

void StoreSaleBuyGetSpinSpinController::OnClickClaimButton() {
    view.claimButton->interactable = false;
    // Callback is emptied before it runs, so the wheel cannot grant the same prize twice.
    std::exchange(Callback, {})();
    StoreSaleBuyGetSpinRewardController::Open(SpinConfigDic.at(RewardId));
    Disappear();
}

void StoreSaleBuyGetSpinRewardController::Open(const StoreSaleBuyGetSpinSpinConfig& prize) {
    auto window =
        UIManager::OpenWindow<StoreSaleBuyGetSpinRewardController>(StoreSaleBuyGetSpinRewardView::AssetPath4UIWindow);
    // Needs the view that PrivateAwake binds, so it must come after OpenWindow.
    ShowPrize(prize, window->view.iconImage, window->view.quantityText);
    AudioLogicManager::Instance().PlaySound("sfx_shopsale_spin_show");
}

void StoreSaleBuyGetSpinRewardController::PrivateAwake() {
    view.Bind(node);
    BindEvent("Root/OkButton", &StoreSaleBuyGetSpinRewardController::Disappear);
}

}  // namespace store
