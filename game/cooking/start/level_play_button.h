// What a Play button does. It asks for a life but takes none: the level does that when it has been built.
#pragma once

#include "engine/ui/button.h"
#include "game/cooking/start/level_boost_row.h"

namespace cooking {

// On a button's <level_start.life>.
void ShowPriceInLives(const Node& life);

class LevelPlayButton : public Object {
public:
    explicit LevelPlayButton(Ref<Button> button);

    // The boosts are read from their row when it is pressed.
    void Refresh(const LevelStartModel& model, Ref<LevelBoosts> boostRow);
    // That button rests and wakes together with this one.
    void SetVideoButtonState(Ref<Button> button) { videoButton = button; }
    void SetActivedVideoBuffState() { activedVideoBuff = true; }
    void OnBtnPlay();

    const Ref<Button> PlayButton;

private:
    void SetUsable(bool isUsable);
    void StartLevel();

    int levelId = 0;
    Ref<LevelBoosts> boosts;
    Ref<Button> videoButton;
    bool activedVideoBuff = false;
};

}  // namespace cooking
