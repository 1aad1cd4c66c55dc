// The player's switch for local notifications, and their schedule. The game never sends one.
#pragma once

#include "engine/base/calendar.h"
#include "engine/base/list.h"
#include "game/core/sub_system.h"

namespace framework {

class NotificationSubsystem : public GlobalSystem<NotificationSubsystem>, public IPauseListener {
public:
    // Kept in the save.
    void SetNotification(bool on);
    bool IsNotificationOn() const;

    // Reads the schedule from the global settings. A time that can't be read is the present one.
    void OnGameResReady();
    const List<int>& Days() const { return days; }
    DateTime Time() const { return time; }

    void OnPauseChanged(bool pauseStatus) override;
    // An empty hook.
    void CreateLocalNotification(int64_t /*delay*/) {}

private:
    List<int> days;
    DateTime time;
};

}  // namespace framework
