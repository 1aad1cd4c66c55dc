// The channel on which a piece of music is heard, by its name; none once it fades out.
#pragma once

#include "game/framework/audio_logic_manager.h"

namespace framework {

inline Ref<Audio> MusicHeard(TextView name) {
    Ref<Audio> channel = AudioManager::GetMusicAudio(AudioLogicManager::Instance().LoadAudio(AudioType::Music, name));
    return channel && channel->IsPlaying() && !channel->IsStopping() ? channel : nullptr;
}

}  // namespace framework
