/*
 * Starts a place's music when its component is enabled, and hands back to the music of the current
 * state when the place is left.
 */
#include "game/ui/place_music.h"

#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/ui/ui_root.h"
#include "game/ui/ui_window.h"

namespace ui {

static bool IsHeard(Ref<Audio> played) { return played && !played->IsStopping(); }

void PlaceMusic::Enabled() {
    Ref<AudioClip> clip = AudioLogicManager::Instance().LoadAudio(AudioType::Music, music);
    if (!clip) return;
    Ref<Audio> played = AudioManager::GetMusicAudio(clip);
    // Music that is already heard is joined rather than restarted.
    channel = IsHeard(played) ? played->audioID : AudioManager::PlayMusic(clip, 1, true, true);
}

void PlaceMusic::Disabled() {
    Ref<UIWindow> window = node->GetAbove<UIWindow>();
    // Disabled while its window is still open means only covered, so the music goes on.
    bool hasSteppedAside = window && window->IsWindowOpened();
    if (!hasSteppedAside) Leave();
}

void PlaceMusic::Leave() {
    // Clearing the channel first keeps the loop below from finding this component itself as
    // another user of the music.
    int left = std::exchange(channel, NoChannel);
    if (!MyMain::HasGame() || !IsHeard(AudioManager::GetMusicAudio(left))) return;
    for (Ref<PlaceMusic> other : UIRoot::Instance().mRoot->AllBelow<PlaceMusic>())
        if (other->channel == left) return;
    if (Ref<IFsmState> state = MyMain::myGame().Fsm.CurrentState()) state->PlayBgMusic();
}

}  // namespace ui
