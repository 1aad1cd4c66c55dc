// The main window of an event with a free and a golden track. It keeps the rows of an <events.track>, moves the line
// along them, and shows what has been unlocked since the last time. The event says what stands in the rows.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/reward_track.h"
#include "game/ui/lists/table_view.h"
#include "game/ui/rewards/reward_card.h"

namespace events {

struct TrackPrize {
    TrackState state = TrackState::Locked;
    Ref<Sprite> picture{};
    Text count{};  // none for a box, a building or a face, which are shown larger
    bool isFace = false;
};

struct TrackLevel {
    int number = 0;
    TrackPrize free, golden;
};

struct TrackCardView : View {
    Bound<Button> button{this, ""};
    Bound<RewardCard> card{this, ""};
    Bound<Node> tipPlace{this, "Paper/TipPlace"};
    Bound<Node> item{this, "Paper/Prize/Item"};
    Bound<Image> itemIcon{item, "Icon"};
    Bound<Label> count{item, "Text"};
    Bound<Image> picture{this, "Paper/Prize/Picture"};
    Bound<Node> face{this, "Paper/Prize/HeadGroup"};
    Bound<Image> faceIcon{face, "Icon"};
    Bound<Node> rays{this, "Paper/Rays"};
    Bound<Node> claim{this, "Paper/Prize/Claim"};
};

class TrackRow : public TableViewCell {
    COMPONENT(TrackRow)
public:
    struct RowView : View {
        VIEW(RowView, "events/track_row")
        Bound<Animator> animator{this, ""};
        Nested<TrackCardView> free{this, "FreeTicketGroup"}, golden{this, "GoldTicketGroup"};
        Bound<Button> stage{this, "StageGroup"};
        Bound<Node> tipPlace{stage, "__TipBoxPosition"};
        Bound<Node> reached{stage, "Reached"}, ahead{stage, "Ahead"};
        Bound<Node> shade{this, "Shade"};
        Bound<Node> sparks{this, "Sparks"};
    } view;
    int index = 0;

    void Refresh(const TrackLevel& level, bool showsLocks);
    Routine PlayLevelUnlockAnimation();
    void PlayActivedTicketAnimation();

    void Created() override { view.Bind(node); }
};

class TrackWindow : public EventWindow {
public:
    void ReShow() override;
    void Enabled() override;
    void Disabled() override;

protected:
    // In PrivateAwake. The model raises `changed` when a reward's state has changed.
    void SetUpTrack(Ref<Node> trackNode, RewardTrack& model, const EventName& changed);

    virtual int LevelCount() const = 0;
    virtual TrackLevel LevelAt(int index) const = 0;
    virtual bool HasClosingRow() const { return false; }
    // What the window shows beside the track.
    virtual void RefreshHead() = 0;

    virtual void OnPrizeTapped(int index, bool isFree, Ref<Node> tipPlace) = 0;
    virtual void OnLevelTapped(int /*index*/, Ref<Node> /*tipPlace*/) {}
    // After the model has been told.
    virtual void OnLevelUnlockShown() {}

    void OnOpenWindow(const UIWindowData&) override;

private:
    struct TrackView : View {
        VIEW(TrackView, "events/track")
        Bound<TableView> table{this, "Scroll View"};
        Bound<Slider> line{table, "Viewport/__Content/ProgressBar"};
        Bound<Node> row{this, "Patterns/Row"}, closingRow{this, "Patterns/ClosingRow"};
        Bound<Node> mask{this, "Mask"};  // over the whole window while rows are unlocked
    };

    Ref<TableViewCell> MakeRow(int index);
    Ref<TrackRow> RowAt(int index) const;
    void Refresh(bool scroll2AnimationCell);
    void ReloadTableView(bool scroll2AnimationCell);
    Routine ShowProgress(TrackAnimation animation);
    Routine ShowLevelUnlock();
    Routine ShowTicketUnlock();

    TrackView trackView;
    RewardTrack* track = nullptr;
    const EventName* changedEvent = nullptr;
};

}  // namespace events
