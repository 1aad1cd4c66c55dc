/*
 * Runs a window with two ways out, and closes it before calling the action that belongs to the
 * tapped button. Open creates the window and hands it both actions. The rebuild way also turns the
 * view to the node the town suggests and points a hand at its bubble.
 */
#include "game/home/screen/rebuild_controller.h"

#include "game/core/events/event_dispatcher.h"
#include "game/deco/deco_manager.h"
#include "game/guide/ui_guide_custom_controller.h"
#include "game/ui/popup_manager.h"

namespace home {

void RebuildController::Open(Function<void()> onClosedClick, Function<void()> onRebuildClick) {
    UIManager::OpenWindow<RebuildController>("Rebuild/Rebuild")->SetAction(onClosedClick, onRebuildClick);
}

// Both are later called without a check, so a caller has to supply both.
void RebuildController::SetAction(Function<void()> onClosed, Function<void()> onRebuild) {
    onClosedClick = onClosed;
    onRebuildClick = onRebuild;
}

void RebuildController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &RebuildController::OnCloseButtonClick);
    BindEvent(view.rebuild, &RebuildController::OnRebuildButtonClick);
}

void RebuildController::OnCloseButtonClick() {
    Disappear();
    onClosedClick();
}

// No popup may come between the player and the bubble.
void RebuildController::OnRebuildButtonClick() {
    PopupManager::Instance().BreakPopupChecking();
    Disappear();
    onRebuildClick();
    // Sent at once and not queued, because its listeners must have acted before the bubble is
    // looked up below.
    EventDispatcher::Instance().DispatchEventImmediately(EventEnum::HIDE_NODE_BUY);  // the hand points at a small one
    Ref world = DecoManager::Current()->CurrentWorld;
    // When there is no bubble, the view still moves but no guide opens.
    world->LookAtSuggestNode(true);
    if (Ref<Node> bubble = world->GetSuggestNodeBubble())
        UIGuideCustomController::Open(
            {.TargetList = {bubble}, .ShowHandArrow = true, .ClickAnyWhereToClose = true, .ClearMask = true});
}

}  // namespace home
