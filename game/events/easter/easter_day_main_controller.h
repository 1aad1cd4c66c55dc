// The egg hunt's main window: its meadow, and the two tracks.
#pragma once

#include "game/events/easter/easter_day_model.h"
#include "game/events/shared/track_window.h"

namespace events::easter {

class EasterDayMainController : public TrackWindow {
    COMPONENT(EasterDayMainController)
public:
    // The first time the help lies over it. Nothing opens while the event is closed.
    static void Open();

    bool OnBack() override;

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/EasterDay/EasterDayMain")
        Bound<Label> timer{this, "Root/TimerGroup/__TimerText"};
        Bound<Button> help{this, "Root/TopGroup/HelpButton"}, close{this, "Root/TopGroup/CloseButton"};
        Bound<Button> play{this, "Root/BottomGroup/PlayButton"};
        Bound<Label> wins{this, "Root/BottomGroup/Wins/Text"};
        Bound<Node> track{this, "Root/MainGroup"};
        Bound<Button> activate{track, "GoldTicketGroup/GoActivateButton"};
        Bound<Label> price{activate, "Label"};
        Bound<Node> activated{track, "GoldTicketGroup/__ActivatedState"};
    };

    void PrivateAwake() override;
    int LevelCount() const override { return EasterDayModel::Levels().size(); }
    TrackLevel LevelAt(int index) const override;
    void RefreshHead() override;
    void OnPrizeTapped(int index, bool isFree, Ref<Node> tipPlace) override;
    void OnLevelUnlockShown() override;
    void OnPlay();

    MainView view;
};

}  // namespace events::easter
