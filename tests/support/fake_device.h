// A phone and its native side in the hands of a test: game.device and game.native.
#pragma once

#include "engine/base/map.h"
#include "engine/outside/device.h"
#include "engine/outside/native_side.h"

namespace engine {

// The plain reads return the public fields as they stand at that moment, so a test can change them
// in the middle of a game.
class FakeDevice : public HostDevice {
public:
    FakeDevice();

    // What it answers.
    using HostDevice::facts;
    Reachability reach = Reachability::LocalNetwork;
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;
    AdvertisingIdentity advertising{"test-advertising-id", true};
    // Decides both what CanVibrate answers and whether VibrateInSteps records anything.
    bool canVibrate = true;
    // Shared by both directions: what the game copies is what it reads next.
    Text clipboard = "";

    // What it was asked for.
    struct Notification {
        Text title, message;
        // Kept as it was given; nothing here counts it down or takes the notification away when it
        // has passed.
        int seconds = 0;
    };
    List<Text> openedAddresses;
    List<List<VibrationStep>> vibrations;
    // By id. Cancelling removes the entry, so this holds what is still scheduled and not all that
    // was ever asked for.
    Map<int, Notification> notifications;
    int advertisingRequests = 0, settingsOpened = 0;

    Reachability Reach() const override { return reach; }
    ScreenOrientation Orientation() const override { return orientation; }
    void OpenSystemSettings() override { ++settingsOpened; }
    void SetResolution(int width, int height) override;
    Text Clipboard() const override { return clipboard; }
    void SetClipboard(const Text& text) override { clipboard = text; }
    bool CanVibrate() const override { return canVibrate; }
    void VibrateInSteps(const List<VibrationStep>& steps) override;
    void ScheduleNotification(int id, const Text& title, const Text& message, int seconds) override;
    void CancelNotification(int id) override { notifications.erase(id); }

private:
    Task<AdvertisingIdentity> AskAdvertisingId() override;
    bool Launch(const Text& address) override;
};

class FakeNativeSide : public NativeSide {
public:
    bool isPresent = true;
    Map<Text, NativeValue> results;  // by operation
    // Checked before `results`, so an operation named in both raises its error.
    List<Text> failing;              // operations that raise an error
    List<Text> calls;                // "playSound(bell, true)"

    bool IsPresent() const override { return isPresent; }
    NativeValue Call(const Text& operation, const List<NativeValue>& arguments) override;
};

}  // namespace engine
