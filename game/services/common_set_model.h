// The player's switches for music and sound.
#pragma once

#include "game/core/singletons.h"

namespace services {

class CommonSetModel : public Manager<CommonSetModel> {
    COMPONENT(CommonSetModel)
public:
    // Gives the saved switches to the sound.
    void Init();

    // A change is saved, and heard at once.
    bool MusicClose() const;
    void SetMusicClose(bool off);
    bool SoundClose() const;
    void SetSoundClose(bool off);
};

}  // namespace services
