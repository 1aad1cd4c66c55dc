// The exclusive decoration's button, its gallery with a frame for each step, and the look at a prize in the town.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/exclusive_decoration/exclusive_decoration_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/town_preview_window.h"

namespace events::exclusive_decoration {

// Answers the base button's questions straight from the shared Exclusive() entity and keeps no
// state of its own, so the red point follows that entity whenever the base asks again.
class ExclusiveDressUpButtonController : public EventButton {
    COMPONENT(ExclusiveDressUpButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Exclusive(); }
    void OnTap() override;
    bool HasNews() const override { return Exclusive().CanShowRedPoint(); }
};

class ExclusiveDecorationTaskCellItem : public Component {
    COMPONENT(ExclusiveDecorationTaskCellItem)
public:
    void Refresh(const TaskData& taskData);

    void Created() override;

private:
    // Paths are relative to the parent named first: the search button is found at
    // Prize/SearchButton, the progress text at State3/Slider/Text. Members are built in the order
    // they are declared, so a parent such as prize or counting has to stand above the bounds that
    // start from it.
    struct CellView : View {
        VIEW(CellView, "exclusive_decoration/frame")
        Bound<Button> button{this, ""};
        Bound<Animator> animator{this, ""};
        Bound<Node> ahead{this, "State1"}, ready{this, "State2"}, counting{this, "State3"}, done{this, "State4"},
            claimed{this, "State5"};
        Bound<Node> prize{this, "Prize"};
        Bound<Image> icon{prize, "Icon"};
        Bound<Label> count{prize, "NumText"};
        Bound<Button> search{prize, "SearchButton"};
        Bound<Label> task{this, "Plaque/ExplainText"};
        Bound<Slider> progress{counting, "Slider"};
        Bound<Label> progressText{progress, "Text"};
        Bound<Button> claim{done, "ClaimButton"};
    };

    void ShowPrize(const TaskData& task);
    Text PlaqueOf(const TaskData& task) const;
    void OnTap();
    void Unlock();
    void OnPreviewClick();

    CellView view;
    // Starts as Ahead, so a frame that has not been refreshed yet does not pass for one that is
    // done or claimed.
    TaskState state = TaskState::Ahead;
    int buildingId = 0;
    // Empty until a lock is put in. Resetting it, or destroying the cell, destroys the lock too,
    // so it can't outlive the frame that holds it.
    std::optional<TouchLock> unveiling;
};

class ExclusiveDressUpController : public EventWindow {
    COMPONENT(ExclusiveDressUpController)
public:
    // Nothing opens while the event is closed.
    static void Open();

    bool OnBack() override;

private:
    struct GalleryView : View {
        VIEW(GalleryView, "Prefabs/UI/Activities/ExclusiveDecoration/ExclusiveDressUp")
        Bound<Animator> spotlight{this, "Root/Wall"};
        Bound<Label> time{this, "Root/TimerGroup/Text"};
        Bound<Node> frames{this, "Root/MainGroup"};
        Bound<Button> play{this, "Root/PlayButton"}, close{this, "Root/CloseButton"};
        Bound<Node> hint{this, "Root/Hint"};
    };

    void PrivateAwake() override;
    // Ignores the flag, so ForgetAnimation is called on the shared entity however the window was
    // closed.
    void OnCloseWindow(bool) override { Exclusive().ForgetAnimation(); }
    void Refresh();
    void OnPlay();

    GalleryView view;
    List<Ref<ExclusiveDecorationTaskCellItem>> cells;
};

class ExclusiveDecorationPreviewController : public TownPreviewWindow {
    COMPONENT(ExclusiveDecorationPreviewController)
public:
    static void Open(const List<int>& buildingList);

private:
    void LeadBack() override;

    // Held by the window itself, since Open gets only a reference to the caller's list, which may
    // be gone while the preview is still up.
    List<int> buildings;
};

}  // namespace events::exclusive_decoration
