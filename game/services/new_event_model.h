// The server's announcements, of which the game reads two: that there is a newer version, and that this one brings a
// present. The launch fetches them.
#pragma once

#include "game/core/singletons.h"
#include "game/net/messages/others.h"

namespace services {

enum class NewEventType {
    None,
    Update,  // there is a newer version
    Reward,  // this version brings a present
};

class NewEventModel : public Singleton<NewEventModel> {
public:
    struct EventContent {
        Announcement announcement;
        NewEventType eventType = NewEventType::None;
        int version = 0;
        bool open = true;  // the player meets its conditions
    };

    List<EventContent> EventContentList;
    int LatestVersion = 0;  // of the last announcement of a present

    void GetUpdateInfo();
    // Of each type only the first one counts.
    static bool GetOpenState(NewEventType eventType);
    Text GetCustomizeMsg(NewEventType eventType) const;

private:
    void Take(const SListAnnouncements& answer);
    const EventContent* FirstOf(NewEventType eventType) const;
};

}  // namespace services
