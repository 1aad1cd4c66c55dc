/*
 * Turns the options and the kind of build into the setup that the driver starts with, and derives
 * the log file and the server's folder from that setup. The first device's folder is the common
 * root: named devices live below it, and so does the server's data, which is how they come to
 * share it.
 */
#include "game/launch/this_build.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "game/config/texts/localization_manager.h"

namespace launch {

constexpr const char* ProductName = "Saffron";
constexpr const char* ProductPackageId = "example.saffron";
constexpr const char* ProductVersionName = "1.0.0";
constexpr int ProductVersionCode = 1;  // rises with every release: the save tells an update by it

constexpr int UsualFramesPerSecond = 60, CampaignFramesPerSecond = 30, TourFramesPerSecond = 20;

std::unique_ptr<LogFile> OpenLog(const DriverSetup& setup, bool showsAll) {
    SetLogTarget({});
    if (!setup.isDevelopment) return nullptr;
    Text path = PlayerFolder(setup) + (setup.keepsFiles ? "/log.txt" : "/throwaway-log.txt");
    return std::make_unique<LogFile>(path, showsAll ? LogLevel::Info : LogLevel::Warning);
}

static Text FirstDeviceFolder() { return PlayerFolder({.name = ProductName}); }

// The tour outranks the campaign, and a headless rate given in the options outranks both: with
// both set and no fps, the result is 20.
static int FramesPerSecondFor(const Options& options) {
    return options.IsOnTour() ? TourFramesPerSecond : options.campaign ? CampaignFramesPerSecond : UsualFramesPerSecond;
}

DriverSetup DriverSetupFor(const ConfigurationController& build, const Options& options) {
    return {.name = ProductName,
            .packageId = ProductPackageId,
            .versionName = ProductVersionName,
            .versionCode = ProductVersionCode,
            .width = options.width,
            .height = options.height,
            .headless = options.headless,
            .headlessFramesPerSecond = options.fps.value_or(FramesPerSecondFor(options)),
            .home = options.device.IsNone() ? Text() : FirstDeviceFolder() + "/devices/" + options.device,
            .keepsFiles = !options.IsThrowaway(),
            .hasNetwork = !options.offline,
            .language = LocalizationManager::DeviceLanguageOf(options.language),
            .isDevelopment = build.IsDevelopment(),
            .mayHurry = options.IsOnTour()};
}

Text ServerFolderFor(const DriverSetup& setup) {
    return setup.isDevelopment && setup.keepsFiles ? FirstDeviceFolder() + "/server" : Text();
}

// Tries a write instead of asking for the free space. A folder that can't be made or written to
// fails at the write too, which is why the error codes are ignored.
bool HasRoomForServer(const Text& folder) {
    constexpr int EnoughBytes = 1 << 20;
    std::error_code ignored;
    std::filesystem::create_directories(folder.View(), ignored);
    // The process id keeps two programs that probe at the same time from removing each other's
    // file.
    std::string probe = folder.ToString() + "/probe." + std::to_string(getpid());
    std::ofstream file(probe, std::ios::binary);
    // Without the flush, a full disk might show only at the close, after the answer is settled.
    bool hasRoom = bool(file << std::string(EnoughBytes, '.') << std::flush);
    file.close();
    std::filesystem::remove(probe, ignored);
    return hasRoom;
}

}  // namespace launch
