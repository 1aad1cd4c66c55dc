// The phone or computer that the game runs on. Its pixels and safe area are the Display's (engine/draw/display.h).
#pragma once

#include "engine/base/list.h"
#include "engine/outside/service.h"

namespace engine {

// What does not change while the game runs. A number that the device doesn't tell is 0.
struct DeviceFacts {
    Text uniqueId;
    Text model, type;
    bool isPhone = false;
    Text system;  // name and version, as one text
    int apiLevel = 0;
    int memoryMegabytes = 0;
    Text processor;
    int processorMegahertz = 0;
    Text language = "English";  // its English name
    Text region;                // "US"
    float dotsPerInch = 0;
    int refreshRate = 0;

    Text productName, packageId, versionName;
    int versionCode = 0;
    Text userAgent;
};

struct AdvertisingIdentity {
    Text id;
    bool isTrackingAllowed = false;
    Text error;  // empty when there is an id
};

enum class Reachability { None, Carrier, LocalNetwork };
enum class ScreenOrientation { Portrait = 1, UpsideDown, LandscapeLeft, LandscapeRight };
enum class HapticPulse { Selection, Success, Warning, Failure, Light, Medium, Heavy };

struct VibrationStep {
    int milliseconds = 0;
    int strength = 255;  // 0 is a pause
    friend bool operator==(VibrationStep, VibrationStep) = default;
};

class HostDevice : public OutsideService {
public:
    const DeviceFacts& Facts() const { return facts; }
    // These two may change in any frame.
    virtual Reachability Reach() const { return Reachability::None; }
    virtual ScreenOrientation Orientation() const { return ScreenOrientation::LandscapeLeft; }

    // The device is asked once, whoever wants to know.
    Task<AdvertisingIdentity> AdvertisingId();

    // Hands an address to the browser or the store; false when it was not. Only https and store links are opened.
    bool OpenAddress(TextView address);
    bool OpenStorePage(TextView packageId);
    virtual void OpenSystemSettings() {}
    virtual void SetResolution(int /*width*/, int /*height*/) {}

    virtual Text Clipboard() const { return ""; }
    virtual void SetClipboard(const Text&) {}

    // On a device that can't vibrate, nothing happens.
    virtual bool CanVibrate() const { return false; }
    virtual void VibrateInSteps(const List<VibrationStep>&) {}
    void Vibrate(int milliseconds) { VibrateInSteps({{milliseconds}}); }
    void Vibrate(HapticPulse pulse);

    // Local notifications.
    virtual bool MayNotify() const { return true; }
    virtual void ScheduleNotification(int /*id*/, const Text& /*title*/, const Text& /*message*/, int /*seconds*/) {}
    virtual void CancelNotification(int /*id*/) {}

    void EngineEnded() override { advertisingId.reset(); }

protected:
    virtual Task<AdvertisingIdentity> AskAdvertisingId();
    virtual bool Launch(const Text& /*address*/) { return false; }
    DeviceFacts facts;

private:
    std::optional<Task<AdvertisingIdentity>> advertisingId;
};

}  // namespace engine
