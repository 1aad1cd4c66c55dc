/*
 * Answers for a phone and its native side from fields that a test sets, and records what the game
 * asked of them. The advertising identity comes after a delay through AnswerSoon, while native
 * calls are answered at once. SetResolution is neither kept nor recorded here: it goes straight to
 * the current Display.
 */
#include "tests/support/fake_device.h"

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "engine/draw/display.h"
#include "tests/support/fake_answers.h"

namespace engine {

FakeDevice::FakeDevice() {
    facts = {.uniqueId = "test-device",
             .model = "Test Phone",
             .type = "Handheld",
             .isPhone = true,
             .system = "Test OS 13 / API-33",
             .apiLevel = 33,
             .memoryMegabytes = 4096,
             .processor = "Test Processor",
             .processorMegahertz = 2400,
             .region = "US",
             .dotsPerInch = 326,
             .refreshRate = 60,
             .productName = "Saffron",
             .packageId = "test.saffron",
             .versionName = "1.0.0",
             .versionCode = 1,
             .userAgent = "Saffron/1.0.0 (Test OS 13)"};
}

void FakeDevice::SetResolution(int width, int height) {
    Display::Current().Report({static_cast<float>(width), static_cast<float>(height)});
}

void FakeDevice::VibrateInSteps(const List<VibrationStep>& steps) {
    if (canVibrate) vibrations.push_back(steps);
}

void FakeDevice::ScheduleNotification(int id, const Text& title, const Text& message, int seconds) {
    // Scheduling an id again replaces its earlier notification.
    notifications[id] = {title, message, seconds};
}

Task<AdvertisingIdentity> FakeDevice::AskAdvertisingId() {
    ++advertisingRequests;
    // The request is counted at once, but `advertising` is read only when the answer is due.
    return AnswerSoon([this] { return advertising; });
}

bool FakeDevice::Launch(const Text& address) {
    openedAddresses.push_back(address);
    return true;
}

static Text TextOfNativeValue(const NativeValue& value) {
    if (const Text* text = std::get_if<Text>(&value)) return *text;
    if (const int* number = std::get_if<int>(&value)) return ToText(*number);
    if (const bool* flag = std::get_if<bool>(&value)) return *flag ? "true" : "false";
    // Whatever is neither text, whole number nor flag ends up here, an empty value included.
    return "none";
}

NativeValue FakeNativeSide::Call(const Text& operation, const List<NativeValue>& arguments) {
    // An absent side returns before anything is recorded, and raises no error for the operations
    // in `failing` either.
    if (!isPresent) return {};
    List<Text> texts;
    for (const NativeValue& argument : arguments) texts.push_back(TextOfNativeValue(argument));
    calls.push_back(operation + "(" + Join(texts, ", ") + ")");
    // The call is already in `calls` by now, so a test finds the failed ones there too.
    if (failing.Contains(operation)) throw Error("the native side failed in " + operation);
    return results.Get(operation);
}

}  // namespace engine
