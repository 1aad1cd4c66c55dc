// The ranking, with the player's row always in sight, beside his task. Opening it claims a task that is reached.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "game/events/collection_rank/collection_rank_activity_model.h"
#include "game/events/shared/event_window.h"

namespace events::collection_rank {

// A <collection_rank.row>.
class CollectChallengeLeaderboardItemController : public Component {
    COMPONENT(CollectChallengeLeaderboardItemController)
public:
    // The rank counts from 1. Show binds the nodes itself, so it can be called as soon as the
    // component is added.
    void Show(int rank, CollectionRankActivityModel::RankData entry);

private:
    // Used for the player's row and for the others alike, so both need the same node names.
    struct RowView : View {
        VIEW(RowView, "collection_rank/row")
        Bound<Image> medal{this, "CrownImage"}, head{this, "Head/PlayerImage"}, box{this, "PromptButton"};
        Bound<Label> rank{this, "RankingText"}, name{this, "Name"}, score{this, "FractionNumberText"};
    };

    void ShowRobot(int userId);
    void ShowPlayer();

    RowView view;
};

// Both public ways in go through the private Open, which has the list built first. The list and
// MyRank are read once, on waking; scrolling afterwards only moves the own row.
class CollectChallengeLeaderboardController : public EventWindow {
    COMPONENT(CollectChallengeLeaderboardController)
public:
    // While the event is open.
    static void PopRankListWindow();
    // By itself, for a task that is reached; also after the end.
    static bool TryPopClameTaskReward();

private:
    // The inner nodes are built from outer ones declared before them: list, viewport, rows, and
    // likewise task, slider, progress. Keep that order.
    struct BoardView : View {
        VIEW(BoardView, "Prefabs/UI/CollectChallenge/CollectChallengeLeaderboard")
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/NoticeButton"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<ScrollView> list{this, "Root/List"};
        Bound<Node> viewport{list, "Viewport"}, rows{viewport, "Content"};
        // A sibling of rows, not a child, so it does not scroll along and PlaceOwnRow has to move
        // it.
        Bound<Node> own{viewport, "CollectChallengeLeaderboardOwnItem"};
        Bound<Node> task{this, "Root/ScheduleGroup/Task"}, allDone{this, "Root/ScheduleGroup/LabelState"};
        Bound<Slider> slider{task, "SliderState"};
        Bound<Label> progress{slider, "ScheduleText"};
        Bound<Image> box{task, "PromptButton"};
    };

    static void Open(bool isAuto);
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    // The window outlives the end of the event while rewards are still being given, since a
    // reached task may be claimed then too.
    bool IsOver(ActivityEntity& event) const override {
        return !event.IsActivityOpened() && !event.IsActivityInReward();
    }
    void ShowRanking();
    void PlaceOwnRow();
    void UpdateUI();

    BoardView view;
    // Stays 0 until ShowRanking sets it, which must happen before PlaceOwnRow reckons with it.
    int MyRank = 0;
};

}  // namespace events::collection_rank
