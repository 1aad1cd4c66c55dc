// What a level asks for, on a top bar: the kind of its target, the score on the way there, and its limits. In the
// summer day's restaurant the bar leads over three stars.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/scene/routine.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/rooms.h"

namespace cooking {

class LevelCollection;

class TargetBar : public Component {
    COMPONENT(TargetBar)
public:
    void Init(Ref<LevelCollection> levelCollection);
    // The figures at once; the bar moves there from wherever it stands.
    void SetProgressValue(int value);
    // It swells, unless it has begun to finish.
    void PlayTargetIncreaseAnim();
    Routine PlayFinish();

    bool IsMoving() const { return moving.IsRunning(); }
    bool IsFull() const { return view.slider->Value() >= 1; }
    // The icon of the target's kind, to which the score flies.
    Ref<Node> FlyGoal() const { return flyGoal; }
    Ref<Label> ProgressText() const { return view.progress; }

    void Created() override { view.Bind(node); }

private:
    struct Parts : View {
        VIEW(Parts, "level_screen/bar")
        Bound<Slider> slider{this, "Slider"};
        Bound<Animator> animator{this, "Slider"};
        Bound<Label> progress{this, "Slider/NumberText"};
        Bound<Node> coin{this, "Slider/targetcoin"};
        Bound<Node> dish{this, "Slider/targetdish"};
        Bound<Node> praise{this, "Slider/targetpraise"};
        Bound<Node> combo{this, "Slider/targetcombo"};
        Bound<Node> stars{this, "Slider/SummerDayTargetGroup"};
        Bound<Label> starsText{stars, "SummerDayNumberText"};
        Bound<Node> angry{this, "Limit/angry"};
        Bound<Node> scorch{this, "Limit/scorch"};
        Bound<Node> thrown{this, "Limit/throw"};
    };

    void ShowKind();
    void ShowLimits();
    Text Figures(int value) const;
    float FillAt(int value) const;
    int StarsAt(int value) const;
    void ShowStars(int value);

    Parts view;
    Ref<LevelCollection> level;
    Ref<Node> flyGoal;
    RunningRoutine moving;
    bool hasStars = false, isFinishing = false;
};

}  // namespace cooking
