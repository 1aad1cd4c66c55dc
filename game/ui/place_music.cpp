#include "game/ui/place_music.h"

#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"

namespace ui {

void PlaceMusic::Enabled() { AudioLogicManager::Instance().PlayMusic(music, true); }

void PlaceMusic::Disabled() {
    if (!MyMain::HasGame()) return;
    Ref<AudioClip> clip = AudioLogicManager::Instance().LoadAudio(AudioType::Music, music);
    Ref<Audio> channel = clip ? AudioManager::GetMusicAudio(clip) : nullptr;
    if (!channel || channel->IsStopping()) return;
    if (Ref<IFsmState> state = MyMain::myGame().Fsm.CurrentState()) state->PlayBgMusic();
}

}  // namespace ui
