/*
 * Keeps music and sounds in two lists of channels, which the static calls reach through the one
 * Instance. Playing opens a channel and returns its id; stopping merely starts a fade. Frame then
 * steps the channels and erases those that are neither playing nor paused. An id can thus outlive
 * its channel, and a lookup by it then finds none.
 */
#include "game/core/audio/audio_manager.h"

#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace core {

namespace {

// Only warns: the callers go on, and may open a channel without a clip.
void WarnOfMissingClip(Ref<AudioClip> clip) {
    if (!clip) DebugUtil::LogWarning("Sound Manager: Audio clip is null, cannot play music");
}

// Compares the member that `field` points to, an id or a clip. New channels go to the back, so of
// several with one clip the oldest is found.
template <class Value>
Ref<Audio> ChannelWith(const std::vector<std::unique_ptr<Audio>>& channels, const Value Audio::* field, Value wanted) {
    for (const auto& channel : channels)
        if (*channel.*field == wanted) return channel.get();
    return nullptr;
}

// Equal sounds of one frame would be heard as a single one, far too loud: windows that close together, rewards that
// land together, a tap that moves two dishes.
Ref<Audio> JustBegun(const std::vector<std::unique_ptr<Audio>>& sounds, Ref<AudioClip> clip) {
    // A channel counts as activated from its first Update, so this finds only what was opened
    // since the last step. Two plain calls with one clip before the next Frame share one channel
    // and one id.
    for (const auto& channel : sounds)
        if (channel->clip == clip && !channel->loop && !channel->IsActivated() && !channel->IsStopping())
            return channel.get();
    return nullptr;
}

}  // namespace

void AudioManager::SetMusicClose(bool off) {
    // The flag has to change first: ResumeAllMusic returns at once while it is still set.
    Instance().musicClose = off;
    off ? PauseAllMusic() : ResumeAllMusic();
}

void AudioManager::SetSoundClose(bool off) {
    Instance().soundClose = off;
    // Stopped, not paused, so switching sound effects on again doesn't bring these back.
    if (off) StopAllSounds();
}

// --- playing ---------------------------------------------------------------------------------------------------------

int AudioManager::PlayMusic(Ref<AudioClip> clip, float volume, bool loop, bool persist, float fadeInSeconds,
                            float fadeOutSeconds, float currentMusicFadeOutSeconds, Ref<Node> source) {
    AudioManager& self = Instance();
    WarnOfMissingClip(clip);
    // Looked up before the music is stopped, so a clip that is kept isn't faded out by its own
    // request.
    if (Ref<Audio> same = self.ignoreDuplicateMusic ? GetMusicAudio(clip) : nullptr) return same->audioID;

    // Must come before Open, or the new channel would be stopped along with the old ones.
    StopAllMusic(currentMusicFadeOutSeconds);
    Audio& channel = self.Open(AudioType::Music, clip, loop, volume, source);
    channel.persist = persist;
    // The constructor has already begun the fade, but its length is read only in the channel's
    // Update, so setting it here is in time.
    channel.fadeInSeconds = fadeInSeconds;
    channel.fadeOutSeconds = fadeOutSeconds;
    // Paused channels survive Step, so this one waits in the list until music is switched on.
    if (self.musicClose) channel.Pause();
    return channel.audioID;
}

int AudioManager::PlaySound(Ref<AudioClip> clip, float volume, bool loop, Ref<Node> source, float pitch) {
    AudioManager& self = Instance();
    WarnOfMissingClip(clip);
    if (self.soundClose) return NoChannel;
    if (Ref<Audio> same = self.ignoreDuplicateSounds ? GetSoundAudio(clip) : nullptr) return same->audioID;

    // A loop, a node of its own or another pitch makes a sound distinct, so such a request isn't
    // merged with one that has just begun.
    bool isPlain = !loop && !source && pitch == 1;
    if (Ref<Audio> same = isPlain ? JustBegun(self.sounds, clip) : nullptr) return same->audioID;

    Audio& channel = self.Open(AudioType::Sound, clip, loop, volume, source);
    channel.SetPitch(pitch);
    return channel.audioID;
}

int AudioManager::PlaySound(Ref<AudioClip> clip, bool loop, float pitch) {
    return PlaySound(clip, 1, loop, nullptr, pitch);
}

int AudioManager::PlaySound(TextView path) { return PlaySound(Assets::Current().Load<AudioClip>(path)); }

// Both lists draw on one counter, so an id belongs to at most one channel. Ids rise from 0, while
// NoChannel is -1 and native ids fall from -100, so they don't meet. The list holds pointers, so
// the returned reference stays good when the vector grows. Without a source node the sound plays
// on the manager's own.
Audio& AudioManager::Open(AudioType type, Ref<AudioClip> clip, bool loop, float volume, Ref<Node> source) {
    Channels& channels = type == AudioType::Music ? music : sounds;
    return *channels.emplace_back(std::make_unique<Audio>(nextId++, type, clip, loop, volume, source ? source : node));
}

