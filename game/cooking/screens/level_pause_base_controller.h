// What all pause windows do: hold the level while they are open, switch music and sound, and lead to the exit.
#pragma once

#include "game/cooking/screens/level_window.h"

namespace cooking {

struct LevelPauseBaseView : View {
    Bound<LocalizeTextMeshUi> title{this, "Title/Title"};
    Bound<Button> continueButton{this, "Button/ContinueButton"};
    Bound<Button> exitButton{this, "Button/ExitButton"};
    Bound<Button> musicButton{this, "MidUI/ButtonMusic"};
    Bound<Node> musicOff{musicButton, "sp2"};
    Bound<Button> soundButton{this, "MidUI/ButtonSound"};
    Bound<Node> soundOff{soundButton, "sp2"};
};

class LevelPauseBaseController : public LevelWindow {
public:
    static void Open(Ref<cooking::LevelCollection> lc);

    // Raises "GamePause".
    virtual void Init(Ref<cooking::LevelCollection> lc);
    // Raises "GameResume".
    virtual void OnClickClose();
    virtual void OnClickContinue() { OnClickClose(); }

protected:
    // The child that holds what LevelPauseBaseView names.
    virtual Ref<Node> Root() const = 0;
    virtual void InitUI();

private:
    void PrivateAwake() override { InitUI(); }
    Text PauseTitle() const;
    void OnClickMusic();
    void OnClickSound();
    void ShowSwitches();
    void OnClickExit();

    LevelPauseBaseView view;
};

}  // namespace cooking
