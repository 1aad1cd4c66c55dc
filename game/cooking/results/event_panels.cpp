/*
 * Opens the two event panels beside a result window, one after the other, and hides chosen nodes
 * while either event describes itself. The nodes react to show and hide events on the bus.
 */
#include "game/cooking/results/event_panels.h"

#include "game/core/events/event_dispatcher.h"

namespace cooking {

Routine OpenStartPanels(Ref<Node> parent, int levelId, const ComboMasterActivityChestConfig* chest, int order) {
    co_await EndOfFrame();
    Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.IfOpen();
    if (master && master->TryOpenStartPanel(parent, levelId, chest, order)) {
        // The order drops only if the first panel did open. From 10, the combo master takes 10 and
        // the streak 9; without the combo master the streak gets 10.
        --order;
        co_await NextFrame();
    }
    if (Ref streak = InLevelEvents::Instance().WinStreak.IfOpen()) streak->OpenStartPanel(parent, levelId, order);
}

void GivesWayToDescriptions::Created() {
    // Listeners are registered with this component as their owner. Either event's hide message
    // shows the nodes again.
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::WIN_STREAK_DES_UI_SHOW, this, &GivesWayToDescriptions::Hide);
    bus.AddEventListener(EventEnum::COMBO_MASTER_DES_UI_SHOW, this, &GivesWayToDescriptions::Hide);
    bus.AddEventListener(EventEnum::WIN_STREAK_DES_UI_HIDE, this, &GivesWayToDescriptions::Show);
    bus.AddEventListener(EventEnum::COMBO_MASTER_DES_UI_HIDE, this, &GivesWayToDescriptions::Show);
}

void GivesWayToDescriptions::SetShown(bool isShown) {
    for (Ref<Node> shown : nodes) shown->SetActive(isShown);
}

}  // namespace cooking
