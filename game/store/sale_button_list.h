// A place among the sales at the top of the home screen. It holds one button at most, and is hidden while that has
// nothing to show. The list itself sits on the home screen, so that it goes on counting meanwhile.
#pragma once

#include "game/core/events/event_dispatcher.h"
#include "game/ui/home_screen.h"

namespace store {

class SaleButtonList : public Component {
public:
    // Once for each home screen.
    template <class Kind>
    static void AddToHome() {
        HomeScreen::Opened()->node->GetOrAdd<Kind>();
    }

protected:
    // For Created. It reloads now, and at each of the two events.
    void TakePlace(TextView name, const EventName& first, const EventName& second);
    // In place of the earlier one, from a template below Prefabs/UI/Cooking/; none if that is missing.
    Ref<Node> CreateButton(const Text& path);
    void RemoveButton() { place->DestroyChildrenNow(); }

    virtual void ReloadFromData() = 0;
    // After a reload, and once a second. False hides the place.
    virtual bool RefreshButton() = 0;

private:
    void Reload();
    void Tick() { place->SetActive(RefreshButton()); }

    Ref<Node> place;
};

}  // namespace store
