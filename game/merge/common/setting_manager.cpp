/*
 * Stores the switches for music, sound and vibration as "closed" flags, so 1 means off. The
 * setters for music and sound also tell the audio manager at once, and Init passes it the stored
 * state. Vibration has no such listener: Pulse reads its flag before each pulse.
 */
#include "game/merge/common/setting_manager.h"

#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/haptics_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/net/messages/common.h"

namespace merge {

constexpr TextView kMusicClose = "SettingManager_kMusicClose", kSoundClose = "SettingManager_kSoundClose",
                   kShakeClose = "SettingManager_kShakeClose";

bool SettingManager::GetFunctionEnable(TextView key, bool fallback) {
    // The fallback counts as long as the key has never been stored; true becomes 1 and so passes
    // the test.
    return Engine::Current().preferences.GetInt(key, fallback) > 0;
}

void SettingManager::SetFunctionEnable(TextView key, bool value) { Engine::Current().preferences.SetInt(key, value); }

void SettingManager::Init() {
    AudioLogicManager::Instance().SetMusicClose(MusicClose());
    AudioLogicManager::Instance().SetSoundClose(SoundClose());
}

bool SettingManager::MusicClose() { return GetFunctionEnable(kMusicClose, false); }
bool SettingManager::SoundClose() { return GetFunctionEnable(kSoundClose, false); }

bool SettingManager::ShakeClose() {
    bool isAndroid = DeviceHelper::GetPlatform() == Platform::Google;
    // The platform matters just for the fallback. Once the player has set the switch, the stored
    // value wins, on Android too.
    return GetFunctionEnable(kShakeClose, isAndroid || !HapticsManager::IsHapticsSupported());
}

void SettingManager::SetMusicClose(bool off) {
    SetFunctionEnable(kMusicClose, off);
    // Saving alone would not reach the audio before the next Init.
    AudioLogicManager::Instance().SetMusicClose(off);
}

void SettingManager::SetSoundClose(bool off) {
    SetFunctionEnable(kSoundClose, off);
    AudioLogicManager::Instance().SetSoundClose(off);
}

void SettingManager::SetShakeClose(bool off) { SetFunctionEnable(kShakeClose, off); }

static void Pulse(HapticTypes type) {
    if (!SettingManager::ShakeClose()) HapticsManager::Haptics(type);
}

void ShakeManager::ShakeLight() { Pulse(HapticTypes::Light); }
void ShakeManager::ShakeSelection() { Pulse(HapticTypes::Selection); }
void ShakeManager::ShakeMedium() { Pulse(HapticTypes::Medium); }

}  // namespace merge