void AudioManager::Frame() {
    // With both factors at 0.5 the loudness is 0.25, and a channel at volume 0.8 is heard at 0.2.
    Step(music, globalMusicVolume * globalVolume);
    Step(sounds, globalSoundsVolume * globalVolume);
}

void AudioManager::Step(Channels& channels, float loudness) {
    // Unscaled time lets fades run on while the game's time is slowed or halted.
    for (auto& channel : channels) channel->Update(Engine::Current().clock.unscaledFrameTime, loudness);
    // Erasing destroys the Audio, whose destructor stops and destroys its source. Paused channels
    // stay although they don't play.
    std::erase_if(channels, [](auto& channel) { return !channel->IsPlaying() && !channel->IsPaused(); });
}

// --- stopping and pausing --------------------------------------------------------------------------------------------

void AudioManager::StopAllMusic(float fadeOutSeconds) {
    for (auto& channel : Instance().music) {
        // Has to be set before the fade is stepped. A SetVolume fade still under way keeps its own
        // length even so. Persisting music is stopped too.
        if (fadeOutSeconds > 0) channel->fadeOutSeconds = fadeOutSeconds;
        channel->Stop();
    }
}

void AudioManager::StopAllSounds() {
    DebugUtil::Log("StopAllSounds");
    // Open leaves a sound's fade-out length at 0, so unless that is changed or a SetVolume fade is
    // under way, the sound ends at the next step.
    for (auto& channel : Instance().sounds) channel->Stop();
}

void AudioManager::StopAll(float fadeOutSeconds) {
    StopAllMusic(fadeOutSeconds);
    StopAllSounds();
}

void AudioManager::StopSoundById(int soundId) {
    // Searches only the sounds: the id of music, of an ended channel or NoChannel does nothing.
    if (Ref<Audio> channel = GetSoundAudio(soundId)) channel->Stop();
}

void AudioManager::PauseAllMusic() {
    for (auto& channel : Instance().music) channel->Pause();
}

void AudioManager::PauseAllSounds() {
    DebugUtil::Log("PauseAllSounds");
    for (auto& channel : Instance().sounds) channel->Pause();
}

void AudioManager::PauseAll() {
    PauseAllMusic();
    PauseAllSounds();
}

void AudioManager::ResumeAllMusic() {
    if (MusicClose()) return;
    for (auto& channel : Instance().music) channel->Resume();
}

void AudioManager::ResumeAllSounds() {
    for (auto& channel : Instance().sounds) channel->Resume();
}

void AudioManager::ResumeAll() {
    ResumeAllMusic();
    ResumeAllSounds();
}

void AudioManager::OnSceneLoaded() {
    // Music without a first step yet is taken to belong to the new scene and stays. The rest is
    // cut without a fade, since erasing a channel stops its source.
    std::erase_if(Instance().music, [](auto& channel) { return !channel->persist && channel->IsActivated(); });
    Instance().sounds.clear();
}

// --- asking ----------------------------------------------------------------------------------------------------------

bool AudioManager::AnyMusicPlaying() {
    AudioManager& self = Instance();
    for (auto& channel : self.music) {
        // A step of 0 seconds reads afresh whether the source plays, without moving a timed fade
        // on. It also marks the channel as activated, which OnSceneLoaded goes by.
        channel->Update(0, self.globalMusicVolume * self.globalVolume);
        if (channel->IsPlaying()) return true;
    }
    return false;
}

Ref<Audio> AudioManager::GetMusicAudio(int id) { return ChannelWith(Instance().music, &Audio::audioID, id); }
Ref<Audio> AudioManager::GetSoundAudio(int id) { return ChannelWith(Instance().sounds, &Audio::audioID, id); }
Ref<Audio> AudioManager::GetMusicAudio(Ref<AudioClip> clip) {
    return ChannelWith(Instance().music, &Audio::clip, clip);
}
Ref<Audio> AudioManager::GetSoundAudio(Ref<AudioClip> clip) {
    return ChannelWith(Instance().sounds, &Audio::clip, clip);
}

Ref<Audio> AudioManager::GetAudio(int id) {
    // The order doesn't matter for ids, as no two channels share one.
    Ref<Audio> channel = GetMusicAudio(id);
    return channel ? channel : GetSoundAudio(id);
}

Ref<Audio> AudioManager::GetAudio(Ref<AudioClip> clip) {
    // A clip can be in both lists; the music channel then wins.
    Ref<Audio> channel = GetMusicAudio(clip);
    return channel ? channel : GetSoundAudio(clip);
}

}  // namespace core
