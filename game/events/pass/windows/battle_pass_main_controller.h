// The pass's main window: its scene, the level that is filling, and the two tracks.
#pragma once

#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/pass/windows/pass_widgets.h"
#include "game/events/shared/track_window.h"

namespace events::pass {

class BattlePassMainController : public TrackWindow {
    COMPONENT(BattlePassMainController)
public:
    // The first time the help lies over it, or the news that all levels are given. Nothing opens while the pass is
    // closed.
    static void Open();

    bool OnBack() override;

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/BattlePass/BattlePassMain")
        Bound<Label> timer{this, "Root/TopGroup/TimerGroup/__TimerText"};
        Bound<Button> help{this, "Root/TopGroup/HelpButton"}, close{this, "Root/TopGroup/CloseButton"};
        Bound<Button> moreCoins{this, "Root/TopGroup/RewardProgressGroup"};
        Nested<PassProgressView> progress{moreCoins, ""};
        Bound<Node> plus{moreCoins, "PlusIconImage"};
        Bound<Button> play{this, "Root/BottomGroup/PlayButton"};
        Bound<Node> track{this, "Root/MainGroup"};
        Bound<Button> activate{track, "GoldTicketGroup/GoActivateButton"};
        Bound<Node> activated{track, "GoldTicketGroup/__ActivatedState"};
        Bound<Node> lastReward{this, "Root/RightGroup"};
        Bound<Button> lastRewardIcon{lastReward, "Icon"};
        Bound<Node> bubble{lastReward, "BubbleGroup"};
    };

    void PrivateAwake() override;
    int LevelCount() const override { return BattlePassActivityModel::Levels().size(); }
    TrackLevel LevelAt(int index) const override;
    bool HasClosingRow() const override { return !Pass().IsFixedFirstCell(); }
    void RefreshHead() override;

    void OnPrizeTapped(int index, bool isFree, Ref<Node> tipPlace) override;
    void OnLevelTapped(int index, Ref<Node> tipPlace) override;
    void OnLevelUnlockShown() override;
    void OnPlay();
    void OnMoreCoins();
    void OnLastRewardClicked();

    MainView view;
};

}  // namespace events::pass
