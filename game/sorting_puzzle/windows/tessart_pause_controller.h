// A level's settings, and the way out of it: that asks once more, since it costs a life.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/label.h"
#include "game/sorting_puzzle/windows/level_window.h"

namespace sorting_puzzle {

class TessartPlayOneHost;

struct TessartPauseView : View {
    VIEW(TessartPauseView, "Prefabs/UI/Tessart/TessartPause")
    Bound<Node> root{this, "Pause"};
    Bound<Label> title{root, "Title/Title"};
    Bound<Button> close{root, "close"};
    Bound<Node> switches{root, "MidUI"};
    Bound<Button> music{switches, "ButtonMusic"}, sound{switches, "ButtonSound"}, vibration{switches, "DiscardButton"};
    Bound<Node> musicOff{music, "sp2"}, soundOff{sound, "sp2"}, vibrationOff{vibration, "Icon3"};
    Bound<Label> warning{root, "QuitWarn"};
    Bound<Button> exit{root, "Button/ExitButton"};
    Bound<Label> exitText{exit, "BtnImage/Text"};
    Bound<Button> goOn{root, "Button/ContinueButton"};
};

class TessartPauseController : public TessartWindow {
    COMPONENT(TessartPauseController)
public:
    struct Data {
        Ref<TessartPlayOneHost> Host;
    };
    static void Open(Ref<TessartPlayOneHost> host);
    static bool IsOpen() { return bool(UIManager::GetOpenedWindow<TessartPauseController>()); }
    // What a question before the way out says: this term, unless lives are unlimited.
    static Text QuitWarning(TextView costsALife);

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override;
    void ShowConfirm(bool confirms);
    void RefreshSwitches();
    void OnMusic();
    void OnSound();
    void OnVibration();
    void OnExit();
    void OnLeave() override;

    TessartPauseView view;
    Ref<TessartPlayOneHost> host;
    Ref<PlayOne> pausedPlay;
    bool isConfirming = false;
};

}  // namespace sorting_puzzle
