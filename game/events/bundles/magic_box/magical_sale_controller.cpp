/*
 * Runs the window in which the box grows. PrivateAwake binds the view and draws the bundle as the
 * record stands; OnOpenWindow then lets the model grow, redraws and picks the animations. The
 * box's clip calls back through OpenReward to bring up the treasure, while Reveal brings in the
 * items by time. Both Refresh and Reveal rely on shownItems, which lists the item cells in their
 * order.
 */
#include "game/events/bundles/magic_box/magical_sale_controller.h"

#include "game/framework/audio_logic_manager.h"
#include "game/store/bundle_cell.h"
#include "game/store/price_label.h"
#include "game/ui/animation_utils.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/reward_rows.h"

namespace events::bundles {

constexpr float BoxBurstsAfter = 1, NewItemsAfter = 1.5f, FirstItemsAfter = 0.5f, BetweenItems = 0.33f;

void MagicalSaleController::Open() {
    // Refresh dereferences both, so without either row no window opens.
    if (MagicBox().Chain() && MagicBox().Bundle())
        UIManager::OpenWindow<MagicalSaleController>(MagicBox().GetUIPath() + "/MagicalSale");
}

void MagicalSaleController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &MagicalSaleController::OnCloseClick);
    BindEvent(view.buy, [] { MagicBox().Purchase(); });
    view.box->node->GetOrAdd<ClipListeners>()->Add(this, "OpenReward", [this](const Text&) { OnAnimationEvent(); });
    CountDown(MagicBox(), view.time);
    Refresh();
}

void MagicalSaleController::Refresh() {
    UpgradeBundleActivityModel& model = MagicBox();
    const UpgradeBundleBundleConfig& bundle = *model.Bundle();
    view.flag->node->SetActive(!bundle.Discount.IsEmpty());
    view.discount->text = bundle.Discount;
    PriceLabel::Show(view.price, model.Chain()->ShopId);
    shownItems = ShowCurrencies(view.rewards, StringUtils::StringToRewardDatas(bundle.Reward));
    ShowRewards(view.items, shownItems);

    // A need of 0 leaves slider and text alone and avoids dividing by it. 3 wins of 5 give 0.6;
    // the cast keeps this from being integer division.
    if (int need = model.GetCurrentUpgradeNeedProgress()) {
        view.slider->SetValue(float(model.GetCurrentProgress()) / need);
        view.progress->text = Format("{0}/{1}", model.GetCurrentProgress(), need);
    }
    view.description->SetTerm(model.IsFull() ? "UI_magicbox_desc_max" : "UI_magicbox_desc");
}

void MagicalSaleController::OnOpenWindow(const UIWindowData&) {
    UpgradeBundleActivityModel& model = MagicBox();
    // CanUpgrade changes the record: when it answers true, Bundle() may already be the next one,
    // and is null if that has no row.
    if (model.CanUpgrade()) {
        if (!model.Bundle()) return Close();
        Start(CommonUtils::DelayWork(BoxBurstsAfter,
                                     [] { AudioLogicManager::Instance().PlaySound("sfx_ui_upgrade_bundle_open"); }));
        // Copied before Refresh overwrites it, so Reveal can tell new items from old.
        List<UIItemData> earlier = shownItems;
        Refresh();
        PlayBox(model.GetUpgradeAnimationName());
        Start(Reveal(earlier, NewItemsAfter));
    } else if (model.CanPlayBoxAnimation()) {
        PlayBox(model.GetBoxAnimationName());
        Start(Reveal({}, FirstItemsAfter));
    } else {
        PlayBox(model.GetBoxAnimationName() + "_idle");
        view.treasure->Play(model.Bundle()->RewardAnimationName + "_idle");
    }
}

void MagicalSaleController::PlayBox(const Text& state) {
    if (!state.IsEmpty()) view.box->Play(state);
}

void MagicalSaleController::OnAnimationEvent() {
    if (!MagicBox().Bundle()) return;
    view.treasure->Play(MagicBox().Bundle()->RewardAnimationName);
    AudioLogicManager::Instance().PlaySound("sfx_ui_upgrade_bundle_item");
}

Routine MagicalSaleController::Reveal(List<UIItemData> seen, float afterSeconds) {
    List<Ref<Node>> cells;
    // Compares ids alone, so an item whose amount has grown counts as seen. With ids 1 and 2 seen
    // and 1, 2, 3 shown, i = 2 picks Child(3).
    for (int i = 0; i < shownItems.size(); ++i)
        if (std::ranges::count(seen, shownItems[i].id, &UIItemData::id) == 0)
            cells.push_back(view.items->Child(i + 1));  // behind their pattern
    if (cells.empty()) co_return;
    // Refresh has shown the flag only if there is a discount; without one it stays hidden at the
    // end.
    bool hasFlag = view.flag->node->IsActive();
    view.flag->node->SetActive(false);
    for (Ref<Node> cell : cells) cell->SetActive(false);

    co_await Seconds(afterSeconds);
    // With three cells and a wait of 0.5 s, they appear at 0.5, 0.83 and 1.16 s, and the flag at
    // 1.49 s.
    for (Ref<Node> cell : cells) {
        cell->SetActive(true);
        cell->Get<Animator>()->Play("appear");
        co_await Seconds(BetweenItems);
    }
    if (!hasFlag) co_return;
    view.flag->node->SetActive(true);
    view.flag->Play("appear");
    AudioLogicManager::Instance().PlaySound("sfx_ui_upgrade_bundle_discount");
}

void MagicalSaleController::OnCloseClick() {
    PopupManager::Instance().FinishCurrentStage(false);
    Close();
}

}  // namespace events::bundles
