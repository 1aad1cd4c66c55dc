// The merge game's own three switches, which lie in the preferences, and the pulses that one of them allows.
#pragma once

namespace merge {

class SettingManager {
public:
    // Hands the two stored switches to the audio.
    static void Init();

    static bool MusicClose();
    static void SetMusicClose(bool off);
    static bool SoundClose();
    static void SetSoundClose(bool off);
    // Until it is set: off on Android, and where nothing can vibrate.
    static bool ShakeClose();
    static void SetShakeClose(bool off);

private:
    static bool GetFunctionEnable(TextView key, bool fallback);
    static void SetFunctionEnable(TextView key, bool value);
};

class ShakeManager {
public:
    static void ShakeLight();
    static void ShakeSelection();
    static void ShakeMedium();
};

}  // namespace merge
