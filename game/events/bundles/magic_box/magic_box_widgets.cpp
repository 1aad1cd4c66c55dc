/*
 * Shows the magic box at home and on the win window. Both widgets are created only while the event
 * is open and take the box's icon from the model. The pendant plays the coming win ahead of the
 * count, waits, then asks the model again whether an upgrade is due.
 */
#include "game/events/bundles/magic_box/magic_box_widgets.h"

#include "game/events/bundles/magic_box/magical_sale_controller.h"

namespace events::bundles {

constexpr float BoxBarFillsIn = 0.5f, BoxChangesAfter = 0.6f;

Ref<Node> MagicalSaleButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!MagicBox().IsActivityOpened()) return nullptr;
    MagicBox().SendShowEntryBI();
    Ref button = CreateFrom<MagicalSaleButtonController>(MagicBox().GetResFolder() + "/MagicalSaleButton", parent);
    // The model sends this event after growth and after a purchase, both of which can change the
    // icon.
    button->RefreshOn(EventEnum::MagicBoxUpgrade);
    return button->node;
}

void MagicalSaleButtonController::ShowState() { MagicBox().SetBoxIcon(node->Find("Root/BoxIcon")->Get<Image>()); }

void MagicalSaleButtonController::OnTap() { MagicalSaleController::Open(); }

std::optional<WinWidget> MagicBoxScheduleUIController::Create(Ref<Node> parent, LevelCollection&) {
    if (!MagicBox().IsActivityOpened()) return std::nullopt;
    Ref pendant = CreateFrom<MagicBoxScheduleUIController>(MagicBox().GetResFolder() + "/MagicBoxScheduleUI", parent);
    pendant->Start(pendant->ShowWin());
    return pendant->AsWinWidget();
}

Routine MagicBoxScheduleUIController::ShowWin() {
    int before = MagicBox().GetCurrentProgress(), need = MagicBox().GetCurrentUpgradeNeedProgress();
    MagicBox().SetBoxIcon(view.icon);
    ShowProgress(before, need);
    // With 2 wins of 5, the bar grows from 2/5 to 3/5; a full bar skips this step.
    if (before < need) {
        IsAnimating = true;
        GrowTo(before + 1, need, BoxBarFillsIn);
        co_await Seconds(BoxBarFillsIn);
        IsAnimating = false;
    }

    co_await Seconds(BoxChangesAfter);
    // Read after the wait, since an upgrade is ready only once the win is in the record.
    int nextNeed = MagicBox().SetNextBoxIcon(view.icon);
    if (nextNeed == 0) co_return;
    view.animator->Play("Jump");
    if (nextNeed != need) ShowProgress(0, nextNeed);
}

}  // namespace events::bundles
