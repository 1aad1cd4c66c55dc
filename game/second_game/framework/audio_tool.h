// The second game's switches, and its way to sound. Music and sound are the host's own switches.
#pragma once

#include "engine/base/text.h"
#include "engine/scene/object.h"
#include "game/rooms.h"

namespace second_game {

namespace Brenvik {

struct Settings {
    static bool MusicSwitch();
    static void SetMusicSwitch(bool on);
    static bool SoundSwitch();
    static void SetSoundSwitch(bool on);
    static bool NoticeSwitch();
    static void SetNoticeSwitch(bool on);
    static bool VibrateSwitch();
    static void SetVibrateSwitch(bool on);
};

}  // namespace Brenvik

// While its switch is off nothing is loaded or played. A sound answers its channel, or -1.
struct AudioTool {
    static int PlaySound(Ref<AudioClip> clip, bool loop = false);
    static int PlaySound(TextView filePath, bool loop = false);
    static int PlaySound(TextView filePath, float volume);
    static void StopSound(int audioId);
    static void PlayMusic(Ref<AudioClip> clip, bool loop = false);

    static void StopAllMusic();
    static void StopAllSounds();
    static void PauseAllMusic();
    static void ResumeAllMusic();
    static void PauseAllSounds();
    static void ResumeAllSounds();
};

struct BrenvikVibration {
    static bool Active() { return Brenvik::Settings::VibrateSwitch(); }
    static void SetActive(bool on) { Brenvik::Settings::SetVibrateSwitch(on); }
    // One short buzz, if it is active.
    static void Trigger();
};

}  // namespace second_game
