/*
 * Runs what reward windows share: one row filled with items, and a tap that closes. A derived
 * window calls UseRow first, as AddItem creates into that row, and FitRow last.
 */
#include "game/ui/rewards/reward_window.h"

#include "engine/assets/template.h"
#include "engine/ui/layout.h"
#include "game/assets/resources_manager.h"

namespace ui {

constexpr float SecondsUntilClosable = 0.5f;
constexpr float RoomBesideRewards = 48;

void RewardWindow::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.anywhere, &RewardWindow::OnCloseClick, false);
}

void RewardWindow::OnOpenWindow(const UIWindowData&) {
    CallAfter(this, SecondsUntilClosable, [this] { closeEnable = true; });
}

void RewardWindow::UseRow(Ref<Node> chosen) {
    row = chosen;
    for (Ref<Node> either : {Ref<Node>(view.rowForFew), Ref<Node>(view.rowForMany)}) {
        either->DestroyChildren();
        either->SetActive(either == chosen);
    }
}

Ref<CommonGetRewardItemController> RewardWindow::AddItem() {
    Ref<Template> item = ResourcesManager::Instance().LoadResource<Template>(RewardItemTemplate());
    return item->Create(row)->Add<CommonGetRewardItemController>();
}

void RewardWindow::FitRow() {
    // The row's width is read next, so the layout must already count the new items.
    LayOutNow(row);
    // Shrinks but never enlarges: a node 1000 wide leaves 952, so a row of 1904 gets 0.5.
    row->SetLocalScale(std::min(1.0f, (node->Width() - RoomBesideRewards) / row->Width()));
}

void RewardWindow::OnCloseClick() {
    // Taking the flag and clearing it in one step lets a second tap do nothing.
    if (!std::exchange(closeEnable, false)) return;
    CloseWindowWithinUIMgr();
    onClosed();
}

}  // namespace ui
