/*
 * Opens the machine's sound device and feeds it from a Mixer, or falls back to the silent Speaker.
 * SDL calls Fill on a thread of its own whenever it wants a block, while the game starts and
 * changes voices through the Mixer's lock.
 */
#include "engine/audio/speaker.h"

#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

#include "engine/audio/mixer.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

namespace engine {

namespace {

constexpr int DeviceBlockSamples = 512;  // 12 ms between a tap and its sound

// The system's sound library tells the console of every card that it doesn't find.
class MutedConsole {
public:
    MutedConsole() {
        int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
        // This moves stderr for the whole process, so what other threads write there meanwhile is
        // lost too.
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~MutedConsole() {
        dup2(console, STDERR_FILENO);
        close(console);
    }

private:
    // Initialised before the constructor's body runs, so it holds the real stderr.
    const int console = dup(STDERR_FILENO);
};

class DeviceSpeaker final : public Mixer {
public:
    DeviceSpeaker() : hasSystem(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (!hasSystem) return;
        SDL_AudioSpec wanted{.freq = SamplesPerSecond,
                             .format = AUDIO_F32SYS,
                             .channels = 2,
                             .samples = DeviceBlockSamples,
                             .callback = Fill,
                             .userdata = this};
        // With no changes allowed, SDL converts for the device itself, and Fill keeps getting
        // stereo floats at the Mixer's rate.
        device = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
        // SDL opens a device paused.
        if (device) SDL_PauseAudioDevice(device, false);
    }
    ~DeviceSpeaker() {
        // Closing ends the callbacks, so it must happen here, before the Mixer part that they use
        // is destroyed.
        if (device) SDL_CloseAudioDevice(device);
        if (hasSystem) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    bool IsOpen() const { return device; }

private:
    static void Fill(void* self, Uint8* block, int bytes) {
        static_cast<DeviceSpeaker*>(self)->Mix({reinterpret_cast<StereoSample*>(block), bytes / sizeof(StereoSample)});
    }

    bool hasSystem;
    SDL_AudioDeviceID device = 0;
};

}  // namespace

std::unique_ptr<Speaker> OpenSpeaker() {
    // The lambda gives the console back before the line below is logged.
    auto speaker = [] {
        MutedConsole muted;
        return std::make_unique<DeviceSpeaker>();
    }();
    if (speaker->IsOpen()) return speaker;
    LogInfo(Format("There is no sound device, so the game is silent ({0})", SDL_GetError()));
    return std::make_unique<Speaker>();
}

}  // namespace engine
