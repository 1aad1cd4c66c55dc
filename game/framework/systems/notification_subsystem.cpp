/*
 * Reads the notification schedule from the global settings and keeps the player's switch in the
 * save. OnGameResReady must run before the schedule is asked for, and needs the settings to be
 * loaded by then. Each departure of the player is passed on to the notification hook.
 */
#include "game/framework/systems/notification_subsystem.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/config/global_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace framework {

// A time of day alone is one of today.
static DateTime ReadNotificationTime(const Text& text, DateTime now) {
    if (std::optional<DateTime> dated = ParseDateTime(text)) return *dated;
    // A text like "8:05" has no seconds and fits only the second format; it becomes today's
    // midnight plus 8 hours and 5 minutes.
    for (TextView format : {"H:mm:ss", "H:mm"})
        if (std::optional<DateTime> ofDay = ParseDateTime(text, format)) return now.Midnight() + ofDay->ms;
    throw Error("\"" + text + "\" is no time");
}

void NotificationSubsystem::SetNotification(bool on) { GetStorage<StorageGlobal>().CommonData.NotifitionOn = on; }

bool NotificationSubsystem::IsNotificationOn() const { return GetStorage<StorageGlobal>().CommonData.NotifitionOn; }

void NotificationSubsystem::OnGameResReady() {
    // Serves as the fallback if reading fails, and as the "today" for a time without a date.
    time = Engine::Current().wallClock.Local();
    Guarded("the schedule of notifications can't be read", [this] {
        GlobalConfigManager& settings = GlobalConfigManager::Instance();
        // Stored before the time is read, so an unreadable time doesn't cost the days.
        days = StringUtils::ParseToIntList(settings.GetGlobalStringConfig("notification_days"));
        time = ReadNotificationTime(settings.GetGlobalStringConfig("notification_time"), time);
    });
}

void NotificationSubsystem::OnPauseChanged(bool pauseStatus) {
    DebugUtil::Log("NotificationSubsystem pause : {0}", pauseStatus);
    if (pauseStatus) CreateLocalNotification(-1);
}

}  // namespace framework
