// What there still is to do once the town is finished, with the ways there: stars, challenges and live events.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace deco {

// Goal is used for three nodes, so each of them needs children named Text, Play and Done.
struct WhatIsLeftView : View {
    VIEW(WhatIsLeftView, "Prefabs/UI/UIWorld/UIWorldComingSoonNotice")
    struct Goal : View {
        Bound<LocalizeTextMeshUi> text{this, "Text"};
        Bound<Button> play{this, "Play"};
        Bound<Node> done{this, "Done"};
    };
    Nested<Goal> stars{this, "Root/Goals/Stars"};
    Nested<Goal> challenges{this, "Root/Goals/Challenges"};
    Nested<Goal> events{this, "Root/Goals/Events"};
    Bound<Button> confirm{this, "Root/Button"};
    Bound<Button> close{this, "Root/close"};
};

class UIWorldComingSoonNoticeController : public UIWindowController {
    COMPONENT(UIWorldComingSoonNoticeController)
public:
    // No data is passed along: the goals are counted as the window wakes and are not counted again
    // while it stays up.
    static void Open() { UIManager::OpenWindow<UIWorldComingSoonNoticeController>("UIWorld/UIWorldComingSoonNotice"); }

private:
    void PrivateAwake() override;
    void ShowStars();
    void ShowChallenges();
    void ShowEvents();
    void PlayLevel();
    void PlayChallenge();
    void OpenEvent();

    WhatIsLeftView view;
    // Stays 0 when no map can be played today; the challenge button is hidden then.
    int challengedMapId = 0;
    // Stays unset when no event is counted, and the event button is hidden then.
    Function<void()> openEvent;
};

}  // namespace deco
