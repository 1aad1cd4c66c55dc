// Told when local notifications are due: as the player leaves, and as the player returns. The game never sends one, so
// both are empty hooks.
#pragma once

#include "game/core/singletons.h"

namespace framework {

class NotificationManager : public Singleton<NotificationManager> {
public:
    static constexpr TextView APP_NAME_KEY = "&key.NAME";

    void RegistLocalNotifications() {}
    void ClearNotifications() {}
};

}  // namespace framework
