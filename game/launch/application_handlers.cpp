/*
 * Passes the platform's callbacks on to the notification, audio, preference and asset services, or
 * turns them into events that others may listen to. Pausing and coming back mirror each other:
 * what is registered and silenced on the way out is cleared and resumed on the way in. The watch
 * on the orientation is a routine begun at the first frame, and native messages are told apart by
 * name, unknown ones being dropped.
 */
#include "game/launch/application_handlers.h"

#include "engine/assets/assets.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/app_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/systems/notification_manager.h"
#include "game/launch/start_up_systems.h"

namespace launch {

void ApplicationEventHandler::AppPaused(bool paused) {
    if (paused) {
        framework::NotificationManager::Instance().RegistLocalNotifications();
        // Written at once, because a system may end a game in the background without another
        // callback.
        Engine::Current().preferences.WriteNow();
        VelmoraNativeBridge::PauseAllSound();
    } else {
        framework::AudioLogicManager::Instance().ResumeAllMusic();
        VelmoraNativeBridge::ResumeAllSound();
        framework::NotificationManager::Instance().ClearNotifications();
    }
}

void ApplicationEventHandler::AppQuits() {
    VelmoraNativeBridge::ResumeAllSound();
    framework::NotificationManager::Instance().RegistLocalNotifications();
}

void ApplicationEventHandler::LowMemory() { Assets::Current().UnloadUnused(); }

void OrientationHandler::FirstFrame() {
    if (DeviceHelper::IsFullScreenIOS() && launch::CookingSubSystem::Instance().IsInit)
        Start(CheckForChangeOrientation());
}

Routine OrientationHandler::CheckForChangeOrientation() {
    while (true) {
        ScreenOrientation now = Outside<HostDevice>().Orientation();
        // Nothing has been seen before the first pass, and an empty optional differs from any
        // orientation, so the event is raised once at the start too.
        if (std::exchange(deviceOrientation, now) != now)
            EventDispatcher::Instance().DispatchEvent(ScreenOrientationChangedEvent());
        co_await NextFrame();
    }
}

void NativeMessageHandler::NativeMessage(const Text& name, const Text& text) {
    if (name == "OnPrivacyAccepted") OnPrivacyAccepted(text);
}

void NativeMessageHandler::OnPrivacyAccepted(const Text&) {
    EventDispatcher::Instance().DispatchEvent(PrivacyAcceptedEvent());
}

}  // namespace launch
