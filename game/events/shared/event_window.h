// What the windows of events have in common: they count down, and they step aside for each other.
//
//     void PrivateAwake() override {
//         view.Bind(node);
//         CountDown(FairModel::Instance(), view.timer);
//         BindEvent(view.help, [this] { FairHelpController::Open()->PushCacheUI(this); });
//     }
#pragma once

#include "engine/ui/label.h"
#include "game/live/activity_entity.h"
#include "game/ui/home_screen.h"

namespace events {

class EventWindow : public UIWindowController, public ITempCacheUI {
public:
    void HideTemp() override { node->SetActive(false); }
    void ReShow() override { node->SetActive(true); }
    void Close() override { CloseWindowWithinUIMgr(); }

    // Hides that window, which must be an ITempCacheUI, until one of the two below.
    void PushCacheUI(Ref<Component> tempCachedUI);
    void PopTempCahcedUI();    // shows it again
    void ClearTempCachedUI();  // closes it

    void Enabled() override;

protected:
    // From now on EverySecond runs, and the window closes when the event does. The label may be none.
    void CountDown(ActivityEntity& event, Ref<Label> timeLeft = nullptr);
    virtual void EverySecond() {}
    virtual bool IsOver(ActivityEntity& event) const { return !event.IsActivityOpened(); }

private:
    void Tick();
    ITempCacheUI* TakeCachedUI();

    Ref<Component> cachedUI;
    ActivityEntity* countedEvent = nullptr;
    Ref<Label> timer;
};

// Null unless it is open; it may have stepped aside.
template <class Window>
Ref<Window> OpenedWindow() {
    Ref<Window> window = UIManager::GetOpenedWindow<Window>();
    return window && window->IsWindowOpened() ? window : nullptr;
}

// The rules in three pictures; its template is an <events.help>. Closing ends the popup stage and brings back the
// window that has stepped aside.
class EventHelpWindow : public EventWindow {
public:
    bool OnBack() override;

protected:
    // Plays while the window is open.
    virtual TextView Sound() const { return {}; }

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;

private:
    std::optional<int> soundId;
};

// What an event's Play button does: `openLevels` runs at once, or when the player has turned down the reminder that his
// keys are waiting to be spent.
void RemindOfRebuildingThen(Function<void()> openLevels);

}  // namespace events
