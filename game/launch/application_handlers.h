// The root's companions, which turn what the platform reports into what the game does about it.
#pragma once

#include "engine/outside/device.h"
#include "engine/outside/native_side.h"
#include "engine/scene/component.h"
#include "game/rooms.h"

namespace launch {

// Going to the background and coming back, quitting, and running short of memory.
class ApplicationEventHandler : public Component {
    COMPONENT(ApplicationEventHandler)
public:
    void AppPaused(bool paused) override;
    void AppQuits() override;
    void LowMemory() override;
};

// Raises ScreenOrientationChangedEvent, on the phones whose notch then changes sides.
class OrientationHandler : public Component {
    COMPONENT(OrientationHandler)
public:
    std::optional<ScreenOrientation> deviceOrientation;  // as last seen

    void FirstFrame() override;
    // Looks once a frame, for good.
    Routine CheckForChangeOrientation();
};

// Hears what the native side sends to its node.
class NativeMessageHandler : public Component, public NativeReceiver {
    COMPONENT(NativeMessageHandler)
public:
    void NativeMessage(const Text& name, const Text& text) override;
    // The player has agreed in the native dialog.
    void OnPrivacyAccepted(const Text& message);
};

}  // namespace launch
