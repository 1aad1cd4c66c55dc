/*
 * Gives event windows a countdown that closes them when their event is over, and a slot for one
 * other window that is hidden meanwhile. The slot is emptied whenever its window is shown again or
 * closed. The help window builds on this: going back from it restores the hidden window. The last
 * function puts the rebuilding reminder before the levels where it is due.
 */
#include "game/events/shared/event_window.h"

#include "game/core/events/event_dispatcher.h"
#include "game/core/events/resource_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/progress/client_mgr.h"
#include "game/ui/popup_manager.h"

namespace events {

// --- stepping aside --------------------------------------------------------------------------------------------------

void EventWindow::PushCacheUI(Ref<Component> tempCachedUI) {
    cachedUI = tempCachedUI;
    // Null is accepted: it empties the slot and hides nothing.
    if (cachedUI) As<ITempCacheUI>(cachedUI.Get())->HideTemp();
}

ITempCacheUI* EventWindow::TakeCachedUI() {
    // The slot is emptied before the window is used, so a second pop or clear finds nothing to do.
    Ref<Component> taken = std::exchange(cachedUI, nullptr);
    return taken ? As<ITempCacheUI>(taken.Get()) : nullptr;
}

void EventWindow::PopTempCahcedUI() {
    if (ITempCacheUI* window = TakeCachedUI()) window->ReShow();
}

void EventWindow::ClearTempCachedUI() {
    if (ITempCacheUI* window = TakeCachedUI()) window->Close();
}

// --- counting down ---------------------------------------------------------------------------------------------------

void EventWindow::CountDown(ActivityEntity& event, Ref<Label> timeLeft) {
    countedEvent = &event;
    timer = timeLeft;
    // Enabled returns early until countedEvent is set, so it has to run again here. The qualified
    // name calls this class's version even if a subclass overrides it.
    EventWindow::Enabled();
}

void EventWindow::Enabled() {
    if (!countedEvent) return;
    if (timer) timer->text = countedEvent->GetActivityLeftTimeString();
    CallEvery(this, 1, 1, &EventWindow::Tick, "countdown");
}

// What the window has won and not shown yet is the player's already, and no flight will tell of it.
static void TellBarsAtHome() {
    using enum ResourceId;
    for (ResourceId id : {Coin, Gem, RedGem, Key, Energy})
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::None));
}

void EventWindow::Tick() {
    if (!IsWindowOpened()) return;
    // The window that stepped aside is brought back before this one closes. The return keeps
    // EverySecond from running for an event that is over.
    if (IsOver(*countedEvent)) {
        TellBarsAtHome();
        // The popups of the way home may be waiting for this window's close button.
        PopupManager::Instance().FinishCurrentStage(true);
        PopTempCahcedUI();
        return Close();
    }
    if (timer) timer->text = countedEvent->GetActivityLeftTimeString();
    EverySecond();
}

// --- help ------------------------------------------------------------------------------------------------------------

void EventHelpWindow::PrivateAwake() {
    BindEvent("Root/BottomBtn", [this] { OnBack(); });
}

void EventHelpWindow::OnOpenWindow(const UIWindowData&) {
    // Without a sound soundId stays empty, and closing has nothing to stop.
    if (!Sound().empty()) soundId = AudioLogicManager::Instance().PlaySound(Sound(), false);
}

void EventHelpWindow::OnCloseWindow(bool) {
    // The id is cleared as it is taken, so the same sound is not stopped twice.
    if (soundId) AudioLogicManager::Instance().StopSoundById(*std::exchange(soundId, std::nullopt));
}

bool EventHelpWindow::OnBack() {
    PopupManager::Instance().FinishCurrentStage(false);
    Close();
    PopTempCahcedUI();
    return true;
}

void RemindOfRebuildingThen(Function<void()> openLevels) {
    // The reminder receives `openLevels` as its callback; returning here keeps the levels from
    // also being opened directly.
    if (ClientMgr::Instance().IsCollectedCurrentAreaKeys()) return RebuildController::Open(openLevels, {});
    openLevels();
}

}  // namespace events
