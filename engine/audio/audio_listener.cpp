/*
 * Keeps the current AudioListener, which the constructor sets and the destructor clears; Current
 * throws while there is none.
 */
#include "engine/audio/audio_listener.h"

#include "engine/base/error.h"

namespace engine {

static AudioListener* currentAudioListener = nullptr;
// Lets `speaker` be a reference even when null is given.
static Speaker silentSpeaker;

AudioListener::AudioListener(Speaker* given) : speaker(given ? *given : silentSpeaker) { currentAudioListener = this; }

AudioListener::~AudioListener() { currentAudioListener = nullptr; }

AudioListener& AudioListener::Current() {
    if (!currentAudioListener) throw Error("no engine is running");
    return *currentAudioListener;
}

}  // namespace engine
