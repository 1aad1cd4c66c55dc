#include "game/ui/place_music.h"

#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"

namespace ui {

void PlaceMusic::Enabled() {
    if (Ref<AudioClip> clip = AudioLogicManager::Instance().LoadAudio(AudioType::Music, music))
        channel = AudioManager::PlayMusic(clip, 1, true, true);
}

void PlaceMusic::Disabled() {
    Ref<Audio> played = MyMain::HasGame() ? AudioManager::GetMusicAudio(channel) : nullptr;
    if (!played || played->IsStopping()) return;
    if (Ref<IFsmState> state = MyMain::myGame().Fsm.CurrentState()) state->PlayBgMusic();
}

}  // namespace ui
