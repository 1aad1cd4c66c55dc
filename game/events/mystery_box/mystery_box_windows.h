// The mystery box as the player meets it: its button, its pendant, its main window, its warning, its sign in a level.
#pragma once

#include "game/events/mystery_box/mystery_box_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_pendant.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/leave_warning.h"

namespace events::mystery_box {

template <class Window>
Ref<Window> OpenOfBox(TextView name, const UIWindowData& data = {}) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Box().GetUIPath(), name), data);
}

// The closed box for 0.
Ref<Sprite> PictureOfBoost(int boostId);
// Ticks off the wins on a <mystery_box.marks>.
void ShowWins(Ref<Node> marks);
// Of a <mystery_box.box>.
Tween PlayOpening(Ref<Animator> box);

class MysteryBoxButtonController : public EventButton {
    COMPONENT(MysteryBoxButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Box(); }
    void ShowState() override;
    void OnTap() override;
};

enum class MysteryBoxPosition { None, LevelTarget, LevelWin };

// After a win its bar grows, and opens the box if it fills.
class MysteryBoxScheduleUIController : public EventPendant {
    COMPONENT(MysteryBoxScheduleUIController)
public:
    static Ref<MysteryBoxScheduleUIController> Create(Ref<Node> parent, MysteryBoxPosition position);

private:
    ActivityEntity& Event() const override { return Box(); }
    void OnTap() override;
    Routine ShowWin();
    void ShowBoost() { view.icon->sprite = PictureOfBoost(Box().GetActivedBuff()); }

    MysteryBoxPosition position{};
};

class MysteryBoxUIController : public EventWindow {
    COMPONENT(MysteryBoxUIController)
public:
    static void Open(bool isPlayedBoxAnimation = false, Function<void()> onClose = {});

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/MysteryBox/MysteryBoxUI")
        Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/PlayButton"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<LocalizeTextMeshUi> description{this, "Root/MainGroup/DescGroup/DescText"};
        Bound<Animator> middle{this, "Root/MainGroup/MidGroup"};
        Bound<Node> closedBox{middle, "Closed"}, openBox{middle, "Opened"};
        Bound<Image> boost{openBox, "Icon"};
        Bound<Node> marks{this, "Root/MainGroup/Marks"}, mayHold{this, "Root/MainGroup/Maybe"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override { onAnimationFinished(); }
    void OnPlay();

    MainView view;
    Function<void()> onAnimationFinished;
};

class MysteryBoxWarningUIController : public LeaveWarningWindow {
    COMPONENT(MysteryBoxWarningUIController)
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

// In a level, while the box holds the small cake.
class MysteryBoxGameUICakeController : public Component {
    COMPONENT(MysteryBoxGameUICakeController)
public:
    void Created() override;
};

}  // namespace events::mystery_box
