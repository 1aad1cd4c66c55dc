// The small windows that the seasons have in common: the announcement, and the look at their buildings in the town.
#pragma once

#include "game/events/shared/town_preview_window.h"

namespace events {

// Its template has the children of an <events.notice>.
class EventNoticeWindow : public EventWindow {
public:
    // Ends the popup stage.
    bool OnBack() override;

protected:
    virtual ActivityEntity& Event() const = 0;
    // The window has closed by then.
    virtual void OnPlay() = 0;

    void PrivateAwake() override;
};

// However it closes, the town comes back to life. Its button brings back the window that has stepped aside.
class BuildingPreviewWindow : public TownPreviewWindow {
public:
    // One of the two, right after opening: the whole area with them, or them from nearby.
    void ShowArea(int areaId, const List<int>& buildingIds);
    void ShowClosely(const List<int>& buildingIds);

protected:
    void LeadBack() override;
    void OnCloseWindow(bool) override;

private:
    List<int> buildings;
};

}  // namespace events
