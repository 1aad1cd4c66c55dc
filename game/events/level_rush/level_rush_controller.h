// The level rush at home: its button, its window with the way over four boxes, and the tip of a box.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/events/level_rush/level_rush_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/ui/tips/tip_window.h"

namespace events::level_rush {

// Shared with the win window's pendant, so that a box looks the same in both places.
Ref<Sprite> BoxSprite(const Step& step, bool isOpen);

class LevelRushButtonController : public EventButton {
    COMPONENT(LevelRushButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    // Hands the base class the rush's model as the event that this button stands for.
    ActivityEntity& Event() const override { return Rush(); }
    void OnTap() override;
};

// Filled from the model when it awakes. The view must be bound first, because the handlers, the
// countdown and the points all use its nodes.
class LevelRushController : public EventWindow {
    COMPONENT(LevelRushController)
public:
    // Also reports the opening, so callers should come through here rather than open the window by
    // its path.
    static void Open();

private:
    // One box on the way. Its paths are relative to the point's own node, so the four points share
    // this layout.
    struct PointView : View {
        Bound<Button> button{this, ""};
        Bound<Image> open{this, "Pass"}, closed{this, "BG"};
        Bound<Label> need{this, "PointText"};
        Bound<Node> tipPlace{this, "__TipBoxPosition"};
    };
    struct RushView : View {
        VIEW(RushView, "Prefabs/UI/Activities/LevelRush/LevelRush")
        Bound<Button> close{this, "Root/Close"}, play{this, "Root/PlayButton"};
        Bound<Label> timer{this, "Root/TimerGroup/TimerText"};
        Bound<Image> cake{this, "Root/CakeStateGroup/Icon"};
        // Must stay declared before progress, slider and points: members are initialised in order,
        // and those take it as their parent.
        Bound<Node> way{this, "Root/LevelProgress"};
        Bound<Label> progress{way, "Level/LevelText"};
        Bound<Slider> slider{way, "Slider"};
        // The size of this array also sets how the bar is divided, so a fifth point would make
        // each step a fifth of it.
        Nested<PointView> points[4] = {{way, "Point1"}, {way, "Point2"}, {way, "Point3"}, {way, "Point4"}};
    };

    void PrivateAwake() override;
    void ShowProgress();
    void ShowPoint(const PointView& point, const Step& step);

    RushView view;
};

class LevelRushNoticeTipBoxController : public TipBoxWindow {
    COMPONENT(LevelRushNoticeTipBoxController)
public:
    // The offsets shift the tip from its target; the window's points pass 0 for both.
    static void Open(const List<UIItemData>& rewards, Ref<Node> target, int offsetX, int offsetY);

private:
    void PrivateAwake() override;
};

}  // namespace events::level_rush
